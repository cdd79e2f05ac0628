using System.Runtime.CompilerServices;

namespace Ostrel;

/// <summary>
/// A decimal number with two fractional digits, computed in integers, so that client and server get the same values. Angles are in
/// degrees.
/// </summary>
public readonly struct Fixed : IEquatable<Fixed>, IComparable<Fixed>
{
    private const int Scale = 100;
    private const long Quarter = 90 * Scale;
    private const long HalfTurn = 180 * Scale;
    private const long FullTurn = 360 * Scale;

    // Thousandths of the sine, in steps of a tenth of a degree.
    private static readonly short[] SinLut = Tabulate(901, i => 1000 * Math.Sin(i * 0.1 * Math.PI / 180));

    // Hundredths of a degree, for ratios from 0 to 1.
    private static readonly short[] AtanLut = Tabulate(10001, i => 100 * Math.Atan(i / 10000.0) * 180 / Math.PI);

    public static readonly Fixed MaxValue = FromRaw(long.MaxValue);
    public static readonly Fixed MinValue = FromRaw(long.MinValue);
    public static readonly Fixed Epsilon = FromRaw(1);
    public static readonly Fixed Percent = FromRaw(1);
    public static readonly Fixed Zero = FromRaw(0);
    public static readonly Fixed One = FromRaw(100);
    public static readonly Fixed Half = FromRaw(50);

    private readonly long _v;

    private Fixed(long raw) => _v = raw;

    /// <summary>The number times 100.</summary>
    public long raw => _v;

    public static implicit operator Fixed(int value) => new((long)value * Scale);

    // The small amount keeps 0.29, which is a little less in binary, from becoming 0.28.
    public static explicit operator Fixed(double value) => new((long)Math.Floor(value * Scale + 0.0001f));
    public static explicit operator double(Fixed value) => value._v / 100.0;
    public static explicit operator float(Fixed value) => (float)value._v / 100f;

    public static Fixed operator +(Fixed a, Fixed b) => new(a._v + b._v);
    public static Fixed operator -(Fixed a, Fixed b) => new(a._v - b._v);
    public static Fixed operator -(Fixed a) => new(-a._v);
    public static Fixed operator *(Fixed a, int b) => new(a._v * b);
    public static Fixed operator *(int a, Fixed b) => new(a * b._v);
    public static Fixed operator *(Fixed a, Fixed b) => FromMul(a._v * b._v);
    public static Fixed operator /(Fixed a, Fixed b) => new(b._v == 0 ? 0 : Round(1000 * a._v / b._v));
    public static Fixed operator /(Fixed a, int b) => new(b == 0 ? 0 : Round(10 * a._v / b));
    public static bool operator ==(Fixed a, Fixed b) => a._v == b._v;
    public static bool operator !=(Fixed a, Fixed b) => a._v != b._v;
    public static bool operator <(Fixed a, Fixed b) => a._v < b._v;
    public static bool operator >(Fixed a, Fixed b) => a._v > b._v;
    public static bool operator <=(Fixed a, Fixed b) => a._v <= b._v;
    public static bool operator >=(Fixed a, Fixed b) => a._v >= b._v;

    public static Fixed FromRaw(long raw) => new(raw);
    public static Fixed FromPercent(long percent) => new(percent);

    /// <summary>Scales a sum of raw products back: so a sum is rounded once, not each of its products.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static Fixed FromMul(long products) => new(Round(10 * products / Scale));

    /// <summary>The value times ten to the power.</summary>
    public static Fixed From(long value, sbyte power)
    {
        var shift = unchecked((sbyte)(power + 2));
        for (; shift > 0; shift--)
            value *= 10;
        for (; shift < -1; shift++)
            value /= 10;

        return new Fixed(shift == 0 ? value : Round(value));
    }

    public static Fixed Abs(Fixed value) => new(Math.Abs(value._v));
    public static int Sign(Fixed value) => Math.Sign(value._v);
    public static Fixed Max(Fixed a, Fixed b) => a._v > b._v ? a : b;
    public static Fixed Min(Fixed a, Fixed b) => a._v < b._v ? a : b;
    public static Fixed Clamp(Fixed value, Fixed min, Fixed max) => value < min ? min : value > max ? max : value;
    public static int Floor(Fixed value) => (int)((value._v >= 0 ? value._v : value._v - (Scale - 1)) / Scale);
    public static int Ceiling(Fixed value) => (int)((value._v >= 0 ? value._v + (Scale - 1) : value._v) / Scale);
    public static Fixed Frac(Fixed value) => value - Floor(value);
    public static Fixed IncByPercent(Fixed value, int percent) => value * FromRaw(Scale + percent);

    public static Fixed Sqrt(Fixed value)
    {
        if (value._v <= 0)
            return Zero;

        var square = value._v * Scale;
        var root = (long)Math.Sqrt(square);
        // One step is enough. A loop would run for minutes where the square wraps around, as it can for coordinates from outside.
        if (root * root + root < square)
            root++;

        return new Fixed(root);
    }

    /// <summary>Brings an angle into the range from -180 to 180 degrees.</summary>
    public static Fixed NormalizeAngle(Fixed angle)
    {
        var rest = Math.Abs(angle._v) % FullTurn;
        if (rest > HalfTurn)
            rest -= FullTurn;

        return new Fixed(angle._v >= 0 ? rest : -rest);
    }

    public static Fixed Sin(Fixed angle) => new(angle._v > 0 ? SinOfTurn(angle._v % FullTurn) : -SinOfTurn(-angle._v % FullTurn));
    public static Fixed Cos(Fixed angle) => Sin(new Fixed(angle._v + Quarter));

    /// <summary>The angle of (x, y), above -180 and up to 180 degrees.</summary>
    public static Fixed Atan2(Fixed y, Fixed x) => new((x._v, y._v) switch
    {
        (0, 0) => 0,
        (0, > 0) => Quarter,
        (0, _) => -Quarter,
        (> 0, >= 0) => AtanOf(y._v, x._v),
        (> 0, _) => -AtanOf(-y._v, x._v),
        (_, >= 0) => HalfTurn - AtanOf(y._v, -x._v),
        _ => AtanOf(-y._v, -x._v) - HalfTurn,
    });

    /// <summary>The low half of the raw value: the form in which numbers travel.</summary>
    public int ToRaw() => unchecked((int)_v);

    public bool Equals(Fixed other) => _v == other._v;
    public int CompareTo(Fixed other) => _v.CompareTo(other._v);
    public override bool Equals(object? obj) => obj is Fixed other && Equals(other);
    public override int GetHashCode() => _v.GetHashCode();

    public override string ToString()
    {
        var digits = _v < 0 ? 0 - (ulong)_v : (ulong)_v;
        return $"{(_v < 0 ? "-" : "")}{digits / Scale}.{digits % Scale:00}";
    }

    /// <summary>Drops the last digit, rounding half away from zero.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static long Round(long value) => (value > 0 ? value + 5 : value - 5) / 10;

    private static long SinOfTurn(long angle) => (angle / Quarter) switch
    {
        0 => SinOfQuarter(angle),
        1 => SinOfQuarter(HalfTurn - angle),
        2 => -SinOfQuarter(angle - HalfTurn),
        _ => -SinOfQuarter(FullTurn - angle),
    };

    private static long SinOfQuarter(long angle) => SinLut[angle / 10] / 10;

    private static long AtanOf(long u, long v) => u <= v ? AtanLut[10000 * u / v] : Quarter - AtanLut[10000 * v / u];

    private static short[] Tabulate(int length, Func<int, double> value)
    {
        var table = new short[length];
        for (var i = 0; i < length; i++)
            table[i] = (short)Math.Floor(value(i) + 0.3);

        return table;
    }
}
