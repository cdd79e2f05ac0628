/*
 * Builds one market square in two versions, which differ only in light and figures. Both public
 * methods call the private Build, which lays the ground, sets up scales, stalls and heaps, and
 * scatters plants over what is left. Large things are drawn and then blocked, and the scattering
 * asks for those blocks, so it has to come last. The chosen cast is added once Finish has returned
 * the Place.
 */
using System.Numerics;
using Game.Art.Motion;
using Game.Art.Vavs;
using Vessel.Animation;
using Vessel.Models;
using Vessel.Render;
using static Game.Art.GameView;

namespace Game.Art.Places;

/// <summary>Where buttons were weighed and nobody counted. The stalls are still open, in a way.</summary>
public static class ButtonMarket
{
    /// <summary>
    /// All three paths pass through the same point, Seen(0, -1.6), which is what joins them into a
    /// crossing. Move it in one and it has to move in the others.
    /// </summary>
    private static readonly Terrain Ground = new(Palette.D1, 1.7f,
        [Seen(-16, -3), Seen(-7, -2), Seen(0, -1.6f), Seen(7, -2.4f), Seen(16, -1)], [Seen(0, -1.6f), Seen(0.8f, 4), Seen(0, 14)],
        [Seen(-1, -12), Seen(0, -1.6f)]);

    /// <summary>
    /// Build keeps 3 by 3 metres free around each, whatever its turn.
    /// </summary>
    private static readonly (Vector3 place, float yaw, uint stripe)[] Stalls =
    [
        (Seen(-5.6f, 1.4f), 0, 0xD9573F), (Seen(-9.4f, 1.6f), 0, 0x3F8FA8), (Seen(5.9f, 1.7f), 0, 0xE5A93A),
        (Seen(9.8f, 2.6f), 0, 0x7F6BB0), (Seen(-5.4f, 6.6f), 0, 0x6E9E58),
        (Seen(6.6f, 7), 0, 0xD77F8E), (Seen(-7.4f, -5.4f), 90, 0xE5A93A), (Seen(7.4f, -5.6f), 0, 0x3F8FA8),
    ];

    public static Place Build() => Build(AddCast, light: null);

    /// <summary>After closing time, when others come to look as well.</summary>
    public static Place BuildLate() => Build(AddRivals, light =>
    {
        // Only these three colours change after closing time; the rest of the light stays as in
        // the daytime version.
        light.sunColor = new Vector3(1.5f, 0.86f, 0.5f);
        light.skyColor = new Vector3(0.36f, 0.34f, 0.58f);
        light.fogColor = new Vector3(0.4f, 0.26f, 0.34f);
    });

