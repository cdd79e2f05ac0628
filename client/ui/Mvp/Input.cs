namespace TarvexLib;

/// <summary>A value that redraws its presenter when it changes.</summary>
public sealed class Input<T>
{
    private readonly IReactiveNode _presenter;
    private T _value;

    public Input(IReactiveNode presenter, T value)
    {
        (_presenter, _value) = (presenter, value);
        presenter.SetDirty();
    }

    public static implicit operator T(Input<T> input) => input._value;

    public T Get() => _value;

    /// <summary>While the value is the default of its type, setting it always redraws.</summary>
    public void Set(T value)
    {
        var cmp = EqualityComparer<T>.Default;
        if (!cmp.Equals(_value, default) && cmp.Equals(_value, value))
            return;

        _value = value;
        _presenter.SetDirty();
    }
}
