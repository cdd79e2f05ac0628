namespace Vessel.Text;

/// <summary>The regular and the bold face together with their glyphs.</summary>
public sealed class FontSet
{
    private readonly FontFace[] _faces;

    public FontSet(FontFile regular, FontFile bold)
    {
        _faces = [new FontFace(regular), new FontFace(bold)];
        atlas = new GlyphAtlas(_faces);
    }

    public GlyphAtlas atlas { get; }

    public FontFace this[GlyphKind kind] => _faces[(int)kind];
}
