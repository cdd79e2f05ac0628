/*
 * Turns a table of trades and tiers into named factories for the workbenches of a home. A delegate
 * from Builders makes its meshes when it is called, anew on each call. From tier 1 up it goes
 * through Bench, which draws the stand and then the tools of the trade into one MeshBuilder; tier
 * 0 goes to Wreck, which sets a greyed, tilted tier 1 machine among broken furniture. The trade
 * methods place things with On, Panel and Hang, which measure height from the bench top. They lean
 * on the builder's current placement and paint: a call without its own On or Paint carries on with
 * what was set before it, so reordering calls changes the picture.
 */
using System.Numerics;
using Game.Art.Items;
using Vessel.Maths;
using Vessel.Models;

namespace Game.Art.Props;

/// <summary>
/// Workbenches of a home. All share one stand, which tells the tier; what lies on it tells the trade. 0 is the wreck that waits for its
/// parts.
/// </summary>
internal static class Benches
{
    /// <summary>
    /// Height of the board's upper face: Stand centres a 0.14 thick board at Top - 0.07, so it
    /// spans 0.79 to 0.93. The legs are fixed at 0.8 high and do not follow a change here, while On
    /// and Hang do.
    /// </summary>
    private const float Top = 0.93f;

    /// <summary>
    /// Static fields are initialised in the order they are written, so this must stay above
    /// Builders, which reads it. Each number in tiers yields one key. A trade method receives the
    /// listed numbers with 0 replaced by 1, so Guns must cope with 1 to 4 and Saw with 1.
    /// </summary>
    private static readonly (string name, int[] tiers, Action<MeshBuilder, int> trade)[] Table =
    [
        ("wooden", [1], Saw), ("metal", [1, 2, 3], Anvil), ("fabric", [1, 2, 3], SewingMachine), ("plastic", [1], Press),
        ("lab", [1], Flasks),
        ("weapon", [0, 1, 2, 3, 4], Guns), ("armor", [0, 1, 2, 3], TailorsDummy), ("grenade", [0, 1, 2], Kettle),
        ("lab2", [0, 1, 2], Pharmacy),
        ("recycler", [0, 1], Mangle), ("workbench", [0, 1], Coiler), ("workbench2", [0, 1], Cogs), ("workbench3", [0, 1], Soldering),
        ("kitchen", [0, 1], Cook),
        ("upgrade_weapon", [0, 1, 2, 3], Vice), ("upgrade_armor", [0, 1, 2, 3], Knitting), ("charm", [0, 1, 2, 3], Static),
    ];

    /// <summary>
    /// Pairs each row with each of its tiers, 46 keys in all, such as Building_home_weapon_0. Two
    /// rows with the same name and tier would make the Dictionary constructor throw, and a throw in
    /// a static initialiser leaves the whole class unusable.
    /// </summary>
    public static readonly Dictionary<string, Func<Prop>> Builders = new(
        from row in Table
        from tier in row.tiers
        select new KeyValuePair<string, Func<Prop>>($"Building_home_{row.name}_{tier}",
            () => (tier == 0 ? Wreck(row.trade) : Bench(row.trade, tier)).Narrow()));

    /// <summary>
    /// Stand and trade go into the same builder and come out as one mesh. Wreck needs two builders
    /// instead, because there the machine alone is recoloured and tilted.
    /// </summary>
    private static Prop Bench(Action<MeshBuilder, int> trade, int tier)
    {
        var mesh = new MeshBuilder();
        Stand(mesh, tier);
        trade(mesh, tier);
        return new Prop(mesh.Build());
    }

    // The same machine, grey with fluff and half through the board.
    private static Prop Wreck(Action<MeshBuilder, int> trade)
    {
        var mesh = new MeshBuilder();
        // The roll of 9 degrees is matched to the uneven legs below: at x 0.8 the underside of the
        // board lies near 0.79, at x -0.8 near 0.53.
        mesh.Part(new Vector3(0, 0.72f, 0), 0, 0, 9).Paint(0x7A6A58).Box(default, new Vector3(2, 0.12f, 0.95f)).Paint(0x66584A)
            .Box(new Vector3(0.3f, 0.065f, -0.2f), new Vector3(0.9f, 0.01f, 0.05f));
        // The right leg still stands and ends at 0.8; the left one is a 0.56 stump, tipped by 14
        // degrees, that ends near 0.54. Changing either height or the roll of the board opens a
        // gap between them.
        mesh.Part(default).Paint(0x5C4E42).Box(new Vector3(0.8f, 0.4f, 0), new Vector3(0.15f, 0.8f, 0.75f))
            .Part(new Vector3(-0.8f, 0.26f, 0), 0, 0, -14).Box(default, new Vector3(0.15f, 0.56f, 0.75f));
        mesh.Part(new Vector3(0.35f, 0.09f, -0.62f), 0, 34, 6).Paint(0x7A6A58).Box(default, new Vector3(0.9f, 0.09f, 0.2f));
        mesh.Part(new Vector3(0.66f, 1.02f, -0.2f), 0, 20, 9).Paint(0xEFE7D6).Box(default, new Vector3(0.36f, 0.015f, 0.26f))
            .Paint(0x4C7FB8)
            .Box(new Vector3(0, 0.01f, 0), new Vector3(0.24f, 0.01f, 0.03f));

        // The machine is drawn by the ordinary trade method, so a new trade gets its wreck without
        // further work. Tier 1 is passed because the trades build item names and counts from the
        // tier, and 0 would ask for names like rifle_0.
        var machine = new MeshBuilder { shade = _ => new Vector3(0.72f, 0.68f, 0.64f) };
        trade(machine, 1);
        var rubble = machine.Build();
        var felt = Rgba.Hex(Palette.Felt).rgb;
        // Recolours the finished vertices rather than the paint, so models brought in by Hang turn
        // grey too. Each colour ends halfway between its own and felt at 80 percent: a channel of
        // 0.6 against felt of 0.5 gives (0.6 + 0.4) / 2 = 0.5. The triangles are unchanged, so the
        // indices are passed on as they are.
        var dull = new MeshData(
            Array.ConvertAll(rubble.vertices, vertex => vertex with { color = Rgba.From(Vector3.Lerp(vertex.color.rgb, felt * 0.8f, 0.5f),
                0) }), rubble.indices);
        // The factors act from left to right. The machine is first lowered by Top so that the
        // bench surface passes through the origin, then shrunk and turned about that point, then
        // lifted into the wreck. The point (0, 0.93, 0) therefore lands on (-0.15, 0.7, 0.02),
        // close to the broken board; turning before lowering would swing the machine away from it.
        var lean = Matrix4x4.CreateTranslation(0, -Top, 0) * Matrix4x4.CreateScale(0.88f)
            * Matrix4x4.CreateFromQuaternion(Projection.Euler(-6, 14, 13)) * Matrix4x4.CreateTranslation(-0.15f, 0.7f, 0.02f);
        return new Prop(new MeshAssembly().Add(mesh.Build()).Add(dull, lean).Build());
    }

