/*
 * Changes one player's bank state on three developer commands: starting an offer, filling savings
 * accounts and clearing the ad counts. The systems work independently. The first two look up
 * definitions in the realm's bankInfoSpace before they write to the player, while the last resets
 * only what the player already has.
 */
namespace Tarvex.Server;

/// <summary>Makes the player an offer for a day.</summary>
public sealed class AdminStartOfferPosSystem(ServerUser user) : ServerCommandSystem<InputAdminStartOfferPosComponent>(user)
{
    private static readonly uint Duration = TimeExtensions.InTicks(days: 1);

    protected override void Execute(InputAdminStartOfferPosComponent command)
    {
        if (_realm.refs.bankInfoSpace.GetEntity(command.bankId) is not { } info || !info.IsOffer())
            return;

        var offer = _user.Start(info, _user.entity.currentTick + Duration).SetNeedPresent();
        if (info.dailyComp is not null)
            offer.SetDaily();
        else
            offer.SetSpecial();
    }
}

/// <summary>Fills the accounts that save up money for the player.</summary>
public sealed class AdminFillBankAccountSystem(ServerUser user) : ServerCommandSystem<InputAdminFillBankAccountToPrecentComponent>(user)
{
    protected override void Execute(InputAdminFillBankAccountToPrecentComponent command)
    {
        foreach (var info in _realm.refs.bankInfoSpace)
        {
            if (info.accountComp is { } account)
            {
                // The product is taken in 64 bits because a capacity above about 42.9 million,
                // times 100, no longer fits a uint. The cap on percent keeps the amount within the
                // capacity: for a capacity of 500, 33 percent gives 165 and 250 percent gives 500.
                var amount = (uint)((ulong)account.capacity * Math.Min(command.percent, 100) / 100);
                _user.bankSpace.EnsureEntity(info.id).SetAccount(_user.entity.currentTick, amount);
            }
        }
    }
}

/// <summary>As if the player had watched nothing today.</summary>
public sealed class AdminResetAdLimitsSystem(ServerUser user) : ServerCommandSystem<InputAdminResetAdLimitsComponent>(user)
{
    protected override void Execute(InputAdminResetAdLimitsComponent command)
    {
        foreach (var position in _user.bankSpace)
            position.adInfoComp?.Set(0);
        // The dayUpdateTick is handed back as it was, so only the other value is reset.
        if (_user.entity.adsComp is { } ads)
            ads.Set(Tick.Zero, ads.dayUpdateTick);
    }
}
