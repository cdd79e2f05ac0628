/*
 * Keeps one list of trades on show and carries out what the player does with it. Opening the
 * panel, picking a tab, buying and finishing all end in LoadCards, which empties the list, sets
 * Loading, waits for the controller and makes a new card for each trade. Buy and Finish check with
 * the player entity and then run the operation through Run. The rare tick reloads the market when
 * its round is over and otherwise refreshes quietly. SetStatus is the one place where panelStatus
 * changes, and it tells the owning popup, whose status in turn decides whether a tab can be
 * picked.
 */
using Ostrel;
using Tarvex.Core;
using TarvexLib;
using TarvexLib.Kit;
using static Tarvex.Core.UserExtensions;

namespace Game;

public enum TradesPanelType
{
    /// <summary>From everywhere, as many as the player's level lets them see.</summary>
    LimitTrades = 0,

    LocationTrades = 1,
    SelfTrades = 2,
}

/// <summary>What is for sale, by who sells it. The player buys, takes what their own things have earned, and offers more.</summary>
public sealed class TradesPanelPresenter : TarvexSingleReactivePresenter, ITabOwner
{
    /// <summary>
    /// Indexed by TradesPanelType, so the order must follow its values: SelfTrades is 2 and finds
    /// the third entry. The texts are terms, translated where they are used.
    /// </summary>
    private static readonly (Sign sign, string title, string empty)[] Tabs =
    [
        (Sign.Globe, Terms.UiTradePointTabLimitTrades, Terms.UiTradePointEmptyLimitTrades),
        (Sign.People, Terms.UiTradePointTabLocationTrades, Terms.UiTradePointEmptyLocationTrades),
        (Sign.Person, Terms.UiTradePointTabSelfTrades, Terms.UiTradePointEmptySelfTrades),
    ];

    /// <summary>
    /// Least time between two quiet refreshes. It is only checked on the rare tick, so the real gap
    /// can be longer.
    /// </summary>
    private const long RefreshMs = 5000;

    private readonly TradesPopupPresenter _owner;
    private readonly ITarvexCore _core;
    private readonly TarvexAppFlow _flow;
    private readonly ITradesController _tradesController;
    private readonly QzSignalEmitter _tabChangedSignal = new(emitOnBind: false);

    /// <summary>None if the server did not answer.</summary>
    private IReadOnlyList<Trade>? _trades = [];

    /// <summary>
    /// Which round the cards were last loaded in, counted as server time divided by Trade.RoundMs.
    /// </summary>
    private long _round;
    /// <summary>
    /// Server time of the last request, whether it came from a full load or a quiet refresh.
    /// </summary>
    private long _askedMs;

    public TradesPanelPresenter(TradesPopupPresenter owner, ITarvexCore core, TarvexAppFlow flow, ITradesController tradesController) : base(flow.rps)
    {
        (_owner, _core, _flow, _tradesController) = (owner, core, flow, tradesController);
        // The position in Tabs becomes the index that comes back through OnTabClicked.
        tabs = [.. Tabs.Select((tab, i) => new BaseIconTabButtonPresenter(flow.rps, this, i, tab.sign, Lang.Tr(tab.title)))];
        (newDealButton, advertiseButton, rulesButton) =
            (new TarvexTextButtonPresenter(flow.rps), new TarvexTextButtonPresenter(flow.rps), new TarvexTextButtonPresenter(flow.rps));
    }

    public TradesPopupStatus panelStatus { get; private set; }
    public IQzSignal tabChangedSignal => _tabChangedSignal;
    public int selectedTabIdx { get; private set; }
    public TradesPanelType panelType => (TradesPanelType)selectedTabIdx;
    public IReadOnlyList<BaseIconTabButtonPresenter> tabs { get; }

    public SkrolMvpWrapperPresenter<TradesCardPresenter> cards { get; } = new([]);

    public TarvexTextButtonPresenter newDealButton { get; }
    public TarvexTextButtonPresenter advertiseButton { get; }
    public TarvexTextButtonPresenter rulesButton { get; }

    /// <summary>Why there is nothing; empty while there is, or while nobody knows yet.</summary>
    public string emptyLabel { get; private set; } = "";

    /// <summary>How the player stands: names and values.</summary>
    public IReadOnlyList<(string label, string value)> numbers { get; private set; } = [];

