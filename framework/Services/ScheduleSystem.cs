namespace Ostrel;

public interface IScheduler
{
    /// <summary>Once per frame.</summary>
    IQzSignal tickSignal { get; }

    /// <summary>
    /// Runs the callback in the next frame; from within such a callback, later in the same one. For repeated work bind
    /// <see cref="tickSignal"/>: a callback that schedules itself would never let the frame end.
    /// </summary>
    void ScheduleNextTick(Action callback);
}

public interface IDispatchable
{
    void Dispatch();
}

/// <summary>Runs what any thread wants to have done on the main thread.</summary>
public sealed class ScheduleSystem : IScheduler, IExecuteSystem
{
    private readonly QzSignalEmitter _tickSignal = new(emitOnBind: false);

    // Also the lock, which is re-entrant: callbacks run under it and may schedule again.
    private readonly Queue<IDispatchable> _nextTickActions = [];
    private readonly Stack<CallbackDispatcher> _dispatcherPool = [];

    public IQzSignal tickSignal => _tickSignal;

    public void ScheduleNextTick(Action callback)
    {
        lock (_nextTickActions)
        {
            var dispatcher = _dispatcherPool.TryPop(out var spare) ? spare : new CallbackDispatcher(_dispatcherPool);
            _nextTickActions.Enqueue(dispatcher.With(callback));
        }
    }

    public void Execute()
    {
        _tickSignal.Emit();
        lock (_nextTickActions)
        {
            while (_nextTickActions.TryDequeue(out var action))
                action.Dispatch();
        }
    }

    private sealed class CallbackDispatcher(Stack<CallbackDispatcher> pool) : IDispatchable
    {
        private Action? _action;

        public CallbackDispatcher With(Action newAction)
        {
            _action = newAction;
            return this;
        }

        public void Dispatch()
        {
            _action?.Invoke();
            _action = null;
            pool.Push(this);
        }
    }
}
