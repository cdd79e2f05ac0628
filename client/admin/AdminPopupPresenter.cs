/*
 * Drives the developers' popup, which has a tab for each group of controls and one more at the end
 * for the item panel. A click reaches OnTabClicked, which stores the index, emits the tab signal
 * and marks the popup dirty. The view then reads selectedTabIdx, isItemPanelOpened and items to
 * decide what to draw. The static trade methods post to the local server and need no popup.
 */
using Ostrel;
using Tarvex.Core;
using TarvexLib;
using TarvexLib.Kit;

namespace Game;

/// <summary>The panel of those who develop the game. Players never see it.</summary>
public sealed class AdminPopupPresenter : TarvexPopupPresenter, ITabOwner, INotificationOwner
{
    private readonly AdminPopupContent _content;
    private readonly AdminTab[] _tabs;
    private readonly QzSignalEmitter _tabChangedSignal = new(emitOnBind: false);

    public AdminPopupPresenter(ITarvexCore core, TarvexAppFlow flow) : base(flow.soundManager, flow.rps)
    {
        _content = new AdminPopupContent(core, flow, this);
        // The order of this copy gives each tab the index that buttons, selectedTabIdx and items
        // share.
        _tabs = [.. _content.tabs];
        itemPanel = new AdminItemPanelPresenter(core, flow);
        tabs =
        [
            .. _tabs.Select((tab, i) => new BaseIconTabButtonPresenter(flow.rps, this, i, Sign.Gear, AdminPopupContent.GetName(tab))),
            new BaseIconTabButtonPresenter(flow.rps, this, _tabs.Length, Sign.Bag, "Вещи"),
        ];
    }

    public override bool isFullScreen => true;
    public bool isActive => true;
    public IReadOnlyList<BaseIconTabButtonPresenter> tabs { get; }
    public AdminItemPanelPresenter itemPanel { get; }
    public IQzSignal tabChangedSignal => _tabChangedSignal;
    public int selectedTabIdx { get; private set; }
    /// <summary>
    /// The item tab has no entry in _tabs. With 3 tabs, indexes 0 to 2 lead to controls and 3 to
    /// the panel.
    /// </summary>
    public bool isItemPanelOpened => selectedTabIdx == _tabs.Length;
    /// <summary>
    /// The check has to come first, because the item tab's index lies one past the end of _tabs.
    /// </summary>
    public IEnumerable<AdminControlItem> items => isItemPanelOpened ? [] : _content.GetItems(_tabs[selectedTabIdx]);

    private static string trades => $"{Regions.localServer}/trades";

    /// <summary>Puts random offers into the trading post.</summary>
    public static Task MakeTrades(ITarvexNetwork net) => net.Post($"{trades}/generate", "{}");

    /// <summary>Ends an offer at once. Only tests call it.</summary>
    public static Task ExpireTrade(ITarvexNetwork net, Guid trade) => net.Post($"{trades}/{trade.ToZBase32()}/expire", "{}");

    public void OnTabClicked(int index)
    {
        PlayClickSound();
        // Set before the signal, so that a listener reading selectedTabIdx finds the new tab.
        selectedTabIdx = index;
        _tabChangedSignal.Emit();
        SetDirty();
    }
}
