/*
 * Builds the containers of the game by name: chests, hamper, bags, bins and boxes. A delegate from
 * Builders draws the body through Whole, which runs a drawing method on a new MeshBuilder and
 * wraps the result in a Prop. Containers with a lid then copy that Prop using a with expression
 * and add a leaf, made from its own drawing code and a point on the upper back edge. Bodies are
 * solid, and dark faces near the top stand in for the inside. As in any drawing with this builder,
 * placement and paint last until the next Part or Paint, so the order of calls matters.
 */
using System.Numerics;
using Vessel.Models;

namespace Game.Art.Props;

/// <summary>Everything that one opens and looks into.</summary>
public static class Containers
{
    /// <summary>
    /// Body, straps, base and lid point are derived from this depth, but the lid's radius of 0.38,
    /// the lock and the studs are plain numbers made for 0.72. Change them together.
    /// </summary>
    private const float ChestDepth = 0.72f;

    public static readonly Dictionary<string, Func<Prop>> Builders = new()
    {
        ["Chest_D1"] = () => Chest(1), ["Chest_D2"] = () => Chest(2), ["Chest_D3"] = () => Chest(3),
        ["Hamper"] = Hamper, ["Laundry_Bag"] = () => Whole(LaundryBag), ["Chest_Corpse"] = () => Whole(FoldedVav),
        ["Dumpster_Small"] = DustBin, ["Dumpster_Big"] = Dumpster, ["Surprise_Box"] = () => Whole(SurpriseBox),
    };

    /// <summary>
    /// Containers that go through here without a with expression, such as the laundry bag, have no
    /// leaf added and stay in one piece.
    /// </summary>
    private static Prop Whole(Action<MeshBuilder> build)
    {
        var mesh = new MeshBuilder();
        build(mesh);
        return new Prop(mesh.Build());
    }

    // Padded leather, a dyer's trunk, a boiler: each district has its own idea of a chest.
    private static Prop Chest(int district)
    {
        // District 3 shares the last case with any other number, yet the base plate further down
        // asks for exactly 3.
        var (color, metal) = district switch
        {
            1 => (0xB5533Fu, Palette.Brass), 2 => (0x2F8F8Cu, 0xE0B04Au), _ => (Palette.DarkSteel, Palette.Thread),
        };
        return Whole(mesh =>
        {
            // The dark sheet is centred at 0.575 and rises 0.005 above the body's top at 0.58, so
            // the solid block looks hollow once the lid is up. The folded things on it reach 0.62.
            mesh.Paint(color).Box(new Vector3(0, 0.3f, 0), new Vector3(1.15f, 0.56f, ChestDepth)).Paint(Palette.Ink, 1.2f)
                .Box(new Vector3(0, 0.575f, 0), new Vector3(1.03f, 0.02f, ChestDepth - 0.12f));
            mesh.Paint(Palette.Linen).Box(new Vector3(-0.2f, 0.59f, 0.05f), new Vector3(0.5f, 0.06f, 0.4f)).Paint(0xE5A93A)
                .Box(new Vector3(0.25f, 0.59f, -0.05f), new Vector3(0.4f, 0.05f, 0.34f));
            foreach (var x in Sides.Both)
                mesh.Paint(metal).Box(new Vector3(x * 0.42f, 0.3f, 0), new Vector3(0.12f, 0.58f, ChestDepth + 0.04f));
            // The lock has no Paint of its own and takes the metal of the straps. Its front is at
            // z -0.42 and the keyhole reaches -0.435, so the hole stays visible.
            mesh.Box(new Vector3(0, 0.4f, -0.38f), new Vector3(0.22f, 0.2f, 0.08f)).Paint(Palette.Ink)
                .Box(new Vector3(0, 0.4f, -0.425f), new Vector3(0.05f, 0.09f, 0.02f));
            if (district == 2)
                foreach (var x in Sides.Both)
                    mesh.Part(new Vector3(x * 0.24f, 0.28f, -0.36f), -90).Paint(0xE0B04A).Lathe(8, (0.08f, 0), (0.08f, 0.04f), (0, 0.05f));
            if (district == 3)
                mesh.Part(default).Paint(Palette.DarkSteel, 1.45f)
                    .Box(new Vector3(0, 0.08f, 0), new Vector3(1.25f, 0.12f, ChestDepth + 0.1f));
        }) with
        {
            leaves = [Leaf.Lid(mesh =>
            {
                // A barrel laid on its side, along x. After the roll its local x points up and
                // down, so the stretch of 0.62 flattens the height to about 0.24 while the depth
                // stays 0.38, a little more than the body's 0.36.
                mesh.Part(new Vector3(0, 0.58f, 0), 0, 0, -90).Stretch(0.62f, 1, 1).Paint(color, district == 3 ? 1.3f : 1.15f)
                    .Lathe(10, (0, -0.59f), (0.38f, -0.59f), (0.38f, 0.59f), (0, 0.59f));
                foreach (var x in Sides.Both)
                    mesh.Part(new Vector3(x * 0.42f, 0.58f, 0), 0, 0, -90).Stretch(0.62f, 1, 1).Paint(metal)
                        .Lathe(10, (0.4f, -0.06f), (0.4f, 0.06f));
                // Part goes back to the chest's own coordinates, without the stretch; the clasp
                // keeps the metal paint of the bands.
                mesh.Part(default).Box(new Vector3(0, 0.6f, -0.39f), new Vector3(0.16f, 0.16f, 0.06f));
            }, new Vector3(0, 0.58f, ChestDepth / 2))],
        };
    }

