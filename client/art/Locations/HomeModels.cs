using System.Numerics;
using Game.Art.Places;
using Vessel.Models;

namespace Game.Art.Locations;

/// <param name="newest">The last room, which the builder tints while it is only planned.</param>
/// <param name="focus">The middle of that room.</param>
public sealed record HomeModel(MeshData body, MeshData newest, Vector3 focus);

/// <summary>
/// A player's home: nine rooms of three by three cells, one more with each tier. Neighbours are joined by a door, and one enters the living
/// room from the south.
/// </summary>
public static class HomeModels
{
    public const int Tiers = 9;

    private const float Cell = 3;
    private const float Side = 3 * Cell;
    private const float Door = 1.8f;

    private static readonly (int x, int y, uint floor, bool isTiled, uint paper)[] Rooms =
    [
        (8, 5, 0xC08E58, false, 0xE6D9BC), (11, 5, 0x9FC4C4, true, 0xB8D2D0), (5, 5, 0x9A9C98, true, 0xB4BCC0),
        (8, 8, 0xD6B98A, true, 0xE0C49A), (11, 8, 0xA98A6A, false, 0xCDB99A), (5, 8, 0xB09A7C, false, 0xD2CCB0),
        (5, 11, 0xB58C76, false, 0xD8B8B0), (8, 11, 0x8F6A4C, false, 0x9AB09A), (11, 11, 0x9C8466, false, 0xC4B494),
    ];

    private static readonly HomeModel?[] Models = new HomeModel?[Tiers + 1];

    public static HomeModel Get(int tier) => Models[tier] ??= Build(tier);

    private static HomeModel Build(int tier)
    {
        var (body, newest) = (new MeshBuilder(), new MeshBuilder());
        var edges = new HashSet<(int x, int y, bool isAlongX)>();
        // The newest room first, so that the walls it shares are its own: they get a door with it.
        for (var i = tier - 1; i >= 0; i--)
        {
            var (x, y, floor, isTiled, paper) = Rooms[i];
            var mesh = i == tier - 1 ? newest : body;
            mesh.Floor(MiddleOf(i) - new Vector3(0, 0.04f, 0), Side, Side, floor, isTiled, new Random(i));
            foreach (var (edgeX, edgeY, isAlongX, otherX, otherY) in (ReadOnlySpan<(int, int, bool, int, int)>)[
                (x, y, true, x, y - 3), (x, y + 3, true, x, y + 3), (x, y, false, x - 3, y), (x + 3, y, false, x + 3, y)])
            {
                if (!edges.Add((edgeX, edgeY, isAlongX)))
                    continue;

                var isEntrance = i == 0 && isAlongX && edgeY == y;
                var hasDoor = isEntrance || Rooms.Take(tier).Any(room => room.x == otherX && room.y == otherY);
                Wall(mesh, new Vector3(edgeX * Cell, 0, edgeY * Cell), isAlongX ? Vector3.UnitX : Vector3.UnitZ, hasDoor, paper, 0.202f + i * 0.002f);
            }
        }

        // Weeds wait where the next rooms will be.
        var random = new Random(tier);
        for (var i = tier; i < Tiers; i++)
        {
            for (var plant = 0; plant < 30; plant++)
            {
                var at = MiddleOf(i) + random.OnGround(Side / 2 - 0.6f);
                if (plant < 3)
                    body.Bush(at, random.Between(0.4f, 0.9f), 0x6E9440, random);
                else if (plant < 9)
                    body.Flowers(at, random);
                else if (plant < 11)
                    body.Stones(at, random);
                else if (plant < 12)
                    body.Mushrooms(at, random);
                else
                    body.Grass(at, Palette.SeenAs(Palette.D1.ground), random);
            }
        }

        body.Rug(MiddleOf(0) - new Vector3(0, 0.04f, 0), 1.8f, 0xC4553F);
        return new HomeModel(body.Build(), newest.Build(), MiddleOf(tier - 1));
    }

    private static Vector3 MiddleOf(int room) => new(Rooms[room].x * Cell + Side / 2, 0, Rooms[room].y * Cell + Side / 2);

    /// <param name="thickness">Differs from room to room: where two walls of one thickness meet, their papers would flicker.</param>
    private static void Wall(MeshBuilder mesh, Vector3 from, Vector3 way, bool hasDoor, uint paper, float thickness)
    {
        if (!hasDoor)
        {
            mesh.Wall(from, from + way * Side, paper, thickness);
            return;
        }

        var (left, right) = (from + way * (Side - Door) / 2, from + way * (Side + Door) / 2);
        mesh.Wall(from, left, paper, thickness);
        mesh.Wall(right, from + way * Side, paper, thickness);
        foreach (var post in (ReadOnlySpan<Vector3>)[left, right])
            mesh.Place(post).Paint(Palette.DarkWood).Box(new Vector3(0, 0.66f, 0), new Vector3(0.26f, 1.32f, 0.26f));
        mesh.NightLight(left + new Vector3(0, 1.32f, 0));
        mesh.Place((left + right) / 2).Paint(0xD8B070)
            .Box(new Vector3(0, 0.03f, 0), new Vector3(way.X * Door + 0.5f, 0.03f, way.Z * Door + 0.5f));
    }
}
