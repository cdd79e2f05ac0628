namespace Tarvex.Core.Systems.Field;

/// <summary>Chases the enemy, keeps the distance that suits the weapon, and attacks.</summary>
public sealed class AgroSystem(FieldSpace space, IServerRealm realm) : AbstractFieldSystem<FieldAgroComponent>(space)
{
    private static readonly Fixed MeleeDistance = 1;
    private static readonly Fixed RangedDistance = 3;

    // How far mobs keep off a corner that they step round. With less, they end up inside their target; with much more, they don't get round.
    private static readonly Fixed CornerBerth = Fixed.FromRaw(70);
    private const int MostCornerSteps = 20;

    protected override EntityAction Execute(FieldEntity mob, FieldAgroComponent agro)
    {
        if (mob.activityComp is null || _space.GetEntity(agro.target) is not { disableAgroComp: null } target || !target.CanBeAttackTarget()
            || !mob.IsHostileTo(target))
            return EntityAction.DropComponents;
        if (TryThrowGrenade(mob, target))
            return EntityAction.Keep;

        var weapon = mob.GetWeapon(WeaponExtensions.WeaponGetContext.Battle);
        if (weapon.weaponComp is null)
            return EntityAction.DropComponents;
        if (!mob.GetActivity().IsMovable())
            return EntityAction.Keep;

        var chase = new MoveParam(mob, target, weapon.weaponComp.range);
        TryMove(chase, weapon.weaponComp);
        if (mob.GetActivity() == ActivityType.Move)
            TryShoot(chase, weapon);
        return EntityAction.Keep;
    }

    private bool TryThrowGrenade(FieldEntity mob, FieldEntity target)
    {
        if (mob.grenadeCooldownComp is not { } cooldown || cooldown.readyTick >= mob.currentTick
            || mob.CanStartActivity(ActivityType.ThrowGrenade) != AgentExtensions.CanStartActivityResult.Ok)
            return false;

        var random = QzRandom.global;
        var offset = new FixedPoint(0, random.Range(Fixed.Zero, Fixed.One)).Rotate(random.Range(Fixed.Zero, (Fixed)360));
        var aim = target.GetPosition() + offset;
        if (!mob.CanThrow(aim))
            return false;

        mob.RemoveGrenadeCooldownComp();
        var chance = _space.refs.mobInfo[mob.mobComp?.id ?? 0]?.grenade?.chance ?? Fixed.Zero;
        if (!random.Chance(chance) || !mob.TryStartActivity(ActivityType.ThrowGrenade))
            return false;

        mob.SetAimTarget(aim.x, aim.y);
        return true;
    }

    private void TryMove(in MoveParam chase, ItemInfoWeaponComponent weapon)
    {
        var mob = chase.entity;
        if (mob.velocityComp is not { velocity: var velocity } || velocity == Fixed.Zero)
            return;

        if (chase.rcShot.isOk)
        {
            var stop = Fixed.Min(weapon.range, weapon.style.IsMeleeOrFist() ? MeleeDistance : RangedDistance);
            if (chase.distance <= stop)
            {
                mob.LeaveCorner();
                return;
            }

            var rcWalk = _space.grid.Raycast(mob.GetPosition(), chase.target.GetPosition(), NavGridLayer.Walk);
            if (rcWalk.isOk && chase.distToHit > Fixed.Zero && chase.distToHit <= rcWalk.len)
            {
                // If the target stands still, no farther than to where the weapon reaches it.
                var step = velocity / TimeExtensions.TicksPerSecond;
                if (step > chase.distToHit && !chase.target.IsPositionChanged())
                    step = chase.distToHit;
                mob.StepStraight(chase.dir, step);
                return;
            }
        }

        var position = mob.GetPosition();
        mob.TryNavigateTo(chase.target.GetPosition(), NavGridLayer.Walk);

        if (chase.distance <= MeleeDistance && mob.GetPosition() == position)
            StepRoundCorner(mob, chase.target.GetPosition(), velocity / TimeExtensions.TicksPerSecond);
    }

    /// <summary>
    /// To a target in the cut corner of an obstacle, a path ends beside that corner, on any side of it. From there, a few steps lead round it.
    /// Where they don't, as before a long wall, the mob stands still, or it would tremble there.
    /// </summary>
    private void StepRoundCorner(FieldEntity mob, FixedPoint target, Fixed length)
    {
        var (place, first) = (mob.GetPosition(), FixedPoint.zero);
        for (var steps = 0; steps < MostCornerSteps; steps++)
        {
            var hit = _space.grid.Raycast(place, target, NavGridLayer.Shot);
            if (hit.isOk)
            {
                mob.MoveAlong(first, _space.grid);
                return;
            }

            var step = ((target - place).normalized + hit.nrm * CornerBerth) * length;
            if (steps == 0)
                first = step;
            place = _space.grid.MoveAlong(place, step);
        }
    }

    private void TryShoot(in MoveParam chase, in WeaponExtensions.Weapon weapon)
    {
        if (weapon.isDischarged)
            chase.entity.TryReload();
        else if (chase.rcShot.isOk && chase.distToHit <= Fixed.Zero)
            chase.entity.TryAttack(realm, chase.target, _space.currentTick);
    }

    /// <summary>The chase as it stands in this tick.</summary>
    private readonly struct MoveParam
    {
        public readonly FieldEntity entity;
        public readonly FieldEntity target;
        public readonly NavGrid.FixedRaycastResult rcShot;
        public readonly FixedPoint dir;
        public readonly Fixed distance;
        public readonly Fixed distToHit;

        public MoveParam(FieldEntity entity, FieldEntity target, Fixed range)
        {
            (this.entity, this.target) = (entity, target);
            var (from, to) = (entity.GetPosition(), target.GetPosition());
            rcShot = entity.space.grid.Raycast(from, to, NavGridLayer.Shot);
            dir = to - from;
            distance = dir.magnitude - (target.thicknessComp?.radius ?? 0);
            distToHit = distance - range;
        }
    }
}
