/*
 * Starts its clock when constructed and writes two lines when disposed, by which time a logger
 * must be registered.
 */
using System.Diagnostics;
using Ostrel;

namespace TarvexLib;

/// <summary>Logs how long a block took: <c>using var watch = new TarvexStopwatch("sprites loading");</c></summary>
public sealed class TarvexStopwatch(string id) : IDisposable
{
    private readonly Stopwatch _stopwatch = Stopwatch.StartNew();

    public void Dispose()
    {
        const int msPerSecond = 1000;
        const int bytesPerMb = 1 << 20;

        // Stops before the logger is resolved, so that the lookup does not count.
        _stopwatch.Stop();
        var logger = QzInject.Resolve<IQzLogger>()!;
        var ms = _stopwatch.ElapsedMilliseconds;
        var bytes = GC.GetTotalAllocatedBytes();
        // Whole division: 2500 ms shows as 2 sec.
        logger.Log($"{id}: Took {ms} ms ({ms / msPerSecond} sec)");
        logger.Log($"{id}: Allocated {bytes} byte ({bytes / bytesPerMb} Mb)");
    }
}