    private static Prop Hamper() => Whole(mesh =>
    {
        // Each ring bulges by 0.015 halfway up and returns to its first radius, and the next
        // starts 0.015 wider, which gives the woven steps. Five rings of 0.16 make a height of
        // 0.8, with a radius of 0.48 at the top, the same as the z of the lid's point.
        for (var ring = 0; ring < 5; ring++)
            mesh.Paint(0xC79A5A, ring % 2 == 0 ? 1 : 0.84f).Lathe(9, (0.42f + ring * 0.015f, ring * 0.16f),
                (0.435f + ring * 0.015f, ring * 0.16f + 0.08f),
                (0.42f + ring * 0.015f, ring * 0.16f + 0.16f));
        mesh.Paint(Palette.Linen, 0.9f).Lathe(9, (0.47f, 0.76f), (0.2f, 0.84f), (0, 0.8f));
        mesh.Part(new Vector3(0.1f, 0.84f, 0.05f), 8, 30).Paint(0x3F8FA8).Box(default, new Vector3(0.4f, 0.1f, 0.3f), 0.85f);
    }) with
    {
        openAngle = 70,
        leaves = [Leaf.Lid(mesh =>
        {
            mesh.Part(new Vector3(0, 0.86f, 0)).Paint(0xDDB47C).Lathe(9, (0, -0.03f), (0.5f, -0.03f), (0.53f, 0), (0.51f, 0.05f),
                (0.2f, 0.1f), (0, 0.11f));
            mesh.Paint(0xD9573F).Lathe(6, (0.06f, 0.09f), (0.07f, 0.15f), (0, 0.18f));
            mesh.Paint(0xB58546).Lathe(9, (0.36f, 0.075f), (0.3f, 0.095f));
        }, new Vector3(0, 0.86f, 0.48f))],
    };

    private static void LaundryBag(MeshBuilder mesh)
    {
        // The outline narrows to 0.11 at the neck, flares to 0.2 and then turns back down to the
        // axis, so the tied mouth shows a dent and no hole.
        mesh.Paint(0xD8C9A4).Lathe(9, (0.26f, 0), (0.42f, 0.08f), (0.44f, 0.28f), (0.3f, 0.52f), (0.11f, 0.62f), (0.2f, 0.78f),
            (0.12f, 0.74f), (0, 0.72f));
        mesh.Paint(0xD9573F).Lathe(9, (0.14f, 0.58f), (0.14f, 0.65f)).Part(new Vector3(0.13f, 0.52f, -0.16f), 24, 0, 20)
            .Box(default, new Vector3(0.05f, 0.24f, 0.03f));
        // The closing Paint is for the two strips in the loop below, which also stay in the tilted
        // placement of this patch.
        mesh.Part(new Vector3(-0.1f, 0.24f, -0.41f), -6, 12).Paint(0x3F8FA8).Box(default, new Vector3(0.24f, 0.2f, 0.05f))
            .Paint(Palette.Linen);
        foreach (var x in Sides.Both)
            mesh.Box(new Vector3(x * 0.1f, 0, -0.03f), new Vector3(0.02f, 0.16f, 0.01f));
        mesh.Part(new Vector3(0.3f, 0.06f, -0.32f), 0, 35).Paint(0xE5A93A).Box(default, new Vector3(0.34f, 0.1f, 0.14f))
            .Box(new Vector3(-0.13f, 0, -0.12f), new Vector3(0.14f, 0.1f, 0.18f));
    }

