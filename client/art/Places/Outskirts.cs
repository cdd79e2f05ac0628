/*
 * Builds the larger structures between districts out of boxes, lathed profiles and tubes, as
 * extensions on MeshBuilder. Each method sets a frame at the given place and yaw, then works in
 * local coordinates with the front towards -z. Small offsets of a few hundredths recur everywhere:
 * they lift frames, panes and trims off the surface behind them, so that the layers stay visible.
 * Only the shed and the brick wall take a Random, for uneven planks and bricks.
 */
using System.Numerics;
using Vessel.Models;

namespace Game.Art.Places;

/// <summary>What stands between the districts: sheds, walls, and a caravan that will not leave again.</summary>
public static class Outskirts
{
    public static void Shed(this MeshBuilder mesh, Vector3 place, float yaw, float width, float depth, Random random)
    {
        mesh.Place(place, yaw);
        // Rounds down and then stretches the planks to fill the width: 3.4 gives 11 planks of 0.31
        // each.
        var planks = (int)(width / 0.3f);
        for (var i = 0; i < planks; i++)
        {
            var x = (i + 0.5f) * width / planks - width / 2;
            // The front wall, at side -1, is 2.34 high and the back one 1.86. Moving the centre by
            // half the difference keeps both on the ground. Every other plank is set off by 0.005,
            // so tilted neighbours do not overlap in one plane.
            foreach (var side in Sides.Both)
                mesh.Part(new Vector3(x, 0, side * depth / 2 + i % 2 * 0.005f), 0, 0, random.Between(-1.5f, 1.5f))
                    .Paint(0xA9764A, random.Between(0.82f, 1.08f))
                    .Box(new Vector3(0, 1.05f - side * 0.12f, 0), new Vector3(width / planks - 0.02f, 2.1f - side * 0.24f, 0.08f));
        }

        foreach (var side in Sides.Both)
            mesh.Part(new Vector3(side * width / 2, 1.05f, 0)).Paint(0x94653E).Box(default, new Vector3(0.08f, 2.1f, depth));
        // Four sheets cover the width plus 0.25 at each end, pitched to follow the drop from the
        // high front to the low back.
        for (var i = 0; i < 4; i++)
            mesh.Part(new Vector3((i + 0.5f) * (width + 0.5f) / 4 - (width + 0.5f) / 2, 2.2f, 0), 9, 0, random.Between(-2, 2))
                .Paint(0x5F7F8C, random.Between(0.85f, 1.1f))
                .Box(default, new Vector3((width + 0.5f) / 4 - 0.02f, 0.08f, depth + 0.6f));
        // Frame, door and knob each come a little further out towards -z, in one shared frame.
        mesh.Part(new Vector3(-width * 0.12f, 0.95f, -depth / 2 - 0.05f), 0, 0, 2).Paint(0x6A4A30)
            .Box(default, new Vector3(0.95f, 1.8f, 0.08f)).Paint(0x8A5F3C)
            .Box(new Vector3(0, 0, -0.03f), new Vector3(0.8f, 1.66f, 0.08f)).Paint(Palette.Brass)
            .Box(new Vector3(0.28f, 0, -0.1f), new Vector3(0.08f, 0.08f, 0.08f));
        // A bat for carpets, and the carpet.
        mesh.Part(new Vector3(width * 0.36f, 1.1f, -depth / 2 - 0.1f), 3).Paint(0xC4553F).Box(default, new Vector3(0.5f, 1.2f, 0.05f))
            .Paint(Palette.Linen)
            .Box(new Vector3(0, 0, -0.01f), new Vector3(0.3f, 0.95f, 0.05f));
    }

    public static void BrickWall(this MeshBuilder mesh, Vector3 place, float yaw, float length, float height, Random random)
    {
        mesh.Place(place, yaw).Paint(0xA8583F, 0.9f).Box(new Vector3(0, height / 2, 0), new Vector3(length, height, 0.3f))
            .Paint(Palette.Stone, 1.1f)
            .Box(new Vector3(0, height + 0.05f, 0), new Vector3(length + 0.12f, 0.12f, 0.44f));
        // Three loose bricks per square unit, so a wall of 4 by 2 gets 24, by turns on each face.
        // They are centred on the surface and stand out by half their depth, 0.015. The height
        // must be above 0.3 for the random range to hold.
        for (var i = 0; i < length * height * 3; i++)
            mesh.Part(new Vector3(random.Between(-0.48f, 0.48f) * length, random.Between(0.15f, height - 0.15f),
                i % 2 == 0 ? -0.15f : 0.15f)).Paint(0xA8583F, random.Between(0.78f, 1.25f))
                .Box(default, new Vector3(0.32f, 0.13f, 0.03f));
    }

