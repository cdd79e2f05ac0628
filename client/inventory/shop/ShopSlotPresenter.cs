using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>Something for sale. It stays where it is until it is paid.</summary>
public sealed class ShopSlotPresenter(PlayerPopupPresenter owner, ISlotsPanel panel, ITarvexInventorySlot slot) : SlotPresenter(owner, panel, slot)
{
    public override bool canAcceptDrop => false;

    public override string emptyLabel => Lang.Tr(Terms.UiShopSold);

    // The first click has chosen it already.
    protected override void OnDoubleClick() => _manager.SelectSlot(this);
}
