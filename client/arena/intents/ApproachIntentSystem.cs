using Ostrel;
using Tarvex.Core;

namespace Game;

/// <summary>Base for intents for which the player may first have to walk up to something.</summary>
public abstract class ApproachIntentSystem<T>(IntentEntity intent, ArenaWorld world, ITarvexOps ops) : IntentSystem<T>(intent)
    where T : class, IComponent
{
    private const uint PathBudget = 200;
    private static readonly Fixed DefaultVelocity = Fixed.FromRaw(350);

    // A target can stand in the cut corner of an obstacle, where no path leads. From the end of the path, a few steps lead round it.
    private static readonly Fixed CornerDistance = 1;
    private const int MostCornerSteps = 10;

    protected readonly ArenaWorld _world = world;
    protected readonly ITarvexOps _ops = ops;

    private readonly List<FixedPoint> _path = new(16);

    /// <summary>How far the agent gets in a tick.</summary>
    private Fixed step => (_world.myAgent.velocity?.velocity ?? DefaultVelocity) / TimeExtensions.TicksPerSecond;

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
        else if (GetsRoundTo(destination))
            StepTo(destination);
    }

    /// <summary>
    /// Whether the steps that begin here come round the corner, to where nothing stands between. Before a long wall, they would lead to and
    /// fro for ever.
    /// </summary>
    private bool GetsRoundTo(FixedPoint destination)
    {
        var (place, grid) = (_world.myAgent.GetPosition(), _world.field.navGrid);
        for (var steps = 0; steps < MostCornerSteps && place.DistanceTo(destination) <= CornerDistance; steps++)
        {
            if (grid.Raycast(place, destination, NavGridLayer.Shot).isOk)
                return steps > 0;
            place = grid.MoveAlong(place, GetDirection(place, destination) * step);
        }

        return false;
    }

    private void StepTo(FixedPoint place)
    {
        var direction = GetDirection(_world.myAgent.GetPosition(), place);
        _ops.Move(direction.x, direction.y);
    }

    private FixedPoint GetDirection(FixedPoint from, FixedPoint to)
    {
        // The last step is shorter, so that it ends there and not beyond.
        var (way, grid) = (to - from, _world.field.navGrid);
        var direction = way.magnitude > step ? way.normalized : way / step;

        // The path may cross the corner of an obstacle that fills only half a cell. If that stops the agent, it walks along the obstacle.
        return grid.MoveAlong(from, direction * step) == from ? grid.Raycast(from, to, NavGridLayer.Walk).nrm.cwRotated : direction;
    }
}
