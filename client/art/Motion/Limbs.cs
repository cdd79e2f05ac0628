using System.Numerics;
using Vessel.Animation;
using Vessel.Maths;

namespace Game.Art.Motion;

/// <summary>
/// Poses by what hands and feet should do, instead of by angles. Places are those of the rest pose and turn with the chest.
/// </summary>
internal static class Limbs
{
    /// <summary>Puts a hand somewhere; the elbow finds its own way, down and outwards.</summary>
    /// <param name="side">-1 left, 1 right.</param>
    /// <param name="hand">Where the hand points, see <see cref="Aim"/> and <see cref="Club"/>; otherwise it follows the forearm.</param>
    public static void Reach(this Pose pose, int side, float x, float y, float z, Quaternion? hand = null)
    {
        var arm = side < 0 ? Bone.LeftArm : Bone.RightArm;
        var shoulder = Skeleton.JointOf(arm);
        var upper = Vector3.Distance(Skeleton.JointOf(arm + 1), shoulder);
        var lower = Vector3.Distance(Skeleton.JointOf(arm + 2), Skeleton.JointOf(arm + 1));

        var way = new Vector3(x, y, z) - shoulder;
        var distance = Math.Clamp(way.Length(), 0.08f, (upper + lower) * 0.995f);
        var direction = Vector3.Normalize(way);
        var outwards = new Vector3(side * 0.6f, -0.7f, -0.4f);
        var along = (upper * upper - lower * lower + distance * distance) / (2 * distance);
        var elbow = direction * along
            + Vector3.Normalize(outwards - direction * Vector3.Dot(outwards, direction)) * MathF.Sqrt(MathF.Max(1e-4f,
                upper * upper - along * along));

        var first = Vector3.Normalize(elbow);
        var second = Vector3.Normalize(direction * distance - elbow);
        var bend = MathF.Acos(Math.Clamp(Vector3.Dot(first, second), -1, 1));
        var inner = Vector3.Normalize(second - first * Vector3.Dot(first, second));
        var armTurn = Basis(-first, inner);
        var forearmTurn = Projection.Euler(-float.RadiansToDegrees(bend), 0);

        pose.rotations[(int)arm] = armTurn;
        pose.rotations[(int)arm + 1] = forearmTurn;
        pose.rotations[(int)arm + 2] = hand is { } wanted
            ? Quaternion.Concatenate(wanted, Quaternion.Inverse(Quaternion.Concatenate(forearmTurn, armTurn)))
            : Quaternion.Identity;
    }

    /// <summary>For guns: pitch 0 and yaw 0 is straight ahead.</summary>
    public static Quaternion Aim(float pitch = 0, float yaw = 0, float roll = 0) =>
        Quaternion.Concatenate(Projection.Euler(-90, 0), Projection.Euler(pitch, yaw, roll));

    /// <summary>For everything that is swung: pitch -90 is upright, 0 ahead, 90 down.</summary>
    public static Quaternion Club(float pitch, float yaw = 0, float roll = 0) => Projection.Euler(pitch, yaw, roll);

    /// <summary>Both feet on the ground. Bent knees lower the hips by just as much.</summary>
    public static void Stand(this Pose pose, float bend = 6, float spread = 5, float step = 0)
    {
        foreach (var side in Sides.Both)
        {
            var thigh = side < 0 ? Bone.LeftThigh : Bone.RightThigh;
            pose.Turn(thigh, -bend - side * step, 0, side * spread);
            pose.Turn(thigh + 1, bend * 2);
            pose.Turn(thigh + 2, -bend + side * step, 0, side * -spread);
        }

        pose.hipsOffset.Y -= 0.66f * (1 - MathF.Cos(float.DegreesToRadians(bend)));
    }

    /// <summary>
    /// One cycle for each whole number of <paramref name="phase"/>. Feet stay on the ground if the phase follows the way walked.
    /// </summary>
    public static void Step(this Pose pose, float phase, float stride, float lift, float bounce)
    {
        var (swing, rise) = MathF.SinCos(phase * MathF.Tau);
        pose.hipsOffset.Y += MathF.Abs(rise) * bounce - bounce * 0.6f;
        Leg(Bone.LeftThigh, swing, rise);
        Leg(Bone.RightThigh, -swing, -rise);

        void Leg(Bone thigh, float forwards, float up)
        {
            pose.Turn(thigh, forwards * -stride - 6);
            // The knee bends only while the leg swings forward; on the ground it must carry.
            pose.Turn(thigh + 1, 8 + MathF.Max(0, up) * lift);
            pose.Turn(thigh + 2, MathF.Max(0, -forwards) * 24 - 6);
        }
    }

    /// <summary>On a chair of 45 centimetres, or on the ground.</summary>
    public static void Sit(this Pose pose, bool isOnGround = false, float swing = 0)
    {
        foreach (var side in Sides.Both)
        {
            var thigh = side < 0 ? Bone.LeftThigh : Bone.RightThigh;
            pose.Turn(thigh, isOnGround ? -98 : -84, side * (isOnGround ? 24 : 9));
            pose.Turn(thigh + 1, (isOnGround ? 62 : 80) + side * swing);
            pose.Turn(thigh + 2, isOnGround ? 18 : 4);
        }

        pose.hipsOffset.Y -= isOnGround ? 0.58f : 0.26f;
    }

    /// <summary>Both hands at once, mirrored.</summary>
    public static void ReachBoth(this Pose pose, float x, float y, float z)
    {
        pose.Reach(-1, -x, y, z);
        pose.Reach(1, x, y, z);
    }

    private static Quaternion Basis(Vector3 y, Vector3 z)
    {
        var x = Vector3.Cross(y, z);
        return Quaternion.CreateFromRotationMatrix(new Matrix4x4(x.X, x.Y, x.Z, 0, y.X, y.Y, y.Z, 0, z.X, z.Y, z.Z, 0, 0, 0, 0, 1));
    }
}
