/*
 * Lays out the developers' popup and keeps it in step with its presenter. Build makes the window,
 * with the tabs at the left and the scrolled controls and the item panel sharing the rest.
 * OnAttached binds the tab buttons and the item panel to their presenters, while OnChanged builds
 * the control rows itself. _shownTab remembers which tab those rows belong to, so they are made
 * anew only when another tab is chosen.
 */
using System.Numerics;
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Scene;
using Vessel.Ui;

namespace Game;

public sealed class AdminPopupView : TarvexPopupView<AdminPopupPresenter>
{
    private const float TabsWidth = 290;

    private static readonly Vector2 Size = new(1728, 1020);

    /// <summary>
    /// No tab has the index -1, so the first OnChanged after attaching gets past the comparison and
    /// builds the rows.
    /// </summary>
    private int _shownTab = -1;

    public required ListViewPool<BaseIconTabButtonView> tabs { get; init; }
    public required ScrollView scroll { get; init; }
    public required AdminItemPanelView itemPanel { get; init; }

    /// <summary>The controls of the chosen tab.</summary>
    public IEnumerable<AdminControlView> controls => scroll.content.sceneObject.children.Select(row => row.Get<AdminControlView>()!);

    public static SceneObject Build()
    {
        var window = new Window(Size, Sign.Gear);
        window.title.text = "Admin";
        var area = window.content;
        var tabs = new SceneObject("Tabs") { parts = { new StackLayout { stretches = true, spacing = Spacing.Xs } } };
        window.root.children.Add(tabs.At(area.CutLeft(TabsWidth, Spacing.L)));

        var rows = new SceneObject("Controls") { parts = { new StackLayout { stretches = true, spacing = Spacing.Xs }, new SizeFitter() } };
        (rows.rect.anchorMin, rows.rect.anchorMax, rows.rect.pivot) = (new Vector2(0, 1), Vector2.One, new Vector2(0.5f, 1));
        // The anchors span the full width, so a zero delta makes the rows as wide as their parent.
        // The height is left to the SizeFitter.
        rows.rect.sizeDelta = Vector2.Zero;
        var view = new AdminPopupView
        {
            closeButton = window.closeButton, scroll = new ScrollView { content = rows.rect }, itemPanel = AdminItemPanelView.Build(area),
            tabs = new ListViewPool<BaseIconTabButtonView> { template = BaseIconTabButtonView.template, parent = tabs.transform },
        };
        window.root.children.Add(new SceneObject("List")
        {
            parts = { new ClipMask(), new Image { color = default }, view.scroll, new ScrollStateApplier { scroll = view.scroll } }, children = { rows },
        }.At(area));
        // It takes the same area as the list. OnChanged keeps just one of the two active.
        window.root.children.Add(view.itemPanel.sceneObject.At(area));
        window.root.Add(view);
        return window.root;
    }

    public override void OnChanged()
    {
        // Both switches stand before the early return, so they are set even when the rows can
        // stay.
        scroll.sceneObject.SetActive(!_presenter.isItemPanelOpened);
        itemPanel.sceneObject.SetActive(_presenter.isItemPanelOpened);
        // With the same tab the rows are kept, and so is the place scrolled to.
        if (_shownTab == _presenter.selectedTabIdx)
            return;

        _shownTab = _presenter.selectedTabIdx;
        // Walks a copy, since destroying rows can change the list of children.
        foreach (var row in scroll.content.sceneObject.children.ToArray())
            row.DestroyNow();
        // On the item tab the presenter gives no items, so the list just ends up empty.
        foreach (var item in _presenter.items)
            scroll.content.sceneObject.children.Add(AdminControlView.Build(item));
        scroll.content.anchoredPosition = default;
    }

    protected override void OnAttached()
    {
        base.OnAttached();
        // The rows come from the former presenter's items. Without the reset they would stay if
        // the new one has the same tab index.
        _shownTab = -1;
        BindList(tabs, _presenter.tabs, needDetach: false);
        Bind(itemPanel, _presenter.itemPanel);
    }
}
