/*
 * Builds the insides of houses from boxes and lathes: floors, low walls, doors and furniture.
 * Place sets a piece's origin and yaw, and Part moves within that frame, always from the origin
 * and not from the previous Part. Most of it only adds to a mesh; the Wall that takes a
 * PlaceBuilder also blocks the ground, so use that one where figures must not pass. Many sizes
 * differ by a hundredth or so to keep faces from sharing a plane.
 */
using System.Numerics;
using Vessel.Models;

namespace Game.Art.Places;

/// <summary>Rooms without a ceiling, with walls that reach to the hip, and what stands in them.</summary>
public static class Rooms
{
    private const float WallHeight = 1.15f;

    /// <summary>Planks, or tiles where it gets wet.</summary>
    public static void Floor(this MeshBuilder mesh, Vector3 center, float width, float depth, uint color, bool isTiled, Random random)
    {
        // Reaches up to 0.07, just under the pieces at 0.075, and shows as dark joints through
        // their gaps of 0.03.
        mesh.Place(center).Paint(Palette.DarkWood, 0.8f).Box(new Vector3(0, 0.03f, 0), new Vector3(width + 0.2f, 0.08f, depth + 0.2f));
        // Counts are cut to whole numbers and the pieces then stretched to fill the room. A floor
        // of 6 by 5 gets 7 by 6 tiles or 3 by 12 planks. Tiled rooms narrower than 0.8 get none,
        // and only the base shows.
        var (columns, rows) = isTiled ? ((int)(width / 0.8f), (int)(depth / 0.8f)) : ((int)(width / 2.4f) + 1, (int)(depth / 0.4f));
        for (var row = 0; row < rows; row++)
            for (var column = 0; column < columns; column++)
                mesh.Part(new Vector3((column + 0.5f) / columns * width - width / 2, 0.075f, (row + 0.5f) / rows * depth - depth / 2))
                    .Paint(color, isTiled ? ((row + column) % 2 == 0 ? 1 : 0.82f) : random.Between(0.88f, 1.06f))
                    .Slab(width / columns - 0.03f, depth / rows - 0.03f);
    }

    /// <summary>A wall along x or z; leave a gap for the door by building two.</summary>
    public static void Wall(this PlaceBuilder place, Vector3 from, Vector3 to, uint paper)
    {
        var way = to - from;
        // The 0.2 repeats the default thickness of the mesh wall below; change both together, or
        // figures stop short of the wall or stand in it.
        place.Block((from + to) / 2, MathF.Abs(way.X) + 0.2f, MathF.Abs(way.Z) + 0.2f);
        place.mesh.Wall(from, to, paper);
    }

    public static void Wall(this MeshBuilder mesh, Vector3 from, Vector3 to, uint paper, float thickness = 0.2f)
    {
        var (middle, way) = ((from + to) / 2, to - from);
        // Abs makes the order of the ends irrelevant. From x = 0 to 4 the box is 4.2 long and 0.2
        // thick, so it passes each end by 0.1 and closes corners. A diagonal would fill its whole
        // rectangle, hence only x or z.
        var size = new Vector3(MathF.Abs(way.X) + thickness, WallHeight, MathF.Abs(way.Z) + thickness);
        mesh.Place(middle).Paint(paper).Box(new Vector3(0, WallHeight / 2, 0), size)
            .Paint(Palette.DarkWood).Box(new Vector3(0, 0.14f, 0), size with { Y = 0.22f } + new Vector3(0.06f, 0, 0.06f))
            .Paint(0x9A6B42).Box(new Vector3(0, WallHeight + 0.04f, 0), size with { Y = 0.1f } + new Vector3(0.08f, 0, 0.08f));
    }

    /// <summary>Set into a wall; it looks along -z. Somebody left the light on behind it.</summary>
    public static void Door(this MeshBuilder mesh, Vector3 place, float yaw) => mesh.Place(place, yaw).Paint(0x4A3322)
        .Box(new Vector3(0, 1.15f, 0), new Vector3(1.7f, 2.3f, 0.12f)).Paint(0xFFD98A, glow: 0.7f)
        .Box(new Vector3(0, 1.05f, -0.03f), new Vector3(1.4f, 2.08f, 0.1f)).Paint(0x3F7F8C)
        .Box(new Vector3(0.02f, 1.02f, -0.07f), new Vector3(1.26f, 1.96f, 0.08f)).Paint(0x3F7F8C, 0.82f)
        .Box(new Vector3(0.02f, 1.5f, -0.1f), new Vector3(0.9f, 0.7f, 0.06f)).Box(new Vector3(0.02f, 0.56f, -0.1f), new Vector3(0.9f, 0.7f, 0.06f))
        .Paint(Palette.Brass).Box(new Vector3(0.48f, 1, -0.15f), new Vector3(0.12f, 0.12f, 0.12f));

    public static void Bed(this MeshBuilder mesh, Vector3 place, float yaw, uint blanket)
    {
        // The head is at +z, with the board at 1.14 and the pillow at 0.78. The blanket ends at
        // 0.4 and leaves the pillow free.
        mesh.Place(place, yaw).Paint(Palette.Wood).Box(new Vector3(0, 0.3f, 0), new Vector3(1.3f, 0.3f, 2.3f))
            .Box(new Vector3(0, 0.6f, 1.14f), new Vector3(1.4f, 1.1f, 0.12f));
        mesh.Paint(0xF2ECDC).Box(new Vector3(0, 0.55f, 0), new Vector3(1.2f, 0.24f, 2.2f))
            .Box(new Vector3(0, 0.74f, 0.78f), new Vector3(0.9f, 0.2f, 0.45f), 0.8f).Paint(blanket)
            .Box(new Vector3(0, 0.6f, -0.35f), new Vector3(1.32f, 0.26f, 1.5f), 0.96f);
        // The stripes top out at 0.74 and the blanket at 0.73, so they show as thin bands.
        for (var i = 0; i < 3; i++)
            mesh.Paint(Palette.Linen).Box(new Vector3(0, 0.62f, -0.85f + i * 0.45f), new Vector3(1.3f, 0.24f, 0.1f));
    }

