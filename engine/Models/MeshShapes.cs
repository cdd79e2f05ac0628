/*
 * Adds simple solids to a MeshBuilder face by face and returns the builder, so that calls can be
 * chained. Ball only works out a profile and hands it to Lathe, which takes its normals from
 * SlopeAt and its corners from OnRing. The builder's transform, paint and tint apply at the moment
 * a face is added, so they must be set before the shape. The order of the corners decides which
 * way a flat face looks; the normals given here always feed the hull, and the shading only when
 * the builder is smooth.
 */
using System.Numerics;

namespace Vessel.Models;

public static class MeshShapes
{
    /// <summary>A box; <paramref name="taper"/> scales its upper side.</summary>
    public static MeshBuilder Box(this MeshBuilder mesh, Vector3 center, Vector3 size, float taper = 1)
    {
        // Each argument is -1 or 1 and picks a side. With size (2, 4, 2) and taper 0.5, the upper
        // corners lie at x = ±0.5 and the lower ones at ±1. The normal points out along the
        // diagonal and ignores the taper.
        Corner At(int x, int y, int z)
        {
            var side = y > 0 ? taper : 1;
            return new Corner(center + new Vector3(x * side, y, z * side) * size / 2, new Vector3(x, y, z));
        }

        mesh.Quad(At(-1, 1, -1), At(-1, 1, 1), At(1, 1, 1), At(1, 1, -1));
        mesh.Quad(At(-1, -1, 1), At(-1, -1, -1), At(1, -1, -1), At(1, -1, 1));
        mesh.Quad(At(-1, -1, 1), At(1, -1, 1), At(1, 1, 1), At(-1, 1, 1));
        mesh.Quad(At(1, -1, -1), At(-1, -1, -1), At(-1, 1, -1), At(1, 1, -1));
        mesh.Quad(At(1, -1, 1), At(1, -1, -1), At(1, 1, -1), At(1, 1, 1));
        mesh.Quad(At(-1, -1, -1), At(-1, -1, 1), At(-1, 1, 1), At(-1, 1, -1));
        return mesh;
    }

    /// <summary>Turns a profile around the y axis. It runs from bottom to top; radius 0 closes an end.</summary>
    public static MeshBuilder Lathe(this MeshBuilder mesh, int segments, params ReadOnlySpan<(float radius, float y)> profile)
    {
        for (var i = 0; i + 1 < profile.Length; i++)
        {
            var (lower, upper) = (profile[i], profile[i + 1]);
            var (lowerSlope, upperSlope) = (SlopeAt(profile, i), SlopeAt(profile, i + 1));
            for (var k = 0; k < segments; k++)
            {
                // Both angles come from k by the same formula, so one segment ends exactly where
                // the next begins and smooth faces can share those vertices.
                var (from, to) = (k * MathF.Tau / segments, (k + 1) * MathF.Tau / segments);
                // Going up first and then around makes the face look outwards; a profile that runs
                // downwards would turn it inside out. At radius 0 two corners coincide and the
                // builder keeps one triangle.
                mesh.Quad(
                    OnRing(lower, lowerSlope, from), OnRing(upper, upperSlope, from),
                    OnRing(upper, upperSlope, to), OnRing(lower, lowerSlope, to));
            }
        }

        return mesh;
    }

    public static MeshBuilder Ball(this MeshBuilder mesh, float radius, int segments, int rings, float squash = 1)
    {
        Span<(float, float)> profile = stackalloc (float, float)[rings + 1];
        for (var i = 0; i <= rings; i++)
        {
            var (sin, cos) = MathF.SinCos(MathF.PI * i / rings);
            // The minus makes the profile rise, as Lathe needs: 4 rings of radius 1 start at (0,
            // -1), then (0.71, -0.71), then (1, 0). The ends are set to exactly 0 because the
            // float sine of pi is not, and SlopeAt compares with 0.
            profile[i] = (i == 0 || i == rings ? 0 : radius * sin, -radius * squash * cos);
        }

        return mesh.Lathe(segments, profile);
    }

    /// <summary>
    /// A plate of the given outline with bevelled edges, facing z. The outline goes clockwise, seen along z, and every corner of it
    /// must be visible from its centre.
    /// </summary>
    public static MeshBuilder Extrude(this MeshBuilder mesh, float depth, float bevel, params ReadOnlySpan<(float x, float y)> outline)
    {
        // The mean of the corners, not the centre of the area. It is the hub of both flat sides
        // and the point that the bevel shrinks towards.
        var center = Vector2.Zero;
        foreach (var (x, y) in outline)
            center += new Vector2(x, y) / outline.Length;

        var size = Vector2.Distance(new Vector2(outline[0].x, outline[0].y), center);
        // Inset is a share of the way to the centre, not a length: 0.1 moves a corner by a tenth
        // of its distance.
        Corner At(Vector2 point, float inset, float z) =>
            new(new Vector3(Vector2.Lerp(point, center, inset), z), new Vector3((point - center) / size, MathF.Sign(z)));

        // Tinted one by one, the triangles of a flat side would show.
        var tint = mesh.tint;
        var half = depth / 2;
        for (var i = 0; i < outline.Length; i++)
        {
            var (from, to) = (outline[i], outline[(i + 1) % outline.Length]);
            var (a, b) = (new Vector2(from.x, from.y), new Vector2(to.x, to.y));
            // Without tint the builder also looks for equal vertices across faces, so the
            // triangles of a side can share theirs. The old value must be back before the edge
            // quads, and is thus also what the caller finds afterwards.
            mesh.tint = 0;
            mesh.Triangle(At(center, 0, -half), At(a, bevel, -half), At(b, bevel, -half));
            mesh.Triangle(At(center, 0, half), At(b, bevel, half), At(a, bevel, half));
            mesh.tint = tint;
            // The bevel takes a quarter of the depth on each side: at depth 0.4 it runs from z =
            // -0.2 to -0.1, and the straight rim from there to 0.1.
            mesh.Quad(At(a, bevel, -half), At(a, 0, -half / 2), At(b, 0, -half / 2), At(b, bevel, -half));
            mesh.Quad(At(a, 0, -half / 2), At(a, 0, half / 2), At(b, 0, half / 2), At(b, 0, -half / 2));
            mesh.Quad(At(a, 0, half / 2), At(a, bevel, half), At(b, bevel, half), At(b, 0, half / 2));
        }

        return mesh;
    }

    private static Vector2 SlopeAt(ReadOnlySpan<(float radius, float y)> profile, int index)
    {
        // All segments meet at a closed end and must agree on the normal there, or it shows a star.
        if (profile[index].radius == 0)
            return new Vector2(0, index == 0 ? -1 : 1);

        // Inner points use both neighbours, which smooths the bend; the clamped indices leave an
        // open end with its only segment.
        var (before, after) = (profile[Math.Max(index - 1, 0)], profile[Math.Min(index + 1, profile.Length - 1)]);
        // The direction of the profile turned by a right angle, outwards: a straight wall from (1,
        // 0) to (1, 2) gives (2, 0), so the normal is level. Neighbours that coincide leave no
        // direction to normalize, so a level normal is used.
        var slope = new Vector2(after.y - before.y, before.radius - after.radius);
        return slope.LengthSquared() < 1e-9f ? Vector2.UnitX : Vector2.Normalize(slope);
    }

    private static Corner OnRing((float radius, float y) point, Vector2 slope, float angle)
    {
        var (sin, cos) = MathF.SinCos(angle);
        return new Corner(new Vector3(point.radius * cos, point.y, point.radius * sin), new Vector3(slope.X * cos, slope.Y, slope.X * sin));
    }
}
