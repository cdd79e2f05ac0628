using static Tarvex.Core.Tests.TestHome;

namespace Tarvex.Core.Tests;

/// <summary>A changed client can send any command with any numbers.</summary>
public class HostileCommandTests
{
    private static readonly (byte source, byte destination)[] TakingModes = [(0, 2), (1, 2), (0, 3), (2, 0), (2, 1)];

    private TestGame _game = null!;
    private TestPlayer _player = null!;
    private TestPlayer _victim = null!;

    [SetUp]
    public void SetUp()
    {
        _game = Create();
        (_player, _victim) = (_game.AddPlayer(), _game.AddPlayer());
        foreach (var user in new[] { _player, _victim })
        {
            user.entity.SetMoney(1000, 1000).SetHome(1);
            user.taskSpace.EnsureEntity(2).SetCompleted();
            user.taskSpace.EnsureEntity(53).SetCompleted();
            user.entity.inventoryComp!.slots.Fill("apple:3 wood:5 bandage sword@40");
            user.entity.equipmentComp!.slots.Fill("- apple");
        }
    }

    private static IEnumerable<TestCaseData> Commands()
    {
        foreach (var (source, destination) in TakingModes)
        {
            var mode = (byte)(destination * 8 + source);
            yield return Command($"drag from another player, {source} to {destination}", (it, input) => input.SetDragItem(mode, it._victim.agent.id, 1, 1));
            yield return Command($"split from another player, {source} to {destination}", (it, input) => input.SetSplitItem(it._victim.agent.id, mode, 1, 4));
            yield return Command($"move from another player, {source} to {destination}", (it, input) => input.SetMoveItem(mode, it._victim.agent.id, 1, 0, 0));
        }

        yield return Command("eat another player's apple", (it, input) => input.SetConsumeItem(it._victim.agent.id, InventoryCode.TargetInventory, 0));
        yield return Command("throw another player's wood away", (it, input) => input.SetDropItem(it._victim.agent.id, 0, 1));
        yield return Command("codes that do not exist", (_, input) => input
            .SetDragItem(255, 0, 0, 0).SetSplitItem(0, 0x37, 0, 0).SetConsumeItem(0, (InventoryCode)77, 0));
        yield return Command("wear food as a weapon", (_, input) => input.SetSplitItem(0, 3 * 8 + 2, 0, 0));
        yield return Command("take from the shop's stock", (it, input) => input.SetDragItem(2 * 8 + 4, it.AddStock(), 0, 5));

        yield return Command("loot a locked chest", (it, input) => input.SetMoveItem(2 * 8, it.AddFullChest().SetLocked(50).id, 0, 0, 0));
        yield return Command("loot a distant chest", (it, input) => input.SetMoveItem(2 * 8, it.AddFullChest(x: 30).id, 0, 0, 0));
        yield return Command("loot what another one has just unlocked", (it, input) =>
            input.SetMoveItem(2 * 8, it.AddFullChest().SetLootBlock(Tick.MaxValue, it._victim.agent.id).id, 0, 0, 0));
        yield return Command("take all of it", (it, input) =>
            input.SetTakeAll(it.AddFullChest().SetLootBlock(Tick.MaxValue, it._victim.agent.id).id, 0, 0, Guid.NewGuid()));

        yield return Command("modify another player's sword", (it, input) =>
            input.SetModifyItem(it._game.AddBuilding(Modifier).id, ModifyCraft, it._victim.agent.id, InventoryCode.TargetInventory, 3, Guid.NewGuid()));
        yield return Command("modify an item in a locked chest", (it, input) =>
            input.SetModifyItem(
                it._game.AddBuilding(Modifier).id, ModifyCraft, it.AddFullChest().SetLocked(50).id, InventoryCode.TargetInventory, 0, Guid.NewGuid()));
        yield return Command("skip a tier of the home", (it, input) =>
            input.SetUpgradeHome(it._game.field.CreateEntity().SetHome(1).SetPlacement(0, 0, 0).id, AtticCraft, Guid.NewGuid()));
        yield return Command("pack up what was never built", (it, input) => input.SetRemoveBuilding(it.AddUnownedBuilding().id, Guid.NewGuid()));
        yield return Command("improve what was never built", (it, input) => input.SetBuyUpgrade(it.AddUnownedBuilding().id, Guid.NewGuid()));
        yield return Command("make 2^31 swords of nothing", (it, input) =>
            input.SetWorkbenchAddInQueue(it._game.AddBuilding(Workbench).id, SwordCraft, 1u << 31, Guid.NewGuid()));
        yield return Command("move a player as if it were a building", (it, input) => input.SetMoveBuilding(1, 0, 0, it._victim.agent.id, Guid.NewGuid()));
        yield return Command("recycle a player", (it, input) => input.SetRecycle(it._victim.agent.id, Guid.NewGuid()));
    }

    [TestCaseSource(nameof(Commands))]
    public void NothingComesOfIt(Action<HostileCommandTests, InputEntity> command)
    {
        command(this, _player.input);
        var before = Dump();
        _game.RunTick();
        Assert.That(Dump(), Is.EqualTo(before));
        Assert.That(_game.logger.errors, Has.None.Contains("Exception"));
    }

    /// <summary>All that belongs to anybody.</summary>
    private string Dump()
    {
        var holders = _game.field.entities.Select(entity => $"{entity.id}: {entity.inventoryComp?.slots.Show()} | {entity.equipmentComp?.slots.Show()} "
            + $"{entity.buildingComp?.infoId} {entity.homeComp?.tier} {entity.workbenchComp?.itemInProgressCount} {entity.GetPosition()}");
        return string.Join('\n', holders) + _player.entity.moneyComp!.Dump() + _player.entity.homeComp!.Dump() + _player.buildingSpace.Dump()
            + _player.shopSpace.Dump();
    }

    private FieldEntity AddFullChest(int x = 10)
    {
        var chest = _game.AddChest(size: 2, x);
        chest.inventoryComp!.slots.Fill("sword@70 stone:9");
        return chest;
    }

    private FieldEntity AddUnownedBuilding()
    {
        _player.buildingSpace.EnsureEntity(Stove).SetBoughtCount(1);
        return _game.AddBuilding(Stove).SetHomeGridCell(0, 0);
    }

    private uint AddStock()
    {
        var shop = _player.shopSpace.EnsureEntity(WeaponShop);
        shop.EnsureInventoryComp().container.SetSize(1);
        shop.inventoryComp!.slots.Fill("sword@100");
        return shop.id;
    }

    private static TestCaseData Command(string name, Action<HostileCommandTests, InputEntity> send) => new TestCaseData(send).SetArgDisplayNames(name);
}
