/*
 * Holds, taps and leaves a tooltip area, and reads from a recording tooltip what was shown. The
 * presenter signals that it is time for a tooltip, the handler bound in Attach answers with the
 * item, and the call ends up in TestTooltip.
 */
using System.Numerics;
using TarvexLib;
using Vessel.Ui;

namespace Game.Tests.ui.Tooltip;

public sealed class TooltipAreaTests : CanvasTests
{
    private const uint Item = 7;

    private readonly TestTooltip _tip = new();
    private TooltipAreaView _view = null!;

    [SetUp]
    public void Attach()
    {
        var area = Add(0, 0, 100, 100, new Image());
        _view = area.Add(new TooltipAreaView { root = area.transform });
        var presenter = new TooltipAreaPresenter(_tip, queue);
        // The area does not know its item: whoever listens to the signal has to supply it, here
        // the test.
        presenter.showTooltipSignal.Bind(() => presenter.ShowForStack(Item));
        _view.Attach(presenter);
    }

    [Test]
    public void ItemIsExplainedWhileItIsHeld()
    {
        Press(50, 50);
        // One move on the spot after the press is too short a hold; the second one brings the
        // tooltip.
        MoveTo(50, 50);
        Assert.That(_tip.isVisible, Is.False);

        MoveTo(50, 50);
        Assert.That(_tip.last, Is.EqualTo((Item, _view.transform.position)));
        // Cleared so that a second showing would be noticed: it would write item 7 again.
        _tip.last = default;
        MoveTo(50, 50);
        Assert.That(_tip.last, Is.EqualTo((0u, Vector3.Zero)), "only once");

        Release(50, 50);
        Assert.That(_tip.isVisible, Is.False);
    }

    [Test]
    public void ShortTapExplainsNothing()
    {
        Press(50, 50);
        Release(50, 50);
        // Five moves are more than the two that suffice while holding, so a hold that went on
        // after the release would show.
        for (var i = 0; i < 5; i++)
            MoveTo(50, 50);

        Assert.That(_tip.last.item, Is.Zero);
    }

    [Test]
    public void LeavingScreenTakesItsTooltipAlong()
    {
        _tip.ShowForStack(Item, default, 0);
        _view.Detach();
        Assert.That(_tip.isVisible, Is.False);
    }

    private sealed class TestTooltip : ITooltip
    {
        public (uint item, Vector3 place) last;

        public bool isVisible { get; private set; }

        public void ShowForStack(uint itemId, Vector3 position, float cellSize) => (isVisible, last) = (true, (itemId, position));
        /// <summary>
        /// Leaves last as it was, so a tooltip that was shown and hidden again can still be found
        /// there.
        /// </summary>
        public void Hide() => isVisible = false;
    }
}
