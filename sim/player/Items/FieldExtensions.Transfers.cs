/*
 * Tells which field entities can take part in a bulk transfer: unlocked ones with an inventory
 * that are a chest or building.
 */
namespace Tarvex.Core;

public static partial class FieldExtensions
{
    /// <summary>
    /// Chests are refused where the location's pin has an exchange block; buildings are not
    /// affected.
    /// </summary>
    public static bool IsAvailableForPutAll(this ITarvexFieldEntity entity) =>
        entity is { inventory: not null, locked: null }
        && (entity.building is not null
            || entity.chest is not null && entity.space.refs.pinInfo[entity.space.location.pin?.id ?? 0]?.exchangeBlock is null);

    public static bool IsAvailableForTakeAll(this ITarvexFieldEntity entity) =>
        entity is { inventory: not null, locked: null } && (entity.chest is not null || entity.building is not null);
}
