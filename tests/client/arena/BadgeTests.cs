using Ostrel;
using Tarvex.Core;

namespace Game.Tests.arena;

public sealed class BadgeTests : ui.ToolkitTests
{
    [TestCase(true, false, true)]
    [TestCase(false, true, true)]
    [TestCase(false, false, false)]
    public void AChestShinesWhileSomethingIsToBeFound(bool isFull, bool isLocked, bool shines)
    {
        var arena = new TestArena();
        arena.AddPools("FX_Ray");
        ((TarvexRefsWorld)arena.world.refs).chestInfoSpace.EnsureEntity(1).SetGlow();
        var chest = arena.AddChest(5, 5).SetInventorySize(2).SetLocked(10);
        new ArenaCreateSystem(arena.world).Execute();
        var (system, shown) = (new ArenaChestGlowSystem(arena.world.arenaSpace), arena.world.GetArenaEntity(chest)!);
        system.Execute();
        Assert.That(shown.chestGlowComp, Is.Not.Null, "nobody knows yet what is in there");

        if (isFull)
            chest.inventoryComp!.GetSlot(0)!.Set(new InventoryStack(201, 1, 0, 0));
        if (!isLocked)
            chest.RemoveLockedComp();
        system.Execute();
        Assert.That(shown.chestGlowComp is not null, Is.EqualTo(shines));

        shown.Destroy();
        Assert.That(arena.world.arenaSpace.count, Is.EqualTo(2), "the ray goes with it; the player and what the camera follows stay");
    }

    [TestCase(ActivityType.Teleport, 5, 5u, 20u)]
    [TestCase(ActivityType.TradePromote, 7, 7u, 300u)]
    [TestCase(ActivityType.Reload, 5, null, null)]
    public void WhatTakesTimeHasABar(ActivityType type, int elapsed, uint? val, uint? max)
    {
        var arena = new TestArena();
        arena.me.SetActivity(type, arena.me.currentTick + -elapsed, 0);

        var progress = ArenaProgressSystem.GetProgress(arena.world, arena.me);

        Assert.That((progress?.val, progress?.max), Is.EqualTo((val, max)));
    }
}
