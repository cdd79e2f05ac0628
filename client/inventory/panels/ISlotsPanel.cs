using Tarvex.Core;

namespace Game;

/// <summary>How a stack goes to the other panel by a double click.</summary>
public enum TransferMode
{
    None = 0,

    /// <summary>Into one slot.</summary>
    Direct = 1,

    /// <summary>To wherever it fits in an inventory.</summary>
    Distribute = 2,
}

/// <summary>What a panel of the item window lets the player do with its slots. Panels without any refuse it all.</summary>
public interface ISlotsPanel
{
    bool IsSlotUsable(IInventorySlot slot) => true;
    bool IsSlotSelectable(IInventorySlot slot) => true;
    bool IsSlotDraggable(IInventorySlot slot) => true;

    bool CanDelete(IInventorySlot slot) => false;

    void DoDelete(IInventorySlot slot)
    {
    }

    /// <returns>Whether the panel's own slot can be used here, and what the button for it says.</returns>
    (bool isAllowed, string label) CanConsumeFromSelf(IInventorySlot slot) => (false, "");

    /// <summary>The same for a slot of the panel beside it. Asked first.</summary>
    (bool isAllowed, string label) CanConsumeFromOtherPanel(IInventorySlot slot) => (false, "");

    void DoConsume(IInventorySlot slot)
    {
    }

    /// <summary>Where a double click on a slot of the panel beside it brings the stack.</summary>
    (TransferMode mode, IInventorySlot? slot, ITarvexInventory? inventory) CanAcceptDoubleClickTransfer(IInventorySlot slot) => default;

    void DoDoubleClickMove(IInventorySlot slot, ITarvexInventory destination)
    {
    }

    bool CanSplit(IInventorySlot slot) => false;

    void DoSplit(IInventorySlot slot)
    {
    }

    /// <param name="destination">A slot of this panel.</param>
    bool CanTransferStack(IInventorySlot source, IInventorySlot destination) => false;

    void DoTransferStack(IInventorySlot source, IInventorySlot destination)
    {
    }
}
