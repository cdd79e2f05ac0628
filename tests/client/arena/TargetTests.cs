using System.Reflection;
using Ostrel;
using Tarvex.Core;

namespace Game.Tests.arena;

public sealed class TargetTests : ui.ToolkitTests
{
    private readonly Button _attackButton = new();
    private TestArena _arena = null!;
    private Ops _ops = null!;
    private ArenaSetAttackTargetInputSystem _choose = null!;

    private FieldEntity? target => _arena.field.GetEntity(_arena.world.currentAttackTarget);

    [SetUp]
    public void Enter()
    {
        _arena = new TestArena();
        var ops = DispatchProxy.Create<ITarvexOps, Ops>();
        (_ops = (Ops)ops).me = _arena.me;
        _choose = new ArenaSetAttackTargetInputSystem(_arena.world, ops, _attackButton);
    }

    [Test]
    public void WhoCanBeHitComesBeforeWhoCanOnlyBeSeen()
    {
        // A wall that shots do not pass, but looks do.
        _arena.field.grid.FillObstacle(new NavGridObstacle(
            new FixedPoint(12, 10), 0, new FixedPoint(Fixed.Half, 2), FixedArea.Shape.Square, NavGridMask.Tall));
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
        _attackButton.status = ButtonStatus.Hold;
        var nearer = Add(10, 12);
        Choose();
        Assert.That(target, Is.EqualTo(first));

        first.SetPlacement(10, 16, 0);
        Choose();
        Assert.That(target, Is.EqualTo(first), "6 is near enough to stay");

        nearer.SetPlacement(10, 16, 0);
        first.SetPlacement(10, Fixed.FromRaw(1601), 0);
        Choose();
        Assert.That(target, Is.Null, "but not to be taken");
    }

    [Test]
    public void TheFallenAndTheHiddenAreNoTargets()
    {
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

    private void Choose() => _choose.Execute();

    private sealed class Button : IHudButton
    {
        public ButtonStatus status;

        public ButtonStatus GetStatus() => status;

        public void FlushStatus()
        {
        }
    }

    /// <summary>Carries out one command and knows no other.</summary>
    public class Ops : DispatchProxy
    {
        public FieldEntity me = null!;

        protected override object? Invoke(MethodInfo? method, object?[]? arguments)
        {
            Assert.That(method!.Name, Is.EqualTo(nameof(ITarvexOps.UpdateAttackTarget)));
            me.SetAttackTarget((uint)arguments![0]!);
            return null;
        }
    }
}