    /// <summary>Up to the axles in mud since the Tuesday. The door looks along -z.</summary>
    public static void Caravan(this MeshBuilder mesh, Vector3 place, float yaw, float length, float width)
    {
        // Degrees of roll for the body, roof, door and windows. Wheels, steps and mud stay level,
        // since they rest on the ground.
        const float lean = 3;
        // The door side lies 0.05 outside the painted body, so whatever is set at -halfWidth shows
        // on it.
        var (halfLength, halfWidth) = (length / 2 - 0.1f, width / 2 - 0.15f);
        mesh.Place(place, yaw).Part(default, 0, 0, lean).Paint(0x7A5232)
            .Box(new Vector3(0, 0.5f, 0), new Vector3(length - 0.1f, 0.2f, width - 0.2f));
        mesh.Paint(0xE0B048).Box(new Vector3(0, 1.3f, 0), new Vector3(length - 0.3f, 1.5f, width - 0.4f), 1.03f).Paint(0x3F8F8C)
            .Box(new Vector3(0, 0.85f, 0), new Vector3(length - 0.26f, 0.42f, width - 0.36f));
        // A roof like a loaf.
        mesh.Part(new Vector3(0, 2.04f, 0), 0, 0, lean).Turn(0, 0, -90).Stretch(0.62f, 1, 1).Paint(0xC4553F)
            .Lathe(12, (0, -halfLength), (halfWidth + 0.1f, -halfLength), (halfWidth + 0.1f, halfLength), (0, halfLength));
        // Five bands over the roof, spaced 0.42 of the half length, which leaves the outermost at
        // 0.84. They use the roof's own frame, where the turn lays the lathe axis lengthwise and
        // the stretch flattens the height to 0.62, and a radius 0.03 larger.
        for (var i = -2; i <= 2; i++)
            mesh.Part(new Vector3(0, 2.04f, 0), 0, 0, lean).Turn(0, 0, -90).Stretch(0.62f, 1, 1).Paint(0xF0E2C4)
                .Lathe(12, (halfWidth + 0.13f, i * halfLength * 0.42f - 0.08f),
                (halfWidth + 0.13f, i * halfLength * 0.42f + 0.08f));
        mesh.Part(new Vector3(-halfLength * 0.3f, 1.35f, -halfWidth), 0, 0, lean).Paint(0x6A4A30)
            .Box(default, new Vector3(0.95f, 1.7f, 0.1f)).Paint(0x8A5A78)
            .Box(new Vector3(0, -0.02f, -0.04f), new Vector3(0.78f, 1.55f, 0.08f)).Paint(0xFFD98A, glow: 0.4f)
            .Box(new Vector3(0, 0.4f, -0.08f), new Vector3(0.42f, 0.42f, 0.04f));
        // From the top step down: each is 0.17 lower, 0.22 further out and a little darker.
        for (var i = 0; i < 3; i++)
            mesh.Part(new Vector3(-halfLength * 0.3f, 0.42f - i * 0.17f, -halfWidth - 0.18f - i * 0.22f)).Paint(Palette.Wood, 1 - i * 0.08f)
                .Box(default, new Vector3(0.95f, 0.1f, 0.28f));
        foreach (var x in (ReadOnlySpan<float>)[0.25f, 0.68f])
            mesh.Part(new Vector3(halfLength * x, 1.6f, -halfWidth - 0.02f), 0, 0, lean).Paint(0xF0E2C4)
                .Box(default, new Vector3(0.8f, 0.72f, 0.08f)).Paint(0xFFD98A, glow: 0.4f)
                .Box(new Vector3(0, 0, -0.03f), new Vector3(0.64f, 0.56f, 0.06f)).Paint(0xD9573F)
                .Box(new Vector3(-0.22f, 0, -0.06f), new Vector3(0.16f, 0.58f, 0.03f))
                .Box(new Vector3(0.22f, 0, -0.06f), new Vector3(0.16f, 0.58f, 0.03f));
        // Places along the half length, one wheel near each end, on the door side.
        foreach (var x in (ReadOnlySpan<float>)[-0.66f, 0.6f])
        {
            // With its hub at 0.3 and a radius of 0.6, the wheel reaches 0.3 below the ground; the
            // mound of mud further down covers where it goes in.
            mesh.Part(new Vector3(halfLength * x, 0.3f, -halfWidth - 0.08f), -90).Paint(0x6A4A30).Lathe(12, (0.48f, -0.07f), (0.6f, -0.07f),
                (0.6f, 0.07f), (0.48f, 0.07f), (0.48f, -0.07f))
                .Lathe(7, (0.12f, -0.1f), (0.12f, 0.12f), (0, 0.12f));
            // Four bars through the hub look like eight spokes. The extra 10 degrees keep them
            // from standing exactly upright.
            for (var i = 0; i < 4; i++)
                mesh.Part(new Vector3(halfLength * x, 0.3f, -halfWidth - 0.08f), 0, 0, i * 45 + 10).Paint(0xE0B048)
                    .Box(default, new Vector3(1, 0.07f, 0.07f));
            mesh.Part(new Vector3(halfLength * x, 0, -halfWidth - 0.1f)).Stretch(1.5f, 1, 0.8f).Paint(0x7A5638)
                .Lathe(9, (0.62f, 0), (0.4f, 0.14f), (0, 0.2f));
        }

        mesh.Part(new Vector3(halfLength * 0.55f, 2.5f, halfWidth * 0.3f), 0, 0, 8).Paint(Palette.DarkSteel)
            .Lathe(6, (0.12f, 0), (0.12f, 0.7f), (0.2f, 0.72f), (0, 0.86f));
        // The horse took one look at the mud.
        foreach (var side in Sides.Both)
            mesh.Part(new Vector3(halfLength + 0.15f, 0.5f, side * 0.5f), 0, side * 6, -14).Paint(0x6A4A30)
                .Box(new Vector3(0.5f, 0, 0), new Vector3(1.3f, 0.09f, 0.09f));
    }

