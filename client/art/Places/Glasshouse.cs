/*
 * Builds the overgrown greenhouse as a finished Place, mostly from the shapes in Glass. Build lays
 * the ground, sets walls, palms, sprinklers and pots by hand, scatters wild plants beside the
 * path, and calls AddCast on what Finish returns. One seeded random runs through it all, so an
 * extra draw near the top changes the plants further down.
 */
using System.Numerics;
using Game.Art.Motion;
using Game.Art.Vavs;
using Vessel.Animation;
using Vessel.Models;
using static Game.Art.GameView;

namespace Game.Art.Places;

/// <summary>Wild. The sprinklers have lost their minds, and the ferns are delighted.</summary>
public static class Glasshouse
{
    private static readonly Terrain Ground = new(Palette.Jungle, 1.3f,
        [Seen(-15, -2.5f), Seen(-6, -1.6f), Seen(0, -1.2f), Seen(6, 0.2f), Seen(15, 0.6f)], [Seen(0, -1.2f), Seen(1.4f, 4), Seen(0.4f, 14)]);

    public static Place Build()
    {
        var place = new PlaceBuilder(seed: 21);
        var (mesh, random, flower) = (place.mesh, place.random, Palette.Jungle.accent);
        Ground.Build(place.flat);
        foreach (var (at, yaw, length) in (ReadOnlySpan<(Vector3, float, float)>)
            [(Seen(-6.6f, 4.4f), 45, 8), (Seen(7.4f, 5.6f), 45, 7), (Seen(-10.8f, 0.6f), -45, 4), (Seen(5.4f, -5.4f), 45, 4)])
        {
            mesh.Panes(at, yaw, length, random);
            // A wall turned by 45 degrees covers about 0.7 of its length along x and along z,
            // since cos 45 is 0.707: 8 long gives 5.6 each way. The turns above are all 45 or -45,
            // and another angle would need other figures.
            place.Block(at, length * 0.7f, length * 0.7f);
        }

        foreach (var (at, size) in (ReadOnlySpan<(Vector3, float)>)[(Seen(-9, 7.4f), 1.2f), (Seen(-3.4f, 8), 1), (Seen(4.4f, 8.6f), 1.15f),
            (Seen(10.6f, 3), 1), (Seen(-12, -3.4f), 1), (Seen(11.8f, 8), 1.2f)])
            mesh.Palm(at, size, 0x4FA052, random);
        place.Sprinkler(Seen(-3.4f, 1.6f), 30);
        place.Sprinkler(Seen(4.6f, 3.2f), 70);
        foreach (var (at, radius) in (ReadOnlySpan<(Vector3, float)>)[(Seen(-6.4f, 1.4f), 0.9f), (Seen(7.6f, 2.6f), 0.8f),
            (Seen(-4.6f, -4.6f), 0.85f)])
            mesh.GreatPot(at, radius, flower, random);
        mesh.Planter(Seen(1.4f, -5), 45, 3.4f, 1, flower, random);
        mesh.LootChest(Seen(8.6f, -2.8f), 0, Palette.DarkSteel);
        mesh.Crate(Seen(-7.8f, -3.6f), 20);

        // Asks about the path alone, so moving a pot or a wall doesn't change its answer. The
        // three scatterings below share it.
        bool IsFree(Vector3 at) => Ground.PathAt(at) < 0.05f;
        place.Scatter(70, 13, IsFree, at => mesh.Fern(at, random.Between(0.8f, 1.4f), random));
        place.Scatter(12, 12, IsFree, at => mesh.GreatPlant(at, random.Between(0.8f, 1.1f), flower, random));
        // The grass goes to the flat layer in the ground's own colour, while the ferns and great
        // plants above are solid mesh.
        place.Scatter(300, 12, IsFree, at => place.flat.Grass(at, Palette.SeenAs(Palette.Jungle.ground), random));
        var finished = place.Finish(light =>
        {
            light.sunColor = new Vector3(1.5f, 1.45f, 1.1f);
            light.skyColor = new Vector3(0.4f, 0.6f, 0.56f);
            light.fogColor = new Vector3(0.4f, 0.62f, 0.54f);
        });
        AddCast(finished);
        return finished;
    }

    private static void AddCast(Place place)
    {
        var hero = Seen(-1.2f, -1.6f);
        // The hero faces the spot where the big one is placed below, so the two positions have to
        // be changed together.
        place.Add(VavModel.Build(VavLook.Of(Sex.Female, 1, 3, 1, 2), VavDress.Suit(3), "shotgun_3", "bag_3"), hero,
            YawTo(hero, Seen(3.4f, -0.4f)), Blows.Of(WeaponStyle.Shotgun, 0), 0.1f);
        foreach (var (kind, weapon, at, clip, seconds) in (ReadOnlySpan<(FeltedKind, string?, Vector3, Clip, float)>)
            [
                (FeltedKind.Big, "axe_3", Seen(3.4f, -0.4f), Clips.Hit, 0.1f),
                (FeltedKind.Small, "pistol_3", Seen(1.2f, 2.6f), Clips.Run, 0.2f),
            ])
            place.Add(FeltedModel.Build(kind, Palette.D3.accent, weapon), at, YawTo(at, hero), clip, seconds);
    }
}
