namespace Tarvex.Core.Systems.Field;

/// <summary>Calm mobs look around for the nearest enemy that they can see.</summary>
public sealed class AwareSystem(FieldSpace space) : AbstractFieldSystem<FieldEnemyComponent>(space)
{
    // Most of a crowd is of one team, and looks for few others: so each team is listed once a tick.
    private readonly Dictionary<Team, List<FieldEntity>> _teams = [];
    private Tick _listedTick;

    protected override EntityAction Execute(FieldEntity mob, FieldEnemyComponent enemy)
    {
        if (mob.agroComp is null && mob.CanAgro() && FindTarget(mob, enemy.team) is { } target)
            mob.SetAgro(target).SetBattleCry();
        return EntityAction.Keep;
    }

    private FieldEntity? FindTarget(FieldEntity mob, Team team)
    {
        if (_listedTick != _space.currentTick)
            ListTeams();

        FieldEntity? nearest = null;
        var nearestDistance = Fixed.MaxValue;
        foreach (var (otherTeam, targets) in _teams)
        {
            // Only players fight each other within their team.
            if (otherTeam == team && team != Team.Player)
                continue;

            foreach (var target in targets)
            {
                // The distance is the cheapest of the tests, and rules out most.
                var located = mob.Locate(target);
                if (located.distance > nearestDistance || located.distance == nearestDistance && target.id > nearest?.id
                    || !CanNotice(mob, target, located))
                    continue;

                (nearest, nearestDistance) = (target, located.distance);
            }
        }

        return nearest;
    }

    private static bool CanNotice(FieldEntity mob, FieldEntity target, FieldExtensions.LocateResult located)
    {
        if (target == mob || !mob.IsAware(target, located) || !target.CanBeAttackTarget() || !target.IsHostileTo(mob))
            return false;

        // Players who hide and stand still are not seen.
        var isSeen = mob.damagedComp is not null || !target.IsInStealth() || target.IsPositionChanged();
        return isSeen && mob.CanShotByNavGrid(target);
    }

    private void ListTeams()
    {
        _listedTick = _space.currentTick;
        foreach (var (_, members) in _teams)
            members.Clear();

        foreach (var entity in _space.enemies)
        {
            if (!_teams.TryGetValue(entity.enemyComp!.team, out var members))
                _teams.Add(entity.enemyComp.team, members = []);
            members.Add(entity);
        }
    }
}

/// <summary>A mob that is hit turns on whoever did it, unless it is busy with another enemy.</summary>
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
