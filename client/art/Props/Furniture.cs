/*
 * Models the furniture of homes and clan houses and offers it by building name. Rows of the two
 * tables, together with the clan's own pieces, become dictionary entries whose functions start a
 * fresh mesh, run one shape method on it and wrap the result. Where a piece comes in tiers, the
 * tier is bound into the entry and decides size, colours and which items are shown. Shape methods
 * share no state but the mesh, whose origin and paint carry on from one call to the next, so the
 * order of calls within them matters. Both tables must stand above the dictionary that reads them
 * during static initialisation.
 */
using System.Numerics;
using Game.Art.Items;
using Game.Art.Places;
using Vessel.Maths;
using Vessel.Models;

namespace Game.Art.Props;

/// <summary>What homes and clan houses have besides benches: places for things, and things for show.</summary>
internal static class Furniture
{
    /// <summary>
    /// Sets how many clan_bed names exist, from 1 up to this number. Bunks works out its layout
    /// from the count, so a higher limit needs no new shape, only more height in the room.
    /// </summary>
    private const int MostBunks = 6;

    /// <summary>
    /// The number is how many tiers get a name, counted from 1: four for the vault gives
    /// Building_home_vault_1 to Building_home_vault_4. The shape methods treat their highest tier
    /// as the default case, so a further tier would reuse its colours, and GunRack would also ask
    /// for items such as rifle_4.
    /// </summary>
    private static readonly (string name, int tiers, Action<MeshBuilder, int> build)[] Storage =
    [
        ("chest", 3, Trunk), ("vault", 4, Vault), ("storage_weapon", 3, GunRack), ("storage_armor", 3, ClothesRail),
    ];

    private static readonly (string name, Action<MeshBuilder> build)[] Decor =
    [
        ("sofa", Sofa), ("toilet", Toilet), ("table", Table), ("chair", mesh => mesh.Armchair(default, 0, 0xC95A46)), ("rack", CoatRack),
        ("kitchentable", KitchenTable), ("oven", mesh => mesh.Stove(default, 0)), ("hammock", Hammock), ("closet", Closet),
    ];

    /// <summary>
    /// Names are given here without the Building_ prefix, which Pair adds. They must stay unique,
    /// since a repeated key throws while the class is initialised. The clan chest is simply a home
    /// chest of tier 2 under another name.
    /// </summary>
    public static readonly Dictionary<string, Func<Prop>> Builders = new([
        .. from row in Storage
           from tier in Enumerable.Range(1, row.tiers)
           select Pair($"home_{row.name}_{tier}", mesh => row.build(mesh, tier)),
        .. Decor.Select(row => Pair($"home_decor_{row.name}", row.build)),
        .. Enumerable.Range(1, MostBunks).Select(count => Pair($"clan_bed_{count}", mesh => Bunks(mesh, count), isWide: true)),
        Pair("clan_chest", mesh => Trunk(mesh, 2)), Pair("clan_radio", Radio),
        Pair("clan_cupboard_0", mesh => Cupboard(mesh, isFull: false)), Pair("clan_cupboard_1", mesh => Cupboard(mesh, isFull: true)),
    ]);

    /// <summary>
    /// The prop is made when the function is called, not when the entry is. It goes through Narrow
    /// unless isWide is set, as it is for the beds, which stand side by side.
    /// </summary>
    private static KeyValuePair<string, Func<Prop>> Pair(string name, Action<MeshBuilder> build, bool isWide = false) => new($"Building_{name}", () =>
    {
        var mesh = new MeshBuilder();
        build(mesh);
        var prop = new Prop(mesh.Build());
        return isWide ? prop : prop.Narrow();
    });

    /// <summary>
    /// Here size is a plain factor on the item's own measures, and place is where its middle goes.
    /// Callers therefore choose a height that includes half of the scaled item, and after a change
    /// of size that height needs another look, or the item sinks into what it stands on.
    /// </summary>
    private static void Put(MeshBuilder mesh, string item, Vector3 place, float size, float pitch = 0, float yaw = 0, float roll = 0)
    {
        var model = ItemModels.Build(item);
        var middle = (model.bounds.min + model.bounds.max) / 2;
        mesh.Add(model, Matrix4x4.CreateTranslation(-middle) * Matrix4x4.CreateScale(size)
            * Matrix4x4.CreateFromQuaternion(Projection.Euler(pitch, yaw, roll))
            * Matrix4x4.CreateTranslation(place));
    }

