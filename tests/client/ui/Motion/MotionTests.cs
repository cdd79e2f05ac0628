/*
 * Checks things that move: a walker on a path, a mover in cycles, thrown things, and where a line
 * leaves a rectangle. The walker and the mover are components of one shared object, driven by
 * Loop.Step with chosen frame lengths, and the tests read its place after each step. Parabola and
 * Math3D are plain calculations, called without frames.
 */
using System.Numerics;
using TarvexLib;
using Vessel.Maths;
using Vessel.Scene;

namespace Game.Tests.ui.Motion;

public sealed class MotionTests : ToolkitTests
{
    private readonly SceneObject _thing = new("Thing");

    private Vector3 place => _thing.transform.position;

    [Test]
    public void WalkerPassesPointsRestsAndBeginsAnew()
    {
        var path = MakePath((0, 0), (0, 2), (2, 2), (2, 6));
        _thing.Add(new PathWalker { pathMaker = path, speed = 3, minDelay = 2, firstPointOnStart = 1, shouldRotateToNextPoint = true });
        // Adding the walker already places it at point 1 and turns it toward the next one, before
        // any frame has run.
        AssertPlace(new Vector3(0, 0, 2), "the first lap begins where it was told");
        Assert.That(_thing.transform.forward.X, Is.EqualTo(1).Within(0.001f));

        // One second at speed 3 covers the 2 units to the corner and 1 more after it, so z is 3.
        Loop.Step(1);
        AssertPlace(new Vector3(2, 0, 3), "around the corner in one frame");
        Assert.That(_thing.transform.forward.Z, Is.EqualTo(1).Within(0.001f));

        // Six units would fit in this frame but only 3 are left. The rest of the frame does not
        // count as resting, or the next 1.5 seconds would already pass the delay of 2.
        Loop.Step(2);
        AssertPlace(new Vector3(2, 0, 6), "no farther than the end");
        Loop.Step(1.5f);
        AssertPlace(new Vector3(2, 0, 6), "it rests");
        // The rest now adds up to 2.5 seconds. The frame that ends it only returns the walker to
        // the start, without walking the half second left over.
        Loop.Step(1);
        AssertPlace(Vector3.Zero, "later laps begin at the first point");
    }

    [Test]
    public void PathOfOnePointLeadsNowhere()
    {
        _thing.Add(new PathWalker { pathMaker = MakePath((5, 5)), speed = 3 });
        Loop.Step(1);
        // The object is not even moved to the only point, and Single demands that the error be
        // logged just once although a frame has run.
        Assert.That((place, logger.errors.Single()), Is.EqualTo((Vector3.Zero, "Bad path with name Path. Add more points")));
    }

    [Test]
    public void PointsAreNumberedAnew()
    {
        var path = MakePath((0, 0), (1, 0), (2, 0), (3, 0));
        path.points[1].RemoveThisPoint();
        // Names count from 1 without gaps after a removal.
        Assert.That(path.points.Select(point => point.sceneObject.name), Is.EqualTo(new[] { "Point1", "Point2", "Point3" }));

        path.lastPoint.AddPoint();
        // A point added from another one starts at the same place, here x = 3.
        Assert.That(path.lastPoint.transform.position, Is.EqualTo(new Vector3(3, 0, 0)));
        path.RemovePath();
        Assert.That((path.points.Count, path.sceneObject.children.count), Is.EqualTo((0, 0)));
    }

    [Test]
    public void MoverRunsInCycles()
    {
        var events = 0;
        var mover = new Mover
        {
            duration = 1, minDelay = 0.5f, timeToActionEvent = 0.5f, shouldRestartPositionInEndOfCycle = true,
            verticalAxis = new MoverParam(Curve.Constant(0.01f)),
        };
        mover.actionEvent.Add(() => events++);
        _thing.Add(mover);

        Run(1);
        var height = place.Y;
        Assert.That(height, Is.EqualTo(0.5f).Within(0.02f));
        // With 0.4 of the 0.5 seconds of delay gone, neither the height nor the number of events
        // may change.
        Run(0.4f);
        Assert.That((place.Y, events), Is.EqualTo((height, 1)), "it rests");
        // At 1.6 seconds the cycle of 1 + 0.5 is over, and the new one has had time to climb only
        // about 0.05.
        Run(0.2f);
        Assert.That(place.Y, Is.LessThan(0.1f), "it began anew");

        Run(0.3f);
        // About 0.4 seconds into the second cycle, one frame of 0.2 seconds puts the mover back at
        // exactly zero.
        Loop.Step(0.2f);
        Assert.That(place.Y, Is.Zero, "a long frame begins anew as well");

        void Run(float seconds)
        {
            // Taking off half a step keeps rounding from adding a frame: 0.4 / 0.05 gives 8 steps
            // even if it comes out slightly above 8.
            for (var i = 0; i < seconds / 0.05f - 0.5f; i++)
                Loop.Step(0.05f);
        }
    }

