/*
 * Builds the dye works as a finished Place with ground, canal, buildings, cloth, puddles, grass
 * and a posed fight. Build fills one PlaceBuilder, solid things going to its mesh and stains and
 * grass to its flat layer, then closes it with Finish and hands the result to AddCast. The steps
 * that vary draw from the builder's seeded random, so adding or moving a draw changes what the
 * later ones get. Ground and Puddles are read twice, once to lay them down and once by IsDry to
 * keep the grass off them.
 */
using System.Numerics;
using Game.Art.Motion;
using Game.Art.Vavs;
using Vessel.Animation;
using Vessel.Models;
using static Game.Art.GameView;

namespace Game.Art.Places;

/// <summary>Gaudy and damp: whatever falls in comes out teal.</summary>
public static class DyeWorks
{
    private const uint Teal = 0x2FA7A0;
    private const uint Pink = 0xC4527F;
    private const uint Saffron = 0xD99A35;
    private const uint Violet = 0x7560A8;

    private static readonly Terrain Ground = new(Palette.D2, 1.25f,
        [Seen(-15, -3.5f), Seen(-6, -2.2f), Seen(0, -1), Seen(5, 0.4f), Seen(15, 1.4f)], [Seen(0, -1), Seen(-0.6f, 4), Seen(-1.6f, 14)]);

    /// <summary>
    /// The number is an index into the dyes listed in Build: 0 is Teal, 1 Pink, 2 Saffron, 3
    /// Violet. A higher number throws there until that list grows, and reordering the list
    /// recolours the puddles.
    /// </summary>
    private static readonly (int dye, Vector3 place)[] Puddles =
    [
        (1, Seen(-3.6f, 1.3f)), (2, Seen(-0.6f, 2.4f)), (0, Seen(-5, -4.6f)), (3, Seen(-7.2f, 1.9f)),
        (0, Seen(6, 3)), (1, Seen(7.4f, -1.7f)), (2, Seen(1.1f, -2.8f)), (3, Seen(10.4f, -0.6f)),
    ];

    public static Place Build()
    {
        var place = new PlaceBuilder(seed: 8);
        Ground.Build(place.flat);
        place.Canal(Seen(4.6f, 16), Seen(3, -12), 2.1f, Teal);
        PlaceWorks(place.mesh, place.random);
        PlaceCloth(place.mesh, place.random);
        PlaceYard(place.mesh);

        ReadOnlySpan<uint> dyes = [Teal, Pink, Saffron, Violet];
        foreach (var (dye, at) in Puddles)
            place.flat.Puddle(at, place.random.Between(0.55f, 1.05f), dyes[dye], place.random);
        place.Scatter(160, 12, IsDry, at => place.flat.Grass(at, Palette.SeenAs(Palette.D2.ground), place.random));

        var finished = place.Finish(light =>
        {
            light.sunColor = new Vector3(1.5f, 1.38f, 1.16f);
            light.skyColor = new Vector3(0.44f, 0.56f, 0.66f);
            light.fogColor = new Vector3(0.46f, 0.58f, 0.6f);
        });
        // Figures go into the Place that Finish returns, not into the builder, so this has to come
        // after it.
        AddCast(finished);
        return finished;
    }

    private static void PlaceWorks(MeshBuilder mesh, Random random)
    {
        var up = Vector3.UnitY;
        mesh.Hall(Seen(-6.8f, 9), 0, new Vector3(8, 3.6f, 4), 0xA8583F, 0x3F8F8C, random);
        mesh.Pipe(0x3F7F78, 0.16f, Seen(-3.4f, 8.2f) + up * 2.6f, Seen(-1, 7.2f) + up * 2.6f, Seen(-1, 7.2f) + up * 1.7f,
            Seen(-2, 5.4f) + up * 1.7f);
        mesh.Vat(Seen(-5.4f, 2.9f), 1.1f, Pink);
        mesh.Vat(Seen(-2.5f, 4.6f), 0.95f, Saffron);
        mesh.Vat(Seen(-8.6f, 4.2f), 1, Violet);
        mesh.Vat(Seen(8.2f, 4.6f), 1.15f, Teal);
        mesh.Mangle(Seen(7.2f, 1), 20, Saffron);
        mesh.IroningBoard(Seen(3.7f, 0.2f), 132, 4.2f, 0xE8DCC0);
    }

