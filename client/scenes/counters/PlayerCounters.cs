/*
 * Counts what waits for the player among tasks, perks, diary rewards and buildings. On attaching,
 * a counter binds SetDirty to the data it counts, so a change leads the base class to call Count
 * again. The task rule is in WaitingExtensions because the menu button's total uses it too, and
 * the two numbers must agree.
 */
using Ostrel;
using Tarvex.Core;
using TarvexLib;

namespace Game;

public sealed class TasksCounterPresenter(ITarvexTaskSpace tasks, ITickChangingObserver observer, IReactiveNodeSystem queue)
    : BaseCounterPresenter(queue)
{
    protected override void OnAttached()
    {
        base.OnAttached();
        With(observer).Bind(tasks, SetDirty);
    }

    protected override int Count() => tasks.CountWaiting();
}

/// <summary>
/// CanTakeRewardNow reads the diary and the reward entry only after CanTakeAnyReward has agreed,
/// and relies on both existing then. Without payment, a level whose free reward is taken gives
/// false.
/// </summary>
internal static class WaitingExtensions
{
    /// <summary>Tasks that are new to the player, or owe a reward.</summary>
    public static int CountWaiting(this ITarvexTaskSpace tasks) => tasks.Count(task => task.unacked is not null || task.reward is not null);

    /// <summary>Whether a reward waits at the level. The paid side only counts for players who have paid.</summary>
    public static bool CanTakeRewardNow(this ITarvexUserEntity me, ITarvexDiaryRewardSpace rewards, uint level) =>
        me.CanTakeAnyReward(rewards, level) && (me.diary!.isPaid || rewards[level]!.freeRewardTaken is null);
}

/// <summary>Perks with enough points for their next level.</summary>
/// <param name="category">Only of this one.</param>
public class PerksCounterPresenter(
    ITarvexPerkSpace perks, ITickChangingObserver observer, IReactiveNodeSystem queue, PerkCategory? category = null)
    : BaseCounterPresenter(queue)
{
    protected override void OnAttached()
    {
        base.OnAttached();
        With(observer).Bind(perks, SetDirty);
    }

    /// <summary>
    /// A null category lets all perks through. With one set, a perk whose info or category is
    /// missing compares as null and is left out.
    /// </summary>
    protected override int Count() => perks.Count(perk =>
        perks.CanLevelUp(perk.id) && (category is null || perk.space.refs.perkInfo[perk.id]?.category?.val == category));
}

public sealed class PerksCategoryCounterPresenter(
    ITarvexPerkSpace perks, PerkCategory category, ITickChangingObserver observer, IReactiveNodeSystem queue)
    : PerksCounterPresenter(perks, observer, queue, category);

public sealed class DiaryNotTakenRewardsCounter(
    ITarvexDiaryRewardSpace rewards, ITarvexUserEntity me, ITickChangingObserver observer, IReactiveNodeSystem queue) : BaseCounterPresenter(queue)
{
    protected override void OnAttached()
    {
        base.OnAttached();
        With(observer).Bind(rewards, SetDirty);
        With(observer).Bind(me.diary, SetDirty);
    }

    protected override int Count() => (int)me.CanTakeRewardsCount(rewards);
}

/// <summary>Rewards of the levels past the diary's last page.</summary>
public sealed class DiaryOverCapRewardsCounter(
    ITarvexDiaryRewardSpace rewards, ITarvexUserEntity me, ITickChangingObserver observer, IReactiveNodeSystem queue) : BaseCounterPresenter(queue)
{
    protected override void OnAttached()
    {
        base.OnAttached();
        With(observer).Bind(rewards, SetDirty);
        // The paid state and the awarded level are in the diary, so a change there can alter the
        // count while the rewards stay the same.
        With(observer).Bind(me.diary, SetDirty);
    }

    /// <summary>
    /// Both ends count: if FirstPastPages were 31 and awardedLevel 33, levels 31, 32 and 33 would
    /// be checked. Without a diary the upper end is 0, so a first level above 0 means no pass at
    /// all.
    /// </summary>
    protected override int Count()
    {
        var count = 0;
        for (var level = DiaryPopupPresenter.FirstPastPages; level <= (me.diary?.awardedLevel ?? 0); level++)
            count += me.CanTakeRewardNow(rewards, level) ? 1 : 0;
        return count;
    }
}

/// <summary>What the player has bought for the home and not put up yet.</summary>
public sealed class BuildingsCounterPresenter(ITarvexBuildingSpace buildings, ITickChangingObserver observer, IReactiveNodeSystem queue)
    : BaseCounterPresenter(queue)
{
    protected override void OnAttached()
    {
        base.OnAttached();
        With(observer).Bind(buildings, SetDirty);
    }

    /// <summary>
    /// Counts entries, not pieces: a building with a boughtCount of 3 adds 1. A missing count or a
    /// count of 0 adds nothing.
    /// </summary>
    protected override int Count() => buildings.Count(building => building.boughtCount is { val: not 0 });
}
