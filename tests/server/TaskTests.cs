/*
 * Checks tasks outside the main story: daily tasks and bonuses, events, tracking, rewards and the
 * counting of goals. Start skips the story for each test, so that these tasks are open to the
 * player. State is mostly changed on the server inside _game.Change, which starts, finishes or
 * makes due what a test needs, and then ticks run until the outcome can be read from the server's
 * user or the client's world. The goal tests call GoalEvents.Count directly, within the same
 * change that creates the events.
 */
namespace Tarvex.Server.Tests;

public sealed class TaskTests
{
    private SteppedGame _game = null!;
    private SteppedClient _player = null!;

    /// <summary>
    /// Read through _player each time, because one test replaces that client. It gives null once
    /// the server has let the user go.
    /// </summary>
    private ServerUser user => _player.serverUser!;

    [SetUp]
    public void Start()
    {
        _game = new SteppedGame(RealWorld.Create);
        _player = _game.AddPlayer("Wool");
        _player.SkipStory();
    }

    [TearDown]
    public void End() => _game.Dispose();

    [Test]
    public void EachDayHasItsTasks()
    {
        _game.Run(ms: 1200);
        var today = Today();
        // Three daily tasks carry diary experience, and exactly one of the active ones has a
        // recipe.
        Assert.That(today.Count(task => task.diaryExperience is not null), Is.EqualTo(3));
        Assert.That(today.Count(task => task.recipe is not null), Is.EqualTo(1), "one is hard");

        // One task is finished and another left open, to follow both through the change of day.
        var (done, left) = (user.taskSpace[today[0].id]!, user.taskSpace[today[1].id]!);
        _game.Change(() =>
        {
            user.FinishTask(user.realm.refs.taskInfoSpace.GetEntity(done.id)!);
            // Setting the daily tick to the current one makes all the tasks due now, so no day has
            // to be simulated.
            foreach (var task in user.taskSpace.entities.Where(task => task.dailyComp is not null))
                task.SetDaily(task.currentTick);
        });
        _game.Run(ms: 2200);
        Assert.That(Today(), Has.Count.EqualTo(3));
        // The new day must not sweep away a reward that was not taken yet.
        Assert.That(done.rewardComp, Is.Not.Null, "it was earned");
        // The open task has either lost its daily mark or been chosen again with a later update.
        // Both are right, since the choice of tasks may repeat.
        Assert.That(left.dailyComp?.nextUpdateTick, Is.Null.Or.GreaterThan(user.entity.currentTick));

        // Reads the client's copy and takes only tasks that are both daily and active, so a
        // finished one drops out.
        List<ITarvexTaskInfoEntity> Today() =>
            [.. _player.core.world.tasks.Where(task => task.daily is not null && task.IsActive()).Select(task => task.GetInfo()!)];
    }

    [Test]
    public void EachDayOfAWeekBringsAPresent()
    {
        var presents = new List<uint>();
        // Eight rounds are one more than a week: the seventh pays 30, and the eighth must start
        // over with 5.
        for (var day = 0; day < 8; day++)
        {
            var before = user.entity.moneyComp!.chaching;
            // Tuples are evaluated from left to right, so the first Take gets the bonus and the
            // second meets the refusal.
            Assert.That((Take(), Take()), Is.EqualTo((true, false)), "once");
            presents.Add(user.entity.moneyComp.chaching - before);
            // Makes the next bonus due at once, and the 200 ms after it let the server act on
            // that.
            _game.Change(() => user.entity.dailyBonusUpdateComp!.nextTick = user.entity.currentTick);
            _game.Run(ms: 200);
        }

        Assert.That(presents, Is.EqualTo(new[] { 5, 5, 10, 10, 15, 15, 30, 5 }));

        bool Take() => _game.Wait(_player.core.ops.TakeDailyBonus());
    }

    /// <summary>
    /// After one minute away the player is back in the event, after eleven the event is over and
    /// there is no location to return to.
    /// </summary>
    [TestCase(1, true)]
    [TestCase(11, false, Description = "it is over")]
    public void AnEventWaitsOnlyWhileItLasts(int awayMinutes, bool isThere)
    {
        var info = user.realm.refs.taskInfoSpace.FindByIdent("event_d1_solo_killall")!;
        _game.Change(() =>
        {
            user.StartTask(info);
            _game.server.locations.Enter(user, user.realm.refs.pinInfoSpace.FindByIdent(info.identComp!.name)!);
        });
        _game.RunUntil(() => _player.agent is not null);
        _game.Remove(_player);
        // The user has to be gone from the server before the clock jumps, otherwise the return
        // would only be a reconnection to a user still in memory.
        _game.Run(ms: 90_000);
        Assert.That(_player.serverUser, Is.Null);

        // Moves the clock by hand: eleven minutes add 660,000 ms in one go.
        _game.timer.realtimeMs += awayMinutes * 60_000;
        // The same account comes back with a new client, and _player must point to it, as user and
        // the checks below go through that field.
        _player = _game.AddClient(_player.account);
        _game.RunUntil(() => _player.core.sessionStatus == SessionStatus.Online, withinMs: 60000);
        _game.Run(ms: 200);
        Assert.That(_player.core.world.me.location is not null, Is.EqualTo(isThere));
    }

