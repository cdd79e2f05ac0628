using Ostrel;

namespace Game;

/// <summary>Sees to one kind of wish as soon as it can be fulfilled.</summary>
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

    /// <summary>The session has ended, or the place was left. Only a wish that belongs to neither outlives that.</summary>
    public virtual void Cleanup() => _intentEntity.RemoveComponent(_compId);

    protected abstract IntentAction Execute(T intent);
}
