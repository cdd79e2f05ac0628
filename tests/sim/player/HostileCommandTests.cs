/*
 * Sends commands that an honest client would not send and checks that the game neither changes nor
 * throws. Commands yields a name and a delegate for each case; the delegate prepares the scene on
 * the fixture and then sets the input without running it. NothingComesOfIt dumps the state after
 * that, runs one tick and compares, so the preparation belongs to the starting state. A helper
 * that runs ticks itself must therefore finish before the hostile input is set, or the command
 * would be spent before the first dump.
 */
using static Tarvex.Core.Tests.TestHome;

namespace Tarvex.Core.Tests;

/// <summary>A changed client can send any command with any numbers.</summary>
public class HostileCommandTests
{
    /// <summary>
    /// Codes 0 and 1 mean the target's inventory and equipment, 2 and 3 the sender's own. The pairs
    /// that end in the target are here as well, because a drag onto an occupied slot can swap items
    /// and so take something out.
    /// </summary>
    private static readonly (byte source, byte destination)[] TakingModes = [(0, 2), (1, 2), (0, 3), (2, 0), (2, 1)];

    private const uint TownPin = 2;
    private const uint FarmPin = 3;

    private TestGame _game = null!;
    private TestPlayer _player = null!;
    private TestPlayer _victim = null!;

    [SetUp]
    public void SetUp()
    {
        _game = Create();
        _game.refs.pinInfoSpace.EnsureEntity(TownPin).SetKind(PinKind.Downtown);
        _game.refs.pinInfoSpace.EnsureEntity(FarmPin).SetKind(PinKind.FarmPVESolo);
        (_player, _victim) = (_game.AddPlayer(), _game.AddPlayer());
        foreach (var user in new[] { _player, _victim })
        {
            user.entity.SetMoney(1000, 1000).SetHome(1);
            // Completed tasks keep a command from being refused for a harmless reason: removal,
            // for one, is refused while task 53 is open.
            user.taskSpace.EnsureEntity(2).SetCompleted();
            user.taskSpace.EnsureEntity(53).SetCompleted();
            // Both players hold the same items. Slot 4 is left empty so that a stolen item would
            // have somewhere to go, and slots 6 and 7 are full stacks that differ only in the
            // number after the @.
            user.entity.inventoryComp!.slots.Fill("apple:3 wood:5 bandage sword@40 - stone:20 wood:10@90 wood:10@10");
            user.entity.equipmentComp!.slots.Fill("- apple");
        }
    }

