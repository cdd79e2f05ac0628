/*
 * Puts together the house and its garden as one finished place. Build lays the ground and four
 * floors, lets BuildWalls and Furnish add to the same PlaceBuilder, then sets the garden pieces
 * and scatters plants around them. Finish turns the builder into a Place, and the one figure is
 * added to that result afterwards. Floors, walls and furniture share one set of coordinates, so
 * moving a wall means moving its floor and furniture too.
 */
using System.Numerics;
using Game.Art.Motion;
using Game.Art.Props;
using Game.Art.Vavs;
using static Game.Art.GameView;

namespace Game.Art.Places;

/// <summary>The player's home at tier 4: living room, bathroom, workshop and bedroom, and weeds all around.</summary>
public static class Home
{
    /// <summary>
    /// Covers the living room and the inner partitions; the other rooms give their own colours in
    /// the wall table.
    /// </summary>
    private const uint Paper = 0xE6D9BC;
    private const uint Planks = 0xC08E58;

    public static Place Build()
    {
        // A fixed seed makes the garden come out the same on each build, as long as the order of
        // the random draws stays.
        var place = new PlaceBuilder(seed: 13);
        var (mesh, random) = (place.mesh, place.random);
        // The path ends at (0, 0, -3), in the middle of the front doorway. The terrain is kept in
        // a variable because the scattering below asks it where the path runs.
        var ground = new Terrain(Palette.D1, 0.9f, [Seen(-3, -14), new Vector3(-1, 0, -5), new Vector3(0, 0, -3)]);
        ground.Build(place.flat);

        // Floors are given by centre and size: this one spans -3 to 3, the bathroom starts at 5.1
        // - 2 = 3.1, and the partition at 3.05 covers the gap between them.
        mesh.Floor(new Vector3(0, 0, 0), 6, 6, Planks, isTiled: false, random);
        mesh.Floor(new Vector3(5.1f, 0, 0), 4, 6, 0x9FC4C4, isTiled: true, random);
        mesh.Floor(new Vector3(0, 0, 5.1f), 6, 4, 0xA98A6A, isTiled: false, random);
        mesh.Floor(new Vector3(5.1f, 0, 5.1f), 4, 4, 0xB58C76, isTiled: false, random);
        BuildWalls(place);
        Furnish(place);

        mesh.Fence(new Vector3(-5.6f, 0, -5.6f), new Vector3(-1.8f, 0, -5.9f), random);
        mesh.Fence(new Vector3(0.6f, 0, -5.9f), new Vector3(8.6f, 0, -5.4f), random);
        mesh.Fence(new Vector3(-5.6f, 0, -5.6f), new Vector3(-5.9f, 0, 8), random);
        mesh.ClothesLine(new Vector3(2.6f, 0, -4.5f), new Vector3(7, 0, -4.3f), random);
        mesh.Tree(new Vector3(-4.6f, 0, 8), 1, 0x8FA83E, random);
        mesh.Hamper(new Vector3(-4.3f, 0, -2.6f), 0);
        mesh.Lamp(new Vector3(1.7f, 0, -4.1f), 120);
        mesh.Barrel(new Vector3(-4.2f, 0, 0.6f), 0x3F8FA8);
        mesh.Crate(new Vector3(-4.4f, 0, 2.2f), 12);
        // Keeps plants at least 0.6 away from the outer walls and off the path. The point (2, 0,
        // 2) fails since it lies in the living room.
        bool IsOutside(Vector3 at) => (at.X < -3.6f || at.Z < -3.6f || at.X > 7.8f || at.Z > 7.8f) && ground.PathAt(at) < 0.05f;
        // These three scatterings draw from the same random, so a change to the bushes also
        // changes the flowers and grass after them.
        place.Scatter(44, 12, IsOutside, at => mesh.Bush(at, random.Between(0.4f, 0.8f), 0x6E9440, random));
        place.Scatter(30, 12, IsOutside, at => place.flat.Flowers(at, random));
        place.Scatter(800, 12, IsOutside, at => place.flat.Grass(at, Palette.SeenAs(Palette.D1.ground), random));

        var finished = place.Finish();
        // She stands on the floor at 0.08, just behind the doorway from living room to workshop.
        finished.Add(VavModel.Build(VavLook.Of(Sex.Female, 0, 3, 0, 3), new VavDress(1, 1, 0, 0)), new Vector3(-0.6f, 0.08f, 3.6f), 0,
            Clips.Open,
            0.3f);
        return finished;
    }

    private static void BuildWalls(PlaceBuilder place)
    {
        const float west = -3, middle = 3.05f, east = 7.1f, south = -3, between = 3.05f, north = 7.1f;
        // Doorways are the gaps between two entries on one line: the front door from -0.8 to 0.8,
        // the bathroom from -0.6 to 0.9, the workshop from -1.6 to 0 and the bedroom from 4.4 to
        // 5.8. A wall between two rooms is listed once.
        ReadOnlySpan<(float x, float z, float toX, float toZ, uint paper)> walls =
        [
            (west, south, -0.8f, south, Paper), (0.8f, south, middle, south, Paper), (middle, south, east, south, 0xB8D2D0),
            (west, south, west, between, Paper), (west, between, west, north, 0xCDB99A), (east, south, east, between, 0xB8D2D0),
                (east, between, east, north, 0xD8B8B0),
            (west, north, middle, north, 0xCDB99A), (middle, north, east, north, 0xD8B8B0),
            (middle, south, middle, -0.6f, Paper), (middle, 0.9f, middle, between, Paper), (west, between, -1.6f, between, Paper),
                (0, between, middle, between, Paper),
            (middle, between, middle, 4.4f, Paper), (middle, 5.8f, middle, north, Paper), (middle, between, east, between, 0xB8D2D0),
        ];
        foreach (var (x, z, toX, toZ, paper) in walls)
            place.Wall(new Vector3(x, 0, z), new Vector3(toX, 0, toZ), paper);
    }

    private static void Furnish(PlaceBuilder place)
    {
        var (mesh, random) = (place.mesh, place.random);
        mesh.Rug(new Vector3(-0.2f, 0, -0.2f), 1.5f, 0xC4553F);
        mesh.Armchair(new Vector3(-2, 0, 0.6f), -60, 0x3F7F8C);
        mesh.Stove(new Vector3(1.9f, 0, 2.4f), 0);
        mesh.LootChest(new Vector3(-1.9f, 0, 2.3f), 0, 0x8A6A4A);
        mesh.WashingMachine(new Vector3(4.1f, 0, 2.3f), 0, 0xE8E2D6);
        mesh.WashTub(new Vector3(5.9f, 0, 0.4f), 0x7FC4D8, random);
        mesh.Towels(new Vector3(6.3f, 0.08f, 2.3f), 10, 5, new Vector3(0.8f, 0.16f, 0.6f), random);
        // Each name is completed to a key such as Building_home_metal_2, so it has to match a prop
        // model. The body is copied into the house mesh at the frame set by Place.
        foreach (var (name, x, z, yaw) in (ReadOnlySpan<(string, float, float, float)>)[("metal_2", -1.5f, 6.2f, 0),
            ("weapon_0", 1.3f, 6.2f, 0), ("fabric_1", 2.1f, 4.3f, 90)])
            mesh.Place(new Vector3(x, 0.08f, z), yaw).Add(PropModels.Get($"Building_home_{name}").body, Matrix4x4.Identity);
        mesh.Bed(new Vector3(5.9f, 0, 5.6f), 0, 0xB04A78);
        mesh.Crate(new Vector3(3.9f, 0, 6.4f), 10, 0.8f);
    }
}
