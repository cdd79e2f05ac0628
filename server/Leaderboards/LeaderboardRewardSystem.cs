namespace Tarvex.Server;

/// <summary>The player has seen last week's places on the leaderboards: now the rewards for them arrive.</summary>
public sealed class LeaderboardRewardSystem(ServerUser user) : ServerCommandSystem<InputLeaderboardRewardAckComponent>(user)
{
    protected override void Execute(InputLeaderboardRewardAckComponent command) => _user.TakeLeaderboardRewards();
}

/// <summary>Pays for the points of the week. The answer is the last thing in the inbox; money goes straight to the account.</summary>
public sealed class TakeLeaderboardPersonalRewardSystem(ServerUser user)
    : UserOperationSystem<InputTakeLeaderboardPersonalRewardComponent, uint>(user)
{
    protected override uint Execute(InputTakeLeaderboardPersonalRewardComponent command) => _user.TakePersonalReward(command.index);
}

internal static class LeaderboardRewardExtensions
{
    /// <summary>The number of the last thing in the inbox; 0 when nothing came there.</summary>
    public static uint TakePersonalReward(this ServerUser user, int index)
    {
        if (user.entity.GetLeaderboardPersonalRewardStatus(index) != UserExtensions.LeaderboardPersonalRewardStatus.Available)
            return 0;

        var standing = user.entity.leaderboardComp!;
        standing.personalRewardMask |= 1 << index;
        standing.MarkChanged();

        var inboxId = 0u;
        var recipeId = user.realm.refs.leaderboardGroupInfoSpace.GetEntity(standing.groupId)!.personalRewardComp!.recipes[index];
        foreach (var stack in user.realm.refs.recipeInfo[recipeId]?.recipe?.stacks.SelectMany(user.Open) ?? [])
        {
            if (!user.TryUse(stack.itemId, stack.count))
                inboxId = user.AddToInbox(stack.itemId, stack.count).id;
        }

        return inboxId;
    }

    public static void TakeLeaderboardRewards(this ServerUser user)
    {
        for (var i = 0; i < user.entity.leaderboardRewardComp?.places.Count; i++)
        {
            foreach (var stack in user.entity.GetLeaderboardReward(i)?.stacks ?? [])
                user.Give(stack.itemId, stack.count);
        }

        user.entity.RemoveLeaderboardRewardComp();
    }
}
