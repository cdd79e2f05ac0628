/*
 * Builds the weapon models, laid along x with the grip near the origin, and sorts idents into
 * weapon styles. Builders leads from an ident to an action that fills a MeshBuilder, with the tier
 * fixed by a lambda where one is needed, while StyleOf reads the ident's text alone. Along and
 * Block cover the two common placings: round things along the weapon, and boxes measured from its
 * origin. WeaponFit depends on these shapes: a gun's muzzle is the largest x of its model at a
 * fixed height per style, so a longer barrel moves the muzzle, but a higher one needs a new height
 * there.
 */
using System.Numerics;
using Game.Art.Motion;
using Vessel.Models;

namespace Game.Art.Items;

/// <summary>
/// Household things that shoot buttons. 0 is held by tape and string, 1 is wood and plain iron, 2 has a brass part and rivets, 3 is
/// dark steel in three parts with orange thread.
/// </summary>
public static class Weapons
{
    /// <summary>
    /// The number in a key and the tier in its lambda are written separately, so a new tier needs
    /// both. The first word of the key also decides the style, through StyleOf.
    /// </summary>
    public static readonly Dictionary<string, Action<MeshBuilder>> Builders = new()
    {
        ["bat_0"] = Bat, ["toy_hammer_1"] = ToyHammer, ["golf_1"] = Golf, ["knife_2"] = Knife, ["sword_3"] = Sword, ["axe_3"] = Axe,
        ["pistol_0"] = mesh => Pistol(mesh, 0), ["pistol_1"] = mesh => Pistol(mesh, 1),
        ["pistol_2"] = mesh => Pistol(mesh, 2), ["pistol_3"] = mesh => Pistol(mesh, 3),
        ["rifle_1"] = mesh => Rifle(mesh, 1), ["rifle_2"] = mesh => Rifle(mesh, 2), ["rifle_3"] = mesh => Rifle(mesh, 3),
        ["shotgun_1"] = mesh => Shotgun(mesh, 1), ["shotgun_2"] = mesh => Shotgun(mesh, 2), ["shotgun_3"] = mesh => Shotgun(mesh, 3),
        ["crossbow_2"] = Crossbow, ["grenade_launcher"] = Launcher, ["fists"] = Fists,
    };

    /// <summary>
    /// Only the text before the first underscore counts: "grenade_launcher" becomes "grenade" and
    /// shares the shotgun's style, while "toy_hammer_1" and "axe_3" fall through to Bat. "fists"
    /// has no underscore and is used whole. An unknown ident gives Bat and no error, so a new
    /// family needs its own case.
    /// </summary>
    public static WeaponStyle StyleOf(string ident) => ident.Split('_')[0] switch
    {
        "pistol" => WeaponStyle.Pistol,
        "rifle" => WeaponStyle.Rifle,
        "shotgun" or "grenade" => WeaponStyle.Shotgun,
        "crossbow" => WeaponStyle.Crossbow,
        "golf" => WeaponStyle.GolfClub,
        "knife" => WeaponStyle.Knife,
        "sword" => WeaponStyle.Sword,
        "fists" => WeaponStyle.Fists,
        _ => WeaponStyle.Bat,
    };

    /// <summary>
    /// The table is asked first because StyleOf also answers for text that names no weapon here.
    /// The comparison leans on the order of WeaponStyle: styles that shoot must stand at Pistol or
    /// after it, the others before.
    /// </summary>
    internal static bool IsGun(string ident) => Builders.ContainsKey(ident) && StyleOf(ident) >= WeaponStyle.Pistol;

    /// <summary>Moves to a point of the weapon and turns y along it, for everything round.</summary>
    private static MeshBuilder Along(this MeshBuilder mesh, float x, float y, float z = 0) => mesh.Part(new Vector3(x, y, z), 0, 0, -90);

