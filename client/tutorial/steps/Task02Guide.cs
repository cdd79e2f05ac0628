/*
 * Leads the player home over the map and then through the three steps of the second task: a room,
 * a bag and a metal bench. Execute runs the method of the active step, which chooses by checkpoint
 * what to make, wear, read or use. Windows left open by one stage are closed before the next one
 * is explained. Only the work at the bench needs memory of its own, to know whether the player has
 * walked away from it.
 */
using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>Home: a bag to wear, a bench that waits for parts, and one that works.</summary>
public sealed class Task02Guide(ITarvexCore core, TarvexAppFlow flow, Tutor tutor) : TutorGuide(core, flow, tutor)
{
    private const uint Task = 2;
    private const string Bag = "bag_1";

    private static readonly MakingTerms Bathroom = new(
        Terms.UiTutorHintSelectCraftTabRoom, Terms.UiTutorHintSelectCraftCardRepairHome, Terms.UiTutorHintRepairHome);

    private static readonly MakingTerms Sewing = new(
        Terms.UiTutorHintSelectCraftTabOther, Terms.UiTutorHintSelectCraftCardBag, Terms.UiTutorHintQuickCraftButtonBag);

    /// <summary>
    /// The fourth text is for the card in the builder, which PutUp shows once the bench is bought
    /// but not yet placed.
    /// </summary>
    private static readonly MakingTerms Bench = new(
        Terms.UiTutorHintSelectCraftTabBench, Terms.UiTutorHintSelectCraftCardMetalBench, Terms.UiTutorHintQuickCraftButtonMetalBench,
        Terms.UiTutorHintSelectBuilderCardMetalBench);

    private bool _hasLeftBench;

    public override void Execute()
    {
        if (!tasks.IsActive(Task))
            return;

        // Does nothing outside the map. The way home is forced only at checkpoint 0 of the first
        // step; later it is merely pointed out.
        LeadTo("home", isAsked: tasks.GetCheckpoint(Task, step: 1) == 0);
        if (tasks.IsStepActive(Task, step: 1))
            GrowHome(tasks.GetCheckpoint(Task, step: 1));
        else if (tasks.IsStepActive(Task, step: 2))
            GetBag(tasks.GetCheckpoint(Task, step: 2));
        else if (tasks.IsStepActive(Task, step: 3))
            LookAtBenches(tasks.GetCheckpoint(Task, step: 3));
    }

    private void GrowHome(int checkpoint)
    {
        // While the place of the room is being shown, confirming it comes before any further
        // crafting.
        if (checkpoint > 0 && !BuildRoom())
            Make("bathroom", Bathroom);
    }

    private void GetBag(int checkpoint)
    {
        // Between 1 and 15 there is no hint; from 15 on the crafting windows have to be closed
        // before the bag is put on.
        if (checkpoint == 1)
            Make(Bag, Sewing);
        else if (checkpoint >= 15 && !CloseMaking())
            Wear(Bag, EquipmentSlot.Bag);
    }

    private void LookAtBenches(int checkpoint)
    {
        // Comes before the checkpoints, because the open panel covers what they would point at.
        // The list is explained until it is clicked, then the window is to be closed.
        if (checkpoint <= 10 && bag?.selectedPanel is CollectionPanelPresenter)
        {
            _ = Read(TutorElementName.ItemsNeededToCollect, Terms.UiTutorHintNeedCollect) || CloseBag();
        }
        else if (checkpoint == 0)
        {
            if (!FinishDressing())
                UseTarget();
        }
        else if (checkpoint == 10)
        {
            Make("home_metal_1", Bench);
        }
        else if (checkpoint >= 15 && !CloseMaking())
        {
            MakePlate(isBegun: checkpoint == 20);
        }
    }

    /// <summary>Scrap goes in, a while passes, and a plate comes out.</summary>
    private void MakePlate(bool isBegun)
    {
        var bench = arena?.field[me.taskTarget?.id ?? 0];
        // A missing bench or inventory compares as null, not false, and so counts as not done.
        var isDone = bench?.inventory?.IsEmpty() == false;
        if (bag?.selectedPanel is not WorkbenchPanelPresenter)
        {
            if (isBegun && !_hasLeftBench)
                Track(TrackTutorialAction.T_2_3_CraftPanelClose);
            // Set after the report above, which is thus sent in the first tick away from the
            // running bench and not in the following ones.
            _hasLeftBench = isBegun;
            // The bench is pointed at to start the work and to fetch the plate; in between the
            // player is left alone.
            if (!isBegun || isDone)
                UseTarget();
        }
        else if (isDone)
        {
            Ask(TutorElementName.TakeAllButton, Terms.UiTutorHintTakeAll);
        }
        else if (!isBegun)
        {
            Track(TrackTutorialAction.T_2_3_CraftPanelOpen);
            if (me.inventory?.FindSlotWith("scrap") is not null)
                Ask(TutorElementName.WbCraftButton, Terms.UiTutorHintStartCraftButton);
        }
        else if (!_hasLeftBench)
        {
            // Once the player has left the running bench, coming back to look at it no longer
            // brings the request to close.
            CloseBag();
        }
    }

    private void UseTarget() => Use(arena?.field[me.taskTarget?.id ?? 0], Terms.UiTutorHintInteractButton);
}
