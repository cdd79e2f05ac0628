/*
 * Builds washing and everything around it as extensions on MeshBuilder, most of them setting a
 * frame with Place and adding shapes in it. ClothesLine is the most involved: it works out points
 * on the rope, picks pieces by width, and leaves the shape to Hang, which passes the widest to
 * Sheet. Shapes are added in the frame and colour set last, so the order of Place, Part and Paint
 * matters throughout. Random comes from the caller, and each draw moves the ones that follow.
 */
using System.Numerics;
using Vessel.Models;

namespace Game.Art.Places;

/// <summary>What hangs, lies and waits to be washed.</summary>
public static class Laundry
{
    /// <summary>
    /// Has to stay a constant, since it is the default value of a parameter.
    /// </summary>
    private const float LineHeight = 2.15f;

    /// <summary>A wicker hamper, upside down over whoever hides in it.</summary>
    public static MeshData BuildHamper()
    {
        var mesh = new MeshBuilder { tint = 0.08f };
        // Built around the origin, so whoever uses the mesh can place it freely.
        mesh.Hamper(default, 0, hasLid: true);
        return mesh.Build();
    }

    /// <summary>
    /// The lid also turns the shape around: without it the basket widens upwards and holds cloth,
    /// with it the basket narrows upwards and is closed on top.
    /// </summary>
    public static void Hamper(this MeshBuilder mesh, Vector3 place, float yaw, bool hasLid = false)
    {
        mesh.Place(place, yaw);
        for (var ring = 0; ring < 5; ring++)
        {
            // Each ring is 0.19 high, so five end at 0.95. An open hamper grows from 0.42 to 0.48,
            // a lidded one shrinks from 0.52 to 0.46.
            var (radius, y) = ((hasLid ? 0.52f : 0.42f) + ring * (hasLid ? -0.015f : 0.015f), ring * 0.19f);
            mesh.Paint(0xC79A5A, ring % 2 == 0 ? 1 : 0.84f).Lathe(9, (radius, y), (radius + 0.015f, y + 0.09f), (radius, y + 0.19f));
        }

        if (hasLid)
        {
            mesh.Paint(0xDDB47C).Lathe(9, (0.47f, 0.95f), (0.47f, 1.01f), (0, 1.04f));
            return;
        }

        var dyes = Palette.Dyes;
        // Five cloths wind upwards, 1.7 radians apart. Their dyes depend on the yaw instead of a
        // random draw: a yaw of 20 starts at index 20 and steps by 3. The absolute value keeps the
        // remainder from going negative for a yaw below zero.
        for (var i = 0; i < 5; i++)
            mesh.Part(new Vector3(MathF.Cos(i * 1.7f) * 0.17f, 0.9f + i * 0.05f, MathF.Sin(i * 1.7f) * 0.17f), i * 9 - 20,
                i * 67, 14 - i * 8)
                .Paint(dyes[(i * 3 + (int)MathF.Abs(yaw)) % dyes.Length]).Box(default, new Vector3(0.56f, 0.13f, 0.4f), 0.85f);
        // Hangs over the rim from 0.97 down to 0.47, in the colour of the last cloth because
        // nothing is painted in between.
        mesh.Part(new Vector3(0.46f, 0.72f, -0.1f), 0, 0, 8).Box(default, new Vector3(0.08f, 0.5f, 0.2f));
    }

