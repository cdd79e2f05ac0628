/*
 * Builds one finished Place: a caravan stuck in mud, with a campfire, lost goods and four figures.
 * Build sends the ground, puddles, ruts, flowers and grass to the builder's flat mesh, and
 * standing things to its other mesh. Scattering comes after the fixed props and asks Ground and
 * the builder for free spots. Finish then yields the Place, which takes the cast. The props share
 * one random, so an extra draw changes the looks of what is built after it.
 */
using System.Numerics;
using Game.Art.Motion;
using Game.Art.Vavs;
using Vessel.Animation;
using Vessel.Models;
using static Game.Art.GameView;

namespace Game.Art.Places;

/// <summary>Traders who came for a Tuesday. Most of what they had lies around it, and their fire is still warm.</summary>
public static class StuckCaravan
{
    /// <summary>
    /// Both lines meet at (-2, 1.4), a corner of the first and the end of the second, so the side
    /// path runs into the main one without a gap. Move the two points together.
    /// </summary>
    private static readonly Terrain Ground = new(Palette.D1, 1.2f,
        [Seen(-15, 3.4f), Seen(-8, 1.6f), Seen(-2, 1.4f), Seen(3, 0.6f)], [Seen(-6, -14), Seen(-4.4f, -6), Seen(-3, -1), Seen(-2, 1.4f)]);

    public static Place Build()
    {
        var place = new PlaceBuilder(seed: 12);
        var (mesh, flat, random) = (place.mesh, place.flat, place.random);
        var fire = Seen(-2.6f, -2.2f);
        place.Glow(fire, 3.2f, new Vector3(0.9f, 0.45f, 0.1f));
        Ground.Build(flat);

        // The mud that did it, and two ruts that lead there.
        flat.Puddle(Seen(3, 1.6f), 3.4f, 0x6E4E34, random);
        flat.Puddle(Seen(1, 0), 1.6f, 0x7A583A, random);
        mesh.Caravan(Seen(3, 2.6f), 24, 5.2f, 2.6f);
        // The same spot and the same 5.2 as the caravan above; whoever moves one has to move the
        // other.
        place.Block(Seen(3, 2.6f), 5.2f, 5);
        // Dividing by 15, not 16, puts the last slab right on the end point: i = 15 gives a share
        // of 1.
        foreach (var side in Sides.Both)
            for (var i = 0; i < 16; i++)
                flat.Place(Vector3.Lerp(Seen(-11, 2.4f), Seen(0.6f, 1.4f), i / 15f) + Seen(0, side * 0.55f), 45)
                    .Paint(0x8A6644, random.Between(0.9f, 1.05f))
                    .Box(new Vector3(0, 0.006f, 0), new Vector3(0.72f, 0.012f, 0.18f));

        Campfire(mesh, fire, random);
        // Tipped by 90 degrees, the log lies on its side. It is lifted by 0.26, its own radius, so
        // it rests on the ground.
        mesh.Place(Seen(-4.6f, -2.4f), 60).Part(new Vector3(0, 0.26f, 0), 0, 0, 90).Paint(Palette.DarkWood)
            .Lathe(8, (0, -0.9f), (0.26f, -0.9f), (0.26f, 0.9f), (0, 0.9f));
        mesh.ClothesLine(Seen(-6.6f, 4.2f), Seen(-1.8f, 4.6f), random);
        mesh.Stall(Seen(-8, -0.6f), -20, 0x3F8FA8, random);
        mesh.LootChest(Seen(5.4f, -1.6f), 20, 0xB5533F);
        mesh.LootChest(Seen(7, -0.6f), -10, 0x7F6BB0);
        foreach (var (i, at) in ((Vector3[])[Seen(1.6f, -1.8f), Seen(6.4f, 1.4f), Seen(7.6f, 1), Seen(-0.2f, -3.4f), Seen(8, -2.6f),
            Seen(4, -3.8f), Seen(6.2f, -4.6f)]).Index())
        {
            switch (i % 3)
            {
                case 0: mesh.Crate(at, i * 23); break;
                case 1: mesh.Sack(at, 0xD0BC92, random); break;
                default: mesh.Barrel(at, Palette.Dyes[i % 7]); break;
            }
        }

        mesh.Hamper(Seen(2.6f, -4.8f), 30);
        mesh.ButtonHeap(Seen(-9.4f, -3.6f), 0.7f, random);
        foreach (var (at, leaf) in (ReadOnlySpan<(Vector3, uint)>)[(Seen(-9.4f, 7), 0x7F9E45), (Seen(9.6f, 6.4f), 0xD9A23A),
            (Seen(-13, -3.6f), 0x8FA83E), (Seen(0.6f, 9), 0x7F9E45),
            (Seen(12, -1), 0x7F9E45), (Seen(5.4f, 10), 0x8FA83E)])
            mesh.Tree(at, random.Between(0.95f, 1.2f), leaf, random);

        // Nearly off the path is enough: with no wobble, the share falls to 0.05 at 1.425 from a
        // path's line, as (1.2 - 1.425) / 0.5 + 0.5 = 0.05. The mud keeps a ring of 4 to itself.
        bool IsFree(Vector3 at) => Ground.PathAt(at) < 0.05f && place.IsFree(at, 0.7f) && Vector3.Distance(at, Seen(3, 1.4f)) > 4;
        place.Scatter(10, 11, IsFree, at => mesh.Bush(at, random.Between(0.7f, 1), 0x6E9440, random));
        place.Scatter(24, 11, IsFree, at => flat.Flowers(at, random));
        place.Scatter(420, 12, IsFree, at => flat.Grass(at, Palette.SeenAs(Palette.D1.ground), random));
        var finished = place.Finish();
        AddCast(finished);
        return finished;
    }

