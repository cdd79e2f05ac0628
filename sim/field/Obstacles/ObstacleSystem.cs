namespace Tarvex.Core.Systems.Field;

/// <summary>Keeps the grid's dynamic obstacles where the entities are that make them.</summary>
public sealed class ObstacleSystem(FieldSpace space) : IFullSystem
{
    private readonly FieldSpace.Group _group = space.GetGroup<FieldPlacementComponent, FieldObstacleComponent>();
    private readonly Dictionary<uint, int> _obstacles = [];
    private readonly QzBitSet _gone = new();

    public void Startup()
    {
        foreach (var entity in _group)
            _obstacles.Add(entity.id, space.grid.AddDynamicObstacle(Describe(entity)));
    }

    public void Execute()
    {
        foreach (var id in _obstacles.Keys)
            _gone.Add(id);

        foreach (var entity in _group)
        {
            _gone.Remove(entity.id);
            if (!_obstacles.TryGetValue(entity.id, out var obstacle))
                _obstacles.Add(entity.id, space.grid.AddDynamicObstacle(Describe(entity)));
            else if (entity.obstacleComp!.IsChanged() || entity.placementComp!.IsChanged())
                space.grid.UpdateDynamicObstacle(obstacle, Describe(entity));
        }

        foreach (var id in _gone)
        {
            _obstacles.Remove(id, out var obstacle);
            space.grid.RemoveDynamicObstacle(obstacle);
        }

        _gone.Clear();
    }

    public void Cleanup()
    {
        _obstacles.Clear();
        space.grid.RemoveAllDynamicObstacles();
    }

    private static NavGridObstacle Describe(FieldEntity entity)
    {
        var obstacle = entity.obstacleComp!;
        return new NavGridObstacle(entity.placementComp!.GetPlacement(), new FixedPoint(obstacle.rx, obstacle.ry), obstacle.shape, obstacle.mask);
    }
}
