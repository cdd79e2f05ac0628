using Ostrel;
using Vessel.Storage;

namespace Game;

/// <summary>A preference that is read from the store only once. Its signal calls back when bound, and each time the value is set.</summary>
public class CachedPrefIntValue(string key, int absent)
{
    private readonly QzSignalEmitter _changedSignal = new(emitOnBind: true);
    private int _value = Preferences.GetInt(key, absent);

    public IQzSignal changedSignal => _changedSignal;

    public static implicit operator int(CachedPrefIntValue preference) => preference._value;

    public void Set(int value)
    {
        _value = value;
        Preferences.Set(key, value);
        _changedSignal.Emit();
    }
}

public sealed class CachedPrefBoolValue(string key, bool absent) : CachedPrefIntValue(key, absent ? 1 : 0)
{
    public static implicit operator bool(CachedPrefBoolValue preference) => (int)preference > 0;

    public void Set(bool value) => Set(value ? 1 : 0);
}
