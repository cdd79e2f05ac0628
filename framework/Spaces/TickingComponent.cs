namespace Ostrel;

/// <summary>A component that records its changes. Whoever derives from it calls <see cref="MarkChanged"/> when a field takes a new value.</summary>
public abstract class TickingComponent<TEntity> : EntityComponent<TEntity>, ITickChangeable, IPoolReleasable
    where TEntity : class, ITickChangeableEntity
{
    /// <summary>Without an entity the last tick, so that an observer who still watches a removed component sees no change.</summary>
    public Tick currentTick => entity?.currentTick ?? Tick.MaxValue;

    public Tick changedTick { get; protected set; }

    public void MarkChanged()
    {
        if (entity is not { } owner || changedTick == owner.currentTick)
            return;

        changedTick = owner.currentTick;
        owner.MarkChanged(compId);
    }

    public virtual void OnRelease()
    {
        Reset();

        // Last, because emptying a nested space marks the component that holds it. The pool must get a clean stamp,
        // or the next addition in this tick would go unrecorded.
        changedTick = Tick.Zero;
    }

    /// <summary>Puts every field back to its default without recording a change.</summary>
    protected abstract void Reset();
}
