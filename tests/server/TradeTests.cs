/*
 * Tests trading between players, from posting a lot through sale and payment to daily limits,
 * stall levels, rare offers and the post's own goods. Players act through their client's ops,
 * while a TradeService built on the same realm, accounts and market answers searches and runs the
 * periodic work when a test calls it. Both sides share game.server.market, so a lot made by one is
 * seen by the other. AddTrader prepares a player and Find turns a query into a list of lots. Ticks
 * are moved by hand where a day or more has to pass.
 */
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
        // What is offered is whatever lies in this slot. After a successful post it is empty, and
        // so the third attempt fails.
        seller.serverUser!.entity.tradeInventoryComp!.slots[0].Set(new InventoryStack(Tuft, 10));
        buyer.serverUser!.entity.AddMoney(100, 0);

        Assert.That(game.Wait(seller.core.ops.TradePost(1)), Is.False, "too cheap");
        Assert.That(game.Wait(seller.core.ops.TradePost(50)), Is.True);
        Assert.That(game.Wait(seller.core.ops.TradePost(50)), Is.False, "nothing left");

        var lot = Find(service, buyer.account, "\"limit\":10").Single();
        Assert.That((lot.ownerName, lot.itemId, lot.itemCount, lot.bollars), Is.EqualTo(("Wool", Tuft, 10, 50)));
        Assert.That(Find(service, buyer.account with { secret = new byte[16] }, "\"limit\":10"), Is.Empty);
        Assert.That(Find(service, seller.account, "\"limit\":10"), Is.Empty, "one's own");

        // From here each wrong order is tried: the seller can't collect before the sale, can't buy
        // his own lot, and can't cancel after it. The buyer can neither buy twice nor collect.
        Assert.That(game.Wait(seller.core.ops.TradeFinish(lot.tradeId, cancel: false)), Is.False, "nobody has paid yet");
        Assert.That(game.Wait(seller.core.ops.TradeBuy(lot.tradeId)), Is.False);
        Assert.That(game.Wait(buyer.core.ops.TradeBuy(lot.tradeId)), Is.True);
        Assert.That(game.Wait(buyer.core.ops.TradeBuy(lot.tradeId)), Is.False, "sold");
        Assert.That(game.Wait(buyer.core.ops.TradeFinish(lot.tradeId, cancel: false)), Is.False);
        Assert.That(game.Wait(seller.core.ops.TradeFinish(lot.tradeId, cancel: true)), Is.False, "too late to take it back");

        // The lot outlives the server.
        game.Run(ms: 4000);
        // The server is killed twice, once between sale and payment and once after the payment. So
        // both the claim to the money and the fact that it was paid must have been kept.
        game.RestartServer(isKill: true);
        Assert.That(game.Wait(seller.core.ops.TradeFinish(lot.tradeId, cancel: false)), Is.True);
        Assert.That(game.Wait(seller.core.ops.TradeFinish(lot.tradeId, cancel: false)), Is.False);
        game.Run(ms: 4000);
        game.RestartServer(isKill: true);
        Assert.That(game.Wait(seller.core.ops.TradeFinish(lot.tradeId, cancel: false)), Is.False, "nobody is paid twice");

        // The division is in whole numbers and drops any fraction. With a fee of 24 percent, a lot
        // of 50 would pay 50 * 76 / 100 = 38.
        var fee = game.server.realm.refs.tradeLevelInfo[1]!.settings!.feePercent;
        Assert.That(seller.serverUser!.entity.moneyComp!.bollars, Is.EqualTo(50 * (100 - fee) / 100));
        Assert.That(buyer.serverUser!.entity.moneyComp!.bollars, Is.EqualTo(50));
        Assert.That(buyer.serverUser.entity.inventoryComp!.GetItemCount(Tuft), Is.EqualTo(10));
        Assert.That(game.errors, Is.Empty);
    }

    [Test]
    public void WhatNobodyBuysComesBackAndMayBeOfferedAgainTomorrow()
    {
        using var game = new SteppedGame(RealWorld.Create);
        var seller = AddTrader(game, "Wool");
        var (user, ops) = (seller.serverUser!, seller.core.ops);
        var pistol = new InventoryStack(user.realm.refs.itemInfoSpace.FindByIdent("pistol_1")!.id, 1).WithDefaults(user.realm.refs);
        // The three offers are made in order, and only the third exceeds the day's limit.
        Assert.That((Offer(), Offer(), Offer()), Is.EqualTo((true, true, false)), "two a day");

        // The list is copied first, because taking a lot back changes the market that is being
        // read.
        foreach (var lot in game.server.market.FindOf(user.id).ToList())
            Assert.That((TakeBack(lot), TakeBack(lot)), Is.EqualTo((true, false)), "once");
        // Whole stacks are compared, so a pistol must come back with its defaults and not just as
        // the right item.
        Assert.That(user.entity.inventoryComp!.slots.Where(slot => !slot.isEmpty).Select(slot => slot.stack), Is.EqualTo(new[] { pistol, pistol }));

        // Makes the daily reset due now, and the ticks after it let the reset happen.
        game.Change(() => user.entity.tradeComp!.dayUpdateTick = user.entity.currentTick);
        game.Run(ms: 200);
        Assert.That(Offer(), Is.True);

        bool TakeBack(Trade lot) => game.Wait(ops.TradeFinish(lot.tradeId, cancel: true));

        // The slot is filled anew each time, so a refusal can come only from the limit and not
        // from an empty slot.
        bool Offer()
        {
            game.Change(() => user.entity.tradeInventoryComp!.slots[0].Set(pistol));
            return game.Wait(ops.TradePost(600));
        }
    }

    [Test]
    public void WhoSellsEnoughOrPaysGetsABetterStallAndStaysPopular()
    {
        using var game = new SteppedGame(RealWorld.Create);
        var seller = AddTrader(game, "Wool");
        var (user, ops, market) = (seller.serverUser!, seller.core.ops, game.server.market);
        game.Change(() => user.entity.SetMoney(2000, 10));
        // Each promotion is followed by 31 seconds, so that the second does not come right on top
        // of the first.
        for (var i = 0; i < 2; i++)
        {
            ops.TradePromote();
            game.Run(ms: 31000);
        }

        Assert.That(game.Wait(ops.TradeUpgrade()), Is.False, "nothing is sold yet");
        for (var i = 0; i < 4; i++)
        {
            // The lot goes straight into the market and is marked as sold by hand, which leaves
            // out the daily limit and the need for a buyer. Each one pays 76 of its 100.
            market.Add(user.id, "Wool", 0, new InventoryStack(Tuft, 1), bollars: 100);
            var lot = market.FindOf(user.id).Single();
            lot.state = TradeState.Sold;
            Assert.That(game.Wait(ops.TradeFinish(lot.tradeId, cancel: false)), Is.True);
        }

        Assert.That((game.Wait(ops.TradeUpgrade()), game.Wait(ops.TradeUpgrade())), Is.EqualTo((true, false)), "the next takes four new ones");
        Assert.That((game.Wait(ops.TradePaidUpgrade()), game.Wait(ops.TradePaidUpgrade())), Is.EqualTo((true, false)));
        // In numbers: 2000 + 304 from the sales - 300 spent leaves 2004 bollars, and no chachings
        // remain.
        Assert.That((user.entity.moneyComp!.bollars, user.entity.moneyComp.chaching), Is.EqualTo((2000 + 4 * 76 - 300, 0)));
        var popularity = user.entity.tradePopularityComp!;
        // One upgrade by sales and one by payment lead to level 3, and both refused attempts must
        // leave it there.
        Assert.That((user.entity.tradeComp!.level, popularity.min, popularity.bonus), Is.EqualTo((3, 30, 20)));
    }

    /// <summary>Also whoever plays alone has customers, but nobody pays more than in a shop.</summary>
    [TestCase(100u, 0.8, true)]
    [TestCase(100u, 1.0, true)]
    [TestCase(100u, 1.01, false)]
    [TestCase(0u, 3.0, false)]
    public void OthersBuyWhatIsWorthItsPrice(uint popularity, double price, bool isSold)
    {
        using var game = new SteppedGame(RealWorld.Create);
        var (seller, market) = (AddTrader(game, "Wool"), game.server.market);
        var service = new TradeService(game.server.realm, game.accounts, market);
        service.Execute();
        game.Change(() => seller.serverUser!.entity.SetTradePopularity(popularity, 0, Tick.Zero));
        // The price for 100 tuft is 240, 300, 303 or 900 in the four cases. So 300 is the highest
        // at which a very popular seller still finds a customer.
        market.Add(seller.account.id, "Wool", 0, new InventoryStack(Tuft, 100), (uint)(300 * price));
        var lot = market.FindOf(seller.account.id).Single();

        service.Execute();
        Assert.That(lot.state, Is.EqualTo(TradeState.Created), "it takes a while");
        // Only the tick counter moves, by 40 hours. Nothing is simulated in between, and the next
        // Execute has to account for the whole span.
        game.server.realm.ticker.currentTick += TimeExtensions.InTicks(hours: 40);
        service.Execute();
        Assert.That(lot.state, Is.EqualTo(isSold ? TradeState.Sold : TradeState.Created));
    }

    [Test]
    public void EachDayBringsAFewRareThings()
    {
        using var game = new SteppedGame(RealWorld.Create);
        var (player, service) = (AddTrader(game, "Wool"), new TradeService(game.server.realm, game.accounts, game.server.market));
        service.Execute();
        var offers = Find(service, player.account, "\"special\":true");
        Assert.That(offers, Has.Count.EqualTo(3).And.All.Matches<Trade>(lot => lot.special is { count: 12, total: 12, userBoughtCount: 0, userBuyLimit: 2 }));

        game.Change(() => player.serverUser!.entity.AddMoney(100_000, 0));
        var offer = offers[0].tradeId;
        Assert.That(game.Wait(player.core.ops.TradeBuy(offer)), Is.True);
        // One piece is bought before the kill and one after it. The third is refused only if the
        // first purchase was remembered.
        game.Run(ms: 4000);
        game.RestartServer(isKill: true);
        // Built again from game.server, so that it works on the realm and market of the server
        // that runs now.
        service = new TradeService(game.server.realm, game.accounts, game.server.market);
        Assert.That(game.Wait(player.core.ops.TradeBuy(offer)), Is.True);
        Assert.That(game.Wait(player.core.ops.TradeBuy(offer)), Is.False, "two for each");
        // Two bought out of twelve leave ten, and the buyer's own count stands at two.
        Assert.That(Find(service, player.account, "\"special\":true").Single(lot => lot.tradeId == offer).special,
            Has.Property("count").EqualTo(10).And.Property("userBoughtCount").EqualTo(2));
        Assert.That(player.serverUser!.entity.tradeComp!.dayTradesBought, Is.Zero, "they don't count for the day");

        // Jumps to the very tick at which the first offer ends, when it must already have been
        // replaced.
        game.server.realm.ticker.currentTick = offers[0].expired;
        service.Execute();
        Assert.That(Find(service, player.account, "\"special\":true"), Has.Count.EqualTo(3).And.None.Matches<Trade>(lot => lot.tradeId == offer));
    }

    /// <summary>
    /// Brings a new player past the story and into the place with pin 2, and returns once the
    /// client has its agent there. The tests can call trade operations right away.
    /// </summary>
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
        // The second call must add nothing: the post is filled up to 60 lots, not given 60 more.
        service.Restock();
        var lots = Find(service, player.account, "\"limit\":100");
        Assert.That(lots, Has.Count.EqualTo(60));
        // A lot must cost at least its count times the item's shop price: ten pieces priced at 3
        // can't be offered below 30.
        Assert.That(lots.All(lot => lot.bollars >= lot.itemCount * player.core.refs.itemInfo[lot.itemId]!.price!.bollars),
            "or buying here and selling on would pay");
        // Of twelve lots shown, at least nine suit the player's trade level. If only five of all
        // the lots do, Math.Min lowers the demand to those five.
        Assert.That(Find(service, player.account, "\"limit\":12").Count(Suits), Is.GreaterThanOrEqualTo(Math.Min(9, lots.Count(Suits))));

        // Picks a lot for which money is the obstacle reported, then gives the player exactly its
        // price, so the purchase also proves that no more is needed.
        var cheapest = lots.Where(lot => player.core.world.me.CanTradeBuy(lot) is UserExtensions.CanTradeBuyResult.NoBollars).MinBy(lot => lot.bollars)!;
        game.Change(() => player.serverUser!.entity.AddMoney(cheapest.bollars, 0));
        Assert.That(game.Wait(player.core.ops.TradeBuy(cheapest.tradeId)), Is.True);
        service.Restock();
        // The count is 60 again although one was sold, so a new lot has taken the place of the
        // old.
        Assert.That(Find(service, player.account, "\"limit\":100"), Has.Count.EqualTo(60).And.None.Matches<Trade>(lot => lot.tradeId == cheapest.tradeId));

        bool Suits(Trade lot) => player.core.world.me.IsWithinTradeLevel(player.core.refs.itemInfo[lot.itemId]!);
    }

    [TestCase(TarvexEnviroment.Local, true)]
    [TestCase(TarvexEnviroment.Production, false)]
    public void OnlyDevelopersFillThePostAndEndLots(TarvexEnviroment enviroment, bool isAllowed)
    {
        using var game = new SteppedGame(RealWorld.Create, enviroment);
        var (market, service) = (game.server.market, new TradeService(game.server.realm, game.accounts, game.server.market));
        market.Add(Guid.NewGuid(), "Wool", 0, new InventoryStack(Tuft, 1), 10);
        var lot = market.FindUnsold().Single();

        // The tuple is evaluated from left to right, so Expire has run before lot.expired is read.
        // In production it returns null and the lot keeps its time.
        Assert.That((service.Expire(lot.tradeId) is not null, lot.expired < game.server.realm.ticker.currentTick), Is.EqualTo((isAllowed, isAllowed)));
        // Generated lots belong to Guid.Empty, and that is how they are told from the player's lot
        // added above.
        Assert.That((service.Generate() is not null, market.FindOf(Guid.Empty).Any()), Is.EqualTo((isAllowed, isAllowed)));
    }

    /// <summary>
    /// Sends a search as the given account and parses the reply. The query is pasted into the JSON
    /// as it is, so it must be a complete member such as "limit":10. A null reply gives an empty
    /// list, so a caller can't tell a refusal from a search without matches.
    /// </summary>
    private static List<Trade> Find(TradeService service, Account account, string query)
    {
        var request = $$"""{"user":"{{account.id.ToZBase32()}}","auth":"{{account.secret.ToZBase32()}}",{{query}}}""";
        var trades = new List<Trade>();
        if (service.Find(Encoding.UTF8.GetBytes(request)) is { } reply)
            Trade.ParseList(reply, trades);
        return trades;
    }
}
