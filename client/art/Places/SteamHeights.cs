/*
 * Builds a steaming boiler yard with a fight stopped in mid-blow. Build adds the furnace glows
 * first, then terrain, boilers, canal and yard, all into one PlaceBuilder with a fixed seed.
 * Finish makes the Place and gives it a light of its own, and AddCast puts the figures in last,
 * since they belong to the Place and not to the builder.
 */
using System.Numerics;
using Game.Art.Motion;
using Game.Art.Vavs;
using Vessel.Animation;
using Vessel.Models;
using static Game.Art.GameView;

namespace Game.Art.Places;

/// <summary>Hot and grim. The boilers still keep the water at 90 degrees, as they were told.</summary>
public static class SteamHeights
{
    private static readonly Vector3 Up = Vector3.UnitY;

    public static Place Build()
    {
        var place = new PlaceBuilder(seed: 3);
        // Has to precede the terrain, because a glow only tints what is added later. It fades with
        // the square of the remaining share: red is raised by 1.1 at the centre, by 0.275 at half
        // the reach and by nothing from 3.4 on.
        foreach (var furnace in (ReadOnlySpan<Vector3>)[Seen(6, 4.2f), Seen(9.4f, 5), Seen(-5.6f, 2.6f)])
            place.Glow(furnace, 3.4f, new Vector3(1.1f, 0.45f, 0.05f));
        new Terrain(
            Palette.D3, 1.2f, [Seen(-15, -1), Seen(-5, -2), Seen(1, -1.2f), Seen(8, -2.6f), Seen(15, -2)],
                [Seen(1, -1.2f), Seen(2.4f, 4), Seen(1.4f, 14)])
            .Build(place.flat);

        PlaceBoilers(place);
        PlaceCanal(place);
        PlaceYard(place);
        // Only stored here; the colours are set when somebody calls the Place's light.
        var finished = place.Finish(light =>
        {
            light.sunColor = new Vector3(1.6f, 1.22f, 0.9f);
            light.skyColor = new Vector3(0.34f, 0.38f, 0.52f);
            light.groundColor = new Vector3(0.42f, 0.24f, 0.15f);
            light.fogColor = new Vector3(0.46f, 0.4f, 0.4f);
        });
        AddCast(finished);
        return finished;
    }

    private static void PlaceBoilers(PlaceBuilder place)
    {
        var mesh = place.mesh;
        mesh.Hall(Seen(-7.6f, 9), 0, new Vector3(7, 4, 4), 0x6E5A5A, 0x4A525C, place.random);
        foreach (var (at, size) in (ReadOnlySpan<(Vector3, float)>)[(Seen(5, 5.8f), 1.15f), (Seen(8.3f, 6.6f), 1.25f),
            (Seen(-6.6f, 4.2f), 1.1f)])
        {
            mesh.Boiler(at, 0, size, place.random);
            // The vent rises with the boiler's size: 3.8 * 1.25 = 4.75 for the largest.
            place.AddVent(at + Up * 3.8f * size, 1.2f);
        }

        // The second and third points share a spot on the ground, so the pipe drops straight from
        // 2 to 0.4 there.
        mesh.Pipe(Palette.Copper, 0.2f,
            Seen(5.9f, 5.2f) + Up * 2, Seen(3.4f, 3.6f) + Up * 2, Seen(3.4f, 3.6f) + Up * 0.4f, Seen(5.4f, 1.4f) + Up * 0.4f,
                Seen(10, 2.4f) + Up * 0.4f);
        mesh.Pipe(0x5A626C, 0.26f, Seen(-5.8f, 3.6f) + Up * 1.6f, Seen(-0.4f, 5.2f) + Up * 1.6f, Seen(0.4f, 8) + Up * 1.6f);
        mesh.Pipe(Palette.Copper, 0.14f, Seen(-10.6f, 1) + Up * 0.3f, Seen(-7, 0.9f) + Up * 0.3f, Seen(-6.8f, 2.6f) + Up * 0.3f);
        mesh.Pipe(0x5A626C, 0.24f, Seen(5.6f, -7) + Up * 0.5f, Seen(7.4f, -4.4f) + Up * 0.5f, Seen(12, -4.8f) + Up * 0.5f);
        place.AddVent(Seen(-10, 1.2f), 1.1f);
        place.AddVent(Seen(5.3f, 1.6f), 1.1f);
    }

