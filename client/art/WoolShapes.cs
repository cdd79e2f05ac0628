/*
 * Adds low-polygon shapes to a MeshBuilder as extension methods: curly lathes, ovals, ribbons and
 * thin pipes. They work in the builder's current place, and those that take no colour use its
 * current paint. All return the builder, so calls can be chained.
 */
using System.Numerics;
using Vessel.Maths;
using Vessel.Models;

namespace Game.Art;

/// <summary>Shapes that only woolly things need.</summary>
public static class WoolShapes
{
    // A cleft and the two ends of a bulge.
    private const int PointsPerCurl = 3;

    /// <summary>
    /// A lathe with scalloped rings and darker clefts: few faces read as wool, and the curls show in the silhouette.
    /// </summary>
    public static MeshBuilder Fleece(this MeshBuilder mesh, Dye dye, int curls, float depth,
        params ReadOnlySpan<(float radius, float y)> profile)
    {
        // Halfway between the ends of the profile; At points the normals away from here. The
        // profile needs at least one point, and two to draw anything.
        var middle = (profile[0].y + profile[^1].y) / 2;
        for (var i = 0; i < curls * PointsPerCurl; i++)
        {
            // The strip from point 1 to point 2 of a curl is the bulge and gets slightly lighter.
            // The other two touch a cleft and get darker: a depth of 0.15 leaves 0.85 of the
            // colour.
            mesh.Paint(dye * (i % PointsPerCurl == 1 ? 1.05f : 1 - depth));
            for (var ring = 0; ring + 1 < profile.Length; ring++)
            {
                mesh.Quad(
                    At(profile, ring, i, curls, depth, middle), At(profile, ring + 1, i, curls, depth, middle),
                    At(profile, ring + 1, i + 1, curls, depth, middle), At(profile, ring, i + 1, curls, depth, middle));
            }
        }

        // Puts back the plain colour, or shapes that follow in the chain would take the dark one
        // of the last cleft.
        return mesh.Paint(dye);
    }

    public static MeshBuilder Fleece(this MeshBuilder mesh, uint rgb, int curls, float depth,
        params ReadOnlySpan<(float radius, float y)> profile) =>
        mesh.Fleece(Rgba.Hex(rgb).rgb, curls, depth, profile);

    /// <summary>A flat oval facing z, slightly domed.</summary>
    public static MeshBuilder Disc(this MeshBuilder mesh, float width, float height, int corners)
    {
        // A fan around the middle. The rim lies 0.004 behind it, which makes the dome, but the
        // normals all point along z, so it is lit as if flat.
        for (var i = 0; i < corners; i++)
            mesh.Triangle(new Corner(default, Vector3.UnitZ), OnOval(i), OnOval(i + 1));
        return mesh;

        Corner OnOval(int i)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / corners);
            return new Corner(new Vector3(cos * width, sin * height, -0.004f), Vector3.UnitZ);
        }
    }

    /// <summary>A flat ribbon facing z, for mouths, stitches and loose threads.</summary>
    public static MeshBuilder Ribbon(this MeshBuilder mesh, float width, params ReadOnlySpan<Vector3> points)
    {
        // The width is measured along y whichever way the ribbon runs. Level stretches have the
        // full width, steep ones look narrower.
        var half = new Vector3(0, width / 2, 0);
        for (var i = 0; i + 1 < points.Length; i++)
        {
            var (a, b) = (points[i], points[i + 1]);
            mesh.Quad(
                new Corner(a - half, Vector3.UnitZ), new Corner(b - half, Vector3.UnitZ),
                new Corner(b + half, Vector3.UnitZ), new Corner(a + half, Vector3.UnitZ));
        }

        return mesh;
    }

    /// <summary>A thread that sticks out: a thin bent spike.</summary>
    public static MeshBuilder LooseThread(this MeshBuilder mesh, Vector3 from, Vector3 over, Vector3 to, float width)
    {
        // The width is used as a radius. Both pieces have 0.85 of it at the bend, so they meet
        // there without a step, and the tip ends at 0.3.
        Tube(mesh, from, over, width, width * 0.85f);
        Tube(mesh, over, to, width * 0.85f, width * 0.3f);
        return mesh;
    }

    /// <summary>Three flat sides between two points: the cheapest rope, pipe or pole.</summary>
    public static MeshBuilder Tube(this MeshBuilder mesh, Vector3 from, Vector3 to, float fromRadius, float toRadius, int sides = 3)
    {
        // The two points have to differ, since a vector of length zero has no direction.
        var along = Vector3.Normalize(to - from);
        // The cross product vanishes if both vectors are parallel, so a pipe that is nearly
        // upright is crossed with x instead of y.
        var side = Vector3.Normalize(Vector3.Cross(along, MathF.Abs(along.Y) > 0.9f ? Vector3.UnitX : Vector3.UnitY));
        var other = Vector3.Cross(side, along);
        for (var i = 0; i < sides; i++)
        {
            var (a, b) = (Around(i), Around(i + 1));
            mesh.Quad(
                new Corner(from + a * fromRadius, a), new Corner(to + a * toRadius, a),
                new Corner(to + b * toRadius, b), new Corner(from + b * fromRadius, b));
        }

        return mesh;

        Vector3 Around(int i)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / sides);
            return side * cos + other * sin;
        }
    }

    /// <summary>
    /// One corner of the fleece. Every third point is a cleft and is pulled in: radius 0.28 at
    /// depth 0.15 becomes 0.238. With 7 curls there are 21 points, about 17 degrees apart; point 21
    /// is a cleft again at a full turn, so it closes on point 0.
    /// </summary>
    private static Corner At(ReadOnlySpan<(float radius, float y)> profile, int ring, int i, int curls, float depth, float middle)
    {
        var (radius, y) = profile[ring];
        if (i % PointsPerCurl == 0)
            radius *= 1 - depth;
        var (sin, cos) = MathF.SinCos(i * MathF.Tau / (curls * PointsPerCurl));
        var position = new Vector3(radius * cos, y, radius * sin);
        // The normal points away from the middle of the axis, as on a ball, which makes the whole
        // fleece look round despite its few faces.
        return new Corner(position, position - new Vector3(0, middle, 0));
    }
}