    private static void Trunk(MeshBuilder mesh, int tier)
    {
        var (color, metal) = tier switch { 1 => (0x9A6A3Cu, Palette.Iron), 2 => (0x8A4A3Au, Palette.Brass),
            _ => (Palette.DarkSteel, Palette.Thread) };
        // Tier 1 is 1.32 wide and 0.62 high, tier 3 is 1.76 by 0.82. Bands, lid and lock are all
        // placed from these two numbers.
        var (width, height) = (1.1f + tier * 0.22f, 0.52f + tier * 0.1f);
        mesh.Part(default).Paint(color).Box(new Vector3(0, height / 2, 0), new Vector3(width, height, 0.8f));
        // The lid is a whole barrel laid on its side, with its lower half hidden in the box. The
        // roll of -90 turns the barrel's own x upright, so stretching x by 0.6 flattens the lid
        // from 0.42 to about 0.25 and leaves its depth alone.
        mesh.Part(new Vector3(0, height + 0.02f, 0), 0, 0, -90).Stretch(0.6f, 1, 1).Paint(color, 1.2f)
            .Lathe(10, (0, -width / 2 - 0.02f), (0.42f, -width / 2 - 0.02f), (0.42f, width / 2 + 0.02f), (0, width / 2 + 0.02f));
        for (var i = 0; i <= tier; i++)
        {
            // One band more than the tier, spread evenly from end to end: tier 1 has two, at x =
            // -0.54 and 0.54. The cast keeps the fraction; whole-number division would pile all
            // but the last at the left end. Tier must be at least 1, as it is the divisor.
            var x = (i / (float)tier - 0.5f) * (width - 0.24f);
            mesh.Part(default).Paint(metal).Box(new Vector3(x, height / 2, 0), new Vector3(0.09f, height + 0.01f, 0.84f));
            // Goes on in the metal of the line above. Its radius of 0.44 against the lid's 0.42
            // keeps the band just outside the lid.
            mesh.Part(new Vector3(x, height + 0.02f, 0), 0, 0, -90).Stretch(0.6f, 1, 1).Lathe(10, (0.44f, -0.045f), (0.44f, 0.045f));
        }

        // The front is towards negative z. The keyhole sits a little further out than the lock
        // plate, otherwise the plate would cover it.
        mesh.Part(default).Paint(metal, 1.2f).Box(new Vector3(0, height - 0.06f, -0.42f), new Vector3(0.22f, 0.24f, 0.07f))
            .Paint(Palette.Ink)
            .Box(new Vector3(0, height - 0.08f, -0.46f), new Vector3(0.045f, 0.09f, 0.01f));
    }

