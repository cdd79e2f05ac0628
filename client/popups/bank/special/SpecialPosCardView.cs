/*
 * Builds and refreshes the card of one bank offer, with picture, texts and goods from the top and
 * time and price at the bottom. The template calls Build for the scene tree. Attaching binds the
 * slots, price and button and sets the picture, and OnChanged then copies whatever can change
 * while the offer is shown. Build places the parts by offsets that add up, so one height affects
 * the rows after it.
 */
using System.Numerics;
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Scene;
using Vessel.Text;
using Vessel.Ui;

namespace Game;

public sealed class SpecialPosCardView : TarvexView<SpecialPosCardPresenter>
{
    private const float PictureSize = 280;

    /// <summary>
    /// SpecialPosPanelView hands this to the pool that holds its cards.
    /// </summary>
    public static readonly Template template = new("Offer", Build);

    public required TarvexButton button { get; init; }
    public required QzGradient gradient { get; init; }
    public required Image posImage { get; init; }
    public required TextLabel titleLabel { get; init; }
    public required TextLabel descLabel { get; init; }
    public required ItemSlotView[] slots { get; init; }
    public required SceneObject timerRoot { get; init; }
    public required TextLabel timerLabel { get; init; }
    public required PriceView priceView { get; init; }
    public required BankBadgeView badge { get; init; }

    public override void OnChanged()
    {
        // Read once, so that texts, picture, timer, price and button agree within one pass.
        var canBuy = _presenter.canBuy;
        // One colour feeds both the gradient and the badge. The presenter gives grey for an offer
        // that can't be bought, so both turn grey together.
        var color = ColorProvider.Get(_presenter.badgeColorIdx);
        (gradient.firstColor, gradient.secondColor) = (color.Fade(0), color.Fade(0.55f));
        (titleLabel.text, titleLabel.color) = (_presenter.titleLabel, ColorProvider.Get(canBuy ? Colors.Default.White : Colors.Default.GreyLight));
        (descLabel.text, descLabel.color) = (_presenter.descLabel, titleLabel.color);
        posImage.color = KitColors.White.Fade(canBuy ? 1 : 0.5f);
        // Once the offer can't be bought the timer goes, and for a daily offer the description
        // carries the remaining time instead.
        timerRoot.SetActive(canBuy);
        timerLabel.text = _presenter.timerLabel;
        priceView.SetSafeActive(canBuy);
        badge.Show(_presenter.limitedLabel, _presenter.badgeColorIdx, _presenter.saleLabel);
        button.isEnabled = canBuy;
    }

    protected override void OnAttached()
    {
        base.OnAttached();
        posImage.Show(_presenter.posImage);
        // The presenter never has more slots than this view, since both sides use
        // MaxVisibleSlotsCount, but it can have fewer.
        BindList(slots, _presenter.slots);
        // Without info there is no price presenter. The price view then stays unbound, and
        // OnChanged hides it because canBuy is false.
        if (_presenter.pricePresenter is { } price)
            Bind(priceView, price);
        Bind(button.onClick, _presenter.OnClicked);
    }

