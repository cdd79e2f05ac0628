namespace Tarvex.Core.Systems.Field;

/// <summary>Calm mobs look around for the nearest enemy that they can see.</summary>
public sealed class AwareSystem(FieldSpace space) : AbstractFieldSystem<FieldEnemyComponent>(space)
{
    protected override EntityAction Execute(FieldEntity mob, FieldEnemyComponent enemy)
    {
        if (mob.agroComp is null && mob.CanAgro() && FindTarget(mob) is { } target)
            mob.SetAgro(target).SetBattleCry();
        return EntityAction.Keep;
    }

    private FieldEntity? FindTarget(FieldEntity mob)
    {
        FieldEntity? nearest = null;
        var nearestDistance = Fixed.MaxValue;
        foreach (var target in _space.enemies)
        {
            // The distance is the cheapest of the tests, and rules out most.
            var located = mob.Locate(target);
            if (located.distance >= nearestDistance || target == mob || !mob.IsAware(target, located) || !target.CanBeAttackTarget()
                || !target.IsHostileTo(mob))
                continue;

            // Who hides and stands still is not seen.
            if (mob.damagedComp is null && target.IsInStealth() && !target.IsPositionChanged() || !mob.CanShotByNavGrid(target))
                continue;

            (nearest, nearestDistance) = (target, located.distance);
        }

        return nearest;
    }
}

/// <summary>Who is hit turns on whoever did it, unless busy with another enemy.</summary>
public sealed class AgroByDamageSystem(FieldSpace space) : AbstractFieldSystem<FieldDamageComponent>(space)
{
    private const long FaithfulTicks = 30;

    protected override EntityAction Execute(FieldEntity entity, FieldDamageComponent damage)
    {
        if (!entity.CanAgro())
            return EntityAction.Keep;

        foreach (var hit in damage)
        {
            if (_space.GetEntity(hit.source)?.GetOwner() is not { } owner)
                continue;

            if (entity.agroComp is { } agro && entity.currentTick - agro.changedTick <= FaithfulTicks)
                entity.UpdateAgro(owner.id);
            else
                entity.SetAgro(owner).SetBattleCry();
        }

        return EntityAction.Keep;
    }
}

/// <summary>A new enemy is announced to the others near by.</summary>
public sealed class BattleCrySystem(FieldSpace space) : AbstractFieldSystem<FieldBattleCryComponent>(space)
{
    private static readonly Fixed Reach = 4;

    protected override EntityAction Execute(FieldEntity crier, FieldBattleCryComponent cry)
    {
        if (crier is not { deadComp: null, enemyComp: { } enemy, agroComp: { } agro, placementComp: { } placement })
            return EntityAction.DropComponents;

        foreach (var other in _space.enemies)
        {
            if (other is { agroComp: null, placementComp: not null } && other.enemyComp!.team == enemy.team && other.CanAgro()
                && crier.DistanceTo(other, FieldExtensions.GetDistanceContext.Default) < Reach
                && _space.grid.Raycast(placement.GetPosition(), other.GetPosition(), NavGridLayer.Look).isOk)
                other.SetAgro(agro.target);
        }

        return EntityAction.DropComponents;
    }
}

/// <summary>Guards and patrols go back to work after a while.</summary>
public sealed class RemoveAgroSystem(FieldSpace space) : AbstractFieldSystem<FieldAgroComponent>(space)
{
    private const long Patience = 71;

    protected override EntityAction Execute(FieldEntity mob, FieldAgroComponent agro) =>
        (mob.guardComp is not null || mob.patrolComp is not null) && mob.currentTick - agro.changedTick >= Patience
            ? EntityAction.DropComponents
            : EntityAction.Keep;
}
