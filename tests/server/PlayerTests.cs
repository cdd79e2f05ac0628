/*
 * Follows single players through what concerns themselves: names, looks, gear, inbox, travel,
 * death, health and perks. Each test builds its own SteppedGame and disposes of it, so no state is
 * shared between tests. Requests go through core.ops and are answered in Wait, Change alters the
 * server directly, and Run or RunUntil gives the other side time to catch up before anything is
 * compared. RestartServer shows what has been saved and what is put right at the start.
 * RealWorld.Create is passed where a test needs items, perks or levels from the real tables.
 */
namespace Tarvex.Server.Tests;

public sealed class PlayerTests
{
    /// <summary>
    /// Case does not make a name a new one, so "wool" clashes with Wool. A space inside or no
    /// letters at all are wrong, and Latin letters mixed with Cyrillic ones get an answer of their
    /// own.
    /// </summary>
    [TestCase("Wool", CheckNameResult.Existing)]
    [TestCase("wool", CheckNameResult.Existing)]
    [TestCase("Felt", CheckNameResult.Ok)]
    [TestCase("a b", CheckNameResult.Wrong)]
    [TestCase("", CheckNameResult.Wrong)]
    [TestCase("Woolшерсть", CheckNameResult.MultiLangs)]
    public void NamesAreOnePlayersOnly(string name, CheckNameResult expected)
    {
        using var game = new SteppedGame();
        game.AddPlayer("Wool");
        // A client without a player, since the name is checked and the player created from there.
        var other = game.AddClient();
        game.RunUntil(() => other.core.sessionStatus == SessionStatus.Online);

        Assert.That(game.Wait(other.core.ops.CheckName(name)), Is.EqualTo(expected));
        // Creation has to agree with the check before it: after Ok the player comes into being,
        // after any other answer not.
        var isCreated = game.Wait(other.core.ops.CreatePlayer(name, Gender.Female, 0, 0, 0, 0, perk: 1));
        Assert.That(isCreated, Is.EqualTo(expected == CheckNameResult.Ok));
    }

    /// <summary>
    /// The new name costs 1000. Killed at once, the server forgets the change as a whole, which
    /// leaves Wool and 5000. Killed 3500 ms later, it has kept it as a whole, which leaves Silk and
    /// 4000.
    /// </summary>
    [TestCase(0, "Wool", 5000u, Description = "neither the name nor its price")]
    [TestCase(3500, "Silk", 4000u)]
    public void NameAndItsPriceOutliveAKillTogether(int playedMs, string name, uint bollars)
    {
        using var game = new SteppedGame();
        var (wool, felt) = (game.AddPlayer("Wool"), game.AddPlayer("Felt"));
        game.Change(() => wool.serverUser!.entity.AddMoney(5000, 0));
        // Gives the 5000 time to be saved. Otherwise the kill would take them as well, and the
        // first case could not expect them back.
        game.Run(ms: 3500);
        Assert.That(game.Wait(wool.core.ops.ChangeName("Silk")), Is.True);
        Assert.That(game.Wait(felt.core.ops.CheckName("Silk")), Is.EqualTo(CheckNameResult.Existing), "at once");
        game.Run(playedMs);
        game.RestartServer(isKill: true);

        var me = wool.core.world.me;
        Assert.That((me.name!.nick, me.money!.bollars), Is.EqualTo((name, bollars)));
        // One of the names leads to an account and the other is free, so the accounts agree with
        // what the player is called.
        Assert.That(new[] { "Wool", "Silk" }.Where(it => game.accounts.FindByNick(it) is not null), Is.EqualTo(new[] { name }));
    }