    private static void PlaceCanal(PlaceBuilder place)
    {
        place.Canal(Seen(-2.2f, 16), Seen(-3.6f, -13), 1.9f, 0x8FB0B4);
        place.mesh.IroningBoard(Seen(-2.9f, -1.5f), 138, 4.2f, 0xD9D2C4);
        // The 0.05 follows the canal's slant, 1.4 sideways over a length of 29, so the steam stays
        // above the water. Move these vents whenever the canal's ends move.
        foreach (var away in (ReadOnlySpan<float>)[-4.6f, 2.6f, 6])
            place.AddVent(Seen(-2.9f + away * 0.05f, away), 1.3f);
        foreach (var at in (ReadOnlySpan<Vector3>)[Seen(1.8f, -4.4f), Seen(-7.6f, -0.6f), Seen(3.4f, 2.2f)])
        {
            // Gratings lie flat and cast no shadow, and each has its vent at the same spot.
            place.flat.Grating(at, 45, 1.15f);
            place.AddVent(at, 0.9f);
        }
    }

    private static void PlaceYard(PlaceBuilder place)
    {
        var (mesh, random) = (place.mesh, place.random);
        mesh.GreatIron(Seen(7.4f, -1), 30, 1.25f, 0x8A3F36);
        mesh.IroningBoard(Seen(0.9f, 3.6f), 100, 2.8f, 0xC9803A);
        mesh.Dumpster(Seen(-8.2f, -2.9f), 0, 0x5E6A74, random);
        mesh.LootChest(Seen(9.4f, 3.7f), 0, Palette.DarkSteel);
        mesh.Barrel(Seen(4.4f, -3.9f), 0x8A3F36);
        mesh.Barrel(Seen(5.3f, -3.6f), 0x4A525C);
        mesh.Crate(Seen(-0.6f, -4.6f), 20);
        mesh.Crate(Seen(-6, -5), -15);
        mesh.Lamp(Seen(0.9f, 0.9f), 30);
        // Plates go into flat, lifted by 0.01 to clear the ground. The callback draws from the
        // yard's Random, so a change here also alters later draws.
        place.Scatter(34, 11, _ => true, at => place.flat.Place(at + Up * 0.01f, random.Next(90))
            .Paint(0x5E6670, random.Between(0.8f, 1.2f))
            .Box(default, new Vector3(random.Between(0.3f, 0.7f), 0.03f, random.Between(0.2f, 0.5f))));
    }

    private static void AddCast(Place place)
    {
        // The three felted figures turn towards this spot, while the hero aims at Seen(4.4f,
        // -0.6f), where the big one stands. That position is written twice and has to stay equal.
        var hero = Seen(0.6f, -1.9f);
        place.Add(VavModel.Build(VavLook.Of(Sex.Male, 2, 4, 2, 1), VavDress.Suit(3), "rifle_3", "bag_3"), hero,
            YawTo(hero, Seen(4.4f, -0.6f)),
            Blows.Of(WeaponStyle.Rifle, 0), 0.08f);
        // The seconds pick the frozen moment of each clip. The blow is chosen by hand and not from
        // the weapon's name: "axe_3" swings with the Bat style.
        foreach (var (kind, weapon, at, clip, seconds) in (ReadOnlySpan<(FeltedKind, string?, Vector3, Clip, float)>)
            [
                (FeltedKind.Big, "axe_3", Seen(4.4f, -0.6f), Blows.Of(WeaponStyle.Bat, 0), 0.3f),
                    (FeltedKind.Middle, "shotgun_3", Seen(-5.6f, -1), Blows.Of(WeaponStyle.Shotgun, 0), 0.6f),
                (FeltedKind.Small, "pistol_3", Seen(2, 2.4f), Clips.Run, 0.1f),
            ])
            place.Add(FeltedModel.Build(kind, Palette.D3.accent, weapon), at, YawTo(at, hero), clip, seconds);
    }
}
