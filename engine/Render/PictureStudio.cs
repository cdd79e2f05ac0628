using System.Numerics;
using Vessel.Maths;
using Vessel.Models;

namespace Vessel.Render;

/// <summary>Arranges pictures of single models. Without perspective, small icons look calmer.</summary>
public static class PictureStudio
{
    private const float Distance = 10;
    private const float Outline = 0.016f;
    private const float Margin = 0.075f;

    /// <summary>From the front left, from 30 degrees above. The model fills the picture, be it a nail or a rifle.</summary>
    public static Picture OfItem(MeshData mesh, Rect area)
    {
        var rotation = Projection.Euler(30, 25);
        // The outline is as thick on a rifle as on a button.
        var size = (mesh.bounds.max - mesh.bounds.min).Length();
        return Take(mesh, area, rotation, Fit(mesh, rotation), Outline * size);
    }

    /// <summary>Head and collar of someone who looks along z.</summary>
    public static Picture OfHead(MeshData mesh, Rect area)
    {
        var rotation = Projection.Euler(16, 160);
        return Take(mesh, area, rotation, Around(new Vector3(0, 1.57f, 0), rotation, 0.95f), 0.012f);
    }

    /// <summary>The light hangs on the camera: all that the UI shows is lit from the same side.</summary>
    public static Lighting LightFrom(Quaternion rotation) => new()
    {
        fogStart = float.MaxValue,
        sunDirection = Vector3.Transform(Vector3.Normalize(new Vector3(0.55f, -0.8f, 0.75f)), rotation),
        skyColor = new Vector3(0.52f, 0.58f, 0.72f),
    };

    private static Picture Take(MeshData mesh, Rect area, Quaternion rotation, in Matrix4x4 view, float outline) => new(area)
    {
        items = [new DrawItem(mesh, Matrix4x4.Identity, DrawParts.Outline)],
        viewProjection = view,
        eye = Vector3.Transform(new Vector3(0, 0, -100), rotation),
        outlineWidth = outline,
        lighting = LightFrom(rotation),
    };

    private static Matrix4x4 Fit(MeshData mesh, Quaternion rotation)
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
        return Around(Vector3.Transform((min + max) / 2, rotation), rotation, width * (1 + 2 * Margin));
    }

    private static Matrix4x4 Around(Vector3 center, Quaternion rotation, float width)
    {
        var position = center - Vector3.Transform(Vector3.UnitZ, rotation) * Distance;
        return Projection.View(position, rotation) * Projection.Orthographic(width, width, 1, 2 * Distance);
    }
}
