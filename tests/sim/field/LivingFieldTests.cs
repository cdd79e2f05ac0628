/*
 * Runs the location farm_1 with its own mobs to check that fights end in deaths, that a killed mob
 * is replaced and that ordinary ticks allocate no memory. Each test first runs one tick, because
 * the mobs come with it, and then puts a player beside the first mob with AddPlayerNear. The
 * fights go on until a death or a tick limit, so a chase that fails ends in a failed assertion and
 * not in an endless loop.
 */
namespace Tarvex.Core.Tests;

/// <summary>A real location with its mobs, as a game server runs it.</summary>
[FixtureLifeCycle(LifeCycle.InstancePerTestCase)]
public sealed class LivingFieldTests
{
    private readonly TestGame _game = TestGame.OpenLocation("farm_1");

    [Test]
    public void MobsChaseAndKill()
    {
        _game.RunTick();
        Assert.That(_game.field.mobs.count, Is.GreaterThan(3), "the location has mobs from its first tick on");
        var player = AddPlayerNear(_game.field.mobs.FirstOrDefault()!);
        for (var i = 0; i < 1500 && player.entity.deadComp is null; i++)
            _game.RunTick();

        Assert.Multiple(() =>
        {
            Assert.That(player.entity.deadComp, Is.Not.Null, "nobody hurt the player");
            Assert.That(player.entity.lastDeathComp!.cause, Is.EqualTo(DeathCause.Mob));
            Assert.That(_game.logger.errors, Is.Empty);
        });
    }

    [Test]
    public void KilledMobLeavesItsBodyForAWhileAndIsFollowedByAnother()
    {
        _game.RunTick();
        var mob = _game.field.mobs.FirstOrDefault()!;
        // Both are taken while the mob lives: the spawn id to know its successor by, and the
        // packed reference to see the body go, as its instance is null from then on.
        var (spawnId, body) = (mob.spawnRefComp!.spawnId, mob.Pack());
        var player = AddPlayerNear(mob);
        player.entity.SetHealth(100000, 100000);
        player.entity.equipmentComp!.slots[0].Set(new InventoryStack(_game.refs.itemInfoSpace.FindByIdent("rifle_3")!.id, 1).WithDefaults(_game.refs));

        // SetReload returns the input, so with a discharged weapon both reload and attack are sent
        // in the same tick.
        for (var i = 0; i < 600 && mob.deadComp is null; i++)
            player.Do(input => (player.agent.GetWeapon(WeaponExtensions.WeaponGetContext.Battle).isDischarged ? input.SetReload() : input).SetAttack(mob.id));

        Assert.That(mob.deadComp, Is.Not.Null, "the mob lives on");
        Assert.That(player.entity.growthComp!.xp, Is.GreaterThan(0));
        for (var i = 0; i < 60; i++)
            _game.RunTick();

        Assert.Multiple(() =>
        {
            Assert.That(body.instance, Is.Null, "the body is still there");
            Assert.That(_game.field.mobs.Any(other => other.spawnRefComp?.spawnId == spawnId), Is.True, "nobody came after it");
            Assert.That(_game.logger.errors, Is.Empty);
        });
    }

    /// <summary>Births, deaths and news may cost something, an ordinary tick may not.</summary>
    [Test]
    public void FightingAndWalkingAllocateNothing()
    {
        _game.RunTick();
        var player = AddPlayerNear(_game.field.mobs.FirstOrDefault()!);
        player.entity.SetHealth(int.MaxValue, int.MaxValue);
        // These ticks warm things up and are not judged. Of the next 100, at least 91 must
        // allocate nothing.
        for (var i = 0; i < 500; i++)
            CountBytes();
        Assert.That(Enumerable.Range(0, 100).Count(_ => CountBytes() == 0), Is.GreaterThan(90));

        long CountBytes()
        {
            // Ten ticks one way and ten back keep the player in the same area. The input is set
            // before the first reading, so its own cost is left out.
            player.input.SetMove(0, (uint)_game.currentTick / 10 % 2 == 0 ? 1 : -1, 5);
            var before = GC.GetAllocatedBytesForCurrentThread();
            _game.RunTick();
            return GC.GetAllocatedBytesForCurrentThread() - before;
        }
    }

    private TestPlayer AddPlayerNear(FieldEntity mob)
    {
        var player = _game.AddPlayer();
        player.agent.SetPlacement(mob.placementComp!.x + 1, mob.placementComp.y, 0);
        return player;
    }
}
