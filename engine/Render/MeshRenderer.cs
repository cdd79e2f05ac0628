using System.Numerics;
using Vessel.Models;

namespace Vessel.Render;

/// <summary>Shows meshes where its object stands. Scenery has many: those outside the picture cost nothing.</summary>
public sealed class MeshRenderer : Renderer
{
    public List<MeshData> meshes { get; set; } = [];

    /// <summary>The only mesh, if there is one.</summary>
    public MeshData? mesh
    {
        get => meshes.Count > 0 ? meshes[0] : null;
        set => meshes = value is null ? [] : [value];
    }

    public DrawParts parts { get; set; } = DrawParts.Shadow;

    protected internal override void Collect(Frame frame, in Matrix4x4 viewProjection)
    {
        var world = transform.localToWorld;
        foreach (var shown in meshes)
            frame.items.Add(new DrawItem(shown, world, parts, colors, layers));
    }
}