    private ITarvexUserEntity me => _core.world.me;
    /// <summary>
    /// Server time in milliseconds, the unit of RoundMs and RefreshMs; the clock itself counts
    /// ticks.
    /// </summary>
    private long now => _core.time.serverTick.TickToTime();

    /// <summary>Nothing happens while the server is asked.</summary>
    public void OnTabClicked(int index)
    {
        _flow.soundManager.Play(SoundName.UiClick);
        SelectTab((TradesPanelType)index).Forget();
    }

    /// <summary>
    /// Checks, asks, buys, reloads and then tells the result. Every early return leaves the list as
    /// it was.
    /// </summary>
    public async Task Buy(TradesCardPresenter card)
    {
        _flow.soundManager.Play(SoundName.UiClick);
        // Tell still needs the trade after Run has replaced the cards.
        var trade = card.trade;
        var result = me.CanTradeBuy(trade);
        // Too little money is not refused at once: the bank controller gets a say, and if it
        // answers that the player can pay, the purchase goes on. Any other obstacle ends here with
        // its own message.
        if (result is CanTradeBuyResult.NoBollars or CanTradeBuyResult.NoChachings)
        {
            if (!await _flow.bankController.CanPayAsync(card.price, card.moneyKind))
            {
                card.ShowNotify(_flow.notificationManager, Lang.Tr(Terms.NotifyCantPay));
                return;
            }
        }
        else if (result != CanTradeBuyResult.Ok)
        {
            card.ShowNotify(_flow.notificationManager, result.GetLang());
            return;
        }

        var price = Const.RichSprites.GetStringIcon(card.moneyKind) + card.price.ToStringWithSeparatedThousandths().Paint(Colors.Default.White);
        var isSure = await Ask(
            trade, Terms.UiTradeResultBuyTitle, Lang.Tr(Terms.UiTradeResultBuyDesc, [card.itemTitleLabel.Bold(), price]), Terms.UiBuyButton,
            Terms.UiCancelButton);
        if (!isSure)
            return;

        if (await Run(() => _core.ops.TradeBuy(trade.tradeId)))
            await Tell(trade, Terms.UiTradeResultBuySuccessTitle, Terms.UiTradeResultBuySuccessDesc);
        else
            await Tell(trade, Terms.UiTradeResultBuyFailTitle, Terms.UiTradeResultBuyFailDesc);
    }

    /// <summary>Takes the money for what was sold, or back what was not.</summary>
    public async Task Finish(TradesCardPresenter card)
    {
        _flow.soundManager.Play(SoundName.UiClick);
        var trade = card.trade;
        var result = me.CanTradeFinish(trade);
        if (result != CanTradeFinishResult.Ok)
        {
            card.ShowNotify(_flow.notificationManager, result.GetLang());
            return;
        }

        // Taking the money for a sold trade needs no question and reports nothing afterwards; the
        // reloaded list shows the outcome. Only taking back an unsold one goes on to ask.
        if (trade.state == TradeState.Sold)
        {
            await Run(() => _core.ops.TradeFinish(trade.tradeId, cancel: false));
            return;
        }

        var isSure = await Ask(
            trade, Terms.UiTradeResultFinishTitle, Lang.Tr(Terms.UiTradeResultFinishDesc), Terms.UiTradeResultFinishOkBtn,
            Terms.UiTradeResultFinishCancelBtn);
        if (!isSure)
            return;

        if (await Run(() => _core.ops.TradeFinish(trade.tradeId, cancel: true)))
            await Tell(trade, Terms.UiTradeResultFinishSuccessTitle, Terms.UiTradeResultFinishSuccessDesc);
        else
            await Tell(trade, Terms.UiTradeResultFinishFailTitle, Terms.UiTradeResultFinishFailDesc);
    }

    protected override void OnAttached()
    {
        base.OnAttached();
        Bind(_flow.rareTick.tickSignal, OnRareTick);
        // The numbers come from these two, so a change in either works them out again.
        With(_flow.clientObserver).Bind(me.trade, SetDirty).Bind(me.tradePopularity, SetDirty);
        newDealButton.SetText(Lang.Tr(Terms.UiTradePointNewDealBtn));
        advertiseButton.SetText(Lang.Tr(Terms.UiTradePointAdvertiseBtn));
        rulesButton.SetText(Lang.Tr(Terms.UiTradePointRules));
        Bind(newDealButton, OnNewDealClicked);
        Bind(advertiseButton.onClick, OnAdvertiseClicked);
        Bind(rulesButton.onClick, OnRulesClicked);
        LoadCards().Forget();
    }

