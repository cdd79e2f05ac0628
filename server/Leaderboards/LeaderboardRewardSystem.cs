namespace Tarvex.Server;

/// <summary>The player has seen the places that he reached: what they earned arrives.</summary>
public sealed class LeaderboardRewardSystem(ServerUser user) : UserCommandSystem<InputLeaderboardRewardAckComponent>(user)
{
    protected override void Execute(InputLeaderboardRewardAckComponent command)
    {
        for (var i = 0; i < _user.entity.leaderboardRewardComp?.places.Count; i++)
        {
            foreach (var stack in _user.entity.GetLeaderboardReward(i)?.stacks ?? [])
                _user.Give(stack.itemId, stack.count);
        }

        _user.entity.RemoveLeaderboardRewardComp();
    }
}
