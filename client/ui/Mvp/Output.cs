namespace TarvexLib;

/// <summary>A value that a presenter sets while it is drawn, so that its view touches only the widgets whose value changed.</summary>
public sealed class Output<T>(ITicking ticking, T value)
{
    private T _value = value;
    private ushort _changedTick = ticking.currentTick;

    public static implicit operator T(Output<T> output) => output._value;

    public bool IsChanged => _changedTick == ticking.currentTick;

    public T Get() => _value;

    /// <summary>While the value is the default of its type, setting it always counts as a change.</summary>
    public void Set(T value)
    {
        var cmp = EqualityComparer<T>.Default;
        if (!cmp.Equals(_value, default) && cmp.Equals(_value, value))
            return;

        _value = value;
        _changedTick = ticking.currentTick;
    }
}
