/*
 * Builds a fixed scene: a tiled yard in the corner of two brick walls, with stairs, pipes, puddles
 * and a fight going on. Build puts all solid things into the two meshes of one PlaceBuilder, with
 * Door, WallLamp and Bucket as helpers for small shapes. Finish then turns the builder into a
 * Place with its light, and only after that does AddCast put in the figures. The random source of
 * the builder is shared by all steps, so their order is part of how the scene looks.
 */
using System.Numerics;
using Game.Art.Motion;
using Game.Art.Vavs;
using Vessel.Animation;
using Vessel.Models;
using static Game.Art.GameView;

namespace Game.Art.Places;

/// <summary>The way out that nobody takes: damp, brick, and every pipe drips. Three drops are on beat.</summary>
public static class BackStairs
{
    /// <summary>
    /// Serves both as z of the rear wall and as x of the right one. Lamps and pipes are measured
    /// back from it and move along, but the stairs, the landing and the middles of the walls do
    /// not.
    /// </summary>
    private const float Back = 6.4f;

    private static readonly Vector3 Up = Vector3.UnitY;

    public static Place Build()
    {
        // The seed is fixed, so tiles, bricks and buckets come out the same each time. A new step
        // that draws from random changes all random values after it.
        var place = new PlaceBuilder(seed: 14);
        var (mesh, flat, random) = (place.mesh, place.flat, place.random);
        // These lights hang 0.4 in front of the two lamps that WallLamp draws further down, at the
        // same height. The lists are separate, so a lamp that moves needs its light moved too.
        foreach (var lamp in (ReadOnlySpan<Vector3>)[new(-1.4f, 2.4f, Back - 0.6f), new(Back - 0.6f, 2.4f, -3.2f)])
            place.Glow(lamp, 6.5f, new Vector3(1.3f, 0.85f, 0.35f));
        // The colour is negative: this takes light away on the viewer's side, so the eye goes to
        // the corner.
        place.Glow(Seen(0, -15), 13, new Vector3(-0.6f, -0.55f, -0.45f));

        // Tiles 0.93 wide lie 0.95 apart, which leaves a joint of 0.02, and their tops are at
        // height 0. The last row ends near 8.07, beyond the walls at 6.4, so no gap shows there.
        // The pattern also holds below zero, since an odd negative sum leaves -1 and not 0.
        for (var x = -18; x < 9; x++)
            for (var z = -18; z < 9; z++)
                flat.Place(new Vector3(x, 0, z) * 0.95f).Paint((x + z) % 2 == 0 ? 0x9FA8A4u : 0x6F8488u, random.Between(0.9f, 1.05f))
                    .Box(new Vector3(0, -0.05f, 0), new Vector3(0.93f, 0.1f, 0.93f));
        // With its middle at -4.6 and a length of 22 the wall ends at 6.4, just where the other
        // one stands. Whoever changes Back must shift both middles as well, or the corner opens or
        // overlaps.
        mesh.BrickWall(new Vector3(-4.6f, 0, Back), 0, 22, 7, random);
        mesh.BrickWall(new Vector3(Back, 0, -4.6f), 90, 22, 7, random);
        mesh.Stairs(new Vector3(4.4f, 0, 3.3f), 0, 3.2f, 5.4f, 3.4f);
        mesh.Place(new Vector3(1.6f, 0, 5.1f)).Paint(0x7A5232).Box(new Vector3(0, 1.7f, 0), new Vector3(2.4f, 3.4f, 2.4f)).Paint(0xB07C48)
            .Box(new Vector3(0, 3.42f, 0), new Vector3(2.6f, 0.1f, 2.6f));
        // The front of the landing is at 5.1 - 1.2 = 3.9, and the frame is 0.08 thick, so at 3.86
        // its back just touches it.
        Door(mesh, new Vector3(1.6f, 0, 3.86f));
        foreach (var (at, yaw) in (ReadOnlySpan<(Vector3, float)>)[(new(-1.4f, 2.4f, Back - 0.2f), 0), (new(Back - 0.2f, 2.4f, -3.2f), 90)])
            WallLamp(mesh, at, yaw);

        const uint pipe = 0x6F7F8A;
        // The points are the bends of one pipe: along the wall, then down nearly to the floor. The
        // copper one turns upwards instead.
        mesh.Pipe(pipe, 0.13f, new Vector3(-15, 3.4f, Back - 0.35f), new Vector3(-3.4f, 3.4f, Back - 0.35f),
            new Vector3(-3.4f, 0.2f, Back - 0.35f));
        mesh.Pipe(Palette.Copper, 0.1f, new Vector3(-15, 2.9f, Back - 0.3f), new Vector3(-4.6f, 2.9f, Back - 0.3f),
            new Vector3(-4.6f, 4.8f, Back - 0.3f));
        mesh.Pipe(pipe, 0.13f, new Vector3(Back - 0.35f, 3.2f, -15), new Vector3(Back - 0.35f, 3.2f, -5),
            new Vector3(Back - 0.35f, 0.2f, -5));
        // Each puddle gets a bucket a little to the right and further away, so that the water in
        // front stays in view.
        foreach (var (at, size) in (ReadOnlySpan<(Vector3, float)>)[(Seen(-3.9f, 1.3f), 1.1f), (Seen(3, -3.2f), 0.9f),
            (Seen(-6.4f, -1.6f), 0.75f), (Seen(6.6f, -1.1f), 0.7f)])
        {
            flat.Puddle(at, size, 0x7FA6B4, random);
            Bucket(mesh, at + Seen(0.2f, 0.3f), random);
        }

        mesh.WashingMachine(new Vector3(-6.2f, 0, 5.5f), 0, 0xD9D2C4);
        mesh.Hamper(new Vector3(-8, 0, 5.2f), 30);
        mesh.Towels(Seen(-7, -4), 30, 4, new Vector3(1.7f, 0.32f, 1.2f), random);
        mesh.Crate(new Vector3(5.2f, 0, -1.5f), 10);
        mesh.Crate(new Vector3(5.3f, 0.9f, -1.5f), -14, 0.7f);
        mesh.Barrel(new Vector3(5.4f, 0, -6.4f), 0x3F8FA8);
        mesh.LootChest(Seen(-9, 1.2f), 0, 0xB5533F);
        mesh.ClothesLine(new Vector3(-2.6f, 0, -6.4f), new Vector3(2.4f, 0, -6.8f), random, height: 2.3f);

        // The cast must wait for this, because figures are added to the finished Place and not to
        // the builder.
        var finished = place.Finish(light =>
        {
            light.sunColor = new Vector3(0.78f, 0.72f, 0.66f);
            light.skyColor = new Vector3(0.32f, 0.38f, 0.46f);
            light.groundColor = new Vector3(0.26f, 0.24f, 0.24f);
            light.fogColor = new Vector3(0.08f, 0.1f, 0.13f);
            light.fogStart = 15;
            light.fogLength = 15;
        });
        AddCast(finished);
        return finished;
    }

