namespace Ostrel;

/// <summary>A turned rectangle or ellipse: its middle and its half extents.</summary>
public readonly record struct FixedArea(FixedPlacement plc, FixedPoint size, FixedArea.Shape shape)
{
    public enum Shape
    {
        Square = 0,
        Circle = 1,
    }
}

/// <summary>Tells on which side of a line a point lies, and how far off.</summary>
public readonly struct FixedHalfPlane(FixedPoint normal, FixedPoint point)
{
    public readonly FixedPoint normal = normal;
    public readonly Fixed c = -FixedPoint.Dot(normal, point);

    public Fixed Distance(FixedPoint point) => FixedPoint.Dot(normal, point) + c;
}

/// <summary>An area made ready for testing many points.</summary>
public readonly struct FixedAreaAid
{
    public readonly FixedArea area;
    public readonly FixedHalfPlane xPlane;
    public readonly FixedHalfPlane yPlane;

    public FixedAreaAid(FixedArea area)
    {
        this.area = area;
        var axis = FixedPoint.Rotation(area.plc.rot);
        (xPlane, yPlane) = (new FixedHalfPlane(axis, area.plc.pos), new FixedHalfPlane(axis.ccwRotated, area.plc.pos));
    }

    public bool Contains(FixedPoint point)
    {
        var distance = new FixedPoint(Fixed.Abs(xPlane.Distance(point)), Fixed.Abs(yPlane.Distance(point)));
        switch (area.shape)
        {
            case FixedArea.Shape.Square:
                return distance.x <= area.size.x && distance.y <= area.size.y;
            case FixedArea.Shape.Circle:
                var (u, v) = (distance.x / area.size.x, distance.y / area.size.y);
                return u * u + v * v <= Fixed.One;
            default:
                throw new ArgumentOutOfRangeException(nameof(area.shape));
        }
    }
}
