/*
 * Builds shapes as functions from a point to a number: below zero inside, zero on the edge, above
 * zero outside. Corner lists come as plain x, y pairs, which Points turns into vectors for Area
 * and Path. The combinators wrap one function in another, so a finished shape is a chain of calls
 * that runs anew for the point asked about.
 */
using System.Numerics;
using Vessel.Ui;

namespace TarvexLib.Kit;

/// <summary>Shapes by plain numbers, as one reads them off a sketch.</summary>
public static class Strokes
{
    public static Shape Disc(float x, float y, float radius) => Shapes.Circle(new Vector2(x, y), radius);

    /// <summary>
    /// The radius runs through the middle of the band: radius 10 and thickness 4 cover the
    /// distances 8 to 12.
    /// </summary>
    public static Shape Ring(float x, float y, float radius, float thickness) =>
        point => MathF.Abs(Vector2.Distance(point, new Vector2(x, y)) - radius) - thickness / 2;

    public static Shape Box(float x, float y, float width, float height, float round) =>
        Shapes.RoundedBox(new Vector2(x, y), new Vector2(width, height), round);

    public static Shape Area(params float[] corners) => Shapes.Polygon(Points(corners));

    public static Shape Path(float thickness, params float[] corners)
    {
        var points = Points(corners);
        return point =>
        {
            var nearest = float.MaxValue;
            for (var i = 0; i + 1 < points.Length; i++)
            {
                var edge = points[i + 1] - points[i];
                // Clamping to the stretch makes points beyond its ends measure to the end itself,
                // which rounds the caps. Neighbouring corners must differ, as the squared length
                // is the divisor.
                var share = Math.Clamp(Vector2.Dot(point - points[i], edge) / edge.LengthSquared(), 0, 1);
                nearest = MathF.Min(nearest, Vector2.Distance(point, points[i] + edge * share));
            }

            return nearest - thickness / 2;
        };
    }

    /// <summary>
    /// Corners alternate between radius and radius * inner, so inner is a share and not a length.
    /// The first tip points to negative y; 5 tips give 10 corners, 36 degrees apart.
    /// </summary>
    public static Shape StarShape(float x, float y, float radius, float inner, int tips) => Shapes.Polygon(
        [.. Enumerable.Range(0, tips * 2).Select(i =>
        {
            var (sin, cos) = MathF.SinCos(i * MathF.PI / tips);
            return new Vector2(x, y) + new Vector2(sin, -cos) * radius * (i % 2 == 0 ? 1 : inner);
        })]);

    /// <summary>
    /// Needs an even count, since a single number at the end has no pair[1].
    /// </summary>
    public static Vector2[] Points(float[] numbers) => [.. numbers.Chunk(2).Select(pair => new Vector2(pair[0], pair[1]))];

    public static Shape Join(params Shape[] shapes) => Shapes.Joined(shapes);

    public static Shape Intersect(Shape first, Shape second) => point => MathF.Max(first(point), second(point));

    public static Shape With(this Shape shape, Shape other) => Join(shape, other);

    public static Shape Without(this Shape shape, Shape hole) => point => MathF.Max(shape(point), -hole(point));

    /// <summary>
    /// Scales around the origin, so places grow too: a disc at x 10 with radius 2, scaled by 3,
    /// sits at x 30 with radius 6. Multiplying the result keeps distances in outer units.
    /// </summary>
    public static Shape Scaled(this Shape shape, float size) => point => shape(point / size) * size;
}
