/*
 * Checks the rules of the trading post: posting, buying, taking back or cashing in a lot,
 * upgrading the trader level, and popularity. The initializer sets the limits of level 1 and gives
 * four items the rarity, tier and price that break them one by one. The constructor adds a player
 * at trader level 1. Tests then alter the user, the trade component or a lot from AddLot and
 * compare the answer. Many cases hold several faults at once, so they also fix the order of the
 * checks.
 */
using static Tarvex.Core.UserExtensions;

namespace Tarvex.Core.Tests;

[FixtureLifeCycle(LifeCycle.InstancePerTestCase)]
public class TradeTests
{
    private const uint PostsPerDay = 5;
    private const uint BuysPerDay = 3;

    private readonly TestGame _game = new(PinKind.Downtown, refs =>
    {
        refs.tradeLevelInfoSpace.EnsureEntity(1).SetSettings(
            BuysPerDay, PostsPerDay, feePercent: 0, itemMaxTier: 3, itemMaxRarity: 2, minPopularity: 10, maxPopularity: 60, visibleTradesLimit: 0);
        var upgrade = refs.tradeLevelInfoSpace.EnsureEntity(1).EnsureUpgradeComp();
        (upgrade.bollars, upgrade.chaching) = (100, 10);
        upgrade.conditionTypes.AddRange([(uint)TradePointParamType.BollarsEarned, (uint)TradePointParamType.TradesSold]);
        upgrade.conditionValues.AddRange([50, 3]);
        // Level 2 has no upgrade of its own, which makes it the last level in TradersRise.
        refs.tradeLevelInfoSpace.EnsureEntity(2);
        // The sword sits right at the rarity limit of 2. The helmet breaks both rarity and tier,
        // the boots tier alone, and the pistol gets no trade price here.
        Item("sword").SetRare(2);
        Item("helmet").SetRare(3).SetTier(4).SetTradePrice(1, 2);
        Item("boots").SetRare(2).SetTier(4).SetTradePrice(1, 2);
        Item("pistol").SetRare(3).SetTier(4);

        ItemInfoEntity Item(string name) => refs.itemInfoSpace.GetEntity(TestItems.IdOf(name))!;
    });

    private readonly UserEntity _user;
    private readonly UserTradeComponent _trade;

    public TradeTests()
    {
        _user = _game.AddPlayer().entity;
        _trade = _user.EnsureTradeComp();
        _trade.level = 1;
    }

    /// <summary>
    /// From the third row on each item has all the faults of the rows above and one more, and the
    /// newest one wins. Read upwards, the rows give the order of the checks: location, an empty
    /// slot or count, durability, whether it is tradable, rarity, tier and the daily limit.
    /// </summary>
    [TestCase("sword@100", 4u, CanTradePostResult.Ok)]
    [TestCase("apple:5", 4u, CanTradePostResult.Ok)]
    [TestCase("sword@100", PostsPerDay, CanTradePostResult.LimitReached)]
    [TestCase("boots@50", PostsPerDay, CanTradePostResult.WrongTier)]
    [TestCase("helmet@50", PostsPerDay, CanTradePostResult.WrongRarity)]
    [TestCase("pistol@200", PostsPerDay, CanTradePostResult.NotTradable)]
    [TestCase("pistol@199", PostsPerDay, CanTradePostResult.WrongDurability)]
    [TestCase("pistol:0@199", PostsPerDay, CanTradePostResult.NotOk)]
    [TestCase("-", PostsPerDay, CanTradePostResult.NotOk)]
    [TestCase("-", PostsPerDay, CanTradePostResult.WrongLocation, false)]
    public void NotEverythingCanBeSold(string item, uint postedToday, CanTradePostResult result, bool isInTown = true)
    {
        _trade.dayTradesPosted = postedToday;
        if (!isInTown)
            _user.RemoveLocationComp();
        Assert.That(_user.CanTradePost(Hold(item)), Is.EqualTo(result));
        // The price is checked last, and not at all when it is left out as in the line above.
        Assert.That(_user.CanTradePost(Hold(item), price: 0), Is.EqualTo(result == CanTradePostResult.Ok ? CanTradePostResult.WrongPrice : result));
    }

    /// <summary>
    /// Three swords for 30 to 60 means 10 to 20 each, both ends included. The apples test large
    /// numbers: at a limit of 2 each, 4000000000 pieces would come to 8000000000, more than a uint
    /// holds.
    /// </summary>
    [TestCase("sword:3@100", 30u, CanTradePostResult.Ok)]
    [TestCase("sword:3@100", 60u, CanTradePostResult.Ok)]
    [TestCase("sword:3@100", 29u, CanTradePostResult.WrongPrice)]
    [TestCase("sword:3@100", 61u, CanTradePostResult.WrongPrice)]
    [TestCase("apple:4000000000", 4100000000u, CanTradePostResult.Ok)]
    public void PricesHaveLimitsForEachPiece(string item, uint price, CanTradePostResult result) =>
        Assert.That(_user.CanTradePost(Hold(item), price), Is.EqualTo(result));

