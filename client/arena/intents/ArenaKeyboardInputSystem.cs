using System.Numerics;
using Ostrel;
using Tarvex.Core;
using TarvexLib;
using Vessel.Input;

namespace Game;

/// <summary>For players with a keyboard: W, A, S and D walk, space attacks, R brings back the dead.</summary>
public sealed class ArenaKeyboardInputSystem(IntentEntity intent, ArenaWorld world, ITarvexOps ops, LockManager locks) : IExecuteSystem
{
    private static readonly (Key key, Vector2 direction)[] Ways =
        [(Key.W, Vector2.UnitY), (Key.S, -Vector2.UnitY), (Key.A, -Vector2.UnitX), (Key.D, Vector2.UnitX)];

    public void Execute()
    {
        if (locks.hasLock)
            return;

        if (Controls.IsHeld(Key.R))
            ops.Reborn();
        if (Controls.IsHeld(Key.Space))
            intent.SetAction(ActionIntentType.Attack, world.currentAttackTarget);

        var direction = Vector2.Zero;
        foreach (var (key, way) in Ways)
            direction += Controls.IsHeld(key) ? way : Vector2.Zero;
        if (direction.IsMove())
            intent.SetScreenMove(Vector2.Normalize(direction));
    }
}
