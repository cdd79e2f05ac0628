/*
 * Builds the machines and ground pieces of a dye works by appending simple solids to the builder
 * that each public method extends. Place sets spot, turn and scale; Part then sets an offset and
 * tilt measured from that place and replaces the last Part; a Paint holds until the next one.
 * Stream and Kerbs take the PlaceBuilder, since they need its random and its meshes, and both turn
 * their pieces with YawOf. Pipe and PipePart draw alike but measure their points from different
 * origins.
 */
using System.Numerics;
using Vessel.Models;

namespace Game.Art.Places;

/// <summary>The machines that nobody told to stop: dye works and boilers.</summary>
public static class Works
{
    public static void Vat(this MeshBuilder mesh, Vector3 place, float size, uint dye)
    {
        mesh.Place(place, 15, size);
        const int staves = 14;
        // Fourteen staves on a radius of 1.2 get 0.539 of the circle each, so a width of 0.54 just
        // closes the ring. If the count changes, the width has to follow. Odd staves are 0.01
        // taller, which keeps overlapping tops out of one plane.
        for (var i = 0; i < staves; i++)
            mesh.Part(default, 0, i * 360f / staves).Paint(Palette.Wood, i % 2 == 0 ? 0.95f : 0.8f)
                .Box(new Vector3(0, 0.65f, 1.2f), new Vector3(0.54f, 1.3f + i % 2 * 0.01f, 0.14f));
        mesh.Part(default).Paint(Palette.DarkSteel, 1.3f).Lathe(14, (1.3f, 0.25f), (1.33f, 0.27f), (1.33f, 0.38f), (1.3f, 0.4f))
            .Lathe(14, (1.3f, 0.95f), (1.33f, 0.97f), (1.33f, 1.08f), (1.3f, 1.1f));
        // The dye is a flat dark ring with a lighter, low cone inside it. Its edge at 1.17 lies
        // within the staves, whose inner faces are at 1.13, so no gap shows.
        mesh.Paint(dye, 0.82f).Lathe(14, (1.17f, 1.08f), (0.62f, 1.08f)).Paint(dye, 0.98f).Lathe(14, (0.62f, 1.08f), (0, 1.12f));
        mesh.Part(new Vector3(0.45f, 1.5f, 0.2f), 24, 0, -22).Paint(Palette.DarkWood).Box(default, new Vector3(0.09f, 1.7f, 0.09f));
        // Somebody always lets the cloth hang over.
        mesh.Part(new Vector3(0, 1.02f, -1.3f), -4).Paint(dye, 1.1f).Box(default, new Vector3(0.7f, 0.75f, 0.07f));
    }

    /// <summary>A frame on which dyed cloth dries flat.</summary>
    public static void DryingFrame(this MeshBuilder mesh, Vector3 place, float yaw, uint cloth)
    {
        mesh.Place(place, yaw).Paint(Palette.DarkWood);
        foreach (var side in Sides.Both)
        {
            mesh.Box(new Vector3(side * 1.2f, 0.55f, 0.5f), new Vector3(0.12f, 1.1f, 0.12f))
                .Box(new Vector3(side * 1.2f, 0.28f, -0.6f), new Vector3(0.12f, 0.56f, 0.12f));
            // The rail follows the slope of the posts, 1.1 high at one end and 0.56 at the other.
            // The closing Part(default) takes the tilt away again; otherwise the posts of the
            // second side would be built on the slant.
            mesh.Part(new Vector3(side * 1.2f, 0.86f, -0.05f), -25).Box(default, new Vector3(0.12f, 0.1f, 1.6f)).Part(default);
        }

        for (var i = 0; i < 4; i++)
            mesh.Part(new Vector3(i * 0.54f - 0.81f, 0.9f, -0.05f), -25).Paint(i % 2 == 0 ? cloth : Palette.Linen, 0.95f)
                .Box(default, new Vector3(0.52f, 0.05f, 1.5f));
    }

