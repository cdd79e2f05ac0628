using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>Something for sale. It stays where it is until it is paid.</summary>
public sealed class ShopSlotPresenter(PlayerPopupPresenter owner, ISlotsPanel panel, ITarvexInventorySlot slot) : SlotPresenter(owner, panel, slot)
{
    public override bool canAcceptDrop => false;

    public override string emptyLabel => Lang.Tr(Terms.UiShopSold);

    // Only selects, as a single click does: nothing moves before it is paid.
    protected override void OnDoubleClick() => _manager.SelectSlot(this);
}
