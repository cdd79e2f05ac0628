/*
 * Does plane geometry on Fixed components, so results come out in hundredths. Dot, Rotate and the
 * lengths sum raw products before rounding, while scaling and dividing round each component by
 * itself. Positive degrees turn counterclockwise, counted from +x in angle and Rotation but from
 * +y in forwardAngle.
 */
namespace Ostrel;

/// <summary>A position or a vector in the world's plane.</summary>
public readonly struct FixedPoint(Fixed x, Fixed y) : IEquatable<FixedPoint>
{
    public static readonly FixedPoint zero = new(0, 0);
    public static readonly FixedPoint one = new(1, 1);
    public static readonly FixedPoint epsilon = new(Fixed.Epsilon, Fixed.Epsilon);

    public readonly Fixed x = x;
    public readonly Fixed y = y;

    /// <summary>
    /// Short vectors can vanish here: (0.05, 0) has a raw square of 25, which rounds to 0, though
    /// magnitude still gives 0.05.
    /// </summary>
    public Fixed sqrMagnitude => Fixed.FromMul(SqrRaw);

    // Rounded first to four digits and then to two.
    public Fixed magnitude => Fixed.Sqrt(Fixed.FromRaw(SqrRaw * 100)) / 100;
    /// <summary>
    /// The zero vector stays zero, because Fixed division by 0 gives 0. Rounding leaves the length
    /// inexact: (1, 1) becomes (0.71, 0.71).
    /// </summary>
    public FixedPoint normalized => this / magnitude;
    public FixedPoint cwRotated => new(y, -x);
    public FixedPoint ccwRotated => new(-y, x);
    public FixedPoint yMirrored => new(x, -y);
    public Fixed angle => Fixed.Atan2(y, x);

    /// <summary>The rotation of someone who looks along this vector. Rotation 0 looks along y.</summary>
    public Fixed forwardAngle => cwRotated.angle;

    /// <summary>
    /// Carries a scale of 10,000. On the way to its root, magnitude multiplies it by 10,000 again,
    /// which exceeds a long from lengths of about 303,700.
    /// </summary>
    private long SqrRaw => x.raw * x.raw + y.raw * y.raw;

    public static implicit operator FixedPoint(QzIntPoint point) => new(point.x, point.y);
    public static FixedPoint operator +(FixedPoint a, FixedPoint b) => new(a.x + b.x, a.y + b.y);
    public static FixedPoint operator -(FixedPoint a, FixedPoint b) => new(a.x - b.x, a.y - b.y);
    public static FixedPoint operator *(FixedPoint a, Fixed b) => new(a.x * b, a.y * b);
    public static FixedPoint operator *(Fixed a, FixedPoint b) => b * a;
    public static FixedPoint operator *(FixedPoint a, FixedPoint b) => new(a.x * b.x, a.y * b.y);
    public static FixedPoint operator /(FixedPoint a, Fixed b) => new(a.x / b, a.y / b);
    public static bool operator ==(FixedPoint a, FixedPoint b) => a.x == b.x && a.y == b.y;
    public static bool operator !=(FixedPoint a, FixedPoint b) => !(a == b);

    /// <summary>
    /// Rounds once for both products: (0.07, 0.07) and (0.06, 0.06) give 0.0084, so 0.01, where two
    /// rounded products of 0.0042 would give 0.
    /// </summary>
    public static Fixed Dot(FixedPoint a, FixedPoint b) => Fixed.FromMul(a.x.raw * b.x.raw + a.y.raw * b.y.raw);
    /// <summary>
    /// The sine is cut to hundredths, so 45 degrees gives (0.70, 0.70), a little shorter than 1.
    /// </summary>
    public static FixedPoint Rotation(Fixed degrees) => new(Fixed.Cos(degrees), Fixed.Sin(degrees));

    public FixedPoint Rotate(Fixed degrees)
    {
        var (cos, sin) = (Fixed.Cos(degrees).raw, Fixed.Sin(degrees).raw);
        return new FixedPoint(Fixed.FromMul(x.raw * cos - y.raw * sin), Fixed.FromMul(x.raw * sin + y.raw * cos));
    }

    public FixedPoint Clamp(FixedPoint min, FixedPoint max) => new(Fixed.Clamp(x, min.x, max.x), Fixed.Clamp(y, min.y, max.y));
    public bool Equals(FixedPoint other) => this == other;
    public override bool Equals(object? obj) => obj is FixedPoint other && this == other;
    public override int GetHashCode() => x.GetHashCode() ^ y.GetHashCode() << 2;
    public override string ToString() => $"({x}, {y})";
}

public static class FixedPointExtensions
{
    public static Fixed DistanceTo(this FixedPoint a, FixedPoint b) => (a - b).magnitude;
}
