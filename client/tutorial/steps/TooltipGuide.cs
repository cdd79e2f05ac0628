using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>Shows everybody once that things explain themselves to whoever holds them: at the first loot that is worth a look.</summary>
public sealed class TooltipGuide(ITarvexCore core, TarvexAppFlow flow, Tutor tutor) : TutorGuide(core, flow, tutor)
{
    private bool _hasArrived;
    private bool _isReading;
    private bool _isDone;

    public override void Execute()
    {
        if (_isDone || me.IsHintShown((int)HintIndex.Tooltip))
            return;

        _hasArrived |= IsAt("task04_caravan");
        if (!_hasArrived || bag?.selectedPanel is not BaseLootPanelPresenter loot)
        {
            _isReading = false;
        }
        else if (isTooltipVisible)
        {
            _isReading = true;
        }
        else if (_isReading)
        {
            _isDone = true;
            Finish(HintIndex.Tooltip);
        }
        else if (loot.slotPresenters.FirstOrDefault(slot => !slot.isEmpty) is { } thing)
        {
            Point(TutorElementName.OfSlot(thing.slot), Terms.UiTutorHintTooltip);
        }
    }
}