    /// <summary>
    /// Part(default) drops the place and turn that came before, so x and y count from the weapon's
    /// origin even right after Along. The colour stays as it was. z is 0, which centres the block
    /// across the weapon.
    /// </summary>
    private static MeshBuilder Block(this MeshBuilder mesh, float x, float y, float length, float height, float depth, float taper = 1) =>
        mesh.Part(default).Box(new Vector3(x, y, 0), new Vector3(length, height, depth), taper);

    // Tape around the mitten: the fight is on.
    private static void Fists(MeshBuilder mesh)
    {
        mesh.Part(new Vector3(0, 0.01f, 0)).Paint(Palette.Tape).Lathe(7, (0.095f, -0.035f), (0.104f, -0.03f), (0.1f, 0.03f)).Paint(0xC4553F)
            .Lathe(7, (0.106f, -0.008f), (0.106f, 0.012f));
    }

    /// <summary>
    /// Unlike the methods in the table, this one makes its own MeshBuilder and returns a finished
    /// mesh, a new one per call.
    /// </summary>
    public static MeshData BuildFist()
    {
        var mesh = new MeshBuilder();
        mesh.Paint(0xE2A878).Stretch(1.1f, 0.95f, 0.8f).Lathe(8, (0, -0.11f), (0.09f, -0.08f), (0.11f, 0), (0.09f, 0.08f), (0, 0.11f));
        // Fingers run from x = -0.085 to 0.083 in steps of 0.056, each 0.006 lower than the last,
        // which gives the knuckles a slope.
        for (var finger = 0; finger < 4; finger++)
        {
            mesh.Part(new Vector3(-0.085f + finger * 0.056f, 0.03f - 0.006f * finger, -0.085f)).Paint(0xF0BC8C)
                .Lathe(6, (0, -0.06f), (0.03f, -0.045f), (0.034f, 0.02f), (0.024f, 0.05f), (0, 0.056f));
        }

        mesh.Part(new Vector3(-0.02f, -0.045f, -0.125f), roll: 78).Paint(0xD99A68).Lathe(6, (0, -0.08f), (0.03f, -0.06f), (0.032f, 0.04f), (0, 0.07f));
        mesh.Part(new Vector3(0, -0.13f, 0)).Paint(Palette.Tape).Lathe(8, (0.075f, -0.07f), (0.088f, -0.06f), (0.084f, 0.04f));
        mesh.Paint(0xC4553F).Lathe(8, (0.091f, -0.03f), (0.091f, -0.005f));
        return mesh.Build();
    }

    // A washing bat; somebody did not trust it.
    private static void Bat(MeshBuilder mesh)
    {
        mesh.Along(0, 0).Paint(Palette.Wood)
            .Lathe(6, (0, -0.14f), (0.042f, -0.13f), (0.03f, -0.05f), (0.032f, 0.16f), (0.07f, 0.34f), (0.078f, 0.62f), (0, 0.68f));
        // Still in the frame set by Along, so heights are distances from the grip. The radii must
        // stay above the wood's, about 0.033 at the handle and 0.075 near the head, or the tape
        // disappears.
        mesh.Paint(Palette.Tape).Lathe(6, (0.036f, -0.07f), (0.038f, 0.08f)).Lathe(6, (0.08f, 0.42f), (0.084f, 0.5f));
        mesh.Paint(0xC4553F).Lathe(6, (0.082f, 0.53f), (0.084f, 0.555f));
    }

    private static void ToyHammer(MeshBuilder mesh)
    {
        mesh.Along(0, 0).Paint(0xE5A93A).Lathe(6, (0, -0.14f), (0.034f, -0.14f), (0.028f, 0.48f));
        mesh.Part(new Vector3(0.5f, 0, 0)).Paint(0xD9573F).Lathe(8, (0, -0.2f), (0.115f, -0.19f), (0.13f, -0.12f), (0.085f, -0.09f));
        // The folds begin and end on the points where the two red caps stop, radius 0.085 at -0.09
        // and 0.09, so the head has no gaps.
        mesh.Paint(0xF0D9A0).Lathe(8, (0.085f, -0.09f), (0.1f, -0.05f), (0.08f, 0), (0.1f, 0.05f), (0.085f, 0.09f));
        mesh.Paint(0xD9573F).Lathe(8, (0.085f, 0.09f), (0.13f, 0.12f), (0.115f, 0.19f), (0, 0.2f));
    }

