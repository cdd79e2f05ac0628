/*
 * Builds the odder props of the world, each on demand. Builders ties a prefab name to a function;
 * PropModels copies that table and calls the function when the name is first asked for. Drawing
 * methods get their MeshBuilder through Whole, while Lying and Shot place a model that was built
 * elsewhere. On a builder, Part sets the frame for the shapes after it and Paint sets their
 * colour; both hold until set again, so the order of calls matters. Sheet also makes a second
 * mesh, its painting, which Prop.Assemble adds only when asked to.
 */
using System.Numerics;
using Game.Art.Effects;
using Game.Art.Items;
using Game.Art.Places;
using Vessel.Models;

namespace Game.Art.Props;

/// <summary>What stands around and does something: drains that lead elsewhere, sheets that ask for paint, swirls.</summary>
internal static class Oddities
{
    /// <summary>
    /// The functions run only when called, so filling the table builds no mesh. PropModels merges
    /// it with other tables into one dictionary, and a name that occurs twice throws there; keep
    /// names unique across all of them.
    /// </summary>
    public static readonly Dictionary<string, Func<Prop>> Builders = new()
    {
        ["Teleport_Toilet"] = Outhouse,
        ["Graffiti_1"] = () => Sheet(PaintSock), ["Graffiti_2"] = () => Sheet(PaintVav), ["Graffiti_3"] = () => Sheet(PaintMachine),
        ["PoopMine"] = () => Whole(Swirl), ["landmine"] = () => Lying("landmine"), ["dynamite"] = () => Lying("dynamite"),
        ["Stealth_Box"] = () => new Prop(Laundry.BuildHamper()), ["Tuft"] = () => Whole(CaughtTuft), ["TutorMark"] = () => Whole(Pointer),
        ["Bullet_Button"] = () => Shot(0xFFC53A), ["Bullet_Thimble"] = () => Shot(0xB9CAD6, 1.5f),
        ["Bullet_Bulb"] = () => Shot(0x6E9E58, 2.4f), ["Bullet_Pin"] = () => Whole(Pin),
    };

    private static Prop Whole(Action<MeshBuilder> build)
    {
        var mesh = new MeshBuilder();
        build(mesh);
        return new Prop(mesh.Build());
    }

    // A third larger than in the hand, or nobody would see it coming.
    private static Prop Lying(string item)
    {
        var model = ItemModels.Build(item);
        // The shift comes first: a model that reaches down to -0.1 is raised by 0.1 to stand on
        // the ground, and scaling by 1.4 then leaves zero at zero. Scaled first, it would reach
        // down to -0.14 and still be sunk by 0.04.
        var place = Matrix4x4.CreateTranslation(0, -model.bounds.min.Y, 0) * Matrix4x4.CreateScale(1.4f);
        return new Prop(new MeshAssembly().Add(model, place).Build());
    }

    /// <summary>
    /// Size widens the shot in x and y and leaves z alone, so the bulb at 2.4 is thicker than the
    /// button but just as long.
    /// </summary>
    private static Prop Shot(uint color, float size = 1) => new(new MeshAssembly()
        .Add(ButtonShot.Build(color), Matrix4x4.CreateScale(size, size, 1)).Build());

    // Somebody will miss it at the next fitting.
    private static void Pin(MeshBuilder mesh)
    {
        // The pitch of 90 lays the lathe's upright axis along z. Its points are radius and height,
        // so the shank, from -0.5, starts inside the head, which ends at -0.48.
        mesh.Part(default, 90).Paint(0xE4573D, glow: 0.3f).Lathe(6, (0, -0.6f), (0.05f, -0.53f), (0, -0.48f)).Paint(0xD5DEE4, glow: 0.2f)
            .Lathe(5, (0.016f, -0.5f), (0.016f, -0.1f), (0, -0.02f));
    }

    // A felt arrow, cut out with the good scissors. It faces the viewer; its tip is the point.
    private static void Pointer(MeshBuilder mesh)
    {
        mesh.Part(default, -20, GameView.Towards).Paint(0xFFC53A, glow: 0.4f)
            .Extrude(0.16f, 0.16f, (0, 0), (-0.36f, 0.4f), (-0.15f, 0.4f), (-0.15f, 0.86f), (0.15f, 0.86f), (0.15f, 0.4f), (0.36f, 0.4f));
        mesh.Paint(0xE4573D, glow: 0.3f).Extrude(0.2f, 0.2f, (-0.17f, 0.86f), (-0.17f, 0.98f), (0.17f, 0.98f), (0.17f, 0.86f));
    }

