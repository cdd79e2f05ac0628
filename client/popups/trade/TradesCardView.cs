/*
 * Draws one trade as a card: the thing on the left, texts beside it, and a strip along the bottom
 * for the price and whatever the player can do. Build lays out the parts, OnAttached fills in what
 * stays the same for a presenter, and OnChanged copies what the presenter works out anew, such as
 * timers and states. Several parts share the bottom strip, and the presenter's rules for
 * visibility keep them from showing at the same time.
 */
using System.Numerics;
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Maths;
using Vessel.Scene;
using Vessel.Text;
using Vessel.Ui;

namespace Game;

public sealed class TradesCardView : TarvexView<TradesCardPresenter>, INotifyAreaView
{
    /// <summary>How far the badge of an offer stands out.</summary>
    public const float BadgeReach = 12;

    private const float SlotSize = 116;
    private const float ButtonHeight = 72;
    private const float PriceWidth = 132;
    private const float OffAlpha = 0.4f;

    /// <summary>
    /// The panel view uses this too, to lay the empty places where the cards will come.
    /// </summary>
    public static readonly Vector2 Size = new(418, 236);
    public static readonly Template template = new("Trade", Build);

    /// <summary>
    /// Dims only the thing, for a trade that is sold.
    /// </summary>
    public required CanvasGroup slotGroup { get; init; }
    /// <summary>
    /// Dims only the background, for a trade that is sold or expired, so the texts and buttons stay
    /// clear.
    /// </summary>
    public required CanvasGroup backGroup { get; init; }
    public required ItemSlotView slot { get; init; }
    public required TextLabel itemTitleLabel { get; init; }
    public required TextLabel nameLabel { get; init; }
    public required TextLabel noteLabel { get; init; }

    /// <summary>Where no buy button shows it.</summary>
    public required SceneObject priceRoot { get; init; }

    public required Image priceIcon { get; init; }
    public required TextLabel priceLabel { get; init; }
    public required TextLabel stateLabel { get; init; }
    public required SceneObject offerRoot { get; init; }
    public required TextLabel offerBadge { get; init; }
    public required TextLabel offerLabel { get; init; }
    public required TarvexPriceButton buyButton { get; init; }
    public required TarvexTextButton claimButton { get; init; }
    public required TarvexTextButton cancelButton { get; init; }

    /// <summary>
    /// The buy button spans the whole bottom strip, so its position also serves the player's own
    /// cards, where it is hidden and a claim or cancel button is pressed.
    /// </summary>
    public Vector3 GetNotifyPos(Enum? notifyType = null) => buyButton.transform.position;

    public override void OnChanged()
    {
        // An expired trade keeps its thing bright, since the player can still take it back; only
        // the background fades.
        slotGroup.alpha = _presenter.isSold ? OffAlpha : 1;
        backGroup.alpha = _presenter.isSold || _presenter.isExpired ? OffAlpha : 1;
        (nameLabel.text, noteLabel.text, stateLabel.text) = (_presenter.nameLabel, _presenter.noteLabel, _presenter.stateLabel);
        offerLabel.text = _presenter.offerLabel;
        // The buy button carries the price itself. Where it is hidden, on own and on sold cards,
        // this price takes over.
        priceRoot.SetActive(!_presenter.buyButton.isVisible);
    }

    protected override void OnAttached()
    {
        base.OnAttached();
        itemTitleLabel.text = _presenter.itemTitleLabel;
        (itemTitleLabel.fit, itemTitleLabel.fontSize) =
            _presenter.isBook ? (TextFit.Wrap, Ink.SmallStrong.size) : (TextFit.OneLine, Ink.Strong.size);
        offerLabel.SetSafeActive(_presenter.isOffer);
        // Written once per presenter. A trade that gets sold later shows its price after the fee
        // through the new card that the panel makes when it shows the changed list.
        priceLabel.text = _presenter.shownPrice.ToStringWithSeparatedThousandths();
        priceIcon.sprite = UiWorld.FindSprite(Const.RichSprites.GetIconName(_presenter.moneyKind));
        offerRoot.SetActive(_presenter.isOffer);
        offerBadge.text = Lang.Tr(Terms.UiTradeCardOffer);
        Bind(slot, _presenter.slot);
        Bind(buyButton, _presenter.buyButton);
        Bind(claimButton, _presenter.claimButton);
        Bind(cancelButton, _presenter.cancelButton);
    }

