/*
 * Plays the clan's shared house through real client operations against a stepped server with the
 * real game data. One test shows that founding a clan completes a task. The other takes two
 * members into the house, has them pay for a bigger bed together, and checks the result before and
 * after the server is killed. Changes to server state go through the game's Change, and the game
 * must then run before clients can be expected to see them.
 */
namespace Tarvex.Server.Tests;

public sealed class ClanHouseTests
{
    private const uint House = 40;

    [Test]
    public void TaskToFindOthersEndsInAClan()
    {
        const uint task = 5;
        using var game = new SteppedGame(RealWorld.Create);
        var player = game.AddPlayer("Wool");
        player.SkipStory();
        game.Change(() =>
        {
            // The task's record is removed and the level raised, then the test waits until the
            // task is active. Founding a clan beforehand would not show that the active task
            // reacts to it.
            player.serverUser!.taskSpace.RemoveEntity(task);
            player.serverUser.entity.SetGrowth(20000, 12).SetMoney(500, 0);
        });
        game.RunUntil(() => player.core.world.tasks.IsActive(task));

        game.Wait(player.core.ops.CreateClan("Socks", "", ClanImage.First, ClanAccess.Public));
        game.RunUntil(() => player.core.world.tasks.IsCompleted(task));
        Assert.That(game.errors, Is.Empty);
    }

    [Test]
    public void MembersShareAHouseAndMakeRoomInIt()
    {
        using var game = new SteppedGame(RealWorld.Create);
        var (founder, mate, stranger) = (game.AddPlayer("Wool"), game.AddPlayer("Felt"), game.AddPlayer("Linen"));
        foreach (var player in new[] { founder, mate, stranger })
        {
            player.SkipStory();
            player.WalkOut(game);
            // 500 is the price of a clan, so the founder can just pay it.
            game.Change(() => player.serverUser!.entity.SetGrowth(20000, 12).SetMoney(500, 0));
        }

        game.Wait(founder.core.ops.CreateClan("Socks", "", ClanImage.First, ClanAccess.Public));
        var clan = founder.serverUser!.clan!;
        game.Wait(mate.core.ops.JoinClan(clan.id));
        Assert.That(clan.info.capacity, Is.EqualTo(5));

        // The stranger has the same level and money as the others, so only the missing clan can
        // keep him out.
        Assert.That(game.Wait(stranger.core.ops.Enter(House, 1, Guid.Empty)), Is.EqualTo(EnterResult.NotOk));
        foreach (var player in new[] { founder, mate })
        {
            Assert.That(game.Wait(player.core.ops.Enter(House, 1, Guid.Empty)), Is.EqualTo(EnterResult.Ok));
            game.RunUntil(() => player.agent is not null);
        }

        Assert.That(mate.core.world.me.location!.locId, Is.EqualTo(founder.core.world.me.location!.locId));

        // One brings what the other lacks.
        var refs = game.server.realm.refs;
        var bunks = FindBuilding(founder, "clan_bed_1")!;
        // The mate brings the first stack, the founder the others. Each time the stack is still in
        // the giver's bag when the upgrade is tried, so it must fail even in the last round, until
        // Collect has moved that stack into the bed.
        foreach (var (i, stack) in bunks.GetCollectionRecipe()!.stacks.Index())
        {
            var giver = i == 0 ? mate : founder;
            game.Change(() => giver.serverUser!.entity.inventoryComp!.slots[i].Set(new InventoryStack(stack.itemId, stack.count)));
            Assert.That(game.Wait(mate.core.ops.Upgrade(bunks.id)), Is.False, "something is missing");
            Assert.That(game.Wait(giver.core.ops.Collect(bunks.id, (uint)i)), Is.True);
        }

        // The founder is put right beside the bed before it grows, so that the larger one would
        // cover him. Position and grid are read before the upgrade changes the bed.
        var (side, grid) = (bunks.GetPosition() + new FixedPoint(1, 0), bunks.space.grid);
        game.Change(() => founder.serverAgent!.SetPlacement(side.x, side.y, 0).SetNeedFixPlacement());
        game.Run(ms: 200);
        Assert.That(game.Wait(mate.core.ops.Upgrade(bunks.id)), Is.True);
        game.Run(ms: 200);
        // The nearest walkable point to the founder must be his own position, give or take 0.1. If
        // he were stuck in the bed, that point would lie farther off.
        Assert.That((float)founder.serverPosition.DistanceTo(grid.FindClosestUnblocked(founder.serverPosition, NavGridLayer.Walk)), Is.LessThan(0.1f),
            "nobody stands in the new bed");
        Assert.That((clan.info.capacity, founder.core.world.clan.entity.infoComp!.capacity), Is.EqualTo((10u, 10u)));

        // Time passes before the kill so that the upgrade can be stored; a killed server gets no
        // chance to do it on the way out.
        game.Run(ms: 4000);
        game.RestartServer(isKill: true);
        game.RunUntil(() => founder.agent is not null && mate.agent is not null);
        Assert.That((FindBuilding(founder, "clan_bed_1") is null, FindBuilding(founder, "clan_bed_2") is null), Is.EqualTo((true, false)));

        game.Wait(founder.core.ops.KickFromClan(mate.account.id));
        game.RunUntil(() => mate.core.world.me.location is null);
        Assert.That(founder.agent, Is.Not.Null);
        Assert.That(game.errors, Is.Empty);

        // Looks in the founder's current server space at each call, so it also works after the
        // restart. Null means there is no such building, and two of a kind would throw.
        FieldEntity? FindBuilding(SteppedClient player, string ident)
        {
            var id = refs.buildingInfoSpace.FindByIdent(ident)!.id;
            return player.serverAgent!.space.entities.SingleOrDefault(entity => entity.buildingComp?.infoId == id);
        }
    }
}
