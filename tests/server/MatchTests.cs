/*
 * Plays arena matches and the weekly boards that they feed, with two clients, Wool and Felt, on a
 * server that is stepped through time. SetUp brings both into the lobby, and the tests go on from
 * there: they ask through core.ops, alter server state in Change, let time pass with Run or
 * RunUntil, and compare what server and client hold. Schedules are shortened, so a match starts
 * and ends within minutes of game time. TearDown fails a test that leaves errors behind, so tests
 * that provoke some clear them first.
 */
using System.Text.Json.Nodes;
using static Tarvex.Core.UserExtensions;

namespace Tarvex.Server.Tests;

public sealed class MatchTests
{
    private const uint Lobby = 30;
    /// <summary>
    /// Used both as the id to register for and, in GetBoard, as the id of the board on which the
    /// points of that match appear.
    /// </summary>
    private const uint Delicates = 1;
    /// <summary>
    /// Item id of the stack in a weekly prize whose count is added to money.chaching.
    /// </summary>
    private const uint Chachings = 52;

    private SteppedGame _game = null!;
    private SteppedClient _wool = null!;
    private SteppedClient _felt = null!;

    /// <summary>
    /// Built anew at each use, so it holds the new client after a test has replaced _wool.
    /// </summary>
    private SteppedClient[] both => [_wool, _felt];
    /// <summary>
    /// Also true while no match has a place yet, so tests wait for locationMatch before they wait
    /// for this.
    /// </summary>
    private bool areMatchesOver => _game.server.realm.locationSpace.entities.All(it => it.matchComp is null);

    [SetUp]
    public void SetUp()
    {
        _game = new SteppedGame(CreateHastyWorld);
        (_wool, _felt) = (_game.AddPlayer("Wool"), _game.AddPlayer("Felt"));
        foreach (var player in both)
        {
            player.SkipStory();
            // Level 5 is enough for Delicates and too low for match 2, and the first test relies
            // on both.
            _game.Change(() => player.serverUser!.entity.SetGrowth(1000, 5));
            player.WalkOut(_game);
        }

        // Enter is refused while a player is still somewhere, so both must be out before they ask
        // for the lobby.
        _game.RunUntil(() => both.All(player => player.core.world.me.location is null));
        foreach (var player in both)
        {
            Assert.That(_game.Wait(player.core.ops.Enter(Lobby, 1, Guid.Empty)), Is.EqualTo(EnterResult.Ok));
            // An Ok from Enter does not yet mean that the client has its agent, and Join is sent
            // once it has.
            _game.RunUntil(() => player.agent is not null);
            player.core.ops.Join();
        }
    }

    [TearDown]
    public void TearDown()
    {
        Assert.That(_game.errors, Is.Empty);
        _game.Dispose();
    }

