namespace Tarvex.Server;

/// <summary>Leads the player from the map into a place.</summary>
public sealed class EnterSystem(ServerUser user, LocationKeeper locations) : UserOperationSystem<InputEnterComponent, EnterResult>(user)
{
    protected override EnterResult Execute(InputEnterComponent command)
    {
        if (_user.entity.deadComp is not null || _user.entity.createdComp is null
            || _user.entity.CanEnter(_user.pinSpace.GetEntity(command.pinId)) != PinExtenions.CanEnterResult.Ok
            || _realm.refs.pinInfoSpace.GetEntity(command.pinId) is not { } pin)
            return EnterResult.NotOk;

        LocationEntity? chosen = null;
        if (command.location != Guid.Empty)
        {
            chosen = locations.Find(pin, command.stage, _user).FirstOrDefault(it => it.guidComp?.val == command.location);
            if (chosen is null || (locations.FindRoom(_user, pin, command.stage) ?? chosen) != chosen)
                return EnterResult.LocationIsUnavailable;
            if (locations.IsFull(chosen, _user))
                return EnterResult.LocationIsOvercrowded;
        }

        return locations.Enter(_user, pin, command.stage, chosen) ? EnterResult.Ok : EnterResult.NotOk;
    }
}

/// <summary>
/// The player's screen shows the place now: from here on others may attack. Players who walk or act have seen it, and must not stay out of reach by
/// not saying so.
/// </summary>
public sealed class JoinSystem(ServerUser user) : IExecuteSystem
{
    public void Execute()
    {
        if (user.realm.GetCurrentFieldSpace(user.entity).agent is { presenceComp.status: PlayerStatus.Joining } agent
            && (user.input.GetComponent<InputJoinComponent>() is not null || user.input.moveComp is { } move && move.vel != Fixed.Zero
                || agent.GetActivity() is not (ActivityType.Move or ActivityType.Wait)))
            agent.SetPresence(PlayerStatus.Active);
    }
}

/// <summary>Carries a dead player home, alive again.</summary>
public sealed class RebornSystem(ServerUser user, LocationKeeper locations) : ServerCommandSystem<InputRebornComponent>(user)
{
    protected override void Execute(InputRebornComponent command)
    {
        if (_user.entity.deadComp is null)
            return;

        _user.entity.RemoveDeadComp().RemoveDeathLostItemsComp();
        var max = _user.GetMaxHealth();
        _user.entity.SetHealth((int)max, max);
        locations.Leave(_user);
        if (_realm.refs.pinInfoSpace.GetEntity(UserExtensions.HomePinId) is { } home)
            locations.Enter(_user, home);
    }
}

/// <summary>Lists the running places of a pin, so that the player can choose one.</summary>
public sealed class GetLocationsSystem(ServerUser user, LocationKeeper locations)
    : UserOperationSystem<InputGetLocationsComponent, IEnumerable<LocationInfo>>(user)
{
    protected override IEnumerable<LocationInfo> Execute(InputGetLocationsComponent command)
    {
        var found = _realm.refs.pinInfoSpace.GetEntity(command.pinId) is { } pin ? locations.Find(pin, command.stage, _user) : [];
        return found.Select(Describe);
    }

    private LocationInfo Describe(LocationEntity location)
    {
        var end = location.matchComp?.expireTick ?? location.holdComp?.tick ?? location.currentTick;
        var info = new LocationInfo { guid = location.guidComp!.val, expireTick = end };
        if (location.GetKind().IsFarmCoop())
            info.clanMembers.AddRange(location.GetMates(_user.clan));
        return info;
    }
}

/// <summary>
/// Makes a dead player forget their agent once its body, or the whole place, is gone. Ids are used again, so the player would take whatever gets that
/// id next for their own agent, even another player.
/// </summary>
public sealed class LostAgentSystem(ServerUser user) : IExecuteSystem
{
    public void Execute()
    {
        if (user.entity.locationComp is not { } location)
            return;

        var (field, agent) = user.realm.GetCurrentFieldSpace(user.entity);
        if (field is null)
            user.entity.RemoveLocationComp();
        else if (agent is null && location.agentId != 0)
            user.entity.SetLocation(location.locId, 0);
    }
}