    // Grows with what it is trusted with.
    private static void Vault(MeshBuilder mesh, int tier)
    {
        var (width, height) = (0.85f + tier * 0.2f, 0.85f + tier * 0.24f);
        var metal = tier switch { 1 => Palette.Iron, 2 => Palette.Brass, 3 => Palette.Thread, _ => 0x7FE0F0u };
        // Raised by 0.07 to stand on the feet added below, which reach up to 0.08 and so overlap
        // the body slightly. The wheel and its spokes use the same middle height.
        mesh.Part(new Vector3(0, height / 2 + 0.07f, 0)).Paint(tier == 1 ? 0x6A7480u : Palette.DarkSteel, 1.15f)
            .Box(default, new Vector3(width, height, 0.85f))
            .Paint(Palette.DarkSteel, 1.65f).Box(new Vector3(0, 0, -0.43f), new Vector3(width - 0.2f, height - 0.2f, 0.07f));
        // Tipped by -90 so that the lathe's axis points out of the door. The profile returns to
        // its first point, which makes a ring with an open middle instead of a disc.
        mesh.Part(new Vector3(0, height / 2 + 0.07f, -0.47f), -90).Paint(metal).Lathe(11, (0.17f, 0), (0.23f, 0), (0.23f, 0.06f),
            (0.17f, 0.06f), (0.17f, 0))
            .Lathe(7, (0.07f, 0), (0.07f, 0.1f), (0, 0.1f));
        // Three bars at 15, 75 and 135 degrees look like six spokes, since each is 0.46 long and
        // crosses the whole ring of radius 0.23. They keep the wheel's metal.
        for (var i = 0; i < 3; i++)
            mesh.Part(new Vector3(0, height / 2 + 0.07f, -0.5f), 0, 0, i * 60 + 15).Box(default, new Vector3(0.46f, 0.05f, 0.04f));
        // One block for each tier along the right edge of the door, sharing out the height above
        // 0.3. At tier 2 the vault is 1.33 high and they sit at 0.3 and 0.815.
        for (var i = 0; i < tier; i++)
            mesh.Part(new Vector3(width / 2 - 0.05f, 0.3f + i * (height - 0.3f) / tier, -0.43f))
                .Box(default, new Vector3(0.09f, 0.16f, 0.1f));
        foreach (var side in Sides.Both)
            mesh.Part(new Vector3(side * (width / 2 - 0.12f), 0.04f, 0)).Paint(Palette.DarkSteel, 0.8f)
                .Box(default, new Vector3(0.16f, 0.08f, 0.7f));
        Put(mesh, "chachings", new Vector3(0, height + 0.2f, 0.05f), 0.6f + tier * 0.15f);
    }

    private static void GunRack(MeshBuilder mesh, int tier)
    {
        var (wood, metal) = tier switch { 1 => (Palette.Wood, Palette.Iron), 2 => (0x9A6A48u, Palette.Brass),
            _ => (0x5F5048u, Palette.Thread) };
        mesh.Part(default).Paint(wood).Box(new Vector3(0, 0.14f, 0), new Vector3(1.9f, 0.28f, 0.75f))
            .Box(new Vector3(0, 0.95f, 0.32f), new Vector3(1.9f, 1.5f, 0.08f)).Paint(metal)
            .Box(new Vector3(0, 1.14f, 0.22f), new Vector3(1.8f, 0.09f, 0.14f))
            .Box(new Vector3(0, 0.2f, -0.38f), new Vector3(1.92f, 0.07f, 0.04f));
        foreach (var side in Sides.Both)
            mesh.Paint(wood, 0.85f).Box(new Vector3(side * 0.95f, 0.85f, 0.16f), new Vector3(0.1f, 1.69f, 0.5f));
        // A roll of 90 stands the weapons on end, leaning by 8 degrees. The tier is part of the
        // item's name, so each tier on offer needs a rifle and a shotgun of that number.
        Put(mesh, $"rifle_{tier}", new Vector3(-0.62f, 0.86f, 0.1f), 1.15f, 8, 0, 90);
        Put(mesh, $"shotgun_{tier}", new Vector3(-0.2f, 0.82f, 0.1f), 1.15f, 8, 0, 90);
        Put(mesh, "bat_0", new Vector3(0.2f, 0.78f, 0.1f), 1.15f, 8, 0, 90);
        Put(mesh, tier switch { 1 => "golf_1", 2 => "crossbow_2", _ => "axe_3" }, new Vector3(0.6f, 0.82f, 0.08f), 1.05f, 8, 0, 90);
    }

