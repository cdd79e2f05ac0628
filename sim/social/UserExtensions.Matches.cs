/*
 * Checks whether a user may register for a match, which leaderboard rewards there are and whether
 * an advert may be viewed, without changing any state. User data is compared with rows of the
 * reference tables reached through user.space.refs, and a missing row mostly ends in a refusal or
 * null. For place rewards, the user's GetLeaderboardReward reads the group and place from the user
 * and passes them to the overload in RefsExtensions, which searches the table.
 */
namespace Tarvex.Core;

// Matches, leaderboards and adverts.
public static partial class UserExtensions
{
    public const int LeaderboardCount = 3;

    /// <summary>How many places of a leaderboard are listed.</summary>
    public const int LeaderboardTopCount = 50;

    /// <summary>How many players must be on a leaderboard for it to pay prizes.</summary>
    public const int FewestForPrizes = 3;

    public static CanMatchRegisterResult CanMatchRegister(this ITarvexUserEntity user, ITarvexMatchInfoEntity match)
    {
        if (user.match is not null)
            return CanMatchRegisterResult.NotOk;
        if (user.location is null || user.space.refs.pinInfo[user.pin?.id ?? 0]?.kind?.val != PinKind.MatchLobby)
            return CanMatchRegisterResult.NotInLobby;
        // Has to come before the level check: with no limits, CanRegisterMatchByLevel compares
        // with null and would refuse everybody.
        if (match.limits is not { } limits)
            return CanMatchRegisterResult.Ok;
        if (!user.CanRegisterMatchByLevel(match))
            return CanMatchRegisterResult.LowLevel;

        // The highest tier among the equipped items decides, and an item without a tier counts as
        // 0. DefaultIfEmpty is there because Max throws on an empty sequence.
        var tier = user.equipment?.slots.Select(slot => user.space.refs.itemInfo[slot.stack.itemId]?.tier?.val ?? 0).DefaultIfEmpty().Max() ?? 0;
        return tier > limits.tier ? CanMatchRegisterResult.HighTier : CanMatchRegisterResult.Ok;
    }

    public static bool CanRegisterMatchByLevel(this ITarvexUserEntity user, ITarvexMatchInfoEntity match) => user.growth?.level >= match.limits?.level;

    /// <summary>
    /// Indexes start at 0 and leaderboard ids at 1, so index 0 asks for leaderboard 1.
    /// </summary>
    public static ITarvexRecipe? GetLeaderboardReward(this ITarvexUserEntity user, int index) =>
        user.leaderboardReward is { } reward && index >= 0 && index < reward.places.Count
            ? user.space.refs.GetLeaderboardReward(reward.groupId, (uint)index + 1, reward.places[index])
            : null;

    /// <summary>
    /// Aggregate is used because LINQ's Sum has no overload for uint.
    /// </summary>
    public static uint GetLeaderboardsTotalPoints(this ITarvexUserEntity user) => user.leaderboard?.points.Aggregate(0u, (sum, points) => sum + points) ?? 0;

    public static LeaderboardPersonalRewardStatus GetLeaderboardPersonalRewardStatus(this ITarvexUserEntity user, int index)
    {
        if (user.leaderboard is not { } leaderboard)
            return LeaderboardPersonalRewardStatus.NoLeaderboards;
        if (user.space.refs.leaderboardGroupInfo[leaderboard.groupId]?.personalReward is not { } reward)
            return LeaderboardPersonalRewardStatus.NoReward;
        // Recipes and points belong together by index, so an index must lie within both lists.
        if (index < 0 || index >= reward.recipes.Count || index >= reward.points.Count)
            return LeaderboardPersonalRewardStatus.WrongIndex;
        if (user.GetLeaderboardsTotalPoints() < reward.points[index])
            return LeaderboardPersonalRewardStatus.NotEnoughPoints;

        // One bit for each reward: with mask 5, binary 101, indexes 0 and 2 are taken and 1 is
        // available.
        return (leaderboard.personalRewardMask >> index & 1) != 0 ? LeaderboardPersonalRewardStatus.Taken : LeaderboardPersonalRewardStatus.Available;
    }

    public static CanViewAdsResult CanViewAds(this ITarvexUserEntity user, AdsKind kind)
    {
        if (kind != AdsKind.Monolith || user.ads is not { } ads)
            return CanViewAdsResult.NotOk;

        // The comparison is strict, so the cooldown still holds in the tick it names.
        return ads.monolithCooldownTick < user.currentTick ? CanViewAdsResult.Ok : CanViewAdsResult.MonolithCooldown;
    }

    public static CanViewAdsResult CanViewBankAds(this ITarvexUserEntity user, ITarvexBankSpace bank, uint bankId)
    {
        if (user.space.refs.bankInfo[bankId]?.adInfo is not { } info)
            return CanViewAdsResult.NotOk;

        // A bank entry that doesn't exist yet counts as 0 views.
        return (bank[bankId]?.adInfo?.viewsCount ?? 0) < info.max ? CanViewAdsResult.Ok : CanViewAdsResult.LimitReached;
    }
}

/// <summary>
/// GetRewardScore caps the place at the number of scripts: with 3 of them, places 3 and 7 both read
/// the score at index 2. Place 0 becomes index -1, for which ElementAtOrDefault gives 0.
/// </summary>
public static class RefsExtensions
{
    /// <summary>How many points in the match it takes for the place's reward. The last number is for all places behind it, too.</summary>
    public static uint GetRewardScore(this ITarvexMatchInfoEntity match, uint place) =>
        ((MatchInfoEntity)match).rewardComp is { } reward ? reward.scores.ElementAtOrDefault((int)Math.Min(place, (uint)reward.scripts.Count) - 1) : 0;

    /// <summary>The table names the last place of each reward.</summary>
    public static ITarvexRecipe? GetLeaderboardReward(this ITarvexRefsWorld refs, uint groupId, uint leaderboardId, uint place)
    {
        if (place == 0 || refs.leaderboardGroupInfo[groupId]?.leaderboardInfoSubspace?.space[leaderboardId]?.reward is not { } reward)
            return null;

        for (var i = 0; i < Math.Min(reward.places.Count, reward.recipes.Count); i++)
        {
            // The first row that reaches the place wins, so the places must ascend. With rows 1, 3
            // and 10, place 2 gets the second reward and place 11 none.
            if (reward.places[i] >= place)
                return refs.recipeInfo[reward.recipes[i]]?.recipe;
        }

        return null;
    }
}
