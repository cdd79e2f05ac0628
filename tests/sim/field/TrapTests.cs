/*
 * Checks grenades, fires, mines, droppings, charms and match zones by letting ticks pass and
 * comparing health, activities and what is left on the field. SetUp opens a plain game with one
 * player at (10, 10). A test that needs other content calls Open again, which replaces both _game
 * and _player, so it has to do so before it adds anybody. Traps are mostly put on the field
 * directly, by Throw or as bare entities; player input is used where the act itself is tested.
 */
namespace Tarvex.Core.Tests;

/// <summary>What lies in wait or flies: grenades, fires, mines and worse. And the charms that make up for it.</summary>
public sealed class TrapTests
{
    private TestGame _game = null!;
    private TestPlayer _player = null!;

    [SetUp]
    public void SetUp() => Open(_ => { });

    /// <summary>A grenade flies 5 units.</summary>
    [TestCase(15.0, true)]
    [TestCase(15.01, false)]
    [TestCase(6.0, false, Description = "behind a wall")]
    public void AThrowNeedsReachAndSight(double x, bool isThrown)
    {
        // The wall stands between the player at x 10 and the target at x 6. That target is only 4
        // units away, so it is the wall and not the reach that forbids the throw.
        _game.field.grid.FillObstacle(new NavGridObstacle(new FixedPlacement(8, 10, 0), new FixedPoint(1, 1), FixedArea.Shape.Square, NavGridMask.Wall));
        _player.entity.equipmentComp!.slots.Fill("- - - grenade:2");
        _player.Do(input => input.SetAim((Fixed)x, 10));
        _player.Do(input => input.SetThrowGrenade((Fixed)x, 10));
        Assert.That(_player.agent.GetActivity(), Is.EqualTo(isThrown ? ActivityType.ThrowGrenade : ActivityType.Move));

        // Leaves time for the throw to end and the grenade to appear. A refused throw must also
        // leave both grenades in the slot.
        _game.RunTicks(5);
        var grenade = _game.field.entities.SingleOrDefault(entity => entity.grenadeComp is not null);
        Assert.That((grenade?.GetPosition(), _player.entity.equipmentComp.slots.Show()),
            Is.EqualTo(isThrown ? ((FixedPoint?)new FixedPoint((Fixed)x, 10), "- - - grenade") : (null, "- - - grenade:2")));
    }

