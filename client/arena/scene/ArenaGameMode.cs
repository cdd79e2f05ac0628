/*
 * Names the modes of the arena and the contract for reading, setting and observing the current
 * one.
 */
using Ostrel;

namespace Game;

public enum ArenaGameMode
{
    Battle = 0,
    Aiming = 1,
    RoomBuild = 2,
    BuildingBuild = 3,
    Dialog = 4,
}

public interface IArenaModeManager
{
    IQzSignal gameModeChangedSignal { get; }
    ArenaGameMode arenaGameMode { get; }

    void SetGameMode(ArenaGameMode mode);
}