    /// <summary>Two posts, a sagging rope, and whatever was washed last.</summary>
    public static void ClothesLine(this MeshBuilder mesh, Vector3 from, Vector3 to, Random random, bool hasPosts = true,
        float height = LineHeight)
    {
        var way = to - from;
        // Turns local x along the rope: a rope along +x gives 0, one along +z gives -90. Both
        // posts and washing use it.
        var yaw = float.RadiansToDegrees(MathF.Atan2(-way.Z, way.X));
        // Without posts their random draws are skipped too, so the same seed then hangs different
        // washing.
        if (hasPosts)
        {
            foreach (var end in (ReadOnlySpan<Vector3>)[from, to])
            {
                mesh.Place(end, yaw).Part(default, random.Between(-3, 3), 0, random.Between(-3, 3)).Paint(0x8A6540)
                    .Box(new Vector3(0, height / 2, 0), new Vector3(0.13f, height, 0.13f), 0.8f);
                mesh.Box(new Vector3(0, height - 0.05f, 0), new Vector3(0.12f, 0.1f, 0.7f));
            }
        }

        const int pieces = 6;
        // The middle hangs lower by 4.5 percent of the length, which is 0.225 for a rope of 5.
        var sag = 0.045f * way.Length();
        // Back to the origin, because OnRope gives points that already contain from; in the last
        // post's frame they would be shifted twice.
        mesh.Place(default).Paint(Palette.Linen);
        for (var i = 0; i < pieces; i++)
            mesh.Tube(OnRope((float)i / pieces), OnRope((i + 1f) / pieces), 0.022f, 0.022f);

        var dyes = Palette.Dyes;
        var at = 0.5f;
        // Walks along the rope, where at is the left edge of the next piece. A rope shorter than
        // 1.2 stays empty, and one without length never reaches the division below.
        while (at < way.Length() - 0.7f)
        {
            // The width also tells Hang which garment to make, so a new value here needs a case
            // there. Two in five are sheets.
            var width = random.Next(5) switch { 0 or 1 => 2, 2 => 0.75f, 3 => 1, _ => 0.45f };
            // Stops at the first piece that does not fit, without trying a narrower one. On a rope
            // of 5, a sheet starting at 2.62 ends at 4.62 and still hangs; one starting at 2.85
            // would pass 4.8 and ends the row.
            if (at + width > way.Length() - 0.2f)
                break;

            mesh.Place(OnRope((at + width / 2) / way.Length()), yaw);
            Hang(mesh, width, dyes[random.Next(dyes.Length)], random);
            at += width + random.Between(0.12f, 0.35f);
        }

        // A parabola in place of a true hanging curve: 4 * share * (1 - share) is 0 at both ends
        // and 1 in the middle, where the whole sag applies.
        Vector3 OnRope(float share) => from + way * share + new Vector3(0, height - 4 * sag * share * (1 - share), 0);
    }

    /// <summary>Folded cloth, as a heap of towels or the wall of a cupboard.</summary>
    public static void Towels(this MeshBuilder mesh, Vector3 place, float yaw, int count, Vector3 size, Random random)
    {
        var dyes = Palette.Dyes;
        var first = random.Next(dyes.Length);
        for (var i = 0; i < count; i++)
        {
            // The half step puts the bottom of the first towel on the given place, and the pile
            // ends up count * size.Y high.
            var at = new Vector3(random.Between(-0.02f, 0.02f), (i + 0.5f) * size.Y, 0);
            mesh.Place(place, yaw).Part(at, 0, random.Between(-3, 3)).Paint(dyes[(first + i * 2) % dyes.Length], random.Between(0.85f, 1))
                .Box(default, size with { Y = size.Y * 0.94f }, 0.97f);
            // A little taller and deeper than the cloth, so the stripe shows on its edges instead
            // of sharing their surface.
            mesh.Paint(Palette.Linen, 0.95f).Box(new Vector3(size.X * 0.3f, 0, 0), new Vector3(size.X * 0.07f, size.Y * 0.95f,
                size.Z * 1.01f));
        }
    }

    public static void WashTub(this MeshBuilder mesh, Vector3 place, uint water, Random random)
    {
        // The profile goes up the outside, over the rim and down the inside. The water disc is
        // slightly wider than the inner wall at that height, so its edge disappears in the wood.
        mesh.Place(place, random.Next(90)).Paint(0xA9783F).Lathe(10, (0.48f, 0), (0.6f, 0.5f), (0.53f, 0.5f), (0.5f, 0.4f)).Paint(water)
            .Lathe(10, (0.52f, 0.42f), (0, 0.42f));
        mesh.Paint(Palette.Iron).Lathe(10, (0.53f, 0.12f), (0.55f, 0.19f)).Lathe(10, (0.58f, 0.34f), (0.6f, 0.41f));
        mesh.Paint(0xF2F5F4, glow: 0.1f);
        for (var i = 0; i < 5; i++)
            mesh.Part(new Vector3(random.Between(-0.3f, 0.3f), 0.45f, random.Between(-0.3f, 0.3f)))
                .Ball(random.Between(0.08f, 0.16f), 6, 4);
    }

