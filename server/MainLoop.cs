using System.Collections.Concurrent;

namespace Tarvex.Server;

/// <summary>
/// The one thread that touches state. Whoever answers a web request hands over a job and waits for its result.
/// </summary>
public sealed class MainLoop(IQzLogger logger)
{
    private readonly BlockingCollection<Action> _jobs = [];

    public Task<T> Run<T>(Func<T> job)
    {
        var source = new TaskCompletionSource<T>(TaskCreationOptions.RunContinuationsAsynchronously);
        _jobs.Add(() =>
        {
            try
            {
                source.SetResult(job());
            }
            catch (Exception e)
            {
                logger.LogException(e);
                source.SetException(e);
            }
        });
        return source.Task;
    }

    /// <summary>
    /// Does what waits, and goes on waiting for more until the time is over. What is left then waits for the next time: whoever asks
    /// without end must not stop the game.
    /// </summary>
    public void Execute(int forMs)
    {
        var endMs = Environment.TickCount64 + forMs;
        for (long leftMs = forMs; leftMs > 0 && _jobs.TryTake(out var job, (int)leftMs); leftMs = endMs - Environment.TickCount64)
            job();
    }
}
