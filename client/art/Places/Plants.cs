/*
 * Adds plants and small ground litter to a MeshBuilder. Each method sets the position with Place
 * or Part, then the colour with Paint, and then adds shapes that use both, so that order matters.
 * Variation comes from the caller's Random, and an extra draw shifts everything built after it.
 * Lathe profiles are pairs of radius and height, from the bottom up.
 */
using System.Numerics;
using Vessel.Models;

namespace Game.Art.Places;

/// <summary>Round and soft, so that they frame the figures and do not compete with them.</summary>
public static class Plants
{
    public static readonly uint[] FlowerColors = [0xF4DE5A, 0xF4F1EA, 0xE8688E, 0x9080E0, 0xF09848];

    public static void Tree(this MeshBuilder mesh, Vector3 place, float size, uint leaf, Random random)
    {
        mesh.Place(place, random.Next(360), size).Paint(0x7A5638).Lathe(6, (0.3f, 0), (0.18f, 0.5f), (0.14f, 2));
        ReadOnlySpan<(float x, float y, float z, float radius)> puffs = [(0, 2.5f, 0, 1.15f), (0.75f, 2, 0.25f, 0.7f),
            (-0.6f, 2.1f, 0.55f, 0.75f),
            (0.05f, 3.3f, -0.1f, 0.72f)];
        // Part is relative to the trunk's Place, so the crown turns and grows with it. Higher
        // puffs are lighter, as if lit from above: 0.94 at y = 2, 1.0 at 2.5 and about 1.1 at 3.3.
        foreach (var (x, y, z, radius) in puffs)
            Puff(mesh.Part(new Vector3(x, y, z), random.Between(-14, 14), random.Next(360)), leaf, radius, 0.7f + y * 0.12f);
    }

    /// <summary>Hung into a tree of that size.</summary>
    public static void Fruit(this MeshBuilder mesh, Vector3 tree, float size, uint color, Random random)
    {
        for (var i = 0; i < 9; i++)
        {
            // 2.4 radians is close to the golden angle, so the nine fruits spread around the crown
            // without lining up. Heights repeat every four: 2.1, 2.46, 2.82 and 3.18, times size.
            // Pass the place and size given to Tree.
            var (sin, cos) = MathF.SinCos(i * 2.4f);
            mesh.Place(tree + new Vector3(sin * 1.02f, 2.1f + i % 4 * 0.36f, cos * 1.02f) * size).Paint(color, random.Between(0.9f, 1.1f))
                .Ball(0.13f, 5, 4);
        }
    }

    public static void Bush(this MeshBuilder mesh, Vector3 place, float size, uint leaf, Random random)
    {
        for (var i = 0; i < 4; i++)
        {
            var radius = random.Between(0.3f, 0.55f);
            // Place scales the shape but not its own position, so the offsets are multiplied by
            // size by hand. At half its radius above the ground, the puff sinks in and shows no
            // gap.
            mesh.Place(place + random.OnGround(0.42f * size) + new Vector3(0, radius * 0.5f * size, 0), random.Next(360), size);
            Puff(mesh, leaf, radius, random.Between(0.85f, 1.1f));
        }
    }

    public static void Grass(this MeshBuilder mesh, Vector3 place, Vector3 color, Random random)
    {
        // Lit like the ground below, or the upright blades would look black.
        mesh.isSmooth = true;
        // Painted once, before the loop, so the four blades of a tuft share one shade.
        mesh.Paint(color * random.Between(0.85f, 1.2f));
        for (var blade = 0; blade < 4; blade++)
        {
            // One side is enough: the camera always looks the same way.
            mesh.Place(place + random.OnGround(0.2f), random.Between(0, 90));
            mesh.Triangle(
                new Corner(new Vector3(-0.045f, 0, 0), Vector3.UnitY),
                new Corner(new Vector3(random.Between(-0.07f, 0.07f), random.Between(0.16f, 0.36f), 0), Vector3.UnitY),
                new Corner(new Vector3(0.045f, 0, 0), Vector3.UnitY));
        }

        // The flag stays on the builder; left on, it would change whatever is added next.
        mesh.isSmooth = false;
    }

