/*
 * Carries placements from field entities over to their arena entities, as dynamic ones for agents
 * and static ones for the rest. Startup runs the same pass.
 */
using Ostrel;
using Tarvex.Core;

namespace Game;

/// <summary>Takes over where everybody is: the player as predicted, all others as the server says.</summary>
public sealed class ArenaPlaceSystem(ArenaWorld world, FieldUniversalSystem.ExecutionMode mode, ITarvexTime time)
    : FieldUniversalArenaSystem(world, mode), IStartupSystem
{
    public void Startup() => Execute();

    protected override bool NeedClientExecute(ITarvexFieldEntity entity) => entity == _world.myAgent;

    protected override void Execute(ITarvexFieldEntity entity, ArenaEntity arenaEntity)
    {
        if (entity.placement is not { } placement)
            return;

        // An agent whose instance is missing is placed like a standing thing, without the time.
        if (entity.enemy is not null && arenaEntity is { agentComp: { } agent, instanceComp: not null })
            arenaEntity.PlaceDynamic(agent, placement, time);
        else
            arenaEntity.PlaceStatic(placement);
    }
}
