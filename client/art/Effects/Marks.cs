using System.Numerics;
using Vessel.Maths;
using Vessel.Ui;

namespace Game.Art.Effects;

/// <summary>
/// What lies on the ground to point something out: white thread in a running stitch, which gets its colour where it is used. It touches the
/// edges of the sprite, so the sprite's size is that of the mark.
/// </summary>
public static class Marks
{
    /// <summary>Under the one who will be hit.</summary>
    public const string Target = "markTarget";

    /// <summary>Corners around the thing that a hand would take.</summary>
    public const string Frame = "markFrame";

    /// <summary>Where something will go off. Better not stand there.</summary>
    public const string Zone = "markZone";

    /// <summary>How far a throw goes.</summary>
    public const string Reach = "markReach";

    /// <summary>Where a throw lands, and where it must not.</summary>
    public const string Landing = "markLanding";
    public const string NoLanding = "markNoLanding";

    public static void Paint(SpriteSheet sprites)
    {
        Add(Target, 128, veil: 0, Ring(64, 12, 4));
        Add(Frame, 128, veil: 0, Corners(64));
        Add(Zone, 256, veil: 0.2f, Ring(128, 28, 3));
        Add(Reach, 256, veil: 0, Ring(128, 70, 1));
        // The camera looks along the diagonal of the ground: an x drawn here is seen as a +, and the other way round.
        Add(Landing, 128, veil: 0.25f, Shapes.Joined(Ring(64, 16, 3), Stitch(new(54, 54), new(74, 74), 3),
            Stitch(new(74, 54), new(54, 74), 3)));
        Add(NoLanding, 128, veil: 0.25f, Shapes.Joined(Ring(64, 16, 3), Stitch(new(64, 38), new(64, 90), 4),
            Stitch(new(38, 64), new(90, 64), 4)));

        void Add(string name, int size, float veil, Shape thread) => sprites.Add(name, new ShapePainter(size, size)
            .Fill(Shapes.Circle(new Vector2(size / 2f), size / 2f - 6), Rgba.Hex(0xFFFFFF, veil))
            .Fill(thread.Grown(1.5f), Rgba.Hex(0x1C1820, 0.45f), softness: 3)
            .Fill(thread, Rgba.White));
    }

    private static Shape Stitch(Vector2 from, Vector2 to, float radius) => point =>
    {
        var (line, toPoint) = (to - from, point - from);
        return (toPoint - line * Math.Clamp(Vector2.Dot(toPoint, line) / line.LengthSquared(), 0, 1)).Length() - radius;
    };

    // Each point is turned back to where the first stitch is, so that only this one is needed.
    private static Shape Ring(float middle, int stitches, float radius)
    {
        var (way, turn) = (middle - radius - 3, MathF.Tau / stitches);
        var (sin, cos) = MathF.SinCos(turn * 0.29f);
        var stitch = Stitch(new Vector2(cos, -sin) * way, new Vector2(cos, sin) * way, radius);
        return point =>
        {
            var fromMiddle = point - new Vector2(middle);
            var angle = MathF.Atan2(fromMiddle.Y, fromMiddle.X);
            var (s, c) = MathF.SinCos(angle - MathF.Round(angle / turn) * turn);
            return stitch(new Vector2(c, s) * fromMiddle.Length());
        };
    }

    private static Shape Corners(float middle)
    {
        const float edge = 8;
        var corner = Shapes.Joined(Stitch(new(edge, edge), new(edge + 15, edge), 4.5f), Stitch(new(edge, edge), new(edge, edge + 15), 4.5f),
            Stitch(new(edge + 28, edge), new(edge + 33, edge), 4.5f), Stitch(new(edge, edge + 28), new(edge, edge + 33), 4.5f));
        return point => corner(new Vector2(middle) - Vector2.Abs(point - new Vector2(middle)));
    }
}
