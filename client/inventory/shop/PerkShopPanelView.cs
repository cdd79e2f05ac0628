/*
 * Shows the perk shop: a seller, a grid of perk slots, a line of text and a button with a price.
 * The panel view binds each PerkShopSlotView to the slot presenter with the same index, and from
 * then on each slot redraws itself from its own state. The panel's own OnChanged is left with the
 * label.
 */
using System.Numerics;
using Ostrel;
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Maths;
using Vessel.Scene;
using Vessel.Text;
using Vessel.Ui;

namespace Game;

public sealed class PerkShopPanelView : TarvexView<PerkShopPanelPresenter>, INotifyAreaView
{
    private const int Columns = 5;

    public static readonly Template template = new("Perk shop panel", Build);

    public required SellerHead head { get; init; }
    public required PerkShopSlotView[] slots { get; init; }
    public required TextLabel skillsLabel { get; init; }
    public required TarvexPriceButton upgradeBtn { get; init; }

    public static SceneObject Build()
    {
        var rest = new Rect(0, 0, PlayerPopupView.StationWidth, 760);
        var view = new PerkShopPanelView
        {
            head = SellerHead.Build(rest.CutTop(SellerHead.Height, Spacing.M)),
            slots = [.. Enumerable.Range(0, PerksPopupPresenter.MostSlots).Select(_ => PerkShopSlotView.Build())],
            skillsLabel = PanelParts.Text(Ink.Body, TextAlign.Center), upgradeBtn = ButtonParts.PriceButton(),
        };
        var panel = new SceneObject { parts = { view }, children = { view.head } }.Everywhere();
        // Room for two rows of slots and the gap between them. With five columns that makes ten
        // cells, so a larger MostSlots would run into the label below.
        var cells = rest.CutTop(2 * Spacing.Slot + Spacing.S, Spacing.L);
        foreach (var (i, slot) in view.slots.Index())
            panel.children.Add(slot.sceneObject.At(cells.Slot(i, Columns)));
        panel.children.Add(view.skillsLabel.sceneObject.At(rest.CutTop(40)));
        panel.children.Add(view.upgradeBtn.sceneObject.Around(new Vector2(0.5f, 0), new Vector2(0, 42), new Vector2(PlayerPopupView.StationWidth, 84)));
        return panel;
    }

    public Vector3 GetNotifyPos(Enum? notifyType = null) => upgradeBtn.transform.position;

    public override void OnChanged() => skillsLabel.text = _presenter.skillsLabel;

    protected override void OnAttached()
    {
        base.OnAttached();
        head.Show(_presenter.seller);
        // Both sides are built from PerksPopupPresenter.MostSlots, so Zip leaves none out.
        foreach (var (slot, presenter) in slots.Zip(_presenter.slotPresenters))
            Bind(slot, presenter);
        Bind(upgradeBtn, _presenter.upgradeBtn);
    }
}

public sealed class PerkShopSlotView : TarvexView<PerkShopSlotPresenter>
{
    private const float BlockedAlpha = 0.5f;

    /// <summary>
    /// Gives access to the app's sprites; OnChanged reads it only for an active slot.
    /// </summary>
    private QzInject.Lazy<TarvexAppView> _lazyView;

    public required CanvasGroup canvasGroup { get; init; }
    public required Image perkIcon { get; init; }
    public required SceneObject upgradableState { get; init; }
    public required SceneObject blockedState { get; init; }

    /// <summary>
    /// Returns the view rather than its scene object, so that the panel can keep it for binding and
    /// reach the object through sceneObject.
    /// </summary>
    public static PerkShopSlotView Build()
    {
        var yellow = ColorProvider.Get(Colors.Default.Yellow);
        var view = new PerkShopSlotView
        {
            canvasGroup = new CanvasGroup(), perkIcon = PanelParts.Picture(Const.Sprites.UiPerks, KitColors.White),
            upgradableState = new SceneObject("Next")
            {
                children = { PanelParts.Outline(yellow, Round.Slot).sceneObject.Everywhere(), PanelParts.Sign(Sign.Plus, yellow).sceneObject.Everywhere(30) },
            },
            blockedState = PanelParts.Sign(Sign.Lock, ColorProvider.Get(Colors.Default.Grey)).sceneObject,
        };
        // The variable is not needed: listing the view among the parts ties it to this object. The
        // icon, the plus and the lock all lie in the same place, and OnChanged picks which one
        // shows.
        _ = new SceneObject("Perk slot")
        {
            parts = { view, view.canvasGroup },
            children =
            {
                PanelParts.Fill(KitColors.Black.Fade(0.5f), Round.Slot).sceneObject.Everywhere(),
                PanelParts.Outline(ColorProvider.Get(Colors.Default.Ashe), Round.Slot).sceneObject.Everywhere(),
                view.perkIcon.sceneObject.Everywhere(Spacing.S), view.upgradableState.Everywhere(), view.blockedState.Everywhere(31),
            },
        };
        return view;
    }

    public override void OnChanged()
    {
        // The alpha belongs to the group and fades the whole slot, frame and lock included. It
        // must go back to 1 in the other states, or a slot that gets unlocked would stay dim.
        canvasGroup.alpha = _presenter.state == PerkShopSlotState.Blocked ? BlockedAlpha : 1;
        blockedState.SetActive(_presenter.state == PerkShopSlotState.Blocked);
        upgradableState.SetActive(_presenter.state == PerkShopSlotState.Upgradable);
        perkIcon.sceneObject.SetActive(_presenter.state == PerkShopSlotState.Active);
        // The icon name is read only here, so a slot without an active perk needs no valid one.
        // The sprite set earlier stays on the image while it is hidden.
        if (_presenter.state == PerkShopSlotState.Active)
            perkIcon.sprite = _lazyView.instance!.sprites.Get(_presenter.iconName);
    }
}