    // The drains are connected; nobody asks.
    private static Prop Outhouse() => Whole(mesh =>
    {
        mesh.Paint(Palette.Stone, 1.05f).Box(new Vector3(0, 0.08f, 0), new Vector3(1.25f, 0.16f, 1.25f));
        foreach (var side in Sides.Both)
            mesh.Part(new Vector3(side * 0.52f, 1.1f, 0), 0, 0, 2).Paint(0x4F93A0).Box(default, new Vector3(0.09f, 1.9f, 1.06f));
        mesh.Part(new Vector3(0, 1.1f, 0.5f), 0, 0, 2).Paint(0x427F8C).Box(default, new Vector3(1.06f, 1.9f, 0.09f));
        mesh.Part(new Vector3(0, 0.45f, 0.18f)).Paint(0xF2ECDC).Lathe(9, (0.16f, -0.3f), (0.24f, 0), (0.27f, 0.06f), (0.19f, 0.06f))
            .Paint(0x6FD0E0, glow: 0.7f)
            .Lathe(9, (0.19f, 0.04f), (0, 0.02f));
        // Each board is 0.74 wide, so the two overlap by 0.12 in the middle. Here x also shifts
        // brightness and depth a little: the depths are 1.394 and 1.406, which keeps the ends out
        // of one plane.
        foreach (var (x, lean) in (ReadOnlySpan<(float, float)>)[(-0.31f, 9), (0.31f, -5)])
            mesh.Part(new Vector3(x, 2.24f, 0), 0, 0, lean).Paint(0xC2553A, 1 + x * 0.2f).Box(default, new Vector3(0.74f, 0.09f, 1.4f + x * 0.02f));
        mesh.Part(new Vector3(0.3f, 2.5f, 0.3f), 0, 0, 6).Paint(Palette.Iron)
            .Lathe(6, (0.07f, -0.2f), (0.07f, 0.3f), (0.14f, 0.32f), (0, 0.42f));
    }) with
    {
        openAngle = 85,
        leaves = [Leaf.Door(mesh =>
        {
            // Drawn where the closed door stands; Leaf.Door then moves it to its hinge. That
            // hinge, at x = -0.47, lies just beyond the first plank, whose edge is at -0.31 - 0.15
            // = -0.46.
            for (var i = -1; i <= 1; i++)
                mesh.Part(new Vector3(i * 0.31f, 1.08f, -0.53f), 0, 0, 2).Paint(0xE5A93A, 0.94f + i * 0.06f)
                    .Box(default, new Vector3(0.3f, 1.84f, 0.08f));
            // The bars spread at the top and meet below, which makes a heart. It sits 0.5 above
            // the middle of the planks, where their roll of 2 degrees has moved them by 0.017
            // towards -x; hence the -0.02.
            foreach (var side in Sides.Both)
                mesh.Part(new Vector3(side * 0.05f - 0.02f, 1.58f, -0.58f), 0, 0, side * -45).Paint(Palette.Ink)
                    .Box(default, new Vector3(0.11f, 0.2f, 0.02f));
            mesh.Part(new Vector3(0.34f, 1.05f, -0.6f)).Paint(Palette.Brass).Box(default, new Vector3(0.08f, 0.08f, 0.08f));
        }, new Vector3(-0.47f, 0, -0.53f))],
    };

    // A clean sheet on a frame. It was asking for it.
    private static Prop Sheet(Action<MeshBuilder> paint)
    {
        var painting = new MeshBuilder { tint = 0 };
        Onto(painting);
        paint(painting);
        return Whole(mesh =>
        {
            foreach (var side in Sides.Both)
            {
                mesh.Part(new Vector3(side * 1.02f, 0, 0.08f), 5, 0, side * -2).Paint(0x8A6540)
                    .Box(new Vector3(0, 1, 0), new Vector3(0.12f, 2, 0.12f));
                mesh.Part(new Vector3(side * 1.02f, 0, 0.55f), -22).Box(new Vector3(0, 0.75f, 0), new Vector3(0.09f, 1.6f, 0.09f));
            }

            Onto(mesh).Paint(0x8A6540).Box(new Vector3(0, 0.78f, 0.04f), new Vector3(2.3f, 0.11f, 0.11f));
            Onto(mesh).Paint(0xF0EADB).Box(default, new Vector3(1.9f, 1.45f, 0.04f));
            foreach (var x in (ReadOnlySpan<float>)[-0.8f, 0, 0.8f])
                Onto(mesh).Paint(Palette.Wood, 1.2f).Box(new Vector3(x, 0.74f, -0.02f), new Vector3(0.06f, 0.2f, 0.1f));
            // Where a tidy hand has marked the middle.
            Onto(mesh).Paint(0xC9D3D6);
            // Twelve dashes, 30 degrees apart, each 0.4 away from the middle in its turned frame.
            // Onto starts from the sheet's frame again each time, so the turns do not add up.
            for (var i = 0; i < 12; i++)
            {
                var (sin, cos) = MathF.SinCos(i * MathF.Tau / 12);
                Onto(mesh).Turn(0, 0, i * -30).Box(new Vector3(0, 0.4f, -0.022f), new Vector3(0.12f, 0.028f, 0.01f));
            }
        }) with
        {
            painting = painting.Build(),
        };
    }

