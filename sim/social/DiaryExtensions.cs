/*
 * Turns the experience in a player's diary into a level and tells which rewards wait. The level is
 * not stored but found from diaryRewardInfo each time, and past the last row it goes on in steps
 * of ExtraLevelExp. What has been taken is kept per level in the reward space, apart for the free
 * and the paid row. Without an active diary, adding does nothing and the answers are 0, None or
 * false.
 */
namespace Tarvex.Core;

/// <summary>The season's diary: experience leads to levels, and levels to rewards.</summary>
public static partial class DiaryExtensions
{
    /// <summary>What each level takes past the last row of the table.</summary>
    private const uint ExtraLevelExp = 20000;

    public static bool IsDiaryActive(this ITarvexUserEntity user) => user.diary is { isActive: true };

    public static void AddDiaryExp(this UserEntity user, uint exp, UserEventSpace events)
    {
        if (user.diaryComp is not { isActive: true } diary)
            return;

        diary.exp = UserExtensions.AddUpTo(diary.exp, exp);
        // The event names what was given, even where the sum above stopped at the largest number.
        events.CreateEntity().SetDiaryExpEarned(exp);
    }

    public static void UnlockPremium(this UserDiaryComponent diary)
    {
        // This also opens the paid rewards of levels reached earlier, since CanTakeRewardsCount
        // begins at level 1.
        diary.isPaid = true;
        diary.MarkChanged();
    }

    public static uint GetCurrentDiaryLevel(this ITarvexUserEntity user)
    {
        if (user.diary is not { isActive: true } diary)
            return 0;

        var (level, threshold) = (0u, 0u);
        foreach (var row in user.space.refs.diaryRewardInfo)
        {
            var needed = row.experience?.val ?? 0;
            // Looks for the highest id within reach, so the rows may come in any order. A row
            // without experience needs 0.
            if (needed <= diary.exp && row.id > level)
                (level, threshold) = (row.id, needed);
        }

        // If level 30 is the last and begins at 100000, then 145000 gives 30 + 45000 / 20000 = 32.
        // Level 0 stays 0, also with an empty table.
        return level == 0 || level != user.GetLastLevel() ? level : level + (diary.exp - threshold) / ExtraLevelExp;
    }

    /// <summary>Where the current level began, and where the next one does.</summary>
    public static (uint from, uint to) GetDiaryCurrentLevelExpRange(this ITarvexUserEntity user)
    {
        var (level, last) = (user.GetCurrentDiaryLevel(), user.GetLastLevel());
        if (user.space.refs.diaryRewardInfo[last]?.experience is not { } lastLevel)
            return (0, 0);
        if (level < last)
            return (GetExperience(user, level), GetExperience(user, level + 1));

        // Must match the steps in GetCurrentDiaryLevel: level 32 in a table that ends with 30 at
        // 100000 runs from 140000 to 160000.
        var from = lastLevel.val + (level - last) * ExtraLevelExp;
        return (from, from + ExtraLevelExp);
    }

    /// <summary>
    /// Levels past the table repeat its last row, here the last in the order of the space;
    /// GetDiaryLevelRewardInfo finds it by id instead.
    /// </summary>
    public static ITarvexDiaryRewardInfoEntity? GetDiaryRewardInfo(this ITarvexUserEntity user, uint level) =>
        level <= user.GetLastLevel() ? user.space.refs.diaryRewardInfo[level] : user.space.refs.diaryRewardInfo.LastOrDefault();

    public static ITarvexDiaryRewardInfoEntity? GetDiaryLevelRewardInfo(this ITarvexUserEntity user, uint level) =>
        user.space.refs.diaryRewardInfo[Math.Min(level, user.GetLastLevel())];

    public static DiaryLevelRewardStatus GetDiaryLevelRewardStatus(
        this ITarvexUserEntity user, ITarvexDiaryRewardSpace rewards, uint level, bool isPaid)
    {
        if (user.diary is not { isActive: true } diary)
            return DiaryLevelRewardStatus.None;
        // Comes before the level is looked at, so an unpaid diary shows Locked on paid rewards of
        // levels not yet reached too.
        if (isPaid && !diary.isPaid)
            return DiaryLevelRewardStatus.Locked;
        if (rewards[level] is not { } reward)
            return DiaryLevelRewardStatus.LevelNotReached;

        var isTaken = isPaid ? reward.paidRewardTaken is not null : reward.freeRewardTaken is not null;
        return isTaken ? DiaryLevelRewardStatus.Taken : DiaryLevelRewardStatus.ReadyToTake;
    }

    public static bool CanTakeAnyReward(this ITarvexUserEntity user, ITarvexDiaryRewardSpace rewards, uint level) =>
        user.IsDiaryActive() && user.GetDiaryLevelRewardInfo(level) is { } info && rewards[level] is { } reward
        && (info.paidReward is not null && reward.paidRewardTaken is null || info.freeReward is not null && reward.freeRewardTaken is null);

    /// <summary>Counts stacks, not levels.</summary>
    public static uint CanTakeRewardsCount(this ITarvexUserEntity user, ITarvexDiaryRewardSpace rewards)
    {
        if (user.diary is not { isActive: true } diary)
            return 0;

        var count = 0;
        // Goes by awardedLevel, not by the level that the experience would give. A level with 2
        // free and 3 paid stacks adds 5 when the diary is paid, otherwise 2.
        for (uint level = 1; level <= diary.awardedLevel; level++)
        {
            if (user.GetDiaryRewardInfo(level) is not { } info || rewards[level] is not { } reward)
                continue;

            if (diary.isPaid && reward.paidRewardTaken is null)
                count += info.paidReward?.stacks.Count ?? 0;
            if (reward.freeRewardTaken is null)
                count += info.freeReward?.stacks.Count ?? 0;
        }

        return (uint)count;
    }

    /// <summary>
    /// The number of rows serves as the last level, which holds as long as the ids run from 1
    /// without gaps.
    /// </summary>
    private static uint GetLastLevel(this ITarvexUserEntity user) => (uint)user.space.refs.diaryRewardInfo.Count();
    private static uint GetExperience(ITarvexUserEntity user, uint level) => user.space.refs.diaryRewardInfo[level]?.experience?.val ?? 0;
}
