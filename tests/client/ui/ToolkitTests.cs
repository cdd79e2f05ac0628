using Ostrel;
using Ostrel.Testing;
using TarvexLib;
using Vessel.Scene;

namespace Game.Tests.ui;

/// <summary>A fresh scene with a log and a queue of its own.</summary>
[FixtureLifeCycle(LifeCycle.InstancePerTestCase)]
public abstract class ToolkitTests
{
    protected TestLogger logger { get; private set; } = null!;
    protected ReactiveNodeSystem queue { get; private set; } = null!;

    [SetUp]
    public void Begin()
    {
        QzInject.StaticContainer.Bind<IQzLogger>(logger = new TestLogger());
        queue = new ReactiveNodeSystem(logger);
        MainThread.Enter();
    }

    [TearDown]
    public void End() => Loop.Quit();

    /// <summary>Lets frames pass until a load or another routine has ended.</summary>
    protected static void Finish(Task routine)
    {
        const int limitMs = 10_000;

        Assert.That(SpinWait.SpinUntil(StepsToEnd, limitMs), "it never ends");
        routine.GetAwaiter().GetResult();

        bool StepsToEnd()
        {
            Loop.Step(0.01f);
            return routine.IsCompleted;
        }
    }
}
