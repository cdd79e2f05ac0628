/*
 * Decides who may attack whom, and starts the attack. TryAttack asks CanAttack about target and
 * weapon, then checks reach, starts the Attack activity and draws whether it will miss. No damage
 * is dealt here: AttackActivitySystem lands the blow later, using the reference and the miss mark
 * left on the agent. The speed factor for fighting and eating is also worked out here, from the
 * current activity.
 */
using static Tarvex.Core.AgentExtensions.CanAttackResult;

namespace Tarvex.Core;

// Who fights whom, and how an attack begins.
public static partial class AgentExtensions
{
    /// <summary>
    /// AttackActivitySystem draws from another stream, so a miss draw does not shift its numbers.
    /// </summary>
    private const int MissStream = 2;

    private static readonly Fixed PistolFactor = Fixed.FromPercent(60);
    private static readonly Fixed RifleFactor = Fixed.FromPercent(40);
    private static readonly Fixed SlowFactor = Fixed.FromPercent(75);

    /// <summary>Players of one team fight each other in PvP locations, but not their clan.</summary>
    public static bool IsHostileTo(this ITarvexFieldEntity source, ITarvexFieldEntity target)
    {
        // Without an enemy component on both sides there is no hostility, and nobody is hostile to
        // themselves.
        if (source.id == target.id || source.enemy is not { } sourceEnemy || target.enemy is not { } targetEnemy)
            return false;
        // Different teams are enemies everywhere; the rules below concern members of one team.
        if (sourceEnemy.team != targetEnemy.team)
            return true;

        var location = target.space.location;
        if (location.pvp is null || sourceEnemy.team != Team.Player)
            return false;

        // In a match the clan protects nobody. Elsewhere both must belong to the same clan to be
        // spared, so a player without one is hostile to all other players there.
        return location.GetKind() == PinKind.Match || source.clan is not { } clan || target.clan is not { } targetClan || clan.id != targetClan.id;
    }

    /// <summary>
    /// A player must also be active. Missing health compares as false, so an entity without it is
    /// no target.
    /// </summary>
    public static bool CanBeAttackTarget(this ITarvexFieldEntity entity) =>
        (entity.player is null || entity.presence?.status == PlayerStatus.Active) && entity.dead is null && entity.health?.val > 0;

    public static bool CanAgro(this FieldEntity entity) => entity.deadComp is null && entity.playerComp is null;

    /// <summary>
    /// A null target is allowed and leaves just the weapon to be checked.
    /// </summary>
    public static CanAttackResult CanAttack(this ITarvexFieldEntity agent, ITarvexFieldEntity? target)
    {
        if (target == agent)
            return BadTarget;
        if (target is not null && (!target.CanBeAttackTarget() || !agent.IsHostileTo(target)))
            return NotOk;

        return agent.GetWeapon(WeaponExtensions.WeaponGetContext.Battle).IsUseable() ? Ok : NotOk;
    }

    public static bool ToBool(this CanAttackResult result) => result == Ok;

    public static bool CanShotByNavGrid(this ITarvexFieldEntity source, ITarvexFieldEntity target) =>
        source.space.navGrid.Raycast(source.GetPosition(), target.GetPosition(), NavGridLayer.Shot).isOk;

    /// <param name="issuedTick">What the player saw when pressing the button: the target is judged where it stood then.</param>
    public static bool TryAttack(this FieldEntity agent, IRealm realm, FieldEntity? target, Tick issuedTick)
    {
        if (agent.CanAttack(target) != Ok)
            return false;

        var weapon = agent.GetWeapon(WeaponExtensions.WeaponGetContext.Battle).weaponComp;
        // An attack without a target may go on with no weapon component, but one with a target may
        // not. The miss draw below relies on that.
        if (target is not null && (weapon is null || !agent.CanReach(target, weapon.range, issuedTick)))
            return false;
        if (!agent.TryStartActivity(ActivityType.Attack, target))
            return false;

        // Comes after the start, which would remove the mark again.
        if (target is not null && agent.TryMiss(realm, weapon!.missChance))
            agent.SetMiss();
        return true;
    }

    /// <summary>An agent that stands still never misses.</summary>
    public static bool TryMiss(this FieldEntity agent, IRealm realm, Fixed missChance)
    {
        if (missChance == Fixed.Zero || !agent.IsPositionChanged())
            return false;
        // Mobs draw from the global generator, players from their own stream.
        if (agent.playerComp is not { } player)
            return QzRandom.global.Chance(missChance);

        return realm.GetUser(player.user) is { } user && user.random[MissStream].Chance(missChance);
    }

    /// <summary>How much of the speed is left while one fights or eats.</summary>
    public static Fixed GetDecreaseFactorByActivity(this ITarvexFieldEntity agent)
    {
        var type = agent.GetActivity();
        // The range relies on the enum order from ConsumeBandage to ConsumeConfetti. Eating is
        // tested first, so it slows the agent outside battle too.
        if (type is ActivityType.Consume or >= ActivityType.ConsumeBandage and <= ActivityType.ConsumeConfetti)
            return Fixed.Half;
        if (agent.battleMode is null)
            return Fixed.One;
        // In battle mode mobs move at half speed whatever their weapon.
        if (agent.player is null || type is ActivityType.Aim or ActivityType.ThrowGrenade)
            return Fixed.Half;
        // Goes before the weapon style: reloading a pistol leaves 75 percent of the speed, holding
        // it ready 60.
        if (type == ActivityType.Reload)
            return SlowFactor;

        return agent.GetWeapon(WeaponExtensions.WeaponGetContext.Battle).weaponComp?.style switch
        {
            WeaponStyle.Pistol or WeaponStyle.Crossbow => PistolFactor,
            WeaponStyle.Rifle => RifleFactor,
            _ => SlowFactor,
        };
    }

    /// <summary>
    /// The ray runs from where the agent is now to where the target was at the issued tick. Both
    /// the range and a free line of shot are required.
    /// </summary>
    private static bool CanReach(this FieldEntity agent, FieldEntity target, Fixed range, Tick issuedTick) =>
        target.placementComp is not null
        && agent.DistanceTo(target, issuedTick, FieldExtensions.GetDistanceContext.Default) <= range
        && agent.space.grid.Raycast(agent.GetPosition(), target.GetPosition(issuedTick), NavGridLayer.Shot).isOk;
}
