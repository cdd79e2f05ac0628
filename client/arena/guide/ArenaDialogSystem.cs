using Ostrel;
using Tarvex.Core;

namespace Game;

/// <summary>Lets the player do nothing else while somebody talks to them.</summary>
public sealed class ArenaDialogSystem(ITarvexWorld world, ArenaWorld arenaWorld) : IStartupSystem, IExecuteSystem
{
    public void Startup() => Execute();

    public void Execute()
    {
        // One dialog can follow right upon another.
        var dialogId = world.me.dialog?.id ?? 0;
        arenaWorld.SetDialog(dialogId);
        if (dialogId != 0)
            arenaWorld.SetGameMode(ArenaGameMode.Dialog);
        else if (arenaWorld.arenaGameMode.IsDialog())
            arenaWorld.SetGameMode(ArenaGameMode.Battle);
    }
}
