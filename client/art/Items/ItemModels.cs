using System.Numerics;
using Game.Art.Vavs;
using Vessel.Maths;
using Vessel.Models;

namespace Game.Art.Items;

/// <summary>
/// Everything that one can carry, by ident. The same model lies on the ground, hangs on a body and becomes the icon. Things show
/// their front to -z; long ones lie along x with the grip at the origin.
/// </summary>
public static class ItemModels
{
    private static readonly Dictionary<string, Action<MeshBuilder>> Builders =
        new([.. Weapons.Builders, .. Bags.Builders, .. Throwables.Builders, .. Supplies.Builders]);

    public static IReadOnlyList<string> Idents { get; } = [.. Builders.Keys, .. Garments()];

    public static MeshData Build(string ident)
    {
        if (!Builders.TryGetValue(ident, out var build))
            return BuildGarment(ident);

        var mesh = new MeshBuilder();
        build(mesh);
        return mesh.Build();
    }

    /// <summary>Long things rise to the right.</summary>
    public static MeshData BuildForIcon(string ident)
    {
        var model = Build(ident);
        var size = model.bounds.max - model.bounds.min;
        return size.X < 1.7f * size.Y ? model : new MeshAssembly().Add(model, Matrix4x4.CreateRotationZ(float.DegreesToRadians(32))).Build();
    }

    private static IEnumerable<string> Garments() =>
        from kind in (string[])["jacket", "pants", "boots", "hat"]
        from tier in Enumerable.Range(1, 3)
        select $"{kind}_0{tier}";

    // Clothes are the parts that vavs wear, turned to the viewer.
    private static MeshData BuildGarment(string ident)
    {
        var part = ident[..^3] switch { "jacket" => "Torso", "pants" => "Legs", "boots" => "Feet", "hat" => "Hat", _ =>
            throw new ArgumentException($"No such item: {ident}") };
        var linen = Rgba.Hex(Palette.Linen).rgb;
        var model = VavParts.Find($"Male_{part}_{ident[^2..]}")!.Dyed(linen, linen, linen);
        var middle = (model.bounds.min + model.bounds.max) / 2;
        return new MeshAssembly().Add(model, Matrix4x4.CreateTranslation(-middle) * Matrix4x4.CreateRotationY(MathF.PI)).Build();
    }
}
