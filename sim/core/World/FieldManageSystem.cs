using Tarvex.Core.Systems.Field;

namespace Tarvex.Core;

/// <summary>Keeps the client's copy of the player's location: builds it when the player arrives, reconciles it while the player stays.</summary>
public sealed class FieldManageSystem(
    TarvexWorld world, SystemSpace systemSpace, ISystemContainer fieldSystemContainer, InputHistoryContainer inputHistorySystem) : IFullSystem
{
    private uint _currentLocationHash;

    // The hash keeps only part of the ids, and knows nothing of the agent.
    private (uint locId, uint agentId) _current;
    private MergeFieldSystem? _mergeSystem;

    public void Startup() => Execute();

    public void Execute()
    {
        var hash = world.myUser.GetCurrentLocationHash(world);
        if (hash == 0)
        {
            if (_currentLocationHash != 0)
                Leave();
            return;
        }

        var location = world.myUser.locationComp!;
        if (hash == _currentLocationHash && _current == (location.locId, location.agentId))
        {
            _mergeSystem?.Execute();
            return;
        }

        // All of it has to be there; else the next tick tries again.
        if (world.serverWorld.locationSpace.GetEntity(location.locId) is { fieldComp: { } field } serverLocation
            && field.space.GetEntity(location.agentId) is { } serverAgent)
            Enter(hash, serverLocation, field.space, serverAgent);
    }

    public void Cleanup() => Stop();

    public void Stop()
    {
        (_mergeSystem, _currentLocationHash, _current) = (null, 0, default);
        fieldSystemContainer.SetSystem(null);
    }

    private void Leave()
    {
        Stop();
        // The next place can have the same id, and nobody may take this one for it.
        world.locationSpace.Clear();
    }

    private void Enter(uint hash, LocationEntity serverLocation, FieldSpace serverField, FieldEntity serverAgent)
    {
        world.logger.Log($"Location changed from {_currentLocationHash} to {hash}");
        (_currentLocationHash, _current) = (hash, (serverLocation.id, serverAgent.id));
        fieldSystemContainer.SetSystem(null);

        world.locationSpace.Clear();
        var location = world.locationSpace.EnsureEntity(serverLocation.id);
        location.CopyFrom(serverLocation);
        var space = location.EnsureFieldComp().space;
        world.logger.Log($"Location created with infoid = {serverLocation.infoComp?.id}, fieldSpaceId = {space.info.id}");

        _mergeSystem = new MergeFieldSystem(systemSpace, serverField, space, serverAgent.id, inputHistorySystem);
        space.BuildNavGrid();

        var agent = space.EnsureEntity(serverAgent.id);
        agent.SetPlacementHistory();
        agent.SetActivityCounter(agent.activityComp?.counter ?? 0);
        world.myUser.LinkAgent(agent);

        var systems = new CompoundSystem();
        systems.Add(new FieldSystem(space, world, new ClientFieldContext(agent)));
        systems.Add(new MarkPredictionSystem<FieldSpace, FieldEntity>(space));
        fieldSystemContainer.SetSystem(systems);
    }
}
