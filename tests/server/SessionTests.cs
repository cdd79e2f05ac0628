/*
 * Plays sessions between a server and its clients in one SteppedGame and checks that both sides
 * agree again after lost packets, delays, restarts and clock changes. Time is stepped by Run,
 * RunUntil and Wait, so tests set the network, the server's pass length or the clock between steps
 * and see the effect in the next ones. The client's position runs ahead of serverPosition while
 * walking, so exact comparisons come after Stop and a pause. connectCounter tells whether a
 * disturbance was survived within the session or by a new one.
 */
using System.Text.Json.Nodes;

namespace Tarvex.Server.Tests;

public sealed class SessionTests
{
    [Test]
    public void PlayerGetsACharacterAndWalks()
    {
        using var game = new SteppedGame();
        var player = game.AddPlayer("Wool");
        var from = player.position;

        player.Walk(1, 0);
        game.Run(ms: 1000);
        player.Stop();
        // The client walks ahead of the server; this pause lets the last input arrive, after which
        // both positions must be exactly equal.
        game.Run(ms: 500);

        Assert.That(player.position.x - from.x, Is.GreaterThan((Fixed)3));
        Assert.That(player.position, Is.EqualTo(player.serverPosition));
        Assert.That(game.errors, Is.Empty);
    }

    /// <summary>
    /// Both sides are replaced in turn: first the server under a connected client, then the client
    /// with the same account. The case with a kill depends on the saves made during the five
    /// seconds of standing still.
    /// </summary>
    [TestCase(false)]
    [TestCase(true)]
    public void PlayerFindsItselfAgainAfterARestartOfEitherSide(bool isKill)
    {
        using var game = new SteppedGame();
        var player = game.AddPlayer("Wool");
        player.Walk(1, 0);
        game.Run(ms: 1500);
        player.Stop();
        game.Run(ms: 5000);
        var position = player.position;

        game.RestartServer(isKill);
        Assert.That(player.position, Is.EqualTo(position));

        game.Remove(player);
        game.Run(ms: 5000);
        player = game.AddClient(player.account);
        game.RunUntil(() => player.agent is not null);
        Assert.That((player.position, player.core.world.me.name?.nick), Is.EqualTo((position, "Wool")));
        Assert.That(game.errors, Is.Empty);
    }

    [Test]
    public void OwnAgentMovesAtOnceAndAWallThatOnlyTheServerKnowsHoldsIt()
    {
        // Delay and loss together make sure that the client has to move by its own prediction and
        // cannot just follow the server.
        using var game = new SteppedGame { net = { minDelayMs = 80, maxDelayMs = 120, lossChance = 0.05 } };
        var player = game.AddPlayer("Wool");
        var from = player.position;

        player.Walk(0, 1);
        game.Run(ms: 200);
        Assert.That(player.position.y, Is.GreaterThan(from.y), "long before the server can answer");

        player.Stop();
        game.Run(ms: 2000);
        var wall = player.serverPosition.y + 2;
        // Put into the server's grid alone, so the client goes on predicting a free way and has to
        // be corrected again and again.
        player.serverAgent!.space.grid.AddDynamicObstacle(new NavGridObstacle(
            new FixedPlacement(player.position.x, wall, 0), new FixedPoint(5, 1), FixedArea.Shape.Square, NavGridMask.Wall));

        player.Walk(0, 1);
        var last = player.position;
        // Watches three seconds in steps of 20 ms. Looking just at the end would miss a player who
        // is thrown back and forth on the way.
        for (var i = 0; i < 150; i++)
        {
            game.Run(ms: 20);
            Assert.That(player.position.DistanceTo(last), Is.LessThan((Fixed)2), "no jump");
            last = player.position;
        }

        player.Stop();
        game.Run(ms: 2000);
        Assert.That(player.position, Is.EqualTo(player.serverPosition));
        Assert.That(player.position.y, Is.LessThan(wall));
    }

