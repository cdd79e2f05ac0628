/*
 * Holds the slots of an inventory in a container that several components can share, and tracks
 * when they change. A change to a slot goes through Set, which stores the stack and calls
 * MarkChanged; that stamps the slot with the current tick and tells the container. Slots take
 * their clock from the container.
 */
namespace Tarvex.Core;

public interface ITarvexInventorySlot : ITickChanging
{
    uint index { get; }
    ITarvexInventory? inventory { get; }
    ITarvexInventoryStack stack { get; }
    bool isEmpty { get; }
}

public interface ITarvexInventory : IComponent, ITickChanging
{
    IReadOnlyList<ITarvexInventorySlot> slots { get; }
}

public sealed class InventorySlot(InventoryContainer container, uint index) : InventoryStackImpl, ITarvexInventorySlot
{
    public uint index { get; } = index;
    public InventoryContainer container { get; } = container;
    /// <summary>
    /// A new slot counts as changed in the tick it is made.
    /// </summary>
    public Tick changedTick { get; set; } = container.currentTick;
    public Tick currentTick => container.currentTick;

    /// <summary>For a player's slot the user's component, not the agent's that shares it.</summary>
    public ITarvexInventory? inventory => container.owner;

    ITarvexInventoryStack ITarvexInventorySlot.stack => this;

    public override void Set(InventoryStack newStack)
    {
        base.Set(newStack);
        MarkChanged();
    }

    public void Clear() => Set(InventoryStack.empty);

    public void MarkChanged()
    {
        // The container has to hear of a slot once a tick, so further changes in the same tick end
        // here.
        if (changedTick == currentTick)
            return;

        changedTick = currentTick;
        container.MarkChanged();
    }
}

/// <summary>The slots of an inventory. A player's are shared by the user and the agent.</summary>
public sealed class InventoryContainer : ArrayContainer<InventorySlot>
{
    /// <summary>
    /// The first owner in the list speaks for the container; with no owners the result is null.
    /// </summary>
    public ITarvexInventory? owner => owners.Count > 0 ? (ITarvexInventory)owners[0] : null;

    protected override InventorySlot CreateEntry(uint index) => new(this, index);
    /// <summary>
    /// Only the contents count, not the tick of the last change.
    /// </summary>
    protected override bool AreEqual(InventorySlot slot, InventorySlot other) => slot.stack == other.stack;
    /// <summary>
    /// Goes through Set so that the target slot is marked as changed.
    /// </summary>
    protected override void Copy(InventorySlot from, InventorySlot to) => to.Set(from.stack);
}

public abstract class InventoryComponent<TEntity> : SharedComponent<TEntity, InventoryContainer>, ITarvexInventory
    where TEntity : class, ITickChangeableEntity
{
    public IReadOnlyList<InventorySlot> slots => container.slots;
    IReadOnlyList<ITarvexInventorySlot> ITarvexInventory.slots => slots;

    /// <summary>
    /// An index past the end gives null instead of throwing.
    /// </summary>
    public InventorySlot? GetSlot(uint index) => index < slots.Count ? slots[(int)index] : null;
}