    [Test]
    public void TwoPlayersAndBotsFightFromRegistrationToReward()
    {
        var log = new EconomyLog();
        _wool.core.AddTracker(log);
        var next = _game.Wait(_wool.core.ops.GetMatches());
        Assert.That(next.Select(match => match.id), Is.EqualTo(new[] { 1, 2, 3 }));
        Assert.That(_game.Wait(_wool.core.ops.MatchRegister(2)), Is.False, "for level 12");
        Assert.That(_game.Wait(_wool.core.ops.MatchRegister(Delicates)), Is.True);
        // Withdrawing must leave the way open, since the loop below registers Wool for the same
        // match again.
        Assert.That(_game.Wait(_wool.core.ops.MatchUnregister()), Is.True);
        foreach (var player in both)
            Assert.That(_game.Wait(player.core.ops.MatchRegister(Delicates)), Is.True);

        // Starts come every 600 ticks of 100 ms, so the next one is at most 600 ticks away.
        Assert.That(_wool.core.world.me.match!.startTick - _wool.core.time.serverTick, Is.InRange(1, 600));
        _game.RunUntil(() => both.All(player => player.core.world.locationMatch is not null && player.agent is not null), withinMs: 60000);
        foreach (var player in both)
            player.core.ops.Join();

        var location = _game.server.realm.GetCurrentFieldSpace(_wool.serverUser!.entity).space!;
        Assert.That(_felt.core.world.locationMatch!.nicks, Has.Count.EqualTo(MatchKeeper.Size).And.Unique.And.SupersetOf(new[] { "Wool", "Felt" }));
        Assert.That((location.players.count, location.bots.count), Is.EqualTo((2, MatchKeeper.Size - 2)));
        Assert.That(location.bots.Select(bot => bot.mobComp!.id), Is.All.InRange(230, 233), "beginners meet beginners");
        // The 100 ticks are the waiting time set in CreateHastyWorld, which is 10 seconds.
        Assert.That((_wool.agent!.activity!.type, _wool.agent.GetActivityDuration()), Is.EqualTo((ActivityType.Wait, 100)), "a client counts down by it");
        Assert.That(_game.Wait(_felt.core.ops.GetLocations(location.location.pinComp!.id, 1)).Single().expireTick,
            Is.EqualTo(_felt.core.world.locationMatch.expireTick), "as its pin on the map shows it");
        // ToList takes the positions now. Left as a query, it would be worked out at the later
        // comparison and give the moved positions on both sides.
        var botsAtStart = location.bots.Select(bot => bot.GetPosition()).ToList();

        // Gets past the 10 seconds of waiting, after which the fight is on.
        _game.Run(ms: 10500);
        Assert.That(_wool.agent.activity!.type, Is.EqualTo(ActivityType.Move));
        // The points put Felt first and Wool second. Health 0 brings the fake death that is
        // checked below. With 5000 in the purse, the refused edit that follows cannot be put down
        // to its price.
        _game.Change(() =>
        {
            _wool.serverAgent!.AddMatchPoints(20000);
            _felt.serverAgent!.AddMatchPoints(40000);
            _wool.serverUser.entity.SetHealth(0, 100);
            _wool.serverUser.entity.AddMoney(5000, 0);
        });
        var bot = _felt.core.world.locationMatch.nicks.Except(["Wool", "Felt"]).First();
        Assert.That(_game.Wait(_wool.core.ops.EditPlayer(bot, Gender.Male, 0, 0, 0, 0)), Is.False, "points go by names");
        _game.Run(ms: 500);
        Assert.That(_wool.agent.activity!.type, Is.EqualTo(ActivityType.FakeDeath));
        Assert.That(location.bots.Select(bot => bot.GetPosition()), Is.Not.EqualTo(botsAtStart), "they look for a fight");

        // 60 seconds, and everybody is back in the lobby with what the place was worth.
        _game.RunUntil(() => both.All(player => player.core.world.me is { match: null, pin.id: Lobby, location: not null }), withinMs: 60000);
        Assert.That((_felt.serverUser!.inboxSpace.count, _wool.serverUser.inboxSpace.count), Is.EqualTo((3, 1)), "first and second");
        Assert.That(both.Select(player => player.serverUser!.entity.matchNotPlayedComp), Is.All.Null);
        // It was set to 0 during the match, so the way back to the lobby has to refill it.
        Assert.That(_wool.serverUser.entity.healthComp!.val, Is.EqualTo(_wool.serverUser.entity.healthComp.max));
        Assert.That(log.actions, Is.EqualTo(new[] { TrackAction.Enter, TrackAction.Arena_Start, TrackAction.Arena_Finish, TrackAction.Enter }));
        var best = GetBoard(_wool);
        Assert.That(best["top"]!.AsArray().Select(entry => (string)entry!["nick"]!), Is.EqualTo(new[] { "Felt", "Wool" }));
        // The history and the component on the player are two views of one score and must agree.
        Assert.That((uint)best["me"]!["score"]!, Is.EqualTo(_wool.serverUser.entity.leaderboardComp!.points[0]).And.GreaterThan(100));

        // The empty arena goes; the matches go on.
        _game.Run(ms: 8000);
        Assert.That(_game.server.realm.locationSpace.entities.Count(it => it.matchComp is not null), Is.Zero);
        Assert.That(_game.Wait(_wool.core.ops.MatchRegister(Delicates)), Is.True);
    }

