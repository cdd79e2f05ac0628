/*
 * Adds up the task, perk, clan, bank and diary counts into one number, recounting on change
 * signals and on the tick of the timed base class.
 */
using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>All that waits in the menu, on the button that opens it. New players cannot look at it there yet.</summary>
public sealed class HudMenuCounterPresenter(ITarvexWorld world, TarvexAppFlow flow) : TimedCounterPresenter(flow.rareTick, flow.rps)
{
    protected override void OnAttached()
    {
        base.OnAttached();
        // The inbox and the bank have no binding here; the rare tick of the base class covers
        // them.
        With(flow.clientObserver).Bind(world.tasks, SetDirty);
        With(flow.clientObserver).Bind(world.perks, SetDirty);
        With(flow.clientObserver).Bind(world.diaryRewardSpace, SetDirty);
        Bind(flow.clans.changedSignal, SetDirty);
    }

    protected override int Count()
    {
        if (!world.IsAdvancedUIVisible())
            return 0;

        var bank = world.inbox.GetNewInboxItemsCount() + world.bank.GetBankAccountsNotificationsCount() + world.bank.GetBankSubscriptionsNotificationsCount();
        // Clans use the default type All, so either invites or requests are added, not both.
        return world.tasks.CountWaiting() + world.perks.Count(perk => world.perks.CanLevelUp(perk.id)) + flow.clans.CountWaiting() + bank
            + (int)world.me.CanTakeRewardsCount(world.diaryRewardSpace);
    }
}
