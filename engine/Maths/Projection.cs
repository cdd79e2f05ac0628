using System.Numerics;

namespace Vessel.Maths;

/// <summary>
/// Matrices for a left-handed world: x right, y up, z forward. Only the projection mirrors it for GL; positions, rotations and
/// meshes never change a sign. Positive yaw turns z toward x, positive pitch looks down. Angles are in degrees.
/// </summary>
public static class Projection
{
    public static Quaternion Euler(float pitch, float yaw, float roll = 0) =>
        Quaternion.CreateFromYawPitchRoll(float.DegreesToRadians(yaw), float.DegreesToRadians(pitch), float.DegreesToRadians(roll));

    /// <summary>Pitch, yaw and roll of a rotation, in degrees.</summary>
    public static Vector3 ToEuler(Quaternion rotation)
    {
        var turned = Matrix4x4.CreateFromQuaternion(rotation);
        var pitch = MathF.Asin(Math.Clamp(-turned.M32, -1, 1));
        // Looking straight up or down, yaw and roll turn about the same axis: all of it counts as yaw.
        var (yaw, roll) = MathF.Abs(turned.M32) > 0.99999f
            ? (MathF.Atan2(-turned.M13, turned.M11), 0)
            : (MathF.Atan2(turned.M31, turned.M33), MathF.Atan2(turned.M12, turned.M22));
        return new Vector3(pitch, yaw, roll) * (180 / MathF.PI);
    }

    public static Quaternion LookAlong(Vector3 direction)
    {
        var forward = Vector3.Normalize(direction);
        return Quaternion.CreateFromYawPitchRoll(MathF.Atan2(forward.X, forward.Z), -MathF.Asin(forward.Y), 0);
    }

    public static Matrix4x4 View(Vector3 position, Quaternion rotation)
    {
        Matrix4x4.Invert(Matrix4x4.CreateFromQuaternion(rotation) * Matrix4x4.CreateTranslation(position), out var view);
        return view;
    }

    public static Matrix4x4 Perspective(float fovY, float aspect, float near, float far)
    {
        var scale = 1 / MathF.Tan(float.DegreesToRadians(fovY) / 2);
        return new Matrix4x4(
            scale / aspect, 0, 0, 0,
            0, scale, 0, 0,
            0, 0, (far + near) / (far - near), 1,
            0, 0, -2 * far * near / (far - near), 0);
    }

    public static Matrix4x4 Orthographic(float width, float height, float near, float far) => new(
        2 / width, 0, 0, 0,
        0, 2 / height, 0, 0,
        0, 0, 2 / (far - near), 0,
        0, 0, -(far + near) / (far - near), 1);
}
