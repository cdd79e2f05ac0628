/*
 * Fills the grid from two sources: the field's own spawn table, and the prefabs of the entities
 * standing in it. Both end in FillObstaclesFrom, which places each part relative to a parent.
 * Entities must therefore have their placement before their obstacles are built.
 */
namespace Tarvex.Core;

/// <summary>Draws what stands in the way into a field's grid.</summary>
public static class NavGridExtensions
{
    public static void BuildNavGrid(this FieldSpace space)
    {
        space.BuildStaticObstacles();
        space.BuildFieldObstacles();
    }

    public static void BuildStaticObstacles(this FieldSpace space)
    {
        if (space.info.spawnInfoSubspaceComp is { } spawns)
            space.grid.FillObstaclesFrom(spawns.space, FixedPlacement.zero);
    }

    public static void BuildFieldObstacles(this FieldSpace space)
    {
        foreach (var entity in space)
        {
            if (entity.DeducePrefab() is { } prefab)
                entity.BuildFieldEntityObstacles(prefab);
        }
    }

    public static void BuildFieldEntityObstacles(this FieldEntity entity, PrefabInfoEntity prefab)
    {
        if (entity.placementComp is { } placement && prefab.spawnInfoSubspaceComp is { } spawns)
            entity.space.grid.FillObstaclesFrom(spawns.space, placement.GetPlacement());
    }

    /// <summary>
    /// Parts with a dynamicComp are left out, because they become entities of their own that
    /// ObstacleSystem draws and can take away again. A part at (2, 0) under an unrotated parent at
    /// (10, 5) lands at (12, 5).
    /// </summary>
    public static void FillObstaclesFrom(this NavGrid grid, SpawnInfoSpace spawns, FixedPlacement parent)
    {
        foreach (var spawn in spawns)
        {
            if (spawn is { obstacleComp: { } obstacle, placementComp: { } placement, dynamicComp: null })
                grid.FillObstacle(new NavGridObstacle(parent.Transform(placement.GetPlacement()),
                    new FixedPoint(obstacle.rx, obstacle.ry), obstacle.shape, obstacle.mask));
        }
    }

    public static FixedPoint GetValidPointForThrow(this FixedPoint point, ITarvexFieldSpace space) =>
        space.navGrid.FindClosestUnblocked(point, NavGridLayer.Walk);
}
