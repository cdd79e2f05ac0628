/*
 * Plays visits to farms and other places in a stepped game, partly through a client's requests and
 * partly by changing the server's state. Start builds a new game for each test, and End fails the
 * test if the game has gathered errors. Field, Mobs and Hampers read the server's state anew on
 * each use and follow whoever _player is at that moment. Enter, Defeat, OpenHampers and Leave are
 * the steps of a visit and need to come in that order, since all but Enter work on the field in
 * which the player's agent stands. Server state is changed inside Change, while the client sees
 * the outcome only after the game has run on.
 */
namespace Tarvex.Server.Tests;

public sealed class FarmTests
{
    /// <summary>
    /// The level is the lowest that is let in: farm_3 has to refuse 11 and admit 12. The last
    /// number counts the mobs whose kind has a name ending in Big.
    /// </summary>
    private static readonly (string pin, uint level, int bigs)[] Farms =
        [("farm_2_pvp", 8, 3), ("farm_3", 12, 2), ("farm_4", 20, 2), ("farm_8", 28, 4)];

    /// <summary>
    /// The last number says how many mobs have to be defeated. A 1 also chooses the case: the test
    /// then looks for the mob named boss among all that are there, instead of expecting a single
    /// mob.
    /// </summary>
    private static readonly (uint task, uint level, int mobs)[] Events =
        [(200, 5, 12), (201, 12, 12), (202, 20, 12), (203, 5, 1), (204, 12, 1), (205, 20, 1)];

    private SteppedGame _game = null!;
    /// <summary>
    /// AddPlayerWithClan puts a new player here, and from then on all helpers act for that one.
    /// </summary>
    private SteppedClient _player = null!;

    /// <summary>
    /// Works only while the player has an agent on the server. A test that compares two visits has
    /// to keep the first field in a local, since this one changes with the player.
    /// </summary>
    private FieldSpace Field => _player.serverAgent!.space;

    /// <summary>
    /// Each read makes a new list. A defeated mob is missing from the next read but stays in a list
    /// taken earlier, so a loop over such a list may defeat its mobs one by one.
    /// </summary>
    private List<FieldEntity> Mobs => [.. Field.entities.Where(it => it is { enemyComp: not null, playerComp: null, healthComp.val: > 0 })];

    /// <summary>Dustbins are among them.</summary>
    private List<FieldEntity> Hampers => [.. Field.entities.Where(it => it.GetChestInfo()?.kind?.val is < ChestKind.Surprise)];

    /// <summary>
    /// Ends with WalkOut just as Leave does, so the first visit of a test starts from the same
    /// state as the later ones.
    /// </summary>
    [SetUp]
    public void Start()
    {
        _game = new SteppedGame(RealWorld.Create);
        _player = _game.AddPlayer("Wool");
        _player.SkipStory();
        _player.WalkOut(_game);
    }

    /// <summary>
    /// Errors fail a test even if its own checks have passed. They are read before the game is
    /// disposed.
    /// </summary>
    [TearDown]
    public void End()
    {
        Assert.That(_game.errors, Is.Empty);
        _game.Dispose();
    }

