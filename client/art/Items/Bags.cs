using System.Numerics;
using Vessel.Models;

namespace Game.Art.Items;

/// <summary>Bags lie on the back, their front to -z. The origin is their middle.</summary>
internal static class Bags
{
    public static readonly Dictionary<string, Action<MeshBuilder>> Builders = new()
    {
        ["bag_1"] = LaundryBag, ["bag_1_box"] = Box, ["bag_2"] = Satchel, ["bag_2_turtle"] = Turtle,
        ["bag_2_lens"] = Lens, ["bag_3"] = Trunk, ["bag_3_wings"] = Wings, ["bag_3_hotdog"] = Hotdog,
    };

    private static void LaundryBag(MeshBuilder mesh)
    {
        mesh.Part(default).Stretch(1, 1, 0.8f).Paint(Palette.Linen, 0.92f)
            .Lathe(8, (0, -0.24f), (0.18f, -0.22f), (0.22f, -0.08f), (0.17f, 0.12f), (0.07f, 0.19f), (0.13f, 0.28f), (0, 0.25f));
        mesh.Paint(0xD9573F).Lathe(8, (0.085f, 0.17f), (0.085f, 0.21f));
        mesh.Part(new Vector3(0.04f, -0.06f, -0.165f), -8, 10).Paint(0x3F8FA8).Box(default, new Vector3(0.13f, 0.12f, 0.03f));
    }

    private static void Box(MeshBuilder mesh)
    {
        mesh.Part(default).Paint(0xB98E5A).Box(default, new Vector3(0.42f, 0.38f, 0.26f));
        mesh.Paint(Palette.Tape).Box(default, new Vector3(0.07f, 0.385f, 0.265f));
        foreach (var side in Sides.Both)
            mesh.Part(new Vector3(side * 0.15f, 0.24f, 0), 0, 0, side * 28).Paint(0xA67D4C).Box(default, new Vector3(0.2f, 0.02f, 0.25f));
        mesh.Part(default).Paint(Palette.Ink).Box(new Vector3(0.12f, -0.07f, -0.132f), new Vector3(0.08f, 0.08f, 0.01f));
    }

    private static void Satchel(MeshBuilder mesh)
    {
        mesh.Part(default).Paint(0x3F7F8C)
            .Extrude(0.22f, 0.08f, (-0.2f, -0.22f), (-0.2f, 0.18f), (-0.12f, 0.24f), (0.12f, 0.24f), (0.2f, 0.18f), (0.2f, -0.22f));
        mesh.Paint(0x2F5F6C).Box(new Vector3(0, 0.12f, -0.11f), new Vector3(0.38f, 0.2f, 0.05f)).Paint(0x4E93A0)
            .Box(new Vector3(0, -0.11f, -0.12f), new Vector3(0.27f, 0.17f, 0.08f));
        foreach (var side in Sides.Both)
            mesh.Paint(Palette.Brass).Box(new Vector3(side * 0.1f, 0.02f, -0.14f), new Vector3(0.05f, 0.07f, 0.03f));
    }

    private static void Turtle(MeshBuilder mesh)
    {
        mesh.Part(new Vector3(0, 0, 0.04f), -90).Stretch(0.95f, 1, 1.12f).Paint(0x6E9E58)
            .Lathe(8, (0.19f, -0.02f), (0.25f, 0.02f), (0.21f, 0.11f), (0.1f, 0.18f), (0, 0.19f));
        mesh.Paint(0x4E7A44).Lathe(6, (0.12f, 0.165f), (0, 0.215f));
        mesh.Part(new Vector3(0, 0.3f, -0.02f)).Paint(0xB9C878).Lathe(6, (0, -0.08f), (0.075f, -0.02f), (0.07f, 0.05f), (0, 0.09f));
        foreach (var side in Sides.Both)
        {
            mesh.Paint(Palette.Ink).Box(new Vector3(side * 0.04f, 0.035f, -0.055f), new Vector3(0.025f, 0.035f, 0.02f));
            foreach (var y in (ReadOnlySpan<float>)[-0.18f, 0.16f])
                mesh.Part(new Vector3(side * 0.23f, y, 0)).Paint(0xB9C878).Box(default, new Vector3(0.1f, 0.08f, 0.06f))
                    .Part(new Vector3(0, 0.3f, -0.02f));
        }
    }