    /// <summary>
    /// Speed 8 and gravity 8 carry at most 8 units across, enough for the 5 between the points, but
    /// only 4 up. A height of 100 is therefore reached in a straight line, with 50 at the middle.
    /// </summary>
    [TestCase(true, 0f, Description = "flat")]
    [TestCase(false, 0f, Description = "lob")]
    [TestCase(true, 2f)]
    [TestCase(true, 100f, Description = "out of reach")]
    public void ThrownThingsArrive(bool isShortest, float height)
    {
        var (start, end) = (new Vector3(1, 0, 1), new Vector3(4, height, 5));
        var way = new Parabola(start, end, speed: 8, gravity: 8, isShortest);

        Assert.That(way.GetPosition(0), Is.EqualTo(start));
        Assert.That(Vector3.Distance(way.GetPosition(1), end), Is.LessThan(0.001f));
        // Halfway, the flat throw must lie at least 0.3 above the straight line and the lob at
        // least 2, which tells the two solutions apart.
        Assert.That(way.GetPosition(0.5f).Y, height > 50 ? Is.EqualTo(50) : Is.GreaterThan(height / 2 + (isShortest ? 0.3f : 2)));
    }

    [TestCase(0f, 3f, 0f, 8f, Description = "straight up")]
    [TestCase(0f, 0f, 0f, 8f, Description = "where it is")]
    [TestCase(3f, 0f, 0f, 0f, Description = "without weight")]
    public void ThrowsWithoutAnArcAreStraight(float x, float y, float z, float gravity)
    {
        var end = new Vector3(x, y, z);
        var way = new Parabola(Vector3.Zero, end, 5, gravity, true);
        Assert.That(way.GetPosition(0.5f), Is.EqualTo(end / 2));
        // Without any distance the direction is zero, since normalizing a zero vector would give
        // NaN.
        Assert.That(way.GetDirection(0), Is.EqualTo(end == Vector3.Zero ? end : Vector3.Normalize(end)));
    }

    /// <summary>
    /// The rectangle reaches 2 sideways and 1 up and down from the line's start, so a line toward
    /// (3, 3) meets the top edge at (1, 1). A line that ends inside crosses nothing.
    /// </summary>
    [TestCase(10f, 0f, true, 2f, 0f)]
    [TestCase(-10f, 0f, true, -2f, 0f)]
    [TestCase(3f, 3f, true, 1f, 1f)]
    [TestCase(1f, 0.5f, false, 0f, 0f, Description = "ends inside")]
    public void LineLeavesTheRectangleAtItsEdge(float x, float y, bool isCrossed, float crossX, float crossY)
    {
        Vector3[] corners = [new(-2, -1, 0), new(-2, 1, 0), new(2, 1, 0), new(2, -1, 0)];
        Assert.That(Math3D.LineRectIntersection(out var point, Vector3.Zero, new Vector3(x, y, 0), corners, 0), Is.EqualTo(isCrossed));
        if (isCrossed)
            Assert.That(Vector3.Distance(point, new Vector3(crossX, crossY, 0)), Is.LessThan(0.001f));
    }

    /// <summary>
    /// Points lie on the ground: the second number is z and the height is 0.
    /// </summary>
    private static PathMaker MakePath(params (float x, float z)[] points)
    {
        var path = new SceneObject("Path").Add(new PathMaker());
        foreach (var (x, z) in points)
            path.AddPoint(new Vector3(x, 0, z));
        return path;
    }

    private void AssertPlace(Vector3 expected, string reason) =>
        Assert.That(Vector3.Distance(place, expected), Is.LessThan(0.001f), reason);
}
