/*
 * Runs one kind of activity for the agents that have a FieldActivityComponent. Execute picks those
 * that the context lets this side run and whose type passes IsValid, then hands each to the
 * subclass's own Execute. That one answers Keep or Finish, and on Finish the base class stops the
 * activity.
 */
namespace Tarvex.Core.Systems.Field;

/// <summary>Advances the agents that are busy with one kind of activity.</summary>
public abstract class AbstractActivitySystem : IExecuteSystem
{
    public enum ActivityAction
    {
        Keep = 0,
        Finish = 1,
    }

    protected readonly FieldSpace _space;
    protected readonly bool _isServer;
    private readonly IFieldContext _ctx;
    private readonly FieldSpace.Group _group;

    protected AbstractActivitySystem(FieldSpace space, IFieldContext ctx)
    {
        (_space, _ctx, _isServer) = (space, ctx, space.realm is IServerRealm);
        _group = space.GetGroup<FieldActivityComponent>();
    }

    public void Execute()
    {
        // Activities start and stop others while we walk.
        using var agents = _group.ToPooledList();
        foreach (var agent in agents.entries)
        {
            // The component is read afresh for each agent, since a step for an earlier one may
            // have removed or changed it after the list was copied.
            if (!_ctx.Runs(_isServer, agent) || agent.activityComp is not { } activity || !IsValid(activity.type))
                continue;

            var action = Execute(agent, activity.startedTick, activity.type);
            // The step itself may have removed the component, hence the second null test.
            if (!_isServer)
                agent.activityComp?.MarkChanged();
            if (action == ActivityAction.Finish)
                agent.StopActivity();
        }
    }

    protected static ActivityAction FinishIf(bool isOver) => isOver ? ActivityAction.Finish : ActivityAction.Keep;

    protected abstract bool IsValid(ActivityType type);
    protected abstract ActivityAction Execute(FieldEntity agent, Tick startedTick, ActivityType type);
}

public abstract class SimpleActivitySystem(FieldSpace space, IFieldContext ctx, ActivityType activityType) : AbstractActivitySystem(space, ctx)
{
    /// <summary>
    /// Sealed, so a subclass handles exactly the type it passes in and has only the step left to
    /// write.
    /// </summary>
    protected sealed override bool IsValid(ActivityType type) => type == activityType;
}
