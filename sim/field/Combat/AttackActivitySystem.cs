/*
 * Carries an attack from its start to its end and deals the damage. Execute lands one Hit when the
 * weapon's delay has passed and finishes after its duration. Hit takes the charge, lets Strike
 * work out wear and damage, then stores the weapon and replaces it if it broke. The weapon stack
 * is handed along as a value, so the slot changes just once, after the blow. Charm bonuses and
 * stuns are left to the server and stay out of the player's stream.
 */
namespace Tarvex.Core.Systems.Field;

/// <summary>
/// Lands an attack. Client and server draw the same numbers for it: bag, perk and critical hit from one stream of the player, in this
/// order, so no draw may be added, dropped or moved.
/// </summary>
public sealed class AttackActivitySystem(FieldSpace space, IRealm realm, IFieldContext ctx) : SimpleActivitySystem(space, ctx, ActivityType.Attack)
{
    private const int HitStream = 1;
    private const double BagChance = 0.05;
    private const double LowHealth = 0.3;
    private const uint CharmSlowDownTicks = 30;
    private const uint StunTicks = 10;
    private const float Tolerance = 0.0001f;

    private static readonly Fixed ShotgunAngle = 30;
    private static readonly Fixed ShotgunReach = 5;
    private static readonly Fixed ShotgunSpreadFactor = Fixed.FromPercent(75);
    /// <summary>
    /// Added before rounding down, so that a product a hair below a whole number does not lose a
    /// point.
    /// </summary>
    private static readonly Fixed ShotgunTolerance = Fixed.FromRaw(5);

    protected override ActivityAction Execute(FieldEntity agent, Tick startedTick, ActivityType type)
    {
        // Looked up every tick, so after a swap the delay and duration of the new weapon apply.
        var weapon = agent.GetWeapon(WeaponExtensions.WeaponGetContext.Battle);
        if (weapon.weaponComp is not { } info)
            return ActivityAction.Finish;
        // Equality lands the hit once. With a delay of 5 and a duration of 12, an attack begun at
        // 100 hits at 105 and finishes at 112.
        if (agent.currentTick == startedTick + info.delay && !Hit(agent, weapon))
            return ActivityAction.Finish;

        return FinishIf(agent.currentTick - startedTick >= info.duration);
    }

    /// <summary>How much of a hit is left at that distance.</summary>
    public static int ShotgunDistanceDamage(Fixed distance, int damage, Fixed factor) =>
        distance > ShotgunReach ? 0 : Fixed.Floor(Fixed.Min(Fixed.One, (8 - distance) / 6) * factor * damage + ShotgunTolerance);

    /// <summary>False when there was nothing to attack with.</summary>
    private bool Hit(FieldEntity agent, in WeaponExtensions.Weapon weapon)
    {
        // Must be read before stealth is left on the next line; Strike needs it for the stealth
        // bonus.
        var wasInStealth = agent.IsInStealth();
        agent.LeaveStealth(OpenBoxReason.Auto, 0);

        var stack = weapon.stack;
        if (stack.isEmpty)
            return false;

        if (weapon.info!.chargeComp is { } charge)
        {
            if (stack.charge == 0)
                return false;
            // A burst larger than what is left empties the weapon instead of going below zero: 2
            // left and a burst of 3 gives 0.
            stack = stack.WithCharge((ushort)Math.Max(0, stack.charge - (int)charge.burst));
        }

        // A shot is spent also on those who are no longer there.
        if (_space.GetEntity(agent.referenceComp?.target ?? 0) is { healthComp.val: > 0 } target)
            stack = Strike(agent, target, weapon, stack, wasInStealth);

        // Stored before Break, so that the exchange finds the slot as the blow left it.
        if (stack != weapon.stack)
            weapon.slot?.Set(stack);
        // An empty stack has already returned above, so it is this blow that used the weapon up.
        if (stack.isEmpty)
            Break(agent, weapon.info.id);
        return true;
    }

