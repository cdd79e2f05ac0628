/*
 * Caps stored ticks at the current tick plus the longest wait each may have, and does so by
 * lowering only: a tick within its limit stays as it is. There is one overload each for a player,
 * a clan and a workbench. The player's goes through the entity's own components, then shops,
 * tasks, inbox and bank offers, and takes the periods from constants, the global entity or the
 * reference data, so those must be loaded before it runs. Nothing is remembered between calls, and
 * a second call at the same tick changes nothing more.
 */
namespace Tarvex.Server;

/// <summary>
/// Brings back times that lie too far ahead. They are left from when the machine's clock was wrong, and until then there would be no presents, no
/// goods and no offers.
/// </summary>
public static class Timers
{
    // No food, potion or pause after them lasts longer.
    private static readonly uint LongestEffect = TimeExtensions.InTicks(days: 1);

    /// <summary>Leaves no timer farther ahead than if it had been set just now, and no past event in the future.</summary>
    public static void BringBackTimers(this ServerUser user)
    {
        // One reading of the clock serves all the limits below, so they count from the same
        // moment.
        var (entity, global, now) = (user.entity, user.realm.refs.globalEntity, user.entity.currentTick);

        // Past events get no period, so their limit is now itself: at tick 1000, a stored 5000
        // becomes 1000 and 900 stays.
        if (entity.deadComp is { } dead)
            dead.tick = Limit(dead.tick);
        if (entity.clanChatAwarenessComp is { } clanChat)
            clanChat.readTick = Limit(clanChat.readTick);
        if (entity.locationChatAwarenessComp is { } localChat)
            localChat.readTick = Limit(localChat.readTick);
        if (entity.diaryComp is { } diary)
            diary.startTick = Limit(diary.startTick);
        if (entity.tradePopularityComp is { } popularity)
            popularity.bonusTick = Limit(popularity.bonusTick);

        if (entity.consumeBlockComp is { } pause)
            pause.removeTick = Limit(pause.removeTick, LongestEffect);
        if (entity.foodBonusComp is { } food)
            food.expireTick = Limit(food.expireTick, LongestEffect);
        if (entity.resurrectionComp is { } potion)
            entity.SetResurrection(Limit(potion.finishTick, LongestEffect));
        if (entity.chatDecorationComp is { } ribbon)
            ribbon.expireTick = Limit(ribbon.expireTick, Gifts.RibbonTicks);
        if (entity.dailyBonusUpdateComp is { } bonus)
            bonus.nextTick = Limit(bonus.nextTick, ToTicks(global.dailyBonusComp!.rollPeriodMs));
        if (entity.soloTaskStatsComp is { } events)
            events.resetTick = Limit(events.resetTick, SoloTaskSystem.Day);
        if (entity.farmWarningPresentedComp is { } warning)
            warning.nextPresentTick = Limit(warning.nextPresentTick, ToTicks(global.dailyFarmWarningComp!.rollPeriodMs));
        if (entity.tradeComp is { } trade)
            trade.dayUpdateTick = Limit(trade.dayUpdateTick, ToTicks(global.tradeComp!.resetLimitsPeriodMs));
        if (entity.nameChangeTimerComp is { } name)
            name.nextTick = Limit(name.nextTick, PlayerNames.RenamePause);
        if (entity.adsComp is { } ads)
            ads.Set(
                Limit(ads.monolithCooldownTick, global.adsComp!.monolithCooldown), Limit(ads.dayUpdateTick, ToTicks(global.adsComp.resetViewsPeriodMs)));
        if (entity.monolithBonusComp is { } monolith)
            monolith.expireTick = Limit(monolith.expireTick, global.adsComp!.monolithBonusDuration);
        // A match that starts too late is removed, not moved. One whose info or schedule is not
        // found stays, as does one that starts exactly one roll period ahead.
        if (entity.matchComp is { } match && user.realm.refs.matchInfoSpace.GetEntity(match.infoId)?.scheduleComp is { } schedule
            && match.startTick > now + schedule.rollPeriod)
            entity.RemoveMatchComp();

        foreach (var shop in user.shopSpace)
        {
            // Unless the player grows, ShopStockSystem refills a stocked shop only once nextTick
            // has come. A shop without this component needs no limit, since it is filled at the
            // next run.
            if (shop.updateComp is { } update)
                update.nextTick = Limit(update.nextTick, ToTicks(global.shopComp!.rollPeriodMs));
        }

        foreach (var task in user.taskSpace)
        {
            if (task.dailyComp is { } daily)
                daily.nextUpdateTick = Limit(daily.nextUpdateTick, ToTicks(global.dailyTaskComp!.rollPeriodMs));
            // Without a known duration the period is 0, so the task finishes now at the latest.
            if (task.soloComp is { } solo)
                solo.finishTick = Limit(solo.finishTick, user.realm.refs.taskInfoSpace.GetEntity(task.id)?.durationComp?.val ?? 0);
        }

        foreach (var present in user.inboxSpace)
        {
            if (present.createdComp is { } created)
                created.tick = Limit(created.tick);
        }

        foreach (var offer in user.bankSpace)
        {
            var info = user.realm.refs.bankInfoSpace.GetEntity(offer.id);
            // A special offer has its own duration; others last at most one roll of the bank.
            if (offer.expirableComp is { } end)
                end.tick = Limit(end.tick, info?.specialComp?.duration ?? ToTicks(global.bankComp!.rollPeriodMs));
            if (offer.accountComp is { } savings)
                savings.Set(Limit(savings.lastAwardedTick), savings.amount);
            // The two limits differ: with a period count of 3, the next award is at most one
            // SubscriptionPeriod away and the end at most three. Without info the count is 0, and
            // the end is no later than now.
            if (offer.subscriptionComp is { } subscription)
                subscription.Set(
                    Limit(subscription.nextAwardTick, BankExtensions.SubscriptionPeriod),
                    Limit(subscription.finishAwardTick, (info?.subscriptionComp?.period ?? 0) * BankExtensions.SubscriptionPeriod));
        }

        Tick Limit(Tick tick, uint period = 0) => Tick.Min(tick, now + period);
        // For settings in milliseconds only; the other periods are already in ticks. The division
        // drops any remainder.
        static uint ToTicks(uint ms) => ms / (uint)TimeExtensions.MsPerTick;
    }

    /// <summary>The same for the clan's chat, in its order: members hear only what is newer than what they have heard.</summary>
    public static void BringBackTimers(this ServerClan clan)
    {
        var now = clan.entity.currentTick;
        // Lines without a time compare as false and are left out.
        var lines = clan.entity.EnsureChatComp().space.entities.Where(line => line.timeComp?.tick > now);
        // The newest line gets now and each older one a tick less, which keeps their order: at
        // 100, lines of 500, 300 and 200 become 100, 99 and 98.
        foreach (var (index, line) in lines.OrderByDescending(line => (uint)line.timeComp!.tick).ToList().Index())
            line.SetTime(now - (uint)index);
    }

    /// <summary>The same for what a bench is making.</summary>
    public static void BringBackTimers(this FieldEntity bench)
    {
        // At tick 1000 with a duration of 200, a completion at 9000 becomes 1200, while 1100
        // stays. Recipe and count are passed back unchanged, and a bench whose recipe has no known
        // duration is left alone.
        if (bench.workbenchComp is { } queue && bench.space.refs.craftInfoSpace.GetEntity(queue.recipeId)?.durationComp is { } duration)
            queue.Set(queue.recipeId, Tick.Min(queue.completeTick, bench.currentTick + duration.val), queue.itemInProgressCount);
    }
}
