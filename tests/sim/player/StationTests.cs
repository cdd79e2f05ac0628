/*
 * Checks what stations and shops do with a player's requests: collecting, upgrading, merging,
 * recycling, crafting, modifying, buying and exchanging. SetUp builds the home, a player with 1000
 * bollars and a lasting reference to the inventory slots. Most tests wrap a request in a small
 * local function around Ask, which tells whether it was carried out. They then compare slots,
 * money and building state, since a refused request must leave these as they were. Crafting over
 * time is driven by ticks instead of requests.
 */
using static Tarvex.Core.Tests.TestHome;

namespace Tarvex.Core.Tests;

public class StationTests
{
    private TestGame _game = null!;
    private TestPlayer _player = null!;
    private IReadOnlyList<InventorySlot> _inventory = null!;

    [SetUp]
    public void SetUp()
    {
        _game = Create();
        _player = _game.AddPlayer();
        _player.entity.SetMoney(1000, 0);
        // The same slots are read again after each request, so what the game changes shows up here
        // without being fetched anew.
        _inventory = _player.entity.inventoryComp!.slots;
    }

    [Test]
    public void ACollectionEarnsTheNextTier()
    {
        var stove = _game.AddBuilding(Stove);
        stove.collectionComp!.slots.Fill("stone:2");
        _inventory.Fill("stone:10 wood:2 sword");
        // Takes just what is missing: the collection has 2 of 6 stones, so 4 of the 10 leave the
        // inventory.
        Assert.That(Collect(0), Is.True);
        Assert.That(_inventory.Show(), Is.EqualTo("stone:6 wood:2 sword"));
        // With its six stones the collection takes no more, although six are still carried.
        Assert.That(Collect(0), Is.False);
        Assert.That(Collect(2), Is.False);
        Assert.That(Collect(99), Is.False);
        // All the ingredients have to be there; the wood is still missing.
        Assert.That(stove.CanUpgrade(), Is.False);

        Assert.That(Collect(1), Is.True);
        Assert.That(stove.collectionComp.slots.Show(), Is.EqualTo("stone:6 wood:2"));
        Assert.That(stove.CanUpgrade(), Is.True);
        // One error for each refusal, in the order of the requests: stone once more, the sword,
        // and slot 99. The two that succeeded log nothing.
        Assert.That(_game.logger.errors, Is.EqualTo(new[]
        {
            $"Collect building request is rejected because there is not enough of item {TestItems.IdOf("stone")}",
            $"Collect building request is rejected because item {TestItems.IdOf("sword")} isn't needed",
            "Collect building request is rejected because user has no slot with index 99",
        }));

        bool Collect(uint slot) => _player.Ask((input, guid) => input.SetCollect(stove.id, slot, guid));
    }

    [Test]
    public void ATierCanBeBought()
    {
        var stove = _game.AddBuilding(Stove);
        Assert.That(Buy(), Is.False, "it is somebody else's");

        // The built count in the player's building space is what makes the stove this player's
        // own.
        _player.buildingSpace.EnsureEntity(Stove).SetBuiltCount(1);
        // One stone short of a full collection, which shows that money buys the tier without it.
        stove.collectionComp!.slots.Fill("stone:5 wood:2");
        _inventory.Fill("sword sword sword sword sword sword sword sword sword stone:18");
        Assert.That(Buy(), Is.True);
        Assert.That(_inventory.Show(), Is.EqualTo("sword sword sword sword sword sword sword sword sword stone:20"));
        // The parts come back: of 5 stones 2 fill the stack from 18 to 20, and the other 3 go to
        // the inbox with the 2 wood, for which no slot is free.
        Assert.That(_player.inboxSpace.entities.Select(entry => entry.itemComp!.count), Is.EqualTo(new[] { 3, 2 }), "no part is lost");
        // The same building takes on the next tier and loses its collection, and 100 of the 1000
        // bollars are gone.
        Assert.That((stove.buildingComp!.infoId, stove.collectionComp, _player.entity.moneyComp!.bollars), Is.EqualTo((BetterStove, (object?)null, 900u)));
        Assert.That(_player.buildingSpace[BetterStove]!.builtCountComp!.val, Is.EqualTo(1));
        Assert.That(Buy(), Is.False, "there is no better one");

        bool Buy() => _player.Ask((input, guid) => input.SetBuyUpgrade(stove.id, guid));
    }

