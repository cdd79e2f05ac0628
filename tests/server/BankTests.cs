/*
 * Tests the shop from both ends: a stepped client buys, takes and looks at offers, and the
 * server's copy of the player shows what was paid and what arrived. These tests set money, level
 * and times through game.Change, and game.Wait brings back an operation's answer, where a purchase
 * returns 0 if refused. The last two tests need no game and go over the shop's data: one runs the
 * scripts many times and weighs the contents against the price, the other compares offers with
 * what else is sold at a level.
 */
namespace Tarvex.Server.Tests;

public sealed class BankTests
{
    /// <summary>
    /// Shown contents list bollars under this item id, while scripts hand them out apart from the
    /// items. GoodsAreWorthTheirPrice uses the id to bring the two together.
    /// </summary>
    private const uint Bollars = 51;

    [Test]
    public void WhatIsBoughtIsPaidForOnceAndArrives()
    {
        using var game = new SteppedGame(RealWorld.Create);
        var player = game.AddPlayer("Wool");
        var user = player.serverUser!;
        game.Change(() => user.entity.SetMoney(0, 1000));

        // Buy returns the order's number. A refusal gives 0 and uses up no number, so the first
        // two purchases are 1 and 2 despite the refusals between them.
        Assert.That(Buy("comp_1"), Is.Zero, "the other bag comes first");
        Assert.That(Buy("oxv.comp_1"), Is.EqualTo(1));
        Assert.That(Buy("oxv.comp_1"), Is.Zero, "there was only one");
        Assert.That(Buy("comp_1"), Is.EqualTo(2));
        Assert.That(user.inboxSpace.entities.Select(entry => (entry.orderComp!.orderId, entry.itemComp!.count)), Is.EqualTo(new[] { (1u, 1u), (2u, 1u) }));
        // Each expected sum carries on from the one before: 1000 - 5 - 24 is 971, of which 85 then
        // go for 8500 bollars.
        AssertMoney(0, 1000 - 5 - 24);

        Assert.That(Buy("oxv.bollars_2"), Is.Not.Zero);
        AssertMoney(8500, 971 - 85);

        Assert.That(Buy("oxv.pocket_1"), Is.Not.Zero);
        Assert.That(Buy("oxv.pocket_1"), Is.Zero, "the next one is dearer");
        Assert.That(Buy("oxv.pocket_2"), Is.Not.Zero);
        Assert.That(user.entity.pocketComp!.count, Is.EqualTo(2));
        AssertMoney(8500, 886 - 50 - 100);

        Assert.That(Buy("oxv.diary_premium"), Is.Zero, "there is no season");
        Assert.That(Buy("oxv.diary_points.pos_small"), Is.Zero);
        // Starts a season now, unpaid and at zero; without one, both diary goods were refused
        // above.
        game.Change(() => user.entity.SetDiary(game.server.realm.ticker.currentTick, 0, 0, isPaid: false, isWelcomePopupShown: true, isActive: true));
        Assert.That(Buy("oxv.diary_points.pos_small"), Is.Not.Zero);
        Assert.That(Buy("oxv.diary_premium"), Is.Not.Zero);
        Assert.That(Buy("oxv.diary_premium"), Is.Zero, "one has it already");
        Assert.That((user.entity.diaryComp!.exp, user.entity.diaryComp.isPaid), Is.EqualTo((2500u, true)));
        // The two diary purchases cost 308 together and bring 500 bollars between them, from 8500
        // to 9000.
        AssertMoney(9000, 736 - 8 - 300);

        Assert.That(Buy("oxv.bollars_6"), Is.Zero, "too dear");
        Assert.That(Buy("oxv.chachings_1"), Is.Zero, "nobody sells it");
        AssertMoney(9000, 428);

        Assert.That(Buy("oxv.vault"), Is.Not.Zero);
        Assert.That(user.buildingSpace[game.server.realm.refs.buildingInfoSpace.FindByIdent("home_vault_1")!.id]?.boughtCountComp?.val, Is.EqualTo(1));
        var order = Buy("comp_tailor");
        // One order can arrive as several inbox entries that share its number, here four.
        Assert.That(user.inboxSpace.entities.Where(entry => entry.orderComp!.orderId == order).Select(entry => entry.itemComp!.count),
            Is.EqualTo(new[] { 50, 20, 10, 5 }));
        AssertMoney(9000, 428 - 8 - 13);
        Assert.That(game.errors, Is.Empty);

        uint Buy(string ident) => game.Wait(player.core.ops.Buy(game.server.realm.refs.bankInfo.FindByIdent(ident)!.id));
        void AssertMoney(uint bollars, uint chachings) =>
            Assert.That((user.entity.moneyComp!.bollars, user.entity.moneyComp.chaching), Is.EqualTo((bollars, chachings)));
    }

