/*
 * Puts items, perks, food and mobs around one player and compares the armour, speed, power and
 * experience bonus that come out. Game and player are made anew for a test case, so nothing that
 * one case equips reaches the next. The game's constructor first adjusts a few items of TestItems
 * and makes one perk for each kind of bonus; Equip and Fill then put these into the player's
 * slots. Some tests run the tick of the whole game, others only the player's, which leaves the
 * clock and the location alone.
 */
using Tarvex.Core.Systems.User;

namespace Tarvex.Core.Tests;

/// <summary>The numbers that are worked out anew in each tick.</summary>
[FixtureLifeCycle(LifeCycle.InstancePerTestCase)]
public class StatsTests
{
    private readonly TestGame _game = new(PinKind.FarmPVESolo, refs =>
    {
        // The items already exist here, and the refs are not yet initialised. What is not set
        // again stays, such as the helmet's 10 of armour. With 1000 of durability instead of 50, a
        // quarter of wear can be told to the point.
        Item("helmet").SetDurable(1000);
        Item("charm").SetCharm(effectValue: 50, duration: 10, charge: 5, CharmEffectType.ProtectionIncrease);
        Item("charm2").SetEffect(ItemEffectKind.FoodEffectBonus);
        Item("grenade").SetWeapon(damage: 9, delay: 2, duration: 0, range: 1, missChance: 0, pierce: 0, WeaponStyle.Sword);
        Item("pistol").SetWeapon(damage: 9, delay: 2, duration: 5, range: 9, missChance: 0, pierce: 4, WeaponStyle.Pistol);

        // The number of a perk is that of its kind, and one more.
        foreach (var kind in Enum.GetValues<PerkBonusKind>())
            refs.perkInfoSpace.EnsureEntity((uint)kind + 1).SetKind(kind).EnsureBonusComp().values.AddRange([0, 20]);

        ItemInfoEntity Item(string name) => refs.itemInfoSpace.GetEntity(TestItems.IdOf(name))!;
    });

    private readonly TestPlayer _player;

    public StatsTests() => _player = _game.AddPlayer();

    /// <summary>
    /// At 750 of 1000 exactly a quarter is worn and the perk does nothing; at 751 its 20 % turn 10
    /// into 12. Without an @ the durability is 0, which counts as broken.
    /// </summary>
    [TestCase("helmet@1", null, 10u)]
    [TestCase("helmet", null, 0u, Description = "broken")]
    [TestCase("helmet@750", PerkBonusKind.DurabilityArmor, 10u)]
    [TestCase("helmet@751", PerkBonusKind.DurabilityArmor, 12u, Description = "worn by less than a quarter")]
    [TestCase("helmet@1 helmet@1", null, 20u)]
    public void ThingsProtectUntilTheyBreak(string worn, PerkBonusKind? perk, uint armor)
    {
        Equip(0, perk);
        _player.entity.equipmentComp!.slots.Fill(worn);
        _game.RunTick();
        Assert.That(_player.entity.statsComp!.armor, Is.EqualTo(armor));
    }

    /// <summary>
    /// Three living enemies nearer than 6 are needed, and one at exactly 6 is out.
    /// </summary>
    [TestCase("5.9 5.9 5.9", 20u)]
    [TestCase("5.9 5.9", 0u)]
    [TestCase("5.9 5.9 6", 0u)]
    [TestCase("5.9 5.9 5.9 9", 20u, Description = "no more than the perk says")]
    [TestCase("5.9 5.9 dead", 0u)]
    [TestCase("5.9 5.9 friend", 0u)]
    public void ACrowdHardens(string mobs, uint armor)
    {
        Equip(0, PerkBonusKind.CrowdArmor);
        foreach (var mob in mobs.Split(' '))
        {
            // What is not a number stands at 2, well within reach, so that only its death or its
            // team can leave it out.
            var distance = double.TryParse(mob, out var value) ? value : 2;
            // AddMob takes whole numbers, so the fraction is set afterwards, along the x axis from
            // the player at 10, 10.
            var entity = _game.AddMob(0, 0).SetPlacement((Fixed)(10 + distance), 10, 0).SetEnemy(mob == "friend" ? Team.Player : Team.EnemyA);
            if (mob == "dead")
                entity.SetDead(_game.currentTick);
        }

        // In the tick the player runs before the location, so the armour is worked out with the
        // mobs still where they were put.
        Assert.That(UserArmorSystem.GetCrowdBonus(_game.field, _player.agent), Is.EqualTo(armor));
        _game.RunTick();
        Assert.That(_player.entity.statsComp!.armor, Is.EqualTo(armor));
    }

