/*
 * Carries out what players ask of the trading post, and starts their daily counts afresh. Each
 * request system first checks whether the request is allowed and returns false before it has
 * changed anything. After that, goods, money and the lot's state change within the same call, and
 * Market.Put notes the lot for the next save. The Can... checks matter because the steps behind
 * them, such as PayUnchecked and GiveLot, rely on them.
 */
using static Tarvex.Core.UserExtensions;

namespace Tarvex.Server;

/// <summary>A request of the trading post: done or refused.</summary>
public abstract class TradeOperationSystem<T>(ServerUser user, Market market) : UserTaskSystem<T>(user) where T : class, IOperationComponent<bool>
{
    protected readonly Market _market = market;

    /// <summary>
    /// A player without tradeComp is refused here, so the systems below always get a component to
    /// work with.
    /// </summary>
    protected sealed override bool Execute(T command) => _user.entity.tradeComp is { } trade && Execute(command, trade);

    protected abstract bool Execute(T command, UserTradeComponent trade);
}

/// <summary>Puts what lies in the trade slot up for sale.</summary>
public sealed class TradePostSystem(ServerUser user, Market market) : TradeOperationSystem<InputTradePostComponent>(user, market)
{
    protected override bool Execute(InputTradePostComponent command, UserTradeComponent trade)
    {
        if (_user.entity.tradeInventoryComp?.GetSlot(0) is not { } slot
            || _user.entity.CanTradePost(slot, command.price) != CanTradePostResult.Ok)
            return false;

        // The stack must be read before the slot is cleared. tradesSold goes into the lot as it is
        // now; later sales do not change the number on this lot.
        _market.Add(_user.id, _user.entity.nameComp?.nick ?? "", trade.tradesSold, slot.stack, command.price);
        slot.Clear();
        trade.dayTradesPosted++;
        trade.MarkChanged();
        return true;
    }
}

public sealed class TradeBuySystem(ServerUser user, Market market) : TradeOperationSystem<InputTradeBuyComponent>(user, market)
{
    protected override bool Execute(InputTradeBuyComponent command, UserTradeComponent trade)
    {
        // Ordinary lots are looked up first, then the special offers, which are worked out for
        // this buyer. Nobody can buy a lot of their own.
        if ((_market.Find(command.tradeId) ?? _market.offers.Find(command.tradeId, _user.id)) is not { } lot || lot.ownerId == _user.id
            || _user.entity.CanTradeBuy(lot) != CanTradeBuyResult.Ok)
            return false;

        _user.GiveLot(lot);
        _user.entity.PayUnchecked(lot.bollars, lot.chachings);
        // All buyers share the one lot of a special offer, so only the count for this buyer goes
        // up and its state stays. It does not add to dayTradesBought either.
        if (lot.special is not null)
            _market.offers.CountPurchase(lot, _user.id);
        else
        {
            // Nobody collects the money for a lot owned by Guid.Empty, so it is completed at once
            // and Put drops it. A player's lot stays in the market as Sold until its owner
            // finishes it.
            lot.state = lot.ownerId == Guid.Empty ? TradeState.Completed : TradeState.Sold;
            _market.Put(lot);
            trade.dayTradesBought++;
        }

        trade.bollarsSpent += lot.bollars;
        trade.thisLevelBollarsSpent += lot.bollars;
        trade.tradesBought++;
        trade.thisLevelTradesBought++;
        trade.MarkChanged();
        return true;
    }
}