    /// <summary>It runs slowly once all is quiet, and nobody can tell: fights end, guards go back, and whoever comes is noticed at once.</summary>
    [Test]
    public void AFarmThatWaitsGoesOnUntilAllIsQuiet()
    {
        const uint pin = 11;
        Assert.That(Enter(pin, 1), Is.EqualTo(EnterResult.Ok));
        var field = Field;
        var guard = Mobs.First(mob => mob.guardComp is not null);
        // The fire is made inside the change below, and only a packed reference to it is kept: its
        // instance turns to the default once the entity is gone.
        var (post, fire) = (guard.GetPosition(), default(Packed<FieldEntity>));
        _game.Change(() =>
        {
            // The same field has to be there again after fifteen seconds without a player, so its
            // hold is set to the last tick there is.
            field.location.SetHold(Tick.MaxValue);
            // Six away from the post, or on the nearest walkable ground, so the later check for
            // less than 1 passes only if the guard has walked back.
            var away = field.grid.FindClosestUnblocked(new FixedPoint(post.x + 6, post.y), NavGridLayer.Walk);
            guard.SetPlacement(away.x, away.y, 0);
            // The ticks are counted from the field's own tick. If the fire is gone after the run,
            // the field's time has gone on without a player.
            fire = field.CreateEntity().SetPlacement(post.x, post.y, 0)
                .SetDamageArea(field.currentTick + 53, field.currentTick + 23, 7, damage: 1, radius: 1, itemInfoId: 0).Pack();
            // Leaving in the same change means that nobody is in the field for the whole run that
            // follows.
            _game.server.locations.Leave(_player.serverUser!);
        });

        _game.Run(ms: 15000);
        Assert.That((guard.GetPosition().DistanceTo(post) < 1, fire.instance), Is.EqualTo((true, default(FieldEntity))));
        Assert.That(field.IsQuiet(), Is.True);
        // Only the upper end is checked: time that passes without a player must not lift health
        // above its maximum.
        Assert.That(guard.healthComp!.val, Is.LessThanOrEqualTo((int)guard.healthComp.max));

        // Asks directly instead of through the helper Enter, so that no change of level, no
        // joining and no protection come before the field is compared.
        _game.Wait(_player.core.ops.Enter(pin, 1, Guid.Empty));
        Assert.That(Field, Is.SameAs(field));
        _game.Run(ms: 100);
        _player.Walk(0, 1);
        _game.Run(ms: 1000);
        // Compares the server's position with the client's own. If the field still ran slowly, the
        // server's would lag behind after a second of walking.
        Assert.That(_player.serverPosition.DistanceTo(_player.position) < 1, Is.True);
    }

    /// <summary>
    /// One whole visit for each row of Farms: refused one level too low, admitted at the right one,
    /// then a look at what the farm holds, one fight and the way out.
    /// </summary>
    [Test]
    public void OneEntersFightsAndLeaves([ValueSource(nameof(Farms))] (string pin, uint level, int bigs) farm)
    {
        var pin = _game.server.realm.refs.pinInfoSpace.FindByIdent(farm.pin)!.id;
        Assert.That(Enter(pin, farm.level - 1), Is.EqualTo(EnterResult.NotOk), "still too small");
        Assert.That(Enter(pin, farm.level), Is.EqualTo(EnterResult.Ok));

        var locked = Field.entities.Where(it => it is { chestComp: not null, lockedComp: not null });
        Assert.That(locked.Select(chest => chest.inventoryComp!.IsEmpty()), Has.All.False, "nobody opens a lock for nothing");
        Assert.That(Mobs, Has.Count.InRange(25, 60));
        // The kind is matched by the end of its name, so a new kind ending in Big changes the
        // count without any change here.
        Assert.That(Mobs.Count(mob => Field.refs.mobInfoSpace.GetEntity(mob.mobComp!.id)!.kindComp!.val.ToString().EndsWith("Big")),
            Is.EqualTo(farm.bigs));
        foreach (var mob in Mobs)
        {
            // Half a unit is allowed between a mob and the closest walkable point. A mob farther
            // off stands inside something and could not walk away.
            var place = mob.placementComp!.GetPlacement().pos;
            Assert.That((float)place.DistanceTo(Field.grid.FindClosestUnblocked(place, NavGridLayer.Walk)), Is.LessThan(0.5f),
                $"{mob.identComp?.name} is stuck");
        }

        // The mob with the least health makes for the shortest fight.
        Defeat(Mobs.MinBy(mob => mob.healthComp!.val)!);
        Leave();
    }

