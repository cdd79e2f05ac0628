/*
 * Checks rays, steps and searches for free places on a navigation grid, with obstacles that stay
 * and ones that come and go. Make builds a field of 10 x 10 with the named walls, and Point and
 * Wall turn short texts into coordinates, so cases fit into attributes. Coordinates are
 * fixed-point numbers in hundredths, which allows exact comparison. Two further tests use random
 * input from a fixed seed, so a failure can be repeated.
 */
namespace Ostrel.Tests.Navigation;

public sealed class NavGridTests
{
    private const string Free = "";
    private const string Column = "column";
    private const string Cell = "cell";
    private const string Corner = "column and beam";

    /// <summary>
    /// The column begins at x = 5.00. A stopped ray reports the length up to the surface but a
    /// position a hundredth before it: 1.00 and 4.99. Askew, it has gone half of the way, 1.12. The
    /// corner of a single cell is cut, so the diagonal ray passes (5, 5) and ends after 1.50 at a
    /// slanted surface. A ray that reaches its goal is ok and has no normal.
    /// </summary>
    [TestCase(Column, "4 4.1", "6 4.1", false, 1.00, "4.99 4.1", "-1 0", TestName = "into a wall")]
    [TestCase(Column, "4 4.1", "4.9 4.1", true, 0.90, "4.9 4.1", "0 0", TestName = "up to a wall")]
    [TestCase(Column, "4 4.1", "6 5.1", false, 1.12, "4.99 4.6", "-1 0", TestName = "askew into a wall")]
    [TestCase(Column, "4 4", "4 4", true, 0, "4 4", "0 0", TestName = "nowhere")]
    [TestCase(Cell, "4 4", "6 6", false, 1.50, "5.05 5.05", "-0.71 -0.71", TestName = "into the cut corner of a cell")]
    [TestCase(Free, "1 1", "-5 1", false, 1.00, "0.01 1", "1 0", TestName = "out of the field")]
    [TestCase(Free, "-3 1", "2 1", true, 1.99, "2 1", "0 0", TestName = "from outside, which begins at the edge")]
    public void RayEndsAtTheFirstSurface(string walls, string src, string dst, bool isOk, double len, string pos, string nrm)
    {
        var hit = Make(walls).Raycast(Point(src), Point(dst), NavGridLayer.Walk);

        Assert.That(hit, Is.EqualTo(new NavGrid.FixedRaycastResult(isOk, (Fixed)len, Point(pos), Point(nrm))));
    }

    /// <summary>
    /// Along the wall only the blocked part of the step is lost: x stops at 4.99 while y gets its
    /// whole 1. A walker inside the wall is put before it and still makes its way along y.
    /// </summary>
    [TestCase(Column, "4 4.1", "2 1", "4.99 5.1", TestName = "slides along a wall")]
    [TestCase(Free, "4 4.1", "0.5 0.2", "4.5 4.3", TestName = "takes the whole step in the open")]
    [TestCase(Corner, "5.05 4.1", "0.01 0.5", "4.99 4.6", TestName = "comes out of a wall that grew over the walker")]
    public void StepOnFoot(string walls, string src, string step, string end) =>
        Assert.That(Make(walls).MoveAlong(Point(src), Point(step)), Is.EqualTo(Point(end)));

    [Test]
    public void WalkerNeverEntersAnObstacleNorLeaps()
    {
        var random = new Random(7);
        var grid = new NavGrid(20, 20, 4, (Fixed)0.2);
        for (var i = 0; i < 40; i++)
        {
            var place = new FixedPlacement(Hundredths(0, 2000), Hundredths(0, 2000), Hundredths(0, 36000));
            var size = new FixedPoint(Hundredths(20, 150), Hundredths(20, 150));
            grid.FillObstacle(new NavGridObstacle(place, size, (FixedArea.Shape)random.Next(2), NavGridMask.Base));
        }

        // An obstacle may cover the middle, so the walk begins at the nearest free place.
        var pos = grid.FindClosestUnblocked(new(10, 10), NavGridLayer.Walk);
        for (var i = 0; i < 20_000; i++)
        {
            var step = FixedPoint.Rotation(Hundredths(0, 36000)) * Hundredths(1, 100);
            var next = grid.MoveAlong(pos, step);
            var outside = grid.FindClosestUnblocked(next, NavGridLayer.Walk);

            // A step may come out longer than asked by up to four hundredths, which leaves room
            // for rounding but not for a jump past an obstacle.
            Assert.That((next - pos).magnitude.raw, Is.LessThanOrEqualTo(step.magnitude.raw + 4), $"from {pos} by {step}");
            // A free place is its own closest free place, so a distance of at most a hundredth
            // shows that the walker stands in the open.
            Assert.That((outside - next).magnitude.raw, Is.LessThanOrEqualTo(1), $"from {pos} by {step}");
            pos = next;
        }

        Fixed Hundredths(int min, int max) => Fixed.FromRaw(random.Next(min, max));
    }

