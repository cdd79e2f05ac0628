/*
 * Builds small models of food, pharmacy goods and loose materials by adding simple shapes to a
 * MeshBuilder that the caller hands in. A caller looks up an ident in Builders and invokes the
 * action found there; the method behind it returns nothing, as its result stays in the builder.
 * That builder is the state the steps share: a place from Part and a colour from Paint hold for
 * the shapes that follow, so the order of calls matters. Lathe profiles are pairs of radius and
 * height around y, and labels and badges sit on the -z side. A method that turns isSmooth on turns
 * it off again.
 */
using System.Numerics;
using Vessel.Maths;
using Vessel.Models;

namespace Game.Art.Items;

/// <summary>What lies around, food and what the pharmacy has.</summary>
internal static class Supplies
{
    /// <summary>
    /// Values are only references, so nothing is built until an action is called. Methods with an
    /// extra parameter sit in a lambda that fixes it, as with the three bananas and the two states
    /// of the bandages. This form of initializer lets a repeated key silently replace the earlier
    /// one instead of throwing.
    /// </summary>
    public static readonly Dictionary<string, Action<MeshBuilder>> Builders = new()
    {
        ["tuft"] = Tuft, ["wood"] = Wood, ["scrap"] = Scrap, ["rags"] = Rags, ["bottle"] = Bottle,
        ["soap"] = Soap,
        ["banana"] = mesh => Banana(mesh, 3), ["banana_free"] = FreeBanana, ["scarab"] = Scarab, ["coffee"] = Coffee, ["cookies"] = Cookies,
        ["larvae"] = Larvae, ["fruit_cup"] = FruitCup, ["pizza"] = Pizza,
        ["bandages"] = mesh => Bandages(mesh, isClean: false), ["bandages_clean"] = mesh => Bandages(mesh, isClean: true),
        ["painkiller"] = Painkiller, ["inhaler"] = Inhaler, ["adrenalin"] = Adrenalin, ["medkit"] = Medkit,
        ["potion_resurrection"] = Softener,
    };

    private static void Tuft(MeshBuilder mesh)
    {
        foreach (var (x, y, size) in (ReadOnlySpan<(float, float, float)>)[(-0.09f, -0.02f, 0.12f), (0.08f, -0.03f, 0.13f),
            (0, 0.08f, 0.12f)])
            mesh.Part(new Vector3(x, y, x * 0.3f), 0, x * 400)
                .Fleece(0xDED6C6, 4, 0.16f, (0, -size * 0.9f), (size * 0.85f, -size * 0.4f), (size, size * 0.3f), (0, size * 0.9f));
    }

    private static void Wood(MeshBuilder mesh)
    {
        // Turn tips the lathe from upright to lying before the yaw swings the log round. Bark and
        // cut ends are separate lathes since they differ in colour; the ends run between radius 0
        // and 0.075 at y = -0.3 and 0.3, so they meet the bark exactly.
        foreach (var (y, yaw, z) in (ReadOnlySpan<(float, float, float)>)[(-0.08f, 20, 0), (-0.08f, 30, -0.16f), (0.06f, -35, -0.06f)])
            mesh.Part(new Vector3(0, y, z), 0, yaw).Turn(0, 0, 90).Paint(0x8F6238).Lathe(7, (0.075f, -0.3f), (0.075f, 0.3f)).Paint(0xDDB47C)
                .Lathe(7, (0, -0.3f), (0.075f, -0.3f)).Lathe(7, (0.075f, 0.3f), (0, 0.3f));
    }

    private static void Scrap(MeshBuilder mesh)
    {
        mesh.Part(new Vector3(-0.02f, -0.08f, 0.03f), 12, 20).Paint(Palette.Iron, 0.9f).Box(default, new Vector3(0.42f, 0.05f, 0.3f));
        mesh.Part(new Vector3(-0.09f, 0.02f, -0.02f), 60, 0, 20).Paint(0xA5603A)
            .Lathe(8, (0.06f, -0.03f), (0.14f, -0.03f), (0.14f, 0.03f), (0.06f, 0.03f), (0.06f, -0.03f));
        mesh.Part(new Vector3(0.12f, 0.03f, -0.04f), 20, 10, 50).Paint(Palette.Iron, 1.2f)
            .Lathe(6, (0.04f, -0.17f), (0.04f, 0.14f), (0.08f, 0.14f), (0.08f, 0.2f), (0, 0.2f));
    }