    /// <summary>
    /// By these rows, gaps of 1, 3 and 8 levels lead into the same place, and gaps of 22 and 25
    /// into two.
    /// </summary>
    [TestCase("farm_2_pvp", 8u, 11u, true)]
    [TestCase("farm_2_pvp", 8u, 30u, false)]
    [TestCase("farm_2_pvp", 22u, 30u, true)]
    [TestCase("farm_2_pvp_coop", 10u, 11u, true, Description = "each has a clan of his own")]
    [TestCase("farm_2_pvp_coop", 10u, 35u, false)]
    public void OnlyEqualsMeetWherePeopleFightEachOther(string pin, uint level, uint otherLevel, bool isTogether)
    {
        var other = _game.AddPlayer("Linen");
        var market = _game.server.realm.refs.pinInfoSpace.FindByIdent(pin)!;
        // Money is given before the clan is asked for. The clan's name holds the level, as in
        // Socks8 and Socks11, and since the two levels differ in each row, so do the names.
        foreach (var (player, itsLevel) in new[] { (_player, level), (other, otherLevel) })
        {
            _game.Change(() => player.serverUser!.entity.SetGrowth(0, itsLevel).SetMoney(500, 0));
            _game.Wait(player.core.ops.CreateClan($"Socks{itsLevel}", "", ClanImage.First, ClanAccess.Public));
        }

        // Both enter within one change and directly on the server, so no time passes between the
        // two choices of a place.
        _game.Change(() =>
        {
            foreach (var user in new[] { _player.serverUser!, other.serverUser! })
            {
                _game.server.locations.Enter(user, market);
            }
        });
        Assert.That(_player.serverUser!.entity.locationComp!.locId == other.serverUser!.entity.locationComp!.locId, Is.EqualTo(isTogether));
    }

    /// <summary>
    /// Follows one player through three farms: he returns to the first while half of it is left, to
    /// the second while his money lies there, and gets a third when neither holds him.
    /// </summary>
    [Test]
    public void WhoComesBackFindsAFullFarmOrWhatHeHasLost()
    {
        var farm = _game.server.realm.refs.pinInfoSpace.FindByIdent("farm_2")!.id;
        Enter(farm, level: 6);
        var first = Field;
        // The division rounds down. If enough are locked, 7 hampers give 3 opened here and 4 after
        // the next visit, and 8 give 4 and then 5, so that the one more is what passes the half.
        OpenHampers(Hampers.Count / 2);
        Leave();
        Enter(farm, level: 6);
        Assert.That(Field, Is.SameAs(first), "half of it is left");
        OpenHampers(1);
        Leave();
        Enter(farm, level: 6);
        Assert.That(Field, Is.Not.SameAs(first), "by now he has emptied it");

        var second = Field;
        OpenHampers(Hampers.Count);
        // Prepares a death that costs something: the mercy for the first death is marked as used,
        // there is money to lose, and the protection that Enter gave is taken away again.
        _game.Change(() =>
        {
            _player.serverUser!.entity.SetFirstDeathMercy(wasUsed: true).inventoryComp!.slots[0].Set(new InventoryStack(InventoryExtensions.BollarItemId, 50));
            _player.serverAgent!.RemoveImmortalLowHpComp();
        });
        _player.GoHome(_game);
        _player.WalkOut(_game);
        Enter(farm, level: 6);
        // All hampers of this farm are open, which alone would lead him to a new one. What he has
        // lost there has to count for more.
        Assert.That(Field, Is.SameAs(second), "his money lies there");
        // The corpse itself stays and only its slot is emptied, so it is the contents that bring
        // him back. Single also makes sure that there is exactly one corpse.
        _game.Change(() => Field.entities.Single(it => it.playerCorpseComp is not null).inventoryComp!.slots[0].Clear());
        Leave();
        Enter(farm, level: 6);
        Assert.That(Field, Is.Not.SameAs(first).And.Not.SameAs(second));
        Leave();
    }

