/*
 * Derives a prefab name from what an entity is, looks the prefab up, and applies its thickness and
 * obstacles to the entity. Fixed parts are drawn straight into the grid, while dynamic parts
 * become separate entities that refer back to their owner, for ObstacleSystem to draw. The
 * FieldExtensions methods at the end set container sizes and create events.
 */
namespace Tarvex.Core;

/// <summary>Finds the prefab of a thing, and makes the obstacles that belong to it.</summary>
public static class FieldPrefabExtensions
{
    /// <summary>
    /// Collects what to destroy, since destroying entities while walking their group would change
    /// the group underfoot. It is shared by all calls and must be empty again after each.
    /// </summary>
    private static readonly List<FieldEntity> ObstaclesRemoveCache = [];

    public static ITarvexPrefabInfoEntity? DeducePrefab(this ITarvexFieldEntity entity) => ((FieldEntity)entity).DeducePrefab();

    public static PrefabInfoEntity? DeducePrefab(this FieldEntity entity) =>
        entity.GetPrefabName() is { } name ? entity.space.refs.prefabInfoSpace.FindByIdent(name) : null;

    /// <summary>
    /// Call it after the placement and the component that names the prefab are set, since both are
    /// read here. An entity without a prefab comes back unchanged.
    /// </summary>
    public static FieldEntity EnsurePrefabComponents(this FieldEntity entity)
    {
        if (entity.DeducePrefab() is not { } prefab)
            return entity;

        if (prefab.thicknessComp is { } thickness)
            entity.SetThickness(thickness.radius);
        entity.BuildFieldEntityObstacles(prefab);
        entity.UpdateDynamicObstacles(prefab);
        return entity;
    }

    /// <summary>Parts that can move or disappear are obstacles of their own.</summary>
    public static void UpdateDynamicObstacles(this FieldEntity entity, PrefabInfoEntity prefab)
    {
        // Done before the check below, so that calling this again doesn't pile up parts, and an
        // entity whose prefab no longer has any loses its old ones.
        entity.RemoveDynamicObstacles();
        if (prefab.spawnInfoSubspaceComp is not { } spawns)
            return;

        // Each part is placed relative to the owner as it stands now. Parts don't follow by
        // themselves, so a moved owner needs another call.
        var placement = entity.EnsurePlacementComp().GetPlacement();
        foreach (var part in spawns.space)
        {
            if (part is { placementComp: { } at, obstacleComp: { } obstacle, dynamicComp: not null })
                entity.space.CreateEntity()
                    .SetObstacle(obstacle.rx, obstacle.ry, obstacle.shape, obstacle.mask)
                    .SetPlacement(placement.Transform(at.GetPlacement()))
                    .SetReference(entity.id);
        }
    }

    public static void RemoveDynamicObstacles(this FieldEntity entity)
    {
        foreach (var obstacle in entity.space.GetGroup<FieldObstacleComponent, FieldReferenceComponent>())
        {
            // The group holds the parts of all owners, and the reference is what tells them apart.
            if (obstacle.referenceComp!.target == entity.id)
                ObstaclesRemoveCache.Add(obstacle);
        }

        foreach (var obstacle in ObstaclesRemoveCache)
            obstacle.Destroy();
        ObstaclesRemoveCache.Clear();
    }

    private static string? GetPrefabName(this FieldEntity entity)
    {
        var refs = entity.space.refs;
        // The order of the cases is a rule: an explicit prefab beats everything, and whoever
        // passes for a player is dressed as one before being looked at as a mob. A missing look
        // counts as male. A home of tier 2 gives Home_Tier2, and a grenade gets the common zone
        // only if its item has a prefab at all.
        return entity switch
        {
            { prefabComp: { } prefab } => prefab.name,
            _ when entity.IsKindOfPlayer() => entity.lookComp is null or { gender: Gender.Male } ? "PlayerMale" : "PlayerFemale",
            { homeComp: { } home } => $"Home_Tier{home.tier}",
            { chestComp: { } chest } => refs.chestInfo[chest.id]?.prefab?.name,
            { mobComp: { } mob } => refs.mobInfo[mob.id]?.prefab?.name,
            { buildingComp: { } building } => refs.buildingInfo[building.infoId]?.prefab?.name,
            { graffitiComp: { } graffiti } => refs.graffitiInfo[graffiti.id]?.prefab?.name,
            { grenadeComp: { } grenade } => refs.itemInfo[grenade.infoId]?.prefab is null ? null : "GrenadeZone",
            { mineComp: { } mine } => refs.itemInfo[mine.infoId]?.prefab?.name,
            { teleportComp: not null } => "Teleport_Toilet",
            { pooComp: not null } => "PoopMine",
            _ => null,
        };
    }
}

public static partial class FieldExtensions
{
    /// <summary>
    /// Slots can be written only once the size is set, so call this before filling the inventory.
    /// </summary>
    public static FieldEntity SetInventorySize(this FieldEntity entity, uint size)
    {
        entity.EnsureInventoryComp().container.SetSize(size);
        return entity;
    }

    public static FieldEntity SetEquipmentSize(this FieldEntity entity, uint size)
    {
        entity.EnsureEquipmentComp().container.SetSize(size);
        return entity;
    }

    /// <summary>An event of this tick that happens to the entity. The caller says what it is.</summary>
    public static FieldEventEntity CreateEvent(this FieldEntity entity) =>
        entity.space.location.EnsureEventBusComp().space.CreateEntity().SetTarget(entity.id);
}
