/*
 * Prepares what one day's card shows: its present, its label, its colours and whether it is
 * claimed, current or last. The present is read once at creation, while Validate compares the
 * slot's index with the player's nextIndex each time the slot is marked dirty.
 */
using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>One day with its present.</summary>
public sealed class DailySlotPresenter(ITarvexCore core, TarvexAppFlow flow, ITarvexInventorySlot slot) : TarvexSingleReactivePresenter(flow.rps)
{
    public ReadOnlySlotPresenter slotPresenter { get; } = new GoodsSlotPresenter(core.refs, flow, new InventoryStack(slot.stack.itemId, slot.stack.count));
    public bool isClaimed { get; private set; }

    /// <summary>It can be taken now.</summary>
    public bool isCurrent { get; private set; }

    public bool isLast { get; private set; }
    public string dayLabel { get; private set; } = "";
    public string dayLabelClr => isClaimed || isCurrent ? Colors.Default.GreenLight : Colors.Default.GreyLight;
    public string rareClr => Const.GetRareColorIdx(slot.GetItemInfo()?.rare?.val ?? 1);

    protected override void Validate()
    {
        base.Validate();
        var me = core.world.me;
        isLast = slot.index + 1 == me.dailyBonus?.slots.Count;
        // With nextIndex 3 the slots 0, 1 and 2 are claimed and slot 3 may be current. Without an
        // update the comparison with null is false, so no slot is claimed.
        isClaimed = slot.index < me.dailyBonusUpdate?.nextIndex;
        isCurrent = slot.index == me.dailyBonusUpdate?.nextIndex
            && me.CanTakeDailyBonus(core.world.tasks) == UserExtensions.CanTakeDailyBonusResult.Ok;
        // Indexes start at 0 and days at 1, so slot 0 reads as day 1.
        dayLabel = isClaimed ? Lang.Tr(Terms.UiDailySlotClaimed) : Lang.Tr(Terms.UiDailySlotDayCounter, slot.index + 1);
    }
}