    private static void Golf(MeshBuilder mesh)
    {
        mesh.Along(0, 0).Paint(Palette.DarkWood).Lathe(5, (0, -0.13f), (0.036f, -0.12f), (0.032f, 0.14f)).Paint(Palette.Iron)
            .Lathe(5, (0.02f, 0.14f), (0.017f, 0.78f));
        mesh.Part(new Vector3(0.8f, -0.07f, 0), 0, 0, 10).Paint(Palette.Iron, 1.15f)
            .Extrude(0.1f, 0.12f, (-0.05f, -0.13f), (-0.06f, 0.1f), (0.05f, 0.1f), (0.1f, -0.1f));
    }

    // For butter, once.
    private static void Knife(MeshBuilder mesh)
    {
        mesh.Block(0, 0, 0.24f, 0.07f, 0.055f).Paint(Palette.DarkWood);
        mesh.Block(0, 0, 0.25f, 0.075f, 0.05f).Paint(Palette.Brass).Block(0.14f, 0, 0.05f, 0.13f, 0.07f);
        // These rivets are 0.08 deep and the handle is thinner, so one box goes right through and
        // shows on both sides.
        foreach (var x in (ReadOnlySpan<float>)[-0.06f, 0.05f])
            mesh.Block(x, 0, 0.03f, 0.03f, 0.08f);
        mesh.Part(default).Paint(0xC3CDD2).Extrude(0.035f, 0.2f, (0.16f, -0.045f), (0.16f, 0.055f), (0.42f, 0.08f), (0.5f, 0.03f),
            (0.46f, -0.045f));
    }

    // Half a pair of scissors.
    private static void Sword(MeshBuilder mesh)
    {
        mesh.Part(new Vector3(-0.1f, 0, 0), 90).Paint(Palette.DarkSteel)
            .Lathe(8, (0.07f, -0.03f), (0.12f, -0.03f), (0.12f, 0.03f), (0.07f, 0.03f), (0.07f, -0.03f));
        mesh.Block(0.1f, 0, 0.2f, 0.07f, 0.06f).Paint(Palette.Thread).Block(0.08f, 0, 0.1f, 0.085f, 0.075f);
        mesh.Paint(Palette.DarkSteel, 1.3f).Part(new Vector3(0.24f, 0, 0), 90)
            .Lathe(6, (0, -0.05f), (0.07f, -0.05f), (0.07f, 0.05f), (0, 0.05f));
        mesh.Part(default).Paint(0xB4C0C8).Extrude(0.04f, 0.16f, (0.26f, -0.05f), (0.25f, 0.07f), (0.62f, 0.075f), (0.98f, -0.045f));
    }

    // A flat iron at the end of a pole.
    private static void Axe(MeshBuilder mesh)
    {
        mesh.Along(0, 0).Paint(Palette.DarkWood).Lathe(6, (0, -0.16f), (0.036f, -0.16f), (0.03f, 0.66f), (0, 0.68f));
        mesh.Paint(Palette.Thread).Lathe(6, (0.038f, 0.34f), (0.038f, 0.43f));
        mesh.Part(new Vector3(0.54f, 0.02f, 0)).Paint(Palette.DarkSteel, 1.25f).Extrude(0.13f, 0.12f,
            (-0.12f, -0.06f), (-0.17f, 0.16f), (-0.06f, 0.27f), (0.06f, 0.27f), (0.17f, 0.16f), (0.12f, -0.06f));
        mesh.Paint(0xC3CDD2).Box(new Vector3(0, 0.27f, 0), new Vector3(0.22f, 0.04f, 0.07f)).Paint(Palette.DarkSteel)
            .Box(new Vector3(0, -0.1f, 0), new Vector3(0.2f, 0.1f, 0.1f));
    }

