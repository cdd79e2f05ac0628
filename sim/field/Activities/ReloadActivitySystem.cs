/*
 * Refills the equipped weapon when the reload time is over. TryReload has stored the weapon's item
 * id, and a mismatch in any tick ends the activity with the charge untouched.
 */
namespace Tarvex.Core.Systems.Field;

public sealed class ReloadActivitySystem(FieldSpace space, IFieldContext ctx) : SimpleActivitySystem(space, ctx, ActivityType.Reload)
{
    protected override ActivityAction Execute(FieldEntity agent, Tick startedTick, ActivityType type)
    {
        // The weapon may have been swapped, or worn out, in the meantime.
        if (agent.equipmentComp?.GetSlot(EquipmentSlot.Weapon) is not { isEmpty: false } slot || agent.reloadActivityDataComp?.weaponId != slot.stack.itemId
            || _space.refs.itemInfo[slot.stack.itemId]?.charge is not { } charge)
            return ActivityAction.Finish;

        // Worked out anew each tick, so a change of the perk during the reload moves its end.
        var duration = QzMath.DecByPercent(charge.duration, agent.GetPerkValue(PerkBonusKind.ReloadSpeed), 0.0001f);
        if (agent.currentTick < startedTick + duration)
            return ActivityAction.Keep;

        slot.Set(slot.stack.WithCharge((ushort)charge.capacity));
        return ActivityAction.Finish;
    }
}
