/*
 * Marks obstacles as bits in the cells of the grid. Lasting ones go into _statCells; dynamic ones
 * are drawn over these in _cells, which is the same array until the first dynamic obstacle is
 * added. SetFrom turns an obstacle into a box of cells and a shape, and Contains then tests the
 * cells of that box. _fillAid and _obstacleRedrawCache are shared working space, so these calls
 * must not overlap.
 */
namespace Ostrel;

public sealed partial class NavGrid
{
    /// <summary>Draws an obstacle that stays for good.</summary>
    public void FillObstacle(NavGridObstacle obstacle)
    {
        _fillAid.SetFrom(obstacle, this);
        var (min, max) = _fillAid.aabb;
        for (var y = min.y; y <= max.y; y++)
        {
            for (var x = min.x; x <= max.x; x++)
            {
                // Bits are only added, so obstacles that overlap here keep their marks.
                if (_fillAid.Contains(x, y))
                    _statCells[y * _u + x] |= _fillAid.bits;
            }
        }

        // A separate _cells does not have the new bits yet; the redraw brings them in together
        // with the dynamic obstacles there.
        if (_cells != _statCells)
            RedrawDynamicArea(_fillAid.aabb);
    }

    /// <summary>Answers with the id by which the obstacle is moved and removed: the lowest free one.</summary>
    public int AddDynamicObstacle(NavGridObstacle obstacle)
    {
        // From here on the two arrays differ, so that dynamic marks can be wiped without losing
        // the lasting ones.
        if (_cells == _statCells)
            _cells = (byte[])_statCells.Clone();

        var id = _dynObstacles.FindIndex(static aid => !aid.isUsed);
        if (id < 0)
        {
            id = _dynObstacles.Count;
            _dynObstacles.Add(new ObstacleAid());
        }

        UpdateDynamicObstacle(id, obstacle);
        return id;
    }

    public void UpdateDynamicObstacle(int id, NavGridObstacle obstacle)
    {
        var aid = _dynObstacles[id];
        // Read before SetFrom, which overwrites both. A new or removed entry has no marks to wipe,
        // so its old area is skipped.
        var (wasUsed, oldArea) = (aid.isUsed, aid.aabb);
        aid.SetFrom(obstacle, this);
        // The aid already has its new shape here, so the old area keeps only marks that still
        // hold.
        if (wasUsed)
            RedrawDynamicArea(oldArea);
        RedrawDynamicArea(aid.aabb);
    }

    public void RemoveDynamicObstacle(int id)
    {
        var aid = _dynObstacles[id];
        if (!aid.isUsed)
            return;

        // Must come before the redraw, which draws the obstacles still in use.
        aid.isUsed = false;
        RedrawDynamicArea(aid.aabb);
    }

    public void RemoveAllDynamicObstacles()
    {
        for (var id = 0; id < _dynObstacles.Count; id++)
            RemoveDynamicObstacle(id);
    }

    private void RedrawDynamicArea(QzIntRect area)
    {
        // Picks the obstacles that touch the area once, so that the loop over cells tests only
        // these.
        foreach (var aid in _dynObstacles)
        {
            if (aid.isUsed && aid.aabb.Intersects(area))
                _obstacleRedrawCache.Add(aid);
        }

        for (var y = area.min.y; y <= area.max.y; y++)
        {
            for (var x = area.min.x; x <= area.max.x; x++)
            {
                // Each cell is built anew from its lasting bits, so removing one obstacle leaves
                // the marks of others that overlap it.
                var bits = _statCells[y * _u + x];
                foreach (var aid in _obstacleRedrawCache)
                {
                    if (aid.Contains(x, y))
                        bits |= aid.bits;
                }

                _cells[y * _u + x] = bits;
            }
        }

        _obstacleRedrawCache.Clear();
    }

    /// <summary>An obstacle made ready for testing cells. Dynamic ones stay in the list when they are gone, and are used again.</summary>
    private sealed class ObstacleAid
    {
        private static readonly FixedPoint _center = FixedPoint.one / 2;

        private FixedArea.Shape _shape;
        private FixedHalfPlane _xPlane;
        private FixedHalfPlane _yPlane;
        private FixedPoint _radius;

        public bool isUsed { get; set; }
        public byte bits { get; private set; }

        /// <summary>The cells that may be covered; never the border.</summary>
        public QzIntRect aabb { get; private set; }

        public void SetFrom(NavGridObstacle obstacle, NavGrid grid)
        {
            var (plc, size, shape) = obstacle.area;
            var axis = FixedPoint.Rotation(plc.rot);
            // Adding one cell leaves room for the border: position 0 lies at the corner of cell 1.
            var center = FixedPoint.one + plc.pos * grid._rStep;

            isUsed = true;
            bits = (byte)obstacle.mask;
            _shape = shape;
            _xPlane = new FixedHalfPlane(axis, center);
            _yPlane = new FixedHalfPlane(axis.ccwRotated, center);
            // Half the extent, widened by the gap on each side and then scaled to cells: size (1,
            // 2), gap 0.5 and _rStep 2 give (3, 5).
            _radius = (size + new FixedPoint(grid._gap, grid._gap)) * grid._rStep;

            // Two neighbouring corners suffice, as the others are their opposites. A radius of (3,
            // 1) turned by 45 degrees has corners about (1.4, 2.8) and (2.8, 1.4) in size, so the
            // box reaches 2.8 each way.
            var (corner, mirrored) = (_radius.Rotate(plc.rot), _radius.yMirrored.Rotate(plc.rot));
            var extents = new FixedPoint(
                Fixed.Max(Fixed.Abs(corner.x), Fixed.Abs(mirrored.x)),
                Fixed.Max(Fixed.Abs(corner.y), Fixed.Abs(mirrored.y)));
            var (min, max) = (center - extents, center + extents);
            aabb = new QzIntRect(
                Math.Max(1, Fixed.Floor(min.x)),
                Math.Max(1, Fixed.Floor(min.y)),
                Math.Min(grid._w, Fixed.Ceiling(max.x)),
                Math.Min(grid._h, Fixed.Ceiling(max.y)));
        }

        public bool Contains(int x, int y)
        {
            // A cell counts as covered when its middle is.
            var p = new QzIntPoint(x, y) + _center;
            // Both planes pass through the obstacle's centre and turn with it, so these are
            // offsets along its own axes.
            var (dx, dy) = (Fixed.Abs(_xPlane.Distance(p)), Fixed.Abs(_yPlane.Distance(p)));
            // Edges count as inside. Dividing by the radius makes the circle an ellipse if the
            // sides differ: with radius (4, 2), offset (2, 1) gives 0.25 + 0.25 and is inside,
            // while (3, 2) gives more than 1 and lies only in the square.
            return _shape switch
            {
                FixedArea.Shape.Square => dx <= _radius.x && dy <= _radius.y,
                FixedArea.Shape.Circle => new FixedPoint(dx / _radius.x, dy / _radius.y).sqrMagnitude <= Fixed.One,
                _ => throw new ArgumentOutOfRangeException(nameof(_shape)),
            };
        }
    }
}
