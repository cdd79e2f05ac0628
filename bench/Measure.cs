using System.Diagnostics;

namespace Bench;

/// <summary>The median time of one run, in microseconds, and what it allocated once warm.</summary>
public readonly record struct Measure(double us, long bytes)
{
    private const int Rounds = 101;

    /// <param name="repeats">Runs per round: enough for a round to last some hundred microseconds.</param>
    public static Measure Of(int repeats, Action action)
    {
        // Long enough for the runtime to compile everything with full optimisation.
        for (var warmUp = Stopwatch.StartNew(); warmUp.ElapsedMilliseconds < 500;)
            action();

        var times = new double[Rounds];
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var round = 0; round < Rounds; round++)
        {
            var start = Stopwatch.GetTimestamp();
            for (var i = 0; i < repeats; i++)
                action();
            times[round] = Stopwatch.GetElapsedTime(start).TotalMicroseconds / repeats;
        }

        var bytes = (GC.GetAllocatedBytesForCurrentThread() - before) / (Rounds * repeats);
        Array.Sort(times);
        return new Measure(times[Rounds / 2], bytes);
    }

    public override string ToString() => $"{us:0.0} us, {bytes} bytes allocated";
}
