/*
 * Brings players and mobs to death and checks what is lost, who is paid and who is blamed. Deaths
 * come about in three ways: health set to 0 before a tick, a blow struck through Kill, or a damage
 * area that refers to its thrower. Create builds the game with fixed rewards and three levels, on
 * which the expected numbers rest, and lets a test change them. Bags are written as text, one word
 * for each slot, with a dash for an empty one.
 */
namespace Tarvex.Core.Tests;

/// <summary>What deaths cost, and what kills are worth.</summary>
public class DeathTests
{
    [TestCase("", "", 0u, null)]
    [TestCase("wood:3 sword@5", "", 0u, null)]
    [TestCase("bollars:7 bollars:5 wood:3 - chachings:2", "", 0u, "bollars:7 bollars:5 chachings:2")]
    [TestCase("bollars:7 bollars:5 wood:3 - chachings:2", "", 1u, "bollars:5 chachings:2", Description = "the first slot is safe")]
    [TestCase("bollars:9 bollars:2 bollars:3 bollars:4", "bollars:5", 0u, "bollars:9 bollars:2 bollars:3 bollars:4 bollars:5")]
    public void MoneyStaysWithTheCorpse(string inventory, string equipment, uint safe, string? lost)
    {
        var game = Create();
        var player = game.AddPlayer();
        player.entity.inventoryComp!.slots.Fill(inventory);
        player.entity.equipmentComp!.slots.Fill(equipment);
        // The mercy is still unused, yet the money is lost: it applies only on the farm of the
        // next test. Health is set to 0 here, but the death itself happens in the tick below.
        player.entity.SetPocket(safe).SetFirstDeathMercy(wasUsed: false).SetHealth(0, 100);
        game.RunTick();

        var corpse = game.field.entities.SingleOrDefault(entity => entity.playerCorpseComp is not null);
        var left = player.entity.GetSlots().Where(slot => !slot.isEmpty);
        // With null there is no corpse and the count is 0. Otherwise the words are counted, as
        // each is one slot.
        var count = lost?.Split(' ').Length ?? 0;
        Assert.Multiple(() =>
        {
            Assert.That(player.entity.deadComp, Is.Not.Null);
            Assert.That(corpse?.inventoryComp!.slots.Show(), Is.EqualTo(lost));
            // The corpse's bag grows by steps: up to four stacks get 5 slots, and the five of the
            // last case get 10.
            Assert.That(corpse?.inventoryComp!.slots.Count ?? 0, Is.EqualTo(count switch { 0 => 0, < 5 => 5, _ => 10 }));
            Assert.That(player.entity.deathLostItemsComp!.items, Has.Count.EqualTo(count));
            // Of the money only what lay in the safe slots is left, here at most the first one.
            Assert.That(left.Count(slot => slot.IsMoney()), Is.EqualTo(safe));
            Assert.That(game.location.holdComp?.tick - game.currentTick, Is.EqualTo(1800), "so long it can be fetched");
        });
    }

    [Test]
    public void TheFirstDeathOnTheFirstFarmIsFree()
    {
        var game = Create(refs => refs.locationInfoSpace.GetEntity(TestGame.LocationInfoId)!.SetPrefab("Loc_Farm_1"));
        var (first, second) = (game.AddPlayer(), game.AddPlayer());
        // Both die in the same tick with the same bag, so the flag alone makes the difference.
        // Afterwards the first one's flag is set, and his next death would cost him.
        first.entity.SetFirstDeathMercy(wasUsed: false);
        second.entity.SetFirstDeathMercy(wasUsed: true);
        foreach (var player in new[] { first, second })
        {
            player.entity.inventoryComp!.slots.Fill("bollars:7");
            player.entity.SetHealth(0, 100);
        }

        game.RunTick();
        Assert.That(first.entity.inventoryComp!.slots.Show(), Is.EqualTo("bollars:7"));
        Assert.That(first.entity.firstDeathMercyComp!.wasUsed, Is.True);
        Assert.That(second.entity.inventoryComp!.slots.Show(), Is.Empty);
    }

    [TestCase(1u, 500u, 200u)]
    [TestCase(2u, 1100u, 1000u, Description = "nobody falls below the level")]
    [TestCase(3u, 2500u, 2500u, Description = "the last level")]
    public void DeathTakesAPartOfTheLevel(uint level, uint xp, uint left)
    {
        var game = Create();
        var player = game.AddPlayer();
        // Levels begin at 0, 1000 and 2000. In the first case 500 loses 300 and leaves 200; the
        // same loss from 1100 would give 800, so it stops at 1000. On the last level nothing is
        // taken.
        player.entity.SetGrowth(xp, level).SetHealth(0, 100);
        game.RunTick();
        Assert.That((player.entity.growthComp!.xp, player.entity.growthComp.level), Is.EqualTo((left, level)));
    }

