/*
 * Checks the rules of the bank and the inbox: whether a position can be bought, which badge and
 * price it shows, and what counts as a notification or an offer. A position has two halves under
 * the same id, the info in the refs and the state in the bank, and the tests set both by hand.
 * Nothing here runs a tick; where time matters, the clock is set directly. Game, bank and info are
 * new for a test case, so the changes do not add up.
 */
using static Tarvex.Core.BankExtensions.CanBuyPositionResult;

namespace Tarvex.Core.Tests;

[FixtureLifeCycle(LifeCycle.InstancePerTestCase)]
public class BankRulesTests
{
    private const uint Id = 9;
    private const uint ParentId = 8;
    /// <summary>
    /// In ticks, the unit of the clock.
    /// </summary>
    private const uint Day = 864000;

    private readonly TestGame _game = new();
    private readonly BankSpace _bank;
    private readonly BankInfoEntity _info;

    public BankRulesTests()
    {
        _bank = new BankSpace(_game, _game);
        _info = _game.refs.bankInfoSpace.EnsureEntity(Id);
    }

    private static IEnumerable<TestCaseData> Positions()
    {
        // The source is static and is read without a fixture, so a row cannot touch the entities
        // itself. It carries a function that the test later applies to its own. A script counts as
        // content: Case adds one and Row does not. Without a price the Free badge pushes aside New
        // and Limited.
        yield return Case("cheap", Ok, BankBadge.New, (info, _) => info.SetPrice(0, 5).SetBadge(BankBadge.New));
        yield return Case("cheap", Ok, BankBadge.None, (info, _) => info.SetPrice(0, 5));
        yield return Case("sold by the device's shop", Ok, BankBadge.None, (info, _) => info.SetInApp());
        yield return Case("free", Ok, BankBadge.Free, (info, _) => info.SetBadge(BankBadge.New).SetLimited(2));
        // Limited pushes aside New, and a limited position that is also daily becomes Best.
        yield return Case("limited", Ok, BankBadge.Limited, (info, _) => info.SetPrice(0, 5).SetLimited(2).SetBadge(BankBadge.New));
        yield return Case("limited offer", Ok, BankBadge.Best, (info, _) => info.SetPrice(0, 5).SetLimited(2).SetDaily());
        // The tuple only serves to change info and state in one expression; its value is not used.
        yield return Case("sold out", SoldOut, BankBadge.None, (info, state) => (info.SetLimited(2), state.SetCounter(2)));
        yield return Case("some left", Ok, BankBadge.Free, (info, state) => (info.SetLimited(2), state.SetCounter(1)));
        yield return Case("never sold out", Ok, BankBadge.Free, (_, state) => state.SetCounter(255));
        // The tick of expiry is already too late, one tick more is enough. The badge goes with it.
        yield return Case("expired", Expired, BankBadge.None, (_, state) => state.SetExpirable(state.currentTick));
        yield return Case("expires", Ok, BankBadge.Free, (_, state) => state.SetExpirable(state.currentTick + 1));
        // Sold out is reported before expired when both hold.
        yield return Case("both", SoldOut, BankBadge.None, (info, state) => (info.SetLimited(1), state.SetCounter(1).SetExpirable(Tick.Zero)));
        // With neither script nor account there is no badge, even though New was set.
        yield return Row("nothing in it", Ok, BankBadge.None, (info, _) => info.SetBadge(BankBadge.New));
        yield return Row("account", Ok, BankBadge.Free, (info, _) => info.SetAccount(300, Tick.MaxValue));
        // The exception to the rows above: with SetX5 the badge stays although the position has
        // expired.
        yield return Case("five", Expired, BankBadge.New, (info, state) => (info.SetBadge(BankBadge.New).SetX5(), state.SetExpirable(Tick.Zero)));
        yield return Case("folder", Ok, BankBadge.Sale, (info, _) => info.SetBadge(BankBadge.Sale).SetFolder());
        yield return Case("no name", Ok, BankBadge.Free, (info, _) => info.SetIdent(""));
    }

    [TestCaseSource(nameof(Positions))]
    public void PositionsSayWhetherOneCanHaveThem(
        Func<BankInfoEntity, BankEntity, object> prepare, BankExtensions.CanBuyPositionResult result, BankBadge badge)
    {
        // Set before the row's function, so that a row can replace any of it.
        _info.SetIdent("some").SetCategory(BankCategory.Equipment).SetOrder(1);
        prepare(_info, _bank.EnsureEntity(Id));
        Assert.That((_info.CanBuyPosition(_bank), _info.GetBadgeType(_bank)), Is.EqualTo((result, badge)));
    }

    /// <summary>The first position of its kind opens the second.</summary>
    [TestCase(1, 0, false, NotYet)]
    [TestCase(1, 0, true, NotYet, Description = "whatever else is wrong")]
    [TestCase(1, 1, false, Ok)]
    [TestCase(1, 1, true, Expired)]
    [TestCase(null, 9, false, NotYet, Description = "never sold out")]
    public void SomePositionsComeAfterOthers(int? limit, int counter, bool isExpired, BankExtensions.CanBuyPositionResult result)
    {
        // The ident of the parent ends in that of the position it opens. It does so once it is
        // sold out, which takes a limit: with 1 of 1 the second is free to buy, while a counter of
        // 9 without a limit opens nothing. Only then does expiry matter.
        var parent = _game.refs.bankInfoSpace.EnsureEntity(ParentId).SetIdent("oxv.comp_1");
        if (limit is { } max)
            parent.SetLimited((byte)max);
        _info.SetIdent("comp_1");
        // The game has initialised its refs before these two had their idents, so the space is
        // initialised once more.
        _game.refs.bankInfoSpace.Init();
        _bank.EnsureEntity(ParentId).SetCounter((byte)counter);
        if (isExpired)
            _bank.EnsureEntity(Id).SetExpirable(Tick.Zero);
        Assert.That(_info.CanBuyPosition(_bank), Is.EqualTo(result));
    }

