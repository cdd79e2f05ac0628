/*
 * Checks whom the player's attack button picks. The system under test only sends a command with
 * the chosen id; Choose runs it and then plays the server, writing that id to the player, so that
 * target shows the outcome. The player stands at 10, 10, and distances in the tests are counted
 * from there.
 */
using Ostrel;
using Tarvex.Core;

namespace Game.Tests.arena;

public sealed class TargetTests : ui.ToolkitTests
{
    private readonly TestButton _attackButton = new();
    private TestArena _arena = null!;
    private TestOps _log = null!;
    private ArenaSetAttackTargetInputSystem _choose = null!;

    private FieldEntity? target => _arena.field.GetEntity(_arena.world.currentAttackTarget);

    [SetUp]
    public void Enter()
    {
        _arena = new TestArena();
        (var ops, _log) = TestOps.Create();
        _choose = new ArenaSetAttackTargetInputSystem(_arena.world, ops, _attackButton);
    }

    [Test]
    public void WhoCanBeHitComesBeforeWhoCanOnlyBeSeen()
    {
        // A wall that shots do not pass, but looks do.
        _arena.field.grid.FillObstacle(new NavGridObstacle(
            new FixedPoint(12, 10), 0, new FixedPoint(Fixed.Half, 2), FixedArea.Shape.Square, NavGridMask.Tall));
        // This mob is 4 away but behind the wall, and is taken only while there is nobody else.
        // The one added next is 5 away in the open and wins in spite of the distance.
        var near = Add(14, 10);
        Choose();
        Assert.That(target, Is.EqualTo(near));

        var far = Add(5, 10);
        Choose();
        Assert.That(target, Is.EqualTo(far));
    }

    [Test]
    public void HoldingTheButtonKeepsTheTargetAsLongAsItIsThere()
    {
        var first = Add(10, 14);
        Choose();
        // Holding is what protects the first target, 4 away, from the new one at 2.
        _attackButton.status = ButtonStatus.Hold;
        var nearer = Add(10, 12);
        Choose();
        Assert.That(target, Is.EqualTo(first));

        first.SetPlacement(10, 16, 0);
        Choose();
        Assert.That(target, Is.EqualTo(first), "6 is near enough to stay");

        // Both limits are tried at once. The held target steps just past 6 and is dropped, while
        // the other stands at exactly 6, where a target may stay but a new one is not taken.
        nearer.SetPlacement(10, 16, 0);
        first.SetPlacement(10, Fixed.FromRaw(1601), 0);
        Choose();
        Assert.That(target, Is.Null, "but not to be taken");

        nearer.SetPlacement(10, 15, 0);
        Choose();
        Assert.That(target, Is.EqualTo(nearer), "the next one is fought without letting go");
    }

    [Test]
    public void TheFallenAndTheHiddenAreNoTargets()
    {
        // These three stand 2, 3 and 1 away with nothing between, so distance cannot be what rules
        // them out. The third has no arena entity, as it skips Add.
        Add(10, 12).SetActivity(ActivityType.Death, default, 0);
        Add(10, 13).SetStats(0, 0, stealth: 1);
        _arena.AddMob(10, 11);
        Choose();
        Assert.That(target, Is.Null, "the last one cannot be seen yet");
    }

    private FieldEntity Add(Fixed x, Fixed y)
    {
        var mob = _arena.AddMob(x, y);
        _arena.world.CreateArenaEntityFor(mob);
        return mob;
    }

    private void Choose()
    {
        // Old commands are cleared first, or they would be applied again. A run may send nothing,
        // and then the target stays as it was.
        _log.calls.Clear();
        _choose.Execute();
        foreach (var (name, arguments) in _log.calls)
        {
            Assert.That(name, Is.EqualTo(nameof(ITarvexOps.UpdateAttackTarget)));
            _arena.me.SetAttackTarget((uint)arguments[0]!);
        }
    }
}
