/*
 * Rules of a location that run by themselves: tracing visitors, scoring in bonus zones, and
 * leaving over the edge. Leaving takes two systems that meet in the border component.
 * FieldBorderSystem sets it to the tick since when a player stands still at the edge and removes
 * it when he goes away; FieldLeaveByBorderSystem compares that tick with the pin's timeout and
 * takes the player out.
 */
namespace Tarvex.Core.Systems.Field;

public sealed class LocationTraceSystem(FieldSpace space) : IExecuteSystem
{
    public void Execute() => space.location.ActualizeTrace();
}

/// <summary>Whoever holds a zone alone scores. Two in it get nothing.</summary>
public sealed class MatchBonusZoneSystem(FieldSpace field) : IExecuteSystem
{
    private const uint Period = 10;
    private const uint Points = 5;
    private const uint BonusPoints = 10;

    /// <summary>
    /// Collected once, when the system is created; areas named later are not seen.
    /// </summary>
    private readonly FixedAreaAid[] _zones = field.namedAreas.Where(area => area.Key.StartsWith("bonus", StringComparison.Ordinal))
        .Select(area => area.Value).ToArray();
    /// <summary>
    /// Shared by all zones and emptied after each, or an agent of one zone would count in the next.
    /// Two places suffice, as Collect stops there.
    /// </summary>
    private readonly List<FieldEntity> _zoneAgents = new(2);

    public void Execute()
    {
        // Scores only at ticks divisible by 10, so being in a zone between them brings nothing.
        if ((uint)field.currentTick % Period != 0)
            return;

        foreach (var zone in _zones)
        {
            Collect(zone, field.players);
            Collect(zone, field.bots);
            if (_zoneAgents.Count == 1)
                AddZonePoints(_zoneAgents[0]);
            _zoneAgents.Clear();
        }
    }

    private static void AddZonePoints(FieldEntity agent) =>
        agent.AddMatchPoints(agent.equipmentComp?.HasEffect(ItemEffectKind.MatchZoneBonus) == true ? BonusPoints : Points);

    private void Collect(in FixedAreaAid zone, FieldSpace.Group agents)
    {
        foreach (var agent in agents)
        {
            // Two already mean that nobody scores, so further agents cannot change the outcome.
            if (_zoneAgents.Count == 2)
                return;
            // Who feigns death neither scores nor spoils the zone for another.
            if (agent.GetActivity() != ActivityType.FakeDeath && zone.Contains(agent.GetPosition()))
                _zoneAgents.Add(agent);
        }
    }
}

/// <summary>Marks since when a player stands still at the edge of the location.</summary>
public sealed class FieldBorderSystem(FieldSpace space) : AbstractFieldSystem<FieldPlayerComponent, FieldPlacementComponent>(space)
{
    protected override EntityAction Execute(FieldPlayerComponent player, FieldPlacementComponent placement)
    {
        var agent = player.entity!;
        // An activity that cannot be left counts like stepping away: the waiting starts anew
        // afterwards.
        if (!agent.IsOnBorders() || !agent.GetActivity().IsLeavable())
        {
            agent.RemoveBorderComp();
            return EntityAction.Keep;
        }

        // Must come before SetBorder: the missing component marks the first tick at the edge, so a
        // blocked exit is tracked once for each stay and not in every tick.
        if (agent.borderComp is null && agent.GetServerUser() is { entity.leaveBlockComp: not null } user)
            user.TrackIn(_space, TrackGroup.Location, TrackAction.Exit_Fail);
        // Each move restarts the wait, even one along the edge.
        if (agent.borderComp is null || agent.IsPositionChanged())
            agent.SetBorder(agent.currentTick);
        return EntityAction.Keep;
    }
}

/// <summary>Players who have stood at the edge for long enough leave the location.</summary>
public sealed class FieldLeaveByBorderSystem(FieldSpace space, IServerRealm realm)
    : AbstractFieldSystem<FieldPlayerComponent, FieldBorderComponent>(space)
{
    protected override EntityAction Execute(FieldPlayerComponent player, FieldBorderComponent border)
    {
        var agent = player.entity!;
        // Without pin data there is no timeout to go by, and nobody leaves this way.
        if (_space.location.GetPinInfo() is not { } pin)
            return EntityAction.Keep;
        if (realm.GetUser(player.user) is not { } user)
        {
            realm.LogError("User not found");
            return EntityAction.Keep;
        }

        // The wait must be longer than the timeout: with 30 ticks and a start at 100, the player
        // leaves at 131. Without a timeout one tick is enough.
        if (user.entity.leaveBlockComp is not null || agent.playerCorpseComp is not null
            || agent.currentTick - border.tsEnter <= (pin.leaveTimeout?.ticks ?? 0))
            return EntityAction.Keep;

        user.TrackIn(_space, TrackGroup.Location, TrackAction.Exit);
        user.TrackEconomy(TrackAction.Map);
        user.TrackHome();
        agent.LeaveStealth(OpenBoxReason.Auto, 0);
        // As long as a user has a location, CanEnter refuses every visible pin with
        // UserIsElsewhere.
        user.entity.RemoveLocationComp();
        user.Log($"leave location {_space.location.guidComp?.val}");
        user.signalSpace.CreateEntity().SetSpecialBankSpotReached();
        // Takes the agent out of the field; the user's own entity stays.
        return EntityAction.DropEntity;
    }
}