/// <summary>Collects the money for a sold lot, less the fee, or takes an unsold one back.</summary>
public sealed class TradeFinishSystem(ServerUser user, Market market) : TradeOperationSystem<InputTradeFinishComponent>(user, market)
{
    protected override bool Execute(InputTradeFinishComponent command, UserTradeComponent trade)
    {
        // Whoever takes a thing back must not get money for it, or the other way round.
        if (_market.Find(command.tradeId) is not { } lot || lot.ownerId != _user.id || command.cancel != (lot.state == TradeState.Created)
            || _user.entity.CanTradeFinish(lot) != CanTradeFinishResult.Ok)
            return false;

        if (lot.state == TradeState.Sold)
        {
            // Without trade settings there is no fee. The fee is taken from bollars only;
            // chachings are paid out in full.
            var fee = ((ITarvexUserEntity)_user.entity).GetTradeSettings()?.feePercent ?? 0;
            var earned = UserExtensions.TakeTradeFee(lot.bollars, fee);
            _user.entity.AddMoney(earned, lot.chachings);
            trade.bollarsEarned += earned;
            trade.thisLevelBollarsEarned += earned;
            trade.tradesSold++;
            trade.thisLevelTradesSold++;
            trade.MarkChanged();
            lot.state = TradeState.Completed;
        }
        else
        {
            _user.GiveLot(lot);
            lot.state = TradeState.Cancelled;
        }

        // Both outcomes are states that Put removes from the market, so a second request for the
        // same lot finds nothing and cannot pay or give back twice.
        _market.Put(lot);
        return true;
    }
}

public sealed class TradeUpgradeSystem(ServerUser user, Market market) : TradeOperationSystem<InputTradeUpgradeComponent>(user, market)
{
    protected override bool Execute(InputTradeUpgradeComponent command, UserTradeComponent trade)
    {
        if (_user.entity.CanUpgradeTradePoint() != CanUpgradeTradePointResult.Ok)
            return false;

        // The price is read before RaiseTradeLevel, as it belongs to the level that the player is
        // leaving.
        _user.entity.PayUnchecked(trade.GetLevelInfo()!.upgrade!.bollars, 0);
        _user.RaiseTradeLevel(trade);
        return true;
    }
}

/// <summary>
/// Raises the level just as TradeUpgradeSystem does, but has its own check and takes chachings
/// instead of bollars.
/// </summary>
public sealed class TradePaidUpgradeSystem(ServerUser user, Market market)
    : TradeOperationSystem<InputTradePaidUpgradeComponent>(user, market)
{
    protected override bool Execute(InputTradePaidUpgradeComponent command, UserTradeComponent trade)
    {
        if (_user.entity.CanPaidUpgradeTradePoint() != CanUpgradeTradePointResult.Ok)
            return false;

        _user.entity.PayUnchecked(0, trade.GetLevelInfo()!.upgrade!.chaching);
        _user.RaiseTradeLevel(trade);
        return true;
    }
}

/// <summary>Each day brings new posts and purchases.</summary>
public sealed class TradeDaySystem(ServerUser user) : IExecuteSystem
{
    public void Execute()
    {
        if (user.entity.tradeComp is not { } trade || trade.dayUpdateTick > trade.currentTick)
            return;

        (trade.dayTradesPosted, trade.dayTradesBought) = (0, 0);
        // Reckoned from the current tick and not from the old dayUpdateTick, so a player who was
        // away for several days gets one reset, not one for each day.
        trade.dayUpdateTick = trade.currentTick.GetNextRollTick(user.realm.refs.globalEntity.tradeComp!.resetLimitsPeriodMs);
        trade.MarkChanged();
    }
}

internal static class TradeExtensions
{
    /// <summary>
    /// Needs an empty slot, as First throws without one. Both callers give the lot before they take
    /// money or change its state.
    /// </summary>
    public static void GiveLot(this ServerUser user, Trade lot) => user.entity.inventoryComp!.slots.First(slot => slot.isEmpty)
        .Set(new InventoryStack(lot.itemId, lot.itemCount).WithDefaults(user.realm.refs));

    /// <summary>
    /// Does not take the price; callers pay first. Progress within the level starts again at 0,
    /// while the overall totals stay.
    /// </summary>
    public static void RaiseTradeLevel(this ServerUser user, UserTradeComponent trade)
    {
        trade.level++;
        (trade.thisLevelBollarsEarned, trade.thisLevelBollarsSpent, trade.thisLevelTradesBought, trade.thisLevelTradesSold) = (0, 0, 0, 0);
        trade.MarkChanged();

        // The level has already gone up, so minPopularity is that of the new level. Without
        // settings the old minimum stays, and a running bonus keeps its size and tick.
        var popularity = user.entity.EnsureTradePopularityComp();
        popularity.Set(trade.GetLevelInfo()?.settings?.minPopularity ?? popularity.min, popularity.bonus, popularity.bonusTick);
    }
}