    public static void Flowers(this MeshBuilder mesh, Vector3 place, Random random)
    {
        var petal = FlowerColors[random.Next(FlowerColors.Length)];
        for (var i = 0; i < 5; i++)
        {
            // The petals start at the stem's own height, so the two always meet: for 0.2 the cup
            // opens to 0.09 at 0.24 and closes at 0.25.
            var height = random.Between(0.16f, 0.3f);
            mesh.Place(place + random.OnGround(0.45f), random.Next(360)).Paint(0x4E8A3C).Lathe(3, (0.02f, 0), (0.016f, height))
                .Paint(petal).Lathe(5, (0.012f, height), (0.09f, height + 0.04f), (0, height + 0.05f));
        }
    }

    public static void Pebbles(this MeshBuilder mesh, Vector3 place, Random random)
    {
        // The upper bound is exclusive, so there are two to four.
        for (var i = random.Next(2, 5); i > 0; i--)
            mesh.Place(place + random.OnGround(0.35f), random.Next(360), random.Between(0.6f, 1.3f))
                .Paint(Palette.Stone, random.Between(0.85f, 1.12f))
                .Lathe(5, (0.1f, 0), (0.08f, 0.06f), (0, 0.08f));
    }

    /// <summary>A bed of earth with a row of vegetables.</summary>
    public static void Mushrooms(this MeshBuilder mesh, Vector3 place, Random random)
    {
        // Three stalks with caps. The cap starts at 0.12, just under the stalk's top at 0.13, so
        // no gap opens between them.
        for (var i = 0; i < 3; i++)
        {
            var size = random.Between(0.6f, 1.15f);
            mesh.Place(place + random.OnGround(0.28f), random.Next(360), size).Paint(0xF0E6D2).Lathe(5, (0.05f, 0), (0.035f, 0.13f))
                .Paint(0xD9573F).Lathe(7, (0.03f, 0.12f), (0.14f, 0.12f), (0.09f, 0.2f), (0, 0.23f));
        }
    }

    /// <summary>Low enough to step over.</summary>
    public static void Stones(this MeshBuilder mesh, Vector3 place, Random random)
    {
        for (var i = 0; i < 3; i++)
            mesh.Place(place + random.OnGround(0.4f), random.Next(360)).Paint(Palette.Stone, random.Between(0.82f, 1.08f))
                .Ball(random.Between(0.1f, 0.24f), 6, 4, 0.62f);
    }

    public static void FallenLeaves(this MeshBuilder mesh, Vector3 place, float radius, uint leaf, Random random)
    {
        // Each leaf lies 0.0005 higher than the last, so overlapping ones do not share a plane and
        // flicker.
        for (var i = 0; i < 12; i++)
            mesh.Place(place + random.OnGround(radius) + new Vector3(0, 0.015f + i * 0.0005f, 0), random.Next(360))
                .Paint(leaf, random.Between(0.8f, 1.15f))
                .Box(default, new Vector3(0.16f, 0.012f, 0.1f));
    }

    public static void VegetableBed(this MeshBuilder mesh, Vector3 place, float yaw, float length, uint color, Random random)
    {
        mesh.Place(place, yaw).Paint(0x7A5638).Box(new Vector3(0, 0.07f, 0), new Vector3(length, 0.18f, 0.7f), 0.94f);
        // Plants keep 0.35 from one end and at least 0.1 from the other. A length of 3 gives five,
        // from -1.15 to 1.33; a length of 0.4 gives none.
        for (var x = -length / 2 + 0.35f; x < length / 2 - 0.1f; x += 0.62f)
            mesh.Part(new Vector3(x, 0.14f, random.Between(-0.06f, 0.06f)), 0, random.Next(360)).Paint(0x5F9A48)
                .Lathe(5, (0.3f, 0), (0.16f, 0.12f))
                .Paint(color).Ball(random.Between(0.17f, 0.23f), 6, 5, 0.9f);
    }

    /// <summary>
    /// Draws at the current placement, so the caller has to call Place or Part first.
    /// </summary>
    private static void Puff(MeshBuilder mesh, uint leaf, float radius, float brightness) => mesh.Paint(leaf, brightness)
        .Ball(radius, 8, 5, 0.88f);
}
