using System.Diagnostics;
using Ostrel;
using Tarvex.Core;
using Tarvex.Server;
using Tarvex.Testing;

namespace Bench;

/// <summary>
/// What a save takes with 1,000 players, all of whom have walked since the last one, while one in ten has also earned something. And what the
/// same players cost in each tick. Wanted: no more than what has changed, and nothing allocated.
/// </summary>
internal static class Saving
{
    private const int PlayerCount = 1000;
    private const int SaveCount = 60;
    private const uint TicksBetween = 30;

    public static void Run()
    {
        using var game = new SteppedGame(RealWorld.Create);
        var server = game.server;
        var players = new PlayerKeeper(
            server.realm, server.market, server.clans, server.leaderboards, game.accounts, server.locations, server.matches, game.saves);
        var town = server.realm.refs.pinInfoSpace.FindByIdent("city")!;
        var users = Enumerable.Range(0, PlayerCount).Select(i => players.GetOrLoad(game.accounts.Create().id)!).ToList();
        users.ForEach(user => server.locations.Enter(user, town));
        game.Run(ms: 1000);

        var (times, written) = (new List<double>(), 0L);
        for (var save = 0; save < SaveCount; save++)
        {
            server.realm.ticker.currentTick += TicksBetween;
            foreach (var (i, user) in users.Index())
            {
                var place = server.realm.GetCurrentFieldSpace(user.entity).agent!.placementComp!;
                place.Set(place.x + (Fixed)0.5, place.y, place.r);
                if (i % 10 == save % 10)
                    user.entity.AddMoney(1, 0);
            }

            var (start, before) = (Stopwatch.GetTimestamp(), CountWritten());
            players.SaveAll();
            times.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);

            // The first ones write everything, and warm up.
            if (save == SaveCount / 2)
                (times, written) = ([], 0);
            else
                written += CountWritten() - before;
        }

        times.Sort();
        Console.WriteLine($"save {times[times.Count / 2]:0.0} ms in the median, {written / times.Count / 1024} KB written");

        var stream = new VeskWriteStream(16384);
        var tick = Measure.Of(1, () =>
        {
            server.realm.ticker.currentTick += 1;
            foreach (var user in users)
            {
                user.BeginTick();
                stream.Reset();
                user.WriteChanges(stream);
            }
        });
        Console.WriteLine($"tick {tick.us / PlayerCount:0.00} us and {tick.bytes / PlayerCount} bytes allocated for each player");
    }

    private static long CountWritten() =>
        File.ReadLines("/proc/self/io").Where(line => line.StartsWith("wchar", StringComparison.Ordinal)).Select(line => long.Parse(line[7..])).Single();
}
