/*
 * Plans the reminders that the device shows while the player is away, and remembers which one
 * opened the game. Scheduling first removes what was planned before, then Plan gathers wishes as
 * pairs of code and seconds from now, moves those that fall in the night to the morning, and drops
 * those whose time is still past. Wishes come from two clocks: fixed hours from the player's local
 * time, the rest from game ticks turned into seconds. SetNotificationLaunchId has to run before
 * lastClickedNotificationId can tell of a launch.
 */
using Ostrel;
using Tarvex.Core;
using TarvexLib;

namespace Game;

public interface IPushNotificationManager
{
    /// <summary>The reminder that opened the game, or -1.</summary>
    int lastClickedNotificationId { get; }

    void CancelAllLocalNotifications();
    void ClearAllNotifications();

    /// <summary>For the time in which the player is away.</summary>
    void ScheduleLocalNotifications();

    void SetNotificationLaunchId();
}

/// <summary>Decides what to remind the player of, and never at night.</summary>
public sealed class PushNotificationManager(ITarvexCore core, PlatformController platform) : IPushNotificationManager
{
    /// <summary>
    /// Spans are in seconds, the unit in which the platform takes its delays; the two night values
    /// below are hours of the day.
    /// </summary>
    private const int Minute = 60;
    private const int Hour = 60 * Minute;
    private const int Day = 24 * Hour;
    private const int NotificationsNightStartHour = 22;
    private const int NotificationsNightEndHour = 10;

    /// <summary>
    /// Doubles as the list of codes to cancel. A code that is planned but has no entry here would
    /// throw on scheduling and would not be cancelled.
    /// </summary>
    private static readonly Dictionary<NotificationCode, string> Messages = new()
    {
        [NotificationCode.DailyReward] = Terms.PushDailyRewardDesc,
        [NotificationCode.DailyTask] = Terms.PushDailyTaskDesc,
        [NotificationCode.BenchesWorksDone] = Terms.PushBenchesWorksDoneDesc,
        [NotificationCode.BackToGameNextDayMorning] = Terms.PushBackToGameD0MorningDesc,
        [NotificationCode.BackToGameNextDayNight] = Terms.PushBackToGameD0NightDesc,
        [NotificationCode.BackToGameAfter1DayMorning] = Terms.PushBackToGameD1MorningDesc,
        [NotificationCode.BackToGameAfter1DayNight] = Terms.PushBackToGameD1NightDesc,
        [NotificationCode.BackToGameAfter2DayMorning] = Terms.PushBackToGameD2MorningDesc,
        [NotificationCode.BackToGameAfter2DayNight] = Terms.PushBackToGameD2NightDesc,
        [NotificationCode.BackToGameAfter5DayMorning] = Terms.PushBackToGameD5MorningDesc,
        [NotificationCode.BackToGameArenaDaily] = Terms.PushBackToGameD5NightDesc,
        [NotificationCode.ArenaStartSign] = Terms.PushArenaSignDesc,
        [NotificationCode.ArenaDaily] = Terms.PushArenaDailyDesc,
        [NotificationCode.LbEnd] = Terms.PushLeaderboardsEndsDesc,
        [NotificationCode.LbStart] = Terms.PushLeaderboardsStartsDesc,
        [NotificationCode.BankAccountFull] = Terms.PushBankAccountFullDesc,
    };

    public int lastClickedNotificationId { get; private set; } = -1;

    private ITarvexWorld world => core.world;

    public void CancelAllLocalNotifications()
    {
        foreach (var code in Messages.Keys)
            platform.CancelLocalNotification((int)code);
    }

    public void ClearAllNotifications() => platform.ClearAllNotifications();

    /// <summary>
    /// Zero and negative answers of the platform both become -1.
    /// </summary>
    public void SetNotificationLaunchId() => lastClickedNotificationId = platform.GetLaunchNotificationID() is var id and > 0 ? id : -1;

    public void ScheduleLocalNotifications()
    {
        // Clearing comes before the check of the setting, so that reminders planned earlier also
        // vanish when the player has turned them off.
        CancelAllLocalNotifications();
        ClearAllNotifications();
        if (!LocalSettings.IsNotificationOn)
            return;

        // The clock is read once, so all delays of a plan count from the same moment.
        foreach (var (code, secondsLeft) in Plan(DateTime.Now))
            platform.ScheduleLocalNotification((int)code, Lang.Tr(Terms.PushDefaultTitle), Lang.Tr(Messages[code]), secondsLeft);
    }

    /// <param name="now">On the player's clock.</param>
    internal IEnumerable<(NotificationCode code, int secondsLeft)> Plan(DateTime now) =>
        from wish in CollectWishes(now)
        let secondsLeft = MoveOutOfNight(now, wish.seconds)
        where secondsLeft >= 0
        select (wish.code, secondsLeft);

    /// <summary>
    /// Night runs from 22:00 up to, but not including, 10:00. Whole hours are added, so the minutes
    /// stay: a target of 23:30 gets 24 + 10 - 23 = 11 hours and lands at 10:30, while 03:20 gets 7
    /// hours and lands at 10:20. A time in the past is not raised to zero; Plan filters after this
    /// step.
    /// </summary>
    internal static int MoveOutOfNight(DateTime now, int seconds)
    {
        var target = now.AddSeconds(seconds);
        if (target.Hour >= NotificationsNightStartHour)
            return seconds + (24 + NotificationsNightEndHour - target.Hour) * Hour;

        return target.Hour < NotificationsNightEndHour ? seconds + (NotificationsNightEndHour - target.Hour) * Hour : seconds;
    }