    [Test]
    public void ASubscriptionPaysForEachOfItsDaysAlsoLater()
    {
        using var game = new SteppedGame(RealWorld.Create);
        var player = game.AddPlayer("Wool");
        var subscription = player.core.refs.bankInfo.FindByIdent("oxv.chachings_subscription_7days")!.id;
        game.Change(() => player.serverUser!.entity.SetMoney(0, 100));
        Assert.That((Buy(), Buy()), Is.EqualTo((true, false)), "one at a time");

        // The hours add up to 0, 36, 48 and 1048 since the purchase. One share is due at once and
        // another after each full day, so 36 hours bring the second and 48 the third. The long gap
        // pays just the four that are left of seven.
        foreach (var (hours, days) in new[] { (0, 1), (36, 1), (12, 1), (1000, 4) })
        {
            // The factor is a long because 1000 hours are 3,600,000,000 ms, more than an int
            // holds.
            game.timer.realtimeMs += hours * 3_600_000L;
            game.RestartServer();
            Assert.That((Take(), Take()), Is.EqualTo((6 * days, 0)), $"after {hours} hours more");
        }

        // 100 less the price of 40, plus 3 that come beside the daily shares, plus seven shares of
        // 6, makes 105.
        Assert.That(player.serverUser!.entity.moneyComp!.chaching, Is.EqualTo(100 - 40 + 3 + 7 * 6));
        Assert.That(Buy(), Is.True, "the first is over");

        bool Buy() => game.Wait(player.core.ops.Buy(subscription)) > 0;
        uint Take() => game.Wait(player.core.ops.TakeChachingsFromBankSubscription(subscription));
    }

    [Test]
    public void SavingsGrowUntilTheBookIsFull()
    {
        using var game = new SteppedGame(RealWorld.Create);
        var player = game.AddPlayer("Wool");
        var (user, book) = (player.serverUser!, game.server.realm.refs.bankInfoSpace.FindByIdent("bank_account_bollars")!);
        var account = user.bankSpace[book.id]!.accountComp!;
        Assert.That(Take(), Is.Zero);

        foreach (var (hours, saved) in new[] { (2u, 40u), (100u, 300u) })
        {
            // Dates the savings back instead of running the game for hours; the extra 30 seconds
            // put the moment past the full hour. Two hours give 40, and a hundred stop at the 300
            // that the book holds.
            game.Change(() => account.Set(user.entity.currentTick - TimeExtensions.InTicks(hours: hours, seconds: 30), 0));
            game.Run(ms: 300);
            Assert.That(player.core.world.bank[book.id]!.account!.amount, Is.EqualTo(saved));
        }

        Assert.That(game.Wait(player.core.ops.TakeBollarsFromBankAccount(book.id, ads: true)), Is.Zero, "there was no advert");
        Assert.That((Take(), Take()), Is.EqualTo((300, 0)));
        Assert.That(user.entity.moneyComp!.bollars, Is.EqualTo(300));

        // 850 is more than the book holds. It is cut to 300, and the other 550 go to the player on
        // top of the 300 taken before, so nothing saved is lost.
        game.Change(() => account.Set(user.entity.currentTick, 850));
        game.Run(ms: 300);
        Assert.That((account.amount, user.entity.moneyComp.bollars), Is.EqualTo((300, 300 + 550)), "the book was thicker once");

        uint Take() => game.Wait(player.core.ops.TakeBollarsFromBankAccount(book.id, ads: false));
    }

