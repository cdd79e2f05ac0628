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
    }

    [TearDown]
    public void End() => Loop.Quit();
}
