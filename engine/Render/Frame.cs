using System.Numerics;
using Vessel.Maths;
using Vessel.Models;
using Vessel.Ui;

namespace Vessel.Render;

/// <summary><see cref="NoSurface"/> is for a simpler twin of a mesh that gives only its shadow or outline.</summary>
[Flags]
public enum DrawParts { Surface = 0, Shadow = 1, Outline = 2, NoSurface = 4 }

/// <param name="parts">What the item has besides its surface. Ground and grass need no shadow, and half of the time goes into it.</param>
public readonly record struct DrawItem(MeshData mesh, Matrix4x4 world, DrawParts parts);

/// <summary>Everything that one picture shows. The game fills it, the renderer reads it; neither knows the other.</summary>
public sealed class Frame(QuadList ui)
{
    public Viewpoint camera { get; } = new();
    public Lighting lighting { get; } = new();
    public List<DrawItem> items { get; } = [];
    public QuadList ui { get; } = ui;

    /// <summary>The shadow map lies around this point.</summary>
    public Vector3 focus;
}
