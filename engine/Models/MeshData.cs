using System.Numerics;
using Vessel.Maths;

namespace Vessel.Models;

/// <summary>A finished mesh. The renderer keeps its buffers by this object and uploads the vertices anew when the revision moves.</summary>
public sealed class MeshData(Vertex[] vertices, int[] indices)
{
    public Vertex[] vertices { get; } = vertices;
    public int[] indices { get; } = indices;
    public Bounds bounds { get; private set; } = BoundsOf(vertices);
    public int revision { get; private set; }

    public void MarkChanged(Bounds newBounds)
    {
        bounds = newBounds;
        revision++;
    }

    /// <summary>Fills the slots. The mesh itself stays as it is, so many characters can wear it.</summary>
    public MeshData Dyed(Vector3 first, Vector3 second, Vector3 third) => new(
        Array.ConvertAll(vertices, vertex => vertex.slot switch
        {
            DyeSlot.None => vertex,
            var slot => vertex with
            {
                color = Rgba.From(vertex.color.rgb * slot switch { DyeSlot.First => first, DyeSlot.Second => second, _ => third }, vertex.color.a / 255f),
                slot = DyeSlot.None,
            },
        }),
        indices);

    private static Bounds BoundsOf(Vertex[] vertices)
    {
        var min = new Vector3(float.MaxValue);
        var max = new Vector3(float.MinValue);
        foreach (ref readonly var vertex in vertices.AsSpan())
        {
            min = Vector3.Min(min, vertex.position);
            max = Vector3.Max(max, vertex.position);
        }

        return new Bounds(min, max);
    }
}