    protected override void Validate()
    {
        base.Validate();
        // An empty list and a missing one read differently: null gives the text for a server
        // error, an empty list the text of the current tab.
        emptyLabel = panelStatus == TradesPopupStatus.Loading || cards.count > 0
            ? "" : Lang.Tr(_trades is null ? Terms.ServerErrorText : Tabs[selectedTabIdx].empty);
        newDealButton.SetVisible(panelType != TradesPanelType.LimitTrades);
        // Without trade data or settings for the player's level there are no rows at all.
        numbers = me.trade is { } trade && me.GetTradeSettings() is { } level ? [.. FindNumbers(trade, level)] : [];
    }

    /// <summary>
    /// Gives three rows for the own tab, two for the location and three for the market.
    /// TradesPanelView builds rows for three, so a fourth needs a change there.
    /// </summary>
    private IEnumerable<(string label, string value)> FindNumbers(ITarvexUserTrade trade, ITarvexTradeLevelInfoSettings level)
    {
        // The bonus counts from the level's minimum: a minimum of 100 and a bonus of 30 show 130.
        // While the popularity is not known it shows 0, not the minimum.
        var popularity = me.tradePopularity is { } known ? level.minPopularity + known.bonus : 0;
        yield return (Lang.Tr(Terms.UiTradePointPopularity), $"{popularity}/{level.maxPopularity}");

        if (panelType == TradesPanelType.SelfTrades)
        {
            yield return (Lang.Tr(Terms.UiTradePointSales), Count(trade.dayTradesPosted, level.postsPerDayCount));
            yield return (Lang.Tr(Terms.UiTradePointSelfDeals, trade.tradesSold), "");
            yield break;
        }

        yield return (Lang.Tr(Terms.UiTradePointPurchases), Count(trade.dayTradesBought, level.buysPerDayCount));
        if (panelType == TradesPanelType.LimitTrades)
        {
            // What remains of the current round. With a round of 3,600,000 ms and 1,000,000 of
            // them gone, 2,600,000 are left, which are then turned into ticks for the formatter.
            var left = Trade.RoundMs - now % Trade.RoundMs;
            yield return (Lang.Tr(Terms.UiTradePointTimer), TimeHelper.FormatTimeSpan(left / TimeExtensions.MsPerTick));
        }

        // Reaching the limit already paints it red: 5/5 is red, 4/5 is not.
        static string Count(uint count, uint limit) => count >= limit ? $"{count}/{limit}".Paint(Colors.Default.Red) : $"{count}/{limit}";
    }

    /// <summary>The market changes every hour; what players offer can change at any time.</summary>
    private void OnRareTick()
    {
        // Comes before the check of the status so that the timer row moves on at each tick, even
        // while something loads.
        SetDirty();
        if (panelStatus != TradesPopupStatus.Showed)
            return;

        // A new round replaces the whole market, so this is a full load with the empty places
        // shown. Within a round the market is asked again only if the last answer was missing; the
        // other tabs are refreshed every time RefreshMs has passed.
        if (panelType == TradesPanelType.LimitTrades && now / Trade.RoundMs != _round)
            LoadCards().Forget();
        else if ((panelType != TradesPanelType.LimitTrades || _trades is null) && now - _askedMs >= RefreshMs)
            RefreshCards().Forget();
    }

    private async Task SelectTab(TradesPanelType tab)
    {
        // Drops the request while the popup is busy, so a second load does not start on top of the
        // first.
        if (_owner.status != TradesPopupStatus.Showed)
            return;

        selectedTabIdx = (int)tab;
        // Sent after the index is set, so that listeners read the new tab.
        _tabChangedSignal.Emit();
        await LoadCards();
    }

    private async Task LoadCards()
    {
        // Noted before the wait. If the round turns while the answer is on its way, the next tick
        // sees another number and loads again.
        _round = now / Trade.RoundMs;
        cards.ResetItems([]);
        SetStatus(TradesPopupStatus.Loading);
        ShowCards(await LoadTrades());
        SetStatus(TradesPopupStatus.Showed);
    }

