/*
 * Builds small roadside props from painted primitives: a fire with a kettle on a tripod, a leaning
 * wheel, stacked cases and a signpost. The methods don't call one another; a caller hands in a
 * builder and a spot. Place sets a prop's own frame, and Part a smaller one inside it, measured
 * from the prop and not from the Part before. Paint holds for the shapes that follow until the
 * next Paint, so the order within a chain matters. Random numbers come from the caller's
 * generator, so one more draw changes whatever is built after it.
 */
using System.Numerics;
using Vessel.Models;

namespace Game.Art.Places;

/// <summary>What travellers have with them, and what they leave behind.</summary>
public static class Camp
{
    /// <summary>With a kettle, which has boiled since the Tuesday.</summary>
    public static void Campfire(this PlaceBuilder place, Vector3 at)
    {
        const int stones = 9;
        const float top = 1.75f;

        var (mesh, random) = (place.mesh, place.random);
        for (var i = 0; i < stones; i++)
        {
            // Nine stones stand 40 degrees apart. The factor 0.6 scales the height too, so their
            // centres lie at 0.06, not at 0.1.
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / stones);
            mesh.Place(at + new Vector3(sin, 0.1f, cos) * 0.6f).Paint(Palette.Stone, random.Between(0.82f, 1.1f))
                .Ball(random.Between(0.15f, 0.2f), 6, 4, 0.75f);
        }

