namespace Tarvex.Core;

/// <summary>
/// Brings the client's copy and the server's mirror together: what was predicted stays until the server has worked in the input of that
/// tick, everything else is copied.
/// </summary>
public sealed class PredictionHelpers<TSpace, TEntity>
    where TSpace : TickingSpace<TSpace, TEntity>
    where TEntity : TickingSpace<TSpace, TEntity>.Entity
{
    private readonly List<TEntity> _entitiesCache = [];
    private readonly Func<ITickSyncable, ITickSyncable, bool> _validate = Validate;

    /// <summary>The player's own agent: the stored moves are its moves, nobody else's.</summary>
    public uint myAgentId { get; init; }

    /// <summary>Whether the client's value stays.</summary>
    public static bool Validate(ITickSyncable client, ITickSyncable server)
    {
        if (client.Validate(server))
            return true;

        // An activity that the client has begun since is news to the server, not a mistake.
        return client is FieldActivityComponent activity && server is FieldActivityComponent serverActivity
            && activity.entity?.activityCounterComp?.val > serverActivity.counter;
    }

    public void ActualizePrediction(Space<TSpace, TEntity>.Group group, TSpace server, SystemSpace systemSpace, InputHistoryContainer inputHistory)
    {
        var session = systemSpace.session;
        var accepted = session.lastAcceptedInputTick;
        if (accepted == session.lastIssuedInputTick)
            accepted = Tick.Max(accepted, systemSpace.ticker.serverTick);

        foreach (var client in group)
        {
            if (server.GetEntity(client.id) is not { } serverEntity || client.GetPredictionComp() is not { } prediction)
                continue;

            ActualizePrediction(client, serverEntity, prediction, accepted, session.lastIssuedInputTick, inputHistory);
            if (prediction.IsEmpty())
                _entitiesCache.Add(client);
        }

        foreach (var entity in _entitiesCache)
            entity.RemovePredictionComp();
        _entitiesCache.Clear();
    }

    public void ActualizePrediction(
        TEntity client, TEntity server, IPrediction prediction, Tick acceptedTick, Tick lastIssuedInputTick, InputHistoryContainer inputHistory)
    {
        for (uint compId = 0; compId < prediction.comps.Length; compId++)
        {
            var predictedTick = prediction.comps[compId];
            if (predictedTick == Tick.Zero)
                continue;

            if (predictedTick <= acceptedTick)
            {
                // Slots take over the server's stamp with their values: unmarked, no screen would hear that it showed a mistake.
                client.CopyComponentFrom(server, compId, markChanged: true, _validate);
                prediction.comps[compId] = Tick.Zero;
                continue;
            }

            switch (server.GetComponent(compId))
            {
                case FieldActivityComponent activity when activity.type.IsMispredicted():
                    client.CopyComponentFrom(server, compId, markChanged: false);
                    prediction.comps[compId] = Tick.Zero;
                    break;
                case FieldDamageComponent when client.id == myAgentId:
                    // The client has only predicted that the hits of an earlier tick are over.
                    client.CopyComponentFrom(server, compId, markChanged: true);
                    prediction.comps[compId] = Tick.Zero;
                    break;
                case FieldPlacementComponent placement:
                    ActualizePlacementPrediction(client, placement, acceptedTick, lastIssuedInputTick, inputHistory);
                    break;
            }
        }
    }

    /// <summary>Puts the agent where the server has it, and makes the moves again that the server does not know yet.</summary>
    public void ActualizePlacementPrediction(
        TEntity client, FieldPlacementComponent server, Tick acceptedTick, Tick lastIssuedInputTick, InputHistoryContainer inputHistory)
    {
        if (client is not FieldEntity { placementComp: { } placement } agent)
            return;

        var position = new FixedPoint(server.x, server.y);
        if (agent.placementHistoryComp is { } history && history.TryGet(acceptedTick, out var known) && known == position)
            return;

        if (client.id != myAgentId)
        {
            placement.Set(server.x, server.y, server.r);
            return;
        }

        var angle = server.r;
        for (var tick = acceptedTick + 1; tick <= lastIssuedInputTick; tick += 1)
        {
            if (!inputHistory.TryGetInputMove(tick, out var move))
                continue;

            var direction = new FixedPoint(move.x, move.y);
            if (direction.sqrMagnitude > Fixed.One)
                direction = direction.normalized;
            direction *= move.velocity / TimeExtensions.TicksPerSecond;
            position = agent.space.grid.MoveAlong(position, direction);
            angle = direction.forwardAngle;
        }

        placement.Set(position.x, position.y, angle);
    }

    public void ApplyChanges(TSpace client, TSpace server)
    {
        foreach (var id in server.changedEntityIds)
        {
            if (server.GetEntity(id) is { } serverEntity)
                ApplyChanges(client.EnsureEntity(id), serverEntity);
            else
                client.RemoveEntity(id);
        }
    }

    public void ApplyChanges(TEntity clientEntity, TEntity serverEntity)
    {
        foreach (var compId in serverEntity.changedComponentIds)
        {
            if (!clientEntity.IsCompPredicted(compId))
                clientEntity.CopyComponentFrom(serverEntity, compId, markChanged: true);
        }
    }
}
