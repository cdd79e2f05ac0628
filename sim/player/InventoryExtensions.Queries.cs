/*
 * Answers whether stacks, slots and inventories are empty, hold money or carry an item effect.
 * Effects are not stored in the slot: they are looked up by item id in the reference data, reached
 * through the entity that owns the inventory.
 */
namespace Tarvex.Core;

/// <summary>What is in an inventory, and how items go into it and out of it.</summary>
public static partial class InventoryExtensions
{
    internal const uint BollarItemId = 51;
    private const uint ChachingItemId = 52;

    /// <summary>
    /// Either zero is enough: an id left behind with count 0 is still empty.
    /// </summary>
    public static bool IsEmpty(this ITarvexInventoryStack stack) => stack.itemId == 0 || stack.count == 0;
    public static bool IsMoney(this ITarvexInventoryStack stack) => stack.itemId is BollarItemId or ChachingItemId;

    /// <summary>
    /// An inventory with no slots is empty too.
    /// </summary>
    public static bool IsEmpty(this ITarvexInventory inventory)
    {
        for (var i = 0; i < inventory.slots.Count; i++)
        {
            if (!inventory.slots[i].isEmpty)
                return false;
        }

        return true;
    }

    /// <summary>
    /// The inventory must belong to an entity; without one this throws.
    /// </summary>
    public static ITarvexRefsWorld GetRefs(this ITarvexInventory inventory) => ((ITarvexSpace)inventory.entity!.space).refs;

    /// <summary>
    /// A slot outside any inventory has no way to the reference data and so has no effect.
    /// </summary>
    public static bool HasEffect(this ITarvexInventorySlot slot, ItemEffectKind kind) =>
        slot.inventory is { } inventory && HasEffect(slot, inventory.GetRefs(), kind);

    /// <summary>Whether something in it has the effect.</summary>
    public static bool HasEffect(this ITarvexInventory inventory, ItemEffectKind kind)
    {
        var refs = inventory.GetRefs();
        for (var i = 0; i < inventory.slots.Count; i++)
        {
            if (HasEffect(inventory.slots[i], refs, kind))
                return true;
        }

        return false;
    }

    /// <summary>
    /// An unknown item, or one without an effect, matches no kind.
    /// </summary>
    private static bool HasEffect(ITarvexInventorySlot slot, ITarvexRefsWorld refs, ItemEffectKind kind) =>
        !slot.isEmpty && refs.itemInfo[slot.stack.itemId]?.effect is { } effect && effect.kind == kind;
}