    /// <summary>Flat, so it belongs to the ground.</summary>
    public static void Puddle(this MeshBuilder mesh, Vector3 place, float size, uint dye, Random random)
    {
        mesh.Place(place, random.Next(360));
        foreach (var (x, z, radius) in (ReadOnlySpan<(float, float, float)>)[(0, 0, 1), (0.75f, 0.35f, 0.55f), (-0.7f, 0.25f, 0.45f)])
        {
            // Two low cones make one blob: this dark one, and a lighter one with 0.88 of its
            // radius above it, so that a dark rim stays visible. The heights grow with size too;
            // at 1.6 they are 0.016 and 0.032.
            mesh.Part(new Vector3(x, 0.01f, z * 0.8f) * size).Stretch(1, 1, 0.72f).Paint(dye, 0.68f)
                .Lathe(12, (radius * size, 0), (0, 0.004f));
            mesh.Part(new Vector3(x, 0.02f, z * 0.8f) * size + new Vector3(0.03f, 0, 0.03f)).Stretch(1, 1, 0.72f).Paint(dye, 0.9f)
                .Lathe(12, (radius * size * 0.88f, 0), (0, 0.004f));
        }

        mesh.Part(new Vector3(-0.2f * size, 0.03f, 0.25f * size), 0, 30).Paint(0xF2F5F4, 0.85f)
            .Box(default, new Vector3(0.34f * size, 0.006f, 0.07f));
    }

    /// <summary>
    /// Both ends should have the same height, because the pieces are turned about the upright axis
    /// only. If the ends are one point, the length is 0, both loops are skipped and nothing is
    /// drawn.
    /// </summary>
    public static void Stream(this PlaceBuilder place, Vector3 from, Vector3 to, float width, uint dye)
    {
        var way = to - from;
        // A piece is at most 3 long: a way of 10 becomes 4 pieces of 2.5.
        var pieces = (int)MathF.Ceiling(way.Length() / 3);
        // In pieces, as fog is mixed in at the corners.
        for (var i = 0; i < pieces; i++)
            place.flat.Place(from + way * (i + 0.5f) / pieces, YawOf(way)).Paint(dye, 0.75f, glow: 0.08f)
                .Box(new Vector3(0, 0.01f, 0), new Vector3(width, 0.03f, way.Length() / pieces));
        place.flat.Place(from + way / 2, YawOf(way));
        // A way of 10 gets 16 streaks. The water's top is at 0.025, and the streaks rise to 0.036,
        // the pale ones to 0.042, so they show. Only their middles are kept within the way; one
        // can stick out by up to 0.45.
        for (var i = 0; i < way.Length() * 1.6f; i++)
            place.flat.Part(new Vector3(place.random.Between(-0.4f, 0.4f) * width, i % 3 == 0 ? 0.036f : 0.03f, (place.random.NextSingle() - 0.5f)
                * way.Length()))
                .Paint(i % 3 == 0 ? 0xF2F5F4u : dye, i % 3 == 0 ? 0.95f : 1.1f)
                .Box(default, new Vector3(place.random.Between(0.08f, 0.2f), 0.012f, place.random.Between(0.3f, 0.9f)));
    }

    /// <summary>
    /// Given the ends and the width of a Stream, the stones line its banks. They reach 0.02 into
    /// the water, so no ground shows between.
    /// </summary>
    public static void Kerbs(this PlaceBuilder place, Vector3 from, Vector3 to, float width)
    {
        var way = to - from;
        foreach (var side in Sides.Both)
        {
            // Stones of 1.1 every 1.15 leave a joint of 0.05. The loop tests the middle of a
            // stone, so the last one may pass the end by almost half its length.
            for (var at = -way.Length() / 2 + 0.6f; at < way.Length() / 2; at += 1.15f)
                place.mesh.Place(from + way / 2, YawOf(way)).Part(new Vector3(side * (width / 2 + 0.16f), 0.09f, at), 0,
                    place.random.Between(-3, 3))
                    .Paint(0xB8AFA2, place.random.Between(0.88f, 1.06f)).Box(default, new Vector3(0.36f, 0.26f, 1.1f), 0.94f);
        }
    }