    private static void Pistol(MeshBuilder mesh, int tier)
    {
        mesh.Part(new Vector3(-0.02f, -0.05f, 0), 0, 0, -14).Paint(tier == 3 ? Palette.DarkSteel : Palette.DarkWood)
            .Box(default, new Vector3(0.09f, 0.2f, 0.07f), 0.85f);
        // Tiers share the grip above and differ from here on. Tier 3 is the default case; another
        // unlisted number would land there too, but with a wooden grip.
        switch (tier)
        {
            case 0:
                // One clothes peg and a cardboard tube.
                mesh.Paint(Palette.Wood, 1.15f).Block(0.08f, 0.055f, 0.3f, 0.06f, 0.07f);
                // The profile ends on a lip that goes in to 0.02 and not to 0, which leaves a
                // bore. The tube reaches x = -0.04 + 0.34 = 0.3, the foremost point of this tier
                // and so its muzzle.
                mesh.Along(-0.04f, 0.12f).Paint(0xB99A6C).Lathe(6, (0, 0), (0.045f, 0), (0.045f, 0.34f), (0.02f, 0.34f));
                mesh.Paint(Palette.Tape).Block(0.04f, 0.09f, 0.07f, 0.17f, 0.1f).Paint(0xC4553F)
                    .Block(0.17f, 0.09f, 0.025f, 0.165f, 0.098f);
                break;
            case 1:
                mesh.Paint(Palette.Wood).Block(0.08f, 0.07f, 0.32f, 0.1f, 0.08f);
                mesh.Along(0.1f, 0.12f).Paint(Palette.Iron).Lathe(6, (0, 0), (0.04f, 0), (0.04f, 0.26f), (0.02f, 0.26f));
                mesh.Block(-0.06f, 0.14f, 0.05f, 0.07f, 0.03f);
                break;
            case 2:
                mesh.Paint(Palette.Wood).Block(0.06f, 0.06f, 0.28f, 0.09f, 0.08f);
                mesh.Part(new Vector3(0.07f, 0.1f, 0), 90).Paint(Palette.Brass)
                    .Lathe(8, (0, -0.055f), (0.085f, -0.055f), (0.085f, 0.055f), (0, 0.055f));
                mesh.Along(0.14f, 0.11f).Paint(Palette.Brass, 1.1f).Lathe(7, (0.035f, 0), (0.038f, 0.18f), (0.065f, 0.27f), (0.03f, 0.27f));
                mesh.Paint(Palette.Iron, 1.2f).Block(0.07f, 0.1f, 0.04f, 0.04f, 0.13f);
                break;
            default:
                mesh.Paint(Palette.DarkSteel, 1.25f).Block(0.1f, 0.07f, 0.38f, 0.1f, 0.09f);
                mesh.Along(0.08f, 0.15f).Paint(Palette.Iron).Lathe(6, (0, 0), (0.045f, 0), (0.045f, 0.33f), (0.02f, 0.33f));
                mesh.Paint(Palette.Thread).Lathe(6, (0.054f, 0.05f), (0.054f, 0.15f));
                mesh.Paint(Palette.DarkSteel).Block(0.36f, 0.11f, 0.07f, 0.18f, 0.11f).Block(-0.06f, 0.16f, 0.07f, 0.09f, 0.04f, 0.6f);
                break;
        }
    }