    /// <summary>
    /// Draws board and legs for tier 1 and up, and adds drawers and a lamp as the tier grows. It
    /// must not be given 0, which would fall into the richest colours and get no drawers.
    /// </summary>
    private static void Stand(MeshBuilder mesh, int tier)
    {
        // The last case serves tiers 3 and 4 alike, so these differ in the number of drawers and
        // not in colour.
        var (board, leg, metal) = tier switch
        {
            1 => (Palette.Wood, Palette.DarkWood, Palette.Iron), 2 => (0xC08A50u, 0x6A4A38u, Palette.Brass),
            _ => (0x8F6A4Cu, Palette.DarkSteel, Palette.Thread),
        };
        mesh.Part(default).Paint(board).Box(new Vector3(0, Top - 0.07f, 0), new Vector3(2.05f, 0.14f, 0.95f))
            .Paint(leg, tier > 2 ? 1.2f : 1);
        foreach (var side in Sides.Both)
            mesh.Box(new Vector3(side * 0.85f, 0.4f, 0), new Vector3(0.16f, 0.8f, 0.78f));
        mesh.Paint(metal);
        if (tier == 1)
        {
            // A plain bar between the legs is all that tier 1 gets; returning here keeps the metal
            // corners, drawers and lamp for the higher tiers.
            mesh.Paint(leg).Box(new Vector3(0, 0.3f, 0.1f), new Vector3(1.6f, 0.12f, 0.12f));
            return;
        }

        foreach (var side in Sides.Both)
            mesh.Box(new Vector3(side * 0.95f, Top - 0.07f, 0), new Vector3(0.2f, 0.17f, 1));
        mesh.Paint(leg, 1.25f).Box(new Vector3(0, 0.5f, 0.06f), new Vector3(1.56f, 0.5f, 0.72f));
        // One drawer per tier shares a width of 1.5, centred on the bench. Tier 2 puts them at x
        // -0.375 and 0.375, each 0.68 wide; tier 4 steps by 0.375 with a width of 0.34. The front
        // of a bench faces -z, so the handles at -0.37 stand before the drawer fronts at -0.35.
        for (var i = 0; i < tier; i++)
            mesh.Paint(board, 1.05f).Box(new Vector3((i + 0.5f) * 1.5f / tier - 0.75f, 0.52f, -0.32f),
                new Vector3(1.36f / tier, 0.36f, 0.06f)).Paint(metal)
                .Box(new Vector3((i + 0.5f) * 1.5f / tier - 0.75f, 0.55f, -0.37f), new Vector3(0.16f, 0.05f, 0.05f));
        // The lamp comes last because Part moves the origin, and the boxes above are given in the
        // coordinates of the whole bench. Part does not add Top by itself, so it is written out
        // here.
        if (tier > 2)
            mesh.Part(new Vector3(0.92f, Top, 0.34f)).Paint(Palette.DarkSteel, 1.2f)
                .Box(new Vector3(0, 0.5f, 0), new Vector3(0.06f, 1, 0.06f))
                .Box(new Vector3(-0.14f, 1, -0.08f), new Vector3(0.34f, 0.05f, 0.05f)).Part(new Vector3(0.64f, Top + 0.9f, 0.26f))
                .Lathe(7, (0.17f, 0), (0.05f, 0.14f), (0, 0.14f))
                .Paint(0xFFD98A, glow: 0.9f).Lathe(7, (0, -0.02f), (0.13f, 0));
    }

    /// <summary>
    /// Starts a new placement on the bench top, replacing the last one. Mind the order of the
    /// arguments: x, then z, then y, since most things lie flat on the board and need no height.
    /// Paint is left as it was.
    /// </summary>
    private static MeshBuilder On(this MeshBuilder mesh, float x, float z = 0, float y = 0, float pitch = 0, float yaw = 0,
        float roll = 0) =>
        mesh.Part(new Vector3(x, Top + y, z), pitch, yaw, roll);

