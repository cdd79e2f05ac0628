namespace Tarvex.Core;

/// <summary>Reads a result out of an answer; false when the answer holds none of this kind.</summary>
public delegate bool OperationReader<T>(ITarvexOperationResultEntity answer, out T result);

/// <summary>Joins the server's answers to the requests that wait for them. Every request ends: answered, or as refused.</summary>
public sealed class OperationsSystem(ServerWorld world, IQzLogger logger) : IStartupSystem, IExecuteSystem
{
    /// <summary>After a reconnect, how long an answer may still be on its way.</summary>
    private static readonly uint LateAnswerTicks = TimeExtensions.InTicks(seconds: 10);

    private readonly Dictionary<Guid, Completion> _running = new(3);
    private readonly List<Guid> _late = [];
    private Tick _deadline;

    public ServerWorld world { get; } = world;

    /// <param name="refused">The answer when the server gives none.</param>
    public Task<T> Add<T>(Guid id, OperationReader<T> factory, T refused)
    {
        var completion = new Completion<T>(factory, refused);
        _running[id] = completion;
        return completion.task;
    }

    /// <summary>Requests from before a reconnect may have been lost with it.</summary>
    public void Startup()
    {
        _late.Clear();
        _late.AddRange(_running.Keys);
        _deadline = world.ticker.currentTick + LateAnswerTicks;
    }

    public void Execute()
    {
        // Whatever goes wrong with one answer, the next tick must not meet it again.
        try
        {
            foreach (var answer in world.operationResultSpace)
            {
                if (answer.metaComp is { } meta && _running.Remove(meta.guid, out var completion))
                    completion.Complete(answer, logger);
            }
        }
        finally
        {
            world.operationResultSpace.Clear();
        }

        if (_late.Count > 0 && world.ticker.currentTick >= _deadline)
        {
            foreach (var id in _late)
                Refuse(id);
            _late.Clear();
        }
    }

    public void Refuse(Guid id)
    {
        if (_running.Remove(id, out var completion))
            completion.Refuse();
    }

    public void RefuseAll()
    {
        // A continuation may ask anew at once: that request is none of these.
        foreach (var id in _running.Keys.ToArray())
            Refuse(id);
    }

    private abstract class Completion
    {
        public abstract void Complete(ITarvexOperationResultEntity answer, IQzLogger logger);
        public abstract void Refuse();
    }

    private sealed class Completion<T>(OperationReader<T> factory, T refused) : Completion
    {
        // Continuations run inside the tick whose state the answer belongs to.
        private readonly TaskCompletionSource<T> _source = new();

        public Task<T> task => _source.Task;

        public override void Complete(ITarvexOperationResultEntity answer, IQzLogger logger)
        {
            if (factory(answer, out var result))
            {
                _source.SetResult(result);
                return;
            }

            logger.LogError($"Answer without a {typeof(T).Name}: taken as refused");
            Refuse();
        }

        public override void Refuse() => _source.SetResult(refused);
    }
}
