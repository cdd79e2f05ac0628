using System.Numerics;
using Vessel.Maths;

namespace Vessel.Animation;

/// <summary>How far each bone is turned from the rest pose.</summary>
public sealed class Pose
{
    public readonly Quaternion[] rotations = new Quaternion[Skeleton.BoneCount];
    public Vector3 hipsOffset;

    public Pose() => Reset();

    /// <summary>In degrees; positive pitch swings a hanging limb backwards.</summary>
    public void Turn(Bone bone, float pitch, float yaw = 0, float roll = 0) =>
        rotations[(int)bone] = Projection.Euler(pitch, yaw, roll);

    public void Reset()
    {
        Array.Fill(rotations, Quaternion.Identity);
        hipsOffset = default;
    }

    public void BlendTo(Pose other, float share)
    {
        for (var i = 0; i < rotations.Length; i++)
            rotations[i] = Quaternion.Lerp(rotations[i], other.rotations[i], share);
        hipsOffset = Vector3.Lerp(hipsOffset, other.hipsOffset, share);
    }

    /// <summary>Blends only the given bones.</summary>
    public void BlendTo(Pose other, float share, Bone[] bones)
    {
        foreach (var bone in bones)
            rotations[(int)bone] = Quaternion.Lerp(rotations[(int)bone], other.rotations[(int)bone], share);
    }
}
