/*
 * Sorts arena modes into kinds and finds the home entity of the field.
 */
using Tarvex.Core;

namespace Game;

public static class ArenaHomeExtension
{
    /// <summary>
    /// Depends on the order of the enum: every mode with a value below RoomBuild counts as battle.
    /// </summary>
    public static bool IsBattle(this ArenaGameMode mode) => mode < ArenaGameMode.RoomBuild;
    public static bool IsBuilder(this ArenaGameMode mode) => mode is ArenaGameMode.RoomBuild or ArenaGameMode.BuildingBuild;
    public static bool IsDialog(this ArenaGameMode mode) => mode == ArenaGameMode.Dialog;

    /// <summary>
    /// Returns the first entity that has a home, or null.
    /// </summary>
    public static ITarvexFieldEntity? GetCurrentHome(this ArenaWorld world)
    {
        foreach (var entity in world.field)
        {
            if (entity.home is not null)
                return entity;
        }

        return null;
    }
}