    // The magazine is a bobbin.
    private static void Rifle(MeshBuilder mesh, int tier)
    {
        // Tier 1 gets wood and iron, tier 2 wood and brass, tier 3 dark steel twice. There the
        // brightness given to Paint tells the parts apart: 1.1 for the body, 1.5 for the barrel.
        var (body, metal) = tier == 3 ? (Palette.DarkSteel, Palette.DarkSteel) : (Palette.Wood, tier == 2 ? Palette.Brass : Palette.Iron);
        mesh.Part(default).Paint(tier == 3 ? Palette.DarkSteel : Palette.DarkWood)
            .Part(new Vector3(-0.19f, 0.005f, 0), 0, 0, 104).Box(default, new Vector3(0.13f, 0.32f, 0.075f), 0.72f);
        mesh.Part(new Vector3(0.01f, -0.07f, 0), 0, 0, -14).Box(default, new Vector3(0.07f, 0.16f, 0.06f));
        mesh.Paint(body, 1.1f).Block(0.17f, 0.05f, 0.4f, 0.1f, 0.085f);
        mesh.Along(0.34f, 0.07f).Paint(metal, tier == 3 ? 1.5f : 1).Lathe(5, (0.034f, 0), (0.032f, 0.4f), (0, 0.4f));
        // The bobbin stands upright on the body. Its thread runs from 0.02 to 0.12 and dips 0.005
        // into both wooden discs, so no slit opens between the three lathes.
        mesh.Part(new Vector3(0.2f, 0.1f, 0)).Paint(Palette.Wood, 1.25f).Lathe(6, (0.075f, 0), (0.075f, 0.025f))
            .Paint(tier == 3 ? Palette.Thread : tier == 2 ? 0x3F8FA8u : 0xD9573Fu).Lathe(6, (0.055f, 0.02f), (0.055f, 0.12f))
            .Paint(Palette.Wood, 1.25f).Lathe(6, (0.075f, 0.115f), (0, 0.145f));
        if (tier >= 2)
            mesh.Along(0.46f, 0.07f).Paint(metal, tier == 3 ? 1.2f : 1.1f)
                .Lathe(5, (0.034f, 0), (0.062f, 0.02f), (0.062f, 0.16f), (0, 0.17f));
        if (tier == 3)
            mesh.Paint(Palette.DarkSteel, 1.3f).Block(0.7f, 0.07f, 0.1f, 0.11f, 0.1f).Paint(Palette.Thread)
                .Block(-0.2f, 0, 0.06f, 0.2f, 0.09f);
    }

    // Two barrels that end in thimbles.
    private static void Shotgun(MeshBuilder mesh, int tier)
    {
        var metal = tier switch { 1 => Palette.Iron, 2 => Palette.Brass, _ => Palette.DarkSteel };
        mesh.Part(default).Paint(tier == 3 ? Palette.DarkSteel : Palette.DarkWood)
            .Part(new Vector3(-0.16f, -0.02f, 0), 0, 0, 110).Box(default, new Vector3(0.16f, 0.36f, 0.09f), 0.7f);
        mesh.Paint(tier == 3 ? Palette.DarkSteel : Palette.Wood, 1.15f).Block(0.1f, 0.05f, 0.26f, 0.12f, 0.12f);
        foreach (var z in (ReadOnlySpan<float>)[-0.045f, 0.045f])
            mesh.Along(0.2f, 0.075f, z).Paint(metal, tier == 3 ? 1.4f : 1)
                .Lathe(5, (0.046f, 0), (0.046f, 0.34f), (0.068f, 0.39f), (0.06f, 0.46f), (0, 0.45f));
        // Centred on x = 0.4, the distance at which WeaponFit puts the left hand for shotguns;
        // move the two together.
        mesh.Paint(tier == 1 ? Palette.DarkWood : Palette.Wood).Block(0.4f, 0.01f, 0.2f, 0.08f, 0.13f);
        // A depth of 0.2 takes in both barrels, which reach 0.045 + 0.046 = 0.091 to either side,
        // so the band holds them as a pair.
        if (tier >= 2)
            mesh.Paint(metal, 1.2f).Block(0.24f, 0.07f, 0.05f, 0.13f, 0.2f);
        if (tier == 3)
            mesh.Paint(Palette.Thread).Block(0.4f, 0.02f, 0.07f, 0.11f, 0.15f).Part(new Vector3(0.08f, 0.14f, 0), 90)
                .Paint(Palette.Iron).Lathe(7, (0, -0.064f), (0.075f, -0.064f), (0.075f, 0.064f), (0, 0.064f));
    }

