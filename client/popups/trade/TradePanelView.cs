/*
 * Builds and updates the panel where the player offers an item for sale: the trade slot with an
 * info button on top, below it either a hint or the price field with its figures, and the deal
 * button at the bottom. Build places the parts by cutting strips off a rectangle that shrinks with
 * each cut. OnChanged copies the presenter's state, and the price typed here goes back through
 * OnPriceSubmit, which may correct it.
 */
using System.Numerics;
using Ostrel;
using Tarvex.Core;
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Maths;
using Vessel.Scene;
using Vessel.Text;
using Vessel.Ui;

namespace Game;

public sealed class TradePanelView : TarvexView<TradePanelPresenter>, INotifyAreaView
{
    private const float SlotSize = 128;
    /// <summary>
    /// Has to match the number of entries that the presenter puts into its numbers.
    /// </summary>
    private const int Numbers = 3;

    public static readonly Template template = new("Trade panel", Build);

    public required SlotView tradeSlot { get; init; }
    public required TarvexButton infoButton { get; init; }
    public required TextLabel emptyLabel { get; init; }
    public required SceneObject tradeRoot { get; init; }
    public required InputField priceInput { get; init; }
    public required IReadOnlyList<ValueRow> numbers { get; init; }
    public required TarvexTextButton dealButton { get; init; }

    public static SceneObject Build()
    {
        var rest = new Rect(0, 0, PlayerPopupView.StationWidth, 760);
        var view = new TradePanelView
        {
            tradeSlot = SlotView.template.Create().Get<SlotView>()!, infoButton = ButtonParts.IconButton(Sign.Info),
            emptyLabel = PanelParts.Text(Ink.Body, TextAlign.Center, fit: TextFit.Wrap), tradeRoot = new SceneObject("Deal"),
            priceInput = InputParts.Input(TextValidation.TradePrice), numbers = ValueRow.Build(Numbers), dealButton = ButtonParts.TextButton(),
        };
        var panel = new SceneObject { parts = { view } }.Everywhere();
        var head = rest.CutTop(SlotSize, Spacing.L);
        // The slot sits in the middle of the head strip and the info button in its right corner,
        // so neither takes width from the other.
        panel.children.Add(view.tradeSlot.sceneObject.At(Rect.Around(head.center, SlotSize, SlotSize)));
        panel.children.Add(view.infoButton.sceneObject.At(new Rect(head.right - Spacing.Touch, head.y, Spacing.Touch, Spacing.Touch)));
        panel.children.Add(view.emptyLabel.sceneObject.At(rest with { height = 72 }));
        // Shares its place with the empty hint; isDealPanelVisible shows one and hides the other.
        panel.children.Add(view.tradeRoot.At(rest));

        var deal = new Rect(0, 0, rest.width, rest.height);
        var price = deal.CutTop(72, Spacing.L);
        var icon = PanelParts.Picture(Const.RichSprites.UiBollars, KitColors.White);
        // The icon's strip is cut off first, and the input field gets the rest of the row.
        view.tradeRoot.children.Add(icon.sceneObject.At(Rect.Around(price.CutLeft(56, Spacing.M).center, 48, 48)));
        view.tradeRoot.children.Add(InputParts.Field(view.priceInput, InputParts.Placeholder()).At(price));
        var rows = new SceneObject("Numbers") { parts = { new StackLayout { stretches = true, spacing = Spacing.M } } };
        foreach (var row in view.numbers)
            rows.children.Add(row);
        view.tradeRoot.children.Add(rows.At(deal));
        // The offset of 42 is half the height of 84, which sets the button's lower edge on that of
        // the panel.
        panel.children.Add(view.dealButton.sceneObject.Around(new Vector2(0.5f, 0), new Vector2(0, 42), new Vector2(PlayerPopupView.StationWidth, 84)));
        return panel;
    }

    public Vector3 GetNotifyPos(Enum? notifyType = null) => dealButton.transform.position;

    public override void OnChanged()
    {
        emptyLabel.SetSafeActive(!_presenter.isDealPanelVisible);
        tradeRoot.SetActive(_presenter.isDealPanelVisible);
        numbers.Show(_presenter.numbers);

        // What the player has typed is left alone: as a proposal, it would be replaced by the next typing.
        var price = _presenter.price.ToPooledString();
        // A typed "100" that is within the range comes back as the same price and stays. If "500"
        // was lowered to 120, the texts differ, and the field gets "120" as a proposal.
        if (priceInput.text == price)
            return;

        priceInput.SetSilently(price);
        priceInput.isProposed = true;
    }

    protected override void OnAttached()
    {
        base.OnAttached();
        emptyLabel.text = Lang.Tr(Terms.UiMakeDealEmpty);
        // Without a trade inventory the presenter has no slot, and the slot view stays unbound.
        if (_presenter.tradeSlot is { } slot)
            Bind(tradeSlot, slot);
        Bind(infoButton.onClick, _presenter.OnInfoClicked);
        // The price is sent when editing ends and not on each key, otherwise a half-typed number
        // would be clamped.
        Bind(priceInput.onEndEdit, _presenter.OnPriceSubmit);
        Bind(dealButton, _presenter.dealButton);
    }
}