    /// <summary>
    /// Left alone, the goal shown goes from task81 to the event on entering and back to task81 when
    /// the event is finished. If the player has chosen task81 himself, it stays throughout.
    /// </summary>
    [TestCase(false, "event_d1_solo_killall", "task81")]
    [TestCase(true, "task81", "task81")]
    public void AnEventShowsItsGoalWhereItIs(bool isChosen, string there, string afterwards)
    {
        var refs = user.realm.refs;
        var (info, other) = (refs.taskInfoSpace.FindByIdent("event_d1_solo_killall")!, refs.taskInfoSpace.FindByIdent("task81")!);
        _game.Change(() =>
        {
            var visit = user.StartTask(other);
            user.StartTask(info);
            if (isChosen)
                user.Track(visit, isByUser: true);
        });
        _game.Run(ms: 300);
        Assert.That(FindShown(), Is.EqualTo("task81"), "elsewhere it is not in the way");

        _game.Change(() => _game.server.locations.Enter(user, refs.pinInfoSpace.FindByIdent(info.identComp!.name)!));
        _game.RunUntil(() => _player.agent is not null);
        _game.Run(ms: 300);
        Assert.That(FindShown(), Is.EqualTo(there));

        _game.Change(() => user.FinishTask(info));
        _game.Run(ms: 300);
        Assert.That(FindShown(), Is.EqualTo(afterwards));

        // Asks the server's task space, and gives null if no task is tracked.
        string? FindShown() => user.taskSpace.GetTrackedTask()?.GetInfo()?.ident?.name;
    }

    /// <summary>
    /// A started task is marked as not yet seen. Nobody acknowledges it here, so it is finishing
    /// that must remove the mark.
    /// </summary>
    [Test]
    public void WhatIsDoneIsNoNewsAnyMore()
    {
        var info = user.realm.refs.taskInfoSpace.FindByIdent("task81")!;
        _game.Change(() => user.StartTask(info));
        _game.Run(ms: 300);
        Assert.That(user.taskSpace[info.id]!.unackedComp, Is.Not.Null);

        _game.Change(() => user.FinishTask(info));
        _game.Run(ms: 300);
        Assert.That(user.taskSpace[info.id]!.unackedComp, Is.Null);
    }

    [Test]
    public void AnEventThatComesAgainPaysWhatWasNotTaken()
    {
        var info = user.realm.refs.taskInfoSpace.FindByIdent("event_d1_solo_killall")!;
        var before = (user.entity.growthComp?.xp, user.entity.moneyComp?.bollars);
        _game.Change(() =>
        {
            user.StartTask(info);
            user.FinishTask(info);
        });
        // Finishing alone pays nothing, the reward only waits. It is the second start that pays it
        // out and clears it, so that the next run can earn its own.
        Assert.That((user.entity.growthComp?.xp, user.entity.moneyComp?.bollars), Is.EqualTo(before));

        _game.Change(() => user.StartTask(info));
        Assert.That((user.entity.growthComp?.xp, user.entity.moneyComp?.bollars), Is.Not.EqualTo(before));
        Assert.That(user.taskSpace[info.id]!.rewardComp, Is.Null);
    }

    /// <summary>
    /// The same task 100 pays 250, 625 or 1500 experience at levels 11, 12 and 20. The task given
    /// with level 108 is the one here that also pays chachings.
    /// </summary>
    [TestCase(100u, 11u, 250u, 125u)]
    [TestCase(100u, 12u, 625u, 250u)]
    [TestCase(100u, 20u, 1500u, 500u)]
    [TestCase(54u, 20u, 1800u, 650u, Description = "the story pays everybody the same")]
    [TestCase(108u, 11u, 750u, 375u, 10u, Description = "a hard one")]
    public void WorkOfADayPaysByTheLevel(uint task, uint level, uint experience, uint bollars, uint chachings = 0)
    {
        _game.Change(() =>
        {
            // Experience is set to what the level itself requires, so the two agree and the reward
            // is added to a known start.
            user.entity.SetGrowth(user.realm.refs.levelInfo[level]!.level!.xp, level);
            user.taskSpace.EnsureEntity(task).SetCompleted().SetReward();
        });
        var before = user.entity.growthComp!.xp;
        Assert.That(_game.Wait(_player.core.ops.TakeReward(task)), Is.True);
        // Experience is compared as a gain, but both kinds of money as totals, so the test relies
        // on the player owning none beforehand.
        Assert.That((user.entity.growthComp.xp - before, user.entity.moneyComp!.bollars, user.entity.moneyComp.chaching),
            Is.EqualTo((experience, bollars, chachings)));
        Assert.That(user.entity.diaryComp!.exp, Is.EqualTo(user.realm.refs.taskInfo[task]!.diaryExperience?.val ?? 0));
    }