    [Test]
    public void WhereDatagramsGetLostAStreamTakesOver()
    {
        // Practically no datagram arrives, so whatever works below has come by the stream. Going
        // online gets 20 seconds, because the client must first find out that datagrams fail.
        using var game = new SteppedGame { net = { lossChance = 0.9999 } };
        var player = game.AddClient();
        game.RunUntil(() => player.core.sessionStatus == SessionStatus.Online, withinMs: 20000);
        Assert.That(game.Wait(player.core.ops.CreatePlayer("Wool", Gender.Male, 0, 0, 0, 0, perk: 14)), Is.True);

        game.RunUntil(() => player.agent is not null);
        player.Walk(1, 0);
        game.Run(ms: 1000);
        Assert.That(player.serverPosition.x, Is.GreaterThan((Fixed)22));
        Assert.That(game.errors, Is.Empty);
    }

    [Test]
    public void HomeKeepsWhatWasBuiltAndWhatLiesInIt()
    {
        using var game = new SteppedGame(RealWorld.Create);
        var player = game.AddPlayer("Wool");
        player.GoHome(game);

        var field = player.serverAgent!.space;
        // Position, rotation and a slot other than the first are chosen so that values reset to
        // their defaults would be noticed.
        var chest = field.CreateBuilding(field.refs.buildingInfoSpace.FindByIdent("home_chest_1")!, 9, 2, rotation: 90);
        chest.inventoryComp!.container.slots[1].Set(new InventoryStack(1, 7));
        game.Run(ms: 4000);
        game.RestartServer(isKill: true);

        var found = player.core.world.GetCurrentFieldSpace()!.Single(it => it.building?.infoId == chest.buildingComp!.infoId);
        var stack = found.inventory!.slots[1].stack;
        Assert.That((found.placement!.r, stack.itemId, stack.count), Is.EqualTo(((Fixed)90, 1u, 7u)));

        // A building that is taken down leaves no changed entity behind. That it is gone must be saved all the same.
        game.Run(ms: 4000);
        // The number seen by the client is used to find the entity on the server, so both must use
        // the same ones.
        game.Change(() => player.serverAgent!.space.GetEntity(found.id)!.Destroy());
        game.Run(ms: 4000);
        game.RestartServer(isKill: true);
        Assert.That(player.core.world.GetCurrentFieldSpace()!.Select(it => it.building?.infoId), Has.None.EqualTo(chest.buildingComp!.infoId),
            "it was taken down");
    }

    /// <param name="speed">The second is that of good boots.</param>
    [TestCase(4)]
    [TestCase(7)]
    public void StallLeavesNoLastingDelayAndThrowsNobodyBack(int speed)
    {
        using var game = new SteppedGame(() =>
        {
            var refs = SmallWorld.Create();
            // Changes the speed on both sides' common content before the game starts; prediction
            // and server would drift apart with different speeds.
            refs.mobInfoSpace.FindByIdent("player")!.SetStats(speed, health: 100, armor: 0);
            return refs;
        });
        var player = game.AddPlayer("Wool");
        player.Walk(1, 0);
        game.Run(ms: 500);
        // Packets sent from now on take 1500 ms. Setting the delay to zero after as long a time
        // lets the held ones and the new ones come in together.
        game.net.minDelayMs = game.net.maxDelayMs = 1500;
        game.Run(ms: 1500);
        game.net.minDelayMs = game.net.maxDelayMs = 0;

        // All that was on its way arrives at once, while the player goes on.
        for (var i = 0; i < 50; i++)
        {
            var last = player.position.x;
            game.Run(ms: 20);
            Assert.That(player.position.x, Is.GreaterThanOrEqualTo(last));
        }

        player.Walk(-1, 0);
        game.Run(ms: 4000);
        // After four seconds of walking back, the client may be ahead by less than 0.6 seconds of
        // way: 2.4 at speed 4 and 4.2 at speed 7. A stall that had left its 1.5 seconds as delay
        // would give 6 and 10.5.
        Assert.That(player.position.DistanceTo(player.serverPosition), Is.LessThan((Fixed)(speed * 0.6f)));
        player.Stop();
        game.Run(ms: 1000);
        Assert.That(player.position, Is.EqualTo(player.serverPosition));
        Assert.That(player.core.connectCounter, Is.EqualTo(1));
    }