    [Test]
    public void APotionUsesItselfUpInsteadOfThePlayer()
    {
        var game = Create();
        var player = game.AddPlayer();
        player.entity.inventoryComp!.slots.Fill("potion");
        // The potion has to be drunk before health is set to 0, because the next tick decides
        // between death and getting up again.
        player.Do(input => input.SetConsumeItem(0, InventoryCode.UserInventory, 0));
        player.entity.SetHealth(0, 100);
        player.entity.equipmentComp!.slots.Fill("- - - - - - boots@9");
        game.RunTick();
        Assert.That(player.entity.deadComp, Is.Null);
        // Back at full health, the effect is spent: its finish is reset to zero, so it does not
        // save the player twice.
        Assert.That((player.entity.healthComp!.val, player.entity.resurrectionComp!.finishTick), Is.EqualTo((100, Tick.Zero)));

        // The player stands in the middle of this area. It is timed to reach him around the end of
        // the time in which he cannot be hurt.
        game.field.CreateEntity().SetDamageArea(game.currentTick + 60, game.currentTick + 49, 1, damage: 7, radius: 1, TestItems.IdOf("grenade"))
            .SetPlacement(10, 10, 0);
        game.RunTicks(49);
        Assert.That(player.entity.healthComp.val, Is.EqualTo(100), "nothing hurts so soon");
        // Within these two ticks a single blow of 7 gets through, and it costs the boots one point
        // of durability.
        game.RunTicks(2);
        Assert.That((player.entity.healthComp.val, player.entity.equipmentComp.slots.Show()), Is.EqualTo((93, "- - - - - - boots@8")), "it also wears clothes");
    }

    [Test]
    public void AKillTeachesHealsAndPays()
    {
        var game = Create(refs =>
        {
            refs.itemInfoSpace.GetEntity(TestItems.IdOf("helmet"))!.SetEffect(ItemEffectKind.KillerRecovery);
            refs.itemInfoSpace.GetEntity(TestItems.IdOf("charm"))!.SetCharm(50, duration: 10, charge: 5, CharmEffectType.KillRewardIncrease);
            refs.mobInfoSpace.GetEntity(TestGame.MobId)!.SetLoot("loot");
            refs.AddLootScript("loot", new InventoryStack(TestItems.IdOf("wood"), 3));
        });
        var player = game.AddPlayer();
        // The helmet goes into the eighth slot and the charm into the tenth. The first stays free,
        // since Kill puts the sword there.
        player.entity.equipmentComp!.slots.Fill("- - - - - - - helmet@9 - charm");
        // The health of 50 leaves room for the healing to show. The food adds 25 percent to the
        // experience: 10 becomes 12.5, which is cut to 12.
        player.entity.SetHealth(50, 100).SetFoodBonus(FoodBonusKind.XP, 25, Tick.MaxValue)
            .SetDiary(Tick.Zero, exp: 0, awardedLevel: 0, isPaid: false, isWelcomePopupShown: true, isActive: true);
        player.agent.SetCharmEffect(TestItems.IdOf("charm"), Tick.MaxValue);

        // Without hands it does not hit back.
        Kill(game, player, game.AddMob(10, 11).SetHealth(150, 150).SetEquipmentSize(0));

        Assert.Multiple(() =>
        {
            Assert.That(player.entity.growthComp!.xp, Is.EqualTo(12), "10 and a quarter");
            Assert.That(player.entity.diaryComp!.exp, Is.EqualTo(4));
            Assert.That(player.entity.healthComp!.val, Is.EqualTo(55), "3 % of 150, rounded up");
            Assert.That(player.entity.moneyComp!.bollars, Is.EqualTo(30), "20 and a half");
            Assert.That(game.field.entities.Single(it => it.mobCorpseComp is not null).inventoryComp!.slots.Show(), Is.EqualTo("wood:3"));
            Assert.That(game.location.matchStatsComp, Is.Null, "this is no match");
            // The missing match statistics have to be passed over without an error in the log.
            Assert.That(game.logger.errors, Is.Empty);
        });
    }

    [Test]
    public void EachKillChargesTheCharmUntilItIsFull()
    {
        // Each kill is worth 2 points, and the charm holds 5, so the third kill adds only one.
        var game = Create(refs => refs.mobInfoSpace.GetEntity(TestGame.MobId)!.SetCharmPoints(2));
        var player = game.AddPlayer();
        player.entity.equipmentComp!.slots.Fill("- - - - - - - - - charm");
        foreach (var charge in new[] { 2, 4, 5 })
        {
            Kill(game, player, game.AddMob(10, 11));
            Assert.That(player.agent.charmCounterComp?.madness, Is.EqualTo(charge));
            // The blow has to be over before the next order, as an attack gives way to nothing but
            // a stun.
            game.RunTicks(5);
        }
    }

