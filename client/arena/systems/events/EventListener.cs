using Ostrel;

namespace Game;

public interface IEventListener
{
    /// <summary>The component that it waits for, within its space.</summary>
    uint compId { get; }

    void Process(IComponent component);
}

/// <summary>Turns something that has happened into something to see or hear.</summary>
public abstract class EventListener<T>(uint compId) : IEventListener where T : class, IComponent
{
    public uint compId { get; } = compId;

    public void Process(IComponent component) => Process((T)component);

    protected abstract void Process(T happened);
}
