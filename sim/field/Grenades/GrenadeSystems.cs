/*
 * Runs grenades from fuse to effect, the fires they leave, and the pauses between the throws of
 * mobs. When a fuse ends, GrenadeSystem picks the effect by style, collects the hits in a Score
 * and reports it for the owner. A Molotov also creates a separate fire entity, which
 * DamageAreaSystem burns at intervals until its end. Grenades and fires share the damage rules in
 * ExplosionExtensions, but a grenade without an owner is dropped while a fire goes on without one.
 */
namespace Tarvex.Core.Systems.Field;

/// <summary>Waits for the fuse, then does what this kind of grenade does.</summary>
public sealed class GrenadeSystem(FieldSpace space, IServerRealm realm) : AbstractFieldSystem<FieldGrenadeComponent>(space)
{
    /// <summary>
    /// One set serves all explosions to save allocations; DealDamage clears it before each use.
    /// </summary>
    private readonly HashSet<uint> _unboxedMobs = [];

    protected override EntityAction Execute(FieldEntity grenade, FieldGrenadeComponent comp)
    {
        // Checked in every tick, not only at the end of the fuse: if the owner goes while the fuse
        // burns, the grenade vanishes without effect.
        if (_space.refs.itemInfoSpace.GetEntity(comp.infoId) is not { grenadeComp: { } info } item || grenade.GetOwner() is not { } owner)
            return EntityAction.DropEntity;

        if (grenade.currentTick >= comp.explodedTick)
        {
            // Only the style None gives no score, and then nothing is tracked.
            if (Explode(grenade, owner, item, info) is { } score)
                Track(owner, item.id, score);
            grenade.SetDestroyed();
        }

        return EntityAction.Keep;
    }

    /// <summary>
    /// There is no default arm, so a style not listed here throws when the grenade goes off. A new
    /// style needs its own arm.
    /// </summary>
    private Score? Explode(FieldEntity grenade, FieldEntity owner, ItemInfoEntity item, ItemInfoGrenadeComponent info) => info.style switch
    {
        GrenadeStyle.None => null,
        GrenadeStyle.Impact or GrenadeStyle.Frag => DealDamage(grenade, owner, item, info),
        GrenadeStyle.Molotov => SetFire(grenade, owner, item, info),
        GrenadeStyle.BananaPeel => RotateEnemies(grenade, owner, info),
        GrenadeStyle.Stun => StunEnemies(grenade, owner, info),
        GrenadeStyle.SlowDown => SlowDownEnemies(grenade, owner, info),
    };

    private Score DealDamage(FieldEntity grenade, FieldEntity owner, ItemInfoEntity item, ItemInfoGrenadeComponent info)
    {
        var score = new Score();
        _unboxedMobs.Clear();
        // Boxes open before the targets are visited, so that the ids collected here can count in
        // the loop below.
        grenade.OpenBoxes(info.radius, _unboxedMobs);
        foreach (var target in _space.living)
        {
            // An id in the set replaces only the clear line from the grenade. Radius and hostility
            // are still required of it.
            if (!grenade.CanShotByNavGrid(target) && !_unboxedMobs.Contains(target.id) || !IsTargetValidForDamage(grenade, owner, target, info.radius))
                continue;

            // Computed anew for each target, since the thrower's own share is reduced by a perk
            // and that of others is not.
            var amount = owner.GetExplosionDamage(target, (int)info.damage);
            score.Add(owner, target, grenade.Damage(realm, target, amount, item.id, info.pierce, DamageKind.Simple));
        }

        // Add sets isSelf for any hit on the owner; here it is narrowed to hits that did damage,
        // so a blow of 0 does not count as self-harm.
        return score with { isSelf = score.selfDamage > 0 };
    }

    private Score SetFire(FieldEntity grenade, FieldEntity owner, ItemInfoEntity item, ItemInfoGrenadeComponent info)
    {
        // The burst does its damage first, and only its hits are scored. What the fire burns later
        // is not in this score.
        var score = DealDamage(grenade, owner, item, info);
        if (item.damageAreaComp is { } area)
        {
            var position = grenade.GetPosition();
            // The fire takes its duration and radius from the grenade, but its damage and cooldown
            // from the item's area data. Its first burn is due in the current tick. The reference
            // to the owner lets later burns apply the owner's perks and hostility.
            _space.CreateEntity()
                .SetDamageArea(grenade.currentTick + info.duration, grenade.currentTick, area.cooldown, area.damage, info.radius, item.id)
                .SetReference(owner.id)
                .SetPlacement(position.x, position.y, 0);
        }

        return score;
    }