    [Test]
    public void ClanMatesLearnAsMuchAsTheirCupboardsTeach()
    {
        const uint cupboard = 1;
        var game = Create(refs => refs.buildingInfoSpace.EnsureEntity(cupboard).SetClanCupboard(50), PinKind.FarmPVECoop);
        var (player, mate, clan) = (game.AddPlayer(), game.AddPlayer(), new TestClan(game));
        // One cupboard built gives the mate 50 percent of the 10 points; the one who killed keeps
        // all of his.
        clan.buildingSpace.EnsureEntity(cupboard).SetBuiltCount(1);
        foreach (var member in new[] { player, mate })
        {
            // Membership is set on both sides, in the player and in the clan's list.
            member.clan = clan;
            clan.Add(member.id);
        }

        Kill(game, player, game.AddMob(10, 11));
        Assert.That((player.entity.growthComp?.xp, mate.entity.growthComp?.xp), Is.EqualTo((10, 5)));
    }

    [TestCase(50u, 50u, 5u)]
    [TestCase(60u, 45u, 5u + 6u)]
    public void InAMatchOneLosesPointsAndGetsUpAgain(uint points, uint left, uint won)
    {
        var game = Create(kind: PinKind.Match);
        var (killer, victim) = (game.AddPlayer(10, 10), game.AddPlayer(10, 11));
        game.location.SetPvp();
        killer.entity.EnsureNameComp().Set("Wool");
        victim.entity.EnsureNameComp().Set("Felt");
        victim.entity.inventoryComp!.slots.Fill("bollars:7");
        // The order of these names holds for the lists below as well: index 0 is the killer and
        // index 1 the victim.
        game.location.EnsureMatchComp().Fill(1, Tick.MaxValue, ["Wool", "Felt"]);
        game.location.EnsureMatchPointsComp().val.AddRange([0, points]);
        var stats = game.location.EnsureMatchStatsComp();
        stats.playerKillCounts.AddRange([0, 0]);
        stats.deathCounts.AddRange([0, 0]);
        // The killer gets 5 points as the fixed reward. With 50 points the victim loses none; with
        // 60 he loses 15, but only 6 of them go to the killer.
        Kill(game, killer, victim.agent);

        Assert.Multiple(() =>
        {
            Assert.That(game.location.matchPointsComp!.val, Is.EqualTo(new[] { won, left }));
            Assert.That(stats.playerKillCounts.Concat(stats.deathCounts), Is.EqualTo(new[] { 1, 0, 0, 1 }));
            // He only seems dead: the component of a real death is missing, and he keeps his
            // money.
            Assert.That((victim.entity.deadComp, victim.agent.GetActivity()), Is.EqualTo(((UserDeadComponent?)null, ActivityType.FakeDeath)));
            Assert.That(victim.entity.inventoryComp.slots.Show(), Is.EqualTo("bollars:7"));
        });

        // Long enough for him to get up. The points are compared again because his lying there
        // must not be counted as further deaths.
        for (var i = 0; i < 110; i++)
            game.RunTick();
        Assert.That((victim.entity.healthComp!.val, victim.agent.GetActivity()), Is.EqualTo((100, ActivityType.Move)));
        Assert.That(game.location.matchPointsComp!.val, Is.EqualTo(new[] { won, left }), "it was one death");
    }

    [Test]
    public void WhoFallsByTheLastFlameCountsForTheThrower()
    {
        var game = Create();
        var (thrower, mob) = (game.AddPlayer(10, 10), game.AddMob(10, 12));
        mob.SetHealth(1, 50);
        game.field.CreateEntity()
            .SetDamageArea(game.currentTick + 3, game.currentTick + 3, 100, damage: 7, radius: 5, TestItems.IdOf("grenade"))
            .SetReference(thrower.agent.id).SetPlacement(10, 12, 0);
        for (var i = 0; i < 5; i++)
            game.RunTick();

        // The health component may be gone with the mob, which counts as 0 here.
        Assert.That((mob.healthComp?.val ?? 0, thrower.entity.growthComp?.xp), Is.EqualTo((0, 10u)));
    }