    /// <summary>An ironing board for giants, laid flat over the water. One walks across it, along z.</summary>
    public static void BoardBridge(this MeshBuilder mesh, Vector3 place, float yaw, float width, float length, uint cloth)
    {
        mesh.Place(place, yaw);
        foreach (var (y, color, rim) in (ReadOnlySpan<(float, uint, float)>)[(0.035f, 0x4F93A0, 0.12f), (0.06f, cloth, 0)])
        {
            // Turn(90) lays the outline flat, so its second number runs along z. For a width of 3
            // and a length of 8, the cloth layer has straight sides at 1.5 up to z = 2.2, then
            // narrows to 0.675 at z = 4. The layer below is larger by the rim and shows as a
            // border.
            var (edge, end) = (width / 2 + rim, length / 2 + rim);
            mesh.Part(new Vector3(0, y, 0)).Turn(90).Paint(color)
                .Extrude(0.03f, 0.01f, (-edge, -end), (-edge, end * 0.55f), (-edge * 0.45f, end), (edge * 0.45f, end),
                    (edge, end * 0.55f), (edge, -end));
        }

        var (side, half) = (width / 2, length / 2);
        mesh.Part(new Vector3(side * 0.2f, 0.075f, -half * 0.3f), 0, 24).Turn(90).Paint(0x7A4A2E)
            .Extrude(0.008f, 0, (-0.36f, -0.5f), (-0.36f, 0.14f), (0, 0.62f), (0.36f, 0.14f), (0.36f, -0.5f));
    }

    /// <summary>Two rollers and a cloth between them.</summary>
    public static void Mangle(this MeshBuilder mesh, Vector3 place, float yaw, uint cloth)
    {
        mesh.Place(place, yaw).Paint(0x3F7F78);
        foreach (var side in Sides.Both)
            mesh.Box(new Vector3(side * 1.1f, 0.95f, 0), new Vector3(0.22f, 1.9f, 0.5f), 0.8f)
                .Box(new Vector3(side * 1.1f, 0.1f, 0), new Vector3(0.34f, 0.2f, 1.2f));
        // Turned by -90, the lathe runs along x from -1.05 to 1.05, so both open ends vanish in
        // the stands, whose inner faces are at about 1. With a radius of 0.23, the rollers leave a
        // slit of 0.02 for the cloth.
        foreach (var y in (ReadOnlySpan<float>)[1.02f, 1.5f])
            mesh.Part(new Vector3(-1.05f, y, 0), 0, 0, -90).Paint(0xDCCBA6).Lathe(9, (0.23f, 0), (0.23f, 2.1f));
        mesh.Part(new Vector3(0, 0.72f, -0.42f), 32).Paint(cloth).Box(default, new Vector3(1.5f, 1.25f, 0.06f))
            .Part(new Vector3(0, 1.35f, 0.5f), -68).Box(default, new Vector3(1.5f, 1, 0.06f));
        mesh.Part(new Vector3(1.28f, 1.5f, 0), 0, 0, -90).Paint(Palette.Iron)
            .Lathe(10, (0.34f, 0), (0.42f, 0), (0.42f, 0.08f), (0.34f, 0.08f))
            .Box(new Vector3(0, 0.04f, 0), new Vector3(0.76f, 0.06f, 0.08f))
            .Box(new Vector3(0, 0.04f, 0), new Vector3(0.08f, 0.06f, 0.76f));
    }