    [TestCase("charm charm charm", "", FieldBuildingExtensions.CanMergeCharmResult.Ok)]
    [TestCase("charm charm", "", FieldBuildingExtensions.CanMergeCharmResult.RecipeNotFull)]
    [TestCase("charm charm charm", "charm2", FieldBuildingExtensions.CanMergeCharmResult.BenchAlreadyHasResult)]
    [TestCase("", "", FieldBuildingExtensions.CanMergeCharmResult.CharmNotFound)]
    [TestCase("charm2 charm2", "", FieldBuildingExtensions.CanMergeCharmResult.BenchLowTier)]
    [TestCase("bigcharm bigcharm", "", FieldBuildingExtensions.CanMergeCharmResult.CharmHighTier)]
    public void CharmsAreMerged(string charms, string result, FieldBuildingExtensions.CanMergeCharmResult check)
    {
        var bench = _game.AddBuilding(CharmBench);
        bench.equipmentComp!.slots.Fill(charms);
        bench.inventoryComp!.slots.Fill(result);
        // Asked before the request, because a merge empties the very slots that this check reads.
        Assert.That(bench.CanMergeCharm(), Is.EqualTo(check));

        var isDone = _player.Ask((input, guid) => input.SetMergeCharm(bench.id, guid));
        Assert.That(isDone, Is.EqualTo(check == FieldBuildingExtensions.CanMergeCharmResult.Ok));
        Assert.That(bench.equipmentComp.slots.Show(), Is.EqualTo(isDone ? "" : charms));
        // Three charms become one charm2 in the output, which must be empty beforehand; a refusal
        // touches neither side.
        Assert.That(bench.inventoryComp.slots.Show(), Is.EqualTo(isDone ? "charm2" : result));
    }

    [Test]
    public void ARecyclerGivesWhatIsLeftOfAnItem()
    {
        var recycler = _game.AddBuilding(Recycler);
        recycler.equipmentComp!.slots.Fill("sword@50");
        Assert.That(Recycle(), Is.True);
        // A whole sword would give 4 wood and 2 stone, so durability 50 leaves 2 and 1, with no
        // fraction to be drawn.
        Assert.That(recycler.inventoryComp!.slots.Show(), Is.EqualTo("wood:2 stone"));
        Assert.That(recycler.equipmentComp.slots.Show(), Is.Empty);

        // The output of the first run is still there, and this is reported before the empty input.
        Assert.That(Check(""), Is.EqualTo(FieldExtensions.CanRecycleResult.RecyclerIsNotEmpty));
        recycler.inventoryComp.slots.Fill("");
        Assert.That(Check(""), Is.EqualTo(FieldExtensions.CanRecycleResult.NothingToRecycle));
        Assert.That(Check("apple"), Is.EqualTo(FieldExtensions.CanRecycleResult.ItemIsNotRecyclable));
        Assert.That(Check("sword@0"), Is.EqualTo(FieldExtensions.CanRecycleResult.ItemIsNotRecyclable), "worn out");
        Assert.That(_game.AddBuilding(Table).CanRecycle(), Is.EqualTo(FieldExtensions.CanRecycleResult.BuildingIsNotRecycler));

        bool Recycle() => _player.Ask((input, guid) => input.SetRecycle(recycler.id, guid));

        FieldExtensions.CanRecycleResult Check(string item)
        {
            recycler.equipmentComp.slots.Fill(item);
            // The refused request changes nothing, so the reason can be read afterwards from the
            // same slots.
            Assert.That(Recycle(), Is.False);
            return recycler.CanRecycle();
        }
    }

    [Test]
    public void APartOfAYieldIsAMatterOfLuck()
    {
        var recycler = _game.AddBuilding(Recycler);
        // Fill puts all 400 into one slot, more than play would stack, so that a single request
        // draws often enough.
        recycler.equipmentComp!.slots.Fill("sword:400@60");
        _player.Ask((input, guid) => input.SetRecycle(recycler.id, guid));

        // 2.4 of wood and 1.2 of stone for each; this many together stay near it.
        var output = recycler.inventoryComp!.slots;
        // 400 times 2.4 is 960. If each sword draws its fraction of 0.4 by itself, the total
        // spreads by about 10, so 80 is a wide margin.
        Assert.That(output[0].count, Is.EqualTo(960).Within(80));
        Assert.That(output[1].count, Is.EqualTo(480).Within(80));
    }

