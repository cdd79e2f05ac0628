using Ostrel;
using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>
/// The one slot of the item window that is chosen or dragged, and what can be done with it. The panels on both sides decide and act; refusals
/// are told at the slot.
/// </summary>
public sealed class SlotsManager(PlayerPopupPresenter owner) : IExecuteSystem
{
    private readonly QzSignalEmitter _changedSignal = new(emitOnBind: true);

    // What the player has just put elsewhere shows there at once, though the rules move it later: one such command in each tick.
    private readonly Dictionary<ITarvexInventorySlot, InventoryStackImpl> _landing = [];
    private int _commandsLeft;

    // What the player brings to a building. Only the server can take it.
    private readonly List<IInventorySlot> _given = [];

    private ISlotsPanel? _secondPanel;
    private ISlotsPanel? _consumePanel;

    /// <summary>Also calls back when bound.</summary>
    public IQzSignal changedSignal => _changedSignal;

    public IInventorySlot? selectedSlot { get; private set; }

    /// <summary>What lay there when the player chose it.</summary>
    public uint selectedItemId { get; private set; }

    public bool isInDragMode { get; private set; }
    public bool isDeleteAvailable { get; private set; }
    public bool isConsumeAvailable { get; private set; }
    public bool isSplitAvailable { get; private set; }

    /// <summary>What the button for using the slot says.</summary>
    public string consumeLabel { get; private set; } = "";

    /// <summary>In each tick of the client: the server may have changed or emptied the slot.</summary>
    public void Execute()
    {
        if (_commandsLeft > 0 && --_commandsLeft == 0)
        {
            _landing.Clear();
            SetChanged();
        }

        if (selectedSlot is null)
            return;

        var before = (isDeleteAvailable, isConsumeAvailable, isSplitAvailable, consumeLabel);
        if (selectedSlot.isEmpty || IsExchangedByOthers(selectedSlot))
            SelectSlot(null);
        else if (Validate() != before)
            _changedSignal.Emit();
    }

    /// <summary>What lies in the slot, or will as soon as the rules have moved it.</summary>
    public ITarvexInventoryStack Foresee(ITarvexInventorySlot slot) => _landing.GetValueOrDefault(slot) ?? slot.stack;

    /// <summary>Whether the server has been asked to take what lies there.</summary>
    public bool IsGiven(IInventorySlot slot) => _given.Contains(slot);

    /// <summary>Fills up the destination, or exchanges the two.</summary>
    public void PutOnto(IInventorySlot source, IInventorySlot destination)
    {
        var world = owner.core.world;
        if (source.FindExchange(destination, world.GetCurrentFieldSpace()?[world.me.location?.agentId ?? 0]) is { } both)
            (_landing[source.slot], _landing[destination.slot]) = (new(both.source), new(both.destination));
        owner.core.ops.DragItem(source, destination);
        _commandsLeft++;
    }

    /// <summary>Waits until the server has taken what lies there.</summary>
    public async Task<bool> Give(IInventorySlot source, Task<bool> operation)
    {
        _given.Add(source);
        try
        {
            return await operation;
        }
        finally
        {
            _given.Remove(source);
            SetChanged();
        }
    }

    /// <summary>Puts a panel beside the bag.</summary>
    public void SelectPanel(ISlotsPanel? panel)
    {
        if (_secondPanel == panel)
            return;

        (_secondPanel, selectedSlot, isInDragMode) = (panel, null, false);
        SetChanged();
    }

    public void SelectSlot(IInventorySlot? slot)
    {
        selectedSlot = slot is { isEmpty: false } && IsSlotActive(slot) && slot.panel.IsSlotSelectable(slot) ? slot : null;
        isInDragMode &= selectedSlot is not null;
        selectedItemId = selectedSlot?.stack.itemId ?? 0;
        SetChanged();
    }

    /// <param name="slot">None when it was let go.</param>
    public void DragSlot(IInventorySlot? slot)
    {
        isInDragMode = slot is not null && IsSlotActive(slot) && slot.panel.IsSlotUsable(slot);
        if (isInDragMode)
        {
            (selectedSlot, selectedItemId) = (slot, slot!.stack.itemId);
            owner.flow.soundManager.Play(SoundName.UiDrag);
        }

        SetChanged();
    }

    /// <summary>The player let go of the selected slot over another one.</summary>
    public bool TryTransferStack(IInventorySlot destination)
    {
        if (selectedSlot is not { } source || !CanExchange(source, destination) || !destination.panel.CanTransferStack(source, destination))
            return false;

        destination.panel.DoTransferStack(source, destination);
        SelectSlot(null);
        return true;
    }