    private static void PlaceCloth(MeshBuilder mesh, Random random)
    {
        mesh.ClothesLine(Seen(5.8f, 7.2f), Seen(10.4f, 7.6f), random, height: 2.6f);
        mesh.ClothesLine(Seen(-11.2f, -1.2f), Seen(-7, -0.6f), random, height: 2.4f);
        mesh.ClothesLine(Seen(6.6f, -5.4f), Seen(11, -4.8f), random, height: 2.4f);
        mesh.DryingFrame(Seen(-0.4f, -5), 40, Pink);
        mesh.DryingFrame(Seen(-9.6f, 1.9f), 30, Teal);
        mesh.DryingFrame(Seen(6, -2.7f), 50, Violet);
    }

    private static void PlaceYard(MeshBuilder mesh)
    {
        mesh.LootChest(Seen(-8.2f, -3.9f), 0, 0x2F7F8C);
        mesh.Barrel(Seen(-3.3f, -4.2f), Pink);
        mesh.Barrel(Seen(-2.4f, -4.5f), Teal);
        mesh.Barrel(Seen(0.9f, 5.3f), Violet);
        mesh.Crate(Seen(1.3f, 3.9f), 25);
        mesh.Lamp(Seen(1.5f, 1.7f), 20);
        mesh.Hamper(Seen(9.9f, 2.2f), 0);
    }

    private static bool IsDry(Vector3 at)
    {
        var toTheRight = (at.X - at.Z) / MathF.Sqrt(2);
        // 3.8 is halfway between 4.6 and 3, the sideways positions of the canal's two ends, so
        // whoever moves the canal in Build must move this too. A spot at X 3, Z 0 gives 2.12, only
        // 1.68 away, and gets no grass; X 1, Z 0 gives 0.71 and passes.
        var isInCanal = MathF.Abs(toTheRight - 3.8f) < 2;
        // The 1.6 is wider than the largest puddle size Build draws, 1.05, so a bare rim stays
        // around the puddles.
        return !isInCanal && Ground.PathAt(at) < 0.05f && !Array.Exists(Puddles, puddle => Vector3.Distance(puddle.place, at) < 1.6f);
    }

    private static void AddCast(Place place)
    {
        // The hero's spot is shared: the felted ones take their yaw from it, so moving the hero
        // turns them along.
        var hero = Seen(-1.4f, -1.7f);
        place.Add(VavModel.Build(VavLook.Of(Sex.Male, 1, 0, 0, 1), VavDress.Suit(2), "shotgun_2", "bag_2"), hero,
            YawTo(hero, Seen(1.6f, 0.6f)),
            Blows.Of(WeaponStyle.Shotgun, 0), 0.1f);
        foreach (var (kind, weapon, at, clip, seconds) in (ReadOnlySpan<(FeltedKind, string?, Vector3, Clip, float)>)
            [
                (FeltedKind.Small, "knife_2", Seen(1.4f, 0.3f), Clips.Hit, 0.1f),
                (FeltedKind.Middle, "rifle_2", Seen(5.6f, 0.2f), Blows.Of(WeaponStyle.Rifle, 0), 0.1f),
                (FeltedKind.Small, "pistol_2", Seen(-4.2f, -1.2f), Blows.Of(WeaponStyle.Pistol, 0), 0.2f),
            ])
            place.Add(FeltedModel.Build(kind, Palette.D2.accent, weapon), at, YawTo(at, hero), clip, seconds);
    }
}
