/*
 * Checks the rules for placing, moving and removing buildings, for enlarging the home and for what
 * a player may craft. SetUp makes a new game before each test, with one player whose home is at
 * tier 1 and who owns five of each of four buildings, none of them placed yet. Requests go through
 * the player's input with Ask, which tells whether they succeeded, and the tests then read the
 * field and the player's spaces. The craft cases come from a static source that has no game yet,
 * so they carry delegates which the test body applies to a new craft.
 */
using static Tarvex.Core.Tests.TestHome;

namespace Tarvex.Core.Tests;

public class HomeTests
{
    private TestGame _game = null!;
    private TestPlayer _player = null!;

    [SetUp]
    public void SetUp()
    {
        _game = Create();
        _player = _game.AddPlayer();
        _player.entity.SetHome(1).SetMoney(1000, 0);
        foreach (var id in new[] { Table, Fireplace, Tent, Stove })
            _player.buildingSpace.EnsureEntity(id).SetBoughtCount(5);
    }

    /// <summary>
    /// The cells are judged with a table already at (0, 0) and the player's agent in cell (3, 3).
    /// The column uint.MaxValue would wrap to 0 if a neighbour check added 1 to it, and so pass for
    /// a cell next to the home.
    /// </summary>
    [TestCase(Table, 1u, 0u, CanPlaceBuildingResult.Ok)]
    [TestCase(Table, 0u, 0u, CanPlaceBuildingResult.CellNotEmpty)]
    [TestCase(Table, 3u, 3u, CanPlaceBuildingResult.PlayerInCell)]
    [TestCase(Table, 0u, 1u, CanPlaceBuildingResult.Ok)]
    [TestCase(Tent, 1u, 0u, CanPlaceBuildingResult.MustBuildOnGround)]
    [TestCase(Tent, 0u, 1u, CanPlaceBuildingResult.Ok)]
    [TestCase(Fireplace, 1u, 0u, CanPlaceBuildingResult.Ok)]
    [TestCase(Fireplace, 0u, 1u, CanPlaceBuildingResult.MustBuildInHome)]
    [TestCase(Tent, 9u, 9u, CanPlaceBuildingResult.LimitInRoom, Description = "no room at all")]
    [TestCase(Tent, uint.MaxValue, 0u, CanPlaceBuildingResult.LimitInRoom)]
    public void BuildingsHaveTheirPlaces(uint building, uint x, uint y, CanPlaceBuildingResult result)
    {
        Assert.That(Place(Table, 0, 0), Is.True);
        Assert.That(_game.field.CanPlaceBuilding(x, y, homeTier: 1, _game.refs.buildingInfo[building]!, null), Is.EqualTo(result));
        // Without a home tier the answer is the same for every case, so this reason comes before
        // those about the cell or the building.
        Assert.That(_game.field.CanPlaceBuilding(x, y, homeTier: 0, _game.refs.buildingInfo[building]!, null), Is.EqualTo(CanPlaceBuildingResult.NotInHomeLoc));
        // The command must agree with the query above, so that a client gets the result it was
        // shown.
        Assert.That(Place(building, x, y), Is.EqualTo(result == CanPlaceBuildingResult.Ok));
    }

    [Test]
    public void AFullRoomTakesNoMoreButItsBuildingsMove()
    {
        Assert.That(Place(Table, 0, 0), Is.True);
        Assert.That(Place(Table, 1, 0), Is.True);
        // Five tables are owned and cell (2, 0) is usable, as the move below proves, so it is the
        // number of buildings in the room that refuses the third.
        Assert.That(Place(Table, 2, 0), Is.False);
        Assert.That(_player.buildingSpace.GetStylePoints(), Is.EqualTo(10));

        var table = (FieldEntity)_game.field.GetBuilding(1, 0)!;
        Assert.That(_player.Ask((input, guid) => input.SetMoveBuilding(2, 0, 90, table.id, guid)), Is.True);
        // A cell is 3 units wide and the building stands in its middle: 2 * 3 + 1.5 = 7.5 and 0 *
        // 3 + 1.5 = 1.5.
        Assert.That((table.placementComp!.x, table.placementComp.y, table.placementComp.r), Is.EqualTo(((Fixed)7.5, (Fixed)1.5, (Fixed)90)));
        Assert.That(_player.Ask((input, guid) => input.SetMoveBuilding(0, 0, 0, table.id, guid)), Is.False);
    }

    [Test]
    public void OnlyEmptyBuildingsAreRemoved()
    {
        Place(Stove, 0, 0);
        var stove = (FieldEntity)_game.field.GetBuilding(0, 0)!;
        Assert.That(stove.CanRemoveBuilding(_player.taskSpace), Is.EqualTo(CanRemoveBuildingResult.NotOk));

        // Until this task is completed even an empty stove stays, so the checks below would stop
        // at NotOk without it.
        _player.taskSpace.EnsureEntity(53).SetCompleted();
        stove.collectionComp!.slots.Fill("stone");
        Assert.That(stove.CanRemoveBuilding(_player.taskSpace), Is.EqualTo(CanRemoveBuildingResult.HasNotEmptyCollection));
        // The stone is still in the collection here, so the answer shows that work on the bench is
        // reported before a collection that is not empty.
        stove.SetWorkbench(SwordCraft, _game.currentTick + 1000, 1);
        Assert.That(stove.CanRemoveBuilding(_player.taskSpace), Is.EqualTo(CanRemoveBuildingResult.HasItems));

        stove.RemoveWorkbenchComp().collectionComp!.slots.Fill("");
        Assert.That(_player.Ask((input, guid) => input.SetRemoveBuilding(stove.id, guid)), Is.True);
        Assert.That(_game.field.GetBuilding(0, 0), Is.Null);
        // Removal returns the building to the stock: it is no longer built, but still counts among
        // the five bought.
        Assert.That(_player.buildingSpace[Stove], Is.Not.Null.And.Matches<BuildingEntity>(it => it is { boughtCountComp.val: 5, builtCountComp.val: 0 }));
    }

