using Ostrel;
using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>A place for an item. It is locked while the inventory is smaller than that.</summary>
public sealed class LootSlotPresenter(
    LootPopupPresenter owner, ITarvexInventory? inventory, int index, ITickChangingObserver observer, IReactiveNodeSystem queue)
    : TarvexSingleReactivePresenter(queue)
{
    public ITarvexInventorySlot? slot => inventory?.slots.ElementAtOrDefault(index);

    public ITarvexItemInfoEntity? item { get; private set; }

    /// <summary>The player holds what lies here.</summary>
    public bool isDragged { get; private set; }

    /// <summary>What the player holds fits in here.</summary>
    public bool isTarget { get; private set; }

    public void OnBeginDrag()
    {
        if (item is not null && owner.CanEdit(slot!))
            owner.Drag(this);
    }

    public void OnDrop() => owner.Drop(this);

    public void OnEndDrag() => owner.EndDrag();

    protected override void OnAttached()
    {
        base.OnAttached();
        if (inventory is not null)
            With(observer).Bind(inventory, SetDirty);
    }

    protected override void Validate()
    {
        base.Validate();
        item = slot?.GetItemInfo();
        isDragged = owner.dragged == this;
        isTarget = !isDragged && slot is not null && owner.dragged?.slot is { } from && slot.CanAcceptFrom(from) == CanAcceptStackResult.Ok;
    }
}
