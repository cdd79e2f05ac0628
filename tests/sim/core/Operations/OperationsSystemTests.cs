/*
 * Moves the tick by hand to check that a request pending at Startup is refused 100 ticks later,
 * while a newer one stays open.
 */
namespace Tarvex.Core.Tests;

public sealed class OperationsSystemTests
{
    [Test]
    public void AfterAReconnectOnlyOldRequestsRunOutOfTime()
    {
        var world = new ServerWorld(new TestRealm()) { ticker = { currentTick = (Tick)1000 } };
        var system = new OperationsSystem(world, new TestLogger());
        var old = Ask(system);
        system.Startup();

        world.ticker.currentTick += 99;
        var recent = Ask(system);
        system.Execute();
        Assert.That(old.IsCompleted, Is.False);

        // Tick 1100 ends old, while recent, asked at 1099, has waited one tick.
        world.ticker.currentTick += 1;
        system.Execute();
        Assert.That((old.IsCompleted, recent.IsCompleted), Is.EqualTo((true, false)));
        Assert.That(old.Result, Is.False);
    }

    /// <summary>
    /// The callback would give true, so a false result comes from refused.
    /// </summary>
    private static Task<bool> Ask(OperationsSystem system) =>
        system.Add(Guid.NewGuid(), static (ITarvexOperationResultEntity _, out bool result) => result = true, refused: false);
}
