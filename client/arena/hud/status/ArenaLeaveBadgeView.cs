/*
 * Copies the countdown's texts and bar from the presenter, which announces a change on each run
 * while the player is at the border, and once more to hide the badge.
 */
using TarvexLib;
using Vessel.Ui;

namespace Game;

public sealed class ArenaLeaveBadgeView : TarvexView<ArenaLeaveBadgePresenter>
{
    public required TextLabel label { get; init; }
    public required TextLabel timer { get; init; }
    public required Image bar { get; init; }

    public override void OnChanged()
    {
        sceneObject.SetActive(_presenter.isVisible);
        (label.text, timer.text) = (_presenter.descLabel, _presenter.timerLabel);
        bar.SetFillAmount(_presenter.barNormalizedAmount);
    }
}
