namespace Tarvex.Server;

/// <summary>Starts matches when their time comes, with those who have registered and bots for the rest, and ends them with rewards.</summary>
public sealed class MatchKeeper(ServerRealm realm, LocationKeeper locations, Leaderboards leaderboards)
{
    /// <summary>How many take part in one match. Its location has an entrance for each.</summary>
    public const int Size = 8;

    // Developers can bring a start forward, and a tick can be left out. Players who are free only after this delay have missed it.
    private const long MostDelay = 10;

    private static readonly long WarningTicks = TimeExtensions.InTicks(minutes: 1);

    private readonly List<Match> _matches = [];

    public IEnumerable<MatchInfo> GetNext() => realm.refs.matchInfoSpace.entities.Select(info =>
    {
        var start = GetNextStart(info);
        return new MatchInfo { id = info.id, startTick = start, players = (uint)realm.users.Count(user => IsRegistered(user, info.id, start)) };
    });

    /// <summary>All clocks agree on it, so a restart of the server changes nothing.</summary>
    public Tick GetNextStart(MatchInfoEntity info) =>
        realm.ticker.currentTick.GetNextRollTick((info.scheduleComp?.rollPeriod ?? 0) * (uint)TimeExtensions.MsPerTick);

    public bool IsInMatch(ServerUser user) => realm.GetCurrentFieldSpace(user.entity).space?.location.matchComp is not null;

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

        var due = new List<ServerUser>();
        foreach (var user in realm.users)
        {
            if (user.entity.matchComp is not { } match || IsInMatch(user))
                continue;

            if (match.startTick > now)
                WarnInDanger(user, match, now);
            else if (now - match.startTick <= MostDelay && IsFree(user))
                due.Add(user);
            else if (user.isListening)
                Miss(user, match.infoId);
        }

        foreach (var players in due.GroupBy(user => user.entity.matchComp!.infoId))
        {
            foreach (var group in Split(players, user => user.entity.growthComp?.level ?? 1))
                Start(players.Key, group);
        }
    }

    /// <summary>As few matches as hold them all, with about as many players in each. Players of similar level come together.</summary>
    public static IEnumerable<T[]> Split<T>(IEnumerable<T> players, Func<T, uint> getLevel)
    {
        T[] sorted = [.. players.OrderBy(getLevel)];
        var count = (sorted.Length + Size - 1) / Size;
        return Enumerable.Range(0, count).Select(match => sorted[(match * sorted.Length / count)..((match + 1) * sorted.Length / count)]);
    }

    private static bool IsRegistered(ServerUser user, uint infoId, Tick start) =>
        user.entity.matchComp is { } match && match.infoId == infoId && match.startTick == start;

    /// <summary>
    /// A match is no way out of a fight elsewhere. Players who have just lost the connection are taken along, and can still be back in time.
    /// </summary>
    private bool IsFree(ServerUser user) =>
        user.entity.deadComp is null
        && (realm.GetCurrentFieldSpace(user.entity).space is not { } field || field.location.GetPinInfo()?.peace is not null);

    private void WarnInDanger(ServerUser user, UserMatchComponent match, Tick now)
    {
        if (match.startTick - now > WarningTicks || user.warnedMatchTick == match.startTick || !user.isListening || IsFree(user))
            return;

        user.warnedMatchTick = match.startTick;
        user.eventSpace.CreateEntity().SetMatchAtRisk(match.infoId, missed: false);
    }

    private static void Miss(ServerUser user, uint infoId)
    {
        user.entity.RemoveMatchComp();
        user.eventSpace.CreateEntity().SetMatchAtRisk(infoId, missed: true);
    }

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
