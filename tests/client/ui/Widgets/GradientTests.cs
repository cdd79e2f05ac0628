using System.Numerics;
using TarvexLib;
using Vessel.Maths;
using Vessel.Ui;

namespace Game.Tests.ui.Widgets;

public sealed class GradientTests
{
    private static readonly Rgba Red = Rgba.Hex(0xFF0000);

    [TestCase(QzGradient.RepaintType.Overlay, 0xFFFFFFu, 0x000000u)]
    [TestCase(QzGradient.RepaintType.Additive, 0xFFFFFFu, 0xFF0000u)]
    [TestCase(QzGradient.RepaintType.Multiply, 0xFF0000u, 0x000000u)]
    public void RedGraphicIsPaintedFromWhiteToBlack(QzGradient.RepaintType type, uint top, uint bottom)
    {
        var corners = MakeQuad(height: 10);
        new QzGradient { repaintType = type, axis = QzGradient.AxisType.Vertical }.Change(corners);
        Assert.That(corners.Select(corner => corner.color), Is.EqualTo(new[] { Rgba.Hex(top), Rgba.Hex(top), Rgba.Hex(bottom), Rgba.Hex(bottom) }));
    }

    [Test]
    public void GraphicWithoutHeightTakesTheFirstColour()
    {
        var corners = MakeQuad(height: 0);
        new QzGradient { axis = QzGradient.AxisType.Vertical }.Change(corners);
        Assert.That(corners.Select(corner => corner.color), Has.All.EqualTo(Rgba.White));
    }

    private static UiVertex[] MakeQuad(float height) =>
        [.. new Vector2[] { new(0, 0), new(10, 0), new(10, height), new(0, height) }.Select(place => new UiVertex { position = place, color = Red })];
}
