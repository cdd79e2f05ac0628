namespace Tarvex.Server;

/// <summary>
/// Clears the player's points when a week begins, and notes what the places of the last one are worth. A week in the future counts as over, too: it
/// comes from a time when the machine's clock was wrong.
/// </summary>
public sealed class LeaderboardWeekSystem(ServerUser user, Leaderboards leaderboards) : IExecuteSystem
{
    public void Execute()
    {
        var (weeks, now) = (user.realm.refs.leaderboardGroupInfoSpace, user.entity.currentTick);
        var standing = user.entity.leaderboardComp;
        if (weeks.GetEntity(standing?.groupId ?? 0) is { } running && IsRunning(running, now))
        {
            leaderboards.runningWeek = standing!.groupId;
            return;
        }

        if (FindWeek(now) is { } week)
            Begin(week, standing);
    }

    private LeaderboardGroupInfoEntity? FindWeek(Tick now) =>
        user.realm.refs.leaderboardGroupInfoSpace.entities.FirstOrDefault(week => IsRunning(week, now));

    private static bool IsRunning(LeaderboardGroupInfoEntity week, Tick now) => week.scheduleComp?.begin <= now && now < week.scheduleComp.end;

    private void Begin(LeaderboardGroupInfoEntity week, UserLeaderboardComponent? standing)
    {
        if (standing is not null)
            Close(standing);
        leaderboards.Clear(user.id, week.id);
        standing = user.entity.EnsureLeaderboardComp();
        (standing.groupId, standing.personalRewardMask) = (week.id, 0);
        standing.points.Clear();
        standing.points.AddRange(new uint[week.leaderboardInfoSubspaceComp?.space.entities.Max(board => board.id) ?? 0]);
        standing.MarkChanged();
    }

    private void Close(UserLeaderboardComponent standing)
    {
        // What was earned and not taken waits in the inbox.
        for (var i = 0; i < user.realm.refs.leaderboardGroupInfo[standing.groupId]?.personalReward?.recipes.Count; i++)
            user.TakePersonalReward(i);

        var places = standing.points.Select((_, index) => leaderboards.GetPrizePlace(user.id, standing.groupId, (uint)index + 1)).ToList();
        if (places.All(place => place == 0))
            return;

        // Whoever has not come for the reward of an earlier week gets it now.
        user.TakeLeaderboardRewards();
        var reward = user.entity.EnsureLeaderboardRewardComp();
        reward.groupId = standing.groupId;
        reward.points.AddRange(standing.points);
        reward.places.AddRange(places);
        reward.MarkChanged();

        var badge = user.entity.EnsureLeaderboardBadgeComp();
        user.entity.SetLeaderboardBadge(badge.count + (uint)places.Count(place => place == 1));
    }
}