    /// <summary>
    /// Back wall for tools, 0.045 to 0.795 above the board, with its front face at z 0.4. Things
    /// hung on it need a smaller z, as the rifle at 0.34 has.
    /// </summary>
    private static void Panel(MeshBuilder mesh, int tier, uint color) =>
        mesh.On(0, 0.43f).Paint(color, tier > 2 ? 0.7f : 0.95f).Box(new Vector3(0, 0.42f, 0), new Vector3(1.9f, 0.75f, 0.06f));

    /// <summary>
    /// Puts a finished item model on the bench. The position names the middle of the model and not
    /// its foot, so something lying on the board needs a y of about half its scaled height. Roll
    /// comes before yaw in the arguments.
    /// </summary>
    private static void Hang(MeshBuilder mesh, string item, float x, float y, float z, float size, float roll = 0, float yaw = 0)
    {
        var model = ItemModels.Build(item);
        var middle = (model.bounds.min + model.bounds.max) / 2;
        // Centring has to come first: scaling and turning work about the origin, so a model whose
        // middle lay elsewhere would drift from its place as size or angle changed.
        mesh.Add(model, Matrix4x4.CreateTranslation(-middle) * Matrix4x4.CreateScale(size)
            * Matrix4x4.CreateFromQuaternion(Projection.Euler(0, yaw, roll))
            * Matrix4x4.CreateTranslation(x, Top + y, z));
    }

    private static void Saw(MeshBuilder mesh, int tier)
    {
        // The pale end grain is a thin sheet centred at 0.652, while the plank ends at 0.65. It
        // sticks out by 0.007, which keeps the two faces from flickering through each other.
        mesh.On(0.1f, 0, 0.14f, 0, 8).Paint(0xD9A868).Box(default, new Vector3(1.3f, 0.12f, 0.3f)).Paint(0xE8C088)
            .Box(new Vector3(0.652f, 0, 0), new Vector3(0.01f, 0.1f, 0.28f));
        mesh.On(0.25f, 0, 0.38f, 0, 84, -14).Paint(0xC3CDD2).Extrude(0.03f, 0.02f, (-0.5f, -0.14f), (-0.5f, -0.02f), (0.3f, 0.08f),
            (0.3f, -0.14f));
        // No On here, so the handle shares the tilted placement of the blade. It spans x 0.3 to
        // 0.5 and begins where the blade's outline ends.
        mesh.Paint(0xD9573F).Box(new Vector3(0.4f, -0.02f, 0), new Vector3(0.2f, 0.26f, 0.08f));
        foreach (var (x, z, yaw) in (ReadOnlySpan<(float, float, float)>)[(-0.7f, -0.2f, 0), (-0.6f, 0.15f, 40), (-0.3f, -0.34f, 80)])
            mesh.On(x, z, 0.02f, 0, yaw).Paint(0xF0D0A0).Lathe(5, (0.07f, 0), (0.09f, 0.05f), (0, 0.02f));
    }

    private static void Anvil(MeshBuilder mesh, int tier)
    {
        // Foot, waist and face overlap by 0.01 in height, at 0.15 to 0.16 and 0.32 to 0.33, so no
        // gap shows. The face ends at 0.48, which is where the glowing bar lies.
        mesh.On(0.35f).Paint(Palette.DarkSteel, 1.35f).Box(new Vector3(0, 0.08f, 0), new Vector3(0.44f, 0.16f, 0.34f), 0.7f)
            .Box(new Vector3(0, 0.24f, 0), new Vector3(0.22f, 0.18f, 0.2f))
            .Box(new Vector3(0.02f, 0.4f, 0), new Vector3(0.62f, 0.16f, 0.28f));
        // The horn is a cone turned on its side: a roll of 90 points its axis towards -x, and -90,
        // used elsewhere, towards +x. It keeps the steel paint of the anvil.
        mesh.On(0.08f, 0, 0.4f, 0, 0, 90).Lathe(6, (0.12f, 0), (0.09f, 0.14f), (0, 0.3f));
        mesh.On(0.42f, 0, 0.49f, 0, 20).Paint(0xFF8A2E, glow: 0.8f).Box(new Vector3(0, 0.02f, 0), new Vector3(0.34f, 0.05f, 0.1f));
        // A stove that found a calling; every tier it gets another pipe.
        mesh.On(-0.62f, 0.08f).Paint(tier == 1 ? 0x8A5A48u : tier == 2 ? Palette.Copper : Palette.DarkSteel, 1.1f)
            .Box(new Vector3(0, 0.3f, 0), new Vector3(0.56f, 0.6f, 0.6f), 0.9f)
            .Paint(0xFF8A2E, glow: 0.9f).Box(new Vector3(0, 0.26f, -0.3f), new Vector3(0.34f, 0.24f, 0.03f));
        // Pipes rise from the stove's top at 0.6 and grow by 0.12 from one to the next, so tier 3
        // has tips 0.46, 0.58 and 0.70 above it.
        for (var i = 0; i < tier; i++)
            mesh.On(-0.78f + i * 0.16f, 0.18f, 0.6f).Paint(Palette.Iron, 0.9f).Lathe(6, (0.055f, 0), (0.055f, 0.4f + i * 0.12f),
                (0.08f, 0.42f + i * 0.12f), (0, 0.46f + i * 0.12f));
    }

