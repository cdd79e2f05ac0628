namespace Ostrel;

/// <summary>Gives each observed object its signal.</summary>
public interface ITickChangingObserver : IQzSignalProvider<ITickChanging>;

/// <summary>
/// Calls the observers of every object that changed in its current tick, once per pass. Callbacks may bind and tear: what they
/// change takes effect from the next pass on.
/// </summary>
public sealed class ReactiveSystem : IExecuteSystem, ITickChangingObserver
{
    private readonly Stack<Emitter> _pool = new(10);
    private readonly Dictionary<ITickChanging, Emitter> _watchList = [];
    private readonly List<Action> _calls = [];

    public IQzSignal GetSignal(ITickChanging observee)
    {
        if (_watchList.TryGetValue(observee, out var emitter))
            return emitter;

        if (!_pool.TryPop(out emitter))
            emitter = new Emitter(this);

        emitter.Watch(observee);
        return emitter;
    }

    public void Execute()
    {
        _calls.Clear();
        foreach (var emitter in _watchList.Values)
            emitter.CollectCalls(_calls);

        foreach (var call in _calls)
            call();
    }

    private sealed class Emitter(ReactiveSystem owner) : IQzSignal
    {
        private readonly List<Action> _cbs = [];
        private ITickChanging? _observee;

        public void Watch(ITickChanging observee)
        {
            _observee = observee;
            owner._watchList.Add(observee, this);
        }

        /// <summary>Calls the callback at once, then in every pass in which the object has changed.</summary>
        public void Bind(Action callback)
        {
            if (_observee is null)
                throw new InvalidOperationException("Cannot bind with no observee");

            _cbs.Add(callback);
            callback();
        }

        public void Tear(Action callback)
        {
            if (_observee is null)
                throw new InvalidOperationException("Cannot tear with no observee");

            _cbs.Remove(callback);
            if (_cbs.Count > 0)
                return;

            owner._watchList.Remove(_observee);
            owner._pool.Push(this);
            _observee = null;
        }

        public void CollectCalls(List<Action> calls)
        {
            if (_observee?.IsChanged() == true)
                calls.AddRange(_cbs);
        }
    }
}
