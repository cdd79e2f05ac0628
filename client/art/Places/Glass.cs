/*
 * Models the greenhouse's plants, broken panes, pots and sprinklers, as extensions on the
 * builders. Fern, GreatPlant and Palm turn the frame around a spot and call Leaf once for each
 * leaf; GreatPot and Planter make a container and then set those plants into it. Leaf relies on
 * the Place and Paint that its caller has just done. The shapes vary through the random handed in,
 * so the same seed gives the same plants only while the draws keep their order.
 */
using System.Numerics;
using Vessel.Maths;
using Vessel.Models;

namespace Game.Art.Places;

/// <summary>What grows under glass when nobody turns the water off, and what is left of the glass.</summary>
public static class Glass
{
    private static readonly uint[] Greens = [0x4FA052, 0x3F8F5A, 0x6FB04A, 0x5A9E6E];

    public static void Fern(this MeshBuilder mesh, Vector3 place, float size, Random random)
    {
        const int fronds = 8;
        var (turn, green) = (random.Next(360), Greens[random.Next(Greens.Length)]);
        for (var i = 0; i < fronds; i++)
        {
            // Eight fronds stand 45 degrees apart from a random start. The frame is set anew for
            // each, as a leaf always grows along local z.
            mesh.Place(place, turn + i * 360f / fronds, size).Paint(green, random.Between(0.75f, 1.15f));
            mesh.Leaf(random.Between(0.8f, 1.15f), 0.17f, rise: random.Between(0.4f, 0.6f), droop: 0.3f);
        }
    }

    /// <summary>Leaves as large as a door, and one flower that looks back.</summary>
    public static void GreatPlant(this MeshBuilder mesh, Vector3 place, float size, uint flower, Random random)
    {
        var turn = random.Next(360);
        for (var i = 0; i < 6; i++)
        {
            // Only the first two Greens are used, in turn, so neighbouring leaves differ.
            mesh.Place(place, turn + i * 60, size).Paint(Greens[i % 2], random.Between(0.85f, 1.2f));
            mesh.Leaf(random.Between(0.9f, 1.25f), 0.42f, rise: random.Between(0.45f, 0.7f), droop: 0.35f);
        }

        mesh.Place(place, turn, size).Paint(0x5F9A48).Lathe(5, (0.05f, 0), (0.04f, 1)).Paint(flower)
            .Lathe(7, (0.06f, 0.95f), (0.26f, 1.15f), (0.2f, 1.2f), (0, 1.08f)).Paint(0xF4DE5A).Part(new Vector3(0, 1.14f, 0)).Ball(0.08f, 6, 4);
    }

    public static void Palm(this MeshBuilder mesh, Vector3 place, float size, uint leaf, Random random)
    {
        const int rings = 5;
        const int fronds = 9;
        var top = new Vector3(random.Between(-0.4f, 0.4f), 3.3f, random.Between(-0.4f, 0.4f));
        mesh.Place(place, random.Next(360), size);
        for (var i = 0; i < rings; i++)
            mesh.Part(default).Paint(0x8A6848, i % 2 == 0 ? 1 : 0.84f)
                .Tube(top * i / rings, top * (i + 1) / rings, 0.17f, 0.22f, 6);
        var turn = random.Next(360);
        for (var i = 0; i < fronds; i++)
        {
            mesh.Place(place + top * size, turn + i * 360f / fronds, size).Paint(leaf, random.Between(0.8f, 1.2f));
            mesh.Leaf(random.Between(1.6f, 2.1f), 0.32f, rise: 0.35f, droop: 1);
        }
    }

    /// <summary>A wall of panes, most of them still there. It lies along x.</summary>
    public static void Panes(this MeshBuilder mesh, Vector3 place, float yaw, float length, Random random)
    {
        // Rounds to whole panes near 1.3 wide and then fits their width to the wall: 8 gives 6
        // panes of 1.33, 7 gives 5 of 1.4. A wall too short for one still gets one, which also
        // keeps the division below from meeting 0.
        var count = Math.Max(1, (int)MathF.Round(length / 1.3f));
        var width = length / count;
        mesh.Place(place, yaw).Paint(0xB58A6A, 0.9f).Box(new Vector3(0, 0.22f, 0), new Vector3(length, 0.44f, 0.26f)).Paint(0xE6EBE2)
            .Box(new Vector3(0, 0.48f, 0), new Vector3(length + 0.11f, 0.1f, 0.34f));
        // One post more than panes, so that both ends are closed. All start at 0.45, within the
        // sill; the tall ones end at 2.15, the others at 1.65, level with the rail.
        for (var i = 0; i <= count; i++)
        {
            var isTall = i % 2 == 0;
            mesh.Box(new Vector3(i * width - length / 2, isTall ? 1.3f : 1.05f, 0), new Vector3(0.1f, isTall ? 1.7f : 1.2f, 0.12f));
        }

        mesh.Box(new Vector3(0, 1.62f, 0), new Vector3(length, 0.08f, 0.1f));
        for (var i = 0; i < count; i++)
        {
            var x = (i + 0.5f) * width - length / 2;
            // One pane in three is whole: it starts on the sill at 0.53 and is 1.05 high, which
            // ends at 1.58, the underside of the rail. The other two kinds are broken off to the
            // left or to the right.
            var (left, right) = random.Next(3) switch { 0 => (1.05f, 1.05f), 1 => (0.18f, 0.7f), _ => (0.8f, 0.3f) };
            mesh.Part(new Vector3(x, 0.53f, 0)).Paint(0x9FD8D0, random.Between(0.92f, 1.1f), glow: 0.12f);
            // The 0.05 at each side is half a post, so the glass ends where the post begins.
            mesh.Extrude(0.03f, 0, (-width / 2 + 0.05f, 0), (-width / 2 + 0.05f, left), (0, MathF.Max(left, right)), (width / 2 - 0.05f, right),
                (width / 2 - 0.05f, 0));
        }
    }