    private static SceneObject Build()
    {
        var card = PanelParts.Fill(ColorProvider.Get(Colors.Default.Unselected), Round.Card);
        card.isTouchable = true;
        var (shine, gradient) = (PanelParts.Fill(KitColors.White, Round.Card), new QzGradient { axis = QzGradient.AxisType.Vertical });
        shine.sceneObject.Add(gradient);
        var orange = ColorProvider.Get(Colors.Default.Orange);
        var (clock, time) = (PanelParts.Sign(Sign.Clock, orange), PanelParts.Text(Ink.Strong with { color = orange }, fit: TextFit.Free));
        clock.rect.sizeDelta = new Vector2(28);
        var view = new SpecialPosCardView
        {
            button = new TarvexButton { contentRoot = card.sceneObject, hasScale = true }, gradient = gradient,
            posImage = PanelParts.Sign(Sign.Gift, KitColors.White), titleLabel = PanelParts.Text(Ink.Heading, TextAlign.Center),
            descLabel = PanelParts.Text(Ink.Small, TextAlign.Center, fit: TextFit.Wrap),
            slots = [.. Enumerable.Range(0, SpecialPosCardPresenter.MaxVisibleSlotsCount).Select(_ => ItemSlotView.template.Create().Get<ItemSlotView>()!)],
            timerRoot = new SceneObject("Time")
            {
                parts = { new StackLayout { isHorizontal = true, spacing = Spacing.S, align = new Vector2(0.5f) } }, children = { clock, time },
            },
            timerLabel = time, priceView = PriceView.Build(), badge = BankBadgeView.Build(),
        };
        // The refresh text of a sold-out daily offer holds a time painted in another colour, so
        // this label has to read tags.
        view.descLabel.hasTags = true;
        var contents = new SceneObject("Contents") { parts = { new StackLayout { isHorizontal = true, spacing = Spacing.S, align = new Vector2(0.5f) } } };
        foreach (var slot in view.slots)
        {
            // Gives each slot a fixed square in the row, whatever its own contents would ask for.
            slot.sceneObject.Add(new LayoutElement { preferredWidth = Spacing.Slot, preferredHeight = Spacing.Slot });
            contents.children.Add(slot);
        }

        var parts = card.sceneObject.children;
        parts.Add(shine.sceneObject.Everywhere());
        parts.Add(view.posImage.sceneObject.Hanging(new Vector2(0.5f, 1), new Vector2(PictureSize), new Vector2(0, -Spacing.Xl)));
        // Each top is the sum of what stands above it. The title starts at Spacing.Xl + 280 +
        // Spacing.S and is 44 high, so the description starts 44 lower. A changed height has to be
        // carried into the rows below.
        AddRow(view.titleLabel.sceneObject, Spacing.Xl + PictureSize + Spacing.S, 44);
        AddRow(view.descLabel.sceneObject, Spacing.Xl + PictureSize + Spacing.S + 44, 88);
        // Counts Spacing.M where the description counts Spacing.S, so the gap between the two is
        // the difference of both.
        AddRow(contents, Spacing.Xl + PictureSize + Spacing.M + 44 + 88, Spacing.Slot);
        AddBottom(view.priceView.sceneObject, Spacing.L, 84);
        // The 84 is the height of the price row just below; the time stands Spacing.S above it.
        AddBottom(view.timerRoot, Spacing.L + 84 + Spacing.S, 36);
        parts.Add(view.badge);
        // The strip lays cards out by this preferred width, and the panel moves the strip in steps
        // of the same constant. A card of another width would stop out of line with the window.
        return new SceneObject
        {
            parts = { view, view.button, new LayoutElement { preferredWidth = SpecialPosPanelView.Width } }, children = { card.sceneObject.Everywhere() },
        };

        // Takes the distance from the top as a positive number and negates it, as positions grow
        // upwards. The anchors span the card's width, so a size of -2 * Spacing.L leaves a margin
        // of Spacing.L on either side.
        void AddRow(SceneObject part, float top, float height)
        {
            parts.Add(part);
            (part.rect.anchorMin, part.rect.anchorMax, part.rect.pivot) = (new Vector2(0, 1), Vector2.One, new Vector2(0.5f, 1));
            (part.rect.sizeDelta, part.rect.anchoredPosition) = (new Vector2(-2 * Spacing.L, height), new Vector2(0, -top));
        }

        // The counterpart of AddRow for the lower edge: anchors and pivot lie at the bottom, so
        // the distance stays positive.
        void AddBottom(SceneObject part, float bottom, float height)
        {
            parts.Add(part);
            (part.rect.anchorMin, part.rect.anchorMax, part.rect.pivot) = (Vector2.Zero, new Vector2(1, 0), new Vector2(0.5f, 0));
            (part.rect.sizeDelta, part.rect.anchoredPosition) = (new Vector2(-2 * Spacing.L, height), new Vector2(0, bottom));
        }
    }
}