    /// <returns>The weapon after the blow.</returns>
    private InventoryStack Strike(
        FieldEntity agent, FieldEntity target, in WeaponExtensions.Weapon weapon, InventoryStack stack, bool wasInStealth)
    {
        var (info, style) = (weapon.weaponComp!, weapon.weaponComp!.style);
        // Taken before the damage and the agro update further down, as it describes the target
        // before the blow.
        var isUnaware = target.agroComp is null && target.damagedComp is null;
        if (weapon.info!.durableComp is not null)
        {
            // This call may draw from the player's stream and therefore has to stay ahead of
            // HasPerkFactor. Durability stops at 0.
            var durability = (ushort)Math.Max(0, stack.durability - GetDurabilityCost(agent, style));
            if (durability != stack.durability)
                stack = stack.WithDurability(durability);
        }

        var damage = (int)info.damage;
        // For an agent with input the target is judged at the time of the command: issued at 200
        // with a delay of 5, that is 205. Others use the present tick.
        var damageTick = agent.inputMetaComp is { } meta ? meta.issuedTick + info.delay : agent.currentTick;
        // The flags can add up. The single bar evaluates every operand, so the perk check, with
        // its draw, runs whatever the first two give.
        var kind = (style == WeaponStyle.Crossbow && isUnaware ? DamageKind.DoubleCrossbow : 0)
            | (wasInStealth && isUnaware && style.IsMeleeOrFist() ? DamageKind.DoubleStealth : 0)
            | (HasPerkFactor(agent, style) ? DamageKind.DoublePerk : 0);

        // The stack already lacks this shot, so a charge of 0 means the last one. Weapons with a
        // capacity of 1 are excluded, or each shot would earn the bonus.
        if (weapon.info.chargeComp is { capacity: >= 2 } && stack.charge == 0)
            damage = QzMath.IncByPercent(damage, agent.GetPerkValue(PerkBonusKind.LastBullet), Tolerance);
        if (style == WeaponStyle.Shotgun)
        {
            // Neighbours are dealt with first, from the damage before it is reduced by the
            // distance to the main target. The last-bullet bonus reaches them, the charm bonus
            // below does not.
            DealSecondaryShotgunDamage(agent, target, weapon, damage, damageTick);
            var distance = agent.DistanceTo(target, damageTick, FieldExtensions.GetDistanceContext.Default);
            // Up to a distance of 2 the damage is whole, since (8 - 2) / 6 is 1. At 5 half is
            // left, so 100 becomes 50, and beyond 5 nothing.
            damage = ShotgunDistanceDamage(distance, damage, Fixed.One);
        }

        if (_isServer && agent.GetCharmBonus(CharmEffectType.AttackIncrease, out var bonus))
            damage = QzMath.IncByPercent(damage, bonus, Tolerance);

        var hasMissed = agent.missComp is not null;
        // A miss still goes through Damage, with 0, and still updates the agro.
        agent.Damage(realm, target, hasMissed ? 0 : damage, weapon.info.id, info.pierce, kind);
        agent.UpdateAgro(target.id);
        if (hasMissed)
            target.CreateEvent().SetMiss();
        if (_isServer)
            SlowDownOrStun(agent, target, weapon.info);
        return stack;
    }

    /// <summary>
    /// Draws from the global generator, which the client cannot repeat, so the caller runs it on
    /// the server alone. Charm and weapon each get their own chance to stun.
    /// </summary>
    private static void SlowDownOrStun(FieldEntity agent, FieldEntity target, ItemInfoEntity weapon)
    {
        if (agent.GetCharmBonus(CharmEffectType.EnemySpeedDecrease, out var percent))
            target.SetCharmSlowDown(agent.currentTick + CharmSlowDownTicks, percent);
        if (agent.GetCharmBonus(CharmEffectType.EnemyStun, out var chance) && QzRandom.global.PercentChance((int)chance))
            target.TryStun(StunTicks);
        if (weapon.stunComp is { } stun && QzRandom.global.Chance(stun.chance))
            target.TryStun(StunTicks);
    }

    private void Break(FieldEntity agent, uint itemId)
    {
        agent.GetServerUser()?.eventSpace.CreateEntity().SetItemBroken(itemId);
        agent.equipmentComp?.ExchangeBrokenWeapon(_space.refs);
    }