    [Test]
    public void EachDayHasItsOffer()
    {
        using var game = new SteppedGame(RealWorld.Create);
        var player = game.AddPlayer("Wool");
        var user = player.serverUser!;
        game.Change(() => user.entity.SetMoney(0, 1000));
        var offer = player.core.world.bank.GetCurrentOffers().Single();
        var first = offer.id;
        // 864000 ticks are one day at ten ticks a second.
        Assert.That(offer.expirable!.tick - offer.currentTick, Is.InRange(1, 864000));
        Assert.That(game.Wait(player.core.ops.Buy(first)), Is.Not.Zero);
        Assert.That(game.Wait(player.core.ops.Buy(first)), Is.Zero, "one a day");

        // Ends the offer at once instead of waiting out the day. The run then lets the server put
        // another in its place.
        game.Change(() => user.bankSpace[first]!.SetExpirable(user.entity.currentTick));
        game.Run(ms: 300);
        var next = player.core.world.bank.GetCurrentOffers().Single();
        Assert.That(next.id, Is.Not.EqualTo(first));
        Assert.That(next.GetInfo()!.CanBuyPosition(player.core.world.bank), Is.EqualTo(BankExtensions.CanBuyPositionResult.Ok));
        Assert.That(game.Wait(player.core.ops.Buy(first)), Is.Zero, "that was yesterday");
    }

    [TestCase(11u, "comp_3", false)]
    [TestCase(12u, "comp_3", true)]
    [TestCase(19u, "gacha_weapons_3_x5", false)]
    [TestCase(20u, "gacha_weapons_3_x5", true)]
    public void WhatIsTooGoodForTheLevelIsNotSoldYet(uint level, string position, bool isSold)
    {
        using var game = new SteppedGame(RealWorld.Create);
        var player = game.AddPlayer("Wool");
        var info = player.core.refs.bankInfo.FindByIdent(position)!;
        // The xp comes from the level's own row, so that xp and level agree.
        game.Change(() => player.serverUser!.entity.SetMoney(0, 1000).SetGrowth(game.server.realm.refs.levelInfo[level]!.level!.xp, level));
        game.Run(ms: 300);
        // The client's check and the server's answer must change at the same level, so each
        // position is tried one level below its limit and right on it.
        Assert.That(info.CanBuyPosition(player.core.world.bank) == BankExtensions.CanBuyPositionResult.Ok, Is.EqualTo(isSold));
        Assert.That(game.Wait(player.core.ops.Buy(info.id)) > 0, Is.EqualTo(isSold));
    }

