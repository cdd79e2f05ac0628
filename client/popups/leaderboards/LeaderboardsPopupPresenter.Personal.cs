using Tarvex.Core;
using TarvexLib;

namespace Game;

// What the player's points of the week earn, whatever the place.
public sealed partial class LeaderboardsPopupPresenter
{
    public const int LeaderboardRewardSlotsCount = 5;

    public IReadOnlyList<LeaderboardSlotPresenter> rewardSlots { get; }

    /// <summary>How far the player has come, from 0 to 1; each step takes the same part of the way.</summary>
    public float pointsScaleNormalized { get; private set; }

    public string allPointsValueLabel { get; private set; } = "";

    /// <param name="steps">The points that each step takes, rising.</param>
    public static float GetProgress(IReadOnlyList<uint> steps, uint total)
    {
        var (progress, before) = (0f, 0u);
        foreach (var needed in steps)
        {
            progress += needed <= total ? 1 : total <= before ? 0 : (float)(total - before) / (needed - before);
            before = needed;
        }

        return steps.Count == 0 ? 0 : Math.Clamp(progress / steps.Count, 0, 1);
    }

    private void UpdatePersonalReward(LeaderboardInfo board)
    {
        var me = _core.world.me;
        var isCurrent = me.leaderboard?.groupId == board.groupId;
        var total = isCurrent ? me.GetLeaderboardsTotalPoints() : (uint)_leaderboards[board.groupId].Values.Sum(it => it.me?.score ?? 0);
        allPointsValueLabel = total.ToStringWithSeparatedThousandths();
        if (_core.refs.leaderboardGroupInfo[board.groupId]?.personalReward is not { } reward)
        {
            pointsScaleNormalized = 0;
            return;
        }

        pointsScaleNormalized = GetProgress(reward.points, total);
        for (var i = 0; i < Math.Min(rewardSlots.Count, reward.points.Count); i++)
        {
            // What nobody has taken in its week is gone.
            var status = isCurrent ? me.GetLeaderboardPersonalRewardStatus(i)
                : reward.points[i] <= total ? UserExtensions.LeaderboardPersonalRewardStatus.Taken
                : UserExtensions.LeaderboardPersonalRewardStatus.NoReward;
            var stack = _core.refs.recipeInfo[reward.recipes.ElementAtOrDefault(i)]?.recipe?.stacks.FirstOrDefault();
            rewardSlots[i].SetSlotInfo(
                stack is null ? InventoryStack.empty : new InventoryStack(stack.itemId, stack.count),
                reward.points[i], status, isReached: reward.points[i] <= total);
        }
    }
}
