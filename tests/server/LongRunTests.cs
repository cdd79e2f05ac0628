/*
 * Lets three players act at random over a bad connection for a long time and then checks each
 * client's mirror against the server. DoSomething picks one action per player and second and
 * collects the requests that must be answered. At the end the losses stop, all players come
 * online, and AssertMirrorsServer looks at one after the other. The requests are checked last,
 * after ten more seconds for late answers.
 */
namespace Tarvex.Server.Tests;

public sealed class LongRunTests
{
    private static readonly uint[] Pins = [SmallWorld.HomePin, SmallWorld.TownPin, SmallWorld.FarmPin];

    [Test]
    public void BothSidesAgreeAfterAThousandSecondsOnBadWays()
    {
        const int seed = 7;
        // Game and choices share one seed, so a failure can be run again with the same random
        // numbers.
        using var game = new SteppedGame(seed: seed);
        var random = new Random(seed);
        var operations = new List<Task>();
        var players = new[] { game.AddPlayer("Wool"), game.AddPlayer("Felt"), game.AddPlayer("Linen") };

        for (var second = 0; second < 1000; second++)
        {
            if (second % 20 == 0)
            {
                // Drawn anew every 20 rounds. The longest delay is built on the shortest, so it is
                // never below it, and each chance is 0, 5, 10 or 15 percent.
                game.net.minDelayMs = random.Next(0, 100);
                game.net.maxDelayMs = game.net.minDelayMs + random.Next(0, 100);
                game.net.lossChance = random.Next(0, 4) * 0.05;
                game.net.doubleChance = random.Next(0, 4) * 0.05;
            }

            foreach (var player in players)
                DoSomething(game, player, random, operations);
            game.Run(ms: 1000);
        }

        // Three undisturbed players would add up to 3, so the sum proves that connections did
        // break and come back.
        Assert.That(players.Sum(player => player.core.connectCounter), Is.GreaterThan(10));
        game.net.lossChance = 0;
        foreach (var player in players)
        {
            game.RunUntil(() => player.core.sessionStatus == SessionStatus.Online, withinMs: 60000);
            AssertMirrorsServer(game, player);
        }

        game.Run(ms: 10000);
        Assert.That(operations, Has.Count.GreaterThan(500).And.All.Property("IsCompletedSuccessfully").True);
        Assert.That(game.errors, Is.Empty);
    }

    private static void DoSomething(SteppedGame game, SteppedClient player, Random random, List<Task> operations)
    {
        var core = player.core;
        // Numbers from 7 to 13 have no case of their own, so at least half of all choices are a
        // walk. Cases 1 and 4 turn into one too if their condition fails.
        switch (random.Next(14))
        {
            case 0:
                player.Stop();
                break;
            case 1 when core.sessionStatus == SessionStatus.Online && random.Next(5) == 0:
                _ = core.RestartConnection();
                break;
            case 2:
                core.ops.EnterBattleMode();
                break;
            case 3:
                core.ops.Stealth();
                break;
            case 4 when player.agent is null:
                operations.Add(core.ops.Enter(Pins[random.Next(Pins.Length)], 1, Guid.Empty));
                break;
            case 5:
                // To the edge, and perhaps out of the place.
                player.Walk(0, -1);
                // These two runs move the whole game on by eight seconds, for the other players as
                // well.
                game.Run(ms: 4000);
                player.Stop();
                game.Run(ms: 4000);
                break;
            case 6:
                operations.Add(core.ops.CheckName("Button"));
                operations.Add(core.ops.CheckName("Zip"));
                operations.Add(core.ops.GetClanInvites());
                break;
            default:
                // The upper end of Next is excluded, so each axis gets a value from -1 to 1 in
                // steps of a hundredth.
                player.Walk(random.Next(-100, 101) / (Fixed)100, random.Next(-100, 101) / (Fixed)100);
                break;
        }
    }

    /// <summary>Compares the client's mirror with what the server had in the same tick.</summary>
    private static void AssertMirrorsServer(SteppedGame game, SteppedClient player)
    {
        var mirror = ((TarvexWorld)player.core.world).serverWorld;
        var states = new Dictionary<Tick, string>();
        // The mirror is behind the server, so the server's dumps are kept by tick until there is
        // one for the tick that the mirror has reached. More than 20 are gathered before that
        // counts.
        game.RunUntil(() =>
        {
            var user = player.serverUser!;
            states[game.server.realm.ticker.currentTick] = Dump(user.userSpace, game.server.realm.locationSpace, user.entity);
            return states.ContainsKey(mirror.ticker.currentTick) && states.Count > 20;
        });

        Assert.That(Dump(mirror.userSpace, mirror.locationSpace, mirror.myUser), Is.EqualTo(states[mirror.ticker.currentTick]));
    }

    private static string Dump(UserSpace userSpace, LocationSpace locationSpace, UserEntity user)
    {
        var stream = new VeskWriteStream(4096);
        stream.WriteSpace(userSpace);
        // A user on the map has no location. He then looks up id 0, and only his own space is
        // written.
        if (locationSpace.GetEntity(user.locationComp?.locId ?? 0) is { } location)
            stream.WriteEntity(location);
        return stream.span.ToString();
    }
}