    /// <summary>
    /// Both register, then Felt's connection goes and Wool walks off to the farm. Wool is online
    /// but elsewhere, so he is warned and then loses the match, while Felt's character is taken
    /// into it without a client.
    /// </summary>
    [Test]
    public void WhoIsInDangerIsWarnedAndMissesTheMatchWhoHasJustLostTheLineDoesNot()
    {
        foreach (var player in both)
            _game.Wait(player.core.ops.MatchRegister(Delicates));
        _game.Remove(_felt);
        _game.RunUntil(() => WalkOut(_wool), withinMs: 20000);
        _game.Wait(_wool.core.ops.Enter(SmallWorld.FarmPin, 1, Guid.Empty));
        _game.RunUntil(() => Hears(_wool, missed: false), withinMs: 2000);
        // Lets the first warning pass out of the client's events, so that one found later is a
        // second warning.
        _game.Run(ms: 200);

        // The condition also checks what must not happen in the meantime: the match may not vanish
        // before the news of it, and the warning may not be repeated.
        _game.RunUntil(() =>
        {
            if (Hears(_wool, missed: true))
                return true;

            Assert.That((_wool.core.world.me.match, Hears(_wool, missed: false)), Is.Not.EqualTo((default(ITarvexUserMatch), false)), "without a word");
            Assert.That(Hears(_wool, missed: false), Is.False, "once is enough");
            return false;
        }, withinMs: 60000);

        Assert.That((_wool.core.world.me.pin!.id, _wool.core.world.me.match), Is.EqualTo((SmallWorld.FarmPin, default(ITarvexUserMatch))));
        var match = _game.server.realm.locationSpace.entities.Single(it => it.matchComp is not null);
        Assert.That(match.matchComp!.nicks, Does.Contain("Felt").And.Not.Contain("Wool"));
        Assert.That(_felt.serverAgent!.space.location, Is.EqualTo(match));

        // A player who stays away still has the match, and is only taken out then.
        _game.RunUntil(() => _felt.serverUser?.entity.matchNotPlayedComp is null, withinMs: 80000);
        // Because of the ?. in it, the wait above would also end if the user were gone. This tells
        // the two cases apart.
        Assert.That(_felt.serverUser, Is.Not.Null);
        _game.RunUntil(() => _felt.serverUser is null);
        // The place itself may be gone by now, which counts as empty.
        Assert.That(match.fieldComp?.space.players.count ?? 0, Is.Zero);
    }

    [Test]
    public void WhoIsAwayForAWhileComesBackToHisMatch()
    {
        // 1200 ticks are two minutes, so the match is still running after 75 seconds of absence.
        // The usual 600 would be over.
        _game.server.realm.refs.matchInfoSpace.GetEntity(Delicates)!.SetSchedule(rollPeriod: 600, waiting: 100, duration: 1200);
        _game.Wait(_wool.core.ops.MatchRegister(Delicates));
        _game.RunUntil(() => _wool.core.world.locationMatch is not null, withinMs: 60000);
        var match = _wool.core.world.me.location!.locId;
        _game.Change(() => _wool.serverAgent!.AddMatchPoints(70));
        _game.Remove(_wool);
        _game.Run(ms: 75000);

        _wool = _game.AddClient(_wool.account);
        _game.RunUntil(() => _wool.agent is not null);
        // The same location id shows that it is the old match and not a new one. Wool's nick
        // stands at index 0, and the points at that index have to be there still.
        Assert.That((_wool.core.world.me.location!.locId, _wool.core.world.locationMatch?.nicks[0]), Is.EqualTo((match, "Wool")));
        Assert.That(_wool.serverAgent!.space.location.matchPointsComp!.val[0], Is.GreaterThan(0));
    }

