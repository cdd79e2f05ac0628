namespace Tarvex.Core;

/// <summary>Draws what stands in the way into a field's grid.</summary>
public static class NavGridExtensions
{
    public static void BuildStaticObstacles(this FieldSpace space)
    {
        if (space.info.spawnInfoSubspaceComp is { } spawns)
            space.grid.FillObstaclesFrom(spawns.space, FixedPlacement.zero);
    }

    public static void FillObstaclesFrom(this NavGrid grid, SpawnInfoSpace spawns, FixedPlacement parent)
    {
        foreach (var spawn in spawns)
        {
            if (spawn is not { obstacleComp: { } obstacle, placementComp: { } placement, dynamicComp: null })
                continue;

            var at = parent.Transform(new FixedPlacement(placement.x, placement.y, placement.r));
            grid.FillObstacle(new NavGridObstacle(at, new FixedPoint(obstacle.rx, obstacle.ry), obstacle.shape, obstacle.mask));
        }
    }
}
