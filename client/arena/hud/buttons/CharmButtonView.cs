/*
 * Paints the charm button from its presenter and runs the countdown of a working charm. Most of
 * OnChanged simply copies values, but the countdown is started and stopped only when isAnimated
 * flips, which _isRunning remembers between calls.
 */
using TarvexLib;
using Vessel.Scene;
using Vessel.Ui;

namespace Game;

public sealed class CharmButtonView : HudButtonView<CharmButtonPresenter>
{
    private const float EmptyAlpha = 0.3f;

    private bool _isRunning;

    public required Image charmImage { get; init; }

    /// <summary>Shown while no charm is worn.</summary>
    public required Image emptyImage { get; init; }
    public required SceneObject readyRoot { get; init; }
    public required Image chargeBar { get; init; }
    public required Countdown countdown { get; init; }

    public override void OnChanged()
    {
        base.OnChanged();
        emptyImage.SetSafeActive(!_presenter.hasStack);
        charmImage.SetSafeActive(_presenter.hasStack);
        if (_presenter.hasStack)
            charmImage.sprite = _sprites.Get(_presenter.charmImage);
        readyRoot.SetActive(_presenter.isReady);
        chargeBar.SetSafeActive(_presenter.hasStack);
        chargeBar.SetFillAmount(_presenter.chargeNormalizedBar);
        alphaDamper.alpha = _presenter.hasStack ? 1 : EmptyAlpha;

        // OnChanged also runs for other changes, such as a press. Beginning again each time would
        // take the seconds left as the whole: with 4 of 10 seconds left, the ring would jump from
        // 0.4 back to full.
        if (_presenter.isAnimated == _isRunning)
            return;

        _isRunning = _presenter.isAnimated;
        if (_isRunning)
            countdown.Begin(_presenter.duration);
        else
            countdown.Stop();
    }

    protected override void OnDetached()
    {
        // Forgotten on detaching, so that attaching while an effect runs counts as a flip and
        // begins the countdown.
        _isRunning = false;
        countdown.Stop();
        base.OnDetached();
    }
}
