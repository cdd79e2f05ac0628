/*
 * Checks the commands that move, split, use and drop items, from single drags to thousands of
 * random ones. SetUp makes a game with one player, some building types and a cash machine near by,
 * and the tests fill slots from short texts, send input with Do or Ask, and compare the slots as
 * text again. In these texts a dash is an empty slot, a colon gives the count, and empty slots at
 * the end are not shown. A mode packs two inventory codes as destination * 8 + source, and a
 * target id of 0 means that no foreign holder takes part.
 */
namespace Tarvex.Core.Tests;

public class ItemCommandTests
{
    private const uint Storage = 5;
    private const uint Workbench = 6;
    private const uint Recycler = 7;
    private const uint Atm = 50;

    private TestGame _game = null!;
    private TestPlayer _player = null!;
    /// <summary>
    /// This is a live view: when a bag changes the number of slots, the same list shows it, so it
    /// is fetched once in SetUp.
    /// </summary>
    private IReadOnlyList<InventorySlot> _inventory = null!;
    private IReadOnlyList<InventorySlot> _equipment = null!;

    [SetUp]
    public void SetUp()
    {
        _game = new TestGame(addRefs: refs =>
        {
            refs.buildingInfoSpace.EnsureEntity(Storage).SetStorage(5, InventorySlotAcceptedKind.All);
            refs.buildingInfoSpace.EnsureEntity(Workbench).EnsureWorkbenchComp();
            refs.buildingInfoSpace.EnsureEntity(Recycler).SetRecycler(50);
            refs.shopInfoSpace.EnsureEntity(Atm).SetType(ShopType.Atm);
        });
        _player = _game.AddPlayer();
        _player.taskSpace.EnsureEntity(2).SetCompleted();
        // The machine needs a slot of its own for this player, since the random test drags items
        // to it and counts what it holds.
        _player.shopSpace.EnsureEntity(Atm).EnsureInventoryComp().container.SetSize(1);
        _game.field.CreateEntity().SetShop(Atm).SetPlacement(10, 10, 0);
        (_inventory, _equipment) = (_player.entity.inventoryComp!.slots, _player.entity.equipmentComp!.slots);
    }

    /// <summary>
    /// Wood stacks up to 10, so 7 dragged onto 5 fills the stack and leaves 2 behind. Different
    /// items, and swords, change places instead. The inventory has ten slots without a bag, which
    /// makes slot 10 the first that does not exist.
    /// </summary>
    [TestCase("wood:7 wood:5", 0, 1, "wood:2 wood:10")]
    [TestCase("wood:7", 0, 1, "- wood:7")]
    [TestCase("wood:15", 0, 1, "wood:5 wood:10")]
    [TestCase("wood:7 stone:3", 0, 1, "stone:3 wood:7")]
    [TestCase("sword@40 sword@90", 0, 1, "sword@90 sword@40", Description = "no stacks of swords")]
    [TestCase("wood:7", 0, 0, "wood:7")]
    [TestCase("wood:7", 1, 0, "wood:7", Description = "nothing there")]
    [TestCase("wood:7", 0, 10, "wood:7", Description = "no such slot")]
    [TestCase("wood:3@9 wood:10@5", 0, 1, "wood:3@9 wood:10@5", Description = "a full stack stays as it is")]
    [TestCase("wood:3 wood:12", 0, 1, "wood:3 wood:12", Description = "also when it is more than full")]
    public void OneSlotIsDraggedOntoAnother(string before, int from, int to, string after)
    {
        _inventory.Fill(before);
        // 2 * 8 + 2 = 18 is from the player's inventory to the same inventory.
        _player.Do(input => input.SetDragItem(2 * 8 + 2, 0, (uint)from, (uint)to));
        Assert.That(_inventory.Show(), Is.EqualTo(after));
    }

