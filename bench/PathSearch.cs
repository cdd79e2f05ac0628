/*
 * Times two searches over the same walled grid and prints how many times faster the grid's own
 * Navigate is than a plain A* search. Run builds the walls from a fixed seed, so each start of the
 * program meets the same ones, and then measures both searches for two destinations. AStar keeps
 * its queue and arrays from call to call; Find resets them first, so one instance serves one
 * search at a time.
 */
using Ostrel;

namespace Bench;

/// <summary>
/// Ways across a grid of 200 x 200 cells with walls, with the 200 steps that mobs have. Wanted: under 200 us in the median, nothing
/// allocated.
/// </summary>
internal static class PathSearch
{
    private const int Size = 200;
    private const uint Steps = 200;

    public static void Run()
    {
        // 200 / 4 gives 50 units a side, and with 4 cells to the unit that makes the 200 x 200
        // cells.
        var grid = new NavGrid(Size / 4, Size / 4, rStep: 4, gap: 0);
        var random = new Random(4);
        for (var i = 0; i < 25; i++)
        {
            var length = new FixedPoint(Fixed.FromRaw(random.Next(100, 300)), Fixed.Half);
            var place = new FixedPlacement(random.Next(3, 47), random.Next(3, 47), random.Next(4) * 45);
            grid.FillObstacle(new NavGridObstacle(place, length, FixedArea.Shape.Square, NavGridMask.Wall));
        }

        // Nothing leads into this room: the search goes on until its steps are used up.
        foreach (var (x, y, width, height) in new[] { (40, 36, 4, 1), (40, 44, 4, 1), (36, 40, 1, 4), (44, 40, 1, 4) })
            grid.FillObstacle(new NavGridObstacle(new(x, y), 0, new(width, height), FixedArea.Shape.Square, NavGridMask.Wall));

        var path = new List<FixedPoint>();
        var search = new AStar(grid, Size + 2);
        FixedPoint src = new(1, 25);
        foreach (var (name, dst) in new[] { ("across", new FixedPoint(49, 25)), ("to a closed room", new(40, 40)) })
        {
            var plain = Measure.Of(1, () => search.Find(grid.ToGridPoint(src), grid.ToGridPoint(dst)));
            // Navigate is held to 200 steps, while Find goes on until its queue is empty.
            var jumps = Measure.Of(1, () => grid.Navigate(src, dst, NavGridLayer.Walk, path, Steps));
            Console.WriteLine($"{name}, cell by cell {plain}");
            Console.WriteLine($"{name}, in jumps     {jumps}: {plain.us / jumps.us:0.0} times faster, {path.Count} turns to {path[^1]}");
        }
    }

    /// <summary>The plain search, cell by cell, on arrays.</summary>
    private sealed class AStar(NavGrid grid, int stride)
    {
        private readonly PriorityQueue<QzIntPoint, float> _open = new();
        private readonly float[] _passed = new float[stride * stride];
        private readonly bool[] _closed = new bool[stride * stride];

        public bool Find(QzIntPoint src, QzIntPoint dst)
        {
            _open.Clear();
            Array.Clear(_closed);
            Array.Fill(_passed, float.MaxValue);
            _passed[Index(src)] = 0;
            _open.Enqueue(src, 0);
            while (_open.TryDequeue(out var cell, out _))
            {
                if (cell == dst)
                    return true;
                // A cell is queued again whenever a shorter way to it turns up, and the older
                // entries stay in the queue. They come out later and are dropped here.
                if (_closed[Index(cell)])
                    continue;

                _closed[Index(cell)] = true;
                for (var i = 0; i < 9; i++)
                {
                    // i runs over the 3 x 3 block around the cell: 0 gives (-1, -1), 5 gives (1,
                    // 0). 4 gives (0, 0), which the comparison below rejects because it shortens
                    // nothing.
                    var step = new QzIntPoint(i % 3 - 1, i / 3 - 1);
                    var next = cell + step;
                    var passed = _passed[Index(cell)] + step.octileMagnitude;
                    // The wall test must stay first: it keeps the index of a blocked cell from
                    // reaching the array.
                    if (grid.IsGridBlocked(next, NavGridLayer.Walk) || passed >= _passed[Index(next)])
                        continue;

                    _passed[Index(next)] = passed;
                    _open.Enqueue(next, passed + (dst - next).octileMagnitude);
                }
            }

            return false;
        }

        private int Index(QzIntPoint cell) => cell.y * stride + cell.x;
    }
}
