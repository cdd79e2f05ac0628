/*
 * Turns an entity's ident into a function that models its prop. The table of shops feeds one
 * shared counter shape, while the few other idents have a shape of their own. Looking an ident up
 * builds nothing: the mesh is made when the returned function is called, and made anew on each
 * call. The shape methods only add to the mesh they are handed, and the wrapper around them
 * creates it and closes it into a Prop. The shop table has to stay above the dictionary, because
 * static fields are filled in the order they are written.
 */
using System.Numerics;
using Game.Art.Items;
using Game.Art.Places;
using Vessel.Maths;
using Vessel.Models;

namespace Game.Art.Props;

/// <summary>Where Pegtown trades, by the ident of the entity: a counter shows what is sold behind it.</summary>
internal static class Counters
{
    /// <summary>
    /// Three goods to a shop: Counter spaces them from the left for exactly that number, so a
    /// fourth would stand at x = 1.04, past the edge of the 1.7 wide top.
    /// </summary>
    private static readonly (string ident, uint cloth, string[] goods)[] Shops =
    [
        ("shop_weapon", 0x4C7FB8, ["rifle_1", "pistol_2", "bat_0"]), ("shop_clothes", 0xD9573F, ["jacket_02", "hat_01", "boots_01"]),
        ("shop_resource", 0x8F6A48, ["wood", "soap", "iron_plate"]), ("shop_perk", 0x7F6BB0, ["book_50", "book_5", "book_50"]),
        ("shop_heal", 0x6E9E58, ["medkit", "bandages_clean", "painkiller"]), ("shop_food", 0xE5A93A, ["pizza", "coffee", "cookies"]),
        ("antique", 0x9A6A78, ["antique_globe", "antique_iron", "antique_thimble"]),
    ];

    /// <summary>
    /// An ident that appears twice makes the constructor throw while the class is being
    /// initialised, which takes down every other prop here too.
    /// </summary>
    public static readonly Dictionary<string, Func<Prop>> Builders = new([
        .. Shops.Select(shop => Pair(shop.ident, mesh => Counter(mesh, shop.cloth, shop.goods))),
        Pair("Atm", mesh => mesh.Atm(default, 0)), Pair("monolith", Buttons), Pair("trade_point", Weighing),
        Pair("barbershop", BarbersChair),
    ]);

    private static KeyValuePair<string, Func<Prop>> Pair(string name, Action<MeshBuilder> build) => new(name, () =>
    {
        var mesh = new MeshBuilder();
        build(mesh);
        return new Prop(mesh.Build());
    });

    /// <summary>
    /// Scales the item so that the larger of its width and height becomes size; depth is not looked
    /// at. Place is where its underside rests, not its middle. An upright item 1 wide and 0.8 high
    /// at size 0.5 ends up 0.4 high and is lifted by 0.2.
    /// </summary>
    private static void Put(MeshBuilder mesh, string item, Vector3 place, float size, float yaw = 0)
    {
        var model = ItemModels.Build(item);
        var extent = model.bounds.max - model.bounds.min;
        // Anything much wider than high is tipped by 70 degrees to lie down, so half its height no
        // longer tells how far to lift it, and a fixed 0.06 is used.
        var isLong = extent.X > 1.7f * extent.Y;
        mesh.Add(model, Matrix4x4.CreateTranslation(-(model.bounds.min + model.bounds.max) / 2)
            * Matrix4x4.CreateScale(size / MathF.Max(extent.X, extent.Y))
            * Matrix4x4.CreateFromQuaternion(Projection.Euler(isLong ? 70 : 0, yaw)) * Matrix4x4.CreateTranslation(place + new Vector3(0,
                isLong ? 0.06f : extent.Y / MathF.Max(extent.X, extent.Y) * size / 2, 0)));
    }

    private static void Counter(MeshBuilder mesh, uint cloth, string[] goods)
    {
        mesh.Part(default).Paint(Palette.DarkWood).Box(new Vector3(0, 0.42f, 0), new Vector3(1.5f, 0.84f, 0.6f)).Paint(Palette.Wood)
            .Box(new Vector3(0, 0.88f, 0), new Vector3(1.7f, 0.09f, 0.78f));
        // Five strips, each as wide as the step between them, so the cloth hangs without gaps from
        // x = -0.8 to 0.8. Even strips take the shop's colour, which therefore has both ends.
        for (var i = 0; i < 5; i++)
            mesh.Part(new Vector3(i * 0.32f - 0.64f, 0.62f, -0.33f), -6).Paint(i % 2 == 0 ? cloth : 0xF2EBDDu)
                .Box(default, new Vector3(0.32f, 0.46f, 0.04f));
        for (var i = 0; i < goods.Length; i++)
            Put(mesh, goods[i], new Vector3(i * 0.52f - 0.52f, 0.93f, i % 2 * 0.1f - 0.05f), 0.5f, i * 14 - 14);
    }

