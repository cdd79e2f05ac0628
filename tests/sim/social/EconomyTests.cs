/*
 * Checks the worth of a player's belongings as written to economy records, sorted by kind of item.
 * The field initializer gives each item a price, so expected sums can be worked out by hand. The
 * tests fill inventory, equipment or a home, then call Track, which adds a record and turns its
 * non-zero values into a string. The action decides which belongings count.
 */
namespace Tarvex.Core.Tests;

[FixtureLifeCycle(LifeCycle.InstancePerTestCase)]
public class EconomyTests
{
    private readonly TestGame _game = new(addRefs: refs =>
    {
        // The flat price of 1 has to come first, since the loop would overwrite the special prices
        // set below.
        foreach (var item in refs.itemInfoSpace)
            item.SetEconomy(1);
        refs.matchInfoSpace.EnsureEntity(1).SetLimits(tier: 2, level: 1);
        refs.itemInfoSpace.GetEntity(TestItems.IdOf("sword"))!.SetEconomy(45);
        refs.itemInfoSpace.GetEntity(TestItems.IdOf("helmet"))!.SetEconomy(10);
        refs.itemInfoSpace.GetEntity(TestItems.IdOf("charm"))!.SetPerk(1, 1).SetEconomy(7);
        refs.craftInfoSpace.EnsureEntity(1).EnsureRecipeComp().Fill("wood:2 relic");
    });

    private readonly TestPlayer _player;

    public EconomyTests() => _player = _game.AddPlayer();

    /// <summary>
    /// Half of a sword's 45 is 22.5, cut to 22 when alone. In the third row a slot of 3 worn swords
    /// counts once, so 22.5 + 22.5 gives 45, where rounding each would give 44. Map leaves out the
    /// stone and Kill counts nothing.
    /// </summary>
    [TestCase(TrackAction.Map, "bollars:250 chachings:9 - stone:3", "", "bollars 250")]
    [TestCase(TrackAction.Death, "sword@50", "", "weapon 22")]
    [TestCase(TrackAction.Death, "sword:3@50", "sword@50", "weapon 45", Description = "the whole sum is rounded")]
    [TestCase(TrackAction.Enter, "bag3", "- helmet@25", "armor 6")]
    [TestCase(TrackAction.Enter, "relic:2 grenade:3 bandage:4 apple:5 charm:2 wood:7", "", "sale 2, grenade 3, heal 4, food 5, book 14, resource 7")]
    [TestCase(TrackAction.Arena_Start, "sword@100 apple", "", "food 1", Description = "the sword stays outside")]
    [TestCase(TrackAction.Kill, "apple", "sword@100", "")]
    public void WhatAPlayerCarriesHasAValue(TrackAction action, string inventory, string equipment, string values)
    {
        _player.entity.SetMatch(1, Tick.Zero);
        _player.entity.inventoryComp!.slots.Fill(inventory);
        _player.entity.equipmentComp!.slots.Fill(equipment);
        Assert.That(Track(action), Is.EqualTo(values));

        var track = _player.trackSpace.entities.Single();
        Assert.That((track.actionComp!.group, track.actionComp.name), Is.EqualTo((TrackGroup.Economy, action)));
        Assert.That(track.tierComp, Is.Not.Null);

        // The match stays set, so it is the missing location that takes the tier from the second
        // record. The values do not depend on it.
        _player.entity.RemoveLocationComp();
        Assert.That(Track(action), Is.EqualTo(values));
        Assert.That(_player.trackSpace.entities.Last().tierComp, Is.Null, "on the map");
    }

    [TestCase(TrackAction.Stash, "sale 3, food 5, resource 10")]
    [TestCase(TrackAction.Collections, "resource 9")]
    public void OnlyTheOwnHomeCounts(TrackAction action, string values)
    {
        Furnish(_game.field, "apple:100", "bandage:100");
        Assert.That(Track(action), Is.Not.Empty, "at home");

        var home = _game.locations.CreateEntity().SetInfo(_game.location.infoComp!.id).SetPin(1, 1);
        // The workbench adds its recipe three times, 6 wood and 3 relics. With the 4 wood in store
        // that makes resource 10, sale 3 and food 5. The collection's 9 wood goes to the other
        // action.
        Furnish(home.EnsureFieldComp().space, "apple:5 wood:4", "wood:9").SetWorkbench(1, Tick.Zero, 3);
        var agent = home.fieldComp!.space.CreateEntity().SetPlayer(_player.id);
        _player.entity.LinkAgent(agent);
        // The player moves to the new home, so the 100 apples and bandages of the first field must
        // drop out, as must the grenades he carries.
        _player.entity.SetLocation(home.id, agent.id).inventoryComp!.slots.Fill("grenade:5");
        Assert.That(Track(action), Is.EqualTo(values));

        _player.entity.RemoveLocationComp();
        Assert.That(Track(action), Is.Empty, "on the map, while others are at home");
    }

    /// <summary>
    /// Returns the building so that a caller can add a workbench to it.
    /// </summary>
    private static FieldEntity Furnish(FieldSpace home, string inventory, string collection)
    {
        var building = home.CreateEntity().SetInventorySize(2);
        building.inventoryComp!.slots.Fill(inventory);
        building.EnsureCollectionComp().container.SetSize(1);
        building.collectionComp!.slots.Fill(collection);
        return building;
    }

    /// <summary>The values of the new record that are not 0.</summary>
    private string Track(TrackAction action)
    {
        _player.TrackEconomy(action);
        // Reads the newest record, as a test may call this several times. Chachings are not
        // listed, so they would not show up in the string.
        var sum = _player.trackSpace.entities.Last().economyComp!;
        (string name, int value)[] values =
        [
            ("bollars", sum.bollars), ("sale", sum.sale), ("weapon", sum.weapon), ("armor", sum.armor), ("grenade", sum.grenade),
            ("heal", sum.heal), ("food", sum.food), ("book", sum.book), ("resource", sum.resource),
        ];
        return string.Join(", ", values.Where(it => it.value != 0).Select(it => $"{it.name} {it.value}"));
    }
}
