/*
 * Plays the scripted story through a stepped server and one client, and checks side paths such as
 * lost items, a full bag and a restart. Start builds a new game and player for each test and End
 * disposes of the game. The helpers Empty, Flatten, Wear and Put change server state directly,
 * while Craft, Enter and the calls on ops go through the client. Reach then waits until the client
 * sees the given task, step and checkpoint, so the order of Reach calls is itself the expected
 * order of the story.
 */
namespace Tarvex.Server.Tests;

public sealed class StoryTests
{
    private SteppedGame _game = null!;
    private SteppedClient _player = null!;

    /// <summary>
    /// Both properties are evaluated at each use, so after a change of location or a restart they
    /// give the current object. A result kept in a local variable stays tied to the place where it
    /// was found.
    /// </summary>
    private ServerUser User => _player.serverUser!;
    private FieldSpace Field => _player.serverAgent!.space;

    [SetUp]
    public void Start()
    {
        _game = new SteppedGame(RealWorld.Create);
        _player = _game.AddPlayer("Wool");
    }

    [TearDown]
    public void End() => _game.Dispose();

    /// <summary>
    /// The player enters with 10 of 100 health. Home and city bring it to 100, while farm_1 leaves
    /// it at 10, which shows that entering a place does not heal by itself.
    /// </summary>
    [TestCase("home", 100)]
    [TestCase("city", 100)]
    [TestCase("farm_1", 10)]
    public void HealthComesBackAtHomeAndInTown(string pin, int expected)
    {
        _game.Change(() =>
        {
            User.entity.SetHealth(10, 100);
            _game.server.locations.Enter(User, User.realm.refs.pinInfoSpace.FindByIdent(pin)!);
        });
        Assert.That(User.entity.healthComp!.val, Is.EqualTo(expected));
    }

