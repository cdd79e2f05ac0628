namespace Vessel.Render;

/// <summary>What all shaders read: values by name, and keywords that are on or off.</summary>
public sealed class ShaderGlobals : PropertyBlock
{
    /// <summary>The keyword of low graphics: no shadow map, no smooth edges.</summary>
    public const string Low = "LOW";

    private readonly HashSet<string> _keywords = [];

    public bool IsOn(string keyword) => _keywords.Contains(keyword);

    public void Switch(string keyword, bool isOn)
    {
        if (isOn)
            _keywords.Add(keyword);
        else
            _keywords.Remove(keyword);
    }
}