    /// <summary>The farm does not count as emptied, since its hampers are still closed.</summary>
    [TestCase("farm_2", 51u, "mob_farm_d1_boss")]
    [TestCase("farm_2_coop", 51u, "mob_farm_d2_boss")]
    [TestCase("farm_3", 56u, "chest_d2")]
    [TestCase("farm_1", 37u, "graffiti")]
    [TestCase("farm_1", 35u, "surprise")]
    public void WhoseTaskWantsWhatIsGoneThereFindsItInAnotherFarm(string pin, uint task, string gone)
    {
        var (refs, first) = (_game.server.realm.refs, default(FieldSpace));
        // Felt finds the thing and has it removed. Linen has no task and lands in the same farm,
        // where it is missing. Silk has the task and must get another farm that has it. So the
        // field is the first one for all but Silk, and the thing is there for all but Linen.
        foreach (var name in new[] { "Felt", "Linen", "Silk" })
        {
            AddPlayerWithClan(name);
            // The task has to run before she enters, because the farm is chosen on entering.
            if (name == "Silk")
                _game.Change(() => _player.serverUser!.StartTask(refs.taskInfoSpace.GetEntity(task)!));
            Enter(refs.pinInfoSpace.FindByIdent(pin)!.id, level: 12);
            first ??= Field;
            Assert.That(Field == first, Is.EqualTo(name != "Silk"), name);
            Assert.That(Field.entities.Any(IsGone), Is.EqualTo(name != "Linen"), name);
            // The list is complete before the first thing is destroyed, so the entities are not
            // enumerated while they change.
            if (name == "Felt")
                _game.Change(() => first.entities.Where(IsGone).ToList().ForEach(thing => thing.Destroy()));
            Leave();
        }

        // True for the thing that the task wants, also before it has been removed. Two names stand
        // for a sort of thing, and any other is compared with the names of chests and mobs. What
        // is no mob looks up id 0, and the chain then ends without a name.
        bool IsGone(FieldEntity thing) => gone switch
        {
            "graffiti" => thing.graffitiComp is not null,
            "surprise" => thing.GetChestInfo()?.kind?.val == ChestKind.Surprise,
            _ => thing.GetChestInfo()?.ident?.name == gone || refs.mobInfoSpace.GetEntity(thing.mobComp?.id ?? 0)?.identComp?.name == gone,
        };
    }

    /// <summary>If one did not, everybody with that task would get a new farm, again and again.</summary>
    [Test]
    public void EachFarmHasWhatTasksWantThereAloneAndWithTheClan()
    {
        var (pins, tasks) = (_game.server.realm.refs.pinInfoSpace, _game.server.realm.refs.taskInfoSpace.entities);
        _game.Change(() =>
        {
            foreach (var pin in pins.entities.Where(pin => pin.kindComp?.val.IsFarm() == true))
            {
                // Starts the farm directly on the server, so neither level nor clan matters and
                // each farm is looked at in turn.
                var field = _game.server.locations.Start(pin, _player.serverUser!)!.EnsureFieldComp().space;
                foreach (var goal in tasks.SelectMany(task => task.goalInfoSubspaceComp?.space.entities ?? []))
                {
                    // A goal bound to a farm is checked there and also in the farm that its pin
                    // names as the coop one. Goals without a tracked pin are passed over.
                    if (goal.trackedPinComp is { } tracked && (tracked.pinId == pin.id || pins.GetEntity(tracked.pinId)!.coopPinRefComp?.id == pin.id))
                        Assert.That(goal.IsPossibleIn(field), Is.True, $"{goal.identComp?.name} in {pin.identInfoComp?.name}");
                }
            }
        });
    }

    /// <summary>
    /// Runs once for solo farms and once for coop ones, which are not compared with each other. The
    /// farms are sorted by power first, so a sum that drops from one to the next shows as a break
    /// in the order.
    /// </summary>
    [Test]
    public void FarmsThatAskForMorePowerPayNoLess([Values] bool isCoop)
    {
        var (refs, experience) = (_game.server.realm.refs, new List<long>());
        var farms = refs.pinInfoSpace.entities.Where(pin => pin.kindComp!.val.IsFarm() && pin.kindComp.val.IsFarmCoop() == isCoop)
            .OrderBy(pin => pin.powerComp!.val).ToList();
        _game.Change(() =>
        {
            foreach (var farm in farms)
            {
                var field = _game.server.locations.Start(farm, _player.serverUser!)!.EnsureFieldComp().space;
                // Whatever is no mob, or a mob without a reward, adds 0.
                experience.Add(field.entities.Sum(it => refs.mobInfoSpace.GetEntity(it.mobComp?.id ?? 0)?.rewardComp?.xp ?? 0));
            }
        });

        // Equal neighbours pass here, as in 100, 100, 120. The loot amounts below have to be
        // unique as well, so they must rise at each step.
        Assert.That(experience, Is.Ordered);
        Assert.That(farms.Select(farm => farm.lootAmountComp!.val), Is.Ordered.And.Unique, "what the map says of them");
    }

