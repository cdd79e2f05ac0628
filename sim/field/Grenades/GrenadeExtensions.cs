/*
 * Finds which grenade an entity is or would throw, decides whether a throw can reach a point, and
 * puts stuns and slowdowns on agents. CanThrow takes its range from GetGrenadeInfo, so both read
 * the same item. TryStun and TrySlowDown roll the target's resistance first and change the agent
 * only when the roll lets them through. A second kind of slowdown comes from the equipment of
 * enemies nearby; it is not stored but found by a scan at each call.
 */
namespace Tarvex.Core;

public static class GrenadeExtensions
{
    /// <summary>The item that a grenade or a fire is made of, or that an agent would throw.</summary>
    public static ItemInfoEntity? GetGrenadeInfo(this ITarvexFieldEntity fieldEntity)
    {
        // The cast throws for any other implementation of the interface, so callers must pass a
        // real FieldEntity.
        var entity = (FieldEntity)fieldEntity;
        var refs = entity.space.refs;
        // The arms are tried from the top. Grenades and fires have no playerComp either, so they
        // must be matched before the mob arm. Whatever is missing on the way, such as a mob
        // without a grenade or an empty equipment, gives id 0.
        var id = entity switch
        {
            { grenadeComp: { } grenade } => grenade.infoId,
            { damageAreaComp: { } area } => area.itemInfoId,
            { playerComp: null } => refs.mobInfo[entity.mobComp?.id ?? 0]?.grenade?.id ?? 0,
            _ => entity.equipmentComp?.GetSlot(EquipmentSlot.Grenade)?.itemId ?? 0,
        };
        return refs.itemInfoSpace.GetEntity(id);
    }
}

public static partial class AgentExtensions
{
    private const int ResistPercent = 20;
    public const uint SlowDownPercent = 50;

    /// <summary>
    /// Inclusive: an enemy at a distance of exactly 6 still slows.
    /// </summary>
    private static readonly Fixed SlowdownEnemiesReach = 6;

    /// <summary>
    /// The perk lengthens the range in percent: a range of 8 with a perk of 25 reaches 10, and a
    /// point at exactly 10 passes. Without a grenade the reach is 0. Whether any grenade is left in
    /// the slot is not looked at here but at the release of the throw.
    /// </summary>
    public static bool CanThrow(this ITarvexFieldEntity agent, FixedPoint point)
    {
        var position = agent.GetPosition();
        var range = agent.GetGrenadeInfo()?.grenadeComp?.range ?? Fixed.Zero;
        var reach = range * Fixed.FromPercent(100 + agent.GetPerkValue(PerkBonusKind.GrenadeDistance));
        return position.DistanceTo(point) <= reach && agent.space.navGrid.Raycast(position, point, NavGridLayer.Look).isOk;
    }

    /// <summary>Ends no other activity: or a player could shake off a stun, or strike again before the last blow is over.</summary>
    public static void StopAiming(this FieldEntity agent)
    {
        // A throw stopped before its release tick costs no grenade, because the slot is reduced
        // only at the release.
        if (agent.GetActivity() is ActivityType.Aim or ActivityType.ThrowGrenade)
            agent.StopActivity();
    }

    /// <summary>In percent.</summary>
    public static float GetApplyStunOrSlowDownResistChance(this ITarvexFieldEntity agent) =>
        agent.equipment?.HasEffect(ItemEffectKind.ApplyStunAndSlowdownResist) == true ? ResistPercent : 0;

    public static float GetApplyStunResistChance(this ITarvexFieldEntity agent) => agent.GetApplyStunOrSlowDownResistChance();
    public static float GetApplySlowDownResistChance(this ITarvexFieldEntity agent) => agent.GetApplyStunOrSlowDownResistChance();

    public static bool TryStun(this FieldEntity agent, uint duration)
    {
        // The roll stands first, so a resisted stun leaves the current activity untouched.
        if (QzRandom.global.PercentChance((Fixed)agent.GetApplyStunResistChance()) || !agent.TryStartActivity(ActivityType.Stun))
            return false;

        // The perk shortens the stun: 40 ticks with a perk of 25 become 30. It is set after the
        // start because it belongs to the activity now running.
        agent.SetActivityDuration((uint)QzMath.DecByPercent(duration, agent.GetPerkValue(PerkBonusKind.StunResist), 0.0001f));
        return true;
    }

    public static bool TrySlowDown(this FieldEntity agent, uint duration)
    {
        if (QzRandom.global.PercentChance((Fixed)agent.GetApplySlowDownResistChance()))
            return false;

        // The end is kept as an absolute tick: 50 ticks given at tick 100 end at 150. Unlike a
        // stun, this starts no activity and no perk shortens it.
        agent.SetGrenadeSlowDown(agent.currentTick + duration, SlowDownPercent);
        return true;
    }

    public static bool HasItemEffectSlowdownEnemiesFactor(this ITarvexFieldEntity agent) =>
        ((FieldEntity)agent).GetItemEffectSlowdownEnemiesFactor() > Fixed.Zero;

    /// <summary>Some items slow down their owner's enemies.</summary>
    public static Fixed GetItemEffectSlowdownEnemiesFactor(this FieldEntity agent)
    {
        if (!agent.IsKindOfPlayer())
            return Fixed.Zero;

        // One such enemy is enough and more do not add up. Bots are searched only when no player
        // matched.
        return IsSlowedDownBy(agent, agent.space.players) || IsSlowedDownBy(agent, agent.space.bots)
            ? TarvexRefsWorld.ItemEffectSlowdownEnemiesFactor
            : Fixed.Zero;
    }

    private static bool IsSlowedDownBy(FieldEntity agent, FieldSpace.Group others)
    {
        foreach (var other in others)
        {
            if (other != agent && other.DistanceTo(agent, FieldExtensions.GetDistanceContext.Default) <= SlowdownEnemiesReach
                && other.IsHostileTo(agent) && other.equipmentComp?.HasEffect(ItemEffectKind.SlowdownEnemies) == true)
                return true;
        }

        return false;
    }
}
