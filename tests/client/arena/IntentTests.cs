/*
 * Runs the systems that turn a player's intents into server commands, one tick at a time, against
 * a small test arena. Nothing is sent: the ops object writes each call to a log, and the tests
 * read command names and counts from there. The class itself serves as notification manager and
 * collects the texts shown. As no server answers, the tests apply the outcome of a command, such
 * as a step or battle mode, to the arena themselves.
 */
using System.Numerics;
using Ostrel;
using Tarvex.Core;
using TarvexLib;
using Vessel.Scene;

namespace Game.Tests.arena;

public sealed class IntentTests : ui.ToolkitTests, INotificationManager, INotificationOwner
{
    private readonly IntentEntity _intent = new IntentSpace().CreateEntity();
    private readonly TestButton _button = new();
    private readonly List<string> _notices = [];
    private TestArena _arena = null!;
    private ITarvexOps _ops = null!;
    private TestOps _log = null!;

    public bool isActive => true;

    /// <summary>
    /// Evaluated anew at each use, so it follows the log when that is cleared or grows.
    /// </summary>
    private IEnumerable<string> commands => _log.calls.Select(call => call.name);

    [SetUp]
    public void Enter()
    {
        _ = new ui.TestLangs("No");
        _arena = new TestArena();
        _arena.world.notifyPoint = new SceneObject("Notices").transform;
        (_ops, _log) = TestOps.Create();
    }

    public Packed<BaseNotificationView> Show(INotificationOwner? owner, NotificationType typeId, NotifyInfo info)
    {
        // Texts are all the tests need. No view is built, and the callers get an empty handle.
        _notices.Add(info.text);
        return default;
    }

    public Packed<BaseNotificationView> Show(NotificationType typeId, NotifyInfo info) => Show(this, typeId, info);

    [Test]
    public void NobodyFightsInPeacefulPlaces()
    {
        // Peace belongs to the pin's info, so the location has to point at the same pin, 1, for
        // the systems to find it.
        _arena.field.refs.pinInfoSpace.EnsureEntity(1).SetPeace();
        _arena.field.location.SetPin(1, 1);
        var attack = new ArenaAttackIntentSystem(this, _button, _arena.world, this, _intent, _ops);
        var grenade = new ArenaGrenadeIntentSystem(this, _arena.world, _ops, _button, this, _intent);
        // One press held for three ticks. The intents are set again in each round because the
        // systems clear them even when they refuse.
        foreach (var status in new[] { ButtonStatus.Push, ButtonStatus.Hold, ButtonStatus.Hold })
        {
            _button.status = status;
            _intent.SetAction(ActionIntentType.Attack, target: 0);
            attack.Execute();
            _intent.SetGrenade(Vector2.One, GrenadeIntentType.Aim);
            grenade.Execute();
        }

        // Attack and grenade each complain on Push and stay silent during both Hold ticks: 2
        // notices from 6 refusals.
        Assert.That(_notices, Has.Count.EqualTo(2), "one for each press");
        Assert.That((_log.calls.Count, _intent.actionComp, _intent.grenadeComp),
            Is.EqualTo((0, default(IntentActionComponent), default(IntentGrenadeComponent))));
    }

    /// <summary>In the second case, the target stands in the cut corner of the cover, where no path leads.</summary>
    [TestCase(8.5, 12, 15.5, 12, 8)]
    [TestCase(11.43, 9.03, 11.03, 9.03, 1)]
    public void WhoHidesBehindLowCoverIsWalkedAroundTo(double x, double y, double targetX, double targetY, int range)
    {
        // The range comes from the test case, so the same cover is tried with a far-reaching
        // weapon and with one that has to come close.
        _arena.field.refs.itemInfoSpace.FindByIdent("fists")!.SetWeapon(7, 2, 8, range, 0, 0, 0);
        AddCover(new FixedPlacement(12, 12, 30), new FixedPoint(2, 2));
        Chase(x, y, targetX, targetY);

        Assert.That(commands, Is.EqualTo(new[] { nameof(ITarvexOps.Attack) }));
    }

