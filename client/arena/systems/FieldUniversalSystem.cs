using Ostrel;
using Tarvex.Core;

namespace Game;

/// <summary>
/// Shows one side of every entity of the field. It stands in two groups: in the client's for what is shown as predicted, and in the
/// server's for all the rest, so that each entity is shown by one of them.
/// </summary>
public abstract class FieldUniversalSystem(ArenaWorld world, FieldUniversalSystem.ExecutionMode mode) : IExecuteSystem
{
    public enum ExecutionMode
    {
        Client = 0,
        Server = 1,
    }

    protected readonly ArenaWorld _world = world;

    public void Execute()
    {
        foreach (var entity in _world.field)
        {
            if (mode == ExecutionMode.Client ? NeedClientExecute(entity) : NeedServerExecute(entity))
                Execute(entity);
        }
    }

    /// <summary>Whether the entity is shown as the client has predicted it.</summary>
    protected abstract bool NeedClientExecute(ITarvexFieldEntity entity);

    protected virtual bool NeedServerExecute(ITarvexFieldEntity entity) => !NeedClientExecute(entity);

    protected abstract void Execute(ITarvexFieldEntity entity);
}

/// <summary>The same for entities that have come into the arena.</summary>
public abstract class FieldUniversalArenaSystem(ArenaWorld world, FieldUniversalSystem.ExecutionMode mode) : FieldUniversalSystem(world, mode)
{
    protected sealed override void Execute(ITarvexFieldEntity entity)
    {
        if (_world.GetArenaEntity(entity) is { } arenaEntity)
            Execute(entity, arenaEntity);
    }

    protected abstract void Execute(ITarvexFieldEntity entity, ArenaEntity arenaEntity);
}

/// <summary>The same for players and mobs that can be seen.</summary>
public abstract class FieldUniversalAgentSystem(ArenaWorld world, FieldUniversalSystem.ExecutionMode mode) : FieldUniversalSystem(world, mode)
{
    protected sealed override void Execute(ITarvexFieldEntity entity)
    {
        if (_world.GetArenaEntity(entity) is { agentComp: { } agent } arenaEntity)
            Execute(entity, arenaEntity, agent.view);
    }

    protected abstract void Execute(ITarvexFieldEntity entity, ArenaEntity arenaEntity, ArenaAgentView view);
}
