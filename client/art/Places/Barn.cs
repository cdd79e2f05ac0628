/*
 * Makes the pieces of a barn in two groups, so that a caller can show the inside without the upper
 * part. LowWall and BarnGate add to a mesh that the caller already has, while BuildRoof and
 * BuildLight each return a mesh of their own. Low walls and roof only fit if both get the same
 * walls, as Hip is where one ends and the other goes on. Boards draws the wall planks for both
 * halves.
 */
using System.Numerics;
using Vessel.Models;

namespace Game.Art.Places;

/// <summary>A barn that one can walk into. All that stands above the hip belongs to the roof and goes with it.</summary>
public static class Barn
{
    /// <summary>
    /// Low walls end here and the roof's boards begin just above, so both halves have to use this
    /// constant.
    /// </summary>
    private const float Hip = 1.15f;
    private const float Eaves = 2.6f;
    private const float Rise = 1.9f;
    private const float Overhang = 0.22f;
    /// <summary>
    /// The most that a board takes up; Boards makes them narrower to fill a wall evenly.
    /// </summary>
    private const float BoardWidth = 0.42f;
    private const uint Red = 0xB0523A;
    private const uint Trim = 0xEFE7D4;

    public static void LowWall(this MeshBuilder mesh, Vector3 middle, float yaw, float length, Random random)
    {
        Boards(mesh.Place(middle, yaw), length, 0, Hip, random);
        // The rail covers heights 1.14 to 1.24. It overlaps the low boards by 0.01, and the upper
        // ones start at 1.23, so no slit shows at the joint.
        mesh.Part(default).Paint(Trim).Box(new Vector3(0, Hip + 0.04f, 0), new Vector3(length + 0.16f, 0.1f, 0.26f));
    }

    /// <summary>A gate that stands open: one sees it from afar, and the straw before it.</summary>
    public static void BarnGate(this MeshBuilder mesh, Vector3 middle, float yaw, float width, Random random)
    {
        mesh.Place(middle, yaw);
        // Each straw lies 0.001 higher than the last, so that crossing straws do not flicker in
        // the same plane. Most fall on the negative z side, in front of the gate.
        for (var i = 0; i < 14; i++)
            mesh.Part(new Vector3(random.Between(-0.5f, 0.5f) * width, 0.05f + i * 0.001f, random.Between(-1.9f, 0.5f)), 0, random.Next(180))
                .Paint(0xDDB650, random.Between(0.9f, 1.1f))
                .Box(default, new Vector3(0.5f, 0.02f, 0.06f));
        foreach (var side in Sides.Both)
        {
            // The origin is the hinge, and the leaf reaches outwards from there. With a width of 4
            // the hinges are at -2 and 2, and unturned leaves would lie along the wall beside the
            // opening; 68 degrees swing them out of it.
            mesh.Part(new Vector3(side * width / 2, 0, -0.1f), 0, side * 68).Paint(Red, 1.1f);
            var leaf = new Vector3(side * width / 4, 1, 0);
            mesh.Box(leaf, new Vector3(width / 2, 1.9f, 0.08f)).Paint(Trim);
            // The rails are thicker than the leaf, 0.13 against 0.08, so they stand out on both
            // faces. Their colour is the one set right after the leaf.
            foreach (var y in (ReadOnlySpan<float>)[0.11f, 1, 1.89f])
                mesh.Box(leaf with { Y = y }, new Vector3(width / 2 + 0.02f, 0.14f, 0.13f));
        }
    }

    /// <param name="walls">Where the barn has walls, seen from its middle: place, turn and length.</param>
    public static MeshData BuildRoof(float width, float depth, IEnumerable<(Vector3 middle, float yaw, float length)> walls, Random random)
    {
        var mesh = new MeshBuilder();
        foreach (var (middle, yaw, length) in walls)
            Boards(mesh.Place(middle, yaw), length, Hip + 0.08f, Eaves, random);

        // Back to the middle of the barn; otherwise all that follows would be placed from the last
        // wall.
        mesh.Place(default).Paint(Trim);
        foreach (var x in Sides.Both)
        {
            // The corner posts reach from the ground to the eaves, so even their lower ends go
            // with the roof.
            foreach (var z in Sides.Both)
                mesh.Part(default).Box(new Vector3(x * width / 2, Eaves / 2, z * depth / 2), new Vector3(0.26f, Eaves, 0.26f));
            // The gable is a triangle drawn across and turned by 90 degrees to run along the
            // depth. The colour set at the end serves the square plate and also the next pair of
            // posts.
            mesh.Part(new Vector3(x * width / 2, Eaves, 0), 0, 90).Paint(Red, 0.94f)
                .Extrude(0.14f, 0, (-depth / 2, 0), (0, Rise), (depth / 2, 0)).Paint(Trim);
            mesh.Part(new Vector3(x * (width / 2 + 0.09f), Eaves + 0.7f, 0)).Box(default, new Vector3(0.06f, 0.9f, 0.9f));
        }

        Planks(mesh, width, depth, random);
        return mesh.Build();
    }

