/*
 * Lays out the item window as two windows side by side: the bag with the worn items, and the
 * station with tabs, a sort button and the selected panel. Build makes the fixed parts once;
 * OnAttached binds them to the presenter and sizes the whole by whether there are panels. After
 * that, OnChanged compares the presenter's selected panel with _shownPanel and lets ShowPanel swap
 * the panel views, which are created on first use and kept by template. OnDetached lets go of the
 * panel, so that a later attach starts afresh.
 */
using System.Numerics;
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Maths;
using Vessel.Scene;
using Vessel.Ui;

namespace Game;

public sealed class PlayerPopupView : TarvexPopupView<PlayerPopupPresenter>
{
    /// <summary>What a panel beside the bag has: five cells.</summary>
    public const float StationWidth = 512;

    private const float Height = 984;
    private const float BagWidth = 1176;
    private const float FigureWidth = 464;

    // A vault with three shelves has two ways to get a fourth one.
    private const int Tabs = 5;

    private const float SortWidth = 220;
    private const float PurseWidth = 500;
    private const float HeaderHeight = 88;

    private static readonly Vector2 StationSize = new(StationWidth + 2 * Spacing.Xl, Height);

    /// <summary>
    /// One view for each template shown so far. Panels that share a template, as loot panels do,
    /// also share the view.
    /// </summary>
    private readonly Dictionary<Template, ITarvexView> _panels = [];
    /// <summary>
    /// The panel attached now, or null. While it is set, _panels holds a view for its template, and
    /// ShowPanel relies on that.
    /// </summary>
    private PanelPresenterBase? _shownPanel;

    public required Window bagWindow { get; init; }
    public required Window stationWindow { get; init; }
    public required InventoryPanelView inventoryPanel { get; init; }
    public required EquipPanelView equipPanel { get; init; }
    public required PlayerPopupTabButtonView[] tabButtons { get; init; }
    public required TarvexIconAndTextButton sortButton { get; init; }

    public required StylePointsView stylePoints { get; init; }

    /// <summary>Below the tabs, if there are any.</summary>
    public required RectTransform panelRoot { get; init; }

    public required DragSlotView drag { get; init; }

    public static SceneObject Build()
    {
        var (bag, station) = (new Window(new Vector2(BagWidth, Height), Sign.Bag), new Window(StationSize, Sign.Box));
        var (bagArea, stationArea) = (bag.content, station.content);
        var panelRoot = new SceneObject("Panel").At(stationArea);
        // The order of the initializers matters: CutLeft takes the figure's strip off bagArea, and
        // the inventory panel then gets what is left.
        var view = new PlayerPopupView
        {
            closeButton = bag.closeButton, bagWindow = bag, stationWindow = station,
            equipPanel = EquipPanelView.Build(bagArea.CutLeft(FigureWidth, Spacing.Xl)), inventoryPanel = InventoryPanelView.Build(bagArea),
            tabButtons = [.. Enumerable.Range(0, Tabs).Select(_ => PlayerPopupTabButtonView.Build())],
            sortButton = ButtonParts.IconAndTextButton(Sign.Down, ButtonKind.Second), panelRoot = panelRoot.rect, drag = DragSlotView.Build(),
            stylePoints = StylePointsView.Build(),
        };
        station.root.children.Add(view.stylePoints.sceneObject.At(new Rect(StationSize.X - 160 - Spacing.Touch - Spacing.Xxl, 0, 160, HeaderHeight)));
        bag.root.children.Add(view.inventoryPanel.moneyPanel.sceneObject
            .At(new Rect(BagWidth - PurseWidth - Spacing.Touch - Spacing.Xxl, 0, PurseWidth, HeaderHeight)));
        bag.closeButton.OfferToTutor(TutorElementName.InventoryCloseButton);
        bag.root.children.Add(view.equipPanel);
        bag.root.children.Add(view.inventoryPanel);
        station.root.children.Add(panelRoot);
        foreach (var (i, tab) in view.tabButtons.Index())
            station.root.children.Add(tab.sceneObject.At(stationArea.Cell(i, Tabs, new Vector2(Spacing.Touch), Spacing.Xs)));
        station.root.children.Add(view.sortButton.sceneObject);
        return new SceneObject { parts = { view }, children = { bag.root, station.root, view.drag } }
            .Hanging(new Vector2(0.5f), new Vector2(BagWidth, Height));
    }

    public override void OnChanged()
    {
        stationWindow.title.text = _presenter.titleLabel;
        stylePoints.Show(_presenter.stylePtsLabel);
        // A new panel of the same kind counts as a change too, for example when the panels are
        // made anew after a building's upgrade.
        if (_shownPanel != _presenter.selectedPanel)
            ShowPanel(_presenter.selectedPanel);
    }

