/*
 * Checks how agents move on the field: step length, speed modifiers, guards, patrols, corners and
 * the nav grid that blocks the way. SetUp gives each case a fresh TestGame in _game. A test places
 * players, mobs or obstacles, runs ticks through RunTick or a player's input, then reads back
 * position, velocity, placement, activity or a grid ray. What a test sets on an entity takes
 * effect in the tick that follows, so the order of setting, ticking and asserting matters
 * throughout.
 */
namespace Tarvex.Core.Tests;

/// <summary>How fast players and mobs go, where to, and what stands in their way.</summary>
public sealed class MovementTests
{
    private TestGame _game = null!;

    [SetUp]
    public void SetUp() => _game = new TestGame(PinKind.FarmPVESolo);

    /// <summary>The server knows a speed of 5 a second. Three doubtful claims are believed, as connections lag.</summary>
    [TestCase(0.0, 1.0, 5.0, 0.5)]
    [TestCase(0.0, 0.5, 5.0, 0.25, Description = "half the way of the stick is half the speed")]
    [TestCase(3.0, 4.0, 5.0, 0.5)]
    [TestCase(0.0, 1.0, 9.0, 0.9)]
    [TestCase(0.0, 1.0, 9.5, 0.5)]
    [TestCase(0.0, 1.0, 20.5, 0.5)]
    [TestCase(0.0, 1.0, -1000.0, 0.5)]
    public void NobodyIsFasterThanTheServerBelieves(double dx, double dy, double claimed, double step)
    {
        // The expected step is the distance of one tick: a speed of 5 gives 0.5, so ten ticks make
        // a second. A stick pushed to (3, 4) has length 5 but still gives 0.5, while (0, 0.5)
        // gives 0.25: a longer push gains nothing, a shorter one slows down.
        var player = _game.AddPlayer(x: 10, y: 10);
        // These walks use up the three doubtful claims that are believed. The fourth walk,
        // measured below, therefore shows the lasting rule: a claim of 9 still passes and gives
        // 0.9, while 9.5 falls back to the server's own 0.5.
        for (var i = 0; i < 3; i++)
            Walk();

        var from = player.agent.GetPosition();
        Walk();
        Assert.That((double)from.DistanceTo(player.agent.GetPosition()), Is.EqualTo(step).Within(0.011));

        void Walk() => player.Do(input => input.SetMove((Fixed)dx, (Fixed)dy, (Fixed)claimed));
    }

    [TestCase("", 5.0)]
    [TestCase("stealth", 2.5)]
    [TestCase("poo", 4.5)]
    [TestCase("battle", 3.75)]
    [TestCase("battle pistol", 3.0)]
    [TestCase("battle pistol aim", 2.5)]
    [TestCase("chill", 4.5, Description = "an enemy who wears something cold")]
    [TestCase("potion", 2.5)]
    [TestCase("grenade charm", 2.0)]
    public void SpeedDependsOnWhatOneDoesAndMeets(string what, double speed)
    {
        // With PvP on, the second player of the "chill" case counts as an enemy, so the charm that
        // player wears can slow this one down.
        _game.location.SetPvp();
        _game.refs.itemInfoSpace.GetEntity(TestItems.IdOf("charm"))!.SetEffect(ItemEffectKind.SlowdownEnemies);
        var player = _game.AddPlayer();
        var agent = player.agent;
        // The words add up on one agent, and the slowdowns multiply: "grenade charm" takes 50 and
        // 20 percent, 5 × 0.5 × 0.8 = 2.0, where a plain sum of 70 percent would leave 1.5.
        foreach (var word in what.Split(' '))
        {
            // A switch expression needs one common type, which is why each arm yields an entity
            // that is then discarded. A misspelt word falls to the last arm and changes nothing,
            // so it shows only as a wrong speed.
            _ = word switch
            {
                "stealth" => agent.SetStats(0, 0, 1),
                "poo" => agent.SetSteppedInPoo(agent.currentTick),
                "battle" => agent.SetBattleMode(Tick.Zero),
                "pistol" => Wear(player, "pistol@9"),
                "chill" => Wear(_game.AddPlayer(10, 16), "charm"),
                "aim" => agent.SetActivity(ActivityType.Aim, agent.currentTick, 1),
                "potion" => agent.SetActivity(ActivityType.ConsumePotion, agent.currentTick, 1),
                "grenade" => agent.SetGrenadeSlowDown(Tick.MaxValue, 50),
                "charm" => agent.SetCharmSlowDown(Tick.MaxValue, 20),
                _ => agent,
            };
        }

        // The velocity is worked out during a tick, so it can't be read straight after the
        // setters.
        _game.RunTick();
        Assert.That((double)agent.velocityComp!.velocity, Is.EqualTo(speed));

        // Returns the tested player's agent whoever the wearer is; the value is there just to fit
        // the switch.
        FieldEntity Wear(TestPlayer wearer, string item)
        {
            wearer.entity.equipmentComp!.slots.Fill(item);
            return agent;
        }
    }