    [Test]
    public void WhatMakesArmourBetterFollowsAnOrder()
    {
        Equip(0, PerkBonusKind.CrowdArmor);
        Equip(1, PerkBonusKind.ArmorAfterConsume);
        for (var i = 0; i < 3; i++)
            _game.AddMob(12, 10);
        // The eight dashes bring the charm to slot 9, the last of ten.
        _player.entity.equipmentComp!.slots.Fill("helmet@1 - - - - - - - - charm");
        _player.agent.SetCharmEffect(TestItems.IdOf("charm"), _game.currentTick + 100).SetArmorPerkBonus(_game.currentTick + 100);
        _game.RunTick();
        // 10 and half of it are 15, the crowd makes it 35, and a fifth more gives 42. With the
        // crowd added last it would be 10 * 1.5 * 1.2 + 20 = 38.
        Assert.That(_player.entity.statsComp!.armor, Is.EqualTo(42), "(10 + 50 % + 20) + 20 %");

        _player.entity.RemoveEquipmentComp();
        _game.RunTick();
        Assert.That(_player.entity.statsComp.armor, Is.EqualTo(42), "nothing to judge by");
    }

    /// <summary>
    /// Boots 5, perk 20 and food 10 add up to 35. The Speed perk counts only out of hiding and
    /// StealthSpeed only in it, while the boots count in both.
    /// </summary>
    [TestCase("boots@1", null, false, false, 5)]
    [TestCase("boots", null, false, false, 0, Description = "broken")]
    [TestCase("boots@1", PerkBonusKind.Speed, false, true, 35)]
    [TestCase("boots@1", PerkBonusKind.Speed, true, false, 5)]
    [TestCase("", PerkBonusKind.StealthSpeed, true, false, 20)]
    [TestCase("", PerkBonusKind.StealthSpeed, false, false, 0)]
    public void BootsFoodAndPerksMakeFast(string boots, PerkBonusKind? perk, bool isHiding, bool hasEaten, int speed)
    {
        Equip(0, perk);
        _player.entity.equipmentComp!.slots.Fill("- - - - - - " + boots);
        _player.entity.SetStats(0, 0, isHiding ? (byte)1 : (byte)0);
        if (hasEaten)
            _player.entity.SetFoodBonus(FoodBonusKind.Speed, 10, _game.currentTick + 100);
        _player.RunTick();
        Assert.That(_player.entity.statsComp!.speed, Is.EqualTo(speed));
    }

    /// <summary>
    /// Health gives 100. Bare hands add 30 for a damage of 1, the sword 270 for 9 at the same delay
    /// and duration, and 10 of armour add 20. A broken sword leaves the bare hands, but pistol and
    /// grenade take their place and add nothing.
    /// </summary>
    [TestCase("", 130u, Description = "bare hands")]
    [TestCase("sword@1", 370u)]
    [TestCase("sword", 130u, Description = "broken")]
    [TestCase("sword@1 helmet@1", 390u, Description = "with armour of the same tick")]
    [TestCase("pistol@1", 100u, Description = "all that it does is pierce")]
    [TestCase("grenade", 100u, Description = "takes no time")]
    public void PowerIsAttackHealthAndArmour(string worn, uint power)
    {
        _player.entity.equipmentComp!.slots.Fill(worn);
        _player.RunTick();
        Assert.That(_player.entity.powerComp!.val, Is.EqualTo(power));
    }

    /// <summary>
    /// 40 are there without food, 20 of them from the perk. Ten of food make 50, and the charm adds
    /// 3; for one of food its share is less than one and is dropped, which leaves 41.
    /// </summary>
    [TestCase(FoodBonusKind.XP, 10u, "", 50)]
    [TestCase(FoodBonusKind.XP, 10u, "charm2", 53)]
    [TestCase(FoodBonusKind.XP, 1u, "charm2", 41, Description = "rounded down")]
    [TestCase(FoodBonusKind.Speed, 10u, "charm2", 40, Description = "another kind")]
    public void PerksFoodAndMonolithsTeach(FoodBonusKind kind, uint bonus, string worn, int percent)
    {
        Equip(0, PerkBonusKind.XP);
        _player.entity.equipmentComp!.slots.Fill(worn);
        _player.entity.SetFoodBonus(kind, bonus, _game.currentTick + 100).SetMonolithBonus(_game.currentTick + 100);
        Assert.That(_player.entity.GetXpBonus(), Is.EqualTo(percent));
    }

    [Test]
    public void WhatIsOverIsGoneInItsTick()
    {
        // The clock starts at 1000, so the end is 1002. In the tick that equals the end both are
        // gone.
        var end = _game.currentTick + 2;
        _player.entity.SetConsumeBlock(end).SetFoodBonus(FoodBonusKind.XP, 1, end);
        _game.RunTick();
        Assert.That((_player.entity.consumeBlockComp, _player.entity.foodBonusComp), Is.Not.EqualTo(((object?)null, (object?)null)));
        _game.RunTick();
        Assert.That((_player.entity.consumeBlockComp, _player.entity.foodBonusComp), Is.EqualTo(((object?)null, (object?)null)));
    }

    private void Equip(int slot, PerkBonusKind? perk)
    {
        // Without a perk the slot stays as it is. The 1 takes the 20 out of the perk's values 0
        // and 20.
        if (perk is { } kind)
            _player.entity.perksComp!.slots[slot].Set((uint)kind + 1, 1);
    }
}
