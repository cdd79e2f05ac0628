/*
 * Checks what TallyTracker tells an analytics service, with the fixture standing in as that
 * service. The calls that matter are written as short lines into _told in the order they arrive,
 * and the tests compare that list or its length.
 */
using Ostrel.Net;
using Ostrel.Testing;
using Tarvex.Core;

namespace Game.Tests.app;

public sealed class TallyTests : IAnalyticsService
{
    private readonly List<string> _told = [];

    [Test]
    public void EventsCarryLevelAndMoney()
    {
        var tracker = CreateTracker();
        // Level and balances after the event; the amounts that changed belong to the event itself.
        var environment = new TrackEnvironment { level = 4, bollars = 90, chaching = 7 };
        tracker.Track(new TrackEvent { group = TrackGroup.Level, action = TrackAction.Level }, environment, null);
        tracker.Track(new TrackEvent { group = TrackGroup.Craft, action = TrackAction.Done, bollars = -10, chaching = 2 }, environment, null);

        // The level is told before each event, and money before the event that moved it. A change
        // of -10 is told as 10 spent, but stays negative among the parameters.
        Assert.That(_told, Is.EqualTo(new[]
        {
            "level 4", "up to 4", "level: level",
            "level 4", "spent 10 bollars", "got 2 chaching", "craft: done coins=-10 coins_total=90 coins=2 coins_total=7",
        }));
    }

    [Test]
    public void StepOfTheTutorialCountsOnce()
    {
        var tracker = CreateTracker();
        tracker.TrackClientFunnel(TrackTutorialAction.T_1_1_DpadTouch);
        tracker.TrackClientFunnel(TrackTutorialAction.T_1_1_DpadTouch);

        // The second report of the same step must add nothing.
        Assert.That(_told, Has.Count.EqualTo(1));
    }

    /// <summary>
    /// These leave no line, so the expected lists need not mention them.
    /// </summary>
    public void Start(string userId, string appVersion) { }
    public void SetProperty(string name, string value) { }
    public void SetLevel(int level) => _told.Add($"level {level}");
    public void LevelUp(int level) => _told.Add($"up to {level}");
    public void AddMoney(string currency, int amount, bool isGain) => _told.Add($"{(isGain ? "got" : "spent")} {amount} {currency}");

    public void Send(string name, IReadOnlyList<(string name, object value)> parameters)
    {
        // Single throws if an event has no action or more than one.
        var action = parameters.Single(it => it.name == TallyTracker.ParamName.Action).value;
        // Names may repeat, once for each currency, so the pairs are read in order and not put
        // into a dictionary.
        var money = parameters.Where(it => it.name.StartsWith("coins")).Select(it => $" {it.name}={it.value}");
        _told.Add($"{name}: {action}{string.Concat(money)}");
    }

    /// <summary>
    /// Lines of an earlier test would otherwise remain when tests share one instance of the
    /// fixture.
    /// </summary>
    [SetUp]
    public void Forget() => _told.Clear();

    private TallyTracker CreateTracker()
    {
        var (timer, log) = (new ManualTimer(), new TestLogger());
        return new TallyTracker(
            new TarvexCore(
                new TarvexRefsWorld(), timer, log, new VeskNetClient(timer, log, new VeskNetSocketFactory(), isBlocking: true),
                TarvexEnviroment.Production),
            this);
    }
}
