/*
 * Checks the small status displays of the arena: the leave countdown, worn equipment, experience
 * and the resurrection bonus. Each test writes the state into the reference data or the player's
 * entities of a new TestArena, then reads the presenter's properties, so no real view is needed.
 * Presenters that need a view go through Show, which attaches an empty one and runs the queue.
 */
using Game.Tests.ui;
using Ostrel;
using Tarvex.Core;
using TarvexLib;
using Vessel.Scene;

namespace Game.Tests.arena;

public sealed class StatusTests : ToolkitTests
{
    private TestArena _arena = null!;

    private TarvexRefsWorld refs => (TarvexRefsWorld)_arena.world.refs;
    private UserEntity me => _arena.realm.myUser;

    [SetUp]
    public void Enter()
    {
        _ = new TestLangs("");
        _arena = new TestArena();
    }

    // A hundred ticks at the edge of a place, and the player has left it.
    [TestCase(0, "10", 0)]
    [TestCase(82, "1", 0.82f)]
    [TestCase(91, "1", 0.91f)]
    [TestCase(92, "0", 0.92f)]
    [TestCase(110, "0", 1)]
    [TestCase(300, "0", 1, Description = "something held the player back")]
    public void WhoeverStandsAtTheEdgeSeesHowLong(int elapsed, string seconds, float share)
    {
        // The player stands in pin 1, so its timeout of 100 ticks is the one that counts. With 82
        // gone the bar is at 0.82, and 300 gone still give no more than 1. The label is not
        // rounded to the nearest second: 18 ticks left read 1, 9 still read 1, and 8 read 0.
        refs.pinInfoSpace.EnsureEntity(1).SetLeaveTimeout(100);
        _arena.field.location.SetPin(1, 1);
        var badge = new ArenaLeaveBadgePresenter(_arena.world, _arena.realm, _arena);
        badge.Execute();
        // Nothing is shown until a border tick is set.
        Assert.That(badge.isVisible, Is.False);

        _arena.serverTick += 1000;
        _arena.me.SetBorder(_arena.serverTick + -elapsed);
        badge.Execute();
        Assert.That((badge.isVisible, badge.timerLabel, badge.barNormalizedAmount), Is.EqualTo((true, seconds, share)));
    }

    /// <summary>
    /// Of 200, 32 is 16 percent and still fine, while 30 is 15 percent and already bad. With full
    /// at 0 the item is never made durable, so its durability of 1 does not matter.
    /// </summary>
    [TestCase(32, 200u, BrokenStatus.Ok)]
    [TestCase(30, 200u, BrokenStatus.Bad)]
    [TestCase(0, 200u, BrokenStatus.Broken)]
    [TestCase(1, 0u, BrokenStatus.Ok)]
    public void WornThingsAreShownBeforeTheyBreak(int durability, uint full, BrokenStatus status)
    {
        var item = refs.itemInfoSpace.EnsureEntity(300);
        if (full > 0)
            item.SetDurable(full);
        me.EnsureEquipmentComp().container.SetSize(10);
        me.equipmentComp!.slots[EquipmentSlot.Weapon].Set(new InventoryStack(300, 1, 0, (ushort)durability));

        var panel = Show(new ArenaBrokenPanelPresenter(_arena.realm, _arena.observer, queue));

        Assert.That((panel.isWeaponStatus, panel.isHatStatus, panel.isPanelVisible), Is.EqualTo((status, BrokenStatus.Ok, status != BrokenStatus.Ok)));
    }

    [TestCase(1u, 25u, 0.25f)]
    [TestCase(2u, 200u, 0.5f)]
    [TestCase(3u, 900u, 0)]
    public void ExperienceCountsFromLevelToLevel(uint level, uint xp, float share)
    {
        // Levels 1 to 3 start at 0, 100 and 300. At level 2 with 200 the share is (200 - 100) /
        // (300 - 100) = 0.5. Level 3 has no next start to count towards, so it shows 0.
        foreach (var (i, start) in new[] { 0u, 100u, 300u }.Index())
            refs.levelInfoSpace.EnsureEntity((uint)i + 1).SetLevel(start);
        me.SetGrowth(xp, level);

        var panel = Show(new ExperiencePanelPresenter(_arena.world, me, _arena.observer));

        Assert.That((panel.normalizedValue, panel.lvlValueLabel), Is.EqualTo((share, $"{level}")));
    }

    [Test]
    public void APotionThatWorksNoMoreIsNotShown()
    {
        var rareTick = new RareTickSystem();
        me.SetResurrection(me.currentTick + 1);
        var buffs = Show(new ArenaBuffPanelPresenter(me, _arena.observer, rareTick, queue, _arena.world));
        Assert.That(buffs.isResurrectBonusVisible, Is.True);

        // The bonus lasts until one tick from now, so two ticks put the clock past its end.
        _arena.NextTick();
        _arena.NextTick();
        // Moving the clock alone does not redraw the panel. The loop, the rare tick, the observer
        // and the queue are each run by hand before looking again.
        Loop.Step(2);
        rareTick.Execute();
        _arena.observer.Execute();
        queue.Execute();
        Assert.That(buffs.isResurrectBonusVisible, Is.False);
    }

    /// <summary>
    /// The view is put into a scene object before it gets the presenter, and the queue then carries
    /// out what attaching has put off.
    /// </summary>
    private T Show<T>(T presenter) where T : TarvexPresenter
    {
        var view = new AnyView();
        _ = new SceneObject { parts = { view } };
        view.Attach(presenter);
        queue.Execute();
        return presenter;
    }

    private sealed class AnyView : TarvexView;
}