    /// <summary>
    /// Negative if that time has passed: at 20:00, today's 19:45 gives -900, which Plan drops.
    /// Rounding up keeps a reminder from coming a fraction of a second before its hour.
    /// </summary>
    private static int GetSecondsUntilTime(DateTime now, int days, int hour, int minute = 0) =>
        (int)Math.Ceiling((now.Date.AddDays(days).AddHours(hour).AddMinutes(minute) - now).TotalSeconds);

    private IEnumerable<(NotificationCode code, int seconds)> CollectWishes(DateTime now)
    {
        const int morning = 11;
        const int evening = 21;

        // Before the first session there is no player yet.
        var isKnown = world.me.auth is not null;
        foreach (var wish in isKnown ? CollectDailyWishes() : [])
            yield return wish;

        // Relies on the codes 4 to 11 being consecutive, morning before evening. Day 1 gives 4 and
        // 5, day 4 gives 10 and 11. These are planned for an unknown player too.
        for (var day = 1; day <= 4; day++)
        {
            var code = NotificationCode.BackToGameNextDayMorning + 2 * (day - 1);
            yield return (code, GetSecondsUntilTime(now, day, morning));
            yield return (code + 1, GetSecondsUntilTime(now, day, evening));
        }

        // Five minutes ahead of the match; with less time than that left, there is no reminder.
        if (isKnown && world.me.match is { } match && SecondsTo(match.startTick) - 5 * Minute is var start and > 0)
            yield return (NotificationCode.ArenaStartSign, start);
        yield return (NotificationCode.ArenaDaily, GetSecondsUntilTime(now, days: 0, hour: 19, minute: 45));
        foreach (var wish in isKnown ? CollectScheduledWishes() : [])
            yield return wish;
    }

    private IEnumerable<(NotificationCode code, int seconds)> CollectDailyWishes()
    {
        // Only once today's bonus can be taken does this point to the next roll, and then one hour
        // after it. The period must be above zero for a next roll to be worked out.
        if (world.me.CanTakeDailyBonus(world.tasks) == UserExtensions.CanTakeDailyBonusResult.Ok
            && core.refs.global.dailyBonus is { rollPeriodMs: > 0 } bonus)
            yield return (NotificationCode.DailyReward, SecondsTo(world.me.currentTick.GetNextRollTick(bonus.rollPeriodMs)) + Hour);

        if (GetBenchSeconds() is var work and > 0)
            yield return (NotificationCode.BenchesWorksDone, work + 30 * Minute);

        // The first active daily task decides. With at least three hours until its update, a
        // reminder after two leaves an hour or more to finish, unless the night moves it.
        if (world.tasks.FirstOrDefault(task => task.daily is not null && task.IsActive()) is { } task
            && SecondsTo(task.daily!.nextUpdateTick) >= 3 * Hour)
            yield return (NotificationCode.DailyTask, 2 * Hour);
    }

    private IEnumerable<(NotificationCode code, int seconds)> CollectScheduledWishes()
    {
        var now = world.me.currentTick;
        var schedules = core.refs.leaderboardGroupInfo
            .Select(group => group.schedule).OfType<ITarvexLeaderboardGroupInfoSchedule>().ToList();
        // Comes one day before the end of the first running schedule in the list, and is left out
        // when less than that remains.
        if (schedules.FirstOrDefault(it => it.begin < now && now < it.end) is { } running
            && SecondsTo(running.end) - Day is var end and > 0)
            yield return (NotificationCode.LbEnd, end);
        // Of the schedules still to come, the earliest one counts; its reminder follows an hour
        // after the start.
        if (schedules.Where(it => it.begin > now).MinBy(it => (uint)it.begin) is { } next)
            yield return (NotificationCode.LbStart, SecondsTo(next.begin) + Hour);

        foreach (var position in world.bank)
        {
            if (position.account is not { } account || position.GetInfo()?.account is not { } info)
                continue;

            // An account above its capacity counts as full, with nothing missing.
            var missing = Math.Max(0L, (long)info.capacity - account.amount);
            // One refill period for each missing unit, counted from the last award and not from
            // now. With 3 missing, a period of 600 ticks and an award 200 ticks ago, 3 * 600 - 200
            // = 1600 ticks remain.
            var ticks = (uint)info.refillPeriod * missing + (account.lastAwardedTick - now);
            yield return (NotificationCode.BankAccountFull, (int)(ticks / TimeExtensions.TicksPerSecond));
        }
    }

    /// <summary>Until the last bench at home has done its work.</summary>
    private int GetBenchSeconds()
    {
        // Without such a location the result is 0, and the caller plans no bench reminder.
        var home = world.locations.FirstOrDefault(it => core.refs.pinInfo[it.pin?.id ?? 0]?.kind?.val == PinKind.Home);
        var longest = 0L;
        foreach (var entity in home?.field?.space ?? Enumerable.Empty<ITarvexFieldEntity>())
        {
            if (entity.workbench is { } bench && core.refs.craftInfo[bench.recipeId]?.duration is { } duration)
            {
                // The item being made is covered by completeTick, so only those behind it cost a
                // full duration. With 3 in progress, 100 ticks left on the first and 400 for each,
                // the bench needs 100 + 2 * 400 = 900 ticks.
                var others = Math.Max(0L, bench.itemInProgressCount - 1L);
                longest = Math.Max(longest, Math.Max(0, bench.completeTick - world.me.currentTick) + others * duration.val);
            }
        }

        return (int)(longest / TimeExtensions.TicksPerSecond);
    }

    /// <summary>
    /// Drops fractions of a second, and measures against the player's current tick, not the device
    /// clock.
    /// </summary>
    private int SecondsTo(Tick tick) => (int)((tick - world.me.currentTick) / TimeExtensions.TicksPerSecond);
}
