/*
 * Builds the bags out of simple solids, in code. Builders leads from a bag's name to the method
 * that adds its shapes to the MeshBuilder it is given; making the finished mesh is left to the
 * caller. Order matters within a method: Part sets the place and turn of the shapes after it, and
 * Paint their colour, until the next call of the same. So a shape without a Part of its own
 * belongs to the frame before it. Lathe takes pairs of radius and height, and a pitch of -90 turns
 * its height towards the front.
 */
using System.Numerics;
using Vessel.Models;

namespace Game.Art.Items;

/// <summary>Bags lie on the back, their front to -z. The origin is their middle.</summary>
public static class Bags
{
    /// <summary>
    /// The keys are the names that the game asks for, the methods say what the bag looks like, and
    /// the two need not agree: bag_2_skull is Pirate, bag_2_ammo is Bobbins. A new bag needs an
    /// entry here as well as its method.
    /// </summary>
    public static readonly Dictionary<string, Action<MeshBuilder>> Builders = new()
    {
        ["bag_1"] = LaundryBag, ["bag_1_box"] = Box, ["bag_2"] = Satchel, ["bag_2_turtle"] = Turtle,
        ["bag_2_lens"] = Lens, ["bag_2_skull"] = Pirate, ["bag_2_ammo"] = Bobbins, ["bag_3"] = Trunk, ["bag_3_wings"] = Wings,
        ["bag_3_hotdog"] = Hotdog, ["bag_3_octopus"] = Octopus, ["bag_3_vault"] = Vault, ["bag_3_courier"] = Courier,
        ["bag_3_portal_tentacles"] = Porthole,
    };

    private static void LaundryBag(MeshBuilder mesh)
    {
        // The profile narrows to 0.07 at the neck and opens again to 0.13 above it, which makes
        // the gathered cloth. The stretch flattens the sack to 0.8 from front to back, so that it
        // does not stand off too far.
        mesh.Part(default).Stretch(1, 1, 0.8f).Paint(Palette.Linen, 0.92f)
            .Lathe(8, (0, -0.24f), (0.18f, -0.22f), (0.22f, -0.08f), (0.17f, 0.12f), (0.07f, 0.19f), (0.13f, 0.28f), (0, 0.25f));
        // The string stays in the sack's flattened frame. Its radius of 0.085 is just more than
        // the neck's 0.07, so it shows all round.
        mesh.Paint(0xD9573F).Lathe(8, (0.085f, 0.17f), (0.085f, 0.21f));
        mesh.Part(new Vector3(0.04f, -0.06f, -0.165f), -8, 10).Paint(0x3F8FA8).Box(default, new Vector3(0.13f, 0.12f, 0.03f));
    }

    private static void Box(MeshBuilder mesh)
    {
        mesh.Part(default).Paint(0xB98E5A).Box(default, new Vector3(0.42f, 0.38f, 0.26f));
        // The tape is 0.005 higher and deeper than the carton. With equal sizes both would lie in
        // the same plane and flicker.
        mesh.Paint(Palette.Tape).Box(default, new Vector3(0.07f, 0.385f, 0.265f));
        foreach (var side in Sides.Both)
            mesh.Part(new Vector3(side * 0.15f, 0.24f, 0), 0, 0, side * 28).Paint(0xA67D4C).Box(default, new Vector3(0.2f, 0.02f, 0.25f));
        // Back to the untilted frame first, or the print would sit on the last flap. At z -0.132
        // it just comes out of the front, which is at -0.13.
        mesh.Part(default).Paint(Palette.Ink).Box(new Vector3(0.12f, -0.07f, -0.132f), new Vector3(0.08f, 0.08f, 0.01f));
    }

    private static void Satchel(MeshBuilder mesh)
    {
        mesh.Part(default).Paint(0x3F7F8C)
            .Extrude(0.22f, 0.08f, (-0.2f, -0.22f), (-0.2f, 0.18f), (-0.12f, 0.24f), (0.12f, 0.24f), (0.2f, 0.18f), (0.2f, -0.22f));
        // The flap and the pocket each reach further to the front than the body's face at about
        // -0.11, or they would be lost inside it.
        mesh.Paint(0x2F5F6C).Box(new Vector3(0, 0.12f, -0.11f), new Vector3(0.38f, 0.2f, 0.05f)).Paint(0x4E93A0)
            .Box(new Vector3(0, -0.11f, -0.12f), new Vector3(0.27f, 0.17f, 0.08f));
        foreach (var side in Sides.Both)
            mesh.Paint(Palette.Brass).Box(new Vector3(side * 0.1f, 0.02f, -0.14f), new Vector3(0.05f, 0.07f, 0.03f));
    }

