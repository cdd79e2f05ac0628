/*
 * Changes item slots at a player's request: one task reorders a range of a chest's slots, the
 * other moves worn gear into the inventory. Both check first and return false before any slot is
 * touched. Both also copy what they will move into a list beforehand, because their writes alter
 * the slots that the queries read.
 */
namespace Tarvex.Server;

/// <summary>Puts a chest in order: by worth, then by kind.</summary>
public sealed class SortItemsSystem(ServerUser user) : UserTaskSystem<InputSortInventoryItemsComponent>(user)
{
    protected override bool Execute(InputSortInventoryItemsComponent command)
    {
        var (field, agent) = _realm.GetCurrentFieldSpace(_user.entity);
        if (agent is null || field!.GetEntity(command.targetId) is not { buildingComp: not null, inventoryComp: { } inventory } chest
            || agent.DistanceTo(chest, FieldExtensions.GetDistanceContext.Interact) > TarvexRefsWorld.InteractionDistanceServer)
            return false;

        var slots = inventory.slots.Where(slot => slot.index >= command.beginSlotsIdx && slot.index <= command.endSlotsIdx).ToList();
        // The sort is stable, so equal price and kind keep their slot order. Prices 5, 2, 9 become
        // 2, 5, 9 for Ascending, and 9, 5, 2 for any other filter.
        var stacks = slots.Where(slot => !slot.isEmpty).Select(slot => slot.stack).OrderBy(GetPrice).ThenBy(stack => stack.itemId).ToList();
        if (command.itemsOrderFilter != InventoryStacksOrderFilter.Ascending)
            stacks.Reverse();

        // Stacks come from these slots, so they cannot outnumber them. With five slots and three
        // stacks, the last two slots are emptied.
        for (var i = 0; i < slots.Count; i++)
            slots[i].Set(i < stacks.Count ? stacks[i] : InventoryStack.empty);
        return true;
    }

    /// <summary>
    /// An unknown item, or one without a price, counts as 0 and so comes first when ascending.
    /// </summary>
    private uint GetPrice(InventoryStack stack) => _realm.refs.itemInfo[stack.itemId]?.price?.bollars ?? 0;
}

/// <summary>Takes off what is too good for an arena. All of it, or nothing when the bag is full.</summary>
public sealed class UnequipByTierSystem(ServerUser user) : UserTaskSystem<InputUnequipByTierComponent>(user)
{
    protected override bool Execute(InputUnequipByTierComponent command)
    {
        if (_user.entity is not { equipmentComp: { } equipment, inventoryComp: { } inventory })
            return false;

        // An item without a tier compares as false and stays on.
        var worn = equipment.slots.Where(slot => !slot.isEmpty && _realm.refs.itemInfo[slot.itemId]?.tier?.val > command.tier).ToList();
        var size = worn.Any(slot => slot.index == EquipmentSlot.Bag) ? InventoryExtensions.BaseInventorySize : (uint)inventory.slots.Count;
        // Filled cells beyond the new size count too, since they must also fit. With size 10,
        // eight filled and two worn pass, but three worn do not.
        if (inventory.slots.Count(slot => !slot.isEmpty) + worn.Count > size)
            return false;

        // Without the bag, what lay in its cells moves up.
        foreach (var slot in inventory.slots.Where(slot => slot.index >= size && !slot.isEmpty).Concat(worn).ToList())
        {
            var stack = slot.stack;
            slot.Clear();
            inventory.slots.First(free => free.isEmpty).Set(stack);
        }

        return true;
    }
}
