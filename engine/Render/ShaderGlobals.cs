namespace Vessel.Render;

/// <summary>What all shaders read: values by name, and keywords that are on or off.</summary>
public sealed class ShaderGlobals : PropertyBlock
{
    /// <summary>The keyword of low graphics: no shadow map, no smooth edges.</summary>
    public const string Low = "LOW";

    /// <summary>The keyword of a full look without smooth edges.</summary>
    public const string Rough = "ROUGH";

    /// <summary>The keyword of lamps that light what is around them.</summary>
    public const string LightMap = "LIGHT_MAP";

    private readonly HashSet<string> _keywords = [];
    private readonly Dictionary<int, RenderTexture> _textures = [];

    public RenderTexture? GetTexture(int id) => _textures.GetValueOrDefault(id);

    /// <param name="texture">None when it is released.</param>
    public void SetTexture(int id, RenderTexture? texture)
    {
        if (texture is null)
            _textures.Remove(id);
        else
            _textures[id] = texture;
    }

    public bool IsOn(string keyword) => _keywords.Contains(keyword);

    public void Switch(string keyword, bool isOn)
    {
        if (isOn)
            _keywords.Add(keyword);
        else
            _keywords.Remove(keyword);
    }
}