    /// <summary>It hurts enemies and its thrower by 9, up to 2 units away. A fire follows, which burns for 2 every 10 ticks.</summary>
    /// <param name="counted">The statistics know the blast alone.</param>
    [TestCase(GrenadeStyle.Frag, 9, 18)]
    [TestCase(GrenadeStyle.Molotov, 21, 18)]
    [TestCase(GrenadeStyle.Stun, 0, null)]
    [TestCase(GrenadeStyle.SlowDown, 0, null)]
    public void ABlastSparesNobodyNear(GrenadeStyle style, int damage, int? counted)
    {
        // The blast of 9 reaches 2 units. A Molotov costs 21 in all: 9 for the blast and six burns
        // of 2. The counted 18 is 9 each for the mob nearby and the thrower, without the burns.
        Open(refs => Grenade(refs).SetGrenade(5, 2, 9, delay: 5, duration: 50, 0, style).SetDamageArea(damage: 2, cooldown: 10));
        // Seen from the grenade at (11, 10): near is 1 unit away, far is 4, and covered is exactly
        // 2, within reach but behind the small obstacle at (11, 11). The friend is about 1.4 away
        // and is spared for being on the thrower's side.
        var (near, far, covered, friend) = (_game.AddMob(12, 10), _game.AddMob(15, 10), _game.AddMob(11, 12), _game.AddPlayer(12, 11));
        friend.agent.SetDisableAgro();
        _game.field.CreateEntity().SetPlacement(11, 11, 0).SetObstacle(Fixed.FromRaw(20), Fixed.FromRaw(20), FixedArea.Shape.Square, NavGridMask.Tall);
        Throw(by: _player.agent, x: 11);
        // The fuse is 5 ticks long, so after four nothing may have happened yet. The next single
        // tick sets it off.
        _game.RunTicks(4);
        Assert.That((near.healthComp!.val, near.GetActivity()), Is.EqualTo((50, ActivityType.Move)));

        _game.RunTick();
        Assert.That(near.GetActivity(), Is.EqualTo(style == GrenadeStyle.Stun ? ActivityType.Stun : ActivityType.Move));
        Assert.That(near.grenadeSlowDownComp is not null, Is.EqualTo(style == GrenadeStyle.SlowDown));
        Assert.That(new[] { far, covered, friend.agent }.Select(it => (it.GetActivity(), it.grenadeSlowDownComp)),
            Is.All.EqualTo((ActivityType.Move, (FieldGrenadeSlowDownComponent?)null)));
        // Longer than the duration of 50, so that stun, slowdown and fire have all run out before
        // the totals are compared.
        _game.RunTicks(60);
        Assert.That((50 - near.healthComp.val, 100 - _player.entity.healthComp!.val), Is.EqualTo((damage, damage)));
        Assert.That((far.healthComp!.val, covered.healthComp!.val, friend.entity.healthComp!.val), Is.EqualTo((50, 50, 100)));
        // Grenade and fire point to their thrower by a reference component; a count of 0 means
        // that neither is left behind.
        Assert.That((near.GetActivity(), _game.field.GetGroup<FieldReferenceComponent>().count), Is.EqualTo((ActivityType.Move, 0)), "all is over");
        // One throw leaves one track. It counts 2 targets, the mob and the thrower, even for the
        // styles that do no damage and so have no value.
        var track = _player.trackSpace.entities.Single();
        Assert.That((track.actionComp!.name, track.targetComp!.val, track.valueComp?.val), Is.EqualTo((TrackAction.Throw, 2, counted)));
    }

    [Test]
    public void AGrenadeWithoutItsThrowerIsADud()
    {
        var mob = _game.AddMob(12, 10);
        Throw(by: _player.agent, x: 12);
        // The thrower vanishes while the fuse still burns. The one entity left at the end is the
        // mob, so the grenade is cleared away without hurting it.
        _player.agent.Destroy();
        _game.RunTicks(10);
        Assert.That((mob.healthComp!.val, _game.field.entities.Count()), Is.EqualTo((50, 1)));
    }

    /// <summary>It spares the thrower's friends, until the thrower has gone and it is nobody's.</summary>
    [Test]
    public void AFireIsNotInheritedWithANumber()
    {
        var friend = _game.AddPlayer();
        var id = _player.agent.id;
        _game.field.CreateEntity().SetDamageArea(_game.currentTick + 100, _game.currentTick + 3, 100, damage: 7, radius: 5, TestItems.IdOf("grenade"))
            .SetReference(id).SetPlacement(friend.agent.GetPosition().x, friend.agent.GetPosition().y, 0);
        _player.agent.Destroy();
        _game.RunTick();
        // This is the point of the test: the newcomer gets the very id that the fire refers to. If
        // the number alone decided, the newcomer would pass for the thrower and the friend would
        // still be spared.
        Assert.That(_game.AddPlayer().agent.id, Is.EqualTo(id));

        _game.RunTicks(5);
        // One burn of 7 from 100 leaves 93, so the fire is nobody's by now and hurts the former
        // friend as well.
        Assert.That(friend.entity.healthComp!.val, Is.EqualTo(93));
    }

    [Test]
    public void ABananaTurnsWhoHasNotNoticedAnybody()
    {
        Open(refs => Grenade(refs).SetGrenade(5, 2, 9, delay: 1, duration: 50, 0, GrenadeStyle.BananaPeel));
        // Both mobs are within the 2 units of the peel at (31, 20): 1 and about 1.4 away. What
        // differs is that the second already has a target, and it goes on undisturbed.
        var (calm, angry) = (_game.AddMob(30, 20), _game.AddMob(30, 21));
        angry.SetAgro(_player.agent);
        Throw(by: _player.agent, x: 31, y: 20);
        _game.RunTick();
        Assert.That((calm.GetActivity(), calm.placementComp!.r), Is.EqualTo((ActivityType.Confused, (Fixed)(-90))));
        Assert.That(angry.GetActivity(), Is.EqualTo(ActivityType.Move));
    }

