/*
 * Plays a client and a server against each other on a stepped clock and checks that what the
 * client predicts for its own player is what the server then does. The tests build a SteppedGame,
 * give commands through player.core.ops and compare player.agent with player.serverAgent. game.Run
 * and game.RunUntil move both sides, whereas the loops that raise realtimeMs themselves and call
 * game.server.Update let the server go on while the client stands still. The helpers Equip,
 * Reconnect, StallDuringABlow and AttackUntil bring a game into the awkward moment that a test
 * needs, and they have to run before the command under test.
 */
namespace Tarvex.Server.Tests;

public sealed class PredictionTests
{
    /// <summary>
    /// Step of the loops in milliseconds of the game's clock.
    /// </summary>
    private const int FrameMs = 20;
    /// <summary>
    /// Multiplied by 100 where it is used, so the long loops last 100,000 ms of game time, or 5,000
    /// frames of 20 ms.
    /// </summary>
    private const int TickCount = 1000;

    /// <summary>The client is right about each step of its own agent, long before the server can tell.</summary>
    /// <param name="busyMs">How long the client is too busy to read the first state.</param>
    /// <param name="lateMs">By how much the first state is slower than the later ones.</param>
    [TestCase(0, 0)]
    [TestCase(500, 0)]
    [TestCase(0, 500)]
    public void FightGoesTheSameWayOnBothSides(int busyMs, int lateMs)
    {
        using var game = new SteppedGame(RealWorld.Create);
        (game.net.minDelayMs, game.net.maxDelayMs) = (100, 100);
        var player = game.AddPlayer("Wool");
        player.SkipStory();
        player.GoHome(game);
        player.serverAgent!.SetPlacement((Fixed)28.5f, 8, 0);
        player.WalkOut(game);
        var refs = game.server.realm.refs;
        Assert.That(game.Wait(player.core.ops.Enter(refs.pinInfoSpace.FindByIdent("farm_1")!.id, 1, Guid.Empty)), Is.EqualTo(EnterResult.Ok));
        // The client has an agent only once the server's state has come over the slow net, and the
        // commands and positions below need one.
        game.RunUntil(() => player.agent is not null);
        player.core.ops.Join();
        var user = player.serverUser!.entity;
        var rifle = new InventoryStack(refs.itemInfoSpace.FindByIdent("rifle_3")!.id, 1).WithDefaults(refs);
        game.Change(() => user.equipmentComp!.slots[0].Set(rifle));
        game.Run(ms: 500);
        // Even with both parameters at zero the connection is made anew, so the comparison starts
        // from a fresh first state in all three cases.
        Reconnect(game, player, busyMs, lateMs);

        // Both lists begin with the client's position, because Add looks at the last element. A
        // server that stood elsewhere at this moment would record one place more and fail the
        // count below.
        var (predicted, actual) = (new List<FixedPoint> { player.position }, new List<FixedPoint> { player.position });
        // Only Watch moves the clock, so the loop would never end without it.
        for (var endMs = game.timer.realtimeMs + TickCount * 100; game.timer.realtimeMs < endMs;)
        {
            // Filled up before each frame, or the enemies could kill the player and end the fight
            // early.
            user.SetHealth(100, 100);
            Fight(player);
            Watch();
        }

        // Long enough for a reload to end on both sides: the client finishes it a little before the server.
        player.Stop();
        // 200 frames of 20 ms are 4,000 ms. They also let the server walk the last steps, which
        // the client has already taken; without them its list would be shorter.
        for (var i = 0; i < 200; i++)
            Watch();

        // Directions are rounded on their way, which may cost a hundredth.
        Assert.That(user.growthComp!.xp, Is.GreaterThan(0), "somebody went flat");
        // The lists hold changes of place and no times, so the server may be later but must take
        // the same steps. More than 1000 / 20 = 50 of them are asked for, since a player who just
        // stands there would prove nothing.
        Assert.That(predicted, Has.Count.EqualTo(actual.Count).And.Count.GreaterThan(TickCount / 20));
        // Zip stops at the end of the shorter list, so this says something about the whole way
        // only because the counts have been compared before.
        Assert.That(predicted.Zip(actual, (own, server) => (float)own.DistanceTo(server)), Has.All.LessThan(0.05f));
        Assert.That(((FieldEntity)player.agent!).activityCounterComp!.val, Is.EqualTo(player.serverAgent!.activityCounterComp!.val));
        // Equal places tell nothing about shots: the charge left in the weapon differs if one side
        // fired or reloaded when the other did not.
        Assert.That(player.core.world.me.equipment!.slots[0].stack.charge, Is.EqualTo(user.equipmentComp!.slots[0].charge));
        Assert.That(game.errors, Is.Empty);

        // Both positions are read after the same frame, when client and server have had the same
        // time.
        void Watch()
        {
            game.Run(FrameMs);
            Add(predicted, player.position);
            Add(actual, player.serverPosition);
        }
    }