    /// <summary>It has watered the same spot since the Tuesday, and everything around it.</summary>
    public static void Sprinkler(this PlaceBuilder place, Vector3 at, float yaw)
    {
        place.flat.Puddle(at, 0.9f, 0x6FB4C8, place.random);
        place.mesh.Place(at, yaw).Paint(Palette.Brass).Lathe(8, (0.28f, 0), (0.22f, 0.12f), (0.07f, 0.16f), (0.07f, 0.95f), (0.16f, 1), (0, 1.1f))
            .Box(new Vector3(0, 1, 0), new Vector3(0.9f, 0.09f, 0.09f));
        for (var jet = 0; jet < 4; jet++)
        {
            for (var i = 1; i < 7; i++)
            {
                // Six drops along an arc: the height is 1.20 at the first, highest at about 1.26
                // at the second, and 0.36 at the last, 1.56 further out. The 7 degrees per drop
                // bend the jet as if the head were turning.
                var far = i * 0.26f;
                place.mesh.Part(default, 0, jet * 90 + i * 7).Paint(0xCFEFF4, glow: 0.25f)
                    .Box(new Vector3(0, 1.02f + far * 0.9f - far * far * 0.85f, far + 0.3f), new Vector3(0.07f, 0.07f, 0.16f));
            }
        }

        place.AddVent(at, 0.6f);
    }

    public static void GreatPot(this MeshBuilder mesh, Vector3 place, float radius, uint flower, Random random)
    {
        mesh.Place(place, random.Next(90), radius).Paint(0xC4683F).Lathe(10, (0.62f, 0), (0.86f, 0.9f), (1, 0.9f), (1, 1.15f), (0.84f, 1.15f),
            (0.8f, 1)).Paint(0x5A4030).Lathe(10, (0.84f, 1.02f), (0, 1.05f));
        // The pot is modelled for a radius of 1 and scaled, so its earth lies a little above
        // radius. The plant starts just below that and seems to grow out of it.
        mesh.GreatPlant(place + new Vector3(0, radius, 0), radius * 1.05f, flower, random);
    }

    public static void Planter(this MeshBuilder mesh, Vector3 place, float yaw, float length, float width, uint flower, Random random)
    {
        mesh.Place(place, yaw).Paint(Palette.Wood, 0.85f).Box(new Vector3(0, 0.3f, 0), new Vector3(length, 0.6f, width)).Paint(0x5A4030)
            .Box(new Vector3(0, 0.58f, 0), new Vector3(length - 0.2f, 0.1f, width - 0.2f));
        // The plants are placed in world coordinates and not in the box's frame, so the box's long
        // side has to be worked out here.
        var way = Vector3.Transform(Vector3.UnitX, Projection.Euler(0, yaw));
        // A length of 3.4 gives 3 plants, at -1.13, 0 and 1.13 from the middle; the one in the
        // middle is the great one. Two is the least, however short the box.
        var count = Math.Max(2, (int)(length / 0.9f));
        for (var i = 0; i < count; i++)
        {
            var at = place + way * ((i + 0.5f) * length / count - length / 2) + new Vector3(0, 0.6f, 0);
            if (i % 3 == 1)
                mesh.GreatPlant(at, 0.7f, flower, random);
            else
                mesh.Fern(at, 0.72f, random);
        }
    }

    // Lit from above on both slopes, as leaves let the light through.
    private static void Leaf(this MeshBuilder mesh, float length, float width, float rise, float droop)
    {
        // The builder keeps this setting, so it is switched off again below, or the shapes that
        // follow would be smooth too.
        mesh.isSmooth = true;
        var (left, right) = (At(-width, rise, 0.55f), At(width, rise, 0.55f));
        mesh.Quad(At(-0.03f, 0.05f, 0), left, right, At(0.03f, 0.05f, 0));
        // The tip ends at rise less droop: a palm's 0.35 - 1 hangs 0.65 below its root, while a
        // fern's stays above it.
        mesh.Triangle(left, At(0, rise - droop, 1), right);
        mesh.isSmooth = false;

        Corner At(float x, float y, float share) => new(new Vector3(x, y, length * share), Vector3.UnitY);
    }
}