    [Test]
    public void AWorkbenchTakesIngredientsAndGivesThemBack()
    {
        var bench = _game.AddBuilding(Workbench);
        var storage = _game.AddBuilding(Storage);
        _inventory.Fill("stone:2 stone:3");
        storage.inventoryComp!.slots.Fill("stone:9");
        Assert.That(Add(ArrowCraft, 4), Is.True);
        // Four arrows cost 8 stones. The inventory gives its 5 first, from both stacks, and the
        // storage the other 3.
        Assert.That((_inventory.Show(), storage.inventoryComp.slots.Show()), Is.EqualTo(("", "stone:6")));
        Assert.That(Add(SwordCraft, 1), Is.False, "one recipe at a time");
        // Another four would need 8 stones, and only 6 are left in the storage.
        Assert.That(Add(ArrowCraft, 4), Is.False, "not so many stones");

        storage.inventoryComp.slots.Fill("stone:20");
        // Stones are plentiful now, so only the stack limit of 10 can refuse: 4 in the queue and 7
        // more.
        Assert.That(Add(ArrowCraft, 7), Is.False, "eleven do not fit on one stack");
        Assert.That(Add(ArrowCraft, 1), Is.True);
        Assert.That(Remove(), Is.True);
        // One craft is taken back per request, and its 2 stones go to the inventory even though
        // the storage had paid for them.
        Assert.That(_inventory.Show(), Is.EqualTo("stone:2"));
        Assert.That(bench.workbenchComp?.itemInProgressCount, Is.EqualTo(4));

        for (var i = 0; i < 4; i++)
            Assert.That(Remove(), Is.True);
        // The component goes away with the last craft. This also frees the bench for another
        // recipe, as the sword below shows.
        Assert.That(bench.workbenchComp, Is.Null);
        Assert.That(Remove(), Is.False);

        _inventory.Fill("wood:2 stone");
        Assert.That((Add(SwordCraft, 1), Remove()), Is.EqualTo((true, true)));
        Assert.That(_inventory.Show(), Is.EqualTo("wood:2 stone"), "all of them");

        bool Add(uint craft, uint count) => _player.Ask((input, guid) => input.SetWorkbenchAddInQueue(bench.id, craft, count, guid));
        bool Remove() => _player.Ask((input, guid) => input.SetWorkbenchRemoveFromQueue(bench.id, guid));
    }

    /// <summary>
    /// The first of five arrows is due at tick 1000 and the next ones 100 ticks apart. At 1250
    /// those of 1000, 1100 and 1200 are done, which makes wood:3, the next at 1300 and 2 left.
    /// </summary>
    [TestCase(999u, "", 1000u, 5u)]
    [TestCase(1000u, "wood", 1100u, 4u)]
    [TestCase(1250u, "wood:3", 1300u, 2u)]
    [TestCase(1450u, "wood:5", 0u, 0u)]
    [TestCase(9999u, "wood:5", 0u, 0u)]
    [TestCase(9999u, "wood:7", 0u, 0u, "wood:2", Description = "beside what lies there")]
    public void AWorkbenchCatchesUp(uint tick, string output, uint nextTick, uint left, string before = "")
    {
        var bench = _game.AddBuilding(Workbench).SetWorkbench(ArrowCraft, (Tick)1000, 5);
        bench.inventoryComp!.slots.Fill(before);
        // RunTick moves the clock on by one, so it is set one short of the tick wanted. However
        // long the jump, that single tick has to deliver all that fell due.
        _game.currentTick = (Tick)(tick - 1);
        _game.RunTick();

        Assert.That(bench.inventoryComp.slots.Show(), Is.EqualTo(output));
        // A finished bench has no component, which reads here as 0 and 0.
        Assert.That(((uint)(bench.workbenchComp?.completeTick ?? Tick.Zero), bench.workbenchComp?.itemInProgressCount ?? 0), Is.EqualTo((nextTick, left)));
    }

    [Test]
    public void AModifiedItemIsAsWornAsBefore()
    {
        var bench = _game.AddBuilding(BetterModifier);
        _inventory.Fill("sword@33 stone:5 apple");
        Assert.That(Modify(2), Is.False);
        Assert.That(Modify(0), Is.True);
        // The share of durability is kept, not the number: 33 on the sword becomes 66 on the
        // pistol. The change costs 3 of the 5 stones, which is why 2 are too few below.
        Assert.That(_inventory.Show(), Is.EqualTo("pistol@66 stone:2 apple"));
        // Show does not tell the charge, so it is compared by itself.
        Assert.That(_inventory[0].charge, Is.EqualTo(12));

        _inventory.Fill("sword@33 stone:2");
        Assert.That(Modify(0), Is.False, "too few stones");

        bool Modify(uint slot) => _player.Ask((input, guid) => input.SetModifyItem(bench.id, ModifyCraft, 0, InventoryCode.UserInventory, slot, guid));
    }

