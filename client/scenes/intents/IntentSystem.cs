using Ostrel;

namespace Game;

/// <summary>Carries out one kind of intent as soon as that is possible.</summary>
public abstract class IntentSystem<T>(IntentEntity intentEntity) : IExecuteSystem, ICleanupSystem where T : class, IComponent
{
    public enum IntentAction
    {
        Keep = 0,
        Drop = 1,
    }

    protected const IntentAction Keep = IntentAction.Keep;
    protected const IntentAction Drop = IntentAction.Drop;

    protected readonly IntentEntity _intentEntity = intentEntity;

    private readonly uint _compId = intentEntity.space.GetComponentIndex<T>();

    public void Execute()
    {
        if (_intentEntity.GetComponent<T>(_compId) is { } intent && Execute(intent) == Drop)
            _intentEntity.RemoveComponent(_compId);
    }

    /// <summary>Called when the session ends or the place is left. Override it for intents that outlive both.</summary>
    public virtual void Cleanup() => _intentEntity.RemoveComponent(_compId);

    protected abstract IntentAction Execute(T intent);
}