    private static void ClothesRail(MeshBuilder mesh, int tier)
    {
        var (wood, metal) = tier switch { 1 => (Palette.Wood, Palette.Iron), 2 => (0x9A6A48u, Palette.Brass),
            _ => (0x5F5048u, Palette.Thread) };
        foreach (var side in Sides.Both)
            mesh.Part(default).Paint(wood, 0.9f).Box(new Vector3(side * 0.95f, 0.85f, 0.1f), new Vector3(0.1f, 1.7f, 0.1f))
                .Box(new Vector3(side * 0.95f, 0.06f, 0.1f), new Vector3(0.14f, 0.12f, 0.8f));
        mesh.Paint(wood).Box(new Vector3(0, 0.16f, 0.1f), new Vector3(1.9f, 0.1f, 0.66f));
        // The roll of -90 turns the lathe's height into width, so the rail starts at the left post
        // and runs 1.9 to the right one.
        mesh.Part(new Vector3(-0.95f, 1.66f, 0.1f), 0, 0, -90).Paint(metal, 1.1f).Lathe(6, (0.04f, 0), (0.04f, 1.9f));
        for (var i = 0; i < 3; i++)
        {
            var x = i * 0.56f - 0.56f;
            // The best jacket hangs on the left and each next one is a tier lower, but never below
            // 1: tier 3 shows 03, 02, 01, tier 2 shows 02, 01, 01. The boots below follow the same
            // rule.
            Put(mesh, $"jacket_0{Math.Max(1, tier - i)}", new Vector3(x, 1.12f, 0.08f), 1.05f, 0, 24);
            mesh.Part(new Vector3(x, 1.58f, 0.1f)).Paint(Palette.Iron, 1.2f).Box(default, new Vector3(0.03f, 0.16f, 0.03f));
            Put(mesh, $"boots_0{Math.Max(1, tier - i)}", new Vector3(x, 0.34f, -0.02f), 0.8f, 0, 10);
        }
    }

    private static void Sofa(MeshBuilder mesh)
    {
        const uint color = 0x7F6BB0;
        mesh.Part(default).Paint(color, 0.9f).Box(new Vector3(0, 0.3f, 0.02f), new Vector3(1.4f, 0.42f, 0.95f));
        foreach (var side in Sides.Both)
        {
            mesh.Part(new Vector3(side * 0.3f, 0.56f, -0.06f)).Paint(color, 1.15f).Box(default, new Vector3(0.58f, 0.18f, 0.78f), 0.93f);
            mesh.Part(new Vector3(side * 0.3f, 0.88f, 0.36f), 10).Paint(color, 1.05f).Box(default, new Vector3(0.6f, 0.6f, 0.22f), 0.9f);
            // A pitch of 90 lays the armrest along the depth of the sofa. Its profile begins at
            // radius 0, which closes the end that faces the front.
            mesh.Part(new Vector3(side * 0.67f, 0.62f, 0), 90).Paint(color, 0.95f).Lathe(7, (0, -0.48f), (0.13f, -0.48f), (0.13f, 0.48f));
            mesh.Part(new Vector3(side * 0.58f, 0.05f, -0.35f)).Paint(Palette.DarkWood).Box(default, new Vector3(0.1f, 0.1f, 0.1f));
        }

        mesh.Part(new Vector3(-0.34f, 0.78f, 0.1f), -24, 16, 12).Paint(0xE5A93A).Box(default, new Vector3(0.4f, 0.38f, 0.14f), 0.8f);
        // The stripe is 0.005 larger than the folded cloth in width and thickness, so that its
        // faces lie outside the cloth's and do not flicker against them.
        mesh.Part(new Vector3(0.3f, 0.68f, -0.28f), 0, -6).Paint(0xE0D6C2).Box(default, new Vector3(0.46f, 0.05f, 0.5f)).Paint(0xD9573F)
            .Box(new Vector3(0, 0, -0.2f), new Vector3(0.465f, 0.055f, 0.06f));
    }