    /// <summary>Each fault comes on top of those above it, and is the one that counts.</summary>
    private static IEnumerable<TestCaseData> Purchases()
    {
        // Grows with each Add call. Delegates are immutable, so += makes a new one and each case
        // keeps the faults gathered up to its own row. The rows must therefore stay in this order:
        // from last to first they follow the checks in CanTradeBuy, and moving one changes what
        // all later ones prepare.
        Action<TradeTests, Trade> prepare = (_, _) => { };
        return
        [
            Add(CanTradeBuyResult.Ok, "fine", (_, _) => { }),
            Add(CanTradeBuyResult.NoChachings, "too dear", (_, lot) => lot.chachings = 11),
            Add(CanTradeBuyResult.NoBollars, "much too dear", (_, lot) => lot.bollars = 101),
            Add(CanTradeBuyResult.NoSpace, "pockets full", (test, _) => test._user.inventoryComp!.container.SetSize(0)),
            Add(CanTradeBuyResult.DayLimitReached, "enough for today", (test, _) => test._trade.dayTradesBought = BuysPerDay),
            Add(CanTradeBuyResult.WrongRarity, "too rare", (test, _) => test.Sword.SetRare(3)),
            Add(CanTradeBuyResult.WrongTier, "too good", (test, _) => test.Sword.SetTier(4)),
            Add(CanTradeBuyResult.NotOk, "not for sale", (_, lot) => lot.itemId = TestItems.IdOf("pistol")),
            Add(CanTradeBuyResult.Expired, "too late", (_, lot) => lot.expired -= 1),
            Add(CanTradeBuyResult.NotOk, "no such thing", (_, lot) => lot.itemId = 999),
            Add(CanTradeBuyResult.WrongLocation, "away", (test, _) => test._user.RemoveLocationComp()),
        ];

        // The source is static and has no fixture to work on, so each fault receives the running
        // test as an argument. The display name replaces the delegate in the test's name.
        TestCaseData Add(CanTradeBuyResult result, string fault, Action<TradeTests, Trade> add) =>
            new TestCaseData(prepare += add, result).SetArgDisplayNames(fault);
    }

    [TestCaseSource(nameof(Purchases))]
    public void NotEverythingCanBeBought(Action<TradeTests, Trade> prepare, CanTradeBuyResult result)
    {
        var lot = AddLot();
        // Runs after AddLot, since the faults change the lot and the user that it has just set up.
        prepare(this, lot);
        Assert.That(_user.CanTradeBuy(lot), Is.EqualTo(result));
    }

    /// <summary>
    /// A lot that has not started yet gives NotOk even though its end has passed as well, so the
    /// start is checked before the end. The other states give NotOk before Expired.
    /// </summary>
    [TestCase(TradeState.Created, 0, CanTradeBuyResult.Expired)]
    [TestCase(TradeState.Created, 1, CanTradeBuyResult.NotOk)]
    [TestCase(TradeState.Sold, 0, CanTradeBuyResult.NotOk)]
    [TestCase(TradeState.Completed, 0, CanTradeBuyResult.NotOk)]
    [TestCase(TradeState.Cancelled, 0, CanTradeBuyResult.NotOk)]
    public void ALotHasItsTime(TradeState state, int ticksToStart, CanTradeBuyResult result)
    {
        var lot = AddLot(state);
        lot.created += (uint)ticksToStart;
        lot.expired = _game.currentTick - 1;
        Assert.That(_user.CanTradeBuy(lot), Is.EqualTo(result));
    }

    /// <summary>Whoever may not trade with such things, and not today, still gets a special offer.</summary>
    [TestCase(1, 100u, 10u, CanTradeBuyResult.Ok)]
    [TestCase(1, 101u, 10u, CanTradeBuyResult.NoBollars)]
    [TestCase(1, 101u, 0u, CanTradeBuyResult.NoSpace)]
    [TestCase(2, 101u, 0u, CanTradeBuyResult.SpecialLimitReached)]
    public void SpecialOffersAreForAll(int bought, uint bollars, uint slots, CanTradeBuyResult result)
    {
        // The daily limit is used up and the pistol has no trade price, yet the first row is Ok.
        // What still counts is, in this order, the offer's own limit, free space and money: with 2
        // of 2 bought, the full pockets and the missing bollar no longer matter.
        _trade.dayTradesBought = BuysPerDay;
        _user.inventoryComp!.container.SetSize(slots);
        var lot = AddLot();
        (lot.itemId, lot.bollars) = (TestItems.IdOf("pistol"), bollars);
        lot.special = new Trade.Special { userBoughtCount = bought, userBuyLimit = 2 };
        Assert.That(_user.CanTradeBuy(lot), Is.EqualTo(result));
    }