    protected override void OnAttached()
    {
        base.OnAttached();
        bagWindow.title.text = _presenter.inventoryPanel.title;
        // The inherited closeButton is the bag's, so the station's own button is bound here.
        Bind(stationWindow.closeButton.onClick, _presenter.OnCloseClicked);
        Bind(inventoryPanel, _presenter.inventoryPanel);
        Bind(equipPanel, _presenter.equipPanel);
        Bind(sortButton, _presenter.sortButton);
        // Buttons are bound to positions and not to panels, because ShowPanels may replace the
        // list while the window is open.
        foreach (var (i, tab) in tabButtons.Index())
            Bind(tab, new PlayerPopupTabButtonPresenter(_presenter, i));
        Bind(_presenter.slotsManager.changedSignal, ShowDragged);

        // Decided here, once per attach, so the panels must be set before the window is attached.
        var hasStation = _presenter.panelPresenters.Count > 0;
        sceneObject.rect.sizeDelta = new Vector2(hasStation ? BagWidth + Spacing.L + StationSize.X : BagWidth, Height);
        stationWindow.root.SetActive(hasStation);
        // With total = bag + gap + station, the bag's centre lies at -total / 2 + bag / 2 from the
        // middle, which is -(station + gap) / 2. The station's offset below follows in the same
        // way.
        bagWindow.root.rect.anchoredPosition = hasStation ? new Vector2(-(StationSize.X + Spacing.L) / 2, 0) : Vector2.Zero;
        stationWindow.root.rect.anchoredPosition = new Vector2((BagWidth + Spacing.L) / 2, 0);
    }

    protected override void OnDetached()
    {
        base.OnDetached();
        // Clears _shownPanel as well; otherwise the next attach could find the same panel selected
        // and OnChanged would leave it unattached.
        ShowPanel(null);
        drag.Show(null);
    }

    /// <summary>
    /// Chooses the view by the panel's type. A new kind of panel needs an arm here, unless it
    /// derives from a listed type; without one, showing it throws.
    /// </summary>
    private static Template TemplateOf(PanelPresenterBase panel) => panel switch
    {
        BaseLootPanelPresenter => LootPanelView.template,
        WorkbenchPanelPresenter => WorkbenchPanelView.template,
        RecyclerPanelPresenter => RecyclerPanelView.template,
        CollectionPanelPresenter => CollectionPanelView.template,
        UpgradePanelPresenter => UpgradePanelView.template,
        CraftBenchPanelPresenter => CraftBenchPanelView.template,
        ModifyPanelPresenter => ModifyPanelView.template,
        CharmPanelPresenter => CharmPanelView.template,
        ClanBonusBenchPanelPresenter => ClanBonusBenchPanelView.template,
        ShopPanelPresenter => ShopPanelView.template,
        PerkShopPanelPresenter => PerkShopPanelView.template,
        TradePanelPresenter => TradePanelView.template,
        ExchangePanelPresenter => ExchangePanelView.template,
        _ => throw new ArgumentException($"{panel.GetType().Name} has no view"),
    };

    private void ShowPanel(PanelPresenterBase? panel)
    {
        if (_shownPanel is not null)
        {
            var last = _panels[TemplateOf(_shownPanel)];
            // Detached before the next panel is attached, since both may use this very view.
            last.Detach();
            ((Component)last).sceneObject.SetActive(false);
        }

        _shownPanel = panel;
        if (panel is null)
            return;

        stationWindow.sign.sprite = UiWorld.FindSprite(panel is BaseLootPanelPresenter ? Sign.Box.ToString() : panel.tabIconName);

        // A single loot panel needs the strip at the top too if it can be sorted, for its button
        // lies there.
        var hasTabs = _presenter.panelPresenters.Count > 1 || panel is BaseLootPanelPresenter { needShowSortButton: true };
        // Starts again from the full area, so that the strip is taken off once and doesn't add up
        // from panel to panel.
        panelRoot.sceneObject.At(stationWindow.content);
        if (hasTabs)
            panelRoot.offsetMax -= new Vector2(0, Spacing.Touch + Spacing.M);

        // The sort button lies beside the tabs, or below them if they take all the room.
        var free = stationWindow.content;
        if (_presenter.panelPresenters.Count == Tabs)
            free.CutTop(Spacing.Touch, Spacing.M);
        sortButton.sceneObject.At(free with { x = free.right - SortWidth, width = SortWidth, height = Spacing.Touch });

        var template = TemplateOf(panel);
        // Creates the view on first use; a later panel with the same template finds it here,
        // hidden and detached.
        if (!_panels.TryGetValue(template, out var view))
            _panels[template] = view = template.Create(panelRoot.transform).Get<ITarvexView>()!;
        ((Component)view).sceneObject.SetActive(true);
        view.Attach(panel);
    }

    /// <summary>
    /// Runs on the slots manager's signal. Without a drag, or if the selected slot is no
    /// SlotPresenter, it passes null, as OnDetached does.
    /// </summary>
    private void ShowDragged() => drag.Show(_presenter.slotsManager is { isInDragMode: true, selectedSlot: SlotPresenter slot } ? slot : null);
}
