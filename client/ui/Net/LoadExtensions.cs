using Ostrel;

namespace TarvexLib;

/// <summary>Reads the files that come with the game.</summary>
public static class LoadExtensions
{
    /// <summary>Where they lie: a folder, or an address.</summary>
    public static string assetFolder { get; set; } = Path.Combine(AppContext.BaseDirectory, "assets");

    public static Task<byte[]> LoadFile(this ITarvexNetwork network, string fileName)
    {
        var path = $"{assetFolder}/{fileName}";
        return network.Get(path.Contains("://") ? path : $"file://{path}");
    }

    public static async Task<Dictionary<string, object?>?> GetJson(this ITarvexNetwork network, string path) =>
        (Dictionary<string, object?>?)VeskJson.Parse(await network.LoadFile(path));
}