    private static void Lens(MeshBuilder mesh)
    {
        mesh.Part(default).Paint(0x7A5232).Extrude(0.2f, 0.08f, (-0.2f, -0.2f), (-0.2f, 0.2f), (0.2f, 0.2f), (0.2f, -0.2f));
        mesh.Part(new Vector3(0, 0, -0.1f), -90).Paint(Palette.Brass).Lathe(9, (0.16f, 0), (0.16f, 0.07f), (0.12f, 0.09f))
            .Paint(0x7FC4D8, glow: 0.2f).Lathe(9, (0.12f, 0.07f), (0, 0.1f));
        mesh.Part(new Vector3(0.12f, 0.28f, 0)).Paint(Palette.Brass).Lathe(6, (0.03f, -0.1f), (0.03f, 0.04f), (0.06f, 0.08f), (0, 0.08f));
    }

    // Shell, lid and a bedroll: three parts.
    private static void Trunk(MeshBuilder mesh)
    {
        mesh.Part(default).Paint(Palette.DarkSteel, 1.2f)
            .Extrude(0.26f, 0.06f, (-0.22f, -0.24f), (-0.23f, 0.1f), (-0.15f, 0.2f), (0.15f, 0.2f), (0.23f, 0.1f), (0.22f, -0.24f));
        mesh.Paint(0x8A4A3A).Box(new Vector3(0, -0.08f, -0.14f), new Vector3(0.3f, 0.24f, 0.08f)).Paint(Palette.Thread)
            .Box(new Vector3(0, -0.01f, -0.19f), new Vector3(0.31f, 0.03f, 0.02f));
        mesh.Part(new Vector3(-0.26f, 0.27f, 0), 0, 0, -90).Paint(0x6E9E58).Lathe(7, (0, 0), (0.085f, 0), (0.085f, 0.52f), (0, 0.52f))
            .Paint(Palette.Thread).Lathe(7, (0.09f, 0.12f), (0.09f, 0.16f)).Lathe(7, (0.09f, 0.36f), (0.09f, 0.4f));
    }

    // Two sleeves full of down. They do not help.
    private static void Wings(MeshBuilder mesh)
    {
        mesh.Part(default).Paint(Palette.DarkSteel, 1.25f).Extrude(0.18f, 0.08f, (-0.13f, -0.2f), (-0.13f, 0.2f), (0.13f, 0.2f), (0.13f, -0.2f));
        mesh.Paint(Palette.Thread).Box(new Vector3(0, 0, -0.1f), new Vector3(0.2f, 0.05f, 0.03f));
        foreach (var side in Sides.Both)
        {
            for (var i = 0; i < 4; i++)
                mesh.Part(new Vector3(side * 0.1f, 0.12f - i * 0.05f, -0.02f), 0, side * 12, side * -(62 + i * 24)).Stretch(1, 1, 0.4f)
                    .Paint(0xE8E2D2, 1 - i * 0.05f)
                    .Lathe(5, (0.04f, 0), (0.085f, 0.26f - i * 0.03f), (0, 0.46f - i * 0.06f));
        }
    }

    private static void Hotdog(MeshBuilder mesh)
    {
        foreach (var side in Sides.Both)
            mesh.Part(new Vector3(side * 0.1f, 0, 0.02f)).Paint(0xD9A050)
                .Lathe(7, (0, -0.27f), (0.1f, -0.22f), (0.125f, 0), (0.1f, 0.22f), (0, 0.27f));
        mesh.Part(new Vector3(0, 0, -0.07f)).Paint(0xB5482F).Lathe(7, (0, -0.36f), (0.08f, -0.3f), (0.085f, 0.3f), (0, 0.36f));
        mesh.Paint(0xF0C040);
        for (var i = 0; i < 5; i++)
            mesh.Part(new Vector3(0, -0.2f + i * 0.1f, -0.15f), 0, 0, i % 2 * 100 - 50).Box(default, new Vector3(0.13f, 0.03f, 0.03f));
    }
}
