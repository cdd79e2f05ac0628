namespace Tarvex.Server;

/// <summary>One match, from the moment in which its players arrive.</summary>
public sealed class Match
{
    /// <summary>Added to the name of the bots' script if it is the first match of all its players.</summary>
    private const string EasyBots = "_tutor";

    private readonly ServerRealm _realm;
    private readonly MatchInfoEntity _info;
    private readonly LocationEntity _location;
    private readonly List<MatchBot> _bots = [];

    public Match(
        ServerRealm realm, MatchInfoEntity info, LocationEntity location, LocationKeeper locations, PinInfoEntity pin, IReadOnlyList<ServerUser> players)
    {
        (_realm, _info, _location) = (realm, info, location);
        var schedule = info.scheduleComp!;
        var fight = realm.ticker.currentTick + schedule.waiting;
        var botNames = MatchBot.PickNames(MatchKeeper.Size - players.Count, players.Select(GetNick));
        string[] nicks = [.. players.Select(GetNick), .. botNames];
        location.EnsureMatchComp().Fill(info.id, fight + schedule.duration, nicks);
        location.EnsureMatchPointsComp().val.AddRange(new uint[nicks.Length]);
        var stats = location.EnsureMatchStatsComp();
        foreach (var counts in (ReadOnlySpan<List<uint>>)[stats.playerKillCounts, stats.mobKillCounts, stats.deathCounts])
            counts.AddRange(new uint[nicks.Length]);

        foreach (var user in players)
        {
            user.Refresh();
            locations.Enter(user, pin, chosen: location);
            LetWait(realm.GetCurrentFieldSpace(user.entity).agent!);
            user.TrackEconomy(TrackAction.Arena_Start);
            user.eventSpace.CreateEntity().SetMatchStarted(info.id);
        }

        var botScript = info.botComp?.script ?? "";
        if (players.All(user => user.entity.matchNotPlayedComp is not null) && realm.refs.scriptRegistry.Contains(botScript + EasyBots))
            botScript += EasyBots;
        foreach (var nick in botNames)
        {
            if (MatchBot.Create(field, realm, botScript, nick) is not { } bot)
                continue;

            LetWait(bot.agent);
            _bots.Add(bot);
        }

        // Keeps the location until the match is ended, also when all have left. If the machine has slept, that comes long after its time.
        location.SetHold(Tick.MaxValue);

        void LetWait(FieldEntity agent)
        {
            agent.UncheckedStartActivity(ActivityType.Wait);
            agent.SetActivityDuration(schedule.waiting).SetTimedImmortal(fight);
        }
    }

    private FieldSpace field => _location.EnsureFieldComp().space;

    /// <summary>False when the time is over.</summary>
    public bool Execute()
    {
        if (_realm.ticker.currentTick >= _location.matchComp!.expireTick)
            return false;

        foreach (var bot in _bots)
            bot.Execute();
        return true;
    }

    /// <summary>Rewards everybody who is still there, and brings them back to the lobby.</summary>
    public void Finish(LocationKeeper locations, Leaderboards leaderboards)
    {
        var points = _location.matchPointsComp!.val;

        // As the board of the match shows them: players with equal points are in the order of the names.
        var ranking = Enumerable.Range(0, points.Count).OrderByDescending(index => points[index]).ToList();
        foreach (var agent in field.players.ToList())
        {
            if (agent.GetServerUser() is not ServerUser user)
                continue;

            try
            {
                if (agent.GetMatchIndex() is >= 0 and var index)
                    Reward(user, index, (uint)ranking.IndexOf(index) + 1, leaderboards);
                user.TrackEconomy(TrackAction.Arena_Finish);
                user.entity.RemoveMatchNotPlayedComp();
            }
            finally
            {
                // After an error, the player must not be paid again in each tick: the next tick goes on with the others.
                locations.Leave(user);
            }

            if (user.ReturnFromMatch() is { } lobby)
                locations.Enter(user, lobby);
        }

        _location.RemoveHoldComp();
    }

    private static string GetNick(ServerUser user) => user.entity.nameComp?.nick ?? "";

    private void Reward(ServerUser user, int index, uint place, Leaderboards leaderboards)
    {
        var (points, stats) = (_location.matchPointsComp!.val[index], _location.matchStatsComp!);
        var inbox = new List<uint>();
        var gain = points + (points > 0 ? _realm.refs.globalEntity.constantsComp!.GetMatchWinnerPoints(place) : 0);
        if (_info.FindReward(place, points) is { } script)
        {
            var things = new StackPool(isStackable: true);
            _realm.script.Invoke(script, things);
            inbox.AddRange(things.items.Select(stack => user.AddToInbox(stack.itemId, stack.count).id));
        }

        if (gain > 0)
            leaderboards.AddPoints(user, FindBoard(user), gain);

        user.eventSpace.CreateEntity().EnsureMatchFinishedComp().Fill(
            _info.id, points, place, stats.playerKillCounts[index], stats.mobKillCounts[index], stats.deathCounts[index], inbox, gain);
    }

    private uint FindBoard(ServerUser user) => _realm.refs.leaderboardGroupInfoSpace.GetEntity(user.entity.leaderboardComp?.groupId ?? 0)
        ?.leaderboardInfoSubspaceComp?.space.entities.FirstOrDefault(board => board.matchesComp?.val.Contains(_info.id) == true)?.id ?? 0;
}

public static class MatchExtensions
{
    private const string LobbyPin = "arena";

    /// <summary>The script of the place's reward, the last one for all places behind it. Null for those who have too few points.</summary>
    public static string? FindReward(this MatchInfoEntity info, uint place, uint points)
    {
        if (info.rewardComp is not { scripts.Count: > 0 } reward)
            return null;

        return points >= info.GetRewardScore(place) ? reward.scripts[(int)Math.Min(place, (uint)reward.scripts.Count) - 1] : null;
    }

    /// <summary>Nobody begins a match hurt, or takes its wounds home.</summary>
    public static void Refresh(this ServerUser user)
    {
        var max = user.GetMaxHealth();
        user.entity.RemoveHealComp().SetHealth((int)max, max);
    }

    /// <summary>Whoever comes out of a match stands before its lobby on the map, without its wounds.</summary>
    public static PinInfoEntity? ReturnFromMatch(this ServerUser user)
    {
        user.Refresh();
        user.entity.RemoveMatchComp();
        var lobby = user.realm.refs.pinInfoSpace.FindByIdent(LobbyPin);
        if (lobby is not null)
            user.entity.SetPin(lobby.id, lobby.DeduceOwner());
        return lobby;
    }
}