    /// <summary>
    /// The two slots share their total, and an odd piece stays at the source: 7 becomes 4 and 3,
    /// while 7 and 3 make 10 and so 5 and 5. A single piece has a half of 0 and stays, and
    /// different items are not touched.
    /// </summary>
    [TestCase("wood:7", 0, 1, "wood:4 wood:3")]
    [TestCase("wood:7 wood:3", 0, 1, "wood:5 wood:5")]
    [TestCase("wood", 0, 1, "wood")]
    [TestCase("wood:7", 0, 0, "wood:7")]
    [TestCase("wood:7 stone", 0, 1, "wood:7 stone")]
    [TestCase("sword", 0, 1, "sword")]
    public void AStackIsSplit(string before, int from, int to, string after)
    {
        _inventory.Fill(before);
        _player.Do(input => input.SetSplitItem(0, 2 * 8 + 2, (uint)from, (uint)to));
        Assert.That(_inventory.Show(), Is.EqualTo(after));
    }

    /// <summary>
    /// The last two numbers of the command choose the chest's slots by start and count, where a
    /// count of 0 runs to the end. In the first case 10 + 3 + 10 pieces fit, so 2 of 25 remain; in
    /// the second only slots 1 and 2 are open, the stone is passed over and 3 pieces go. Two times
    /// uint.MaxValue would wrap when added and must still select nothing.
    /// </summary>
    [TestCase("wood:25", "- wood:7 stone wood:10", 0u, 0u, "wood:2", "wood:10 wood:10 stone wood:10 wood:10")]
    [TestCase("wood:25", "- wood:7 stone wood:10", 1u, 2u, "wood:22", "- wood:10 stone wood:10")]
    [TestCase("sword@40", "wood", 0u, 0u, "", "wood sword@40")]
    [TestCase("wood", "wood:10 stone stone stone stone", 0u, 0u, "wood", "wood:10 stone stone stone stone")]
    [TestCase("wood", "", 5u, 0u, "wood", "")]
    [TestCase("wood", "", uint.MaxValue, uint.MaxValue, "wood", "")]
    public void AStackIsMovedIntoAChest(string before, string chestBefore, uint start, uint count, string after, string chestAfter)
    {
        var chest = _game.AddChest(size: 5);
        _inventory.Fill(before);
        chest.inventoryComp!.slots.Fill(chestBefore);

        // Destination 0 is the target's inventory and source 2 the player's own.
        _player.Do(input => input.SetMoveItem(0 * 8 + 2, chest.id, 0, start, count));
        Assert.That(_inventory.Show(), Is.EqualTo(after));
        Assert.That(chest.inventoryComp.slots.Show(), Is.EqualTo(chestAfter));
    }

    [Test]
    public void ASmallerBagKeepsEverything()
    {
        _equipment.Fill("- - - - - - - - bag5");
        // An empty command lets a tick pass, in which the worn bag adds its slots: 10 + 5 = 15.
        _player.Do(_ => { });
        Assert.That(_inventory, Has.Count.EqualTo(15));

        _inventory.Fill("bag3 wood - - wood wood wood wood wood wood wood wood wood wood stone");
        Drag(_inventory[0], _player.bag);
        // With bag3 there are 13 slots, so the items of slots 13 and 14, a wood and the stone,
        // move to the free slots 2 and 3. The bag that was worn lands in slot 0, where the new one
        // came from.
        Assert.That(_inventory.Show(), Is.EqualTo("bag5 wood wood stone wood wood wood wood wood wood wood wood wood"));
        Assert.That(_inventory, Has.Count.EqualTo(13));

        // Eleven items do not fit into the ten slots that remain without a bag, so each of the
        // three ways to take it off must fail: into a chest, onto the ground and into the
        // inventory.
        _inventory.Fill("bag5 wood wood wood wood wood wood wood wood wood wood");
        Drag(_player.bag, _game.AddChest(size: 1).inventoryComp!.slots[0]);
        _player.Do(input => input.SetDropItem(0, (byte)InventoryCode.UserEquipment, 8));
        _player.Do(input => input.SetMoveItem(2 * 8 + 3, 0, 8, 0, 0));
        Assert.That(_equipment.Show(), Does.EndWith("bag3"), "it holds one more than would fit without it");

        // Ten items are left, so the bag may go, and the wood from slot 10 moves into the slot
        // freed here.
        _inventory[0].Clear();
        _player.Do(input => input.SetDropItem(0, (byte)InventoryCode.UserEquipment, 8));
        Assert.That(_inventory.Show(), Is.EqualTo("wood wood wood wood wood wood wood wood wood wood"));
    }

