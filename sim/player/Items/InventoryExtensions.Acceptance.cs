/*
 * Decides which slot takes which item, and gives the reason when it doesn't. CanAcceptFrom is the
 * full check for a move between slots: it asks first whether the source may let the item go, then
 * applies chest and trade rules, and ends in CanAcceptStack, which sees only the destination and
 * the item. The type of the inventory component selects the rule. CanAcceptItemMove is a coarser
 * answer for a whole inventory. Nothing is moved here.
 */
using static Tarvex.Core.CanAcceptStackResult;
using static Tarvex.Core.CanCanAcceptStackResultExtensions;

namespace Tarvex.Core;

// Which slot takes which item.
public static partial class InventoryExtensions
{
    /// <summary>The size of an inventory without a bag.</summary>
    public const uint BaseInventorySize = 10;

    /// <summary>
    /// The first match wins. A dress part outside the range from Jacket to Hat counts as Other;
    /// IsStored compares the result with the kind a storage takes.
    /// </summary>
    public static InventorySlotAcceptedKind GetItemSlotType(this ITarvexItemInfoEntity item) => item switch
    {
        { weapon: not null } => InventorySlotAcceptedKind.Weapon,
        { dress.part: >= DressPart.Jacket and <= DressPart.Hat } or { bag: not null } => InventorySlotAcceptedKind.Dress,
        _ => InventorySlotAcceptedKind.Other,
    };

    /// <summary>Whether the slot is one for such items.</summary>
    public static CanAcceptStackResult CanAcceptStack(this ITarvexInventorySlot slot, ITarvexItemInfoEntity item) => slot.inventory switch
    {
        UserEquipmentComponent { entity: { } user } => user.HasTierMismatch(item) ? TierMismatch : FromBool(FitsEquipmentSlot(slot.index, item)),
        UserInventoryComponent or UserTradeInventoryComponent => Ok,
        ShopInventoryComponent { entity: { } shop } => FromBool(IsBoughtBy(shop.space.refs.shopInfo[shop.id]?.type?.type, item)),
        FieldCollectionComponent { entity: { } building } => FromBool(IsCollected(building, slot, item)),
        FieldInventoryComponent { entity: { } holder } => FromBool(IsStored(holder.GetBuildingInfo(), item)),
        FieldEquipmentComponent { entity: { } station } => CanAcceptStationInput(station, slot.index, item),
        _ => NotOk,
    };

    /// <summary>Whether what one slot holds may go into the other.</summary>
    public static CanAcceptStackResult CanAcceptFrom(this ITarvexInventorySlot to, ITarvexInventorySlot from)
    {
        // An empty source has nothing to move.
        if (from.GetItemInfo() is not { } item)
            return NotOk;
        if (!from.CanLeaveBagSlot(to))
            return ItemInBag;
        // Needed here because CanAcceptStack takes any item for an inventory without building
        // info, chests included.
        if (to.inventory is FieldInventoryComponent { entity.chestComp: { } chest } && !chest.CanAcceptItem(item))
            return ItemNotExchangeable;

        // Slot 0 of a charm bench decides what the other slots may hold. So it can't be swapped
        // with them, and its charm can't leave while any slot from 1 on is filled.
        if (from.inventory is FieldEquipmentComponent { entity: { } bench } equipment && bench.GetBuildingInfo()?.charm is not null)
        {
            if (to.inventory == from.inventory && (to.index == 0 || from.index == 0))
                return NotOk;
            if (from.index == 0 && CountHeld(equipment, first: 1) > 0)
                return CharmEquipNotEmpty;
        }

        // Items can be taken back out of the trade inventory only in downtown.
        if (from.inventory is UserTradeInventoryComponent { entity: { } trader } && !trader.IsInDowntown())
            return NotOk;

        // Trade rules are asked before the slot, whose own answer for a trade inventory is a plain
        // Ok.
        var posted = to.inventory is UserTradeInventoryComponent { entity: { } seller }
            ? ToAcceptStackResult(seller.CanTradePost(from.stack))
            : Ok;
        return posted == Ok ? to.CanAcceptStack(item) : posted;
    }

    /// <summary>
    /// Equipment and collections give NotOk, as does null: what they take depends on the single
    /// slot, which is not known here.
    /// </summary>
    public static CanAcceptItemMoveResult CanAcceptItemMove(this ITarvexInventory? inventory, ITarvexItemInfoEntity item) => inventory switch
    {
        FieldInventoryComponent { entity.chestComp: { } chest } when !chest.CanAcceptItem(item) => CanAcceptItemMoveResult.ItemNotExchangeable,
        FieldInventoryComponent or ShopInventoryComponent or UserTradeInventoryComponent or UserInventoryComponent => CanAcceptItemMoveResult.Ok,
        _ => CanAcceptItemMoveResult.NotOk,
    };

    /// <summary>A worn bag stays on while more is carried than would fit without it. Other slots may always be left.</summary>
    /// <param name="to">Where the bag goes, null when it is thrown away. A bag that lies there takes its place.</param>
    public static bool CanLeaveBagSlot(this ITarvexInventorySlot from, ITarvexInventorySlot? to)
    {
        // The rule concerns only the bag slot of a user who has an inventory.
        if (from is not { index: EquipmentSlot.Bag, inventory: UserEquipmentComponent { entity: { } user } } || user.inventoryComp is not { } inventory)
            return true;

        var replacement = to?.GetItemInfo()?.bag;
        var carried = CountHeld(inventory, first: 0);
        // The bag itself will need a slot there, unless it changes places with another bag.
        if (to?.inventory is UserInventoryComponent && replacement is null)
            carried++;

        // With 10 slots filled, a bag can be thrown away (10 <= 10) but not put into the inventory
        // (11 > 10). Swapped for a bag of size 5, it may leave with up to 15 filled.
        return carried <= BaseInventorySize + (replacement?.size ?? 0);
    }

