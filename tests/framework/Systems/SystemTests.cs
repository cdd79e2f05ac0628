/*
 * Checks the order in which systems are started, executed and cleaned up, and how component
 * systems and observers react to a space. The small systems at the end write their names into a
 * shared `_log`: "A+" for a start, "A" for a pass, "A-" for a cleanup. Most tests join that log
 * and compare it as one line, so a wrong order shows as readily as a missing call.
 */
namespace Ostrel.Tests;

public class SystemTests
{
    private readonly List<string> _log = [];

    /// <summary>
    /// NUnit by default uses one instance of the class for all its tests, so the list has to be
    /// emptied before each.
    /// </summary>
    [SetUp]
    public void SetUp() => _log.Clear();

    [Test]
    public void ATreeRunsInOrderAndStopsInReverse()
    {
        var tree = new CompoundSystem();
        tree.Add(new StartAndStop("A", _log));
        tree.Add(new Runner("B", _log));
        tree.Add(new Full("C", _log));

        tree.Startup();
        tree.Execute();
        // D joins a tree that is already running and must be started before its first pass.
        // Systems take part only in the phases they implement: A has no pass, B no start or
        // cleanup.
        tree.Add(new Full("D", _log));
        tree.Execute();
        tree.Cleanup();
        Assert.That(string.Join(' ', _log), Is.EqualTo("A+ C+ B C D+ B C D D- C- A-"));
    }

    [Test]
    public void AProxysSystemCanBeReplacedWhileItRuns()
    {
        var proxy = new ProxySystem();
        proxy.SetSystem(new Full("A", _log));
        // A is replaced before Startup, so it is neither started nor cleaned up, and the pass with
        // no system does nothing. Once the proxy runs, a new system is started on being set, after
        // the old one is cleaned up.
        proxy.SetSystem(null);
        proxy.Startup();
        proxy.Execute();
        proxy.SetSystem(new Full("B", _log));
        proxy.Execute();
        proxy.SetSystem(new Full("C", _log));
        proxy.Cleanup();
        Assert.That(string.Join(' ', _log), Is.EqualTo("B+ B B- C+ C-"));
    }

    [Test]
    public void ASafeProxyLogsAndTheFrameGoesOn()
    {
        var proxy = new SafeProxySystem(new Logger(_log));
        // The runner logs its name before it throws, hence "A error". B shows that the exception
        // did not reach the tree.
        proxy.SetSystem(new Runner("A", _log, fails: true));
        var tree = new CompoundSystem();
        tree.Add(proxy);
        tree.Add(new Runner("B", _log));

        tree.Startup();
        tree.Execute();
        Assert.That(string.Join(' ', _log), Is.EqualTo("A error B"));
    }

    [Test]
    public void DropsWaitForTheEndOfThePass()
    {
        var space = new TestSpace(new TestClock());
        for (var x = 1; x <= 3; x++)
            space.CreateEntity().SetPlace(x, 0).SetTitle($"{x}");

        new DropSystem(space).Execute();
        // The action is x - 1: entity 1 gets 0 and is kept, 2 gets 1 and is gone, 3 gets 2 and
        // stays without its components.
        Assert.That(space.Dump(), Is.EqualTo("""{"1":{"place":{"x":1,"y":0},"title":"1"},"3":{}}"""));
    }

    [Test]
    public void ATimedComponentGoesAtItsTick()
    {
        var clock = new TestClock { currentTick = (Tick)98 };
        var space = new TestSpace(clock);
        var entity = space.CreateEntity().SetPlace(100, 0);
        var system = new RemoveTimedComponentSystem<TestSpace, TestEntity, PlaceComponent>(space, place => (Tick)(uint)place.x);

        // The place's x serves as the tick of removal. Passes at 98 and 99 leave it, the one at
        // 100 removes it, and the loop steps the clock once more to 101. The bound of 200 ends the
        // loop if nothing is ever removed.
        for (; entity.placeComp is not null && (uint)clock.currentTick < 200; clock.NextTick())
            system.Execute();
        Assert.That(clock.currentTick, Is.EqualTo((Tick)101), "removed while 100 ran");
    }

    [Test]
    public void ObserversHearOfChangesOncePerPass()
    {
        var clock = new TestClock();
        var place = new TestSpace(clock).CreateEntity().SetPlace(1, 0).placeComp!;
        var system = new ReactiveSystem();
        var signal = system.GetSignal(place);
        // Moves past the tick in which the place was made, so that this first change is not taken
        // for a new one after Bind.
        clock.NextTick();

        signal.Bind(Observe);
        Assert.That(_log, Is.EqualTo(new[] { "1" }), "called at once");

        system.Execute();
        // Two changes in one tick give one call, which sees the latest value, 3. The further pass
        // in the next tick must not report them again.
        place.Set(2, 0);
        place.Set(3, 0);
        system.Execute();
        clock.NextTick();
        system.Execute();
        Assert.That(_log, Is.EqualTo(new[] { "1", "3" }));

        place.entity!.Destroy();
        system.Execute();
        Assert.That(_log, Has.Count.EqualTo(2), "a component that is gone does not change");

        // With its last observer gone the signal is given back: it refuses a new Bind, and the
        // next GetSignal hands out the same object for another source.
        signal.Tear(Observe);
        Assert.That(() => signal.Bind(Observe), Throws.InvalidOperationException);
        Assert.That(system.GetSignal(new TestSpace(clock)), Is.SameAs(signal));

        void Observe() => _log.Add($"{place.x}");
    }

    private sealed class DropSystem(TestSpace space) : ComponentSystem<TestSpace, TestEntity, PlaceComponent, TitleComponent>(space)
    {
        protected override EntityAction Execute(PlaceComponent place, TitleComponent title)
        {
            // Fails if a place is ever paired with the title of another entity while entities are
            // being dropped.
            Assert.That(title.container.text, Is.EqualTo($"{place.x}"));
            return (EntityAction)(place.x - 1);
        }
    }

    private sealed class Runner(string name, List<string> log, bool fails = false) : IExecuteSystem
    {
        public void Execute()
        {
            log.Add(name);
            if (fails)
                throw new InvalidOperationException();
        }
    }

    private sealed class StartAndStop(string name, List<string> log) : IStartupSystem, ICleanupSystem
    {
        public void Startup() => log.Add($"{name}+");
        public void Cleanup() => log.Add($"{name}-");
    }

    private sealed class Full(string name, List<string> log) : IFullSystem
    {
        public void Startup() => log.Add($"{name}+");
        public void Execute() => log.Add(name);
        public void Cleanup() => log.Add($"{name}-");
    }

    private sealed class Logger(List<string> log) : IQzLogger
    {
        public void Log(string message) => log.Add(message);
        /// <summary>
        /// Leaves out the message, so the expected log does not depend on its wording.
        /// </summary>
        public void LogError(string message) => log.Add("error");
    }
}