    /// <summary>Three drops are on beat.</summary>
    public static void Bucket(this MeshBuilder mesh, Vector3 place, Random random) => mesh.Place(place, random.Next(360)).Paint(0x9AA8B0)
        .Lathe(9, (0.2f, 0), (0.29f, 0.4f), (0.27f, 0.4f), (0.26f, 0.33f))
        .Paint(0x8FC4D6, glow: 0.1f).Lathe(9, (0.26f, 0.33f), (0, 0.34f)).Paint(Palette.Iron, 0.8f).Lathe(9, (0.27f, 0.26f), (0.28f, 0.3f));

    /// <summary>
    /// The door and the controls look along -z. Size scales the whole machine, so 1.15 raises its
    /// top from 1.25 to about 1.44.
    /// </summary>
    public static void WashingMachine(this MeshBuilder mesh, Vector3 place, float yaw, uint color, float size = 1)
    {
        mesh.Place(place, yaw, size).Paint(color).Box(new Vector3(0, 0.6f, 0), new Vector3(1, 1.16f, 0.9f), 0.97f).Paint(color, 0.8f)
            .Box(new Vector3(0, 1.21f, 0), new Vector3(1.04f, 0.08f, 0.94f));
        // The pitch of -90 points the lathe axis out of the front, and the glass bulges from 0.05
        // at its edge to 0.1 in the middle.
        mesh.Part(new Vector3(0, 0.55f, -0.44f), -90).Paint(Palette.Iron, 1.2f).Lathe(12, (0.37f, 0), (0.37f, 0.07f), (0.28f, 0.07f))
            .Paint(0x4E93B0, glow: 0.15f).Lathe(12, (0.28f, 0.05f), (0, 0.1f));
        // Returns to the machine's own frame, or the controls would be turned along with the door.
        mesh.Part(default).Paint(0xD9573F).Box(new Vector3(-0.3f, 1.04f, -0.46f), new Vector3(0.14f, 0.12f, 0.05f)).Paint(Palette.DarkSteel)
            .Box(new Vector3(0.15f, 1.04f, -0.46f), new Vector3(0.4f, 0.1f, 0.03f));
    }

    /// <summary>Keeps nobody away, but one feels less alone.</summary>
    public static void SockScarecrow(this MeshBuilder mesh, Vector3 place, float yaw)
    {
        mesh.Place(place, yaw).Part(default, 0, 0, 5).Paint(0x8A6540).Box(new Vector3(0, 0.95f, 0), new Vector3(0.1f, 1.9f, 0.1f))
            .Box(new Vector3(0, 1.35f, 0), new Vector3(1.5f, 0.09f, 0.09f));
        // No new Part, so the pullover keeps the pole's tilt of 5; the socks and the head below
        // start their own frames.
        mesh.Paint(0x3F8FA8).Box(new Vector3(0, 1.12f, 0), new Vector3(0.56f, 0.66f, 0.3f), 0.85f).Paint(0xE5A93A)
            .Box(new Vector3(0, 1.02f, 0), new Vector3(0.58f, 0.1f, 0.32f));
        foreach (var side in Sides.Both)
            mesh.Part(new Vector3(side * 0.72f, 1.28f, 0), 0, 0, side * 6).Paint(side < 0 ? 0xD9573Fu : 0xE0D6C2u)
                .Box(new Vector3(0, -0.14f, 0), new Vector3(0.2f, 0.44f, 0.16f))
                .Box(new Vector3(side * 0.08f, -0.38f, 0), new Vector3(0.36f, 0.16f, 0.16f));
        mesh.Part(new Vector3(0, 1.68f, 0)).Paint(0xD8C49A).Ball(0.25f, 8, 6).Paint(0xC79A5A)
            .Lathe(9, (0.44f, 0.12f), (0.2f, 0.17f), (0.17f, 0.36f), (0, 0.38f));
        foreach (var side in Sides.Both)
            mesh.Part(new Vector3(side * 0.09f, 1.7f, -0.23f)).Paint(Palette.Ink).Box(default, new Vector3(0.07f, 0.07f, 0.05f));
    }

