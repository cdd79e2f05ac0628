/*
 * Lays out the trading post popup and shows the state of its presenter. Build cuts the window's
 * content into a side column and a main area and creates the child views there; OnAttached then
 * pairs them with the child presenters. OnChanged only locks the pages and switches between them,
 * since both stay built the whole time.
 */
using System.Numerics;
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Maths;
using Vessel.Scene;
using Vessel.Ui;

namespace Game;

public sealed class TradesPopupView : TarvexPopupView<TradesPopupPresenter>
{
    private const float SideWidth = 332;

    private static readonly Vector2 Size = new(1728, 968);

    public required TextLabel titleLabel { get; init; }
    public required UserHealthPanelView hpPanel { get; init; }
    public required UserMoneyPanelView moneyPanel { get; init; }
    public required ListViewPool<BaseIconTabButtonView> tabs { get; init; }
    public required TradesPanelView tradesPanel { get; init; }
    public required TradesUpgradePanelView tradesUpgradePanel { get; init; }

    /// <summary>Of both pages.</summary>
    public required CanvasGroup pages { get; init; }

    public static SceneObject Build()
    {
        var window = new Window(Size, Sign.Scales);
        var (root, area, whole) = (window.root, window.content, new Rect(0, 0, Size.X, Size.Y));
        // The cuts depend on their order: this one takes the side column out of the area, and the
        // tabs then take the top of that column. What is left of it goes to the trades page; the
        // upgrade page gets the main area only.
        var side = area.CutLeft(SideWidth, Spacing.L);
        var tabs = new SceneObject("Tabs") { parts = { new StackLayout { stretches = true, spacing = Spacing.S } } };
        // Room for exactly two buttons and the gap between them, so a third tab needs a larger
        // cut.
        root.children.Add(tabs.At(side.CutTop(2 * BaseIconTabButtonView.Height + Spacing.S, Spacing.L)));
        var view = new TradesPopupView
        {
            closeButton = window.closeButton, titleLabel = window.title, hpPanel = UserHealthPanelView.Build(), moneyPanel = UserMoneyPanelView.Build(),
            tabs = new ListViewPool<BaseIconTabButtonView> { template = BaseIconTabButtonView.template, parent = tabs.transform },
            tradesPanel = TradesPanelView.Build(side, area), tradesUpgradePanel = TradesUpgradePanelView.Build(area), pages = new CanvasGroup(),
        };
        window.AddPlayer(view.hpPanel, view.moneyPanel, x: 600);
        root.children.Add(new SceneObject("Pages")
        {
            parts = { view.pages }, children = { view.tradesPanel.sceneObject.At(whole), view.tradesUpgradePanel.sceneObject.At(whole) },
        }.At(whole));
        root.Add(view);
        return root;
    }

    public override void OnChanged()
    {
        // The tabs are children of the root and not of the pages, so this lock does not cover them
        // while an upgrade is running.
        pages.isInteractable = _presenter.status == TradesPopupStatus.Showed;
        tradesPanel.sceneObject.SetActive(_presenter.selectedTabIdx == (int)TradesPopupPanels.Trades);
        tradesUpgradePanel.sceneObject.SetActive(_presenter.selectedTabIdx == (int)TradesPopupPanels.Upgrade);
    }

    protected override void OnAttached()
    {
        base.OnAttached();
        titleLabel.text = Lang.Tr(Terms.UiTradePointTitle);
        Bind(hpPanel, _presenter.hpPanel);
        Bind(moneyPanel, _presenter.moneyPanel);
        BindList(tabs, _presenter.tabs, needDetach: false);
        Bind(tradesPanel, _presenter.tradesPanel);
        Bind(tradesUpgradePanel, _presenter.tradesUpgradePanel);
    }
}
