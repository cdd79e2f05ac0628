/*
 * Builds crates, barrels, fences, stalls and other props by appending simple solids to the
 * MeshBuilder. The methods set the spot and turn with Place, except WallLamp, which hangs on
 * whatever was placed last. Part sets an offset and tilt measured from that place and replaces the
 * part before, and a Paint holds until the next one. Where a Random is passed in, the number of
 * draws also decides what the caller gets from it next.
 */
using System.Numerics;
using Vessel.Models;

namespace Game.Art.Places;

/// <summary>Things that stand around between houses: cover, loot and furniture of the ground.</summary>
public static class Yard
{
    public static void Crate(this MeshBuilder mesh, Vector3 place, float yaw, float size = 0.9f)
    {
        mesh.Place(place, yaw, size).Paint(Palette.Wood).Box(new Vector3(0, 0.5f, 0), new Vector3(0.92f)).Paint(Palette.DarkWood);
        // The inner loop makes the four posts. The outer variable then serves twice more, as z for
        // one pair of top rails and as x for the other.
        foreach (var a in Sides.Both)
        {
            foreach (var b in Sides.Both)
                mesh.Box(new Vector3(a * 0.45f, 0.5f, b * 0.45f), new Vector3(0.14f, 1, 0.14f));
            mesh.Box(new Vector3(0, 0.95f, a * 0.45f), new Vector3(0.9f, 0.14f, 0.12f))
                .Box(new Vector3(a * 0.45f, 0.95f, 0), new Vector3(0.12f, 0.14f, 0.9f));
        }

        mesh.Part(new Vector3(0, 0.5f, -0.46f), 0, 0, 45).Box(default, new Vector3(1.05f, 0.12f, 0.06f))
            .Part(new Vector3(-0.46f, 0.5f, 0), 45)
            .Box(default, new Vector3(0.06f, 0.12f, 1.05f));
    }

    public static void Barrel(this MeshBuilder mesh, Vector3 place, uint color)
    {
        // The profile climbs the outside, crosses the rim and drops to 0.94, so the lid lies 0.06
        // below the edge.
        mesh.Place(place, 10).Paint(color).Lathe(10, (0.32f, 0), (0.4f, 0.34f), (0.4f, 0.66f), (0.33f, 1), (0.28f, 1),
            (0.28f, 0.94f), (0, 0.94f));
        mesh.Paint(Palette.DarkSteel, 1.2f);
        foreach (var height in (ReadOnlySpan<float>)[0.18f, 0.74f])
            mesh.Lathe(10, (0.37f, height), (0.415f, height + 0.01f), (0.4f, height + 0.1f));
    }

    public static void Sack(this MeshBuilder mesh, Vector3 place, uint color, Random random) => mesh
        .Place(place, random.Next(360), random.Between(1.1f, 1.3f)).Paint(color)
        .Lathe(8, (0.2f, 0), (0.27f, 0.12f), (0.24f, 0.32f), (0.09f, 0.44f), (0.13f, 0.52f), (0, 0.5f));