    [Test]
    public void AGuardStopsAtItsPostAndLooksOnAsBefore()
    {
        // 3 units a tick: the last step is a short one.
        var guard = _game.AddMob(10, 10).SetGuard(10, 17, 0).SetStats(0, 900, 0);
        _game.RunTick();
        Assert.That(guard.GetPosition(), Is.EqualTo(new FixedPoint(10, 13)));
        // The post is 7 units away: 13 after the first tick, then 16, and the third tick has one
        // unit left to go. A full step would overshoot to 19.
        _game.RunTicks(2);
        Assert.That(guard.GetPosition(), Is.EqualTo(new FixedPoint(10, 17)));

        // The guard already stands at its post, turned to 42. The tick must leave both the place
        // and the direction alone; a guard that turned back to 0 on arrival would fail here.
        guard.SetPlacement(10, 17, 42);
        _game.RunTick();
        Assert.That(guard.placementComp!.GetPlacement(), Is.EqualTo(new FixedPlacement(10, 17, 42)));
    }

    /// <summary>A ray may pass where nobody can stand.</summary>
    [TestCase(12.15, 14.75, 12.36, 14.76)]
    [TestCase(12.13, 14.75, 12.42, 14.91)]
    [TestCase(14.19, 12.68, 14.08, 12.81)]
    public void WhoFightsFromACornerCanBeHit(double mobX, double mobY, double playerX, double playerY)
    {
        var (player, mob) = MeetBesideACrate(playerX, playerY, mobX, mobY);
        // This pins down the starting point: from the given places the shot is blocked. Without
        // it, the check after the tick could pass without anything having changed.
        Assert.That(player.CanShotByNavGrid(mob), Is.False);

        _game.RunTick();
        Assert.That(player.CanShotByNavGrid(mob));
    }

    /// <summary>The player stands close to a corner, and the way there ends on the other side of it.</summary>
    [TestCase(9.03, 12.53, 9.03, 15.03)]
    [TestCase(11.46, 9.03, 8.96, 9.03)]
    [TestCase(12.53, 14.96, 14.28, 13.21)]
    public void MobsStepRoundACornerToStrike(double playerX, double playerY, double mobX, double mobY)
    {
        var (_, mob) = MeetBesideACrate(playerX, playerY, mobX, mobY);
        // Ends early once the mob strikes. The limit of 20 ticks, two seconds, makes a mob that is
        // stuck at the corner fail the assertion and not hang the run.
        for (var i = 0; i < 20 && mob.GetActivity() != ActivityType.Attack; i++)
            _game.RunTick();
        Assert.That(mob.GetActivity(), Is.EqualTo(ActivityType.Attack));
    }

    [Test]
    public void WhoIsWalledInKeepsLookingTheSameWay()
    {
        // The obstacle is centred on the guard itself, so it has a post to go to at y 30 but no
        // way out. A failed search for a path must change neither its place nor its direction of
        // 42.
        _game.field.grid.FillObstacle(new NavGridObstacle(new FixedPlacement(10, 10, 0), new FixedPoint(2, 2), FixedArea.Shape.Square, NavGridMask.Base));
        var guard = _game.AddMob(10, 10).SetGuard(10, 30, 0).SetPlacement(10, 10, 42);
        _game.RunTick();
        Assert.That(guard.placementComp!.GetPlacement(), Is.EqualTo(new FixedPlacement(10, 10, 42)));
    }