    // Somebody went flat and was carried home; what was in the bag waits here, neatly folded.
    private static void FoldedVav(MeshBuilder mesh)
    {
        ReadOnlySpan<(uint color, float width, float depth)> layers = [(0x6E5A78, 0.8f, 0.62f), (0xC9503E, 0.78f, 0.6f),
            (0xE9E2D2, 0.7f, 0.55f)];
        // Layers are 0.125 thick and 0.13 apart, and are turned by -5, 0 and 5 degrees so that the
        // pile looks folded by hand. Its top comes to about 0.40, the height the face above it
        // relies on.
        for (var i = 0; i < layers.Length; i++)
            mesh.Part(new Vector3(0, 0.08f + i * 0.13f, 0), 0, i * 5 - 5).Paint(layers[i].color, 0.95f)
                .Box(default, new Vector3(layers[i].width, 0.125f, layers[i].depth), 0.95f);
        // Three tubes per side share their end points, so each limb hangs over the edge without a
        // break, down to 0.01. The last piece is coloured by side.
        foreach (var side in Sides.Both)
            mesh.Part(default).Paint(0xE9E2D2, 0.95f).Tube(new Vector3(side * 0.28f, 0.38f, -0.02f), new Vector3(side * 0.5f, 0.3f, -0.1f),
                0.07f, 0.085f, 5)
                .Tube(new Vector3(side * 0.5f, 0.3f, -0.1f), new Vector3(side * 0.56f, 0.14f, -0.14f), 0.085f, 0.09f, 5)
                .Paint(side < 0 ? 0xFD6E1Eu : 0x9A5A29u).Tube(new Vector3(side * 0.56f, 0.14f, -0.14f),
                    new Vector3(side * 0.57f, 0.01f, -0.16f), 0.095f, 0.05f, 5);
        // Asleep, not worse.
        mesh.Part(new Vector3(0, 0.435f, -0.02f), 0, 5).Paint(0xF1B46A, 0.9f).Lathe(9, (0.19f, -0.02f), (0.18f, 0.03f), (0, 0.05f));
        // Without a new Part the eyes stay in the turned placement of the face. Their width of
        // 0.075 against a thickness of 0.018 makes them closed slits.
        foreach (var side in Sides.Both)
            mesh.Paint(Palette.Ink).Box(new Vector3(side * 0.075f, 0.045f, 0), new Vector3(0.075f, 0.016f, 0.018f));
        mesh.Box(new Vector3(0, 0.04f, -0.075f), new Vector3(0.05f, 0.016f, 0.016f));
        // The band is larger than the pile, 0.66 deep against 0.62 and reaching 0.41, so it shows
        // on the top, front and back.
        mesh.Part(new Vector3(0.26f, 0.2f, 0), 0, 0).Paint(Palette.Linen).Box(default, new Vector3(0.05f, 0.42f, 0.66f));
    }

    private static Prop DustBin() => Whole(mesh =>
    {
        // The outline climbs the outer wall, crosses the rim at 0.86 and goes a short way down
        // inside; the dark disc at about 0.75 closes it there.
        mesh.Paint(0x7D8A8E).Lathe(10, (0.42f, 0), (0.45f, 0.05f), (0.5f, 0.84f), (0.46f, 0.86f), (0.44f, 0.78f)).Paint(Palette.Ink, 1.3f)
            .Lathe(10, (0.45f, 0.76f), (0, 0.74f));
        foreach (var y in (ReadOnlySpan<float>)[0.22f, 0.6f])
            mesh.Paint(0x98A6AA).Lathe(10, (0.465f, y), (0.5f, y + 0.03f), (0.48f, y + 0.09f));
        for (var i = 0; i < 3; i++)
            mesh.Part(new Vector3(i * 0.2f - 0.2f, 0.8f, 0.05f * i), 0, i * 50).Paint(Palette.Dyes[i + 2]).Ball(0.16f, 6, 4, 0.7f);
        foreach (var side in Sides.Both)
            mesh.Part(new Vector3(side * 0.52f, 0.66f, 0)).Paint(Palette.DarkSteel).Box(default, new Vector3(0.05f, 0.07f, 0.22f));
    }) with
    {
        openAngle = 75,
        leaves = [Leaf.Lid(mesh => mesh.Part(new Vector3(0, 0.88f, 0), 0, 0, 4).Paint(0x8F9DA1)
            .Lathe(10, (0, -0.03f), (0.52f, -0.03f), (0.54f, 0.02f), (0.3f, 0.12f), (0, 0.14f))
            .Paint(Palette.DarkSteel).Box(new Vector3(0, 0.18f, 0), new Vector3(0.24f, 0.05f, 0.05f))
            .Box(new Vector3(-0.1f, 0.14f, 0), new Vector3(0.05f, 0.08f, 0.05f))
            .Box(new Vector3(0.1f, 0.14f, 0), new Vector3(0.05f, 0.08f, 0.05f)),
            new Vector3(0, 0.9f, 0.5f))],
    };