    /// <summary>Crooked since the Great Wash; wool gets caught on it.</summary>
    public static void Fence(this MeshBuilder mesh, Vector3 from, Vector3 to, Random random, uint color = 0x9A7148)
    {
        var way = to - from;
        var yaw = float.RadiansToDegrees(MathF.Atan2(way.X, way.Z));
        // A way of 6 gets 5 spans of 1.2, and 6 posts. from and to must differ: with no length,
        // posts is 0 and the positions are divided by it.
        var posts = (int)MathF.Ceiling(way.Length() / 1.3f);
        for (var i = 0; i <= posts; i++)
        {
            var height = random.Between(0.9f, 1.12f);
            mesh.Place(from + way * i / posts, yaw).Part(default, random.Between(-7, 7), 0, random.Between(-8, 8))
                .Paint(color, random.Between(0.88f, 1.1f)).Box(new Vector3(0, height / 2, 0), new Vector3(0.15f, height, 0.15f), 0.8f);
            if (i == posts)
                continue;

            // The rails hang on the middle of the span, not on the crooked post, and are 0.12
            // longer than the span, so their ends overlap. Odd spans shift by 0.005 to keep the
            // overlapping sides out of one plane.
            foreach (var rail in (ReadOnlySpan<float>)[0.4f, 0.78f])
                mesh.Place(from + way * (i + 0.5f) / posts, yaw).Part(new Vector3(i % 2 * 0.005f, rail, 0), random.Between(-5, 5))
                    .Box(default, new Vector3(0.06f, 0.13f, way.Length() / posts + 0.12f));
            if (random.Next(3) == 0)
                mesh.Part(new Vector3(0, 0.86f, 0.2f)).Fleece(0xE6DFD0, 4, 0.14f, (0, -0.12f), (0.15f, 0), (0, 0.12f)).Paint(color);
        }
    }

    public static void Lamp(this MeshBuilder mesh, Vector3 place, float yaw)
    {
        mesh.Place(place, yaw).Paint(0x5E4936).Box(new Vector3(0, 1.35f, 0), new Vector3(0.14f, 2.7f, 0.14f), 0.8f)
            .Box(new Vector3(0.32f, 2.55f, 0), new Vector3(0.75f, 0.09f, 0.09f));
        // The top of the shade, 2.26 + 0.29, meets the middle of the arm at 2.55.
        mesh.Part(new Vector3(0.6f, 2.26f, 0)).Paint(Palette.DarkSteel).Lathe(6, (0.26f, 0.12f), (0.05f, 0.29f), (0, 0.29f))
            .Paint(0xFFC860, glow: 1)
            .Lathe(6, (0, -0.18f), (0.13f, -0.18f), (0.19f, 0.12f));
    }

    /// <summary>A part of what was placed last. It looks along -z.</summary>
    public static void WallLamp(this MeshBuilder mesh, Vector3 offset) => mesh.Part(offset).Paint(Palette.DarkSteel)
        .Box(new Vector3(0, 0.1f, 0), new Vector3(0.3f, 0.5f, 0.12f))
        .Part(offset + new Vector3(0, 0, -0.18f)).Lathe(7, (0.1f, 0.28f), (0, 0.34f)).Lathe(7, (0.2f, -0.22f), (0.2f, -0.16f))
        .Paint(0xFFE0A0, glow: 1).Lathe(7, (0, -0.2f), (0.17f, -0.16f), (0.17f, 0.12f), (0.08f, 0.28f));

    /// <summary>A flame in a jam jar.</summary>
    public static void NightLight(this MeshBuilder mesh, Vector3 place) => mesh.Place(place).Paint(0xFFC060, glow: 1)
        .Lathe(8, (0, 0.02f), (0.15f, 0.02f), (0.17f, 0.12f), (0.17f, 0.3f), (0.12f, 0.36f))
        .Paint(Palette.Brass).Lathe(8, (0.14f, 0.36f), (0.14f, 0.42f), (0, 0.43f)).Lathe(8, (0.17f, 0), (0.17f, 0.03f));

