/*
 * Builds a crooked cottage from a CottageStyle. Add sets the house's frame with Place and then
 * runs the private steps, which work in that frame through Part and so depend on it being set
 * first. The style's lean drives the bend in all of them: it shifts the ridge sideways and tips
 * posts, door, windows and chimney by different multiples in degrees. OnRoof is the one formula
 * for the roof's shape, and both the tiles and the ridge take their points from it.
 */
using System.Numerics;
using Vessel.Models;

namespace Game.Art.Places;

/// <param name="lean">How far the ridge has moved to the side since the Great Wash, in metres.</param>
public readonly record struct CottageStyle(float width, float depth, uint wall, uint roof, uint trim, float lean);

/// <summary>A house that stood in hot rain: built straight, then bent. The door looks along -z, the ridge runs along x.</summary>
public static class Cottage
{
    /// <summary>
    /// Heights are in the house's frame, with the ground at 0. The ridge would lie at 2.9 + 2.1 = 5
    /// if it did not sag.
    /// </summary>
    private const float Eaves = 2.9f;
    private const float RoofHeight = 2.1f;
    private const float Overhang = 0.45f;
    private const uint Timber = 0x6A4A30;

    public static void Add(this MeshBuilder mesh, CottageStyle style, Vector3 place, float yaw, Random random)
    {
        mesh.Place(place, yaw);
        BuildWalls(mesh, style);
        BuildRoof(mesh, style, random);
        BuildDoor(mesh, style, -style.width * 0.2f);
        BuildWindow(mesh, style, new Vector3(style.width * 0.25f, 1.75f, -style.depth / 2), 0);
        // A turn of 90 degrees makes the window's front, its own -z, look out along -x, away from
        // the end wall.
        BuildWindow(mesh, style, new Vector3(-style.width / 2, 1.75f, 0), 90);
        BuildChimney(mesh, style, random);
    }

    private static void BuildWalls(MeshBuilder mesh, CottageStyle style)
    {
        var (x, z) = (style.width / 2, style.depth / 2);
        mesh.Part(default).Paint(Palette.Stone).Box(new Vector3(0, 0.2f, 0), new Vector3(style.width + 0.2f, 0.4f, style.depth + 0.2f));
        mesh.Paint(style.wall).Box(new Vector3(0, Eaves / 2, 0), new Vector3(style.width, Eaves, style.depth));
        // Only the two ends: in between, the roof sags deeper than a wall would let it.
        foreach (var side in Sides.Both)
            mesh.Part(new Vector3(side * (x - 0.06f), Eaves, 0), 0, 90)
                .Extrude(0.12f, 0, (-z, -0.02f), (0, RoofHeight - 0.1f), (z, -0.02f));
        mesh.Part(default).Paint(Timber);
        foreach (var side in Sides.Both)
        {
            // The frame is at the foot and the post's box starts there, so a tilt moves the top
            // and leaves the foot in its corner. A lean of 0.55 tips it by 1.65 degrees.
            foreach (var other in Sides.Both)
                mesh.Part(new Vector3(side * x, 0, other * z), 0, 0, style.lean * 3)
                    .Box(new Vector3(0, Eaves / 2, 0), new Vector3(0.23f, Eaves, 0.23f));
            mesh.Part(new Vector3(0, Eaves - 0.1f, side * z), 0, 0, style.lean * 2).Box(default, new Vector3(style.width, 0.18f, 0.12f));
            mesh.Part(new Vector3(side * x, Eaves - 0.1f, 0)).Box(default, new Vector3(0.12f, 0.18f, style.depth));
        }
    }

    // Rows of tiles whose line sags and leans; here and there a blanket lies over a leak.
    private static void BuildRoof(MeshBuilder mesh, CottageStyle style, Random random)
    {
        const int rows = 6;
        // The count is rounded down and the tile then widened to fill the roof exactly: a width of
        // 5 gives 5.9 / 0.55, so 10 columns of 0.59.
        var columns = (int)((style.width + 2 * Overhang) / 0.55f);
        var tile = (style.width + 2 * Overhang) / columns;
        mesh.Part(default);
        foreach (var side in Sides.Both)
        {
            for (var row = 0; row < rows; row++)
            {
                for (var column = 0; column < columns; column++)
                {
                    // Reads as front side, and row 2 or 3, and column 2 or 3: one blanket of four
                    // tiles. It lies at 0.05, over the 0.035 that a loose tile can reach. These
                    // tiles draw no random numbers.
                    var isPatch = side < 0 && row is 2 or 3 && column is 2 or 3;
                    mesh.Paint(isPatch ? style.trim : style.roof, isPatch ? 1.1f : random.Between(0.86f, 1.1f));
                    // A tile reaches 12 percent into the next row, so no gap shows between them.
                    // The cast matters, as row / rows in whole numbers would be 0 throughout.
                    Tile(mesh, style, side, (float)row / rows, (row + 1.12f) / rows, (column - columns / 2f) * tile, tile,
                        isPatch ? 0.05f : random.Between(0, 0.035f));
                }
            }
        }

        // The ridge is laid in two halves that meet in the middle, because it sags there; a single
        // straight tube would float over the tiles.
        mesh.Paint(style.roof, 0.72f).Tube(OnRoof(style, 0, 0, -style.width / 2 - Overhang, 0.08f), OnRoof(style, 0, 0, 0, 0.08f),
            0.15f, 0.15f, 5)
            .Tube(OnRoof(style, 0, 0, 0, 0.08f), OnRoof(style, 0, 0, style.width / 2 + Overhang, 0.08f), 0.15f, 0.15f, 5);
    }

