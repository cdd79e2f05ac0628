using System.Numerics;
using Vessel.Scene;

namespace Vessel.Animation;

/// <summary>
/// The bones of one body as objects, so that a weapon can hang from a hand and a hit can bend the back. They stand below this component's
/// object, which carries what happens to the body as a whole.
/// </summary>
public sealed class Rig : Component
{
    private Matrix4x4[] _skin = [];
    private Matrix4x4[] _fromRest = [];

    public Skeleton skeleton { get; private set; } = Skeleton.Humanoid;
    public Transform[] bones { get; private set; } = [];

    public Transform this[Bone bone] => bones[(int)bone];

    /// <summary>Creates the bones in the rest pose.</summary>
    public Rig Build(Skeleton newSkeleton)
    {
        skeleton = newSkeleton;
        bones = new Transform[skeleton.bones.Length];
        _skin = new Matrix4x4[bones.Length];
        _fromRest = Array.ConvertAll(skeleton.bones, bone => Matrix4x4.CreateTranslation(-bone.joint));
        for (var i = 0; i < bones.Length; i++)
        {
            var bone = new SceneObject(skeleton.bones[i].name).transform;
            var parent = skeleton.bones[i].parent;
            bone.SetParent(parent == Skeleton.None ? transform : bones[parent], keepsWorldPlace: false);
            bone.localPosition = skeleton.OffsetOf(i);
            bones[i] = bone;
        }

        return this;
    }

    public void Show(Stance stance)
    {
        transform.localScale = stance.stretch;
        transform.localPosition = stance.offset;
        transform.localRotation = stance.turn;
        bones[0].localPosition = skeleton.OffsetOf(0) + stance.pose.hipsOffset;
        for (var i = 0; i < bones.Length; i++)
            bones[i].localRotation = stance.pose.rotations[i];
    }

    /// <summary>The opposite of <see cref="Show"/> for a body that lies flat, turned by its hips: now it lies on its back or belly as a whole.</summary>
    internal void ReadLying(Stance stance)
    {
        var (hips, scale) = (bones[0], transform.localScale);
        var (up, front) = (Vector3.Transform(Vector3.UnitY, hips.localRotation), Vector3.Transform(Vector3.UnitZ, hips.localRotation));
        var isOnBack = front.Y > 0;
        stance.pitch = isOnBack ? -90 : 90;
        stance.yaw = float.RadiansToDegrees(isOnBack ? MathF.Atan2(-up.X, -up.Z) : MathF.Atan2(up.X, up.Z));
        stance.stretch = new Vector3(scale.X, scale.Z, scale.Y);
        stance.offset = transform.localPosition + scale * hips.localPosition - Vector3.Transform(stance.stretch * skeleton.OffsetOf(0), stance.turn);
        stance.pose.hipsOffset = default;
        for (var i = 0; i < bones.Length; i++)
            stance.pose.rotations[i] = bones[i].localRotation;
        stance.pose.rotations[0] = Quaternion.Concatenate(hips.localRotation, Quaternion.Inverse(stance.turn));
    }

    /// <summary>For each bone the matrix that carries a vertex from the rest pose into the world.</summary>
    public ReadOnlySpan<Matrix4x4> GetSkin()
    {
        for (var i = 0; i < bones.Length; i++)
            _skin[i] = _fromRest[i] * bones[i].localToWorld;
        return _skin;
    }
}