    private static Prop Dumpster() => Whole(mesh =>
    {
        // An even box would look the same upside down. The half turn matters because the last
        // argument treats its two ends differently, and here that end has to face the ground.
        mesh.Part(new Vector3(0, 0.6f, 0), 180).Paint(0x4F7F5A).Box(default, new Vector3(1.75f, 0.95f, 1.1f), 0.9f);
        mesh.Part(default).Paint(0x3D6446).Box(new Vector3(0, 1.06f, 0), new Vector3(1.85f, 0.1f, 1.2f)).Paint(Palette.Ink, 1.5f)
            .Box(new Vector3(0, 1.1f, 0), new Vector3(1.6f, 0.05f, 0.95f));
        for (var i = 0; i < 5; i++)
            mesh.Part(new Vector3(i * 0.28f - 0.56f, 1.1f, i % 2 * 0.24f - 0.12f), 0, i * 40).Paint(Palette.Dyes[i])
                .Ball(0.22f, 6, 4, 0.6f);
        mesh.Part(default).Paint(0x5F956C);
        // The ribs take the paint set just above, since Part changes the placement and not the
        // colour.
        foreach (var x in (ReadOnlySpan<float>)[-0.55f, 0, 0.55f])
            mesh.Part(new Vector3(x, 0.6f, -0.53f), -3).Box(default, new Vector3(0.1f, 0.85f, 0.08f));
        mesh.Part(default).Paint(Palette.DarkSteel);
        foreach (var x in Sides.Both)
            mesh.Box(new Vector3(x * 0.65f, 0.08f, -0.35f), new Vector3(0.16f, 0.18f, 0.16f))
                .Box(new Vector3(x * 0.65f, 0.08f, 0.35f), new Vector3(0.16f, 0.18f, 0.16f));
    }) with
    {
        leaves = [Leaf.Lid(mesh =>
        {
            // Lid, raised panels and handle share this placement and its tilt of 5 degrees. The
            // lid is 0.01 wider and 0.02 deeper than the rim it covers.
            mesh.Part(new Vector3(0, 1.17f, 0), 5).Paint(0x5A8C66).Box(default, new Vector3(1.86f, 0.09f, 1.22f));
            foreach (var x in Sides.Both)
                mesh.Paint(0x6FA57C).Box(new Vector3(x * 0.45f, 0.06f, 0), new Vector3(0.7f, 0.05f, 1));
            mesh.Paint(Palette.DarkSteel).Box(new Vector3(0, 0.05f, -0.62f), new Vector3(0.5f, 0.06f, 0.06f));
        }, new Vector3(0, 1.15f, 0.6f))],
    };

    // Something in there has noticed you.
    private static void SurpriseBox(MeshBuilder mesh)
    {
        // The tape is a box 0.01 larger than the carton in height and depth, so a single shape
        // shows as a strip running round it.
        mesh.Part(new Vector3(0, 0.42f, 0), 0, 0, 2).Paint(0xC79A63).Box(default, new Vector3(0.9f, 0.82f, 0.82f)).Paint(Palette.Tape)
            .Box(default, new Vector3(0.16f, 0.83f, 0.83f));
        mesh.Paint(Palette.Ink).Box(new Vector3(0, 0.1f, -0.412f), new Vector3(0.52f, 0.2f, 0.01f))
            .Box(new Vector3(-0.452f, 0.1f, 0), new Vector3(0.01f, 0.16f, 0.4f));
        foreach (var side in Sides.Both)
        {
            // Eyes and pupils are flat discs turned to the front and layered by z: the slot ends
            // at about -0.417, the eye is at -0.42 and the pupil at -0.43. The pupil's shift of
            // 0.015 is not mirrored, so both eyes look the same way.
            mesh.Part(new Vector3(side * 0.11f, 0.52f, -0.42f), 0, 180).Paint(0xF6EBC0, glow: 0.5f).Disc(0.07f, 0.075f, 8);
            mesh.Part(new Vector3(side * 0.11f + 0.015f, 0.515f, -0.43f), 0, 180).Paint(Palette.Ink).Disc(0.03f, 0.04f, 6);
            mesh.Part(new Vector3(side * 0.3f, 0.9f, 0), 0, 0, side * 24).Paint(0xB58850).Box(default, new Vector3(0.42f, 0.03f, 0.8f));
        }

        mesh.Part(new Vector3(0.02f, 0.92f, 0.1f), 20, 15, -20).Paint(0xE4573D).Box(default, new Vector3(0.13f, 0.34f, 0.13f))
            .Paint(Palette.Linen).Box(new Vector3(0, 0.19f, 0), new Vector3(0.14f, 0.08f, 0.14f));
    }
}
