using System.Numerics;
using Vessel.Maths;

namespace Vessel.Animation;

/// <summary>How far each bone is turned from the rest pose.</summary>
public sealed class Pose(int boneCount = Skeleton.BoneCount)
{
    public readonly Quaternion[] rotations = CreateUnturned(boneCount);
    public Vector3 hipsOffset;

    /// <summary>In degrees; positive pitch swings a hanging limb backwards.</summary>
    public void Turn(Bone bone, float pitch, float yaw = 0, float roll = 0) =>
        rotations[(int)bone] = Projection.Euler(pitch, yaw, roll);

    public void Reset()
    {
        Array.Fill(rotations, Quaternion.Identity);
        hipsOffset = default;
    }

    public void BlendTo(Pose other, float amount)
    {
        for (var i = 0; i < rotations.Length; i++)
            rotations[i] = Quaternion.Slerp(rotations[i], other.rotations[i], amount);
        hipsOffset = Vector3.Lerp(hipsOffset, other.hipsOffset, amount);
    }

    private static Quaternion[] CreateUnturned(int count)
    {
        var rotations = new Quaternion[count];
        Array.Fill(rotations, Quaternion.Identity);
        return rotations;
    }
}