    private static void Toilet(MeshBuilder mesh)
    {
        // The profile climbs the outside, crosses the rim and comes back down inside to radius
        // 0.2. The water is 0.21 wide at that height, a little more than the bowl, so no gap shows
        // around it.
        mesh.Part(new Vector3(0, 0, -0.05f)).Stretch(1, 1, 1.15f).Paint(0xF0ECE2).Lathe(10, (0.2f, 0), (0.17f, 0.14f), (0.3f, 0.4f),
            (0.33f, 0.46f), (0.22f, 0.47f), (0.2f, 0.4f)).Paint(0x7FC4D8)
            .Lathe(10, (0.21f, 0.4f), (0, 0.38f));
        mesh.Part(new Vector3(0, 0.72f, 0.36f)).Paint(0xF0ECE2).Box(default, new Vector3(0.66f, 0.55f, 0.26f), 1.04f).Paint(Palette.Brass)
            .Box(new Vector3(0, 0.3f, 0), new Vector3(0.12f, 0.06f, 0.1f));
        mesh.Part(new Vector3(0, 0.74f, 0.2f), -80).Stretch(1, 1, 1.15f).Paint(0xC95A46)
            .Lathe(10, (0, 0), (0.33f, 0), (0.3f, 0.04f), (0, 0.05f));
        // Three rolls: a careful household.
        for (var i = 0; i < 3; i++)
            mesh.Part(new Vector3(0.6f, 0.12f + i * 0.19f, 0.2f)).Paint(0xF6F2E6, 1 - i * 0.04f).Lathe(9, (0.05f, -0.09f), (0.13f, -0.09f),
                (0.13f, 0.09f), (0.05f, 0.09f)).Paint(0xB99A6C)
                .Lathe(7, (0.05f, 0.088f), (0, 0.088f));
        mesh.Part(new Vector3(-0.62f, 0, 0.2f)).Paint(0x3F8FA8).Lathe(8, (0, 0), (0.11f, 0), (0.12f, 0.2f), (0, 0.2f)).Paint(Palette.Wood)
            .Lathe(5, (0.025f, 0.2f), (0.025f, 0.62f), (0, 0.64f));
    }

    private static void Table(MeshBuilder mesh)
    {
        mesh.Part(default).Paint(Palette.Wood).Lathe(12, (0, 0.66f), (0.68f, 0.66f), (0.7f, 0.7f), (0.68f, 0.75f), (0, 0.75f))
            .Paint(Palette.DarkWood)
            .Lathe(7, (0.3f, 0), (0.26f, 0.06f), (0.07f, 0.1f), (0.07f, 0.66f));
        // Three squares around one middle, each smaller but thicker than the last. Their tops lie
        // at 0.7625, 0.765 and 0.767, which is what lets the inner ones show as a border and a
        // centre.
        mesh.Part(new Vector3(0, 0.755f, 0), 0, 20).Paint(0xF2ECDC).Box(default, new Vector3(0.8f, 0.015f, 0.8f)).Paint(0x3F8FA8)
            .Box(default, new Vector3(0.6f, 0.02f, 0.6f)).Paint(0xF2ECDC)
            .Box(default, new Vector3(0.52f, 0.024f, 0.52f));
        Put(mesh, "coffee", new Vector3(-0.2f, 0.92f, -0.12f), 0.8f);
        Put(mesh, "cookies", new Vector3(0.2f, 0.87f, 0.1f), 0.8f);
        mesh.Part(new Vector3(0.02f, 0.77f, 0.26f)).Paint(0x4FA890).Lathe(7, (0.06f, 0), (0.09f, 0.1f), (0.04f, 0.24f), (0.06f, 0.26f))
            .Paint(0xE8688E).Lathe(5, (0, 0.26f), (0.13f, 0.36f), (0, 0.42f));
    }

    private static void CoatRack(MeshBuilder mesh)
    {
        mesh.Part(default).Paint(Palette.DarkWood).Lathe(7, (0.32f, 0), (0.3f, 0.06f), (0.05f, 0.1f), (0.045f, 1.8f),
            (0.08f, 1.84f), (0, 1.9f));
        for (var i = 0; i < 4; i++)
            mesh.Part(new Vector3(0, 1.6f, 0), 0, i * 90 + 45).Paint(Palette.Wood).Tube(default, new Vector3(0, 0.1f, 0.26f),
                0.03f, 0.025f, 4);
        Put(mesh, "jacket_01", new Vector3(-0.24f, 1.2f, -0.2f), 0.9f, 0, 20);
        Put(mesh, "hat_03", new Vector3(0.22f, 1.72f, -0.16f), 0.8f, 0, 0, -14);
        mesh.Part(new Vector3(0.25f, 1.2f, -0.24f), 4, 40).Paint(0xE5A93A).Box(default, new Vector3(0.14f, 0.8f, 0.05f)).Paint(0xD9573F)
            .Box(new Vector3(0, -0.3f, 0), new Vector3(0.145f, 0.08f, 0.055f));
        // The second Part moves the origin for the umbrella alone. Its tip is 0.4 below that
        // origin, at about 0.1, so it stands inside the bin instead of going through the floor.
        mesh.Part(new Vector3(0.34f, 0, 0.2f)).Paint(Palette.Iron).Lathe(8, (0.14f, 0), (0.16f, 0.5f), (0.13f, 0.5f))
            .Part(new Vector3(0.36f, 0.5f, 0.2f), 4, 0, -6).Paint(0x3F6F9A)
            .Lathe(6, (0.015f, -0.4f), (0.06f, 0.1f), (0.02f, 0.42f), (0, 0.42f));
    }

