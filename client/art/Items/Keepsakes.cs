using System.Numerics;
using Vessel.Models;

namespace Game.Art.Items;

/// <summary>Money, antiques and books: things that one keeps, or wishes to.</summary>
internal static class Keepsakes
{
    private const uint Note = 0x63B85C;

    public static readonly Dictionary<string, Action<MeshBuilder>> Builders = new()
    {
        ["bollars"] = mesh => Notes(mesh, 3), ["chachings"] = Coins,
        ["antique_sock"] = Sock, ["antique_stamp"] = Stamp, ["antique_iron"] = FlatIron, ["antique_globe"] = Globe,
        ["antique_thimble"] = Thimble, ["antique_manual"] = Manual,
        ["book_5"] = Booklet, ["book_50"] = Tome,
        ["chat_2"] = mesh => Ribbon(mesh, 0x7CCB5A, 1), ["chat_3"] = mesh => Ribbon(mesh, 0x63AEEA, 2),
        ["chat_4"] = mesh => Ribbon(mesh, 0xAE74E6, 3), ["chat_5"] = mesh => Ribbon(mesh, 0xF8C63A, 4),
    };

    public static void Notes(MeshBuilder mesh, int count)
    {
        for (var i = 0; i < count; i++)
            mesh.Part(new Vector3(0, i * 0.045f - 0.045f, 0), 0, 20 + i * 7).Paint(Note, 0.86f + i % 3 * 0.1f)
                .Box(default, new Vector3(0.42f, 0.037f, 0.23f));
        var top = (count - 1) * 0.045f - 0.022f;
        mesh.Paint(0xF4EAD8).Box(new Vector3(0, 0.004f, 0), new Vector3(0.075f, 0.04f, 0.24f)).Paint(0xE7F6D8)
            .Box(new Vector3(0.12f, 0.02f, 0), new Vector3(0.07f, 0.006f, 0.09f));
        // A string keeps the tall piles together.
        if (count > 5)
            mesh.Part(new Vector3(0, top / 2 - 0.02f, 0), 0, 40).Paint(0xD9573F).Box(default, new Vector3(0.05f, top + 0.1f, 0.3f));
    }

    private static void Coins(MeshBuilder mesh)
    {
        foreach (var (x, z, count) in (ReadOnlySpan<(float, float, int)>)[(-0.12f, 0.05f, 4), (0.07f, 0.1f, 6), (0.05f, -0.11f, 2)])
            Pile(mesh, new Vector3(x, -0.14f, z), count);
    }

    /// <summary>Chachings are buttons.</summary>
    public static void Pile(MeshBuilder mesh, Vector3 place, int count)
    {
        for (var i = 0; i < count; i++)
        {
            mesh.Part(place + new Vector3(i % 2 * 0.01f, i * 0.047f, 0)).Paint(0xFFC53A, i % 2 == 0 ? 1 : 0.88f)
                .Lathe(10, (0.11f, -0.02f), (0.12f, 0), (0.11f, 0.021f));
        }

        mesh.Lathe(10, (0.11f, 0.021f), (0.08f, 0.021f), (0.075f, 0.014f), (0, 0.014f));
        foreach (var (x, z) in (ReadOnlySpan<(float, float)>)[(-1, -1), (-1, 1), (1, -1), (1, 1)])
            mesh.Paint(0x7A4A12).Box(new Vector3(x * 0.024f, 0.014f, z * 0.024f), new Vector3(0.024f, 0.006f, 0.024f));
    }

    // The second one. So it was here all the time.
    private static void Sock(MeshBuilder mesh)
    {
        mesh.Part(default, 0, 0, 10).Paint(0xE4573D).Extrude(0.1f, 0.12f, (-0.1f, -0.03f), (-0.1f, 0.15f), (0.07f, 0.15f), (0.07f, -0.03f));
        mesh.Extrude(0.1f, 0.12f, (-0.1f, -0.17f), (-0.1f, 0), (0.07f, 0), (0.23f, -0.07f), (0.23f, -0.18f), (0.18f, -0.22f),
            (-0.05f, -0.22f));
        mesh.Paint(0xF4EAD8).Box(new Vector3(-0.015f, 0.18f, 0), new Vector3(0.2f, 0.08f, 0.13f))
            .Box(new Vector3(-0.015f, 0.06f, 0), new Vector3(0.178f, 0.04f, 0.11f))
            .Box(new Vector3(0.2f, -0.135f, 0), new Vector3(0.08f, 0.1f, 0.115f));
    }

