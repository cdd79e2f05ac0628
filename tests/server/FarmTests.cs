namespace Tarvex.Server.Tests;

public sealed class FarmTests
{
    private static readonly (string pin, uint level, uint district, int bigs)[] Farms =
        [("farm_2_pvp", 8, 1, 2), ("farm_3", 12, 2, 2), ("farm_4", 20, 3, 2), ("farm_8", 28, 3, 4)];

    [Test]
    public void OneEntersFightsAndLeaves([ValueSource(nameof(Farms))] (string pin, uint level, uint district, int bigs) farm)
    {
        using var game = new SteppedGame(RealWorld.Create);
        var player = game.AddPlayer("Wool");
        player.SkipStory();
        player.WalkOut(game);
        var pin = game.server.realm.refs.pinInfoSpace.FindByIdent(farm.pin)!;
        game.Change(() => player.serverUser!.entity.SetGrowth(0, farm.level - 1));
        Assert.That(game.Wait(player.core.ops.Enter(pin.id, 1, Guid.Empty)), Is.EqualTo(EnterResult.NotOk), "still too small");

        game.Change(() => player.serverUser!.entity.SetGrowth(0, farm.level));
        Assert.That(game.Wait(player.core.ops.Enter(pin.id, 1, Guid.Empty)), Is.EqualTo(EnterResult.Ok));
        game.RunUntil(() => player.agent is not null);
        player.core.ops.Join();
        var field = player.serverAgent!.space;
        var mobs = field.entities.Where(it => it is { enemyComp: not null, playerComp: null }).ToList();
        Assert.That(mobs, Has.Count.InRange(25, 60));
        Assert.That(mobs.Count(mob => field.refs.mobInfoSpace.GetEntity(mob.mobComp!.id)!.kindComp!.val.ToString().EndsWith("Big")),
            Is.EqualTo(farm.bigs));

        foreach (var mob in mobs)
        {
            var place = mob.placementComp!.GetPlacement().pos;
            Assert.That((float)place.DistanceTo(field.grid.FindClosestUnblocked(place, NavGridLayer.Walk)), Is.LessThan(0.5f),
                $"{mob.identComp?.name} is stuck");
        }

        var victim = mobs.MinBy(mob => mob.healthComp!.val)!;
        game.Change(() => player.serverAgent!.SetImmortalLowHp().SetPlacement(victim.placementComp!.x, victim.placementComp.y, 0));
        game.RunUntil(() =>
        {
            if (victim.healthComp is not { val: > 0 })
                return true;

            player.WalkTowards(victim.placementComp!.GetPlacement().pos);
            player.core.ops.Attack(victim.id);
            return false;
        }, withinMs: 120000);
        player.Stop();

        var entrance = field.info.spawnInfoSubspaceComp!.space.GetEntrancePoints().First().placementComp!;
        game.Change(() => player.serverAgent!.SetPlacement(entrance.x, entrance.y, 0));
        player.WalkOut(game);
        Assert.That(game.errors, Is.Empty);
    }
}
