/*
 * Holds the one reward shown apart from the pages. DiaryPopupPresenter picks it and calls
 * SetRewards, which stores it and marks the presenter dirty; Validate then hands stack and status
 * to the two slots. Changes of the reward space or the diary lead to the same Validate.
 */
using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>What every fifth page holds, so that the player sees what they write for.</summary>
public sealed class DiaryMajorRewardPresenter(ITakeDiaryRewardProvider provider, ITarvexCore core, TarvexAppFlow flow) : TarvexSingleReactivePresenter(flow.rps)
{
    /// <summary>
    /// Null until the first SetRewards; Validate leaves the slots alone until then.
    /// </summary>
    private ITarvexDiaryRewardInfoEntity? _reward;

    public DiarySlotRewardPresenter freeReward { get; } = new(provider, core, flow);
    public DiarySlotRewardPresenter paidReward { get; } = new(provider, core, flow);

    /// <summary>Those past the last page.</summary>
    public DiaryOverCapRewardsCounter diaryOverCapRewardsCounter { get; } = new(core.world.diaryRewardSpace, core.world.me, flow.clientObserver, flow.rps);

    public uint level { get; private set; }
    public bool isCurrent { get; private set; }

    public void SetRewards(ITarvexDiaryRewardInfoEntity reward, uint level)
    {
        (_reward, this.level) = (reward, level);
        SetDirty();
    }

    protected override void OnAttached()
    {
        base.OnAttached();
        With(flow.clientObserver).Bind(core.world.diaryRewardSpace, SetDirty);
        With(flow.clientObserver).Bind(core.world.me.diary, SetDirty);
    }

    protected override void Validate()
    {
        base.Validate();
        if (_reward is null)
            return;

        // Without a diary the right side is null, and the comparison gives false.
        isCurrent = level == core.world.me.diary?.awardedLevel;
        Show(freeReward, _reward.freeReward.GetStacks(), isPaid: false);
        Show(paidReward, _reward.paidReward.GetStacks(), isPaid: true);
    }

    /// <summary>
    /// Shows the first stack alone; an empty list passes on the default value. The status is asked
    /// for by level and not by the reward's own id, as levels past the last page share their
    /// reward.
    /// </summary>
    private void Show(DiarySlotRewardPresenter slot, IReadOnlyList<InventoryStack> stacks, bool isPaid) => slot.SetReward(
        stacks.FirstOrDefault(), core.world.me.GetDiaryLevelRewardStatus(core.world.diaryRewardSpace, level, isPaid), isPaid, level);
}
