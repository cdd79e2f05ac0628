/*
 * Compares the obstacles drawn last time with the entities that have both a placement and an
 * obstacle now, and adds, updates or removes only what differs. Startup draws the first set,
 * Execute follows the changes, and Cleanup empties both the memory and the grid.
 */
namespace Tarvex.Core.Systems.Field;

/// <summary>Keeps the grid's dynamic obstacles where the entities are that make them.</summary>
public sealed class ObstacleSystem(FieldSpace space) : IFullSystem
{
    private readonly FieldSpace.Group _group = space.GetGroup<FieldPlacementComponent, FieldObstacleComponent>();

    // What was drawn, rather than when it changed: on the client changes arrive between two ticks.
    private readonly Dictionary<uint, (int id, NavGridObstacle drawn)> _obstacles = [];
    /// <summary>
    /// Scratch set for Execute, empty between runs. It starts with all known ids, and whatever the
    /// group doesn't strike out has disappeared.
    /// </summary>
    private readonly QzBitSet _gone = new();

    public void Startup()
    {
        foreach (var entity in _group)
            Add(entity.id, Describe(entity));
    }

    public void Execute()
    {
        foreach (var id in _obstacles.Keys)
            _gone.Add(id);

        foreach (var entity in _group)
        {
            _gone.Remove(entity.id);
            var obstacle = Describe(entity);
            if (!_obstacles.TryGetValue(entity.id, out var known))
            {
                Add(entity.id, obstacle);
            }
            else if (known.drawn != obstacle)
            {
                // The grid's id stays the same, so only the remembered shape has to be replaced.
                space.grid.UpdateDynamicObstacle(known.id, obstacle);
                _obstacles[entity.id] = (known.id, obstacle);
            }
        }

        foreach (var id in _gone)
        {
            _obstacles.Remove(id, out var known);
            space.grid.RemoveDynamicObstacle(known.id);
        }

        _gone.Clear();
    }

    public void Cleanup()
    {
        _obstacles.Clear();
        space.grid.RemoveAllDynamicObstacles();
    }

    /// <summary>
    /// Throws if the entity is already known, so a second Startup needs a Cleanup before it.
    /// </summary>
    private void Add(uint entityId, in NavGridObstacle obstacle) => _obstacles.Add(entityId, (space.grid.AddDynamicObstacle(obstacle), obstacle));

    private static NavGridObstacle Describe(FieldEntity entity)
    {
        var obstacle = entity.obstacleComp!;
        return new NavGridObstacle(entity.placementComp!.GetPlacement(), new FixedPoint(obstacle.rx, obstacle.ry), obstacle.shape, obstacle.mask);
    }
}
