/*
 * Runs a stepped game on the real world data to check how a player's shops are restocked. Each
 * test alters server state inside game.Change, lets 300 ms of game time pass, and then compares
 * slots, read from the server's shopSpace in one test and from the client's world in the other.
 */
namespace Tarvex.Server.Tests;

public sealed class ShopTests
{
    private const uint Tailor = 2;
    private const uint Bollars = 51;

    [Test]
    public void NewGoodsNeverTakeThePlaceOfWhatThePlayerHasPutThere()
    {
        using var game = new SteppedGame(RealWorld.Create);
        var user = game.AddPlayer("Wool").serverUser!;
        var shops = user.shopSpace.entities
            .Where(shop => user.realm.refs.shopInfoSpace.GetEntity(shop.id)!.typeComp?.type is ShopType.Atm or ShopType.Antique).ToList();
        game.Change(() =>
        {
            // The update is set to the current tick, so it is due at once.
            foreach (var shop in shops)
                shop.SetUpdate(shop.currentTick).inventoryComp!.slots[0].Set(new InventoryStack(Bollars, 10));
        });
        game.Run(ms: 300);
        // A next tick that lies ahead again shows that the update did run, so the ten bollars
        // outlasted it.
        Assert.That(shops.Select(shop => (shop.updateComp!.nextTick > shop.currentTick, shop.inventoryComp!.slots[0].count)),
            Is.EqualTo(new[] { (true, 10u), (true, 10u) }));
    }

    [Test]
    public void ShopsFollowThePlayersTier()
    {
        using var game = new SteppedGame(RealWorld.Create);
        var player = game.AddPlayer("Wool");
        foreach (var (level, tier) in new[] { (11u, 1u), (12u, 2u), (20u, 3u) })
        {
            game.Change(() => player.serverUser!.entity.SetGrowth(player.core.refs.levelInfo[level]!.level!.xp, level));
            game.Run(ms: 300);
            var tiers = player.core.world.shops[Tailor]!.inventory!.slots.Select(slot => slot.GetItemInfo()!.tier!.val).ToList();
            // At level 12 the tier is 2: eight goods of tier 2 or 3 pass if at least one is of
            // tier 2.
            Assert.That(tiers, Has.Count.EqualTo(8).And.Contains(tier).And.All.InRange(tier, tier + 1));
        }
    }
}
