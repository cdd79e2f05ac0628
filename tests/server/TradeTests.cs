using System.Text;

namespace Tarvex.Server.Tests;

public sealed class TradeTests
{
    private const uint Tuft = 1;

    [Test]
    public void LotGoesFromOnePlayerToTheOtherAndTheMoneyBack()
    {
        using var game = new SteppedGame(RealWorld.Create);
        var (seller, buyer) = (AddTrader(game, "Wool"), AddTrader(game, "Felt"));
        var service = new TradeService(game.server.realm, game.accounts, game.server.market);
        seller.serverUser!.entity.tradeInventoryComp!.slots[0].Set(new InventoryStack(Tuft, 10));
        buyer.serverUser!.entity.AddMoney(100, 0);

        Assert.That(game.Wait(seller.core.ops.TradePost(1)), Is.False, "too cheap");
        Assert.That(game.Wait(seller.core.ops.TradePost(50)), Is.True);
        Assert.That(game.Wait(seller.core.ops.TradePost(50)), Is.False, "nothing left");

        var lot = Find(service, buyer.account, "\"limit\":10").Single();
        Assert.That((lot.ownerName, lot.itemId, lot.itemCount, lot.bollars), Is.EqualTo(("Wool", Tuft, 10, 50)));
        Assert.That(Find(service, buyer.account with { secret = new byte[16] }, "\"limit\":10"), Is.Empty);
        Assert.That(Find(service, seller.account, "\"limit\":10"), Is.Empty, "one's own");

        Assert.That(game.Wait(seller.core.ops.TradeFinish(lot.tradeId, cancel: false)), Is.False, "nobody has paid yet");
        Assert.That(game.Wait(seller.core.ops.TradeBuy(lot.tradeId)), Is.False);
        Assert.That(game.Wait(buyer.core.ops.TradeBuy(lot.tradeId)), Is.True);
        Assert.That(game.Wait(buyer.core.ops.TradeBuy(lot.tradeId)), Is.False, "sold");
        Assert.That(game.Wait(buyer.core.ops.TradeFinish(lot.tradeId, cancel: false)), Is.False);
        Assert.That(game.Wait(seller.core.ops.TradeFinish(lot.tradeId, cancel: true)), Is.False, "too late to take it back");

        // The lot outlives the server.
        game.Run(ms: 4000);
        game.RestartServer(isKill: true);
        Assert.That(game.Wait(seller.core.ops.TradeFinish(lot.tradeId, cancel: false)), Is.True);
        Assert.That(game.Wait(seller.core.ops.TradeFinish(lot.tradeId, cancel: false)), Is.False);

        var fee = game.server.realm.refs.tradeLevelInfo[1]!.settings!.feePercent;
        Assert.That(seller.serverUser!.entity.moneyComp!.bollars, Is.EqualTo(50 * (100 - fee) / 100));
        Assert.That(buyer.serverUser!.entity.moneyComp!.bollars, Is.EqualTo(50));
        Assert.That(buyer.serverUser.entity.inventoryComp!.GetItemCount(Tuft), Is.EqualTo(10));
        Assert.That(game.errors, Is.Empty);
    }

    private static SteppedClient AddTrader(SteppedGame game, string name)
    {
        var player = game.AddPlayer(name);
        player.SkipStory();
        player.WalkOut(game);
        game.Wait(player.core.ops.Enter(2, 1, Guid.Empty));
        game.RunUntil(() => player.agent is not null);
        return player;
    }

    [Test]
    public void ThePostHasGoodsOfItsOwn()
    {
        using var game = new SteppedGame(RealWorld.Create);
        var player = AddTrader(game, "Wool");
        var service = new TradeService(game.server.realm, game.accounts, game.server.market);
        service.Restock();
        service.Restock();
        var lots = Find(service, player.account, "\"limit\":100");
        Assert.That(lots, Has.Count.EqualTo(60));

        var cheapest = lots.Where(lot => player.core.world.me.CanTradeBuy(lot) is UserExtensions.CanTradeBuyResult.NoBollars).MinBy(lot => lot.bollars)!;
        game.Change(() => player.serverUser!.entity.AddMoney(cheapest.bollars, 0));
        Assert.That(game.Wait(player.core.ops.TradeBuy(cheapest.tradeId)), Is.True);
        service.Restock();
        Assert.That(Find(service, player.account, "\"limit\":100"), Has.Count.EqualTo(60).And.None.Matches<Trade>(lot => lot.tradeId == cheapest.tradeId));
    }

    private static List<Trade> Find(TradeService service, Account account, string query)
    {
        var request = $$"""{"user":"{{account.id.ToZBase32()}}","auth":"{{account.secret.ToZBase32()}}",{{query}}}""";
        var trades = new List<Trade>();
        if (service.Find(Encoding.UTF8.GetBytes(request)) is { } reply)
            Trade.ParseList(reply, trades);
        return trades;
    }
}