    [Test]
    public void AMineWaitsForAnEnemyAndThenSparesNobody()
    {
        var friend = _game.AddPlayer();
        // Pack gives a handle whose instance becomes null once the mine is gone, so it can still
        // be asked after the explosion.
        var mine = _game.field.CreateEntity().SetPlacement(10, 10, 0).SetMine(TestItems.IdOf("mine"), _player.id, Guid.Empty, Team.Player).Pack();
        _game.RunTick();
        Assert.That(mine.instance!.mineExplosionComp, Is.Null, "only friends are near");

        var mob = _game.AddMob(10, 11);
        _game.RunTick();
        // The mob has set the mine off and is taken out of reach. The countdown goes on without
        // it, and 91 below shows that the mine then hurts its owner by 9, while the friend keeps
        // 100.
        mob.SetPlacement(30, 30, 0);
        _game.RunTicks(4);
        Assert.That(_player.entity.healthComp!.val, Is.EqualTo(100));
        _game.RunTicks(2);
        Assert.That((_player.entity.healthComp.val, friend.entity.healthComp!.val, mob.healthComp!.val, mine.instance),
            Is.EqualTo((91, 100, 50, (FieldEntity?)null)));
    }

    [Test]
    public void PooWaitsForSomebodyElsesBoot()
    {
        _player.entity.SetFoodConsumed(3);
        _player.Do(input => input.SetPoo());
        _game.RunTicks(20);
        Assert.That((_player.agent.GetActivity(), _player.entity.foodConsumedComp, CountPoo()), Is.EqualTo((ActivityType.Move, (object?)null, 1)));
        // The first time used up the food, so the second try is refused: the activity stays Move
        // and the refusal is logged as an error.
        _player.Do(input => input.SetPoo());
        Assert.That((_player.agent.GetActivity(), _game.logger.errors.Single()),
            Is.EqualTo((ActivityType.Move, $"user {_player.id} cannot poo because NotYet")));

        // ToArray matters: a lazy Select would add three new players each time it is enumerated.
        var victims = new[] { 0.31, 0.3, 0 }.Select(away => _game.AddPlayer().agent.SetPlacement(10 + (Fixed)away, 10, 0)).ToArray();
        _game.RunTick();
        // The reach is 0.3 inclusive, so 0.31 is too far. Two victims are within reach, but the
        // first of them uses the poo up and the one standing right on it gets nothing. The player
        // who left it there stood on it for the ticks before without harm.
        Assert.That(victims.Select(victim => victim.steppedInPooComp?.start), Is.EqualTo(new Tick?[] { null, _game.currentTick, null }));
        Assert.That(CountPoo(), Is.Zero);
        // The effect lasts through the 50th tick after the step and is gone on the 51st.
        _game.RunTicks(50);
        Assert.That(victims[1].steppedInPooComp, Is.Not.Null);
        _game.RunTick();
        Assert.That(victims[1].steppedInPooComp, Is.Null);

        int CountPoo() => _game.field.GetGroup<FieldPooComponent>().count;
    }