    [TestCase(2u, false, false, null)]
    [TestCase(5u, false, false, "oxv.special_1")]
    [TestCase(5u, true, false, "special_3")]
    [TestCase(10u, false, false, null)]
    [TestCase(10u, false, true, "special_2")]
    [TestCase(25u, true, true, "oxv.special_6")]
    [TestCase(30u, false, true, "oxv.special_7")]
    public void WhoLeavesAPlaceGetsTheOfferThatFits(uint level, bool wentFlat, bool knowsTheStory, string? offer)
    {
        using var game = new SteppedGame(RealWorld.Create);
        var player = game.AddPlayer("Wool");
        var (user, refs) = (player.serverUser!, game.server.realm.refs);
        player.SkipStory();
        player.GoHome(game);
        game.Change(() =>
        {
            // SkipStory has completed the story in each case; taking back task 4 makes a player
            // who has not finished it.
            if (!knowsTheStory)
                user.taskSpace[4]!.RemoveCompletedComp();
            user.entity.SetGrowth(refs.levelInfo[level]!.level!.xp, level);
            if (wentFlat)
                user.entity.SetLastDeath(refs.pinInfoSpace.FindByIdent("farm_1")!.id, DeathCause.Mob, isBankHandled: false);
        });
        // The changed state alone brings no special offer; it takes the walk out below.
        Assert.That(FindSpecial(), Is.Null);

        player.WalkOut(game);
        Assert.That(FindSpecial()?.GetInfo()!.ident!.name, Is.EqualTo(offer));
        // Cases that expect no offer end here. The others follow theirs from its first showing to
        // the next walk out.
        if (FindSpecial() is not { } special)
            return;

        Assert.That(special.needPresent, Is.Not.Null);
        player.core.ops.PresentSpecialPos(special.id);
        game.Run(ms: 300);
        Assert.That(special.needPresent, Is.Null);

        // The offer is ended first, so that the second walk out could bring it again. Another
        // offer or none at all would be fine.
        game.Change(() => user.bankSpace[special.id]!.SetExpirable(user.entity.currentTick));
        Assert.That(game.Wait(player.core.ops.Enter(player.core.world.me.pin!.id, 1, Guid.Empty)), Is.EqualTo(EnterResult.Ok));
        game.RunUntil(() => player.agent is not null);
        player.WalkOut(game);
        Assert.That(FindSpecial()?.id, Is.Not.EqualTo(special.id), "not so soon again");

        // Leaves out the daily offer, which is current as well. SingleOrDefault throws if two
        // special offers run at once, and that fails the test.
        ITarvexBankEntity? FindSpecial() => player.core.world.bank.GetCurrentOffers().SingleOrDefault(state => state.daily is null);
    }

    [Test]
    public void TheInboxGivesWhatFits()
    {
        using var game = new SteppedGame(RealWorld.Create);
        var player = game.AddPlayer("Wool");
        var (user, refs) = (player.serverUser!, game.server.realm.refs);
        var (bandages, rags, bag) = (Item("bandages"), Item("rags"), Item("bag_1"));
        uint entry = 0, bagEntry = 0;
        game.Change(() =>
        {
            // Rags in each slot leave the bandages a single place to go: slot 3, which is
            // overwritten below with 3 of them.
            foreach (var slot in user.entity.inventoryComp!.slots)
                slot.Set(new InventoryStack(rags, 50));
            user.entity.inventoryComp.slots[3].Set(new InventoryStack(bandages, 3));
            (entry, bagEntry) = (user.AddToInbox(bandages, 5).id, user.AddToInbox(bag, 1).id);
        });

        // Of the entry's 5 bandages 2 fit, which fills the stack to 5, and 3 stay in the inbox.
        // Taking a part counts as success, taking nothing does not.
        Assert.That((Take(entry), user.inboxSpace[entry]!.itemComp!.count), Is.EqualTo((true, 3)));
        Assert.That(Take(entry), Is.False, "the bag is full");
        Assert.That((Take(bagEntry), user.entity.equipmentComp!.slots[8].itemId), Is.EqualTo((true, bag)), "a larger one is worn at once");
        // The bag now worn has made room, so the 3 left over fit and the inbox is empty.
        Assert.That((Take(entry), user.inboxSpace.count), Is.EqualTo((true, 0)));

        uint Item(string ident) => refs.itemInfoSpace.FindByIdent(ident)!.id;
        bool Take(uint id) => game.Wait(player.core.ops.TakeInbox(id));
    }