    /// <summary>
    /// Whoever opens all and defeats everybody finds it at least on every fifth visit. An antique on the map stands for all antiques, a weapon for all
    /// weapons and clothes of its tier or a higher one.
    /// </summary>
    [Test]
    public void PlacesHoldWhatTheMapShows()
    {
        // With 1000 visits, a shown item has to turn up in at least 201 of them. The place itself
        // is started once, and only its loot scripts are run again for each visit.
        const int visits = 1000;
        var (refs, script) = (_game.server.realm.refs, _game.server.realm.script);
        foreach (var pin in refs.pinInfoSpace.entities.Where(pin => pin.stacksComp is not null && !pin.kindComp!.val.IsMatch()))
        {
            var loot = new List<string?>();
            _game.Change(() =>
            {
                var field = _game.server.locations.Start(pin, _player.serverUser!)!.EnsureFieldComp().space;
                // A script is listed once for each chest or mob that has it, so ten equal chests
                // roll ten times a visit. A chest's script goes before a mob's, and entities with
                // neither give null, which OfType drops later.
                loot.AddRange(field.entities.Select(it => refs.chestInfoSpace.GetEntity(it.chestComp?.id ?? 0)?.lootComp?.script
                    ?? refs.mobInfoSpace.GetEntity(it.mobComp?.id ?? 0)?.lootComp?.script));
            });
            var finds = Enumerable.Range(0, visits).Select(_ => FindAll(loot.OfType<string>())).ToList();
            foreach (var shown in pin.stacksComp!.items.Select(id => refs.itemInfoSpace.GetEntity(id)!))
            {
                // Counts visits and not items: three matching finds in one visit count once.
                var count = finds.Count(found => found.Exists(it => IsShownBy(it, shown)));
                Assert.That(count, Is.GreaterThan(visits / 5), $"{shown.identComp!.name} in {pin.identInfoComp!.name}");
            }
        }

        // A shown weapon of tier 2 is matched by clothes of tier 3 but not by those of tier 1. A
        // find without a tier never matches that way, since a comparison with null is false.
        static bool IsShownBy(ItemInfoEntity found, ItemInfoEntity shown) => found == shown
            || found.antiqueComp is not null && shown.antiqueComp is not null
            || shown.weaponComp is not null && (found.weaponComp is not null || found.dressComp is not null) && found.tierComp?.val >= shown.tierComp!.val;

        // Makes one visit: all scripts fill the same pool, and the amounts are dropped because
        // only the presence of an item matters.
        List<ItemInfoEntity> FindAll(IEnumerable<string> loot)
        {
            var found = new StackPool(isStackable: true);
            foreach (var name in loot)
                script.Invoke(name, found);
            return [.. found.items.Select(stack => refs.itemInfoSpace.GetEntity(stack.itemId)!)];
        }
    }

    /// <summary>
    /// Each of three players opens all locked hampers before the next one comes, so the second and
    /// third would meet an emptied farm if they were led into the same one.
    /// </summary>
    [TestCase("farm_1")]
    [TestCase("farm_1_coop", Description = "each has a clan of his own")]
    public void NobodyIsLedIntoAFarmThatOthersHaveEmptied(string farm)
    {
        var pin = _game.server.realm.refs.pinInfoSpace.FindByIdent(farm)!.id;
        foreach (var name in new[] { "Felt", "Linen", "Silk" })
        {
            AddPlayerWithClan(name);
            Assert.That(Enter(pin, level: 12), Is.EqualTo(EnterResult.Ok));
            var hampers = Hampers;
            // At least half must be locked: of 7 hampers 4 are enough, since 8 is not below 7, but
            // 3 are not. The second condition fails a farm without hampers, where 0 would equal 0.
            Assert.That(hampers.Count(hamper => hamper.lockedComp is not null) * 2, Is.GreaterThanOrEqualTo(hampers.Count).And.GreaterThan(0), name);
            OpenHampers(hampers.Count);
            Leave();
        }
    }

