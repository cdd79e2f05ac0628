namespace Tarvex.Server;

/// <summary>Each player finds shops of his own in town. Their shelves are filled anew every day.</summary>
public sealed class ShopStockSystem(ServerUser user) : IExecuteSystem
{
    public void Execute()
    {
        foreach (var info in user.realm.refs.shopInfoSpace)
        {
            var shop = user.shopSpace.EnsureEntity(info.id);
            if (shop.updateComp is { } update && update.nextTick > shop.currentTick)
                continue;

            shop.SetUpdate(shop.currentTick.GetNextRollTick(user.realm.refs.globalEntity.shopComp!.rollPeriodMs));
            var shelf = shop.EnsureInventoryComp().container;
            shelf.SetSize((uint)(info.slotsComp?.scripts.Count ?? 0));

            // What lies in the slots of the cash machine and the dealer is the player's.
            if (info.typeComp?.type is ShopType.Atm or ShopType.Antique)
                continue;

            for (var i = 0; i < shelf.slots.Count; i++)
            {
                var goods = new StackPool(isStackable: true);
                user.realm.script.Invoke(info.slotsComp!.scripts[i], goods);
                shelf.slots[i].Set(goods.items.FirstOrDefault());
            }
        }
    }
}