    [Test]
    public void AWeaponStaysInHandUntilItsBlowIsOver()
    {
        _equipment.Fill("sword@50");
        _inventory.Fill("sword@90");
        _player.agent.SetActivity(ActivityType.Attack, _game.currentTick, 1);
        Drag(_inventory[0], _equipment[0]);
        Assert.That(_equipment.Show(), Is.EqualTo("sword@50"));
        // The attack has ended by then, and the same drag goes through.
        _game.RunTicks(5);
        Drag(_inventory[0], _equipment[0]);
        Assert.That(_equipment.Show(), Is.EqualTo("sword@90"));
    }

    /// <summary>If a rule takes the bag away, the items in it must not go with it.</summary>
    [Test]
    public void OccupiedSlotsOutliveTheBag()
    {
        _equipment.Fill("- - - - - - - - bag5");
        _player.Do(_ => { });
        // Slot 12 exists only thanks to the bag, as the inventory has ten slots without one.
        _inventory[12].Set(new InventoryStack(TestItems.IdOf("wood"), 3));

        // Cleared directly and not by a command, so the check that protects a full bag is not
        // asked.
        _player.bag.Clear();
        _player.Do(_ => { });
        // The inventory shrinks only as far as the last occupied slot: index 12 needs 13 slots.
        Assert.That(_inventory, Has.Count.EqualTo(13));

        _player.Do(input => input.SetDragItem(2 * 8 + 2, 0, 12, 11));
        // The stack does not stay in slot 11, where it was dragged. It ends up in slot 0, and the
        // inventory can shrink to its ten slots.
        Assert.That(_inventory.Show(), Is.EqualTo("wood:3"));
        Assert.That(_inventory, Has.Count.EqualTo(10));
    }

    [Test]
    public void FoodWorksAtOnceAndThenBlocksTheNext()
    {
        // Eating now leaves a stone, which shows where the result goes while the stack is not used
        // up.
        _game.refs.itemInfoSpace.GetEntity(TestItems.IdOf("apple"))!.SetUseResult(TestItems.IdOf("stone"));
        _inventory.Fill("apple:3");
        _player.Do(input => input.SetConsumeItem(0, InventoryCode.UserInventory, 0));
        // The second apple comes too soon and is refused, hence 2 apples and a single stone below.
        _player.Do(input => input.SetConsumeItem(0, InventoryCode.UserInventory, 0));

        Assert.That(_inventory.Show(), Is.EqualTo("apple:2 stone"), "with what is left of it");
        Assert.That(_player.entity.foodBonusComp, Is.Not.Null);
        Assert.That(_player.entity.statsComp!.speed, Is.EqualTo(10));
        Assert.That(_player.entity.foodConsumedComp!.count, Is.EqualTo(1));

        for (var i = 0; i < 10; i++)
            _game.RunTick();
        // Ten ticks later food is allowed again. The slot is addressed through the agent as a
        // target this time, and that must reach the same inventory.
        _player.Do(input => input.SetConsumeItem(_player.agent.id, InventoryCode.TargetInventory, 0));
        Assert.That(_inventory.Show(), Is.EqualTo("apple stone:2"), "the agent's slots are the player's");
    }

    [Test]
    public void ABandageTakesItsTime()
    {
        _inventory.Fill("wood bandage:2");
        _player.Do(input => input.SetConsumeItem(0, InventoryCode.UserInventory, 1));
        Assert.That(_player.agent.activityComp!.type, Is.EqualTo(ActivityType.ConsumeBandage));
        // The bandage is used up at the end of the action, not at its start.
        Assert.That(_inventory.Show(), Is.EqualTo("wood bandage:2"));

        for (var i = 0; i < 10; i++)
            _game.RunTick();
        Assert.That(_inventory.Show(), Is.EqualTo("wood bandage"));
        Assert.That(_player.agent.activityComp.type, Is.EqualTo(ActivityType.Move));
        Assert.That(_player.entity.healComp!.amounts.Sum(amount => amount), Is.EqualTo(20), "it heals from now on");

        _player.Do(input => input.SetConsumeItem(0, InventoryCode.UserInventory, 1));
        // Slots 0 and 1 are swapped while the bandaging of slot 1 is under way, so wood lies there
        // when it ends. Neither item may be used up.
        Drag(_inventory[0], _inventory[1]);
        _game.RunTicks(10);
        Assert.That(_inventory.Show(), Is.EqualTo("bandage wood"), "nobody applies wood");
    }