    /// <summary>
    /// The remaining slots are for clothes, and their index equals the number of the dress part
    /// they take.
    /// </summary>
    private static bool FitsEquipmentSlot(uint index, ITarvexItemInfoEntity item) => index switch
    {
        EquipmentSlot.Weapon => item.weapon is not null,
        EquipmentSlot.Quick or EquipmentSlot.Quick2 => item.weapon is not null || item.consumable is not null,
        EquipmentSlot.Grenade => item.grenade is not null,
        EquipmentSlot.Bag => item.bag is not null,
        EquipmentSlot.Charm => item.charm is not null,
        _ => item.dress is { } dress && (uint)dress.part == index,
    };

    /// <summary>
    /// Only these two kinds of shop take items from a player, each its own sort.
    /// </summary>
    private static bool IsBoughtBy(ShopType? shop, ITarvexItemInfoEntity item) => shop switch
    {
        ShopType.Atm => item.id == BollarItemId,
        ShopType.Antique => item.antique is not null,
        _ => false,
    };

    /// <summary>
    /// The slot's index picks the stack of the recipe. When 5 are wanted, a slot with 4 still
    /// accepts and one with 5 does not; a slot beyond the recipe takes nothing.
    /// </summary>
    private static bool IsCollected(FieldEntity building, ITarvexInventorySlot slot, ITarvexItemInfoEntity item) =>
        building.GetCollectionRecipe() is { } recipe && slot.index < recipe.stacks.Count
        && recipe.stacks[(int)slot.index] is var wanted && wanted.itemId == item.id && slot.stack.count < wanted.count;

    /// <param name="building">Null for chests, corpses and agents.</param>
    private static bool IsStored(ITarvexBuildingInfoEntity? building, ITarvexItemInfoEntity item) => building switch
    {
        null => true,
        { workbench: not null } or { recycler: not null } or { charm: not null } => false,
        { storage.slotAcceptedKind: not InventorySlotAcceptedKind.All and var kind } => item.GetItemSlotType() == kind,
        _ => true,
    };

    private static CanAcceptStackResult CanAcceptStationInput(FieldEntity station, uint index, ITarvexItemInfoEntity item)
    {
        var building = station.GetBuildingInfo();
        if (building?.recycler is not null)
            return Ok;
        // A missing inventory is refused like a filled one: the comparison with true fails for
        // null as well.
        if (building?.charm is not { } bench || station.inventoryComp?.IsEmpty() != true)
            return NotOk;
        if (index == 0)
            return item.charm is null ? CanPutOnlyCharm : Ok;

        // The first slot says which charm is merged, and its recipe how many of them it takes.
        var equipment = station.equipmentComp!;
        // Slots from 1 on may fill up to one less than the recipe's stacks: with 4 stacks, a third
        // charm is accepted while 2 are held and refused at 3. The item's rarity, 0 if it has
        // none, must not exceed the bench's tier.
        if (station.GetCharmCraftInfo()?.recipe is not { } recipe || recipe.stacks.Count - 1 <= CountHeld(equipment, first: 1)
            || (item.rare?.val ?? 0) > bench.tier)
            return NotOk;

        var charm = equipment.slots[0];
        // Further charms must have the same item id as the one in slot 0.
        return charm.isEmpty ? PutCharmInFirstSlot : charm.itemId == item.id ? Ok : CanPutOnlySameCharm;
    }

    /// <summary>
    /// Counts filled slots, not items: a stack of 20 is 1. With first set to 1, slot 0 is left out.
    /// </summary>
    private static int CountHeld(ITarvexInventory inventory, int first)
    {
        var count = 0;
        for (var i = first; i < inventory.slots.Count; i++)
        {
            if (!inventory.slots[i].isEmpty)
                count++;
        }

        return count;
    }

    /// <summary>
    /// Results without a counterpart become a plain NotOk.
    /// </summary>
    private static CanAcceptStackResult ToAcceptStackResult(UserExtensions.CanTradePostResult result) => result switch
    {
        UserExtensions.CanTradePostResult.Ok => Ok,
        UserExtensions.CanTradePostResult.NotTradable => TradeItemNotTradable,
        UserExtensions.CanTradePostResult.WrongDurability => TradeItemWrongDurability,
        UserExtensions.CanTradePostResult.WrongRarity => TradeItemWrongRarity,
        UserExtensions.CanTradePostResult.WrongTier => TradeItemWrongTier,
        UserExtensions.CanTradePostResult.LimitReached => TradeLimitReached,
        _ => NotOk,
    };
}

/// <summary>
/// Converts between plain answers and results with a reason; the rules above use FromBool where
/// they have no special reason to give.
/// </summary>
public static class CanCanAcceptStackResultExtensions
{
    public static CanAcceptStackResult FromBool(bool value) => value ? Ok : NotOk;
    /// <summary>
    /// The reason is lost here: each result other than Ok becomes false.
    /// </summary>
    public static bool ToBool(this CanAcceptStackResult result) => result == Ok;
}
