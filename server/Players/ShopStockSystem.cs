namespace Tarvex.Server;

/// <summary>
/// Each player has their own goods in the shops in town. They are replaced every day, and when the player has grown into better ones.
/// </summary>
public sealed class ShopStockSystem(ServerUser user) : IExecuteSystem
{
    private uint? _tier;

    public void Execute()
    {
        var tier = user.entity.GetTier();
        var hasGrown = _tier < tier;
        _tier = tier;
        foreach (var info in user.realm.refs.shopInfoSpace)
        {
            var shop = user.shopSpace.EnsureEntity(info.id);
            if (shop.updateComp is not { } update || update.nextTick <= shop.currentTick || hasGrown && HasGoodsOf(info, tier))
                Fill(shop, info, tier);
        }
    }

    private bool HasGoodsOf(ShopInfoEntity info, uint tier) => info.slotsComp?.scripts.Exists(script => HasTier(script, tier)) == true;

    private bool HasTier(string script, uint tier) => user.realm.refs.scriptRegistry.Contains(GetScript(script, tier));

    private void Fill(ShopEntity shop, ShopInfoEntity info, uint tier)
    {
        shop.SetUpdate(shop.currentTick.GetNextRollTick(user.realm.refs.globalEntity.shopComp!.rollPeriodMs));
        var shelf = shop.EnsureInventoryComp().container;
        shelf.SetSize((uint)(info.slotsComp?.scripts.Count ?? 0));

        // What lies in the slots of the cash machine and the dealer is the player's.
        if (info.typeComp?.type is ShopType.Atm or ShopType.Antique)
            return;

        for (var i = 0; i < shelf.slots.Count; i++)
        {
            var goods = new StackPool(isStackable: true);
            var script = info.slotsComp!.scripts[i];
            user.realm.script.Invoke(HasTier(script, tier) ? GetScript(script, tier) : script, goods);
            shelf.slots[i].Set(goods.items.FirstOrDefault());
        }
    }

    /// <summary>The goods of a tier. Those for beginners are in the script without a number.</summary>
    private static string GetScript(string script, uint tier) => $"{script}_{tier}";
}
