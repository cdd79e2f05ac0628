/*
 * Picks the hints for task 3 from the active step and its checkpoint, both asked for anew on each
 * Execute, so there is no script to fall out of step with the player. Step 1 goes to Farming at
 * the farm, steps 2 and 3 share BringMoney, and step 4 leads home and lets Collect fill the bench.
 * Between calls it remembers just whether step 3 has been seen active.
 */
using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>Out to the orchard for bandages and a guarded chest, then to town and home.</summary>
public sealed class Task03Guide(ITarvexCore core, TarvexAppFlow flow, Tutor tutor) : TutorGuide(core, flow, tutor)
{
    private const uint Task = 3;
    private const string Farm = "task03_farm1";
    private const string Bandages = "bandages_clean";

    // From this share of health on, bandages are a good idea.
    private const float PoorHealth = 0.6f;

    /// <summary>
    /// Set while step 3 is active and cleared on its completion, so ShowDaily runs once, and not
    /// for a step that was over before this guide saw it.
    /// </summary>
    private bool _isOnWayHome;

    private ITarvexInventorySlot? notes => me.inventory?.FindSlotWith("bollars");

    public override void Execute()
    {
        if (tasks.IsStepActive(Task, step: 3))
        {
            _isOnWayHome = true;
        }
        else if (_isOnWayHome && tasks.IsStepCompleted(Task, step: 3))
        {
            _isOnWayHome = false;
            ShowDaily();
        }

        if (tasks.IsStepActive(Task, step: 1))
        {
            // Away from the farm, a bag that is open in an arena is to be closed first; without an
            // arena an open bag does not hold up the way.
            if (IsAt(Farm) && arena is not null)
                Farming(tasks.GetCheckpoint(Task, step: 1));
            else if (arena is null || bag is null)
                LeadTo(Farm);
            else
                Point(TutorElementName.InventoryCloseButton);
        }
        else if (tasks.IsStepActive(Task, step: 2) || tasks.IsStepActive(Task, step: 3))
        {
            BringMoney();
        }
        else if (tasks.IsStepActive(Task, step: 4))
        {
            LeadTo("home", isAsked: false);
            if (bag?.selectedPanel is CollectionPanelPresenter panel)
                Collect(panel);
        }
    }

    /// <summary>To town, into the machine, and home.</summary>
    private void BringMoney()
    {
        // Checked before the step, so a panel still open in step 3 gets its hints from PayIn, down
        // to closing it, before the way home.
        if (bag?.selectedPanel is AtmPanelPresenter panel)
            PayIn(panel);
        else if (tasks.IsStepActive(Task, step: 3))
            LeadTo("home");
        else if (tasks.GetCheckpoint(Task, step: 2) < 1)
            LeadTo("city");
        else if (Find("Atm") is { } machine && (notes is not null || IsFilled(machine)))
            Use(machine, Terms.UiTutorHintInteractButton);
    }

    /// <summary>Leads the player to pay in their notes, stack by stack.</summary>
    private void PayIn(AtmPanelPresenter panel)
    {
        if (panel.slotPresenter is { isEmpty: false })
            Ask(TutorElementName.AtmButton, Terms.UiTutorHintAcceptMoveBollars);
        else if (notes is { } carried)
            AskToDrag(TutorElementName.InventoryCellPut(carried.index), TutorElementName.AtmCellPut, Terms.UiTutorHintAtmSlot);
        else
            CloseBag();
    }

    /// <summary>Asks for part after part, until the bench can be upgraded. Only the first has a text, which would hide how many are there already.</summary>
    private void Collect(CollectionPanelPresenter panel)
    {
        foreach (var part in panel.collectionSlots.Where(slot => slot.itemsLeft > 0))
        {
            // Parts that the player does not carry are passed over, and so is everything when
            // there is no inventory.
            if (me.inventory?.slots.FirstOrDefault(slot => !slot.isEmpty && slot.stack.itemId == part.neededItemId) is not { } carried)
                continue;

            AskToDrag(
                TutorElementName.InventoryCellPut(carried.index), TutorElementName.CollectionCellPut(part.slot.index),
                panel.collectionSlots.All(slot => slot.isEmpty) ? Terms.UiTutorHintMoveItemToCollection : null);
            return;
        }

        // Reached when no carried item fits a slot that still lacks something.
        if (panel.building.CanUpgrade())
            Ask(TutorElementName.CollectionUpgradeButton, Terms.UiTutorHintBuildButton);
        else
            Point(TutorElementName.InventoryCloseButton);
    }

    private void Farming(int checkpoint)
    {
        // Below checkpoint 5 Loot goes first and Wear follows if it returns false. At 3 both may
        // run, at 7 just Wear, from 11 on neither.
        if (checkpoint < 11)
            _ = checkpoint < 5 && Loot("corpse_chest", Terms.UiTutorHintInteractButtonBag) || Wear(Bandages, EquipmentSlot.Quick2);
        else if (!FinishDressing() && Find("guard_chest") is { denied: null })
            Loot("guard_chest", Terms.UiTutorHintInteractButtonChest);

        // Runs after the hints above and can add to them. The check on max prevents a division by
        // zero; 60 of 100 gives 0.6 and counts as poor, 61 does not.
        if (me is { dialog: null, health: { max: > 0 } health } && (float)health.val / health.max <= PoorHealth)
            Heal();
    }

    private void Heal()
    {
        if (Wears(Bandages, EquipmentSlot.Quick))
            Point(TutorElementName.ArenaQuick1Button);
        else if (Wears(Bandages, EquipmentSlot.Quick2))
            Point(TutorElementName.ArenaQuick2Button);
    }
}
