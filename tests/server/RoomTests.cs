/*
 * Checks which players end up together when they enter a place that is meant for groups of a clan.
 * Players come from AddPlayer, become a clan through Unite and enter with Enter, either a certain
 * room from GetRooms or, without a guid, whichever the server picks. Whether two are together is
 * read from the server through PlaceOf. The tests work on the _game that SetUp makes, and TearDown
 * fails them if it has noted errors.
 */
namespace Tarvex.Server.Tests;

public sealed class RoomTests
{
    private const uint Farm = 21;

    private SteppedGame _game = null!;

    [SetUp]
    public void SetUp() => _game = new SteppedGame(RealWorld.Create);

    [TearDown]
    public void TearDown()
    {
        Assert.That(_game.errors, Is.Empty);
        _game.Dispose();
    }

    [Test]
    public void ThreeOfAClanMeetAndBelongTogetherUntilThePlaceEnds()
    {
        var (wool, felt, linen, silk) = (AddPlayer("Wool"), AddPlayer("Felt"), AddPlayer("Linen"), AddPlayer("Silk"));
        Assert.That(Enter(wool), Is.EqualTo(EnterResult.NotOk), "not without a clan");
        Unite("Socks", wool, felt, linen, silk);

        Assert.That(Enter(wool), Is.EqualTo(EnterResult.Ok));
        // Single also checks that Felt, who has not entered yet, sees exactly one room.
        var room = GetRooms(felt).Single();
        Assert.That(Enter(felt, room.guid), Is.EqualTo(EnterResult.Ok));
        _game.RunUntil(() => felt.agent is not null);
        Assert.That(felt.core.world.GetCurrentFieldSpace()!.Any(it => it.name?.nick == "Wool"), "they see each other");
        Assert.That(Enter(linen, room.guid), Is.EqualTo(EnterResult.Ok));
        // Wool, Felt and Linen fill the room, so three is the limit and the fourth is turned away.
        Assert.That(Enter(silk, room.guid), Is.EqualTo(EnterResult.LocationIsOvercrowded));
        Assert.That(Enter(silk), Is.EqualTo(EnterResult.Ok), "but a new one");
        Assert.That(PlaceOf(silk), Is.Not.EqualTo(PlaceOf(wool)));

        // Players who leave come back to the same group, and cannot choose another.
        Leave(felt);
        // Felt has left but still counts, hence 3 and not 2. The 1 is Silk's new group.
        var rooms = GetRooms(felt);
        Assert.That(rooms.Select(it => it.clanMembers.Count), Is.EqualTo(new[] { 3, 1 }));
        Assert.That(Enter(felt, rooms[1].guid), Is.EqualTo(EnterResult.LocationIsUnavailable));
        // Without a guid a player who already belongs to a group returns to it, and no new one is
        // made.
        Assert.That(Enter(felt), Is.EqualTo(EnterResult.Ok));
        Assert.That(PlaceOf(felt), Is.EqualTo(PlaceOf(wool)));
    }

    [Test]
    public void TwoWhoAskForANewGroupAtOnceGetTheSame()
    {
        var (wool, felt, linen) = (AddPlayer("Wool"), AddPlayer("Felt"), AddPlayer("Linen"));
        Unite("Socks", wool, felt, linen);
        Enter(wool);
        // Two requests without a guid, three seconds apart, are taken for one and the same group.
        // Three seconds later the third starts a group of its own, although there is room for it
        // in the first.
        _game.Run(ms: 3000);
        Enter(felt);
        Assert.That(PlaceOf(felt), Is.EqualTo(PlaceOf(wool)));

        _game.Run(ms: 3000);
        Enter(linen);
        Assert.That(PlaceOf(linen), Is.Not.EqualTo(PlaceOf(wool)), "by now it is meant");
    }

