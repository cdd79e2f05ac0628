/*
 * Builds the laundrette as a square arena: a tiled floor, two walls of machines that meet in a
 * corner, then drums and foam in the middle. Flat things such as tiles and puddles go into the
 * builder's flat mesh, standing things into its main mesh. Finish sets the light and returns the
 * Place, and only then can AddCast put the four fighters in.
 */
using System.Numerics;
using Game.Art.Motion;
using Game.Art.Vavs;
using Vessel.Animation;
using Vessel.Models;
using static Game.Art.GameView;

namespace Game.Art.Places;

/// <summary>Six minutes at forty degrees, and everything gets clean. Old drums and fresh foam are all the cover there is.</summary>
public static class Laundrette
{
    /// <summary>
    /// Distance from the centre to each row of machines, along z for one wall and along x for the
    /// other.
    /// </summary>
    private const float Back = 7.2f;

    public static Place Build()
    {
        var place = new PlaceBuilder(seed: 15);
        var (mesh, flat, random) = (place.mesh, place.flat, place.random);
        for (var x = -18; x < 9; x++)
            for (var z = -18; z < 9; z++)
            {
                // Lanes win over the chequer pattern. Comparing with 0 also works left of the
                // centre, where an odd sum such as -3 leaves -1 and not 1.
                var (isLane, isDark) = (Math.Abs(x) == 3 || Math.Abs(z) == 3, (x + z) % 2 == 0);
                flat.Place(new Vector3(x, 0, z)).Paint(isLane ? 0xE5A93Au : isDark ? 0x8FC0C4u : 0xDDE6E0u, random.Between(0.93f, 1.03f))
                    .Box(new Vector3(0, -0.05f, 0), new Vector3(0.98f, 0.1f, 0.98f));
            }

        foreach (var (from, yaw) in (ReadOnlySpan<(Vector3, float)>)[(new(0, 0, Back), 0), (new(Back, 0, 0), 90)])
        {
            // The direction in which the row runs; it has to agree with the yaw, which turns the
            // wall's long side the same way.
            var along = yaw == 0 ? Vector3.UnitX : Vector3.UnitZ;
            // Shifted by 4, the wall of length 24 reaches from -16 to 8 and covers the row of
            // machines, which runs from about -14 to 4.7.
            mesh.Place(from - along * 4, yaw).Paint(0x4F93A0).Box(new Vector3(0, 1.5f, 0.7f), new Vector3(24, 3, 0.3f)).Paint(0xF2ECDC)
                .Box(new Vector3(0, 2.3f, 0.52f), new Vector3(24, 0.5f, 0.1f))
                .Paint(0x2F6F7C).Box(new Vector3(0, 3.05f, 0.7f), new Vector3(24.2f, 0.16f, 0.5f));
            for (var i = -9; i <= 3; i++)
            {
                // Leaves a gap at -2 * 1.55 = -3.1, where the yellow lane at -3 meets the wall.
                if (i == -2)
                    continue;

                mesh.WashingMachine(from + along * i * 1.55f, yaw, i % 4 == 0 ? 0xE9C7B0u : 0xEDEAE2u, 1.15f);
                if (i % 3 == 0)
                    mesh.Towels(from + along * i * 1.55f + new Vector3(0, 1.5f, 0), yaw, 2, new Vector3(1, 0.24f, 0.8f), random);
            }
        }

        foreach (var (at, yaw, radius) in (ReadOnlySpan<(Vector3, float, float)>)[(Seen(-4.2f, 0.6f), 45, 0.95f),
            (Seen(4.8f, 1), -20, 0.95f), (Seen(0.4f, 4.2f), 80, 1.05f),
            (Seen(-7.8f, -3.4f), 10, 0.9f), (Seen(7.4f, -3.6f), 60, 0.9f)])
            mesh.Drum(at, yaw, radius);
        foreach (var (at, radius) in (ReadOnlySpan<(Vector3, float)>)[(Seen(-1.9f, 2.6f), 1.1f), (Seen(2.8f, -3.6f), 1.2f),
            (Seen(-5.4f, -4.2f), 1), (Seen(7.6f, 0.2f), 0.9f), (Seen(-8.6f, 1.6f), 0.95f)])
        {
            // Wider than the foam by 1.3, so that a wet rim shows around it.
            flat.Puddle(at, radius * 1.3f, 0x8FD0DC, random);
            mesh.Foam(at, radius, random);
        }

        mesh.Hamper(Seen(-3, 4.3f), 20);
        mesh.Hamper(Seen(4.2f, 3.7f), 0, hasLid: true);
        mesh.Bench(Seen(-0.8f, -5.2f), 45);
        mesh.ClothesLine(Seen(-11, -1), Seen(-7.4f, -0.4f), random, height: 2.4f);

        var finished = place.Finish(light =>
        {
            light.sunColor = new Vector3(1.25f, 1.14f, 1.02f);
            light.skyColor = new Vector3(0.42f, 0.52f, 0.6f);
        });
        AddCast(finished);
        return finished;
    }

    private static void AddCast(Place place)
    {
        // Both spots are fixed first because the two face each other, and the other two fighters
        // aim at one of them.
        var (hero, rival) = (Seen(-1.2f, -0.9f), Seen(2.4f, -0.2f));
        place.Add(VavModel.Build(VavLook.Of(Sex.Female, 0, 3, 0, 3), VavDress.Suit(2), "rifle_2", "bag_2"), hero, YawTo(hero, rival),
            Blows.Of(WeaponStyle.Rifle, 0), 0.1f);
        place.Add(VavModel.Build(VavLook.Of(Sex.Male, 1, 1, 3, 2), VavDress.Suit(2, hasHat: true), "sword_3", "bag_2_turtle"), rival,
            YawTo(rival, hero), Clips.Run, 0.1f);
        place.Add(VavModel.Build(VavLook.Of(Sex.Male, 2, 4, 1, 0), VavDress.Suit(3), "shotgun_3", "bag_3"), Seen(-6, 0.4f),
            YawTo(Seen(-6, 0.4f), hero), Clips.Run, 0.3f);
        place.Add(VavModel.Build(VavLook.Of(Sex.Female, 2, 0, 4, 1), VavDress.Suit(1, hasHat: true), "pistol_2", "bag_1"),
            Seen(5.2f, -2.2f), YawTo(Seen(5.2f, -2.2f), rival), Blows.Of(WeaponStyle.Pistol, 0), 0.1f);
    }
}
