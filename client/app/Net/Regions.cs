using Tarvex.Core;
using TarvexLib;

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

    /// <summary>The server on this machine. Its port is set when the game has found or started it.</summary>
    public static string localServer { get; set; } = $"http://127.0.0.1:{LocalPorts.Accounts}";

    /// <summary>Where accounts are, by server mode and region. Paths are appended, so no address ends with a slash.</summary>
    public static IReadOnlyDictionary<string, IReadOnlyDictionary<string, string>> Servers =>
        ServerMode.All.ToDictionary(mode => mode, mode => GetServers(Deployment.current with { serverMode = mode }));

    /// <summary>The address of another service in the present mode.</summary>
    /// <param name="path">Of the service on the server of this machine, in local mode.</param>
    /// <param name="file">Stands in for the service in direct mode.</param>
    internal static string GetAddress(string path, Dictionary<string, Dictionary<string, string>> distant, string file, string region) =>
        ServerMode.Current switch
        {
            ServerMode.Local => $"{localServer}/{path}",
            ServerMode.Direct => $"file://{LoadExtensions.assetFolder}/{file}",
            var mode => distant[mode][region],
        };

    /// <summary>Where accounts are in the mode of this installation, by region.</summary>
    internal static IReadOnlyDictionary<string, string> GetServers(Deployment deployment)
    {
        var distant = deployment.accountServers.GetValueOrDefault(deployment.serverMode) ?? [];
        return deployment.serverMode switch
        {
            ServerMode.Local => All.ToDictionary(region => region, _ => localServer),
            ServerMode.Direct => new Dictionary<string, string>(),
            _ => All.Where(distant.ContainsKey).ToDictionary(region => region, region => distant[region].TrimEnd('/')),
        };
    }
}