    // Town has three entrances, the clan's house two, and a group on a farm has one.
    [TestCase(PinKind.Downtown, 6)]
    [TestCase(PinKind.Clan, 5)]
    [TestCase(PinKind.FarmPVECoop, 3)]
    public void WhoeverArrivesTogetherStandsSideBySide(PinKind kind, int count)
    {
        // There are more friends than entrances, so some must share one: six at three in town, for
        // example, or three at the only one of the farm.
        var friends = Enumerable.Range(0, count).Select(number => AddPlayer($"Wool{number}")).ToArray();
        Unite("Socks", friends);
        var pin = _game.server.realm.refs.pinInfoSpace.entities.First(it => it.kindComp?.val == kind);
        // They enter within one change on the server, without commands from the clients, so that
        // nobody has time to walk away from the entrance before the next arrives.
        _game.Change(() =>
        {
            foreach (var friend in friends)
                _game.server.locations.Enter(friend.serverUser!, pin);
        });

        var (field, places) = (friends[0].serverAgent!.space, friends.Select(friend => friend.serverPosition).ToList());
        // The entrances and the grid are taken from the first friend's field, which is right for
        // the others only if they share it.
        Assert.That(friends.Select(PlaceOf).Distinct().Count(), Is.EqualTo(1));
        var entrances = field.info.spawnInfoSubspaceComp!.space.GetEntrancePoints().Select(it => it.placementComp!.GetPlacement().pos).ToList();
        foreach (var (index, place) in places.Index())
        {
            // Compares each place with the later ones only, so a pair is checked once and no place
            // with itself.
            Assert.That(places.Skip(index + 1).All(other => other.DistanceTo(place) > (Fixed)0.8), $"{index}: {string.Join(", ", places)}");
            // Being near an entrance is not enough: a straight walk from it must be possible too,
            // or a friend might stand behind a wall.
            Assert.That(entrances.Any(entrance => entrance.DistanceTo(place) <= (Fixed)2.1 && field.grid.Raycast(entrance, place, NavGridLayer.Walk).isOk));
            Assert.That(field.IsOnBorders(place), Is.False);
        }
    }

    [Test]
    public void OtherClansShareThePlaceButNotTheRoom()
    {
        var (wool, felt) = (AddPlayer("Wool"), AddPlayer("Felt"));
        Unite("Socks", wool);
        Unite("Gloves", felt);

        Enter(wool);
        Assert.That(GetRooms(felt), Is.Empty);
        Assert.That(Enter(felt, GetRooms(wool).Single().guid), Is.EqualTo(EnterResult.LocationIsUnavailable), "a guessed one");
        // Without a guid Felt comes to the same place as Wool, though the room was neither shown
        // to him nor open to him.
        Enter(felt);
        Assert.That(PlaceOf(felt), Is.EqualTo(PlaceOf(wool)));
    }

    [Test]
    public void WhoChangesHisClanGoesWithTheNewOne()
    {
        var (wool, felt) = (AddPlayer("Wool"), AddPlayer("Felt"));
        Unite("Socks", wool);
        Unite("Gloves", felt);
        Enter(wool);
        // Without the locked components Felt is no longer sent to Wool's place, unlike in the test
        // above. ToList takes a copy of the list before the entities are changed.
        _game.Change(() => wool.serverAgent!.space.entities.ToList().ForEach(thing => thing.RemoveLockedComp()));
        Enter(felt);
        Assert.That(PlaceOf(felt), Is.Not.EqualTo(PlaceOf(wool)), "the first has been emptied");

        // Wool leaves the place first and then the clan. His old group must not hold him any more,
        // or the new clan's room would be unavailable.
        Leave(wool);
        Assert.That(_game.Wait(wool.core.ops.LeaveClan()), Is.True);
        Assert.That(_game.Wait(wool.core.ops.JoinClan(felt.serverUser!.clan!.id)), Is.True);
        Assert.That(Enter(wool, GetRooms(wool).Single().guid), Is.EqualTo(EnterResult.Ok));
        Assert.That(PlaceOf(wool), Is.EqualTo(PlaceOf(felt)));
    }

