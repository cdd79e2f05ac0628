using Ostrel;
using Tarvex.Core;

namespace Game;

/// <summary>Base for intents for which the player may first have to walk up to something.</summary>
public abstract class ApproachIntentSystem<T>(IntentEntity intent, ArenaWorld world, ITarvexOps ops) : IntentSystem<T>(intent)
    where T : class, IComponent
{
    private const uint PathBudget = 200;
    private static readonly Fixed DefaultVelocity = Fixed.FromRaw(350);

    // A target can stand in the cut corner of an obstacle, where no path leads. From the end of the path, the agent gets round it.
    private static readonly Fixed CornerDistance = 1;

    protected readonly ArenaWorld _world = world;
    protected readonly ITarvexOps _ops = ops;

    private readonly List<FixedPoint> _path = new(16);

    /// <summary>Whether what the agent does now must end before the next activity can begin.</summary>
    protected bool MustWaitFor(ActivityType next) =>
        !_world.myAgent.GetActivity().IsKindOfDeath() && _world.myAgent.CanStartActivity(next) != AgentExtensions.CanStartActivityResult.Ok;

    /// <summary>Sends one tick's step towards the target.</summary>
    /// <param name="distance">How near is near enough.</param>
    protected void MoveTowards(ITarvexFieldEntity target, Fixed distance)
    {
        var (me, destination, grid) = (_world.myAgent.GetPosition(), target.GetPosition(), _world.field.navGrid);
        if (grid.Raycast(me, destination, NavGridLayer.Walk).pos.DistanceTo(destination) < distance)
        {
            StepTo(destination);
            return;
        }

        grid.Navigate(me, destination, NavGridLayer.Walk, _path, PathBudget);
        if (_path.Count > 1)
            StepTo(_path[1]);
        else if (me.DistanceTo(destination) <= CornerDistance)
            StepTo(destination);
    }

    private void StepTo(FixedPoint place)
    {
        var (me, grid) = (_world.myAgent.GetPosition(), _world.field.navGrid);
        var (way, step) = (place - me, (_world.myAgent.velocity?.velocity ?? DefaultVelocity) / TimeExtensions.TicksPerSecond);

        // The last step is shorter, so that it ends there and not beyond.
        var direction = way.magnitude > step ? way.normalized : way / step;

        // The path may cross the corner of an obstacle that fills only half a cell. If that stops the agent, it walks along the obstacle.
        if (grid.MoveAlong(me, direction * step) == me)
            direction = grid.Raycast(me, place, NavGridLayer.Walk).nrm.cwRotated;
        _ops.Move(direction.x, direction.y);
    }
}
