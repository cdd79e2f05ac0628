namespace Vessel.Text;

/// <summary>The regular and the bold face together with their glyphs.</summary>
public sealed class FontSet
{
    private readonly FontFace[] _faces;

    /// <param name="letters">Where only a few are needed: all of them take a while.</param>
    public FontSet(FontFile regular, FontFile bold, string? letters = null)
    {
        _faces = [new FontFace(regular, letters), new FontFace(bold, letters)];
        atlas = new GlyphAtlas(_faces);
    }

    public GlyphAtlas atlas { get; }

    public FontFace this[GlyphKind kind] => _faces[(int)kind];
}