    private static void Door(MeshBuilder mesh, Vector3 place) => mesh.Place(place).Paint(0x4A3322)
        .Box(new Vector3(0, 1.05f, 0), new Vector3(1.3f, 2.1f, 0.08f)).Paint(0x3F7F8C)
        .Box(new Vector3(0, 1, -0.04f), new Vector3(1.06f, 1.95f, 0.08f)).Paint(Palette.Brass)
        .Box(new Vector3(0.38f, 1, -0.1f), new Vector3(0.1f, 0.1f, 0.1f));

    /// <summary>
    /// The lamp sticks out towards negative z, so the yaw has to turn that side away from the wall.
    /// Its glow only makes the glass bright; what falls on the yard comes from the lights set in
    /// Build.
    /// </summary>
    private static void WallLamp(MeshBuilder mesh, Vector3 place, float yaw) => mesh.Place(place, yaw).Paint(Palette.DarkSteel)
        .Box(new Vector3(0, 0.1f, -0.04f), new Vector3(0.3f, 0.5f, 0.12f))
        .Part(new Vector3(0, 0, -0.22f)).Lathe(7, (0.1f, 0.28f), (0, 0.34f)).Lathe(7, (0.2f, -0.22f), (0.2f, -0.16f))
        .Paint(0xFFE0A0, glow: 1).Lathe(7, (0, -0.2f), (0.17f, -0.16f), (0.17f, 0.12f), (0.08f, 0.28f));

    /// <summary>
    /// Pairs are radius and height. The inner wall ends at 0.26, 0.33 and the water starts at that
    /// very point, so change both or a gap shows. The iron ring runs about 0.01 outside the wall,
    /// or it would vanish in it.
    /// </summary>
    private static void Bucket(MeshBuilder mesh, Vector3 place, Random random) => mesh.Place(place, random.Next(360)).Paint(0x9AA8B0)
        .Lathe(9, (0.2f, 0), (0.29f, 0.4f), (0.27f, 0.4f), (0.26f, 0.33f))
        .Paint(0x8FC4D6, glow: 0.1f).Lathe(9, (0.26f, 0.33f), (0, 0.34f)).Paint(Palette.Iron, 0.8f).Lathe(9, (0.27f, 0.26f), (0.28f, 0.3f));

    /// <summary>
    /// Hero and enemy face each other, one 0.42 seconds into the blow and the other 0.1 into being
    /// hit, so both times belong together. The small one runs at the hero, and the two others watch
    /// the enemy. Where a place is written twice, both must match, or the figure looks the wrong
    /// way.
    /// </summary>
    private static void AddCast(Place place)
    {
        var (hero, enemy) = (Seen(-0.6f, -1.2f), Seen(2.2f, -0.6f));
        place.Add(VavModel.Build(VavLook.Of(Sex.Female, 0, 3, 0, 3), VavDress.Suit(1), "bat_0"), hero, YawTo(hero, enemy),
            Blows.Of(WeaponStyle.Bat, 0), 0.42f);
        place.Add(FeltedModel.Build(FeltedKind.Middle, Palette.D1.accent, "golf_1"), enemy, YawTo(enemy, hero), Clips.Hit, 0.1f);
        place.Add(FeltedModel.Build(FeltedKind.Small, Palette.D1.accent), Seen(4.4f, -1.8f), YawTo(Seen(4.4f, -1.8f), hero),
            Clips.Run, 0.2f);
        place.Add(Characters.Build("NPC_Guru"), Seen(-2.6f, 0.6f), YawTo(Seen(-2.6f, 0.6f), enemy), Clips.Joy, 0.5f);
        place.Add(Characters.Build("NPC_Police_01"), Seen(-2.9f, -2.4f), YawTo(Seen(-2.9f, -2.4f), enemy), Clips.Wave, 0.9f);
    }
}
