/*
 * Builds a fixed indoor scene: lights first, then the floor, the furnishings and at last the
 * colours of light and fog in Finish. Random details draw from the place's one seeded generator,
 * so another draw or a changed order alters what comes after it.
 */
using System.Numerics;
using Game.Art.Places;
using Vessel.Models;
using static Game.Art.GameView;

namespace Game.Art.Pictures;

/// <summary>The corner of the cupboard where a vav is made, seen from low down.</summary>
public static class AiringCupboard
{
    public static Place Build()
    {
        var place = new PlaceBuilder(seed: 4);
        var (mesh, random) = (place.mesh, place.random);
        // The fire below the tank is all the light there is, so the far corners stay brown.
        place.Glow(new Vector3(3.6f, 0.5f, 3.2f), 10, new Vector3(1.5f, 0.95f, 0.4f));
        // Negative colours take light away, which darkens the surroundings of this point.
        place.Glow(Seen(0, -15), 14, new Vector3(-0.7f, -0.75f, -0.7f));
        BuildFloor(place);

        mesh.Shelf(new Vector3(-3.4f, 0, 6.2f), 0, 13.5f, 5.4f, 3, random);
        mesh.Shelf(new Vector3(6.6f, 0, -3.4f), 90, 13.5f, 5.4f, 3, random);
        mesh.HotTank(new Vector3(4.9f, 0, 4.6f), 1.55f);
        foreach (var (at, yaw, count) in (ReadOnlySpan<(Vector3, float, int)>)[(Seen(-5.6f, 0.6f), 20, 5), (Seen(-2.4f, 3), -14, 4),
            (Seen(5.8f, -2.9f), 30, 5), (Seen(-3.4f, -4.6f), 60, 3), (Seen(2.2f, -5.2f), 8, 3)])
            mesh.Towels(at, yaw, count, new Vector3(1.9f, 0.34f, 1.3f), random);
        mesh.Hamper(Seen(-2.9f, 0.4f), 0);
        mesh.Hamper(Seen(4, 1.4f), 0, hasLid: true);
        mesh.ClothesLine(Seen(-9.8f, -1.4f), Seen(-6, -3), random, height: 2.4f);
        mesh.Crate(Seen(6.6f, -0.9f), 20);
        // A sock that somebody will miss.
        place.flat.Place(Seen(0.4f, -2.9f), 30).Paint(0xD9573F).Box(new Vector3(0, 0.04f, 0), new Vector3(0.26f, 0.08f, 0.7f))
            .Box(new Vector3(0.18f, 0.04f, 0.3f), new Vector3(0.5f, 0.08f, 0.26f)).Paint(Palette.Linen)
            .Box(new Vector3(0, 0.045f, -0.3f), new Vector3(0.27f, 0.08f, 0.12f));

        return place.Finish(light =>
        {
            light.sunColor = new Vector3(1.05f, 0.72f, 0.42f);
            light.skyColor = new Vector3(0.3f, 0.25f, 0.32f);
            light.groundColor = new Vector3(0.34f, 0.2f, 0.12f);
            light.fogColor = new Vector3(0.1f, 0.06f, 0.05f);
            // Fog starts at 15 and, over a length of 15, is full at 30.
            light.fogStart = 15;
            light.fogLength = 15;
        });
    }

    /// <summary>
    /// Lays 26 rows of 10 planks. Their tops lie at height 0, where the furniture stands, and a
    /// plank is smaller than its cell, which leaves gaps of 0.03 and 0.06. The term row % 3
    /// staggers the joints; its remainder is negative for negative rows, so row -16 moves by -0.3
    /// of a plank.
    /// </summary>
    private static void BuildFloor(PlaceBuilder place)
    {
        const float length = 2.4f;
        for (var row = -16; row < 10; row++)
            for (var i = -6; i < 4; i++)
                place.flat.Place(new Vector3((i + row % 3 * 0.3f) * length, 0, row * 0.78f))
                    .Paint(0x9A6C42, place.random.Between(0.86f, 1.04f))
                    .Box(new Vector3(0, -0.06f, 0), new Vector3(length - 0.03f, 0.12f, 0.72f));
    }
}
