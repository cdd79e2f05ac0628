namespace Tarvex.Core.Systems.User;

/// <summary>Fits the inventory to the worn bag.</summary>
public sealed class InventorySizeSystem(IUser user) : IExecuteSystem
{
    public void Execute()
    {
        var inventory = user.entity.EnsureInventoryComp().container;
        var size = user.entity.GetActiveInventorySlotsCount();

        // Whatever became of the bag, no item disappears with it.
        for (var i = inventory.slots.Count; i > size; i--)
        {
            if (!inventory.slots[i - 1].isEmpty)
                size = (uint)i;
        }

        if (size != inventory.slots.Count)
            inventory.SetSize(size);
    }
}
