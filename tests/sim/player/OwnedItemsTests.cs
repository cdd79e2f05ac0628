/*
 * Checks what a player's entity answers about its belongings: how many slots it has, whether a
 * stack can come in, how much of an item is within reach and what a workbench can make of it. Each
 * test builds its own game and writes the slots from a text, one stack per slot with - for an
 * empty one. The slots are written directly, so nothing asks whether an item belongs there.
 */
namespace Tarvex.Core.Tests;

/// <summary>What a player has, and has room for, in the bag and at home.</summary>
public class OwnedItemsTests
{
    [TestCase("- - - - - - - - ", 10u)]
    [TestCase("- - - - - - - - bag5", 15u)]
    [TestCase("- - - - - - - - wood", 10u)]
    public void ABagHasRoom(string worn, uint slots)
    {
        var player = new TestGame().AddPlayer();
        player.entity.equipmentComp!.slots.Fill(worn);
        // The worn bag changes the size of the inventory during a tick, so the slots are counted
        // after one: 10, and 5 more for bag5.
        player.RunTick();
        Assert.That(player.entity.inventoryComp!.slots, Has.Count.EqualTo(slots));
    }

    // What is worn as a bag, the free slots, what comes, how many, and whether there is room.
    [TestCase("-", 0, "bag3", 1u, true, Description = "it is put on at once")]
    [TestCase("bag3", 0, "bag5", 1u, true, Description = "in place of the smaller one")]
    [TestCase("bag3", 0, "bag3", 1u, false)]
    [TestCase("bag5", 0, "bag3", 1u, false)]
    [TestCase("bag5", 1, "bag3", 1u, true)]
    [TestCase("-", 0, "wood", 1u, false)]
    [TestCase("-", 1, "wood", 10u, true)]
    [TestCase("-", 1, "wood", 11u, false)]
    public void ABagFindsRoomWhereNothingElseDoes(string worn, int free, string item, uint count, bool isAccepted)
    {
        var player = new TestGame().AddPlayer();
        player.entity.equipmentComp!.slots.Fill("- - - - - - - - " + worn);
        // No tick follows the bag here, so ten slots are filled. Stones, which wood cannot join,
        // take all but the free ones; a single free slot then holds 10 wood but not 11.
        player.entity.inventoryComp!.slots.Fill(string.Join(' ', Enumerable.Repeat("stone", 10 - free)));
        Assert.That(player.entity.CanAcceptStack(TestItems.IdOf(item), count), Is.EqualTo(isAccepted));
        Assert.That(player.entity.CanAcceptStack(9999, 1), Is.False);
    }

    [TestCase(true, 7u, 4u, "apple", "wood:3")]
    [TestCase(true, 7u, 1u, "apple wood", "wood:5", Description = "the last slot first")]
    [TestCase(false, 2u, 2u, "apple", "wood:5")]
    public void AtHomeTheStoragesCount(bool isAtHome, uint total, uint removed, string inventory, string storage)
    {
        var game = TestHome.Create();
        if (!isAtHome)
            game.location.SetPin(2, 1);
        var user = game.AddPlayer().entity;
        var chest = game.AddBuilding(TestHome.Storage);
        chest.inventoryComp!.slots.Fill("wood:5");
        game.AddChest(1).inventoryComp!.slots.Fill("wood:9");
        // Two in the inventory and, at home, five in the storage make 7; the worn one and the nine
        // in the chest do not count. Removing 4 empties the inventory first and takes the other 2
        // from the storage.
        user.inventoryComp!.slots.Fill("apple wood wood");
        user.equipmentComp!.slots.Fill("wood");

        var wood = TestItems.IdOf("wood");
        Assert.That(user.GetItemTotalCount(game.field, wood), Is.EqualTo(total));
        user.UncheckedRemoveItem(game.field, wood, removed);
        Assert.That((user.inventoryComp.slots.Show(), chest.inventoryComp.slots.Show()), Is.EqualTo((inventory, storage)));
    }

    [Test]
    public void AWorkbenchOffersAlsoWhatTheTiersBelowItDo()
    {
        var game = TestHome.Create();
        var user = game.AddPlayer().entity;
        var bench = game.AddBuilding(TestHome.BetterModifier);
        game.refs.craftInfoSpace.EnsureEntity(50).SetSourceItem(TestItems.IdOf("sword"));
        game.refs.buildingInfoSpace.GetEntity(TestHome.BetterModifier)!.EnsureWorkbenchComp().craftRecipeIds.AddRange([50, 51, TestHome.SwordCraft]);
        user.inventoryComp!.slots.Fill("sword@1 apple");
        // Of the three ids added above only 50 is offered, since the sword is its source item.
        // ModifyCraft was not added here and follows the bench's own.
        Assert.That(user.GetModifications(bench, user.inventoryComp.slots[0]), Is.EqualTo(new[] { 50u, TestHome.ModifyCraft }));
        Assert.That(user.GetModifications(bench, user.inventoryComp.slots[1]), Is.Empty);
    }
}
