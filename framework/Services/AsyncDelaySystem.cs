namespace Ostrel;

public interface IAsyncDelayer
{
    /// <summary>Completes in the next frame.</summary>
    Task nextTick { get; }
    Task DelayMs(long delay);
}

/// <summary>Completes waits on the main thread, in the first frame at or after their time.</summary>
public sealed class AsyncDelaySystem(ITimer timer) : IAsyncDelayer, IExecuteSystem
{
    private readonly QzHeap<long, TaskCompletionSource> _delayedTasks = new(64);
    private TaskCompletionSource? _taskSource;

    public Task nextTick => (_taskSource ??= new TaskCompletionSource()).Task;

    public Task DelayMs(long delay)
    {
        var source = new TaskCompletionSource();
        _delayedTasks.Add(source, delay + timer.realtimeMs);
        return source.Task;
    }

    public Task Delay(TimeSpan timeSpan) => DelayMs(timeSpan.Ticks / TimeSpan.TicksPerMillisecond);
    public Task DelaySeconds(double delay) => Delay(TimeSpan.FromMilliseconds(Math.Round(delay * 1000, MidpointRounding.AwayFromZero)));

    public void Execute()
    {
        // A continuation that waits again here waits for the next frame.
        var due = _taskSource;
        _taskSource = null;
        due?.SetResult();

        var now = timer.realtimeMs;
        while (_delayedTasks.count > 0 && _delayedTasks.top.priority <= now)
        {
            var source = _delayedTasks.top.item;
            _delayedTasks.RemoveTop();
            source.SetResult();
        }
    }
}
