/*
 * Turns an attack into a recorded hit and tells who is behind it. Damage reduces the amount by
 * armor, adds the hit to the target's damage component, uncovers a hidden target and reports to
 * the attacker's user; health is left to DamageSystem, which reads the component later. A hit
 * keeps the id of the grenade or mine itself, and GetOwner finds the player from it when needed.
 */
namespace Tarvex.Core;

// All damage goes through the method Damage.
public static partial class FieldExtensions
{
    /// <summary>Records a hit, which is applied at the end of the tick. Returns how much it takes.</summary>
    public static int Damage(this FieldEntity source, IRealm realm, FieldEntity target, double amount, uint weapon, Fixed? pierce, DamageKind kind)
    {
        if (amount <= 0)
            return 0;

        // A target without stats takes the amount as it came, neither doubled nor rounded up; the
        // casts below then cut off the fraction, so 7.9 counts as 7.
        if (target.statsComp is { } stats)
            amount = Reduce(amount, stats.armor, pierce ?? TarvexRefsWorld.DefaultPierce, kind);

        target.EnsureDamageComp().Add(new Damage(source.id, (uint)amount, weapon, kind));
        target.EnsureDamageComp().MarkChanged();
        target.SetDamaged();
        // Without a known owner the id is 0.
        target.LeaveStealth(OpenBoxReason.Damage, source.GetOwner()?.id ?? 0);
        Report(source, target, (uint)amount, weapon, kind);
        return (int)amount;
    }

    /// <summary>Who is behind it: the thrower of a grenade or the layer of a mine.</summary>
    public static FieldEntity? GetOwner(this FieldEntity entity)
    {
        // Gives null when the entity referred to is gone, so callers must check.
        if (entity.grenadeComp is not null || entity.damageAreaComp is not null)
            return entity.space.GetEntity(entity.referenceComp?.target ?? 0);
        if (entity.mineComp is not { } mine)
            return entity;

        // A mine knows its user, not an entity, so the players in the space are searched. If the
        // user has none here, the mine itself is returned.
        foreach (var player in entity.space.players)
        {
            if (player.playerComp!.user == mine.userId)
                return player;
        }

        return entity;
    }

    /// <summary>Who dealt the first hit of the tick.</summary>
    public static FieldEntity? GetDamageSource(this FieldDamageComponent damage) =>
        damage.entity!.space.GetEntity(damage.GetFirst().source)?.GetOwner();

    /// <summary>
    /// Null or no hits give a default hit, whose source is 0.
    /// </summary>
    public static Damage GetFirst(this FieldDamageComponent? damage)
    {
        if (damage is not null)
        {
            foreach (var hit in damage)
                return hit;
        }

        return default;
    }

    /// <summary>
    /// The last tick counts too: a sprint begun at 100 holds up to and including 100 plus the
    /// duration.
    /// </summary>
    public static bool HasDamageSprintBonus(this ITarvexFieldEntity agent) =>
        agent.damageSprint is { } sprint && agent.currentTick <= sprint.startedTick + TarvexRefsWorld.DamageSprintDuration;

    public static void SetClamped(this FieldHealthComponent health, int val) => health.Set(Math.Clamp(val, 0, (int)health.max), health.max);

    /// <summary>
    /// Armor comes off before doubling. With 20 damage, armor 30 and pierce 1, 20 - 3 = 17, and two
    /// reasons to double make 68. Where armor exceeds the damage, the result is still 1, so a hit
    /// that reaches this point costs something.
    /// </summary>
    private static double Reduce(double amount, uint armor, Fixed pierce, DamageKind kind)
    {
        if ((kind & DamageKind.IgnoreArmor) == 0)
            amount -= (double)pierce * armor / 10;

        // One reason to hit twice as hard does not rule out another.
        if ((kind & DamageKind.DoubleStealth) != 0)
            amount *= 2;
        if ((kind & DamageKind.DoublePerk) != 0)
            amount *= 2;
        if ((kind & DamageKind.DoubleCrossbow) != 0)
            amount *= 2;
        return Math.Max(1, Math.Ceiling(amount));
    }

    /// <summary>
    /// Grenades and damage areas report to their owner, except for damage to the owner, and leave
    /// out the kind. Other sources report to their own server user, if they have one.
    /// </summary>
    private static void Report(FieldEntity source, FieldEntity target, uint amount, uint weapon, DamageKind kind)
    {
        var pinId = source.space.location.pinComp?.id ?? 0;
        if (source.grenadeComp is not null || source.damageAreaComp is not null)
        {
            if (source.GetOwner() is { } owner && owner != target)
                owner.GetServerUser()?.eventSpace.CreateEntity().SetGrenadeDamageMade(weapon, pinId, amount);
            return;
        }

        if (source.GetServerUser() is not { } user)
            return;

        user.eventSpace.CreateEntity().SetWeaponDamageMade(weapon, pinId, amount, (uint)kind);
        if ((kind & DamageKind.DoubleStealth) != 0)
            user.TrackIn(source.space, TrackGroup.Stealth, TrackAction.Hit, item: (int)(target.mobComp?.id ?? 0), itemExt: (int)weapon, value: (int)amount);
    }
}
