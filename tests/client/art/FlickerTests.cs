/*
 * Looks for faces that would flicker by drawing meshes into a grid of points, without a graphics
 * card. FindFlicker turns the vertices into the view of the camera, Draw fills the grid triangle
 * by triangle, and Add keeps the two nearest faces of a point. When the meshes are drawn,
 * IsFlickering compares these two, and PlaceOf turns a bad point back into a place in the world.
 * The grid is measured in points of 0.08 m, depth included.
 */
using System.Numerics;
using Game.Art;
using Game.Art.Locations;
using Game.Art.Props;
using Vessel.Maths;
using Vessel.Models;

namespace Game.Tests.art;

/// <summary>Where two faces lie in one plane, now this one is drawn and now that one, as the camera moves.</summary>
public sealed class FlickerTests
{
    // In metres: the points of the picture, and how much nearer one of two faces must be.
    private const float Point = 0.08f;
    private const float Gap = 0.0001f;

    /// <summary>Of all three colours together, from 0 to 3. Faces of one paint differ by less, and nobody sees that.</summary>
    private const float Contrast = 0.17f;

    /// <summary>
    /// The inverse of the camera's rotation: afterwards X and Y lie in the picture and Z is the
    /// distance.
    /// </summary>
    private static readonly Quaternion View = Quaternion.Inverse(Projection.Euler(GameView.Pitch, GameView.Yaw));

    [TestCaseSource(typeof(LocationPlans), nameof(LocationPlans.Names))]
    public void PlacesDoNotFlicker(string name)
    {
        var location = LocationModels.Build(LocationPlans.Get(name));
        Assert.That(FindFlicker([
            .. location.scenery.ground.Concat(location.scenery.objects).Select(mesh => (mesh, Vector3.Zero)),
            .. location.roofs.Select(roof => (roof.body, roof.place)),
        ]), Is.Empty);
    }

    [Test]
    public void HomesAndWhatStandsThereDoNotFlicker()
    {
        var home = HomeModels.Get(HomeModels.Tiers);
        // The props stand in rows of ten, 6 m apart, so that none lies in another. Number 23
        // stands at (-24, 0, 12).
        Assert.That(FindFlicker([
            (home.body, Vector3.Zero), (home.newest, Vector3.Zero),
            .. PropModels.Names.Select((name, i) => (PropModels.Get(name).Assemble(), new Vector3(-6 - i % 10 * 6, 0, i / 10 * 6))),
        ]), Is.Empty);
    }

    /// <summary>Draws the meshes as the arena's camera does.</summary>
    /// <returns>Where the two nearest faces of a point are equally far, and of different colours; in whole metres.</returns>
    private static IEnumerable<Vector3> FindFlicker((MeshData mesh, Vector3 place)[] parts)
    {
        var seen = Array.ConvertAll(
            parts, part => Array.ConvertAll(part.mesh.vertices, vertex => Vector3.Transform(vertex.position + part.place, View)));
        var min = seen.SelectMany(places => places).Aggregate(Vector3.Min);
        var size = (seen.SelectMany(places => places).Aggregate(Vector3.Max) - min) / Point;
        // One more than the whole part, so that the outermost point still has a place in the
        // arrays.
        var (width, height) = ((int)size.X + 1, (int)size.Y + 1);
        var (nearest, next) = (new Face[width * height], new Face[width * height]);
        foreach (var (places, (mesh, _)) in seen.Zip(parts))
        {
            for (var i = 0; i < mesh.indices.Length; i += 3)
                Draw(places, mesh.vertices, mesh.indices[i], mesh.indices[i + 1], mesh.indices[i + 2]);
        }

        return Enumerable.Range(0, nearest.Length).Where(IsFlickering).Select(PlaceOf).Distinct();

        void Draw(Vector3[] places, Vertex[] vertices, int first, int second, int third)
        {
            var (a, b, c) = ((places[first] - min) / Point, (places[second] - min) / Point, (places[third] - min) / Point);
            var (toB, toC) = (b - a, c - a);
            // Twice the area of the triangle, with a sign for its direction. Zero or more means
            // that it is seen from behind or from its edge; leaving here also keeps the divisions
            // below from dividing by zero.
            var area = Cross(toB, toC);
            if (area >= 0)
                return;

            // How much the depth grows per point to the right and per point along Y, solved from
            // the two edges. It gives the depth anywhere on the face, and faces in one plane have
            // the same slope.
            var slope = new Vector2(toB.Z * toC.Y - toC.Z * toB.Y, toC.Z * toB.X - toB.Z * toC.X) / area;
            var (from, to) = (Vector3.Min(a, Vector3.Min(b, c)), Vector3.Max(a, Vector3.Max(b, c)));
            for (var y = (int)MathF.Ceiling(from.Y); y <= to.Y; y++)
            {
                for (var x = (int)MathF.Ceiling(from.X); x <= to.X; x++)
                {
                    var way = new Vector3(x, y, 0) - a;
                    var (ofB, ofC) = (Cross(way, toC) / area, Cross(toB, way) / area);
                    // The weights of b and c, with the rest for a: 0.2 and 0.3 leave 0.5, while
                    // 0.6 and 0.5 are outside. Points on an edge are left out, so neighbours do
                    // not meet there.
                    if (ofB <= 0 || ofC <= 0 || ofB + ofC >= 1)
                        continue;

                    var (one, two, three) = (vertices[first].color.rgb, vertices[second].color.rgb, vertices[third].color.rgb);
                    var color = one * (1 - ofB - ofC) + two * ofB + three * ofC;

                    // Counted so that an empty point, with 0, is the farthest.
                    Add(y * width + x, new Face(size.Z + 1 - a.Z - slope.X * way.X - slope.Y * way.Y, slope, color));
                }
            }
        }

        void Add(int point, Face face)
        {
            // A face exactly as near as the nearest fails this test and goes on to the second
            // place. That is the very case to be found, so it must not be dropped.
            if (face.nearness > nearest[point].nearness)
                (nearest[point], next[point]) = (face, nearest[point]);
            else if (face.nearness > next[point].nearness)
                next[point] = face;
        }

        bool IsFlickering(int point)
        {
            var (one, other) = (nearest[point], next[point]);
            var contrast = Vector3.Abs(one.color - other.color);
            // A second face must be there, less than 0.1 mm behind the first and with nearly the
            // same slope. The slope excludes faces that merely cross at this point.
            return other.nearness > 0 && (one.nearness - other.nearness) * Point < Gap && Vector2.Distance(one.slope, other.slope) < 0.002f
                && contrast.X + contrast.Y + contrast.Z > Contrast;
        }

        Vector3 PlaceOf(int point)
        {
            // Undoes the counting in Draw: the depth is size.Z + 1 minus the nearness, then back
            // to metres and out of the camera's view.
            var place = min + new Vector3(point % width, point / width, size.Z + 1 - nearest[point].nearness) * Point;
            return Vector3.Round(Vector3.Transform(place, Quaternion.Inverse(View)));
        }

        static float Cross(Vector3 a, Vector3 b) => a.X * b.Y - a.Y * b.X;
    }

    private readonly record struct Face(float nearness, Vector2 slope, Vector3 color);
}
