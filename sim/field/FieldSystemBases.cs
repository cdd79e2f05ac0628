namespace Tarvex.Core.Systems.Field;

/// <summary>Visits every entity of the field that has the component.</summary>
public abstract class AbstractFieldSystem<T>(FieldSpace space) : ComponentSystem<FieldSpace, FieldEntity, T>(space) where T : class;

public abstract class AbstractFieldSystem<T1, T2>(FieldSpace space) : ComponentSystem<FieldSpace, FieldEntity, T1, T2>(space)
    where T1 : class, IComponent<FieldEntity>
    where T2 : class;

/// <summary>Applies one kind of player command to the agents of those who gave it in this tick.</summary>
public abstract class FieldCommandSystem<T>(FieldSpace space, IRealm realm) : IRequestSystem where T : class
{
    protected readonly FieldSpace _space = space;
    protected readonly IRealm _realm = realm;

    public void Execute()
    {
        foreach (var agent in _space.players)
        {
            if (agent.deadComp is not null || agent.playerComp is not { } player || _realm.GetUser(player.user) is not { } user
                || user.input.GetComponent<T>() is not { } command)
                continue;

            var issuedTick = user.input.metaComp?.serverTick ?? agent.currentTick;
            try
            {
                Execute(agent, command, issuedTick);
            }
            catch (Exception e)
            {
                _realm.LogError($"Error on location {_space.location.id} with user {player.user} ({e})");
            }
        }
    }

    /// <param name="issuedTick">The server tick that the player saw when giving the command.</param>
    protected abstract void Execute(FieldEntity agent, T command, Tick issuedTick);
}

/// <summary>Answers one kind of request of players who stand in the field. Every check comes before the first change.</summary>
public abstract class FieldOperationSystem<T>(FieldSpace space, IServerRealm realm) : IRequestSystem where T : class, IOperationComponent<bool>
{
    protected readonly FieldSpace _space = space;
    protected readonly IServerRealm _realm = realm;

    public void Execute()
    {
        foreach (var agent in _space.players)
        {
            if (agent.deadComp is not null || agent.playerComp is not { } player || _realm.GetUser(player.user) is not { } user
                || user.input.GetComponent<T>() is not { } command)
                continue;

            var isDone = false;
            try
            {
                isDone = Execute(user, agent, command);
            }
            catch (Exception e)
            {
                _realm.LogError($"Error on location {_space.location.id} with user {player.user} ({e})");
            }

            command.Answer(user.operationResultSpace.CreateEntity().SetMeta(command.guid), isDone);
        }
    }

    /// <summary>False means refused, with nothing changed.</summary>
    protected abstract bool Execute(IServerUser user, FieldEntity agent, T command);
}
