/*
 * Lays out a farm with two crossing paths, two cottages, washing lines, a yard and plants. Build
 * runs the steps in order on one seeded builder and returns the finished Place; BuildFight takes
 * that result and adds the figures of a fight, which AddFight can also do for a Place built
 * elsewhere. Ground and Cottages are shared tables: the paths decide both what is drawn and where
 * plants may grow. Positions go through Seen, so the numbers in the layout are not plain world
 * coordinates.
 */
using System.Numerics;
using Game.Art.Motion;
using Game.Art.Vavs;
using Vessel.Animation;
using Vessel.Maths;
using Vessel.Models;
using static Game.Art.GameView;

namespace Game.Art.Places;

/// <summary>The first farm: cottages, washing on the lines, and somebody who wants your bag.</summary>
public static class ClotheslineFarm
{
    /// <summary>
    /// Both lists hold the point (-0.4, -0.6), which is where the paths cross. Move it in both, or
    /// they cross somewhere else.
    /// </summary>
    private static readonly Terrain Ground = new(Palette.D1, 1.05f,
        [Seen(-4, -12), Seen(-2.4f, -5), Seen(-0.4f, -0.6f), Seen(1, 3.2f), Seen(0.6f, 8), Seen(2, 16)],
        [Seen(-16, 1.2f), Seen(-9, 2.2f), Seen(-4.5f, 0.9f), Seen(-0.4f, -0.6f), Seen(5, -1), Seen(10, 0.4f), Seen(16, 0)]);

    /// <summary>
    /// Glow, walls and blocked ground are all made from this table, so a cottage is moved or added
    /// here alone.
    /// </summary>
    private static readonly (CottageStyle style, Vector3 place)[] Cottages =
    [
        (new CottageStyle(5, 4, 0xE8D8B6, 0xC2553A, 0x3F7F8C, 0.55f), Seen(-8, 6.6f)),
        (new CottageStyle(4.6f, 4, 0xD6DAD2, 0x5E7FA0, 0xC9803A, -0.45f), Seen(9.4f, 7.4f)),
    ];

    public static Place Build()
    {
        var place = new PlaceBuilder(seed: 5);
        foreach (var (style, at) in Cottages)
            place.Glow(at, style.width, new Vector3(-0.6f, -0.5f, -0.4f));
        Ground.Build(place.flat);
        // Cottages come before the plants, since they block the ground that the plants then ask
        // about. All steps draw from one generator, so a change of order also changes the look of
        // the later ones.
        PlaceCottages(place);
        PlaceLaundry(place);
        PlaceYard(place);
        PlacePlants(place);
        return place.Finish();
    }

    public static Place BuildFight()
    {
        var place = Build();
        AddFight(place);
        return place;
    }

    /// <summary>The fight in the picture.</summary>
    public static void AddFight(Place place)
    {
        // The hero faces (1.5, -1.5), the spot of the small one that plays Clips.Hit. Change both
        // together, or the blow goes past the one who is struck. The others turn to the hero by
        // themselves through AddFelted.
        var hero = Seen(-1.9f, -0.3f);
        place.Add(VavModel.Build(VavLook.Of(Sex.Female, 0, 3, 0, 3), new VavDress(1, 1, 1, 0), "pistol_1", "bag_1"), hero,
            YawTo(hero, Seen(1.5f, -1.5f)), Blows.Of(WeaponStyle.Pistol, 0), 0.04f);
        AddFelted(place, FeltedKind.Small, null, Seen(1.5f, -1.5f), hero, Clips.Hit, 0.1f);
        AddFelted(place, FeltedKind.Small, "bat_0", Seen(0.9f, 2.4f), hero, Clips.Run, 0.1f);
        AddFelted(place, FeltedKind.Middle, "golf_1", Seen(3.7f, 0.1f), hero, Clips.Run, 0.3f);
        AddFelted(place, FeltedKind.Big, null, Seen(5.6f, 2), hero, Clips.Walk, 0.2f);
    }

    /// <summary>
    /// Looks at the paths only; a spot under a cottage still counts as meadow. PlacePlants adds the
    /// test for blocked ground.
    /// </summary>
    public static bool IsMeadow(Vector3 place) => Ground.PathAt(place) < 0.05f;

    private static void AddFelted(Place place, FeltedKind kind, string? weapon, Vector3 at, Vector3 enemy, Clip clip, float seconds) =>
        place.Add(FeltedModel.Build(kind, Palette.D1.accent, weapon), at, YawTo(at, enemy), clip, seconds);

