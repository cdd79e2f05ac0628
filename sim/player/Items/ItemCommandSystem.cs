namespace Tarvex.Core.Systems.User;

/// <summary>Changes slots. The client predicts it for its own player.</summary>
public abstract class ItemCommandSystem<T>(IUser user) : UserCommandSystem<T>(user) where T : class
{
    /// <summary>The player's agent in the present field.</summary>
    protected FieldEntity? _agent;
    private FieldSpace? _field;

    protected sealed override void Execute(T command)
    {
        (_field, _agent) = _user.realm.GetCurrentFieldSpace(_user.entity);
        if (Apply(command))
            CompressBag();
    }

    /// <summary>True when slots changed.</summary>
    protected abstract bool Apply(T command);

    protected InventoryContainer? DecodeInventory(InventoryCode code, uint target) => DragUtils.DecodeInventory(_user, _field, code, target);
    protected InventorySlot? DecodeSlot(InventoryCode code, uint slot, uint target) => DragUtils.DecodeSlot(_user, _field, code, slot, target);
    protected bool IsEditable(InventorySlot slot) => DragUtils.IsEditable(slot, _agent);

    /// <summary>Brings what lies beyond the end of a smaller inventory into its free slots.</summary>
    private void CompressBag()
    {
        if (_user.entity is not { inventoryComp: { } inventory, equipmentComp: not null })
            return;

        var (capacity, free) = (_user.entity.GetActiveInventorySlotsCount(), 0);
        for (var i = (int)capacity; i < inventory.slots.Count; i++)
        {
            var slot = inventory.slots[i];
            if (slot.isEmpty)
                continue;

            while (free < capacity && !inventory.slots[free].isEmpty)
                free++;
            if (free >= capacity)
            {
                _user.LogError($"failed to compress bag ({slot.count}x item: {slot.itemId})");
                continue;
            }

            inventory.slots[free].Set(slot.stack);
            slot.Clear();
        }
    }
}
