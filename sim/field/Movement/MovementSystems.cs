/*
 * Works out how fast agents may go, moves them on player commands, and keeps the bookkeeping that
 * depends on their position and speed. FieldVelocitySystem writes the velocity that
 * MoveCommandSystem later reads, so it has to run first in a tick. On the server a command's own
 * speed is weighed against that velocity and either believed or replaced; elsewhere the velocity
 * is used as it stands. The history systems pass each tick on to their components, and
 * FixPlacementSystem corrects a flagged entity once.
 */
namespace Tarvex.Core.Systems.Field;

/// <summary>Works out every agent's speed anew, before anybody moves.</summary>
public sealed class FieldVelocitySystem(FieldSpace space, bool isServer, IFieldContext ctx)
    : AbstractFieldSystem<FieldStatsComponent, FieldMobComponent>(space)
{
    /// <summary>
    /// Percentage points, added to perk and stat speed before anything is multiplied: a perk of 20
    /// and this penalty give 10, hence a factor of 1.1.
    /// </summary>
    private const int PooPercent = -10;

    protected override EntityAction Execute(FieldStatsComponent stats, FieldMobComponent mob)
    {
        var agent = stats.entity!;
        if (!ctx.Runs(isServer, agent))
            return EntityAction.Keep;
        if (_space.refs.mobInfo[mob.id]?.stats is not { } info)
            return EntityAction.DropEntity;

        // Both sides must get the same bits, so keep the order of the factors.
        var percent = (agent.HasDamageSprintBonus() ? agent.GetPerkValue(PerkBonusKind.DamageSprint) : 0)
            + (agent.steppedInPooComp is null ? 0 : PooPercent) + stats.speed;
        // The cap keeps the factor below from going negative, which would turn the agent round:
        // 130 counts as 100 and stops it.
        var grenade = Math.Min(100, agent.grenadeSlowDownComp?.percent ?? 0);
        var charm = Math.Min(100, agent.charmSlowDownComp?.percent ?? 0);
        var bonus = agent.GetCharmBonus(CharmEffectType.SpeedIncrease, out var value) ? value : 0;
        // With a base speed of 4, percent at 10, stealth on and the other factors at 1, this gives
        // 0.5 * 4 * 1.1 = 2.2.
        var velocity = (stats.stealth == 1 ? 0.5 : 1.0) * ((double)info.speed * (percent / 100.0 + 1)) * (double)agent.GetDecreaseFactorByActivity()
            * (1 - grenade / 100.0) * (1 - charm / 100.0) * (1 + bonus / 100.0);

        agent.SetVelocity((Fixed)velocity * (Fixed.One - agent.GetItemEffectSlowdownEnemiesFactor()));
        return EntityAction.Keep;
    }
}

/// <summary>Moves a player's agent, as fast as the server finds believable.</summary>
public sealed class MoveCommandSystem(FieldSpace space, IRealm realm) : FieldCommandSystem<InputMoveComponent>(space, realm)
{
    private const int MaxFails = 4;

    /// <summary>
    /// Compared with the excess over the server's speed, bounds included: at 5 on the server a
    /// client may claim 9 without a failure being counted.
    /// </summary>
    private static readonly Fixed Tolerance = 4;
    private static readonly Fixed HardLimit = 20;

    // The square of a longer direction would overflow, and it would count as short.
    private static readonly FixedPoint LongestDirection = new(100, 100);

    protected override void Execute(FieldEntity agent, InputMoveComponent command, Tick issuedTick)
    {
        var user = _realm.GetUser(agent.playerComp!.user);
        // An agent whose activity forbids moving gets a chance to switch to Move, and the command
        // is dropped only if that fails. A missing user doesn't stop the command.
        if (user?.entity.moveBlockComp is not null || agent.activityComp is not { } activity
            || !activity.type.IsMovable() && !agent.TryStartActivity(ActivityType.Move) || agent.velocityComp is not { } velocity)
            return;

        // The claimed speed covers all walked ticks, so it is divided to be compared and
        // multiplied back afterwards: 18 over 3 ticks is checked as 6.
        var speed = user is IServerUser { walkedTicks: var ticks } serverUser
            ? ClampVelocity(serverUser, velocity.velocity, command.vel / ticks) * ticks
            : velocity.velocity;
        // Only directions longer than 1 are normalized, so a shorter one such as (0.5, 0) still
        // walks at half speed.
        var direction = new FixedPoint(command.dx, command.dy).Clamp(FixedPoint.zero - LongestDirection, LongestDirection);
        if (direction.sqrMagnitude > Fixed.One)
            direction = direction.normalized;

        agent.MoveAlong(direction * (speed / TimeExtensions.TicksPerSecond), _space.grid);
    }

    /// <summary>
    /// Returns the speed to use. Each call pushes exactly one result into the user's series, which
    /// is what makes the count of failures meaningful.
    /// </summary>
    private static Fixed ClampVelocity(IServerUser user, Fixed server, Fixed client)
    {
        // No client of ours sends a negative speed.
        if (client < Fixed.Zero)
        {
            user.moveValidationSerie.Push(false);
            return server;
        }

        if (client - server <= Tolerance)
        {
            user.moveValidationSerie.Push(true);
            return client;
        }

        // Pushed before the count is read, so the present failure is included: three failures in
        // the series still let the client's speed through, the fourth brings the server's.
        user.moveValidationSerie.Push(false);
        var tick = user.locationSpace.currentTick;
        if (client > HardLimit)
        {
            user.Log($"Speed more than hard limit {client}[{server}] at {tick}");
            return server;
        }

        var fails = user.moveValidationSerie.falseCount;
        user.Log($"Speed not match server {client}[{server}], {fails} at {tick}");
        return fails < MaxFails ? client : server;
    }
}

public sealed class PlacementHistorySystem(FieldSpace space) : AbstractFieldSystem<FieldPlacementHistoryComponent>(space)
{
    protected override EntityAction Execute(FieldEntity entity, FieldPlacementHistoryComponent history)
    {
        history.OnTick();
        return EntityAction.Keep;
    }
}

public sealed class VelocityHistorySystem(FieldSpace space) : AbstractFieldSystem<FieldVelocityHistoryComponent>(space)
{
    protected override EntityAction Execute(FieldEntity entity, FieldVelocityHistoryComponent history)
    {
        history.OnTick();
        return EntityAction.Keep;
    }
}

/// <summary>Lifts flagged entities out of obstacles, for example when a building grew over them.</summary>
public sealed class FixPlacementSystem(FieldSpace space) : AbstractFieldSystem<FieldNeedFixPlacementComponent>(space)
{
    protected override EntityAction Execute(FieldEntity entity, FieldNeedFixPlacementComponent flag)
    {
        if (entity.placementComp is { } placement)
        {
            var free = _space.grid.FindClosestUnblocked(placement.GetPosition(), NavGridLayer.Walk);
            entity.SetPlacement(free.x, free.y, placement.r);
        }

        // Reached without a placement too, so the flag doesn't linger on an entity that has
        // nowhere to be moved from.
        return EntityAction.DropComponents;
    }
}
