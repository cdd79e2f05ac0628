using Vessel.Maths;
using Vessel.Ui;

namespace Vessel.Text;

/// <summary>Where a glyph lies: relative to the pen in parts of the font size, and in the atlas from 0 to 1.</summary>
public readonly record struct GlyphImage(Rect box, Rect uv);

/// <summary>All glyphs of all faces as distance fields in one texture of one byte per pixel: sharp at any size, in one draw call.</summary>
public sealed class GlyphAtlas
{
    public const int Width = 2048;
    public const int Height = 1024;
    public const int Padding = 6;
    private const int FontSize = 48;

    private readonly GlyphImage[][] _images;

    public GlyphAtlas(params FontFace[] faces)
    {
        var jobs = faces.SelectMany(face => face.glyphs.Select(glyph => (face.file, glyph))).ToArray();
        var fields = new DistanceField?[jobs.Length];
        Parallel.For(0, jobs.Length, i => fields[i] = jobs[i].file.DrawField(jobs[i].glyph, FontSize, Padding));

        // Packing stays on one thread and in order, so that the atlas is the same on every start.
        var packer = new ShelfPacker(Width, Height);
        var images = Array.ConvertAll(fields, field => field is { } drawn ? Store(drawn, packer) : default);
        var next = 0;
        _images = Array.ConvertAll(faces, face => images[next..(next += face.glyphs.Length)]);
    }

    public byte[] pixels { get; } = new byte[Width * Height];

    public ref readonly GlyphImage this[int face, int glyph] => ref _images[face][glyph];

    private GlyphImage Store(DistanceField field, ShelfPacker packer)
    {
        var (x, y) = packer.Place(field.width, field.height);
        for (var row = 0; row < field.height; row++)
            field.pixels.AsSpan(row * field.width, field.width).CopyTo(pixels.AsSpan((y + row) * Width + x));

        return new GlyphImage(
            new Rect((float)field.left / FontSize, (float)field.top / FontSize, (float)field.width / FontSize, (float)field.height / FontSize),
            new Rect((float)x / Width, (float)y / Height, (float)field.width / Width, (float)field.height / Height));
    }
}
