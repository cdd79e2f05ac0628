namespace Tarvex.Core;

// How items come into slots and out of them.
public static partial class InventoryExtensions
{
    /// <summary>
    /// Fills the slots in the given order, so whoever calls puts those that hold something first. Stacks that grow take on the charge and
    /// durability of what comes.
    /// </summary>
    /// <param name="charge">Full when left out, and so is the durability.</param>
    /// <returns>How many found a place.</returns>
    public static uint AddStack(
        this IReadOnlyList<InventorySlot> slots, ITarvexItemInfoEntity item, uint count, ushort? charge = null, ushort? durability = null)
    {
        var (limit, left) = (item.GetStackLimit(), count);
        var added = new InventoryStack(
            item.id, count, charge ?? (ushort)(item.charge?.capacity ?? 0), durability ?? (ushort)(item.durable?.durability ?? 0));

        for (var i = 0; i < slots.Count && left > 0; i++)
        {
            var slot = slots[i];
            var held = slot.isEmpty ? 0 : slot.itemId == item.id ? slot.count : limit;
            if (held >= limit || slot.CanAcceptStack(item) != CanAcceptStackResult.Ok)
                continue;

            var put = Math.Min(left, limit - held);
            slot.Set(added.WithCount(held + put));
            left -= put;
        }

        return count - left;
    }

    public static uint AddStack(
        this IReadOnlyList<InventorySlot> slots, ITarvexRefsWorld refs, uint itemId, uint count, ushort? charge = null, ushort? durability = null) =>
        refs.itemInfo[itemId] is { } item ? slots.AddStack(item, count, charge, durability) : 0;

    public static uint AddStack(this IReadOnlyList<InventorySlot> slots, ITarvexRefsWorld refs, InventoryStack stack) =>
        slots.AddStack(refs, stack.itemId, stack.count, stack.charge, stack.durability);

    /// <summary>Fills stacks of the same item first, then free slots.</summary>
    public static uint AddStack<TEntity>(
        this InventoryComponent<TEntity> inventory, uint itemId, uint count, ushort? charge = null, ushort? durability = null)
        where TEntity : class, ITickChangeableEntity
    {
        using (inventory.slots.GetPooledRange(0, 0, out var slots))
            return slots.AddStack(inventory.GetRefs(), itemId, count, charge, durability);
    }

    /// <returns>How many were moved.</returns>
    public static uint TakeFrom(this IReadOnlyList<InventorySlot> slots, ITarvexRefsWorld refs, InventorySlot source)
    {
        var moved = slots.AddStack(refs, source.stack);
        source.Remove(moved);
        return moved;
    }

    public static uint TakeFrom(this IReadOnlyList<InventorySlot> slots, ITarvexRefsWorld refs, IReadOnlyList<InventorySlot> source)
    {
        var moved = 0u;
        for (var i = 0; i < source.Count; i++)
            moved += slots.TakeFrom(refs, source[i]);

        return moved;
    }

    /// <summary>
    /// What both slots hold once the player has put the first one onto the other: the same item fills it up, anything else changes places.
    /// Null when all stays as it is.
    /// </summary>
    /// <param name="agent">The player's own, null outside any field.</param>
    public static (InventoryStack source, InventoryStack destination)? FindExchange(
        this ITarvexInventorySlot source, ITarvexInventorySlot destination, ITarvexFieldEntity? agent)
    {
        if (source.isEmpty || source == destination || !DragUtils.IsEditable(source, agent) || !DragUtils.IsEditable(destination, agent)
            || destination.CanAcceptFrom(source) != CanAcceptStackResult.Ok)
            return null;

        var (put, held) = (source.stack.Copy(), destination.stack.Copy());
        if (source.GetItemInfo()?.stackable is { } stackable && (held.isEmpty || held.itemId == put.itemId))
        {
            var count = held.isEmpty ? 0 : held.count;
            var moved = Math.Min(put.count, stackable.limit - Math.Min(stackable.limit, count));

            // A full stack takes in nothing, so it must not take on charge and durability either.
            return moved == 0 ? null : (put.WithCount(put.count - moved), put.WithCount(count + moved));
        }

        return held.isEmpty || source.CanAcceptFrom(destination) == CanAcceptStackResult.Ok ? (held, put) : null;
    }

    /// <summary>Removes so many, or all that the slot holds.</summary>
    public static void Remove(this InventorySlot slot, uint count) => slot.Set(slot.stack.WithCount(slot.count - Math.Min(slot.count, count)));

    /// <summary>Removes so many of the item, or all there are.</summary>
    public static void RemoveItemCount<TEntity>(this InventoryComponent<TEntity> inventory, uint itemId, uint count, SlotRunOrder order)
        where TEntity : class, ITickChangeableEntity
    {
        var slots = inventory.slots;
        for (var i = 0; i < slots.Count && count > 0; i++)
        {
            var slot = slots[order == SlotRunOrder.FirstToLast ? i : slots.Count - 1 - i];
            if (slot.isEmpty || slot.itemId != itemId)
                continue;

            var taken = Math.Min(slot.count, count);
            slot.Remove(taken);
            count -= taken;
        }
    }

    /// <summary>A part of the slots, those that hold something first. The list goes back to its pool with the handle.</summary>
    /// <param name="count">0 for all up to the end.</param>
    public static PooledObject<CollectionPool<T>.PoolableList> GetPooledRange<T>(
        this IReadOnlyList<T> slots, uint start, uint count, out CollectionPool<T>.PoolableList range) where T : ITarvexInventorySlot
    {
        var handle = CollectionPool<T>.ListPool.Take(out range);
        var end = count == 0 ? slots.Count : (int)Math.Min((long)start + count, slots.Count);
        var first = (int)Math.Min(start, (uint)slots.Count);
        for (var i = first; i < end; i++)
        {
            if (!slots[i].isEmpty)
                range.Add(slots[i]);
        }

        for (var i = first; i < end; i++)
        {
            if (slots[i].isEmpty)
                range.Add(slots[i]);
        }

        return handle;
    }
}
