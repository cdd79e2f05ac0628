using System.Numerics;
using Vessel.Models;

namespace Game.Art.Items;

/// <summary>What benches make of things that were found. The tier shows: plain, riveted, dark with orange thread.</summary>
internal static class Materials
{
    public static readonly Dictionary<string, Action<MeshBuilder>> Builders = new()
    {
        ["iron_plate"] = IronPlate, ["steel_plate"] = SteelPlate, ["alloy_plate"] = AlloyPlate,
        ["cloth"] = Cloth, ["canvas"] = Canvas, ["tweed"] = Tweed, ["spring"] = Spring, ["gear"] = Gear, ["chip"] = Chip,
        ["plank"] = Plank, ["plastic"] = Plastic, ["glue"] = Glue,
    };

    private static void IronPlate(MeshBuilder mesh)
    {
        for (var i = 0; i < 2; i++)
        {
            mesh.Part(new Vector3(i * 0.04f, i * 0.07f, i * 0.03f), 58, i * 14 - 8).Paint(Palette.Iron, 0.95f + i * 0.15f)
                .Extrude(0.05f, 0.06f, (-0.2f, -0.15f), (-0.2f, 0.15f), (0.2f, 0.15f), (0.2f, -0.15f));
            foreach (var x in Sides.Both)
                foreach (var y in Sides.Both)
                    mesh.Paint(Palette.DarkSteel).Box(new Vector3(x * 0.15f, y * 0.1f, -0.03f), new Vector3(0.03f, 0.03f, 0.02f));
        }
    }

    // Corrugated, as washboards are, in a brass frame.
    private static void SteelPlate(MeshBuilder mesh)
    {
        mesh.Part(default, 40, 16, 6).Paint(Palette.Brass).Extrude(0.05f, 0.03f, (-0.21f, -0.2f), (-0.21f, 0.2f), (0.21f, 0.2f),
            (0.21f, -0.2f));
        for (var i = 0; i < 6; i++)
            mesh.Paint(0xA9BAC6, i % 2 == 0 ? 1.12f : 0.88f).Box(new Vector3(0, i * 0.058f - 0.145f, -0.03f),
                new Vector3(0.34f, 0.058f, 0.05f));
    }

    private static void AlloyPlate(MeshBuilder mesh)
    {
        for (var i = 0; i < 2; i++)
        {
            mesh.Part(new Vector3(i * 0.03f, i * 0.09f - 0.03f, i * 0.03f), 58, i * 16 - 12).Paint(Palette.DarkSteel, 1.2f + i * 0.25f)
                .Extrude(0.07f, 0.1f, (-0.1f, -0.18f), (-0.21f, 0), (-0.1f, 0.18f), (0.1f, 0.18f), (0.21f, 0), (0.1f, -0.18f));
            mesh.Paint(Palette.Thread).Box(new Vector3(0, 0, -0.038f), new Vector3(0.3f, 0.035f, 0.015f));
        }
    }

    private static void Cloth(MeshBuilder mesh) => Roll(mesh, 0x3F8FA8, 0x4FA0B8, Palette.Linen, Palette.Wood);

    private static void Canvas(MeshBuilder mesh)
    {
        Roll(mesh, 0xC9B584, 0xDAC898, 0x8A6B42, Palette.Brass);
        mesh.Part(default, 0, 12, 78).Paint(0x8A6B42).Lathe(9, (0.13f, -0.15f), (0.13f, -0.1f)).Lathe(9, (0.13f, 0.1f), (0.13f, 0.15f));
    }

    private static void Tweed(MeshBuilder mesh)
    {
        Roll(mesh, 0x5B4A5E, 0x6D5A70, Palette.Thread, Palette.DarkSteel);
        for (var i = 0; i < 14; i++)
            mesh.Part(default, 0, 12, 78).Turn(0, i % 7 * 51.4f).Paint(0xA58FA2)
                .Box(new Vector3(0, i / 7 * 0.2f - 0.1f, 0.112f), new Vector3(0.03f, 0.13f, 0.02f));
    }

    private static void Roll(MeshBuilder mesh, uint color, uint end, uint hem, uint stick)
    {
        mesh.Part(default, 0, 12, 78).Paint(color).Lathe(9, (0.05f, -0.26f), (0.12f, -0.26f), (0.12f, 0.26f), (0.05f, 0.26f))
            .Paint(stick, 1.2f).Lathe(7, (0, -0.3f), (0.045f, -0.3f), (0.045f, 0.3f), (0, 0.3f));
        mesh.Part(new Vector3(0, -0.12f, -0.08f), 20, 12, -12).Paint(end).Box(default, new Vector3(0.5f, 0.02f, 0.2f)).Paint(hem)
            .Box(new Vector3(0, 0, -0.08f), new Vector3(0.5f, 0.025f, 0.03f));
    }

