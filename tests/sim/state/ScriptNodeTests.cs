/*
 * Runs small scripts given as hex and checks what they leave in their owner, a bank pool or a
 * chunk. Invoke loads each body as a script called "a" and returns whether its result was true.
 * The bodies refer to the rows that SetUp makes, so their ids must stay in step with the results
 * expected here.
 */
namespace Tarvex.Core.Tests;

public class ScriptNodeTests
{
    private const string Two = "0102";
    private const string TwoAndThreeQuarters = "0293027E";
    private const string AlmostOne = "02E3007E";

    private readonly TestLogger _logger = new();
    private TarvexRefsWorld _refs = null!;

    [SetUp]
    public void SetUp()
    {
        _refs = new TarvexRefsWorld();
        // This limit splits large amounts: 7 and 25 make 32, which becomes 10, 10, 10 and 2.
        _refs.itemInfoSpace.EnsureEntity(5).SetStackable(limit: 10);
        // The capacity is the charge an item gets when the script names none, hence the "/30" in
        // the results.
        _refs.itemInfoSpace.EnsureEntity(6).SetCharge(capacity: 30, duration: 0, burst: 0);
        _refs.chestInfoSpace.EnsureEntity(9).SetKind(ChestKind.Bag);
        _refs.buildingInfoSpace.EnsureEntity(4);
    }

    /// <summary>
    /// A result reads as the truth value, then id x count, with the charge after a slash. Fractions
    /// are cut off, so 2.75 gives 2, and an item count below one gives no item and False.
    /// </summary>
    [TestCase("340500", "True 5x1")]
    [TestCase("340501" + TwoAndThreeQuarters, "True 5x2")]
    [TestCase("340501" + AlmostOne, "False", Description = "less than one is nothing")]
    [TestCase("340600", "True 6x1/30", Description = "fully charged")]
    [TestCase("340606" + Two + Two, "True 6x1/2", Description = "it knows no durability")]
    [TestCase("0502" + "340601" + Two + "340601" + Two, "True 6x2/30 6x2/30", Description = "not stackable")]
    [TestCase("0502" + "340501" + "0107" + "340501" + "0119", "True 5x10 5x10 5x10 5x2", Description = "7, then 25")]
    [TestCase("36" + TwoAndThreeQuarters + AlmostOne, "True chachings:2")]
    [TestCase("3904", "True building:4")]
    [TestCase("3905", "False")]
    [TestCase("3A" + Two, "True diary:2")]
    [TestCase("07" + "0B" + "62616E6B5F706F636B6574", "True BuyPocket", Description = "by name")]
    public void TheBankGetsWhatNodesProduce(string body, string result)
    {
        var pool = new BankPool();
        var isTrue = Invoke(body, pool);

        // The order here goes by kind, not by the order in which the script produced things. A
        // charge of zero is left out.
        string[] got =
        [
            isTrue.ToString(),
            .. pool.items.Select(stack => $"{stack.itemId}x{stack.count}{(stack.charge > 0 ? $"/{stack.charge}" : "")}"),
            .. pool.bollars.values.Select(value => $"bollars:{value}"),
            .. pool.chachings.values.Select(value => $"chachings:{value}"),
            .. pool.diaryExp.values.Select(value => $"diary:{value}"),
            .. pool.buildings.Select(building => $"building:{building.id}"),
            .. pool.actions.Select(action => action.ToString()),
        ];
        Assert.That(string.Join(' ', got), Is.EqualTo(result));
    }

    [Test]
    public void AChunkCollectsIdsAndComesBackEmpty()
    {
        // The block has to end before the next Instantiate: disposal returns the chunk, and ids
        // left in it would show up in the counts below.
        using (var chunk = ChunkPool.Instantiate())
        {
            // The last node gives an item to a bank; on a chunk it just must not throw.
            Invoke("0506" + "3307" + "3509" + "3703" + "3802" + "3802" + "340500", chunk);

            Assert.That(chunk.mobs, Is.EqualTo(new[] { 7 }));
            // The script names the chest alone; its kind comes from the row made in SetUp.
            Assert.That(chunk.chests[ChestKind.Bag], Is.EqualTo(new[] { 9 }));
            Assert.That(chunk.graffiti, Is.EqualTo(new[] { 3 }));
            // Two nodes for one group give two entries, as duplicates are kept.
            Assert.That(chunk.teleports[TeleportGroup.Second], Is.EqualTo(new[] { 0, 0 }));
        }

        using var next = ChunkPool.Instantiate();
        Assert.That(next.mobs.Count + next.chests.Count + next.graffiti.Count + next.teleports.Count, Is.Zero);
    }

    [Test]
    public void UnknownNamesAreReported()
    {
        Assert.That(new TarvexScript(_refs, _logger).Invoke("nothing", null).isTrue, Is.False);
        Assert.That(_logger.errors, Is.EqualTo(new[] { "failed to locate script 'nothing'" }));
        // A missing script is logged and counts as false, but a missing item throws. The byte 63
        // is read as signed: 99 - 128 = -29.
        Assert.That(() => Invoke("3463" + "00", null), Throws.Exception.With.Message.EqualTo("Item with -29 not found"));
    }

    private bool Invoke(string body, Script.IEntity? owner)
    {
        // Before the body come a count of one script and its name, a length of 1 and the letter
        // "a".
        _refs.scriptRegistry.Load(Convert.FromHexString("01" + "0161" + body));
        return new TarvexScript(_refs, _logger).Invoke("a", owner).isTrue;
    }
}
