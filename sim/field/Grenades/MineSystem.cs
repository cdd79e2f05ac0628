/*
 * Lets mines lie until an enemy steps near, then explodes them after a delay. Each tick a mine
 * without an explosion set looks for somebody to arm it, and one whose tick has come hurts those
 * in its radius. The mine carries the user, team and clan of its layer, so hostility is judged
 * without the layer being there.
 */
namespace Tarvex.Core.Systems.Field;

/// <summary>The first enemy that comes near arms a mine; a moment later it hurts everybody around.</summary>
public sealed class MineSystem(FieldSpace space, IServerRealm realm) : AbstractFieldSystem<FieldMineComponent>(space)
{
    private readonly HashSet<uint> _unboxedMobs = [];

    protected override EntityAction Execute(FieldEntity mine, FieldMineComponent comp)
    {
        if (_space.refs.itemInfoSpace.GetEntity(comp.infoId) is not { mineComp: { } info } item)
            return EntityAction.DropEntity;

        if (mine.mineExplosionComp is null)
            TryArm(mine, comp, info);
        // Read again after TryArm, which may just have set it: a delay of 0 explodes in the same
        // tick.
        if (mine.mineExplosionComp is { } explosion && mine.currentTick >= explosion.tick)
            Explode(mine, comp, item, info);
        return EntityAction.Keep;
    }

    /// <summary>Decides as between players, with the mine in the place of whoever laid it.</summary>
    public static bool IsHostileMine(ITarvexFieldMine mine, FieldEntity entity)
    {
        // An entity without an enemyComp counts as hostile.
        if (entity.enemyComp is not { } enemy || enemy.team != mine.team)
            return true;

        var location = entity.space.location;
        if (mine.team != Team.Player || location.pvpComp is null)
            return false;

        // Within the players' team, a match makes everybody hostile, clan mates too. On other PvP
        // locations only members of the mine's clan are spared, so a player without a clan is not.
        return location.GetKind() == PinKind.Match || entity.clanComp is not { } clan || clan.id != mine.clanId;
    }

    private void TryArm(FieldEntity mine, FieldMineComponent comp, ItemInfoMineComponent info)
    {
        foreach (var entity in _space.living)
        {
            // The layer cannot arm the mine, although CanDamage accepts him. Arming uses the
            // range, the blast the radius.
            if (entity.playerComp?.user == comp.userId || !CanDamage(entity, mine, comp, info.range) || !mine.CanShotByNavGrid(entity))
                continue;

            mine.SetMineExplosion(mine.currentTick + info.delay);
            mine.CreateEvent().SetMineActivated();
            entity.GetServerUser()?.TrackIn(_space, TrackGroup.Mine, TrackAction.Stepped, item: (int)comp.infoId);
            // The first one found is enough; going on would restart the delay and repeat the
            // event.
            return;
        }
    }

    private void Explode(FieldEntity mine, FieldMineComponent comp, ItemInfoEntity item, ItemInfoMineComponent info)
    {
        _unboxedMobs.Clear();
        mine.OpenBoxes(info.radius, _unboxedMobs);
        foreach (var entity in _space.living)
        {
            if (CanDamage(entity, mine, comp, info.radius) && (_unboxedMobs.Contains(entity.id) || mine.CanShotByNavGrid(entity)))
                mine.Damage(realm, entity, info.damage, item.id, info.pierce, DamageKind.Simple);
        }

        var position = mine.GetPosition();
        mine.CreateEvent().SetMineExploded(position.x, position.y);
        mine.SetDestroyed();
    }

    /// <summary>
    /// Includes the layer, who is hurt by the blast of his own mine like an enemy.
    /// </summary>
    private static bool CanDamage(FieldEntity entity, FieldEntity mine, FieldMineComponent comp, Fixed reach) =>
        mine.DistanceTo(entity, FieldExtensions.GetDistanceContext.Default) <= reach && entity.CanBeAttackTarget()
        && (entity.playerComp?.user == comp.userId || IsHostileMine(comp, entity));
}
