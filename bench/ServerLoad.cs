/*
 * Puts a steady load of players and mobs on a stepped game server and prints tick times and memory
 * for each minute of game time. Run first brings the players through the story's start and into
 * the farms, then alternates between setting the load right and stepping the game. KeepLoad and
 * AddMob hold the number of mobs and keep the players alive, so that the minutes can be compared
 * with each other.
 */
using Ostrel;
using Tarvex.Core;
using Tarvex.Testing;

namespace Bench;

/// <summary>
/// 200 players who walk about in 10 farms with 50 mobs in each, which hunt them. Wanted: every tick within 100 ms, half of that free, and
/// memory that stays flat.
/// </summary>
internal static class ServerLoad
{
    private const int PlayerCount = 200;
    private const int MobCount = 50;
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
        // Enter is called only once nobody has a location any more; the run gets 30 seconds of
        // game time for that.
        game.RunUntil(() => players.All(player => player.core.world.me.location is null), withinMs: 30000);
        players.ForEach(player => _ = player.core.ops.Enter(FarmPin, 1, Guid.Empty));
        game.RunUntil(() => players.All(player => player.agent is not null));
        game.Run(ms: 5000);
        // The list is taken once, after everyone has an agent, and serves for all the minutes.
        var farms = game.server.realm.locationSpace.entities.Where(location => location.pinComp?.id == FarmPin).ToList();

        for (var minute = 1; minute <= Minutes; minute++)
        {
            var times = new List<double>();
            for (var second = 0; second < 60; second++)
            {
                game.Change(() => KeepLoad(farms, players, random));
                foreach (var player in players)
                {
                    // A player who has dropped out of a farm is sent in again, or the load would
                    // shrink from minute to minute.
                    if (player.core.world.me.location is null)
                        _ = player.core.ops.Enter(FarmPin, 1, Guid.Empty);
                    // About a third of the players turn each second, each axis from -1.00 to 1.00
                    // in steps of 0.01.
                    if (random.Next(3) == 0)
                        player.Walk(random.Next(-100, 101) / (Fixed)100, random.Next(-100, 101) / (Fixed)100);
                }

                for (var tick = 0; tick < 10; tick++)
                {
                    game.Run(ms: 100);
                    times.Add(game.server.lastTickTime.TotalMilliseconds);
                }
            }

            // A minute gives 60 x 10 = 600 times. Sorted, the median is at index 300, the 99th of
            // 100 at 600 - 6 = 594, and the longest at 599.
            times.Sort();
            // The forced collection leaves only what is still in use, and it runs between ticks,
            // outside the times.
            var memory = GC.GetTotalMemory(forceFullCollection: true) / 1048576;
            var crowds = farms.Select(farm => farm.EnsureFieldComp().space.living.Count(it => it.deadComp is null)).ToList();
            Console.WriteLine($"minute {minute}, {farms.Count} farms with {crowds.Min()} to {crowds.Max()} players and mobs: "
                + $"tick {times[times.Count / 2]:0.0} ms in the median, {times[^(times.Count / 100)]:0.0} ms for the 99th of 100, "
                + $"{times[^1]:0.0} ms at most; {memory} MB with all clients");
        }
    }

    /// <summary>Nobody may fall, or the others would have less to do; and each farm has its 50 mobs again.</summary>
    private static void KeepLoad(List<LocationEntity> farms, List<SteppedClient> players, Random random)
    {
        foreach (var player in players)
            player.serverAgent?.SetImmortalLowHp();

        foreach (var farm in farms)
        {
            var field = farm.EnsureFieldComp().space;
            // The dead and the players do not count as mobs. The list is a snapshot, so its count
            // stays the same while mobs are destroyed: with 53 the last 3 go and none is added,
            // with 47 the loop below adds 3.
            var mobs = field.living.Where(it => it is { playerComp: null, deadComp: null }).ToList();
            foreach (var mob in mobs.Skip(MobCount))
                mob.Destroy();
            for (var i = mobs.Count; i < MobCount; i++)
                AddMob(field, random);
        }
    }

    private static void AddMob(FieldSpace field, Random random)
    {
        // The width serves for both axes, so this counts on a square field, and one more than 10
        // wide. With 100 the draw is from 5 to 94, which keeps mobs off the edge.
        var size = (int)field.info.sizeComp!.w;
        var place = field.grid.FindClosestUnblocked(new FixedPoint(random.Next(5, size - 5), random.Next(5, size - 5)), NavGridLayer.Walk);
        field.CreateEnemy(field.refs.mobInfoSpace.FindByIdent("mob_pistol")!, new FixedPlacement(place, random.Next(360)), Team.EnemyA);
    }
}
