using System.Globalization;
using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>Something for sale, or what has become of it.</summary>
public sealed class TradesCardPresenter : TarvexSingleReactivePresenter
{
    private const int RedTimerSeconds = 1800;

    private readonly TradesPanelPresenter _owner;
    private readonly ITarvexCore _core;
    private readonly TarvexAppFlow _flow;

    /// <param name="isOwn">The player sells it.</param>
    public TradesCardPresenter(TradesPanelPresenter owner, Trade trade, bool isOwn, ITarvexCore core, TarvexAppFlow flow) : base(flow.rps)
    {
        (_owner, _core, _flow, this.trade, this.isOwn) = (owner, core, flow, trade, isOwn);
        slot = new GoodsSlotPresenter(core.refs, flow, new InventoryStack(trade.itemId, trade.itemCount));
        itemTitleLabel = core.refs.itemInfo[trade.itemId]?.GetPaintedName(core.refs) ?? "";
        (buyButton, claimButton, cancelButton) =
            (new TarvexPriceButtonPresenter(flow.rps), new TarvexTextButtonPresenter(flow.rps), new TarvexTextButtonPresenter(flow.rps));
    }

    public Trade trade { get; }
    public bool isOwn { get; }
    public ReadOnlySlotPresenter slot { get; }
    public string itemTitleLabel { get; }

    /// <summary>Books have long names, which end in how much one learns.</summary>
    public bool isBook => _core.refs.itemInfo[trade.itemId]?.perk is not null;

    public TarvexPriceButtonPresenter buyButton { get; }
    public TarvexTextButtonPresenter claimButton { get; }
    public TarvexTextButtonPresenter cancelButton { get; }

    public UserExtensions.MoneyKind moneyKind => trade.chachings != 0 ? UserExtensions.MoneyKind.Chaching : UserExtensions.MoneyKind.Bollars;
    public uint price => trade.chachings != 0 ? trade.chachings : trade.bollars;

    /// <summary>What a buyer pays; for what the player has sold, what is left of that after the fee.</summary>
    public uint shownPrice => isOwn && isSold && trade.chachings == 0
        ? UserExtensions.TakeTradeFee(trade.bollars, _core.world.me.GetTradeSettings()?.feePercent ?? 0)
        : price;

    /// <summary>The post itself sells it, and not for long.</summary>
    public bool isOffer => trade.special is not null;

    /// <summary>There is none left for this player.</summary>
    public bool isSold => trade.state == TradeState.Sold || trade.special is { } offer && offer.userBoughtCount >= offer.userBuyLimit;

    /// <summary>Only known of the player's own offers. For those of others, the server checks it when one buys.</summary>
    public bool isExpired => isOwn && !isSold && trade.expired < _core.time.serverTick;

    /// <summary>Who sells it; of the player's own, for how long, or what has become of it.</summary>
    public string nameLabel { get; private set; } = "";

    public string noteLabel { get; private set; } = "";

    /// <summary>Stands in place of the button to buy.</summary>
    public string stateLabel { get; private set; } = "";

    /// <summary>How many the post has left, and for how long.</summary>
    public string offerLabel { get; private set; } = "";

    private long ticksLeft => trade.expired - _core.time.serverTick;

    protected override void OnAttached()
    {
        base.OnAttached();
        Bind(_flow.rareTick.tickSignal, SetDirty);
        Bind(buyButton, () => _owner.Buy(this));
        Bind(claimButton, () => _owner.Finish(this));
        Bind(cancelButton, () => _owner.Finish(this));
        buyButton.SetTexts("", price.ToStringWithSeparatedThousandths());
        buyButton.SetMoneyIcon(moneyKind);
        claimButton.SetText(Lang.Tr(Terms.UiDailyClaimBtn));
        cancelButton.SetText(Lang.Tr(Terms.UiCancelButton));
    }

    protected override void Validate()
    {
        base.Validate();
        var state = isSold ? Lang.Tr(isOwn ? Terms.UiTradeCardSold : Terms.UiTradeCardBought).Paint(Colors.Default.GreenLight)
            : isExpired ? Lang.Tr(Terms.UiTradeCardExpired).Paint(Colors.Text.Red) : "";
        stateLabel = isOwn ? "" : state;
        buyButton.SetVisible(!isOwn && !isSold);
        claimButton.SetVisible(isOwn && trade.state == TradeState.Sold);
        cancelButton.SetVisible(isOwn && trade.state == TradeState.Created);
        if (trade.special is { } offer)
        {
            var count = $"{offer.userBoughtCount}/{offer.userBuyLimit}".Paint(isSold ? Colors.Text.Red : Colors.Default.Orange);
            (nameLabel, noteLabel) = (Lang.Tr(Terms.UiTradeCardDevNick), Lang.Tr(Terms.UiTradeCardLimited, [count]));
            offerLabel = $"{Lang.Tr(Terms.UiTradeCardLeft, [$"{offer.count}/{offer.total}"])}, {FormatTimer()}";
        }
        else if (!isOwn)
        {
            (nameLabel, noteLabel) = (trade.ownerName, Lang.Tr(Terms.UiTradeCardDeals, trade.ownerTradesCount));
        }
        else
        {
            var end = DateTime.Now.AddSeconds(ticksLeft / (double)TimeExtensions.TicksPerSecond);
            (nameLabel, noteLabel) = state != "" ? (state, "") : (FormatTimer(), end.ToString("dd.MM HH:mm", CultureInfo.InvariantCulture));
        }
    }

    private string FormatTimer()
    {
        var text = TimeHelper.FormatTimeSpan(Math.Max(0, ticksLeft));
        return ticksLeft / TimeExtensions.TicksPerSecond <= RedTimerSeconds ? text.Paint(Colors.Text.Red) : text;
    }
}