    private static void Turtle(MeshBuilder mesh)
    {
        // Pitched by -90, so the dome's height points away from the wearer and its stretch of 1.12
        // makes the shell longer from head to tail.
        mesh.Part(new Vector3(0, 0, 0.04f), -90).Stretch(0.95f, 1, 1.12f).Paint(0x6E9E58)
            .Lathe(8, (0.19f, -0.02f), (0.25f, 0.02f), (0.21f, 0.11f), (0.1f, 0.18f), (0, 0.19f));
        mesh.Paint(0x4E7A44).Lathe(6, (0.12f, 0.165f), (0, 0.215f));
        // The head's frame, which the eyes below use too.
        mesh.Part(new Vector3(0, 0.3f, -0.02f)).Paint(0xB9C878).Lathe(6, (0, -0.08f), (0.075f, -0.02f), (0.07f, 0.05f), (0, 0.09f));
        foreach (var side in Sides.Both)
        {
            mesh.Paint(Palette.Ink).Box(new Vector3(side * 0.04f, 0.035f, -0.055f), new Vector3(0.025f, 0.035f, 0.02f));
            // Two feet on each side. Each foot needs its own Part, so the chain ends by going back
            // to the head's frame; without that the eye of the second side would land on a foot.
            foreach (var y in (ReadOnlySpan<float>)[-0.18f, 0.16f])
                mesh.Part(new Vector3(side * 0.23f, y, 0)).Paint(0xB9C878).Box(default, new Vector3(0.1f, 0.08f, 0.06f))
                    .Part(new Vector3(0, 0.3f, -0.02f));
        }
    }

    private static void Lens(MeshBuilder mesh)
    {
        mesh.Part(default).Paint(0x7A5232).Extrude(0.2f, 0.08f, (-0.2f, -0.2f), (-0.2f, 0.2f), (0.2f, 0.2f), (0.2f, -0.2f));
        // The brass rim closes in to 0.12 at a height of 0.09, and the glass starts at the same
        // radius but lower, at 0.07, so it lies sunk in the rim.
        mesh.Part(new Vector3(0, 0, -0.1f), -90).Paint(Palette.Brass).Lathe(9, (0.16f, 0), (0.16f, 0.07f), (0.12f, 0.09f))
            .Paint(0x7FC4D8, glow: 0.2f).Lathe(9, (0.12f, 0.07f), (0, 0.1f));
        mesh.Part(new Vector3(0.12f, 0.28f, 0)).Paint(Palette.Brass).Lathe(6, (0.03f, -0.1f), (0.03f, 0.04f), (0.06f, 0.08f), (0, 0.08f));
    }

    // Shell, lid and a bedroll: three parts.
    private static void Trunk(MeshBuilder mesh)
    {
        mesh.Part(default).Paint(Palette.DarkSteel, 1.2f)
            .Extrude(0.26f, 0.06f, (-0.22f, -0.24f), (-0.23f, 0.1f), (-0.15f, 0.2f), (0.15f, 0.2f), (0.23f, 0.1f), (0.22f, -0.24f));
        // The pocket stands out from the shell, and the strap is 0.01 wider than the pocket, so
        // that its ends show at the sides.
        mesh.Paint(0x8A4A3A).Box(new Vector3(0, -0.08f, -0.14f), new Vector3(0.3f, 0.24f, 0.08f)).Paint(Palette.Thread)
            .Box(new Vector3(0, -0.01f, -0.19f), new Vector3(0.31f, 0.03f, 0.02f));
        // The roll of -90 lays the lathe's height along x: from -0.26 over a length of 0.52 to
        // 0.26, so the bedroll lies centred. Its two bands are 0.005 thicker than the roll and
        // equally far from its ends.
        mesh.Part(new Vector3(-0.26f, 0.27f, 0), 0, 0, -90).Paint(0x6E9E58).Lathe(7, (0, 0), (0.085f, 0), (0.085f, 0.52f), (0, 0.52f))
            .Paint(Palette.Thread).Lathe(7, (0.09f, 0.12f), (0.09f, 0.16f)).Lathe(7, (0.09f, 0.36f), (0.09f, 0.4f));
    }