    /// <summary>
    /// The server ends the dance by itself with StopActivity, without a command from the client,
    /// which can therefore learn of it only from the server's state. A message takes up to 250 ms,
    /// so 1,000 ms are plenty.
    /// </summary>
    [TestCase(ActivityType.EmoteDance1)]
    [TestCase(ActivityType.EmoteJoy)]
    public void WhoIsHitStopsDancingOnBothSides(ActivityType feeling)
    {
        using var game = new SteppedGame(RealWorld.Create);
        (game.net.minDelayMs, game.net.maxDelayMs) = (150, 250);
        var player = game.AddPlayer("Wool");
        player.core.ops.Join();
        game.Run(ms: 500);
        var (shown, agent) = (player.agent!, player.serverAgent!);
        player.core.ops.Emote(feeling);
        game.Run(ms: 1000);
        // Without this check the last one could pass although nobody had ever danced.
        Assert.That((shown.GetActivity(), agent.GetActivity()), Is.EqualTo((feeling, feeling)));

        game.Change(agent.StopActivity);
        game.Run(ms: 1000);
        Assert.That(shown.GetActivity(), Is.EqualTo(ActivityType.Move));
    }

    /// <summary>Also while the client removes the hits of the tick before.</summary>
    [Test]
    public void EveryBlowThatThePlayerGetsIsShown()
    {
        using var game = new SteppedGame(RealWorld.Create);
        (game.net.minDelayMs, game.net.maxDelayMs) = (50, 50);
        var player = game.AddPlayer("Wool");
        var (agent, watch) = (player.serverAgent!, new BlowWatch(player));
        // The watch runs inside the client, as one of the systems that execute when the server's
        // state comes in, and so sees the hits as a screen would.
        player.core.serverSystemContainer.SetSystem(watch);
        player.core.ops.Join();
        game.Change(() =>
        {
            // Five enemies on the same spot strike for 100 seconds, and the player has to outlive
            // them for the hits to go on.
            agent.SetImmortal();
            foreach (var mob in (ReadOnlySpan<string>)["mob_bat", "mob_pistol", "mob_rifle", "mob_big_bat", "mob_big_pistol"])
                agent.space.CreateEnemy(game.server.realm.refs.mobInfoSpace.FindByIdent(mob)!, agent.placementComp!.GetPlacement(), Team.EnemyA);
        });

        var (dealt, lastTick) = (0, agent.currentTick);
        for (var endMs = game.timer.realtimeMs + TickCount * 100; game.timer.realtimeMs < endMs; game.Run(FrameMs))
        {
            // Several frames fall into one tick, and its damage stays visible in them. With
            // lastTick at 7, frames that see ticks 7, 8, 8 and 9, damaged throughout, count two.
            if (agent.currentTick != lastTick && agent.damageComp is not null)
                dealt++;
            lastTick = agent.currentTick;
        }

        // Ends the blows before the totals are compared. The 500 ms then bring the client what is
        // still on its way, which takes 50 ms, or its count would lag behind.
        game.Change(() => agent.SetHealth(0, 100));
        game.Run(ms: 500);
        // Keeps the next check from passing with zero on both sides.
        Assert.That(dealt, Is.GreaterThan(100));
        Assert.That(watch.count, Is.EqualTo(dealt));
    }