    /// <summary>All the warm water there is.</summary>
    public static void HotTank(this MeshBuilder mesh, Vector3 place, float radius)
    {
        // The profile is drawn for a radius of 1.55 and scaled to the one asked for, so the height
        // follows: a radius of 1.55 gives 4.15, twice that gives 8.3.
        mesh.Place(place, 0, radius / 1.55f).Paint(Palette.Copper).Lathe(14, (1.5f, 0.2f), (1.55f, 0.6f), (1.55f, 3), (1.3f, 3.7f),
            (0.6f, 4.1f), (0, 4.15f));
        foreach (var y in (ReadOnlySpan<float>)[0.7f, 2.7f])
            mesh.Paint(Palette.Brass).Lathe(14, (1.57f, y), (1.62f, y + 0.04f), (1.6f, y + 0.22f));
        // Set at (-0.6, -1.42), which is 1.54 from the axis and so right at the shell; the fire
        // door looks along -z.
        mesh.Part(new Vector3(-0.6f, 1.4f, -1.42f), -90).Paint(Palette.DarkSteel).Lathe(9, (0.4f, 0), (0.4f, 0.1f), (0.3f, 0.1f))
            .Paint(0xFFB040, glow: 1)
            .Lathe(9, (0.3f, 0.08f), (0, 0.1f));
        // These points are place plus fixed offsets and do not grow with the radius, unlike the
        // lower pipe, which is measured from it.
        mesh.Pipe(Palette.Copper, 0.15f, place + new Vector3(-1.2f, 3.2f, -0.4f), place + new Vector3(-3.4f, 3.2f, -0.4f),
            place + new Vector3(-3.4f, 5.6f, -0.4f));
        // So near the tank that nobody walks through it.
        mesh.Pipe(Palette.Copper, 0.1f, place + new Vector3(0, 0.5f, -radius * 0.9f), place + new Vector3(0, 0.5f, -radius - 0.06f),
            place + new Vector3(0, -0.2f, -radius - 0.06f));
    }

    /// <summary>Steps with a rail, and a carpet that knows every foot.</summary>
    public static void Stairs(this MeshBuilder mesh, Vector3 place, float yaw, float width, float depth, float height)
    {
        const int steps = 7;
        for (var i = 0; i < steps; i++)
        {
            // For a height of 2.1 the tops lie at 0.3, 0.6 and so on up to 2.1, so the last step
            // is level with the landing.
            var top = (i + 1) * height / steps;
            // Climbs from -depth / 2 towards +z.
            var z = (i + 0.5f) * depth / steps - depth / 2;
            // Each step is a solid block from the ground up to its top, so nobody sees under the
            // stairs. The carpet lies highest, over the tread.
            mesh.Place(place, yaw).Paint(0x8A5F3C, 0.86f + i * 0.03f)
                .Box(new Vector3(0, top / 2, z), new Vector3(width, top, depth / steps)).Paint(0xB07C48)
                .Box(new Vector3(0, top - 0.02f, z - 0.03f), new Vector3(width + 0.06f, 0.07f, depth / steps + 0.05f)).Paint(0xA8434A)
                .Box(new Vector3(0, top + 0.01f, z - 0.025f),
                    new Vector3(width * 0.5f, 0.05f, depth / steps + 0.07f));
            // Posts on steps 0, 2, 4 and 6, which includes the first and the last.
            if (i % 2 == 0)
                foreach (var side in Sides.Both)
                    mesh.Paint(0x6A4A30).Box(new Vector3(side * width / 2, top + 0.45f, z), new Vector3(0.09f, 0.9f, 0.09f));
        }

        // The rail starts 0.9 above the first step and ends 0.92 above the last, so it runs along
        // the tops of the posts.
        foreach (var side in Sides.Both)
            mesh.Place(place, yaw).Paint(0x7A5232).Tube(new Vector3(side * width / 2, height / steps + 0.9f, -depth / 2 + 0.1f),
                new Vector3(side * width / 2, height + 0.92f, depth / 2 - 0.1f), 0.07f, 0.07f, 5);
    }
}