    private static void Spring(MeshBuilder mesh)
    {
        const int steps = 40;
        mesh.Part(default, 0, 0, -24).Paint(Palette.Iron, 1.25f);
        for (var i = 0; i < steps; i++)
            mesh.Tube(OnCoil(i), OnCoil(i + 1), 0.024f, 0.024f, 4);

        static Vector3 OnCoil(int i)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 9);
            return new Vector3(cos * 0.11f, i * 0.0105f - 0.21f, sin * 0.11f);
        }
    }

    private static void Gear(MeshBuilder mesh)
    {
        mesh.Part(default, 68, 10).Paint(Palette.Brass).Lathe(10, (0.06f, -0.04f), (0.15f, -0.04f), (0.15f, 0.04f), (0.06f, 0.04f),
            (0.06f, -0.04f));
        for (var i = 0; i < 8; i++)
            mesh.Part(default, 68, 10).Turn(0, i * 45).Box(new Vector3(0, 0, 0.17f), new Vector3(0.07f, 0.075f, 0.09f));
    }

    // From a machine that knew eleven programmes.
    private static void Chip(MeshBuilder mesh)
    {
        mesh.Part(default, 52, 18).Paint(0x3E8A5A).Extrude(0.04f, 0.04f, (-0.22f, -0.18f), (-0.22f, 0.18f), (0.22f, 0.18f),
            (0.22f, -0.18f));
        mesh.Paint(Palette.Ink, 1.3f).Box(new Vector3(0.01f, 0.02f, -0.045f), new Vector3(0.2f, 0.17f, 0.05f), 0.94f);
        for (var i = 0; i < 4; i++)
            foreach (var side in Sides.Both)
                mesh.Paint(Palette.Brass, 1.15f).Box(new Vector3(i * 0.05f - 0.065f, 0.02f + side * 0.105f, -0.035f),
                    new Vector3(0.022f, 0.05f, 0.03f));
        mesh.Paint(Palette.Thread).Box(new Vector3(-0.16f, -0.11f, -0.045f), new Vector3(0.06f, 0.06f, 0.05f)).Paint(0xF2ECDC)
            .Box(new Vector3(0.03f, 0.05f, -0.073f), new Vector3(0.08f, 0.02f, 0.01f));
    }

    private static void Plank(MeshBuilder mesh)
    {
        foreach (var (y, yaw, brightness) in (ReadOnlySpan<(float, float, float)>)[(-0.06f, 32, 0.95f), (0.03f, 8, 1.15f)])
        {
            mesh.Part(new Vector3(0, y, 0), 22, yaw).Paint(0xC98F55, brightness).Box(default, new Vector3(0.56f, 0.07f, 0.17f))
                .Paint(0xA9713C, brightness).Box(new Vector3(0.02f, 0.036f, 0.02f), new Vector3(0.44f, 0.005f, 0.02f));
            foreach (var side in Sides.Both)
                mesh.Paint(Palette.DarkSteel).Box(new Vector3(side * 0.23f, 0.038f, -0.03f), new Vector3(0.03f, 0.015f, 0.03f));
        }
    }

    // Two pegs of the cheap kind.
    private static void Plastic(MeshBuilder mesh)
    {
        foreach (var (x, roll, color) in (ReadOnlySpan<(float, float, uint)>)[(0.07f, -24, 0xE8619A), (-0.06f, 16, 0x44BFD0)])
        {
            mesh.Part(new Vector3(x, 0, x * 0.9f), 0, 14, roll);
            foreach (var side in Sides.Both)
                mesh.Part(new Vector3(x, 0, x * 0.9f), 0, 14, roll).Turn(0, 0, side * -5).Paint(color, 1 + side * 0.08f)
                    .Box(new Vector3(side * 0.045f, 0, 0), new Vector3(0.06f, 0.46f, 0.08f), 0.75f);
            mesh.Part(new Vector3(x, 0, x * 0.9f), 0, 14, roll).Paint(Palette.Iron, 1.2f)
                .Box(new Vector3(0, 0.03f, 0), new Vector3(0.17f, 0.045f, 0.1f));
        }
    }

    private static void Glue(MeshBuilder mesh)
    {
        mesh.Part(new Vector3(-0.02f, -0.03f, 0), 0, 0, -14).Stretch(1, 1, 0.75f).Paint(0xF0EADC)
            .Lathe(9, (0, -0.2f), (0.13f, -0.19f), (0.14f, 0.03f), (0.06f, 0.11f)).Paint(0x3F8FA8)
            .Lathe(9, (0.144f, -0.13f), (0.146f, -0.01f));
        mesh.Paint(Palette.Thread).Lathe(8, (0.065f, 0.1f), (0.055f, 0.15f), (0.016f, 0.27f), (0, 0.27f));
        mesh.Part(new Vector3(0.13f, -0.2f, -0.05f)).Paint(0xF6F2E6).Lathe(9, (0.1f, 0), (0.08f, 0.025f), (0, 0.03f));
    }
}
