namespace Tarvex.Server;

/// <summary>When the next match of each arena starts.</summary>
public sealed class GetMatchesSystem(ServerUser user, MatchKeeper matches) : UserOperationSystem<InputGetMatchesComponent, IEnumerable<MatchInfo>>(user)
{
    protected override IEnumerable<MatchInfo> Execute(InputGetMatchesComponent command) => matches.GetNext();
}

public sealed class MatchRegisterSystem(ServerUser user, MatchKeeper matches) : UserTaskSystem<InputMatchRegisterComponent>(user)
{
    protected override bool Execute(InputMatchRegisterComponent command)
    {
        if (_realm.refs.matchInfoSpace.GetEntity(command.id) is not { } match
            || _user.entity.CanMatchRegister(match) != UserExtensions.CanMatchRegisterResult.Ok)
            return false;

        _user.entity.SetMatch(match.id, matches.GetNextStart(match));
        return true;
    }
}

public sealed class MatchUnregisterSystem(ServerUser user) : UserTaskSystem<InputMatchUnregisterComponent>(user)
{
    protected override bool Execute(InputMatchUnregisterComponent command)
    {
        // Whoever is in the match already stays.
        if (_user.entity.matchComp is not { } match || match.startTick <= match.currentTick)
            return false;

        _user.entity.RemoveMatchComp();
        return true;
    }
}

/// <summary>Players leave matches in many ways: by the edge, a lost connection, a restart. All lead to the lobby.</summary>
public sealed class MatchLeaveSystem(ServerUser user) : IExecuteSystem
{
    public void Execute()
    {
        if (user.entity is { locationComp: null, pinComp: { } pin } && user.realm.refs.pinInfoSpace.GetEntity(pin.id)?.kindComp?.val.IsMatch() == true)
            user.ReturnFromMatch();
    }
}
