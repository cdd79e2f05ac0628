/*
 * Registers a player for a match, brings its start forward, and ends or prolongs the one being
 * played. The first two work on the player's own matchComp, which holds the start tick. The other
 * two go through LeaveToMatch, which rewrites the matchComp of the location the player is in, so
 * everyone there shares the new end.
 */
namespace Tarvex.Server;

/// <summary>Registers the player for the match, from anywhere.</summary>
public sealed class AdminMatchRegisterSystem(ServerUser user) : ServerCommandSystem<InputAdminMatchRegisterComponent>(user)
{
    protected override void Execute(InputAdminMatchRegisterComponent command)
    {
        // A player who already has a match keeps it. Otherwise the start lies the schedule's
        // waiting time after the current tick.
        if (_user.entity.matchComp is null && _realm.refs.matchInfoSpace.GetEntity(command.matchId) is { scheduleComp: { } schedule } match)
            _user.entity.SetMatch(match.id, _user.entity.currentTick + schedule.waiting);
    }
}

/// <summary>Lets the match that the player waits for start sooner.</summary>
public sealed class AdminMatchStartSystem(ServerUser user) : ServerCommandSystem<InputAdminMatchStartComponent>(user)
{
    protected override void Execute(InputAdminMatchStartComponent command)
    {
        // The start only ever moves closer: with 500 ticks to go, a delay of 100 leaves 100, but
        // with 50 to go nothing changes.
        if (_user.entity.matchComp is { } match && match.startTick - _user.entity.currentTick > command.delay)
            match.Set(match.infoId, _user.entity.currentTick + command.delay);
    }
}

/// <summary>Ends the match in which the player is.</summary>
public sealed class AdminMatchFinishSystem(ServerUser user) : ServerCommandSystem<InputAdminMatchFinishComponent>(user)
{
    protected override void Execute(InputAdminMatchFinishComponent command) => _user.LeaveToMatch(ticks: 0);
}

/// <summary>Gives the match in which the player is its whole time again.</summary>
public sealed class AdminMatchProlongSystem(ServerUser user) : ServerCommandSystem<InputAdminMatchProlongComponent>(user)
{
    protected override void Execute(InputAdminMatchProlongComponent command)
    {
        var match = _realm.GetCurrentFieldSpace(_user.entity).space?.location.matchComp;
        // Outside a match the lookup falls back to id 0, and LeaveToMatch checks for the match
        // once more before it writes.
        if (_realm.refs.matchInfoSpace.GetEntity(match?.infoId ?? 0)?.scheduleComp is { } schedule)
            _user.LeaveToMatch(schedule.duration);
    }
}

internal static class MatchAdminExtensions
{
    public static void LeaveToMatch(this ServerUser user, uint ticks)
    {
        // Only the end tick is new, counted from the match's own current tick; the info id and the
        // nicks are passed on unchanged.
        if (user.realm.GetCurrentFieldSpace(user.entity).space?.location.matchComp is { } match)
            match.Fill(match.infoId, match.currentTick + ticks, match.nicks.ToList());
    }
}
