using Ostrel;
using TarvexLib;
using Vessel.Scene;
using Vessel.Ui;

namespace Game;

public sealed class ArenaBuffPanelView : TarvexView<ArenaBuffPanelPresenter>
{
    private QzInject.Lazy<TarvexAppView> _lazyView;

    public required SceneObject foodBonus { get; init; }
    public required SceneObject resurrectBonus { get; init; }
    public required SceneObject slowDownBonus { get; init; }
    public required SceneObject stunBonus { get; init; }
    public required SceneObject monolithBonus { get; init; }
    public required SceneObject sharmBonus { get; init; }
    public required Image sharmBonusIcon { get; init; }

    public override void OnChanged()
    {
        foodBonus.SetActive(_presenter.isFoodBonusVisible);
        resurrectBonus.SetActive(_presenter.isResurrectBonusVisible);
        slowDownBonus.SetActive(_presenter.isSlowDownBonusVisible);
        stunBonus.SetActive(_presenter.isStunBonusVisible);
        monolithBonus.SetActive(_presenter.isMonolithBonusVisible);
        sharmBonus.SetActive(_presenter.sharmEffectSpriteId != "");
        if (_presenter.sharmEffectSpriteId != "")
            sharmBonusIcon.sprite = _lazyView.instance!.sprites.Get(_presenter.sharmEffectSpriteId);
    }
}
