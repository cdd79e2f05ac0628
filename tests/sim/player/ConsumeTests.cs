/*
 * Checks when an item may be consumed and what laying mines does to those already there. Most
 * cases ask CanConsume about the first inventory slot after a small preparation of the player,
 * each in a game of its own. AFourthMineReplacesTheOldest goes through real player input instead
 * and looks at the field afterwards.
 */
using static Tarvex.Core.UserExtensions.CanConsumeResult;

namespace Tarvex.Core.Tests;

public class ConsumeTests
{
    /// <summary>
    /// Each case names the item, the expected answer and what to do to the player first. Where two
    /// reasons to refuse meet, the case fixes which one is reported.
    /// </summary>
    private static IEnumerable<TestCaseData> Cases()
    {
        yield return Case("wood", NotOk);
        yield return Case("-", NotOk);
        yield return Case("apple", Ok);
        yield return Case("apple", NotOk, player => player.entity.SetConsumeBlock(Tick.MaxValue), "blocked");
        yield return Case("apple", NotOk, player => player.agent.SetActivity(ActivityType.Attack, player.entity.currentTick, 1), "fighting");
        yield return Case("potion", Ok);
        // An effect that ends on the next tick is still on; one that ends on the current tick, as
        // in the case below, is over.
        yield return Case("potion", EffectAlreadyOn, player => player.entity.SetResurrection(player.entity.currentTick + 1), "still works");
        yield return Case("potion", Ok, player => player.entity.SetResurrection(player.entity.currentTick), "works no more");
        yield return Case("mine", Ok);
        yield return Case("mine", NotNearMine, player => LayMine(player, distance: 2), "at the edge of another");
        yield return Case("mine", Ok, player => LayMine(player, distance: 3), "beyond it");
        // The tier is reported before the nearness of another mine. The tuple is there just to
        // make two calls in one expression.
        yield return Case("mine", TierMismatch, player => (RegisterForMatch(player), LayMine(player, distance: 2)), "too good for the match, and near another");
        // A block comes before the tier: NotOk is the answer and not TierMismatch.
        yield return Case("mine", NotOk, player => RegisterForMatch(player).SetConsumeBlock(Tick.MaxValue), "blocked, and too good");
        yield return Case("apple", Ok, player => RegisterForMatch(player), "good enough for the match");
    }

    [TestCaseSource(nameof(Cases))]
    public void OnlyWhatWorksNowIsConsumed(string item, Func<TestPlayer, object?> prepare, UserExtensions.CanConsumeResult result)
    {
        var player = new TestGame(PinKind.FarmPVESolo).AddPlayer();
        player.entity.inventoryComp!.slots.Fill(item);
        // Runs after the inventory is filled and before the question, on the player of this very
        // case. Its result is not used.
        prepare(player);
        Assert.That(player.entity.CanConsume(player.entity.inventoryComp.slots[0], player.agent), Is.EqualTo(result));
    }

    [Test]
    public void MinesBelongIntoTheField()
    {
        var game = new TestGame(PinKind.Downtown, refs => refs.pinInfoSpace.GetEntity(1)!.SetPeace());
        var player = game.AddPlayer();
        player.entity.inventoryComp!.slots.Fill("mine");
        Assert.That(player.entity.CanConsume(player.entity.inventoryComp.slots[0], player.agent), Is.EqualTo(NotHere));
        // The place decides even without an agent: null gives the same answer and doesn't throw.
        Assert.That(player.entity.CanConsume(player.entity.inventoryComp.slots[0], null), Is.EqualTo(NotHere));
    }

    [Test]
    public void AFourthMineReplacesTheOldest()
    {
        var game = new TestGame(PinKind.FarmPVESolo);
        var player = game.AddPlayer();
        player.entity.inventoryComp!.slots.Fill("mine:4");
        for (var x = 0; x < 4; x++)
        {
            // Steps of 3 keep each mine far enough from the one before, since a distance of 2
            // would be refused. They lie at 10, 13, 16 and 19, and the one at 10 has to go.
            player.agent.SetPlacement(10 + 3 * x, 10, 0);
            player.Do(input => input.SetConsumeItem(0, InventoryCode.UserInventory, 0));
        }

        var mines = game.field.GetGroup<FieldMineComponent>().Select(mine => mine.GetPosition().x);
        Assert.That(mines, Is.EquivalentTo(new Fixed[] { 13, 16, 19 }));
    }

    /// <summary>
    /// Lays the mine on the player's own field, the given distance away along x.
    /// </summary>
    private static FieldEntity LayMine(TestPlayer player, int distance) => player.agent.space.CreateEntity()
        .SetPlacement(player.agent.GetPosition().x + distance, player.agent.GetPosition().y, 0)
        .SetMine(TestItems.IdOf("mine"), Guid.Empty, Guid.Empty, Team.Player);

    /// <summary>Registers the player for a match without limits, which allows nothing that has a tier.</summary>
    private static UserEntity RegisterForMatch(TestPlayer player)
    {
        // The match info is created without any settings, and the mine gets tier 1, so it is
        // refused as too good. The apple is given no tier here and stays allowed.
        player.realm.refs.matchInfoSpace.EnsureEntity(1);
        player.realm.refs.itemInfoSpace.GetEntity(TestItems.IdOf("mine"))!.SetTier(1);
        return player.entity.SetMatch(1, Tick.Zero);
    }

    /// <summary>
    /// Without a preparation, a function that does nothing takes its place, so the test can call it
    /// unchecked. The display names are set by hand because a delegate has no readable one.
    /// </summary>
    private static TestCaseData Case(
        string item, UserExtensions.CanConsumeResult result, Func<TestPlayer, object?>? prepare = null, string when = "") =>
        new TestCaseData(item, prepare ?? (_ => null), result).SetArgDisplayNames(item, when, result.ToString());
}
