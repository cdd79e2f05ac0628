/*
 * Copies the level and the filled share of the bar from the presenter whenever it announces a
 * change.
 */
using TarvexLib;
using Vessel.Ui;

namespace Game;

public sealed class ExperiencePanelView : TarvexView<ExperiencePanelPresenter>
{
    public required Image barInnerMask { get; init; }
    public required TextLabel lvlValueLabel { get; init; }

    public override void OnChanged()
    {
        barInnerMask.SetFillAmount(_presenter.normalizedValue);
        lvlValueLabel.text = _presenter.lvlValueLabel;
    }
}
