using Ostrel;

namespace TarvexLib;

/// <summary>Binds callbacks to the signals that a provider keeps for its objects, until the owner's binder is torn.</summary>
public readonly struct SignalBinder<T>(IQzSignalProvider<T> provider, Binder binder)
{
    public SignalBinder<T> Bind(T observee, Action callback)
    {
        binder.Bind(provider.GetSignal(observee), callback);
        return this;
    }
}
