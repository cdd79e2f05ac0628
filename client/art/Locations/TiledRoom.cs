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

    // Room for the machines, which stand before the walls.
    private const float WallToBorder = 3.8f;
    private const float WallHeight = 3.3f;

    // How far the waiting washing reaches towards the viewer: as far as one sees.
    private const float Waiting = 9;
    private const float HeapStep = 1.8f;

    /// <param name="near">Where the ground that people can reach begins, on the two sides that are open towards the viewer.</param>
    public static void Build(PlaceBuilder place, Vector2 size, TileColors colors, float near)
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

        for (var far = near - HeapStep / 2; far > near - Waiting; far -= HeapStep)
        {
            for (var along = far; along < width; along += HeapStep)
                Wait(place, new Vector3(along, 0, far));
            for (var along = far + HeapStep; along < depth; along += HeapStep)
                Wait(place, new Vector3(far, 0, along));
        }

        BackWalls.Build(place, new Vector2(width, depth), -Margin, WallHeight, colors.wall, roof: 0.66f, mesh => Adorn(mesh, colors, place.random));
    }

    // A stripe on the wall; on the roof, what a washhouse needs.
    private static void Adorn(MeshBuilder mesh, TileColors colors, Random random)
    {
        const float half = BackWalls.Part / 2;

        mesh.Paint(0xF2ECDC).Box(new Vector3(0, WallHeight - 0.75f, -0.03f), new Vector3(BackWalls.Part + 0.002f, 0.45f, 0.1f));
        foreach (var (far, radius) in (ReadOnlySpan<(float, float)>)[(1.3f, 0.2f), (1.9f, 0.12f)])
            mesh.Paint(colors.lane, 0.8f).Tube(new Vector3(-half, WallHeight + 0.3f, far), new Vector3(half, WallHeight + 0.3f, far), radius, radius, 6);
        mesh.Paint(Palette.DarkSteel).Box(new Vector3(0, WallHeight + 0.15f, 1.55f), new Vector3(0.16f, 0.3f, 1.2f));

        var (x, hasSkylight) = (random.Between(-0.8f, 0.8f), random.Next(2) == 0);
        if (hasSkylight)
            mesh.Paint(0xF2ECDC, 0.75f).Box(new Vector3(x, WallHeight + 0.12f, 4.4f), new Vector3(2, 0.24f, 1.5f)).Paint(0x9FD8D0, 0.85f)
                .Box(new Vector3(x, WallHeight + 0.2f, 4.4f), new Vector3(1.7f, 0.16f, 1.2f));
        else
            mesh.Part(new Vector3(x, WallHeight, 3.8f)).Paint(Palette.Iron).Lathe(8, (0.32f, 0), (0.32f, 0.6f), (0.6f, 0.6f), (0.46f, 0.85f), (0, 0.95f));
    }

    // A heap of washing or a container that waits for its turn. It is low, as one looks over it, and out of reach.
    private static void Wait(PlaceBuilder place, Vector3 at)
    {
        var random = place.random;
        at += random.OnGround(0.25f);
        switch (random.Next(8))
        {
            case 0 or 1 or 2: place.mesh.Towels(at, random.Next(-20, 20), random.Next(1, 4), new Vector3(1.25f, 0.3f, 1), random); break;
            case 3: place.mesh.Hamper(at, random.Next(90)); break;
            case 4: place.mesh.Crate(at, random.Next(90)); break;
            case 5: place.mesh.Barrel(at, Palette.Dyes[random.Next(Palette.Dyes.Length)]); break;
        }
    }

    private static int Modulo(int value, int divisor) => (value % divisor + divisor) % divisor;
}