    /// <summary>
    /// The first case has the highest number that exists for each part. Each of the others goes one
    /// beyond it in a single part, such as face 3 after 2, and has to fail for that alone.
    /// </summary>
    [TestCase(2, 4, 4, 3, true)]
    [TestCase(3, 0, 0, 0, false)]
    [TestCase(0, 5, 0, 0, false)]
    [TestCase(0, 0, 5, 0, false)]
    [TestCase(0, 0, 0, 4, false)]
    public void OnlyLooksThatExistCanBeHad(int face, int skin, int wool, int hair, bool exists)
    {
        using var game = new SteppedGame();
        var (player, other) = (game.AddPlayer("Wool"), game.AddClient());
        game.RunUntil(() => other.core.sessionStatus == SessionStatus.Online);
        // Pays for the edit, so that a refusal speaks of the look and not of the price.
        game.Change(() => player.serverUser!.entity.AddMoney(5000, 0));

        bool[] answers =
        [
            game.Wait(player.core.ops.EditPlayer("Wool", Gender.Female, (byte)face, (byte)skin, (byte)wool, (byte)hair)),
            game.Wait(other.core.ops.CreatePlayer("Felt", Gender.Female, (byte)face, (byte)skin, (byte)wool, (byte)hair, perk: 11)),
        ];
        Assert.That(answers, Is.All.EqualTo(exists));
        var look = player.serverUser!.entity.lookComp!;
        // A refusal leaves the whole look as it was, including the parts that would have been
        // valid.
        Assert.That((look.face, look.skinColor, look.woolColor, look.hairColor), Is.EqualTo(exists ? (face, skin, wool, hair) : (0, 0, 0, 0)));
    }

    [Test]
    public void NewNamesWaitAlsoAtTheBarbers()
    {
        using var game = new SteppedGame();
        var player = game.AddPlayer("Wool");
        game.Change(() => player.serverUser!.entity.AddMoney(50000, 0));
        // The order of the requests matters. Silk is a new name and goes through, Felt comes too
        // soon after it, Silk with another face changes no name and is allowed, and ChangeName is
        // held back by the same wait.
        bool[] answers =
        [
            Edit("Silk", face: 0), Edit("Felt", face: 0), Edit("Silk", face: 1), game.Wait(player.core.ops.ChangeName("Felt")),
        ];
        Assert.That(answers, Is.EqualTo(new[] { true, false, true, false }));

        bool Edit(string name, byte face) => game.Wait(player.core.ops.EditPlayer(name, Gender.Male, face, 0, 0, 0));
    }

    [Test]
    public void WhoeverHidWhenTheLineBrokeIsNoBoxAfterwards()
    {
        using var game = new SteppedGame();
        var player = game.AddPlayer("Wool");
        player.core.ops.Stealth();
        // The restart has to find the player hidden, and the request needs time to reach the
        // server.
        game.RunUntil(() => player.serverAgent!.IsInStealth());
        game.RestartServer();
        Assert.That((player.serverAgent!.IsInStealth(), player.agent!.interactable), Is.EqualTo((false, default(ITarvexFieldInteractable))));
    }

    /// <summary>
    /// Without the bag there are 10 slots instead of 20, and the bag and the hat need two of them.
    /// So 8 stacks fit, as 8 + 2 = 10, and 9 do not, as 9 + 2 = 11. In that case nothing comes off
    /// and the inventory stays as it is.
    /// </summary>
    [TestCase(5, true)]
    [TestCase(8, true, Description = "the bag and the hat make ten")]
    [TestCase(9, false)]
    public void GearThatIsTooGoodComesOffOnlyIntoABagThatHoldsIt(int carried, bool comesOff)
    {
        const uint bag = 324;
        using var game = new SteppedGame(RealWorld.Create);
        var player = game.AddPlayer("Wool");
        var (user, refs) = (player.serverUser!.entity, game.server.realm.refs);
        game.Change(() =>
        {
            // Set directly in the slots, without the checks of the usual way. Both pieces are
            // above tier 1, which is what UnequipByTier(1) takes off.
            user.equipmentComp!.slots[EquipmentSlot.Bag].Set(new InventoryStack(bag, 1));
            user.equipmentComp.slots[EquipmentSlot.Hat]
                .Set(new InventoryStack(refs.itemInfoSpace.entities.First(item => item is { dressComp.part: DressPart.Hat, tierComp.val: > 1 }).id, 1));
            user.inventoryComp!.container.SetSize(20);
            // Filled from slot 19 downwards, so the stacks lie in slots that are about to vanish.
            // With 8 of them these are slots 12 to 19, and each stack has to be moved below 10.
            for (var i = 0; i < carried; i++)
                user.inventoryComp.slots[19 - i].Set(new InventoryStack(1, 5));
        });

        Assert.That(game.Wait(player.core.ops.UnequipByTier(1)), Is.EqualTo(comesOff));
        game.Run(ms: 200);
        Assert.That((user.inventoryComp!.slots.Count, user.inventoryComp.slots.Count(slot => !slot.isEmpty)),
            Is.EqualTo(comesOff ? (10, carried + 2) : (20, carried)));
    }

