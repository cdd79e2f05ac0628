using Ostrel;

namespace TarvexLib;

/// <summary>Binds callbacks to the signals that a provider keeps for its objects, until the owner's binder is torn.</summary>
public readonly struct SignalBinder<T>(IQzSignalProvider<T> provider, Binder binder)
{
    /// <param name="observee">Null for what the player does not have: nothing is bound then.</param>
    public SignalBinder<T> Bind(T? observee, Action callback)
    {
        if (observee is not null)
            binder.Bind(provider.GetSignal(observee), callback);
        return this;
    }
}
