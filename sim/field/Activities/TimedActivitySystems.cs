namespace Tarvex.Core.Systems.Field;

/// <summary>A mob that lost its bearings. A new enemy brings it back to its senses.</summary>
public sealed class ConfusedActivitySystem(FieldSpace space, IFieldContext ctx) : SimpleActivitySystem(space, ctx, ActivityType.Confused)
{
    protected override ActivityAction Execute(FieldEntity agent, Tick startedTick, ActivityType type) =>
        FinishIf(agent.agroComp is not null || agent.currentTick >= startedTick + type.GetDuration());
}

/// <summary>Lasts as long as whoever started it said.</summary>
public sealed class DurationActivitySystem(FieldSpace space, IFieldContext ctx, ActivityType activityType)
    : SimpleActivitySystem(space, ctx, activityType)
{
    protected override ActivityAction Execute(FieldEntity agent, Tick startedTick, ActivityType type) =>
        FinishIf(agent.activityDurationComp is not { } duration || agent.currentTick >= startedTick + duration.val);
}

public sealed class EmoteActivitySystem(FieldSpace space, IFieldContext ctx) : AbstractActivitySystem(space, ctx)
{
    protected override bool IsValid(ActivityType type) => type.IsEmote();

    protected override ActivityAction Execute(FieldEntity agent, Tick startedTick, ActivityType type) =>
        // The server takes the duration away when somebody hits the dancer. The client would predict the dance to its end.
        FinishIf(agent.currentTick > startedTick + type.GetEmoteDuration() || !_isServer && agent.activityDurationComp is null);
}

/// <summary>In matches nobody stays dead: after a while players stand at an entrance again.</summary>
public sealed class FakeDeathActivitySystem(FieldSpace space, IFieldContext ctx) : SimpleActivitySystem(space, ctx, ActivityType.FakeDeath)
{
    private const uint ImmortalTicks = 30;

    protected override ActivityAction Execute(FieldEntity agent, Tick startedTick, ActivityType type)
    {
        if (agent.currentTick < startedTick + type.GetDuration() || agent.playerComp is not null && agent.GetServerUser() is null)
            return ActivityAction.Keep;

        var health = agent.EnsureHealthComp();
        health.Set((int)health.max, health.max);
        agent.SetTimedImmortal(agent.currentTick + ImmortalTicks);
        agent.CreateEvent().SetMadeImmortal();
        if (_space.FindArrival(agent) is { } placement)
            agent.SetPlacement(placement);

        return ActivityAction.Finish;
    }
}

/// <summary>Praising one's goods in town makes them popular.</summary>
public sealed class TradePromoteActivitySystem(FieldSpace space, IFieldContext ctx) : SimpleActivitySystem(space, ctx, ActivityType.TradePromote)
{
    private const int Bonus = 10;

    protected override ActivityAction Execute(FieldEntity agent, Tick startedTick, ActivityType type)
    {
        if (agent.currentTick < startedTick + type.GetDuration())
            return ActivityAction.Keep;
        if (agent.GetServerUser() is not { } user)
            return ActivityAction.Finish;

        var popularity = user.entity.EnsureTradePopularityComp();
        var before = popularity.bonus;
        user.entity.SetTradePopularityBonus((int)before + Bonus);
        if (popularity.bonus != before)
            user.eventSpace.CreateEntity().SetPromoteFinished(popularity.bonus - before);

        user.Track(TrackGroup.Players_Trade, TrackAction.Promote,
            value: (int)(popularity.min + popularity.bonus), target: (int)(user.entity.tradeComp?.level ?? 0));
        return ActivityAction.Finish;
    }
}