    /// <summary>Although there is hardly a free moment in which the server could catch up.</summary>
    [Test]
    public void WhoFightsOnAfterAStallIsNotLateForLong()
    {
        using var game = new SteppedGame(RealWorld.Create);
        var player = game.AddPlayer("Wool");
        player.core.ops.Join();
        Fight(ms: 1000);
        // For two seconds nothing gets through while the attacks go on, so the server is behind by
        // many inputs when the line is back.
        game.net.lossChance = 1;
        Fight(ms: 2000);
        game.net.lossChance = 0;
        Fight(ms: 3000);

        var (askedMs, answer) = (game.timer.realtimeMs, player.core.ops.MarkHint(HintIndex.Tooltip));
        // Fights on while waiting, since a pause would give the server the time to catch up. The
        // check in each round also ends the loop if no answer ever comes.
        for (; !answer.IsCompleted; Fight(ms: 20))
            Assert.That(game.timer.realtimeMs - askedMs, Is.LessThan(1000));

        void Fight(int ms)
        {
            for (; ms > 0; ms -= 20)
            {
                player.core.ops.Attack(0);
                game.Run(ms: 20);
            }
        }
    }

    /// <summary>The first packet sets the client's clock, however late it came.</summary>
    [Test]
    public void WhoBeginsLateDoesNotStayLate()
    {
        using var game = new SteppedGame();
        var player = game.AddPlayer("Wool");
        game.net.minDelayMs = game.net.maxDelayMs = 2000;
        // Not awaited, because the connection gets on only while the game is stepped, as RunUntil
        // does next.
        _ = player.core.RestartConnection();
        game.RunUntil(() => player.core is { connectCounter: 2, sessionStatus: SessionStatus.Online }, withinMs: 60000);
        game.net.minDelayMs = game.net.maxDelayMs = 0;
        // Two minutes with a quick line are given to the clock to lose the two seconds it began
        // with. The answer then has to come within 500 ms and in the same session.
        game.Run(ms: 120_000);

        var askedMs = game.timer.realtimeMs;
        game.Wait(player.core.ops.MarkHint(HintIndex.Tooltip));
        Assert.That(game.timer.realtimeMs - askedMs, Is.LessThan(500));
        Assert.That(player.core.connectCounter, Is.EqualTo(2));
    }

    [Test]
    public void BusyMachineSlowsTheGameAndThrowsNobodyOut()
    {
        using var game = new SteppedGame();
        var player = game.AddPlayer("Wool");
        // Passes this far apart must still be made up for in full: less than a second may be
        // missing after a minute.
        game.serverPassMs = 500;
        game.Run(ms: 60_000);
        Assert.That(GetLostMs(), Is.LessThan(1000), "so seldom is enough");

        // Now the server may fall behind. 120 seconds hold 200 such passes, so losing more than 50
        // ms in each is enough to reach the ten seconds asked for.
        game.serverPassMs = 600;
        game.Run(ms: 120_000);
        Assert.That(GetLostMs(), Is.GreaterThan(10_000));

        // With short passes again, the ticks must run faster than real time until the gap is
        // closed, and all this without a new session.
        game.serverPassMs = 20;
        game.Run(ms: 600_000);
        Assert.That(GetLostMs(), Is.LessThan(500), "ticks tell the time again");

        player.Walk(1, 0);
        game.Run(ms: 1000);
        player.Stop();
        game.Run(ms: 1000);
        Assert.That(player.position, Is.EqualTo(player.serverPosition));
        Assert.That((player.core.connectCounter, game.errors), Is.EqualTo((1, Array.Empty<string>())));

        // Real time less the time the ticks have counted: near zero while they keep up, growing
        // while the game runs slower than the clock.
        long GetLostMs() => game.timer.realtimeMs - game.server.realm.ticker.currentTick.TickToTime();
    }

    /// <param name="ms">How far the clock is set. A few seconds change nothing; more ends all sessions, and they begin anew.</param>
    [TestCase(-4000, 1)]
    [TestCase(4000, 1)]
    [TestCase(-3_600_000, 2)]
    [TestCase(3_600_000, 2)]
    public void ClockThatIsSetStopsNothing(int ms, int sessions)
    {
        using var game = new SteppedGame();
        var player = game.AddPlayer("Wool");
        // Set between two steps, so both sides meet the jump at once. The three seconds after it
        // must also be enough for a new session where one is expected.
        game.timer.realtimeMs += ms;
        game.Run(ms: 3000);

        var from = player.serverPosition;
        player.Walk(1, 0);
        game.Run(ms: 1000);
        Assert.That(player.serverPosition.x - from.x, Is.GreaterThan((Fixed)2));
        Assert.That(player.core.connectCounter, Is.EqualTo(sessions));
    }

