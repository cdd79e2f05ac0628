/*
 * Drives the tick system with a clock and server news set by hand, and counts how often its three
 * sets of systems run. Begin puts the session online at a first tick, and each RunTo then sets the
 * time and the newest server tick and executes a single frame. From the counters and the ticker
 * the tests read whether the server set keeps to the news, whether the extrap set fills the gap,
 * and whether the client set keeps to the clock. SetUp builds all of it anew for each case.
 */
namespace Tarvex.Core.Tests;

public sealed class TickSystemTests
{
    private const long StartMs = 5000;

    private SystemSpace _space = null!;
    private TickSystem _ticks = null!;
    private CountingSystem _server = null!;
    private CountingSystem _extrap = null!;
    private CountingSystem _client = null!;

    private TickerComponent ticker => _space.ticker;
    /// <summary>
    /// Read afresh at each use, so a value kept from before a RunTo does not change with it.
    /// </summary>
    private (int server, int extrap, int client) runs => (_server.count, _extrap.count, _client.count);

    [SetUp]
    public void SetUp()
    {
        _space = new SystemSpace(new TestLogger());
        _ticks = new TickSystem(TarvexEnviroment.Production, _space, new SimpleTicker(), new SimpleTicker(), new TestLogger());
        _ticks.server.SetSystem(_server = new CountingSystem());
        _ticks.extrap.SetSystem(_extrap = new CountingSystem());
        _ticks.client.SetSystem(_client = new CountingSystem());
    }

    [Test]
    public void EachSetRunsForTheTimeThatHasPassed()
    {
        Begin(serverTick: 1000);
        Assert.That((runs, ticker.clientTick, ticker.clientRestFrac), Is.EqualTo(((0, 0, 0), (Tick)1001, 1f)));

        // 350 ms are three ticks of 100 ms and a half. News reaches to 1001, so the server set
        // runs once, the extrap set covers the other two and the client set runs three times.
        RunTo(350, newestServerTick: 1001);
        Assert.That(runs, Is.EqualTo((1, 2, 3)), "what is shown goes on without news");
        Assert.That((ticker.clientTick, ticker.clientRestFrac), Is.EqualTo(((Tick)1004, 0.5f)));

        RunTo(390, newestServerTick: 1003);
        Assert.That(runs, Is.EqualTo((1, 2, 3)), "news wait for their tick");

        // The fourth tick is due now: the server set catches up with two runs to 1003, and one
        // extrap run leads on to 1004.
        RunTo(400, newestServerTick: 1003);
        Assert.That(runs, Is.EqualTo((3, 3, 4)));
    }

    /// <summary>A busy machine reads the first state late, and the next ones with it.</summary>
    [TestCase(1)]
    [TestCase(10)]
    [TestCase(60)]
    public void ClockBeginsAtTheNewestState(int ticksLate)
    {
        var newest = 1000 + (uint)ticksLate;
        Begin(serverTick: 1000, newest);
        Assert.That((runs, ticker.clientTick), Is.EqualTo(((ticksLate, 0, 0), (Tick)(newest + 1))), "all is shown at once");

        RunTo(100, newest + 1);
        Assert.That(runs, Is.EqualTo((ticksLate + 1, 0, 1)));
        Assert.That(_space.session.status, Is.EqualTo(SessionStatus.Online));
    }

    /// <param name="lead">By how many ticks the newest state is ahead of the clock.</param>
    [TestCase(-3, 3, 0)]
    [TestCase(-3, 4, 1)]
    [TestCase(-20, 40, 5)]
    [TestCase(1, 8, 0)]
    [TestCase(20, 80, 0)]
    public void DelayFollowsTheQualityOfTheConnection(int lead, int tickCount, int delay)
    {
        Begin(serverTick: 1000);
        // A negative lead makes news late: with -3, the frame at 400 ms brings only tick 1001.
        // Three such frames leave the delay at 0, the fourth raises it to 1.
        for (var i = 1; i <= tickCount; i++)
            RunTo(i * 100, newestServerTick: (uint)(1000 + i + lead));

        Assert.That(ticker.tickDiff, Is.EqualTo(delay));
    }