    private static void Stamp(MeshBuilder mesh)
    {
        mesh.Part(default, 0, 0, -8).Paint(0xF6EFDC).Box(default, new Vector3(0.34f, 0.4f, 0.02f));
        for (var i = 0; i < 5; i++)
        {
            foreach (var side in Sides.Both)
                mesh.Paint(0xF6EFDC).Box(new Vector3(side * 0.175f, i * 0.085f - 0.17f, 0), new Vector3(0.035f, 0.045f, 0.018f))
                    .Box(new Vector3(i * 0.072f - 0.144f, side * 0.205f, 0), new Vector3(0.04f, 0.035f, 0.018f));
        }

        mesh.Paint(0x3F8FA8).Box(new Vector3(0, 0, -0.012f), new Vector3(0.27f, 0.33f, 0.01f)).Paint(0xF4DE9A)
            .Box(new Vector3(0, -0.11f, -0.02f), new Vector3(0.27f, 0.1f, 0.01f));
        // The last queen before the Wash; she ironed her own collars.
        mesh.Part(new Vector3(0, 0.03f, -0.02f), 0, 0, -8).Turn(0, 180).Paint(0xF6EFDC).Disc(0.085f, 0.095f, 9);
        mesh.Part(new Vector3(-0.012f, 0.12f, -0.03f), 0, 0, -8).Paint(0xD9573F).Box(default, new Vector3(0.13f, 0.045f, 0.01f));
        foreach (var x in (ReadOnlySpan<float>)[-0.05f, 0, 0.05f])
            mesh.Box(new Vector3(x, 0.035f, 0), new Vector3(0.028f, 0.05f, 0.01f));
    }

    private static void FlatIron(MeshBuilder mesh)
    {
        mesh.Part(new Vector3(0, -0.14f, 0), 90, 65).Paint(Palette.Iron, 1.2f)
            .Extrude(0.05f, 0.05f, (-0.13f, -0.22f), (-0.13f, 0.06f), (0, 0.28f), (0.13f, 0.06f), (0.13f, -0.22f));
        mesh.Part(new Vector3(0, -0.07f, 0), 90, 65).Paint(Palette.DarkSteel, 1.15f)
            .Extrude(0.11f, 0.12f, (-0.115f, -0.2f), (-0.115f, 0.05f), (0, 0.24f), (0.115f, 0.05f), (0.115f, -0.2f));
        mesh.Part(default, 0, 65).Paint(Palette.Brass).Box(new Vector3(0, 0.04f, -0.14f), new Vector3(0.045f, 0.15f, 0.045f))
            .Box(new Vector3(0, 0.04f, 0.1f), new Vector3(0.045f, 0.15f, 0.045f)).Paint(0x8A4A2E)
            .Box(new Vector3(0, 0.14f, -0.02f), new Vector3(0.075f, 0.07f, 0.36f), 0.85f);
    }

    private static void Globe(MeshBuilder mesh)
    {
        mesh.Part(new Vector3(0, 0.04f, 0), 0, 0, 20).Paint(0x4FA0C8).Ball(0.17f, 10, 8);
        foreach (var (pitch, yaw, size) in (ReadOnlySpan<(float, float, float)>)[(10, 195, 0.1f), (-25, 240, 0.075f), (40, 150, 0.06f),
            (-15, 150, 0.07f),
            (20, 20, 0.1f)])
            mesh.Part(new Vector3(0, 0.04f, 0), 0, yaw).Turn(pitch).Turn(90).Paint(0x7FA84A)
                .Lathe(6, (size, 0.135f), (size * 0.8f, 0.178f), (0, 0.182f));
        mesh.Part(new Vector3(0, 0.04f, 0), 0, 0, 20).Paint(Palette.Brass)
            .Lathe(5, (0, -0.21f), (0.02f, -0.21f), (0.02f, 0.21f), (0, 0.21f));
        mesh.Part(new Vector3(0, -0.2f, 0)).Paint(Palette.DarkWood).Lathe(9, (0, -0.04f), (0.13f, -0.04f), (0.11f, 0), (0.03f, 0.02f),
            (0.03f, 0.08f));
    }

