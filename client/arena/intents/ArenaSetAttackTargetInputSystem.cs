/*
 * Each Execute searches the field for the best candidate and compares it with the world's current
 * target. UpdateAttackTarget is called only when the target has to change, and an id of 0 stands
 * for no target.
 */
using Ostrel;
using Tarvex.Core;

namespace Game;

/// <summary>
/// Chooses whom an attack is meant for: the nearest enemy who can be hit, or else the nearest who can be seen. While the attack button is held, the target
/// stays the same as long as it is there.
/// </summary>
public sealed class ArenaSetAttackTargetInputSystem(ArenaWorld world, ITarvexOps ops, IHudButton attackButton) : IExecuteSystem
{
    private static readonly Fixed AttackVisionDistance = 6;

    public void Execute()
    {
        var (current, candidate) = (world.currentAttackTarget, DetectAttackTarget()?.id ?? 0);
        var isKept = current != 0 && attackButton.GetStatus() == ButtonStatus.Hold;
        // An invalid target is replaced even while the button is held, and by 0 if nobody else is
        // found. A valid one gives way only to a different candidate: with target 5 held,
        // candidate 7 is ignored.
        if (!IsCurrentTargetValid() || candidate != 0 && candidate != current && !isKept)
            ops.UpdateAttackTarget(candidate);
    }

    private bool IsCurrentTargetValid() => world.currentAttackTarget == 0
        || world.field[world.currentAttackTarget] is { } target && !target.GetActivity().IsKindOfDeath() && GetDistance(target) <= AttackVisionDistance;

    private ITarvexFieldEntity? DetectAttackTarget()
    {
        var me = world.myAgent;
        var (best, bestDistance, canHitBest) = (default(ITarvexFieldEntity), AttackVisionDistance, false);
        foreach (var entity in world.field)
        {
            if (entity.placement is null || entity.GetActivity().IsKindOfDeath() || !me.IsHostileTo(entity) || entity.IsInStealth())
                continue;

            var distance = GetDistance(entity);
            // Until someone can be hit, the full range stays open, so an enemy at 5 who can be hit
            // still replaces one at 2 who is only seen. After that only enemies nearer than 5
            // matter.
            if (distance >= (canHitBest ? bestDistance : AttackVisionDistance) || world.GetArenaEntity(entity)?.IsMeshVisible() != true)
                continue;

            if (HasWay(entity, NavGridLayer.Shot))
                (best, bestDistance, canHitBest) = (entity, distance, true);
            else if (!canHitBest && distance < bestDistance && HasWay(entity, NavGridLayer.Look))
                (best, bestDistance) = (entity, distance);
        }

        return best;
    }

    private Fixed GetDistance(ITarvexFieldEntity entity) => world.myAgent.DistanceTo(entity, FieldExtensions.GetDistanceContext.Default);

    private bool HasWay(ITarvexFieldEntity entity, NavGridLayer layer) =>
        world.field.navGrid.Raycast(world.myAgent.GetPosition(), entity.GetPosition(), layer).isOk;
}
