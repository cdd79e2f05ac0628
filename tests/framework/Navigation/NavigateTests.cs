/*
 * Draws maps as text, lets NavGrid.Navigate go from S to G and compares the cells it passes with a
 * string of marks. WayLeads gives each character a point in the middle of its cell and fills an
 * obstacle for each #. An expected way of S12 thus means from S over 1 to 2, without reaching G.
 */
namespace Ostrel.Tests.Navigation;

public sealed class NavigateTests
{
    private const string Room = """
        S.....#####.
        .1...2#...#.
        ......#.G.#.
        ......#...#.
        ......#####.
        ............
        """;

    [TestCase("#S.........G", "SG", TestName = "straight on")]
    [TestCase("""
        ............
        .########...
        .1.....S#...
        2########...
        ............
        ..3......G..
        """, "S123G", TestName = "out of a dead end and round it")]
    [TestCase("""
        S#
        #G
        """, "SG", TestName = "between two corners")]
    [TestCase(Room, "S12", TestName = "near a goal in a closed room")]
    [TestCase(Room, "", 0u, TestName = "nowhere without steps")]
    public void WayLeads(string map, string way, uint steps = 200)
    {
        var rows = map.Split('\n');
        var grid = new NavGrid((uint)rows[0].Length, (uint)rows.Length, rStep: 1, gap: 0);
        var marks = new Dictionary<char, FixedPoint>();
        foreach (var (y, row) in rows.Index())
        {
            foreach (var (x, mark) in row.Index())
            {
                // A repeated mark overwrites the earlier one, so a way can only name marks that
                // occur once. The obstacle reads its own # before the next one replaces it.
                marks[mark] = new FixedPoint(x, y) + FixedPoint.one / 2;
                if (mark == '#')
                    grid.FillObstacle(new(marks[mark], 0, FixedPoint.one / 2, FixedArea.Shape.Square, NavGridMask.Base));
            }
        }

        // The point put in beforehand must be gone afterwards, even with 0 steps, where the
        // expected way is empty.
        List<FixedPoint> path = [FixedPoint.zero];
        grid.Navigate(marks['S'], marks['G'], NavGridLayer.Walk, path, steps);

        // Between the ends, the way passes a little beside the middles of the cells.
        Assert.That(path.Select(grid.ToGridPoint), Is.EqualTo(way.Select(mark => grid.ToGridPoint(marks[mark]))));
        // Comparing cells would accept any point in G's cell; this asks for the exact goal.
        Assert.That(path.Contains(marks['G']), Is.EqualTo(way.Contains('G')));
    }
}