    [Test]
    public void SortingAPageOfAChestLosesNothing()
    {
        const uint tuft = 1;
        const uint bollars = 51;
        using var game = new SteppedGame();
        var player = game.AddPlayer("Wool");
        FieldEntity chest = null!;
        game.Change(() =>
        {
            // Stands where the player stands, so the request is not refused for the distance.
            chest = player.serverAgent!.space.CreateEntity().SetBuilding(1).SetInventorySize(5)
                .SetPlacement(player.serverPosition.x, player.serverPosition.y, 0);
            foreach (var (slot, item, count) in new[] { (0, bollars, 6u), (1, bollars, 5u), (3, tuft, 3u), (4, tuft, 4u) })
                chest.inventoryComp!.slots[slot].Set(new InventoryStack(item, count));
        });
        Assert.That(game.Wait(player.core.ops.SortInventoryItems(chest.id, InventoryStacksOrderFilter.Ascending, 1, 4)), Is.True);
        // Slot 0 is outside the page and keeps its 6, although slot 1 holds the same item. Within
        // slots 1 to 4, item 1 comes before item 51 and the count 3 before 4, and the empty slot
        // goes to the end.
        Assert.That(chest.inventoryComp!.slots.Select(slot => slot.count), Is.EqualTo(new[] { 6, 3, 4, 5, 0 }));
    }

    /// <summary>
    /// Entries of the same item are shown singly at first, and become one when they are
    /// acknowledged or the client connects anew. So 3 turn into 1, and after 20 times 500 more
    /// there is one entry of 10003.
    /// </summary>
    [Test]
    public void InboxWithoutEndLocksNobodyOut()
    {
        using var game = new SteppedGame();
        var player = game.AddPlayer("Wool");
        Add(3);
        Assert.That(player.core.world.inbox.count, Is.EqualTo(3), "each is shown once");
        player.core.ops.InboxAck();
        game.Run(ms: 300);
        Assert.That(player.core.world.inbox.count, Is.EqualTo(1));

        for (var i = 0; i < 20; i++)
            Add(500);
        _ = player.core.RestartConnection();
        // The status can still be Online from the old connection, so the counter has to confirm
        // that this is the second one.
        game.RunUntil(() => player.core.connectCounter == 2 && player.core.sessionStatus == SessionStatus.Online);
        game.Run(ms: 300);
        Assert.That((player.core.world.inbox.count, player.core.world.inbox[1]!.item!.count), Is.EqualTo((1, 10003)));

        void Add(int count)
        {
            game.Change(() =>
            {
                for (var i = 0; i < count; i++)
                    player.serverUser!.AddToInbox(1, 1);
            });
            game.Run(ms: 200);
        }
    }

