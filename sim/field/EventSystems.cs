namespace Tarvex.Core.Systems.Field;

/// <summary>Field events live for one tick.</summary>
public sealed class ClearEventsSystem(FieldSpace space) : IExecuteSystem
{
    public void Execute() => space.location.EnsureEventBusComp().space.Clear();
}

/// <summary>A signal raised in one tick is active during the next, and gone in the one after.</summary>
public sealed class FieldSignalActivateSystem(FieldSpace space) : IExecuteSystem
{
    private readonly List<FieldSignalEntity> _old = [];

    public void Execute()
    {
        foreach (var signal in space.signalSpace)
        {
            if (signal.activeComp is null)
                signal.SetActive();
            else
                _old.Add(signal);
        }

        foreach (var signal in _old)
            signal.Destroy();
        _old.Clear();
    }
}
