namespace Tarvex.Server;

/// <summary>Answers one kind of request that needs no field. Every check comes before the first change.</summary>
public abstract class UserOperationSystem<T, TAnswer>(ServerUser user) : IRequestSystem where T : class, IOperationComponent<TAnswer>
{
    protected readonly ServerUser _user = user;
    protected readonly ServerRealm _realm = user.realm;

    public void Execute()
    {
        if (_user.input.GetComponent<T>() is not { } command)
            return;

        var result = _user.operationResultSpace.CreateEntity().SetMeta(command.guid);
        try
        {
            command.Answer(result, Execute(command));
        }
        catch (Exception e)
        {
            // Without an answer it ends as refused.
            _user.operationResultSpace.RemoveEntity(result.id);
            _realm.logger.LogException(e, $"Error in {GetType().Name} of user {_user.id}");
        }
    }

    protected abstract TAnswer Execute(T command);
}

/// <summary>A request that is either done or refused, with nothing changed.</summary>
public abstract class UserTaskSystem<T>(ServerUser user) : UserOperationSystem<T, bool>(user) where T : class, IOperationComponent<bool>;

/// <summary>Carries out one command that has no answer.</summary>
public abstract class ServerCommandSystem<T>(ServerUser user) : IRequestSystem where T : class
{
    protected readonly ServerUser _user = user;
    protected readonly ServerRealm _realm = user.realm;

    public void Execute()
    {
        if (_user.input.GetComponent<T>() is { } command)
            Execute(command);
    }

    protected abstract void Execute(T command);
}