    /// <summary>
    /// Turns enemies towards the peel without damage, and needs no clear line to them. Hits are
    /// counted only for an owner with a server user, so a peel thrown by a mob turns its targets
    /// but scores 0.
    /// </summary>
    private Score RotateEnemies(FieldEntity grenade, FieldEntity owner, ItemInfoGrenadeComponent info)
    {
        var user = owner.GetServerUser();
        var hits = 0;
        foreach (var target in _space.living)
        {
            // Starting the activity changes the target, so it stands last, after the checks that
            // only read.
            if (!IsTargetValidForRotation(grenade, owner, target, info.radius) || !target.TryStartActivity(ActivityType.Confused))
                continue;

            var way = grenade.GetPosition() - target.GetPosition();
            // A target exactly on the grenade has no direction to turn to. It is neither turned
            // nor counted, though its confusion has begun.
            if (way == FixedPoint.zero)
                continue;

            target.OrientTowards(grenade);
            if (user is null)
                continue;

            user.eventSpace.CreateEntity().SetBananaPeelSucceeded();
            hits++;
        }

        return new Score { hits = hits };
    }

    private Score StunEnemies(FieldEntity grenade, FieldEntity owner, ItemInfoGrenadeComponent info)
    {
        var score = new Score();
        foreach (var target in _space.living)
        {
            // TryStun stands last because it acts on the target. A resisted stun is not counted as
            // a hit.
            if (grenade.CanShotByNavGrid(target) && IsTargetValidForDamage(grenade, owner, target, info.radius) && target.TryStun(info.duration))
                score.Add(owner, target, damage: 0);
        }

        return score;
    }

    private Score SlowDownEnemies(FieldEntity grenade, FieldEntity owner, ItemInfoGrenadeComponent info)
    {
        var score = new Score();
        foreach (var target in _space.living)
        {
            if (!grenade.CanShotByNavGrid(target) || !IsTargetValidForDamage(grenade, owner, target, info.radius))
                continue;

            // Counted before the resistance roll, whose result is ignored: here, unlike with a
            // stun, a target that resists is still a hit.
            score.Add(owner, target, damage: 0);
            target.TrySlowDown(info.duration);
        }

        return score;
    }

    /// <summary>Players can hurt themselves, mobs know better.</summary>
    private static bool IsTargetValidForDamage(FieldEntity grenade, FieldEntity owner, FieldEntity target, Fixed radius) =>
        grenade.GetPosition().DistanceTo(target.GetPosition()) <= radius && target.CanBeAttackTarget()
        && (target == owner ? owner.playerComp is not null : owner.IsHostileTo(target));

    /// <summary>
    /// Mobs with an agroComp are left out, and so is the owner, who can be hurt by other styles but
    /// not turned by his own peel.
    /// </summary>
    private static bool IsTargetValidForRotation(FieldEntity grenade, FieldEntity owner, FieldEntity target, Fixed radius) =>
        target != owner && target is { agroComp: null, placementComp: not null } && grenade.GetPosition().DistanceTo(target.GetPosition()) <= radius
        && target.CanBeAttackTarget() && owner.IsHostileTo(target);

    /// <summary>
    /// Does nothing for an owner without a server user, such as a mob. The extra value is -1 if the
    /// owner was hit, otherwise the number of other players hit; a damage of 0 is sent as null.
    /// </summary>
    private void Track(FieldEntity owner, uint itemId, in Score score) =>
        owner.GetServerUser()?.TrackIn(_space, TrackGroup.Grenade, TrackAction.Throw, item: (int)itemId,
            itemExt: score.isSelf ? -1 : score.players, value: score.damage > 0 ? score.damage : null).SetTarget(score.hits);

