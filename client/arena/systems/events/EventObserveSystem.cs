using Ostrel;

namespace Game;

/// <summary>Hands what has happened in a tick to all who wait for it, in the order in which they came.</summary>
public sealed class EventObserveSystem<T>(IEnumerable<T> space) : IExecuteSystem where T : IReadOnlyEntity
{
    private readonly OrderedDictionary<uint, List<IEventListener>> _listeners = [];

    public EventObserveSystem<T> AddListener(IEventListener listener)
    {
        if (!_listeners.TryGetValue(listener.compId, out var listeners))
            _listeners.Add(listener.compId, listeners = []);
        listeners.Add(listener);
        return this;
    }

    public void Execute()
    {
        foreach (var entity in space)
        {
            foreach (var (compId, listeners) in _listeners)
            {
                if (entity.GetComponent(compId) is { } component)
                    listeners.ForEach(listener => listener.Process(component));
            }
        }
    }
}