    /// <summary>All of it would fill several messages.</summary>
    [Test]
    public void LongInboxArrivesBitByBit()
    {
        const uint count = 10000;
        using var game = new SteppedGame();
        var player = game.AddPlayer("Wool");
        game.Change(() =>
        {
            // The count is different for each entry, from 1 to 10000, which lets HasAll tell them
            // apart.
            for (var i = 1u; i <= count; i++)
                player.serverUser!.AddToInbox(1, i).SetOrder(i, 0);
        });
        game.RunUntil(HasAll);

        _ = player.core.RestartConnection();
        game.RunUntil(() => player.core is { connectCounter: 2, sessionStatus: SessionStatus.Online } && player.agent is not null);
        Assert.That(player.core.world.inbox.count, Is.InRange(1, count / 2), "nobody waits for all of it");
        game.RunUntil(HasAll);

        player.core.ops.InboxAck();
        game.RunUntil(() => player.core.world.inbox.All(entry => entry.unacked is null));
        Assert.That(HasAll());
        // Still the second connection, so neither the long transfer nor the acknowledgement of all
        // entries has broken it.
        Assert.That(player.core.connectCounter, Is.EqualTo(2));

        // Sorted, so the order of arrival does not matter. A missing, doubled or empty entry
        // breaks the sequence from 1 to 10000.
        bool HasAll() =>
            player.core.world.inbox.Select(entry => entry.item?.count).Order().SequenceEqual(Enumerable.Range(1, (int)count).Select(i => (uint?)i));
    }

    [Test]
    public void OneLeavesAtTheEdgeAndEntersAnotherPlace()
    {
        using var game = new SteppedGame();
        var player = game.AddPlayer("Wool");
        Assert.That(game.Wait(player.core.ops.Enter(SmallWorld.TownPin, 1, Guid.Empty)), Is.EqualTo(EnterResult.NotOk), "still here");

        player.WalkOut(game);
        Assert.That(player.core.world.me.location, Is.Null);
        // Pin 99 is refused as a whole, and the town for its stage: 0 and 2 lie on either side of
        // the 1 that works below.
        foreach (var (pin, stage) in (ReadOnlySpan<(uint, byte)>)[(99, 1), (SmallWorld.TownPin, 0), (SmallWorld.TownPin, 2)])
            Assert.That(game.Wait(player.core.ops.Enter(pin, stage, Guid.Empty)), Is.EqualTo(EnterResult.NotOk));
        // An id asks for one particular location, and a fresh one belongs to none. Guid.Empty
        // leaves open which location it will be.
        Assert.That(game.Wait(player.core.ops.Enter(SmallWorld.TownPin, 1, Guid.NewGuid())), Is.EqualTo(EnterResult.LocationIsUnavailable));

        Assert.That(game.Wait(player.core.ops.Enter(SmallWorld.TownPin, 1, Guid.Empty)), Is.EqualTo(EnterResult.Ok));
        game.RunUntil(() => player.agent is not null);
        Assert.That(player.core.world.me.pin?.id, Is.EqualTo(SmallWorld.TownPin));
    }

    [Test]
    public void PlayersMeetInTownAndSeeWhoHasArrived()
    {
        using var game = new SteppedGame();
        var (first, second) = (game.AddPlayer("Wool"), game.AddPlayer("Felt"));
        foreach (var player in new[] { first, second })
        {
            player.WalkOut(game);
            game.Wait(player.core.ops.Enter(SmallWorld.TownPin, 1, Guid.Empty));
        }

        game.RunUntil(() => second.agent is not null);
        // The id of an agent means the same to both clients, so it finds the second player in the
        // world of the first. The object found is live and shows the later status too.
        var seen = first.core.world.GetCurrentFieldSpace()![second.agent!.id]!;
        Assert.That((seen.name?.nick, seen.presence?.status), Is.EqualTo(("Felt", PlayerStatus.Joining)));

        second.core.ops.Join();
        game.Run(ms: 500);
        Assert.That(seen.presence?.status, Is.EqualTo(PlayerStatus.Active));

        // Whoever drops out stays for a while, and then is gone.
        game.Remove(second);
        // After 50 seconds the character is still there, and after 80 it is gone, so the limit
        // lies between the two.
        game.Run(ms: 50000);
        Assert.That(first.core.world.GetCurrentFieldSpace()!.Count(it => it.player is not null), Is.EqualTo(2));
        game.Run(ms: 30000);
        Assert.That(first.core.world.GetCurrentFieldSpace()!.Count(it => it.player is not null), Is.EqualTo(1));
    }

