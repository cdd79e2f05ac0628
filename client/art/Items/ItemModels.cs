using System.Numerics;
using Game.Art.Vavs;
using Vessel.Models;

namespace Game.Art.Items;

/// <summary>
/// Everything that one can carry, by ident. The same model lies on the ground, hangs on a body and becomes the icon. Things show
/// their front to -z; long ones lie along x with the grip at the origin.
/// </summary>
public static class ItemModels
{
    private static readonly Dictionary<string, Action<MeshBuilder>> Builders = new([
        .. Weapons.Builders, .. Bags.Builders, .. Throwables.Grenades, .. Throwables.Others, .. Supplies.Builders, .. Materials.Builders,
        .. Keepsakes.Builders, .. Charms.Builders,
    ]);

    /// <summary>Also all modified things.</summary>
    public static IReadOnlyList<string> Idents { get; } =
    [
        .. from ident in Builders.Keys.Concat(VavGarments.Idents)
           from own in Collars.IdentsOf(ident)
           select own,
    ];

    public static bool Has(string ident) => Idents.Contains(ident);

    public static MeshData Build(string ident)
    {
        if (Builders.TryGetValue(ident, out var build))
        {
            var mesh = new MeshBuilder();
            build(mesh);
            return mesh.Build();
        }

        if (Collars.TrySplit(ident, out var original, out var color))
            return Collars.Add(Build(original), original, color);
        if (VavGarments.Is(ident))
            return VavGarments.Build(ident);
        throw new ArgumentException($"No such item: {ident}");
    }

    /// <summary>Long things rise to the right.</summary>
    public static MeshData BuildForIcon(string ident)
    {
        // In the hand it is only the tape.
        var model = ident == "fists" ? Weapons.BuildFist() : Build(ident);
        var size = model.bounds.max - model.bounds.min;
        return size.X < 1.7f * size.Y ? model : new MeshAssembly().Add(model, Matrix4x4.CreateRotationZ(float.DegreesToRadians(32)))
            .Build();
    }
}
