using Tarvex.Core;

namespace Game;

/// <summary>Stands for a kind of thing, not for some that are there.</summary>
public class TooltipOnlySlotPresenter(ITarvexRefsWorld refs, TarvexAppFlow flow) : ReadOnlySlotPresenter(refs, flow)
{
    protected override bool hasWear => false;

    protected override string ReadCount(ITarvexItemInfoEntity item, uint count) => "";
}
