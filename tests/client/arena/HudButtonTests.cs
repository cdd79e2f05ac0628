/*
 * Drives the interaction button and the movement stick of the HUD through their pointer methods,
 * without a running game. Button cases are written as strings of events, and each tick reads the
 * status and then flushes it, so that the letters seen can be compared with the expected ones. The
 * stick is checked by the intent and the knob position that a drag produces, and by its return to
 * rest.
 */
using System.Numerics;
using Ostrel;

namespace Game.Tests.arena;

public sealed class HudButtonTests : ui.ToolkitTests
{
    private readonly Fingers _fingers = new();

    /// <param name="events">v and ^ for the finger, | for a tick, ! for a popup that opens.</param>
    /// <param name="seen">What the ticks see: Push, Hold or None.</param>
    [TestCase("v^||", "PN", TestName = "EachPressIsSeenOnce: a tap between two ticks")]
    [TestCase("v^v|^||", "PHN", TestName = "EachPressIsSeenOnce: two taps between two ticks")]
    [TestCase("v|||^||", "PHHHN", TestName = "EachPressIsSeenOnce: held")]
    [TestCase("v|!||", "PHN", TestName = "EachPressIsSeenOnce: a popup takes the finger")]
    public void EachPressIsSeenOnce(string events, string seen)
    {
        // The button gets the same finger source that the test holds, which lets '!' take the
        // finger away without a call to OnPointerUp.
        var button = new InteractButtonPresenter(new TestArena().world, queue, _fingers);
        new InteractButtonView { root = new(), alphaDamper = HudParts.Damper() }.Attach(button);
        var ticks = "";
        foreach (var what in events)
        {
            if (what == 'v')
                button.OnPointerDown();
            else if (what == '^')
                button.OnPointerUp();
            else if (what == '!')
                _fingers.signal.Emit();
            else
            {
                // The first letter of the status name is kept. For "v^||" the tap is over before
                // the first tick, which still reads Push, and the second reads None: "PN".
                ticks += button.GetStatus().ToString()[0];
                // Reading has to come before the flush, which ends the tick for the button. The
                // next letter depends on it, as a held finger turns from Push to Hold.
                new ArenaFlushHudStatusSystem(button).Execute();
            }
        }

        Assert.That(ticks, Is.EqualTo(seen));
    }

    /// <summary>
    /// The finger goes down at (500, 300). Moving by (60, 80) is 100 long, beyond the rim of 64,
    /// and gives the unit vector (0.6, 0.8). Moving by 20 gives 20 / 64 = 0.3125.
    /// </summary>
    [TestCase(560, 380, 0.6f, 0.8f)]
    [TestCase(520, 300, 0.3125f, 0)]
    [TestCase(500, 300, 0, 0)]
    public void TheStickFollowsTheFingerUpToItsRim(float x, float y, float intentX, float intentY)
    {
        var dpad = new DpadPresenter(queue, _fingers);
        dpad.OnPointerDown(new Vector2(500, 300));
        dpad.OnDrag(new Vector2(x, y));
        Assert.That(dpad.intent, Is.EqualTo(new Vector2(intentX, intentY)));
        Assert.That(dpad.dpadInnerPosition, Is.EqualTo(new Vector2(intentX, intentY) * 64));

        dpad.OnPointerUp();
        // A drag that arrives after the release must not move the stick again.
        dpad.OnDrag(new Vector2(x, y));
        Assert.That((dpad.intent, dpad.dpadOuterPosition), Is.EqualTo((Vector2.Zero, new Vector2(200))));
    }

    /// <summary>
    /// Lets a test raise the touch signal by hand. Binding to it emits nothing, so a button is not
    /// interrupted just by being attached.
    /// </summary>
    private sealed class Fingers : IMultitouch
    {
        public QzSignalEmitter signal { get; } = new(emitOnBind: false);
        public IQzSignal changed => signal;
    }
}