        // A log runs right through the middle, so 0, 47, 94 and 141 degrees already cover the
        // whole circle.
        for (var i = 0; i < 4; i++)
            mesh.Place(at, i * 47).Paint(Palette.DarkWood, random.Between(0.8f, 1.1f))
                .Tube(new Vector3(-0.42f, 0.08f, 0), new Vector3(0.4f, 0.2f, 0), 0.08f, 0.07f, 5);
        mesh.Place(at, 20).Paint(0xFF8A2A, glow: 1).Lathe(6, (0.2f, 0.14f), (0.25f, 0.28f), (0, 0.72f)).Paint(0xFFD060, glow: 1)
            .Part(new Vector3(0.14f, 0, -0.12f)).Lathe(5, (0.13f, 0.14f), (0.15f, 0.24f), (0, 0.5f));
        // The legs end 0.06 past the axis, so they cross at the top instead of meeting in one
        // point.
        for (var i = 0; i < 3; i++)
            mesh.Place(at, i * 120 + 10).Paint(Palette.DarkWood).Tube(new Vector3(0, 0, 0.85f), new Vector3(0, top, -0.06f), 0.045f, 0.04f, 4);
        // Heights count from 0.86 here, hence the subtraction: the chain hangs from the crossing
        // at 1.75 down to the lid at 1.26.
        mesh.Place(at + new Vector3(0, 0.86f, 0), 30).Paint(Palette.DarkSteel).Tube(new Vector3(0, 0.4f, 0), new Vector3(0, top - 0.86f, 0), 0.02f, 0.02f)
            .Paint(0x3F8FA8).Lathe(9, (0.2f, 0), (0.26f, 0.14f), (0.2f, 0.32f), (0, 0.4f))
            .Tube(new Vector3(0.2f, 0.14f, 0), new Vector3(0.42f, 0.32f, 0), 0.06f, 0.04f, 4);
        place.AddVent(at + new Vector3(0, 1.3f, 0), 0.45f);
    }

    /// <summary>Off a caravan. It leans at something that is not there any more.</summary>
    public static void Wheel(this MeshBuilder mesh, Vector3 place, float yaw)
    {
        const float lean = 28;

        // A lathe turns round the upright axis; tilting it by 28 - 90 = -62 degrees stands the
        // wheel up, short of vertical by the lean. The centre is at 0.58 because the tilted rim
        // reaches about that far down.
        mesh.Place(place, yaw).Part(new Vector3(0, 0.58f, 0), lean - 90).Paint(0x6A4A30)
            .Lathe(14, (0.5f, -0.08f), (0.64f, -0.08f), (0.64f, 0.08f), (0.5f, 0.08f), (0.5f, -0.08f))
            .Lathe(7, (0, -0.12f), (0.13f, -0.12f), (0.13f, 0.12f), (0, 0.12f)).Paint(0xE0B048);
        // Four bars through the hub make eight spokes, in the colour the chain above ended with.
        for (var i = 0; i < 4; i++)
            mesh.Part(new Vector3(0, 0.58f, 0), lean - 90, 0, 0).Turn(0, i * 45).Box(default, new Vector3(1.05f, 0.07f, 0.08f));
        mesh.Part(new Vector3(0, 0.3f, 0.42f), -20).Paint(Palette.DarkWood).Box(default, new Vector3(0.12f, 0.8f, 0.12f));
    }

    /// <summary>Packed for a fortnight, forty days ago.</summary>
    public static void Luggage(this MeshBuilder mesh, Vector3 place, float yaw, Random random)
    {
        var (first, height) = (random.Next(7), 0f);
        // Two or three cases, as the upper bound is left out. The linen after the loop relies on
        // at least one, since it lies in the frame of the last case.
        var count = random.Next(2, 4);
        for (var i = 0; i < count; i++)
        {
            // Steps of 3 modulo 7 keep the dyes apart: from 5 they go 5, 1, 4.
            var (size, dye) = (new Vector3(1.05f - i * 0.2f, 0.38f - i * 0.05f, 0.7f - i * 0.12f), Palette.Dyes[(first + i * 3) % 7]);
            mesh.Place(place + new Vector3(0, height + size.Y / 2, 0), yaw + random.Between(-14, 14)).Paint(dye, 0.92f).Box(default, size).Paint(dye, 0.7f)
                .Box(default, size with { Y = 0.05f } + new Vector3(0.03f, 0, 0.03f)).Paint(0x7A5232);
            foreach (var side in Sides.Both)
                mesh.Box(new Vector3(side * size.X * 0.3f, 0, 0), new Vector3(0.09f, size.Y + 0.03f, size.Z + 0.04f));
            mesh.Paint(Palette.Brass).Box(new Vector3(0, 0.02f, -size.Z / 2 - 0.02f), new Vector3(0.2f, 0.1f, 0.05f));
            height += size.Y;
        }

        // Something always sticks out.
        mesh.Part(new Vector3(0.2f, -0.02f, -0.3f), 14).Paint(Palette.Linen).Box(default, new Vector3(0.26f, 0.03f, 0.34f));
    }

    /// <summary>Socks that point to where something was once.</summary>
    public static void Signpost(this MeshBuilder mesh, Vector3 place, Random random)
    {
        const float height = 2.5f;

        mesh.Place(place, GameView.Yaw + random.Next(-15, 15)).Paint(0x8A6540)
            .Box(new Vector3(0, height / 2, 0), new Vector3(0.16f, height, 0.16f), 0.85f).Paint(Palette.Stone)
            .Lathe(7, (0.34f, 0), (0.26f, 0.18f), (0, 0.22f));
        var first = random.Next(7);
        for (var i = 0; i < 3; i++)
        {
            // Boards point right, left, right by sign; the same sign puts the foot at one end and
            // the pale cuff at the other.
            var side = i % 2 == 0 ? 1 : -1;
            mesh.Part(new Vector3(side * 0.34f, height - 0.3f - i * 0.5f, -0.13f), 0, 0, random.Between(-7, 7)).Paint(Palette.Dyes[(first + i * 2) % 7])
                .Box(default, new Vector3(1.05f, 0.3f, 0.09f)).Box(new Vector3(side * 0.5f, 0.16f, 0), new Vector3(0.3f, 0.34f, 0.09f), 0.9f).Paint(0xF2ECDC)
                .Box(new Vector3(side * -0.46f, 0, 0), new Vector3(0.14f, 0.31f, 0.1f));
        }
    }
}
