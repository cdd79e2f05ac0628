using Ostrel;
using Tarvex.Core;

namespace Game;

/// <summary>Who walks gives up what he was about to do, but an attack of the same tick has been sent by now.</summary>
public sealed class ArenaMoveIntentSystem(ITarvexCore core, IntentEntity intent) : IntentSystem<IntentMoveComponent>(intent)
{
    protected override IntentAction Execute(IntentMoveComponent move)
    {
        _intentEntity.RemoveActionComp().RemovePopupComp().SetLeaveBattleMode();
        if (core.world.me.dialog is null)
            core.ops.Move((Fixed)move.dir.X, (Fixed)move.dir.Y);
        return Drop;
    }
}