    /// <summary>
    /// A sold lot pays out money and needs no free slot, while an unsold one returns the item and
    /// does. Completed and cancelled lots are over, and the location is checked before the state.
    /// </summary>
    [TestCase(TradeState.Sold, "sword", 0u, CanTradeFinishResult.Ok)]
    [TestCase(TradeState.Created, "sword", 1u, CanTradeFinishResult.Ok)]
    [TestCase(TradeState.Created, "sword", 0u, CanTradeFinishResult.NoSpace)]
    [TestCase(TradeState.Created, "", 0u, CanTradeFinishResult.NotOk)]
    [TestCase(TradeState.Completed, "sword", 0u, CanTradeFinishResult.NotOk)]
    [TestCase(TradeState.Cancelled, "sword", 0u, CanTradeFinishResult.NotOk)]
    [TestCase(TradeState.Cancelled, "sword", 0u, CanTradeFinishResult.WrongLocation, false)]
    public void SellersGetMoneyOrTheThingBack(TradeState state, string item, uint slots, CanTradeFinishResult result, bool isInTown = true)
    {
        _user.inventoryComp!.container.SetSize(slots);
        if (!isInTown)
            _user.SetPin(2, PinOwner.Shared);
        var lot = AddLot(state);
        // Id 999 belongs to no item, so there is nothing that could be given back.
        lot.itemId = item == "" ? 999 : TestItems.IdOf(item);
        Assert.That(_user.CanTradeFinish(lot), Is.EqualTo(result));
    }

    /// <summary>For bollars one also has to have earned and sold enough since the last upgrade.</summary>
    [TestCase(1u, 100u, 10u, 50u, 3u, CanUpgradeTradePointResult.Ok, CanUpgradeTradePointResult.Ok)]
    [TestCase(1u, 100u, 9u, 50u, 2u, CanUpgradeTradePointResult.NotMeetConditions, CanUpgradeTradePointResult.NotEnoughMoney)]
    [TestCase(1u, 99u, 10u, 49u, 3u, CanUpgradeTradePointResult.NotEnoughMoney, CanUpgradeTradePointResult.Ok)]
    [TestCase(2u, 99u, 9u, 50u, 3u, CanUpgradeTradePointResult.LastLevel, CanUpgradeTradePointResult.LastLevel)]
    [TestCase(null, 99u, 9u, 50u, 3u, CanUpgradeTradePointResult.NotOk, CanUpgradeTradePointResult.NotOk)]
    public void TradersRise(
        uint? level, uint bollars, uint chachings, uint earned, uint sold, CanUpgradeTradePointResult result, CanUpgradeTradePointResult paidResult)
    {
        // The upgrade costs 100 bollars or 10 chachings. Paying in bollars checks the money first:
        // 99 bollars with 49 earned gives NotEnoughMoney, not NotMeetConditions. Paying in
        // chachings skips the conditions, so the same row is Ok there. The totals of 999 would
        // meet them at once, which shows that the counters of this level are the ones read.
        _user.SetMoney(bollars, chachings);
        (_trade.level, _trade.bollarsEarned, _trade.tradesSold) = (level ?? 0, 999, 999);
        (_trade.thisLevelBollarsEarned, _trade.thisLevelTradesSold) = (earned, sold);
        if (level is null)
            _user.RemoveTradeComp();
        Assert.That((_user.CanUpgradeTradePoint(), _user.CanPaidUpgradeTradePoint()), Is.EqualTo((result, paidResult)));
    }

    /// <summary>
    /// The bonus replaces the former 7 instead of adding to it, and is held between 0 and 50, the
    /// room between the popularity limits of 10 and 60.
    /// </summary>
    [TestCase(-5, 0u)]
    [TestCase(30, 30u)]
    [TestCase(51, 50u)]
    public void PopularityHasARange(int bonus, uint result)
    {
        _user.SetTradePopularity(10, 7, Tick.Zero).SetTradePopularityBonus(bonus);
        var popularity = _user.tradePopularityComp!;
        Assert.That((popularity.min, popularity.bonus, popularity.bonusTick), Is.EqualTo((10u, result, _game.currentTick)));

        // Setting an equal bonus again must not renew its tick. The comparison uses the limited
        // value: 51 becomes 50, which is what is already stored.
        _user.SetTradePopularityBonus(bonus, (Tick)5);
        Assert.That(popularity.bonusTick, Is.EqualTo(_game.currentTick), "the same as before");
    }

    private ItemInfoEntity Sword => _game.refs.itemInfoSpace.GetEntity(TestItems.IdOf("sword"))!;

    /// <summary>
    /// Overwrites the start of the inventory, so a slot returned earlier should not be used after
    /// another call.
    /// </summary>
    private InventorySlot Hold(string item)
    {
        _user.inventoryComp!.slots.Fill(item);
        return _user.inventoryComp.slots[0];
    }

    /// <summary>On sale in this tick only, for all that the player has.</summary>
    private Trade AddLot(TradeState state = TradeState.Created)
    {
        // The money equals the price exactly, so one more bollar or chaching on the lot is already
        // too much. This replaces any money set before.
        _user.SetMoney(100, 10);
        return new Trade
        {
            itemId = TestItems.IdOf("sword"), itemCount = 1, bollars = 100, chachings = 10, state = state,
            created = _game.currentTick, expired = _game.currentTick,
        };
    }
}
