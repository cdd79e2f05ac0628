/*
 * Models the furniture of arenas and markets: a drum, foam, a drain, a ticket counter, notice
 * boards, scales and a basin of buttons. A method sets its frame with Place and then adds parts
 * measured from the foot of the thing, with the front towards -z where it has one. WinnersBoard
 * and PlansBoard both start from the private Board and draw on its panel; the others stand alone.
 * Details lie a few millimetres to centimetres in front of what they decorate, because faces in
 * the same plane would flicker.
 */
using System.Numerics;
using Vessel.Models;

namespace Game.Art.Places;

/// <summary>Big machines and soft cover: what arenas and markets are furnished with.</summary>
public static class Contests
{
    /// <summary>The inside of a washing machine, put down as a wall with a hole in it. It lies along x.</summary>
    public static void Drum(this MeshBuilder mesh, Vector3 place, float yaw, float radius)
    {
        const int holes = 9;
        // The third argument scales the whole frame, so the numbers are for a radius of 1. Rolling
        // by -90 lays the lathe's axis along x. The two dark lathes close the ends with dishes
        // whose bottoms lie at 0.5 from the middle, so there is no way through.
        mesh.Place(place, yaw, radius).Part(new Vector3(0, 0.78f, 0), 0, 0, -90).Paint(0xB9C4CA).Lathe(14, (0.66f, -0.85f), (0.8f, -0.85f),
            (0.82f, -0.7f), (0.82f, 0.7f), (0.8f, 0.85f), (0.66f, 0.85f))
            .Paint(0x5F6A74).Lathe(12, (0.66f, 0.85f), (0.6f, 0.5f), (0, 0.5f)).Lathe(12, (0, -0.5f), (0.6f, -0.5f), (0.66f, -0.85f));
        mesh.Paint(0x9FD3DC).Lathe(14, (0.84f, -0.08f), (0.86f, 0), (0.84f, 0.08f));
        // The step of 2 gives rows at -1 and 1 only. The holes are dark boxes whose outer face is
        // at 0.825, just over the shell at 0.82; nothing is cut out.
        for (var row = -1; row <= 1; row += 2)
            for (var i = 0; i < holes; i++)
                mesh.Part(new Vector3(0, 0.78f, 0), 0, 0, -90).Turn(0, i * 360f / holes).Paint(0x4F5A64)
                    .Box(new Vector3(0, row * 0.4f, 0.805f), new Vector3(0.13f, 0.13f, 0.04f));
        foreach (var side in Sides.Both)
            mesh.Part(new Vector3(side * 0.6f, 0.06f, 0)).Paint(0x6F7A84).Box(default, new Vector3(0.16f, 0.12f, 1.1f));
    }

    public static void Foam(this MeshBuilder mesh, Vector3 place, float radius, Random random)
    {
        for (var i = 0; i < 9; i++)
        {
            // Size is drawn first because the height depends on it: the centre stays lower than
            // the ball's own size, so the heap sits on the ground. With a radius of 2, sizes run
            // from 0.56 to 1.1 and centres from about 0.25 to 1.05.
            var size = random.Between(0.28f, 0.55f) * radius;
            mesh.Place(place + random.OnGround(0.62f * radius) + new Vector3(0, size * random.Between(0.45f, 0.95f), 0), random.Next(360))
                .Paint(0xF0F5F6, random.Between(0.92f, 1))
                .Ball(size, 8, 5, 0.9f);
        }
    }