    private static void Campfire(MeshBuilder mesh, Vector3 place, Random random)
    {
        // Eight stones, 45 degrees apart, on a ring of 0.62. The factor shrinks the height too, so
        // they sit at 0.05 and not at 0.08.
        for (var i = 0; i < 8; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 8);
            mesh.Place(place + new Vector3(sin, 0.08f, cos) * 0.62f, i * 40).Paint(Palette.Stone, random.Between(0.8f, 1))
                .Box(default, new Vector3(0.32f, 0.24f, 0.22f), 0.8f);
        }

        for (var i = 0; i < 4; i++)
            mesh.Place(place, i * 47).Part(new Vector3(0, 0.14f, 0), 0, 0, 8).Paint(0x5A3A26)
                .Box(default, new Vector3(0.95f, 0.13f, 0.13f));
        foreach (var (size, color) in (ReadOnlySpan<(float, uint)>)[(1, 0xFF7A22), (0.62f, 0xFFD24A)])
            mesh.Place(place + new Vector3(0, 0.14f, 0), 20, size).Paint(color, glow: 1)
                .Lathe(6, (0.1f, 0), (0.27f, 0.2f), (0.15f, 0.52f), (0, 0.92f));
    }

    private static void AddCast(Place place)
    {
        // The astronaut turns to this spot as well. The hero's own target is written out near the
        // astronaut's place and has to follow if that one moves.
        var hero = Seen(-0.9f, -0.6f);
        place.Add(VavModel.Build(VavLook.Of(Sex.Female, 0, 3, 0, 3), VavDress.Suit(1), null, "bag_1"), hero,
            YawTo(hero, Seen(-3.4f, -0.6f)), Clips.Idle, 0.1f);
        place.Add(Characters.Build("NPC_Astronaut"), Seen(-3.5f, -0.7f), YawTo(Seen(-3.5f, -0.7f), hero), Clips.Wave, 0.8f);
        place.Add(FeltedModel.Build(FeltedKind.Small, Palette.D1.accent), Seen(6.2f, -2.8f), Towards + 60, Clips.Gather, 0.8f);
        place.Add(FeltedModel.Build(FeltedKind.Small, Palette.D1.accent, "pistol_0"), Seen(8.8f, 0), Towards + 10, Clips.Walk, 0.3f);
    }
}
