/*
 * Shows the player's slots as a grid of six by four with a row of pockets below, then the chosen
 * item's name, description and three action buttons. Build makes all 30 cells in advance;
 * ShowSlots attaches slot presenters to them and remembers what it showed. OnChanged calls it only
 * if the list or the safe count differs, then runs ShowCellsForSale, which uses the remembered
 * values to place the two purchase buttons and the pockets' caption. OnDetached empties the cells
 * again.
 */
using System.Numerics;
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Maths;
using Vessel.Scene;
using Vessel.Text;
using Vessel.Ui;

namespace Game;

public sealed class InventoryPanelView : TarvexView<InventoryPanelPresenter>, INotifyAreaView
{
    private const int Columns = 6;
    private const int Rows = 4;
    private const int BagCells = Columns * Rows;

    /// <summary>
    /// With _shownSafeCount, this is what the cells were last filled from. ShowCellsForSale counts
    /// from these two, so they must match what is attached.
    /// </summary>
    private IReadOnlyList<SlotPresenter> _shownSlots = [];
    private int _shownSafeCount;

    public required TextLabel backpackLabel { get; init; }
    public required TextLabel usedLabel { get; init; }
    public required TextLabel pocketsLabel { get; init; }
    public required TextLabel nameLabel { get; init; }
    public required TextLabel descLabel { get; init; }
    public required TarvexTextButton consumeButton { get; init; }
    public required TarvexTextButton splitButton { get; init; }
    public required TarvexTextButton deleteButton { get; init; }
    public required UserMoneyPanelView moneyPanel { get; init; }

    /// <summary>Lies where the next pocket will be.</summary>
    public required TarvexButton pocketButton { get; init; }

    public required TextLabel pocketPriceLabel { get; init; }

    /// <summary>Lies on the first cell for which the bag is too small.</summary>
    public required TarvexButton buySlotsButton { get; init; }

    /// <summary>The bag's, and below them one row of pockets.</summary>
    public required SlotView[] slots { get; init; }

    public static InventoryPanelView Build(Rect place)
    {
        // Made ahead because it is used twice: inside the pocket button, and as the label whose
        // text changes later.
        var price = PanelParts.Text(Ink.SmallStrong, fit: TextFit.Free);
        var view = new InventoryPanelView
        {
            backpackLabel = PanelParts.Text(Ink.Heading), usedLabel = PanelParts.Text(Ink.Small, TextAlign.Right), pocketsLabel = PanelParts.Text(Ink.Heading),
            nameLabel = PanelParts.Text(Ink.Heading), descLabel = PanelParts.Paragraph(Ink.Small), consumeButton = ButtonParts.TextButton(ButtonKind.Second),
            splitButton = ButtonParts.TextButton(ButtonKind.Second), deleteButton = ButtonParts.TextButton(ButtonKind.Second),
            moneyPanel = UserMoneyPanelView.Build(), pocketButton = BuildCellButton(Sign.Lock, price), pocketPriceLabel = price,
            buySlotsButton = BuildCellButton(Sign.Plus, null),
            slots = [.. Enumerable.Range(0, BagCells + Columns).Select(_ => SlotView.template.Create().Get<SlotView>()!)],
        };
        var panel = new SceneObject("Bag") { parts = { view } }.At(place);
        // Starts at zero because the children are placed inside the panel, while place is where
        // the panel itself lies. Each cut takes a strip off rest, so the order of the cuts is the
        // order from top to bottom.
        var rest = new Rect(0, 0, place.width, place.height);
        var caption = rest.CutTop(40, Spacing.S);
        panel.children.Add(view.backpackLabel.sceneObject.At(caption));
        panel.children.Add(view.usedLabel.sceneObject.At(caption));
        AddCells(rest.CutTop(Rows * (Spacing.Slot + Spacing.S), Spacing.S), 0, BagCells);
        panel.children.Add(view.pocketsLabel.sceneObject.At(rest.CutTop(40, Spacing.S)));
        AddCells(rest.CutTop(Spacing.Slot, Spacing.L), BagCells, Columns);

        panel.children.Add(PanelParts.Fill(ColorProvider.Get(Colors.Default.Unselected), Round.Card).sceneObject.At(rest));
        var card = rest.Inset(Spacing.L, Spacing.M);
        // The buttons come off the bottom of the card and the name off its top; the description
        // gets what remains.
        var buttons = card.CutBottom(68, Spacing.S).Columns(3, Spacing.S);
        foreach (var (button, i) in new[] { view.consumeButton, view.splitButton, view.deleteButton }.Select((button, i) => (button, i)))
            panel.children.Add(button.sceneObject.At(buttons[i]));
        panel.children.Add(view.nameLabel.sceneObject.At(card.CutTop(38)));
        panel.children.Add(view.descLabel.sceneObject.At(card));
        return view;

        // Here start is an index into slots, while i counts from zero within the area. Both areas
        // have six columns, so pockets line up with the cells above them.
        void AddCells(Rect area, int start, int count)
        {
            for (var i = 0; i < count; i++)
                panel.children.Add(view.slots[start + i].sceneObject.At(area.Slot(i, Columns)));
        }
    }

    /// <summary>
    /// The kind of notice makes no difference: the position is that of the delete button.
    /// </summary>
    public Vector3 GetNotifyPos(Enum? notifyType = null) => deleteButton.transform.position;