    private static void SewingMachine(MeshBuilder mesh, int tier)
    {
        var color = tier switch { 1 => 0x3F6F8Cu, 2 => 0x2F7F78u, _ => Palette.DarkSteel };
        mesh.On(0.1f).Paint(Palette.DarkWood).Box(new Vector3(0, 0.05f, 0), new Vector3(0.95f, 0.1f, 0.4f)).Paint(color, 1.1f)
            .Box(new Vector3(0.32f, 0.32f, 0), new Vector3(0.2f, 0.46f, 0.22f))
            .Box(new Vector3(-0.02f, 0.56f, 0), new Vector3(0.86f, 0.18f, 0.24f), 0.9f)
            .Box(new Vector3(-0.34f, 0.4f, 0), new Vector3(0.16f, 0.2f, 0.2f));
        mesh.Paint(Palette.Iron, 1.4f).Box(new Vector3(-0.34f, 0.22f, 0), new Vector3(0.03f, 0.2f, 0.03f))
            .Paint(tier > 2 ? Palette.Thread : Palette.Brass)
            .Box(new Vector3(0, 0.56f, -0.122f), new Vector3(0.5f, 0.05f, 0.01f));
        mesh.On(0.56f, 0, 0.5f, 0, 0, -90).Paint(Palette.Brass).Lathe(9, (0.1f, 0), (0.15f, 0), (0.15f, 0.06f), (0.1f, 0.06f));
        mesh.On(-0.3f, -0.22f, 0.115f, 4).Paint(0xE8619A).Box(default, new Vector3(0.5f, 0.02f, 0.6f));
        // Whole-number division fills rows of three. Tier 1 has three spools in one row; tier 3
        // has five, the last at x -0.69 and z 0.12 in the second row. The index also picks the
        // dye, so Dyes must reach at least index 4 here.
        for (var i = 0; i < 2 + tier; i++)
            mesh.On(-0.85f + i % 3 * 0.16f, 0.3f - i / 3 * 0.18f).Paint(Palette.Dyes[i])
                .Lathe(6, (0, 0), (0.06f, 0), (0.055f, 0.2f), (0, 0.2f));
        if (tier > 1)
            mesh.On(-0.62f, 0.05f, 0.12f, 0, 0, 90).Paint(0xC9B584).Lathe(9, (0, -0.28f), (0.1f, -0.28f), (0.1f, 0.28f), (0, 0.28f));
    }

    private static void Press(MeshBuilder mesh, int tier)
    {
        foreach (var side in Sides.Both)
            mesh.On(side * 0.38f).Paint(Palette.Iron, 0.95f).Box(new Vector3(0, 0.4f, 0), new Vector3(0.12f, 0.8f, 0.3f));
        mesh.On(0).Paint(0xE5A93A).Box(new Vector3(0, 0.82f, 0), new Vector3(0.96f, 0.16f, 0.4f)).Paint(Palette.Iron, 1.3f)
            .Lathe(7, (0.06f, 0.3f), (0.06f, 1.02f), (0, 1.02f))
            .Box(new Vector3(0, 1.03f, 0), new Vector3(0.6f, 0.06f, 0.06f)).Paint(0x3F8FA8)
            .Box(new Vector3(0, 0.34f, 0), new Vector3(0.56f, 0.14f, 0.34f));
        // Still in the placement of the frame above. The sheet ends at 0.18 and the plate over it
        // begins at 0.27, so the press stands open.
        mesh.Paint(0xE8619A).Box(new Vector3(0, 0.13f, 0), new Vector3(0.5f, 0.1f, 0.3f)).Paint(Palette.DarkSteel)
            .Box(new Vector3(0, 0.04f, 0), new Vector3(0.66f, 0.08f, 0.4f));
        for (var i = 0; i < 4; i++)
            mesh.On(0.74f + i % 2 * 0.12f, -0.1f + i / 2 * 0.22f, 0.06f, 0, i * 50).Paint(i % 2 == 0 ? 0x44BFD0u : 0xE8619Au)
                .Box(default, new Vector3(0.09f, 0.1f + i % 2 * 0.01f, 0.26f));
    }

    private static void Flasks(MeshBuilder mesh, int tier)
    {
        // Liquid and glass share the point (0.13, 0.16) times size, so they join without a seam
        // whatever the size. A flask is 0.48 times size high: 0.6 for the middle one.
        foreach (var (x, z, size, color) in (ReadOnlySpan<(float, float, float, uint)>)[(-0.65f, 0.1f, 1, 0x6FD08A),
            (-0.15f, -0.05f, 1.25f, 0xE8A03A), (0.42f, 0.12f, 0.9f, 0xC77BE0)])
            mesh.On(x, z).Paint(color, glow: 0.25f).Lathe(9, (0, 0), (0.16f * size, 0), (0.13f * size, 0.16f * size)).Paint(0xD8ECEC)
                .Lathe(9, (0.13f * size, 0.16f * size), (0.05f * size, 0.32f * size), (0.05f * size, 0.46f * size),
                    (0.07f * size, 0.48f * size));
        // The ends of the tube are written by hand to dip 0.01 and 0.02 into the necks of the
        // first two flasks. Moving or resizing those flasks means moving these points as well.
        mesh.On(0).Paint(0xD8ECEC).Tube(new Vector3(-0.65f, 0.47f, 0.1f), new Vector3(-0.4f, 0.72f, 0.05f), 0.025f, 0.025f, 4)
            .Tube(new Vector3(-0.4f, 0.72f, 0.05f), new Vector3(-0.15f, 0.58f, -0.05f), 0.025f, 0.025f, 4);
        mesh.On(0.8f, 0).Paint(0xF0EADC).Lathe(8, (0, 0), (0.12f, 0), (0.12f, 0.26f), (0.05f, 0.32f)).Paint(Palette.Thread)
            .Lathe(7, (0.05f, 0.32f), (0, 0.46f));
        mesh.On(0.42f, -0.3f, 0.03f, 0, 20).Paint(0x3E8A5A).Box(default, new Vector3(0.3f, 0.05f, 0.2f)).Paint(Palette.Ink)
            .Box(new Vector3(0, 0.03f, 0), new Vector3(0.12f, 0.04f, 0.1f));
    }

