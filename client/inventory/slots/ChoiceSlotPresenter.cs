using Tarvex.Core;

namespace Game;

/// <summary>A kind of thing that a short touch chooses. A longer one explains it.</summary>
public abstract class ChoiceSlotPresenter(ITarvexRefsWorld refs, TarvexAppFlow flow) : TooltipOnlySlotPresenter(refs, flow)
{
    public override void OnPointerUp()
    {
        if (!isExplained)
            OnClicked();
        base.OnPointerUp();
    }

    protected abstract void OnClicked();
}