    public static void Boiler(this MeshBuilder mesh, Vector3 place, float yaw, float size, Random random)
    {
        mesh.Place(place, yaw, size).Paint(Palette.DarkSteel, 1.1f).Lathe(12, (1.15f, 0), (1.15f, 0.35f), (1, 0.4f));
        mesh.Paint(0x6A6E74).Lathe(12, (1, 0.35f), (1.02f, 1), (1, 2.2f)).Paint(Palette.Copper)
            .Lathe(12, (1, 2.2f), (0.85f, 2.6f), (0.4f, 2.85f), (0.2f, 2.9f));
        mesh.Paint(Palette.DarkSteel, 1.35f).Lathe(12, (1.04f, 0.95f), (1.06f, 1.1f)).Lathe(12, (1.03f, 2.05f), (1.05f, 2.22f))
            .Lathe(7, (0.22f, 2.85f), (0.22f, 3.5f), (0.32f, 3.55f), (0.3f, 3.75f), (0, 3.7f));
        for (var i = 0; i < 12; i++)
            mesh.Part(default, 0, i * 30 + 15).Paint(Palette.Brass).Box(new Vector3(0, 1.03f, 1.05f), new Vector3(0.09f, 0.09f, 0.07f));
        mesh.Part(new Vector3(0, 0.72f, -1)).Paint(Palette.DarkSteel).Box(default, new Vector3(0.85f, 0.65f, 0.22f))
            .Paint(0xFF8A2A, glow: 1)
            .Box(new Vector3(0, -0.02f, -0.08f), new Vector3(0.6f, 0.4f, 0.1f)).Paint(Palette.DarkSteel);
        // The bars are still measured from the door and take their steel from the Paint that
        // closes the chain above. Their fronts are at -0.16, ahead of the glow at -0.13.
        for (var i = -1; i <= 1; i++)
            mesh.Box(new Vector3(i * 0.19f, -0.02f, -0.14f), new Vector3(0.06f, 0.42f, 0.04f));
        // Pitched by -90, the lathe looks along -z, so its heights become depths and the dial lies
        // at -1.09. The needle is a part of its own just in front, as it needs a roll without that
        // pitch.
        mesh.Part(new Vector3(0, 1.6f, -1), -90).Paint(Palette.Brass).Lathe(9, (0.26f, 0), (0.26f, 0.1f), (0.2f, 0.1f)).Paint(0xF2ECDC)
            .Lathe(9, (0.2f, 0.09f), (0, 0.09f)).Part(new Vector3(0.03f, 1.63f, -1.11f), 0, 0, random.Between(-70, 70)).Paint(0xD9573F)
            .Box(default, new Vector3(0.04f, 0.22f, 0.02f));
    }

    /// <summary>Pipes run from point to point, with a flange at each bend.</summary>
    public static void Pipe(this MeshBuilder mesh, uint color, float radius, params ReadOnlySpan<Vector3> points)
    {
        // With the origin as its place, the points count from there, whatever was placed before.
        mesh.Place(default);
        mesh.PipePart(color, radius, points);
    }

    /// <summary>The same for a part of what was placed last.</summary>
    public static void PipePart(this MeshBuilder mesh, uint color, float radius, params ReadOnlySpan<Vector3> points)
    {
        // Drops the offset and tilt of an earlier part, so the points count from the last Place.
        // Fewer than two points draw nothing.
        mesh.Part(default);
        for (var i = 0; i + 1 < points.Length; i++)
        {
            mesh.Paint(color).Tube(points[i], points[i + 1], radius, radius, 7);
            // Neighbouring points must differ: normalising a zero vector gives NaN, and the
            // collars are built from it.
            var way = Vector3.Normalize(points[i + 1] - points[i]);
            // The collars cover the open corner at a bend. For a radius of 0.1, each reaches 0.1
            // past its point and 0.12 along the pipe, with a radius of 0.135.
            mesh.Paint(color, 0.75f).Tube(points[i] - way * radius, points[i] + way * radius * 1.2f, radius * 1.35f, radius * 1.35f, 7)
                .Tube(points[i + 1] - way * radius * 1.2f, points[i + 1] + way * radius, radius * 1.35f, radius * 1.35f, 7);
        }
    }