    private static void Guns(MeshBuilder mesh, int tier)
    {
        Panel(mesh, tier, 0xC99A66);
        // Rifle and pistol names stop at 3, so tier 4 repeats them and is told apart by the
        // grenade launcher below.
        var own = Math.Min(tier, 3);
        Hang(mesh, $"rifle_{own}", -0.4f, 0.6f, 0.34f, 0.95f, 8);
        Hang(mesh, $"pistol_{own}", 0.42f, 0.56f, 0.34f, 1.05f);
        Hang(mesh, tier switch { 1 => "golf_1", 2 => "knife_2", _ => "axe_3" }, 0.4f, 0.24f, 0.33f, 0.8f);
        if (tier > 3)
            Hang(mesh, "grenade_launcher", -0.4f, 0.18f, -0.05f, 1.1f, 0, 20);
        mesh.On(0.72f, -0.1f).Paint(Palette.DarkSteel, 1.25f).Box(new Vector3(0, 0.1f, 0), new Vector3(0.24f, 0.2f, 0.24f)).Paint(0xD9573F)
            .Box(new Vector3(-0.05f, 0.26f, 0), new Vector3(0.09f, 0.14f, 0.3f))
            .Box(new Vector3(0.09f, 0.26f, 0), new Vector3(0.07f, 0.14f, 0.3f));
        mesh.On(-0.1f, -0.28f, 0.03f, 0, 24).Paint(Palette.Wood, 1.2f).Box(default, new Vector3(0.5f, 0.05f, 0.06f))
            .Paint(Palette.Iron, 1.2f)
            .Box(new Vector3(0.27f, 0.01f, 0), new Vector3(0.1f, 0.07f, 0.2f));
    }

    private static void TailorsDummy(MeshBuilder mesh, int tier)
    {
        mesh.On(-0.5f, 0.05f).Paint(Palette.DarkWood).Lathe(8, (0.18f, 0), (0.15f, 0.04f), (0.03f, 0.06f), (0.03f, 0.25f));
        Hang(mesh, $"jacket_0{tier}", -0.5f, 0.58f, 0.05f, 1.05f, 0, 14);
        Hang(mesh, $"hat_0{tier}", 0.42f, 0.26f, 0.15f, 0.85f, 0, -16);
        mesh.On(0.42f, 0.15f).Paint(0xE8DCC4).Lathe(8, (0, 0), (0.13f, 0), (0.17f, 0.15f), (0, 0.24f));
        // Adding the tier shifts the thread colours: tier 1 uses dyes 1 to 3, tier 3 uses dyes 3
        // to 5. The reels are stacked from foot, thread and cap, which meet at 0.025 and 0.15.
        foreach (var (i, x) in (ReadOnlySpan<(int, float)>)[(0, 0.1f), (1, 0.27f), (2, 0.74f)])
            mesh.On(x, -0.26f).Paint(Palette.Linen).Lathe(7, (0, 0), (0.08f, 0), (0.08f, 0.025f)).Paint(Palette.Dyes[i + tier])
                .Lathe(7, (0.065f, 0.025f), (0.065f, 0.15f))
                .Paint(Palette.Linen).Lathe(7, (0.08f, 0.15f), (0, 0.175f));
    }

    private static void Kettle(MeshBuilder mesh, int tier)
    {
        // The brew is a separate glowing disc at 0.42 to 0.44, just under the rim at 0.47, so the
        // pot looks filled without an inside being modelled.
        mesh.On(-0.45f, 0.05f).Paint(tier == 1 ? Palette.DarkSteel : Palette.Copper, 1.2f).Lathe(9, (0.16f, 0), (0.3f, 0.1f), (0.32f, 0.3f),
            (0.24f, 0.44f), (0.27f, 0.47f), (0.21f, 0.46f))
            .Paint(0x9FD04A, glow: 0.35f).Lathe(9, (0.22f, 0.42f), (0, 0.44f));
        mesh.On(-0.3f, 0.05f, 0.62f, 0, 0, -24).Paint(Palette.Wood).Box(default, new Vector3(0.05f, 0.6f, 0.05f));
        Hang(mesh, tier == 1 ? "garbage_grenade" : "fragmentation_grenade", 0.3f, 0.14f, -0.18f, 1);
        Hang(mesh, "impact_grenade", 0.6f, 0.2f, -0.1f, 1);
        Hang(mesh, tier == 1 ? "molotov_cocktail" : "stun_grenade", 0.42f, 0.2f, 0.26f, 1);
        mesh.On(0.82f, 0.28f).Paint(0xD9573F).Lathe(7, (0, 0), (0.1f, 0), (0.1f, 0.3f), (0, 0.3f)).Paint(Palette.Linen)
            .Lathe(7, (0.103f, 0.1f), (0.103f, 0.2f));
    }

