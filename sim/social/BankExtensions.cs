/*
 * Answers questions about the bank by setting two things side by side: the info entity, which
 * describes an entry for sale, and the bank entity with the same id, which holds this player's
 * counter, expiry, account or subscription. A player may have no bank entity for an entry, which
 * then counts as not bought and not expired. Badges build on CanBuyPosition, and that in turn on
 * the buy counter and the expiry. The inbox is judged in the same way, by ticks. Nothing here
 * changes state.
 */
namespace Tarvex.Core;

/// <summary>What the bank offers, at which price, and whether one can have it now.</summary>
public static partial class BankExtensions
{
    /// <summary>How often a subscription pays, in ticks.</summary>
    public static readonly uint SubscriptionPeriod = TimeExtensions.InTicks(days: 1);

    /// <summary>
    /// The share of its capacity from which an account is worth a notification: of 500, an amount
    /// of 450 counts and 350 does not.
    /// </summary>
    private const float FullAccount = 0.8f;

    /// <summary>Prices are in chachings or, for what the shop of the device sells, product ids.</summary>
    public readonly record struct BankPriceData(
        ITarvexBankInfoEntity bankInfoEntity, int oldPrice, int actPrice, string? oldInApp, string? actInApp, bool isForChachings, bool isForReals,
        bool isForFree, bool isForAd);

    public static bool IsSpecial(this ITarvexBankInfoEntity info) => info.special is not null;
    public static bool IsDaily(this ITarvexBankInfoEntity info) => info.daily is not null;
    public static bool IsOffer(this ITarvexBankInfoEntity info) => info.IsSpecial() || info.IsDaily();
    /// <summary>
    /// An offer is a position as it stands; a script or an account also needs both an order and a
    /// category.
    /// </summary>
    public static bool IsPosition(this ITarvexBankInfoEntity info) =>
        info.IsOffer() || (info.script is not null || info.account is not null) && info is { order: not null, category: not null };
    public static bool IsCategory(this ITarvexBankInfoEntity info) => info is { folder: not null, category: not null };
    /// <summary>
    /// An entry with adInfo but no price counts as free here, while isForFree in GetPriceData
    /// leaves it out.
    /// </summary>
    public static bool IsFree(this ITarvexBankInfoEntity info) => info is { price: null, inApp: null };
    public static bool IsSale(this ITarvexBankInfoEntity info, ITarvexBankSpace bank) => info.fakePrice is not null || info.fakeInApp is not null;

    /// <summary>Safe pockets are sold one after the other, five in all.</summary>
    public static ITarvexBankInfoEntity? GetPocket(this ITarvexBankInfoSpace bankInfo, uint number) => bankInfo.FindByIdent($"oxv.pocket_{number}");

    public static BankBadge GetBadgeType(this ITarvexBankInfoEntity info, ITarvexBankSpace bank)
    {
        // Categories and entries with x5 or x10 skip the question whether they can be bought, and
        // so can show a badge regardless.
        if (!info.IsCategory() && info is { x5: null, x10: null })
        {
            if (!info.IsPosition() || info.CanBuyPosition(bank) != CanBuyPositionResult.Ok)
                return BankBadge.None;
            if (info.IsFree())
                return BankBadge.Free;
        }

        // A limit outranks the badge that the entry names itself.
        if (info.limited is not null)
            return info.IsOffer() ? BankBadge.Best : BankBadge.Limited;

        return info.badge?.val ?? BankBadge.None;
    }

    /// <summary>Some offers open only when another is sold out.</summary>
    public static CanBuyPositionResult CanBuyPosition(this ITarvexBankInfoEntity info, ITarvexBankSpace bank)
    {
        // The parent is asked by the same method, so a chain of offers opens link by link, and the
        // parents must not lead round in a circle. With a parent limited to 3, two purchases leave
        // this one at NotYet and the third opens it. A parent that has merely expired keeps it
        // shut.
        if (info.ident is { } ident && bank.refs.global.constants?.GetParentBank(ident.name) is { } parent
            && bank.refs.bankInfo.FindByIdent(parent) is { } parentInfo && parentInfo.CanBuyPosition(bank) != CanBuyPositionResult.SoldOut)
            return CanBuyPositionResult.NotYet;
        // Without a limit the comparison is with null and therefore false, so the entry does not
        // sell out.
        if (bank.GetBuyCounter(info.id) >= info.limited?.max)
            return CanBuyPositionResult.SoldOut;

        return bank[info.id]?.IsExpired() == true ? CanBuyPositionResult.Expired : CanBuyPositionResult.Ok;
    }

