namespace Ostrel;

/// <summary>
/// A space that remembers which entities changed in the current tick. Its sets empty themselves at the first look or record in a
/// new tick; nothing is ever recorded at tick 0, which fresh stamps carry.
/// </summary>
public abstract partial class TickingSpace<TSpace, TEntity> : Space<TSpace, TEntity>, ITickingSpace,
    Space<TSpace, TEntity>.IEntityListener, Space<TSpace, TEntity>.IComponentListener
    where TSpace : TickingSpace<TSpace, TEntity>
    where TEntity : TickingSpace<TSpace, TEntity>.Entity
{
    private readonly ITicking _ticking;
    private readonly QzBitSet _changedIndices = new();
    private readonly QzBitSet _removedIndices = new();

    protected TickingSpace(ITicking ticking, uint size, uint capacity) : base(size, capacity)
    {
        _ticking = ticking;

        // The first listener: changes are on record before a filter or group hears of them.
        AddListener(this);
    }

    public Tick currentTick => _ticking.currentTick;
    public Tick changedTick { get; private set; }

    public ReadOnlyHashSet changedEntityIds
    {
        get
        {
            DropStaleChanges();
            return new ReadOnlyHashSet(_changedIndices);
        }
    }

    public ReadOnlyHashSet removedEntityIds
    {
        get
        {
            DropStaleChanges();
            return new ReadOnlyHashSet(_removedIndices);
        }
    }

    ITickingEntity? ITickingSpace.GetEntity(uint entityId) => GetEntity(entityId);

    public void MarkChanged(uint entityId)
    {
        if (changedTick != currentTick)
        {
            DropStaleChanges();
            changedTick = currentTick;
            OnSpaceMarkChanged();
        }

        _changedIndices.Add(entityId);
    }

    /// <summary>Makes this space a copy of the other, with the changes that the other has on record.</summary>
    public void CopyFrom(TSpace srcSpace)
    {
        for (uint id = 1; id <= srcSpace.maxEntityId; id++)
        {
            if (srcSpace.GetEntity(id) is { } srcEntity)
                EnsureEntity(id).CopyFrom(srcEntity);
            else
                RemoveEntity(id);
        }

        for (var id = srcSpace.maxEntityId + 1; id <= maxEntityId; id++)
            RemoveEntity(id);

        CopySet(srcSpace.changedEntityIds, _changedIndices);
        CopySet(srcSpace.removedEntityIds, _removedIndices);
        changedTick = srcSpace.changedTick;
    }

    public virtual void OnEntityAdded(TEntity entity) => entity.MarkChanged();

    public virtual void OnEntityRemoved(TEntity entity)
    {
        MarkChanged(entity.id);
        _removedIndices.Add(entity.id);
    }

    public virtual void OnCompAdded(TEntity entity, uint compId) => (entity.GetComponent(compId) as ITickChangeable)?.MarkChanged();

    public virtual void OnCompRemoved(TEntity entity, uint compId) => entity.MarkRemoved(compId);

    /// <summary>An id that was freed in this tick waits for the next one: whoever looks up a changed id must not find a stranger.</summary>
    protected override bool IsSpare(uint id) => base.IsSpare(id) && !changedEntityIds.Contains(id);

    /// <summary>Called at the first change of a tick. A nested space marks the component that holds it.</summary>
    protected virtual void OnSpaceMarkChanged() { }

    private void DropStaleChanges()
    {
        if (changedTick == currentTick)
            return;

        _changedIndices.Clear();
        _removedIndices.Clear();
    }

    private static void CopySet(ReadOnlyHashSet from, QzBitSet to)
    {
        to.Clear();
        foreach (var id in from)
            to.Add(id);
    }
}