    /// <summary>The machine believed for an evening that it was next year.</summary>
    [Test]
    public void ClockThatWasWrongForAnEveningHoldsNothingBack()
    {
        const long days = 362L * 24 * 3600 * 1000;
        using var game = new SteppedGame(RealWorld.Create);
        var player = game.AddPlayer("Wool");
        player.SkipStory();
        game.timer.realtimeMs += days;
        game.RunUntil(() => player.core.connectCounter == 2 && player.agent is not null, withinMs: 60000);
        game.Run(ms: 1000);
        // Leaves something with a time in it in each place that is checked later: timers, scores,
        // a lot and offers, all reckoned from the wrong year.
        game.Change(() =>
        {
            var it = player.serverUser!;
            it.entity.SetNameChangeTimer(it.entity.currentTick + 100).SetGrowth(20000, 12).SetMoney(500, 100);
            game.server.leaderboards.AddPoints(it, board: 1, points: 20);
            game.server.market.Add(it.id, "Wool", 0, new InventoryStack(1, 10), bollars: 1);
            new TradeService(game.server.realm, game.accounts, game.server.market).Execute();
        });
        game.Wait(player.core.ops.CreateClan("Socks", "", ClanImage.First, ClanAccess.Public));
        game.Wait(player.core.ops.TakeDailyBonus());
        game.Wait(player.core.ops.Buy(player.core.refs.bankInfo.FindByIdent("oxv.chachings_subscription_7days")!.id));
        game.Run(ms: 1000);
        game.Wait(player.core.ops.SendMessage(ChatType.Clan, "Is it next year already?"));
        game.Run(ms: 5000);

        // The order matters: the server has to stop while the clock is still wrong, so that its
        // saves carry ticks of the next year. Only then is the clock set back and a new server
        // started on them.
        game.Remove(player);
        game.server.Stop();
        game.timer.realtimeMs -= days;
        game.Replace();
        new TradeService(game.server.realm, game.accounts, game.server.market).Execute();
        player = game.AddClient(player.account);
        game.RunUntil(() => player.core.sessionStatus == SessionStatus.Online);
        game.Run(ms: 1000);

        // The common limit for all checks. Once the clock is right, a time more than a day ahead
        // can stem only from the wrong year and would block its feature for about 362 days.
        var (user, tomorrow) = (player.serverUser!, player.serverUser!.entity.currentTick + TimeExtensions.InTicks(days: 1));
        Assert.That(user.entity.nameChangeTimerComp!.nextTick, Is.LessThanOrEqualTo(tomorrow));
        Assert.That(user.entity.dailyBonusUpdateComp!.nextTick, Is.LessThanOrEqualTo(tomorrow));
        Assert.That(user.entity.tradeComp!.dayUpdateTick, Is.LessThanOrEqualTo(tomorrow));
        // Max passes over entries without the component, so this looks at the latest award among
        // those that have one.
        Assert.That(user.bankSpace.entities.Max(state => state.subscriptionComp?.nextAwardTick), Is.LessThanOrEqualTo(tomorrow));
        Assert.That(user.bankSpace.entities.Max(state => state.accountComp?.lastAwardedTick), Is.LessThanOrEqualTo(tomorrow));
        Assert.That(user.shopSpace.entities.Select(shop => shop.updateComp!.nextTick), Is.Not.Empty.And.All.LessThanOrEqualTo(tomorrow));

        var market = game.server.market;
        // The count matters as much as the time: the player's own lot and the others must all
        // still be there, so throwing out lots from the future would fail as well.
        Assert.That(market.FindOf(Guid.Empty).Concat(market.FindOf(user.id)).Select(lot => lot.created), Has.Exactly(61).LessThan(tomorrow));
        Assert.That(market.offers.FindFor(user.id).Select(offer => offer.expired), Is.Not.Empty.And.All.LessThanOrEqualTo(tomorrow));

        var week = game.server.realm.refs.leaderboardGroupInfoSpace.GetEntity(user.entity.leaderboardComp!.groupId)!;
        var boards = JsonNode.Parse(game.server.leaderboards.GetHistory(user.id)!.Value.AsSpan())!["leaderboards"]!.AsArray();
        Assert.That(week.scheduleComp!.begin, Is.LessThan(tomorrow));
        // The history must speak of the group the player is in now, not of one whose turn comes
        // next year.
        Assert.That(boards.Select(board => (uint)board!["groupId"]!), Is.Not.Empty.And.All.EqualTo(week.id));

        game.Wait(player.core.ops.SendMessage(ChatType.Clan, "No"));
        // Sorted by their ticks as a client might show them. With its old tick, the first line
        // would lie about 362 days after the second and stand behind it.
        var lines = user.clan!.entity.chatComp!.space.entities.OrderBy(line => (uint)line.timeComp!.tick);
        Assert.That(lines.Select(line => line.messageComp?.text).TakeLast(2), Is.EqualTo(new[] { "Is it next year already?", "No" }), "the newest comes last");
    }

