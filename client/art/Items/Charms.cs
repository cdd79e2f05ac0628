using System.Numerics;
using Vessel.Models;

namespace Game.Art.Items;

/// <summary>
/// Figures of felt on a thread that is full of static. The figure tells the effect; how rare a charm is shows in the frame of its slot
/// alone.
/// </summary>
internal static class Charms
{
    private const int Rarities = 5;

    private static readonly (string effect, Action<MeshBuilder> figure)[] Figures =
    [
        ("speed_increase", Boot), ("explosion_increase", Bang), ("kill_reward_increase", Button), ("health_regeneration", Heart),
        ("protection_increase", Shield), ("attack_increase", Needle), ("reflect", Burr), ("enemy_speed_decrease", Snail),
        ("enemy_stun", Hammer), ("view_scale", Eye),
    ];

    public static readonly Dictionary<string, Action<MeshBuilder>> Builders = new(
        from row in Figures
        from rarity in Enumerable.Range(1, Rarities)
        select new KeyValuePair<string, Action<MeshBuilder>>($"charm_{row.effect}_{rarity}", mesh => Hang(mesh, row.figure)));

    private static void Hang(MeshBuilder mesh, Action<MeshBuilder> figure)
    {
        mesh.Part(new Vector3(0, 0.24f, 0), 90).Paint(Palette.Brass, 1.15f).Lathe(10, (0.05f, -0.014f), (0.075f, -0.014f), (0.075f, 0.014f),
            (0.05f, 0.014f),
            (0.05f, -0.014f));
        mesh.Part(default).Paint(0x8FE8FF, glow: 0.6f).Tube(new Vector3(-0.02f, 0.17f, 0.02f), new Vector3(-0.13f, 0.22f, 0.02f), 0.016f,
            0.013f)
            .Tube(new Vector3(-0.13f, 0.22f, 0.02f), new Vector3(-0.12f, 0.13f, 0.02f), 0.013f, 0.013f)
            .Tube(new Vector3(-0.12f, 0.13f, 0.02f), new Vector3(-0.22f, 0.17f, 0.02f), 0.013f, 0.003f);
        mesh.Part(default).Paint(Palette.Linen).Tube(new Vector3(0, 0.2f, 0), new Vector3(0, 0.1f, 0), 0.014f, 0.014f);
        mesh.Part(new Vector3(0, -0.05f, 0));
        figure(mesh);
    }

    private static MeshBuilder Felt(this MeshBuilder mesh, uint color, params ReadOnlySpan<(float x, float y)> outline) =>
        mesh.Paint(color).Extrude(0.1f, 0.14f, outline);

    private static void Boot(MeshBuilder mesh)
    {
        mesh.Felt(0xD9573F, (-0.1f, -0.15f), (-0.1f, 0.15f), (0.04f, 0.15f), (0.05f, -0.02f), (0.15f, -0.05f), (0.16f, -0.15f));
        mesh.Paint(0xF4EAD8).Box(new Vector3(-0.03f, 0.13f, 0), new Vector3(0.17f, 0.06f, 0.12f));
        foreach (var y in (ReadOnlySpan<float>)[0.05f, -0.02f, -0.09f])
            mesh.Box(new Vector3(-0.16f, y, 0), new Vector3(0.08f, 0.02f, 0.04f));
    }

    private static void Bang(MeshBuilder mesh)
    {
        Span<(float, float)> star = stackalloc (float, float)[16];
        for (var i = 0; i < star.Length; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / star.Length);
            var radius = i % 2 == 0 ? 0.19f : 0.11f;
            star[i] = (sin * radius, cos * radius);
        }

