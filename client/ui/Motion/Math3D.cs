/*
 * Tests a line segment against the edges of a rectangle in space. LineRectIntersection walks the
 * edges and stops at the first that TryCross accepts; the point it gives out counts only when the
 * result is true.
 */
using System.Numerics;

namespace TarvexLib;

public static class Math3D
{
    private const float NoLength = 0.00001f;

    /// <summary>Finds where a line leaves or enters a rectangle.</summary>
    /// <param name="corners">Four, in their order around it.</param>
    /// <param name="margin">Added to the square of the distance from the line's start to the point.</param>
    public static bool LineRectIntersection(
        out Vector3 intersection, Vector3 linePoint1, Vector3 linePoint2, ReadOnlySpan<Vector3> corners, float margin)
    {
        intersection = default;
        // Tries the edges 1-2, 2-3, 3-0 and 0-1; the modulo closes the ring.
        for (var i = 1; i <= corners.Length; i++)
        {
            if (TryCross(corners[i % corners.Length], corners[(i + 1) % corners.Length], linePoint1, linePoint2, margin, out intersection))
                return true;
        }

        return false;
    }

    private static bool TryCross(Vector3 edgeStart, Vector3 edgeEnd, Vector3 start, Vector3 end, float margin, out Vector3 point)
    {
        const float flat = 0.0001f;

        point = default;
        var (edge, line) = (edgeEnd - edgeStart, end - start);
        var (along, ahead) = (DirectionOf(edge), DirectionOf(line));
        var normal = Vector3.Cross(along, ahead);
        // Refuses lines that do not share a plane and those that are nearly parallel, within about
        // 0.6 degrees. An edge or line without length has a zero direction and is refused here
        // too.
        if (MathF.Abs(Vector3.Dot(start - edgeStart, normal)) >= flat || normal.LengthSquared() <= flat)
            return false;

        point = edgeStart + along * (Vector3.Dot(Vector3.Cross(start - edgeStart, ahead), normal) / normal.LengthSquared());
        // The point must lie within both segments. The margin keeps it short of the line's end:
        // with length 5 and margin 9, it may be at most 4 away, as 16 + 9 = 25.
        return Vector3.Dot(edge, point - edgeStart) > 0
            && Vector3.DistanceSquared(point, edgeStart) <= edge.LengthSquared()
            && Vector3.Dot(line, point - start) > 0
            && Vector3.DistanceSquared(point, start) + margin <= line.LengthSquared();
    }

    private static Vector3 DirectionOf(Vector3 way) => way.Length() > NoLength ? Vector3.Normalize(way) : Vector3.Zero;
}