    /// <summary>Nobody pays for things that never come, and nothing in the shop is worth much more than its price.</summary>
    [Test]
    public void GoodsAreWorthTheirPrice()
    {
        var refs = RealWorld.Create();
        var chance = new Chance();
        foreach (var info in refs.bankInfoSpace.entities.Where(info => info is { recipeComp: not null, scriptComp: not null }))
        {
            // ToDictionary throws if a position lists an item twice, so contents must be shown as
            // one stack for each item.
            var shown = info.recipeComp!.stacks.ToDictionary(stack => stack.itemId, stack => stack.count);
            var worth = 0L;
            const int tries = 2000;
            for (var i = 0; i < tries; i++)
            {
                var bought = new BankPool();
                Assert.That(refs.scriptRegistry.TryInvokeScript(info.scriptComp!.value, new Script.Context(chance, bought, other: null), out _));
                // Adds the bollars as an item, drops empty stacks and sums repeated ones, which
                // gives the result the same shape as what is shown.
                var counts = bought.items.Append(new InventoryStack(Bollars, bought.bollars.value)).Where(stack => stack.count > 0)
                    .GroupBy(stack => stack.itemId).ToDictionary(group => group.Key, group => (uint)group.Sum(stack => stack.count));
                // Compares pairs of item and count, so a right item in a wrong amount fails too. A
                // gacha must give exactly one of the things shown, other goods the whole list.
                Assert.That(counts, Is.SubsetOf(shown), info.identComp!.name);
                Assert.That(counts, Has.Count.EqualTo(info.gachaComp is null ? shown.Count : 1), info.identComp.name);
                worth += counts.Sum(pair => (refs.itemInfo[pair.Key]!.price?.bollars ?? 1) * pair.Value);
            }

            if (!info.IsPosition())
                continue;

            double price = info.fakePriceComp?.chaching ?? info.priceComp!.chaching;
            // 100 bollars are worth 1 chaching, so 8500 in each try average to 85. The tolerance
            // is 15 percent but at least 0.6, which takes over for prices below 4.
            Assert.That(worth / 100.0 / tries, Is.EqualTo(price).Within(Math.Max(0.6, price * 0.15)), info.identComp!.name);
        }
    }

    /// <summary>On the first page and in offers that come by themselves is nothing that is cheaper elsewhere, and no outgrown gear.</summary>
    [Test]
    public void WhatTheBankPutsForwardSuitsEachLevel([Range(1u, 40u)] uint level)
    {
        // Tier 2 is expected from level 12 and tier 3 from level 20.
        var (refs, tier) = (RealWorld.Create(), level < 12 ? 1 : level < 20 ? 2 : 3);
        // A position without a level condition is sold at each level; otherwise both bounds are
        // included.
        var sold = refs.bankInfoSpace.entities.Where(info => info is { recipeComp: not null, priceComp: not null }
            && (info.levelCondComp is not { } levels || level >= levels.from && level <= levels.to)).ToList();
        foreach (var offer in sold.Where(info => info.bestComp is not null || info.IsOffer()))
        {
            var gear = offer.recipeComp!.stacks.Select(stack => refs.itemInfo[stack.itemId]!)
                .Where(item => item.weapon is not null || item.dress is not null);
            // Strictly cheaper, so that an offer does not count as its own bargain.
            var bargains = sold.Where(other => other.priceComp!.chaching < offer.priceComp!.chaching && HasAllOf(other, offer));
            Assert.That(gear.Select(item => item.tier!.val), Has.All.GreaterThanOrEqualTo(tier), offer.identComp!.name);
            Assert.That(bargains.Select(other => other.identComp!.name), Is.Empty, offer.identComp.name);
        }

        // A gacha is matched by a position with the same script. Plain goods are matched by other
        // plain goods with at least as many of each item, but not by a gacha, which gives just one
        // of its things.
        static bool HasAllOf(BankInfoEntity other, BankInfoEntity offer) => offer.gachaComp is not null
            ? other.scriptComp!.value == offer.scriptComp!.value
            : other.gachaComp is null && offer.recipeComp!.stacks.All(stack =>
                other.recipeComp!.stacks.Any(it => it.itemId == stack.itemId && it.count >= stack.count));
    }

    /// <summary>The same in each run: some boxes hold something very rare.</summary>
    private sealed class Chance : Script.IResolver, IQzRandom
    {
        /// <summary>
        /// One sequence runs through the positions and their tries, so adding or moving a position
        /// changes the draws of those after it.
        /// </summary>
        private readonly Random _random = new(Seed: 1);

        /// <summary>
        /// Hands itself out for the types it implements, such as IQzRandom, and null for others.
        /// </summary>
        public T? Get<T>(Script.Context context) where T : class => this as T;
        public int Sample() => _random.Next();
    }
}
