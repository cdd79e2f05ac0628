using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>At the caravan lies more than one can carry. That is the moment for a bag.</summary>
public sealed class Task04Guide(ITarvexCore core, TarvexAppFlow flow, Tutor tutor) : TutorGuide(core, flow, tutor)
{
    private const uint Task = 4;

    private bool _isLooting;
    private bool _isOffered;

    public override void Execute()
    {
        if (_isOffered || !tasks.IsStepActive(Task, step: 2) || !IsAt("task04_caravan"))
            return;

        if (bag is not null)
            _isLooting |= bag.selectedPanel is LootPanelPresenter { target.inventory: { } loot } && me.inventory?.IsFull() == true && !loot.IsEmpty();
        else if (_isLooting || tasks.GetCheckpoint(Task, step: 2) > 0)
            _isOffered = OfferBag();
    }
}