    [Test]
    public void ACharmHealsFromFullChargeToItsEnd()
    {
        Open(refs => refs.itemInfoSpace.GetEntity(TestItems.IdOf("charm"))!.SetCharm(5, duration: 3, charge: 5, CharmEffectType.HealthRegeneration));
        _player.entity.equipmentComp!.slots.Fill("- - - - - - - - - charm");
        _player.entity.SetHealth(1, 100);
        // One short of the full charge of 5, so the use does nothing.
        Use(charge: 4);
        Assert.That(_player.agent.charmEffectComp, Is.Null);
        Use(charge: 5);
        Assert.That((_player.agent.charmEffectComp, _player.agent.charmCounterComp!.madness), Is.Not.EqualTo(((object?)null, 5u)));
        Use(charge: 5);
        Assert.That(_player.agent.charmCounterComp.madness, Is.EqualTo(5), "not while it works");
        // Longer than the duration of 3 seconds, which is 30 ticks. Three heals of 5 take the
        // health from 1 to 16.
        _game.RunTicks(40);
        Assert.That((_player.entity.healthComp!.val, _player.agent.charmEffectComp), Is.EqualTo((16, (object?)null)), "three times in three seconds");

        Use(charge: 5);
        _player.entity.equipmentComp.slots.Fill("");
        _game.RunTick();
        Assert.That((_player.agent.charmEffectComp, _player.agent.charmCounterComp.madness), Is.EqualTo(((object?)null, 0u)));

        void Use(uint charge)
        {
            // Sets the charge directly, where a game would have to collect it, and then asks for
            // the charm as a player would.
            _player.agent.SetCharmCounter(TestItems.IdOf("charm"), charge);
            _player.Do(input => input.SetUseCharm());
        }
    }

    [TestCase("in", 5u)]
    [TestCase("in out", 5u)]
    [TestCase("in flat", 5u)]
    [TestCase("in in", 0u)]
    public void AZoneBelongsToWhoHoldsItAlone(string players, uint points)
    {
        // The zone must be in the refs before the game is created. The player whom Open adds
        // stands at (10, 10), outside of it, and is not registered for the match.
        Open(refs => refs.locationInfoSpace.entities.Single().EnsureSpawnInfoSubspaceComp().space.EnsureEntity(1)
            .SetIdent("bonus_1").SetPlacement(20, 20, 0).SetArea(FixedArea.Shape.Square, 2, 2), PinKind.Match);
        var match = _game.location.EnsureMatchComp();
        foreach (var place in players.Split(' '))
        {
            var at = place == "out" ? 30 : 20;
            var player = _game.AddPlayer(at, at);
            player.entity.SetName(player.id.ToString());
            // Nicks and points are parallel lists: entry i of both belongs to the same player.
            // Each player is therefore added to both, and val[0] below is the first one of the
            // case.
            match.nicks.Add(player.id.ToString());
            _game.location.EnsureMatchPointsComp().val.Add(0);
            // Stands at the same spot as "in", but whoever feigns death doesn't contest the zone:
            // the other one still gets the 5 points that ten ticks bring. Two who are up block
            // each other and get 0.
            if (place == "flat")
                player.agent.SetActivity(ActivityType.FakeDeath, _game.currentTick, 1);
        }

        _game.RunTicks(10);
        Assert.That(_game.location.matchPointsComp!.val[0], Is.EqualTo(points));
    }

    private void Open(Action<TarvexRefsWorld> addRefs, PinKind kind = PinKind.FarmPVESolo)
    {
        _game = new TestGame(kind, addRefs);
        _player = _game.AddPlayer();

        // Only the traps fight here.
        _player.agent.SetDisableAgro();
    }

    private static ItemInfoEntity Grenade(TarvexRefsWorld refs) => refs.itemInfoSpace.GetEntity(TestItems.IdOf("grenade"))!;

    /// <summary>It lies there already, with its fuse burning.</summary>
    private void Throw(FieldEntity by, int x, int y = 10)
    {
        var grenadeId = TestItems.IdOf("grenade");
        // Read from the refs of the current game, so a fuse changed through Open applies here too.
        // Reach, sight and the thrower's stock are not checked on this way, which is how the peel
        // can lie 21 units from its thrower.
        var delay = _game.refs.itemInfo[grenadeId]!.grenade!.delay;
        _game.field.CreateEntity().SetGrenade(_game.currentTick + delay, grenadeId).SetReference(by.id).SetPlacement(x, y, 0);
    }
}
