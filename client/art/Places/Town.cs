/*
 * Makes street furniture and decoration out of boxes, tubes and lathed rings. BuildSign returns a
 * mesh of its own with the goods merged in; the other methods append to the MeshBuilder they
 * extend. There, Place sets the spot and turn, Part sets an offset and tilt within that, and a
 * Paint holds until the next one, so the order inside a chain matters.
 */
using System.Numerics;
using Vessel.Models;

namespace Game.Art.Places;

/// <summary>What Pegtown has besides houses.</summary>
public static class Town
{
    /// <summary>A board that hangs from where it is placed. What is sold sticks to it.</summary>
    public static MeshData BuildSign(MeshData goods)
    {
        const float middle = -0.95f;
        const float room = 1.2f;

        var mesh = new MeshBuilder();
        mesh.Paint(Palette.DarkWood).Box(new Vector3(0, middle, 0), new Vector3(1.7f, 1.3f, 0.12f));
        // The cords end at -0.4, while the board's top edge is at -0.3, so their ends are hidden
        // in the wood.
        foreach (var side in Sides.Both)
            mesh.Paint(Palette.Linen).Tube(new Vector3(side * 0.6f, 0, 0), new Vector3(side * 0.6f, -0.4f, 0), 0.03f, 0.03f, 4);
        mesh.Paint(0xF2E6CA).Box(new Vector3(0, middle, -0.05f), new Vector3(1.5f, 1.1f, 0.1f));
        // Scaling by the diagonal of the bounds makes goods of any shape fit: flat goods of 3 by 4
        // have a diagonal of 5, so they shrink by 0.24 to 0.72 by 0.96, on a panel 1.1 high. The
        // bounds need some extent, or the division has no finite result.
        var (center, size) = ((goods.bounds.max + goods.bounds.min) / 2, room / (goods.bounds.max - goods.bounds.min).Length());
        // The matrices apply from left to right: centre on the origin, scale there, then move in
        // front of the panel. With the scale first, the offset would no longer match and the goods
        // would sit off centre.
        return new MeshAssembly().Add(mesh.Build())
            .Add(goods, Matrix4x4.CreateTranslation(-center) * Matrix4x4.CreateScale(size) * Matrix4x4.CreateTranslation(0, middle, -0.25f)).Build();
    }

    /// <summary>A blank advert screen. People meet there.</summary>
    public static void Monolith(this MeshBuilder mesh, Vector3 place, float yaw)
    {
        mesh.Place(place, yaw).Paint(Palette.Stone, 1.1f).Box(new Vector3(0, 0.2f, 0), new Vector3(3.4f, 0.4f, 1.5f))
            .Paint(Palette.DarkSteel)
            .Box(new Vector3(0, 2.1f, 0), new Vector3(2.8f, 3.5f, 0.5f));
        // The layers step forward: the slab ends at -0.25, the screen at -0.28 and the streak at
        // -0.29, so none shares its front plane with the one behind it.
        mesh.Paint(0xBFE3EA, glow: 0.45f).Box(new Vector3(0, 2.2f, -0.24f), new Vector3(2.45f, 2.9f, 0.08f)).Paint(0xE4F4F6, glow: 0.5f)
            .Part(new Vector3(-0.35f, 2.3f, -0.285f), 0, 0, 28).Box(default, new Vector3(0.3f, 2.3f, 0.01f));
    }

    public static void Atm(this MeshBuilder mesh, Vector3 place, float yaw)
    {
        mesh.Place(place, yaw).Paint(0x4C7FB8).Box(new Vector3(0, 0.95f, 0), new Vector3(0.95f, 1.9f, 0.7f), 0.94f).Paint(0xF2E6CA)
            .Box(new Vector3(0, 2.05f, 0), new Vector3(1.15f, 0.35f, 0.85f));
        mesh.Paint(0x9FE0C0, glow: 0.6f).Box(new Vector3(0, 1.4f, -0.34f), new Vector3(0.6f, 0.45f, 0.06f)).Paint(Palette.DarkSteel)
            .Box(new Vector3(0, 0.98f, -0.4f), new Vector3(0.66f, 0.12f, 0.22f));
        mesh.Part(new Vector3(0, 2.5f, 0), 90).Paint(Palette.Brass).Lathe(10, (0, -0.07f), (0.34f, -0.07f), (0.34f, 0.07f), (0, 0.07f));
        mesh.Paint(0xE8F2D8).Part(new Vector3(0.1f, 0.88f, -0.52f), 25).Box(default, new Vector3(0.3f, 0.02f, 0.2f));
    }

