/*
 * Builds the models of things that are thrown, laid or set off, in two tables from ident to
 * action. A caller invokes an action with its own MeshBuilder and finds the shapes added there.
 * Grenades is kept apart because its models are also used in flight; a new entry belongs in the
 * table whose callers need it. Place, turn and colour carry over from one call to the next inside
 * a method, so a missing Part or Paint takes on what came before.
 */
using System.Numerics;
using Vessel.Models;

namespace Game.Art.Items;

/// <summary>Grenades and mines.</summary>
public static class Throwables
{
    /// <summary>These also fly.</summary>
    public static readonly Dictionary<string, Action<MeshBuilder>> Grenades = new()
    {
        ["garbage_grenade"] = Garbage, ["impact_grenade"] = Impact, ["fragmentation_grenade"] = Fragmentation,
        ["stun_grenade"] = Stun, ["molotov_cocktail"] = Molotov, ["slow_down_grenade"] = Syrup, ["banana_peel"] = Peel,
    };

    public static readonly Dictionary<string, Action<MeshBuilder>> Others = new()
    {
        ["landmine"] = Landmine, ["dynamite"] = Dynamite, ["confetti"] = Popper, ["spray"] = Spray,
    };

    private static void Garbage(MeshBuilder mesh)
    {
        mesh.Part(default, 0, 0, -10).Paint(Palette.Iron, 1.1f).Lathe(9, (0, -0.13f), (0.1f, -0.13f), (0.095f, 0.1f)).Paint(0x6E9E58)
            .Lathe(9, (0.1f, -0.08f), (0.1f, 0.05f));
        // The can ends open at y = 0.1 and this bulge starts at 0.09 with nearly the same radius,
        // so it closes the top. The lid gets its own Part, since it stands tilted beside the
        // opening.
        mesh.Paint(0x8FA04A).Lathe(6, (0.09f, 0.09f), (0.11f, 0.15f), (0, 0.2f)).Part(new Vector3(0.09f, 0.14f, 0), 0, 0, -60)
            .Paint(Palette.Iron, 1.3f).Lathe(9, (0, 0), (0.09f, 0), (0, 0.015f));
        mesh.Part(new Vector3(-0.05f, 0.2f, -0.03f), 30, 0, 35).Paint(Palette.Linen).Box(default, new Vector3(0.035f, 0.16f, 0.035f));
    }

    // A thimble with a spring below.
    private static void Impact(MeshBuilder mesh)
    {
        mesh.Part(default, 0, 0, 12).Paint(0xD9573F).Lathe(8, (0.08f, -0.02f), (0.12f, 0), (0.115f, 0.1f), (0.07f, 0.18f), (0, 0.2f));
        mesh.Paint(Palette.Iron, 1.2f);
        // Four separate rings stand in for a coil. Each is 0.025 high and the step is 0.04, which
        // leaves gaps of 0.015. The first starts on the base at y = -0.16, and the last ends at
        // -0.015, just inside the thimble that begins at -0.02.
        for (var i = 0; i < 4; i++)
            mesh.Lathe(8, (0.07f, -0.16f + i * 0.04f), (0.095f, -0.145f + i * 0.04f), (0.07f, -0.135f + i * 0.04f));
        mesh.Paint(Palette.Brass).Lathe(8, (0, -0.2f), (0.11f, -0.19f), (0.1f, -0.16f));
    }

    // All the buttons that were left.
    private static void Fragmentation(MeshBuilder mesh)
    {
        mesh.Part(default).Paint(Palette.DarkSteel, 1.2f).Ball(0.12f, 8, 6);
        var dyes = Palette.Dyes;
        for (var i = 0; i < 13; i++)
        {
            // Turning around the middle of the ball moves a button over its surface. The yaw of
            // 137.5 degrees, the golden angle, keeps neighbours from lining up while the pitch
            // goes from 20 to 152. The profile starts at 0.105, inside the ball of 0.12, so
            // buttons do not float. The modulo repeats the dyes when there are fewer than 13; an
            // empty list would throw.
            mesh.Part(default, 0, i * 137.5f).Turn(20 + i * 11).Paint(dyes[i % dyes.Length], 1.05f)
                .Lathe(6, (0.056f, 0.105f), (0.05f, 0.136f), (0, 0.128f));
        }

        mesh.Part(new Vector3(0, 0.14f, 0)).Paint(Palette.Brass).Lathe(6, (0.045f, -0.02f), (0.045f, 0.06f), (0, 0.06f))
            .Box(new Vector3(0.07f, 0.03f, 0), new Vector3(0.12f, 0.025f, 0.035f));
    }