    /// <summary>Otherwise it would do again what that state already holds: blows would count twice.</summary>
    /// <param name="lead">By how many ticks the newest state is ahead of the clock.</param>
    [TestCase(300, 0)]
    [TestCase(100, 2)]
    public void ClientRunsEachTickBeforeItHearsOfIt(int frameMs, int lead)
    {
        Begin(serverTick: 1000);
        // Checked from inside each client run, since after the frame both ticks have already moved
        // on.
        _client.executed += () => Assert.That(ticker.serverTick, Is.LessThan(ticker.clientTick));
        // Frames of 300 ms make ten calls with three ticks due in each, frames of 100 ms make
        // thirty with one; both must come to 30 runs.
        for (var ms = frameMs; ms <= 3000; ms += frameMs)
            RunTo(ms, newestServerTick: (uint)(1000 + ms / 100 + lead));

        Assert.That(runs.client, Is.EqualTo(30), "as many commands as the server takes");
    }

    /// <param name="lead">By how many ticks the server is ahead of a clock that the first packet, late or early, has set.</param>
    /// <param name="gain">How many ticks the server gains on this clock in each hundred.</param>
    [TestCase(44, 0)]
    [TestCase(-30, 0)]
    [TestCase(0, 5)]
    [TestCase(0, -20)]
    [TestCase(0, -40)]
    [TestCase(-30, -30)]
    public void WhatTheServerSaysIsSoonShownInTimeAgain(int lead, int gain)
    {
        Begin(serverTick: 1000);
        for (var i = 1; i <= 1000; i++)
        {
            // The product is divided last and in whole numbers, so a gain of 5 adds its first tick
            // at i = 20. Max keeps the news from falling below the first state, as a lead of -30
            // would at the start.
            RunTo(i * 100, newestServerTick: (uint)Math.Max(1000, 1000 + i + lead + i * gain / 100));
            Assert.That(_space.session.status, Is.EqualTo(SessionStatus.Online));
        }

        Assert.That(_space.session.availableServerTick - ticker.serverTick, Is.InRange(0, 1), "how late it is shown");
        Assert.That(ticker.extrapTick - ticker.serverTick, Is.InRange(0, 2), "how far it is guessed");
    }

    [Test]
    public void ClockThatIsSetBackALittleStopsNothing()
    {
        Begin(serverTick: 1000);
        RunTo(4000, newestServerTick: 1040);
        // The time jumps from 4000 ms back to 0 while the news goes on from 1040 to 1050, so ten
        // more runs of both sets are expected.
        for (var i = 0; i < 10; i++)
            RunTo(i * 100, newestServerTick: 1041 + (uint)i);

        Assert.That(runs, Is.EqualTo((50, 0, 50)));
    }

    /// <summary>Another region's server can be slow by its clock.</summary>
    [Test]
    public void AfterAnEarlierServerTickWhatIsShownGoesOnAsWell()
    {
        Begin(serverTick: 1000);
        RunTo(300, newestServerTick: 1000);
        Begin(serverTick: 500);
        // Taken after Begin, which executes frames itself; only the runs of the next 300 ms shall
        // count.
        var before = _extrap.count;
        RunTo(300, newestServerTick: 500);
        Assert.That(_extrap.count - before, Is.EqualTo(3));
    }

    /// <summary>
    /// May be called again within a test, to join at another tick. The frame executed while Offline
    /// comes before Startup, and the first tick has to be set before RunTo executes the first frame
    /// online.
    /// </summary>
    private void Begin(uint serverTick, uint? newestServerTick = null)
    {
        _space.session.status = SessionStatus.Offline;
        _ticks.Execute();
        _ticks.Startup();
        _space.session.status = SessionStatus.Online;
        _space.session.firstRecvdTick = (Tick)serverTick;
        RunTo(0, newestServerTick ?? serverTick);
    }

    /// <summary>
    /// The time is counted from StartMs and not from the last call, so a smaller value sets the
    /// clock back. However much time is skipped, it is one frame.
    /// </summary>
    private void RunTo(long ms, uint newestServerTick)
    {
        _space.timer.realTimeMs = StartMs + ms;
        _space.session.availableServerTick = (Tick)newestServerTick;
        _ticks.Execute();
    }

    private sealed class CountingSystem : IExecuteSystem
    {
        public event Action? executed;

        public int count { get; private set; }

        public void Execute()
        {
            count++;
            executed?.Invoke();
        }
    }
}