    private static Place Build(Action<Place> addCast, Action<Lighting>? light)
    {
        // A fixed seed gives both versions the same square. The figures are added after the last
        // random draw, so they cannot disturb it.
        var place = new PlaceBuilder(seed: 13);
        var (mesh, random) = (place.mesh, place.random);
        Ground.Build(place.flat);
        // These are 170 tries, not 170 slabs: a point off the path is dropped. Asking for more
        // than 0.9 keeps slabs away from the path's soft edge.
        for (var i = 0; i < 170; i++)
        {
            var at = random.OnGround(13);
            if (Ground.PathAt(at) > 0.9f)
                place.flat.Place(at, random.Next(90)).Paint(0xB9A27C, random.Between(0.88f, 1.1f))
                    .Box(new Vector3(0, 0.005f, 0), new Vector3(random.Between(0.4f, 0.8f), 0.03f, random.Between(0.35f, 0.6f)));
        }

        mesh.GreatScales(Seen(0.9f, 2.2f), 40, 1.2f);
        // Drawing something does not reserve its ground. Without the block, grass and flowers
        // could grow through the scales.
        place.Block(Seen(0.9f, 2.2f), 5, 5);
        foreach (var (at, yaw, stripe) in Stalls)
        {
            mesh.Stall(at, yaw, stripe, random);
            place.Block(at, 3, 3);
        }

        foreach (var (at, radius) in (ReadOnlySpan<(Vector3, float)>)[(Seen(-2.6f, 1.2f), 0.8f), (Seen(4, -4.4f), 0.95f),
            (Seen(-3.7f, -4.2f), 0.7f), (Seen(9.3f, -0.6f), 0.75f)])
        {
            mesh.ButtonHeap(at, radius, random);
            place.Block(at, 2, 2);
        }

        // Both strings meet at one point behind the scales, 4.2 high, so its two copies must stay
        // equal.
        mesh.Bunting(Seen(-7, 3) + new Vector3(0, 3, 0), Seen(0.9f, 3.6f) + new Vector3(0, 4.2f, 0));
        mesh.Bunting(Seen(0.9f, 3.6f) + new Vector3(0, 4.2f, 0), Seen(7.6f, 3.4f) + new Vector3(0, 3, 0));
        mesh.LootChest(Seen(-10.6f, -3.6f), 0, 0x3F8FA8);
        mesh.Dumpster(Seen(10.4f, -4.4f), 0, 0x4F7F8C, random);
        mesh.Crate(Seen(2.6f, -5), 20);
        mesh.Crate(Seen(-4.9f, -5.6f), -12);
        mesh.Barrel(Seen(3.4f, 4.9f), 0x7F6BB0);
        mesh.Sack(Seen(-7.4f, 0.4f), 0xD8C49A, random);
        mesh.Lamp(Seen(-1.9f, -3.4f), 20);
        foreach (var (at, leaf) in (ReadOnlySpan<(Vector3, uint)>)[(Seen(-11.6f, 5.4f), 0xD9A23A), (Seen(2.4f, 10), 0x7F9E45),
            (Seen(12.6f, 6), 0x8FA83E), (Seen(-2.6f, 10.6f), 0x8FA83E)])
            mesh.Tree(at, random.Between(0.95f, 1.2f), leaf, random);

        // Plants keep off the paths and half a metre away from blocked ground. Between 0.05 and
        // 0.9 the edge of a path gets neither plants nor slabs.
        bool IsFree(Vector3 at) => Ground.PathAt(at) < 0.05f && place.IsFree(at, 0.5f);
        place.Scatter(18, 11, IsFree, at => place.flat.Flowers(at, random));
        place.Scatter(320, 12, IsFree, at => place.flat.Grass(at, Palette.SeenAs(Palette.D1.ground), random));
        // A null light means that nothing is altered for the daytime version.
        var finished = place.Finish(light);
        addCast(finished);
        return finished;
    }

    private static void AddCast(Place place)
    {
        // The hero aims at the place of the first enemy below, so change both together. That one
        // is being hit while the shot goes off, the second runs up from the right, and the third
        // comes from behind the hero's back.
        var hero = Seen(-0.7f, -2);
        place.Add(VavModel.Build(VavLook.Of(Sex.Male, 1, 2, 2, 1), VavDress.Suit(2), "shotgun_1", "bag_2"), hero,
            YawTo(hero, Seen(3, -1.7f)), Blows.Of(WeaponStyle.Shotgun, 0), 0.1f);
        foreach (var (kind, weapon, accent, at, clip, seconds) in (ReadOnlySpan<(FeltedKind, string?, uint, Vector3, Clip, float)>)
            [
                (FeltedKind.Middle, "golf_1", Palette.D1.accent, Seen(3, -1.7f), Clips.Hit, 0.1f),
                (FeltedKind.Small, "pistol_1", Palette.D1.accent, Seen(5.6f, -0.4f), Clips.Run, 0.2f),
                (FeltedKind.Small, "knife_2", Palette.D2.accent, Seen(-4, -1.7f), Clips.Run, 0.1f),
            ])
            place.Add(FeltedModel.Build(kind, accent, weapon), at, YawTo(at, hero), clip, seconds);
    }

    /// <summary>
    /// The first is the hero of the daytime version again, with the same look, suit, weapon and
    /// bag. Each turns towards the other's place, and both are caught early in their shots.
    /// </summary>
    private static void AddRivals(Place place)
    {
        var (first, second) = (Seen(-3, -1.8f), Seen(3.2f, -1.4f));
        place.Add(VavModel.Build(VavLook.Of(Sex.Male, 1, 2, 2, 1), VavDress.Suit(2), "shotgun_1", "bag_2"), first, YawTo(first, second),
            Blows.Of(WeaponStyle.Shotgun, 0), 0.1f);
        place.Add(VavModel.Build(VavLook.Of(Sex.Female, 2, 0, 1, 3), VavDress.Suit(1), "rifle_2", "bag_1"), second, YawTo(second, first),
            Blows.Of(WeaponStyle.Rifle, 0), 0.08f);
    }
}
