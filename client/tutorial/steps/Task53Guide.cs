/*
 * Guides step 1 of task 53: has the chest made at checkpoint 1 and, from checkpoint 6 on, points
 * at opening it and then at putting things in. Store remembers the chest it saw open, so that
 * Execute can still ask for it to be closed once the step is completed.
 */
using Tarvex.Core;

namespace Game;

/// <summary>A chest at home, and the first things in it.</summary>
public sealed class Task53Guide(ITarvexCore core, TarvexAppFlow flow, Tutor tutor) : TutorGuide(core, flow, tutor)
{
    private const uint Task = 53;

    private ITarvexFieldEntity? _chest;

    public override void Execute()
    {
        // Stands before the check below, which returns as soon as step 1 is no longer active.
        if (_chest is not null && tasks.IsStepCompleted(Task, step: 1))
            Leave();
        if (!tasks.IsStepActive(Task, step: 1) || !me.IsAtHome())
            return;

        var checkpoint = tasks.GetCheckpoint(Task, step: 1);
        if (checkpoint == 1)
            Make("home_chest_1", terms: null);
        else if (checkpoint >= 6 && !CloseMaking(isFirst: false))
            Store();
    }

    private void Store()
    {
        if (arena?.field[me.taskTarget?.id ?? 0] is not { } chest)
            return;

        if (IsOpen(chest))
        {
            _chest = chest;
            Point(TutorElementName.PutAllButton);
        }
        else if (arena.currentInteractionTarget == chest.id && !arena.myAgent.GetActivity().IsUnlock())
        {
            Point(TutorElementName.ArenaInteractionButton);
        }
    }

    private void Leave()
    {
        // The hint is repeated until the panel is closed; forgetting the chest then ends it.
        if (IsOpen(_chest))
            Point(TutorElementName.InventoryCloseButton);
        else
            _chest = null;
    }

    private bool IsOpen(ITarvexFieldEntity? chest) => bag?.selectedPanel is LootPanelPresenter loot && loot.target == chest;
}