    // Rings once, but how.
    private static void Stun(MeshBuilder mesh)
    {
        mesh.Part(default, 90).Paint(0x3F8FA8).Lathe(10, (0, -0.07f), (0.14f, -0.07f), (0.15f, 0), (0.14f, 0.07f), (0, 0.07f));
        // Depths are stacked towards -z: the case ends at 0.07, the dial runs from 0.075 to 0.085
        // and the hands lie around 0.09. Keep that order, or the dial swallows the hands.
        mesh.Part(new Vector3(0, 0, -0.075f), -90).Paint(0xF2ECDC).Lathe(10, (0.115f, 0), (0, 0.01f));
        mesh.Part(new Vector3(0, 0, -0.09f)).Paint(Palette.Ink).Box(new Vector3(0, 0.035f, 0), new Vector3(0.018f, 0.08f, 0.01f))
            .Box(new Vector3(0.025f, 0, 0), new Vector3(0.06f, 0.018f, 0.01f));
        foreach (var side in Sides.Both)
            mesh.Part(new Vector3(side * 0.085f, 0.13f, 0), 0, 0, side * -32).Paint(Palette.Brass)
                .Lathe(8, (0.07f, 0), (0.06f, 0.04f), (0, 0.07f))
                .Part(new Vector3(side * 0.08f, -0.15f, 0), 0, 0, side * 24).Box(default, new Vector3(0.03f, 0.07f, 0.04f));
    }

    // Spot remover. It removes spots, and hedges.
    private static void Molotov(MeshBuilder mesh)
    {
        mesh.isSmooth = true;
        mesh.Part(default, 0, 0, -10).Paint(0xC9702E).Lathe(9, (0, -0.21f), (0.105f, -0.21f), (0.11f, 0), (0.045f, 0.09f), (0.045f, 0.15f));
        mesh.isSmooth = false;
        mesh.Paint(0xF2E4C0).Lathe(9, (0.113f, -0.14f), (0.114f, -0.03f));
        mesh.Paint(Palette.Linen).Box(new Vector3(0, 0.17f, 0), new Vector3(0.06f, 0.08f, 0.06f), 1.3f)
            .Part(new Vector3(0.09f, 0.17f, -0.03f), 0, 0, -48).Box(default, new Vector3(0.12f, 0.05f, 0.03f));
        // Two flames, the smaller and brighter one set forward by 0.045 so that it shows in front
        // of the larger instead of vanishing inside it. Both places are written out, so they do
        // not follow the lean of the bottle.
        mesh.Part(new Vector3(0.05f, 0.24f, 0)).Paint(0xFF9A2E, glow: 0.8f).Lathe(5, (0, -0.05f), (0.06f, 0.01f), (0, 0.15f))
            .Paint(0xFFE48A, glow: 1).Part(new Vector3(0.05f, 0.22f, -0.045f)).Lathe(4, (0, -0.02f), (0.03f, 0.02f), (0, 0.08f));
    }

    // A jar of sugar beet syrup. Nobody leaves in a hurry.
    private static void Syrup(MeshBuilder mesh)
    {
        mesh.Part(default, 0, 0, 10).Paint(0xE09A2C).Lathe(10, (0, -0.18f), (0.14f, -0.17f), (0.15f, -0.1f), (0.15f, 0.05f), (0.11f, 0.1f))
            .Paint(0xF4D9A0)
            .Lathe(10, (0.155f, -0.11f), (0.155f, 0));
        mesh.Paint(0x6FB4C8).Lathe(8, (0.17f, 0.07f), (0.135f, 0.11f), (0.13f, 0.17f), (0, 0.18f));
        mesh.Part(new Vector3(0.06f, 0.02f, -0.145f), 0, 0, 10).Paint(0xC97A1C)
            .Lathe(6, (0, -0.14f), (0.032f, -0.1f), (0.02f, 0.06f), (0, 0.07f));
    }

    private static void Peel(MeshBuilder mesh)
    {
        for (var i = 0; i < 4; i++)
        {
            // Only the turn changes here: the strips point to 30, 120, 210 and 300 degrees. They
            // start from the same point at y = 0.14, where the stem covers the joint, and every
            // second one is darker.
            mesh.Part(default, 0, i * 90 + 30);
            mesh.Paint(0xF0C83C, i % 2 == 0 ? 1 : 0.9f).Tube(new Vector3(0, 0.14f, 0), new Vector3(0, 0.03f, 0.12f), 0.05f, 0.06f, 4)
                .Tube(new Vector3(0, 0.03f, 0.12f), new Vector3(0, 0, 0.28f), 0.06f, 0.015f, 4);
        }

        mesh.Part(default).Paint(0x7A6A30).Lathe(5, (0.05f, 0.13f), (0.03f, 0.24f), (0, 0.24f));
    }

