namespace Tarvex.Core;

/// <summary>What a player has, may and is.</summary>
public static partial class UserExtensions
{
    public static uint GetMoney(this ITarvexUserEntity user, MoneyKind kind) =>
        (kind == MoneyKind.Chaching ? user.money?.chaching : user.money?.bollars) ?? 0;

    public static bool CanPay(this ITarvexUserEntity user, ulong bollars, ulong chachings) =>
        user.money is { } money && money.bollars >= bollars && money.chaching >= chachings;

    public static bool CanPay(this ITarvexUserEntity user, ITarvexPriceInfo price) => user.CanPay(price.bollars, price.chaching);

    /// <summary>The caller has asked <see cref="CanPay(ITarvexUserEntity, ulong, ulong)"/> before.</summary>
    public static void PayUnchecked(this UserEntity user, uint bollars, uint chachings)
    {
        var money = user.EnsureMoneyComp();
        money.Set(money.bollars - bollars, money.chaching - chachings);
    }

    public static void PayUnchecked(this UserEntity user, ITarvexPriceInfo price) => user.PayUnchecked(price.bollars, price.chaching);

    public static void AddMoney(this UserEntity user, uint bollars, uint chachings)
    {
        var money = user.EnsureMoneyComp();
        money.Set(AddUpTo(money.bollars, bollars), AddUpTo(money.chaching, chachings));
    }

    /// <summary>The level follows on the server.</summary>
    public static void AddXp(this UserEntity user, uint xp)
    {
        var growth = user.EnsureGrowthComp();
        growth.Set(AddUpTo(growth.xp, xp), growth.level);
    }

    /// <summary>Stops at the largest number instead of beginning again at 0.</summary>
    public static uint AddUpTo(uint value, uint amount) => (uint)Math.Min(uint.MaxValue, (ulong)value + amount);
}
