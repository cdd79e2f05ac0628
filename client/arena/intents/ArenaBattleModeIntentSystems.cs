using Tarvex.Core;

namespace Game;

/// <summary>Puts an attacking player into battle mode, for half a second at least.</summary>
public sealed class ArenaEnterBattleModeIntentSystem(ArenaWorld world, ITarvexOps ops, IntentEntity intent)
    : IntentSystem<IntentEnterBattleModeComponent>(intent)
{
    private const int HoldTicks = 5;

    protected override IntentAction Execute(IntentEnterBattleModeComponent enter)
    {
        world.battleModeRemoveTick = world.myAgent.currentTick + HoldTicks;
        _intentEntity.RemoveLeaveBattleModeComp();
        if (world.myAgent.battleMode is null && world.myAgent.GetActivity().IsMovable())
            ops.EnterBattleMode();
        return Drop;
    }
}

/// <summary>Ends battle mode when the player walks, but not within half a second of an attack.</summary>
public sealed class ArenaLeaveBattleModeIntentSystem(IntentEntity intent, ArenaWorld world, ITarvexOps ops)
    : IntentSystem<IntentLeaveBattleModeComponent>(intent)
{
    protected override IntentAction Execute(IntentLeaveBattleModeComponent leave)
    {
        if (world.myAgent.battleMode is null)
            return Drop;
        if (world.battleModeRemoveTick > world.myAgent.currentTick)
            return Keep;

        ops.LeaveBattleMode();
        return Drop;
    }
}
