namespace Ostrel;

/// <remarks>
/// Exact tests look at a quad: the square between the middles of four cells. A blocked cell claims its corner of the quad up to a line at
/// 45 degrees through the middles of the sides. So corners of obstacles are cut, and between two cells that touch at a corner it is free.
/// A quad's mask has bit 0 for the cell at its position, 1 for the next in x, 2 for the next in y, 3 for the one across.
/// </remarks>
public sealed partial class NavGrid
{
    private const int SpiralLegs = 17;

    public FixedPoint FindClosestUnblocked(FixedPoint pt, NavGridLayer layer)
    {
        pt = pt.Clamp(_min, _max);
        var inCells = pt * _rStep + FixedPoint.one / 2;
        var quad = new QzIntPoint(Fixed.Floor(inCells.x), Fixed.Floor(inCells.y));
        var mask = GetQuadMask(quad, layer);
        if (!IsBlocked(mask, inCells - quad))
            return pt;

        return (FindClosestUnblockedGrid(quad, mask, layer) - FixedPoint.one / 2) / _rStep;
    }

    private int GetQuadMask(QzIntPoint quad, NavGridLayer layer)
    {
        var lower = quad.y * _u + quad.x;
        var upper = lower + _u;
        return Bit(lower) | Bit(lower + 1) << 1 | Bit(upper) << 2 | Bit(upper + 1) << 3;

        int Bit(int index) => (_cells[index] & (int)layer) != 0 ? 1 : 0;
    }

    private static bool IsBlocked(int mask, FixedPoint place)
    {
        var (h, s) = (place.x.raw, place.y.raw);
        return mask switch
        {
            0 => false,
            1 => h + s <= 50,
            2 => h - s >= 50,
            3 => s <= 50,
            4 => s - h >= 50,
            5 => h <= 50,
            6 => Math.Abs(h - s) >= 50,
            7 => h + s <= 150,
            8 => h + s >= 150,
            9 => Math.Abs(h + s - 100) >= 50,
            10 => h >= 50,
            11 => s - h <= 50,
            12 => s >= 50,
            13 => h - s <= 50,
            14 => h + s >= 50,
            _ => true,
        };
    }

    private FixedPoint FindClosestUnblockedGrid(QzIntPoint quad, int mask, NavGridLayer layer)
    {
        var half = Fixed.Half;
        return mask switch
        {
            3 => quad + new FixedPoint(half, 1),
            5 => quad + new FixedPoint(1, half),
            10 => quad + new FixedPoint(0, half),
            12 => quad + new FixedPoint(half, 0),
            7 => quad + QzIntPoint.one,
            11 => quad + QzIntPoint.posY,
            13 => quad + QzIntPoint.posX,
            14 => quad,
            15 => FindSpiralUnblockedPos(quad, layer),
            _ => quad + new FixedPoint(half, half),
        };
    }

    /// <summary>Goes round the quad in wider and wider turns. Answers with the quad's own cell if nothing near is free.</summary>
    private QzIntPoint FindSpiralUnblockedPos(QzIntPoint quad, NavGridLayer layer)
    {
        var cell = quad + QzIntPoint.one;
        var sign = -1;
        for (var leg = 2; leg <= SpiralLegs; leg++, sign = -sign)
        {
            for (var i = 0; i < 2 * leg; i++)
            {
                cell += (i < leg ? QzIntPoint.posX : QzIntPoint.posY) * sign;
                if (!IsGridBlocked(cell, layer))
                    return cell;
            }
        }

        return quad;
    }
}
