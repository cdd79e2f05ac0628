using System.Numerics;
using Game.Art.Places;
using Vessel.Models;

namespace Game.Art.Locations;

/// <param name="lane">Lines that lead across the floor.</param>
public sealed record TileColors(uint light, uint dark, uint lane, uint wall);

/// <summary>A washhouse: tiles everywhere, and high walls only where they hide nobody.</summary>
internal static class TiledRoom
{
    private const float Tile = 1.5f;
    private const float Margin = 13;
    private const int LaneStep = 9;

    // The machines stand before it.
    private const float WallToBorder = 3.8f;
    private const float WallHeight = 3.3f;
    private const float WallPart = 4;

    public static void Build(PlaceBuilder place, Vector2 size, TileColors colors)
    {
        var (width, depth) = (size.X - WallToBorder, size.Y - WallToBorder);
        for (var x = (int)(-Margin / Tile); x * Tile < width; x++)
        {
            for (var z = (int)(-Margin / Tile); z * Tile < depth; z++)
            {
                var isLane = Modulo(x, LaneStep) == 0 || Modulo(z, LaneStep) == 0;
                place.flat.Place(new Vector3((x + 0.5f) * Tile, 0, (z + 0.5f) * Tile))
                    .Paint(isLane ? colors.lane : Modulo(x + z, 2) == 0 ? colors.light : colors.dark, place.random.Between(0.94f, 1.03f))
                    .Slab(Tile - 0.03f, Tile - 0.03f);
            }
        }

        for (var x = 0; x * Tile < width; x += LaneStep)
            for (var z = 0; z * Tile < depth; z += LaneStep)
                place.flat.Drain(new Vector3((x + 0.5f) * Tile, 0, (z + 0.5f) * Tile));

        for (var along = -Margin; along < Math.Max(size.X, size.Y); along += WallPart)
        {
            BuildWall(place.mesh, new Vector3(along + WallPart / 2, 0, depth), 0, colors.wall);
            BuildWall(place.mesh, new Vector3(width, 0, along + WallPart / 2), 90, colors.wall);
        }
    }

    // In short parts, since fog is a matter of corners. What lies behind is the rest of the house.
    private static void BuildWall(MeshBuilder mesh, Vector3 middle, float yaw, uint color) => mesh.Place(middle, yaw).Paint(color)
        .Box(new Vector3(0, WallHeight / 2, Margin / 2), new Vector3(WallPart, WallHeight, Margin)).Paint(color, 0.66f)
        .Box(new Vector3(0, WallHeight + 0.02f, Margin / 2 + 0.35f), new Vector3(WallPart, 0.04f, Margin)).Paint(0xF2ECDC)
        .Box(new Vector3(0, WallHeight - 0.75f, -0.03f), new Vector3(WallPart, 0.45f, 0.1f));

    private static int Modulo(int value, int divisor) => (value % divisor + divisor) % divisor;
}