    public static void Planter(this MeshBuilder mesh, Vector3 place, uint flower, Random random)
    {
        mesh.Place(place, 45).Paint(0xB5683F).Lathe(8, (0.42f, 0), (0.56f, 0.5f), (0.48f, 0.5f), (0.45f, 0.42f)).Paint(0x6E9E58);
        for (var i = 0; i < 5; i++)
            mesh.Part(new Vector3(MathF.Cos(i * 1.3f) * 0.25f, 0.6f, MathF.Sin(i * 1.3f) * 0.25f))
                .Paint(i % 2 == 0 ? 0x6E9E58u : flower, random.Between(0.9f, 1.1f)).Ball(0.25f, 5, 3);
    }

    public static void Bench(this MeshBuilder mesh, Vector3 place, float yaw)
    {
        mesh.Place(place, yaw).Paint(Palette.Wood).Box(new Vector3(0, 0.48f, 0), new Vector3(1.7f, 0.1f, 0.5f))
            .Part(new Vector3(0, 0.82f, 0.28f), 12).Box(default, new Vector3(1.7f, 0.4f, 0.08f));
        // Part(default) drops the offset and tilt of the backrest; without it the legs would lean
        // too.
        foreach (var side in Sides.Both)
            mesh.Part(default).Paint(Palette.DarkSteel).Box(new Vector3(side * 0.65f, 0.22f, 0), new Vector3(0.12f, 0.45f, 0.48f));
    }

    /// <summary>Little flags over the heads of everybody.</summary>
    public static void Bunting(this MeshBuilder mesh, Vector3 from, Vector3 to)
    {
        const int flags = 13;
        var (left, right, tip) = (FlagAt(-0.2f, 0), FlagAt(0.2f, 0), FlagAt(0, -0.42f));
        Vector3 At(float share) => Vector3.Lerp(from, to, share) - new Vector3(0, MathF.Sin(share * MathF.PI) * 0.7f, 0);
        static Corner FlagAt(float x, float y) => new(new Vector3(x, y, 0), -Vector3.UnitZ);
        var yaw = GameView.YawTo(from, to) - 90;
        for (var i = 0; i < flags; i++)
        {
            // At gives finished positions, so the string needs the origin as its place. The flag
            // is modelled around zero and is placed on the string instead.
            mesh.Place(default).Paint(Palette.Linen).Tube(At(i / (float)flags), At((i + 1f) / flags), 0.014f, 0.014f, 3);
            mesh.Place(At((i + 0.5f) / flags), yaw).Paint(Palette.Dyes[i % 7]);
            // Both sides are seen, and there are hundreds.
            mesh.Triangle(left, right, tip);
            mesh.Triangle(right, left, tip);
        }
    }

    /// <summary>The same after sunset.</summary>
    public static void Lanterns(this MeshBuilder mesh, Vector3 from, Vector3 to)
    {
        const int pieces = 8;
        ReadOnlySpan<uint> colors = [0xFFB347, 0xFF8A5C, 0xFFD46A];
        Vector3 At(float share) => Vector3.Lerp(from, to, share) - new Vector3(0, MathF.Sin(share * MathF.PI) * 0.6f, 0);
        for (var i = 0; i < pieces; i++)
        {
            mesh.Place(default).Paint(Palette.DarkWood).Tube(At((float)i / pieces), At((i + 1f) / pieces), 0.018f, 0.018f, 3);
            // Only the odd knots carry a lantern, 1, 3, 5 and 7 of 8, which leaves the same space
            // at both ends. i / 2 counts them from 0 to 3, and the fourth takes the first colour
            // again.
            if (i % 2 == 1)
                mesh.Place(At((float)i / pieces) - new Vector3(0, 0.5f, 0)).Paint(colors[i / 2 % colors.Length], glow: 1)
                    .Lathe(7, (0, 0), (0.12f, 0), (0.22f, 0.17f), (0.12f, 0.34f), (0, 0.34f))
                    .Paint(Palette.DarkSteel).Lathe(6, (0.13f, 0.34f), (0.04f, 0.48f), (0, 0.48f));
        }
    }

    /// <summary>Chalk that forty days of hot rain did not get off.</summary>
    public static void Hopscotch(this MeshBuilder mesh, Vector3 place, float yaw)
    {
        const float size = 0.62f;
        const float line = 0.05f;
        foreach (var (x, z) in (ReadOnlySpan<(float, float)>)[(0, 0), (0, 1), (-0.5f, 2), (0.5f, 2), (0, 3), (-0.5f, 4), (0.5f, 4), (0, 5)])
        {
            // Neighbouring squares both draw the line they share. The small rise by x + z keeps
            // the two apart, 0.052 against 0.053 for (0, 1) and (-0.5, 2), so they do not flicker.
            mesh.Place(place, yaw).Part(new Vector3(x * size, 0.05f + (x + z) * 0.002f, z * size)).Paint(0xF6F1E6, 0.95f);
            foreach (var side in Sides.Both)
                mesh.Box(new Vector3(side * size / 2, 0, 0), new Vector3(line, 0.004f, size + line))
                    .Box(new Vector3(0, 0, side * size / 2), new Vector3(size + line, 0.005f, line));
        }
    }
}
