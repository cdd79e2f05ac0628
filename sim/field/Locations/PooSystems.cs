/*
 * Lets a player leave a poo on the field, which the next other player to come close steps into. A
 * command that passes CanPoo starts the activity; ten ticks in, the server creates the entity with
 * its maker's id and nick. The third system watches the players around that entity, marks whoever
 * steps in it and removes it, and the last one clears that mark after its time.
 */
using static Tarvex.Core.AgentExtensions;

namespace Tarvex.Core.Systems.Field;

public sealed class PooCommandSystem(FieldSpace space, IRealm realm) : FieldCommandSystem<InputPooComponent>(space, realm)
{
    protected override void Execute(FieldEntity agent, InputPooComponent command, Tick issuedTick)
    {
        var result = agent.CanPoo(agent.GetUser()!.entity);
        if (result == CanPooResult.Ok)
            agent.TryStartActivity(ActivityType.Poo);
        else
            _realm.LogError($"user {agent.playerComp!.user} cannot poo because {result}");
    }
}

public sealed class PooActivitySystem(FieldSpace space, IFieldContext ctx) : SimpleActivitySystem(space, ctx, ActivityType.Poo)
{
    private const uint PooTick = 10;

    protected override ActivityAction Execute(FieldEntity agent, Tick startedTick, ActivityType type)
    {
        if (agent.currentTick >= startedTick + type.GetDuration())
            return ActivityAction.Finish;
        // Equality makes this happen once per activity: started at tick 100, it is tick 110. The
        // finish test above comes first, so a duration of 10 or less would leave nothing behind.
        if (!_isServer || agent.currentTick != startedTick + PooTick)
            return ActivityAction.Keep;
        if (agent.GetServerUser() is not { } user)
            return ActivityAction.Finish;

        _space.CreateEntity().SetPlacement(agent.placementComp!.GetPlacement()).SetPoo(agent.playerComp!.user, user.entity.nameComp?.nick ?? "");
        user.entity.RemoveFoodConsumedComp();
        user.TrackIn(_space, TrackGroup.Poopmine, TrackAction.Done);
        return ActivityAction.Keep;
    }
}

/// <summary>Waits until another player steps into it.</summary>
public sealed class PooSystem(FieldSpace space) : AbstractFieldSystem<FieldPooComponent>(space)
{
    private static readonly Fixed Reach = Fixed.FromRaw(30);

    protected override EntityAction Execute(FieldEntity entity, FieldPooComponent poo)
    {
        foreach (var player in _space.players)
        {
            if (player.playerComp!.user == poo.userId || entity.DistanceTo(player, FieldExtensions.GetDistanceContext.Default) > Reach)
                continue;

            player.SetSteppedInPoo(player.currentTick);
            _space.location.chatComp?.buffer.Next().SetSteppedInPooMessage(player.nameComp?.nick ?? "", poo.userName);
            player.GetServerUser()?.TrackIn(_space, TrackGroup.Poopmine, TrackAction.Stepped);
            // Leaving at the first match means one poo catches one player, even if several stand
            // in it.
            return EntityAction.DropEntity;
        }

        return EntityAction.Keep;
    }
}

public sealed class RemoveSteppedInPooSystem(FieldSpace space) : AbstractFieldSystem<FieldSteppedInPooComponent>(space)
{
    private const uint Duration = 50;

    /// <summary>
    /// Strictly less: a mark set at tick 100 stays through tick 150 and goes at 151.
    /// </summary>
    protected override EntityAction Execute(FieldEntity agent, FieldSteppedInPooComponent stepped) =>
        stepped.start + Duration < agent.currentTick ? EntityAction.DropComponents : EntityAction.Keep;
}