    private static IEnumerable<TestCaseData> Commands()
    {
        foreach (var (source, destination) in TakingModes)
        {
            // The low three bits hold the source and the next three the destination, so 0 to 2
            // gives 2 * 8 + 0 = 16.
            var mode = (byte)(destination * 8 + source);
            yield return Command($"drag from another player, {source} to {destination}", (it, input) =>
                input.SetDragItem(mode, it._victim.agent.id, 1, 1));
            yield return Command($"split from another player, {source} to {destination}", (it, input) =>
                input.SetSplitItem(it._victim.agent.id, mode, 1, 4));
            yield return Command($"move from another player, {source} to {destination}", (it, input) =>
                input.SetMoveItem(mode, it._victim.agent.id, 1, 0, 0));
        }

        yield return Command("eat another player's apple", (it, input) =>
            input.SetConsumeItem(it._victim.agent.id, InventoryCode.TargetInventory, 0));
        yield return Command("throw another player's wood away", (it, input) => input.SetDropItem(it._victim.agent.id, 0, 1));
        yield return Command("take all that another player has", (it, input) =>
            input.SetTakeAll(it._victim.agent.id, 0, 0, Guid.NewGuid()));
        yield return Command("stuff another player", (it, input) => input.SetPutAll(it._victim.agent.id, 0, 0));
        yield return Command("rob a bot", (it, input) => input.SetMoveItem(2 * 8, it.AddFullChest().SetBot(Guid.NewGuid()).id, 0, 0, 0));
        // In octal pairs 0x37 is destination 6 with source 7, and 0x3E is destination 7 with
        // source 6. 255 also sets the two bits above both codes. The five commands share one tick,
        // and none may end in an exception.
        yield return Command("codes that do not exist", (_, input) => input.SetDragItem(255, 0, 0, 0).SetSplitItem(0, 0x37, 0, 0)
            .SetMoveItem(0x3E, 0, 0, 0, 0).SetDropItem(0, 7, 0).SetConsumeItem(0, (InventoryCode)77, 0));
        yield return Command("wear food as a weapon", (_, input) => input.SetSplitItem(0, 3 * 8 + 2, 0, 0));
        yield return Command("put food on a charm bench", (it, input) =>
            input.SetSplitItem(it._game.AddBuilding(CharmBench).id, 1 * 8 + 2, 0, 0));
        // Both stacks hold ten, so nothing can be merged; a swap or an exchange of their @ numbers
        // would show in the dump.
        yield return Command("renew a full stack with another", (_, input) => input.SetDragItem(2 * 8 + 2, 0, 6, 7));
        // Slot 8 of the equipment is the bag. Its slots are all taken, so dropping it would leave
        // swords without a place.
        yield return Command("lose a bag that is full", (it, input) =>
        {
            it.WearFullBag();
            input.SetDropItem(0, (byte)InventoryCode.UserEquipment, 8);
        });
        yield return Command("lead a grenade that is thrown already", (it, input) =>
        {
            it.Throw();
            input.SetAim(30, 30);
        });
        // Source 4 is the shop's inventory. The destination is the player's empty slot 4, so a
        // free sword would fit.
        yield return Command("take from the shop's stock", (it, input) => input.SetDragItem(2 * 8 + 4, it.AddStock(), 0, 4));
        yield return Command("bring money to a distant cash machine", (it, input) => input.SetDragItem(4 * 8 + 2, it.AddDistantAtm(), 0, 0));

        yield return Command("loot a locked chest", (it, input) => input.SetMoveItem(2 * 8, it.AddFullChest().SetLocked(50).id, 0, 0, 0));
        yield return Command("loot a distant chest", (it, input) => input.SetMoveItem(2 * 8, it.AddFullChest(x: 30).id, 0, 0, 0));
        // The chest is blocked in favour of the victim's agent until the last possible tick, so
        // the block cannot run out during the test.
        yield return Command("loot what another one has just unlocked", (it, input) =>
            input.SetMoveItem(2 * 8, it.AddFullChest().SetLootBlock(Tick.MaxValue, it._victim.agent.id).id, 0, 0, 0));
        yield return Command("take all of it", (it, input) =>
            input.SetTakeAll(it.AddFullChest().SetLootBlock(Tick.MaxValue, it._victim.agent.id).id, 0, 0, Guid.NewGuid()));

        yield return Command("modify another player's sword", (it, input) =>
            it.Modify(input, InventoryCode.TargetInventory, slot: 3, it._victim.agent));
        yield return Command("modify an item in a locked chest", (it, input) =>
            it.Modify(input, InventoryCode.TargetInventory, slot: 0, it.AddFullChest().SetLocked(50)));
        yield return Command("modify two swords for the price of one", (it, input) =>
        {
            // Swords do not stack in normal play, so the pair is set directly; one payment must
            // not modify both.
            it._player.entity.inventoryComp!.slots[3].Set(new InventoryStack(TestItems.IdOf("sword"), 2));
            it.Modify(input, InventoryCode.UserInventory, slot: 3);
        });
        yield return Command("skip a tier of the home", (it, input) =>
            input.SetUpgradeHome(it.AddHome(tier: 1), AtticCraft, Guid.NewGuid()));
        // RoomCraft leads to tier 2, which would be a step down from 3.
        yield return Command("shrink the home", (it, input) => input.SetUpgradeHome(it.AddHome(tier: 3), RoomCraft, Guid.NewGuid()));
        yield return Command("build off the map", (it, input) =>
        {
            // A tent in stock leaves the position as the reason for the refusal.
            it._player.buildingSpace.EnsureEntity(Tent).SetBoughtCount(1);
            input.SetPlaceBuilding(99, 99, 0, Tent, Guid.NewGuid());
        });
        yield return Command("pack up the town", (it, input) =>
        {
            // The stove counts as built, so the refusal has to come from the location being a
            // town.
            it._player.buildingSpace.EnsureEntity(Stove).SetBuiltCount(1);
            it._game.location.SetPin(TownPin, 1);
            input.SetRemoveBuilding(it._game.AddBuilding(Stove).SetHomeGridCell(0, 0).id, Guid.NewGuid());
        });
        yield return Command("pack up what was never built", (it, input) =>
            input.SetRemoveBuilding(it.AddUnownedBuilding().id, Guid.NewGuid()));
        yield return Command("improve what was never built", (it, input) =>
            input.SetBuyUpgrade(it.AddUnownedBuilding().id, Guid.NewGuid()));
        // 2^31 fits in a uint but not in an int, and multiplied by any even number it wraps to 0
        // in 32 bits, so a cost worked out that way would vanish.
        yield return Command("make 2^31 pieces of wood of nothing", (it, input) =>
            input.SetWorkbenchAddInQueue(it._game.AddBuilding(Workbench).id, ArrowCraft, 1u << 31, Guid.NewGuid()));
        // Player agents and buildings share one range of field ids, so a building command can name
        // a player.
        yield return Command("move a player as if it were a building", (it, input) =>
            input.SetMoveBuilding(1, 0, 0, it._victim.agent.id, Guid.NewGuid()));
        yield return Command("recycle a player", (it, input) => input.SetRecycle(it._victim.agent.id, Guid.NewGuid()));
    }