    /// <summary>All have left, the machine sleeps beyond the end, and the first tick after that tidies up.</summary>
    [Test]
    public void MatchThatNobodyIsInAnyMoreEndsAlsoAfterAPause()
    {
        const uint saveInterval = 30;

        _game.Wait(_wool.core.ops.MatchRegister(Delicates));
        _game.RunUntil(() => _wool.core.world.locationMatch is not null, withinMs: 60000);
        // Empties the match of players, as nobody else has registered for it.
        _game.Change(() => _game.server.locations.Leave(_wool.serverUser!));
        _game.Run(ms: 200);
        // Leaps two minutes, past the end of the match, and then goes tick by tick until the next
        // tick is divisible by 30. From tick 1234 that takes 25 more steps to 1259, because 1260
        // is 42 times 30. The tick that tidies up is then also one that falls on the save
        // interval.
        for (_game.timer.realtimeMs += 120_000; ((uint)TimeExtensions.TimeToTick(_game.timer.realtimeMs) + 1) % saveInterval != 0;)
            _game.timer.realtimeMs += TimeExtensions.MsPerTick;

        _game.RunUntil(() => areMatchesOver);
        _game.Run(ms: 200);
        // What the clients have logged over the leap is not the subject here, and TearDown would
        // stumble over it.
        foreach (var player in both)
            player.log.errors.Clear();
    }

    [Test]
    public void WhoseRewardBringsAnErrorIsNotPaidAgainAndAgain()
    {
        foreach (var player in both)
            _game.Wait(player.core.ops.MatchRegister(Delicates));
        _game.RunUntil(() => both.All(player => player.core.world.locationMatch is not null), withinMs: 60000);
        // Both players are in this one match, so emptying its list of deaths makes the reward of
        // each fail.
        _game.Change(() => _wool.serverAgent!.space.location.matchStatsComp!.deathCounts.Clear());

        _game.RunUntil(() => areMatchesOver, withinMs: 80000);
        // A reward that is tried again on each tick would pile up errors until the match is gone.
        // Two errors mean one try for each player.
        Assert.That(_game.log.errors, Has.Count.EqualTo(2), "once for each");
        _game.log.errors.Clear();
    }

    /// <summary>
    /// One player too many splits the match instead of leaving a single one over: 9 become 4 and 5,
    /// and 17 become 5, 6 and 6. The borders fit 17 * 1 / 3 = 5 and 17 * 2 / 3 = 11, rounded down.
    /// </summary>
    [TestCase(8, "1-8")]
    [TestCase(9, "1-4 5-9")]
    [TestCase(17, "1-5 6-11 12-17")]
    public void NobodyFightsAloneOrAgainstVeteransBecauseTheFirstMatchIsFull(int players, string matches)
    {
        // For 8 players this gives 3 6 1 4 7 2 5 8, so Split itself has to bring the levels into
        // order.
        var levels = Enumerable.Range(1, players).OrderBy(level => level % 3).Select(level => (uint)level);
        Assert.That(string.Join(' ', MatchKeeper.Split(levels, level => level).Select(match => $"{match[0]}-{match[^1]}")), Is.EqualTo(matches));
    }

    [TestCase(true, Description = "by the end of the server")]
    [TestCase(false, Description = "by the edge")]
    public void WhoeverLeavesAMatchStandsUnhurtAtItsLobby(bool isRestart)
    {
        _game.Wait(_wool.core.ops.MatchRegister(Delicates));
        _game.RunUntil(() => _wool.core.world.locationMatch is not null && _wool.agent is not null, withinMs: 60000);
        _game.Run(ms: 10500);
        // Health 0 is a fake death inside a match and 5 is a wound. Neither may follow the player
        // out of it.
        _game.Change(() => _wool.serverUser!.entity.SetHealth(isRestart ? 0 : 5, 100));
        _game.Run(ms: 300);
        if (isRestart)
            _game.RestartServer();
        else
            _game.Change(() => _wool.serverUser!.entity.RemoveLocationComp());
        _game.Run(ms: 200);

        var me = _wool.core.world.me;
        Assert.That((me.location, me.match, me.dead, me.pin!.id),
            Is.EqualTo((default(ITarvexUserLocation), default(ITarvexUserMatch), default(ITarvexUserDead), Lobby)));
        Assert.That(me.health!.val, Is.EqualTo(me.health.max));
        Assert.That(_game.Wait(_wool.core.ops.Enter(SmallWorld.HomePin, 1, Guid.Empty)), Is.EqualTo(EnterResult.Ok));
        // A death that was merely put off would show now, in an ordinary place and with time going
        // on.
        _game.Run(ms: 1000);
        Assert.That(me.dead, Is.Null);
    }

