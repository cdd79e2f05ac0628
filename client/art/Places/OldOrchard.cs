/*
 * Builds the orchard as one finished place: ground with two paths, trees with fruit, things left
 * lying about, then flowers and grass where there is room. Trees are blocked in the builder as
 * they are planted, and the scattering afterwards asks for free spots, so that order has to stay.
 * The small figures and the hero are added by AddCast once Finish has returned the Place.
 */
using System.Numerics;
using Game.Art.Motion;
using Game.Art.Vavs;
using Vessel.Animation;
using Vessel.Models;
using static Game.Art.GameView;

namespace Game.Art.Places;

/// <summary>Apples in rows, and a ladder that nobody came down from. The guard says they are counted.</summary>
public static class OldOrchard
{
    private const uint Apple = 0xE4573D;

    /// <summary>
    /// Two paths, the second branching off the first at (-1, -1.4). Build draws this terrain and
    /// also asks it how near a spot is to a path.
    /// </summary>
    private static readonly Terrain Ground = new(Palette.D1, 0.9f,
        [Seen(-15, -2), Seen(-7, -2.6f), Seen(-1, -1.4f), Seen(4, -1.8f), Seen(8.5f, 0.6f), Seen(15, 1)],
        [Seen(-1, -1.4f), Seen(-0.4f, 3), Seen(-1.4f, 8), Seen(-1, 15)]);

    public static Place Build()
    {
        var place = new PlaceBuilder(seed: 11);
        var (mesh, random) = (place.mesh, place.random);
        Ground.Build(place.flat);

        ReadOnlySpan<Vector3> trees =
        [
            Seen(-9.6f, 2.4f), Seen(-5.6f, 3.2f), Seen(3.2f, 3), Seen(7.4f, 4.2f), Seen(-7.6f, 7.4f), Seen(-3.6f, 8), Seen(2.6f, 7.6f),
            Seen(6.6f, 8.6f), Seen(11, 7),
            Seen(-10.4f, -5.6f), Seen(9.8f, -4.6f), Seen(12.4f, 1.8f), Seen(-13, 5),
        ];
        // The span is copied to an array because Index works on sequences, which a span is not.
        // Trees 0, 3, 6, 9 and 12 get the other leaf colour.
        foreach (var (i, at) in trees.ToArray().Index())
        {
            // Tree and fruit get the same size, so that the apples sit where the crown is.
            var size = random.Between(0.85f, 1.05f);
            mesh.Tree(at, size, i % 3 == 0 ? 0x8FA83Eu : 0x7F9E45u, random);
            mesh.Fruit(at, size, Apple, random);
            // Read by IsFree below, so that no flowers or grass are scattered into the trunk.
            place.Block(at, 1, 1);
            for (var fallen = 0; fallen < 4; fallen++)
                mesh.Place(at + random.OnGround(1.7f) + new Vector3(0, 0.1f, 0)).Paint(Apple, random.Between(0.85f, 1.05f))
                    .Ball(0.12f, 5, 4);
        }

        Ladder(mesh, Seen(2.3f, 1.9f), Seen(3, 2.9f), 2.7f);
        foreach (var (at, radius) in (ReadOnlySpan<(Vector3, float)>)[(Seen(1.1f, 1.6f), 0.5f), (Seen(-4.2f, 1.5f), 0.55f),
            (Seen(-3.1f, 1.2f), 0.42f)])
            Basket(mesh, at, radius, random);
        mesh.Shed(Seen(-8.6f, -1.2f) + new Vector3(0, 0, 1), 0, 3.4f, 2.4f, random);
        mesh.LootChest(Seen(7.7f, 1.9f), 0, 0x3F8FA8);
        mesh.SockScarecrow(Seen(4.6f, -4.4f), 200);
        mesh.ClothesLine(Seen(-5.4f, -4.9f), Seen(-1, -5.3f), random);
        mesh.Fence(Seen(2.2f, -5.9f), Seen(7.4f, -5.5f), random);
        mesh.Crate(Seen(5.4f, 0.4f), 14);
        mesh.Sack(Seen(5.9f, -0.4f), 0xD8C49A, random);

        // A spot has to pass both tests: almost no path under it, and clear of the blocked trees.
        bool IsFree(Vector3 at) => Ground.PathAt(at) < 0.05f && place.IsFree(at, 0.7f);
        place.Scatter(30, 11, IsFree, at => place.flat.Flowers(at, random));
        place.Scatter(460, 12, IsFree, at => place.flat.Grass(at, Palette.SeenAs(Palette.D1.ground), random));
        var finished = place.Finish();
        AddCast(finished);
        return finished;
    }

    private static void Ladder(MeshBuilder mesh, Vector3 foot, Vector3 tree, float height)
    {
        // Leans all the way to the tree: up is the level way from foot to tree plus the height.
        // The cross product with the vertical gives a level direction across it, 0.3 to each side.
        // Foot and tree must not stand at the same spot, or Normalize has no direction and gives
        // NaN.
        var (up, side) = (tree - foot + new Vector3(0, height, 0), Vector3.Normalize(Vector3.Cross(tree - foot, Vector3.UnitY)) * 0.3f);
        mesh.Place(foot).Paint(Palette.Wood, 1.1f).Tube(side, up + side * 0.7f, 0.05f, 0.045f, 5)
            .Tube(-side, up - side * 0.7f, 0.05f, 0.045f, 5);
        // Six rungs at sevenths of the way up. The poles close in to 0.7 of their distance while
        // the rungs keep their length, so they stick out more towards the top.
        for (var i = 1; i < 7; i++)
            mesh.Tube(up * (i / 7f) - side * 1.1f, up * (i / 7f) + side * 1.1f, 0.035f, 0.035f, 4);
    }

    private static void Basket(MeshBuilder mesh, Vector3 place, float radius, Random random)
    {
        mesh.Place(place).Paint(0xC79A5E).Lathe(9, (radius * 0.75f, 0), (radius, 0.45f), (radius * 0.9f, 0.47f), (0, 0.36f)).Paint(0xA87C46)
            .Lathe(9, (radius * 0.92f, 0.18f), (radius * 0.96f, 0.27f));
        // Fruit keeps its size whatever the radius of the basket; only the area it is spread over
        // grows.
        for (var i = 0; i < 8; i++)
            mesh.Part(random.OnGround(radius * 0.62f) + new Vector3(0, 0.44f + i % 3 * 0.06f, 0)).Paint(Apple, random.Between(0.88f, 1.12f))
                .Ball(0.14f, 6, 4);
    }

    private static void AddCast(Place place)
    {
        // Fixed before anybody is added, because both opponents turn towards it.
        var hero = Seen(-1.2f, -1.5f);
        place.Add(VavModel.Build(VavLook.Of(Sex.Female, 0, 3, 0, 3), new VavDress(1, 1, 1, 0), "golf_1", "bag_1"), hero,
            YawTo(hero, Seen(4, 0)), Clips.Run, 0.1f);
        place.Add(FeltedModel.Build(FeltedKind.Middle, Palette.D1.accent, "bat_0"), Seen(6, 1.5f), YawTo(Seen(6, 1.5f), hero),
            Clips.Idle, 0.8f);
        place.Add(FeltedModel.Build(FeltedKind.Small, Palette.D1.accent), Seen(2, -2.6f), YawTo(Seen(2, -2.6f), hero), Clips.Run, 0.2f);
    }
}
