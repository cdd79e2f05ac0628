using System.Numerics;
using Vessel.Maths;
using Vessel.Text;

namespace Vessel.Ui;

/// <summary>
/// The whole UI of one frame as quads for a single draw call. Clipping cuts the quads here instead of changing the state of the graphics
/// card, and tests can read the list without a picture. Places are in units of the screen with y downwards, until a canvas says otherwise.
/// </summary>
public sealed class QuadList(SpriteSheet sprites, FontSet fonts)
{
    private const byte NormalWeight = 128;
    private const byte ShadowWeight = 172;

    private readonly Stack<Rect> _clips = new();
    private UiVertex[] _vertices = new UiVertex[4096];
    private UiVertex[] _recorded = [];
    private int _count;
    private float _pixelsPerUnit;
    private UiPlace _place;
    private float _alpha;
    private Rect? _part;
    private bool _isRecording;

    public ReadOnlySpan<UiVertex> vertices => _vertices.AsSpan(0, _count);

    /// <summary>Of the screen, in units.</summary>
    public Vector2 size { get; private set; }

    public void Begin(int pixelWidth, int pixelHeight)
    {
        _count = 0;
        _pixelsPerUnit = Screen.PixelsPerUnit(pixelWidth, pixelHeight);
        size = new Vector2(pixelWidth, pixelHeight) / _pixelsPerUnit;
        _clips.Clear();
        _clips.Push(new Rect(0, 0, pixelWidth, pixelHeight));
        ResetPlace();
    }

    /// <summary>What is drawn until <see cref="PopClip"/> shows only inside the area.</summary>
    public void PushClip(Rect area) => _clips.Push(_place.Around(area).Intersect(_clips.Peek()));

    public void PopClip() => _clips.Pop();

    public void Image(in Sprite sprite, Rect place, Rgba color)
    {
        if (sprite.border > 0)
            NineParts(sprite, place, color);
        else
            Add(place, sprite.uv, color);
    }

    public void Image(in Sprite sprite, Rect place) => Image(sprite, place, Rgba.White);

    /// <summary>Shows only a part of the image, which keeps its place and size.</summary>
    public void ImagePart(in Sprite sprite, Rect place, Rgba color, Rect part)
    {
        _part = part;
        Image(sprite, place, color);
        _part = null;
    }

    /// <summary>Shows the image as far as a clock's hand has come from the top.</summary>
    /// <param name="share">Of a full turn; less than 0 for the other way round.</param>
    public void ImagePie(in Sprite sprite, Rect place, Rgba color, float share)
    {
        var total = Math.Clamp(MathF.Abs(share), 0, 1);
        // A quarter from corner to corner is a quad with the middle; a hand between two corners cuts the last one.
        const float corner = 1 / 8f;
        for (var from = 0f; from < total;)
        {
            var next = MathF.Min(total, MathF.Floor(from / corner + 1.001f) * corner);
            AddTriangle(sprite, place, color, new Vector2(0.5f), Edge(from), Edge(next));
            from = next;
        }

        Vector2 Edge(float turn)
        {
            var (sin, cos) = MathF.SinCos(turn * MathF.Tau * MathF.Sign(share));
            return new Vector2(0.5f) + new Vector2(sin, -cos) / (2 * MathF.Max(MathF.Abs(sin), MathF.Abs(cos)));
        }
    }

    /// <param name="anchor">Which point of the text lies at the place: 0, 0 its upper left corner, 0.5, 0.5 its middle.</param>
    public void Text(TextLayout text, Vector2 place, Vector2 anchor = default, bool hasShadow = false)
    {
        place -= text.size * anchor;
        if (hasShadow)
            Glyphs(text, place + new Vector2(0, 1.5f), Rgba.Hex(0x10141C, 0.85f), ShadowWeight);
        Glyphs(text, place, null, NormalWeight);
    }

