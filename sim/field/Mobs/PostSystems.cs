/*
 * Moves mobs that have a post while they have no enemy and are not confused. GuardSystem heads for
 * one fixed point each tick; PatrolSystem waits at its current point, then walks towards the next
 * until it is less than one step away, and makes that the current one. Both only pause for a
 * chase, so the work resumes once agroComp is gone.
 */
namespace Tarvex.Core.Systems.Field;

/// <summary>Guards stand where they were put, or go back there.</summary>
public sealed class GuardSystem(FieldSpace space) : AbstractFieldSystem<FieldGuardComponent>(space)
{
    protected override EntityAction Execute(FieldEntity mob, FieldGuardComponent guard)
    {
        if (mob.agroComp is null && mob.GetActivity() != ActivityType.Confused)
            mob.TryMoveOrNavigateTo(new FixedPoint(guard.x, guard.y));
        return EntityAction.Keep;
    }
}

/// <summary>Walks from point to point, and waits at each.</summary>
public sealed class PatrolSystem(FieldSpace space) : AbstractFieldSystem<FieldPatrolComponent>(space)
{
    protected override EntityAction Execute(FieldEntity mob, FieldPatrolComponent patrol)
    {
        if (mob.agroComp is not null || mob.GetActivity() == ActivityType.Confused)
            return EntityAction.Keep;
        // A path of fewer than two points, or none that can be found, drops the patrol.
        if (!TryGetSpawn(mob, out var spawns, out var parent) || spawns.GetEntity(mob.spawnRefComp!.spawnId)?.patrolPathComp is not { points.Count: >= 2 } path)
            return EntityAction.DropComponents;

        var count = (uint)path.points.Count;
        // The path is a loop: with 3 points, index 2 leads to 0.
        var next = (patrol.pointIndex + 1) % count;
        if (GetPoint(patrol.pointIndex) is not { patrolPointComp: { } point } || GetPoint(next) is not { patrolPointComp: not null } nextPoint)
            return EntityAction.DropComponents;
        // The tick is renewed on arrival, so once the wait is over this stays false and the mob
        // walks on in each tick.
        if (mob.currentTick - patrol.changedTick < point.ticksToWait)
            return EntityAction.Keep;

        // Reckoned anew each tick, so a path that belongs to a moving owner moves with it.
        var destination = parent.Transform(nextPoint.placementComp?.GetPlacement() ?? FixedPlacement.zero).pos;
        var step = point.speed / TimeExtensions.TicksPerSecond;
        Walk(mob, destination, point.speed, step);
        if (mob.GetPosition().DistanceTo(destination) < step)
        {
            // The wait at the new point counts from now.
            patrol.Set(next);
            patrol.MarkChanged();
        }

        return EntityAction.Keep;

        SpawnInfoEntity? GetPoint(uint index) => spawns.GetEntity(path.points[(int)(index % count)]);
    }

    private void Walk(FieldEntity mob, FixedPoint destination, Fixed speed, Fixed step)
    {
        var way = destination - mob.GetPosition();
        if (way.magnitude <= Fixed.Epsilon)
            return;

        // A free line spares the path search, and the Min keeps the last step from overshooting.
        if (_space.grid.Raycast(mob.GetPosition(), destination, NavGridLayer.Walk).isOk)
            mob.StepStraight(way, Fixed.Min(step, way.magnitude));
        else
            mob.TryNavigateTo(destination, speed, NavGridLayer.Walk);
    }

    /// <summary>Points lie in the location, or in the thing that the mob belongs to.</summary>
    private bool TryGetSpawn(FieldEntity mob, out SpawnInfoSpace spawns, out FixedPlacement parent)
    {
        (spawns, parent) = (null!, FixedPlacement.zero);
        if (mob.spawnRefComp is not { } spawnRef)
            return false;

        SpawnInfoSpace? found;
        if (spawnRef.ownerId == 0)
        {
            found = _space.info.spawnInfoSubspaceComp?.space;
        }
        else
        {
            var owner = _space.GetEntity(spawnRef.ownerId);
            parent = owner?.placementComp?.GetPlacement() ?? FixedPlacement.zero;
            found = owner?.DeducePrefab()?.spawnInfoSubspaceComp?.space;
        }

        // On false, spawns is null despite its type, so callers must test the result first.
        spawns = found!;
        return found is not null;
    }
}
