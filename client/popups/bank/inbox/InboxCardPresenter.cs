/*
 * Follows one inbox entry by its id and turns it into a name, a slot, a timer and a take button.
 * The entry is looked up anew at each use, so it may vanish while its card is still there. Changes
 * of the inbox and the inventory and each rare tick mark the presenter dirty, and Validate then
 * reads everything again.
 */
using Ostrel;
using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>A stack that waits until there is room for it.</summary>
public sealed class InboxCardPresenter(uint entityId, ITarvexCore core, TarvexAppFlow flow) : TarvexSingleReactivePresenter(flow.rps)
{
    /// <summary>Has been taken or has spoiled if there is none.</summary>
    private ITarvexInboxEntity? entry => core.world.inbox[entityId];

    public InboxSlotPresenter slotPresenter { get; } = new(core.refs, flow);
    public TarvexTextButtonPresenter takeButtonPresenter { get; } = new(flow.rps);
    public string stackNameLabel { get; private set; } = "";
    public bool isNewVisible { get; private set; }

    /// <summary>How long it keeps; empty for most things.</summary>
    public string timerLabel { get; private set; } = "";

    public bool isSpoiled => entry?.IsSpoiled() == true;

    /// <summary>
    /// Room for a single piece is enough, not for the whole stack. False without an entry.
    /// </summary>
    private bool canTake => entry?.item is { } item && core.world.me.CanAcceptStack(item.id, 1);

    protected override void OnAttached()
    {
        base.OnAttached();
        Bind(takeButtonPresenter, OnTakeClicked);
        Bind(flow.rareTick.tickSignal, SetDirty);
        With(flow.clientObserver).Bind(core.world.inbox, SetDirty);
        // Whether there is room depends on the inventory, so the button has to follow it too.
        With(flow.clientObserver).Bind(core.world.me.inventory, SetDirty);
    }

    protected override void Validate()
    {
        base.Validate();
        // Once the entry is gone, name and slot keep their last values, and the card still tells
        // what was taken.
        if (entry?.item is { } item)
        {
            stackNameLabel = core.refs.itemInfo[item.id]?.GetName(core.refs) ?? "";
            slotPresenter.SetStack(new InventoryStack(item.id, item.count));
        }

        // A missing entry is checked first, since canTake is false then as well and would read as
        // a full inventory.
        takeButtonPresenter.SetText(Lang.Tr(
            entry?.item is null ? Terms.UiBankInboxTaken : canTake ? Terms.UiBankInboxTake : Terms.NotifyFullInventory));
        takeButtonPresenter.SetEnabled(canTake);
        isNewVisible = entry?.unacked is not null;
        timerLabel = entry?.GetTicksToSpoil() is { } ticks and > 0 ? TimeHelper.FormatTimeSpan(ticks) : "";
    }

    private async Task OnTakeClicked()
    {
        flow.soundManager.Play(SoundName.UiClick);
        // Asked again because the state may have changed since the button was last drawn.
        if (canTake)
            await core.ops.TakeInbox(entityId);
    }
}

/// <summary>Also says how many there are of what does not stack.</summary>
public sealed class InboxSlotPresenter(ITarvexRefsWorld refs, TarvexAppFlow flow) : GoodsSlotPresenter(refs, flow)
{
    protected override string ReadCount(ITarvexItemInfoEntity item, uint count) => count.ToPooledString();
}
