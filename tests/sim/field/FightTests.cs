/*
 * Tries the rules of fighting on small fields made by hand: how armour and pierce change a hit,
 * when mobs notice, chase and give up, and when a player at the border leaves. Tests put mobs and
 * players at exact spots, run ticks and read the components that result. Each case gets its own
 * instance and so its own _game, because mobs left over from one case could disturb the next.
 * Ticks pass through RunTick and RunTicks, or through a player's Do, which sends input and runs
 * one as well.
 */
namespace Tarvex.Core.Tests;

/// <summary>Hits, borders and who notices whom, one rule at a time.</summary>
[FixtureLifeCycle(LifeCycle.InstancePerTestCase)]
public sealed class FightTests
{
    private readonly TestGame _game = new(PinKind.FarmPVESolo);

    // Amount, pierce, armour, kind, expected.
    [TestCase(30, 2.0, 5u, DamageKind.Simple, 29)]
    [TestCase(30, 2.0, 5u, DamageKind.DoublePerk, 58)]
    [TestCase(30, null, 5u, DamageKind.Simple, 30, Description = "29.375 is rounded up")]
    [TestCase(30, null, 5u, DamageKind.DoublePerk | DamageKind.DoubleStealth | DamageKind.DoubleCrossbow, 235)]
    [TestCase(3, 1.25, 40u, DamageKind.Simple, 1, Description = "a hit always hurts")]
    [TestCase(10, 2.0, 400u, DamageKind.IgnoreArmor, 10)]
    [TestCase(0, 2.0, 0u, DamageKind.Simple, 0, Description = "nothing happened")]
    [TestCase(7.5, 2.0, null, DamageKind.DoublePerk, 7, Description = "things have neither armour nor weak spots")]
    public void ArmourTakesItsShareOfAHit(double amount, double? pierce, uint? armor, DamageKind kind, int expected)
    {
        // Doubling comes before rounding: 29.375 doubled three times is 235, while the rounded 30
        // would give 240.
        var (source, target) = (_game.AddMob(5, 5), _game.AddMob(6, 5));
        // Without armour the whole stats comp goes, which makes the target a thing: 7.5 is not
        // doubled and ends as 7, rounded down, where 29.375 goes up to 30.
        _ = armor is { } value ? target.SetStats(value, 0, 0) : target.RemoveStatsComp();
        var damage = source.Damage(_game, target, amount, weapon: 0, pierce is { } p ? (Fixed)p : null, kind);
        Assert.That((damage, target.damageComp is not null), Is.EqualTo((expected, expected > 0)));
    }

    // The mob looks along y. Offset of the player, whether hiding, whether the mob was hit before, noticed.
    [TestCase(0.0, -3.9, false, false, true, Description = "near by from behind")]
    [TestCase(0.0, -4.5, false, false, false)]
    [TestCase(0.0, 4.9, false, false, true)]
    [TestCase(0.0, 5.1, false, false, false)]
    [TestCase(0.0, -3.9, true, false, false)]
    [TestCase(0.0, -3.9, true, true, true)]
    [TestCase(0.0, 3.0, true, false, false, Description = "who hides and stands still is not seen")]
    public void MobsNoticeWhatIsNearOrBeforeThem(double dx, double dy, bool isHiding, bool wasHit, bool isNoticed)
    {
        var mob = _game.AddMob(20, 20);
        mob.RemoveVelocityComp();
        if (wasHit)
            mob.SetDamaged();
        var player = _game.AddPlayer();
        // The offset is from the mob at (20, 20), so a negative dy is behind it. There the limit
        // lies between 3.9 and 4.5, ahead it lies between 4.9 and 5.1.
        player.agent.SetPlacement((Fixed)(20 + dx), (Fixed)(20 + dy), 0);
        player.agent.SetStats(0, 0, isHiding ? (byte)1 : (byte)0);
        _game.RunTick();
        Assert.That(mob.agroComp?.target == player.agent.id, Is.EqualTo(isNoticed));
    }