    /// <summary>
    /// All cases see the same events and differ only in the kind. Weapon damage is 40 + 30 = 70, of
    /// which 40 has the double perk; grenade damage is 10 + 10 + 15 = 35, and of those three
    /// entries two share the number 367, which makes one multiple hit.
    /// </summary>
    [TestCase(GoalKind.WeaponDoubleDamage, 40u)]
    [TestCase(GoalKind.WeaponDamage, 70u)]
    [TestCase(GoalKind.GrenadeMultiDamage, 1u)]
    [TestCase(GoalKind.GrenadeDamage, 35u)]
    [TestCase(GoalKind.Atm, 1u)]
    [TestCase(GoalKind.Chest, 1u, Description = "and the bag of somebody who went flat")]
    [TestCase(GoalKind.Build, 1u, Description = "and a bench")]
    public void GoalsCountWhatATickHasBrought(GoalKind kind, uint count)
    {
        var counted = 0u;
        _game.Change(() =>
        {
            user.eventSpace.CreateEntity().SetWeaponDamageMade(204, 11, 40, (uint)DamageKind.DoublePerk);
            user.eventSpace.CreateEntity().SetWeaponDamageMade(204, 11, 30, (uint)DamageKind.IgnoreArmor);
            user.eventSpace.CreateEntity().SetGrenadeDamageMade(367, 11, 10);
            user.eventSpace.CreateEntity().SetGrenadeDamageMade(367, 11, 10);
            user.eventSpace.CreateEntity().SetGrenadeDamageMade(368, 11, 15);
            user.Track(TrackGroup.Atm, TrackAction.Deposit);
            // The sale is there to be ignored: the count for Atm must stay at 1.
            user.Track(TrackGroup.Trade, TrackAction.Sell);
            foreach (var chest in new[] { "chest_d1", "chest_corpse" })
                user.eventSpace.CreateEntity().SetChestOpened(user.realm.refs.chestInfoSpace.FindByIdent(chest)!.id, 11);
            foreach (var building in new[] { "home_decor_sofa", "home_metal_1" })
                user.eventSpace.CreateEntity().SetBuildingPlaced(Place(building));
            // The goal is the same one of task 115 in every case, so the kind alone decides what
            // is counted.
            counted = GoalEvents.Count(user, kind, user.realm.refs.taskInfoSpace.GetEntity(115)!.goalInfoSubspaceComp!.space.GetEntity(1)!);
        });
        Assert.That(counted, Is.EqualTo(count));

        // Creates the building in the field where the user is now, without materials or a free
        // spot, and hands its id to the event.
        uint Place(string building) => user.realm.GetCurrentFieldSpace(user.entity).space!.CreateEntity()
            .SetBuilding(user.realm.refs.buildingInfoSpace.FindByIdent(building)!.id).id;
    }

    /// <summary>
    /// The goal accepts farm_2 both alone and as coop, while farm_1_coop must not count.
    /// </summary>
    [TestCase("farm_2", 1u)]
    [TestCase("farm_2_coop", 1u)]
    [TestCase("farm_1_coop", 0u)]
    public void PlaceCountsAloneAndWithTheClan(string pin, uint count)
    {
        const uint visitMarket = 40;
        var (counted, refs) = (0u, user.realm.refs);
        _game.Change(() =>
        {
            // Only the pin is set, no location is started, since the goal is judged by where the
            // user is said to be.
            user.entity.SetPin(refs.pinInfoSpace.FindByIdent(pin)!.id, PinOwner.Local);
            counted = GoalEvents.Count(user, GoalKind.Visit, refs.taskInfoSpace.GetEntity(visitMarket)!.goalInfoSubspaceComp!.space.GetEntity(1)!);
        });
        Assert.That(counted, Is.EqualTo(count));
    }

    /// <summary>
    /// Each case starts the real location and checks that its strongest enemy matches the kill goal
    /// of a task.
    /// </summary>
    [TestCase("farm_2", 47u)]
    [TestCase("farm_3_coop", 72u)]
    [TestCase("farm_8_coop", 92u)]
    [TestCase("farm_1_coop", 32u)]
    [TestCase("event_d3_solo_killboss", 100u)]
    [TestCase("event_d1_solo_killboss", 108u)]
    public void TheBiggestFeltedCountsLikeTheOthers(string pin, uint task)
    {
        var (counted, refs) = (0u, user.realm.refs);
        _game.Change(() =>
        {
            var place = refs.pinInfoSpace.FindByIdent(pin)!;
            // The biggest is the one with the highest maximum health, found at run time, so the
            // test follows the world data.
            var biggest = _game.server.locations.Start(place, user)!.EnsureFieldComp().space.enemies.MaxBy(mob => mob.healthComp!.max)!;
            // The kill is only reported as an event, and the enemy itself is not touched.
            user.eventSpace.CreateEntity().SetMobKilled(biggest.id, biggest.mobComp!.id, place.id, self: false);
            counted = GoalEvents.Count(user, GoalKind.Kill, refs.taskInfoSpace.GetEntity(task)!.goalInfoSubspaceComp!.space.GetEntity(1)!);
        });
        Assert.That(counted, Is.EqualTo(1));
    }
}
