using System.Runtime.InteropServices;
using static StbTrueTypeSharp.StbTrueType;

namespace Vessel.Text;

/// <summary>One byte per pixel: 128 on the glyph's edge, more inside. Left and top say where it lies relative to the pen.</summary>
public readonly record struct DistanceField(byte[] pixels, int width, int height, int left, int top);

/// <summary>A TrueType file. All of the font library's pointers end here. Reading is safe from several threads at once.</summary>
public sealed unsafe class FontFile
{
    private readonly stbtt_fontinfo _info;
    private readonly float _unitsToEm;

    public FontFile(byte[] data)
    {
        _info = CreateFont(data, 0) ?? throw new InvalidDataException("This is no TrueType font.");
        _unitsToEm = stbtt_ScaleForMappingEmToPixels(_info, 1);

        int ascent, descent, gap;
        stbtt_GetFontVMetrics(_info, &ascent, &descent, &gap);
        this.ascent = ascent * _unitsToEm;
        lineHeight = (ascent - descent + gap) * _unitsToEm;
    }

    /// <summary>In parts of the font size, like all measures here.</summary>
    public float ascent { get; }
    public float lineHeight { get; }

    public int GlyphOf(int codepoint) => stbtt_FindGlyphIndex(_info, codepoint);

    public float AdvanceOf(int glyph)
    {
        int advance, bearing;
        stbtt_GetGlyphHMetrics(_info, glyph, &advance, &bearing);
        return advance * _unitsToEm;
    }

    public float KerningOf(int left, int right) => stbtt_GetGlyphKernAdvance(_info, left, right) * _unitsToEm;

    /// <summary>Null for glyphs without ink, such as the space.</summary>
    public DistanceField? DrawField(int glyph, float size, int padding)
    {
        const byte edge = 128;
        int width, height, left, top;
        var field = stbtt_GetGlyphSDF(_info, _unitsToEm * size, glyph, padding, edge, (float)edge / padding, &width, &height, &left, &top);
        if (field is null)
            return null;

        var pixels = new byte[width * height];
        Marshal.Copy((nint)field, pixels, 0, pixels.Length);
        stbtt_FreeSDF(field, null);
        return new DistanceField(pixels, width, height, left, top);
    }
}
