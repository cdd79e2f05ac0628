/*
 * Crafts things that change the player rather than land in the bag: a room for the home and bags
 * that add slots. Both tests use the real game data and start with the story skipped. The bag test
 * fills all slots before each attempt, so crafting has to work without a free one, and it lifts
 * the conditions for the second bag one by one.
 */
namespace Tarvex.Server.Tests;

public sealed class CraftTests
{
    [Test]
    public void ARoomGrowsOnTheHomeAroundItsOwner()
    {
        using var game = new SteppedGame(RealWorld.Create);
        var player = game.AddPlayer("Wool");
        player.SkipStory();
        game.Change(() => player.serverUser!.entity.SetMoney(5000, 0));
        player.GoHome(game);

        Assert.That(game.Wait(player.core.ops.Craft(game.server.realm.refs.craftInfoSpace.FindByIdent("bathroom")!.id)), Is.True);
        game.Run(ms: 200);
        Assert.That(player.core.world.GetCurrentFieldSpace()!.Single(thing => thing.home is not null).home!.tier, Is.EqualTo(2));
        Assert.That(game.errors, Is.Empty);
    }

    [Test]
    public void ABetterBagIsMadeAlsoWhenTheOldOneIsFull()
    {
        using var game = new SteppedGame(RealWorld.Create);
        var player = game.AddPlayer("Wool");
        player.SkipStory();
        var (user, refs) = (player.serverUser!.entity, game.server.realm.refs);

        Assert.That(Craft("bag_1", "rags", "tuft"), Is.True);
        // The 10 slots from before stay full and the bag adds 5, all of them free.
        AssertWorn("bag_1", slots: 15, free: 5);
        Assert.That(Craft("bag_1", "rags", "tuft"), Is.False, "a second one is not worn");

        game.Change(() =>
        {
            user.SetPin(1, PinOwner.Local);
            player.serverUser.buildingSpace.EnsureEntity(refs.buildingInfoSpace.FindByIdent("home_armor_2")!.id).SetBoughtCount(1);
        });
        Assert.That(Craft("bag_2", "gear", "glue", "canvas"), Is.False, "still too small for it");
        // Experience is set to what the level table gives for level 14, so that both values agree.
        game.Change(() => user.SetGrowth(refs.levelInfo[14]!.level!.xp, 14));
        Assert.That(Craft("bag_2", "gear", "glue", "canvas"), Is.False, "nor has the house any style");
        game.Change(() => player.serverUser.buildingSpace.EnsureEntity(refs.buildingInfoSpace.FindByIdent("home_decor_closet")!.id).SetBuiltCount(1));
        Assert.That(Craft("bag_2", "gear", "glue", "canvas"), Is.True);
        // Of the 5 new slots one takes the old bag, which comes off when the new one is put on.
        AssertWorn("bag_2", slots: 20, free: 4);
        Assert.That(user.inventoryComp!.GetItemCount(Item("bag_1")), Is.EqualTo(1));

        uint Item(string ident) => refs.itemInfoSpace.FindByIdent(ident)!.id;

        // All slots are full of ingredients, and still are afterwards.
        bool Craft(string ident, params string[] ingredients)
        {
            game.Change(() =>
            {
                // The first slots get one ingredient each and all later ones the last: with rags
                // and tuft, slot 0 holds rags and the others tuft. Stacks of 50 are more than the
                // recipe uses up, so no slot becomes empty.
                foreach (var slot in user.inventoryComp!.slots)
                    slot.Set(new InventoryStack(Item(ingredients[Math.Min(slot.index, ingredients.Length - 1)]), 50));
            });
            return game.Wait(player.core.ops.Craft(refs.craftInfoSpace.FindByIdent(ident)!.id));
        }

        void AssertWorn(string bag, int slots, int free)
        {
            Assert.That(user.equipmentComp!.slots[8].itemId, Is.EqualTo(Item(bag)));
            Assert.That((user.inventoryComp!.slots.Count, user.inventoryComp.GetEmptySlotCount()), Is.EqualTo((slots, free)));
        }
    }
}
