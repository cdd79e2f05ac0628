/*
 * Decides whether a user may post, buy or finish a trade and move up a trade level, and works out
 * fees and the popularity bonus. The checks return the first reason that fails and leave the
 * change itself to the caller; SetTradePopularityBonus is the one method here that writes. Tier,
 * rarity and daily limits come from the settings of the user's trade level. Both ways to upgrade,
 * for bollars or for chachings, start with TryGetTradeUpgrade, which finds the price and
 * conditions.
 */
namespace Tarvex.Core;

// Trading goes on in town only.
public static partial class UserExtensions
{
    public static bool IsInDowntown(this ITarvexUserEntity user) =>
        user.location is not null && user.space.refs.pinInfo[user.pin?.id ?? 0]?.kind?.val == PinKind.Downtown;

    /// <summary>
    /// The reference tables are reached through the owning entity, so the trade must be attached to
    /// one.
    /// </summary>
    public static ITarvexTradeLevelInfoEntity? GetLevelInfo(this ITarvexUserTrade trade) => trade.entity!.space.refs.tradeLevelInfo[trade.level];
    public static ITarvexTradeLevelInfoSettings? GetTradeSettings(this ITarvexUserEntity user) => user.trade?.GetLevelInfo()?.settings;

    /// <summary>What the player did since the last upgrade.</summary>
    public static uint GetTradeParam(this ITarvexUserEntity user, TradePointParamType type) => type switch
    {
        _ when user.trade is null => 0,
        TradePointParamType.BollarsEarned => user.trade.thisLevelBollarsEarned,
        TradePointParamType.BollarsSpent => user.trade.thisLevelBollarsSpent,
        TradePointParamType.TradesBought => user.trade.thisLevelTradesBought,
        TradePointParamType.TradesSold => user.trade.thisLevelTradesSold,
        _ => 0,
    };

    public static CanTradePostResult CanTradePost(this ITarvexUserEntity user, ITarvexInventoryStack stack)
    {
        if (!user.IsInDowntown())
            return CanTradePostResult.WrongLocation;
        // The settings are read through user.trade, so past this point it can't be null, which the
        // daily limit at the end relies on.
        if (user.space.refs.itemInfo[stack.itemId] is not { } item || stack.count == 0 || user.GetTradeSettings() is not { } settings)
            return CanTradePostResult.NotOk;
        // Durable items can be posted only when unworn: 99 of 100 is refused.
        if (item.durable is { } durable && stack.durability != durable.durability)
            return CanTradePostResult.WrongDurability;
        if (item.tradePrice is null)
            return CanTradePostResult.NotTradable;
        // An item without a rarity counts as 1; the tier below is treated the same way.
        if ((item.rare?.val ?? 1) > settings.itemMaxRarity)
            return CanTradePostResult.WrongRarity;
        if ((item.tier?.val ?? 1) > settings.itemMaxTier)
            return CanTradePostResult.WrongTier;

        return user.trade!.dayTradesPosted >= settings.postsPerDayCount ? CanTradePostResult.LimitReached : CanTradePostResult.Ok;
    }

    public static CanTradePostResult CanTradePost(this ITarvexUserEntity user, ITarvexInventoryStack stack, uint price)
    {
        // Has to run first: an Ok proves that the item and its tradePrice exist, which the lookup
        // below takes for granted.
        var result = user.CanTradePost(stack);
        if (result != CanTradePostResult.Ok)
            return result;

        var range = user.space.refs.itemInfo[stack.itemId]!.tradePrice!;
        // The price is for the whole stack: 10 items with a range of 5 to 20 may cost 50 to 200,
        // both ends included. The product is taken as ulong because count times price can exceed a
        // uint.
        return price < (ulong)stack.count * range.min || price > (ulong)stack.count * range.max ? CanTradePostResult.WrongPrice : CanTradePostResult.Ok;
    }

    /// <summary>What the seller gets.</summary>
    public static uint TakeTradeFee(uint price, uint feePercent) => (uint)(price * (100ul - Math.Min(feePercent, 100)) / 100);

    public static CanTradeBuyResult CanTradeBuy(this ITarvexUserEntity user, Trade trade)
    {
        if (!user.IsInDowntown())
            return CanTradeBuyResult.WrongLocation;
        // A trade whose created tick still lies ahead can't be bought yet.
        if (trade.state != TradeState.Created || user.currentTick < trade.created || user.space.refs.itemInfo[trade.itemId] is not { } item)
            return CanTradeBuyResult.NotOk;
        // The expiry tick itself is still good for buying.
        if (user.currentTick > trade.expired)
            return CanTradeBuyResult.Expired;

        // Special trades have a limit of their own for the user and skip the tier, rarity and
        // daily limits of CheckTradeLimits.
        var limits = trade.special is { } special
            ? special.userBoughtCount < special.userBuyLimit ? CanTradeBuyResult.Ok : CanTradeBuyResult.SpecialLimitReached
            : user.CheckTradeLimits(item);
        if (limits != CanTradeBuyResult.Ok)
            return limits;
        if (!user.HasFreeSlot())
            return CanTradeBuyResult.NoSpace;
        // A trade may ask for both currencies, and each must be covered; a price of 0 passes.
        if (user.GetMoney(MoneyKind.Bollars) < trade.bollars)
            return CanTradeBuyResult.NoBollars;

        return user.GetMoney(MoneyKind.Chaching) < trade.chachings ? CanTradeBuyResult.NoChachings : CanTradeBuyResult.Ok;
    }