    private static void Thimble(MeshBuilder mesh)
    {
        mesh.Part(default, 0, 0, -10).Paint(0xF2C94E).Lathe(12, (0.15f, -0.19f), (0.17f, -0.17f), (0.155f, -0.12f), (0.12f, 0.13f),
            (0.07f, 0.18f), (0, 0.19f));
        for (var row = 0; row < 3; row++)
            for (var i = 0; i < 9; i++)
                mesh.Part(default, 0, 0, -10).Turn(0, i * 40 + row * 20).Paint(0xA87A1E)
                    .Box(new Vector3(0, 0.09f - row * 0.06f, 0.128f + row * 0.007f), new Vector3(0.024f, 0.024f, 0.012f));
        mesh.Part(default, 0, 0, -10).Paint(0xD9573F).Lathe(12, (0.163f, -0.135f), (0.16f, -0.105f));
    }

    // "Cotton, 90 degrees". Somebody underlined it.
    private static void Manual(MeshBuilder mesh)
    {
        Cover(mesh, 0xE9E2CC, 0xF8F4E6, 0.09f);
        mesh.Part(new Vector3(0.01f, 0.045f, -0.063f), 0, 0, -10).Turn(0, 180).Paint(0x7A9AA8).Disc(0.1f, 0.1f, 10)
            .Part(new Vector3(0.01f, 0.045f, -0.073f), 0, 0, -10)
            .Turn(0, 180).Paint(0xBFE0EA).Disc(0.065f, 0.065f, 9);
        mesh.Part(default, 0, 0, -10).Paint(0xD9573F).Box(new Vector3(0, -0.13f, -0.055f), new Vector3(0.2f, 0.03f, 0.01f));
    }

    /// <summary>A bow, as winners wear it: the higher the prize, the more loops.</summary>
    private static void Ribbon(MeshBuilder mesh, uint color, int pairs)
    {
        const float spread = 45;
        foreach (var side in Sides.Both)
        {
            mesh.Part(new Vector3(side * 0.02f, 0, 0.03f), 0, 0, side * 22).Paint(color, 0.92f)
                .Extrude(0.02f, 0, (-0.06f, -0.34f), (-0.06f, 0), (0.06f, 0), (0.06f, -0.34f), (0, -0.28f));
            for (var i = 0; i < pairs; i++)
                mesh.Part(new Vector3(0, 0.04f, 0), 0, 0, side * ((i - (pairs - 1) / 2f) * spread - 90)).Stretch(1, 1, 0.6f)
                    .Paint(color, 1 + i % 2 * 0.12f).Lathe(7, (0.03f, 0), (0.085f, 0.14f), (0.07f, 0.2f), (0, 0.22f));
        }

        mesh.Part(new Vector3(0, 0.04f, -0.05f), -90).Paint(0xF4EAD8).Lathe(10, (0.065f, -0.02f), (0.06f, 0.02f), (0, 0.03f));
    }

    private static void Booklet(MeshBuilder mesh)
    {
        Cover(mesh, 0x5B8FB0, 0xF4EEDC, 0.05f);
        mesh.Part(default, 0, 0, -10).Paint(0xF4D98A).Box(new Vector3(0, 0.08f, -0.035f), new Vector3(0.18f, 0.06f, 0.01f));
    }

    private static void Tome(MeshBuilder mesh)
    {
        Cover(mesh, 0x8A3F4E, 0xF4EEDC, 0.16f);
        mesh.Part(default, 0, 0, -10).Paint(Palette.Brass, 1.1f);
        foreach (var x in Sides.Both)
            foreach (var y in Sides.Both)
                mesh.Box(new Vector3(x * 0.13f, y * 0.18f, -0.085f), new Vector3(0.075f, 0.075f, 0.02f));
        mesh.Box(new Vector3(0.165f, 0, -0.02f), new Vector3(0.05f, 0.07f, 0.17f));
        mesh.Part(new Vector3(0, 0, -0.1f), 0, 0, 35).Paint(0xF4D98A).Box(default, new Vector3(0.1f, 0.1f, 0.02f));
        mesh.Part(new Vector3(0.07f, -0.25f, 0), 0, 0, -4).Paint(Palette.Thread).Box(default, new Vector3(0.035f, 0.1f, 0.01f));
    }

    private static void Cover(MeshBuilder mesh, uint cover, uint pages, float depth)
    {
        mesh.Part(default, 0, 0, -10).Paint(pages).Box(new Vector3(0.012f, 0, 0), new Vector3(0.3f, 0.4f, depth * 0.8f));
        mesh.Paint(cover).Box(new Vector3(-0.155f, 0, 0), new Vector3(0.025f, 0.43f, depth));
        foreach (var side in Sides.Both)
            mesh.Box(new Vector3(0, 0, side * depth / 2), new Vector3(0.33f, 0.43f, 0.02f));
    }
}
