/*
 * Draws one tab beside the bag and passes clicks on it to its presenter. Build makes the picture
 * once: a back over the whole tab and an icon inset by 14. OnChanged then copies the presenter's
 * state onto it; whether there is a panel, and which one is selected, stays the presenter's
 * business.
 */
using Ostrel;
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Input;
using Vessel.Scene;
using Vessel.Ui;

namespace Game;

public sealed class PlayerPopupTabButtonView : TarvexView<PlayerPopupTabButtonPresenter>, IPointerClick
{
    private QzInject.Lazy<TarvexAppView> _lazyView;

    public required Image back { get; init; }
    public required Image icon { get; init; }

    public static PlayerPopupTabButtonView Build()
    {
        var view = new PlayerPopupTabButtonView
        {
            back = PanelParts.Fill(KitColors.White, Round.Slot), icon = PanelParts.Picture(Const.Sprites.UiCraft, KitColors.White),
        };
        view.back.isTouchable = true;
        _ = new SceneObject("Tab") { parts = { view }, children = { view.back.sceneObject.Everywhere(), view.icon.sceneObject.Everywhere(14) } };
        return view;
    }

    public void OnPointerClick(Pointer pointer) => _presenter?.OnClicked();

    public override void OnChanged()
    {
        // A hidden tab may have no panel, so its icon and colours are left alone.
        sceneObject.SetActive(_presenter.isVisible);
        if (!_presenter.isVisible)
            return;

        icon.sprite = _lazyView.instance!.sprites.Get(_presenter.iconName);
        icon.color = _presenter.isSelected ? KitColors.Black : ColorProvider.Get(Colors.Default.GreyLight);
        back.color = ColorProvider.Get(_presenter.isSelected ? Colors.Default.GreenLight : Colors.Default.Unselected);
    }
}
