/*
 * Answers questions about slots without changing them: what they hold, which is free, and how much
 * more fits. Methods on a whole inventory mostly forward to versions over a list of slots, so both
 * follow one rule. Room is measured in two ways. GetItemFreeSpace asks the slots themselves
 * through CanAcceptStack and carries the CanAccept family, while CanMoveStacks weighs several
 * stacks together by stack limits and free slots alone. Item rows come from the refs of the world
 * that the inventory's entity lives in.
 */
namespace Tarvex.Core;

/// <summary>What inventories hold, and how much more they take.</summary>
public static partial class InventoryExtensions
{
    /// <summary>
    /// IsMoney goes by these two ids alone, so they have to agree with the ids in the item table.
    /// </summary>
    public const uint BollarItemId = 51;
    public const uint ChachingItemId = 52;

    /// <summary>
    /// Needs an inventory with an entity whose space is an ITarvexSpace. The "!" checks nothing at
    /// run time, so an inventory without an entity throws here, and so do the lookups built on
    /// this.
    /// </summary>
    public static ITarvexRefsWorld GetRefs(this ITarvexInventory inventory) => ((ITarvexSpace)inventory.entity!.space).refs;

    public static InventorySlot? GetSlot(this InventoryContainer inventory, uint index) => inventory.slots.GetSlot(index);
    public static ITarvexInventorySlot? GetSlot(this ITarvexInventory inventory, uint index) => inventory.slots.GetSlot(index);

    public static InventoryStack Copy(this ITarvexInventoryStack stack) => new(stack.itemId, stack.count, stack.charge, stack.durability);

    public static bool IsEmpty(this ITarvexInventoryStack stack) => stack.itemId == 0 || stack.count == 0;
    public static bool IsEmpty(this ITarvexInventory inventory) => inventory.slots.IsEmpty();
    /// <summary>
    /// A list without slots is empty and full at once, since its zero empty slots equal both its
    /// count and zero.
    /// </summary>
    public static bool IsEmpty(this IReadOnlyList<ITarvexInventorySlot> slots) => slots.GetEmptySlotCount() == slots.Count;
    public static bool IsFull(this ITarvexInventory inventory) => inventory.slots.IsFull();
    public static bool IsFull(this IReadOnlyList<ITarvexInventorySlot> slots) => slots.GetEmptySlotCount() == 0;
    public static int GetEmptySlotCount(this ITarvexInventory inventory) => inventory.slots.GetEmptySlotCount();

    public static ITarvexInventorySlot? FindEmptySlot(this ITarvexInventory inventory) => inventory.slots.FindEmptySlot();
    public static InventorySlot? FindEmptySlot(this InventoryContainer inventory) => inventory.slots.FindEmptySlot();
    public static InventorySlot? FindEmptySlot<TEntity>(this InventoryComponent<TEntity> inventory)
        where TEntity : class, ITickChangeableEntity => inventory.slots.FindEmptySlot();

    /// <summary>
    /// Turns the ident into an id once, then compares ids. Null means either that no such item is
    /// known or that no slot holds it.
    /// </summary>
    public static ITarvexInventorySlot? FindSlotWith(this ITarvexInventory inventory, string itemIdent)
    {
        if (inventory.GetRefs().itemInfo.FindByIdent(itemIdent) is not { } item)
            return null;

        for (var i = 0; i < inventory.slots.Count; i++)
        {
            if (inventory.slots[i] is { isEmpty: false } slot && slot.stack.itemId == item.id)
                return slot;
        }

        return null;
    }

    public static uint GetItemCount(this ITarvexInventory inventory, uint itemId)
    {
        var count = 0u;
        for (var i = 0; i < inventory.slots.Count; i++)
        {
            if (inventory.slots[i].stack is var stack && stack.itemId == itemId)
                count += stack.count;
        }

        return count;
    }

    /// <summary>
    /// An item that is not stackable counts as a stack of one, so each piece needs a slot of its
    /// own.
    /// </summary>
    public static uint GetStackLimit(this ITarvexItemInfoEntity item) => item.stackable?.limit ?? 1;

    public static uint GetItemFreeSpace(this ITarvexInventory inventory, ITarvexItemInfoEntity item) => inventory.slots.GetItemFreeSpace(item);

    /// <summary>How many more of the item the slots take.</summary>
    public static uint GetItemFreeSpace(this IReadOnlyList<ITarvexInventorySlot> slots, ITarvexItemInfoEntity item)
    {
        // The sum is kept in 64 bits, because many slots with a high limit could exceed a uint.
        var (limit, space) = (item.GetStackLimit(), 0ul);
        for (var i = 0; i < slots.Count; i++)
        {
            var slot = slots[i];
            // A slot with another item counts as filled to the limit and so adds nothing. With a
            // limit of 10, an empty slot adds 10, one with 7 of the item adds 3. The test below
            // also keeps the subtraction from wrapping when a slot holds more than the limit.
            var held = slot.isEmpty ? 0 : slot.stack.itemId == item.id ? slot.stack.count : limit;
            if (held < limit && slot.CanAcceptStack(item) == CanAcceptStackResult.Ok)
                space += limit - held;
        }

        // Capped instead of cut off, so that huge room does not turn into a small number.
        return (uint)Math.Min(space, uint.MaxValue);
    }

