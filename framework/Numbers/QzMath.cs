/*
 * Compares, clamps and rounds plain numbers; both percentage methods turn the percentage into a
 * factor and leave the product and rounding to Scale.
 */
namespace Ostrel;

/// <summary>Floating-point helpers. The percentages are strictly single precision: client and server must agree to the bit.</summary>
public static class QzMath
{
    public static bool IsEqual(float a, float b) => MathF.Abs(a - b) < 0.0001f;
    /// <summary>
    /// If min exceeds max, max wins; nothing is thrown.
    /// </summary>
    public static int Clamp(int value, int min, int max) => Math.Min(max, Math.Max(min, value));
    public static long RoundDown(double value, double tolerance) => (long)Math.Floor(value + tolerance);

    public static int IncByPercent(long value, long percent, float tolerance) => Scale(value, percent / 100f + 1, tolerance);
    public static int DecByPercent(long value, long percent, float tolerance) => Scale(value, 1 - percent / 100f, tolerance);

    private static int Scale(long value, float factor, float tolerance)
    {
        // The long becomes a float here, so above 16,777,216 neighbouring values can merge.
        var product = factor * value;
        // The tolerance lifts products that fall just short of a whole number before the floor.
        return (int)MathF.Floor(product + tolerance);
    }
}
