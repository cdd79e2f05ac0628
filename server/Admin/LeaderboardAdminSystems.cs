/*
 * Sets a player's chat colour, leaderboard badge, points and weekly reward on developers'
 * commands. Points go through the shared Leaderboards, whereas a reward is written straight into
 * the player's reward component. For that, FindBoards picks the group running now, and Change puts
 * the place at the board's position in the list.
 */
namespace Tarvex.Server;

/// <summary>Colours what the player says.</summary>
public sealed class AdminAddChatDecorSystem(ServerUser user) : ServerCommandSystem<InputAdminAddChatDecorComponent>(user)
{
    protected override void Execute(InputAdminAddChatDecorComponent command) => _user.TryDecorateChat(command.itemId);
}

public sealed class AdminAddLeaderboardBadgeSystem(ServerUser user) : ServerCommandSystem<InputAdminAddLeaderboardBadgeComponent>(user)
{
    protected override void Execute(InputAdminAddLeaderboardBadgeComponent command) => _user.entity.SetLeaderboardBadge(command.val);
}

public sealed class AdminAddLeaderboardPointsSystem(ServerUser user, Leaderboards leaderboards)
    : ServerCommandSystem<InputAdminAddLeaderboardPointsComponent>(user)
{
    protected override void Execute(InputAdminAddLeaderboardPointsComponent command) =>
        leaderboards.AddPoints(_user, command.leaderboardId, command.points);
}

/// <summary>Rewards the player as if the week had ended and the player were in that place.</summary>
public sealed class AdminAddLeaderboardRewardSystem(ServerUser user) : ServerCommandSystem<InputAdminAddLeaderboardRewardComponent>(user)
{
    protected override void Execute(InputAdminAddLeaderboardRewardComponent command)
    {
        if (_user.FindBoards(command.leaderboardId) is not { } group)
            return;

        var reward = _user.entity.EnsureLeaderboardRewardComp();
        // Points and places belong to one group. When the reward still holds another group's, both
        // lists are emptied first, or old results would count for the new boards.
        if (reward.groupId != group.id)
        {
            reward.groupId = group.id;
            reward.points.Clear();
            reward.places.Clear();
        }

        // The old place is ignored and simply overwritten. FindBoards has already found this board
        // in the group.
        reward.places.Change(command.leaderboardId, _ => command.place);
        reward.MarkChanged();
    }
}

internal static class LeaderboardAdminExtensions
{
    /// <summary>This week's leaderboards, if that one is among them.</summary>
    public static LeaderboardGroupInfoEntity? FindBoards(this ServerUser user, uint leaderboardId)
    {
        var now = user.entity.currentTick;
        // The begin belongs to the schedule and the end does not, so of two groups where one ends
        // at the tick the other begins, only the later matches.
        return user.realm.refs.leaderboardGroupInfoSpace.entities.FirstOrDefault(group => group.scheduleComp is { } schedule
            && schedule.begin <= now && now < schedule.end
            && group.leaderboardInfoSubspaceComp?.space.GetEntity(leaderboardId) is not null);
    }

    /// <summary>Lists of a player's points and places hold board 1 first.</summary>
    public static void Change(this List<uint> values, uint leaderboardId, Func<uint, uint> change)
    {
        // Boards without a value yet are filled with 0. For board 3 and an empty list, three zeros
        // are added and the one at index 2 is changed. The id must be at least 1, since 0 would
        // lead to index -1.
        while (values.Count < leaderboardId)
            values.Add(0);
        values[(int)leaderboardId - 1] = change(values[(int)leaderboardId - 1]);
    }
}