    // The bow is a coat hanger.
    private static void Crossbow(MeshBuilder mesh)
    {
        mesh.Paint(Palette.Wood).Block(0.12f, 0.03f, 0.62f, 0.075f, 0.07f).Part(new Vector3(-0.04f, -0.07f, 0), 0, 0, -14)
            .Box(default, new Vector3(0.075f, 0.17f, 0.065f));
        // Part(default) is needed after the tilted grip: the tubes below give their points from
        // the weapon's origin and would lean by 14 degrees without it.
        mesh.Part(default).Paint(Palette.Brass).Box(new Vector3(0.3f, 0.06f, 0), new Vector3(0.1f, 0.08f, 0.1f));
        foreach (var side in Sides.Both)
        {
            mesh.Paint(Palette.Iron, 1.15f).Tube(new Vector3(0.42f, 0.07f, 0), new Vector3(0.22f, 0.07f, side * 0.38f), 0.024f, 0.02f, 4);
            // The string runs from near the tip of the bow back to x = -0.06, behind the pin that
            // starts at -0.04, so the crossbow looks drawn. Both lie at y = 0.085, the muzzle
            // height in WeaponFit.
            mesh.Paint(Palette.Linen).Tube(new Vector3(0.22f, 0.07f, side * 0.37f), new Vector3(-0.06f, 0.085f, 0), 0.01f, 0.01f);
        }

        // The hook of the hanger reaches past x = 0.52, further than the pin's tip at -0.04 + 0.5
        // = 0.46, so it is the hook that sets the muzzle's distance.
        mesh.Paint(Palette.Iron, 1.15f).Tube(new Vector3(0.42f, 0.07f, 0), new Vector3(0.52f, 0.1f, 0), 0.022f, 0.02f, 4)
            .Tube(new Vector3(0.52f, 0.1f, 0), new Vector3(0.5f, 0.19f, 0), 0.02f, 0.018f, 4);
        mesh.Along(-0.04f, 0.085f).Paint(Palette.Wood, 1.3f).Lathe(5, (0.014f, 0), (0.014f, 0.42f)).Paint(0xD9573F)
            .Lathe(5, (0.035f, 0.4f), (0, 0.5f));
    }

    // Made to water flowers.
    private static void Launcher(MeshBuilder mesh)
    {
        mesh.Part(new Vector3(-0.02f, -0.08f, 0), 0, 0, -14).Paint(Palette.DarkSteel).Box(default, new Vector3(0.085f, 0.2f, 0.07f));
        mesh.Paint(Palette.DarkSteel, 1.2f).Block(-0.1f, 0.03f, 0.34f, 0.11f, 0.1f);
        mesh.Part(new Vector3(0.14f, 0.04f, 0), 90).Paint(0x6E9E58).Lathe(9, (0, -0.11f), (0.14f, -0.1f), (0.15f, 0),
            (0.14f, 0.1f), (0, 0.11f));
        // The brass head ends at x = 0.24 + 0.37 = 0.61, the foremost point. Its profile falls
        // back to 0.35 in the middle, which makes the front a shallow dish.
        mesh.Along(0.24f, 0.06f).Paint(Palette.DarkSteel, 1.35f).Lathe(7, (0.065f, 0), (0.065f, 0.26f)).Paint(Palette.Brass)
            .Lathe(8, (0.07f, 0.25f), (0.125f, 0.34f), (0.11f, 0.37f), (0, 0.35f));
        mesh.Along(0.3f, 0.06f).Paint(Palette.Thread).Lathe(7, (0.075f, 0), (0.075f, 0.06f));
        mesh.Paint(0x6E9E58, 0.8f).Block(0.06f, 0.2f, 0.2f, 0.035f, 0.05f);
    }
}
