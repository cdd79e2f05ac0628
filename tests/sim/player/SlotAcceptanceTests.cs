/*
 * Checks which stacks a slot accepts, and with which reason it refuses, for worn equipment,
 * buildings, shops and the trade inventory. SetUp defines the buildings, shops and limits anew for
 * each test and adds one player. Most tests fill the player's inventory from a text, get the
 * target slots through GetPlace and ask a target slot about a source slot. Asking moves nothing,
 * so several questions can follow one another on the same slots. The last test also adds and
 * removes stacks to check the room that was promised.
 */
using static Tarvex.Core.CanAcceptStackResult;

namespace Tarvex.Core.Tests;

public class SlotAcceptanceTests
{
    private const uint WeaponRack = 5;
    private const uint Wardrobe = 6;
    private const uint Workbench = 7;
    private const uint Recycler = 8;
    private const uint CharmBench = 9;
    private const uint Stove = 10;
    private const uint BetterStove = 11;
    private const uint Atm = 50;
    private const uint Antique = 51;
    private const uint WeaponShop = 1;

    private TestGame _game = null!;
    private TestPlayer _player = null!;

    [SetUp]
    public void SetUp()
    {
        _game = new TestGame(PinKind.Downtown, refs =>
        {
            // Goes with the chest cases below: in this pin wood may not be put into a chest, while
            // a relic may.
            refs.pinInfoSpace.GetEntity(1)!.SetExchangeBlock();
            refs.buildingInfoSpace.EnsureEntity(WeaponRack).SetStorage(2, InventorySlotAcceptedKind.Weapon);
            refs.buildingInfoSpace.EnsureEntity(Wardrobe).SetStorage(2, InventorySlotAcceptedKind.Dress);
            refs.buildingInfoSpace.EnsureEntity(Workbench).EnsureWorkbenchComp();
            refs.buildingInfoSpace.EnsureEntity(Recycler).SetRecycler(50);
            refs.buildingInfoSpace.EnsureEntity(CharmBench).SetCharm(tier: 2);
            refs.buildingInfoSpace.EnsureEntity(Stove).SetNextTier(BetterStove);
            // The recipe of the next tier shapes the collection of the Stove: slot 0 is for up to
            // 5 stone and slot 1 for 2 wood.
            refs.buildingInfoSpace.EnsureEntity(BetterStove).EnsureRecipeComp().Fill("stone:5 wood:2");
            // Three charms of one kind make up a full recipe, so a fourth on the bench is refused.
            refs.craftInfoSpace.EnsureEntity(1).SetIdent("charm").EnsureRecipeComp().Fill("charm charm charm");
            refs.shopInfoSpace.EnsureEntity(Atm).SetType(ShopType.Atm);
            refs.shopInfoSpace.EnsureEntity(Antique).SetType(ShopType.Antique);
            refs.shopInfoSpace.EnsureEntity(WeaponShop).SetType(ShopType.Weapon);
            // Has an effect only once a player is in match 1, which EquipmentTakesItsKind does
            // halfway through.
            refs.matchInfoSpace.EnsureEntity(1).SetLimits(tier: 2, level: 0);
            refs.tradeLevelInfoSpace.EnsureEntity(1).SetSettings(
                buysPerDayCount: 1, postsPerDayCount: 1, feePercent: 0, itemMaxTier: 3, itemMaxRarity: 1,
                minPopularity: 0, maxPopularity: 0, visibleTradesLimit: 1);
        });
        _player = _game.AddPlayer();
        // Must match the trade level defined above, whose limits then apply to the trade cases.
        _player.entity.EnsureTradeComp().level = 1;
    }

    [TestCase("sword", "0 1 2")]
    [TestCase("apple", "1 2")]
    [TestCase("grenade", "3")]
    [TestCase("boots", "6")]
    [TestCase("helmet", "7")]
    [TestCase("bag3", "8")]
    [TestCase("charm", "9")]
    [TestCase("wood", "")]
    public void EquipmentTakesItsKind(string item, string slots)
    {
        var info = _game.refs.itemInfo[TestItems.IdOf(item)]!;
        // Asks with the item alone, without a source slot, and collects the index of each slot
        // that says Ok; wood finds none.
        var accepting = _player.entity.equipmentComp!.slots.Where(slot => slot.CanAcceptStack(info) == Ok);
        Assert.That(string.Join(' ', accepting.Select(slot => slot.index)), Is.EqualTo(slots));

        _player.entity.SetMatch(1, Tick.Zero);
        var isTooGood = info.tier?.val > 2;
        // Slot 4 takes none of the items listed, so it shows which check comes first: an item
        // above tier 2 gets TierMismatch, others get NotOk for their kind. An item without a tier
        // compares as false and counts among the others.
        Assert.That(_player.entity.equipmentComp.slots[4].CanAcceptStack(info), Is.EqualTo(isTooGood ? TierMismatch : NotOk));
    }

