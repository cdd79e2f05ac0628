/*
 * Checks when PushNotificationManager calls a player back, from fixed dates instead of the clock.
 * Plan takes a moment and gives codes with seconds left, which the tests turn back into times of
 * day; MoveOutOfNight is tried directly with a single delay.
 */
using Ostrel.Net;
using Ostrel.Testing;
using Tarvex.Core;

namespace Game.Tests.app;

public sealed class ReminderTests
{
    private readonly TestLogger _log = new();

    /// <summary>
    /// A leading number counts days from today, so "1 11:00" is tomorrow at eleven. Null means no
    /// entry of this code: at 20:00, 19:45 has passed.
    /// </summary>
    [TestCase("12:00", NotificationCode.ArenaDaily, "19:45")]
    [TestCase("12:00", NotificationCode.BackToGameNextDayMorning, "1 11:00")]
    [TestCase("12:00:10.5", NotificationCode.BackToGameNextDayMorning, "1 11:00:00.5", Description = "not a moment too early")]
    [TestCase("23:30", NotificationCode.BackToGameAfter1DayNight, "2 21:00")]
    [TestCase("12:00", NotificationCode.BackToGameArenaDaily, "4 21:00")]
    [TestCase("20:00", NotificationCode.ArenaDaily, null)]
    public void PlayerIsCalledBackAtGoodHours(string now, NotificationCode code, string? due)
    {
        var today = new DateTime(2026, 5, 4);
        var time = today + TimeSpan.Parse(now);

        var plan = CreateManager().Plan(time).ToList();

        Assert.That(plan.Where(it => it.code == code).Select(it => time.AddSeconds(it.secondsLeft)),
            Is.EqualTo(due is null ? [] : new[] { today + TimeSpan.Parse(due.Replace(' ', '.')) }));
        // This covers the whole plan, not just the code of the case: 21:59 passes, 22:00 does not.
        Assert.That(plan.Select(it => time.AddSeconds(it.secondsLeft).Hour), Is.All.InRange(10, 21));
    }

    [TestCase(7, "22:15", "1 10:15")]
    [TestCase(7, "21:59", "21:59")]
    [TestCase(16, "1 03:15", "1 10:15")]
    public void NothingRingsAtNight(int hours, string wished, string due)
    {
        var today = new DateTime(2026, 5, 4);
        // Counts back from the wished time: 22:15 less 7 hours makes it 15:15 now, and the delay
        // must grow to 19 hours to end at 10:15.
        var now = today + TimeSpan.Parse(wished.Replace(' ', '.')) - TimeSpan.FromHours(hours);

        var seconds = PushNotificationManager.MoveOutOfNight(now, hours * 3600);

        Assert.That(now.AddSeconds(seconds), Is.EqualTo(today + TimeSpan.Parse(due.Replace(' ', '.'))));
    }

    private PushNotificationManager CreateManager()
    {
        var timer = new ManualTimer();
        var core = new TarvexCore(
            new TarvexRefsWorld(), timer, _log, new VeskNetClient(timer, _log, new VeskNetSocketFactory(), isBlocking: true),
            TarvexEnviroment.Production);
        return new PushNotificationManager(core, new FakePlatformController(_log));
    }
}