    private static void Cook(MeshBuilder mesh, int tier)
    {
        mesh.On(-0.3f).Paint(Palette.DarkSteel, 1.2f).Box(new Vector3(0, 0.08f, 0), new Vector3(1.1f, 0.16f, 0.72f));
        // The burners come out at x -0.57 and -0.03 and end at 0.18, the height at which the pot
        // and the pan below are set. Those two repeat the positions as plain numbers and have to
        // be moved along with them.
        foreach (var side in Sides.Both)
            mesh.On(-0.3f + side * 0.27f, 0, 0.16f).Paint(0xFF8A2A, glow: 0.8f).Lathe(10, (0, 0), (0.2f, 0), (0.2f, 0.02f), (0, 0.02f));
        mesh.On(-0.57f, 0, 0.18f).Paint(0xD9573F).Lathe(10, (0, 0), (0.22f, 0), (0.24f, 0.3f), (0.2f, 0.3f))
            .Paint(0xF2C14E).Lathe(10, (0.2f, 0.26f), (0, 0.28f));
        mesh.On(-0.5f, 0.03f, 0.5f, 0, 0, -24).Paint(Palette.Wood).Box(default, new Vector3(0.05f, 0.5f, 0.05f));
        mesh.On(-0.03f, 0, 0.18f).Paint(Palette.Iron).Lathe(10, (0, 0), (0.18f, 0), (0.23f, 0.08f), (0.19f, 0.08f), (0.15f, 0.03f), (0, 0.03f))
            .Box(new Vector3(0.3f, 0.07f, -0.12f), new Vector3(0.3f, 0.04f, 0.05f));
        Hang(mesh, "pizza", 0.66f, 0.1f, -0.05f, 1);
    }

    private static void Pharmacy(MeshBuilder mesh, int tier)
    {
        mesh.On(0, 0.3f).Paint(0xF0EADC).Box(new Vector3(0, 0.4f, 0), new Vector3(1.6f, 0.8f, 0.3f)).Paint(0xC9D8D6)
            .Box(new Vector3(0, 0.4f, -0.11f), new Vector3(1.46f, 0.66f, 0.1f))
            .Paint(0xF0EADC).Box(new Vector3(0, 0.4f, -0.13f), new Vector3(1.5f, 0.05f, 0.14f));
        // Two bottles to a column, the even one on the lower shelf and the odd one above. Tier 1
        // fills three columns and tier 2 four, from x -0.62 to 0.10. With eight bottles the last
        // takes dye 0 again, since the remainder by 7 keeps the index within 0 to 6.
        for (var i = 0; i < 4 + tier * 2; i++)
            mesh.On(i / 2 * 0.24f - 0.62f, 0.14f, i % 2 == 0 ? 0.1f : 0.44f).Paint(Palette.Dyes[i % 7])
                .Lathe(6, (0, 0), (0.07f, 0), (0.07f, 0.13f), (0.03f, 0.17f), (0.03f, 0.2f), (0, 0.2f));
        mesh.On(0, 0.15f, 0.86f).Paint(0x3F8FA8).Box(new Vector3(0, 0.06f, 0), new Vector3(0.3f, 0.1f, 0.06f))
            .Box(new Vector3(0, 0.06f, 0), new Vector3(0.1f, 0.3f, 0.06f));
        // The pestle leans in the mortar by a placement of its own. It uses Part with Top written
        // out, because Part counts from the floor where On counts from the board.
        mesh.On(0.62f, -0.22f).Paint(0xE4DED0).Lathe(8, (0.06f, 0), (0.14f, 0.06f), (0.17f, 0.18f), (0.13f, 0.18f), (0, 0.08f))
            .Part(new Vector3(0.68f, Top + 0.24f, -0.22f), 0, 0, -32)
            .Paint(Palette.Wood).Lathe(5, (0, -0.16f), (0.035f, -0.14f), (0.02f, 0.14f), (0, 0.15f));
        if (tier > 1)
            Hang(mesh, "medkit", -0.55f, 0.16f, -0.22f, 0.85f, 0, 18);
    }

    // It takes everything and gives back half, pressed.
    private static void Mangle(MeshBuilder mesh, int tier)
    {
        foreach (var side in Sides.Both)
            mesh.On(side * 0.6f, 0.08f).Paint(0x3F7F78).Box(new Vector3(0, 0.42f, 0), new Vector3(0.14f, 0.84f, 0.5f), 0.8f);
        // Rollers of radius 0.15 at heights 0.3 and 0.6 touch at 0.45. They run from x -0.56 to
        // 0.56 and end inside the side walls, whose inner faces are at 0.53.
        foreach (var (y, color) in (ReadOnlySpan<(float, uint)>)[(0.3f, 0xDCCBA6), (0.6f, 0xDCCBA6)])
            mesh.On(-0.56f, 0.08f, y, 0, 0, -90).Paint(color).Lathe(9, (0.15f, 0), (0.15f, 1.12f));
        mesh.On(0.66f, 0.08f, 0.6f, 0, 0, -90).Paint(Palette.Iron).Lathe(9, (0.2f, 0), (0.27f, 0), (0.27f, 0.06f), (0.2f, 0.06f))
            .Box(new Vector3(0, 0.03f, 0), new Vector3(0.5f, 0.05f, 0.05f))
            .Box(new Vector3(0, 0.03f, 0), new Vector3(0.05f, 0.05f, 0.5f));
        mesh.On(0, 0.36f, 0.76f, 52).Paint(0x9A6BB0).Box(default, new Vector3(0.8f, 0.05f, 0.7f));
        mesh.On(0, -0.22f, 0.2f, 30).Paint(0x9A6BB0, 0.9f).Box(default, new Vector3(0.8f, 0.04f, 0.36f));
        for (var i = 0; i < 3; i++)
            mesh.On(-0.3f + i * 0.3f, -0.36f, 0.06f, 0, i * 17).Paint(i == 1 ? Palette.Iron : Palette.Dyes[i * 2])
                .Box(default, new Vector3(0.17f, 0.12f, 0.13f));
    }

