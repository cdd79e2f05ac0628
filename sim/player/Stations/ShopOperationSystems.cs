/*
 * Handles four requests at stations in the field: buying an item, buying a perk slot, turning
 * bills into money and selling an antique. Each Execute finds the station, checks its kind or
 * stock, the distance and what the trade needs, and leaves through Fail at the first thing that
 * does not fit. Nothing changes before the last check has passed, because no step here undoes a
 * half-made trade. Goods on offer or handed in lie in the user's own shopSpace under the shop id,
 * not on the field entity.
 */
namespace Tarvex.Core.Systems.Field;

/// <summary>
/// The bought stack keeps the charge and durability that it had in the shop, and the stock slot
/// shrinks by the same count.
/// </summary>
public sealed class ShopBuyOperationSystem(FieldSpace space, IServerRealm realm)
    : StationOperationSystem<InputShopBuyComponent>(space, realm, "Shop buy request is rejected because ")
{
    protected override bool Execute(IServerUser user, FieldEntity agent, InputShopBuyComponent command)
    {
        if (_space.GetEntity(command.shopFieldId) is not { } shop)
            return Fail(user, "field entity is not found");
        if (!IsNear(agent, shop))
            return Fail(user, "user is too far away from the shop");
        // The var pattern matches whatever comes, so it only names the id, which tracking needs
        // later. The stock lookup behind it decides whether the request fails.
        if (user.entity.DeduceShopId(shop) is var shopId && user.shopSpace[shopId]?.inventoryComp is not { } stock)
            return Fail(user, "shop entity is not found");
        if (stock.GetSlot(command.slot) is not { } slot)
            return Fail(user, "slot index is out of range");
        // A count of zero is refused too, so that an empty trade is neither logged nor tracked.
        if (command.count == 0 || slot.isEmpty || slot.count < command.count)
            return Fail(user, "slot has not enough items");

        var stack = slot.stack.WithCount(command.count);
        // Comparing with true also refuses a user without an inventory, so inventoryComp is known
        // to exist when the stack is added below.
        if (user.entity.inventoryComp?.CanAcceptStackCount(_space.refs, stack.itemId, stack.count) != true)
            return Fail(user, "user has no space for items");
        if (_space.refs.itemInfo[stack.itemId] is not { } item)
            return Fail(user, "item info is not found");

        // The products are taken as ulong because a uint would wrap: 100,000 * 50,000 is
        // 5,000,000,000, above the uint limit of 4,294,967,295, and CanPay would then see a far
        // lower price.
        var (bollars, chachings) = ((ulong)(item.price?.bollars ?? 0) * stack.count, (ulong)(item.price?.chaching ?? 0) * stack.count);
        if (!user.entity.CanPay(bollars, chachings))
            return Fail(user, "user cannot pay");

        user.entity.inventoryComp.AddStack(stack.itemId, stack.count, stack.charge, stack.durability);
        slot.Remove(stack.count);
        user.entity.PayUnchecked((uint)bollars, (uint)chachings);
        user.Track(TrackGroup.Trade, TrackAction.Buy, item: (int)item.id, itemExt: (int)shopId, value: (int)stack.count)
            .SetPrice((int)bollars, (int)chachings);
        user.Log($"Bought {stack.count} '{item.ident?.name ?? item.id.ToString()}' from '{shop.id}' shop");
        return true;
    }
}

/// <summary>
/// Widens the user's perk container by one slot per request. GetNextSlotPrice sets the price, and
/// null from it means that there is no further slot to buy.
/// </summary>
public sealed class BuyPerkSlotOperationSystem(FieldSpace space, IServerRealm realm)
    : StationOperationSystem<InputBuyPerkSlotComponent>(space, realm, "Buy perk slot request is rejected because ")
{
    protected override bool Execute(IServerUser user, FieldEntity agent, InputBuyPerkSlotComponent command)
    {
        if (_space.GetEntity(command.shopFieldId) is not { } shop)
            return Fail(user, "field entity is not found");
        if (_space.refs.shopInfo[user.entity.DeduceShopId(shop)] is not { type.type: ShopType.Perk } info)
            return Fail(user, "field entity is not a perk shop");
        if (!IsNear(agent, shop))
            return Fail(user, "user is too far away from the shop");
        if (user.entity.GetNextSlotPrice() is not { } price)
            return Fail(user, "cannot buy more slots");
        if (!user.entity.CanPay(price, 0))
            return Fail(user, "not enough bollars");

        user.entity.PayUnchecked(price, 0);
        // The perks component is created only now, if it is missing, so a refused request leaves
        // the user as it was.
        var perks = user.entity.EnsurePerksComp().container;
        perks.SetSize((uint)perks.slots.Count + 1);
        // The slots are counted after SetSize, so a user who had 3 is tracked with 4.
        user.Track(TrackGroup.Trade, TrackAction.Buy_Perk_Slot, item: perks.slots.Count, itemExt: (int)info.id).SetPrice((int)price, 0);
        return true;
    }
}

