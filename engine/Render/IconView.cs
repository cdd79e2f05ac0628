using System.Numerics;
using Vessel.Maths;
using Vessel.Models;

namespace Vessel.Render;

/// <summary>Cameras for pictures of single models. Without perspective, small icons look calmer.</summary>
public static class IconView
{
    private const float Distance = 10;

    /// <summary>Fits the model into a square, so that a nail fills its icon as well as a rifle does.</summary>
    public static Matrix4x4 Fit(MeshData mesh, Quaternion rotation, float margin)
    {
        var turned = Matrix4x4.CreateFromQuaternion(Quaternion.Inverse(rotation));
        var min = new Vector3(float.MaxValue);
        var max = new Vector3(float.MinValue);
        foreach (ref readonly var vertex in mesh.vertices.AsSpan())
        {
            var seen = Vector3.Transform(vertex.position, turned);
            min = Vector3.Min(min, seen);
            max = Vector3.Max(max, seen);
        }

        var width = MathF.Max(max.X - min.X, max.Y - min.Y);
        return Around(Vector3.Transform((min + max) / 2, rotation), rotation, width * (1 + 2 * margin));
    }

    public static Matrix4x4 Around(Vector3 center, Quaternion rotation, float width)
    {
        var position = center - Vector3.Transform(Vector3.UnitZ, rotation) * Distance;
        return Projection.View(position, rotation) * Projection.Orthographic(width, width, 1, 2 * Distance);
    }
}