    /// <summary>A spot that is worth points: a ring of foam that one can walk through.</summary>
    public static void FoamSpot(this MeshBuilder mesh, Vector3 place, float radius, Random random)
    {
        // Three flat layers, each a little higher than the one below, from 0.012 up to 0.024, so
        // that the colours don't fight.
        mesh.Place(place).Paint(0x5FB0CC, glow: 0.1f).Lathe(28, (radius, 0.012f), (0, 0.016f)).Paint(0xE5A93A)
            .Lathe(28, (radius * 0.62f, 0.022f), (radius * 0.52f, 0.022f)).Paint(0xF2ECDC).Lathe(20, (radius * 0.24f, 0.022f), (0, 0.024f));
        // The number of balls grows with the radius, which keeps them about 0.7 apart: a radius of
        // 2 gives 18, one per 20 degrees. The fraction is cut off, and a radius under 1/9 gives no
        // balls, so the division in the loop isn't reached.
        var count = (int)(radius * 9);
        for (var i = 0; i < count; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / count);
            mesh.Part(new Vector3(sin * radius, 0.04f, cos * radius)).Paint(0xF0F5F6, random.Between(0.92f, 1))
                .Ball(random.Between(0.16f, 0.34f), 7, 4, 0.7f);
        }
    }

    /// <summary>Flat.</summary>
    public static void Drain(this MeshBuilder mesh, Vector3 place)
    {
        mesh.Place(place).Paint(Palette.Iron, 1.1f).Lathe(12, (0.42f, 0.012f), (0, 0.014f)).Paint(Palette.DarkSteel);
        // The bars reach from 0.013 to 0.019 and so stand out of the disc, which is 0.014 at its
        // highest.
        for (var i = -1; i <= 1; i++)
            mesh.Box(new Vector3(i * 0.2f, 0.016f, 0), new Vector3(0.08f, 0.006f, 0.5f));
    }

    /// <summary>Where one puts one's name down: a counter, and above it a porthole that says what it is about.</summary>
    public static void TicketOffice(this MeshBuilder mesh, Vector3 place, float yaw)
    {
        mesh.Place(place, yaw).Paint(0x4F93A0).Box(new Vector3(0, 0.5f, 0), new Vector3(3.2f, 1, 1.1f)).Paint(Palette.Wood, 1.2f)
            .Box(new Vector3(0, 1.05f, -0.08f), new Vector3(3.5f, 0.12f, 1.4f));
        // Six boards, 0.54 apart and 0.49 wide, are centred by the -1.35 and leave narrow gaps.
        // They stand 0.045 out of the counter's front.
        for (var i = 0; i < 6; i++)
            mesh.Paint(i % 2 == 0 ? 0xE4573Du : 0xF2ECDCu).Box(new Vector3(i * 0.54f - 1.35f, 0.5f, -0.57f), new Vector3(0.49f, 0.86f, 0.05f));
        foreach (var side in Sides.Both)
            mesh.Paint(Palette.DarkWood).Box(new Vector3(side * 1.45f, 1.7f, 0.35f), new Vector3(0.14f, 3.38f, 0.14f));
        mesh.Paint(Palette.Wood).Box(new Vector3(0, 3.3f, 0.35f), new Vector3(3.5f, 0.2f, 0.2f));
        // Tilting by -90 points the lathe's axis to the front, so greater heights in the profile
        // are nearer the viewer. The rim ends at z = 0.1, which leaves room for the pegs before
        // it; those lie 0.01 apart in depth where they cross.
        mesh.Part(new Vector3(0, 2.55f, 0.3f), -90).Paint(Palette.Iron, 1.25f).Lathe(16, (0.95f, 0), (0.95f, 0.2f), (0.74f, 0.2f))
            .Paint(0x4E93B0, glow: 0.2f).Lathe(16, (0.74f, 0.14f), (0, 0.2f));
        // Two pegs, crossed like swords.
        foreach (var side in Sides.Both)
            mesh.Part(new Vector3(0, 2.55f, 0.02f + side * 0.005f), 0, 0, side * 42).Paint(side < 0 ? 0xE5A93Au : 0xF2ECDCu)
                .Box(default, new Vector3(0.16f, 1.15f, 0.06f));
        // Both things have their underside at 1.12, just over the counter top at 1.11.
        mesh.Part(new Vector3(-1, 1.2f, -0.1f)).Paint(0xF2ECDC).Box(default, new Vector3(0.5f, 0.16f, 0.36f))
            .Part(new Vector3(0.9f, 1.24f, -0.1f)).Paint(Palette.Brass).Lathe(10, (0.2f, -0.12f), (0.17f, 0.04f), (0, 0.1f));
    }

    /// <summary>A board with a cup on top. The names are written on it each week anew.</summary>
    public static void WinnersBoard(this MeshBuilder mesh, Vector3 place, float yaw)
    {
        mesh.Board(place, yaw, 0x35564E).Paint(0xF2ECDC);
        // The lines get shorter by 0.2 while their centres move by 0.08, so one end stays nearly
        // level (0.6, 0.58, 0.56) and the other draws in by 0.18 a line.
        for (var i = 0; i < 3; i++)
            mesh.Box(new Vector3(-0.2f + i * 0.08f, 1.8f - i * 0.36f, -0.1f), new Vector3(1.6f - i * 0.2f, 0.07f, 0.01f));
        // The last point drops from 0.78 back to 0.6 in the middle, which makes the cup hollow.
        // Its foot is at 2.27, just over the board's top edge at 2.25.
        mesh.Part(new Vector3(0, 2.27f, 0)).Paint(Palette.Brass, 1.15f).Lathe(12, (0.26f, 0), (0.08f, 0.1f), (0.08f, 0.26f), (0.3f, 0.4f),
            (0.38f, 0.78f), (0.3f, 0.78f), (0, 0.6f));
        foreach (var side in Sides.Both)
            mesh.Box(new Vector3(side * 0.43f, 0.58f, 0), new Vector3(0.07f, 0.3f, 0.07f))
                .Box(new Vector3(side * 0.36f, 0.44f, 0), new Vector3(0.18f, 0.07f, 0.07f));
    }

    /// <summary>What a clan would like to have in its house.</summary>
    public static void PlansBoard(this MeshBuilder mesh, Vector3 place, float yaw)
    {
        mesh.Board(place, yaw, Palette.Linen);
        foreach (var (x, y, width, height) in ((float, float, float, float)[])[(-0.72f, 1.5f, 0.8f, 1), (0.35f, 1.62f, 1, 0.66f), (0.55f, 1.06f, 0.7f, 0.3f)])
        {
            // Sheet, cross and pin follow one another towards the front at -0.1, -0.12 and -0.13.
            // The cross takes 0.7 of the sheet each way, and the pin sits 0.06 under its upper
            // edge.
            mesh.Paint(0x5E7FA0).Box(new Vector3(x, y, -0.1f), new Vector3(width, height, 0.02f)).Paint(0xF2ECDC)
                .Box(new Vector3(x, y, -0.12f), new Vector3(width * 0.7f, 0.04f, 0.01f))
                .Box(new Vector3(x, y, -0.12f), new Vector3(0.04f, height * 0.7f, 0.01f))
                .Paint(Palette.Brass).Box(new Vector3(x, y + height / 2 - 0.06f, -0.13f), new Vector3(0.07f, 0.07f, 0.04f));
        }
    }

    private static MeshBuilder Board(this MeshBuilder mesh, Vector3 place, float yaw, uint color)
    {
        // Only Place is used here and no Part, so callers can go on drawing in the board's own
        // frame. The panel's front ends up at z = -0.09; what is written on it must lie before
        // that.
        mesh.Place(place, yaw).Paint(Palette.DarkWood);
        foreach (var side in Sides.Both)
            mesh.Box(new Vector3(side * 1.4f, 1.15f, 0), new Vector3(0.16f, 2.3f, 0.16f))
                .Box(new Vector3(side * 1.4f, 0.06f, 0), new Vector3(0.24f, 0.12f, 0.8f));
        return mesh.Paint(Palette.Wood, 1.1f).Box(new Vector3(0, 1.45f, 0), new Vector3(2.8f, 1.6f, 0.12f)).Paint(color)
            .Box(new Vector3(0, 1.45f, -0.05f), new Vector3(2.56f, 1.36f, 0.08f));
    }

    /// <summary>Weighs whole carts of buttons. One side has been winning for years.</summary>
    public static void GreatScales(this MeshBuilder mesh, Vector3 place, float yaw, float size)
    {
        mesh.Place(place, yaw, size).Paint(Palette.Stone).Box(new Vector3(0, 0.2f, 0), new Vector3(1.5f, 0.4f, 1.2f)).Paint(Palette.Brass)
            .Lathe(8, (0.24f, 0.4f), (0.12f, 0.7f), (0.1f, 3.1f), (0.2f, 3.2f), (0, 3.4f));
        mesh.Part(new Vector3(0, 3.05f, 0), 0, 0, 9).Box(default, new Vector3(3.6f, 0.14f, 0.14f));
        foreach (var side in Sides.Both)
        {
            // The pans hang at 1.55 and 0.95 to fit the beam: at 1.72 from the middle, 9 degrees
            // lift or lower it by about 0.27. The chains end 1.78 above the pan, at 3.33 and 2.73,
            // close to the beam's ends. Change the tilt, this offset and the chains together.
            var y = 1.25f + side * 0.3f;
            mesh.Part(new Vector3(side * 1.72f, y, 0)).Paint(Palette.Brass, 0.95f).Lathe(10, (0.4f, -0.1f), (0.78f, 0.1f), (0.72f, 0.12f),
                (0, 0.02f)).Paint(Palette.DarkSteel);
            for (var i = 0; i < 3; i++)
            {
                var (sin, cos) = MathF.SinCos(i * MathF.Tau / 3);
                mesh.Tube(new Vector3(sin * 0.72f, 0.1f, cos * 0.72f), new Vector3(0, 1.78f, 0), 0.025f, 0.025f);
            }

            // Nine buttons on the low side, three on the high one. The whole-number division i / 4
            // makes layers of four, so 0 to 3 lie at the bottom, 4 to 7 above them and 8 on top. A
            // turn of 2.4 radians, about 137 degrees, spreads them without lining them up.
            for (var i = 0; i < (side < 0 ? 9 : 3); i++)
                mesh.Part(new Vector3(side * 1.72f + MathF.Sin(i * 2.4f) * 0.38f, y + 0.12f + i / 4 * 0.12f, MathF.Cos(i * 2.4f) * 0.38f),
                    i * 7 % 20).Paint(Palette.Dyes[i % 7], 1.05f)
                    .Lathe(9, (0, 0), (0.24f, 0), (0.26f, 0.06f), (0.24f, 0.1f), (0.12f, 0.08f), (0, 0.08f));
        }
    }

    /// <summary>A basin of buttons, sorted by nobody.</summary>
    public static void ButtonHeap(this MeshBuilder mesh, Vector3 place, float radius, Random random)
    {
        mesh.Place(place, random.Next(90)).Paint(0xC9A46A).Lathe(9, (radius * 0.8f, 0), (radius, 0.5f), (radius * 0.92f, 0.5f),
            (radius * 0.88f, 0.36f), (0, 0.42f));
        for (var i = 0; i < 14; i++)
        {
            // The square root spreads the buttons evenly over the area; without it they would
            // crowd in the middle. The nearer the middle, the higher they lie: with a radius of 1,
            // from about 0.51 at the edge to 0.78 at the centre.
            var reach = radius * 0.76f * MathF.Sqrt(random.NextSingle());
            var turn = i * 2.4f;
            mesh.Part(new Vector3(MathF.Sin(turn) * reach, 0.42f + (radius - reach) * 0.36f, MathF.Cos(turn) * reach),
                random.Between(-25, 25), 0, random.Between(-25, 25))
                .Paint(Palette.Dyes[i % 7], random.Between(0.92f, 1.1f)).Lathe(8, (0, 0), (0.17f, 0), (0.18f, 0.04f),
                    (0.16f, 0.07f), (0, 0.05f));
        }
    }
}
