using System.Numerics;

namespace Vessel.Maths;

/// <summary>From where and how a picture is taken: all that is needed to go from the world to the screen and back.</summary>
public sealed class Viewpoint
{
    public Vector3 position;
    public Quaternion rotation = Quaternion.Identity;
    public float fovY = 38;
    public float near = 1;
    public float far = 100;

    /// <summary>Half the height of what is seen without perspective; 0 for a picture with perspective.</summary>
    public float flatSize;

    /// <summary>Places the camera so that the target lies in the middle of the picture.</summary>
    public void Orbit(Vector3 target, float pitch, float yaw, float distance)
    {
        rotation = Projection.Euler(pitch, yaw);
        position = target - Vector3.Transform(Vector3.UnitZ, rotation) * distance;
    }

    public void CopyFrom(Viewpoint other)
    {
        (position, rotation) = (other.position, other.rotation);
        (fovY, near, far, flatSize) = (other.fovY, other.near, other.far, other.flatSize);
    }

    /// <summary>Where the middle of the picture meets the ground; or else a place not far ahead.</summary>
    public Vector3 MiddleOnGround()
    {
        const float ahead = 17;

        var forward = Vector3.Transform(Vector3.UnitZ, rotation);
        var isGroundSeen = new Ray(position, forward).TryHitGround(0, out var ground) && Vector3.Distance(ground, position) < far;
        return isGroundSeen ? ground : position + forward * ahead;
    }

    public Matrix4x4 ViewProjection(float aspect) => Projection.View(position, rotation) * (flatSize > 0
        ? Projection.Orthographic(2 * flatSize * aspect, 2 * flatSize, near, far)
        : Projection.Perspective(fovY, aspect, near, far));

    /// <summary>False when the point lies behind the camera, where it would show up mirrored.</summary>
    public bool TryWorldToScreen(Vector3 world, Vector2 screenSize, out Vector2 point)
    {
        var clip = Vector4.Transform(new Vector4(world, 1), ViewProjection(screenSize.X / screenSize.Y));
        point = new Vector2(clip.X / clip.W + 1, 1 - clip.Y / clip.W) / 2 * screenSize;
        return flatSize > 0 ? clip.Z > -1 : clip.W > near;
    }

    public Ray ScreenRay(Vector2 point, Vector2 screenSize)
    {
        var height = flatSize > 0 ? flatSize : MathF.Tan(float.DegreesToRadians(fovY) / 2);
        var x = (2 * point.X / screenSize.X - 1) * height * screenSize.X / screenSize.Y;
        var y = (1 - 2 * point.Y / screenSize.Y) * height;
        return flatSize > 0
            ? new Ray(position + Vector3.Transform(new Vector3(x, y, 0), rotation), Vector3.Transform(Vector3.UnitZ, rotation))
            : new Ray(position, Vector3.Normalize(Vector3.Transform(new Vector3(x, y, 1), rotation)));
    }
}
