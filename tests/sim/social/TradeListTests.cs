/*
 * Checks how Trade.ParseList turns JSON bytes into lots, including odd or broken input. The caller
 * owns the list and the parser fills it. Show prints each lot as one line of text, so a case can
 * state all the fields it expects at once.
 */
namespace Tarvex.Core.Tests;

public class TradeListTests
{
    private const string Empty = "00000000 of '' (0), 00000000: 0 x 0 for 0 + 0, 0 to 0, Created";

    /// <summary>
    /// A root that is not an array gives no lots. Within an array, entries that are not objects are
    /// skipped, and a missing or null field keeps its default.
    /// </summary>
    [TestCase("""{"id":"x"}""")]
    [TestCase("""[7, {}, "text", null, [], {"id":5,"ownerName":null,"state":null}]""", Empty, Empty)]
    [TestCase("""[{"count":3,"bollars":50,"item":5,"special":null}]""", Empty, Description = "nothing is nested")]
    [TestCase(
        """
        [{
            "id":"nretnretnretnretnretnretnr", "owner":"retnretnretnretnretnretnre", "ownerName":"Wool", "ownerTradesCount":4,
            "item":{"id":202,"count":3,"bollars":50,"chachings":6}, "createdTick":7, "expiredTick":4294967295, "state":3
        }]
        """,
        "11111111 of 'Wool' (4), 22222222: 202 x 3 for 50 + 6, 7 to 4294967295, Cancelled")]
    [TestCase(
        """[{"ownerName":12,"special":{"count":-1,"total":9,"userBoughtCount":2,"userBuyLimit":3}},{"special":{}}]""",
        "00000000 of '12' (0), 00000000: 0 x 0 for 0 + 0, 0 to 0, Created, -1 of 9, 2 of 3 for the user", Empty + ", 0 of 0, 0 of 0 for the user")]
    public void LotsAreReadFromNestedNodes(string json, params string[] lots)
    {
        var trades = new List<Trade>();
        Trade.ParseList(VeskEncoding.UTF8.GetBytes(json), trades);
        Assert.That(trades.Select(Show), Is.EqualTo(lots));
    }

    /// <summary>
    /// A lot's item count cannot be negative, unlike the count of a special offer above.
    /// </summary>
    [TestCase("""[{}, {"item":{"count":-1}}, {}]""", typeof(OverflowException))]
    [TestCase("""[{}, {"item":{"count":"many"}}, {}]""", typeof(FormatException))]
    public void AWrongNumberEndsTheList(string json, Type error)
    {
        var trades = new List<Trade>();
        Assert.That(() => Trade.ParseList(VeskEncoding.UTF8.GetBytes(json), trades), Throws.InstanceOf(error));
        // The lot read before the error stays in the list; the faulty one and those after it are
        // not added.
        Assert.That(trades, Has.Count.EqualTo(1));
    }

    /// <summary>
    /// Ids are cut to their first eight characters, and the special part appears only if the lot
    /// has one.
    /// </summary>
    private static string Show(Trade lot) =>
        $"{lot.tradeId.ToString()[..8]} of '{lot.ownerName}' ({lot.ownerTradesCount}), {lot.ownerId.ToString()[..8]}: {lot.itemId} x {lot.itemCount}"
        + $" for {lot.bollars} + {lot.chachings}, {(uint)lot.created} to {(uint)lot.expired}, {lot.state}"
        + (lot.special is { } special ? $", {special.count} of {special.total}, {special.userBoughtCount} of {special.userBuyLimit} for the user" : "");
}
