using System.Numerics;
using System.Runtime.InteropServices;
using Vessel.Maths;
using Vessel.Text;

namespace Vessel.Ui;

/// <summary>24 bytes, read by the graphics card as they lie here.</summary>
[StructLayout(LayoutKind.Sequential)]
public struct UiVertex
{
    public Vector2 position;
    public Vector2 uv;
    public Rgba color;

    /// <summary>Which atlas to read: 0 the sprites, 255 the glyphs.</summary>
    public byte source;

    /// <summary>How much thicker than drawn a glyph appears; 128 leaves it as it is.</summary>
    public byte weight;
    private readonly ushort _unused;
}

/// <summary>
/// The whole UI of one frame as quads for a single draw call. Places are in units of a screen 1080 units high. Clipping cuts the
/// quads here instead of changing the state of the graphics card, and tests can read the list without a picture.
/// </summary>
public sealed class QuadList(SpriteSheet sprites, FontSet fonts)
{
    public const float ScreenHeight = 1080;
    private const byte NormalWeight = 128;
    private const byte ShadowWeight = 172;

    private readonly Stack<Rect> _clips = new();
    private UiVertex[] _vertices = new UiVertex[4096];
    private int _count;
    private float _pixelsPerUnit;

    public ReadOnlySpan<UiVertex> vertices => _vertices.AsSpan(0, _count);

    /// <summary>Of the screen, in units.</summary>
    public Vector2 size { get; private set; }

    public void Begin(int pixelWidth, int pixelHeight)
    {
        _count = 0;
        _pixelsPerUnit = pixelHeight / ScreenHeight;
        size = new Vector2(pixelWidth, pixelHeight) / _pixelsPerUnit;
        _clips.Clear();
        _clips.Push(new Rect(0, 0, pixelWidth, pixelHeight));
    }

    public Vector2 ToUnits(Vector2 pixel) => pixel / _pixelsPerUnit;

    /// <summary>What is drawn until <see cref="PopClip"/> shows only inside the area.</summary>
    public void PushClip(Rect area) => _clips.Push(ToPixels(area).Intersect(_clips.Peek()));

    public void PopClip() => _clips.Pop();

    public void Image(in Sprite sprite, Rect place, Rgba color)
    {
        if (sprite.border > 0)
            NineParts(sprite, ToPixels(place), color);
        else
            Add(ToPixels(place), sprite.uv, color);
    }

    public void Image(in Sprite sprite, Rect place) => Image(sprite, place, Rgba.White);

    /// <param name="anchor">Which point of the text lies at the place: 0, 0 its upper left corner, 0.5, 0.5 its middle.</param>
    public void Text(TextLayout text, Vector2 place, Vector2 anchor = default, bool hasShadow = false)
    {
        place -= text.size * anchor;
        if (hasShadow)
            Glyphs(text, place + new Vector2(0, 1.5f), Rgba.Hex(0x10141C, 0.85f), ShadowWeight);
        Glyphs(text, place, null, NormalWeight);
    }

    private void Glyphs(TextLayout text, Vector2 place, Rgba? tint, byte weight)
    {
        var pixelSize = text.fontSize * _pixelsPerUnit;
        // Thin strokes fade when a distance field gets small; a little weight brings them back.
        weight += (byte)(Math.Clamp((22 - pixelSize) / 22, 0, 1) * 13);

        foreach (ref readonly var glyph in text.glyphs)
        {
            var corner = place + glyph.position;
            if (glyph.kind == GlyphKind.Sprite)
            {
                if (tint is null)
                    Image(sprites[glyph.index], new Rect(corner.X, corner.Y + text.fontSize * 0.1f, text.fontSize, text.fontSize));
                continue;
            }

            ref readonly var image = ref fonts.atlas[(int)glyph.kind, glyph.index];
            // A baseline between two rows of pixels blurs the whole line.
            var baseline = MathF.Round((corner.Y + fonts[glyph.kind].file.ascent * text.fontSize) * _pixelsPerUnit);
            var left = corner.X * _pixelsPerUnit + image.box.x * pixelSize;
            var top = baseline + image.box.y * pixelSize;
            Add(new Rect(left, top, image.box.width * pixelSize, image.box.height * pixelSize), image.uv, tint ?? glyph.color, byte.MaxValue, weight);
        }
    }

    private void NineParts(in Sprite sprite, Rect place, Rgba color)
    {
        var border = MathF.Min(sprite.border * _pixelsPerUnit, MathF.Min(place.width, place.height) / 2);
        var uvBorder = sprite.uv.width / sprite.size.X * sprite.border;
        var uvBorderY = sprite.uv.height / sprite.size.Y * sprite.border;

        ReadOnlySpan<float> x = [place.x, place.x + border, place.right - border, place.right];
        ReadOnlySpan<float> y = [place.y, place.y + border, place.bottom - border, place.bottom];
        ReadOnlySpan<float> u = [sprite.uv.x, sprite.uv.x + uvBorder, sprite.uv.right - uvBorder, sprite.uv.right];
        ReadOnlySpan<float> v = [sprite.uv.y, sprite.uv.y + uvBorderY, sprite.uv.bottom - uvBorderY, sprite.uv.bottom];
        for (var row = 0; row < 3; row++)
            for (var column = 0; column < 3; column++)
                Add(
                    new Rect(x[column], y[row], x[column + 1] - x[column], y[row + 1] - y[row]),
                    new Rect(u[column], v[row], u[column + 1] - u[column], v[row + 1] - v[row]),
                    color);
    }

    private void Add(Rect place, Rect uv, Rgba color, byte source = 0, byte weight = NormalWeight)
    {
        var visible = place.Intersect(_clips.Peek());
        if (visible.width <= 0 || visible.height <= 0)
            return;

        if (visible != place)
        {
            var (perX, perY) = (uv.width / place.width, uv.height / place.height);
            uv = new Rect(
                uv.x + (visible.x - place.x) * perX, uv.y + (visible.y - place.y) * perY,
                visible.width * perX, visible.height * perY);
        }

        if (_count + 4 > _vertices.Length)
            Array.Resize(ref _vertices, _vertices.Length * 2);

        var corner = new UiVertex { color = color, source = source, weight = weight };
        var quad = _vertices.AsSpan(_count, 4);
        quad[0] = corner with { position = new Vector2(visible.x, visible.y), uv = new Vector2(uv.x, uv.y) };
        quad[1] = corner with { position = new Vector2(visible.x, visible.bottom), uv = new Vector2(uv.x, uv.bottom) };
        quad[2] = corner with { position = new Vector2(visible.right, visible.bottom), uv = new Vector2(uv.right, uv.bottom) };
        quad[3] = corner with { position = new Vector2(visible.right, visible.y), uv = new Vector2(uv.right, uv.y) };
        _count += 4;
    }

    private Rect ToPixels(Rect place) =>
        new(place.x * _pixelsPerUnit, place.y * _pixelsPerUnit, place.width * _pixelsPerUnit, place.height * _pixelsPerUnit);
}
