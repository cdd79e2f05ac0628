namespace Ostrel;

public interface IQzSignal
{
    void Bind(Action callback);
    void Tear(Action callback);
}

public interface IQzSignal<out T>
{
    void Bind(Action<T> callback);
    void Tear(Action<T> callback);
}

public interface IQzSignal<out T1, out T2>
{
    void Bind(Action<T1, T2> callback);
    void Tear(Action<T1, T2> callback);
}

/// <summary>Knows the signal of each observed object.</summary>
public interface IQzSignalProvider<in T>
{
    IQzSignal GetSignal(T observee);
}

/// <summary>
/// Calls its listeners in the order of binding. One that is bound during an emit is called in it; one that is torn is removed when the outermost emit
/// has ended. Used on the main thread only.
/// </summary>
public sealed class QzSignalEmitter(bool emitOnBind) : IQzSignal
{
    private readonly List<Action> _bindings = [];
    private readonly List<Action> _removes = [];
    private int _depth;

    public bool emitOnBind { get; set; } = emitOnBind;

    public void Bind(Action callback)
    {
        _bindings.Add(callback);
        if (emitOnBind)
            callback();
    }

    public void Tear(Action callback)
    {
        if (_depth > 0)
            _removes.Add(callback);
        else
            _bindings.Remove(callback);
    }

    public void Emit()
    {
        _depth++;
        try
        {
            for (var i = 0; i < _bindings.Count; i++)
                _bindings[i]();
        }
        finally
        {
            _depth--;
            if (_depth == 0 && _removes.Count > 0)
            {
                foreach (var callback in _removes)
                    _bindings.Remove(callback);
                _removes.Clear();
            }
        }
    }
}

/// <summary>Carries one value. May be bound and torn from any thread, which counts from the next emit on.</summary>
public sealed class QzSignalEmitter<T> : IQzSignal<T>
{
    // No multicast delegate: that one refuses listeners of a wider type.
    private Action<T>[] _bindings = [];

    public void Bind(Action<T> callback) => Swap(callback, static (all, one) => [.. all, one]);

    /// <summary>Of equal listeners, the last one is removed.</summary>
    public void Tear(Action<T> callback) => Swap(callback, static (all, one) =>
        Array.LastIndexOf(all, one) is var i and >= 0 ? [.. all[..i], .. all[(i + 1)..]] : all);

    public void Emit(T value)
    {
        foreach (var callback in Volatile.Read(ref _bindings))
            callback(value);
    }

    private void Swap(Action<T> callback, Func<Action<T>[], Action<T>, Action<T>[]> change)
    {
        Action<T>[] seen;
        do
        {
            seen = Volatile.Read(ref _bindings);
        }
        while (Interlocked.CompareExchange(ref _bindings, change(seen, callback), seen) != seen);
    }
}

public static class QzSignalEmitterExtensions
{
    /// <summary>Logs what goes wrong in a listener instead of passing it on.</summary>
    public static void EmitSafe(this QzSignalEmitter emitter)
    {
        try
        {
            emitter.Emit();
        }
        catch (Exception e)
        {
            QzInject.Resolve<IQzLogger>()!.LogException(e);
        }
    }
}
