/*
 * Draws the two tiles of the perks popup: a card in a category list and a slot in the row of
 * active perks. Each static Build assembles the scene objects once per tile and is handed to a
 * Template, from which the popup's lists make their items. OnAttached then fills in what is set
 * once and binds the click to the presenter, while OnChanged copies over the state that can change
 * later. Both tiles fetch their sprites through the injected app view, so neither can show an icon
 * before injection has happened.
 */
using System.Numerics;
using Ostrel;
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Scene;
using Vessel.Text;
using Vessel.Ui;

namespace Game;

public sealed class PerkCardView : TarvexView<PerkCardPresenter>
{
    /// <summary>
    /// The popup hands this to its category lists as the cell height. The lowest label hangs 150
    /// below the top and is 28 tall, so a smaller value soon leaves it no room.
    /// </summary>
    public const float Height = 196;

    private const float OffAlpha = 0.4f;

    public static readonly Template template = new("Perk card", Build);

    private QzInject.Lazy<TarvexAppView> _lazyView;

    public required TarvexButton button { get; init; }
    public required CanvasGroup face { get; init; }
    public required Image icon { get; init; }
    public required TextLabel nameLabel { get; init; }
    public required TextLabel levelLabel { get; init; }
    public required SceneObject lockIcon { get; init; }
    public required SceneObject selectedFrame { get; init; }
    public required SceneObject equippedMark { get; init; }
    public required SceneObject canUpgradeMark { get; init; }

    public override void OnChanged()
    {
        // The level text is emptied for an inactive card, while its name and icon stay readable in
        // faded form.
        levelLabel.text = _presenter.isInactive ? "" : _presenter.levelLabel;
        nameLabel.color = ColorProvider.Get(_presenter.isEquipped ? Colors.Default.GreenLight : Colors.Default.White);
        face.alpha = _presenter.isInactive ? OffAlpha : 1;
        lockIcon.SetActive(_presenter.isInactive);
        selectedFrame.SetActive(_presenter.isSelected);
        equippedMark.SetActive(_presenter.isEquipped);
        canUpgradeMark.SetActive(_presenter.canUpgrade);
    }

    protected override void OnAttached()
    {
        base.OnAttached();
        // Name and icon are set only here, not in OnChanged, so a presenter that changed them
        // after attaching would still show the old ones.
        nameLabel.text = _presenter.nameLabel;
        icon.sprite = _lazyView.instance!.sprites.Get(_presenter.iconName);
        Bind(button.onClick, _presenter.OnClicked);
    }

    private static SceneObject Build()
    {
        var green = ColorProvider.Get(Colors.Default.GreenLight);
        var card = PanelParts.Fill(ColorProvider.Get(Colors.Default.Unselected), Round.Card);
        // The fill is both the touch area and the content root of the button; the root object
        // returned below holds the button but has no graphic of its own.
        card.isTouchable = true;
        var view = new PerkCardView
        {
            button = new TarvexButton { contentRoot = card.sceneObject, hasScale = true }, face = new CanvasGroup(),
            icon = PanelParts.Picture(Const.Sprites.UiPerks, KitColors.White), nameLabel = PanelParts.Text(Ink.SmallStrong, TextAlign.Center),
            levelLabel = PanelParts.Text(Ink.Small, TextAlign.Center), lockIcon = PanelParts.Sign(Sign.Lock, KitColors.White).sceneObject,
            selectedFrame = PanelParts.Outline(green, Round.Card).sceneObject, equippedMark = PanelParts.Sign(Sign.Check, green).sceneObject,
            canUpgradeMark = PanelParts.Sign(Sign.Upgrade, ColorProvider.Get(Colors.Default.Orange)).sceneObject,
        };
        var (top, margin) = (new Vector2(0.5f, 1), new Vector2(-Spacing.M));
        // Only what hangs under this object is faded by the canvas group. The lock, the marks and
        // the selection frame are added to the card instead, so they keep their full strength on
        // an inactive card.
        var face = new SceneObject("Face")
        {
            parts = { view.face },
            children =
            {
                view.icon.sceneObject.Hanging(top, new Vector2(88), new Vector2(0, -Spacing.M)),
                view.nameLabel.sceneObject.Hanging(top, new Vector2(236, 32), new Vector2(0, -116)),
                view.levelLabel.sceneObject.Hanging(top, new Vector2(236, 28), new Vector2(0, -150)),
            },
        };
        card.sceneObject.children.Add(face.Everywhere());
        // The lock and the equipped mark share the top left corner. The margin points left and
        // down, which suits the right corner; here X is turned positive to lead inwards, and Y
        // stays negative.
        card.sceneObject.children.Add(view.lockIcon.Hanging(new Vector2(0, 1), new Vector2(30), margin with { X = Spacing.M }));
        card.sceneObject.children.Add(view.equippedMark.Hanging(new Vector2(0, 1), new Vector2(34), margin with { X = Spacing.M }));
        card.sceneObject.children.Add(view.canUpgradeMark.Hanging(Vector2.One, new Vector2(36), margin));
        card.sceneObject.children.Add(view.selectedFrame.Everywhere());
        return new SceneObject { parts = { view, view.button }, children = { card.sceneObject.Everywhere() } };
    }
}

public sealed class PerkSlotView : TarvexView<PerkSlotPresenter>
{
    public static readonly Template template = new("Perk slot", Build);

    private QzInject.Lazy<TarvexAppView> _lazyView;

    public required TarvexButton button { get; init; }
    public required Image icon { get; init; }
    public required SceneObject lockIcon { get; init; }
    public required SceneObject selectedFrame { get; init; }

    public override void OnChanged()
    {
        lockIcon.SetActive(_presenter.isLocked);
        selectedFrame.SetActive(_presenter.isSelected);
        // An id of 0 means an empty slot. Its icon is hidden and the sprite lookup skipped, so an
        // empty slot's icon name is never looked up; the old sprite stays set but unseen until a
        // perk arrives.
        icon.SetSafeActive(_presenter.id != 0);
        if (_presenter.id != 0)
            icon.sprite = _lazyView.instance!.sprites.Get(_presenter.iconName);
    }

    protected override void OnAttached()
    {
        base.OnAttached();
        Bind(button.onClick, _presenter.OnClicked);
    }

    private static SceneObject Build()
    {
        var back = PanelParts.Fill(KitColors.Black.Fade(0.5f), Round.Slot);
        back.isTouchable = true;
        var view = new PerkSlotView
        {
            button = new TarvexButton { contentRoot = back.sceneObject, hasScale = true }, icon = PanelParts.Picture(Const.Sprites.UiPerks, KitColors.White),
            lockIcon = PanelParts.Sign(Sign.Lock, ColorProvider.Get(Colors.Default.Grey)).sceneObject,
            selectedFrame = PanelParts.Outline(ColorProvider.Get(Colors.Default.GreenLight), Round.Slot).sceneObject,
        };
        back.sceneObject.children.Add(PanelParts.Outline(ColorProvider.Get(Colors.Default.Ashe), Round.Slot).sceneObject.Everywhere());
        // The inset keeps the icon clear of the outline, which covers the whole slot.
        back.sceneObject.children.Add(view.icon.sceneObject.Everywhere(Spacing.S));
        back.sceneObject.children.Add(view.lockIcon.Hanging(new Vector2(0.5f), new Vector2(34)));
        back.sceneObject.children.Add(view.selectedFrame.Everywhere());
        return new SceneObject { parts = { view, view.button }, children = { back.sceneObject.Everywhere() } };
    }
}
