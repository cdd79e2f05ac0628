namespace Tarvex.Core;

/// <summary>
/// Names slots in item commands by a code for the inventory, the id of the one foreign entity involved, and an index; and says which
/// slots a player may touch.
/// </summary>
public static class DragUtils
{
    private const int CodeBits = 3;
    private const byte CodeMask = (1 << CodeBits) - 1;

    public static InventoryCode GetInventoryCode(ITarvexInventory? inventory) => inventory switch
    {
        UserInventoryComponent => InventoryCode.UserInventory,
        UserEquipmentComponent => InventoryCode.UserEquipment,
        FieldInventoryComponent => InventoryCode.TargetInventory,
        FieldEquipmentComponent => InventoryCode.TargetEquipment,
        ShopInventoryComponent => InventoryCode.ShopInventory,
        UserTradeInventoryComponent => InventoryCode.TradeInventory,
        _ => throw new ArgumentException("Bad type of inventory"),
    };

    public static InventoryCode GetSlotCode(ITarvexInventorySlot slot) => GetInventoryCode(slot.inventory);

    public static byte PackDragMode(ITarvexInventorySlot source, ITarvexInventorySlot destination) =>
        Pack(GetSlotCode(source), GetSlotCode(destination));

    public static byte PackSlotAndInv(ITarvexInventorySlot source, ITarvexInventory destination) =>
        Pack(GetSlotCode(source), GetInventoryCode(destination));

    /// <summary>0 for the player's own inventories.</summary>
    public static uint GetInventoryTarget(ITarvexInventory? inventory) => inventory?.entity switch
    {
        FieldEntity or ShopEntity => inventory.entity.id,
        UserEntity => 0,
        _ => throw new ArgumentException("Bad inventory provided"),
    };

    /// <summary>The one of the two that is not the player's own.</summary>
    public static uint DeduceTarget(ITarvexInventory? source, ITarvexInventory? destination) =>
        GetInventoryTarget(source?.entity is UserEntity ? destination : source);

    public static (InventoryCode source, InventoryCode destination) UnpackDragMode(byte mode) =>
        ((InventoryCode)(mode & CodeMask), (InventoryCode)(mode >> CodeBits & CodeMask));

    /// <summary>Null when there is no such inventory, or it is another player's.</summary>
    public static InventoryContainer? DecodeInventory(IUser user, FieldSpace? field, InventoryCode code, uint target) => code switch
    {
        InventoryCode.TargetInventory => GetTarget(user, field, target)?.inventoryComp?.container,
        InventoryCode.TargetEquipment => GetTarget(user, field, target)?.equipmentComp?.container,
        InventoryCode.UserInventory => user.entity.inventoryComp?.container,
        InventoryCode.UserEquipment => user.entity.equipmentComp?.container,
        InventoryCode.ShopInventory => user.shopSpace[target]?.inventoryComp?.container,
        InventoryCode.TradeInventory => user.entity.tradeInventoryComp?.container,
        _ => null,
    };

    public static InventorySlot? DecodeSlot(IUser user, FieldSpace? field, InventoryCode code, uint slot, uint target) =>
        DecodeInventory(user, field, code, target)?.GetSlot(slot);

    /// <summary>Whether the player may change the slot now.</summary>
    /// <param name="agent">The player's own, null outside any field.</param>
    public static bool IsEditable(ITarvexInventorySlot slot, ITarvexFieldEntity? agent) => slot.inventory switch
    {
        UserEquipmentComponent => slot.index > 0 || !IsWeaponBusy(agent),
        UserInventoryComponent or UserTradeInventoryComponent => true,
        ShopInventoryComponent { entity: { } shop } =>
            shop.space.refs.shopInfo[shop.id]?.type?.type is ShopType.Atm or ShopType.Antique && IsAtShop(agent, shop.id),
        FieldEquipmentComponent { entity: { } holder } => agent is not null
            && (holder == agent ? slot.index > 0 || !IsWeaponBusy(agent) : IsEditable(holder, agent)),
        FieldInventoryComponent { entity: { } holder } => agent is not null && (holder == agent || IsEditable(holder, agent)),
        FieldCollectionComponent { entity: { } holder } => agent is not null && holder != agent && IsEditable(holder, agent),
        _ => false,
    };

    public static bool IsWeaponBusy(ITarvexFieldEntity? agent) => agent?.activity?.type == ActivityType.Attack;

    private static byte Pack(InventoryCode source, InventoryCode destination) => (byte)((int)destination << CodeBits | (int)source);

    /// <summary>Players share their slots with their agents, so an agent's id must not open them to others.</summary>
    private static FieldEntity? GetTarget(IUser user, FieldSpace? field, uint target) =>
        field?.GetEntity(target) is { } entity
        && (entity is { playerComp: null, botComp: null } || entity == user.realm.GetCurrentFieldSpace(user.entity).agent)
            ? entity
            : null;

    /// <summary>Slots of a shop can only be changed beside it: otherwise players in danger could bring their money to safety there.</summary>
    private static bool IsAtShop(ITarvexFieldEntity? agent, uint shopId)
    {
        if (agent is not FieldEntity { space: { } field })
            return false;

        foreach (var entity in field.GetGroup<FieldShopComponent>())
        {
            if (entity.shopComp!.id == shopId
                && agent.DistanceTo(entity, FieldExtensions.GetDistanceContext.Interact) <= TarvexRefsWorld.InteractionDistanceServer)
                return true;
        }

        return false;
    }

    private static bool IsEditable(FieldEntity holder, ITarvexFieldEntity agent)
    {
        if (agent.dead is not null || holder.lockedComp is not null || !agent.IsAllowedToLoot(holder))
            return false;

        var building = holder.GetBuildingInfo();
        if (building is { workbench: not null } or { recycler: not null } or { charm: not null })
            return true;

        return (building?.storage is not null || holder.chestComp is not null)
            && agent.DistanceTo(holder, FieldExtensions.GetDistanceContext.Interact) <= TarvexRefsWorld.InteractionDistanceServer;
    }
}
