namespace Ostrel;

/// <summary>
/// Which parts of a field are blocked, for walking, shots and sight. A border of blocked cells surrounds the field, so world 0 is where
/// cell 1 begins. Used by one thread.
/// </summary>
public sealed partial class NavGrid : INavGrid
{
    private const byte Blocked = 255;

    private readonly int _w;
    private readonly int _h;
    private readonly int _u;
    private readonly int _rStep;
    private readonly Fixed _gap;
    private readonly FixedPoint _min = FixedPoint.epsilon;
    private readonly FixedPoint _max;
    private readonly Jps _jps;

    private readonly byte[] _statCells;

    // The same array as _statCells until there is a dynamic obstacle.
    private byte[] _cells;

    private readonly ObstacleAid _fillAid = new();
    private readonly List<ObstacleAid> _dynObstacles = [];
    private readonly List<ObstacleAid> _obstacleRedrawCache = [];

    /// <param name="w">The width of the field in world units.</param>
    /// <param name="h">Its height.</param>
    /// <param name="rStep">Cells for each unit.</param>
    /// <param name="gap">By how much obstacles are widened.</param>
    public NavGrid(uint w, uint h, byte rStep, Fixed gap)
    {
        _rStep = rStep;
        _w = (int)w * rStep;
        _h = (int)h * rStep;
        _u = _w + 2;
        _gap = gap;
        _max = new QzIntPoint((int)w, (int)h) - FixedPoint.epsilon;
        _cells = _statCells = new byte[_u * (_h + 2)];
        _jps = new Jps(this);

        _cells.AsSpan(0, _u).Fill(Blocked);
        _cells.AsSpan(_u * (_h + 1)).Fill(Blocked);
        for (var y = 1; y <= _h; y++)
            _cells[y * _u] = _cells[y * _u + _w + 1] = Blocked;
    }

    public QzIntPoint ToGridPoint(FixedPoint p) => new(Fixed.Floor(p.x * _rStep) + 1, Fixed.Floor(p.y * _rStep) + 1);

    /// <summary>A point near the middle of the cell.</summary>
    public FixedPoint ToFixedPoint(QzIntPoint cell)
    {
        return new FixedPoint(Convert(cell.x), Convert(cell.y));

        Fixed Convert(int coordinate) => (Fixed)(double)(coordinate - 0.4f) / _rStep;
    }

    public bool IsGridBlocked(QzIntPoint cell, NavGridLayer layer) =>
        (uint)cell.x > (uint)(_w + 1) || (uint)cell.y > (uint)(_h + 1) || (_cells[cell.y * _u + cell.x] & (int)layer) != 0;

    public void Navigate(FixedPoint src, FixedPoint dst, NavGridLayer layer, List<FixedPoint> path, uint steps)
    {
        var (from, to) = (ToGridPoint(src), ToGridPoint(dst));
        var cells = _jps.Find(from, to, layer, steps);
        path.Clear();
        for (var i = cells.Count - 1; i >= 0; i--)
            path.Add(cells[i] == from ? src : cells[i] == to ? dst : ToFixedPoint(cells[i]));
    }
}
