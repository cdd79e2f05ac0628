using System.Numerics;
using System.Runtime.CompilerServices;
using Vessel.Maths;
using Vessel.Models;

namespace Vessel.Animation;

/// <summary>
/// Bends a mesh on the CPU, once a frame for each visible character. Shadow, world and outline pass then treat it like any other
/// mesh, and a test can look at the result without a window.
/// </summary>
public sealed class SkinnedModel(MeshData rest)
{
    private const float Reach = 1.3f;

    private readonly Matrix4x4[] _skin = new Matrix4x4[Skeleton.BoneCount];

    /// <summary>The bent mesh, in world coordinates.</summary>
    public MeshData mesh { get; } = new(rest.vertices.ToArray(), rest.indices);

    public void Apply(Pose pose, in Matrix4x4 world)
    {
        Skeleton.Humanoid.Resolve(pose, world, _skin);
        Bend(rest.vertices, mesh.vertices, _skin);
        mesh.MarkChanged(Bounds.Around(world.Translation + Vector3.UnitY, Reach));
    }

    // The first, slow JIT level would cost several frames right after the start.
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private static void Bend(ReadOnlySpan<Vertex> from, Span<Vertex> to, ReadOnlySpan<Matrix4x4> skin)
    {
        for (var i = 0; i < from.Length; i++)
        {
            ref readonly var source = ref from[i];
            var matrix = skin[source.bones.first];
            if (source.bones.share > 0)
                matrix = Matrix4x4.Lerp(matrix, skin[source.bones.second], source.bones.share / 255f);

            to[i].position = Vector3.Transform(source.position, matrix);
            to[i].normal = Turn(source.normal, matrix);
            to[i].hull = Turn(source.hull, matrix);
        }
    }

    // Unnormalized on purpose: bones do not scale, and the shader normalizes anyway.
    private static PackedNormal Turn(PackedNormal normal, in Matrix4x4 matrix)
    {
        var turned = Vector3.TransformNormal(normal.direction, matrix);
        return new PackedNormal((sbyte)turned.X, (sbyte)turned.Y, (sbyte)turned.Z);
    }
}