    // Two sleeves full of down. They do not help.
    private static void Wings(MeshBuilder mesh)
    {
        mesh.Part(default).Paint(Palette.DarkSteel, 1.25f).Extrude(0.18f, 0.08f, (-0.13f, -0.2f), (-0.13f, 0.2f), (0.13f, 0.2f),
            (0.13f, -0.2f));
        mesh.Paint(Palette.Thread).Box(new Vector3(0, 0, -0.1f), new Vector3(0.2f, 0.05f, 0.03f));
        foreach (var side in Sides.Both)
        {
            // Four feathers a side, fanned downwards. The angle goes 62, 86, 110, 134 while the
            // length shrinks from 0.46 by 0.06 each to 0.28 and the shade darkens a little, which
            // keeps them apart to the eye. Multiplying x and both turns by side mirrors the wing.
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
        // The sausage is 0.72 long and the bun 0.54, so 0.09 looks out at each end.
        mesh.Part(new Vector3(0, 0, -0.07f)).Paint(0xB5482F).Lathe(7, (0, -0.36f), (0.08f, -0.3f), (0.085f, 0.3f), (0, 0.36f));
        // Painted once for the whole loop: the colour outlasts each new Part.
        mesh.Paint(0xF0C040);
        // The tilt is -50 for even steps and 50 for odd ones, so five short strokes join into a
        // zigzag.
        for (var i = 0; i < 5; i++)
            mesh.Part(new Vector3(0, -0.2f + i * 0.1f, -0.15f), 0, 0, i % 2 * 100 - 50).Box(default, new Vector3(0.13f, 0.03f, 0.03f));
    }

    // A pillow that was a pirate at carnival. The eyes are buttons.
    private static void Pirate(MeshBuilder mesh)
    {
        // Flattened to 0.62 like a pillow. The chin is the narrow lower part of the profile, the
        // brow the wide one above 0.
        mesh.Part(new Vector3(0, 0.04f, 0)).Stretch(1, 1, 0.62f).Paint(0xF0E8D6)
            .Lathe(9, (0, -0.2f), (0.14f, -0.17f), (0.15f, -0.08f), (0.23f, 0), (0.22f, 0.14f), (0.12f, 0.22f), (0, 0.23f));
        // The cloth is a little wider than the head, 0.235 against about 0.22 at that height, and
        // stretched to 0.64 instead of 0.62, so that the pillow does not come through.
        mesh.Part(new Vector3(0, 0.14f, 0)).Stretch(1, 1, 0.64f).Paint(0xD9573F)
            .Lathe(9, (0.235f, 0), (0.225f, 0.06f), (0.13f, 0.13f), (0, 0.145f));
        // The two loose ends of the knot. They take the cloth's red, as no new Paint comes
        // between.
        mesh.Part(new Vector3(0.21f, 0.15f, -0.04f), 0, 0, -35).Box(default, new Vector3(0.13f, 0.06f, 0.03f))
            .Part(new Vector3(0.2f, 0.09f, -0.04f), 0, 0, -70)
            .Box(default, new Vector3(0.12f, 0.05f, 0.03f));
        foreach (var side in Sides.Both)
        {
            mesh.Part(new Vector3(side * 0.085f, 0.06f, -0.115f), -90, side * -14).Paint(Palette.Ink, 1.4f)
                .Lathe(8, (0.055f, 0), (0.05f, 0.025f), (0, 0.02f));
            // Still in the eye's frame, where y points out of the face: 0.025 is the top of the
            // button, and the light bar is its thread.
            mesh.Paint(0xF0E8D6).Box(new Vector3(0, 0.025f, 0), new Vector3(0.035f, 0.01f, 0.01f));
        }

        mesh.Part(new Vector3(0, -0.1f, -0.105f)).Paint(Palette.Ink, 1.4f).Ribbon(0.02f, new Vector3(0.1f, 0.05f, 0),
            new Vector3(0.05f, 0.01f, 0),
            new Vector3(-0.05f, 0.01f, 0), new Vector3(-0.1f, 0.05f, 0));
        // Stitches along the smile, in the mouth's frame and ink. The square lifts the outer ones
        // as the ribbon bends: i = 0 sits at 0.01, i = 1 at 0.02 and i = 2 at 0.05.
        for (var i = -2; i <= 2; i++)
            mesh.Box(new Vector3(i * 0.042f, i * i * 0.01f + 0.01f, 0), new Vector3(0.014f, 0.05f, 0.02f));
    }

    // A tray of bobbins, enough for a long argument.
    private static void Bobbins(MeshBuilder mesh)
    {
        mesh.Part(default).Paint(Palette.Wood).Box(default, new Vector3(0.44f, 0.46f, 0.14f)).Paint(Palette.DarkWood)
            .Box(new Vector3(0, -0.22f, -0.03f), new Vector3(0.47f, 0.06f, 0.24f))
            .Box(new Vector3(0, 0, -0.03f), new Vector3(0.47f, 0.05f, 0.24f));
        // Three to a row, two rows: i % 3 gives x of -0.14, 0 and 0.14, i / 3 gives a height of
        // -0.18 or 0.04, each just above a shelf. Every bobbin takes its own dye, so the palette
        // must have at least six.
        for (var i = 0; i < 6; i++)
            mesh.Part(new Vector3(i % 3 * 0.14f - 0.14f, i / 3 * 0.22f - 0.18f, -0.09f)).Paint(Palette.Linen)
                .Lathe(7, (0, 0), (0.062f, 0), (0.062f, 0.02f))
                .Paint(Palette.Dyes[i], 1.05f).Lathe(7, (0.05f, 0.02f), (0.05f, 0.13f)).Paint(Palette.Linen)
                .Lathe(7, (0.062f, 0.13f), (0.062f, 0.15f), (0, 0.155f));
        mesh.Part(default).Paint(Palette.Brass).Box(new Vector3(0, 0.25f, 0), new Vector3(0.18f, 0.05f, 0.06f));
    }

    private static void Octopus(MeshBuilder mesh)
    {
        mesh.Part(new Vector3(0, 0.08f, 0)).Stretch(1, 1, 0.8f).Paint(0xB9578F).Lathe(9, (0.14f, -0.12f), (0.2f, -0.02f), (0.21f, 0.1f),
            (0.13f, 0.22f), (0, 0.25f));
        for (var i = 0; i < 6; i++)
        {
            // The half step puts the arms at 30, 90, 150 degrees and so on. Starting at 0 would
            // send one straight into the wearer's back and one straight to the front, under the
            // face.
            var (sin, cos) = MathF.SinCos((i + 0.5f) * MathF.Tau / 6);
            // Knees all hang at -0.18. Tips of even arms go on down to -0.2, those of odd arms
            // curl up to -0.11, and the shade changes in the same beat.
            var (knee, tip) = (new Vector3(sin * 0.21f, -0.18f, cos * 0.13f), new Vector3(sin * 0.3f, -0.2f + i % 2 * 0.09f,
                cos * 0.19f - 0.03f));
            mesh.Part(default).Paint(0xB9578F, i % 2 == 0 ? 0.92f : 1.08f).Tube(new Vector3(sin * 0.1f, -0.02f, cos * 0.07f), knee,
                0.065f, 0.05f, 5)
                .Tube(knee, tip, 0.05f, 0.02f, 5);
        }

        // The half turn makes the discs look to the front. The pupil lies 0.013 before the white,
        // or the two would fight for the same place.
        foreach (var side in Sides.Both)
            mesh.Part(new Vector3(side * 0.075f, 0.12f, -0.165f), 0, 180).Paint(0xF6F0E2).Disc(0.05f, 0.06f, 8)
                .Part(new Vector3(side * 0.07f, 0.11f, -0.178f), 0, 180).Paint(Palette.Ink).Disc(0.024f, 0.032f, 6);
        // The head ends at 0.08 + 0.25 = 0.33, so a hat that starts at 0.31 sits on it and does
        // not float.
        mesh.Part(new Vector3(0.02f, 0.31f, 0), 0, 0, -12).Paint(Palette.DarkSteel).Lathe(8, (0.13f, 0), (0.13f, 0.02f), (0.08f, 0.025f),
            (0.075f, 0.13f), (0, 0.13f))
            .Paint(Palette.Thread).Lathe(8, (0.085f, 0.03f), (0.083f, 0.06f));
    }

    private static void Vault(MeshBuilder mesh)
    {
        mesh.Part(default).Paint(Palette.DarkSteel, 1.15f).Extrude(0.26f, 0.04f, (-0.23f, -0.23f), (-0.23f, 0.23f), (0.23f, 0.23f),
            (0.23f, -0.23f));
        mesh.Paint(Palette.DarkSteel, 1.6f).Box(new Vector3(0, 0, -0.13f), new Vector3(0.36f, 0.36f, 0.04f));
        // The first profile ends where it began, which makes a closed ring; the second is the hub
        // in its middle.
        mesh.Part(new Vector3(0, 0, -0.15f), -90).Paint(Palette.Brass).Lathe(10, (0.08f, 0), (0.115f, 0), (0.115f, 0.03f),
            (0.08f, 0.03f), (0.08f, 0))
            .Lathe(6, (0.035f, 0), (0.035f, 0.05f), (0, 0.05f));
        // Three bars through the hub at 0, 60 and 120 degrees look like six spokes. They keep the
        // brass of the wheel.
        for (var i = 0; i < 3; i++)
            mesh.Part(new Vector3(0, 0, -0.165f), 0, 0, i * 60).Box(default, new Vector3(0.24f, 0.028f, 0.02f));
        // The hinges, both on the same side of the door.
        foreach (var y in (ReadOnlySpan<float>)[-0.12f, 0.12f])
            mesh.Part(default).Paint(Palette.Thread).Box(new Vector3(-0.2f, y, -0.14f), new Vector3(0.05f, 0.09f, 0.05f));
    }

    // Always on the way to somebody.
    private static void Courier(MeshBuilder mesh)
    {
        mesh.Part(default).Paint(0xE08A30).Extrude(0.24f, 0.06f, (-0.24f, -0.22f), (-0.24f, 0.14f), (0.24f, 0.14f), (0.24f, -0.22f));
        mesh.Paint(Palette.DarkSteel, 1.2f).Box(new Vector3(0, 0.05f, -0.12f), new Vector3(0.47f, 0.22f, 0.04f)).Paint(0xF4EAD8)
            .Box(new Vector3(0, 0.05f, -0.145f), new Vector3(0.47f, 0.045f, 0.01f));
        // The parcels are sunk into the bag: this one reaches down to about 0.11, below the bag's
        // upper edge at 0.14. Their different tilts make them look stuffed in.
        mesh.Part(new Vector3(-0.08f, 0.2f, 0.02f), 0, 0, 9).Paint(0xC69A64).Box(default, new Vector3(0.2f, 0.18f, 0.16f))
            .Paint(Palette.Tape)
            .Box(default, new Vector3(0.04f, 0.185f, 0.165f));
        mesh.Part(new Vector3(0.1f, 0.2f, 0), 0, 0, -12).Paint(0xF6F0E2).Box(default, new Vector3(0.17f, 0.16f, 0.03f)).Paint(0xD9573F)
            .Box(new Vector3(0.04f, 0.03f, -0.02f), new Vector3(0.045f, 0.045f, 0.01f));
    }

    // The door of a machine. Nobody knows where the socks come from.
    private static void Porthole(MeshBuilder mesh)
    {
        mesh.Part(default).Paint(0xE4E6E2).Extrude(0.24f, 0.05f, (-0.23f, -0.23f), (-0.23f, 0.23f), (0.23f, 0.23f), (0.23f, -0.23f));
        // Pitched to face the front. The rings step inwards, iron, dark glow, bright glow, and
        // each starts at the radius where the one before ends, so no gap is left.
        mesh.Part(new Vector3(0, -0.02f, -0.12f), -90).Paint(Palette.Iron, 1.15f).Lathe(12, (0.17f, 0), (0.19f, 0.03f), (0.14f, 0.04f))
            .Paint(0x5A2E8A, glow: 0.35f)
            .Lathe(12, (0.14f, 0.03f), (0.07f, 0.02f)).Paint(0xA45CE8, glow: 0.6f).Lathe(10, (0.07f, 0.02f), (0, 0.015f));
        // One sock per row: where it leaves the drum, where it ends, and its colour.
        foreach (var (x, y, tipX, tipY, color) in (ReadOnlySpan<(float, float, float, float, uint)>)[(-0.07f, 0.04f, -0.2f,
            0.14f, 0xD9573F),
            (0.08f, 0, 0.24f, 0.06f, 0x6E9E58), (-0.03f, -0.08f, -0.1f, -0.22f, 0xE5A93A)])
        {
            // Halfway between the ends, 0.03 lower, and further out than either, at z -0.25
            // against -0.12 and -0.2, so the sock bends over the rim. The first one has its knee
            // at (-0.135, 0.06).
            var knee = new Vector3((x + tipX) / 2, (y + tipY) / 2 - 0.03f, -0.25f);
            // The toe goes on from the tip by about a fifth, back towards the bag, and narrows
            // from 0.044 to 0.015 to close the sock.
            mesh.Part(default).Paint(color).Tube(new Vector3(x, y, -0.12f), knee, 0.045f, 0.045f, 5)
                .Tube(knee, new Vector3(tipX, tipY, -0.2f), 0.045f, 0.04f, 5)
                .Paint(Palette.Linen).Tube(new Vector3(tipX, tipY, -0.2f), new Vector3(tipX * 1.22f, tipY * 1.2f, -0.16f),
                    0.044f, 0.015f, 5);
        }
    }
}