    public static void Armchair(this MeshBuilder mesh, Vector3 place, float yaw, uint color)
    {
        mesh.Place(place, yaw).Paint(color).Box(new Vector3(0, 0.32f, 0), new Vector3(1.1f, 0.45f, 1)).Paint(color, 1.12f)
            .Box(new Vector3(0, 0.58f, -0.06f), new Vector3(0.7f, 0.16f, 0.8f), 0.9f);
        mesh.Part(new Vector3(0, 0.85f, 0.42f), 10).Paint(color, 0.95f).Box(default, new Vector3(1.05f, 0.9f, 0.26f), 0.85f);
        // A lathe stands upright, so the 90 degrees lay it down as an armrest. The first radius of
        // 0 closes one end; the other stays open.
        foreach (var side in Sides.Both)
            mesh.Part(new Vector3(side * 0.5f, 0.65f, -0.05f), 90).Lathe(6, (0, -0.5f), (0.16f, -0.5f), (0.16f, 0.45f));
    }

    public static void Stove(this MeshBuilder mesh, Vector3 place, float yaw)
    {
        // The fire straddles the front face at z = -0.4; wholly inside the body it would be
        // hidden.
        mesh.Place(place, yaw).Paint(Palette.DarkSteel, 1.2f).Box(new Vector3(0, 0.5f, 0), new Vector3(1.2f, 0.95f, 0.8f))
            .Paint(0xFF8A2A, glow: 0.9f).Box(new Vector3(-0.2f, 0.45f, -0.4f), new Vector3(0.5f, 0.32f, 0.04f));
        mesh.Part(new Vector3(0.3f, 0.98f, 0)).Paint(0xD9573F).Lathe(9, (0.24f, 0), (0.27f, 0.15f), (0.2f, 0.34f), (0, 0.4f))
            .Box(new Vector3(-0.32f, 0.2f, 0), new Vector3(0.22f, 0.08f, 0.08f));
        mesh.Part(new Vector3(-0.35f, 0.95f, 0.2f)).Paint(Palette.DarkSteel, 1.3f).Lathe(7, (0.13f, 0), (0.13f, 1.5f), (0, 1.5f));
    }

    public static void Rug(this MeshBuilder mesh, Vector3 place, float radius, uint color)
    {
        mesh.Place(place + new Vector3(0, 0.09f, 0));
        // Discs from large to small, each 0.006 higher. A disc rises only 0.004 to its middle, so
        // the next always lies on top. Radius 2 gives 2, 1.5, 1 and 0.5.
        for (var ring = 4; ring > 0; ring--)
            mesh.Part(new Vector3(0, (4 - ring) * 0.006f, 0)).Paint(ring % 2 == 0 ? color : Palette.Linen)
                .Lathe(14, (radius * ring / 4, 0), (0, 0.004f));
    }

    /// <summary>Boards between uprights, and towels on them.</summary>
    public static void Shelf(this MeshBuilder mesh, Vector3 place, float yaw, float width, float height, int boards, Random random)
    {
        mesh.Place(place, yaw).Paint(0xC08A52).Box(new Vector3(0, height / 2, 0.72f), new Vector3(width, height, 0.1f));
        // Uprights stand at both ends and in the middle. The extra 0.1 keeps the last one despite
        // rounding; width must be positive, as half of it is the step.
        for (var x = -width / 2; x <= width / 2 + 0.1f; x += width / 2)
            mesh.Place(place, yaw).Paint(0xA06E3E).Box(new Vector3(x, height / 2, 0), new Vector3(0.2f, height - 0.01f, 1.5f));
        for (var i = 0; i < boards; i++)
        {
            // Height 3 with three boards puts them at 0.25, 1.25 and 2.25.
            var y = 0.25f + i * height / boards;
            mesh.Place(place, yaw).Paint(0xD09C62).Box(new Vector3(0, y, 0), new Vector3(width - 0.01f, 0.14f, 1.56f));
            for (var x = -width / 2 + 0.85f; x < width / 2 - 0.6f; x += 1.35f)
            {
                // Keeps towels out of the middle upright and leaves about one slot in six empty.
                if (MathF.Abs(x) < 0.3f || random.Next(6) == 0)
                    continue;

                // Towels gets a position in the world and not a Part, so the slot has to be turned
                // by yaw here.
                var rotation = Matrix4x4.CreateRotationY(float.DegreesToRadians(yaw));
                mesh.Towels(place + Vector3.Transform(new Vector3(x, y + 0.07f, 0), rotation), yaw, random.Next(2, 5),
                    new Vector3(1.15f, 0.3f, 1.2f), random);
            }
        }
    }

    // Only what the camera can see of a thin board.
    public static void Slab(this MeshBuilder mesh, float width, float depth)
    {
        // Centred on the current placement, which is why Floor passes the middle of each piece.
        var (x, z) = (width / 2, depth / 2);
        mesh.Quad(At(-x, -z), At(-x, z), At(x, z), At(x, -z));

        static Corner At(float x, float z) => new(new Vector3(x, 0, z), Vector3.UnitY);
    }
}