    /// <summary>After a restart, the guards of a farm are back, and would hunt whoever appears in their midst.</summary>
    [TestCase("farm_1", false)]
    [TestCase("farm_1_coop", false)]
    [TestCase("city", true)]
    public void WhereAllHasBegunAnewOneStartsAtTheEntranceUnlessItIsPeaceful(string pin, bool isSameSpot)
    {
        _game.Change(() => _player.serverUser!.entity.SetGrowth(0, 12).SetMoney(500, 0));
        _game.Wait(_player.core.ops.CreateClan("Socks", "", ClanImage.First, ClanAccess.Public));
        Enter(_game.server.realm.refs.pinInfoSpace.FindByIdent(pin)!.id, level: 12);
        var spot = Field.grid.FindClosestUnblocked(new FixedPoint(45, 45), NavGridLayer.Walk);
        _game.Change(() => _player.serverAgent!.SetPlacement(spot.x, spot.y, 0));
        _game.Run(ms: 4000);
        _game.RestartServer();

        // Field is read after the restart, so these are the entrances of the place in which the
        // player stands now.
        var entrances = Field.info.spawnInfoSubspaceComp!.space.GetEntrancePoints().Select(it => it.placementComp!.GetPlacement().pos);
        // This check and the next are opposites, which works only because the spot is at least 3
        // away from all entrances.
        Assert.That(_player.serverPosition.DistanceTo(spot) < 1, Is.EqualTo(isSameSpot));
        Assert.That(entrances.Any(entrance => entrance.DistanceTo(_player.serverPosition) < 3), Is.Not.EqualTo(isSameSpot));
    }

    /// <summary>
    /// It can no longer be used, or the player would reach for it instead of the full one beside it. Hampers stay open, and show on the map that they
    /// are.
    /// </summary>
    [Test]
    public void OnlyAnEmptiedBagIsLeftAlone()
    {
        Enter(pin: 11, level: 5);
        foreach (var info in Field.refs.chestInfoSpace.entities.Where(info => info.kindComp!.val != ChestKind.Surprise))
        {
            var chest = default(FieldEntity)!;
            // The chest stands where the player is, so it is within reach. Lock and rolled loot
            // are removed and a single slot with a single item put in, so that taking all surely
            // empties it.
            _game.Change(() =>
            {
                chest = Field.CreateChest(info, _player.serverAgent!.placementComp!.GetPlacement(), _game.server.realm.script)!;
                chest.RemoveLockedComp().RemoveInventoryComp().SetInteractable(Interaction.Chest).SetInventorySize(1);
                chest.inventoryComp!.slots[0].Set(new InventoryStack(2, 1));
            });
            // The request names the chest by its id, so the client has to know of it first.
            _game.RunUntil(() => _player.core.world.GetCurrentFieldSpace()![chest.id] is not null);
            Assert.That(_game.Wait(_player.core.ops.TakeAll(chest.id, 0, 1)), Is.True);
            Assert.That(chest.interactableComp is null, Is.EqualTo(info.kindComp!.val == ChestKind.Bag), info.identComp!.name);
        }
    }

    [Test]
    public void EventComesIsFoughtOutAndPaid([ValueSource(nameof(Events))] (uint task, uint level, int mobs) happening)
    {
        var user = _player.serverUser!;
        var info = _game.server.realm.refs.taskInfoSpace.GetEntity(happening.task)!;
        var pin = _game.server.realm.refs.pinInfoSpace.FindByIdent(info.identComp!.name)!.id;
        Assert.That(Enter(pin, happening.level), Is.EqualTo(EnterResult.NotOk), "nothing happens there");

        // Leaves this event as the one to come: the waiting time is at its maximum, the reset is
        // far off, and the other five events are already entered in the stats.
        var stats = user.entity.EnsureSoloTaskStatsComp();
        (stats.waitTime, stats.resetTick) = (SoloTaskSystem.MaxWait, user.entity.currentTick + 100000);
        stats.tasks.AddRange(Events.Select(it => it.task).Where(id => id != happening.task));
        _game.RunUntil(() => _player.core.world.tasks.IsActive(happening.task), withinMs: 61000);
        Assert.That(Enter(pin, happening.level), Is.EqualTo(EnterResult.Ok));

        var wanted = happening.mobs == 1 ? Mobs.Where(mob => mob.identComp?.name == "boss").ToList() : Mobs;
        Assert.That(wanted, Has.Count.EqualTo(happening.mobs));
        foreach (var mob in wanted)
        {
            // The event must last until the final defeat, so it is checked before each one. Health
            // is then cut to 1 to keep the fights short.
            Assert.That(_player.core.world.tasks.IsActive(happening.task), Is.True);
            _game.Change(() => mob.SetHealth(1, 100));
            Defeat(mob);
        }

        _game.RunUntil(() => _player.core.world.tasks.IsCompleted(happening.task));
        Leave();
        // The place is closed again once the event is over, but the reward can still be taken from
        // outside.
        Assert.That(Enter(pin, happening.level), Is.EqualTo(EnterResult.NotOk), "it is over");
        Assert.That(_game.Wait(_player.core.ops.TakeReward(happening.task)), Is.True);
    }