    [Test]
    public void AnswerThatWasLostWithTheLineComesAgain()
    {
        using var game = new SteppedGame();
        var player = game.AddPlayer("Wool");
        game.net.minDelayMs = game.net.maxDelayMs = 200;
        var request = player.core.ops.MarkHint(HintIndex.Tooltip);
        // Stops as soon as the server has carried out the request. With 200 ms of delay the answer
        // cannot have arrived, so the restart below cuts it off.
        game.RunUntil(() => player.serverUser!.entity.hintsComp is not null);
        Assert.That(request.IsCompleted, Is.False, "the answer is on its way");

        _ = player.core.RestartConnection();
        // The same task is watched across the new session: whoever asked need not ask again and
        // gets the true result.
        game.RunUntil(() => request.IsCompleted, withinMs: 30000);
        Assert.That(request.Result, Is.True);
    }

    [Test]
    public void SessionThatEndsInTheMiddleOfItsTicksLeavesNothingBehind()
    {
        using var game = new SteppedGame();
        var player = game.AddPlayer("Wool");
        // For 700 ms the states pile up on the way, then the delay falls to zero and they come in
        // one go, so the session ends with further ones still to be worked off.
        game.net.minDelayMs = game.net.maxDelayMs = 700;
        game.Run(ms: 700);
        game.net.minDelayMs = game.net.maxDelayMs = 0;

        // Several states arrive at once. The first of them makes a screen ask for a new session.
        player.core.serverSystemContainer.SetSystem(new ReloadSystem(player.core));
        game.Run(ms: 3000);
        // Exactly one new session: leftovers of the old one must not cause another. The walk
        // afterwards shows that both sides are in step again.
        Assert.That(player.core.connectCounter, Is.EqualTo(2));

        player.Walk(1, 0);
        game.Run(ms: 1000);
        player.Stop();
        game.Run(ms: 1000);
        Assert.That(player.position, Is.EqualTo(player.serverPosition));
        Assert.That(game.errors, Is.Empty);
    }

    [Test]
    public void UnreadableSaveIsLeftAlone()
    {
        using var game = new SteppedGame();
        var player = game.AddPlayer("Wool");
        game.Run(ms: 4000);
        byte[] damaged = [1, 0, 77];
        game.Remove(player);
        // The bytes are written between the end of the old server and the start of the new one, so
        // a last save cannot replace them.
        game.RestartServer(beforeStart: saves => saves.Write(SaveKind.User, player.account.id, damaged));

        game.AddClient(player.account);
        // Six seconds cover two save intervals with the player's client connected. Writing a fresh
        // character over the bytes in that time would destroy what somebody might still rescue.
        game.Run(ms: 6000);
        Assert.That(game.log.errors, Has.Some.Contains("save of Wool").And.Some.Contains("cannot be read"));
        Assert.That(game.saves.Read(SaveKind.User, player.account.id)!.Value.ToArray(), Is.EqualTo(damaged));
    }

    /// <summary>
    /// Runs among the client's systems for server states and asks for a new session from within
    /// one. The flag limits it to one request; otherwise every further state would ask again and
    /// the count of sessions would go on rising.
    /// </summary>
    private sealed class ReloadSystem(ITarvexCore core) : IExecuteSystem
    {
        private bool _isDone;

        public void Execute()
        {
            if (!_isDone)
                core.Reload();
            _isDone = true;
        }
    }
}