    public static void Well(this MeshBuilder mesh, Vector3 place, uint roof, Random random)
    {
        const int stones = 10;
        // Three layers of ten: i / stones is the layer, and each layer turns by half a stone more.
        // Stone 12 is in layer 1 at 12.5 * 36 = 450, that is 90 degrees, above the joint between
        // stones 2 and 3 at 72 and 108.
        for (var i = 0; i < stones * 3; i++)
            mesh.Place(place).Part(default, 0, (i + i / stones * 0.5f) * 360f / stones).Paint(Palette.Stone, random.Between(0.86f, 1.1f))
                .Box(new Vector3(0, 0.14f + i / stones * 0.26f, 0.68f), new Vector3(0.44f, 0.25f + i % 2 * 0.006f, 0.24f));
        mesh.Place(place).Paint(0x4E93B0).Lathe(10, (0.58f, 0.5f), (0, 0.5f)).Paint(Palette.DarkWood)
            .Box(new Vector3(0, 1.72f, 0), new Vector3(1.5f, 0.1f, 0.1f));
        foreach (var side in Sides.Both)
        {
            mesh.Part(default).Paint(Palette.DarkWood).Box(new Vector3(side * 0.74f, 1.35f, 0), new Vector3(0.13f, 1.9f, 0.13f));
            // Planks of 0.39 every 0.4. The shift by side * 0.003 keeps the planks of the two
            // slopes from sharing their end planes where they cross at the ridge.
            for (var i = 0; i < 5; i++)
                mesh.Part(new Vector3(-0.8f + i * 0.4f + side * 0.003f, 2.2f, side * 0.34f), side * 38).Paint(roof, random.Between(0.88f, 1.1f))
                    .Box(default, new Vector3(0.39f, 0.08f, 0.95f));
        }
    }

    public static void HayBale(this MeshBuilder mesh, Vector3 place, float yaw)
    {
        // Pitched by 90, the roll lies down. It is lifted by 0.5, its own radius, so it touches
        // the ground.
        mesh.Place(place, yaw).Part(new Vector3(0, 0.5f, 0), 90).Paint(0xDDB650)
            .Lathe(10, (0, -0.55f), (0.5f, -0.55f), (0.5f, 0.55f), (0, 0.55f));
        mesh.Paint(0xC4553F).Lathe(10, (0.51f, -0.3f), (0.51f, -0.22f)).Lathe(10, (0.51f, 0.22f), (0.51f, 0.3f));
    }

    /// <summary>A stall with a striped awning; the counter looks along -z.</summary>
    public static void Stall(this MeshBuilder mesh, Vector3 place, float yaw, uint stripe, Random random, uint otherStripe = 0xF2EBDD)
    {
        mesh.Place(place, yaw).Paint(Palette.DarkWood);
        // z moves the centre by 0.18 and the height by 0.36, so the feet stay at 0 while the tops
        // differ: 2.14 at the counter and 2.86 behind.
        foreach (var x in Sides.Both)
            foreach (var z in Sides.Both)
                mesh.Box(new Vector3(x * 1.3f, 1.25f + z * 0.18f, z * 0.7f), new Vector3(0.12f, 2.5f + z * 0.36f, 0.12f));
        mesh.Paint(Palette.Wood).Box(new Vector3(0, 0.5f, -0.5f), new Vector3(2.5f, 0.95f, 0.6f)).Paint(Palette.DarkWood)
            .Box(new Vector3(0, 1, -0.5f), new Vector3(2.7f, 0.09f, 0.8f));
        const int stripes = 7;
        for (var i = 0; i < stripes; i++)
        {
            var x = (i + 0.5f - stripes / 2f) * 0.42f;
            // Even stripes take the first colour, so the two outer ones match. The hanging edge
            // below sets no paint and continues its stripe.
            mesh.Part(new Vector3(x, 2.58f, -0.1f), -14).Paint(i % 2 == 0 ? stripe : otherStripe).Box(default, new Vector3(0.42f, 0.06f, 2));
            mesh.Part(new Vector3(x, 2.2f, -1.08f)).Box(default, new Vector3(0.42f, 0.26f, 0.05f));
        }

        // Every second box stands 0.16 further back. Neighbours are then 0.385 apart while their
        // half diagonals add up to 0.382, so no turn makes them touch. Palette.Dyes needs at least
        // seven entries.
        for (var i = 0; i < 7; i++)
            mesh.Part(new Vector3(-1.05f + i * 0.35f, 1.14f, -0.55f + i % 2 * 0.16f), 0, random.Next(90)).Paint(Palette.Dyes[i])
                .Box(default, new Vector3(0.27f, random.Between(0.16f, 0.3f), 0.27f), 0.9f);
    }
}