    /// <summary>A clothes peg as tall as a door, upright like a monument.</summary>
    public static void GreatPeg(this MeshBuilder mesh, Vector3 place, float yaw, float size)
    {
        mesh.Place(place, yaw, size);
        // Two mirrored halves, each leaning 6 degrees from its own foot.
        foreach (var side in Sides.Both)
            mesh.Part(new Vector3(side * 0.24f, 0, 0), 0, 0, side * -6).Paint(Palette.Wood, 1.15f)
                .Box(new Vector3(0, 1.1f, 0), new Vector3(0.24f, 2.2f, 0.4f), 0.85f);
        mesh.Part(new Vector3(0, 1.3f, 0)).Paint(Palette.Iron, 1.1f);
        foreach (var z in (ReadOnlySpan<float>)[-0.24f, 0, 0.24f])
            mesh.Part(new Vector3(0, 1.3f, z), 90).Lathe(9, (0.2f, -0.07f), (0.28f, -0.07f), (0.28f, 0.07f), (0.2f, 0.07f), (0.2f, -0.07f));
    }

    /// <summary>
    /// Expects the frame at a point on the rope, with x along it; everything hangs down from y = 0.
    /// </summary>
    private static void Hang(MeshBuilder mesh, float width, uint color, Random random)
    {
        mesh.Paint(color);
        // Comparing floats exactly works because ClothesLine passes these very literals. Any other
        // width, such as 0.45, ends up as the single sock.
        switch (width)
        {
            case 2: Sheet(mesh, width, 1.45f, color, random); break;
            case 1:
                mesh.Box(new Vector3(0, -0.47f, 0), new Vector3(0.64f, 0.9f, 0.1f), 0.92f);
                foreach (var side in Sides.Both)
                    mesh.Part(new Vector3(side * 0.37f, -0.1f, side * 0.005f), 0, 0, side * 24).Paint(color, 0.9f)
                        .Box(new Vector3(0, -0.25f, 0), new Vector3(0.19f, 0.54f, 0.09f));
                break;
            case 0.75f:
                mesh.Box(new Vector3(0, -0.12f, 0), new Vector3(0.5f, 0.22f, 0.1f));
                foreach (var side in Sides.Both)
                    mesh.Part(default, random.Between(-5, 5)).Box(new Vector3(side * 0.14f, -0.62f, 0), new Vector3(0.22f, 0.82f, 0.09f));
                break;
            default:
                mesh.Part(default, random.Between(-8, 8)).Box(new Vector3(0, -0.24f, 0), new Vector3(0.18f, 0.46f, 0.1f))
                    .Box(new Vector3(0.08f, -0.5f, 0), new Vector3(0.34f, 0.17f, 0.1f));
                mesh.Paint(Palette.Linen).Box(new Vector3(0, -0.1f, 0), new Vector3(0.185f, 0.08f, 0.105f));
                break;
        }

        // The garment may have left a tilted frame behind; the pegs need the one on the rope, and
        // sit at 0.3 of the width to either side.
        mesh.Part(default).Paint(Palette.Wood, 1.3f);
        foreach (var side in Sides.Both)
            mesh.Box(new Vector3(side * width * 0.3f, 0, 0), new Vector3(0.06f, 0.16f, 0.13f));
    }

    // Waves in the wind; both sides are seen.
    private static void Sheet(MeshBuilder mesh, float width, float height, uint color, Random random)
    {
        const int strips = 7;
        var phase = random.Between(0, 6);
        for (var i = 0; i < strips; i++)
        {
            var isStripe = i % 3 == 1;
            // Neighbouring strips compute their common edge with the same formula, so no crack
            // opens between them.
            var (a, b) = (At(i, 0), At(i + 1, 0));
            var (c, d) = (At(i + 1, -height), At(i, -height));
            mesh.Paint(isStripe ? Palette.Linen : color);
            mesh.Quad(a, b, c, d);
            // The same corners in reverse order, for the side that faces away.
            mesh.Quad(d, c, b, a);
        }

        Corner At(int i, float y)
        {
            // The hem swings by 0.14 and the top by only 0.03, so the sheet stays on its rope.
            // Here y below zero marks the hem.
            var wave = MathF.Sin(i * 1.5f + phase) * (y < 0 ? 0.14f : 0.03f);
            return new Corner(new Vector3((float)i / strips * width - width / 2, y, wave), Vector3.UnitZ);
        }
    }
}