/// <summary>Turns the bills that the player put into the machine into money.</summary>
public sealed class AtmExchangeOperationSystem(FieldSpace space, IServerRealm realm)
    : StationOperationSystem<InputAtmExchangeComponent>(space, realm, "Atm exchange request is rejected because ")
{
    protected override bool Execute(IServerUser user, FieldEntity agent, InputAtmExchangeComponent command)
    {
        if (_space.GetEntity(command.atmId) is not { shopComp: { } shop } atm)
            return Fail(user, "field entity is not found");
        if (_space.refs.shopInfo[shop.id]?.type is not { } type)
            return Fail(user, "shop info is not found");
        if (type.type != ShopType.Atm)
            return Fail(user, "field entity is not atm");
        if (!IsNear(agent, atm))
            return Fail(user, "user is too far away from the atm");
        if (user.shopSpace[shop.id]?.inventoryComp?.GetSlot(0) is not { isEmpty: false } slot)
            return Fail(user, "atm has no bollars");
        if (slot.itemId != InventoryExtensions.BollarItemId)
            return Fail(user, "atm has wrong items");

        // Read before the slot is cleared, since money, tracking and log all need it. One bill is
        // worth one bollar, so 250 bills add 250.
        var count = slot.count;
        user.entity.AddMoney(count, 0);
        // The price is negative because money goes to the user here; purchases track it as
        // positive.
        user.Track(TrackGroup.Atm, TrackAction.Deposit).SetPrice(-(int)count, 0);
        user.Log($"exchanged {count} bollars at atm");
        slot.Clear();
        return true;
    }
}

/// <summary>
/// Takes the whole stack in slot 0 at the antique price of its item. The request names no count, so
/// a part of the stack cannot be sold.
/// </summary>
public sealed class AntiqueExchangeOperationSystem(FieldSpace space, IServerRealm realm)
    : StationOperationSystem<InputAntiqueExchangeComponent>(space, realm, "Exchange request is rejected because ")
{
    protected override bool Execute(IServerUser user, FieldEntity agent, InputAntiqueExchangeComponent command)
    {
        if (_space.GetEntity(command.antiqueId) is not { shopComp: { } shop } entity)
            return Fail(user, "field entity is not found");
        if (_space.refs.shopInfo[shop.id] is not { type: { } type } info)
            return Fail(user, "shop info is not found");
        if (type.type != ShopType.Antique)
            return Fail(user, "field entity is not antique shop");
        if (!IsNear(agent, entity))
            return Fail(user, "user is too far away from the antique shop");
        if (user.shopSpace[info.id]?.inventoryComp?.GetSlot(0) is not { isEmpty: false } slot)
            return Fail(user, "antique shop has no items");
        if (slot.GetItemInfo() is not { antique: { } antique } item)
            return Fail(user, "antique shop has wrong items");

        var count = slot.count;
        // Multiplied as ulong and then capped: 3 items at 40 pay 120, while 1,000 items at
        // 5,000,000 would make 5,000,000,000 and pay 4,294,967,295. Without the cap the cast to
        // uint would drop the upper bits and pay much less.
        var total = (uint)Math.Min((ulong)antique.price * count, uint.MaxValue);
        user.entity.AddMoney(total, 0);
        user.Track(TrackGroup.Trade, TrackAction.Sell, item: (int)item.id, itemExt: (int)info.id, value: (int)count).SetPrice(-(int)total, 0);
        user.Log($"exchanged {count} {item.ident?.name ?? item.id.ToString()} for {total} bollars at antique shop");
        slot.Clear();
        return true;
    }
}