    private static MeshBuilder Onto(MeshBuilder mesh) => mesh.Part(new Vector3(0, 1.05f, 0), 5);

    /// <summary>
    /// Places something on the cloth, with x and y measured from its middle. As 0.087 is the
    /// tangent of the sheet's 5 degrees, z follows the lean: at y = 0.5 the cloth is 0.0435 further
    /// back and so is the part, which stays 0.025 in front of it. A larger height brings a layer
    /// nearer to the viewer.
    /// </summary>
    private static MeshBuilder OnSheet(this MeshBuilder mesh, float x, float y, float roll = 0, float height = 0) =>
        mesh.Part(new Vector3(x, 1.05f + y, -0.045f - height + y * 0.087f), 5, 0, roll);

    private static void Splash(MeshBuilder mesh, uint color)
    {
        // Discs get half a turn to face the viewer at -z; boxes need none.
        foreach (var (x, y, size) in (ReadOnlySpan<(float, float, float)>)[(0, 0.02f, 0.56f), (-0.42f, 0.2f, 0.3f), (0.4f, 0.24f, 0.28f),
            (0.36f, -0.28f, 0.3f),
            (-0.38f, -0.24f, 0.32f)])
            mesh.OnSheet(x, y).Turn(0, 180).Paint(color).Disc(size, size * 0.86f, 11);
        foreach (var (x, length) in (ReadOnlySpan<(float, float)>)[(-0.5f, 0.26f), (-0.1f, 0.18f), (0.42f, 0.24f)])
            mesh.OnSheet(x, -0.45f).Paint(color).Box(default, new Vector3(0.05f, length, 0.012f));
    }

    private static void PaintSock(MeshBuilder mesh)
    {
        Splash(mesh, 0xF2C53C);
        mesh.OnSheet(-0.06f, 0, 8, 0.02f).Paint(0xE4573D).Box(new Vector3(0, 0.1f, 0), new Vector3(0.3f, 0.5f, 0.02f))
            .Box(new Vector3(0.14f, -0.2f, 0), new Vector3(0.58f, 0.24f, 0.02f));
        // Still in the frame of the sock. Being 0.01 further forward at the same thickness, cuff
        // and toe show over the red; the toe ends at 0.43, as the foot does.
        mesh.Paint(0xFBF4E4).Box(new Vector3(0, 0.32f, -0.01f), new Vector3(0.34f, 0.13f, 0.02f))
            .Box(new Vector3(0.36f, -0.2f, -0.01f), new Vector3(0.14f, 0.24f, 0.02f));
        // Long live the left one.
        mesh.OnSheet(-0.12f, 0.5f, 8, 0.03f).Paint(0x7F6BB0).Box(default, new Vector3(0.36f, 0.08f, 0.02f));
        for (var i = -1; i <= 1; i++)
            mesh.Box(new Vector3(i * 0.13f, 0.09f, 0), new Vector3(0.08f, 0.14f, 0.02f), 0.3f);
    }

    private static void PaintVav(MeshBuilder mesh)
    {
        Splash(mesh, 0x3FA7B8);
        // Heights of 0.02, 0.035 and 0.05 stack these discs towards the viewer; at equal heights
        // they would lie in one plane.
        mesh.OnSheet(0, 0.02f, 0, 0.02f).Turn(0, 180).Paint(0xF6EFE0).Disc(0.4f, 0.38f, 9);
        mesh.OnSheet(0, 0, 0, 0.035f).Turn(0, 180).Paint(0xF1A65A).Disc(0.27f, 0.25f, 10);
        foreach (var side in Sides.Both)
        {
            mesh.OnSheet(side * 0.46f, 0.13f, side * 38, 0.02f).Paint(0xF6EFE0).Box(default, new Vector3(0.3f, 0.14f, 0.02f))
                .Paint(0xE4573D)
                .Box(new Vector3(side * 0.17f, -0.06f, 0), new Vector3(0.13f, 0.2f, 0.022f));
            mesh.OnSheet(side * 0.1f, 0.04f, 0, 0.05f).Turn(0, 180).Paint(Palette.Ink).Disc(0.045f, 0.065f, 7);
        }

        mesh.OnSheet(0, -0.12f, 0, 0.05f).Turn(0, 180).Paint(Palette.Ink).Disc(0.09f, 0.05f, 8);
    }

