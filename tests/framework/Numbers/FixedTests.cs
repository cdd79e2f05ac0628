/*
 * Pins the arithmetic of Fixed, whose raw value counts hundredths, and of the points, placements
 * and areas built on it. Where cases are given as raw numbers, 150 means 1.50, so a rounding shows
 * in the last digit. Angles are degrees, and their raw values are hundredths of a degree.
 */
namespace Ostrel.Tests.Numbers;

public sealed class FixedTests
{
    /// <summary>
    /// 0.15 * 0.10 is 0.015, or 1.5 hundredths, and becomes 2; with a negative factor it becomes
    /// -2.
    /// </summary>
    [TestCase(5, 5, 0)]
    [TestCase(15, 10, 2)]
    [TestCase(-15, 10, -2)]
    [TestCase(200, 300, 600)]
    public void ProductsRoundHalfAwayFromZero(long a, long b, long product) =>
        Assert.That((Fixed.FromRaw(a) * Fixed.FromRaw(b)).raw, Is.EqualTo(product));

    [TestCase(100, 300, 33)]
    [TestCase(200, 300, 67)]
    [TestCase(-200, 300, -67)]
    [TestCase(1, 200, 1)]
    [TestCase(100, 0, 0)]
    public void QuotientsRoundHalfAwayFromZeroAndNeverFail(long a, long b, long quotient)
    {
        Assert.That((Fixed.FromRaw(a) / Fixed.FromRaw(b)).raw, Is.EqualTo(quotient));
        // The int divisor must agree with the Fixed one: raw 300 is 3 here, and a divisor of 0
        // gives 0 both ways.
        Assert.That((Fixed.FromRaw(a) / (int)(b / 100)).raw, Is.EqualTo(quotient));
    }

    /// <summary>
    /// In binary, 0.29 * 100 falls just short of 29, so cutting off the rest would give 28. 1.005
    /// is stored slightly below its written value and therefore ends at 100.
    /// </summary>
    [TestCase(0.29, 29)]
    [TestCase(-0.5, -50)]
    [TestCase(1.005, 100)]
    public void DoublesKeepTheirWrittenDigits(double value, long raw) => Assert.That(((Fixed)value).raw, Is.EqualTo(raw));

    /// <summary>
    /// 12345 with power -4 is 123.45 hundredths and gives 123. Dropping one digit at a time would
    /// round to 1235 and then to 124.
    /// </summary>
    [TestCase(15, -1, 150)]
    [TestCase(125, -3, 13)]
    [TestCase(-125, -3, -13)]
    [TestCase(7, 0, 700)]
    [TestCase(3, 1, 3000)]
    [TestCase(12345, -4, 123)]
    public void MantissaAndPowerRoundOnce(long value, int power, long raw) => Assert.That(Fixed.From(value, (sbyte)power).raw, Is.EqualTo(raw));

    /// <summary>
    /// The raw root is the root of the raw value times 100: for 2 that is the root of 200, about
    /// 14. The last case is the largest raw value whose hundredfold still fits in a long. Negative
    /// values give 0.
    /// </summary>
    [TestCase(200, 141)]
    [TestCase(2, 14)]
    [TestCase(-100, 0)]
    [TestCase(0, 0)]
    [TestCase(92233720368547758, 3037000500)]
    public void RootsAreNearest(long value, long root) => Assert.That(Fixed.Sqrt(Fixed.FromRaw(value)).raw, Is.EqualTo(root));

    [TestCase(-1, -1, 0)]
    [TestCase(-99, -1, 0)]
    [TestCase(1, 0, 1)]
    [TestCase(300, 3, 3)]
    public void FloorAndCeilingGoToWholeUnits(long value, int floor, int ceiling) =>
        Assert.That((Fixed.Floor(Fixed.FromRaw(value)), Fixed.Ceiling(Fixed.FromRaw(value))), Is.EqualTo((floor, ceiling)));