    private static void Rags(MeshBuilder mesh)
    {
        // A Part counts from the middle of the model and not from the Part before it, so the loose
        // corner repeats y and yaw to stay with its layer, and it inherits the layer's colour.
        foreach (var (y, yaw, color) in (ReadOnlySpan<(float, float, uint)>)[(-0.08f, 8, 0x7F6BB0), (-0.01f, -12, 0xC9B48C),
            (0.06f, 20, 0xC4553F)])
            mesh.Part(new Vector3(0, y, 0), 0, yaw, yaw * 0.3f).Paint(color, 0.9f).Box(default, new Vector3(0.38f, 0.06f, 0.28f), 0.94f)
                .Part(new Vector3(0.1f, y - 0.03f, -0.14f), 0, yaw, 45).Box(default, new Vector3(0.1f, 0.1f, 0.02f));
    }

    private static void Bottle(MeshBuilder mesh)
    {
        mesh.isSmooth = true;
        mesh.Part(default, 0, 0, -12).Paint(0x4FA890)
            .Lathe(10, (0, -0.25f), (0.11f, -0.25f), (0.12f, -0.2f), (0.12f, 0.02f), (0.045f, 0.13f), (0.045f, 0.22f), (0.06f, 0.23f),
                (0.05f, 0.26f), (0, 0.26f));
        mesh.isSmooth = false;
        // Without a new Part the label leans with the glass. Its radius of 0.124 keeps it 0.004
        // outside the straight wall of 0.12; at an equal radius the two surfaces would flicker
        // through each other.
        mesh.Paint(Palette.Linen).Lathe(10, (0.124f, -0.15f), (0.124f, -0.03f));
    }

    private static void Soap(MeshBuilder mesh)
    {
        mesh.Part(default, -20).Paint(0xE39AA6)
            .Extrude(0.14f, 0.12f, (-0.2f, -0.07f), (-0.2f, 0.07f), (-0.14f, 0.13f), (0.14f, 0.13f), (0.2f, 0.07f), (0.2f, -0.07f),
                (0.14f, -0.13f),
                (-0.14f, -0.13f));
        mesh.Paint(0xC77886).Box(new Vector3(0, 0, -0.07f), new Vector3(0.2f, 0.05f, 0.02f));
        foreach (var (x, y, size) in (ReadOnlySpan<(float, float, float)>)[(0.14f, 0.15f, 0.06f), (0.05f, 0.18f, 0.04f),
            (-0.17f, 0.13f, 0.045f)])
            mesh.Part(new Vector3(x, y, -0.03f)).Paint(0xE4F2F4, glow: 0.2f).Ball(size, 7, 5);
    }

    private static void Banana(MeshBuilder mesh, int count)
    {
        mesh.isSmooth = true;
        for (var i = 0; i < count; i++)
        {
            // Dividing by 2f keeps the fan centred for an even count too: three give -26, 0 and 26
            // degrees, two would give -13 and 13.
            var yaw = (i - (count - 1) / 2f) * 26f;
            // A tube takes up at the point and radius where the last one ended, so the bends stay
            // closed; change both sides of a joint together. Later fruit is darker by 0.04 to
            // stand apart.
            mesh.Paint(0xEFC63F, 1 - i * 0.04f).Place(default, yaw)
                .Tube(new Vector3(-0.2f, 0.16f, -0.03f), new Vector3(-0.14f, 0, -0.1f), 0.025f, 0.055f, 6)
                .Tube(new Vector3(-0.14f, 0, -0.1f), new Vector3(0.02f, -0.1f, -0.13f), 0.055f, 0.058f, 6)
                .Tube(new Vector3(0.02f, -0.1f, -0.13f), new Vector3(0.18f, -0.09f, -0.12f), 0.058f, 0.03f, 6)
                .Paint(0x6B5030).Tube(new Vector3(0.18f, -0.09f, -0.12f), new Vector3(0.22f, -0.07f, -0.12f), 0.03f, 0.012f, 6);
        }

        mesh.Place(default).Paint(0x7A6A30).Ball(0.04f, 6, 4);
        mesh.Place(new Vector3(-0.2f, 0.18f, -0.01f)).Box(default, new Vector3(0.09f, 0.07f, 0.09f));
        mesh.isSmooth = false;
    }

