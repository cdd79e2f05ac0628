using System.Numerics;
using Vessel.Maths;

namespace Vessel.Ui;

/// <summary>Carries points of one thing, whose y grows downwards from its upper left corner, to pixels.</summary>
/// <param name="origin">Where the corner lies.</param>
/// <param name="right">One unit to the right.</param>
/// <param name="down">One unit down.</param>
internal readonly record struct UiPlace(Vector2 origin, Vector2 right, Vector2 down)
{
    // Turned by less than this, nothing of the size of a screen is off by a pixel.
    private const float Flat = 0.0001f;

    /// <summary>Neither turned nor mirrored, so rectangles stay rectangles.</summary>
    public bool isStraight { get; } = MathF.Abs(right.Y) < Flat && MathF.Abs(down.X) < Flat && right.X > 0 && down.Y > 0;

    public Vector2 Apply(Vector2 point) => origin + right * point.X + down * point.Y;

    public Rect Apply(in Rect area) => new(
        origin.X + area.x * right.X, origin.Y + area.y * down.Y, area.width * right.X, area.height * down.Y);

    /// <summary>The smallest straight rectangle around an area.</summary>
    public Rect Around(in Rect area)
    {
        if (isStraight)
            return Apply(area);

        var corner = Apply(new Vector2(area.x, area.y));
        var (width, height) = (right * area.width, down * area.height);
        var min = corner + Vector2.Min(width, Vector2.Zero) + Vector2.Min(height, Vector2.Zero);
        var size = Vector2.Abs(width) + Vector2.Abs(height);
        return new Rect(min.X, min.Y, size.X, size.Y);
    }
}
