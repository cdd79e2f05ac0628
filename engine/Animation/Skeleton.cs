using System.Numerics;

namespace Vessel.Animation;

/// <summary>Bones of a humanoid. A parent always comes before its children, so one pass over the list resolves a pose.</summary>
public enum Bone : byte
{
    Hips, Chest, Head,
    LeftArm, LeftForearm, LeftHand,
    RightArm, RightForearm, RightHand,
    LeftThigh, LeftShin, LeftFoot,
    RightThigh, RightShin, RightFoot,
}

/// <summary>The rest pose: standing, arms down, looking along z. All bones are unturned there, so a joint's place says everything.</summary>
public static class Skeleton
{
    public const int BoneCount = 15;

    private static readonly Bone[] Parents =
    [
        Bone.Hips, Bone.Hips, Bone.Chest,
        Bone.Chest, Bone.LeftArm, Bone.LeftForearm,
        Bone.Chest, Bone.RightArm, Bone.RightForearm,
        Bone.Hips, Bone.LeftThigh, Bone.LeftShin,
        Bone.Hips, Bone.RightThigh, Bone.RightShin,
    ];

    private static readonly Vector3[] Joints =
    [
        new(0, 0.78f, 0), new(0, 0.96f, 0), new(0, 1.35f, 0),
        new(-0.24f, 1.26f, 0), new(-0.26f, 1.01f, 0), new(-0.26f, 0.79f, 0),
        new(0.24f, 1.26f, 0), new(0.26f, 1.01f, 0), new(0.26f, 0.79f, 0),
        new(-0.11f, 0.76f, 0), new(-0.11f, 0.42f, 0), new(-0.11f, 0.1f, 0),
        new(0.11f, 0.76f, 0), new(0.11f, 0.42f, 0), new(0.11f, 0.1f, 0),
    ];

    public static Vector3 JointOf(Bone bone) => Joints[(int)bone];

    /// <summary>Writes for each bone the matrix that carries a vertex from the rest pose into the world.</summary>
    public static void Resolve(Pose pose, in Matrix4x4 world, Span<Matrix4x4> skin)
    {
        for (var i = 0; i < BoneCount; i++)
        {
            var parent = (int)Parents[i];
            var offset = i == 0 ? Joints[0] + pose.hipsOffset : Joints[i] - Joints[parent];
            var local = Matrix4x4.CreateFromQuaternion(pose.rotations[i]);
            local.Translation = offset;
            skin[i] = local * (i == 0 ? world : skin[parent]);
        }

        for (var i = 0; i < BoneCount; i++)
            skin[i] = Matrix4x4.CreateTranslation(-Joints[i]) * skin[i];
    }
}
