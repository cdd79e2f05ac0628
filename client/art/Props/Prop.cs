using System.Numerics;
using Vessel.Maths;
using Vessel.Models;

namespace Game.Art.Props;

/// <summary>Something that stands in the world; its front looks along -z. Lids and doors are parts of their own.</summary>
public sealed record Prop(MeshData body)
{
    /// <summary>The first turns by <see cref="openAngle"/>, the second by the opposite.</summary>
    public IReadOnlyList<Leaf> leaves { get; init; } = [];
    public float openAngle { get; init; } = 100;

    /// <summary>Only seen once somebody has painted it.</summary>
    public MeshData? painting { get; init; }

    /// <summary>Smaller, and above all narrower, if it is so wide that people who walk past at home would stand in its ends.</summary>
    public Prop Narrow()
    {
        const float most = 0.8f;

        var (min, max) = body.bounds;
        var width = most / MathF.Max(-min.X, max.X);
        var rest = MathF.Sqrt(width);
        return width >= 1 ? this : this with { body = new MeshAssembly().Add(body, Matrix4x4.CreateScale(width, rest, rest)).Build() };
    }

    /// <param name="openness">0 closed, 1 open.</param>
    public MeshData Assemble(float openness = 0, bool isPainted = false)
    {
        var all = new MeshAssembly().Add(body);
        foreach (var (i, leaf) in leaves.Index())
            all.Add(leaf.mesh, Matrix4x4.CreateRotationY(float.DegreesToRadians((i == 0 ? 1 : -1) * openness * openAngle)) * leaf.place);
        if (isPainted && painting is not null)
            all.Add(painting);
        return all.Build();
    }
}

/// <summary>A part that turns around its own y axis.</summary>
/// <param name="place">From there into the prop.</param>
public sealed record Leaf(MeshData mesh, Matrix4x4 place)
{
    /// <summary>A lid that opens away from the viewer.</summary>
    public static Leaf Lid(Action<MeshBuilder> build, Vector3 hinge) => Cut(build, hinge, Projection.Euler(0, 0, -90));

    public static Leaf Door(Action<MeshBuilder> build, Vector3 hinge) => Cut(build, hinge, Quaternion.Identity);

    // Built where it belongs when closed, then moved to its hinge.
    private static Leaf Cut(Action<MeshBuilder> build, Vector3 hinge, Quaternion axis)
    {
        var mesh = new MeshBuilder();
        build(mesh);
        var place = Matrix4x4.CreateFromQuaternion(axis) * Matrix4x4.CreateTranslation(hinge);
        Matrix4x4.Invert(place, out var back);
        return new Leaf(new MeshAssembly().Add(mesh.Build(), back).Build(), place);
    }
}