    private static void KitchenTable(MeshBuilder mesh)
    {
        mesh.Part(default).Paint(0xE8E0CC).Box(new Vector3(0, 0.42f, 0.02f), new Vector3(2, 0.84f, 0.8f)).Paint(Palette.Wood)
            .Box(new Vector3(0, 0.88f, 0), new Vector3(2.1f, 0.1f, 0.92f));
        for (var i = 0; i < 3; i++)
            mesh.Part(new Vector3(i * 0.64f - 0.64f, 0.42f, -0.4f)).Paint(i == 1 ? 0x9FC4B4u : 0x8AB0A0u)
                .Box(default, new Vector3(0.56f, 0.66f, 0.05f)).Paint(Palette.Brass)
                .Box(new Vector3(0, 0.24f, -0.04f), new Vector3(0.16f, 0.04f, 0.04f));
        // The basin is as thick as its metal plate but 0.006 higher, and only that small step
        // makes it visible.
        mesh.Part(new Vector3(-0.58f, 0.94f, 0.02f)).Paint(Palette.Iron, 1.25f).Box(default, new Vector3(0.62f, 0.02f, 0.54f))
            .Paint(0x8FCBD8).Box(new Vector3(0, 0.006f, 0), new Vector3(0.5f, 0.02f, 0.42f));
        mesh.Part(new Vector3(-0.58f, 0.94f, 0.34f)).Paint(Palette.Iron, 1.4f).Tube(default, new Vector3(0, 0.34f, 0), 0.03f, 0.03f, 5)
            .Tube(new Vector3(0, 0.34f, 0), new Vector3(0, 0.3f, -0.24f), 0.03f, 0.025f, 5);
        mesh.Part(new Vector3(0.22f, 0.95f, 0.05f), 0, 12).Paint(0xDDB47C).Box(default, new Vector3(0.5f, 0.05f, 0.36f));
        Put(mesh, "pizza", new Vector3(0.22f, 1.06f, 0.02f), 0.7f, 60);
        mesh.Part(new Vector3(0.78f, 0.93f, 0.1f)).Paint(0xD9573F).Lathe(9, (0.15f, 0), (0.18f, 0.06f), (0.17f, 0.22f), (0.19f, 0.24f),
            (0, 0.3f)).Paint(Palette.Brass).Lathe(5, (0.03f, 0.29f), (0, 0.36f));
    }