    [TestCase("player", "Wool")]
    [TestCase("mob", null)]
    [TestCase("", null)]
    public void OnlyAPersonIsBlamedAndOnlyForThisDeath(string thrower, string? name)
    {
        var game = Create(kind: PinKind.FarmPVPSolo);
        game.location.SetPvp();
        var (player, victim) = (game.AddPlayer(10, 10), game.AddPlayer(10, 12));
        player.entity.EnsureNameComp().Set("Wool");
        // The component is there before he dies, as if from an earlier death. Without a person to
        // blame, the name has to read null, whether the component is emptied or removed.
        victim.entity.SetHealth(1, 100).EnsureKillerComp();
        var fire = game.field.CreateEntity()
            .SetDamageArea(game.currentTick + 1, game.currentTick + 1, 100, damage: 7, radius: 1, TestItems.IdOf("grenade")).SetPlacement(10, 12, 0);
        // Thrower and victim are 2 apart and the fire reaches 1, so it kills only the victim.
        if (thrower != "")
            fire.SetReference(thrower == "mob" ? game.AddMob(10, 14).id : player.agent.id);
        game.RunTicks(2);

        Assert.That((victim.entity.deadComp is not null, victim.entity.killerComp?.name), Is.EqualTo((true, name)));
    }

    /// <param name="lead">How many ticks before the second player the first one dies. Each dies by the other's fire.</param>
    [TestCase(0, 210u, 210u)]
    [TestCase(3, 200u, 210u, Description = "who lies there learns nothing more")]
    public void AlsoWhoIsFlatHimselfIsNamedAndIsPaidIfItWasAtOnce(int lead, params uint[] xp)
    {
        // Here a kill of a player is worth 10. With the loss of 300 from 500, who is paid ends at
        // 210 and who is not at 200.
        var game = Create(refs => refs.mobInfoSpace.GetEntity(1)!.SetReward(xp: 10, bollars: 0, points: 5, diaryExp: 0), PinKind.FarmPVPSolo);
        game.location.SetPvp();
        var players = new[] { ("Wool", game.AddPlayer(10, 10)), ("Felt", game.AddPlayer(10, 15)) };
        foreach (var (i, (name, player)) in players.Index())
        {
            player.entity.EnsureNameComp().Set(name);
            player.entity.SetGrowth(500, 1).SetHealth(1, 100);
            // With a lead of 0 both fires burn on the same tick. With 3 the second player dies
            // three ticks later, by the fire of one who is already dead: he still names him, but
            // the dead one earns nothing.
            var tick = game.currentTick + 1 + i * lead;
            // The reference is to the other player, as 1 - i turns 0 into 1 and 1 into 0.
            game.field.CreateEntity().SetDamageArea(tick, tick, 100, damage: 7, radius: 1, TestItems.IdOf("grenade"))
                .SetReference(players[1 - i].Item2.agent.id).SetPlacement(player.agent.GetPosition().x, player.agent.GetPosition().y, 0);
        }

        game.RunTicks(2 + lead);
        Assert.That(players.Select(player => player.Item2.entity.killerComp?.name), Is.EqualTo(new[] { "Felt", "Wool" }));
        Assert.That(players.Select(player => player.Item2.entity.growthComp!.xp), Is.EqualTo(xp));
    }

    /// <summary>By a single blow.</summary>
    private static void Kill(TestGame game, TestPlayer killer, FieldEntity victim)
    {
        killer.entity.equipmentComp!.slots[0].Set(new InventoryStack(TestItems.IdOf("sword"), 1).WithDefaults(game.refs));
        // The maximum is kept, since healing by a kill is reckoned from it: 3 percent of 150, not
        // of 1.
        victim.SetHealth(1, victim.healthComp!.max);
        killer.Do(input => input.SetAttack(victim.id));
        for (var i = 0; i < 5 && victim.healthComp?.val > 0; i++)
            game.RunTick();
    }

    private static TestGame Create(Action<TarvexRefsWorld>? addRefs = null, PinKind kind = PinKind.FarmPVESolo) => new(kind, refs =>
    {
        // Entry 1 holds the reward for killing a player, while the mobs that the tests add use
        // MobId.
        refs.mobInfoSpace.GetEntity(1)!.SetReward(xp: 0, bollars: 0, points: 5, diaryExp: 0);
        refs.mobInfoSpace.GetEntity(TestGame.MobId)!.SetReward(xp: 10, bollars: 20, points: 0, diaryExp: 4);
        refs.levelInfoSpace.EnsureEntity(1).SetLevel(0);
        refs.levelInfoSpace.EnsureEntity(2).SetLevel(1000);
        refs.levelInfoSpace.EnsureEntity(3).SetLevel(2000);
        // Runs last, so what a test sets replaces the rewards and levels above.
        addRefs?.Invoke(refs);
    });
}