    [TestCase(false)]
    [TestCase(true)]
    public void ARestartTearsNoGroupApart(bool isKill)
    {
        var (wool, felt, linen) = (AddPlayer("Wool"), AddPlayer("Felt"), AddPlayer("Linen"));
        Unite("Socks", wool, felt, linen);
        Enter(wool);
        Enter(felt, GetRooms(felt).Single().guid);
        // Long enough for Linen's request to count as a new group, so that there are two groups to
        // keep apart.
        _game.Run(ms: 5500);
        Enter(linen);
        _game.RunUntil(() => linen.agent is not null);
        // The server saves about every three seconds, so even a killed one has both groups in its
        // files by now.
        _game.Run(ms: 3500);

        _game.RestartServer(isKill);
        // Nobody enters again after the restart: the places are those that the server has
        // restored.
        Assert.That(PlaceOf(felt), Is.EqualTo(PlaceOf(wool)));
        Assert.That(PlaceOf(linen), Is.Not.EqualTo(PlaceOf(wool)), "the other group");
    }

    [Test]
    public void GroupsMeetMoreMobsAndABoss()
    {
        const uint boss = 93;
        var player = AddPlayer("Wool");
        Unite("Socks", player);

        var mobs = new List<uint[]>();
        // The first pin is for comparison, the second is the farm for groups.
        foreach (var pin in new uint[] { 11, 21 })
        {
            _game.Wait(player.core.ops.Enter(pin, 1, Guid.Empty));
            var field = _game.server.realm.GetCurrentFieldSpace(player.serverUser!.entity).space!;
            // Players are left out, so that only the mobs are compared.
            mobs.Add([.. field.entities.Where(it => it.enemyComp is not null && it.playerComp is null).Select(it => it.mobComp!.id)]);
            Leave(player);
        }

        // The group's place has 14 mobs more and one boss: 30 in the first would mean 45 in the
        // second.
        Assert.That(mobs[1], Has.Length.EqualTo(mobs[0].Length + 14 + 1));
        Assert.That(mobs.Select(it => it.Contains(boss)), Is.EqualTo(new[] { false, true }));
    }

    private SteppedClient AddPlayer(string name)
    {
        var player = _game.AddPlayer(name);
        player.SkipStory();
        player.WalkOut(_game);
        _game.Change(() => player.serverUser!.entity.SetGrowth(20000, 12).SetMoney(500, 0));
        return player;
    }

    /// <summary>
    /// The first player founds the clan and the others join it by its id, so at least one is
    /// needed. For a single player the loop does nothing.
    /// </summary>
    private void Unite(string name, params ReadOnlySpan<SteppedClient> players)
    {
        _game.Wait(players[0].core.ops.CreateClan(name, "", ClanImage.First, ClanAccess.Public));
        foreach (var mate in players[1..])
            _game.Wait(mate.core.ops.JoinClan(players[0].serverUser!.clan!.id));
        _game.Run(ms: 200);
    }

    /// <summary>
    /// The server makes the player leave, without a command from the client, which needs the 200 ms
    /// to hear of it.
    /// </summary>
    private void Leave(SteppedClient player)
    {
        _game.Change(() => _game.server.locations.Leave(player.serverUser!));
        _game.Run(ms: 200);
    }

    /// <summary>
    /// Without a room the guid is empty, which leaves the choice of the group to the server.
    /// </summary>
    private EnterResult Enter(SteppedClient player, Guid room = default) => _game.Wait(player.core.ops.Enter(Farm, 1, room));

    private IReadOnlyList<ILocationInfo> GetRooms(SteppedClient player) => _game.Wait(player.core.ops.GetLocations(Farm, 1));

    private static uint PlaceOf(SteppedClient player) => player.serverUser!.entity.locationComp!.locId;
}
