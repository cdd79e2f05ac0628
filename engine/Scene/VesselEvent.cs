namespace Vessel.Scene;

/// <summary>An event of a widget. All who listen when it begins are called, even if listeners come or go meanwhile.</summary>
public sealed class VesselEvent
{
    private Action? _listeners;

    public void Add(Action listener) => _listeners += listener;

    public void Remove(Action listener) => _listeners -= listener;

    public void Invoke() => _listeners?.Invoke();
}

public sealed class VesselEvent<T>
{
    private Action<T>? _listeners;

    public void Add(Action<T> listener) => _listeners += listener;

    public void Remove(Action<T> listener) => _listeners -= listener;

    public void Invoke(T value) => _listeners?.Invoke(value);
}
