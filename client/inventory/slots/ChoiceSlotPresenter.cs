using Tarvex.Core;

namespace Game;

/// <summary>A kind of thing that a short touch chooses. A longer one explains it.</summary>
public abstract class ChoiceSlotPresenter(ITarvexRefsWorld refs, TarvexAppFlow flow) : TooltipOnlySlotPresenter(refs, flow)
{
    private bool _wasExplained;

    public override void OnPointerUp()
    {
        _wasExplained = isExplained;
        base.OnPointerUp();
    }

    /// <summary>Chooses, unless the touch was long enough to explain.</summary>
    public void OnPointerClick()
    {
        if (!_wasExplained)
            OnClicked();
    }

    protected abstract void OnClicked();
}
