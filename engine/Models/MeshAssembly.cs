using System.Numerics;
using Vessel.Animation;

namespace Vessel.Models;

/// <summary>
/// Puts finished meshes together: a character out of its parts, a weapon into a hand, a hundred equal pegs onto a line. It can be cleared
/// and used again.
/// </summary>
public sealed class MeshAssembly
{
    private readonly List<Vertex> _vertices = [];
    private readonly List<int> _indices = [];

    public bool isEmpty => _vertices.Count == 0;

    public void Clear()
    {
        _vertices.Clear();
        _indices.Clear();
    }

    /// <summary>Adds a part as it is, with its bones and dye slots.</summary>
    public MeshAssembly Add(MeshData part)
    {
        AddIndices(part);
        _vertices.AddRange(part.vertices);
        return this;
    }

    /// <param name="bone">Binds the whole part to this bone; otherwise it keeps its own.</param>
    public MeshAssembly Add(MeshData part, Matrix4x4 place, Bone? bone = null)
    {
        AddIndices(part);
        foreach (var vertex in part.vertices)
        {
            _vertices.Add(vertex with
            {
                position = Vector3.Transform(vertex.position, place),
                normal = PackedNormal.From(Vector3.TransformNormal(vertex.normal.direction, place)),
                hull = PackedNormal.From(Vector3.TransformNormal(vertex.hull.direction, place)),
                bones = bone is { } holder ? new BoneBlend((byte)holder) : vertex.bones,
            });
        }

        return this;
    }

    public MeshData Build() => new(_vertices.ToArray(), _indices.ToArray());

    private void AddIndices(MeshData part)
    {
        foreach (var index in part.indices)
            _indices.Add(_vertices.Count + index);
    }
}
