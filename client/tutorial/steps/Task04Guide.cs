using Tarvex.Core;

namespace Game;

/// <summary>At the caravan lies more than one can carry. That is the moment for a bag.</summary>
public sealed class Task04Guide(ITarvexCore core, TarvexAppFlow flow, Tutor tutor) : TutorGuide(core, flow, tutor)
{
    private const uint Task = 4;

    private bool _isLooting;
    private bool _isOffered;
    private bool _isOfferedLast;

    public override void Execute()
    {
        if (_isOfferedLast || !tasks.IsStepActive(Task, step: 2) || !IsAt("task04_caravan"))
            return;

        // Once for what had to stay behind, and once before the way home.
        var isLast = tasks.GetCheckpoint(Task, step: 2) > 0;
        if (bag is not null)
            _isLooting = bag.selectedPanel is LootPanelPresenter { target.inventory: { } loot } && me.inventory?.IsFull() == true && !loot.IsEmpty();
        else if (isLast || _isLooting && !_isOffered)
            (_isOffered, _isOfferedLast) = (OfferBag(), isLast);
    }
}
