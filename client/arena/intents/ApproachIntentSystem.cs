using Ostrel;
using Tarvex.Core;

namespace Game;

/// <summary>Base for wishes that the player must first walk up to something for.</summary>
public abstract class ApproachIntentSystem<T>(IntentEntity intent, ArenaWorld world, ITarvexOps ops) : IntentSystem<T>(intent)
    where T : class, IComponent
{
    private const uint PathBudget = 200;
    private static readonly Fixed DefaultVelocity = Fixed.FromRaw(350);

    protected readonly ArenaWorld _world = world;
    protected readonly ITarvexOps _ops = ops;

    private readonly List<FixedPoint> _path = new(16);

    /// <summary>In the middle of a blow nothing else begins, but right after it.</summary>
    protected bool MustWaitFor(ActivityType next) =>
        !_world.myAgent.GetActivity().IsKindOfDeath() && _world.myAgent.CanStartActivity(next) != AgentExtensions.CanStartActivityResult.Ok;

    /// <summary>Goes for one tick.</summary>
    /// <param name="distance">How near is near enough.</param>
    protected void MoveTowards(ITarvexFieldEntity target, Fixed distance)
    {
        var (me, destination, grid) = (_world.myAgent.GetPosition(), target.GetPosition(), _world.field.navGrid);
        if (grid.Raycast(me, destination, NavGridLayer.Walk).pos.DistanceTo(destination) < distance)
        {
            var step = (_world.myAgent.velocity?.velocity ?? DefaultVelocity) / TimeExtensions.TicksPerSecond;
            var way = destination - me;
            // The last step is shorter, so that it ends there and not beyond.
            Go(way.magnitude > step ? way.normalized : way / step);
            return;
        }

        grid.Navigate(me, destination, NavGridLayer.Walk, _path, PathBudget);
        if (_path.Count > 1)
            Go((_path[1] - _path[0]).normalized);
    }

    private void Go(FixedPoint direction) => _ops.Move(direction.x, direction.y);
}
