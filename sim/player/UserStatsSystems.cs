/*
 * Works out a player's armour, speed and power afresh on each Execute, so nothing adds up from one
 * run to the next. Armour and speed share the stats component: each system writes its own value
 * and hands the others back as they were. Power then reads the armour from there, together with
 * the largest health and the weapon.
 */
namespace Tarvex.Core.Systems.User;

/// <summary>Works out the armour anew from what the player wears, and where.</summary>
public sealed class UserArmorSystem(IUser user) : IExecuteSystem
{
    private const int CrowdSize = 3;

    private static readonly Fixed CrowdDistance = 6;

    /// <summary>
    /// The order of steps decides the sum. Worn pieces worth 40 with a charm of 25 percent make 50;
    /// a crowd bonus of 10 comes on top unraised, making 60, and the perk after consuming works on
    /// that whole.
    /// </summary>
    public void Execute()
    {
        var me = user.entity;
        if (me.equipmentComp is not { } equipment)
            return;

        var armor = Fixed.Zero;
        for (var i = 0; i < equipment.slots.Count; i++)
        {
            var slot = equipment.slots[i];
            // A piece worn down to durability 0 protects no more, though it still fills its slot.
            if (slot.durability != 0 && user.realm.refs.itemInfo[slot.itemId] is { armor: { } info } item)
                armor += (int)info.val * GetDurabilityFactor(slot.stack, item);
        }

        var (field, agent) = user.realm.GetCurrentFieldSpace(me);
        if (agent is not null && agent.GetCharmBonus(CharmEffectType.ProtectionIncrease, out var percent))
            armor = armor * (100 + (int)percent) / 100;

        armor += GetCrowdBonus(field, agent);
        if (agent?.armorPerkBonusComp is not null)
            armor = QzMath.IncByPercent((int)(float)armor, agent.GetPerkValue(PerkBonusKind.ArmorAfterConsume), 0.0001f);

        // Negative armour is raised to 0 before the cast to uint, which has no place for it, and
        // the cast drops the fraction.
        var stats = me.EnsureStatsComp();
        stats.Set((uint)(float)Fixed.Max(armor, 0), stats.speed, stats.stealth);
    }

    /// <summary>With a perk, clothes protect better as long as they are worn by less than a quarter.</summary>
    public Fixed GetDurabilityFactor(InventoryStack stack, ITarvexItemInfoEntity item) =>
        item is { durable: { } durable, dress: not null } && 4ul * stack.durability > 3ul * durable.durability
            ? Fixed.FromPercent(100 + user.entity.GetPerkValue(PerkBonusKind.DurabilityArmor))
            : Fixed.One;

    public static int GetCrowdBonus(FieldSpace? field, FieldEntity? agent)
    {
        // Without an agent the bonus is 0 and the method leaves below, which is what agent! in the
        // loop relies on.
        var bonus = agent?.GetPerkValue(PerkBonusKind.CrowdArmor) ?? 0;
        if (field is null || bonus == 0)
            return 0;

        var count = 0;
        foreach (var mob in field.mobs)
        {
            if (agent!.DistanceTo(mob, FieldExtensions.GetDistanceContext.Default) < CrowdDistance && mob.IsHostileTo(agent!) && mob.CanBeAttackTarget())
                count++;
        }

        // The bonus is paid whole or not at all: two hostile mobs within reach give 0, three or
        // ten give the same. A mob at a distance of exactly 6 does not count.
        return count >= CrowdSize ? bonus : 0;
    }
}

public sealed class UserSpeedSystem(IUser user) : IExecuteSystem
{
    public void Execute()
    {
        var me = user.entity;
        // One perk counts at a time, the stealth one or the common one. Boots add theirs below
        // while they have durability left.
        var speed = me.GetFoodBonus(FoodBonusKind.Speed)
            + me.GetPerkValue(me.IsInStealth() ? PerkBonusKind.StealthSpeed : PerkBonusKind.Speed);
        if (me.equipmentComp?.GetSlot(EquipmentSlot.Boots) is { isEmpty: false, durability: > 0 } boots)
            speed += (int)(user.realm.refs.itemInfo[boots.itemId]?.speed?.bonus ?? 0);

        var stats = me.EnsureStatsComp();
        stats.Set(stats.armor, speed, stats.stealth);
    }
}

/// <summary>One number for how strong the player is, by which others can judge a fight.</summary>
public sealed class UserPowerSystem(IUser user) : IExecuteSystem
{
    public void Execute()
    {
        var me = user.entity;
        var attack = 0.0;
        // A weapon without duration is passed over, since the duration becomes a divisor.
        if (me.GetWeapon(WeaponExtensions.WeaponGetContext.Battle).weaponComp is { duration: > 0 } weapon)
        {
            var seconds = weapon.duration / 10.0;
            // Duration 10 is 1 second: with pierce 1 and damage 10 this is 5.25 * 120 / 5 = 126.
            // With health 100 and armour 37 the power becomes 126 + 100 + 74 = 300.
            attack = Math.Max(0, (6.25 * seconds - (double)weapon.pierce) * (12.0 * weapon.damage) / (seconds * (5 * seconds)));
        }

        var power = Math.Ceiling(attack + me.EnsureHealthComp().max + 2.0 * me.EnsureStatsComp().armor);
        me.SetPower((uint)power);
    }
}