    [Test]
    public void EverythingIsPutInAndTakenOut()
    {
        var chest = _game.AddChest(size: 3);
        _inventory.Fill("wood:7 stone:3 wood:7");
        _equipment.Fill("sword@50");

        // The second stack of 7 tops up the first by 3 and leaves 4 for the last slot. Worn
        // equipment is not put in.
        _player.Do(input => input.SetPutAll(chest.id, 0, 0));
        Assert.That(chest.inventoryComp!.slots.Show(), Is.EqualTo("wood:10 stone:3 wood:4"));
        // Start 1 and count 2 take from slots 1 and 2, so the ten wood in slot 0 stay, and the
        // repeated request finds its two slots empty.
        Assert.That(_player.Ask((input, guid) => input.SetTakeAll(chest.id, 1, 2, guid)), Is.True);
        Assert.That(_inventory.Show(), Is.EqualTo("stone:3 wood:4"));
        Assert.That(_equipment.Show(), Is.EqualTo("sword@50"));
        Assert.That(_player.Ask((input, guid) => input.SetTakeAll(chest.id, 1, 2, guid)), Is.False, "nothing left there");
    }

    /// <summary>
    /// The modes follow from the codes: 3 * 8 + 2 = 26, 2 * 8 + 2 = 18, 2 * 8 + 0 = 16 and 0 * 8 +
    /// 2 = 2. The chest's id is the target whichever end it is at; between the player's own slots
    /// it is 0.
    /// </summary>
    [TestCase("inventory", "equipment", 26, false)]
    [TestCase("inventory", "inventory", 18, false)]
    [TestCase("chest", "inventory", 16, true)]
    [TestCase("inventory", "chest", 2, true)]
    public void SlotsHaveCodes(string from, string to, int mode, bool isForeign)
    {
        var chest = _game.AddChest(size: 1);
        var (source, destination) = (GetSlot(from), GetSlot(to));
        Assert.That(DragUtils.PackDragMode(source, destination), Is.EqualTo(mode));
        Assert.That(DragUtils.DeduceTarget(source.inventory, destination.inventory), Is.EqualTo(isForeign ? chest.id : 0));

        InventorySlot GetSlot(string place) => place switch
        {
            "inventory" => _inventory[0],
            "equipment" => _equipment[0],
            _ => chest.inventoryComp!.slots[0],
        };
    }

    /// <summary>
    /// A bag that can be worn at once needs no free slot, which holds for a first bag and for a
    /// better one. A smaller bag would need a slot, and there is none.
    /// </summary>
    [TestCase("", "bag3", true)]
    [TestCase("bag3", "bag5", true, Description = "a better one")]
    [TestCase("bag5", "bag3", false)]
    public void AFullInventoryTakesABagToWear(string worn, string bag, bool isTaken)
    {
        _equipment.Fill("- - - - - - - - " + worn);
        _player.Do(_ => { });
        // Filled after the tick, when the count already includes the slots of the worn bag.
        _inventory.Fill(string.Join(' ', Enumerable.Repeat("sword", _inventory.Count)));
        Assert.That(_player.entity.CanAcceptStack(TestItems.IdOf(bag), 1), Is.EqualTo(isTaken));
        Assert.That(_player.entity.CanAcceptStack(TestItems.IdOf("sword"), 1), Is.False);
    }

