/*
 * Runs the trading post popup: it builds the health and money panels, the two pages and their
 * tabs, and keeps which page is selected. Both pages get this presenter as their owner. When the
 * upgrade page changes its panelStatus it calls OnStatusSetted, which marks the popup dirty, so
 * that the view reads the combined status again and locks or frees the pages.
 */
using Ostrel;
using Tarvex.Core;
using TarvexLib;
using TarvexLib.Kit;

namespace Game;

public enum TradesPopupPanels
{
    /// <summary>
    /// These numbers double as tab indexes: they go into the tab buttons, come back through
    /// OnTabClicked and are compared with selectedTabIdx. That one starts at 0, so Trades is the
    /// page until SelectTab is called.
    /// </summary>
    Trades = 0,
    Upgrade = 1,
}

public enum TradesPopupStatus
{
    /// <summary>The server is asked, and nothing else can be until it answers.</summary>
    Loading = 0,
    Showed = 1,
}

/// <summary>The trading post: what is for sale, and how far the player may go there.</summary>
public sealed class TradesPopupPresenter : TarvexPopupPresenter, ITabOwner
{
    private readonly QzSignalEmitter _tabChangedSignal = new(emitOnBind: false);

    public TradesPopupPresenter(ITarvexCore core, TarvexAppFlow flow, ITradesController tradesController) : base(flow.soundManager, flow.rps)
    {
        hpPanel = new UserHealthPanelPresenter(core.world.me, flow);
        moneyPanel = new UserMoneyPanelPresenter(core, flow);
        tradesPanel = new TradesPanelPresenter(this, core, flow, tradesController);
        tradesUpgradePanel = new TradesUpgradePanelPresenter(this, core, flow);
        tabs =
        [
            new BaseIconTabButtonPresenter(flow.rps, this, (int)TradesPopupPanels.Trades, Sign.Cart, Lang.Tr(Terms.UiTradePointTabTrades)),
            new BaseIconTabButtonPresenter(flow.rps, this, (int)TradesPopupPanels.Upgrade, Sign.Upgrade, Lang.Tr(Terms.UiLevel)),
        ];
    }

    public override bool isFullScreen => true;
    public IQzSignal tabChangedSignal => _tabChangedSignal;
    public int selectedTabIdx { get; private set; }
    public UserHealthPanelPresenter hpPanel { get; }
    public UserMoneyPanelPresenter moneyPanel { get; }
    public TradesPanelPresenter tradesPanel { get; }
    public TradesUpgradePanelPresenter tradesUpgradePanel { get; }
    public IReadOnlyList<BaseIconTabButtonPresenter> tabs { get; }

    /// <summary>
    /// One waiting page is enough to hold up both: Showed with Loading gives Loading.
    /// </summary>
    public TradesPopupStatus status =>
        tradesPanel.panelStatus == TradesPopupStatus.Showed && tradesUpgradePanel.panelStatus == TradesPopupStatus.Showed
            ? TradesPopupStatus.Showed
            : TradesPopupStatus.Loading;

    public void OnTabClicked(int index)
    {
        PlayClickSound();
        SelectTab((TradesPopupPanels)index);
    }

    public void SelectTab(TradesPopupPanels tab)
    {
        selectedTabIdx = (int)tab;
        _tabChangedSignal.Emit();
        SetDirty();
    }

    public void OnStatusSetted() => SetDirty();
}