    [TestCase("wood", "chest", ItemNotExchangeable)]
    [TestCase("relic", "chest", Ok)]
    [TestCase("sword", "weapon rack", Ok)]
    [TestCase("helmet", "weapon rack", NotOk)]
    [TestCase("helmet", "wardrobe", Ok)]
    [TestCase("bag3", "wardrobe", Ok)]
    [TestCase("wood", "workbench", NotOk)]
    [TestCase("wood", "recycler", Ok)]
    [TestCase("wood", "recycler's output", NotOk)]
    [TestCase("stone", "collection", Ok)]
    [TestCase("wood", "collection", NotOk)]
    [TestCase("bollars", "atm", Ok)]
    [TestCase("chachings", "atm", NotOk)]
    [TestCase("relic", "antique shop", Ok)]
    [TestCase("wood", "antique shop", NotOk)]
    [TestCase("sword", "weapon shop", NotOk)]
    [TestCase("apple:3", "trade", Ok)]
    [TestCase("wood", "trade", TradeItemNotTradable)]
    [TestCase("sword@99", "trade", TradeItemWrongDurability)]
    [TestCase("sword@100", "trade", Ok)]
    [TestCase("fists", "trade", TradeItemNotTradable)]
    [TestCase("-", "chest", NotOk)]
    public void PlacesTakeWhatTheyAreFor(string item, string place, CanAcceptStackResult result)
    {
        var source = _player.entity.inventoryComp!.slots;
        source.Fill(item);
        // Only the first slot of the place is asked. An empty source is refused as well, as the
        // last case shows.
        Assert.That(GetPlace(place)[0].CanAcceptFrom(source[0]), Is.EqualTo(result));
    }

    [Test]
    public void ACollectionIsFullAtItsCount()
    {
        // Kept in a variable because another GetPlace call would add another stove with a
        // collection of its own.
        var collection = GetPlace("collection");
        var stone = _game.refs.itemInfo[TestItems.IdOf("stone")]!;
        collection.Fill("stone:4");
        Assert.That(collection[0].CanAcceptStack(stone), Is.EqualTo(Ok));
        collection.Fill("stone:5");
        Assert.That(collection[0].CanAcceptStack(stone), Is.EqualTo(NotOk));
        // Even empty, a slot of the collection takes only its own ingredient.
        Assert.That(collection[1].CanAcceptStack(stone), Is.EqualTo(NotOk), "that is for wood");
    }

    [TestCase("", "wood", 0, CanPutOnlyCharm)]
    [TestCase("", "charm", 0, Ok)]
    [TestCase("", "charm", 1, NotOk)]
    [TestCase("charm", "charm", 1, Ok)]
    [TestCase("charm", "charm2", 1, CanPutOnlySameCharm)]
    [TestCase("charm", "bigcharm", 1, NotOk)]
    [TestCase("charm charm charm", "charm", 3, NotOk)]
    public void ACharmBenchTakesOneKind(string bench, string item, int slot, CanAcceptStackResult result)
    {
        var (source, slots) = (_player.entity.inventoryComp!.slots, GetPlace("charm bench"));
        source.Fill(item);
        slots.Fill(bench);
        // Slot 0 has to be filled first, which is why a charm for slot 1 of an empty bench is
        // refused. The charm lying there then decides the kind: charm2 beside charm gives
        // CanPutOnlySameCharm.
        Assert.That(slots[slot].CanAcceptFrom(source[0]), Is.EqualTo(result));
    }

    [Test]
    public void TheFirstCharmLeavesTheBenchLast()
    {
        var (free, slots) = (_player.entity.inventoryComp!.slots[0], GetPlace("charm bench"));
        slots.Fill("charm - charm");
        // While slot 2 is taken, slot 0 may not be emptied, or a bench in use would have no first
        // charm. Moving it on to slot 1 would do the same and is refused too.
        Assert.That(free.CanAcceptFrom(slots[0]), Is.EqualTo(CharmEquipNotEmpty));
        Assert.That(free.CanAcceptFrom(slots[2]), Is.EqualTo(Ok));
        Assert.That(slots[1].CanAcceptFrom(slots[0]), Is.EqualTo(NotOk));

        slots.Fill("charm");
        Assert.That(free.CanAcceptFrom(slots[0]), Is.EqualTo(Ok));
    }