    // Upper side and front edge; nobody sees the rest.
    private static void Tile(MeshBuilder mesh, CottageStyle style, int side, float top, float bottom, float x, float width, float lift)
    {
        var normal = new Vector3(0, 1, side * 0.7f);
        Corner At(float down, float across, float height) => new(OnRoof(style, side, down, across, height + lift), normal);

        // The back slope mirrors z, which would turn the corners the other way round. Swapping
        // left and right keeps the upper side facing out on both slopes.
        var (left, right) = side < 0 ? (x, x + width) : (x + width, x);
        var (a, b, c, d) = (At(top, left, 0.03f), At(top, right, 0.03f), At(bottom, right, 0.12f), At(bottom, left, 0.12f));
        mesh.Quad(a, b, c, d);
        mesh.Quad(d, c, At(bottom, right, 0), At(bottom, left, 0));
    }

    private static Vector3 OnRoof(CottageStyle style, int side, float down, float x, float height)
    {
        // The sag is 0.28 in the middle and 0 above the end walls. Past them it turns negative, so
        // the overhanging ends curl up, by about 0.11 for a width of 5.
        var sag = 0.28f * (1 - 4 * x * x / (style.width * style.width));
        // Down runs from 0 at the ridge to 1 at the lower edge, and both sag and lean fade out
        // along it. The edge lies 0.5 under Eaves because it hangs past the wall; for a depth of 4
        // the slope passes the wall at about 2.88, near its top.
        var y = Eaves + RoofHeight - down * (RoofHeight + 0.5f) - sag * (1 - down);
        return new Vector3(x + style.lean * (1 - down), y + height, side * down * (style.depth / 2 + Overhang));
    }

    private static void BuildDoor(MeshBuilder mesh, CottageStyle style, float x)
    {
        mesh.Part(new Vector3(x, 0, -style.depth / 2), 0, 0, style.lean * 3).Paint(Timber)
            .Box(new Vector3(0, 1.22f, 0), new Vector3(1.3f, 2.36f, 0.16f));
        for (var plank = -1; plank <= 1; plank++)
            mesh.Paint(style.trim, 1 + plank * 0.07f).Box(new Vector3(plank * 0.35f, 1.16f, -0.06f), new Vector3(0.34f, 2.1f, 0.1f));
        mesh.Paint(Palette.Brass).Box(new Vector3(0.36f, 1.1f, -0.15f), new Vector3(0.1f));
        // The step gets a frame of its own without the tilt, so it stays level before a crooked
        // door.
        mesh.Part(new Vector3(x, 0, -style.depth / 2)).Paint(Palette.Stone, 1.1f)
            .Box(new Vector3(0, 0.1f, -0.4f), new Vector3(1.5f, 0.2f, 0.6f));
    }

    private static void BuildWindow(MeshBuilder mesh, CottageStyle style, Vector3 place, float yaw)
    {
        mesh.Part(place, 0, yaw, style.lean * -5).Paint(0xEFE7D4).Box(default, new Vector3(1.15f, 1.05f, 0.14f));
        // Pane, bars and shutters each reach further forward than the frame, whose front is at
        // -0.07.
        mesh.Paint(0xFFD07A, glow: 0.4f).Box(new Vector3(0, 0, -0.04f), new Vector3(0.92f, 0.82f, 0.1f));
        mesh.Paint(0xEFE7D4).Box(new Vector3(0, 0, -0.07f), new Vector3(0.08f, 0.84f, 0.08f))
            .Box(new Vector3(0, 0, -0.07f), new Vector3(0.94f, 0.08f, 0.08f));
        foreach (var side in Sides.Both)
            mesh.Paint(style.trim, 1.1f).Box(new Vector3(side * 0.76f, 0, -0.05f), new Vector3(0.32f, 1.08f, 0.08f));
        mesh.Paint(Timber, 1.2f).Box(new Vector3(0, -0.66f, -0.18f), new Vector3(1.2f, 0.2f, 0.28f)).Paint(0xE5586E)
            .Box(new Vector3(-0.28f, -0.5f, -0.2f), new Vector3(0.4f, 0.16f, 0.2f), 0.8f)
            .Paint(0xF3D25C).Box(new Vector3(0.28f, -0.5f, -0.2f), new Vector3(0.4f, 0.16f, 0.2f), 0.8f);
    }

    private static void BuildChimney(MeshBuilder mesh, CottageStyle style, Random random)
    {
        // The foot is at 3.5, below the tiles there, so the lowest blocks are hidden and no gap
        // opens where the roof slopes away.
        var foot = new Vector3(style.width * 0.28f + style.lean * 0.5f, Eaves + 0.6f, style.depth * 0.18f);
        // Blocks are 0.4 high and stacked by 0.4, each moved on by 0.16 of the lean. The cap's 0.8
        // is the fifth such step, so it continues the line.
        for (var i = 0; i < 5; i++)
            mesh.Part(foot + new Vector3(i * style.lean * 0.16f, i * 0.4f, 0), 0, random.Between(-6, 6), style.lean * -8)
                .Paint(0xA0654E, random.Between(0.88f, 1.08f)).Box(default, new Vector3(0.6f, 0.4f, 0.6f));
        mesh.Part(foot + new Vector3(style.lean * 0.8f, 1.9f, 0)).Paint(0x6E4033).Box(default, new Vector3(0.76f, 0.16f, 0.76f))
            .Paint(0x2A2220)
            .Box(new Vector3(0, 0.08f, 0), new Vector3(0.4f, 0.03f, 0.4f));
    }
}
