namespace Game;

public static class Regions
{
    public const string Europe = "europe";
    public const string Russia = "russia";
    public const string SouthAmerica = "south_america";
    public const string USA = "usa";
    public const string Asia = "asia";

    /// <summary>In the order in which players see them.</summary>
    public static readonly IReadOnlyList<string> All = [Europe, Russia, SouthAmerica, USA, Asia];

    /// <summary>Where accounts are, by server mode and region. Paths are appended, so no address ends with a slash.</summary>
    public static IReadOnlyDictionary<string, IReadOnlyDictionary<string, string>> Servers =>
        GetTable($"http://127.0.0.1:{Deployment.current.localAccountPort}", Deployment.current.accountServers);

    /// <param name="direct">The file that answers without any server.</param>
    internal static IReadOnlyDictionary<string, IReadOnlyDictionary<string, string>> GetTable(
        string local, Dictionary<string, Dictionary<string, string>> distant, string? direct = null) =>
        ServerMode.All.ToDictionary(mode => mode, mode => GetRegions(mode switch
        {
            ServerMode.Local => _ => local,
            ServerMode.Direct => _ => direct,
            _ => region => distant.GetValueOrDefault(mode)?.GetValueOrDefault(region)?.TrimEnd('/'),
        }));

    private static IReadOnlyDictionary<string, string> GetRegions(Func<string, string?> find) =>
        All.Where(region => find(region) is not null).ToDictionary(region => region, region => find(region)!);
}