    private record struct Score(int hits, int players, int damage, int selfDamage, bool isSelf)
    {
        /// <summary>
        /// Changes the struct in place, so it must be called on the local variable and not on a
        /// copy. If a blast does 10 to the owner and 30 to each of two players, the result is 3
        /// hits, 2 players, 70 damage and 10 selfDamage.
        /// </summary>
        public void Add(FieldEntity owner, FieldEntity target, int damage)
        {
            hits++;
            this.damage += damage;
            if (target == owner)
                (isSelf, selfDamage) = (true, damage);
            else if (target.playerComp is not null)
                players++;
        }
    }
}

/// <summary>Mobs do not throw one grenade after another.</summary>
public sealed class GrenadeCooldownSystem(FieldSpace space) : AbstractFieldSystem<FieldAgroComponent>(space)
{
    protected override EntityAction Execute(FieldEntity mob, FieldAgroComponent agro)
    {
        // A new pause is drawn only while the mob has none, so a running one is not prolonged.
        if (mob.grenadeCooldownComp is null && _space.refs.mobInfo[mob.mobComp?.id ?? 0]?.grenade is { } grenade)
        {
            // With bounds of 50 and 80, a draw at tick 1000 ends between 1050 and 1080.
            var cooldown = QzRandom.global.Range((int)(uint)grenade.minCooldown, (int)(uint)grenade.maxCooldown);
            mob.SetGrenadeCooldown(mob.currentTick + cooldown);
        }

        return EntityAction.Keep;
    }
}

/// <summary>A fire burns on, also when whoever laid it has left.</summary>
public sealed class DamageAreaSystem(FieldSpace space, IServerRealm realm) : AbstractFieldSystem<FieldDamageAreaComponent>(space)
{
    protected override EntityAction Execute(FieldEntity area, FieldDamageAreaComponent comp)
    {
        // Only an exact match burns, and only a burn moves damageTick on. The fire must therefore
        // be visited in the very tick it is due, the first one included, or it stops burning for
        // good.
        if (area.currentTick == comp.damageTick)
        {
            DealDamage(area, comp);
            // Only the next burn changes, the rest is written back as it was. A fire lit at tick
            // 100 with a cooldown of 10 burns at 100, 110 and 120; if it ends at 120, that last
            // burn still happens, as the end is tested afterwards.
            comp.Set(comp.destroyTick, area.currentTick + comp.cooldown, comp.cooldown, comp.damage, comp.radius, comp.itemInfoId);
        }

        // Only marked: who falls by the last flame is judged later in this tick, and then the fire is asked for its owner.
        if (area.currentTick >= comp.destroyTick)
            area.SetDestroyed();
        return EntityAction.Keep;
    }

    private void DealDamage(FieldEntity area, FieldDamageAreaComponent comp)
    {
        // Both may be null. Without an owner the plain damage applies, and without an item the id
        // 0 and no pierce are passed on.
        var (item, owner) = (area.GetGrenadeInfo(), area.GetOwner());
        foreach (var target in _space.living)
        {
            if (area.GetPosition().DistanceTo(target.GetPosition()) > comp.radius || !target.CanBeAttackTarget() || !CanBurn(owner, target)
                || !area.CanShotByNavGrid(target))
                continue;

            var amount = owner?.GetExplosionDamage(target, (int)comp.damage) ?? (int)comp.damage;
            area.Damage(realm, target, amount, item?.id ?? 0, item?.grenadeComp?.pierce, DamageKind.Simple);
        }
    }

    /// <summary>
    /// Without an owner there is no side to take, so everybody burns. With one, the rule is the
    /// same as for a grenade's blast.
    /// </summary>
    private static bool CanBurn(FieldEntity? owner, FieldEntity target) =>
        owner is null || (target == owner ? owner.playerComp is not null : owner.IsHostileTo(target));
}

internal static class ExplosionExtensions
{
    private const float Tolerance = 0.0001f;

    /// <summary>The damage after the thrower's perks and charm.</summary>
    public static int GetExplosionDamage(this FieldEntity owner, FieldEntity target, int damage)
    {
        // The perk comes first and the charm works on what remains: 100 damage to oneself with a
        // perk of 20 and a charm of 50 gives 80, then 120. Against others only the charm counts.
        if (target == owner)
            damage = QzMath.DecByPercent(damage, owner.GetPerkValue(PerkBonusKind.GrenadeSelfHarm), Tolerance);
        return owner.GetCharmBonus(CharmEffectType.ExplosionIncrease, out var percent) ? QzMath.IncByPercent(damage, percent, Tolerance) : damage;
    }
}