    /// <summary>A lantern on the floor, and what it shines on.</summary>
    public static MeshData BuildLight(float width, float depth)
    {
        var mesh = new MeshBuilder();
        var place = new Vector3(width / 2 - 0.8f, 0.1f, depth / 2 - 0.8f);
        // A flat, faintly glowing disc plays the lamplight on the floor; no light is added to the
        // scene here.
        mesh.Place(place).Paint(0xD9A45E, glow: 0.12f).Lathe(16, (1.5f, 0), (0, 0.01f));
        mesh.Paint(Palette.DarkSteel).Lathe(6, (0.2f, 0), (0.2f, 0.06f), (0.1f, 0.06f)).Paint(0xFFC860, glow: 1)
            .Lathe(6, (0.13f, 0.06f), (0.16f, 0.3f), (0, 0.34f)).Paint(Palette.DarkSteel).Lathe(6, (0.2f, 0.32f), (0.05f, 0.46f), (0, 0.46f));
        return mesh.Build();
    }

    /// <summary>
    /// Needs a Place call first, as the boards are set relative to it. The count is rounded up and
    /// the length shared out: 5 metres give 12 boards, 0.417 apart and 0.397 wide. A length of 0
    /// gives none.
    /// </summary>
    private static void Boards(MeshBuilder mesh, float length, float from, float to, Random random)
    {
        var count = (int)MathF.Ceiling(length / BoardWidth);
        for (var i = 0; i < count; i++)
            mesh.Part(new Vector3(((i + 0.5f) / count - 0.5f) * length, (from + to) / 2, 0)).Paint(Red, random.Between(0.84f, 1.08f))
                .Box(default, new Vector3(length / count - 0.02f, to - from, 0.16f));
    }

    // It sags like all roofs since the Great Wash, and somebody's blanket keeps out the rain.
    private static void Planks(MeshBuilder mesh, float width, float depth, Random random)
    {
        const int rows = 4;
        var (reach, count) = (width + 2 * Overhang, (int)(width / 0.6f));
        // The overhang carries on at the same pitch, so height and run grow in proportion. A depth
        // of 8 gives a run of 4.22, a drop of 2.0 and about 25 degrees. The depth must be above 0.
        var slope = new Vector2(depth / 2 + Overhang, Rise + Overhang * 2 * Rise / depth);
        var pitch = float.RadiansToDegrees(MathF.Atan2(slope.Y, slope.X));
        foreach (var side in Sides.Both)
        {
            for (var i = 0; i < count * rows; i++)
            {
                // One loop covers rows and columns: x goes from -0.5 to 0.5 along the ridge, and
                // down from 0 at the ridge to 1 at the lower edge.
                var (x, down) = ((i % count + 0.5f) / count - 0.5f, (i / count + 0.5f) / rows);
                // Deepest in the middle of the ridge, and nothing at the gables or the lower edge.
                // The middle of the top row, with down at 0.125, sinks by about 0.26.
                var sag = 0.3f * (1 - 4 * x * x) * (1 - down);
                // The blanket is up to six planks on one slope, in another colour and 0.06 higher;
                // a roof with fewer than six columns shows less of it.
                var isPatch = side < 0 && i / count is 1 or 2 && i % count is 3 or 4 or 5;
                // Planks are 0.12 longer than their row, so rows overlap despite the sag. Odd rows
                // are 0.01 narrower, which keeps their edges from lining up.
                mesh.Part(new Vector3(x * reach, Eaves + Rise - down * slope.Y - sag + (isPatch ? 0.12f : 0.06f), side * down * slope.X), side * pitch)
                    .Paint(isPatch ? 0x3F8FA8u : 0x7A6A5Cu, random.Between(0.86f, 1.08f))
                    .Box(default, new Vector3(reach / count - 0.02f - i / count % 2 * 0.01f, 0.09f, slope.Length() / rows + 0.12f));
            }
        }
    }
}