    /// <summary>Whatever a client sends, items only change places.</summary>
    [TestCase(1)]
    [TestCase(2)]
    [TestCase(3)]
    public void NothingIsCreatedOrLost(int seed)
    {
        // A fixed seed repeats the same commands, so a failure can be replayed. One more or one
        // fewer call to random changes everything after it.
        var random = new Random(seed);
        var other = _game.AddPlayer();
        FieldEntity[] entities =
        [
            _game.AddChest(size: 6), _game.AddChest(size: 3, x: 30), _game.AddBuilding(Storage), _game.AddBuilding(Workbench),
            _game.AddBuilding(Recycler), _player.agent, other.agent,
        ];
        // Some stacks are larger than normal play allows, and the two dashes leave some slots
        // empty.
        var names = "wood:7 stone:15 wood:13 sword@30 pistol@70 apple:4 helmet@9 boots@8 bag3 bag5 charm grenade:3 - -".Split(' ');
        foreach (var slots in GetAllSlots().ToArray())
            slots.Fill(string.Join(' ', slots.Select(_ => names[random.Next(names.Length)])));
        // Set before the total is taken, so that the player starts with suitable equipment and a
        // bag on.
        _equipment.Fill("sword@20 apple - grenade - - boots@9 - bag5 charm");
        var (total, othersItems) = (Count(), other.entity.inventoryComp!.slots.Show() + other.entity.equipmentComp!.slots.Show());

        for (var i = 0; i < 3000; i++)
        {
            var target = random.Next(8) == 0 ? Atm : entities[random.Next(entities.Length)].id;
            // 64 values cover every pair of three-bit codes, and slot numbers up to 15 go beyond
            // the end of the smaller holders. The move below draws from 256 to set the higher bits
            // too.
            var (mode, from, to) = ((byte)random.Next(64), (uint)random.Next(16), (uint)random.Next(16));
            // Several commands may share a tick, so they also meet slots that an earlier one has
            // just changed.
            _player.Do(input =>
            {
                input.SetDragItem(mode, target, from, to);
                if (i % 2 == 0)
                    input.SetMoveItem((byte)random.Next(256), target, to, (uint)random.Next(4), (uint)random.Next(4));
                if (i % 3 == 0)
                    input.SetSplitItem(target, (byte)random.Next(64), from, to);
                if (i % 50 == 0)
                    input.SetPutAll(target, from, 0);
                if (i % 50 == 25)
                    input.SetTakeAll(target, from, 0, Guid.NewGuid());
            });
            // Compared after every tick, so the message names the first round that broke the
            // total.
            Assert.That(Count(), Is.EqualTo(total), $"after command {i}");
        }

        // The total would not notice items passing between the two players, so the other one's
        // slots are compared as they are.
        Assert.That(other.entity.inventoryComp!.slots.Show() + other.entity.equipmentComp!.slots.Show(), Is.EqualTo(othersItems));

        // Lists the holders that Count adds up. A command that can bring items to any other place
        // would look like a loss, so its holder has to be added here.
        IEnumerable<IReadOnlyList<InventorySlot>> GetAllSlots()
        {
            foreach (var user in new[] { _player, other })
            {
                yield return user.entity.inventoryComp!.slots;
                yield return user.entity.equipmentComp!.slots;
                yield return user.entity.tradeInventoryComp!.slots;
            }

            yield return _player.shopSpace[Atm]!.inventoryComp!.slots;
            // The agents are left out because their slots are the players' own, listed above, and
            // would be counted twice.
            foreach (var entity in entities.Where(entity => entity.playerComp is null))
            {
                yield return entity.inventoryComp!.slots;
                if (entity.equipmentComp is { } equipment)
                    yield return equipment.slots;
            }
        }

        // Sums the pieces of each item, sorted by id, so that places and the split into stacks do
        // not matter. The number after the @ is not compared.
        string Count() => string.Join(' ', GetAllSlots().SelectMany(slots => slots).Where(slot => !slot.isEmpty)
            .GroupBy(slot => slot.itemId).OrderBy(group => group.Key).Select(group => $"{group.Key}:{group.Sum(slot => slot.count)}"));
    }

    /// <summary>
    /// Takes mode and target from the slots themselves, so a test can drag between any two holders
    /// without working out codes.
    /// </summary>
    private void Drag(InventorySlot from, InventorySlot to) => _player.Do(input => input.SetDragItem(
        DragUtils.PackDragMode(from, to), DragUtils.DeduceTarget(from.inventory, to.inventory), from.index, to.index));
}
