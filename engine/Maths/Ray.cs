using System.Numerics;

namespace Vessel.Maths;

public readonly record struct Ray(Vector3 origin, Vector3 direction)
{
    /// <summary>Where the ray meets the plane y = height, if it looks that way at all.</summary>
    public bool TryHitGround(float height, out Vector3 point)
    {
        var distance = (height - origin.Y) / direction.Y;
        point = origin + direction * distance;
        return distance > 0 && float.IsFinite(distance);
    }
}