    /// <summary>The server makes up for commands that it had to wait for, but never so that the next one would come too early.</summary>
    [Test]
    public void BandageRightAfterReloadingHelpsAlsoAfterALateFrame()
    {
        using var game = new SteppedGame(RealWorld.Create);
        var player = game.AddPlayer("Wool");
        player.core.ops.Join();
        var (refs, equipment) = (game.server.realm.refs, player.serverUser!.entity.equipmentComp!.slots);
        game.Change(() =>
        {
            // Charge 0 gives the reload something to do.
            equipment[0].Set(new InventoryStack(refs.itemInfoSpace.FindByIdent("shotgun_1")!.id, 1).WithDefaults(refs).WithCharge(0));
            equipment[2].Set(new InventoryStack(refs.itemInfoSpace.FindByIdent("bandages")!.id, 2));
        });
        // The items are set on the server, while the command below takes the bandages from the
        // client's own view, so that has to be up to date first.
        game.Run(ms: 1000);
        // The client's late frame: the clock and the server go on for 700 ms, in 35 updates, and
        // the client gets none.
        for (var endMs = game.timer.realtimeMs + 700; game.timer.realtimeMs < endMs; game.timer.realtimeMs += FrameMs)
            game.server.Update();

        player.core.ops.Reload();
        // Two waits are needed. The agent is still in Move here, so waiting for Move alone would
        // be over before the reload has begun.
        game.RunUntil(() => player.agent!.GetActivity() == ActivityType.Reload);
        game.RunUntil(() => player.agent!.GetActivity() == ActivityType.Move);
        player.core.ops.ConsumeItem(player.core.world.me.equipment!.slots[2]);
        game.Run(ms: 2000);
        // Two bandages less one: a server that still thought the player busy would have left both.
        Assert.That(equipment[2].count, Is.EqualTo(1));
    }

    /// <summary>A server that is done with a blow a little sooner must not begin one more, of which the client knows nothing.</summary>
    [Test]
    public void BandageRightAfterABlowHelpsAlsoAfterALateFrame()
    {
        using var game = new SteppedGame(RealWorld.Create);
        var player = game.AddPlayer("Wool");
        player.core.ops.Join();
        var equipment = Equip(game, player, "bat_0");
        StallDuringABlow(game, player);

        // The button stays down through the rest of the blow, so the bandage follows in the very
        // frame in which the client sees its end.
        AttackUntil(game, player, isStriking: false);
        player.core.ops.ConsumeItem(player.core.world.me.equipment!.slots[2]);
        game.Run(ms: 2000);
        Assert.That(equipment[2].count, Is.EqualTo(1));
    }

    /// <summary>
    /// The client leaves out ticks until its clock agrees with the server's. Left out of a blow, one would end it too early for the server.
    /// </summary>
    [Test]
    public void BandagesRightAfterABlowHelpAlsoWhileTheClockIsSet()
    {
        using var game = new SteppedGame(RealWorld.Create);
        var player = game.AddPlayer("Wool");
        player.core.ops.Join();
        var equipment = Equip(game, player, "bat_0");
        // Each round waits 100 ms longer after the new connection, from 0 to 900 ms, so that the
        // blow meets the correction of the clock at ten different points.
        for (var round = 0; round < 10; round++)
        {
            // Back to five, since each round uses up one and expects four.
            game.Change(() => equipment[2].Set(equipment[2].stack.WithCount(5)));
            Reconnect(game, player, busyMs: 0, lateMs: 1000);
            game.Run(ms: 100 * round);

            // Both calls are needed: with isStriking false the helper returns at once while no
            // blow has begun.
            AttackUntil(game, player, isStriking: true);
            AttackUntil(game, player, isStriking: false);
            player.core.ops.ConsumeItem(player.core.world.me.equipment!.slots[2]);
            game.Run(ms: 2000);
            Assert.That(equipment[2].count, Is.EqualTo(4), $"{round}");
        }
    }

