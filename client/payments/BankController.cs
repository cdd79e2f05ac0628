using Tarvex.Core;
using TarvexLib;
using static Tarvex.Core.UserExtensions;

namespace Game;

/// <summary>The one way to pay. Who is short of money is offered the pack that covers the rest.</summary>
public sealed partial class BankController(ITarvexCore core, TarvexAppFlow flow)
{
    private static readonly (uint amount, string ident)[] ChachingPacks =
    [
        (75, "oxv.chachings_2"), (200, "oxv.chachings_3"), (450, "oxv.chachings_4"), (1000, "oxv.chachings_5"), (3000, "oxv.chachings_6"),
        (7500, "oxv.chachings_7"),
    ];

    private static readonly (uint amount, string ident)[] BollarPacks =
    [
        (8500, "oxv.bollars_2"), (23000, "oxv.bollars_3"), (52500, "oxv.bollars_4"), (115000, "oxv.bollars_5"), (320000, "oxv.bollars_6"),
        (850000, "oxv.bollars_7"),
    ];

    /// <summary>What money of one kind can be bought, the smallest pack first.</summary>
    public static IReadOnlyList<(uint amount, string ident)> GetPositions(MoneyKind kind) =>
        kind == MoneyKind.Bollars ? BollarPacks : ChachingPacks;

    /// <summary>Also true when the player has bought what was missing. The server has the last word.</summary>
    public async Task<bool> CanPayAsync(uint amount, MoneyKind kind)
    {
        var money = core.world.me.GetMoney(kind);
        if (amount <= money)
            return true;

        // Some packs are only names: nobody sells chachings.
        if (FindPack(amount - money, kind) is not { } pack || !pack.IsPosition() || !await flow.popupFactory.ShowBuyMoney(pack, kind))
            return false;

        return await BuyPack(pack);
    }

    private ITarvexBankInfoEntity? FindPack(uint missing, MoneyKind kind)
    {
        var packs = GetPositions(kind);
        var (_, ident) = packs.FirstOrDefault(pack => pack.amount >= missing, packs[^1]);
        return core.refs.bankInfo.FindByIdent(ident);
    }

    private async Task<bool> BuyPack(ITarvexBankInfoEntity pack)
    {
        if (!await CanPayAsync(pack.price?.chaching ?? 0, MoneyKind.Chaching) || await core.ops.Buy(pack.id) == 0)
            return false;

        flow.soundManager.Play(SoundName.BuyBollars);
        return true;
    }
}
