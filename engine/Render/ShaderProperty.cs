namespace Vessel.Render;

/// <summary>Numbers for the names of shader values. Look them up once: a frame has no time for texts.</summary>
public static class ShaderProperty
{
    private static readonly Dictionary<string, int> Ids = [];

    public static int IdOf(string name)
    {
        if (!Ids.TryGetValue(name, out var id))
            Ids.Add(name, id = Ids.Count);
        return id;
    }
}
