namespace Tarvex.Server;

/// <summary>Starts matches when their time comes, with those who have registered and bots for the rest, and ends them with rewards.</summary>
public sealed class MatchKeeper(ServerRealm realm, LocationKeeper locations, Leaderboards leaderboards)
{
    /// <summary>Who takes part in one match. Its location has an entrance for each.</summary>
    public const int Size = 8;

    // Developers can bring a start forward, and a tick can be left out. Whoever comes later than that has missed it.
    private const long MostDelay = 10;

    private readonly List<Match> _matches = [];

    public IEnumerable<MatchInfo> GetNext() => realm.refs.matchInfoSpace.entities.Select(info =>
    {
        var start = GetNextStart(info);
        return new MatchInfo { id = info.id, startTick = start, players = (uint)realm.users.Count(user => IsRegistered(user, info.id, start)) };
    });

    /// <summary>All clocks agree on it, so a restart of the server changes nothing.</summary>
    public Tick GetNextStart(MatchInfoEntity info) =>
        realm.ticker.currentTick.GetNextRollTick((info.scheduleComp?.rollPeriod ?? 0) * (uint)TimeExtensions.MsPerTick);

    public void Execute()
    {
        var now = realm.ticker.currentTick;
        for (var i = _matches.Count - 1; i >= 0; i--)
        {
            if (_matches[i].Execute())
                continue;

            _matches[i].Finish(locations, leaderboards);
            _matches.RemoveAt(i);
        }

        // Matches begin on the full second.
        if ((uint)now % TimeExtensions.TicksPerSecond != 0)
            return;

        var due = realm.users.Where(user => user.entity.matchComp?.startTick <= now && !IsInMatch(user)).ToList();
        foreach (var user in due.Where(user => !CanCome(user, now)))
            user.entity.RemoveMatchComp();
        foreach (var players in due.Where(user => user.entity.matchComp is not null).GroupBy(user => user.entity.matchComp!.infoId))
        {
            foreach (var group in players.Chunk(Size))
                Start(players.Key, group);
        }
    }

    private static bool IsRegistered(ServerUser user, uint infoId, Tick start) =>
        user.entity.matchComp is { } match && match.infoId == infoId && match.startTick == start;

    private bool IsInMatch(ServerUser user) => realm.GetCurrentFieldSpace(user.entity).space?.location.matchComp is not null;

    /// <summary>A match is no way out of a fight elsewhere.</summary>
    private bool CanCome(ServerUser user, Tick now) =>
        now - user.entity.matchComp!.startTick <= MostDelay && user.lastSeenTick is null && user.entity.deadComp is null
        && (realm.GetCurrentFieldSpace(user.entity).space is not { } field || field.location.GetPinInfo()?.peace is not null);

    private void Start(uint infoId, ServerUser[] players)
    {
        if (realm.refs.matchInfoSpace.GetEntity(infoId) is { } info
            && realm.refs.pinInfoSpace.GetEntity(info.pinComp?.val ?? 0) is { } pin && locations.Start(pin, players[0]) is { } location)
        {
            _matches.Add(new Match(realm, info, location, locations, pin, players));
            return;
        }

        foreach (var user in players)
            user.entity.RemoveMatchComp();
    }
}
