using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>A chest at home, and the first things in it.</summary>
public sealed class Task53Guide(ITarvexCore core, TarvexAppFlow flow, Tutor tutor) : TutorGuide(core, flow, tutor)
{
    private const uint Task = 53;

    public override void Execute()
    {
        if (!tasks.IsStepActive(Task, step: 1) || !me.IsAtHome())
            return;

        var checkpoint = tasks.GetCheckpoint(Task, step: 1);
        if (checkpoint == 1)
            Make("home_chest_1", terms: null);
        else if (checkpoint >= 6 && !CloseMaking())
            Store();
    }

    private void Store()
    {
        if (arena?.field[me.taskTarget?.id ?? 0] is not { } chest)
            return;

        if ((bag?.selectedPanel as LootPanelPresenter)?.target == chest)
            Point(TutorElementName.PutAllButton);
        else if (arena.currentInteractionTarget == chest.id)
            Point(TutorElementName.ArenaInteractionButton);
    }
}
