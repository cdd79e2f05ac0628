/*
 * Shows a row of signs for what helps or hinders the player, one framed sign for each effect.
 * Build makes the signs and the scene object that holds them; afterwards OnChanged only switches
 * them on and off from the presenter's flags. The charm sign differs from the rest: its picture
 * depends on which charm works, so its sprite is looked up each time.
 */
using Ostrel;
using TarvexLib;
using TarvexLib.Kit;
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

    /// <param name="frame">What each sign stands in.</param>
    public static ArenaBuffPanelView Build(Func<Image, SceneObject> frame, float spacing)
    {
        // Kept in a variable because the same image is needed twice: framed as sharmBonus, which
        // is shown or hidden, and bare as sharmBonusIcon, whose sprite OnChanged replaces.
        var charm = PanelParts.Picture(Const.Sprites.UiTasks, KitColors.White);
        var view = new ArenaBuffPanelView
        {
            foodBonus = frame(PanelParts.Sign(Sign.Food, ColorProvider.Get(Colors.Default.Orange))),
            resurrectBonus = frame(PanelParts.Sign(Sign.Drop, ColorProvider.Get(Colors.Default.Pink))),
            slowDownBonus = frame(PanelParts.Sign(Sign.Snail, ColorProvider.Get(Colors.Text.Red))),
            stunBonus = frame(PanelParts.Sign(Sign.Swirl, ColorProvider.Get(Colors.Text.Red))),
            monolithBonus = frame(PanelParts.Sign(Sign.Upgrade, ColorProvider.Get(Colors.Default.Orange))),
            sharmBonus = frame(charm), sharmBonusIcon = charm,
        };
        // The object needs no variable, since the view is one of its parts and callers get the
        // view.
        _ = new SceneObject("Buffs")
        {
            parts = { view, new StackLayout { isHorizontal = true, spacing = spacing } },
            children = { view.foodBonus, view.resurrectBonus, view.monolithBonus, view.sharmBonus, view.slowDownBonus, view.stunBonus },
        };
        return view;
    }

    public override void OnChanged()
    {
        foodBonus.SetActive(_presenter.isFoodBonusVisible);
        resurrectBonus.SetActive(_presenter.isResurrectBonusVisible);
        slowDownBonus.SetActive(_presenter.isSlowDownBonusVisible);
        stunBonus.SetActive(_presenter.isStunBonusVisible);
        monolithBonus.SetActive(_presenter.isMonolithBonusVisible);
        sharmBonus.SetActive(_presenter.sharmEffectSpriteId != "");
        // An empty id names no sprite, so the lookup is skipped. The icon then keeps its last
        // picture, unseen because its frame was just hidden.
        if (_presenter.sharmEffectSpriteId != "")
            sharmBonusIcon.sprite = _lazyView.instance!.sprites.Get(_presenter.sharmEffectSpriteId);
    }
}
