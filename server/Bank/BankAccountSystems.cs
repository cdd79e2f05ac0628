namespace Tarvex.Server;

/// <summary>Savings grow by one bollar in each period, also while the player is away, until the book is full.</summary>
public sealed class BankAccountSystem(ServerUser user) : IExecuteSystem
{
    private readonly BankInfoEntity[] _accounts = [.. user.realm.refs.bankInfoSpace.entities.Where(info => info.accountComp is not null)];

    public void Execute()
    {
        var now = user.entity.currentTick;
        foreach (var info in _accounts)
        {
            var (terms, state) = (info.accountComp!, user.bankSpace.EnsureEntity(info.id));
            if (state.accountComp is not { } account)
            {
                state.SetAccount(now, 0);
                continue;
            }

            // The book may have been thicker when the player left.
            if (account.amount > terms.capacity)
            {
                user.entity.AddMoney(account.amount - terms.capacity, 0);
                account.Set(now, terms.capacity);
            }

            var periods = (now - account.lastAwardedTick) / (uint)terms.refillPeriod;
            if (periods > 0 && account.amount < terms.capacity)
                account.Set(
                    account.lastAwardedTick + (uint)periods * (uint)terms.refillPeriod,
                    (uint)Math.Min(terms.capacity, account.amount + periods));
        }
    }
}

/// <summary>Answers how much there was.</summary>
public sealed class TakeBollarsFromBankAccountSystem(ServerUser user) : UserOperationSystem<InputTakeBollarsFromBankAccountComponent, uint>(user)
{
    protected override uint Execute(InputTakeBollarsFromBankAccountComponent command)
    {
        // There are no adverts, so nobody can have seen one.
        var account = command.ads ? null : _user.bankSpace[command.id]?.accountComp;
        var taken = account?.amount ?? 0;
        if (taken > 0)
        {
            _user.entity.AddMoney(taken, 0);
            account!.Set(_user.entity.currentTick, 0);
        }

        return taken;
    }
}
