using Tarvex.Core.Systems.Field;

namespace Tarvex.Core.Tests;

/// <summary>Whole locations with their mobs, as a game server runs them.</summary>
public sealed class LivingFieldTests
{
    private readonly TestServerRealm _realm = new();

    [Test]
    public void MobsLiveChaseKillAndAreReborn()
    {
        var location = _realm.AddLocation("farm_1", "farm_1");
        var field = location.fieldComp!.space;
        var systems = new FieldSystem(field, _realm, new ServerFieldContext());
        Run(systems, 1);

        var mob = field.mobs.FirstOrDefault();
        Assert.That(mob, Is.Not.Null, "the location has mobs from its first tick on");
        Assert.That(field.mobs.count, Is.GreaterThan(3));

        // Somebody unarmed stands beside the first mob until it is over.
        var player = _realm.AddPlayer(location, mob!.GetPosition() + new FixedPoint(2, 0));
        var count = 0;
        while (player.entity.deadComp is null && ++count < 1500)
            Run(systems, 1, player);

        Assert.Multiple(() =>
        {
            Assert.That(player.entity.deadComp, Is.Not.Null, "nobody hurt the player");
            Assert.That(player.entity.lastDeathComp!.cause, Is.EqualTo(DeathCause.Mob));
            Assert.That(player.trackSpace.count, Is.GreaterThan(0));
            Assert.That(_realm.errors, Is.Empty);
        });
    }

    [Test]
    public void PlayerKillsMobWhichLeavesLootAndASuccessor()
    {
        var location = _realm.AddLocation("farm_1", "farm_1");
        var field = location.fieldComp!.space;
        var systems = new FieldSystem(field, _realm, new ServerFieldContext());
        Run(systems, 1);
        var mob = field.mobs.FirstOrDefault()!;
        var (spawnId, killed) = (mob.spawnRefComp!.spawnId, mob.Pack());
        var player = _realm.AddPlayer(location, mob.GetPosition() + new FixedPoint(1, 0));
        player.entity.SetHealth(100000, 100000);
        player.entity.equipmentComp!.slots[0].Set(new InventoryStack(_realm.refs.itemInfoSpace.FindByIdent("rifle_3")!.id, 1).WithDefaults(_realm.refs));

        for (var i = 0; i < 600 && mob.deadComp is null; i++)
        {
            player.input.SetAttack(mob.id);
            Run(systems, 1, player);
            if (player.agent.GetWeapon(WeaponExtensions.WeaponGetContext.Battle).isDischarged)
                player.input.SetReload();
        }

        Assert.That(mob.deadComp, Is.Not.Null, "the mob lives on");
        Assert.That(player.entity.growthComp!.xp, Is.GreaterThan(0));
        Run(systems, 60, player);
        Assert.Multiple(() =>
        {
            Assert.That(killed.instance, Is.Null, "the body is still there");
            Assert.That(field.mobs.Any(other => other.spawnRefComp?.spawnId == spawnId), Is.True, "nobody came after it");
            Assert.That(_realm.errors, Is.Empty);
        });
    }

    private void Run(FieldSystem systems, int ticks, TestUser? player = null)
    {
        for (; ticks > 0; ticks--)
        {
            _realm.NextTick();
            systems.Execute();
            player?.input.RemoveAllComponents();
        }
    }
}