    [Test]
    public void FlatPlayerIsCarriedHome()
    {
        using var game = new SteppedGame();
        var player = game.AddPlayer("Wool");
        player.core.ops.Reborn();
        // There is no answer to wait for, so this gives a wrong rescue the time to show.
        game.Run(ms: 300);
        Assert.That(player.core.world.me.pin?.id, Is.EqualTo(SmallWorld.StoryPin), "only the flat are carried");

        player.serverUser!.entity.SetHealth(0, 100);
        game.RunUntil(() => player.core.world.me.dead is not null);
        Assert.That(game.Wait(player.core.ops.Enter(SmallWorld.TownPin, 1, Guid.Empty)), Is.EqualTo(EnterResult.NotOk));

        // The body still lies there when the server starts anew.
        player.serverUser.entity.AddXp(100);
        game.RestartServer();
        Assert.That(player.serverUser!.entity.deadComp, Is.Not.Null);
        Assert.That(player.serverUser.entity.growthComp!.xp, Is.EqualTo(100), "nobody pays for it twice");

        player.core.ops.Reborn();
        game.RunUntil(() => player.core.world.me.pin?.id == SmallWorld.HomePin && player.agent is not null);
        Assert.That((player.core.world.me.dead, player.core.world.me.health?.val), Is.EqualTo((default(ITarvexUserDead), 100)));
    }

    /// <summary>Ids are used again: whoever comes next gets that of the body.</summary>
    [Test]
    public void WhoeverLiesFlatHasNoPowerOverWhoComesNext()
    {
        using var game = new SteppedGame();
        var (flat, next) = (game.AddPlayer("Wool"), game.AddPlayer("Felt"));
        var farm = game.server.realm.refs.pinInfoSpace.GetEntity(SmallWorld.FarmPin)!;
        game.Change(() => game.server.locations.Enter(flat.serverUser!, farm));
        var id = flat.serverAgent!.id;
        flat.serverUser!.entity.SetHealth(0, 100);
        // Seven seconds are enough for the body to be cleared away and for its id to become free.
        game.Run(ms: 7000);

        game.Change(() =>
        {
            game.server.locations.Enter(next.serverUser!, farm);
            next.serverUser!.entity.inventoryComp!.slots[0].Set(new InventoryStack(1, 7));
        });
        // The condition for all that follows: with two different ids the rest would prove nothing.
        Assert.That(next.serverAgent!.id, Is.EqualTo(id));

        // Sent raw, because it names an id that was the sender's own and by now belongs to the
        // other player.
        flat.SendRaw(HostileInputTests.Encode(input => input.SetDragItem(2 * 8, id, 0, 1)));
        game.Run(ms: 500);
        Assert.That(next.serverUser!.entity.inventoryComp!.slots[0].count, Is.EqualTo(7), "not robbed");

        // Must end the death of the flat player without touching whoever now goes by the id of the
        // old body.
        flat.core.ops.Reborn();
        game.Run(ms: 500);
        Assert.That(next.serverAgent, Is.Not.Null, "still there");
        Assert.That(flat.serverUser.entity.deadComp, Is.Null);
    }

    [Test]
    public void ExperienceRaisesLevelAndHealth()
    {
        using var game = new SteppedGame();
        var player = game.AddPlayer("Wool");
        // 600 points lead to level 3 with a maximum of 110, and the current health has to rise
        // along with the maximum.
        player.serverUser!.entity.AddXp(600);
        game.Run(ms: 300);

        var me = player.core.world.me;
        Assert.That((me.growth?.level, me.health?.val, me.health?.max), Is.EqualTo((3u, 110, 110u)));
    }

