/*
 * Ties the game mode to the agent's activity: Aim switches to Aiming unless a dialog is on, and
 * its end leads back to Battle only from Aiming, so other modes stay as they are.
 */
using Ostrel;
using Tarvex.Core;

namespace Game;

/// <summary>The player aims as long as the agent does.</summary>
public sealed class ArenaGameModeUpdateSystem(ArenaWorld world) : IExecuteSystem
{
    public void Execute()
    {
        if (world.meArena?.activityComp?.type == ActivityType.Aim)
        {
            if (!world.arenaGameMode.IsDialog())
                world.SetGameMode(ArenaGameMode.Aiming);
        }
        else if (world.arenaGameMode == ArenaGameMode.Aiming)
        {
            world.SetGameMode(ArenaGameMode.Battle);
        }
    }
}