    [TestCase("bag5", 12, "-", ItemInBag)]
    [TestCase("bag5", 12, "bag3", Ok)]
    [TestCase("bag5", 9, "-", Ok)]
    [TestCase("bag5", 10, "-", ItemInBag)]
    public void ABagComesOffOnlyWithRoomForItsItems(string worn, int carried, string onSlot, CanAcceptStackResult result)
    {
        _player.entity.equipmentComp!.slots.Fill("- - - - - - - - " + worn);
        // Lets the inventory grow to the 15 slots of bag5 before more than 10 stacks are written
        // into it.
        _game.RunTick();
        var slots = _player.entity.inventoryComp!.slots;
        // Whatever lies on slot 0 is one of the carried items, so 12 with bag3 means 11 wood
        // beside it.
        var others = carried - (onSlot == "-" ? 0 : 1);
        slots.Fill($"{onSlot} " + string.Join(' ', Enumerable.Repeat("wood", others)));

        // Without a bag 10 slots are left, and the bag itself needs one: 9 items fit with it, 10
        // do not. Over bag3 the two change places, and the 12 stacks fit into 13 slots.
        Assert.That(slots[0].CanAcceptFrom(_player.bag), Is.EqualTo(result));
    }

    [Test]
    public void StacksFindRoom()
    {
        var slots = _player.entity.inventoryComp!.slots;
        slots.Fill("wood:7 - wood:10 - stone stone stone stone stone stone");
        var wood = _game.refs.itemInfo[TestItems.IdOf("wood")]!;

        // Stacks of wood end at 10: the first has room for 3 and the two empty slots for 10 each,
        // which makes 23.
        Assert.That(slots.GetItemFreeSpace(wood), Is.EqualTo(23));
        Assert.That(CanMove("wood:23"), Is.True);
        Assert.That(CanMove("wood:24"), Is.False);
        // Three wood top up the first stack and leave both empty slots to the swords. A fourth
        // would need one of these slots.
        Assert.That(CanMove("wood:3 sword sword"), Is.True);
        Assert.That(CanMove("wood:4 sword sword"), Is.False);
        // Returns how many went in, not how many were left over: 23 of 25.
        Assert.That(slots.AddStack(wood, 25), Is.EqualTo(23));
        Assert.That(slots.Show(), Does.StartWith("wood:10 wood:10 wood:10 wood:10 stone"));

        // From the end, the fourth slot gives 10 and is emptied, then the third gives 5 of its 10.
        _player.entity.inventoryComp.RemoveItemCount(wood.id, 15, InventoryExtensions.SlotRunOrder.LastToFirst);
        Assert.That(slots.Show(), Does.StartWith("wood:10 wood:10 wood:5 - stone"));

        bool CanMove(string stacks)
        {
            // Serves just as a holder that turns the text into stacks.
            var recipe = new RecipeInfoRecipeComponent();
            recipe.Fill(stacks);
            return recipe.stacks.CanMoveStacks(_player.entity.inventoryComp!, _game.refs.itemInfo);
        }
    }

    /// <summary>
    /// The names of buildings add a new one to the game with each call. Recycler and charm bench
    /// take items in their equipment slots and keep their inventory for the output. Any name
    /// without an arm of its own, such as "trade", gives the player's trade inventory.
    /// </summary>
    private IReadOnlyList<InventorySlot> GetPlace(string name) => name switch
    {
        "chest" => _game.AddChest(1).inventoryComp!.slots,
        "weapon rack" => _game.AddBuilding(WeaponRack).inventoryComp!.slots,
        "wardrobe" => _game.AddBuilding(Wardrobe).inventoryComp!.slots,
        "workbench" => _game.AddBuilding(Workbench).inventoryComp!.slots,
        "recycler" => _game.AddBuilding(Recycler).equipmentComp!.slots,
        "recycler's output" => _game.AddBuilding(Recycler).SetInventorySize(1).inventoryComp!.slots,
        "charm bench" => _game.AddBuilding(CharmBench).equipmentComp!.slots,
        "collection" => _game.AddBuilding(Stove).collectionComp!.slots,
        "atm" => GetShop(Atm),
        "antique shop" => GetShop(Antique),
        "weapon shop" => GetShop(WeaponShop),
        _ => _player.entity.tradeInventoryComp!.slots,
    };

    private IReadOnlyList<InventorySlot> GetShop(uint id)
    {
        var inventory = _player.shopSpace.EnsureEntity(id).EnsureInventoryComp();
        // The inventory needs its size before the callers can ask for slot 0. It belongs to the
        // player's shop space, so no shop has to stand in the field.
        inventory.container.SetSize(1);
        return inventory.slots;
    }
}
