/*
 * Builds the scene of the bank popup and ties it to its presenter. Build runs before there is a
 * presenter, so it makes a fixed number of category views and keeps the full list area for later.
 * OnAttached then narrows that area if there are special offers, sizes the category views and
 * binds the parts. OnChanged swaps the positions panel and the inbox, which are laid out from the
 * same area.
 */
using System.Numerics;
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Maths;
using Vessel.Scene;
using Vessel.Ui;

namespace Game;

public sealed class BankPopupView : TarvexPopupView<BankPopupPresenter>
{
    /// <summary>
    /// Has to be at least the number of category folders. OnAttached pairs views with categories
    /// only as far as the shorter list goes, so a category beyond this count would have a tab but
    /// no view.
    /// </summary>
    private const int Categories = 7;
    private const float TabsWidth = 288;

    private static readonly Vector2 Size = new(1728, 968);

    public required TextLabel titleLabel { get; init; }
    public required UserMoneyPanelView userMoneyPanelView { get; init; }
    public required ListViewPool<BaseIconTabButtonView> tabs { get; init; }
    public required IReadOnlyList<BankCategoryView> categories { get; init; }
    public required SmartScrollView smartScrollView { get; init; }
    public required SceneObject positionsPanel { get; init; }
    public required SpecialPosPanelView specialPosPanelView { get; init; }
    public required InboxPanelView inboxPanelView { get; init; }

    /// <summary>Of the positions, without offers beside them.</summary>
    public required Rect listArea { get; init; }

    public static SceneObject Build()
    {
        var window = new Window(Size, Sign.Cart);
        var area = window.content;
        var tabs = new SceneObject("Tabs") { parts = { new StackLayout { stretches = true, spacing = Spacing.S } } };
        // CutLeft returns the strip for the tabs and takes it off area itself, so area means the
        // space beside the tabs from here on. Code that needs the full content has to come before
        // this.
        var tabsPlace = area.CutLeft(TabsWidth, Spacing.L);
        var categories = Enumerable.Range(0, Categories).Select(_ => BankCategoryView.Build()).ToArray();
        var view = new BankPopupView
        {
            closeButton = window.closeButton, titleLabel = window.title, userMoneyPanelView = UserMoneyPanelView.Build(ButtonKind.First),
            tabs = new ListViewPool<BaseIconTabButtonView> { template = BaseIconTabButtonView.template, parent = tabs.transform },
            categories = categories,
            smartScrollView = SmartScrollView.Build([.. categories.Select(category => category.block)], Spacing.L),
            positionsPanel = new SceneObject("Positions"), specialPosPanelView = SpecialPosPanelView.Build(area.height),
            inboxPanelView = InboxPanelView.Build(area), listArea = new Rect(0, 0, area.width, area.height),
        };
        var root = window.root;
        root.children.Add(view.userMoneyPanelView.sceneObject
            .Hanging(Vector2.One, new Vector2(640, Spacing.Touch), new Vector2(-Spacing.Xl - Spacing.Touch - Spacing.L, -12)));
        root.children.Add(tabs.At(tabsPlace));
        // Placed from 0, 0 because it is a child of positionsPanel, which is itself put at area.
        // The same goes for listArea.
        view.positionsPanel.children.Add(view.specialPosPanelView.sceneObject.At(new Rect(0, 0, SpecialPosPanelView.Width, area.height)));
        view.positionsPanel.children.Add(view.smartScrollView);
        root.children.Add(view.positionsPanel.At(area));
        root.children.Add(view.inboxPanelView);
        root.Add(view);
        return root;
    }

    public override void OnChanged()
    {
        // Opposite conditions, so one of the two panels is shown and the other hidden.
        positionsPanel.SetActive(!_presenter.isInboxPanelVisible);
        inboxPanelView.sceneObject.SetActive(_presenter.isInboxPanelVisible);
    }

    protected override void OnAttached()
    {
        base.OnAttached();
        titleLabel.text = Lang.Tr(Terms.UiBank);
        Bind(userMoneyPanelView, _presenter.moneyPanelPresenter);
        BindList(tabs, _presenter.tabs, needDetach: false);

        var list = listArea;
        // The cut is made before the list is placed and the category widths are worked out, since
        // both use the width that remains. Without special offers the list keeps the whole area.
        if (_presenter.specialPosPanelPresenter.cards.Count > 0)
            list.CutLeft(SpecialPosPanelView.Width, Spacing.M);
        smartScrollView.sceneObject.At(list);
        foreach (var (view, category) in categories.Zip(_presenter.categories))
        {
            // The width is set before the cards are bound, and the scroll view around them is
            // bound only after this loop.
            view.SetWidth(SmartScrollView.ContentWidth(list.width));
            Bind(view, category);
        }

        Bind(smartScrollView, _presenter.scroll);
        Bind(specialPosPanelView, _presenter.specialPosPanelPresenter);
        Bind(inboxPanelView, _presenter.inboxPanel);
    }
}