    /// <summary>An ironing board. Here it is a bridge.</summary>
    public static void IroningBoard(this MeshBuilder mesh, Vector3 place, float yaw, float length, uint cloth)
    {
        var half = length / 2;
        mesh.Place(place, yaw).Part(new Vector3(0, 0.34f, 0)).Turn(90).Paint(cloth)
            .Extrude(0.14f, 0.04f, (-0.62f, -half), (-0.62f, half * 0.5f), (-0.2f, half), (0.2f, half), (0.62f, half * 0.5f),
                (0.62f, -half));
        // Somebody was called to the door.
        mesh.Part(new Vector3(0.06f, 0.42f, -half * 0.3f), 0, 24).Turn(90).Paint(0x7A4A2E)
            .Extrude(0.012f, 0.1f, (-0.2f, -0.3f), (-0.2f, 0.08f), (0, 0.36f), (0.2f, 0.08f), (0.2f, -0.3f));
        mesh.Part(default).Paint(Palette.Iron);
        // The sign of z puts one leg at 70 percent of each half and makes the two lean opposite
        // ways.
        foreach (var z in Sides.Both)
            mesh.Part(new Vector3(0, 0.15f, z * half * 0.7f), z * 20).Box(default, new Vector3(0.9f, 0.34f, 0.1f));
    }

    /// <summary>Iron bars over something that glows. Flat.</summary>
    public static void Grating(this MeshBuilder mesh, Vector3 place, float yaw, float size)
    {
        // Three heights keep the layers visible: the plate ends at 0.03, the glow at 0.0375 and
        // the bars at 0.065.
        mesh.Place(place, yaw, size).Paint(Palette.DarkSteel).Box(new Vector3(0, 0.015f, 0), new Vector3(1.7f, 0.03f, 1.1f))
            .Paint(0xE0702A, glow: 0.5f).Box(new Vector3(0, 0.02f, 0), new Vector3(1.5f, 0.035f, 0.9f));
        for (var i = 0; i < 7; i++)
            mesh.Paint(Palette.DarkSteel, 1.2f).Box(new Vector3(i * 0.24f - 0.72f, 0.04f, 0), new Vector3(0.09f, 0.05f, 0.95f));
    }

    /// <summary>A flat iron as big as a shed, cooling since the Tuesday.</summary>
    public static void GreatIron(this MeshBuilder mesh, Vector3 place, float yaw, float size, uint color)
    {
        mesh.Place(place, yaw, size).Part(new Vector3(0, 0.12f, 0)).Turn(90).Paint(Palette.Iron, 1.2f)
            .Extrude(0.22f, 0.04f, (-0.7f, -1.1f), (-0.7f, 0.3f), (0, 1.4f), (0.7f, 0.3f), (0.7f, -1.1f));
        mesh.Part(new Vector3(0, 0.5f, -0.02f)).Turn(90).Paint(color)
            .Extrude(0.6f, 0.16f, (-0.6f, -1), (-0.6f, 0.25f), (0, 1.15f), (0.6f, 0.25f), (0.6f, -1));
        // The two posts reach from 0.75 to 1.25, so they end inside the handle, whose lower side
        // is at 1.17.
        mesh.Part(default).Paint(Palette.DarkWood).Box(new Vector3(0, 1.3f, -0.25f), new Vector3(0.28f, 0.26f, 1.3f))
            .Paint(Palette.DarkSteel)
            .Box(new Vector3(0, 1, -0.75f), new Vector3(0.22f, 0.5f, 0.18f)).Box(new Vector3(0, 1, 0.25f), new Vector3(0.22f, 0.5f, 0.18f));
    }

