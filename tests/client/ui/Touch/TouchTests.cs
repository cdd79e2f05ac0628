/*
 * Presses, drags and releases on a map surface and compares the touches that its controller sends
 * out. OpenMap builds the surface and, over its corner, a pin that passes its touches on to the
 * same controller. The handler gathers them in _heard, which the tests read in order.
 */
using System.Numerics;
using TarvexLib;
using Vessel.Ui;

namespace Game.Tests.ui.Touch;

using Touch = TarvexLib.Touch;

public sealed class TouchTests : CanvasTests
{
    private readonly List<Touch> _heard = [];
    private TouchBroadcaster _pin = null!;

    /// <summary>
    /// Evaluated anew at each use, so it follows _heard as it grows or is cleared.
    /// </summary>
    private IEnumerable<TouchType> types => _heard.Select(touch => touch.type);

    [SetUp]
    public void OpenMap()
    {
        var surface = Add(0, 0, 1000, 1000, new Image());
        var map = surface.Add(new TouchController { root = surface.rect });
        map.onTouchSignal.Bind(_heard.Add);
        _pin = new TouchBroadcaster { touchController = map };
        // The pin covers 0 to 100 on both axes, so a press at x 50 lands on it and one at 500 on
        // the map.
        Add(0, 0, 100, 100, new Image(), _pin);
    }

    [Test]
    public void TapIsDownAndClick()
    {
        Press(500, 600);
        Release(500, 600);

        Assert.That(types, Is.EqualTo(new[] { TouchType.PointerDown, TouchType.Click }));
        // The position in the rect has its y turned round: 600 on the screen becomes -600.
        Assert.That(_heard[0], Is.EqualTo(new Touch(TouchType.PointerDown, new Vector2(500, 600), new Vector2(500, -600))));
    }

    [TestCase(500)]
    [TestCase(50, Description = "from a pin")]
    public void DragMovesTheMapWithoutAClick(float x)
    {
        Press(x, 50);
        MoveTo(x + 100, 50);
        Release(x + 100, 50);

        // A single move yields both BeginDrag and Drag, and the release ends the drag without a
        // Click.
        Assert.That(types, Is.EqualTo(new[] { TouchType.PointerDown, TouchType.BeginDrag, TouchType.Drag, TouchType.EndDrag }));
        Assert.That(_heard[^1].rectPos, Is.EqualTo(new Vector2(x + 100, -50)));
    }

    [Test]
    public void DragThatWasCutOffLeavesTheNextTapAlone()
    {
        Press(500, 50);
        MoveTo(600, 50);
        // The release comes while the canvas is off, in the middle of a drag. What was heard until
        // then is cleared, so only the next tap counts.
        canvas.SetActive(false);
        Release(600, 50);
        canvas.SetActive(true);
        _heard.Clear();

        Press(500, 600);
        Release(500, 600);
        Assert.That(types, Is.EqualTo(new[] { TouchType.PointerDown, TouchType.Click }));
    }

    [Test]
    public void PinWithoutAMapSwallowsTouches()
    {
        _pin.touchController = null;
        Press(50, 50);
        Release(50, 50);
        Assert.That(_heard, Is.Empty);
    }
}
