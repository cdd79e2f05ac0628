using System.Collections.Concurrent;

namespace Tarvex.Server;

/// <summary>
/// The one thread that touches state. Whoever answers a web request hands over a job and waits for its result.
/// </summary>
public sealed class MainLoop(IQzLogger logger)
{
    private readonly ConcurrentQueue<Action> _jobs = [];

    // Waits in the system at once. What spins first, such as SemaphoreSlim, uses up the time slice that the next tick needs on a busy machine.
    private readonly AutoResetEvent _arrived = new(false);

    public Task<T> Run<T>(Func<T> job)
    {
        var source = new TaskCompletionSource<T>(TaskCreationOptions.RunContinuationsAsynchronously);
        _jobs.Enqueue(() =>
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
        _arrived.Set();
        return source.Task;
    }

    /// <summary>
    /// Does what waits, and goes on waiting for more until the time is over. What is left then waits for the next time: whoever asks
    /// without end must not stop the game.
    /// </summary>
    public void Execute(int forMs)
    {
        var endMs = Environment.TickCount64 + forMs;
        for (long leftMs = forMs; leftMs > 0; leftMs = endMs - Environment.TickCount64)
        {
            if (_jobs.TryDequeue(out var job))
                job();
            else
                _arrived.WaitOne((int)leftMs);
        }
    }
}