    private static void PaintMachine(MeshBuilder mesh)
    {
        Splash(mesh, 0x8FBF4A);
        mesh.OnSheet(0, 0, -4, 0.02f).Paint(0xF6F2E8).Box(default, new Vector3(0.62f, 0.78f, 0.02f)).Paint(0xD3D9DA)
            .Box(new Vector3(0, 0.3f, -0.01f), new Vector3(0.62f, 0.14f, 0.02f));
        mesh.OnSheet(0, -0.08f, 0, 0.045f).Turn(0, 180).Paint(0x4C6F9A).Disc(0.23f, 0.23f, 12);
        // The two discs and the tilted square after them form a heart: the discs sit about on the
        // middles of the square's upper edges, and 0.078 is about half its side of 0.15. The
        // square takes its red from here.
        foreach (var side in Sides.Both)
            mesh.OnSheet(side * 0.058f, -0.045f, 0, 0.06f).Turn(0, 180).Paint(0xE8506A).Disc(0.078f, 0.078f, 9);
        mesh.OnSheet(0, -0.1f, 45, 0.055f).Box(default, new Vector3(0.15f, 0.15f, 0.01f));
    }

    // With a daisy on it, as is proper.
    private static void Swirl(MeshBuilder mesh)
    {
        // Smoothing holds for the shapes added while it is set, so it goes off again before the
        // stem and the petals.
        mesh.isSmooth = true;
        foreach (var (radius, y) in (ReadOnlySpan<(float, float)>)[(0.26f, 0.06f), (0.19f, 0.18f), (0.12f, 0.29f)])
            mesh.Part(new Vector3(0, y, 0), 4, 0, 5).Paint(0x8A5A34, 1 + y * 0.6f).Lathe(10, (0, -0.08f), (radius, -0.04f),
                (radius + 0.03f, 0.01f), (radius * 0.7f, 0.07f),
                (0, 0.08f));
        mesh.Part(new Vector3(0.01f, 0.39f, 0)).Paint(0xA36E42).Lathe(7, (0.07f, -0.04f), (0, 0.09f));
        mesh.isSmooth = false;
        // The stem ends at (0.14, 0.5, -0.11), the centre of the petals and their yellow middle;
        // move all of them together.
        mesh.Part(new Vector3(0.09f, 0.3f, -0.08f)).Paint(0x5F9A48).Tube(new Vector3(0, -0.05f, 0), new Vector3(0.05f, 0.2f, -0.03f),
            0.014f, 0.012f);
        for (var i = 0; i < 6; i++)
            mesh.Part(new Vector3(0.14f, 0.5f, -0.11f), -35).Turn(0, i * 60).Paint(0xFBF7EC)
                .Box(new Vector3(0, 0, 0.07f), new Vector3(0.065f, 0.018f, 0.09f));
        mesh.Part(new Vector3(0.14f, 0.5f, -0.11f), -35).Paint(0xF4C030).Lathe(7, (0.045f, 0), (0.035f, 0.035f), (0, 0.04f));
    }

    // Caught on a stump of fence; what one gathers first.
    private static void CaughtTuft(MeshBuilder mesh)
    {
        // The frame is at the foot and the box is centred on half its height, so each stake leans
        // around its foot on the ground.
        foreach (var (x, height, lean) in (ReadOnlySpan<(float, float, float)>)[(-0.28f, 0.62f, 7), (0.3f, 0.5f, -9)])
            mesh.Part(new Vector3(x, 0, 0), 0, 0, lean).Paint(0x9A7148)
                .Box(new Vector3(0, height / 2, 0), new Vector3(0.13f, height, 0.13f), 0.8f);
        mesh.Part(new Vector3(0, 0.4f, 0), 0, 0, -5).Paint(0x8A6540).Box(default, new Vector3(0.85f, 0.1f, 0.06f));
        // Here x also gives the turn, -24, 42 and 12 degrees, so the three puffs do not look
        // alike.
        foreach (var (x, y, size) in (ReadOnlySpan<(float, float, float)>)[(-0.08f, 0.46f, 0.19f), (0.14f, 0.43f, 0.16f),
            (0.04f, 0.59f, 0.14f)])
            mesh.Part(new Vector3(x, y, -0.06f), 0, x * 300).Fleece(0xEDE6D6, 4, 0.16f, (0, -size * 0.9f), (size * 0.85f, -size * 0.4f),
                (size, size * 0.3f),
                (0, size * 0.9f));
    }
}
