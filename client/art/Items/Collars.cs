using System.Numerics;
using Game.Art.Vavs;
using Vessel.Maths;
using Vessel.Models;

namespace Game.Art.Items;

/// <summary>Modified things are the same thing with a knitted collar, whose colour tells what has become better.</summary>
public static class Collars
{
    /// <summary>On clothes.</summary>
    public const uint Armor = 0x6FBF4A;

    private static readonly Dictionary<string, uint> Colors = new() { ["damage"] = 0xE4573D, ["charge"] = 0x35A7C8, ["armor"] = Armor };

    /// <summary>The thing itself, and all that can be made of it.</summary>
    public static IEnumerable<string> IdentsOf(string ident) => EndingsFor(ident).Select(ending => $"{ident}_{ending}").Prepend(ident);

    private static IEnumerable<string> EndingsFor(string ident) => ident switch
    {
        "fists" or "hat_02_crown" or "grenade_launcher" or "bat_0" or "pistol_0" => [],
        _ when VavGarments.Is(ident) => ["armor"],
        _ when Weapons.IsGun(ident) => ["damage", "charge"],
        _ when Weapons.Builders.ContainsKey(ident) => ["damage"],
        _ => [],
    };

    public static bool TrySplit(string ident, out string original, out uint color)
    {
        var cut = ident.LastIndexOf('_');
        original = cut < 0 ? ident : ident[..cut];
        return Colors.TryGetValue(ident[(cut + 1)..], out color);
    }

    public static MeshData Add(MeshData model, string ident, uint color)
    {
        var mesh = new MeshBuilder();
        var (min, max) = (model.bounds.min, model.bounds.max);
        switch (ident.Split('_')[0])
        {
            case "jacket":
                Knit(mesh, model, color, Vector3.UnitY * float.Lerp(min.Y, max.Y, 0.3f), isRound: true);
                break;
            case "pants": Knit(mesh, model, color, Vector3.UnitY * float.Lerp(min.Y, max.Y, 0.9f)); break;
            case "hat": Knit(mesh, model, color, Vector3.UnitY * -0.03f, pitch: 30); break;
            case "boots":
                foreach (var side in Sides.Both)
                    Knit(mesh, model, color, new Vector3(0, max.Y - 0.07f, 0), side: side);
                break;
            default:
                // Ahead of the hand.
                Knit(mesh, model, color, Vector3.UnitX * max.X * 0.5f, roll: -90, isRound: ident.StartsWith("crossbow"));
                break;
        }

        return new MeshAssembly().Add(model).Add(mesh.Build()).Build();
    }

    // A ring that just fits around the model where a plane cuts it. A round one leaves out what sticks out at the sides: sleeves, a bow.
    private static void Knit(
        MeshBuilder mesh, MeshData model, uint color, Vector3 place, float pitch = 0, float roll = 0, int side = 0, bool isRound = false)
    {
        var turn = Matrix4x4.CreateFromQuaternion(Projection.Euler(pitch, 0, roll));
        Matrix4x4.Invert(turn, out var back);
        var (min, max) = CutAcross(model, back, Vector3.Transform(place, back).Y, side);
        var (x, z) = ((max.X - min.X) / 2 + 0.022f, (max.Z - min.Z) / 2 + 0.022f);
        if (isRound)
            (x, z) = (MathF.Min(x, z * 1.1f), MathF.Min(z, x * 1.1f));
        mesh.Part(Vector3.Transform((min + max) / 2, turn), pitch, 0, roll).Stretch(x, 1, z)
            .Fleece(color, 6, 0.08f, (0.9f, -0.03f), (1.12f, -0.012f), (1.12f, 0.012f), (0.9f, 0.03f));
    }

    private static (Vector3 min, Vector3 max) CutAcross(MeshData model, in Matrix4x4 turn, float height, int side)
    {
        var (min, max) = (new Vector3(float.MaxValue), new Vector3(float.MinValue));
        for (var i = 0; i < model.indices.Length; i++)
        {
            var a = Vector3.Transform(model.vertices[model.indices[i]].position, turn);
            var b = Vector3.Transform(model.vertices[model.indices[i % 3 == 2 ? i - 2 : i + 1]].position, turn);
            if ((a.Y - height) * (b.Y - height) > 0 || a.Y == b.Y)
                continue;

            var point = Vector3.Lerp(a, b, (height - a.Y) / (b.Y - a.Y));
            if (point.X * side < 0)
                continue;

            min = Vector3.Min(min, point);
            max = Vector3.Max(max, point);
        }

        return (min, max);
    }
}
