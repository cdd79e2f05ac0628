/*
 * Works through the hits that FieldExtensions.Damage has gathered on each entity during the tick.
 * DamageReflectSystem adds hits on those who struck, DamageSystem takes hits off the health and
 * wears down clothes, and InterruptActivityByDamageSystem stops activities that damage can break.
 * They share the FieldDamageComponent, so RemoveDamageSystem, which drops it, has to run after
 * whatever still needs to read the hits.
 */
namespace Tarvex.Core.Systems.Field;

/// <summary>Hits live for one tick.</summary>
public sealed class RemoveDamageSystem(FieldSpace space) : AbstractFieldSystem<FieldDamageComponent>(space)
{
    protected override EntityAction Execute(FieldEntity entity, FieldDamageComponent damage) => EntityAction.DropComponents;
}

public sealed class InterruptActivityByDamageSystem(FieldSpace space) : AbstractFieldSystem<FieldDamageComponent>(space)
{
    protected override EntityAction Execute(FieldEntity entity, FieldDamageComponent damage)
    {
        if (entity.activityComp is { } activity && activity.type.IsInterruptibleByDamage())
            entity.StopActivity();
        return EntityAction.Keep;
    }
}

/// <summary>Some charms send a part of each hit back. What comes back is not sent back again.</summary>
public sealed class DamageReflectSystem(FieldSpace space, IRealm realm) : IExecuteSystem
{
    private readonly FieldSpace.Group _damaged = space.GetGroup<FieldDamageComponent>();
    /// <summary>
    /// Hits are collected first and dealt afterwards, because Damage adds to damage components, the
    /// very ones that the first loop walks through. It also keeps the new hits out of the current
    /// pass.
    /// </summary>
    private readonly List<(FieldEntity victim, FieldEntity source, float amount)> _reflected = [];

    public void Execute()
    {
        _reflected.Clear();
        foreach (var victim in _damaged)
        {
            if (!victim.GetCharmBonus(CharmEffectType.Reflect, out var percent))
                continue;

            foreach (var hit in victim.damageComp!)
            {
                // Percent is a whole number: a hit of 40 at 25 gives 1000 / 100 = 10. Sources that
                // are gone, and hits on oneself, send nothing back.
                if (space.GetEntity(hit.source) is { } source && source != victim)
                    _reflected.Add((victim, source, unchecked(hit.amount * percent) / 100f));
            }
        }

        // The roles are swapped: the victim is now the source. IgnoreArmor leaves the armor of the
        // other side out, so the null pierce has no effect.
        foreach (var (victim, source, amount) in _reflected)
            victim.Damage(realm, source, amount, weapon: 0, pierce: null, DamageKind.IgnoreArmor);
        _reflected.Clear();
    }
}

/// <summary>Takes the tick's hits off the health, and wears down what should have stopped them.</summary>
public sealed class DamageSystem(FieldSpace space, IRealm realm, bool isServer) : AbstractFieldSystem<FieldDamageComponent>(space)
{
    protected override EntityAction Execute(FieldEntity target, FieldDamageComponent damage)
    {
        // With no health left to lose, the hits are dropped here and bring no events or wear.
        if (target.healthComp is not { } health || health.val == 0)
            return EntityAction.DropComponents;

        foreach (var hit in damage)
            Damage(target, health, hit);
        // The hits are kept for other systems to read in the same tick.
        return EntityAction.Keep;
    }

    private void Damage(FieldEntity target, FieldHealthComponent health, in Damage hit)
    {
        var change = -(int)hit.amount;
        var rest = health.val + change;
        // A hit of zero ends here, before any event, wear or sprint.
        if (change >= 0 || rest >= health.val)
            return;

        // With immortalLowHpComp health stops at 1: at health 5 a hit of 12 gives -7, which is
        // raised to 1. The other two kinds of immortality leave health as it is.
        if (target.immortalLowHpComp is not null)
            health.SetClamped(Math.Max(1, rest));
        else if (target.immortalComp is null && target.timedImmortalComp is null)
            health.SetClamped(rest);

        var fieldEvent = target.CreateEvent();
        // Timed immortality shows a resist and costs no durability. Plain immortality goes on to
        // the steps below, so clothes still wear.
        if (target.timedImmortalComp is not null)
        {
            fieldEvent.SetResist();
            return;
        }

        fieldEvent.SetPropChanged(PropType.Health, change);
        if (hit.kind.IsDouble())
            fieldEvent.SetDoubleHit();

        TryDecreaseEquipmentDurability(target);
        TryActivateDamageSprint(target, hit.source);
    }

    private void TryDecreaseEquipmentDurability(FieldEntity target)
    {
        if (target.equipmentComp is not { } equipment)
            return;

        // Walks the slots by number, both ends included, so it relies on the order of DressPart
        // from Jacket to Hat.
        for (var part = (uint)DressPart.Jacket; part <= (uint)DressPart.Hat; part++)
        {
            if (equipment.GetSlot(part) is not { isEmpty: false } slot)
                continue;

            // Each hit costs every filled slot one point, and 0 stays 0. Going from 1 to 0 on the
            // server also tells the player's user that the item broke.
            var durability = Math.Max(0, slot.durability - 1);
            if (durability == 0 && isServer && target.playerComp is { } player)
                (realm.GetUser(player.user) as IServerUser)?.eventSpace.CreateEntity().SetItemBroken(slot.itemId);
            slot.Set(slot.stack.WithDurability((ushort)durability));
        }
    }

    private void TryActivateDamageSprint(FieldEntity target, uint sourceId)
    {
        // A sprint is not restarted while its component is there. GetOwner makes a grenade count
        // as its thrower, so thrown damage can start one too.
        if (target.damageSprintComp is null && _space.GetEntity(sourceId)?.GetOwner() is { } owner && owner.IsKindOfPlayer()
            && target.GetPerkValue(PerkBonusKind.DamageSprint) > 0)
            target.SetDamageSprint(target.currentTick);
    }
}