    private static void PlaceCottages(PlaceBuilder place)
    {
        foreach (var (style, at) in Cottages)
        {
            place.mesh.Add(style, at, 0, place.random);
            // Nothing is drawn by this. It reserves the footprint that place.IsFree checks in
            // PlacePlants.
            place.Block(at, style.width, style.depth);
        }
    }

    private static void PlaceLaundry(PlaceBuilder place)
    {
        var (mesh, random) = (place.mesh, place.random);
        mesh.ClothesLine(Seen(-4.6f, 4.6f), Seen(-0.5f, 5), random);
        mesh.ClothesLine(Seen(-4, 7.6f), Seen(0, 7.9f), random);
        mesh.ClothesLine(Seen(2.4f, 5), Seen(7, 4.4f), random);
        mesh.ClothesLine(Seen(2.9f, 8), Seen(6.2f, 7.8f), random);
        mesh.ClothesLine(Seen(-11, -1.9f), Seen(-6, -1.5f), random);
        mesh.ClothesLine(Seen(4.4f, -5), Seen(9.2f, -4.6f), random);
        mesh.Hamper(Seen(-1.1f, 3.7f), 0);
        mesh.Hamper(Seen(7.6f, 3.1f), 40);
        mesh.Hamper(Seen(-5.5f, -2.8f), 20);
        mesh.WashTub(Seen(-3.3f, 3.1f), 0x6FB4C8, random);
        mesh.SockScarecrow(Seen(8.9f, -1.2f), 200);
    }

    private static void PlaceYard(PlaceBuilder place)
    {
        var (mesh, random) = (place.mesh, place.random);
        mesh.Well(Seen(-8.9f, 1.9f), 0x5E7FA0, random);
        mesh.LootChest(Seen(7.7f, 1), 0, 0xB5533F);
        mesh.Crate(Seen(3.3f, 3.3f), 14);
        mesh.Crate(Seen(4.2f, 3.1f), -22);
        mesh.Barrel(Seen(-3.9f, -4.4f), 0x3F8FA8);
        mesh.Sack(Seen(5, 3.5f), 0xD8C49A, random);
        mesh.Sack(Seen(5.5f, 3.1f), 0xC9B48C, random);
        mesh.Crate(Seen(-4.8f, -4.8f), 30);
        mesh.HayBale(Seen(1.4f, -4.3f), 25);
        mesh.HayBale(Seen(2.6f, -5), 80);
        mesh.Lamp(Seen(-2.9f, 1.2f), 20);
        // The offset is added after Seen, so the second bed lies 1.1 along the world's own z. The
        // colours carry a u because a choice between two int literals would be an int, which
        // doesn't turn into a uint by itself.
        for (var row = 0; row < 2; row++)
            mesh.VegetableBed(Seen(9.8f, -2.6f) + new Vector3(0, 0, row * -1.1f), 0, 3.4f, row == 0 ? 0xE5812Eu : 0xC95A6Au, random);
        mesh.Fence(Seen(-11.4f, -3.6f), Seen(-7, -5.6f), random);
        mesh.Fence(Seen(10.4f, 1.9f), Seen(12.4f, 4.4f), random);
    }

    private static void PlacePlants(PlaceBuilder place)
    {
        var random = place.random;
        foreach (var (at, leaf, size) in (ReadOnlySpan<(Vector3, uint, float)>)
            [
                (Seen(-12.2f, 1.2f), 0x8FA83E, 1), (Seen(3.4f, 11.5f), 0xD9A23A, 1.2f), (Seen(12.6f, -1), 0x7F9E45, 1),
                (Seen(-2.4f, 11.5f), 0x7F9E45, 1.1f), (Seen(-12.8f, -4.6f), 0xD9A23A, 0.9f), (Seen(13.4f, 6), 0x8FA83E, 1.2f),
                    (Seen(-13.6f, 6.5f), 0x7F9E45, 1.2f),
            ])
            place.mesh.Tree(at, size, leaf, random);

        // Only scattered plants pass this test; the trees above stand where the list puts them.
        bool IsFree(Vector3 at) => IsMeadow(at) && place.IsFree(at, 0.7f);
        place.Scatter(12, 11, IsFree, at => place.mesh.Bush(at, random.Between(0.7f, 1.1f), 0x6E9440, random));
        place.Scatter(26, 11, IsFree, at => place.flat.Flowers(at, random));
        place.Scatter(420, 12, IsFree, at => place.flat.Grass(at, Palette.SeenAs(Palette.D1.ground), random));
    }
}