    /// <summary>Otherwise nobody would tell the server to stop.</summary>
    [TestCase("aim")]
    [TestCase("throw")]
    [TestCase("poo")]
    public void WhatTheClientRefusesDuringABlowTheServerDoesNotDoEither(string what)
    {
        using var game = new SteppedGame(RealWorld.Create);
        var player = game.AddPlayer("Wool");
        player.core.ops.Join();
        Equip(game, player, "bat_0");
        game.Change(() => player.serverUser!.entity.SetFoodConsumed(3));
        StallDuringABlow(game, player);

        var (ops, place, done) = (player.core.ops, player.position, new HashSet<ActivityType>());
        for (var endMs = game.timer.realtimeMs + 2000; game.timer.realtimeMs < endMs; game.Run(FrameMs))
        {
            done.Add(player.serverAgent!.GetActivity());
            // Commands are given only while the client itself sees a blow, which is when it
            // refuses them. Another activity on the server must therefore come from a command that
            // the client did not carry out.
            if (player.agent!.GetActivity() != ActivityType.Attack)
                continue;

            if (what == "aim")
                ops.Aim(place.x, place.y);
            else if (what == "throw")
                ops.ThrowGrenade(place.x, place.y);
            else
                ops.Poo();
        }

        // The order does not matter, but both must have occurred and nothing else: an aim, for
        // instance, would be a third element.
        Assert.That(done, Is.EquivalentTo(new[] { ActivityType.Attack, ActivityType.Move }));
    }

    /// <summary>The item that the client has already moved is gone on the server.</summary>
    [Test]
    public void ScreensHearOfAMistakenMoveOfItems()
    {
        using var game = new SteppedGame(RealWorld.Create);
        (game.net.minDelayMs, game.net.maxDelayMs) = (100, 100);
        var player = game.AddPlayer("Wool");
        var slots = player.serverUser!.entity.inventoryComp!.slots;
        game.Change(() => slots[0].Set(new InventoryStack(1, 7)));
        game.Run(ms: 1000);

        var observer = new ReactiveSystem();
        // The observer has to be in place before the drag, or it would miss the signals that the
        // test is about.
        player.core.serverSystemContainer.SetSystem(observer);
        var inventory = player.core.world.me.inventory!;
        var shown = new List<uint>();
        observer.GetSignal(inventory).Bind(() => shown.Add(inventory.slots[1].stack.count));

        // The client moves the seven at once. The server's slot is cleared right after, before the
        // command can arrive over a net that takes 100 ms, so the server finds nothing to move.
        player.core.ops.DragItem(inventory.slots[0], inventory.slots[1]);
        game.Change(slots[0].Clear);
        game.Run(ms: 100);
        // The server's answer cannot be back after 100 ms, which the command alone needs, so the
        // client still shows its own guess.
        Assert.That(inventory.slots[1].stack.count, Is.EqualTo(7));

        game.Run(ms: 1000);
        Assert.That(inventory.slots[1].isEmpty);
        // The slot may be right while the screens are not: the last signal must have come after
        // the correction and shown the zero.
        Assert.That(shown[^1], Is.Zero);
        Assert.That(shown, Has.Count.GreaterThan(1));
    }

    /// <summary>
    /// Decides from the client's world alone, as a person would. It walks to the nearest living
    /// hostile mob, reloads when the weapon is empty, and otherwise attacks if the mob is closer
    /// than 3. With nobody left it gives no command.
    /// </summary>
    private static void Fight(SteppedClient player)
    {
        var field = player.core.world.GetCurrentFieldSpace()!;
        var agent = player.agent!;
        var enemy = field.Where(entity => entity.mob is not null && agent.IsHostileTo(entity) && !entity.GetActivity().IsKindOfDeath())
            .MinBy(entity => entity.GetPosition().DistanceTo(player.position));
        if (enemy is null)
            return;

        player.WalkTowards(enemy.GetPosition());
        if (player.core.world.me.equipment!.slots[0].stack.charge == 0)
            player.core.ops.Reload();
        else if (agent.DistanceTo(enemy, FieldExtensions.GetDistanceContext.Default) < 3)
            player.core.ops.Attack(enemy.id);
    }

    /// <summary>Also when that tick has no other command.</summary>
    [Test]
    public void WhoCannotThrowThereStopsAimingOnBothSides()
    {
        using var game = new SteppedGame(RealWorld.Create);
        var player = game.AddPlayer("Wool");
        player.core.ops.Join();
        Equip(game, player, "bat_0");
        player.core.ops.Aim(player.position.x, player.position.y);
        game.Run(ms: 500);
        // The server must be aiming before the throw, or the Move at the end would prove nothing.
        Assert.That(player.serverAgent!.GetActivity(), Is.EqualTo(ActivityType.Aim));

        player.core.ops.ThrowGrenade(player.position.x + 90, player.position.y);
        game.Run(ms: 1000);
        Assert.That((player.agent!.GetActivity(), player.serverAgent!.GetActivity()), Is.EqualTo((ActivityType.Move, ActivityType.Move)));
    }

