namespace Vessel.Scene;

/// <summary>
/// Brings awaiting code back to the loop's thread. One single instance stays current there for the whole run: then code that awaits a
/// completion source goes on inside the call that completes it, and popups rely on that.
/// </summary>
public sealed class MainThread : SynchronizationContext
{
    private static readonly MainThread Instance = new();

    private readonly Lock _lock = new();
    private List<(SendOrPostCallback callback, object? state)> _posted = [];
    private List<(SendOrPostCallback callback, object? state)>? _spare;

    private MainThread()
    {
    }

    /// <summary>The calling thread is the loop's. Call it before anything awaits.</summary>
    public static void Enter()
    {
        if (Current != Instance)
            SetSynchronizationContext(Instance);
    }

    public override SynchronizationContext CreateCopy() => this;

    public override void Post(SendOrPostCallback callback, object? state)
    {
        lock (_lock)
            _posted.Add((callback, state));
    }

    public override void Send(SendOrPostCallback callback, object? state)
    {
        if (Current != this)
            throw new NotSupportedException("Nobody waits for the main thread.");

        callback(state);
    }

    /// <summary>Runs the queue as it stands, so that a routine that posts itself again cannot hold up the frame.</summary>
    internal static void RunPosted() => Instance.Run();

    private void Run()
    {
        // A callback may run the loop itself until something has loaded.
        List<(SendOrPostCallback callback, object? state)> running;
        lock (_lock)
            (running, _posted, _spare) = (_posted, _spare ?? [], null);

        foreach (var (callback, state) in running)
        {
            try
            {
                callback(state);
            }
            catch (Exception exception)
            {
                Loop.Report(exception);
            }
        }

        running.Clear();
        lock (_lock)
            _spare = running;
    }
}
