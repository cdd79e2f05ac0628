/*
 * Shows or hides the reload button and runs its countdown. OnChanged compares the presenter's flag
 * with _isRunning, so the countdown begins or stops only when that flips, and other changes do not
 * restart it.
 */
using Tarvex.Core;

namespace Game;

public sealed class ReloadButtonView : HudButtonView<ReloadButtonPresenter>
{
    private bool _isRunning;

    public required Countdown countdown { get; init; }

    public override void OnChanged()
    {
        base.OnChanged();
        sceneObject.SetActive(_presenter.isVisible);
        if (_presenter.isAnimated == _isRunning)
            return;

        _isRunning = _presenter.isAnimated;
        if (_isRunning && _presenter.duration > 0)
            countdown.Begin((float)_presenter.duration / TimeExtensions.TicksPerSecond);
        else
            countdown.Stop();
    }

    protected override void OnDetached()
    {
        // Forgotten here, so that a presenter attached later in mid-reload begins a countdown of
        // its own.
        _isRunning = false;
        countdown.Stop();
        base.OnDetached();
    }
}