    public static byte GetBuyCounter(this ITarvexBankSpace bank, uint bankId) => bank[bankId]?.counter?.val ?? 0;

    public static BankPriceData GetPriceData(this ITarvexBankInfoEntity info, ITarvexBankSpace bank)
    {
        // The product id is the entry's own name; inApp merely tells that there is one. Null means
        // not sold for real money, an empty text that the name is missing.
        var (price, ident) = ((int)(info.price?.chaching ?? 0), info.inApp is null ? null : info.ident?.name ?? "");
        // A fake price shows up as the old one: price 80 with fake price 100 gives oldPrice 100
        // and actPrice 80. Without it both are 80.
        return new BankPriceData(
            info,
            oldPrice: info.price is null ? 0 : (int?)info.fakePrice?.chaching ?? price,
            actPrice: price,
            oldInApp: ident is null ? null : info.fakeInApp?.id ?? ident,
            actInApp: ident,
            isForChachings: info.price is not null,
            isForReals: info.inApp is not null,
            isForFree: info is { price: null, adInfo: null, inApp: null },
            isForAd: info.adInfo is not null);
    }

    public static bool IsExpired(this ITarvexBankEntity entity) => entity.expirable is { } expirable && expirable.tick <= entity.currentTick;
    public static ITarvexBankInfoEntity? GetInfo(this ITarvexBankEntity entity) => entity.space.refs.bankInfo[entity.id];

    /// <summary>
    /// Daily offers come first, then special ones. The cast needs the entities to be BankEntity.
    /// </summary>
    public static IEnumerable<ITarvexBankEntity> GetCurrentOffers(this ITarvexBankSpace bank) =>
        bank.Where(entity => entity.daily is not null)
            .Concat(bank.Where(entity => ((BankEntity)entity).specialComp is not null)).Where(entity => !entity.IsExpired());

    /// <summary>What waits in the inbox unseen, without presents that have spoiled.</summary>
    public static int GetNewInboxItemsCount(this ITarvexInboxSpace inbox) => inbox.Count(entity => entity.unacked is not null && !IsSpoiled(entity));

    public static int GetBankAccountsNotificationsCount(this ITarvexBankSpace bank) => bank.Count(entity =>
        entity.account is { } account && entity.GetInfo()?.account is { } info && account.amount / (float)info.capacity >= FullAccount);

    public static int GetBankSubscriptionsNotificationsCount(this ITarvexBankSpace bank) =>
        bank.Count(entity => entity.subscription is { } subscription && subscription.nextAwardTick <= entity.currentTick);

    /// <summary>
    /// The period under way counts as a whole one: two and a half days before finishAwardTick this
    /// is 2 + 1 = 3, and at that very tick 1.
    /// </summary>
    public static int GetLeftSubscriptionPeriods(this ITarvexBankEntity entity) =>
        entity.subscription is { } subscription ? (int)((subscription.finishAwardTick - entity.currentTick) / SubscriptionPeriod + 1) : 0;

    /// <summary>How long a present keeps. Null for what does not spoil.</summary>
    public static long? GetTicksToSpoil(this ITarvexInboxEntity entity) =>
        entity.disposable is not null && entity.space.refs.global.inboxEntityLifetime is { } lifetime
            ? lifetime.ticks - (entity.currentTick - (entity.created?.tick ?? Tick.Zero))
            : null;

    /// <summary>
    /// Null, for what does not spoil, compares as false. With lifetime 1000 and created at 200, a
    /// present is spoiled from tick 1200 on.
    /// </summary>
    public static bool IsSpoiled(this ITarvexInboxEntity entity) => entity.GetTicksToSpoil() <= 0;
}