    /// <summary>
    /// The sine of 45 degrees is 70 and the cosine of 30 degrees 86, where rounding the true values
    /// would give 71 and 87. Computing them instead would change results.
    /// </summary>
    [TestCase(9000, 100, 0)]
    [TestCase(3000, 50, 86)]
    [TestCase(4500, 70, 70)]
    [TestCase(-9000, -100, 0)]
    [TestCase(18000, 0, -100)]
    [TestCase(5, 0, 100)]
    [TestCase(8860, 100, 2)]
    [TestCase(36000 + 9000, 100, 0)]
    public void SinesComeFromTheTable(long angle, long sin, long cos) =>
        Assert.That((Fixed.Sin(Fixed.FromRaw(angle)).raw, Fixed.Cos(Fixed.FromRaw(angle)).raw), Is.EqualTo((sin, cos)));

    [TestCase(1, 1, 4500)]
    [TestCase(1, -1, 13500)]
    [TestCase(-1, -1, -13500)]
    [TestCase(0, -1, 18000)]
    [TestCase(0, 0, 0)]
    [TestCase(-1, 0, -9000)]
    [TestCase(2, 10000, 1)]
    [TestCase(10, 10000, 6)]
    [TestCase(3472, 10000, 1915)]
    [TestCase(10000, 8071, 9000 - 3890)]
    public void AnglesOfPoints(int y, int x, long angle) => Assert.That(Fixed.Atan2(y, x).raw, Is.EqualTo(angle));

    /// <summary>
    /// Both 180 and -180 stay as they are; only angles beyond them are moved by a full turn, so 270
    /// becomes -90.
    /// </summary>
    [TestCase(36000, 0)]
    [TestCase(18000, 18000)]
    [TestCase(-18000, -18000)]
    [TestCase(27000, -9000)]
    [TestCase(-27000, 9000)]
    public void AnglesAreBroughtIntoHalfTurns(long angle, long normal) =>
        Assert.That(Fixed.NormalizeAngle(Fixed.FromRaw(angle)).raw, Is.EqualTo(normal));

    [TestCase(12345, "123.45")]
    [TestCase(-5, "-0.05")]
    [TestCase(0, "0.00")]
    public void TextHasTwoDecimals(long raw, string text) => Assert.That(Fixed.FromRaw(raw).ToString(), Is.EqualTo(text));

    [Test]
    public void LengthsAndDirections()
    {
        Assert.That(new FixedPoint(3, 4).magnitude, Is.EqualTo((Fixed)5));
        // Raw 1 times raw 1 rounds to 0, so a length taken from rounded squares would lose a point
        // this small.
        Assert.That(FixedPoint.epsilon.magnitude, Is.EqualTo(Fixed.Epsilon));
        Assert.That(FixedPoint.zero.normalized, Is.EqualTo(FixedPoint.zero));
        Assert.That(FixedPlacement.zero.forward, Is.EqualTo(new FixedPoint(0, 1)));
        // Angle 0 looks along +y and angles grow counterclockwise, so 90 looks along -x. Atan2
        // differs: it measures from +x.
        Assert.That(new FixedPlacement(0, 0, 90).forward, Is.EqualTo(new FixedPoint(-1, 0)));
        Assert.That(new FixedPoint(0, 1).forwardAngle, Is.EqualTo(Fixed.Zero));
        // The child's step of 1 along x is turned by 90 degrees into a step along y, from 5 to 6,
        // and the angles add up.
        Assert.That(new FixedPlacement(10, 5, 90).Transform(new FixedPlacement(1, 0, 0)), Is.EqualTo(new FixedPlacement(10, 6, 90)));
    }

    /// <summary>
    /// The size reaches from the centre to the border. For the circle, 71, 71 lies 100.4 hundredths
    /// away, which at this precision is still the border; 72, 72 is 101.8 away and outside.
    /// </summary>
    [TestCase(FixedArea.Shape.Square, 100, 100, true)]
    [TestCase(FixedArea.Shape.Square, 101, 0, false)]
    [TestCase(FixedArea.Shape.Circle, 71, 71, true)]
    [TestCase(FixedArea.Shape.Circle, 72, 72, false)]
    public void AreasHoldTheirBorder(FixedArea.Shape shape, long x, long y, bool isInside)
    {
        var area = new FixedAreaAid(new FixedArea(FixedPlacement.zero, FixedPoint.one, shape));
        Assert.That(area.Contains(new FixedPoint(Fixed.FromRaw(x), Fixed.FromRaw(y))), Is.EqualTo(isInside));
    }
}