    private static SceneObject Build()
    {
        // Made ahead of the view because two of its members need it: the label itself and the
        // badge built around it.
        var badge = PanelParts.Text(Ink.SmallStrong with { color = KitColors.Black }, fit: TextFit.Free);
        var view = new TradesCardView
        {
            slotGroup = new CanvasGroup(), backGroup = new CanvasGroup(), slot = ItemSlotView.template.Create().Get<ItemSlotView>()!,
            itemTitleLabel = PanelParts.Text(Ink.Strong), nameLabel = PanelParts.Text(Ink.Small), noteLabel = PanelParts.Text(Ink.Small),
            priceRoot = new SceneObject("Price"), priceIcon = PanelParts.Picture(Const.RichSprites.UiBollars, KitColors.White),
            priceLabel = PanelParts.Text(Ink.Strong), stateLabel = PanelParts.Text(Ink.Strong, TextAlign.Center), offerBadge = badge,
            offerRoot = PanelParts.Badge(ColorProvider.Get(Colors.Default.Orange), badge), offerLabel = PanelParts.Text(Ink.Small),
            buyButton = ButtonParts.PriceButton(), claimButton = ButtonParts.TextButton(), cancelButton = ButtonParts.TextButton(ButtonKind.Second),
        };
        // These receive texts coloured with Paint, which are written as tags; the price and the
        // badge get plain ones.
        foreach (var label in (ReadOnlySpan<TextLabel>)[view.itemTitleLabel, view.nameLabel, view.noteLabel, view.stateLabel, view.offerLabel])
            label.hasTags = true;

        var back = PanelParts.Fill(ColorProvider.Get(Colors.Default.Unselected), Round.Card).sceneObject;
        // The group sits on the background and not on the card, or fading it would fade everything
        // in the card.
        back.Add(view.backGroup);
        var card = new SceneObject { parts = { view }, children = { back.Everywhere() } };
        card.rect.sizeDelta = Size;

        var area = new Rect(0, 0, Size.X, Size.Y).Inset(Spacing.M, Spacing.M);
        // Each cut takes its piece out of the area and leaves the rest, so the order matters:
        // first the strip at the bottom, then the slot on the left, and the texts get what
        // remains.
        var bottom = area.CutBottom(ButtonHeight, Spacing.M);
        // Placed before the price is cut off, so the buy button gets the full width.
        card.children.Add(view.buyButton.sceneObject.At(bottom));
        var price = bottom.CutLeft(PriceWidth, Spacing.S);
        view.priceRoot.children.Add(view.priceIcon.sceneObject.Hanging(new Vector2(0, 0.5f), new Vector2(36)));
        view.priceRoot.children.Add(view.priceLabel);
        // Starts after the icon, which is 36 wide, and a gap.
        view.priceLabel.rect.Fill(36 + Spacing.S);
        card.children.Add(view.priceRoot.At(price));
        // All three lie in the same place. Claim shows for an own sold trade, cancel for an own
        // created one, and the label has text only on cards of others that are sold.
        foreach (var part in (ReadOnlySpan<Component>)[view.claimButton, view.cancelButton, view.stateLabel])
            card.children.Add(part.sceneObject.At(bottom));

        var picture = new SceneObject("Thing") { parts = { view.slotGroup }, children = { view.slot.sceneObject.Everywhere() } };
        card.children.Add(picture.At(area.CutLeft(SlotSize, Spacing.M)));
        var texts = new SceneObject("Texts") { parts = { new StackLayout { stretches = true } } };
        foreach (var label in new[] { view.itemTitleLabel, view.nameLabel, view.noteLabel, view.offerLabel })
            texts.children.Add(label);
        card.children.Add(texts.At(area));
        // Hangs from the top left corner and is moved up by BadgeReach, so 12 of its height stands
        // out above the card.
        view.offerRoot.rect.anchor = view.offerRoot.rect.pivot = new Vector2(0, 1);
        view.offerRoot.rect.anchoredPosition = new Vector2(Spacing.S, BadgeReach);
        card.children.Add(view.offerRoot);
        return card;
    }
}