    /// <summary>From now on, places count from the upper left corner of a rectangle in the world of the UI.</summary>
    internal void SetPlace(in Matrix4x4 localToWorld, Vector2 corner, float alpha)
    {
        var middle = size / 2;
        var right = new Vector2(localToWorld.M11, -localToWorld.M12);
        var down = new Vector2(-localToWorld.M21, localToWorld.M22);
        var origin = middle + new Vector2(localToWorld.M41, -localToWorld.M42) + right * corner.X - down * corner.Y;
        _place = new UiPlace(origin * _pixelsPerUnit, right * _pixelsPerUnit, down * _pixelsPerUnit);
        _alpha = alpha;
    }

    internal void ResetPlace()
    {
        _place = new UiPlace(Vector2.Zero, new Vector2(_pixelsPerUnit, 0), new Vector2(0, _pixelsPerUnit));
        _alpha = 1;
    }

    /// <summary>Until <see cref="EndEffect"/>, quads stay as they are drawn: neither placed nor cut.</summary>
    internal int BeginEffect()
    {
        _isRecording = true;
        return _count;
    }

    internal void EndEffect(int start, IVertexEffect effect)
    {
        _isRecording = false;
        var drawn = _vertices.AsSpan(start, _count - start);
        if (drawn.Length == 0)
            return;

        effect.Change(drawn);
        if (_recorded.Length < drawn.Length)
            _recorded = new UiVertex[_vertices.Length];
        drawn.CopyTo(_recorded);
        var quads = _recorded.AsSpan(0, drawn.Length);
        _count = start;
        for (var i = 0; i < quads.Length; i += 4)
            AddTurned(quads.Slice(i, 4));
    }

    private void Glyphs(TextLayout text, Vector2 place, Rgba? tint, byte weight)
    {
        var fontSize = text.fontSize;
        var pixelSize = fontSize * _place.down.Length();
        // Thin strokes fade when a distance field gets small; a little weight brings them back.
        weight += (byte)(Math.Clamp((22 - pixelSize) / 22, 0, 1) * 13);
        var isSharp = _place.isStraight && !_isRecording;

        foreach (ref readonly var glyph in text.glyphs)
        {
            var corner = place + glyph.position;
            if (glyph.kind == GlyphKind.Sprite)
            {
                if (tint is null)
                    Image(sprites[glyph.index], new Rect(corner.X, corner.Y + fontSize * 0.1f, fontSize, fontSize));
                continue;
            }

            ref readonly var image = ref fonts.atlas[(int)glyph.kind, glyph.index];
            var baseline = corner.Y + fonts[glyph.kind].file.ascent * fontSize;
            // A baseline between two rows of pixels blurs the whole line.
            if (isSharp)
                baseline = (MathF.Round(_place.origin.Y + baseline * _place.down.Y) - _place.origin.Y) / _place.down.Y;
            var box = new Rect(
                corner.X + image.box.x * fontSize, baseline + image.box.y * fontSize, image.box.width * fontSize, image.box.height * fontSize);
            Add(box, image.uv, tint ?? glyph.color, byte.MaxValue, weight);
        }
    }

    private void NineParts(in Sprite sprite, Rect place, Rgba color)
    {
        var border = MathF.Min(sprite.border, MathF.Min(place.width, place.height) / 2);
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
        if (_part is { } part && !TryCut(ref place, ref uv, part))
            return;

        if (!_isRecording && _place.isStraight)
        {
            place = _place.Apply(place);
            if (TryCut(ref place, ref uv, _clips.Peek()))
                Write(place, uv, Fade(color), source, weight);
            return;
        }

        Span<UiVertex> quad = stackalloc UiVertex[4];
        Write(quad, place, uv, color, source, weight);
        AddTurned(quad);
    }

    private void AddTriangle(in Sprite sprite, Rect place, Rgba color, Vector2 first, Vector2 second, Vector2 third)
    {
        Span<UiVertex> quad = stackalloc UiVertex[4];
        ReadOnlySpan<Vector2> shares = [first, second, third, third];
        for (var i = 0; i < quad.Length; i++)
        {
            quad[i] = new UiVertex
            {
                position = new Vector2(place.x, place.y) + shares[i] * new Vector2(place.width, place.height),
                uv = new Vector2(sprite.uv.x, sprite.uv.y) + shares[i] * new Vector2(sprite.uv.width, sprite.uv.height),
                color = color,
                weight = NormalWeight,
            };
        }

        AddTurned(quad);
    }