    [Test]
    public void WeekEndsWithPlacesAndRewards()
    {
        var linen = _game.AddPlayer("Linen");
        _game.Change(() =>
        {
            // Wool is second of three on board 1, alone on board 2 and missing from board 3, which
            // leads to the places 2, 0, 0 below. His total of 350 is short of the 700 for the last
            // personal reward.
            _game.server.leaderboards.AddPoints(_wool.serverUser!, 1, 200);
            _game.server.leaderboards.AddPoints(_wool.serverUser!, 2, 150);
            _game.server.leaderboards.AddPoints(_felt.serverUser!, 1, 500);
            _game.server.leaderboards.AddPoints(linen.serverUser!, 1, 100);
        });
        _game.RestartServer();
        Assert.That((uint?)GetBoard(_wool)["me"]?["score"], Is.EqualTo(200), "boards outlive the server");
        // The answer is zero for a reward that is paid, asked for twice or not yet earned, so the
        // money and the status below have to show what was really given.
        Assert.That(_game.Wait(_wool.core.ops.TakeLeaderboardPersonalReward(1)), Is.Zero);
        Assert.That(_game.Wait(_wool.core.ops.TakeLeaderboardPersonalReward(1)), Is.Zero);
        Assert.That(_game.Wait(_wool.core.ops.TakeLeaderboardPersonalReward(2)), Is.Zero, "for 700 points");
        Assert.That(_wool.core.world.me.money!.chaching, Is.EqualTo(10), "once");
        Assert.That(_wool.core.world.me.GetLeaderboardPersonalRewardStatus(1), Is.EqualTo(LeaderboardPersonalRewardStatus.Taken));

        var week = EndWeek();
        var me = _wool.core.world.me;
        Assert.That((me.GetLeaderboardsTotalPoints(), me.leaderboardReward!.groupId), Is.EqualTo((0, week)));
        Assert.That(me.leaderboardReward.places, Is.EqualTo(new[] { 2, 0, 0 }), "nobody is the best alone");
        Assert.That(_felt.core.world.me.leaderboardBadge!.count, Is.EqualTo(1));
        Assert.That(me.money!.chaching, Is.EqualTo(10 + 5), "the first step was earned, and not taken");

        // Read before the acknowledgement, which takes leaderboardReward away.
        var reward = me.GetLeaderboardReward(0)!.stacks;
        _wool.core.ops.LeaderboardRewardAck();
        _game.RunUntil(() => _wool.core.world.me.leaderboardReward is null);
        Assert.That(_wool.core.world.me.money!.chaching, Is.EqualTo(15 + reward.Single(stack => stack.itemId == Chachings).count));

        // A ribbon is worn at once, and not exchanged for a lesser one.
        var worn = _wool.serverUser!.entity.chatDecorationComp!;
        Assert.That(reward.Select(stack => stack.itemId), Does.Contain(worn.itemId));
        // A copy of the id, since worn is the live component and would otherwise be compared with
        // itself.
        var ribbon = worn.itemId;
        _game.Change(() => _wool.serverUser.Give(ribbon - 1, 1));
        Assert.That((worn.itemId, _wool.serverUser.inboxSpace.count), Is.EqualTo((ribbon, 0)));
    }

    [Test]
    public void PrizesThatNobodyHasFetchedArriveWithThoseOfTheNextWeek()
    {
        _game.AddPlayer("Linen");
        Win();
        var me = _wool.core.world.me;
        // Taken between the two weeks, when the prize is known and not yet part of the money.
        var (prize, before) = (me.GetLeaderboardReward(0)!.stacks.Single(stack => stack.itemId == Chachings).count, me.money!.chaching);
        Win();
        // The whole gain is the prize of the first week, while that of the second waits to be
        // fetched in its turn.
        Assert.That(me.money.chaching - before, Is.EqualTo(prize));
        Assert.That((me.leaderboardReward!.places[0], me.leaderboardBadge!.count), Is.EqualTo((1, 2)));

        void Win()
        {
            _game.Change(() =>
            {
                // Wool's 50 points beat the 20 of everybody else, so he is first in both weeks.
                foreach (var user in _game.server.realm.users)
                    _game.server.leaderboards.AddPoints(user, 1, user == _wool.serverUser ? 50u : 20u);
            });
            EndWeek();
        }
    }