    /// <summary>
    /// The new player replaces _player, while the earlier ones stay in the game. Level and money
    /// are set before the clan is asked for.
    /// </summary>
    private void AddPlayerWithClan(string name)
    {
        _player = _game.AddPlayer(name);
        _player.SkipStory();
        _player.WalkOut(_game);
        _game.Change(() => _player.serverUser!.entity.SetGrowth(0, 12).SetMoney(500, 0));
        _game.Wait(_player.core.ops.CreateClan(name, "", ClanImage.First, ClanAccess.Public));
    }

    /// <summary>
    /// Sets the player's level first, which stays even if he is refused. Once let in, he joins and
    /// is protected from dying, so a test about death has to remove that protection.
    /// </summary>
    private EnterResult Enter(uint pin, uint level)
    {
        _game.Change(() => _player.serverUser!.entity.SetGrowth(0, level));
        // Both are read before entering, since entering may create the farm. With a tick of 500, a
        // farm created at 480 is an old one and must have been shown, while one created at 503 is
        // new and the answer must have been empty.
        var (shown, now) = (_game.Wait(_player.core.ops.GetLocations(pin, 1)), _game.server.realm.ticker.currentTick);
        var result = _game.Wait(_player.core.ops.Enter(pin, 1, Guid.Empty));
        if (result == EnterResult.Ok)
        {
            _game.RunUntil(() => _player.agent is not null);
            _player.core.ops.Join();
            _game.Change(() => _player.serverAgent!.SetImmortalLowHp());
            if (Field.location.GetKind().IsFarmSolo())
            {
                var isOld = Field.location.createdComp!.tick <= now;
                Assert.That(shown.Any(), Is.EqualTo(isOld), "the map counts down to new finds only where the player would meet the old ones");
            }
        }

        return result;
    }

    /// <summary>
    /// Puts the player right on the mob, then follows and attacks it at each step until its health
    /// is 0 or gone. That is checked first, because a mob without health may have no placement to
    /// walk to. Fails after two minutes of game time.
    /// </summary>
    private void Defeat(FieldEntity mob)
    {
        _game.Change(() => _player.serverAgent!.SetPlacement(mob.placementComp!.x, mob.placementComp.y, 0));
        _game.RunUntil(() =>
        {
            if (mob.healthComp is not { val: > 0 })
                return true;

            _player.WalkTowards(mob.placementComp!.GetPlacement().pos);
            _player.core.ops.Attack(mob.id);
            return false;
        }, withinMs: 120000);
        _player.Stop();
    }

    /// <summary>
    /// Takes only locked ones, so a count above their number opens all of them. Only the lock goes,
    /// and the contents stay.
    /// </summary>
    private void OpenHampers(int count) => _game.Change(() =>
    {
        foreach (var hamper in Hampers.Where(hamper => hamper.lockedComp is not null).Take(count))
            hamper.RemoveLockedComp();
    });

    /// <summary>
    /// Uses the first entrance and tells its side from the coordinates: one at (0, 20) lies in the
    /// west, one at (20, 0) does not.
    /// </summary>
    private void Leave()
    {
        var entrance = Field.info.spawnInfoSubspaceComp!.space.GetEntrancePoints().First().placementComp!;
        _game.Change(() => _player.serverAgent!.SetPlacement(entrance.x, entrance.y, 0));
        _player.WalkOut(_game, isWest: entrance.x < entrance.y);
    }
}
