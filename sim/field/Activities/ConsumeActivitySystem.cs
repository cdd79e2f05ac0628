/*
 * Runs the consume activities from start to finish. GetConsumeTicks gives two moments counted from
 * the start: at the first the server uses up the item, at the second the activity ends. The item
 * was named when the activity began, in the activity slot component, and TryConsume checks that it
 * is still there. The client changes no item here and merely waits for the end.
 */
namespace Tarvex.Core.Systems.Field;

public sealed class ConsumeActivitySystem(FieldSpace space, IFieldContext ctx) : AbstractActivitySystem(space, ctx)
{
    private const uint ArmorPerkTicks = 50;

    protected override bool IsValid(ActivityType type) => type.IsConsume();

    protected override ActivityAction Execute(FieldEntity agent, Tick startedTick, ActivityType type)
    {
        // The command that starts these two also sets a duration. Without it, the server has ended them.
        if (type.IsConsumeMispredictable() && agent.activityDurationComp is null)
            return ActivityAction.Finish;

        // A potion works and ends in the same tick, 30; plain food works at 5 and ends at 7.
        var (apply, finish, _) = type.GetConsumeTicks();
        // Equality matters: success removes the activity slot, so a second try would fail and cut
        // the activity short.
        if (_isServer && agent.currentTick == startedTick + apply && !TryConsume(agent))
            return ActivityAction.Finish;

        return FinishIf(agent.currentTick - startedTick >= finish);
    }

    private bool TryConsume(FieldEntity agent)
    {
        // The slot may have been emptied or refilled since the start, hence the comparison with
        // the wanted item id.
        if (agent.activitySlotComp is not { } wanted || FindSlot(agent, wanted) is not { isEmpty: false } slot
            || _space.refs.itemInfo[slot.stack.itemId] is not { } info || info.id != wanted.item || agent.GetUser() is not { } user)
            return false;

        user.UncheckedConsume(info, slot);
        if (info.consumable?.type.HasArmorPerk() == true && agent.GetPerkValue(PerkBonusKind.ArmorAfterConsume) > 0)
            agent.SetArmorPerkBonus(agent.currentTick + ArmorPerkTicks);
        agent.RemoveActivitySlotComp();
        return true;
    }

    /// <summary>
    /// Inventory may belong to another entity, but equipment must be the agent's own.
    /// </summary>
    private InventorySlot? FindSlot(FieldEntity agent, FieldActivitySlotComponent wanted) => _space.GetEntity(wanted.target) switch
    {
        null => null,
        var holder when wanted.mode == InventoryCode.TargetInventory => holder.inventoryComp?.GetSlot(wanted.slot),
        var holder when wanted.mode == InventoryCode.TargetEquipment && holder == agent => agent.equipmentComp?.GetSlot(wanted.slot),
        _ => null,
    };
}