    // The post in front of the blank screen. It has one button, and everybody has pressed it.
    private static void Buttons(MeshBuilder mesh)
    {
        mesh.Part(default).Paint(Palette.Stone, 1.1f).Lathe(8, (0.4f, 0), (0.38f, 0.14f), (0, 0.14f)).Paint(Palette.DarkSteel, 1.2f)
            .Lathe(7, (0.13f, 0.14f), (0.1f, 0.9f));
        mesh.Part(new Vector3(0, 0.95f, 0), -34).Paint(Palette.DarkSteel, 1.5f).Box(default, new Vector3(0.5f, 0.1f, 0.42f))
            .Paint(0xE4573D, glow: 0.3f)
            .Lathe(9, (0.13f, 0.05f), (0.12f, 0.12f), (0, 0.13f));
    }

    private static void Weighing(MeshBuilder mesh)
    {
        mesh.Part(default).Paint(Palette.Wood).Lathe(9, (0.34f, 0), (0.4f, 0.3f), (0.34f, 0.62f), (0, 0.62f)).Paint(Palette.Brass)
            .Lathe(7, (0.12f, 0.62f), (0.03f, 0.7f), (0.03f, 1.35f), (0, 1.38f));
        mesh.Part(new Vector3(0, 1.3f, 0), 0, 0, 8).Box(default, new Vector3(0.96f, 0.05f, 0.05f));
        foreach (var side in Sides.Both)
        {
            // The beam is rolled by 8 degrees, so the pans must differ in height to hang from its
            // ends. For side = 1, y is 0.93 and the strings meet at 1.35, close to the raised end
            // of the beam.
            var y = 0.86f + side * 0.07f;
            mesh.Part(new Vector3(side * 0.46f, y, 0)).Paint(Palette.Brass, 0.95f).Lathe(9, (0.1f, 0), (0.2f, 0.05f), (0.16f, 0.05f),
                (0, 0.02f)).Paint(Palette.DarkSteel)
                .Tube(new Vector3(-0.16f, 0.05f, 0), new Vector3(0, 0.42f, 0), 0.01f, 0.01f)
                .Tube(new Vector3(0.16f, 0.05f, 0), new Vector3(0, 0.42f, 0), 0.01f, 0.01f);
            Put(mesh, side < 0 ? "chachings" : "soap", new Vector3(side * 0.46f, y + 0.03f, 0), 0.26f);
        }
    }

    private static void BarbersChair(MeshBuilder mesh)
    {
        mesh.Part(default).Paint(Palette.Iron, 1.2f).Lathe(9, (0.32f, 0), (0.3f, 0.05f), (0.07f, 0.08f), (0.07f, 0.42f)).Paint(0xC4455A)
            .Box(new Vector3(0, 0.5f, 0), new Vector3(0.66f, 0.18f, 0.62f));
        mesh.Part(new Vector3(0, 0.92f, 0.3f), 10).Paint(0xC4455A, 1.1f).Box(default, new Vector3(0.62f, 0.74f, 0.14f), 0.9f)
            .Paint(0xF2ECDC).Box(new Vector3(0, 0.44f, 0), new Vector3(0.3f, 0.16f, 0.16f));
        foreach (var side in Sides.Both)
            mesh.Part(new Vector3(side * 0.36f, 0.74f, 0)).Paint(Palette.Iron, 1.25f).Box(default, new Vector3(0.09f, 0.06f, 0.5f))
                .Box(new Vector3(0, -0.1f, 0.1f), new Vector3(0.05f, 0.2f, 0.05f));
        // A pole in three colours, as everywhere.
        for (var i = 0; i < 6; i++)
            mesh.Part(new Vector3(0.72f, 0.5f + i * 0.15f, 0.2f)).Paint((i % 3) switch { 0 => 0xD9573F, 1 => 0xF2ECDC, _ => 0x3F6FA8u })
                .Lathe(8, (0.09f, 0), (0.09f, 0.15f));
        // Foot and cap fit the striped rings between them: six rings of 0.15 starting at 0.5 end
        // at 1.4, where the cap begins. Change the number of rings and the cap has to move.
        mesh.Part(new Vector3(0.72f, 0, 0.2f)).Paint(Palette.Brass).Lathe(8, (0.16f, 0), (0.12f, 0.06f), (0.04f, 0.08f), (0.04f, 0.5f))
            .Lathe(8, (0.11f, 1.4f), (0.1f, 1.46f), (0, 1.54f));
    }
}
