/*
 * Moves a player into or out of a place through the LocationKeeper, which does the actual work.
 * The systems here only decide whether the move may happen, and a dead player is not moved.
 */
namespace Tarvex.Server;

/// <summary>Takes the player to any place, whatever the map says.</summary>
public sealed class AdminEnterSystem(ServerUser user, LocationKeeper locations) : ServerCommandSystem<InputAdminEnterComponent>(user)
{
    protected override void Execute(InputAdminEnterComponent command)
    {
        // The player must have been created and be alive, and the pin must exist and have a kind;
        // otherwise the command is dropped silently.
        if (_user.entity is { createdComp: not null, deadComp: null }
            && _realm.refs.pinInfoSpace.GetEntity(command.pinId) is { kindComp: not null } pin)
            locations.Enter(_user, pin);
    }
}

public sealed class AdminLeaveSystem(ServerUser user, LocationKeeper locations) : ServerCommandSystem<InputAdminLeaveComponent>(user)
{
    protected override void Execute(InputAdminLeaveComponent command)
    {
        if (_user.entity.deadComp is null)
            locations.Leave(_user);
    }
}
