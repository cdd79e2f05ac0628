using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>A place on the bench. While it is empty, it shows which charm belongs there.</summary>
public sealed class CharmSlotPresenter(PlayerPopupPresenter owner, ISlotsPanel panel, ITarvexInventorySlot slot) : SlotPresenter(owner, panel, slot)
{
    public override string backIcon => slot.inventory?.GetSlot(0)?.GetItemInfo()?.GetIconName() ?? Const.Sprites.EquipCharm;

    protected override bool isOffered => true;
}