    [Test]
    public void PricesAreDescribed()
    {
        // After the entity come the price shown as the old one and the price to pay, then the same
        // pair for the device's shop. Without a fake price both halves of a pair are equal. Given
        // both currencies, only the 100 chachings show and the 7 bollars do not; for an ad the
        // fake price is ignored.
        AssertPrice(_ => { }, new(null!, 0, 0, null, null, false, false, isForFree: true, false));
        AssertPrice(info => info.SetPrice(bollars: 7, chaching: 100), new(null!, 100, 100, null, null, isForChachings: true, false, false, false));
        AssertPrice(info => info.SetPrice(0, 100).SetFakePrice(150), new(null!, 150, 100, null, null, isForChachings: true, false, false, false));
        AssertPrice(info => info.SetFakePrice(150).SetAdInfo(3, "ad"), new(null!, 0, 0, null, null, false, false, false, isForAd: true));
        AssertPrice(info => info.SetInApp(), new(null!, 0, 0, "some", "some", false, isForReals: true, false, false));
        AssertPrice(info => info.SetInApp().SetFakeInApp("dear"), new(null!, 0, 0, "dear", "some", false, isForReals: true, false, false));

        void AssertPrice(Action<BankInfoEntity> prepare, BankExtensions.BankPriceData price)
        {
            // A new entity for each price, as all of them are checked in one test. The expected
            // data cannot know it beforehand, so it holds null until the comparison puts the
            // entity in.
            var info = _game.refs.bankInfoSpace.CreateEntity().SetIdent("some");
            prepare(info);
            Assert.That(info.GetPriceData(_bank), Is.EqualTo(price with { bankInfoEntity = info }));
        }
    }

    /// <summary>
    /// Full days left, plus the one that has begun: a day and a half gives 1 + 1 = 2, a tick less
    /// than a day 0 + 1 = 1. Even with nothing left the answer is 1, and the subscription still
    /// counts as a notification.
    /// </summary>
    [TestCase(Day, 2)]
    [TestCase(Day * 3 / 2, 2)]
    [TestCase(Day - 1, 1)]
    [TestCase(0u, 1)]
    public void ASubscriptionCountsItsDays(uint ticks, int days)
    {
        _game.currentTick = (Tick)(5 * Day);
        var state = _bank.EnsureEntity(Id).SetSubscription(_game.currentTick, _game.currentTick + ticks);
        Assert.That(state.GetLeftSubscriptionPeriods(), Is.EqualTo(days));
        Assert.That(_bank.GetBankSubscriptionsNotificationsCount(), Is.EqualTo(1));
    }

    [TestCase(4u, 1)]
    [TestCase(3u, 0)]
    public void AnAlmostFullAccountIsWorthALook(uint amount, int count)
    {
        _info.SetAccount(capacity: 5, Tick.MaxValue);
        _bank.EnsureEntity(Id).SetAccount(Tick.Zero, amount);
        // Holds the same amount but has no info, hence no capacity to compare with, and is not
        // counted. For the other, 4 of 5 is enough and 3 is not.
        _bank.EnsureEntity(99).SetAccount(Tick.Zero, amount);
        Assert.That(_bank.GetBankAccountsNotificationsCount(), Is.EqualTo(count));
    }

    [Test]
    public void PresentsAreNewUntilTheyAreSeenOrSpoil()
    {
        _game.refs.globalEntity.SetInboxEntityLifetime(100);
        var inbox = new InboxSpace(_game, _game);
        // The first is not unacked and so is not counted. The other two differ only in
        // SetDisposable, and one of them drops out when its age reaches the lifetime of 100; at 99
        // both still count.
        inbox.CreateEntity().SetCreated(_game.currentTick);
        inbox.CreateEntity().SetCreated(_game.currentTick).SetUnacked();
        inbox.CreateEntity().SetCreated(_game.currentTick).SetUnacked().SetDisposable();
        _game.currentTick += 99;
        Assert.That(inbox.GetNewInboxItemsCount(), Is.EqualTo(2));
        _game.currentTick += 1;
        Assert.That(inbox.GetNewInboxItemsCount(), Is.EqualTo(1));
    }

    [Test]
    public void OffersLastUntilTheyExpire()
    {
        // The daily offer comes first although its id is higher. The third expires in this very
        // tick and is left out, and a counter alone makes no offer.
        _bank.EnsureEntity(1).SetSpecial();
        _bank.EnsureEntity(2).SetDaily();
        _bank.EnsureEntity(3).SetDaily().SetExpirable(_game.currentTick);
        _bank.EnsureEntity(4).SetCounter(1);
        Assert.That(_bank.GetCurrentOffers().Select(offer => offer.id), Is.EqualTo(new[] { 2, 1 }), "the daily ones first");
    }

    private static TestCaseData Case(
        string name, BankExtensions.CanBuyPositionResult result, BankBadge badge, Func<BankInfoEntity, BankEntity, object> prepare) =>
        Row(name, result, badge, (info, state) => prepare(info.SetScript("some"), state));

    private static TestCaseData Row(
        string name, BankExtensions.CanBuyPositionResult result, BankBadge badge, Func<BankInfoEntity, BankEntity, object> prepare) =>
        new TestCaseData(prepare, result, badge).SetArgDisplayNames(name);
}
