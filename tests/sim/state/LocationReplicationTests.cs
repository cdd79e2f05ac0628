/*
 * Checks that a client realm fed with the server's bytes ends up with the same locations. Follow
 * is one round: write the delta, read it on the client, compare both dumps, then step both clocks.
 * The other test compares what a full write and a direct copy each carry over. The tests share one
 * stream, so it is reset before each write.
 */
namespace Tarvex.Core.Tests;

public class LocationReplicationTests
{
    private readonly VeskWriteStream _stream = new(256);

    /// <summary>Agents that come, fight and go, events of single ticks, and a chat that is longer than its ring.</summary>
    [Test]
    public void AMirrorFollowsByDeltas()
    {
        var (server, client) = (new TestRealm(), new TestRealm());
        var location = server.AddLocation().SetPvp();
        var field = location.EnsureFieldComp().space;
        // The fixed seed repeats the same fights and removals in each run.
        var random = new Random(1);

        for (var message = 1; message <= 55; message++)
        {
            var agent = field.CreateEntity().SetHealth(100, 100).SetPlacement(message, -message, 90);
            agent.EnsureInventoryComp().container.SetSize(3);
            agent.inventoryComp!.slots[1].Set(new InventoryStack(201, 1));

            // The upper bound is exclusive, so the target is an earlier agent; in round 1, Next(1,
            // 1) gives 1, the agent just made. The result is null if that agent has already gone.
            var target = field.GetEntity((uint)random.Next(1, message))!;
            target?.SetHealth(random.Next(100), 100).SetBattleMode(server.currentTick);
            // This may hit the agent just hurt, so one delta can hold a change and a removal of
            // the same entity.
            field.RemoveEntity((uint)random.Next(1, message));

            var events = location.EnsureEventBusComp().space;
            // Events live for one round, and the client must drop the old ones even in rounds that
            // add none.
            events.Clear();
            if (message % 3 == 0)
                events.CreateEntity().SetTarget(agent.id).SetDoubleHit();

            var entry = location.EnsureChatComp().buffer.Next();
            // The ring has 50 entries, so messages 51 to 55 reuse the first five, which held death
            // lines.
            if (message < 10)
                entry.SetDiedMessage($"user {message}", "", pinId: 3);
            else
                entry.SetMessage($"user {message}", "hello");

            Follow(server, client);
        }

        // A round with nothing but a removal.
        field.RemoveEntity(field.entities.First().id);
        Follow(server, client);

        var chat = client.locations.GetEntity(location.id)!.chatComp!.space;
        Assert.That(chat.count, Is.EqualTo(50));
        // Message 55 lands in entry 55 - 50 = 5.
        Assert.That(chat.GetEntity(5)!.messageComp!.user, Is.EqualTo("user 55"));
        Assert.That(chat.GetEntity(5)!.diedMessageComp, Is.Null, "an old line would hide the new one");

        server.locations.RemoveEntity(location.id);
        Follow(server, client);
        Assert.That(client.locations.count, Is.Zero);
    }

    [Test]
    public void TheServersOwnRecordsStayThere()
    {
        var realm = new TestRealm();
        var location = realm.AddLocation().SetHold((Tick)9).SetCreated((Tick)8);
        location.EnsureLocationStatsComp().CountKill(Guid.Empty);
        // Proves that the kill was counted, so its absence below is not just an empty component.
        Assert.That(location.locationStatsComp!.Dump(), Does.Contain("\"killCount\":1"));

        _stream.Reset();
        _stream.WriteSpace(realm.locations);
        var mirror = new TestRealm();
        mirror.locations.ReadFrom(new VeskReadStream(_stream.span));
        // A full write leaves out the hold and the stats but keeps the creation tick; the copy
        // below drops that as well.
        Assert.That(mirror.locations.Dump(), Is.EqualTo("""{"1":{"info":{"id":7},"created":{"tick":8}}}"""));

        var copy = new TestRealm();
        copy.locations.CopyFrom(realm.locations);
        Assert.That(copy.locations.Dump(), Is.EqualTo("""{"1":{"info":{"id":7}}}"""));
    }

    private void Follow(TestRealm server, TestRealm client)
    {
        _stream.Reset();
        _stream.WriteDelta(server.locations);
        client.locations.ReadFrom(new VeskReadStream(_stream.span));
        Assert.That(client.locations.Dump(), Is.EqualTo(server.locations.Dump()), $"after tick {server.currentTick}");

        // The clocks move after the comparison, so each delta covers the changes of the tick that
        // just ended.
        server.NextTick();
        client.NextTick();
    }
}
