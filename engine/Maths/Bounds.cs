using System.Numerics;

namespace Vessel.Maths;

public readonly record struct Bounds(Vector3 min, Vector3 max)
{
    public static Bounds Around(Vector3 center, float radius) => new(center - new Vector3(radius), center + new Vector3(radius));

    /// <summary>False only when all eight corners lie beyond one side of the picture, so a few unseen boxes still pass.</summary>
    public bool IsSeenBy(in Matrix4x4 worldViewProjection)
    {
        int left = 0, right = 0, below = 0, above = 0, behind = 0;
        for (var i = 0; i < 8; i++)
        {
            var corner = new Vector4((i & 1) == 0 ? min.X : max.X, (i & 2) == 0 ? min.Y : max.Y, (i & 4) == 0 ? min.Z : max.Z, 1);
            var clip = Vector4.Transform(corner, worldViewProjection);
            if (clip.X < -clip.W) left++;
            if (clip.X > clip.W) right++;
            if (clip.Y < -clip.W) below++;
            if (clip.Y > clip.W) above++;
            if (clip.Z < -clip.W) behind++;
        }

        return left < 8 && right < 8 && below < 8 && above < 8 && behind < 8;
    }
}
