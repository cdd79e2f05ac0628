/*
 * Delegates a component's value, its comparison and its streams to a container that several
 * components can hold. A change travels from MarkChanged to the container, which calls
 * InternalMarkChanged on its owners, and from there to their entities. The owner list must
 * therefore match the components that hold the container.
 */
namespace Ostrel;

/// <summary>A component that keeps its value in a container, which it can share with components of other entities.</summary>
public abstract class SharedComponent<TEntity, TContainer> : EntityComponent<TEntity>,
    ISharedComponent, IPoolTakeable, IPoolReleasable, ITickSyncable
    where TEntity : class, ITickChangeableEntity
    where TContainer : SharedComponentContainer, ITickSyncable, new()
{
    private TContainer? _container;

    public TContainer container => EnsureContainer();

    public Tick currentTick => entity?.currentTick ?? Tick.MaxValue;
    /// <summary>
    /// Reads the field, not the property, so that asking for the tick makes no container.
    /// </summary>
    public Tick changedTick => _container?.changedTick ?? Tick.Zero;

    public TContainer EnsureContainer()
    {
        if (_container is null)
        {
            _container = new TContainer();
            _container.AddOwner(this);
        }

        return _container;
    }

    /// <summary>From now on this component reads and writes the given container. Records no change.</summary>
    public void Link(TContainer newContainer)
    {
        // Leaving comes before joining, so linking the container already held still leaves one
        // entry for this component, now last among the owners.
        _container?.RemoveOwner(this);
        _container = newContainer;
        newContainer.AddOwner(this);
    }

    public void MarkChanged() => container.MarkChanged();
    /// <summary>
    /// Called back by the container. It must go to the entity, not to MarkChanged, which would lead
    /// into the container again.
    /// </summary>
    public void InternalMarkChanged() => entity?.MarkChanged(compId);

    public virtual void OnTake() => EnsureContainer();

    public virtual void OnRelease()
    {
        // A container can outlive this component through its other owners; a stale entry could
        // still supply its clock.
        _container?.RemoveOwner(this);
        _container = null;
    }

    public bool Validate(ITickSyncable comp) => container.Validate(((SharedComponent<TEntity, TContainer>)comp).container);
    public void CopyFrom(ITickSyncable comp) => container.CopyFrom(((SharedComponent<TEntity, TContainer>)comp).container);

    public void WriteTo(IVeskStructuredWriteStream stream) => container.WriteTo(stream);
    public void WriteTo(VeskWriteStream stream) => container.WriteTo(stream);
    public void ReadFrom(VeskReadStream stream) => container.ReadFrom(stream);
}
