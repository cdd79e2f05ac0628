using Vessel.Maths;
using Vessel.Models;
using Vessel.Render;
using Vessel.Scene;

namespace Game;

/// <summary>Paints a thing in one colour. Others that share its mesh keep theirs.</summary>
public sealed class VertexPainter : Component
{
    public Rgba color { get; set; } = Rgba.White;

    /// <summary>By default the one of its own object.</summary>
    public MeshRenderer? meshFilter { get; set; }

    protected override void OnStart()
    {
        meshFilter ??= sceneObject.Get<MeshRenderer>();
        if (meshFilter?.mesh is { } shared)
            meshFilter.mesh = new MeshData(Array.ConvertAll(shared.vertices, vertex => vertex with { color = color with { a = vertex.color.a } }),
                shared.indices);
    }
}
