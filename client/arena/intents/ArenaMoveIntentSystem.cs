using Ostrel;
using Tarvex.Core;

namespace Game;

/// <summary>Moves the player. That cancels what they were about to do, except reloading. An attack of the same tick has been sent by now.</summary>
public sealed class ArenaMoveIntentSystem(ITarvexCore core, ArenaHands hands, IntentEntity intent) : IntentSystem<IntentMoveComponent>(intent)
{
    protected override IntentAction Execute(IntentMoveComponent move)
    {
        if (_intentEntity.actionComp?.type != ActionIntentType.Reload)
            _intentEntity.RemoveActionComp();
        _intentEntity.RemovePopupComp().SetLeaveBattleMode();
        hands.reached = 0;
        if (core.world.me.dialog is null)
            core.ops.Move((Fixed)move.dir.X, (Fixed)move.dir.Y);
        return Drop;
    }
}