    [Test]
    public void TheHomeGrowsRoomByRoom()
    {
        var home = _game.field.CreateEntity().SetHome(1).SetPlacement(0, 0, 0);
        Assert.That(Upgrade(AtticCraft), Is.False, "one after the other");

        Place(Tent, 0, 1);
        Assert.That(Upgrade(RoomCraft), Is.False, "the tent stands where the room is to be");
        ((FieldEntity)_game.field.GetBuilding(0, 1)!).Destroy();
        // With 3 units to a cell, (4, 4) lies in cell (1, 1), which the new room will cover; (10,
        // 10) further down lies in cell (3, 3), outside it.
        _player.agent.SetPlacement(4, 4, 0);
        Assert.That(Upgrade(RoomCraft), Is.False, "and so does the player");

        _player.agent.SetPlacement(10, 10, 0);
        Assert.That(Upgrade(RoomCraft), Is.True);
        // The tier is kept both on the field's home and on the player, and the two must rise
        // together. The price of 100 is taken once, so the refused attempts cost nothing.
        Assert.That((home.homeComp!.tier, _player.entity.homeComp!.tier, _player.entity.moneyComp!.bollars), Is.EqualTo((2u, 2u, 900u)));
        Assert.That(Upgrade(RoomCraft), Is.False, "it is there already");

        bool Upgrade(uint craft) => _player.Ask((input, guid) => input.SetUpgradeHome(home.id, craft, guid));
    }

    private static IEnumerable<TestCaseData> Crafts()
    {
        // Puts the player at a pin other than the home, which forbids crafts unless they are
        // exempt.
        static UserEntity GoAway(TestPlayer player) => player.entity.SetPin(2, PinOwner.Shared);

        yield return Craft(CanCraftResult.Ok, (craft, _) => craft);
        yield return Craft(CanCraftResult.NotOk, (craft, _) => craft.SetBankPos(1));
        yield return Craft(CanCraftResult.CantCraftByLock, (_, player) => player.entity.SetCraftLock(99));
        yield return Craft(CanCraftResult.Ok, (craft, player) => player.entity.SetCraftLock(craft.id));
        // The limit counts better versions too, bought and built: 5 stoves from SetUp and 1 + 2
        // better ones from the test make 8. A limit of 8 is thus reached, while 9 leaves room for
        // one.
        yield return Craft(CanCraftResult.CantCraftByLimit, (craft, _) => craft.SetResultBuilding(Stove).SetLimit(8));
        yield return Craft(CanCraftResult.Ok, (craft, _) => craft.SetResultBuilding(Stove).SetLimit(9));
        // The home is at tier 1, so room 1 exists already and room 2 does not.
        yield return Craft(CanCraftResult.CantCraftByLimit, (craft, _) => craft.SetResultRoom(1).SetLimit(1));
        yield return Craft(CanCraftResult.Ok, (craft, _) => craft.SetResultRoom(2).SetLimit(1));
        yield return Craft(CanCraftResult.LowLvl, (craft, _) => craft.SetLvlCondition(6));
        yield return Craft(CanCraftResult.Ok, (craft, _) => craft.SetLvlCondition(5));
        yield return Craft(CanCraftResult.LowStylePts, (craft, _) => craft.SetStylePtsCondition(1));
        yield return Craft(CanCraftResult.HasNoRequiredRoom, (craft, _) => craft.SetHomeTierCondition(2));
        yield return Craft(CanCraftResult.HasNoRequiredBuilding, (craft, _) => craft.SetBuildingCondition(Recycler));
        yield return Craft(CanCraftResult.CantCraftByHome, (_, player) => GoAway(player));
        // The tuple makes one expression of two changes, run from left to right.
        yield return Craft(CanCraftResult.Ok, (craft, player) => (craft.SetNoHome(), GoAway(player)));
        yield return Craft(CanCraftResult.Ok, (craft, player) => (craft.SetCategory(CraftCategory.ClanRoom).SetLvlCondition(1), GoAway(player)));
        // The player's own level is 5, yet a condition of 2 fails, so clan crafts are not measured
        // by that level.
        yield return Craft(CanCraftResult.LowLvl, (craft, _) => craft.SetCategory(CraftCategory.ClanBench).SetLvlCondition(2));
    }

    [TestCaseSource(nameof(Crafts))]
    public void CraftsHaveConditions(Func<CraftInfoEntity, TestPlayer, object> prepare, CanCraftResult result)
    {
        // The second number is the level that the cases with 5 and 6 are set around.
        _player.entity.SetGrowth(0, 5);
        _player.buildingSpace.EnsureEntity(BetterStove).SetBoughtCount(1).SetBuiltCount(2);
        var craft = _game.refs.craftInfoSpace.CreateEntity();
        // This has to follow the common preparation, because a case may override it.
        prepare(craft, _player);
        Assert.That(craft.CanCraft(_player.entity, _player.buildingSpace), Is.EqualTo(result));
    }

    private bool Place(uint building, uint x, uint y) => _player.Ask((input, guid) => input.SetPlaceBuilding(x, y, 0, building, guid));

    /// <summary>
    /// The result comes first to keep the list of cases readable, but the test takes the delegate
    /// first. The display name is needed since a delegate has no telling text of its own.
    /// </summary>
    private static TestCaseData Craft(CanCraftResult result, Func<CraftInfoEntity, TestPlayer, object> prepare) =>
        new TestCaseData(prepare, result).SetArgDisplayNames(result.ToString());
}
