namespace Tarvex.Server;

/// <summary>Puts a stack into the bag, as much of it as fits.</summary>
public sealed class AdminGiveItemSystem(ServerUser user) : ServerCommandSystem<InputAdminGiveItemComponent>(user)
{
    protected override void Execute(InputAdminGiveItemComponent command)
    {
        // Damage and armour belong to the kind of item, not to the single one.
        _user.entity.inventoryComp?.AddStack((uint)command.item, command.count, Limit(command.charge), Limit(command.durability));
    }

    private static ushort Limit(uint value) => (ushort)Math.Min(value, ushort.MaxValue);
}

public sealed class AdminClearInventorySystem(ServerUser user) : ServerCommandSystem<InputAdminClearInventoryComponent>(user)
{
    protected override void Execute(InputAdminClearInventoryComponent command)
    {
        foreach (var slot in _user.entity.inventoryComp?.slots ?? [])
            slot.Clear();
    }
}

/// <summary>Makes an item or a building out of nothing. Rooms are not among them: the home has to grow with them.</summary>
public sealed class AdminFreeCraftSystem(ServerUser user) : ServerCommandSystem<InputAdminFreeCraftComponent>(user)
{
    protected override void Execute(InputAdminFreeCraftComponent command)
    {
        if (_realm.refs.craftInfoSpace.GetEntity(command.craftId) is not { } craft)
            return;

        if (craft.resultItemComp is { } item)
            _user.Give(item.id, 1);
        if (craft.resultBuildingComp is { } building)
            _user.buildingSpace.EnsureEntity(building.id).AddBought(1);
    }
}