    // One, with a ribbon: a gift needs a ribbon.
    private static void FreeBanana(MeshBuilder mesh)
    {
        const int steps = 7;
        mesh.isSmooth = true;
        for (var i = 0; i < steps; i++)
            mesh.Part(default).Paint(0xEFC63F).Tube(OnArc(i), OnArc(i + 1), RadiusAt(i), RadiusAt(i + 1), 7);
        mesh.isSmooth = false;
        mesh.Paint(0x7A6A30).Tube(OnArc(0), OnArc(0) + new Vector3(-0.02f, 0.07f, 0), 0.026f, 0.022f, 5)
            .Tube(OnArc(steps), OnArc(steps) + new Vector3(0.02f, 0.035f, 0), 0.02f, 0.008f, 5);
        // The ribbon sits at the lowest point of the arc, 0.135 - 0.26 = -0.125, where the fruit
        // runs along x, and the roll of -90 lays it that way. Its 0.078 clears the fruit, which
        // stays under 0.07 thick from the middle.
        mesh.Part(new Vector3(0, -0.125f, 0), 0, 0, -90).Paint(0xD9573F).Lathe(8, (0.078f, -0.025f), (0.078f, 0.025f));
        foreach (var side in Sides.Both)
            mesh.Part(new Vector3(0, -0.03f, -0.04f), 0, 0, side * -62).Stretch(1, 1, 0.6f).Paint(0xD9573F, 1 + side * 0.06f)
                .Lathe(5, (0.015f, 0), (0.05f, 0.07f), (0, 0.13f));

        static float RadiusAt(int i) => 0.025f + 0.045f * MathF.Sin(MathF.PI * i / steps);

        // Walks a circle of radius 0.26 from -70 to 70 degrees in steps of 20. Step 0 gives about
        // (-0.244, 0.046) and step 7 mirrors it. The cosine is subtracted, so the fruit sags in
        // the middle.
        static Vector3 OnArc(int i)
        {
            var (sin, cos) = MathF.SinCos(float.DegreesToRadians(i * 140f / steps - 70));
            return new Vector3(sin * 0.26f, 0.135f - cos * 0.26f, 0);
        }
    }

    // Roasted. It is an acquired taste, and some have acquired it.
    private static void Scarab(MeshBuilder mesh)
    {
        mesh.Part(default, 0, 0, 40).Paint(0xC99A5C).Lathe(5, (0, -0.36f), (0.014f, -0.35f), (0.014f, 0.33f), (0, 0.36f));
        mesh.Part(default, -62, 0, 40).Stretch(0.86f, 1, 1.2f).Paint(0x2F8F86).Lathe(9, (0.15f, -0.02f), (0.16f, 0.02f),
            (0.11f, 0.1f), (0, 0.13f));
        mesh.Part(new Vector3(-0.13f, 0.15f, -0.03f)).Paint(0x246A66).Ball(0.075f, 7, 5);
        mesh.Part(default, -62, 0, 40).Paint(0xE5A93A).Box(new Vector3(0, 0.1f, 0), new Vector3(0.02f, 0.08f, 0.34f));
        // The factor side mirrors both place and turn. With i = 0 the middle legs stand straight
        // out, and the outer ones turn by 16 degrees in opposite ways.
        for (var i = -1; i <= 1; i++)
            foreach (var side in Sides.Both)
                mesh.Part(default, 0, 0, 40).Turn(0, 0, side * i * 16).Paint(0x1F5450).Box(new Vector3(side * 0.17f, i * 0.09f, 0),
                    new Vector3(0.12f, 0.03f, 0.03f));
    }