    /// <summary>
    /// One long run in which each step relies on the state left by the one before, so a step can't
    /// be moved or dropped on its own. Numbers in Reach are task, step and checkpoint: Reach(2, 3,
    /// 15) is task 2, step 3, checkpoint 15.
    /// </summary>
    [Test]
    public void FirstHourGoesFromStepToStep()
    {
        Reach(1, 1, 0);
        _player.core.ops.Join();
        Reach(1, 1, 1);
        Empty("chest_1");
        Reach(1, 1, 10);
        Wear((0, "task1_stage_1_shotgun_1"), (1, "bat_0"), (4, "jacket_01"));
        Reach(1, 1, 15);
        Flatten("enemy_1", "enemy_2");
        Reach(1, 1, 20);
        // Nothing is done between 20 and 25, so this checkpoint has to come with time alone.
        Reach(1, 1, 25);
        Flatten("enemy_5");
        Reach(1, 1, 35);
        Reach(1, 1, 37);
        Empty("chest_2");
        Reach(1, 1, 40);
        Wear((3, "impact_grenade"), (0, "task1_stage_1_rifle_1"));
        Reach(1, 1, 45);
        Flatten("enemy_6", "enemy_7", "enemy_8");
        Reach(1, 1, 50);
        PutInto("exit");
        // Joining must wait until the server has moved the player on, or it would still concern
        // the first stage.
        _game.RunUntil(() => Field.location.GetPinInfo()?.identInfo?.name == "task01_stage2");
        _player.core.ops.Join();
        Reach(1, 2, 1);
        Assert.That(_player.core.world.me.dialog, Is.Not.Null, "the guru explains");
        // Five seconds pass with the dialog open, so that an enemy which starts a fight late is
        // caught as well.
        _game.Run(ms: 5000);
        Assert.That(Field.enemies.Any(it => it.agroComp is not null || it.damagedComp is not null), Is.False, "nobody fights while he does");
        _player.core.ops.FinishDialog();
        // Only the end of the dialog lets the enemies turn on the player; if none did, this wait
        // would not end well.
        _game.RunUntil(() => Field.enemies.Any(it => it.agroComp is not null));
        Flatten("enemy_1", "enemy_2", "enemy_3", "enemy_4", "enemy_5", "enemy_6", "enemy_7");
        Reach(1, 3, 0);
        _player.WalkOut(_game);
        Reach(2, 1, 0);
        Assert.That(User.entity.growthComp!.level, Is.EqualTo(2));

        Enter("home");
        Reach(2, 1, 1);
        Assert.That(Craft("bathroom"), Is.True);
        Reach(2, 2, 1);
        Assert.That(Craft("bag_1"), Is.True);
        Reach(2, 2, 15);
        Wear((8, "bag_1"));
        Reach(2, 3, 0);
        var bench = Field.FindByIdent("weapon_bench")!;
        // The target is compared by entity id on the client, which shows that the hint points at
        // this very bench.
        Assert.That(_player.core.world.me.taskTarget?.id, Is.EqualTo(bench.id));
        PutAt(bench);
        _player.core.ops.Interact(bench.id);
        Reach(2, 3, 1);
        Reach(2, 3, 10);
        Assert.That(Craft("home_metal_1"), Is.True);
        Assert.That(_game.Wait(_player.core.ops.PlaceBuilding(9, 6, 0, Id("home_metal_1"))), Is.True);
        Reach(2, 3, 15);
        // The plate is given directly, and having it is enough to end task 2 and begin task 3.
        User.Give(_game.server.realm.refs.itemInfoSpace.FindByIdent("iron_plate")!.id, 1);
        Reach(3, 1, 0);

        Put(new FixedPoint((Fixed)28.5f, 10));
        _player.WalkOut(_game);
        Enter("task03_farm1");
        Assert.That(Field.FindByIdent("guard_chest")!.deniedComp, Is.Not.Null);
        Empty("corpse_chest");
        Reach(3, 1, 5);
        // Leaving the farm early puts the step back from checkpoint 5 to 0, and on return the
        // corpse chest has to be emptied again.
        _player.WalkOut(_game);
        Reach(3, 1, 0);
        Enter("task03_farm1");
        Empty("corpse_chest");
        Reach(3, 1, 5);
        Reach(3, 1, 11);
        Flatten("guard");
        Reach(3, 1, 25);
        Empty("guard_chest");
        Reach(3, 2, 0);

        _player.WalkOut(_game);
        Enter("city");
        Reach(3, 2, 1);
        var atm = Field.FindByIdent("Atm")!;
        PutAt(atm);
        _game.Run(ms: 200);
        // Ten of item 51 are laid straight into the slot of the player's own shop entry for this
        // machine, so that the exchange has something to take.
        User.shopSpace[atm.shopComp!.id]!.inventoryComp!.slots[0].Set(new InventoryStack(51, 10));
        Assert.That(_game.Wait(_player.core.ops.AtmExchange(atm.id)), Is.True);
        Reach(3, 3, 0);
        Put(new FixedPoint(45, 7));
        _player.WalkOut(_game);
        Reach(3, 3, 1);
        Enter("home");
        Reach(3, 4, 0);
        Assert.That(_game.Wait(_player.core.ops.TakeDailyBonus()), Is.True);
        Assert.That(_game.Wait(_player.core.ops.TakeDailyBonus()), Is.False, "once a day");
        Reach(3, 4, 1);

        var wreck = Field.FindByIdent("weapon_bench")!;
        // The recipe's stacks and the container's slots run in the same order, so stack i goes
        // into slot i with exactly the count asked for. Upgrade is then called with everything in
        // place.
        var parts = wreck.GetCollectionRecipe()!.stacks;
        for (var i = 0; i < parts.Count; i++)
            wreck.collectionComp!.container.slots[i].Set(new InventoryStack(parts[i].itemId, parts[i].count));
        Assert.That(_game.Wait(_player.core.ops.Upgrade(wreck.id)), Is.True);
        Reach(4, 1, 0);
        Assert.That(_player.core.world.tasks.IsRequiredTutorialCompleted(), Is.True);
        Assert.That(_player.core.world.tasks.GetTrackedTask()?.id, Is.EqualTo(53), "what the hints at home lead through");
        // As long as task 53 is tracked, its hints come first. Finishing it by hand lets the
        // target change to the way out, which the next assertion looks for.
        _game.Change(() => User.FinishTask(_game.server.realm.refs.taskInfoSpace.GetEntity(53)!));
        _game.Run(ms: 200);
        Assert.That(_player.core.world.me.taskTarget?.source, Is.EqualTo(TaskTargetSource.SpawnSpace), "the way out");
        Put(new FixedPoint((Fixed)28.5f, 10));
        _player.WalkOut(_game);
        Enter("task04_caravan");
        Reach(4, 2, 0);
        Assert.That(_player.core.world.me.taskTarget?.id, Is.EqualTo(Field.FindByIdent("caravan_chest")!.id));
        _player.GoHome(_game);
        _game.RunUntil(() => _player.core.world.tasks.IsCompleted(4));
        Assert.That(_game.errors, Is.Empty);
    }