    // A sheet between two very patient posts.
    private static void Hammock(MeshBuilder mesh)
    {
        const int strips = 8;
        // Each post leans outwards by 8 degrees. At a height of 1.2 that brings it to about x =
        // 0.71, next to the end of the sheet at 0.68, so the lean and the curve in OnSheet have to
        // be changed together.
        foreach (var side in Sides.Both)
            mesh.Part(new Vector3(side * 0.54f, 0, 0), 0, 0, side * -8).Paint(Palette.DarkWood)
                .Box(new Vector3(0, 0.7f, 0), new Vector3(0.12f, 1.4f, 0.12f))
                .Box(new Vector3(0, 0.05f, 0), new Vector3(0.14f, 0.1f, 0.9f));
        for (var i = 0; i < strips; i++)
        {
            var (from, to) = (OnSheet(i), OnSheet(i + 1));
            var way = to - from;
            // Each strip is centred between two points of the curve and rolled to the slope
            // between them. The extra 0.02 of length closes the joints where the slope changes.
            // The sine gathers the sheet at the posts: about 0.42 wide at the first strip and 0.75
            // at the middle ones.
            mesh.Part((from + to) / 2, 0, 0, float.RadiansToDegrees(MathF.Atan2(way.Y, way.X))).Paint(i % 2 == 0 ? 0xE5A93Au : 0xF0E8D6u)
                .Box(default, new Vector3(way.Length() + 0.02f, 0.05f, 0.34f + 0.42f * MathF.Sin(MathF.PI * (i + 0.5f) / strips)));
        }

        mesh.Part(new Vector3(-0.38f, 0.7f, 0), 0, 0, -38).Paint(0x3F8FA8).Box(default, new Vector3(0.3f, 0.12f, 0.42f), 0.85f);

        static Vector3 OnSheet(int i)
        {
            // Runs from -1 at the first point to 1 at the last, with i going up to strips itself.
            // Squared, it gives the sag: y is 1.2 at both ends and 0.45 in the middle, where i is
            // 4.
            var x = i * 2f / strips - 1;
            return new Vector3(x * 0.68f, 0.45f + 0.75f * x * x, 0);
        }
    }

    // Two beside each other, then the next floor.
    private static void Bunks(MeshBuilder mesh, int count)
    {
        const float floor = 1.05f;
        // i / 2 is a whole-number division, so beds 0 and 1 share the ground, 2 and 3 the next
        // level. A single bed stands in the middle; with 3 or 5 the last one is alone on the left.
        for (var i = 0; i < count; i++)
            mesh.Bed(new Vector3(count == 1 ? 0 : i % 2 * 1.44f - 0.72f, i / 2 * floor, 0), 0, Palette.Dyes[i % Palette.Dyes.Length]);

        // Posts reach 0.5 above the base of the top level: 1.55 for three or four beds, 2.6 for
        // five or six.
        var height = (count - 1) / 2 * floor + 0.5f;
        mesh.Place(default).Paint(Palette.DarkWood);
        // One or two beds stand on the floor and need no posts. Otherwise there are three pairs,
        // the middle one at x = 0 shared by both stacks. The cast gives the choice a type, which
        // the empty brackets alone could not.
        foreach (var x in count > 2 ? (float[])[-1.4f, 0, 1.4f] : [])
        {
            foreach (var z in Sides.Both)
                mesh.Box(new Vector3(x, height / 2, z * 1.11f), new Vector3(0.1f, height, 0.1f));
        }
    }

    // On a stool, since the table is always full.
    private static void Radio(MeshBuilder mesh)
    {
        mesh.Part(default).Paint(Palette.Wood).Box(new Vector3(0, 0.5f, 0), new Vector3(1.1f, 0.08f, 0.6f));
        foreach (var x in Sides.Both)
        {
            foreach (var z in Sides.Both)
                mesh.Box(new Vector3(x * 0.45f, 0.24f, z * 0.22f), new Vector3(0.08f, 0.48f, 0.08f));
        }

        // The rest is placed from the middle of the case, so the radio can be moved as a whole by
        // this one vector. Dial and knobs have negative z to stand out of the front.
        mesh.Part(new Vector3(0, 0.83f, 0)).Paint(0xA8503C).Box(default, new Vector3(0.9f, 0.56f, 0.36f), 0.95f).Paint(0xF0E0B8)
            .Box(new Vector3(-0.17f, -0.02f, -0.18f), new Vector3(0.42f, 0.4f, 0.03f)).Paint(0xFFC860, glow: 0.7f)
            .Box(new Vector3(0.26f, 0.1f, -0.18f), new Vector3(0.24f, 0.1f, 0.03f)).Paint(Palette.Brass)
            .Box(new Vector3(0.2f, -0.12f, -0.2f), new Vector3(0.09f, 0.09f, 0.06f))
            .Box(new Vector3(0.34f, -0.12f, -0.2f), new Vector3(0.09f, 0.09f, 0.06f))
            .Tube(new Vector3(0.36f, 0.28f, 0.08f), new Vector3(0.62f, 0.95f, 0.12f), 0.015f, 0.01f, 4);
    }