    /// <summary>
    /// An unknown item is refused even for a count of 0, while a known one with a count of 0 is
    /// accepted.
    /// </summary>
    public static bool CanAccept(this IReadOnlyList<ITarvexInventorySlot> slots, ITarvexRefsWorld refs, uint itemId, uint count) =>
        refs.itemInfo[itemId] is { } item && slots.GetItemFreeSpace(item) >= count;

    public static bool CanAcceptStackCount(this ITarvexInventory inventory, ITarvexRefsWorld refs, uint itemId, uint count) =>
        inventory.slots.CanAccept(refs, itemId, count);

    public static bool CanAcceptAnyOfStack(this ITarvexInventory inventory, ITarvexRefsWorld refs, uint itemId) =>
        inventory.slots.CanAccept(refs, itemId, 1);

    public static bool CanAcceptAnyOfStack(this ITarvexInventory inventory, ITarvexRefsWorld refs, ITarvexInventory source) =>
        inventory.slots.CanAcceptAny(refs, source.slots);

    /// <summary>Whether at least one item of the source would find a place.</summary>
    public static bool CanAcceptAny(
        this IReadOnlyList<ITarvexInventorySlot> slots, ITarvexRefsWorld refs, IReadOnlyList<ITarvexInventorySlot> source)
    {
        for (var i = 0; i < source.Count; i++)
        {
            // Tries each stack alone and with a single piece, so true does not promise that a
            // whole stack, or all of them, would fit.
            if (!source[i].isEmpty && slots.CanAccept(refs, source[i].stack.itemId, 1))
                return true;
        }

        return false;
    }

    /// <summary>Whether all the stacks together would fit.</summary>
    public static bool CanMoveStacks(
        this IReadOnlyList<ITarvexInventoryStack> stacks, ITarvexInventory inventory, ITarvexInfoSpace<ITarvexItemInfoEntity> items)
    {
        // Stacks of one item are added up first, because their remainders can share a slot: with a
        // limit of 10, two stacks of 6 need two slots together, as 12, and two of 10 also need
        // two.
        var left = new Dictionary<uint, ulong>();
        foreach (var stack in stacks.Where(stack => !stack.IsEmpty()))
            left[stack.itemId] = left.GetValueOrDefault(stack.itemId) + stack.count;

        var freeSlots = 0ul;
        foreach (var slot in inventory.slots)
        {
            // Started stacks take their share before any free slot is counted on. With a limit of
            // 10, a slot holding 7 lowers a wanted 12 to 9. The inner Math.Min makes the room 0
            // when a slot is over the limit.
            if (slot.isEmpty)
                freeSlots++;
            else if (left.TryGetValue(slot.stack.itemId, out var count) && items[slot.stack.itemId] is { } item)
                left[item.id] = count - Math.Min(count, item.GetStackLimit() - Math.Min(item.GetStackLimit(), slot.stack.count));
        }

        var wantedSlots = 0ul;
        foreach (var (itemId, count) in left.Where(entry => entry.Value > 0))
        {
            // An unknown item cannot be placed, and a limit of 0 would divide by zero below.
            if (items[itemId]?.GetStackLimit() is not ({ } limit and > 0))
                return false;

            // Rounds up, since a begun stack takes a whole slot: 9 left with a limit of 10 gives
            // 18 / 10 = 1, and 11 gives 20 / 10 = 2.
            wantedSlots += (count + limit - 1) / limit;
        }

        return wantedSlots <= freeSlots;
    }

    public static bool HasEffect(this ITarvexInventorySlot slot, ItemEffectKind kind) => !slot.isEmpty && slot.GetItemInfo()?.effect?.kind == kind;

    /// <summary>Whether something in it has the effect.</summary>
    public static bool HasEffect(this ITarvexInventory inventory, ItemEffectKind kind)
    {
        for (var i = 0; i < inventory.slots.Count; i++)
        {
            if (inventory.slots[i].HasEffect(kind))
                return true;
        }

        return false;
    }

    public static bool IsMoney(this ITarvexInventoryStack stack) => stack.itemId is BollarItemId or ChachingItemId;
    public static bool IsMoney(this ITarvexItemInfoEntity item) => item.id is BollarItemId or ChachingItemId;
    public static bool IsQuick(this ITarvexInventorySlot slot) => slot is { index: 1 or 2, inventory: UserEquipmentComponent };

    /// <summary>The row of what the slot holds.</summary>
    public static ITarvexItemInfoEntity? GetItemInfo(this ITarvexInventorySlot slot) =>
        slot.inventory?.GetRefs().itemInfo[slot.stack.itemId];

    /// <summary>
    /// The bound is tested on the uint before the cast, so even an index above int.MaxValue gives
    /// null instead of throwing.
    /// </summary>
    private static T? GetSlot<T>(this IReadOnlyList<T> slots, uint index) where T : class => index < slots.Count ? slots[(int)index] : null;

    /// <summary>
    /// Generic so that a container gets back its own InventorySlot, which can be changed, and an
    /// interface only its interface.
    /// </summary>
    private static T? FindEmptySlot<T>(this IReadOnlyList<T> slots) where T : class, ITarvexInventorySlot
    {
        for (var i = 0; i < slots.Count; i++)
        {
            if (slots[i].isEmpty)
                return slots[i];
        }

        return null;
    }

    private static int GetEmptySlotCount(this IReadOnlyList<ITarvexInventorySlot> slots)
    {
        var count = 0;
        for (var i = 0; i < slots.Count; i++)
        {
            if (slots[i].isEmpty)
                count++;
        }

        return count;
    }
}
