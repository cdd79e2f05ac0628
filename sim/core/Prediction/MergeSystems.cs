namespace Tarvex.Core;

/// <summary>Reconciles the player's user with the server's.</summary>
public sealed class MergeUserSystem(SystemSpace systemSpace, UserEntity meServer, UserEntity meClient, InputHistoryContainer input)
    : IStartupSystem, IExecuteSystem
{
    private readonly PredictionHelpers<UserSpace, UserEntity> _helpers = new();
    private readonly SessionComponent _session = systemSpace.session;

    public void Startup() => meClient.CopyFrom(meServer);

    public void Execute()
    {
        if (meClient.predictionComp is { } prediction)
            _helpers.ActualizePrediction(meClient, meServer, prediction, _session.lastAcceptedInputTick, _session.lastIssuedInputTick, input);
        _helpers.ApplyChanges(meClient, meServer);
    }
}

/// <summary>Reconciles the states of the random generators, so that both sides draw the same numbers.</summary>
public sealed class MergeRandomSystem(SystemSpace systemSpace, RandomSpace rndServer, RandomSpace rndClient, InputHistoryContainer input)
    : IStartupSystem, IExecuteSystem
{
    private readonly PredictionHelpers<RandomSpace, RandomEntity> _helpers = new();
    private readonly RandomSpace.Group _group = rndClient.GetGroup<RandomPredictionComponent>();

    public void Startup() => rndClient.CopyFrom(rndServer);

    public void Execute()
    {
        _helpers.ActualizePrediction(_group, rndServer, systemSpace, input);
        _helpers.ApplyChanges(rndClient, rndServer);
    }
}

/// <summary>Reconciles the current location's field.</summary>
public sealed class MergeFieldSystem(SystemSpace systemSpace, FieldSpace serverSpace, FieldSpace clientSpace, uint myAgentId, InputHistoryContainer input)
    : IExecuteSystem
{
    private readonly PredictionHelpers<FieldSpace, FieldEntity> _helpers = new() { myAgentId = myAgentId };
    private readonly FieldSpace.Group _group = clientSpace.GetGroup<FieldPredictionComponent>();

    public void Execute()
    {
        _helpers.ActualizePrediction(_group, serverSpace, systemSpace, input);
        _helpers.ApplyChanges(clientSpace, serverSpace);
        clientSpace.location.EnsureEventBusComp().space.CopyFrom(serverSpace.location.EnsureEventBusComp().space);

        // The next move is measured from where the agent is now. Measured from a mistaken place, the correction would go out as a move.
        clientSpace.GetEntity(myAgentId)?.placementHistoryComp?.OnTick();
    }
}