    private static void Cupboard(MeshBuilder mesh, bool isFull)
    {
        var wood = isFull ? 0xA9764Au : 0x8A7358u;
        mesh.Part(default).Paint(wood).Box(new Vector3(0, 0.95f, 0.28f), new Vector3(1.5f, 1.9f, 0.06f));
        foreach (var side in Sides.Both)
            mesh.Box(new Vector3(side * 0.73f, 0.95f, 0), new Vector3(0.07f, 1.9f, 0.62f));
        for (var board = 0; board < 4; board++)
            mesh.Box(new Vector3(0, 0.1f + board * 0.59f, 0), new Vector3(1.5f, 0.07f, 0.62f));
        // An empty cupboard ends here, with neither books nor doors.
        if (!isFull)
            return;

        // Each story is a book of its own size.
        for (var i = 0; i < 27; i++)
        {
            // Nine books on each of the three lower boards. The remainder mixes the heights
            // without chance: 0.30, 0.36, 0.42, 0.33, 0.39, then over again. Even the tallest fits
            // the 0.52 between two boards.
            var (height, x) = (0.3f + i * 7 % 5 * 0.03f, -0.6f + i % 9 * 0.14f);
            // The last book of each row leans by 14 degrees towards its neighbours. They start at
            // 0.14, just over the top of the lowest board at 0.135.
            mesh.Part(new Vector3(x, 0.14f + i / 9 * 0.59f, -0.02f), 0, 0, i % 9 == 8 ? 14 : 0).Paint(Palette.Dyes[i * 5 % Palette.Dyes.Length])
                .Box(new Vector3(0, height / 2, 0), new Vector3(0.11f, height, 0.36f + i % 2 * 0.01f));
        }

        // Its doors stand open for good, folded back out of everybody's way.
        foreach (var side in Sides.Both)
            mesh.Part(new Vector3(side * 0.79f, 0.95f, -0.06f), 0, side * 85).Paint(0xC08A58).Box(default, new Vector3(0.6f, 1.78f, 0.04f));
    }

    private static void Closet(MeshBuilder mesh)
    {
        mesh.Part(default).Paint(0xA9764A).Box(new Vector3(0, 0.95f, 0.05f), new Vector3(1.7f, 1.9f, 0.75f)).Paint(0x7A5232)
            .Box(new Vector3(0, 1.93f, 0.03f), new Vector3(1.82f, 0.12f, 0.88f))
            .Box(new Vector3(0, 0.06f, 0.03f), new Vector3(1.78f, 0.12f, 0.84f));
        // The doors leave a gap of 0.08 in the middle, where the sleeve comes out. Handles are
        // offset against the side, which puts both next to that gap.
        foreach (var side in Sides.Both)
            mesh.Part(new Vector3(side * 0.41f, 0.98f, -0.34f)).Paint(0xC08A58).Box(default, new Vector3(0.74f, 1.62f, 0.06f))
                .Paint(0xA9764A).Box(new Vector3(0, 0.36f, -0.03f), new Vector3(0.52f, 0.6f, 0.03f))
                .Box(new Vector3(0, -0.36f, -0.03f), new Vector3(0.52f, 0.6f, 0.03f)).Paint(Palette.Brass)
                .Box(new Vector3(side * -0.3f, 0, -0.05f), new Vector3(0.05f, 0.16f, 0.05f));
        // There is always a sleeve.
        mesh.Part(new Vector3(0.02f, 0.62f, -0.39f), 0, 0, 5).Paint(0xE8619A).Box(default, new Vector3(0.09f, 0.36f, 0.05f));
        // The fixed seed gives the towels the same random numbers each time the closet is built.
        mesh.Towels(new Vector3(0.35f, 1.99f, 0.05f), 12, 3, new Vector3(0.6f, 0.11f, 0.45f), new Random(3));
        mesh.Place(default);
    }
}