    /// <summary>
    /// Task 2 is opened again at step 2 with a bag that has no room, to see that the story supplies
    /// its own material and can't get stuck.
    /// </summary>
    [Test]
    public void WhatAStepNeedsIsThere()
    {
        var (refs, slots) = (_game.server.realm.refs, User.entity.inventoryComp!.slots);
        _player.SkipStory();
        _player.GoHome(_game);
        _game.Change(() =>
        {
            // Every slot gets one item: bandages in slot 9, tuft in slot 8 and wood in the others.
            // No slot is empty, so the tuft for the step fits only if something is moved away.
            foreach (var slot in slots)
                slot.Set(new InventoryStack(refs.itemInfoSpace.FindByIdent(slot.index == 9 ? "bandages" : slot.index == 8 ? "tuft" : "wood")!.id, 1));
            User.taskSpace[2]!.RemoveCompletedComp().SetActive().SetStep(2);
        });
        Reach(2, 2, 1);
        // Expected are eight tuft in all, two empty slots, and three entries in the inbox.
        Assert.That((Count("tuft"), slots.Count(slot => slot.isEmpty), User.inboxSpace.count), Is.EqualTo((8, 2, 3)), "the full bag has made room");
        Assert.That((Count("bandages"), User.entity.dialogComp is null), Is.EqualTo((1, false)), "but not by taking what heals, and somebody has said so");

        _game.Change(() =>
        {
            foreach (var slot in slots)
                slot.Clear();
        });
        // The replacement does not come at once: after one second there is still none, and after
        // 300 more seconds there are eight. The first check keeps the delay from shrinking to
        // nothing unnoticed.
        _game.Run(ms: 1000);
        Assert.That(Count("tuft"), Is.Zero);
        _game.Run(ms: 300_000);
        Assert.That(Count("tuft"), Is.EqualTo(8), "who has lost it is not stuck");

        // Nor is a player who throws the new bag away.
        Assert.That(Craft("bag_1"), Is.True);
        Reach(2, 2, 15);
        // The bag is removed before it was ever worn, and the step still goes on.
        _game.Change(() => slots.First(slot => slot.GetItemInfo()?.bag is not null).Clear());
        Reach(2, 3, 0);

        long Count(string item) => slots.Where(slot => slot.GetItemInfo()?.ident?.name == item).Sum(slot => slot.count);
    }

    /// <summary>
    /// The chest is crafted and placed but nothing is put into it, and task 53 must complete all
    /// the same.
    /// </summary>
    [Test]
    public void WhoHasNothingForTheChestIsDone()
    {
        _player.SkipStory();
        _player.GoHome(_game);
        _game.Change(() => User.StartTask(_game.server.realm.refs.taskInfoSpace.GetEntity(53)!));
        Reach(53, 1, 1);
        Assert.That(Craft("home_chest_1"), Is.True);
        Assert.That(_game.Wait(_player.core.ops.PlaceBuilding(9, 6, 0, Id("home_chest_1"))), Is.True);
        _game.RunUntil(() => _player.core.world.tasks.IsCompleted(53));
    }

