namespace Ostrel;

public sealed partial class NavGrid
{
    private static readonly Fixed Diagonal = (Fixed)0.71;

    // Beyond every field. Clients may send any destination, and from farther ones the squares below would wrap around.
    private static readonly FixedPoint Farthest = new(10_000, 10_000);

    /// <param name="isOk">Nothing was met.</param>
    /// <param name="len">The distance to what was met, or the whole length.</param>
    /// <param name="pos">A hair's breadth in front of what was met, or the destination.</param>
    /// <param name="nrm">Points away from what was met; zero if there is nothing, and deep within an obstacle.</param>
    public readonly record struct FixedRaycastResult(bool isOk, Fixed len, FixedPoint pos, FixedPoint nrm);

    /// <summary>
    /// Walks in half cells, so that cells have their middles on even lines and their edges on odd ones. Each time the ray leaves a quad,
    /// the cell that it is in tells whether it has crossed that cell's corner of the quad.
    /// </summary>
    public FixedRaycastResult Raycast(FixedPoint src, FixedPoint dst, NavGridLayer layer)
    {
        var scale = 2 * _rStep;
        var begin = FixedPoint.one + src.Clamp(_min, _max) * scale;
        var delta = FixedPoint.one + dst.Clamp(FixedPoint.zero - Farthest, Farthest) * scale - begin;
        if (delta == FixedPoint.zero)
            return new FixedRaycastResult(true, 0, dst, FixedPoint.zero);

        // t is the distance along the ray. Like the ray's length, it has two digits more than other numbers.
        var length = Fixed.Sqrt(Fixed.FromRaw((delta.x.raw * delta.x.raw + delta.y.raw * delta.y.raw) * 100));
        var end = length + Fixed.FromRaw(100 * scale);

        var x = new RayAxis(begin.x, delta.x, length);
        var y = new RayAxis(begin.y, delta.y, length);
        var quad = new QzIntPoint(x.line >> 1, y.line >> 1);
        while (true)
        {
            // Through a corner, both advance.
            var (crossesX, crossesY) = (x.t <= y.t, y.t <= x.t);
            var t = Fixed.Min(x.t, y.t);
            if (crossesX)
                x.Advance();
            if (crossesY)
                y.Advance();

            var next = new QzIntPoint(x.line >> 1, y.line >> 1);
            if (next == quad)
                continue;

            if (IsGridBlocked(new QzIntPoint((x.line + 1) >> 1, (y.line + 1) >> 1), layer))
            {
                var (normal, border) = GetSurface(GetQuadMask(quad, layer), delta);
                var approach = FixedPoint.Dot(normal, delta);
                if (approach != Fixed.Zero)
                {
                    // How far behind the surface the ray begins; below 0 in front of it.
                    var depth = border + FixedPoint.Dot(normal, quad * 2 - begin);
                    t = length * depth / approach;
                    if (t < Fixed.Zero)
                    {
                        // The ray leads deeper into the obstacle that it begins in. It has met the surface where that is nearest.
                        begin += normal * depth / normal.sqrMagnitude;
                        t = Fixed.Zero;
                    }
                }

                if (t >= end)
                    break;

                var nrm = normal * (normal.x != Fixed.Zero && normal.y != Fixed.Zero ? Diagonal : Fixed.One);
                var pos = (begin + delta * t / length - FixedPoint.one) / scale + nrm * Fixed.Epsilon;
                return new FixedRaycastResult(false, t / (100 * scale), pos, nrm);
            }

            if (t >= end)
                break;

            quad = next;
        }

        return new FixedRaycastResult(true, length / (100 * scale), dst, FixedPoint.zero);
    }

    /// <summary>
    /// The surface of what a quad's mask blocks: its direction, and how far in that direction it lies from the quad's corner. Where two
    /// corners are blocked, the ray meets the one that it goes towards.
    /// </summary>
    private static (FixedPoint normal, int border) GetSurface(int mask, FixedPoint delta) => mask switch
    {
        1 => (new(1, 1), 1),
        2 => (new(-1, 1), -1),
        3 => (new(0, 1), 1),
        4 => (new(1, -1), -1),
        5 => (new(1, 0), 1),
        6 => GetSurface(delta.y > delta.x ? 4 : 2, delta),
        7 => (new(1, 1), 3),
        8 => (new(-1, -1), -3),
        9 => GetSurface(delta.x + delta.y > 0 ? 8 : 1, delta),
        10 => (new(-1, 0), -1),
        11 => (new(-1, 1), 1),
        12 => (new(0, -1), -1),
        13 => (new(1, -1), 1),
        14 => (new(-1, -1), -1),
        _ => (FixedPoint.zero, 0),
    };

    /// <summary>Steps from line to line of one axis. With t it says where the ray crosses the next one.</summary>
    private struct RayAxis
    {
        private readonly int _step;
        private readonly Fixed _between;

        public RayAxis(Fixed begin, Fixed delta, Fixed length)
        {
            line = Fixed.Floor(begin);
            _step = Fixed.Sign(delta);
            if (_step == 0)
            {
                t = _between = Fixed.MaxValue;
                return;
            }

            var rest = _step > 0 ? Fixed.One - Fixed.Frac(begin) : Fixed.Frac(begin);
            t = Fixed.FromRaw(Math.Abs(rest.raw * length.raw / delta.raw));
            _between = Fixed.Abs(length / delta);
        }

        public int line { get; private set; }
        public Fixed t { get; private set; }

        public void Advance()
        {
            line += _step;
            t += _between;
        }
    }
}