    public override void OnChanged()
    {
        usedLabel.text = _presenter.usedLabel;
        (nameLabel.text, descLabel.text) = (_presenter.nameLabel, _presenter.descLabel);
        // The presenter gives 1 when nothing is chosen or the item has no rarity.
        nameLabel.color = KitColors.Rare((int)_presenter.rarity);
        // The presenter makes a new list only when the slots themselves differ, so other changes
        // don't attach the cells anew. The safe count is checked too, because it alone can move
        // presenters to other cells.
        if (_shownSlots != _presenter.slotPresenters || _shownSafeCount != _presenter.safeCount)
            ShowSlots(_presenter.slotPresenters, _presenter.safeCount);
        // Must follow ShowSlots, whose remembered values it reads. It runs on every change, since
        // the price can change while the slots stay.
        ShowCellsForSale();
    }

    protected override void OnAttached()
    {
        base.OnAttached();
        (backpackLabel.text, pocketsLabel.text) = (Lang.Tr(Terms.TooltipSlots), Lang.Tr(Terms.UiInventoryPockets));
        Bind(consumeButton, _presenter.consumeButton);
        Bind(splitButton, _presenter.splitButton);
        Bind(deleteButton, _presenter.deleteButton);
        Bind(moneyPanel, _presenter.moneyPanel);
        Bind(pocketButton.onClick, _presenter.OnPocketButtonClicked);
        Bind(buySlotsButton.onClick, () => _presenter.OnBuySlotsButtonClicked().Forget());
    }

    protected override void OnDetached()
    {
        base.OnDetached();
        // Detaches the cells and forgets the list, so that attaching to the same presenter again
        // fills them again.
        ShowSlots([], 0);
    }

    /// <summary>Safe slots lie in the row of pockets. Without any, that row belongs to the bag.</summary>
    private void ShowSlots(IReadOnlyList<SlotPresenter> presenters, int safeCount)
    {
        (_shownSlots, _shownSafeCount) = (presenters, safeCount);
        // All cells are freed first, because another safe count shifts presenters between cells.
        foreach (var slot in slots)
            slot.Detach();

        var pockets = Math.Min(safeCount, Columns);
        // Cells 0 to 23 are the grid, 24 to 29 the row below. With 2 pockets and 12 slots,
        // presenters 0 and 1 go to cells 24 and 25, and 2 to 11 go to cells 0 to 9. Without
        // pockets the index stays as it is, so a 25th slot lands in cell 24.
        foreach (var (i, presenter) in presenters.Index())
            slots[pockets == 0 ? i : i < pockets ? BagCells + i : i - pockets].Attach(presenter);
    }

    private void ShowCellsForSale()
    {
        var (pockets, count) = (Math.Min(_shownSafeCount, Columns), _shownSlots.Count);
        // How many cells of the lower row are taken: by pockets, or else by what the grid can't
        // hold. A bag of 26 without pockets takes 2, so the next pocket would be cell 26.
        var inRow = pockets > 0 ? pockets : Math.Max(0, count - BagCells);
        var hasPocket = _presenter.pocketPriceLabel.Length > 0 && inRow < Columns;
        // With pockets the caption starts at the first column. Without them it is shown only if a
        // pocket is for sale, and starts above that cell.
        ShowPocketsLabel(pockets > 0 ? 0 : hasPocket ? inRow : null);
        pocketPriceLabel.text = _presenter.pocketPriceLabel;
        Cover(pocketButton, hasPocket ? BagCells + inRow : null);

        var inBag = count - pockets;
        // The grid is filled from its start, so the count of its slots is also the index of the
        // first free cell: with 12 slots, 2 of them pockets, that is cell 10. A full grid hides
        // the button.
        Cover(buySlotsButton, _presenter.isBuySlotsButtonVisible && inBag < BagCells ? inBag : null);

        void Cover(TarvexButton button, int? cell)
        {
            button.sceneObject.SetActive(cell is not null);
            // The button becomes a child of the cell it covers, and so takes that cell's place and
            // size.
            if (cell is { } index)
                slots[index].sceneObject.children.Add(button.sceneObject.Everywhere());
        }
    }

    /// <summary>A large bag takes the first cells of the pockets' row, so the label begins behind them.</summary>
    private void ShowPocketsLabel(int? column)
    {
        pocketsLabel.sceneObject.SetActive(column is not null);
        // Only the left edge moves. Caption and cells are children of the same panel, so the
        // cell's offset can be taken over as it is.
        if (column is { } first)
            pocketsLabel.rect.offsetMin = pocketsLabel.rect.offsetMin with { X = slots[BagCells + first].sceneObject.rect.offsetMin.X };
    }

    /// <param name="price">In chachings, if it is known.</param>
    private static TarvexButton BuildCellButton(Sign sign, TextLabel? price)
    {
        var back = PanelParts.Fill(ColorProvider.Get(Colors.Default.Unselected), Round.Slot);
        back.isTouchable = true;
        var icon = PanelParts.Sign(sign, ColorProvider.Get(Colors.Default.GreyLight));
        icon.rect.sizeDelta = new Vector2(32);
        var column = new SceneObject("Offer") { parts = { new StackLayout { spacing = Spacing.S, align = new Vector2(0.5f) } }, children = { icon } };
        if (price is not null)
        {
            var coin = PanelParts.Picture(Const.RichSprites.UiChachings, KitColors.White);
            coin.rect.sizeDelta = new Vector2(26);
            column.children.Add(new SceneObject("Price")
            {
                parts = { new StackLayout { isHorizontal = true, spacing = Spacing.Xs, align = new Vector2(0.5f) } }, children = { coin, price },
            });
        }

        back.sceneObject.children.Add(column.Everywhere());
        var button = new TarvexButton { contentRoot = back.sceneObject, hasScale = true };
        // Listing the button among the parts ties it to this object, which Cover later reaches
        // through button.sceneObject; hence nothing else needs to keep it.
        _ = new SceneObject("For sale") { parts = { button }, children = { back.sceneObject.Everywhere() } };
        return button;
    }
}
