using System.Diagnostics;
using Tarvex.Core;
using Tarvex.Server;
using Tarvex.Testing;

namespace Bench;

/// <summary>
/// 200 players who walk about in 10 farms, with all that lives there. Wanted: every tick within 100 ms, half of that free, and memory
/// that stays flat.
/// </summary>
internal static class ServerLoad
{
    private const int PlayerCount = 200;
    private const uint FarmPin = 11;
    private const int Minutes = 5;

    public static void Run()
    {
        using var game = new SteppedGame(RealWorld.Create);
        var random = new Random(1);
        var players = Enumerable.Range(0, PlayerCount).Select(i => game.AddPlayer($"Wool{i}")).ToList();
        players.ForEach(player => player.SkipStory());
        players.ForEach(player => player.Walk(0, -1));
        game.Run(ms: 5000);
        players.ForEach(player => player.Stop());
        game.RunUntil(() => players.All(player => player.core.world.me.location is null), withinMs: 30000);
        players.ForEach(player => _ = player.core.ops.Enter(FarmPin, 1, Guid.Empty));
        game.RunUntil(() => players.All(player => player.agent is not null));
        Console.WriteLine($"{PlayerCount} players in {game.server.realm.locationSpace.count} locations");

        for (var minute = 1; minute <= Minutes; minute++)
        {
            var times = new List<double>();
            for (var second = 0; second < 60; second++)
            {
                foreach (var player in players)
                {
                    if (player.core.world.me.dead is not null)
                        player.core.ops.Reborn();
                    else if (player.core.world.me.location is null)
                        _ = player.core.ops.Enter(FarmPin, 1, Guid.Empty);
                    if (random.Next(3) == 0)
                        player.Walk(random.Next(-100, 101) / (Ostrel.Fixed)100, random.Next(-100, 101) / (Ostrel.Fixed)100);
                }

                for (var tick = 0; tick < 10; tick++)
                {
                    game.Run(ms: 100);
                    times.Add(game.server.lastTickTime.TotalMilliseconds);
                }
            }

            times.Sort();
            var memory = GC.GetTotalMemory(forceFullCollection: true) / 1048576;
            Console.WriteLine($"minute {minute}: tick {times[times.Count / 2]:0.0} ms in the median, {times[^(times.Count / 100)]:0.0} ms "
                + $"for the 99th of 100, {times[^1]:0.0} ms at most; {memory} MB with all clients");
        }
    }
}