    private static void Coiler(MeshBuilder mesh, int tier)
    {
        mesh.On(-0.6f).Paint(0xB5533F).Box(new Vector3(0, 0.22f, 0), new Vector3(0.36f, 0.44f, 0.44f), 0.9f);
        // The shaft runs from x -0.42 to 0.53, exactly to the near face of the right-hand block.
        mesh.On(-0.42f, 0, 0.28f, 0, 0, -90).Paint(Palette.Iron, 1.2f).Lathe(7, (0.06f, 0), (0.06f, 0.95f), (0, 0.95f));
        // Seven separate rings, 0.09 apart, pass for one wound spring because they lean 6 degrees
        // off the shaft's axis.
        for (var i = 0; i < 7; i++)
            mesh.On(-0.26f + i * 0.09f, 0, 0.28f, 0, 0, -84).Paint(Palette.Iron, 1.45f).Lathe(9, (0.1f, -0.018f), (0.15f, -0.018f),
                (0.15f, 0.018f), (0.1f, 0.018f));
        mesh.On(0.6f).Paint(0xB5533F).Box(new Vector3(0, 0.2f, 0), new Vector3(0.14f, 0.4f, 0.36f));
        Hang(mesh, "spring", 0.3f, 0.14f, -0.3f, 0.8f, 60);
        Hang(mesh, "spring", 0.82f, 0.18f, -0.2f, 0.8f);
    }

    private static void Cogs(MeshBuilder mesh, int tier)
    {
        Panel(mesh, tier, 0x7A94A0);
        // Places and sizes belong together. Rims reach 0.15 times size and teeth 0.21 times size;
        // the first two wheels are 0.55 apart, between the 0.42 of their rims and the 0.59 of
        // their teeth, so they interlock.
        foreach (var (x, y, size) in (ReadOnlySpan<(float, float, float)>)[(-0.45f, 0.46f, 1.7f), (0.08f, 0.62f, 1.1f),
            (0.36f, 0.32f, 1.3f)])
        {
            // The pitch of -90 turns the wheel's axis to the front. Stretching leaves that axis at
            // 1, so large and small wheels are equally thick.
            mesh.On(x, 0.35f, y, -90).Stretch(size, 1, size).Paint(Palette.Brass).Lathe(10, (0.06f, 0), (0.15f, 0), (0.15f, 0.07f),
                (0.06f, 0.07f));
            // Starting again from On for each tooth keeps the turns from adding up. The teeth
            // inherit the brass paint of the wheel.
            for (var i = 0; i < 8; i++)
                mesh.On(x, 0.35f, y, -90).Turn(0, i * 45).Stretch(size, 1, size)
                    .Box(new Vector3(0, 0.035f, 0.17f), new Vector3(0.07f, 0.075f, 0.08f));
        }

        mesh.On(-0.1f, -0.15f).Paint(Palette.DarkSteel, 1.3f).Box(new Vector3(0, 0.06f, 0), new Vector3(0.6f, 0.12f, 0.3f));
        Hang(mesh, "gear", -0.05f, 0.18f, -0.15f, 0.8f);
        Hang(mesh, "gear", 0.72f, 0.08f, -0.2f, 0.8f);
    }

    private static void Soldering(MeshBuilder mesh, int tier)
    {
        // Screen and trace each stand 0.01 before what lies behind them, at -0.21 and -0.22
        // against the case front at -0.2; otherwise the case would hide them.
        mesh.On(-0.35f, 0.2f).Paint(0x55606C).Box(new Vector3(0, 0.34f, 0), new Vector3(0.9f, 0.66f, 0.4f)).Paint(0x7FE0B0, glow: 0.7f)
            .Box(new Vector3(-0.1f, 0.38f, -0.2f), new Vector3(0.52f, 0.4f, 0.02f)).Paint(0x2F7A5A, glow: 0.4f)
            .Box(new Vector3(-0.12f, 0.38f, -0.215f), new Vector3(0.36f, 0.04f, 0.01f));
        foreach (var (y, color) in (ReadOnlySpan<(float, uint)>)[(0.5f, 0xD9573F), (0.36f, 0xE5A93A), (0.22f, 0xF2ECDC)])
            mesh.On(-0.01f, -0.01f, y, -90).Paint(color).Lathe(7, (0.05f, 0), (0.04f, 0.04f), (0, 0.04f));
        Hang(mesh, "chip", 0.45f, 0.08f, -0.15f, 1, -20);
        mesh.On(0.7f, 0.15f).Paint(Palette.DarkSteel).Lathe(7, (0.12f, 0), (0.1f, 0.04f), (0.03f, 0.05f), (0.03f, 0.3f))
            .Tube(new Vector3(0, 0.3f, 0), new Vector3(-0.2f, 0.52f, -0.15f), 0.025f, 0.025f, 4);
        mesh.On(0.48f, -0.02f, 0.5f, 24).Paint(Palette.Brass).Lathe(9, (0.13f, -0.015f), (0.16f, -0.015f), (0.16f, 0.02f), (0.13f, 0.02f))
            .Paint(0xBFE6F0, glow: 0.2f)
            .Lathe(9, (0.13f, 0), (0, 0.03f));
    }

