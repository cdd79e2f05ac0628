using System.Numerics;

namespace Vessel.Animation;

/// <summary>Bones of a humanoid, the numbers of <see cref="Skeleton.Humanoid"/>.</summary>
public enum Bone : byte
{
    Hips, Chest, Head,
    LeftArm, LeftForearm, LeftHand,
    RightArm, RightForearm, RightHand,
    LeftThigh, LeftShin, LeftFoot,
    RightThigh, RightShin, RightFoot,
}

/// <param name="parent">The number of the bone that moves it, or <see cref="Skeleton.None"/>.</param>
/// <param name="joint">Where it turns, in the rest pose.</param>
public readonly record struct BoneInfo(string name, int parent, Vector3 joint);

/// <summary>
/// The rest pose. All bones are unturned there, so a joint's place says everything. A parent always comes before its children, so
/// one pass over the list resolves a pose.
/// </summary>
public sealed class Skeleton(params BoneInfo[] bones)
{
    public const int None = -1;

    /// <summary>Of the humanoid.</summary>
    public const int BoneCount = 15;

    /// <summary>Standing, arms down, looking along z.</summary>
    public static readonly Skeleton Humanoid = new(
        At(Bone.Hips, null, 0, 0.78f), At(Bone.Chest, Bone.Hips, 0, 0.96f), At(Bone.Head, Bone.Chest, 0, 1.35f),
        At(Bone.LeftArm, Bone.Chest, -0.24f, 1.26f), At(Bone.LeftForearm, Bone.LeftArm, -0.26f, 1.01f),
        At(Bone.LeftHand, Bone.LeftForearm, -0.26f, 0.79f),
        At(Bone.RightArm, Bone.Chest, 0.24f, 1.26f), At(Bone.RightForearm, Bone.RightArm, 0.26f, 1.01f),
        At(Bone.RightHand, Bone.RightForearm, 0.26f, 0.79f),
        At(Bone.LeftThigh, Bone.Hips, -0.11f, 0.76f), At(Bone.LeftShin, Bone.LeftThigh, -0.11f, 0.42f),
        At(Bone.LeftFoot, Bone.LeftShin, -0.11f, 0.1f),
        At(Bone.RightThigh, Bone.Hips, 0.11f, 0.76f), At(Bone.RightShin, Bone.RightThigh, 0.11f, 0.42f),
        At(Bone.RightFoot, Bone.RightShin, 0.11f, 0.1f));

    public BoneInfo[] bones { get; } = bones;

    /// <summary>Of the humanoid.</summary>
    public static Vector3 JointOf(Bone bone) => Humanoid.bones[(int)bone].joint;

    /// <summary>Where a bone lies relative to its parent.</summary>
    public Vector3 OffsetOf(int bone) =>
        bones[bone].parent is var parent and not None ? bones[bone].joint - bones[parent].joint : bones[bone].joint;

    /// <summary>Writes for each bone the matrix that carries a vertex from the rest pose into the world.</summary>
    public void Resolve(Pose pose, in Matrix4x4 world, Span<Matrix4x4> skin)
    {
        for (var i = 0; i < bones.Length; i++)
        {
            var local = Matrix4x4.CreateFromQuaternion(pose.rotations[i]);
            local.Translation = i == 0 ? OffsetOf(0) + pose.hipsOffset : OffsetOf(i);
            skin[i] = local * (bones[i].parent is var parent and not None ? skin[parent] : world);
        }

        for (var i = 0; i < bones.Length; i++)
            skin[i] = Matrix4x4.CreateTranslation(-bones[i].joint) * skin[i];
    }

    private static BoneInfo At(Bone bone, Bone? parent, float x, float y) =>
        new(bone.ToString(), parent is { } above ? (int)above : None, new Vector3(x, y, 0));
}