    [Test]
    public void WhoHasReachedALevelKeepsItWhenLevelsGrow()
    {
        using var game = new SteppedGame(RealWorld.Create);
        var player = game.AddPlayer("Wool");
        // The level and the points are set independently of each other. At the restart the level
        // counts: it stays at 10, and the points become what the table gives for that level.
        game.Change(() => player.serverUser!.entity.SetGrowth(10_000, 10));
        game.RestartServer();
        Assert.That(player.serverUser!.entity.growthComp,
            Has.Property("level").EqualTo(10).And.Property("xp").EqualTo(player.core.refs.levelInfo[10]!.level!.xp));
    }

    [Test]
    public void MedicineHealsAStepEachSecond()
    {
        using var game = new SteppedGame();
        var player = game.AddPlayer("Wool");
        var user = player.serverUser!.entity;
        user.SetHealth(10, 100);
        // Adds 32 in five steps. The amounts below fit the rest divided by the steps left, rounded
        // down: 32 / 5 = 6, 26 / 4 = 6, 20 / 3 = 6, 14 / 2 = 7 and 7 / 1 = 7, so rounding loses
        // nothing.
        user.EnsureHealComp().Add(32, 5);

        var (healed, told) = (new List<int>(), new List<int>());
        for (var i = 0; i < 60; i++)
        {
            // Goes one tick at a time, as the events on the bus are read after each. A longer run
            // could pass over some of them.
            game.Run(ms: 100);
            told.AddRange(player.serverAgent!.space.location.EnsureEventBusComp().space.entities.Select(happened => happened.propChangedComp!.amount));
            // Looks shortly after each step of healing. The sixth look finds 32 again, so nothing
            // is added after the fifth step.
            if (i % 10 == 2)
                healed.Add(user.healthComp!.val - 10);
        }

        Assert.That(healed, Is.EqualTo(new[] { 6, 12, 18, 25, 32, 32 }));
        Assert.That(told, Is.EqualTo(new[] { 6, 6, 6, 7, 7 }), "everybody sees it");
    }

    [TestCase("bag_3_octopus", Description = "strengthens perks")]
    [TestCase("bag_3_hotdog", Description = "strengthens meals")]
    public void ChangingBagsHealsNobody(string worn)
    {
        using var game = new SteppedGame(RealWorld.Create);
        var user = game.AddPlayer("Wool").serverUser!;
        var (refs, bag) = (game.server.realm.refs, user.entity.equipmentComp!.slots[8]);
        game.Change(() =>
        {
            user.entity.perksComp!.slots[0].Set(refs.perkInfoSpace.entities.First(perk => perk.kindComp!.val == PerkBonusKind.MaxHp).id, 1);
            // The meal lasts 100 ticks, or 10 seconds, and the test runs for 2.1, so the end of
            // the meal does not disturb the numbers.
            user.entity.SetHealth(50, 100).SetFoodBonus(FoodBonusKind.MaxHp, 20, user.entity.currentTick + 100);
        });
        game.Run(ms: 300);
        Assert.That(user.entity.healthComp!.val, Is.EqualTo(70), "a meal fills what it adds");

        // Two different values show that the bag does take effect when it goes on and off. With a
        // single one, the unchanged health would prove nothing.
        var most = new HashSet<uint>();
        for (var i = 0; i < 6; i++)
        {
            game.Change(() => bag.Set(i % 2 == 0 ? new InventoryStack(refs.itemInfoSpace.FindByIdent(worn)!.id, 1) : InventoryStack.empty));
            game.Run(ms: 300);
            most.Add(user.entity.healthComp.max);
        }

        Assert.That((most.Count, user.entity.healthComp.val), Is.EqualTo((2, 70)), "only what one can have changes");
    }