    [TestCaseSource(nameof(Commands))]
    public void NothingComesOfIt(Action<HostileCommandTests, InputEntity> command)
    {
        // Runs the preparation and sets the input; the command itself is carried out by RunTick
        // below.
        command(this, _player.input);
        var before = Dump();
        _game.RunTick();
        Assert.That(Dump(), Is.EqualTo(before));
        // An exception could also leave the state as it was, so the log tells a proper refusal
        // from a crash.
        Assert.That(_game.logger.errors, Has.None.Contains("Exception"));
    }

    /// <summary>All that belongs to anybody.</summary>
    private string Dump()
    {
        // Each entity gives one line, so one that is created or destroyed shows up too, and absent
        // components print as nothing. Add only values that an idle tick leaves alone, or every
        // case will fail.
        var holders = _game.field.entities.Select(it => $"{it.id}: {it.inventoryComp?.slots.Show()} | {it.equipmentComp?.slots.Show()} "
            + $"{it.buildingComp?.infoId} {it.homeComp?.tier} {it.workbenchComp?.itemInProgressCount} "
            + $"{it.GetPosition()} {it.aimTargetComp?.Dump()}");
        return string.Join('\n', holders) + _player.entity.moneyComp!.Dump() + _player.entity.homeComp!.Dump()
            + _player.buildingSpace.Dump() + _player.shopSpace.Dump();
    }

    /// <summary>
    /// The default x is within the player's reach; a test of distance passes a larger one.
    /// </summary>
    private FieldEntity AddFullChest(int x = 10)
    {
        var chest = _game.AddChest(size: 2, x);
        chest.inventoryComp!.slots.Fill("sword@70 stone:9");
        return chest;
    }

    /// <summary>
    /// The stove stands on the field, but the player's built count for it was not raised, as if it
    /// had come from elsewhere.
    /// </summary>
    private FieldEntity AddUnownedBuilding()
    {
        _player.buildingSpace.EnsureEntity(Stove).SetBoughtCount(1);
        return _game.AddBuilding(Stove).SetHomeGridCell(0, 0);
    }

    /// <summary>
    /// Without a holder the id is 0, which goes with the codes for the sender's own slots.
    /// </summary>
    private void Modify(InputEntity input, InventoryCode code, uint slot, FieldEntity? holder = null) =>
        input.SetModifyItem(_game.AddBuilding(Modifier).id, ModifyCraft, holder?.id ?? 0, code, slot, Guid.NewGuid());

    private uint AddHome(uint tier)
    {
        // The tier is stored on the player and on the field's home, and both start equal, as they
        // do after a real upgrade.
        _player.entity.SetHome(tier);
        return _game.field.CreateEntity().SetHome(tier).SetPlacement(0, 0, 0).id;
    }

    private void WearFullBag()
    {
        _player.bag.Set(new InventoryStack(TestItems.IdOf("bag5"), 1));
        // The extra slots appear only in a tick, and without them the fifteen swords would have no
        // place.
        _game.RunTick();
        _player.entity.inventoryComp!.slots.Fill(string.Join(' ', Enumerable.Repeat("sword", 15)));
    }

    private void Throw()
    {
        _game.location.SetPin(FarmPin, 1);
        _player.entity.equipmentComp!.slots.Fill("- - - grenade");
        // The first aim and the throw use the same point, so the later aim at (30, 30) would be
        // visible in the dump.
        _player.Do(input => input.SetAim(12, 10));
        _player.Do(input => input.SetThrowGrenade(12, 10));
        // Makes sure that the throw is under way; otherwise the case could pass without testing
        // anything.
        Assert.That(_player.agent.GetActivity(), Is.EqualTo(ActivityType.ThrowGrenade));
    }

    private uint AddStock()
    {
        var shop = _player.shopSpace.EnsureEntity(WeaponShop);
        // The container needs its slot before it can be filled.
        shop.EnsureInventoryComp().container.SetSize(1);
        shop.inventoryComp!.slots.Fill("sword@100");
        return shop.id;
    }

    private uint AddDistantAtm()
    {
        _player.entity.inventoryComp!.slots.Fill("bollars:70");
        // The machine has a free slot, so that distance is what stands in the way.
        _player.shopSpace.EnsureEntity(Atm).EnsureInventoryComp().container.SetSize(1);
        _game.field.CreateEntity().SetShop(Atm).SetPlacement(30, 10, 0);
        return Atm;
    }

    private static TestCaseData Command(string name, Action<HostileCommandTests, InputEntity> send) =>
        new TestCaseData(send).SetArgDisplayNames(name);
}