    [Test]
    public void WhoHidesIsSeenWhenMoving()
    {
        var mob = _game.AddMob(20, 20);
        mob.RemoveVelocityComp();
        var player = _game.AddPlayer(20, 23);
        player.agent.SetPlacementHistory().SetStats(0, 0, 1);
        _game.RunTick();
        // Hiding 3 ahead of the mob goes unseen, as in the cases above, so the step that follows
        // is what gives the player away.
        Assert.That(mob.agroComp, Is.Null);
        player.Do(input => input.SetMove(0, 1, 5));
        Assert.That(mob.agroComp?.target, Is.EqualTo(player.agent.id));
    }

    [Test]
    public void ACryBringsThoseNearByAndNobodyElse()
    {
        var (crier, near, far) = (_game.AddMob(20, 20), _game.AddMob(20, 23), _game.AddMob(20, 29));
        foreach (var mob in new[] { crier, near, far })
            mob.SetPlacement(mob.placementComp!.x, mob.placementComp.y, 180);
        // This is 4 ahead of the crier but 7 from the near mob, beyond the 5 or so that mobs see,
        // so only the cry can bring that one. The far mob is 9 from the crier.
        var player = _game.AddPlayer(20, 16);
        _game.RunTick();
        Assert.That((crier.agroComp?.target, near.agroComp?.target, far.agroComp), Is.EqualTo((player.agent.id, player.agent.id, (FieldAgroComponent?)null)));
    }

    /// <summary>A golf club reaches 2.1, from the middle of one to that of the other. A step of 0.01 is rounded away on a diagonal.</summary>
    [Test]
    public void MobsComeWithinReachFromAllSides()
    {
        var player = _game.AddPlayer(20, 20).agent.SetThickness(Fixed.FromRaw(110)).SetImmortal();
        // These are 31 by 31 spots, 0.2 apart, reaching 3 to each side of the player on both axes,
        // its own spot included.
        var places = from x in Enumerable.Range(-15, 31) from y in Enumerable.Range(-15, 31) select player.GetPosition() + new FixedPoint(x, y) / 5;
        // ToList creates the 961 mobs once. Left lazy, the query would add new ones when the
        // assertion reads it, and those would not have moved.
        var mobs = places.Select(place => _game.AddMob(0, 0).SetPlacement(place.x, place.y, 0).SetAgro(player)).ToList();
        _game.RunTicks(20);
        Assert.That(mobs.Where(mob => mob.DistanceTo(player, FieldExtensions.GetDistanceContext.Default) > 1).Select(mob => mob.GetPosition()), Is.Empty);
    }

    [TestCase(true, 71)]
    [TestCase(false, 150, Description = "who has no post never does")]
    public void AGuardGivesUp(bool isGuard, int ticks)
    {
        var mob = _game.AddMob(20, 20);
        if (isGuard)
            mob.SetGuard(20, 20, 0);
        // The player is immortal so that its death can't end the chase, and stands 16 away on both
        // axes.
        mob.SetAgro(_game.AddPlayer(36, 36).agent.SetImmortal());
        var chased = 0;
        // The loop stops at 150, so that count means the mob was still chasing.
        for (; chased < 150 && mob.agroComp is not null; chased++)
            _game.RunTick();
        Assert.That(chased, Is.EqualTo(ticks));
    }

    /// <summary>The pin lets players go after they stood still for more than 100 ticks.</summary>
    [TestCase(1, 102)]
    [TestCase(50, 151, Description = "a step starts the wait anew")]
    public void WhoStandsAtTheBorderForLongEnoughIsGone(int lastStep, int expected)
    {
        var player = _game.AddPlayer(2, 20);
        player.agent.SetPlacementHistory();
        var ticks = 0;
        while (player.entity.locationComp is not null && ticks < 200)
        {
            // Counted before Do, since the input reads ticks. After a last step in tick 1, tick
            // 102 is the 101st of standing still, the first above 100; likewise 50 + 101 is 151.
            ticks++;
            player.Do(input => input.SetMove(0, ticks == lastStep ? 1 : 0, 5));
        }

        Assert.That((ticks, _game.field.players.count), Is.EqualTo((expected, 0)));
    }
}