    private static void Coffee(MeshBuilder mesh)
    {
        // The wall goes up, over the rim and down inside to y = 0.08. The coffee lies at 0.09 with
        // a radius of 0.12, slightly wider than the inner wall there, so its edge is buried and no
        // gap shows.
        mesh.Part(default).Paint(0xD9573F).Lathe(10, (0, -0.15f), (0.12f, -0.15f), (0.14f, 0.13f), (0.12f, 0.13f), (0.115f, 0.08f))
            .Paint(0x5B3A26)
            .Lathe(10, (0.12f, 0.09f), (0, 0.09f));
        mesh.Paint(0xF2ECDC).Lathe(10, (0.135f, -0.02f), (0.138f, 0.05f));
        mesh.Paint(0xD9573F).Box(new Vector3(0.18f, 0.06f, 0), new Vector3(0.1f, 0.035f, 0.04f))
            .Box(new Vector3(0.18f, -0.07f, 0), new Vector3(0.1f, 0.035f, 0.04f))
            .Box(new Vector3(0.22f, 0, 0), new Vector3(0.035f, 0.15f, 0.04f));
    }

    private static void Cookies(MeshBuilder mesh)
    {
        foreach (var (x, y, tilt) in (ReadOnlySpan<(float, float, float)>)[(-0.05f, -0.1f, 0), (0.03f, -0.04f, 6), (0.02f, 0.06f, -38)])
        {
            mesh.Part(new Vector3(x, y, 0), tilt, x * 300).Paint(0xCB9455)
                .Lathe(9, (0.13f, -0.025f), (0.155f, 0), (0.13f, 0.03f), (0, 0.035f))
                .Paint(0x5B3A26);
            foreach (var (dx, dz) in (ReadOnlySpan<(float, float)>)[(0.05f, 0.03f), (-0.05f, 0.06f), (-0.03f, -0.07f), (0.07f, -0.06f)])
                mesh.Box(new Vector3(dx, 0.035f, dz), new Vector3(0.035f, 0.03f, 0.035f));
        }
    }

    // They live in jumpers, and taste of them.
    private static void Larvae(MeshBuilder mesh)
    {
        mesh.Part(new Vector3(0, -0.1f, 0)).Paint(0x7FA070).Lathe(9, (0, -0.03f), (0.2f, -0.02f), (0.24f, 0.03f), (0, 0.02f));
        // Balls of radius 0.07 set 0.065 apart overlap into one body, which the sine bends up and
        // down. i = 4 is the head, at about (0.12, -0.097). The u suffix is needed: a choice
        // between two int literals does not convert to the uint that Paint takes.
        for (var i = 0; i < 5; i++)
            mesh.Part(new Vector3(-0.14f + i * 0.065f, -0.03f + MathF.Sin(i * 1.1f) * 0.07f, -0.02f)).Paint(i == 4 ? 0xE5A93Au : 0xF0DFB8u)
                .Ball(0.07f, 7, 5);
        // The eyes have fixed places that suit that head, so a change to the curve or the count
        // would leave them behind.
        foreach (var side in Sides.Both)
            mesh.Part(new Vector3(0.15f + side * 0.02f, -0.06f, -0.085f)).Paint(Palette.Ink)
                .Box(default, new Vector3(0.018f, 0.03f, 0.015f));
    }

    private static void FruitCup(MeshBuilder mesh)
    {
        mesh.Part(default).Paint(0xD5E6E4).Lathe(9, (0, -0.18f), (0.09f, -0.18f), (0.03f, -0.13f), (0.03f, -0.09f), (0.15f, 0.03f),
            (0.16f, 0.06f));
        foreach (var (x, z, color) in (ReadOnlySpan<(float, float, uint)>)[(-0.07f, -0.05f, 0xD9573F), (0.07f, -0.05f, 0xE5A93A),
            (0, 0.07f, 0x6E9E58), (0, -0.02f, 0x7F6BB0)])
            mesh.Part(new Vector3(x, 0.08f + (x == 0 ? 0.04f : 0), z)).Paint(color).Ball(0.075f, 7, 5);
        mesh.Part(new Vector3(0.08f, 0.2f, 0), 0, 0, -28).Paint(0xF2ECDC).Lathe(5, (0.014f, -0.1f), (0.014f, 0.12f));
    }

