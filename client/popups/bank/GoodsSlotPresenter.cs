using Tarvex.Core;

namespace Game;

/// <summary>Something that one can get, with how many of it.</summary>
public class GoodsSlotPresenter : ReadOnlySlotPresenter
{
    public GoodsSlotPresenter(ITarvexRefsWorld refs, TarvexAppFlow flow, InventoryStack stack = default) : base(refs, flow) => SetStack(stack);

    protected override bool hasWear => false;
}
