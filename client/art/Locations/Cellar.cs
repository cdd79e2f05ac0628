/*
 * Builds a brick cellar into a PlaceBuilder: a checkered floor with high walls at the back, solid
 * blocks, and low ledges with things on them. Sill gets its ledge from Masonry, and both Masonry
 * and the back walls get their loose bricks from Lay. Lay works from wherever the mesh was last
 * placed, so a wall has to be placed before its bricks are laid.
 */
using System.Numerics;
using Game.Art.Places;
using Vessel.Maths;
using Vessel.Models;

namespace Game.Art.Locations;

/// <summary>Damp brick, and tiles that were white once.</summary>
internal static class Cellar
{
    private const float Height = 5.8f;
    private const uint Brick = 0x96503C;

    public static void Build(PlaceBuilder place, Vector2 size)
    {
        // The step from tile to tile. Slabs are 0.025 smaller, which leaves the joints. Starting
        // at -2 and -9, the floor reaches 1.9 and 8.55 beyond the origin.
        const float tile = 0.95f;

        // They go on to where the way leads out.
        for (var x = -2; x * tile < size.X; x++)
            for (var z = -9; z * tile < size.Y; z++)
                place.flat.Place(new Vector3((x + 0.5f) * tile, 0, (z + 0.5f) * tile))
                    .Paint((x + z) % 2 == 0 ? 0xA9B2AEu : 0x738A8Eu, place.random.Between(0.9f, 1.05f)).Slab(tile - 0.025f, tile - 0.025f);
        BackWalls.Build(place, size, 0, Height, Brick, roof: 0.3f, mesh => Lay(mesh, BackWalls.Part, Height, place.random));
    }

    /// <summary>A low ledge towards the viewer, with all that was carried down and never up again.</summary>
    public static void Sill(PlaceBuilder place, Rect area)
    {
        const float height = 1.05f;
        const float gap = 2.3f;

        var (mesh, random) = (place.mesh, place.random);
        Masonry(place, area, height);
        for (var x = gap / 2; x < area.width; x += gap)
        {
            for (var z = gap / 2; z < area.height; z += gap)
            {
                // Counted from the right and bottom edges, so what is left over stays at the other
                // two: a width of 5 gets columns at 1.15 and 3.45. The 0.1 clears the top of the
                // ledge, which ends at height + 0.09.
                var at = new Vector3(area.right - x, height + 0.1f, area.bottom - z) + random.OnGround(0.3f);
                // Both 5 and 6 fall to the default, so towels come twice as often as anything
                // else.
                switch (random.Next(7))
                {
                    case 0: mesh.Crate(at, random.Next(90)); break;
                    case 1: mesh.Barrel(at, Palette.Dyes[random.Next(Palette.Dyes.Length)]); break;
                    case 2: mesh.WashingMachine(at, random.Next(-20, 20), 0xCFC8BA); break;
                    case 3: mesh.Bucket(at, random); break;
                    case 4: mesh.Sack(at, 0xC9B48C, random); break;
                    default: mesh.Towels(at, random.Next(90), random.Next(1, 4), new Vector3(1.25f, 0.27f, 1), random); break;
                }
            }
        }
    }

    /// <summary>A block of brick that fills its area. Long sides have a pipe, and a lamp.</summary>
    public static void Masonry(PlaceBuilder place, Rect area, float height = Height)
    {
        var mesh = place.mesh;
        mesh.Place(new Vector3(area.center.X, 0, area.center.Y)).Paint(Brick).Box(new Vector3(0, height / 2, 0), new Vector3(area.width, height, area.height))
            .Paint(0x98958C).Box(new Vector3(0, height, 0), new Vector3(area.width + 0.16f, 0.16f, area.height + 0.16f))
            .Paint(0x4E474A).Box(new Vector3(0, height + 0.04f, 0), new Vector3(area.width - 0.5f, 0.1f, area.height - 0.5f));
        // Just the sides towards -z and -x get bricks, since the viewer looks from there. The yaw
        // of 90 turns the second so that its front, too, looks along its own -z.
        ReadOnlySpan<(Vector3, float, float)> walls = [(new(0, 0, -area.height / 2), 0, area.width), (new(-area.width / 2, 0, 0), 90, area.height)];
        foreach (var (front, yaw, length) in walls)
        {
            mesh.Place(new Vector3(area.center.X, 0, area.center.Y) + front, yaw);
            Lay(mesh, length, height, place.random);
            // Bricks are laid by now, so low or short walls still have them. A ledge of 1.05 stops
            // here.
            if (height < 2 || length < 5)
                continue;

            var (end, top) = (length / 2 - 0.6f, height - 0.55f);
            mesh.PipePart(place.random.Next(2) == 0 ? Palette.Copper : 0x7C8C96, 0.11f,
                new Vector3(-end, top, -0.28f), new Vector3(end, top, -0.28f), new Vector3(end, 0.1f, -0.28f));
            // Stays below the pipe: a wall of 2 has its pipe at 1.45 and the lamp at 0.95.
            mesh.WallLamp(new Vector3(0, MathF.Min(1.9f, top - 0.5f), -0.04f));
        }
    }

    // Some bricks are lighter than others; that is enough for a wall.
    private static void Lay(MeshBuilder mesh, float length, float height, Random random)
    {
        const float course = 0.22f;
        // Whole rows only, so that none sticks out on top: 5.8 gives 25, the highest at 5.42, and
        // 1.05 gives 3.
        var courses = (int)((height - 0.2f) / course);
        var count = MathF.Ceiling(length * height * 1.5f);
        for (var i = 0; i < count; i++)
        {
            // No two lie in one plane, or they would flicker where one covers the other.
            var more = 0.015f * i / count;
            // Taking 0.5 off the length keeps a brick of 0.42 from reaching past the ends of the
            // wall.
            mesh.Part(new Vector3(random.Between(-0.5f, 0.5f) * (length - 0.5f), 0.14f + random.Next(courses) * course, -0.015f - more))
                .Paint(Brick, random.Between(0.76f, 1.28f)).Box(default, new Vector3(0.42f, 0.17f + more, 0.05f));
        }
    }
}
