using static Tarvex.Core.InventoryExtensions;

namespace Tarvex.Core;

// What the player owns. At home that includes what lies in the storages.
public static partial class UserExtensions
{
    /// <summary>
    /// All slots in the order in which new items look for a place: what holds something first, and the inventory before the equipment.
    /// </summary>
    public static IReadOnlyList<InventorySlot> GetSlots(this UserEntity user)
    {
        IReadOnlyList<InventorySlot> equipment = user.equipmentComp?.slots ?? [];
        IReadOnlyList<InventorySlot> inventory = user.inventoryComp?.slots ?? [];
        return
        [
            .. equipment.Where(slot => !slot.isEmpty),
            .. inventory.Where(slot => !slot.isEmpty),
            .. inventory.Where(slot => slot.isEmpty),
            .. equipment.Where(slot => slot.isEmpty),
        ];
    }

    public static IReadOnlyList<ITarvexInventorySlot> GetSlots(this ITarvexUserEntity user) => (user as UserEntity)?.GetSlots() ?? [];

    public static uint GetActiveInventorySlotsCount(this ITarvexUserEntity user) =>
        BaseInventorySize + (user.equipment?.GetSlot(EquipmentSlot.Bag) is { isEmpty: false } slot ? slot.GetItemInfo()?.bag?.size ?? 0 : 0);

    public static bool CanAcceptStack(this ITarvexUserEntity user, uint itemId, uint count)
    {
        if (user.space.refs.itemInfo[itemId] is not { } item)
            return false;

        return item.bag is not null ? user.CanAcceptBag(item) : user.inventory?.CanAcceptStackCount(user.space.refs, itemId, count) == true;
    }

    /// <summary>Even a full inventory accepts a bag that can be worn at once, in place of none or of a smaller one.</summary>
    public static bool CanAcceptBag(this ITarvexUserEntity user, ITarvexItemInfoEntity bag)
    {
        if (user.inventory?.CanAcceptAnyOfStack(user.space.refs, bag.id) == true)
            return true;
        if (user.equipment?.GetSlot(EquipmentSlot.Bag) is not { } slot || slot.CanAcceptStack(bag) != CanAcceptStackResult.Ok)
            return false;

        return slot.isEmpty || slot.GetItemInfo()?.bag is { } worn && worn.size < bag.bag?.size;
    }

    public static uint GetItemTotalCount(this ITarvexUserEntity user, ITarvexFieldSpace? field, uint itemId)
    {
        var count = user.inventory?.GetItemCount(itemId) ?? 0;
        foreach (var storage in GetHomeStorages(field))
            count += storage.GetItemCount(itemId);

        return count;
    }

    /// <param name="count">How many times the recipe is made.</param>
    public static bool HasItemsForRecipe(this ITarvexUserEntity user, ITarvexFieldSpace? field, ITarvexRecipe recipe, uint count) =>
        recipe.stacks.All(stack => user.GetItemTotalCount(field, stack.itemId) >= recipe.CountOf(stack.itemId) * count);

    public static void UncheckedRemoveItem(this UserEntity user, FieldSpace? field, uint itemId, uint count)
    {
        if (user.inventoryComp is { } inventory)
        {
            var taken = Math.Min(count, inventory.GetItemCount(itemId));
            inventory.RemoveItemCount(itemId, taken, SlotRunOrder.LastToFirst);
            count -= taken;
        }

        foreach (var storage in GetHomeStorages(field))
        {
            if (count == 0)
                return;

            var taken = Math.Min(count, storage.GetItemCount(itemId));
            ((FieldInventoryComponent)storage).RemoveItemCount(itemId, taken, SlotRunOrder.LastToFirst);
            count -= taken;
        }
    }

    public static void UncheckedRemoveItemsForRecipe(this UserEntity user, FieldSpace? field, ITarvexRecipe recipe, uint count)
    {
        foreach (var stack in recipe.stacks)
            user.UncheckedRemoveItem(field, stack.itemId, stack.count * count);
    }

    /// <summary>The shop that an entity sells from, 0 when none.</summary>
    public static uint DeduceShopId(this ITarvexUserEntity user, ITarvexFieldEntity entity) =>
        entity.shop?.id ?? user.space.refs.buildingInfo[entity.building?.infoId ?? 0]?.shop?.shopId ?? 0;

    /// <summary>What a workbench can make of the item in the slot: its own crafts, then those of the tiers below it.</summary>
    public static IEnumerable<uint> GetModifications(this ITarvexUserEntity user, ITarvexFieldEntity workbench, ITarvexInventorySlot slot)
    {
        var refs = user.space.refs;
        var building = refs.buildingInfo[workbench.building?.infoId ?? 0];
        while (building?.workbench is { } bench)
        {
            foreach (var craftId in bench.craftRecipeIds)
            {
                if (refs.craftInfo[craftId]?.sourceItem is { } source && source.id == slot.stack.itemId)
                    yield return craftId;
            }

            building = refs.buildingInfo[building.prevTier?.buildingId ?? 0];
        }
    }

    /// <summary>Several stacks of a recipe can ask for the same item.</summary>
    private static ulong CountOf(this ITarvexRecipe recipe, uint itemId) =>
        (ulong)recipe.stacks.Where(stack => stack.itemId == itemId).Sum(stack => stack.count);

    private static IEnumerable<ITarvexFieldInventory> GetHomeStorages(ITarvexFieldSpace? field)
    {
        if (field?.location.pin?.id != HomePinId)
            yield break;

        foreach (var entity in (IEnumerable<ITarvexFieldEntity>)field)
        {
            if (entity.inventory is { } inventory && entity.GetBuildingInfo()?.storage is not null)
                yield return inventory;
        }
    }
}