    private static void Popper(MeshBuilder mesh)
    {
        mesh.Part(default, 0, 0, -32).Paint(0x7F6BB0).Lathe(9, (0, -0.24f), (0.03f, -0.23f), (0.13f, 0.08f), (0.12f, 0.1f), (0, 0.06f))
            .Paint(0xF2D34A)
            .Lathe(9, (0.08f, -0.06f), (0.1f, 0)).Lathe(9, (0.128f, 0.06f), (0.138f, 0.1f));
        for (var i = 0; i < 9; i++)
        {
            // 2.4 radians is about 137.5 degrees, so the scraps scatter without forming rows. i *
            // 0.008 lets later ones drift further up and out, by 0.064 for the last, and i % 3
            // spreads them over the depths -0.06, -0.03 and 0 plus 0.03, that is -0.03, 0 and
            // 0.03.
            var (sin, cos) = MathF.SinCos(i * 2.4f);
            mesh.Part(default, 0, 0, -32).Part(new Vector3(0.11f + sin * 0.09f + i * 0.008f, 0.17f + cos * 0.07f + i * 0.008f,
                -0.03f + i % 3 * 0.03f),
                i * 40, i * 30, i * 55).Paint(Palette.Dyes[i % Palette.Dyes.Length], 1.1f).Box(default, new Vector3(0.06f, 0.04f, 0.012f));
        }
    }

    /// <summary>For graffiti.</summary>
    private static void Spray(MeshBuilder mesh)
    {
        mesh.Part(default).Paint(0xE4573D).Lathe(9, (0, -0.16f), (0.075f, -0.16f), (0.075f, 0.1f), (0.04f, 0.14f)).Paint(0xF2ECDC)
            .Lathe(9, (0.078f, -0.08f), (0.078f, 0.03f)).Lathe(7, (0.035f, 0.13f), (0.035f, 0.2f), (0, 0.2f));
        mesh.Paint(Palette.Ink).Box(new Vector3(0, 0.175f, -0.035f), new Vector3(0.02f, 0.02f, 0.02f));
    }

    private static void Landmine(MeshBuilder mesh)
    {
        // The casing stops at a radius of 0.12 and the button is 0.11 wide from its middle, which
        // leaves a groove of 0.01. The button starts at y = 0.03, below the casing's edge at
        // 0.045, so the groove has depth.
        mesh.Part(default).Paint(Palette.DarkSteel, 1.3f).Lathe(10, (0.2f, -0.05f), (0.22f, -0.02f), (0.2f, 0.03f), (0.12f, 0.045f))
            .Paint(0xD9573F)
            .Lathe(9, (0.11f, 0.03f), (0.11f, 0.075f), (0.085f, 0.085f), (0, 0.075f));
        foreach (var (x, z) in (ReadOnlySpan<(int, int)>)[(-1, -1), (1, -1), (1, 1), (-1, 1)])
            mesh.Part(new Vector3(x * 0.03f, 0.085f, z * 0.03f)).Paint(Palette.Ink).Box(default, new Vector3(0.025f, 0.008f, 0.025f));
        for (var i = 0; i < 6; i++)
            mesh.Part(default, 0, i * 60).Paint(Palette.Brass).Box(new Vector3(0, 0.03f, 0.17f), new Vector3(0.035f, 0.03f, 0.035f));
    }

    // Candles, strictly speaking.
    private static void Dynamite(MeshBuilder mesh)
    {
        foreach (var (x, z) in (ReadOnlySpan<(float, float)>)[(-0.065f, -0.03f), (0.065f, -0.03f), (0, 0.07f)])
        {
            mesh.Part(new Vector3(x, 0, z)).Paint(0xD9573F).Lathe(7, (0, -0.19f), (0.062f, -0.19f), (0.062f, 0.17f), (0, 0.19f));
            mesh.Paint(Palette.Linen).Tube(new Vector3(0, 0.18f, 0), new Vector3(0.02f, 0.27f, 0), 0.012f, 0.01f);
        }

        mesh.Part(default).Paint(Palette.Linen, 0.9f).Box(new Vector3(0, 0.02f, -0.01f), new Vector3(0.27f, 0.045f, 0.21f))
            .Paint(Palette.Brass)
            .Box(new Vector3(0, 0.02f, -0.12f), new Vector3(0.09f, 0.09f, 0.03f));
    }
}