    [Test]
    public void WhatWasDoneStaysDoneWhenTheServerStartsAnew()
    {
        Assert.That(User.entity.perksComp!.slots[0].id, Is.EqualTo(11), "what one is good at from the start");
        _player.core.ops.Join();
        Reach(1, 1, 1);
        Empty("chest_1");
        Reach(1, 1, 10);
        Wear((0, "task1_stage_1_shotgun_1"), (1, "bat_0"), (4, "jacket_01"));
        Reach(1, 1, 15);
        Flatten("enemy_1", "enemy_2");
        Reach(1, 1, 25);
        // Four seconds pass before the restart, and what is checked below comes from the server
        // that runs after it.
        _game.Run(ms: 4000);
        _game.RestartServer();

        // chest_2 was never opened, so it has to be full still. Without it, a restart that lost
        // the contents of every chest would pass too.
        var chests = new[] { "chest_1", "chest_2" }.Select(name => Field.FindByIdent(name)!.inventoryComp!.IsEmpty());
        Assert.That(chests, Is.EqualTo(new[] { true, false }));
        Assert.That(Field.FindByIdent("enemy_1"), Is.Null);
    }

    /// <summary>
    /// The two weapons go into each other's slots here, and the jacket lies in the bag instead of
    /// being worn.
    /// </summary>
    [Test]
    public void ThingsMayBePutOnElsewhere()
    {
        _player.core.ops.Join();
        Reach(1, 1, 1);
        var slots = User.entity.inventoryComp!.slots;
        slots.AddStack(_game.server.realm.refs, _game.server.realm.refs.itemInfoSpace.FindByIdent("jacket_01")!.id, 1);
        Empty("chest_1");
        Reach(1, 1, 10);
        Wear((1, "task1_stage_1_shotgun_1"), (0, "bat_0"));
        // For a second the jacket in the bag holds the checkpoint at 10. Once slot 0 is cleared
        // the step goes on, though nothing was put on in slot 4.
        _game.Run(ms: 1000);
        Reach(1, 1, 10);
        slots[0].Clear();
        Reach(1, 1, 15);
    }

    /// <summary>
    /// The rifle is only in the player's possession and not worn, so checkpoint 40 stays even after
    /// the enemies are down. Reaching the door must then lead to step 2 without passing 45 and 50.
    /// </summary>
    [Test]
    public void WhoFightsWithWhatHeHasGetsOnToo()
    {
        _game.Change(() =>
        {
            User.taskSpace[1]!.SetCheckPoint(40);
            User.Give(_game.server.realm.refs.itemInfoSpace.FindByIdent("task1_stage_1_rifle_1")!.id, 1);
        });
        Flatten("enemy_6", "enemy_7", "enemy_8");
        _game.Run(ms: 1000);
        Reach(1, 1, 40);

        // At the door itself, where others are told that they may not leave yet.
        Put(new FixedPoint(39, 12));
        _game.RunUntil(() => _player.core.world.tasks.IsStepActive(1, 2));
    }

    /// <summary>It is thrown from beside its hamper. Felted who noticed the player there would run out of its reach.</summary>
    [Test]
    public void FirstGrenadeHitsAllThreeInTheHeap()
    {
        _player.core.ops.Join();
        _game.Change(() =>
        {
            Wear((3, "impact_grenade"));
            Put(new FixedPoint(Fixed.FromRaw(2660), 17));
        });
        _game.Run(ms: 500);

        // The three are looked up before the throw and kept in a list, so the check needs no
        // second search by name once they are dead.
        var heap = new[] { "enemy_6", "enemy_7", "enemy_8" }.Select(name => Field.FindByIdent(name)!).ToList();
        var place = new FixedPoint(Fixed.FromRaw(3150), Fixed.FromRaw(1620));
        // Aiming gets half a second before the throw, and the throw has a second and a half to
        // land and take effect.
        _player.core.ops.Aim(place.x, place.y);
        _game.Run(ms: 500);
        _player.core.ops.ThrowGrenade(place.x, place.y);
        _game.Run(ms: 1500);
        Assert.That(heap.Select(mob => mob.deadComp), Has.None.Null);
    }

