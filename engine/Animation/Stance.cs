using System.Numerics;
using Vessel.Maths;

namespace Vessel.Animation;

/// <summary>A pose and what happens to the body as a whole: characters can be pressed flat and pulled long.</summary>
public sealed class Stance
{
    public readonly Pose pose = new();
    public Vector3 stretch = Vector3.One;
    public Vector3 offset;
    public float pitch;
    public float yaw;

    /// <summary>How far something worn over the body, such as a hamper, is lifted and how it leans.</summary>
    public float coverLift;
    public float coverLean;

    public Quaternion turn => Projection.Euler(pitch, yaw);
    public Matrix4x4 body => Matrix4x4.CreateScale(stretch) * Matrix4x4.CreateFromQuaternion(turn) * Matrix4x4.CreateTranslation(offset);

    public void Reset()
    {
        pose.Reset();
        stretch = Vector3.One;
        offset = default;
        (pitch, yaw, coverLift, coverLean) = (0, 0, 0, 0);
    }

    public void CopyFrom(Stance other)
    {
        other.pose.rotations.CopyTo(pose.rotations, 0);
        pose.hipsOffset = other.pose.hipsOffset;
        (stretch, offset, pitch, yaw) = (other.stretch, other.offset, other.pitch, other.yaw);
        (coverLift, coverLean) = (other.coverLift, other.coverLean);
    }

    public void BlendTo(Stance other, float share)
    {
        pose.BlendTo(other.pose, share);
        stretch = Vector3.Lerp(stretch, other.stretch, share);
        offset = Vector3.Lerp(offset, other.offset, share);
        pitch = float.Lerp(pitch, other.pitch, share);
        yaw = float.Lerp(yaw, other.yaw, share);
        coverLift = float.Lerp(coverLift, other.coverLift, share);
        coverLean = float.Lerp(coverLean, other.coverLean, share);
    }
}
