/*
 * Holds a box as its top left corner and size; edges, centre and new boxes are worked out from
 * these on each call.
 */
using System.Numerics;

namespace Vessel.Maths;

/// <summary>A rectangle of the screen or of a texture; y grows downwards.</summary>
public readonly record struct Rect(float x, float y, float width, float height)
{
    public float right => x + width;
    public float bottom => y + height;
    public Vector2 center => new(x + width / 2, y + height / 2);

    public static Rect Around(Vector2 center, float width, float height) =>
        new(center.X - width / 2, center.Y - height / 2, width, height);

    /// <summary>
    /// The left and top edges count as inside, the right and bottom ones do not, so neighbours that
    /// share an edge never both claim a point.
    /// </summary>
    public bool Contains(Vector2 point) => point.X >= x && point.Y >= y && point.X < right && point.Y < bottom;

    public Rect Inset(float margin) => new(x + margin, y + margin, width - 2 * margin, height - 2 * margin);

    public Rect Intersect(Rect other)
    {
        var left = MathF.Max(x, other.x);
        var top = MathF.Max(y, other.y);
        // Boxes that lie apart get size 0, not a negative one: x 0 to 10 against 20 to 30 gives
        // left 20, width max(0, 10 - 20) = 0.
        return new Rect(left, top, MathF.Max(0, MathF.Min(right, other.right) - left), MathF.Max(0, MathF.Min(bottom, other.bottom) - top));
    }
}
