/*
 * Draws the target's health, name and effects from its presenter. The whole panel hangs on root:
 * while the presenter is not visible, only root is switched off and the rest is left as it was.
 */
using Ostrel;
using TarvexLib;
using Vessel.Scene;
using Vessel.Ui;

namespace Game;

public sealed class ArenaEnemyHealthPanelView : TarvexView<ArenaEnemyHealthPanelPresenter>
{
    private QzInject.Lazy<TarvexAppView> _lazyView;

    public required SceneObject root { get; init; }
    public required Image barMask { get; init; }
    public required TextLabel hpLabel { get; init; }
    public required TextLabel nameLabel { get; init; }
    public required SceneObject slowDownBonus { get; init; }
    public required SceneObject stunBonus { get; init; }
    public required SceneObject sharmBonus { get; init; }
    public required Image sharmBonusIcon { get; init; }

    public override void OnChanged()
    {
        root.SetActive(_presenter.isVisible);
        // Values that change while the panel is hidden are not lost: SetVisible marks the
        // presenter dirty when it is shown again, and everything below is then copied afresh.
        if (!_presenter.isVisible)
            return;

        barMask.SetFillAmount(_presenter.barValue);
        hpLabel.text = _presenter.hpLabel;
        (nameLabel.text, nameLabel.color) = (_presenter.nameLabel, _presenter.nameColor);
        slowDownBonus.SetActive(_presenter.isSlowDownBonusVisible);
        stunBonus.SetActive(_presenter.isStunBonusVisible);
        sharmBonus.SetActive(_presenter.sharmEffectSpriteId != "");
        // Without a charm there is no sprite to look up; the old one stays in the hidden frame.
        if (_presenter.sharmEffectSpriteId != "")
            sharmBonusIcon.sprite = _lazyView.instance!.sprites.Get(_presenter.sharmEffectSpriteId);
    }
}