    /// <summary>Adds a quad in any position. What the clip leaves of it may have up to eight corners.</summary>
    private void AddTurned(ReadOnlySpan<UiVertex> quad)
    {
        if (_isRecording)
        {
            quad.CopyTo(Reserve());
            return;
        }

        Span<UiVertex> corners = stackalloc UiVertex[8];
        Span<UiVertex> cut = stackalloc UiVertex[8];
        for (var i = 0; i < quad.Length; i++)
            corners[i] = quad[i] with { position = _place.Apply(quad[i].position), color = Fade(quad[i].color) };

        var clip = _clips.Peek();
        var count = quad.Length;
        count = Cut(corners, count, cut, new Vector2(1, 0), clip.x);
        count = Cut(cut, count, corners, new Vector2(-1, 0), -clip.right);
        count = Cut(corners, count, cut, new Vector2(0, 1), clip.y);
        count = Cut(cut, count, corners, new Vector2(0, -1), -clip.bottom);
        for (var i = 2; i < count; i += 2)
        {
            var part = Reserve();
            (part[0], part[1], part[2], part[3]) = (corners[0], corners[i - 1], corners[i], corners[Math.Min(i + 1, count - 1)]);
        }
    }

    /// <summary>Keeps what lies on one side of a straight line.</summary>
    private static int Cut(ReadOnlySpan<UiVertex> from, int count, Span<UiVertex> to, Vector2 side, float limit)
    {
        var kept = 0;
        for (var i = 0; i < count; i++)
        {
            ref readonly var corner = ref from[i];
            ref readonly var next = ref from[(i + 1) % count];
            var inside = Vector2.Dot(corner.position, side) - limit;
            var nextInside = Vector2.Dot(next.position, side) - limit;
            if (inside >= 0)
                to[kept++] = corner;
            if (inside >= 0 != nextInside >= 0 && kept < to.Length)
                to[kept++] = UiVertex.Lerp(corner, next, inside / (inside - nextInside));
        }

        return kept;
    }

    private static bool TryCut(ref Rect place, ref Rect uv, in Rect clip)
    {
        var visible = place.Intersect(clip);
        if (visible.width <= 0 || visible.height <= 0)
            return false;

        if (visible != place)
        {
            var (perX, perY) = (uv.width / place.width, uv.height / place.height);
            uv = new Rect(
                uv.x + (visible.x - place.x) * perX, uv.y + (visible.y - place.y) * perY,
                visible.width * perX, visible.height * perY);
            place = visible;
        }

        return true;
    }

    private Rgba Fade(Rgba color) => _alpha >= 1 ? color : color with { a = (byte)(color.a * _alpha + 0.5f) };

    private void Write(in Rect place, in Rect uv, Rgba color, byte source, byte weight) => Write(Reserve(), place, uv, color, source, weight);

    private static void Write(Span<UiVertex> quad, in Rect place, in Rect uv, Rgba color, byte source, byte weight)
    {
        var corner = new UiVertex { color = color, source = source, weight = weight };
        quad[0] = corner with { position = new Vector2(place.x, place.y), uv = new Vector2(uv.x, uv.y) };
        quad[1] = corner with { position = new Vector2(place.x, place.bottom), uv = new Vector2(uv.x, uv.bottom) };
        quad[2] = corner with { position = new Vector2(place.right, place.bottom), uv = new Vector2(uv.right, uv.bottom) };
        quad[3] = corner with { position = new Vector2(place.right, place.y), uv = new Vector2(uv.right, uv.y) };
    }

    private Span<UiVertex> Reserve()
    {
        if (_count + 4 > _vertices.Length)
            Array.Resize(ref _vertices, _vertices.Length * 2);

        _count += 4;
        return _vertices.AsSpan(_count - 4, 4);
    }
}
