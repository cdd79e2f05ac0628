/*
 * Checks Curve and Gradient at their keys, between them and, for the curve, outside.
 */
using System.Numerics;
using Vessel.Maths;

namespace Vessel.Tests.Maths;

public sealed class CurveTests
{
    /// <summary>
    /// Between 0 and 1 the curve is 3t² - 2t³: at 0.25 that is 0.1875 - 0.03125 = 0.15625. Outside,
    /// the value of the nearest end holds.
    /// </summary>
    [TestCase(-1f, 0f)]
    [TestCase(0.25f, 0.15625f)]
    [TestCase(0.5f, 0.5f)]
    [TestCase(2f, 1f)]
    public void EaseInOutIsFlatAtItsEndsAndStillOutside(float time, float value) =>
        Assert.That(Curve.EaseInOut.At(time), Is.EqualTo(value).Within(1e-5));

    [TestCase(0f, 1f)]
    [TestCase(0.1669145f, 0.9261854f)]
    [TestCase(0.5511072f, 0.2189305f)]
    [TestCase(1f, 0f)]
    public void CurvePassesThroughItsKeys(float time, float value)
    {
        var hearing = new Curve(
            new CurveKey(0, 1), new CurveKey(0.1669145f, 0.9261854f), new CurveKey(0.5511072f, 0.2189305f),
            new CurveKey(0.7786723f, 0.03918298f), new CurveKey(1, 0));
        Assert.That(hearing.At(time), Is.EqualTo(value).Within(1e-5));
    }

    [Test]
    public void GradientMixesNeighboursOnly()
    {
        var gradient = new Gradient((0, Rgba.Hex(0x000000)), (0.5f, Rgba.Hex(0xFFFFFF)), (1, Rgba.Hex(0xFF0000)));
        Assert.That(gradient.At(0.25f).X, Is.EqualTo(0.5f).Within(1e-5));
        // Halfway from white to red, green and blue are at one half. The black stop must have no
        // part in it.
        Assert.That(gradient.At(0.75f), Is.EqualTo(new Vector4(1, 0.5f, 0.5f, 1)));
        Assert.That(new Gradient().At(0.3f), Is.EqualTo(Vector4.One), "without stops it changes nothing");
    }
}
