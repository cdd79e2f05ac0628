using Ostrel;
using Vessel.Scene;

namespace Game;

public interface IRareTick
{
    /// <summary>Once a second, and when bound: timers on screens follow it.</summary>
    IQzSignal tickSignal { get; }
}

public sealed class RareTickSystem : IExecuteSystem, IRareTick
{
    private readonly QzSignalEmitter _tickSignal = new(emitOnBind: true);
    private double _lastEmit;

    public IQzSignal tickSignal => _tickSignal;

    public void Execute()
    {
        if (Time.time - _lastEmit <= 1)
            return;

        _lastEmit = Time.time;
        _tickSignal.Emit();
    }
}
