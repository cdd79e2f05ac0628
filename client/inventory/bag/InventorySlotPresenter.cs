using Tarvex.Core;

namespace Game;

/// <summary>A cell of the bag. What lies in the first ones is kept when the player goes flat.</summary>
public sealed class InventorySlotPresenter(PlayerPopupPresenter owner, ISlotsPanel panel, ITarvexInventorySlot slot) : SlotPresenter(owner, panel, slot)
{
    public override bool isSafePocketVisible => index < _me.GetSafeSlotsCount();
}