    private static void Pizza(MeshBuilder mesh)
    {
        var lying = Projection.Euler(42, 0, 18);
        On(0, 0, 0).Paint(0xD79A4E).Extrude(0.05f, 0.03f, (-0.2f, 0.17f), (0.2f, 0.17f), (0, -0.26f));
        On(0, 0, -0.03f).Paint(0xF0C55C).Extrude(0.04f, 0.03f, (-0.17f, 0.13f), (0.17f, 0.13f), (0, -0.23f));
        foreach (var (x, y) in (ReadOnlySpan<(float, float)>)[(-0.08f, 0.06f), (0.08f, 0.05f), (0, -0.08f)])
            On(x, y, -0.05f).Turn(-90).Paint(0xC4472F).Lathe(7, (0.045f, 0), (0.04f, 0.015f), (0, 0.015f));
        On(0, 0.18f, -0.01f).Paint(0xB97A38).Box(default, new Vector3(0.44f, 0.07f, 0.08f));

        // Takes a place on the flat slice and turns it by the same angles as the piece itself, so
        // lying and the three numbers here must agree. Otherwise the layers would tilt around
        // their own middles and slide apart. Toppings at z = -0.05 land on the cheese, whose front
        // is 0.03 + 0.04 / 2 = 0.05 out.
        MeshBuilder On(float x, float y, float z) => mesh.Part(Vector3.Transform(new Vector3(x, y, z), lying), 42, 0, 18);
    }

    /// <summary>
    /// Both states share the roll and its loose end, which has no Paint of its own and so keeps the
    /// roll's colour. The flag picks that colour and the mark: a cross of two boxes, or one brown
    /// lump.
    /// </summary>
    private static void Bandages(MeshBuilder mesh, bool isClean)
    {
        mesh.Part(default, 70, 16).Paint(isClean ? 0xF2EEE4u : 0xC9B894u)
            .Lathe(10, (0.05f, -0.09f), (0.15f, -0.09f), (0.15f, 0.09f), (0.05f, 0.09f), (0.05f, -0.09f));
        mesh.Part(new Vector3(0.13f, -0.11f, -0.06f), 0, 16, -8).Box(default, new Vector3(0.24f, 0.025f, 0.17f));
        if (isClean)
            mesh.Part(new Vector3(0, 0.02f, -0.17f), -18, 16).Paint(0x3F8FA8)
                .Box(default, new Vector3(0.12f, 0.035f, 0.02f)).Box(default, new Vector3(0.035f, 0.12f, 0.02f));
        else
            mesh.Part(new Vector3(0.04f, 0.12f, -0.1f), 30, 16).Paint(0xA58A5C).Box(default, new Vector3(0.09f, 0.05f, 0.05f));
    }

    private static void Painkiller(MeshBuilder mesh)
    {
        mesh.Part(new Vector3(-0.04f, 0, 0.02f), 0, 0, 8).Paint(0xE5A93A).Lathe(9, (0, -0.16f), (0.1f, -0.16f), (0.1f, 0.08f))
            .Paint(0xF2EEE4)
            .Lathe(9, (0.115f, 0.08f), (0.115f, 0.16f), (0, 0.165f)).Lathe(9, (0.104f, -0.1f), (0.104f, 0.02f));
        foreach (var (x, z) in (ReadOnlySpan<(float, float)>)[(0.12f, -0.09f), (0.19f, -0.01f)])
            mesh.Part(new Vector3(x, -0.13f, z), 20).Paint(0xD77F8E).Lathe(8, (0.055f, -0.02f), (0.06f, 0.01f),
                (0.03f, 0.025f), (0, 0.015f));
    }

    private static void Inhaler(MeshBuilder mesh)
    {
        mesh.Part(default, 0, 0, -14).Paint(0x3F8FA8).Box(default, new Vector3(0.14f, 0.28f, 0.12f), 0.92f)
            .Box(new Vector3(-0.13f, -0.1f, 0), new Vector3(0.16f, 0.1f, 0.1f));
        mesh.Paint(0xF2EEE4).Lathe(8, (0.05f, 0.13f), (0.05f, 0.21f), (0, 0.22f))
            .Box(new Vector3(0, 0.02f, -0.06f), new Vector3(0.08f, 0.08f, 0.01f));
    }