    [Test]
    public void APerkThatWasAPresentBringsItsPoints()
    {
        const uint chosen = 11;
        using var game = new SteppedGame(RealWorld.Create);
        var player = game.AddPlayer("Wool");
        Assert.That(player.serverUser!.perkSpace.GetPoints(chosen), Is.EqualTo(5));

        // Puts the player into the state of one who has the perk and no points for it, which the
        // restart has to make up for.
        game.Change(() => player.serverUser!.perkSpace[chosen]!.SetPoints(0));
        game.RestartServer();
        Assert.That(player.serverUser!.perkSpace.GetPoints(chosen), Is.EqualTo(5), "those who were given none get them now");
    }

    [Test]
    public void ABookTeachesAPerkWhichGrowsWhereItIsEquipped()
    {
        const uint melee = 1;
        using var game = new SteppedGame(RealWorld.Create);
        var player = game.AddPlayer("Wool");
        player.SkipStory();
        player.GoHome(game);
        var (ops, me, user) = (player.core.ops, player.core.world.me, player.serverUser!);
        game.Change(() =>
        {
            user.perkSpace.EnsureEntity(melee).SetPoints(20);
            user.entity.inventoryComp!.slots[0].Set(new InventoryStack(user.realm.refs.itemInfoSpace.FindByIdent("book_melee_5")!.id, 1));
        });
        // The client has to see the book in its own inventory before it can name the slot to
        // consume from.
        game.Run(ms: 200);
        ops.ConsumeItem(me.inventory!.slots[0]);
        game.Run(ms: 200);

        // The parts of a tuple are worked out from left to right, so the perk is raised, then
        // equipped, then measured. A level is worth 8, which makes 16 after the second, and the
        // bonus falls to 0 once the perk is taken off.
        Assert.That((LevelUp(), game.Wait(ops.PerkEquip(1, melee)), GetBonus()), Is.EqualTo((true, true, 8)));
        Assert.That((LevelUp(), LevelUp(), GetBonus()), Is.EqualTo((true, false, 16)), "25 points are two levels");
        Assert.That((game.Wait(ops.PerkUnequip(1)), GetBonus()), Is.EqualTo((true, 0)));

        bool LevelUp() => game.Wait(ops.PerkLevelUp(melee));
        int GetBonus() => me.GetPerkValue(PerkBonusKind.Melee);
    }

    [Test]
    public void WhatPlayersOwnIsWorthSomething()
    {
        using var game = new SteppedGame(RealWorld.Create);
        var user = game.AddPlayer("Wool").serverUser!;
        game.Change(() =>
        {
            user.Give(user.realm.refs.itemInfoSpace.FindByIdent("antique_sock")!.id, 2);
            user.Give(user.realm.refs.itemInfoSpace.FindByIdent("wood")!.id, 10);
            // The entry is written and read within the same change, before the game goes on. Two
            // socks and ten pieces of wood give 50 and 30, which fits 25 for a sock and 3 for a
            // piece of wood.
            user.TrackEconomy(TrackAction.Enter);
            var sum = user.trackSpace.entities.Last().economyComp!;
            Assert.That((sum.sale, sum.resource), Is.EqualTo((50, 30)));
        });
    }

    [Test]
    public void WhatPlayersOwnIsNotedOnTheWay()
    {
        using var game = new SteppedGame();
        var player = game.AddPlayer("Wool");
        var log = new EconomyLog();
        // Has to be there before the player sets out, or the first notes would be missing from the
        // list.
        player.core.AddTracker(log);
        player.GoHome(game);
        player.WalkOut(game);
        // Gives the last notes time to reach the client, as the comparison covers the whole list
        // and its order.
        game.Run(ms: 300);
        Assert.That(log.actions, Is.EqualTo(new[] { TrackAction.Death, TrackAction.Enter, TrackAction.Map, TrackAction.Stash, TrackAction.Collections }));
    }
}
