/*
 * Builds shapes as closures: some start from geometry, others wrap existing shapes, and no
 * distance is computed until the result is called with a point.
 */
using System.Numerics;

namespace Vessel.Ui;

/// <summary>The distance of a point to a shape's edge, negative inside.</summary>
public delegate float Shape(Vector2 point);

public static class Shapes
{
    public static Shape Circle(Vector2 center, float radius) => point => Vector2.Distance(point, center) - radius;

    public static Shape RoundedBox(Vector2 center, Vector2 size, float radius) => point =>
    {
        // Measured from the box shrunk by the radius, which comes off again below: for size (20,
        // 10) and radius 2 the corner gives (2, 2), so 2.83 - 2 = 0.83 outside.
        var outside = Vector2.Abs(point - center) - size / 2 + new Vector2(radius);
        return Vector2.Max(outside, Vector2.Zero).Length() + MathF.Min(MathF.Max(outside.X, outside.Y), 0) - radius;
    };

    public static Shape Polygon(params Vector2[] corners) => point =>
    {
        var nearest = float.MaxValue;
        var isInside = false;
        for (int i = 0, j = corners.Length - 1; i < corners.Length; j = i++)
        {
            var (edge, toPoint) = (corners[j] - corners[i], point - corners[i]);
            var share = Math.Clamp(Vector2.Dot(toPoint, edge) / edge.LengthSquared(), 0, 1);
            nearest = MathF.Min(nearest, (toPoint - edge * share).Length());
            // Each edge that a ray towards greater X crosses flips the side. The first test
            // excludes level edges, so edge.Y is not zero in the division.
            if (corners[i].Y > point.Y != corners[j].Y > point.Y && toPoint.X < edge.X * toPoint.Y / edge.Y)
                isInside = !isInside;
        }

        return isInside ? -nearest : nearest;
    };

    public static Shape Joined(params Shape[] shapes) => point => shapes.Min(shape => shape(point));

    public static Shape Grown(this Shape shape, float by) => point => shape(point) - by;

    /// <summary>
    /// Moves the point back, which shifts the shape forward.
    /// </summary>
    public static Shape Moved(this Shape shape, float x, float y) => point => shape(point - new Vector2(x, y));
}
