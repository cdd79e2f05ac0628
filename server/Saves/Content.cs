namespace Tarvex.Server;

/// <summary>The compiled reference data, as clients load it too.</summary>
public static class Content
{
    public static TarvexRefsWorld Load(string folder, IQzLogger logger)
    {
        var refs = new TarvexRefsWorld();
        foreach (var name in File.ReadAllText(Path.Combine(folder, "refs.txt")).Split('\n', StringSplitOptions.RemoveEmptyEntries))
            refs.Load(File.ReadAllBytes(Path.Combine(folder, name)), logger);

        // Scripts name items, so the tables come first.
        refs.Init();
        refs.scriptRegistry.Load(File.ReadAllBytes(Path.Combine(folder, "scripts.bin")));
        return refs;
    }
}