        mesh.Felt(0xF08A3C, star);
        mesh.Part(new Vector3(0, -0.05f, -0.06f), -90).Paint(0xFCE08A).Lathe(8, (0.075f, 0), (0.06f, 0.03f), (0, 0.035f));
    }

    private static void Button(MeshBuilder mesh)
    {
        mesh.Part(new Vector3(0, -0.05f, 0), -90).Paint(0xFFC53A).Lathe(12, (0, -0.03f), (0.15f, -0.03f), (0.165f, 0), (0.15f, 0.035f),
            (0.11f, 0.035f),
            (0.1f, 0.02f), (0, 0.02f));
        foreach (var x in Sides.Both)
            foreach (var z in Sides.Both)
                mesh.Paint(0x7A4A12).Box(new Vector3(x * 0.035f, 0.02f, z * 0.035f), new Vector3(0.035f, 0.01f, 0.035f));
    }

    private static void Heart(MeshBuilder mesh)
    {
        mesh.Felt(0xE8506A, (0, -0.17f), (-0.16f, 0.01f), (-0.155f, 0.1f), (-0.1f, 0.14f), (-0.04f, 0.13f), (0, 0.08f),
            (0.04f, 0.13f), (0.1f, 0.14f),
            (0.155f, 0.1f), (0.16f, 0.01f));
        mesh.Paint(0xFCE8E0).Box(new Vector3(0, -0.01f, -0.055f), new Vector3(0.13f, 0.04f, 0.02f))
            .Box(new Vector3(0, -0.01f, -0.055f), new Vector3(0.04f, 0.13f, 0.02f));
    }

    private static void Shield(MeshBuilder mesh)
    {
        mesh.Felt(0x3F8FA8, (0, -0.18f), (-0.12f, -0.08f), (-0.15f, 0.12f), (0, 0.16f), (0.15f, 0.12f), (0.12f, -0.08f));
        mesh.Paint(0xF4EAD8).Extrude(0.13f, 0.1f, (0, -0.11f), (-0.07f, -0.05f), (-0.09f, 0.07f), (0, 0.1f), (0.09f, 0.07f),
            (0.07f, -0.05f));
    }

    // Sharp, and it knows the way.
    private static void Needle(MeshBuilder mesh)
    {
        mesh.Part(new Vector3(0, -0.05f, 0), -90).Paint(0xD9573F).Lathe(12, (0, -0.04f), (0.15f, -0.04f), (0.15f, 0.03f), (0.1f, 0.035f))
            .Paint(0xF4EAD8)
            .Lathe(12, (0.1f, 0.035f), (0.055f, 0.04f)).Paint(0xD9573F).Lathe(10, (0.055f, 0.04f), (0, 0.045f));
        mesh.Part(new Vector3(0.06f, 0.02f, -0.09f), 40, 0, -46).Paint(0xDCE6EC)
            .Lathe(5, (0, -0.12f), (0.012f, -0.04f), (0.018f, 0.14f), (0, 0.17f));
    }

    private static void Burr(MeshBuilder mesh)
    {
        mesh.Paint(0x6E9E58).Ball(0.1f, 8, 6);
        for (var i = 0; i < 18; i++)
            mesh.Part(new Vector3(0, -0.05f, 0), 0, i * 137.5f).Turn(i * 10 + 8).Paint(i % 2 == 0 ? 0x8FBF62u : 0xA5D070u)
                .Lathe(4, (0.03f, 0.085f), (0, 0.19f));
    }

    private static void Snail(MeshBuilder mesh)
    {
        mesh.Felt(0xE9CFA0, (-0.17f, -0.15f), (-0.17f, -0.08f), (0.08f, -0.06f), (0.12f, 0.08f), (0.19f, 0.08f), (0.18f, -0.08f),
            (0.12f, -0.15f));
        mesh.Part(new Vector3(-0.03f, -0.03f, 0), -90).Paint(0xC77BE0).Lathe(10, (0, -0.07f), (0.12f, -0.06f), (0.13f, 0.03f),
            (0.08f, 0.06f)).Paint(0xE9B8F4)
            .Lathe(9, (0.08f, 0.06f), (0.045f, 0.075f)).Paint(0x9A54B8).Lathe(8, (0.045f, 0.075f), (0, 0.085f));
        foreach (var x in (ReadOnlySpan<float>)[0.13f, 0.18f])
            mesh.Part(default).Paint(0xE9CFA0).Tube(new Vector3(x, 0.02f, 0), new Vector3(x + 0.015f, 0.09f, 0), 0.012f, 0.01f);
    }

    private static void Hammer(MeshBuilder mesh)
    {
        mesh.Part(new Vector3(0, -0.05f, 0), 0, 0, -24).Paint(0xE5A93A).Box(new Vector3(0, -0.06f, 0), new Vector3(0.05f, 0.26f, 0.06f))
            .Paint(0xD9573F)
            .Box(new Vector3(0, 0.09f, 0), new Vector3(0.28f, 0.13f, 0.13f)).Paint(0xF4EAD8)
            .Box(new Vector3(0, 0.09f, 0), new Vector3(0.1f, 0.135f, 0.135f));
    }

    private static void Eye(MeshBuilder mesh)
    {
        mesh.Felt(0xF6F0E2, (-0.19f, 0), (-0.1f, 0.1f), (0, 0.125f), (0.1f, 0.1f), (0.19f, 0), (0.1f, -0.1f), (0, -0.125f), (-0.1f, -0.1f));
        mesh.Part(new Vector3(0, -0.05f, -0.045f), -90).Paint(0x3F8FA8).Lathe(10, (0.085f, 0), (0.075f, 0.025f), (0.045f, 0.03f))
            .Paint(Palette.Ink)
            .Lathe(9, (0.045f, 0.03f), (0, 0.035f));
        mesh.Part(new Vector3(-0.025f, -0.02f, -0.085f)).Paint(0xFFFFFF, glow: 0.3f).Box(default, new Vector3(0.03f, 0.03f, 0.01f));
    }
}
