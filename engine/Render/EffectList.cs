using System.Numerics;
using System.Runtime.InteropServices;
using Vessel.Maths;
using Vessel.Ui;

namespace Vessel.Render;

/// <summary>24 bytes, read by the graphics card as they lie here. The colour is premultiplied by its alpha.</summary>
[StructLayout(LayoutKind.Sequential)]
public record struct EffectVertex(Vector3 position, Vector2 uv, Rgba color);

/// <summary>
/// Everything see-through that stands in the world: particles, trails, marks on the ground. All of it reads the colour atlas and is one
/// draw call after the solid things, which hide what lies behind them.
/// </summary>
public sealed class EffectList(SpriteSheet sprites)
{
    private EffectVertex[] _vertices = new EffectVertex[1024];
    private readonly List<(int start, uint layers)> _runs = [(0, uint.MaxValue)];
    private int _count;
    private Vector3 _right = Vector3.UnitX;
    private Vector3 _up = Vector3.UnitY;
    private Vector3 _eye;

    public ReadOnlySpan<EffectVertex> vertices => _vertices.AsSpan(0, _count);

    /// <summary>The layers of what is added from now on.</summary>
    public uint layers
    {
        get => _runs[^1].layers;
        set
        {
            if (_runs[^1].layers != value)
                _runs.Add((_count, value));
        }
    }

    public Sprite Find(string sprite) => sprites.TryFind(sprite, out var number) ? sprites[number] : UiWorld.FindSprite(sprite);

    public void Begin(Viewpoint viewer)
    {
        _count = 0;
        _runs.Clear();
        _runs.Add((0, uint.MaxValue));
        _eye = viewer.position;
        _right = Vector3.Transform(Vector3.UnitX, viewer.rotation);
        _up = Vector3.Transform(Vector3.UnitY, viewer.rotation);
    }

    /// <summary>The next piece of the list that has something on the layers; empty at the end.</summary>
    /// <param name="run">0 at first, then as it was left.</param>
    public ReadOnlySpan<EffectVertex> NextSeenBy(uint seenLayers, ref int run)
    {
        while (run < _runs.Count)
        {
            var (start, runLayers) = _runs[run++];
            var end = run < _runs.Count ? _runs[run].start : _count;
            if ((runLayers & seenLayers) != 0 && end > start)
                return _vertices.AsSpan(start, end - start);
        }

        return default;
    }

    /// <summary>
    /// A square that faces the viewer. It stands a little nearer than its centre, or the ground would cut off its lower half.
    /// </summary>
    /// <param name="turn">In radians.</param>
    /// <param name="glow">0 covers what lies behind, 1 only adds light.</param>
    public void Spot(in Sprite sprite, Vector3 center, float radius, Vector4 color, float turn = 0, float glow = 0)
    {
        center += Vector3.Normalize(_eye - center) * radius * 0.84f;
        var (sin, cos) = MathF.SinCos(turn);
        var right = (_right * cos + _up * sin) * radius;
        var up = (_up * cos - _right * sin) * radius;
        Quad(sprite, center - right + up, center - right - up, center + right - up, center + right + up, color, glow);
    }

    /// <summary>A square that lies on the ground, a little nearer than it: the ground would swallow half of it.</summary>
    public void Mark(in Sprite sprite, Vector3 center, float radius, Vector4 color, float turn = 0, float glow = 0)
    {
        center += Vector3.Normalize(_eye - center) * 0.12f;
        var (sin, cos) = MathF.SinCos(turn);
        var (right, ahead) = (new Vector3(cos, 0, -sin) * radius, new Vector3(sin, 0, cos) * radius);
        Quad(sprite, center - right + ahead, center - right - ahead, center + right - ahead, center + right + ahead, color, glow);
    }

    /// <summary>From the sprite's upper left corner down, right and up.</summary>
    public void Quad(in Sprite sprite, Vector3 a, Vector3 b, Vector3 c, Vector3 d, Vector4 color, float glow = 0)
    {
        var packed = Premultiply(color, glow);
        Add(sprite, a, b, c, d, packed, packed);
    }

    /// <summary>A ribbon that turns its broad side to the viewer.</summary>
    public void Line(
        in Sprite sprite, ReadOnlySpan<Vector3> points, float fromWidth, float toWidth, Vector4 from, Vector4 to, float glow = 0)
    {
        for (var i = 0; i + 1 < points.Length; i++)
        {
            var (start, end) = ((float)i / (points.Length - 1), (float)(i + 1) / (points.Length - 1));
            var side = SideOf(points, i) * float.Lerp(fromWidth, toWidth, start);
            var nextSide = SideOf(points, i + 1) * float.Lerp(fromWidth, toWidth, end);
            Add(sprite, points[i] + side, points[i] - side, points[i + 1] - nextSide, points[i + 1] + nextSide,
                Premultiply(Vector4.Lerp(from, to, start), glow), Premultiply(Vector4.Lerp(from, to, end), glow));
        }
    }

    private void Add(in Sprite sprite, Vector3 a, Vector3 b, Vector3 c, Vector3 d, Rgba first, Rgba second)
    {
        if (_count + 4 > _vertices.Length)
            Array.Resize(ref _vertices, _vertices.Length * 2);

        var uv = sprite.uv;
        _vertices[_count++] = new EffectVertex(a, new Vector2(uv.x, uv.y), first);
        _vertices[_count++] = new EffectVertex(b, new Vector2(uv.x, uv.bottom), first);
        _vertices[_count++] = new EffectVertex(c, new Vector2(uv.right, uv.bottom), second);
        _vertices[_count++] = new EffectVertex(d, new Vector2(uv.right, uv.y), second);
    }

    // Half a metre to the side, seen by the viewer; at a corner it follows the mean direction, so the ribbon has no gaps.
    private Vector3 SideOf(ReadOnlySpan<Vector3> points, int index)
    {
        var along = points[Math.Min(index + 1, points.Length - 1)] - points[Math.Max(index - 1, 0)];
        var side = Vector3.Cross(along, points[index] - _eye);
        var length = side.Length();
        return length > 1e-6f ? side / (2 * length) : default;
    }

    private static Rgba Premultiply(Vector4 color, float glow) =>
        Rgba.From(new Vector3(color.X, color.Y, color.Z) * color.W, color.W * (1 - glow));
}