    // A hot-water bottle with a strong opinion.
    private static void Adrenalin(MeshBuilder mesh)
    {
        mesh.Part(default, 0, 0, -8).Paint(0xD9573F)
            .Extrude(0.12f, 0.14f, (-0.13f, -0.18f), (-0.15f, 0.06f), (-0.06f, 0.14f), (0.06f, 0.14f), (0.15f, 0.06f), (0.13f, -0.18f));
        mesh.Paint(Palette.Brass).Lathe(7, (0.045f, 0.13f), (0.04f, 0.19f), (0.07f, 0.2f), (0.06f, 0.24f), (0, 0.24f));
        // Paint may come before Part because a move leaves the colour alone. A depth of 0.03
        // around z = -0.07 sinks the back 0.005 into the bottle, whose front is at -0.06.
        mesh.Paint(0xF6D24A).Part(new Vector3(0, -0.03f, -0.07f), 0, 0, -8)
            .Extrude(0.03f, 0.1f, (0.01f, 0), (-0.06f, 0.01f), (0.02f, 0.12f), (0.01f, 0.03f), (0.06f, 0.02f), (-0.02f, -0.11f));
    }

    private static void Medkit(MeshBuilder mesh)
    {
        mesh.Part(default).Paint(0xF0EADC)
            .Extrude(0.22f, 0.06f, (-0.24f, -0.17f), (-0.24f, 0.11f), (-0.2f, 0.15f), (0.2f, 0.15f), (0.24f, 0.11f), (0.24f, -0.17f));
        mesh.Paint(0x3F8FA8).Box(new Vector3(0, -0.02f, -0.11f), new Vector3(0.18f, 0.06f, 0.03f))
            .Box(new Vector3(0, -0.02f, -0.11f), new Vector3(0.06f, 0.18f, 0.03f));
        mesh.Paint(Palette.Brass).Box(new Vector3(0, 0.22f, 0), new Vector3(0.2f, 0.03f, 0.04f));
        foreach (var side in Sides.Both)
            mesh.Paint(Palette.Brass).Box(new Vector3(side * 0.09f, 0.18f, 0), new Vector3(0.03f, 0.08f, 0.04f))
                .Box(new Vector3(side * 0.18f, 0.06f, -0.115f), new Vector3(0.04f, 0.05f, 0.02f));
    }

    // Fabric softener: whoever went flat is like new, and smells of meadows.
    private static void Softener(MeshBuilder mesh)
    {
        mesh.isSmooth = true;
        mesh.Part(default, 0, 0, 8).Stretch(1, 1, 0.7f).Paint(0x7FC8E8)
            .Lathe(10, (0, -0.25f), (0.15f, -0.24f), (0.17f, -0.12f), (0.13f, 0.06f), (0.06f, 0.14f), (0.06f, 0.17f));
        mesh.isSmooth = false;
        mesh.Paint(0xE8619A).Lathe(8, (0.085f, 0.15f), (0.08f, 0.26f), (0, 0.26f));
        // The stretch of 0.7 brings the wall to about 0.113 at this height, so the label at 0.118
        // just clears it. Petals at 0.13 and the heart at 0.14 follow in steps, so the layers do
        // not share a depth.
        mesh.Part(new Vector3(0.01f, -0.08f, -0.118f), 4, 0, 8).Paint(0xFDF6E6).Disc(0.09f, 0.09f, 8);
        for (var i = 0; i < 5; i++)
        {
            // Sine goes to x and cosine to y, so the first petal stands straight above the heart
            // and the others follow every 72 degrees.
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 5);
            mesh.Part(new Vector3(0.01f + sin * 0.045f, -0.08f + cos * 0.045f, -0.13f), 4).Turn(0, 180).Paint(0xF4C84A)
                .Disc(0.03f, 0.03f, 6);
        }

        mesh.Part(new Vector3(0.01f, -0.08f, -0.14f)).Turn(0, 180).Paint(0xD9573F).Disc(0.025f, 0.025f, 6);
    }
}