    /// <summary>A brick hall with a saw-tooth roof.</summary>
    public static void Hall(this MeshBuilder mesh, Vector3 place, float yaw, Vector3 size, uint wall, uint roof, Random random)
    {
        mesh.Place(place, yaw).Paint(wall).Box(new Vector3(0, size.Y / 2, 0), size).Paint(wall, 0.75f)
            .Box(new Vector3(0, 0.25f, 0), size with { Y = 0.5f } + new Vector3(0.2f, 0, 0.2f))
            .Box(new Vector3(0, size.Y, 0), size with { Y = 0.25f } + new Vector3(0.24f, 0, 0.24f));
        // A tooth is at least 2 wide: a hall of 9 gets 4 teeth of 2.25. Below 2 there are none,
        // and no windows either, as both come from this loop.
        var teeth = (int)(size.X / 2);
        for (var i = 0; i < teeth; i++)
        {
            var x = (i + 0.5f - teeth / 2f) * size.X / teeth;
            mesh.Part(new Vector3(x, size.Y + 0.45f, 0), 0, 0, 24).Paint(roof, random.Between(0.92f, 1.05f))
                .Box(default, new Vector3(size.X / teeth * 1.06f, 0.14f, size.Z + 0.2f));
            mesh.Part(new Vector3(x, 1.7f, -size.Z / 2)).Paint(Palette.DarkSteel).Box(default, new Vector3(1, 1.3f, 0.12f))
                .Paint(0xFFD07A, glow: 0.35f).Box(new Vector3(-0.22f, 0, -0.05f), new Vector3(0.36f, 1.1f, 0.06f))
                .Box(new Vector3(0.22f, 0, -0.05f), new Vector3(0.36f, 1.1f, 0.06f));
        }

        // Each brick lies 0.0005 further out than the last, so overlapping ones do not flicker.
        // Even the last ends 0.0375 from the wall, behind the window frames at 0.06.
        for (var i = 0; i < 26; i++)
            mesh.Part(new Vector3(random.Between(-0.47f, 0.47f) * size.X, random.Between(0.6f, size.Y - 0.2f), -size.Z / 2 - i * 0.0005f))
                .Paint(wall, random.Between(0.78f, 1.2f)).Box(default, new Vector3(0.34f, 0.14f, 0.05f));
    }

    /// <summary>A pipe that lies on its feet, with a valve that nobody can close. It lies along x.</summary>
    public static void LyingPipe(this MeshBuilder mesh, Vector3 place, float yaw, float length, uint color)
    {
        const float height = 0.5f;
        var half = length / 2;
        mesh.Place(place, yaw).Paint(color).Tube(new Vector3(-half, height, 0), new Vector3(half, height, 0), 0.27f, 0.27f, 8);
        // Three collars: for a length of 4 they are at -1.9, 0 and 1.9. The test leaves 0.15 to
        // spare, so rounding cannot drop the last one. The length has to be above 0.2, for the
        // step to be positive.
        for (var x = -half + 0.1f; x < half + 0.05f; x += (length - 0.2f) / 2)
            mesh.Paint(color, 0.72f).Tube(new Vector3(x - 0.09f, height, 0), new Vector3(x + 0.09f, height, 0), 0.36f, 0.36f, 8)
                .Paint(Palette.DarkSteel).Box(new Vector3(x, 0.12f, 0), new Vector3(0.16f, 0.26f, 0.62f));
        mesh.Part(new Vector3(half * 0.45f, height + 0.25f, 0)).Paint(Palette.DarkSteel).Lathe(6, (0.05f, 0), (0.05f, 0.22f)).Paint(0xD9573F)
            .Lathe(9, (0.2f, 0.2f), (0.26f, 0.2f), (0.26f, 0.27f), (0.2f, 0.27f));
    }

    /// <summary>Brick, and taller than one sees.</summary>
    public static void Chimney(this MeshBuilder mesh, Vector3 place, float size, uint wall, Random random)
    {
        // The shaft narrows from 0.9 to 0.62. At a height of 3 it is about 0.78 wide from the
        // middle, so the band of 0.8 stands out from it. The dark disc closes the top and dips to
        // 6 in the middle.
        mesh.Place(place, random.Next(90), size).Paint(wall, 0.8f).Lathe(8, (1.1f, 0), (1.1f, 0.7f), (0.95f, 0.8f)).Paint(wall)
            .Lathe(8, (0.9f, 0.7f), (0.62f, 6)).Paint(wall, 1.25f).Lathe(8, (0.8f, 3), (0.82f, 3.3f))
            .Lathe(8, (0.74f, 5.7f), (0.76f, 6.1f), (0.5f, 6.1f))
            .Paint(Palette.Ink).Lathe(8, (0.5f, 6.05f), (0, 6));
    }

    /// <summary>
    /// Gives the degrees about the upright axis that turn z into the way: 0 along +z, 90 along +x.
    /// The height of the way is ignored, and a zero way gives 0.
    /// </summary>
    private static float YawOf(Vector3 way) => float.RadiansToDegrees(MathF.Atan2(way.X, way.Z));
}
