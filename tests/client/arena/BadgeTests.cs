/*
 * Checks the marks that hover over things in the arena: the glow of a chest, name badges, and the
 * progress bar for slow activities. The glow and badge tests build a TestArena, let
 * ArenaCreateSystem make arena entities for the field entities, and then execute the system under
 * test. What they look at is whether the component is there, so a mark that should go is first
 * shown to exist and then looked for again after a change. The badge tests start from
 * OpenWithBadges, since a badge needs a pooled view and a canvas root. The progress test asks a
 * static method and runs no system.
 */
using Ostrel;
using Tarvex.Core;
using TarvexLib;
using Vessel.Scene;
using Vessel.Ui;

namespace Game.Tests.arena;

public sealed class BadgeTests : ui.ToolkitTests
{
    /// <summary>
    /// Either reason is enough for the glow: a full chest or a locked one shines, and it stops only
    /// when the chest is both empty and unlocked.
    /// </summary>
    [TestCase(true, false, true)]
    [TestCase(false, true, true)]
    [TestCase(false, false, false)]
    public void AChestShinesWhileSomethingIsToBeFound(bool isFull, bool isLocked, bool shines)
    {
        var arena = new TestArena();
        arena.AddPools("FX_Ray");
        ((TarvexRefsWorld)arena.world.refs).chestInfoSpace.EnsureEntity(1).SetGlow();
        // Locked and with two empty slots, the chest glows in every case at first; the cases
        // differ only in what is changed afterwards.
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

    [TestCase("near", true)]
    [TestCase("far", false)]
    [TestCase("dead", false)]
    [TestCase("flat", false)]
    [TestCase("in a box", false)]
    [TestCase("under a roof", false)]
    public void WhoeverCanBeSeenHasAName(string how, bool isNamed)
    {
        var arena = OpenWithBadges();
        var mob = arena.AddMob(20, 10).SetHealth(30, 40);
        new ArenaCreateSystem(arena.world).Execute();
        var (system, shown) = (new ArenaNickBadgeSystem(arena.realm, arena.world), arena.world.GetArenaEntity(mob)!);
        system.Execute();
        Assert.That(shown.nickBadgeComp, Is.Not.Null);

        // "far" moves the mob from 20 to 20.1, so a tenth of a unit is enough to lose the name.
        // "near" and "under a roof" both fall through to the unchanged mob.
        _ = how switch
        {
            "far" => mob.SetPlacement(Fixed.FromPercent(2010), 10, 0),
            "dead" => mob.SetDead(default),
            "flat" => mob.SetActivity(ActivityType.FakeDeath, default, 0),
            "in a box" => Hide(mob),
            _ => mob,
        };
        // The roof is marked on the arena entity, not on the field entity, so it cannot be an arm
        // of the switch above.
        if (how == "under a roof")
            shown.EnsureUnderRoofComp();
        system.Execute();
        Assert.That(shown.nickBadgeComp is not null, Is.EqualTo(isNamed));
    }

    /// <summary>
    /// The name needs all three: the setting on, task 1 completed and no border set. Each of the
    /// last three cases breaks just one of them.
    /// </summary>
    [TestCase(true, true, false, true)]
    [TestCase(false, true, false, false)]
    [TestCase(true, false, false, false)]
    [TestCase(true, true, true, false)]
    public void ThePlayersOwnNameCanBeSwitchedOff(bool isOn, bool isExperienced, bool isLeaving, bool isNamed)
    {
        var arena = OpenWithBadges();
        arena.me.SetHealth(30, 40);
        if (isExperienced)
            ((TaskSpace)((ITarvexWorld)arena.realm).tasks).EnsureEntity(1).SetCompleted();
        if (isLeaving)
            arena.me.SetBorder(default);
        new ArenaCreateSystem(arena.world).Execute();
        // The setting is static and outlives the test, so its value is put back before the assert,
        // which may throw.
        var before = (bool)LocalSettings.IsPlayerInfoOn;
        LocalSettings.IsPlayerInfoOn.Set(isOn);
        new ArenaNickBadgeSystem(arena.realm, arena.world).Execute();
        LocalSettings.IsPlayerInfoOn.Set(before);

        Assert.That(arena.world.meArena!.nickBadgeComp is not null, Is.EqualTo(isNamed));
    }

    [TestCase(ActivityType.Teleport, 5, 5u, 20u)]
    [TestCase(ActivityType.TradePromote, 7, 7u, 300u)]
    [TestCase(ActivityType.Reload, 5, null, null)]
    public void WhatTakesTimeHasABar(ActivityType type, int elapsed, uint? val, uint? max)
    {
        var arena = new TestArena();
        // The start lies in the past: with 5 elapsed ticks the teleport bar stands at 5 of 20.
        arena.me.SetActivity(type, arena.me.currentTick + -elapsed, 0);

        var progress = ArenaProgressSystem.GetProgress(arena.world, arena.me);

        // Without progress both halves of the pair become null, which is what the Reload case
        // expects.
        Assert.That((progress?.val, progress?.max), Is.EqualTo((val, max)));
    }
    private static TestArena OpenWithBadges()
    {
        _ = new ui.TestLangs("");
        var arena = new TestArena();
        var badge = new Template(Const.FetchablesAssets.Templates.ArenaNickBadgeView, BuildPlainBadge).sample;
        // The entry is filed under the sample's own name, so key and template cannot drift apart.
        arena.world.arenaPool.Add(badge.name, new TarvexPoolEntry(badge, arena.world.parent, capacity: 0));
        arena.world.healthCanvasRoot = new SceneObject("Badges").transform;
        return arena;
    }

    /// <summary>
    /// One label, one panel and one image fill several fields of the view. That serves tests which
    /// only ask whether a badge exists; a test that reads its texts would need separate labels.
    /// </summary>
    private static SceneObject BuildPlainBadge()
    {
        var (root, label, bar) = (new SceneObject(), new TextLabel(), new Image());
        var text = new SceneObject { parts = { label }, children = { new SceneObject { parts = { bar } } } };
        root.Add(new ArenaNickBadgeView
        {
            root = root.transform, nickLabel = label, clanLabel = label, powerLabel = label, powerPanel = text, barImage = bar, barMask = bar,
            lbBadgeRoot = text, lbBadgeLabel = label,
        });
        root.children.Add(text);
        return root;
    }

    /// <summary>
    /// Gives the agent stealth 1 and hands it back, so that the call fits as an arm of the switch.
    /// </summary>
    private static FieldEntity Hide(FieldEntity agent)
    {
        agent.EnsureStatsComp().container.Set(armor: 0, speed: 0, stealth: 1);
        return agent;
    }
}