    public void TryDoubleClickTransfer(IInventorySlot source)
    {
        if (source.isEmpty || IsOnItsWay(source) || GetOtherPanel(source) is not { } other)
            return;

        var (mode, slot, inventory) = other.CanAcceptDoubleClickTransfer(source);
        if (mode == TransferMode.Direct && slot is not null)
        {
            if (!CanExchange(source, slot))
                return;

            other.DoTransferStack(source, slot);
        }
        else if (mode == TransferMode.Distribute && inventory is not null && source.GetItemInfo() is { } item)
        {
            if (inventory.CanAcceptItemMove(item) == InventoryExtensions.CanAcceptItemMoveResult.ItemNotExchangeable)
            {
                owner.ShowNotify(Lang.Tr(Terms.NotifyLootCantPut), source.worldPos);
                return;
            }

            other.DoDoubleClickMove(source, inventory);
        }
        else
        {
            return;
        }

        SelectSlot(null);
    }

    public void TrySplit()
    {
        if (!isSplitAvailable || selectedSlot is not { } slot)
            return;

        slot.panel.DoSplit(slot);
        SetChanged();
    }

    public void TryConsume()
    {
        if (!isConsumeAvailable || selectedSlot is not { } slot)
            return;

        _consumePanel?.DoConsume(slot);
        SetChanged();
    }

    public async Task TryDelete()
    {
        if (!isDeleteAvailable || selectedSlot is not { } slot)
            return;

        // Remembered, since the bag can change while the player reads the question.
        var thing = slot.stack;
        var (itemId, count, durability) = (thing.itemId, thing.count, thing.durability);
        var isSure = await owner.flow.popupFactory.ShowConfirm(
            Lang.Tr(Terms.UiShouldDelete), Lang.Tr(Terms.UiShouldDeleteText), Lang.Tr(Terms.UiInventoryDelete), Terms.UiCancelButton);
        var isSame = slot.stack is var now && now.itemId == itemId && now.count <= count && now.durability <= durability;
        if (!isSure || !isSame)
            return;

        slot.panel.DoDelete(slot);
        SetChanged();
    }

    /// <summary>Whether the stack may go there. One that lies there comes back in exchange, unless both become one.</summary>
    public bool CanExchange(IInventorySlot source, ITarvexInventorySlot destination) => CanMove(source, source, destination)
        && (source.stack.itemId == destination.stack.itemId || CanMove(source, destination, source));

    /// <summary>Whether others have put something else there since the player selected it: friends into the clan's chest, or a seller onto a shelf.</summary>
    private bool IsExchangedByOthers(IInventorySlot slot) => !IsOwn(slot) && slot.stack.itemId != selectedItemId;

    private bool IsOwn(IInventorySlot slot) => slot.panel == owner.inventoryPanel || slot.panel == owner.equipPanel;

    /// <summary>Whether the rules still know another stack there than the player sees. They could use or split that one.</summary>
    private bool IsOnItsWay(IInventorySlot slot) => _landing.ContainsKey(slot.slot) || IsGiven(slot);

    /// <summary>Whether the slot's panel is open.</summary>
    private bool IsSlotActive(IInventorySlot slot) => IsOwn(slot) || slot.panel == _secondPanel;

    /// <summary>For the bag, the panel beside it; for all others, the bag.</summary>
    private ISlotsPanel? GetOtherPanel(IInventorySlot slot) =>
        !IsSlotActive(slot) ? null : slot.panel == owner.inventoryPanel ? _secondPanel : owner.inventoryPanel;

    /// <param name="shown">The message appears at this slot.</param>
    private bool CanMove(IInventorySlot shown, ITarvexInventorySlot from, ITarvexInventorySlot to)
    {
        if (to.CanAcceptFrom(from) is not (> CanAcceptStackResult.NotOk and var refusal))
            return true;

        owner.ShowNotify(refusal.GetLang(), shown.worldPos);
        return false;
    }

    /// <summary>Works out anew what can be done with the selected slot.</summary>
    public void SetChanged()
    {
        Validate();
        _changedSignal.Emit();
    }

    private (bool, bool, bool, string) Validate()
    {
        (isDeleteAvailable, isConsumeAvailable, isSplitAvailable, _consumePanel) = (false, false, false, null);
        consumeLabel = Lang.Tr(Terms.UiInventoryUseDefault);
        if (selectedSlot is { isEmpty: false } slot && !IsOnItsWay(slot))
        {
            _consumePanel = GetOtherPanel(slot);
            (isConsumeAvailable, var label) = _consumePanel?.CanConsumeFromOtherPanel(slot) ?? default;
            if (!isConsumeAvailable)
            {
                _consumePanel = slot.panel;
                (isConsumeAvailable, label) = slot.panel.CanConsumeFromSelf(slot);
            }

            consumeLabel = label;
            isDeleteAvailable = slot.panel.CanDelete(slot);
            isSplitAvailable = slot.panel.CanSplit(slot);
        }

        return (isDeleteAvailable, isConsumeAvailable, isSplitAvailable, consumeLabel);
    }
}