    /// <summary>
    /// Slot 0 gets the weapon, slot 2 two bandages and slot 3 three grenades, and the tests count
    /// on these places. What comes back are the server's own slots, so a caller sees later changes
    /// in them. The last second lets the client hear of the items.
    /// </summary>
    private static IReadOnlyList<InventorySlot> Equip(SteppedGame game, SteppedClient player, string weapon)
    {
        var (refs, equipment) = (game.server.realm.refs, player.serverUser!.entity.equipmentComp!.slots);
        game.Change(() =>
        {
            equipment[0].Set(new InventoryStack(refs.itemInfoSpace.FindByIdent(weapon)!.id, 1).WithDefaults(refs));
            equipment[2].Set(new InventoryStack(refs.itemInfoSpace.FindByIdent("bandages")!.id, 2));
            equipment[3].Set(new InventoryStack(refs.itemInfoSpace.FindByIdent("impact_grenade")!.id, 3));
        });
        game.Run(ms: 1000);
        return equipment;
    }

    /// <summary>
    /// The first state sets the client's clock. If the later ones are quicker, the clock is late from then on, and has to be corrected.
    /// </summary>
    private static void Reconnect(SteppedGame game, SteppedClient player, int busyMs, int lateMs)
    {
        // Only the lower limit is remembered and later given to both, so the delay is a fixed one
        // after this call.
        var delayMs = game.net.minDelayMs;
        game.net.minDelayMs = game.net.maxDelayMs = delayMs + lateMs;
        player.core.RestartConnection();
        game.RunUntil(() => player.core.sessionStatus == SessionStatus.Syncing);
        // The client gets no update for busyMs and cannot read what arrives: 500 ms are 25 updates
        // of the server alone, and 0 skips the loop.
        for (var endMs = game.timer.realtimeMs + busyMs; game.timer.realtimeMs < endMs; game.timer.realtimeMs += FrameMs)
            game.server.Update();
        // The delay may drop only after the first state has been taken in, otherwise that state
        // would be as quick as the later ones and the clock would start out right.
        game.RunUntil(() => player.core.sessionStatus == SessionStatus.Online && player.agent is not null);
        game.net.minDelayMs = game.net.maxDelayMs = delayMs;
        game.Run(lateMs);
    }

    /// <summary>One frame of the client is late, so that the server is ahead of it.</summary>
    private static void StallDuringABlow(SteppedGame game, SteppedClient player)
    {
        AttackUntil(game, player, isStriking: true);
        // 300 ms, or 15 updates, in which the server carries on with the blow and the client does
        // not.
        for (var endMs = game.timer.realtimeMs + 300; game.timer.realtimeMs < endMs; game.timer.realtimeMs += FrameMs)
            game.server.Update();
        // Given before the client's next frame, so that the button is still down when it catches
        // up.
        player.core.ops.Attack(0);
        game.Run(FrameMs);
    }

    /// <summary>Holds the button down until a blow has begun, or is over.</summary>
    private static void AttackUntil(SteppedGame game, SteppedClient player, bool isStriking) => game.RunUntil(() =>
    {
        // True as soon as the client's agent is in the wanted state. An agent in Move ends a wait
        // for false at once, without a command, and keeps a wait for true going.
        if ((player.agent!.GetActivity() == ActivityType.Attack) == isStriking)
            return true;

        player.core.ops.Attack(0);
        return false;
    });

    /// <summary>
    /// Keeps changes only: A, A, B, A becomes A, B, A. The list must not be empty.
    /// </summary>
    private static void Add(List<FixedPoint> places, FixedPoint place)
    {
        if (place != places[^1])
            places.Add(place);
    }

    /// <summary>Counts the ticks in which the server's state shows hits on the player.</summary>
    private sealed class BlowWatch(SteppedClient player) : IExecuteSystem
    {
        public int count { get; private set; }

        public void Execute()
        {
            // Hits that the client merely predicted do not count, nor does a moment without an
            // agent. Several hits in one state count once, like the ticks that the test adds up.
            if (player.agent is FieldEntity { damageComp: not null } agent && !agent.IsCompPredicted(TarvexMeta.FieldSpaceComponentIds.Damage))
                count++;
        }
    }
}
