/*
 * Picks the hints for the first task from the checkpoint of its first step, and for its second
 * step points at the attack button. The shared steps return true while they are still to be done,
 * so chains of them stop at the first unfinished one and the player gets one thing at a time.
 * Checkpoints outside the listed ranges get no hint unless the second step is active.
 */
using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>How to walk, take, wear, fight, hide and throw.</summary>
public sealed class Task01Guide(ITarvexCore core, TarvexAppFlow flow, Tutor tutor) : TutorGuide(core, flow, tutor)
{
    private const uint Task = 1;
    private const string Bat = "bat_0";
    private const string Shotgun = "task1_stage_1_shotgun_1";
    private const string Rifle = "task1_stage_1_rifle_1";
    private const string Grenade = "impact_grenade";

    private bool _hasWalked;

    public override void Execute()
    {
        if (!tasks.IsActive(Task))
            return;

        var checkpoint = tasks.GetCheckpoint(Task, step: 1);
        if (IsBetween(checkpoint, 1, 15))
        {
            // From checkpoint 10 on the chest is no longer asked for. Before that, dressing waits
            // until Loot has nothing left to do.
            if (checkpoint >= 10 || !Loot("chest_1", Terms.UiTutorHintInteractButtonChest))
                Dress();
            if (!hasAdvised)
                PointAtAttack();
            // Asked again because PointAtAttack adds nothing without a target; walking is
            // explained only when there is nothing else to say.
            if (!hasAdvised)
                Walk();
        }
        else if (checkpoint == 15)
        {
            if (!FinishDressing())
                PointAtAttack();
        }
        else if (checkpoint == 25)
        {
            Surprise();
        }
        else if (IsBetween(checkpoint, 37, 45))
        {
            // The && binds first: below 40 the chest comes before the grenade and the rifle, from
            // 40 on it is skipped. The result is dropped, as the calls matter for the hints they
            // add.
            _ = checkpoint < 40 && Loot("chest_2", Terms.UiTutorHintInteractButtonChest)
                || Wear(Grenade, EquipmentSlot.Grenade, isFirst: false) || Wear(Rifle, EquipmentSlot.Weapon, isFirst: false);
        }
        else if (checkpoint == 45)
        {
            if (!FinishDressing(isFirst: false) && me.equipment?.GetSlot(EquipmentSlot.Grenade) is { isEmpty: false })
                Point(TutorElementName.ArenaGrenadeButton, Terms.UiTutorHintGrenade);
        }
        else if (tasks.IsStepActive(Task, step: 2))
        {
            PointAtAttack();
        }
    }

    private void Walk()
    {
        // Once true it stays so for the life of this guide; outside a location nothing counts as
        // walking.
        _hasWalked |= arena?.myAgent.IsPositionChanged() == true;
        if (!_hasWalked)
            Point(TutorElementName.ArenaDpadButton, Terms.UiTutorHintWalk);
    }

    private void Dress()
    {
        if (Find("chest_1") is null)
            return;

        Track(TrackTutorialAction.T_1_1_TakeAllFromChest);
        if (bag is { selectedPanel: null })
            Track(TrackTutorialAction.T_1_1_OpenInventory);
        else if (bag is null)
            Track(TrackTutorialAction.T_1_1_CloseLootPanel);

        // Wear is false for what is worn already or not carried, so with the shotgun on and the
        // bat in the bag, the bat is next. The bag is closed last.
        _ = Wear(Shotgun, EquipmentSlot.Weapon) || Wear(Bat, EquipmentSlot.Quick) || Wear("jacket_01", EquipmentSlot.Jacket) || FinishDressing();
    }

    /// <summary>Shows how to surprise a dozing enemy: with a bat, from under a box.</summary>
    private void Surprise()
    {
        if (Find("enemy_5") is not { dead: null } enemy)
            return;

        // The bat has to be in hand before hiding is taught. If it is in neither quick slot, both
        // cases are passed over and the stealth button comes next.
        if (!Wears(Bat, EquipmentSlot.Weapon) && Wears(Bat, EquipmentSlot.Quick))
            AskToAct(TutorElementName.ArenaQuick1Button, Terms.UiTutorHintQuickEqupBat);
        else if (!Wears(Bat, EquipmentSlot.Weapon) && Wears(Bat, EquipmentSlot.Quick2))
            AskToAct(TutorElementName.ArenaQuick2Button, Terms.UiTutorHintQuickEqupBat);
        else if (!me.IsInStealth())
            AskToAct(TutorElementName.ArenaStealthButton, Terms.UiTutorHintStealthButton);
        else if (arena?.currentAttackTarget == enemy.id)
            Point(TutorElementName.ArenaAttackButton);
    }
}