    /// <summary>
    /// Waits on the client's view, not the server's, so the change must have been sent as well as
    /// made. A missing checkpoint counts as 0, which is why Reach(2, 1, 0) also matches a step that
    /// has none yet.
    /// </summary>
    private void Reach(uint task, byte step, byte checkpoint)
    {
        _game.RunUntil(() => _player.core.world.tasks[task] is { active: not null } found
            && found.step?.val == step && (found.checkPoint?.val ?? 0) == checkpoint);

        // No checkpoint is skipped, and each stays long enough for the client's guides to see it.
        _game.Run(ms: 100);
        Assert.That(_player.core.world.tasks[task]!.checkPoint?.val ?? 0, Is.EqualTo(checkpoint));
    }

    /// <summary>
    /// Goes in as a client would: ask, wait for the agent to exist, and only then join. The last
    /// 200 ms let the new place settle before a test reads Field.
    /// </summary>
    private void Enter(string pin)
    {
        var id = _game.server.realm.refs.pinInfoSpace.FindByIdent(pin)!.id;
        Assert.That(_game.Wait(_player.core.ops.Enter(id, 1, Guid.Empty)), Is.EqualTo(EnterResult.Ok));
        _game.RunUntil(() => _player.agent is not null);
        _player.core.ops.Join();
        _game.Run(ms: 200);
    }

    private bool Craft(string ident) => _game.Wait(_player.core.ops.Craft(_game.server.realm.refs.craftInfoSpace.FindByIdent(ident)!.id));
    private uint Id(string building) => _game.server.realm.refs.buildingInfoSpace.FindByIdent(building)!.id;

    /// <summary>
    /// The lock is removed first and the slots are cleared on the server, so the player needs
    /// neither a key nor to stand nearby.
    /// </summary>
    private void Empty(string chest)
    {
        var found = Field.FindByIdent(chest)!;
        found.RemoveLockedComp();
        foreach (var slot in found.inventoryComp!.slots)
            slot.Clear();
    }

    /// <summary>
    /// Sets health to 0 of 1 without any weapon, so no damage is made on the way. Each name must
    /// still be found in the current field.
    /// </summary>
    private void Flatten(params string[] mobs)
    {
        foreach (var mob in mobs)
            Field.FindByIdent(mob)!.SetHealth(0, 1);
    }

    /// <summary>
    /// Writes into the equipment slot directly, replacing what was there and taking nothing from
    /// the bag. WithDefaults completes the stack from the item's data first.
    /// </summary>
    private void Wear(params (uint slot, string item)[] things)
    {
        foreach (var (slot, item) in things)
        {
            var id = _game.server.realm.refs.itemInfoSpace.FindByIdent(item)!.id;
            User.entity.equipmentComp!.GetSlot(slot)!.Set(new InventoryStack(id, 1).WithDefaults(_game.server.realm.refs));
        }
    }

    private void PutInto(string area) => Put(Field.namedAreas[area].area.plc.pos);
    /// <summary>
    /// One unit lower in y than the thing itself, so the player stands beside it and not on its
    /// spot.
    /// </summary>
    private void PutAt(FieldEntity thing) => Put(new FixedPoint(thing.placementComp!.x, thing.placementComp.y - 1));
    private void Put(FixedPoint position) => _player.serverAgent!.SetPlacement(position.x, position.y, 0);
}
