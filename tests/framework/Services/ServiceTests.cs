/*
 * Checks the services that other code is built on: the container, signals, delays, scheduled
 * callbacks and the guard around async jobs. Each test builds its own objects and drives them by
 * hand. Frames happen only when a test calls Execute, and time moves only when it sets
 * ManualTimer.realtimeMs. Several tests gather events in a string or list, so that the order is
 * checked along with the number.
 */
namespace Ostrel.Tests.Services;

public sealed class ServiceTests
{
    private interface IService;

    private sealed class Service : IService;

    [Test]
    public void InterfaceAndClassNameOneObject()
    {
        var container = new QzInject.Container();
        container.Bind<IService, Service>();
        Assert.That(container.Resolve<IService>(), Is.SameAs(container.Resolve<Service>()));

        var mine = new Service();
        container.Bind(mine);
        // Binding the pair again must keep the Service that is already bound and only point the
        // interface to it; a new object here would replace mine.
        container.Bind<IService, Service>();
        Assert.That(container.Resolve<IService>(), Is.SameAs(mine));
    }

    [Test]
    public void LazyFactoryRunsOnceAndUnknownTypesAreNamed()
    {
        var container = new QzInject.Container();
        var calls = 0;
        // The factory returns null on purpose: null has to be remembered as a result, or the
        // second Resolve would call the factory again.
        container.Bind<Service>(() =>
        {
            calls++;
            return null;
        });
        container.Resolve<Service>();
        container.Resolve<Service>();

        Assert.That(calls, Is.EqualTo(1));
        Assert.That(() => container.Resolve<IService>(), Throws.TypeOf<KeyNotFoundException>().With.Message.Contains("IService"));
        Assert.That(container.ResolveOrDefault<IService>(), Is.Null);
    }

    [Test]
    public void TearsWaitForTheOutermostEmitEvenWhenAListenerFails()
    {
        var emitter = new QzSignalEmitter(emitOnBind: false);
        var log = "";
        Action late = () => log += "late ";
        Action? nested = null;
        nested = () =>
        {
            log += "nested ";
            // Both calls of nested ask for its removal, but it takes effect only when the outer
            // Emit ends. The inner Emit therefore still reaches nested.
            emitter.Tear(nested!);
            if (log == "nested ")
                emitter.Emit();
        };
        emitter.Bind(nested);
        emitter.Bind(late);

        emitter.Emit();
        // The outer nested starts the inner Emit, which runs nested and late; then the outer Emit
        // goes on to late. That makes two of each.
        Assert.That(log, Is.EqualTo("nested nested late late "));

        log = "";
        Action failing = () => throw new InvalidOperationException();
        emitter.Bind(failing);
        Assert.Throws<InvalidOperationException>(emitter.Emit);
        // The failed Emit must have counted itself as finished. Otherwise this Tear would wait for
        // an Emit that never ends, and the next one would throw again. The log also shows that
        // nested is gone.
        emitter.Tear(failing);
        emitter.Emit();
        Assert.That(log, Is.EqualTo("late late "), "the failing listener is gone at once");
    }

    [Test]
    public void ValuesGoToThoseWhoWereBoundWhenTheEmitBegan()
    {
        var emitter = new QzSignalEmitter<string>();
        var log = "";
        // An Action<object> can listen to a string signal because Action is contravariant.
        Action<object> wide = value => log += $"{value}1 ";
        Action<string> late = value => log += $"{value}2 ";
        emitter.Bind(wide);
        emitter.Bind(_ => emitter.Bind(late));
        emitter.Bind(wide);

        emitter.Emit("a");
        // wide is bound twice and this takes away one of the two, so "b" still produces one b1.
        // late was bound during the first Emit and is first heard in the second.
        emitter.Tear(wide);
        emitter.Emit("b");
        Assert.That(log, Is.EqualTo("a1 a1 b1 b2 "));
    }

    [Test]
    public void DelaysEndInTheirOrderAtTheFirstFrameOfTheirTime()
    {
        var timer = new ManualTimer { realtimeMs = 1000 };
        var system = new AsyncDelaySystem(timer);
        var order = new List<int>();
        // Each wait records itself when it resumes. The assertions directly follow Execute, so the
        // continuations must have run inside it.
        async void Wait(int ms)
        {
            await system.DelayMs(ms);
            order.Add(ms);
        }

        foreach (var ms in (int[])[500, 100, 200, -5])
            Wait(ms);

        system.Execute();
        Assert.That(order, Is.EqualTo(new[] { -5 }));
        // At 1199 the wait of 200 is one millisecond short. At 1699 both 200 and 500 are due and
        // must end by their time, although 500 was asked for first.
        timer.realtimeMs += 199;
        system.Execute();
        Assert.That(order, Is.EqualTo(new[] { -5, 100 }));
        timer.realtimeMs += 500;
        system.Execute();
        Assert.That(order, Is.EqualTo(new[] { -5, 100, 200, 500 }));
    }

    [Test]
    public void WaitsForTheNextFrameAreSharedAndShortTimesAreWholeMilliseconds()
    {
        var timer = new ManualTimer();
        var system = new AsyncDelaySystem(timer);
        var next = system.nextTick;
        Assert.That(system.nextTick, Is.SameAs(next));

        // 15999 ticks are 1.5999 ms and count as 1 ms, while 0.0015 seconds must not be over after
        // 1 ms.
        var (one, two) = (system.Delay(new TimeSpan(15999)), system.DelaySeconds(0.0015));
        timer.realtimeMs = 1;
        system.Execute();
        Assert.That((next.IsCompleted, one.IsCompleted, two.IsCompleted), Is.EqualTo((true, true, false)));
        Assert.That(system.nextTick, Is.Not.SameAs(next));
    }

    [Test]
    public void ScheduledCallbacksMayScheduleMoreForTheSameFrame()
    {
        var system = new ScheduleSystem();
        var log = "";
        system.tickSignal.Bind(() => log += "tick ");
        // b is added while the callbacks of this frame run and still belongs to it. The second
        // Execute finds nothing left and only ticks.
        system.ScheduleNextTick(() =>
        {
            log += "a ";
            system.ScheduleNextTick(() => log += "b ");
        });
        system.Execute();
        system.Execute();

        Assert.That(log, Is.EqualTo("tick a b tick "));
    }

    [Test]
    public async Task GuardLetsOneJobRun()
    {
        var guard = new QzAsyncGuard();
        var changes = 0;
        guard.changedSignal.Bind(() => changes++);
        var job = new TaskCompletionSource<int>();

        var running = guard.Run(() => job.Task);
        // The refused call must not signal a change: the two counted below are the start and end
        // of the first job.
        Assert.ThrowsAsync<InvalidOperationException>(() => guard.Run(() => job.Task));
        job.SetResult(7);

        // The tuple is evaluated from left to right, so the guard is read only after the job has
        // been awaited.
        Assert.That((await running, guard.isProcessing, changes), Is.EqualTo((7, false, 2)));
        // This job throws before it returns a task. The guard must be released all the same, with
        // two more changes.
        Assert.ThrowsAsync<FormatException>(() => guard.Run(() => throw new FormatException()));
        Assert.That((guard.isProcessing, changes), Is.EqualTo((false, 4)));
    }

    private sealed class ManualTimer : ITimer
    {
        public long realtimeMs { get; set; }
    }
}
