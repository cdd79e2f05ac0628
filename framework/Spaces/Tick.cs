/*
 * Wraps a uint step number in a value whose conversions are explicit, so that ticks and plain
 * counts don't mix unnoticed. Order, equality and hash go by the raw number, so tick 0 sorts below
 * uint.MaxValue even when it follows it.
 */
namespace Ostrel;

/// <summary>The number of a simulation step. Counts wrap around; differences of two ticks do not.</summary>
public readonly struct Tick(uint value) : IEquatable<Tick>, IComparable<Tick>
{
    public static readonly Tick Zero = new(0);
    public static readonly Tick MaxValue = new(uint.MaxValue);

    private readonly uint _value = value;

    public static explicit operator Tick(uint value) => new(value);
    public static explicit operator uint(Tick tick) => tick._value;

    /// <summary>
    /// A negative count steps back: -1 becomes 4294967295, and tick 5 plus that wraps round to 4.
    /// </summary>
    public static Tick operator +(Tick tick, int count) => new(unchecked(tick._value + (uint)count));
    public static Tick operator +(Tick tick, uint count) => new(unchecked(tick._value + count));
    /// <summary>
    /// Tick 0 minus 1 gives uint.MaxValue here, while the overload for uint gives 0 for 1u.
    /// </summary>
    public static Tick operator -(Tick tick, int count) => new(unchecked(tick._value - (uint)count));

    /// <summary>Stops at tick 0 where the signed count would wrap.</summary>
    public static Tick operator -(Tick tick, uint count) => new(tick._value > count ? tick._value - count : 0);

    /// <summary>
    /// Widened before subtracting, so the result keeps its sign: tick 3 minus tick 5 is -2.
    /// </summary>
    public static long operator -(Tick a, Tick b) => (long)a._value - b._value;

    public static bool operator ==(Tick a, Tick b) => a._value == b._value;
    public static bool operator !=(Tick a, Tick b) => a._value != b._value;
    public static bool operator <(Tick a, Tick b) => a._value < b._value;
    public static bool operator >(Tick a, Tick b) => a._value > b._value;
    public static bool operator <=(Tick a, Tick b) => a._value <= b._value;
    public static bool operator >=(Tick a, Tick b) => a._value >= b._value;

    public static Tick Max(Tick a, Tick b) => a > b ? a : b;
    public static Tick Min(Tick a, Tick b) => a < b ? a : b;

    public bool Equals(Tick other) => _value == other._value;
    public int CompareTo(Tick other) => _value.CompareTo(other._value);
    public override bool Equals(object? obj) => obj is Tick other && Equals(other);
    public override int GetHashCode() => _value.GetHashCode();
    public override string ToString() => _value.ToString();
}
