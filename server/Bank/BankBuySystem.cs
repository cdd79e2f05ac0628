/*
 * Two requests of the player meet here in the player's bank state. A purchase is checked in full,
 * its script fills a pool, and after CanUse has agreed to the pool the price is paid and the
 * contents are handed out. Buying a subscription leaves a component with the next and the last
 * award tick on the state entity. The second system reads these ticks later, pays what is due and
 * moves them on, or destroys the entity. Both answer 0 when there is nothing to do.
 */
namespace Tarvex.Server;

/// <summary>Sells what the bank offers for chachings or for nothing. Things arrive in the inbox under the number of the order.</summary>
public sealed class BankBuySystem(ServerUser user) : UserOperationSystem<InputBuyComponent, uint>(user)
{
    protected override uint Execute(InputBuyComponent command)
    {
        // An offer must already have a state entity, which means that it was started. An entry
        // without a price passes the last test and is free.
        if (_realm.refs.bankInfoSpace.GetEntity(command.bankId) is not { scriptComp: { } script, inAppComp: null, adInfoComp: null } info
            || info.CanBuyPosition(_user.bankSpace) != BankExtensions.CanBuyPositionResult.Ok
            || info.IsOffer() && _user.bankSpace[info.id] is null
            || info.priceComp is { } price && !_user.entity.CanPay(0, price.chaching))
            return 0;

        // The script runs before the payment, so that its result can still lead to a refusal.
        var bought = new BankPool();
        _realm.script.Invoke(script.value, bought);
        if (!CanUse(bought, info))
            return 0;

        _user.entity.PayUnchecked(0, info.priceComp?.chaching ?? 0);
        var state = _user.bankSpace.EnsureEntity(info.id);
        // The counter stops at 255, since 256 would become 0 in a byte.
        state.SetCounter((byte)Math.Min(byte.MaxValue, (state.counterComp?.val ?? 0) + 1));
        _user.entity.AddMoney(bought.bollars.value, bought.chachings.value);
        if (bought.diaryExp.value > 0)
            _user.entity.AddDiaryExp(bought.diaryExp.value, _user.eventSpace);
        foreach (var building in bought.buildings)
            _user.buildingSpace.EnsureEntity(building.id).AddBought(1);
        foreach (var action in bought.actions)
            Execute(action, info, state);

        // One above the highest number still in the inbox: 3 and 5 give 6, an empty inbox gives 1.
        // So 0 stays free to mean a refusal.
        var orderId = _user.inboxSpace.entities.Select(entry => entry.orderComp?.orderId ?? 0).DefaultIfEmpty().Max() + 1;
        for (var i = 0; i < bought.items.Count; i++)
            _user.AddToInbox(bought.items[i].itemId, bought.items[i].count).SetOrder(orderId, (uint)i);
        return orderId;
    }

    /// <summary>Whether the player can use all of it: nobody pays for what would be lost.</summary>
    private bool CanUse(BankPool bought, BankInfoEntity info)
    {
        if (bought.diaryExp.value > 0 && !_user.entity.IsDiaryActive())
            return false;

        // The tests for the two special actions also guarantee the components that Execute takes
        // for granted with its "!".
        return bought.actions.All(action => action switch
        {
            BankAction.BuyPremiumDiary => _user.entity.diaryComp is { isActive: true, isPaid: false },
            BankAction.BuyChachingsSubscription => info.subscriptionComp is not null && _user.bankSpace[info.id]?.subscriptionComp is null,
            _ => true,
        });
    }

    private void Execute(BankAction action, BankInfoEntity info, BankEntity state)
    {
        switch (action)
        {
            case BankAction.BuyPocket:
                _user.entity.SetPocket((_user.entity.pocketComp?.count ?? 0) + 1);
                break;
            case BankAction.BuyPremiumDiary:
                _user.entity.diaryComp!.UnlockPremium();
                break;
            case BankAction.BuyChachingsSubscription:
                var subscription = info.subscriptionComp!;
                _user.entity.AddMoney(0, subscription.amountForPay);
                // The first award is due at once. With a period of 3 there are awards at the start
                // and one and two steps later; the -1 keeps out a fourth.
                state.SetSubscription(_user.entity.currentTick, _user.entity.currentTick + subscription.period * BankExtensions.SubscriptionPeriod - 1);
                break;
        }
    }
}

/// <summary>Pays out what a subscription has gathered since the last time.</summary>
public sealed class BankSubscriptionSystem(ServerUser user) : UserOperationSystem<InputTakeChachingsFromBankSubscriptionComponent, uint>(user)
{
    protected override uint Execute(InputTakeChachingsFromBankSubscriptionComponent command)
    {
        var paid = 0u;
        if (_user.bankSpace[command.id]?.subscriptionComp is { } state && _realm.refs.bankInfo[command.id]?.subscription is { } info)
        {
            var (next, now) = (state.nextAwardTick, _user.entity.currentTick);
            // Catches up on missed periods, both limits included. With steps of 10, next at 100,
            // the finish at 129 and now at 115, it pays for 100 and 110 and leaves next at 120, so
            // taking late does not shift the rhythm.
            for (; next <= now && next <= state.finishAwardTick; next += BankExtensions.SubscriptionPeriod)
                paid += info.amountPerDay;

            // The bank sells it anew once nothing is left of it.
            if (next > state.finishAwardTick)
                _user.bankSpace[command.id]!.Destroy();
            else
                state.Set(next, state.finishAwardTick);
            _user.entity.AddMoney(0, paid);
        }

        return paid;
    }
}