    /// <summary>
    /// Returns the wear of one blow, 0 or 1. Mobs and players without a known user pay 1 and draw
    /// nothing.
    /// </summary>
    private int GetDurabilityCost(FieldEntity agent, WeaponStyle style)
    {
        if (agent.playerComp is not { } player || realm.GetUser(player.user) is not { } user)
            return 1;

        var random = user.random[HitStream];
        // The draw stands last, so melee weapons and agents without such a bag take no number from
        // the stream. If the bag saves the weapon, the perk draw below is skipped.
        if (!style.IsMeleeOrFist() && agent.equipmentComp?.GetSlot(EquipmentSlot.Bag)?.HasEffect(ItemEffectKind.WeaponDurability) == true
            && random.Chance(BagChance))
            return 0;
        if (style is not (WeaponStyle.Pistol or WeaponStyle.Rifle or WeaponStyle.Shotgun))
            return 1;

        // Relies on matching enum orders: Pistol, Rifle and Shotgun must follow each other in
        // WeaponStyle just as their perks do in PerkBonusKind.
        var percent = agent.GetPerkValue(PerkBonusKind.Pistol_SaveDurabilityChance + (style - WeaponStyle.Pistol));
        // A perk of 25 gives a chance of 0.25; at 0 no number is drawn.
        return percent != 0 && random.Chance(percent / 100.0) ? 0 : 1;
    }

    private bool HasPerkFactor(FieldEntity agent, WeaponStyle style)
    {
        if (agent.playerComp is not { } player)
            return false;

        var percent = agent.GetPerkBonusForWeaponStyle(style);
        // The cast avoids whole-number division. Health of 29 out of 100 counts as low, 30 does
        // not.
        if (agent.healthComp is { } health && health.val / (double)health.max < LowHealth)
            percent += agent.GetPerkValue(PerkBonusKind.LowHealthCrit);

        // Style and low-health percentages were added before this one draw: 10 and 15 make a
        // chance of 0.25. A sum of 0 draws nothing.
        return percent != 0 && realm.GetUser(player.user) is { } user && user.random[HitStream].Chance(percent / 100f);
    }

    /// <summary>A shotgun also hits those who stand beside the target.</summary>
    private void DealSecondaryShotgunDamage(FieldEntity agent, FieldEntity target, in WeaponExtensions.Weapon weapon, int damage, Tick damageTick)
    {
        var position = agent.GetPosition();
        var aim = target.GetPosition(damageTick) - position;
        foreach (var other in _space.enemies)
        {
            if (other == target || other == agent || !other.IsHostileTo(agent) || !other.CanBeAttackTarget())
                continue;

            var place = other.GetPosition(damageTick);
            // When the target stands exactly on the agent there is no aim direction to compare
            // with, so the agent's own Locate is used instead.
            var (distance, angle) = aim == FixedPoint.zero ? agent.Locate(place, other.thicknessComp?.radius) : Locate(aim, place - position);
            // The limit holds to either side of the aim, so the spread is twice as wide.
            if (Fixed.Abs(angle) > ShotgunAngle)
                continue;

            var amount = ShotgunDistanceDamage(distance, damage, ShotgunSpreadFactor);
            // Damage below 1 is dropped, and walls protect neighbours. They are hit as Simple,
            // without the doublings of the main target.
            if (amount >= 1 && _space.grid.Raycast(position, place, NavGridLayer.Shot).isOk)
                agent.Damage(realm, other, amount, weapon.info!.id, weapon.weaponComp!.pierce, DamageKind.Simple);
        }
    }

    /// <summary>
    /// Someone standing exactly on the agent has no direction, so the default result stands in for
    /// an angle.
    /// </summary>
    private static FieldExtensions.LocateResult Locate(FixedPoint aim, FixedPoint way) =>
        way == FixedPoint.zero ? default : new FieldExtensions.LocateResult(way.magnitude, Fixed.NormalizeAngle(aim.angle - way.angle));
}