    /// <summary>Destinations come from clients, too, and may be anything that the wire can carry.</summary>
    [Test]
    public void NoRayLeavesTheFieldHoweverFarItIsSent()
    {
        var random = new Random(7);
        var grid = Make(Free);
        for (var i = 0; i < 2000; i++)
        {
            // x is always negative, so the goal lies outside the field and no ray may reach it; y
            // may be anything. Sums and products of such numbers must not carry the end out of the
            // field.
            var dst = new FixedPoint(Fixed.FromRaw(random.Next(int.MinValue, -1)), Fixed.FromRaw(random.Next(int.MinValue, int.MaxValue)));
            var hit = grid.Raycast(new(5, 5), dst, NavGridLayer.Walk);

            Assert.That(hit.isOk, Is.False, $"to {dst}");
            // Clamp leaves a point inside the field as it is, so equality means inside.
            Assert.That(hit.pos, Is.EqualTo(hit.pos.Clamp(FixedPoint.zero, new(10, 10))), $"to {dst}");
        }
    }

    /// <summary>
    /// A free point comes back unchanged, one outside moves just within the edge, and a blocked one
    /// goes to the middle of a free cell. Cells are 0.25 wide: left of the column the nearest spans
    /// 4.75 to 5.00 with its middle at 4.875, shown as 4.88.
    /// </summary>
    [TestCase("1.05 1.05", "1.05 1.05", TestName = "in the open")]
    [TestCase("-3 5", "0.01 5", TestName = "from outside")]
    [TestCase("5.01 2", "4.88 2", TestName = "from the left half of a wall")]
    [TestCase("5.2 2", "5.38 2", TestName = "from the right half of a wall")]
    [TestCase("2.5 3", "2.13 2.63", TestName = "from the middle of a thick wall")]
    public void ClosestFreePlace(string from, string free) =>
        Assert.That(Make(Corner).FindClosestUnblocked(Point(from), NavGridLayer.Walk), Is.EqualTo(Point(free)));

    [Test]
    public void DynamicObstaclesOverlapWithoutWipingEachOther()
    {
        var grid = Make(Column);
        var (cell, wallCell) = (grid.ToGridPoint(Point("2 2")), grid.ToGridPoint(Point("5.12 2")));
        // Both obstacles cover the cell at (2, 2). It is blocked for whatever either of them
        // blocks, and removing one must leave the other's layers in place.
        var base1 = grid.AddDynamicObstacle(Wall("2 2", "1 1") with { mask = NavGridMask.Base });
        var dialog = grid.AddDynamicObstacle(Wall("2.5 2", "1 1") with { mask = NavGridMask.Dialog });
        Assert.That(Layers(cell), Is.EqualTo("WalkIgnoreDialog Walk Shot Look"));

        grid.RemoveDynamicObstacle(base1);
        Assert.That(Layers(cell), Is.EqualTo("Walk Shot Look"));

        // Moves it off the cell and onto the column, which makes the last check below meaningful:
        // when it goes, the wall beneath must still block everything it did.
        grid.UpdateDynamicObstacle(dialog, Wall("5 2", "1 1") with { mask = NavGridMask.Dialog });
        Assert.That(Layers(cell), Is.Empty);
        Assert.That(grid.AddDynamicObstacle(Wall("2 2", "1 1") with { mask = NavGridMask.Base }), Is.EqualTo(base1), "the free id");

        // This one stays for good, so the cell keeps its layers after the dynamic obstacles are
        // gone. It counts without any further call, even while a dynamic one covers the same cell.
        grid.FillObstacle(Wall("2 2", "0.5 0.5") with { mask = NavGridMask.Tall });
        Assert.That(Layers(cell), Is.EqualTo("WalkIgnoreDialog Walk Shot"), "at once");

        grid.RemoveAllDynamicObstacles();
        Assert.That(Layers(cell), Is.EqualTo("WalkIgnoreDialog Walk Shot"));
        Assert.That(Layers(wallCell), Is.EqualTo("WalkIgnoreDialog Walk Shot Look"));

        // Names the layers that are blocked at a cell, in the order of the enum's values; an empty
        // text means free.
        string Layers(QzIntPoint at) => string.Join(' ', Enum.GetValues<NavGridLayer>().Where(layer => grid.IsGridBlocked(at, layer)));
    }

    private static NavGrid Make(string walls)
    {
        // Sizes are half extents: the column covers x from 5.00 to 5.24 over the whole height,
        // which is one cell wide at four cells a unit. The beam runs from the left edge to the
        // column at y from 2.8 to 3.2.
        var grid = new NavGrid(10, 10, 4, 0);
        if (walls is Column or Corner)
            grid.FillObstacle(Wall("5.12 5", "0.12 5"));
        if (walls is Cell)
            grid.FillObstacle(Wall("5.12 5.12", "0.12 0.12"));
        if (walls is Corner)
            grid.FillObstacle(Wall("2.5 3", "2.5 0.2"));
        return grid;
    }

    private static NavGridObstacle Wall(string pos, string size) =>
        new(Point(pos), 0, Point(size), FixedArea.Shape.Square, NavGridMask.Wall);

    /// <summary>
    /// Reads "x y"; the cast to Fixed keeps hundredths.
    /// </summary>
    private static FixedPoint Point(string text)
    {
        var parts = text.Split(' ').Select(part => (Fixed)double.Parse(part)).ToArray();
        return new FixedPoint(parts[0], parts[1]);
    }
}
