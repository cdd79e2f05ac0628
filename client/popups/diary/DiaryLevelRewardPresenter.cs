/*
 * Keeps the state of one diary page: its free and paid rewards, whether it is reached, and its
 * share of the long progress bar. The constructor makes empty slots, one for each stack of the
 * reward, and Validate fills them with stack and status. It runs again after the reward space or
 * the diary has changed, as both subscriptions mark the presenter dirty.
 */
using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>One page with what it holds for everybody, and for those who have paid.</summary>
public sealed class DiaryLevelRewardPresenter : TarvexSingleReactivePresenter
{
    private readonly ITarvexDiaryRewardInfoEntity _reward;
    private readonly ITarvexCore _core;
    private readonly TarvexAppFlow _flow;

    public DiaryLevelRewardPresenter(ITakeDiaryRewardProvider provider, ITarvexDiaryRewardInfoEntity reward, ITarvexCore core, TarvexAppFlow flow)
        : base(flow.rps)
    {
        (_reward, _core, _flow) = (reward, core, flow);
        // Just the number of stacks counts here. SetRewards pairs slots and stacks by position
        // later, so the lists must keep their length and order.
        freeRewards = [.. reward.freeReward.GetStacks().Select(_ => new DiarySlotRewardPresenter(provider, core, flow))];
        paidRewards = [.. reward.paidReward.GetStacks().Select(_ => new DiarySlotRewardPresenter(provider, core, flow))];
    }

    public uint level => _reward.id;
    public IReadOnlyList<DiarySlotRewardPresenter> freeRewards { get; }
    public IReadOnlyList<DiarySlotRewardPresenter> paidRewards { get; }

    /// <summary>The last page that is full.</summary>
    public bool isCurrent { get; private set; }

    public bool isPassed { get; private set; }

    /// <summary>From 0 to 1. A page ends in the middle of its cell, so that the bars of all cells make one.</summary>
    public float levelProgressbarValue { get; private set; }

    protected override void OnAttached()
    {
        base.OnAttached();
        if (!_core.world.me.IsDiaryActive())
            return;

        With(_flow.clientObserver).Bind(_core.world.diaryRewardSpace, SetDirty);
        With(_flow.clientObserver).Bind(_core.world.me.diary!, SetDirty);
    }

    protected override void Validate()
    {
        base.Validate();
        // The pattern covers a missing diary as well as one that is over. In both cases the page
        // keeps what it showed last.
        if (_core.world.me.diary is not { isActive: true } diary)
            return;

        SetRewards(freeRewards, _reward.freeReward.GetStacks(), isPaid: false);
        SetRewards(paidRewards, _reward.paidReward.GetStacks(), isPaid: true);
        (isCurrent, isPassed) = (level == diary.awardedLevel, level < diary.awardedLevel);
        // Must come after isCurrent and isPassed are set, since GetLevelProgressbarValue reads
        // them. The clamp is part of the sum, as the raw value can lie between -0.5 and 1.5.
        levelProgressbarValue = Math.Clamp(GetLevelProgressbarValue(diary), 0, 1);
    }

    private void SetRewards(IReadOnlyList<DiarySlotRewardPresenter> slots, IReadOnlyList<InventoryStack> stacks, bool isPaid)
    {
        // The status belongs to the level and its free or paid side, so the slots of one side
        // share it.
        var status = _core.world.me.GetDiaryLevelRewardStatus(_core.world.diaryRewardSpace, level, isPaid);
        foreach (var (slot, stack) in slots.Zip(stacks))
            slot.SetReward(stack, status, isPaid, level);
    }

    private float GetLevelProgressbarValue(ITarvexUserDiary diary)
    {
        if (isPassed)
            return 1;
        if (level > diary.awardedLevel + 1)
            return 0;

        // Only the awarded page and the next one get here. With level 7 awarded and 30% of the way
        // done, page 7 gets 0.3 + 0.5 = 0.8 and page 8 gets -0.2, clamped to 0. At 70%, page 7 is
        // full and page 8 stands at 0.2.
        var (from, to) = _core.world.me.GetDiaryCurrentLevelExpRange();
        return (float)(diary.exp - from) / (to - from) + (isCurrent ? 0.5f : -0.5f);
    }
}
