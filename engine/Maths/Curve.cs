namespace Vessel.Maths;

/// <param name="inTangent">How steeply the curve arrives, in value per unit of time.</param>
/// <param name="outTangent">How steeply it leaves.</param>
public readonly record struct CurveKey(float time, float value, float inTangent = 0, float outTangent = 0);

/// <summary>A value over time, smooth between its keys and still before the first and after the last.</summary>
public sealed class Curve(params CurveKey[] keys)
{
    /// <summary>From 0 to 1 within one unit of time, with soft ends.</summary>
    public static readonly Curve EaseInOut = new(new CurveKey(0, 0), new CurveKey(1, 1));

    public static readonly Curve Linear = new(new CurveKey(0, 0, 1, 1), new CurveKey(1, 1, 1, 1));

    public IReadOnlyList<CurveKey> keys => _keys;

    private readonly CurveKey[] _keys = keys;

    public static Curve Constant(float value) => new(new CurveKey(0, value));

    public float At(float time)
    {
        if (_keys.Length == 0)
            return 0;

        var next = 0;
        while (next < _keys.Length && _keys[next].time <= time)
            next++;
        if (next == 0 || next == _keys.Length)
            return _keys[Math.Max(0, next - 1)].value;

        ref readonly var from = ref _keys[next - 1];
        ref readonly var to = ref _keys[next];
        var length = to.time - from.time;
        var t = (time - from.time) / length;
        var (square, cube) = (t * t, t * t * t);
        return (2 * cube - 3 * square + 1) * from.value + (cube - 2 * square + t) * length * from.outTangent
            + (3 * square - 2 * cube) * to.value + (cube - square) * length * to.inTangent;
    }
}
