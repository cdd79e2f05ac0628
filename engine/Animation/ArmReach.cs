using System.Numerics;

namespace Vessel.Animation;

/// <summary>Bends an arm of two bones so that the hand arrives at a place.</summary>
public static class ArmReach
{
    /// <summary>Returns by how much the upper and then the lower bone must be turned, in the space of the places.</summary>
    public static (Quaternion upper, Quaternion lower) Solve(Vector3 shoulder, Vector3 elbow, Vector3 hand, Vector3 goal)
    {
        var (upperLength, lowerLength) = (Vector3.Distance(shoulder, elbow), Vector3.Distance(elbow, hand));
        var way = goal - shoulder;
        var distance = Math.Clamp(way.Length(), MathF.Abs(upperLength - lowerLength) + 0.001f, upperLength + lowerLength - 0.001f);
        var direction = way.LengthSquared() > 1e-8f ? Vector3.Normalize(way) : Vector3.Normalize(hand - shoulder);

        // The elbow stays on the side where it was.
        var side = elbow - shoulder - direction * Vector3.Dot(elbow - shoulder, direction);
        side = side.LengthSquared() > 1e-8f ? Vector3.Normalize(side) : Vector3.Normalize(Vector3.Cross(direction, Vector3.UnitX));
        var along = (upperLength * upperLength - lowerLength * lowerLength + distance * distance) / (2 * distance);
        var bent = shoulder + direction * along + side * MathF.Sqrt(MathF.Max(0, upperLength * upperLength - along * along));

        var upper = Between(elbow - shoulder, bent - shoulder);
        var carried = Vector3.Transform(hand - elbow, upper);
        return (upper, Between(carried, shoulder + direction * distance - bent));
    }

    /// <summary>The shortest turn from one direction to another.</summary>
    public static Quaternion Between(Vector3 from, Vector3 to)
    {
        var (a, b) = (Vector3.Normalize(from), Vector3.Normalize(to));
        var w = 1 + Vector3.Dot(a, b);
        var axis = w > 1e-5f ? Vector3.Cross(a, b) : Vector3.Cross(a, MathF.Abs(a.X) < 0.9f ? Vector3.UnitX : Vector3.UnitY);
        return Quaternion.Normalize(new Quaternion(axis, w > 1e-5f ? w : 0));
    }
}