    private static void Vice(MeshBuilder mesh, int tier)
    {
        // The jaws leave a gap from x -0.07 to 0.12, and the shotgun part is hung near its middle
        // at 0.02, turned by 90 degrees to lie along the jaws.
        mesh.On(0).Paint(0x3F6F9A).Box(new Vector3(0, 0.08f, 0), new Vector3(0.5f, 0.16f, 0.5f))
            .Box(new Vector3(-0.15f, 0.3f, 0), new Vector3(0.16f, 0.3f, 0.46f))
            .Box(new Vector3(0.19f, 0.3f, 0), new Vector3(0.14f, 0.3f, 0.46f));
        mesh.On(0.26f, 0, 0.26f, 0, 0, -90).Paint(Palette.Iron, 1.2f).Lathe(6, (0.045f, 0), (0.045f, 0.3f), (0, 0.3f))
            .Box(new Vector3(0, 0.3f, 0), new Vector3(0.05f, 0.05f, 0.4f));
        Hang(mesh, $"shotgun_{tier}_damage", 0.02f, 0.56f, 0, 1.05f, 0, 90);
        for (var i = 0; i < 3; i++)
            mesh.On(-0.75f + i * 0.02f, 0.2f - i * 0.24f, 0.08f).Paint(i switch { 0 => 0xE4573Du, 1 => 0x35A7C8u, _ => 0x6FBF4Au })
                .Lathe(9, (0.07f, -0.05f), (0.13f, -0.03f), (0.13f, 0.03f),
                (0.07f, 0.05f));
        mesh.On(0.75f, -0.15f, 0.05f, 0, 30).Paint(Palette.Iron, 1.3f).Box(default, new Vector3(0.07f, 0.05f, 0.4f))
            .Box(new Vector3(0, 0, 0.22f), new Vector3(0.18f, 0.06f, 0.1f));
    }

    private static void Knitting(MeshBuilder mesh, int tier)
    {
        Hang(mesh, $"jacket_0{tier}_armor", 0.3f, 0.42f, 0.08f, 1.05f, 0, -12);
        foreach (var (x, z, size, color) in (ReadOnlySpan<(float, float, float, uint)>)[(-0.42f, 0.12f, 0.24f, 0x6FBF4A),
            (-0.78f, -0.1f, 0.16f, 0xE5A93A), (-0.55f, -0.27f, 0.13f, 0xE8619A)])
        {
            // The radius doubles as the height of the centre, so a ball of any size rests on the
            // board.
            mesh.On(x, z, size).Paint(color).Ball(size, 9, 6);
            // Turn adds to the current placement, so both strands stay centred on the ball, the
            // second tilted by 70 degrees more. Their radius is 2 percent larger than the ball's
            // to keep them visible.
            mesh.Turn(0, 30, 35).Paint(color, 1.2f).Lathe(9, (size * 1.02f, -0.02f), (size * 1.02f, 0.03f)).Turn(70)
                .Lathe(9, (size * 1.02f, -0.02f), (size * 1.02f, 0.03f));
        }

        mesh.On(-0.42f, 0.12f, 0.45f).Paint(0xE6DCC2).Tube(new Vector3(-0.2f, -0.18f, -0.1f), new Vector3(0.22f, 0.3f, -0.1f),
            0.02f, 0.02f, 4)
            .Tube(new Vector3(0.18f, -0.18f, 0), new Vector3(-0.22f, 0.3f, 0), 0.02f, 0.02f, 4);
    }

    // Two rods, one wheel, and hair that stands on end.
    private static void Static(MeshBuilder mesh, int tier)
    {
        foreach (var side in Sides.Both)
        {
            mesh.On(side * 0.62f, 0.1f).Paint(tier > 2 ? Palette.DarkSteel : Palette.Wood, 1.1f)
                .Lathe(7, (0.12f, 0), (0.1f, 0.05f), (0.05f, 0.08f), (0.05f, 0.55f)).Paint(Palette.Brass, 1.1f)
                .Part(new Vector3(side * 0.62f, Top + 0.66f, 0.1f)).Ball(0.15f, 8, 6);
            // Each piece begins where the last one ended, and both sides finish at the same middle
            // point, forming one arc. It starts at 0.48, right at the surface of the brass balls,
            // which are centred at 0.62 with a radius of 0.15.
            mesh.On(0, 0.1f, 0.66f).Paint(0x9FF0FF, glow: 1).Tube(new Vector3(side * 0.48f, 0, 0), new Vector3(side * 0.3f, 0.1f, 0), 0.02f,
                0.02f)
                .Tube(new Vector3(side * 0.3f, 0.1f, 0), new Vector3(side * 0.18f, -0.04f, 0), 0.02f, 0.02f)
                .Tube(new Vector3(side * 0.18f, -0.04f, 0), default, 0.02f, 0.01f);
        }

        mesh.On(0, 0.1f).Paint(0x7F5FB8).Lathe(9, (0.26f, 0), (0.34f, 0.08f), (0.26f, 0.18f), (0, 0.22f)).Paint(Palette.Brass)
            .Lathe(9, (0.345f, 0.06f), (0.345f, 0.1f));
        var charm = tier switch { 1 => "charm_speed_increase_1", 2 => "charm_health_regeneration_1", _ => "charm_protection_increase_1" };
        Hang(mesh, charm, 0, 0.4f, 0.02f, 0.75f);
        // One small charm per tier, from left to right at x -0.45, -0.03 and 0.39; a fourth would
        // repeat the last kind.
        for (var i = 0; i < tier; i++)
            Hang(mesh, i switch { 0 => "charm_enemy_stun_1", 1 => "charm_view_scale_1", _ => "charm_reflect_1" }, -0.45f + i * 0.42f, 0.12f,
                -0.32f, 0.55f, 0, 10);
    }
}