    /// <summary>
    /// The borders are place 3, after which the reward is the same down to place 8, and 50 points,
    /// below which there is none.
    /// </summary>
    [TestCase(1u, 50u, "match_1_first")]
    [TestCase(3u, 50u, "match_1_third")]
    [TestCase(4u, 50u, "match_1_other")]
    [TestCase(8u, 50u, "match_1_other")]
    [TestCase(8u, 49u, null, Description = "one hit is not enough")]
    public void PlaceDecidesTheReward(uint place, uint points, string? reward) =>
        Assert.That(_game.server.realm.refs.matchInfoSpace.GetEntity(Delicates)!.FindReward(place, points), Is.EqualTo(reward));

    /// <summary>A match a minute, of one minute.</summary>
    private static TarvexRefsWorld CreateHastyWorld()
    {
        var refs = RealWorld.Create();
        // Counted in ticks of 100 ms: 600 are the minute, and the first 100 of a match are spent
        // waiting.
        foreach (var match in refs.matchInfoSpace)
            match.SetSchedule(rollPeriod: 600, waiting: 100, duration: 600);
        return refs;
    }

    /// <summary>
    /// Linen has no points, and still the history lists boards, with the group of the current week
    /// as the single one among them.
    /// </summary>
    [Test]
    public void BoardsOfTheRunningWeekAreThereBeforeAnybodyScores()
    {
        var client = _game.AddPlayer("Linen");
        _game.Run(ms: 500);
        var boards = JsonNode.Parse(_game.server.leaderboards.GetHistory(client.account.id)!.Value.AsSpan())!["leaderboards"]!.AsArray();
        Assert.That(boards.Select(board => (uint)board!["groupId"]!).Distinct(), Is.EqualTo(new[] { client.serverUser!.entity.leaderboardComp!.groupId }));
    }

    /// <summary>
    /// Looks at the events that the client holds at this moment, so a caller has to ask again and
    /// again while time passes.
    /// </summary>
    private static bool Hears(SteppedClient client, bool missed) => client.core.world.events
        .Any(it => it.GetComponent(TarvexMeta.UserEventSpaceComponentIds.MatchAtRisk) is ITarvexUserEventMatchAtRisk news && news.missed == missed);

    /// <summary>
    /// One step of the way out, to be repeated as the condition of RunUntil. It steers for the edge
    /// at small x, lets go at 2 or when there is no agent, and is true once the client has no
    /// location.
    /// </summary>
    private static bool WalkOut(SteppedClient client)
    {
        if (client.agent is not null && client.position.x > 2)
            client.WalkTowards(new FixedPoint(1, 20));
        else
            client.Stop();
        return client.core.world.me.location is null;
    }

    /// <summary>The number of the week that is over.</summary>
    private uint EndWeek()
    {
        var week = _wool.core.world.me.leaderboard!.groupId;
        var (weeks, now) = (_game.server.realm.refs.leaderboardGroupInfoSpace, _game.server.realm.ticker.currentTick);
        // The old week ends at the very tick at which the next begins, so there is no gap between
        // them. The group numbered week + 1 has to exist in the tables.
        weeks.GetEntity(week)!.SetSchedule(Tick.Zero, now);
        weeks.GetEntity(week + 1)!.SetSchedule(now, Tick.MaxValue);
        _game.RunUntil(() => _wool.core.world.me.leaderboard!.groupId == week + 1);
        return week;
    }

    private JsonNode GetBoard(SteppedClient client)
    {
        var history = JsonNode.Parse(_game.server.leaderboards.GetHistory(client.account.id)!.Value.AsSpan())!["leaderboards"]!.AsArray();
        // Single throws if the board is missing or listed for more than one week, so this suits a
        // history with one week in it.
        return history.Single(board => (uint)board!["leaderboardId"]! == Delicates)!;
    }
}
