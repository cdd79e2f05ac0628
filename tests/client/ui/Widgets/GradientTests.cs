/*
 * Runs a vertical gradient with its default colours over a red quad and compares the colours of
 * the corners. MakeQuad lists the two corners at y 0 first, and the expected colours follow that
 * order.
 */
using System.Numerics;
using TarvexLib;
using Vessel.Maths;
using Vessel.Ui;

namespace Game.Tests.ui.Widgets;

public sealed class GradientTests
{
    private static readonly Rgba Red = Rgba.Hex(0xFF0000);

    /// <summary>
    /// The gradient goes from white to black. Overlay replaces the red; Additive gives white, as
    /// the sum is capped, and then red plus black, which is red; Multiply gives red times white,
    /// which is red, and then black.
    /// </summary>
    [TestCase(QzGradient.RepaintType.Overlay, 0xFFFFFFu, 0x000000u)]
    [TestCase(QzGradient.RepaintType.Additive, 0xFFFFFFu, 0xFF0000u)]
    [TestCase(QzGradient.RepaintType.Multiply, 0xFF0000u, 0x000000u)]
    public void RedGraphicIsPaintedFromWhiteToBlack(QzGradient.RepaintType type, uint top, uint bottom)
    {
        var corners = MakeQuad(height: 10);
        new QzGradient { repaintType = type, axis = QzGradient.AxisType.Vertical }.Change(corners);
        var expected = new[] { top, top, bottom, bottom }.Select(color => Rgba.Hex(color));
        Assert.That(corners.Select(corner => corner.color), Is.EqualTo(expected));
    }

    [Test]
    public void GraphicWithoutHeightTakesTheFirstColour()
    {
        // With no height there is no span to divide by, and the corners must still get a definite
        // colour.
        var corners = MakeQuad(height: 0);
        new QzGradient { axis = QzGradient.AxisType.Vertical }.Change(corners);
        Assert.That(corners.Select(corner => corner.color), Has.All.EqualTo(Rgba.White));
    }

    private static UiVertex[] MakeQuad(float height)
    {
        Vector2[] places = [new(0, 0), new(10, 0), new(10, height), new(0, height)];
        return Array.ConvertAll(places, place => new UiVertex { position = place, color = Red });
    }
}
