using System.Numerics;
using Vessel.Animation;
using Vessel.Maths;
using Vessel.Models;

namespace Game.Art;

/// <summary>Puts finished meshes together: a weapon into a hand, a hundred equal pegs onto a line.</summary>
public sealed class MeshAssembly
{
    private readonly List<Vertex> _vertices = [];
    private readonly List<int> _indices = [];

    /// <param name="bone">Binds the whole part to this bone; otherwise it keeps its own.</param>
    public MeshAssembly Add(MeshData part, Matrix4x4? place = null, Bone? bone = null)
    {
        var matrix = place ?? Matrix4x4.Identity;
        var first = _vertices.Count;
        foreach (var vertex in part.vertices)
        {
            _vertices.Add(vertex with
            {
                position = Vector3.Transform(vertex.position, matrix),
                normal = PackedNormal.From(Vector3.TransformNormal(vertex.normal.direction, matrix)),
                hull = PackedNormal.From(Vector3.TransformNormal(vertex.hull.direction, matrix)),
                bones = bone is { } holder ? new BoneBlend((byte)holder) : vertex.bones,
            });
        }

        foreach (var index in part.indices)
            _indices.Add(first + index);
        return this;
    }

    public MeshData Build() => new(_vertices.ToArray(), _indices.ToArray());
}