    /// <summary>Loads the list in the background, and shows it only if something is new.</summary>
    private async Task RefreshCards()
    {
        // Remembers what was on show when the request went out, to be compared after the wait. The
        // list is compared by reference.
        var (tab, shown) = (panelType, _trades);
        var trades = await LoadTrades();

        // The player may have asked for another list meanwhile.
        if (trades is null || (panelType, _trades) != (tab, shown) || panelStatus != TradesPopupStatus.Showed)
            return;

        // The same trades in the same order and states count as nothing new, and the cards stay,
        // so the list is not rebuilt under the player's hands every few seconds.
        if (shown is not null && Describe(trades).SequenceEqual(Describe(shown)))
            return;

        ShowCards(trades);
        SetDirty();

        static IEnumerable<(Guid, TradeState)> Describe(IReadOnlyList<Trade> trades) => trades.Select(trade => (trade.tradeId, trade.state));
    }

    /// <summary>
    /// Gives null if the controller has no list. The tab is read once, so the list that is returned
    /// belongs to the one that was loaded even if the player changes tabs meanwhile.
    /// </summary>
    private async Task<IReadOnlyList<Trade>?> LoadTrades()
    {
        var tab = panelType;
        _askedMs = now;
        await (tab switch
        {
            TradesPanelType.LimitTrades => _tradesController.LoadLimitTrades(),
            TradesPanelType.LocationTrades => _tradesController.LoadLocationTrades(),
            _ => _tradesController.LoadSelfTrades(),
        });
        return tab switch
        {
            TradesPanelType.LimitTrades => _tradesController.limitTrades,
            TradesPanelType.LocationTrades => _tradesController.locationTrades,
            _ => _tradesController.selfTrades,
        };
    }

    /// <summary>
    /// Null gives no cards but is kept in _trades, where emptyLabel and the rare tick look for it.
    /// </summary>
    private void ShowCards(IReadOnlyList<Trade>? trades)
    {
        _trades = trades;
        cards.ResetItems([.. (trades ?? []).Select(trade => new TradesCardPresenter(this, trade, panelType == TradesPanelType.SelfTrades, _core, _flow))]);
    }

    /// <summary>Runs an operation, then loads the list anew, whatever the result.</summary>
    private async Task<bool> Run(Func<Task<bool>> operation)
    {
        // Set before the operation starts, so the rare tick loads nothing meanwhile. LoadCards
        // sets Showed again at its end.
        SetStatus(TradesPopupStatus.Loading);
        var isDone = await operation();
        await LoadCards();
        return isDone;
    }

    /// <summary>
    /// The status is stored before the owner is told, so the owner can read the new one.
    /// </summary>
    private void SetStatus(TradesPopupStatus status)
    {
        panelStatus = status;
        SetDirty();
        _owner.OnStatusSetted();
    }

    private async Task OnNewDealClicked()
    {
        _flow.soundManager.Play(SoundName.UiClick);
        _flow.playerPopup.ShowTrade();
        // Waits until the player's popup is done, then turns to the own trades, where a newly
        // posted one would be.
        await _flow.playerPopup.playerPopupPresenter!.promise;
        await SelectTab(TradesPanelType.SelfTrades);
    }

    private void OnAdvertiseClicked()
    {
        _flow.soundManager.Play(SoundName.UiClick);
        _owner.Hide();
        _core.ops.TradePromote();
    }

    private void OnRulesClicked()
    {
        _flow.soundManager.Play(SoundName.UiClick);
        _flow.popupFactory.ShowTradeRules().Forget();
    }

    /// <summary>
    /// The text comes already translated, unlike the title and buttons, because Buy fills the item
    /// and price into it. True means that the player agreed.
    /// </summary>
    private Task<bool> Ask(Trade trade, string title, string text, string ok, string cancel) =>
        _flow.popupFactory.ShowTradeResult(trade.itemId, trade.itemCount, Lang.Tr(title), text, Lang.Tr(ok), Lang.Tr(cancel));

    /// <summary>
    /// Like Ask but with a single button, so the answer carries nothing and is not passed on.
    /// </summary>
    private Task Tell(Trade trade, string title, string text) =>
        _flow.popupFactory.ShowTradeResult(trade.itemId, trade.itemCount, Lang.Tr(title), Lang.Tr(text), Lang.Tr(Terms.UiOkButton));
}
