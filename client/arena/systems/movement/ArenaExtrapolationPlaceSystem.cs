/*
 * Each Execute moves agents that are neither the player's own nor predicted one step further in
 * extraPlacementComp, which is seeded from the last known placement when missing.
 */
using Ostrel;
using Tarvex.Core;

namespace Game;

/// <summary>Lets agents walk on while news of them is late. Players are likely to turn, so they take shorter and shorter steps.</summary>
public sealed class ArenaExtrapolationPlaceSystem(ArenaWorld world, ITarvexTime time) : IExecuteSystem
{
    public void Execute()
    {
        foreach (var entity in world.field)
        {
            if (entity == world.myAgent || entity is not { placement: not null, enemy: not null }
                || ((IEntity)entity).IsCompPredicted(TarvexMeta.FieldSpaceComponentIds.Placement))
                continue;

            if (world.GetArenaEntity(entity) is { dynamicPlacementComp: { speed: > 0 } last } arenaEntity)
                Continue(arenaEntity, last, isPlayer: entity.player is not null);
        }
    }

    private void Continue(ArenaEntity arenaEntity, ArenaDynamicPlacementComponent last, bool isPlayer)
    {
        var extra = arenaEntity.extraPlacementComp
            ?? arenaEntity.SetExtraPlacement(last.next, last.prev, last.speed, tick: default, deep: 1).extraPlacementComp!;
        // dir is the step of one tick. deep starts at 1, so a player moves 1, 1/2, then 1/3 of it,
        // and others the whole each time.
        var step = isPlayer ? last.dir / extra.deep : last.dir;

        // prev must take the old next before next moves on.
        extra.prev = extra.next;
        extra.next = extra.next with { position = extra.next.position + step };
        // Turns a length per tick into a speed per second.
        extra.speed = step.Length() * TimeExtensions.TicksPerSecond;
        extra.tick = time.extrapTick;
        extra.deep++;
        arenaEntity.agentComp?.view.SetSpeed(extra.speed);
    }
}