    /// <summary>There is no way round it, and nobody walks to and fro before it.</summary>
    [TestCase(10.4, 10.9)]
    [TestCase(9.98, 10.35)]
    public void WhoHidesBehindALongWallIsWaitedFor(double x, double y)
    {
        // Raw values are hundredths, so this wall is 20 by 0.1. The target at y 9.65 is behind it,
        // and both starting places are in front, at y above 10.
        AddCover(new FixedPlacement(20, 10, 0), new FixedPoint(20, Fixed.FromRaw(10)));
        Chase(x, y, 10, 9.65);

        // Chase keeps the calls of its last tick, so steps made earlier are allowed. By the end
        // the player must have come to rest, with neither a move nor an attack.
        Assert.That(commands, Is.Empty);
    }

    [Test]
    public void AFighterStaysReadyForHalfASecond()
    {
        var enter = new ArenaEnterBattleModeIntentSystem(_arena.world, _ops, _intent);
        var leave = new ArenaLeaveBattleModeIntentSystem(_intent, _arena.world, _ops);
        _intent.SetEnterBattleMode();
        enter.Execute();
        Assert.That(commands, Is.EqualTo(new[] { nameof(ITarvexOps.EnterBattleMode) }));

        // The logged command changes nothing in the arena, so the player is put into battle mode
        // here. Otherwise there would be nothing to leave.
        _arena.me.SetBattleMode(default);
        // Set once, before the loop. The system has to keep the intent through the ticks in which
        // it does not act on it yet.
        _intent.SetLeaveBattleMode();
        for (var tick = 0; tick < 5; tick++)
        {
            leave.Execute();
            // The one call is the earlier EnterBattleMode. Five runs, at 0 to 4 ticks, add
            // nothing, and the run after the fifth NextTick leaves.
            Assert.That(_log.calls, Has.Count.EqualTo(1), $"{tick} ticks later");
            _arena.NextTick();
        }

        leave.Execute();
        Assert.That(commands.Last(), Is.EqualTo(nameof(ITarvexOps.LeaveBattleMode)));
    }

    [Test]
    public void AnotherThingInTheSlotIsNotEaten()
    {
        var slots = _arena.me.EnsureInventoryComp().container;
        slots.SetSize(1);
        slots.slots[0].Set(new InventoryStack(7, 1));
        // The slot holds item 7 while the intent names item 8, as when the contents change between
        // the tap and the tick. The intent must be dropped without a command.
        _intent.SetConsume(slots.slots[0], itemId: 8);

        // The mismatch has to be noticed before the dependencies passed as null are needed.
        new ArenaConsumeIntentSystem(null!, _arena.world, _intent, _ops, null!, null!).Execute();

        Assert.That((_intent.consumeComp, _log.calls.Count), Is.EqualTo((default(IntentConsumeComponent), 0)));
    }

    /// <summary>
    /// Marks the cover in the field's grid, the same one that Chase moves the player along. It has
    /// to be there before the chase begins.
    /// </summary>
    private void AddCover(FixedPlacement place, FixedPoint size) =>
        _arena.field.grid.FillObstacle(new NavGridObstacle(place, size, FixedArea.Shape.Square, NavGridMask.Tall));

    /// <summary>The player attacks somebody who stands still. Afterwards, the commands are those of the last tick.</summary>
    private void Chase(double x, double y, double targetX, double targetY)
    {
        var attack = new ArenaAttackIntentSystem(this, _button, _arena.world, this, _intent, _ops);
        _arena.me.EnsureEquipmentComp().container.SetSize(1);
        _arena.me.SetPlacement((Fixed)x, (Fixed)y, 0);
        _intent.SetAction(ActionIntentType.Attack, _arena.AddMob((Fixed)targetX, (Fixed)targetY).id);
        // Ends with the first attack, or after 30 ticks if none comes, so a chase without a way
        // cannot run on forever.
        for (var tick = 0; tick < 30 && !commands.Contains(nameof(ITarvexOps.Attack)); tick++)
        {
            // Cleared before the tick, not after it, so that the last tick's calls are left for
            // the loop condition and for the caller.
            _log.calls.Clear();
            attack.Execute();
            // Takes a step if the last call was Move, by half of the direction sent, and lets the
            // grid limit it. With any other last call, or none, the player stays where he is.
            if (_log.calls is [.., (nameof(ITarvexOps.Move), [Fixed dx, Fixed dy, ..])])
                _arena.me.MoveAlong(new FixedPoint(dx, dy) * Fixed.Half, _arena.field.grid);
        }
    }
}
