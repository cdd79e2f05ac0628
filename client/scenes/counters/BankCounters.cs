/*
 * Counts what waits in the inbox and the bank. TimedCounterPresenter marks itself dirty on every
 * rare tick, and the base Validate then calls Count again; the subclasses only say what to count.
 */
using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>Some of it depends on the time, so it looks once a second.</summary>
public abstract class TimedCounterPresenter(IRareTick rareTick, IReactiveNodeSystem queue) : BaseCounterPresenter(queue)
{
    protected override void OnAttached()
    {
        base.OnAttached();
        // No signal of the inbox or the bank is bound, so the tick is what makes these counters
        // notice a change.
        Bind(rareTick.tickSignal, SetDirty);
    }
}

public sealed class InboxCounterPresenter(ITarvexInboxSpace inbox, IRareTick rareTick, IReactiveNodeSystem queue)
    : TimedCounterPresenter(rareTick, queue)
{
    protected override int Count() => inbox.GetNewInboxItemsCount();
}

/// <summary>Savings that are nearly full.</summary>
public sealed class BankAccountsCounterPresenter(ITarvexBankSpace bank, IRareTick rareTick, IReactiveNodeSystem queue)
    : TimedCounterPresenter(rareTick, queue)
{
    protected override int Count() => bank.GetBankAccountsNotificationsCount();
}

public sealed class BankSubscritionsCounterPresenter(ITarvexBankSpace bank, IRareTick rareTick, IReactiveNodeSystem queue)
    : TimedCounterPresenter(rareTick, queue)
{
    protected override int Count() => bank.GetBankSubscriptionsNotificationsCount();
}

/// <summary>All that waits in the bank.</summary>
public sealed class BankCounterPresenter(
    ITarvexInboxSpace inbox, ITarvexBankSpace bank, IRareTick rareTick, IReactiveNodeSystem queue) : TimedCounterPresenter(rareTick, queue)
{
    /// <summary>
    /// The sum of the three counters above: 2 new inbox items, 1 account and 1 subscription give 4.
    /// </summary>
    protected override int Count() =>
        inbox.GetNewInboxItemsCount() + bank.GetBankAccountsNotificationsCount() + bank.GetBankSubscriptionsNotificationsCount();
}
