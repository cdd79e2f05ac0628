/*
 * Slots of the developers' item panel: one kind offers an item, the other shows a stack in the
 * cart. Neither stores whether it is chosen. Each compares its item id with the one the owner has
 * selected, and hands clicks back to the owner, so the selection lives in one place.
 */
using Ostrel;
using Tarvex.Core;

namespace Game;

/// <summary>A thing that developers can choose.</summary>
public abstract class AdminSlotPresenter : ChoiceSlotPresenter
{
    protected readonly uint _itemId;

    protected AdminSlotPresenter(InventoryStack stack, ITarvexRefsWorld refs, TarvexAppFlow flow) : base(refs, flow)
    {
        _itemId = stack.itemId;
        SetStack(stack);
    }

    public abstract bool isSelected { get; }
}

public sealed class AdminItemSlotPresenter(AdminItemPanelPresenter owner, uint itemId, ITarvexRefsWorld refs, TarvexAppFlow flow)
    : AdminSlotPresenter(new InventoryStack(itemId, 1), refs, flow)
{
    public override bool isSelected => owner.itemSelected == _itemId;

    protected override void OnClicked() => owner.OnAdminItemSlotClicked(_itemId);
}

public sealed class AdminCartSlotPresenter(AdminItemPanelPresenter owner, InventoryStack stack, ITarvexRefsWorld refs, TarvexAppFlow flow)
    : AdminSlotPresenter(stack, refs, flow)
{
    /// <summary>
    /// The cart has a selection of its own, apart from itemSelected, so the same item can be chosen
    /// in both.
    /// </summary>
    public override bool isSelected => owner.cartItemSelected == _itemId;

    protected override string ReadCount(ITarvexItemInfoEntity item, uint count) => count.ToPooledString();

    protected override void OnClicked() => owner.OnAdminCartSlotClicked(_itemId);
}