    /// <summary>Whether the player's trade level allows such things.</summary>
    public static bool IsWithinTradeLevel(this ITarvexUserEntity user, ITarvexItemInfoEntity item) =>
        user.CheckTradeLimits(item) is CanTradeBuyResult.Ok or CanTradeBuyResult.DayLimitReached;

    public static CanTradeFinishResult CanTradeFinish(this ITarvexUserEntity user, Trade trade)
    {
        if (!user.IsInDowntown())
            return CanTradeFinishResult.WrongLocation;
        // A sold trade needs neither a known item nor a free slot. One that is still in Created
        // needs both.
        if (trade.state == TradeState.Sold)
            return CanTradeFinishResult.Ok;
        if (trade.state != TradeState.Created || user.space.refs.itemInfo[trade.itemId] is null)
            return CanTradeFinishResult.NotOk;

        return user.HasFreeSlot() ? CanTradeFinishResult.Ok : CanTradeFinishResult.NoSpace;
    }

    public static CanUpgradeTradePointResult CanUpgradeTradePoint(this ITarvexUserEntity user)
    {
        if (!user.TryGetTradeUpgrade(out var upgrade, out var result))
            return result;
        // Money is checked before the conditions, so a user who lacks both is told about the
        // money.
        if (!user.CanPay(upgrade.bollars, 0))
            return CanUpgradeTradePointResult.NotEnoughMoney;

        return user.MeetsTradeConditions() ? CanUpgradeTradePointResult.Ok : CanUpgradeTradePointResult.NotMeetConditions;
    }

    /// <summary>Whether all conditions of the next level are met. Its price is not among them.</summary>
    public static bool MeetsTradeConditions(this ITarvexUserEntity user)
    {
        // On the last level there is nothing to meet, and the answer is false rather than true.
        if (!user.TryGetTradeUpgrade(out var upgrade, out _))
            return false;

        // Types and values pair up by index, and whatever one list has beyond the other is
        // ignored. With no pairs the conditions count as met.
        for (var i = 0; i < Math.Min(upgrade.conditionTypes.Count, upgrade.conditionValues.Count); i++)
        {
            // GetTradeParam gives 0 for a type it doesn't know, so such a condition is met only if
            // its value is 0.
            if (user.GetTradeParam((TradePointParamType)upgrade.conditionTypes[i]) < upgrade.conditionValues[i])
                return false;
        }

        return true;
    }

    /// <summary>An upgrade for chachings has no conditions but its price.</summary>
    public static CanUpgradeTradePointResult CanPaidUpgradeTradePoint(this ITarvexUserEntity user)
    {
        if (!user.TryGetTradeUpgrade(out var upgrade, out var result))
            return result;

        return user.CanPay(0, upgrade.chaching) ? CanUpgradeTradePointResult.Ok : CanUpgradeTradePointResult.NotEnoughMoney;
    }

    public static void SetTradePopularityBonus(this UserEntity user, int bonus, Tick? bonusTick = null)
    {
        // The bonus can fill at most the gap between the level's lowest and highest popularity.
        // Without settings that gap is 0, and so is the bonus.
        var range = ((ITarvexUserEntity)user).GetTradeSettings() is { } settings ? (int)settings.maxPopularity - (int)settings.minPopularity : 0;
        var popularity = user.EnsureTradePopularityComp();
        // With popularity from 10 to 60, a bonus of 80 becomes 50 and one of -5 becomes 0.
        // Math.Max is needed because Math.Clamp throws when its upper bound is below the lower.
        var newBonus = (uint)Math.Clamp(bonus, 0, Math.Max(0, range));
        // An unchanged bonus writes nothing, so the old tick stays even when a bonusTick is
        // passed.
        if (popularity.bonus != newBonus)
            popularity.Set(popularity.min, newBonus, bonusTick ?? popularity.currentTick);
    }

    /// <summary>
    /// The daily limit must stay last: IsWithinTradeLevel reads DayLimitReached as proof that tier
    /// and rarity have passed.
    /// </summary>
    private static CanTradeBuyResult CheckTradeLimits(this ITarvexUserEntity user, ITarvexItemInfoEntity item)
    {
        if (item.tradePrice is null || user.GetTradeSettings() is not { } settings)
            return CanTradeBuyResult.NotOk;
        if ((item.tier?.val ?? 1) > settings.itemMaxTier)
            return CanTradeBuyResult.WrongTier;
        if ((item.rare?.val ?? 1) > settings.itemMaxRarity)
            return CanTradeBuyResult.WrongRarity;

        return user.trade!.dayTradesBought < settings.buysPerDayCount ? CanTradeBuyResult.Ok : CanTradeBuyResult.DayLimitReached;
    }

    /// <summary>
    /// A user without an inventory has no free slot.
    /// </summary>
    private static bool HasFreeSlot(this ITarvexUserEntity user) => user.inventory?.slots.Any(slot => slot.isEmpty) == true;

    private static bool TryGetTradeUpgrade(this ITarvexUserEntity user, out ITarvexTradeLevelInfoUpgrade upgrade, out CanUpgradeTradePointResult result)
    {
        // May be null in spite of its type, so callers may use it only when the method returns
        // true.
        upgrade = user.trade?.GetLevelInfo()?.upgrade!;
        // Filled in before success is known, so it has meaning only when the method returns false.
        result = user.trade is null ? CanUpgradeTradePointResult.NotOk : CanUpgradeTradePointResult.LastLevel;
        // The current level's row holds the upgrade, but the row of the level above must exist
        // too.
        return upgrade is not null && user.space.refs.tradeLevelInfo[user.trade!.level + 1] is not null;
    }
}
