/*
 * Shows the trade screens in the gallery with made-up data. Each entry method hands Open a
 * callback; Open skips the story, gives the player money, trade figures and inventories, and only
 * then runs the callback, which puts up one screen. The screens that take a list of trades get
 * MadeUpTrades, which builds its lists from the item table on each read and has nothing to load.
 */
using Game.Gallery;
using Ostrel;
using Tarvex.Core;
using TarvexLib;
using Vessel.Gallery;

namespace Game;

internal static class TradeSheet
{
    /// <summary>
    /// The last argument is how many trades to make up; with 0 the list is empty and the panel
    /// shows its text for an empty tab instead of cards.
    /// </summary>
    [GalleryEntry("popup_trade", TradesPanelType.LimitTrades, 12), GalleryEntry("popup_trade_own", TradesPanelType.SelfTrades, 4)]
    [GalleryEntry("popup_trade_empty", TradesPanelType.SelfTrades, 0)]
    private static void ShowTrades(GalleryStage stage, TradesPanelType tab, int count) => Open(stage, game =>
    {
        var popup = new TradesPopupPresenter(game.core, game.flow, new MadeUpTrades(game.core, count));
        // The panel ignores a tab click until the popup's status is Showed, so showing and
        // updating have to come before the click.
        game.flow.popup.ShowPopup(popup);
        game.flow.ForceUpdatePopups();
        popup.tradesPanel.OnTabClicked((int)tab);
    });

    [GalleryEntry("popup_trade_level", 3u), GalleryEntry("popup_trade_level_reached", 20u)]
    private static void ShowLevels(GalleryStage stage, uint level) => Open(stage, game =>
    {
        // Relies on Open having called SetTrade, and comes before the presenter is built so that
        // the presenter meets the level of this entry.
        game.me.tradeComp!.level = level;
        var popup = new TradesPopupPresenter(game.core, game.flow, new MadeUpTrades(game.core, 0));
        popup.SelectTab(TradesPopupPanels.Upgrade);
        game.flow.popup.ShowPopup(popup);
    });

    [GalleryEntry("popup_trade_post", 12u), GalleryEntry("popup_trade_post_empty", 0u)]
    private static void ShowPost(GalleryStage stage, uint count) => Open(stage, game =>
    {
        // With 0 the slot is left as it is, which makes the empty variant. Slot 0 exists because
        // Open sets the size of this inventory to 1.
        if (count > 0)
            game.me.tradeInventoryComp!.slots[0].Set(new InventoryStack(1, count));
        game.flow.playerPopup.ShowTrade();
    });

    [GalleryEntry("popup_trade_result")]
    private static void ShowResult(GalleryStage stage) => Open(stage, game => game.flow.popupFactory.ShowTradeResult(
        1, 12, Lang.Tr(Terms.UiTradeResultFinishTitle), Lang.Tr(Terms.UiTradeResultFinishDesc), Lang.Tr(Terms.UiTradeResultFinishOkBtn),
        Lang.Tr(Terms.UiTradeResultFinishCancelBtn)));

    private static void Open(GalleryStage stage, Action<GalleryGame> show) => GalleryGame.Open(stage, game =>
    {
        game.SkipStory();
        game.me.SetMoney(640, 12).SetGrowth(4000, 12).SetHealth(80, 110)
            .SetTrade(3, 900, 400, 6, 8, 900, 400, 2, 3, 1, 3, Tick.Zero).SetTradePopularity(30, 15, Tick.Zero);
        game.me.EnsureInventoryComp().container.SetSize(20);
        game.me.EnsureTradeInventoryComp().container.SetSize(1);
        show(game);
    });

    /// <summary>One of each kind first.</summary>
    private sealed class MadeUpTrades(ITarvexCore core, int count) : ITradesController
    {
        private static readonly string[] Names = ["Lena", "Bruno", "Odd_Stocking", "Mrs_Thimble"];

        /// <summary>
        /// Own trades are never offers, so special is cleared. The second is sold. The others run
        /// out after 25, 1025 and 1525 minutes, and the first of these falls under the card's 1800
        /// seconds, so its timer is red.
        /// </summary>
        public IReadOnlyList<Trade>? selfTrades => [.. Create().Select((trade, i) =>
        {
            (trade.special, trade.state) = (null, i == 1 ? TradeState.Sold : TradeState.Created);
            trade.expired = core.time.serverTick + TimeExtensions.InTicks(minutes: (uint)(25 + 500 * i));
            return trade;
        })];

        public IReadOnlyList<Trade>? limitTrades => [.. Create()];
        public IReadOnlyList<Trade>? locationTrades => limitTrades;

        /// <summary>
        /// Already finished, so the panel's await runs straight on to reading the list.
        /// </summary>
        public Task LoadSelfTrades() => Task.CompletedTask;
        public Task LoadLimitTrades() => Task.CompletedTask;
        public Task LoadLocationTrades() => Task.CompletedTask;

        /// <summary>
        /// Takes every 23rd item that has a trade price. Trades 0 and 1 are offers, bought 0 and 2
        /// times of 2, so the second counts as sold out; trade 2 costs 45 * 3 = 135 bollars, trade
        /// 3 costs 12 chachings, and trade 4 is sold. Each run makes new Trade objects, so
        /// selfTrades can change them freely.
        /// </summary>
        private IEnumerable<Trade> Create() => core.refs.itemInfo.Where(item => item.tradePrice is not null).Where((_, i) => i % 23 == 0).Take(count)
            .Select((item, i) => new Trade
            {
                itemId = item.id, itemCount = item.stackable is null ? 1 : (uint)i + 3,
                bollars = (uint)(i == 3 ? 0 : 45 * (i + 1)), chachings = i == 3 ? 12u : 0,
                ownerName = Names[i % Names.Length], ownerTradesCount = (uint)i * 7, state = i == 4 ? TradeState.Sold : TradeState.Created,
                expired = core.time.serverTick + TimeExtensions.InTicks(hours: 5),
                special = i < 2 ? new Trade.Special { count = 14, total = 50, userBoughtCount = 2 * i, userBuyLimit = 2 } : null,
            });
    }
}
