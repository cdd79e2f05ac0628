/*
 * Turns a pose into bone matrices and bends a copy of the rest mesh with them, starting from the
 * unbent vertices each time.
 */
using System.Numerics;
using Vessel.Maths;
using Vessel.Models;

namespace Vessel.Animation;

/// <summary>A mesh that takes on poses.</summary>
public sealed class SkinnedModel(MeshData rest)
{
    private const float Reach = 1.3f;

    private readonly Matrix4x4[] _skin = new Matrix4x4[Skeleton.BoneCount];

    /// <summary>The bent mesh, in world coordinates.</summary>
    public MeshData mesh { get; } = new(rest.vertices.ToArray(), rest.indices);

    public void Apply(Pose pose, in Matrix4x4 world)
    {
        Skeleton.Humanoid.Resolve(pose, world, _skin);
        Skinning.Bend(rest.vertices, mesh.vertices, _skin);
        // The bounds follow only the world's translation, not the pose, turn or scale: a body at
        // height 2 has them centred at height 3.
        mesh.MarkChanged(Bounds.Around(world.Translation + Vector3.UnitY, Reach));
    }
}