    [Test]
    public void APatrolWaitsAtEachPoint()
    {
        var spawns = _game.field.info.EnsureSpawnInfoSubspaceComp().space;
        // Place 1 lies at y 10 and place 2 at y 13. A speed of 10 is one unit a tick, so the walk
        // between them takes three ticks.
        for (uint id = 1; id <= 2; id++)
            spawns.EnsureEntity(id).SetPlacement(10, id == 1 ? 10 : 13, 0).SetPatrolPoint(ticksToWait: 5, speed: 10);
        // The path hangs on place 1 and names its points by place id. The mob is tied to it by the
        // spawn reference to 1 below.
        spawns.GetEntity(1)!.EnsurePatrolPathComp().points.AddRange([1, 2]);

        var mob = _game.AddMob(10, 10).SetSpawnRef(1, 0).SetPatrol(0);
        var way = new List<Fixed>();
        for (var i = 0; i < 20; i++)
        {
            _game.RunTick();
            way.Add(mob.GetPosition().y);
        }

        // A wait of 5 means that the mob moves on the fifth tick after it arrived: it reaches 13
        // on the 7th tick and is at 12 on the 12th, hence five entries of 13. The first stop shows
        // just four entries of 10, because the starting position itself is not recorded.
        Assert.That(way, Is.EqualTo(new Fixed[] { 10, 10, 10, 10, 11, 12, 13, 13, 13, 13, 13, 12, 11, 10, 10, 10, 10, 10, 11, 12 }));
    }

    /// <summary>On a client the server's changes arrive after one tick and before the next.</summary>
    [Test]
    public void ObstaclesFollowWhatMovedBetweenTicks()
    {
        var wall = _game.field.CreateEntity().SetPlacement(10, 10, 0).SetObstacle(1, 1, FixedArea.Shape.Square, NavGridMask.Wall);
        _game.RunTick();
        // Looking at both columns each time shows that the new place is blocked as well as that
        // the old one is free again.
        Assert.That((IsFree(10), IsFree(20)), Is.EqualTo((false, true)));

        wall.SetPlacement(20, 10, 0);
        _game.RunTick();
        Assert.That((IsFree(10), IsFree(20)), Is.EqualTo((true, false)));

        // The entity is gone by the time the tick runs, yet the cells it blocked at x 20 have to
        // be freed.
        wall.Destroy();
        _game.RunTick();
        Assert.That((IsFree(10), IsFree(20)), Is.EqualTo((true, true)));

        // Casts a ray along y from 5 to 15, straight through y 10 where the wall stands or stood.
        // It is ok if nothing blocks walking on that line.
        bool IsFree(int x) => _game.field.grid.Raycast(new FixedPoint(x, 5), new FixedPoint(x, 15), NavGridLayer.Walk).isOk;
    }

    /// <summary>
    /// Puts a crate turned by 30 into the grid, so that its sides run slantwise, and sets the mob
    /// on the player. The player's coordinates come first here, although
    /// WhoFightsFromACornerCanBeHit lists the mob's first; swapping them would still compile.
    /// </summary>
    private (FieldEntity player, FieldEntity mob) MeetBesideACrate(double playerX, double playerY, double mobX, double mobY)
    {
        var crate = new NavGridObstacle(new FixedPlacement(12, 12, 30), new FixedPoint(2, 2), FixedArea.Shape.Square, NavGridMask.Tall);
        _game.field.grid.FillObstacle(crate);
        var player = _game.AddPlayer().agent.SetPlacement((Fixed)playerX, (Fixed)playerY, 0);
        return (player, _game.AddMob(0, 0).SetPlacement((Fixed)mobX, (Fixed)mobY, 0).SetAgro(player));
    }
}
