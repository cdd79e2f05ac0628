/*
 * Exercises state that components carry from one tick or call to the next: a random stream, a
 * history of placements and the entrance points already booked. SetUp makes a new TestRealm for
 * each test, which serves the spaces as both realm and clock. The history test moves that clock by
 * hand, and the booking test fills the refs before it adds the location.
 */
namespace Tarvex.Core.Tests;

public class AgentMemoryTests
{
    private TestRealm _realm = null!;

    [SetUp]
    public void SetUp() => _realm = new TestRealm();

    [Test]
    public void ClientDrawsWhatTheServerDraws()
    {
        var server = new RandomSpace(_realm, _realm).CreateEntity().SetRandom(1).randomComp!;
        var client = new RandomSpace(_realm, _realm).CreateEntity().EnsureRandomComp();
        // The copy is taken before the first draw, so both streams start from the same state.
        client.CopyFrom(server);

        Assert.That(server.Sample(), Is.EqualTo(270369));
        // The array is built first, so the client draws twice before the server draws its second
        // value; 270369 was the server's first.
        Assert.That(new[] { client.Sample(), client.Sample() }, Is.EqualTo(new[] { 270369, server.Sample() }));
    }

    [Test]
    public void AStreamWithoutASeedStillVaries()
    {
        var random = new RandomSpace(_realm, _realm).CreateEntity().EnsureRandomComp();

        Assert.That(Enumerable.Range(0, 10).Select(_ => random.Sample()).Distinct().Count(), Is.GreaterThan(1));
    }

    [Test]
    public void PositionsAreKnownForFiftyTicks()
    {
        var agent = _realm.AddLocation().EnsureFieldComp().space.CreateEntity().SetPlacementHistory();
        for (var tick = 1; tick <= 100; tick++)
        {
            // x repeats the tick, which lets the lookup below prove that a position belongs to the
            // tick asked for.
            agent.SetPlacement(tick, 0, 0);

            // Nothing runs in this tick, and in this one the agent stands nowhere.
            if (tick == 70)
                agent.RemovePlacementComp();
            // The history records when OnTick runs, so tick 60 leaves a gap. Tick 70 does run, but
            // without a placement; the next pass sets one again.
            if (tick != 60)
                agent.placementHistoryComp!.OnTick();
            if (tick != 100)
                _realm.NextTick();
        }

        // The range also asks for tick 0 and for ticks after 100, neither of which may be known.
        var known = Enumerable.Range(0, 110).Where(tick => agent.placementHistoryComp!.TryGet((Tick)(uint)tick, out var pos) && pos.x == tick);
        Assert.That(known, Is.EqualTo(Enumerable.Range(51, 50).Except([60, 70])));
    }

    [TestCase(PinKind.Downtown, "A B C", Description = "a point for each player")]
    [TestCase(PinKind.FarmPVECoop, "A A B", Description = "one for each clan")]
    [TestCase(PinKind.Task, "1 2 3", Description = "in order")]
    public void EntrancePointsAreBooked(PinKind kind, string points)
    {
        _realm.refs.pinInfoSpace.EnsureEntity(3).SetKind(kind);
        var spawns = _realm.refs.locationInfoSpace.GetEntity(TestRealm.LocationInfoId)!.EnsureSpawnInfoSubspaceComp().space;
        spawns.CreateEntity().SetPlacement(1, 1, 0).SetEntrance();
        spawns.CreateEntity().SetPlacement(2, 2, 0).SetEntrance();
        spawns.CreateEntity().SetPlacement(3, 3, 0).SetEntrance();
        spawns.CreateEntity().SetPlacement(4, 4, 0);

        var location = _realm.AddLocation().SetPin(3, stage: 1);
        var booking = location.EnsureBookSpawnComp();
        var (clan, field) = (Guid.NewGuid(), location.EnsureFieldComp().space);
        // Two players share a clan and the bot has its own, hence "A A B" when points are given by
        // clan.
        FieldEntity[] agents =
        [
            field.CreateEntity().SetPlayer(Guid.NewGuid()).SetClan(clan, ""),
            field.CreateEntity().SetPlayer(Guid.NewGuid()).SetClan(clan, ""),
            field.CreateEntity().SetBot(Guid.NewGuid()).SetClan(Guid.NewGuid(), ""),
        ];

        // ToArray books right here; a lazy query would run again at each use and leave the second
        // round nothing fixed to compare with.
        var booked = agents.Select(agent => booking.FindAndBookSpawnPoint(agent)!.id).ToArray();
        Assert.That(agents.Select(agent => booking.FindAndBookSpawnPoint(agent)!.id), Is.EqualTo(booked), "they come back to their own");
        Assert.That(booking.FindAndBookSpawnPoint(field.CreateEntity()), Is.Null, "neither player nor bot");

        // Letters stand for points drawn at random.
        var wanted = points.Split(' ');
        // Digits are exact ids. Letters compare patterns by first occurrence: "A A B" gives 0 0 2,
        // and so would booked ids 2 2 1.
        if (char.IsDigit(points[0]))
            Assert.That(booked, Is.EqualTo(wanted.Select(uint.Parse)));
        else
            Assert.That(booked.Select((id, i) => Array.IndexOf(booked, id) == Array.IndexOf(wanted, wanted[i])), Is.All.True);
    }
}