    [TestCase(0u, 3u, 10, true, "apple:3")]
    [TestCase(0u, 61u, 10, false, "")]
    [TestCase(0u, 0u, 10, false, "")]
    [TestCase(5u, 1u, 10, false, "")]
    [TestCase(0u, 3u, 30, false, "", Description = "too far away")]
    [TestCase(1u, 7u, 10, false, "", Description = "costs more than there is")]
    [TestCase(0u, 51u, 10, false, "", Description = "does not fit")]
    public void AShopSellsItsStock(uint slot, uint count, int x, bool isSold, string bought)
    {
        // Replaces the 1000 of SetUp. Three apples cost 9 and leave 291; 51 would cost 153 and are
        // in stock, so only the lack of room can refuse them.
        _player.entity.SetMoney(300, 0);
        var stock = AddStock(WeaponShop, "apple:60 sword:90000000@100");
        var shop = _game.field.CreateEntity().SetShop(WeaponShop).SetPlacement(x, 10, 0);
        Assert.That(_player.Ask((input, guid) => input.SetShopBuy(shop.id, slot, count, guid)), Is.EqualTo(isSold));

        Assert.That(_inventory.Show(), Is.EqualTo(bought));
        // The stock shrinks by what was sold and keeps its amount when the sale is refused,
        // whatever the reason.
        Assert.That(stock.Show(), Is.EqualTo(isSold ? "apple:57 sword:90000000@100" : "apple:60 sword:90000000@100"));
        Assert.That(_player.entity.moneyComp!.bollars, Is.EqualTo(isSold ? 291 : 300));
    }

    [Test]
    public void PerkSlotsGetDearer()
    {
        var shop = _game.field.CreateEntity().SetShop(PerkShop).SetPlacement(10, 10, 0);
        Assert.That(Buy(), Is.True);
        Assert.That(Buy(), Is.False, "the next costs 3000");
        // The first slot cost 500 of the 1000. The refused second request neither took the rest
        // nor added a slot.
        Assert.That((_player.entity.perksComp!.slots.Count, _player.entity.moneyComp!.bollars), Is.EqualTo((3, 500u)));

        bool Buy() => _player.Ask((input, guid) => input.SetBuyPerkSlot(shop.id, guid));
    }

    [TestCase(Atm, "bollars:70", 1070u)]
    [TestCase(Atm, "stone:7", 1000u)]
    [TestCase(Atm, "", 1000u)]
    [TestCase(Antique, "relic:4", 1100u)]
    [TestCase(Antique, "stone:7", 1000u)]
    public void ThingsAreExchangedForMoney(uint shopId, string stock, uint money)
    {
        var slots = AddStock(shopId, stock);
        var shop = _game.field.CreateEntity().SetShop(shopId).SetPlacement(10, 10, 0);
        // The single | sends both requests in any case, where || would skip the second after a
        // success. Each shop thus also gets the request meant for the other kind, and this must
        // change nothing: 70 bollars bring exactly 70, and 4 relics 100.
        var isDone = _player.Ask((input, guid) => input.SetAtmExchange(shop.id, guid)) | _player.Ask((input, guid) => input.SetAntiqueExchange(shop.id, guid));
        Assert.That(isDone, Is.EqualTo(money > 1000));
        Assert.That(_player.entity.moneyComp!.bollars, Is.EqualTo(money));
        // An exchange empties the slots, while things that the shop does not take stay there.
        Assert.That(slots.Show(), Is.EqualTo(isDone ? "" : stock));
    }

    [Test]
    public void BillsAreCarriedToTheCashMachine()
    {
        // An empty text still gives the shop its slots, so the bills have somewhere to go.
        var slots = AddStock(Atm, "");
        _game.field.CreateEntity().SetShop(Atm).SetPlacement(12, 10, 0);
        _player.entity.inventoryComp!.slots.Fill("bollars:70");
        _player.Do(input => input.SetDragItem(4 * 8 + 2, Atm, 0, 0));
        Assert.That(slots.Show(), Is.EqualTo("bollars:70"));
    }

    private IReadOnlyList<InventorySlot> AddStock(uint shopId, string text)
    {
        var inventory = _player.shopSpace.EnsureEntity(shopId).EnsureInventoryComp();
        // The size comes first because Fill writes into slots that exist already. The stock is the
        // player's own for this shop id; the shop placed in the field leads to it by the same id.
        inventory.container.SetSize(2);
        inventory.slots.Fill(text);
        return inventory.slots;
    }
}
