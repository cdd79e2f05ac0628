/*
 * Checks the panel that follows the tracked task: the time it says is left, and when it announces
 * a match instead. FollowATask sets the clock to 1000 and makes task 1 active and tracked. Each
 * test then changes the task or the player and calls Redraw, so that the presenter reads the
 * finished state.
 */
using Game.Tests.scenes;
using Game.Tests.ui;
using Ostrel;
using Tarvex.Core;
using Tarvex.Testing;
using TarvexLib;

namespace Game.Tests.arena.guide;

public sealed class GoalPanelTests : ToolkitTests
{
    private static readonly Tick Now = (Tick)1000;

    private readonly TestMap _map = new();
    private TrackedGoalPanelPresenter _goal = null!;
    private TaskEntity _task = null!;

    [SetUp]
    public void FollowATask()
    {
        ((TarvexWorld)_map.core.world).serverWorld.ticker.currentTick = Now;
        ((TarvexRefsWorld)_map.core.refs).taskInfoSpace.EnsureEntity(1).SetFinishStep(2);
        _task = ((TaskSpace)_map.core.world.tasks).EnsureEntity(1).SetActive().SetTracked(true);
        // The text given to the languages makes the label spell out its parts, so the expected
        // times can be read directly.
        _goal = new TrackedGoalPanelPresenter(
            _map.core, _map.core.world.tasks, new RareTickSystem(), new TestLangs("{0}d {1}h {2}m {3}s"), new ReactiveSystem(), null!, new TestSounds(),
            new Vibrator(new FakePlatformController(logger)), queue);
    }

    // Ticks are tenths of a second.
    [TestCase(0, 0, "")]
    [TestCase(420, 0, "0d 0h 0m 42s")]
    [TestCase(0, 420, "0d 0h 0m 42s")]
    [TestCase(420, 150, "0d 0h 0m 15s", Description = "the event ends before the day")]
    [TestCase(420, -100, "0d 0h 0m 42s", Description = "the event has ended")]
    public void TimeLeftIsToldWhereThereIsAnEnd(int day, int solo, string time)
    {
        // Zero means that this end is not set at all. If both lie ahead, the nearer counts: 420
        // and 150 ticks give 15 seconds. An end already past is passed over, so 420 and -100 give
        // 42.
        if (day != 0)
            _task.SetDaily(Now + day);
        if (solo != 0)
            _task.SetSolo(Now + solo);
        Redraw();
        Assert.That(_goal.timerLabel, Is.EqualTo(time));
    }

    [TestCase(SmallWorld.HomePin, true)]
    [TestCase(SmallWorld.FarmPin, false, Description = "in the match itself")]
    public void WhoWaitsForAMatchSeesWhenItBegins(uint pin, bool isVisible)
    {
        _map.Pin(SmallWorld.FarmPin).SetKind(PinKind.Match);
        _map.me.SetPin(pin, default).SetMatch(1, Now + 90);
        // Without a tracked task only the match can make the panel visible, so both flags must
        // agree.
        _task.RemoveTrackedComp();
        Redraw();
        Assert.That((_goal.isMatchPanelVisible, _goal.isPanelVisible), Is.EqualTo((isVisible, isVisible)));
    }

    private void Redraw()
    {
        // The view is attached only now, after the test has set things up, and the queue then does
        // the work this has put off.
        _goal.AttachView(new NoView());
        queue.Execute();
    }

    private sealed class NoView : TarvexView<TrackedGoalPanelPresenter>, ITrackedGoalPanelView
    {
        public bool isAnimating => false;

        public void OnTimer()
        {
        }

        public void OnToggled()
        {
        }
    }
}
