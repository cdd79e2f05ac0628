namespace Ostrel;

/// <summary>
/// A component whose value is a space of its own, made on first use. The nested space ticks with the component's entity and marks
/// this component changed from its <see cref="TickingSpace{TSpace,TEntity}.OnSpaceMarkChanged"/>.
/// </summary>
public abstract class NestedSpaceComponent<TEntity, TNestedSpace, TNestedEntity> : TickingComponent<TEntity>, ITickSyncable, IDeltaSerializable
    where TEntity : class, ITickChangeableEntity
    where TNestedSpace : TickingSpace<TNestedSpace, TNestedEntity>
    where TNestedEntity : TickingSpace<TNestedSpace, TNestedEntity>.Entity
{
    private TNestedSpace? _space;

    public TNestedSpace space => EnsureSpace();

    /// <summary>
    /// True when every change sends the whole nested space and the reader clears its own first: right for a space whose content
    /// lives for a tick or is small. False when deltas carry its changes.
    /// </summary>
    protected virtual bool isSentWhole => false;

    public TNestedSpace EnsureSpace() => _space ??= CreateSpace();

    public bool Validate(ITickSyncable comp) => space.Validate(Twin(comp).space);
    public void CopyFrom(ITickSyncable comp) => space.CopyFrom(Twin(comp).space);

    public void WriteTo(IVeskStructuredWriteStream stream) => stream.WriteSpace(space);
    public void WriteTo(VeskWriteStream stream) => stream.WriteSpace(space);

    public void WriteDeltaTo(VeskWriteStream stream)
    {
        if (isSentWhole)
            stream.WriteSpace(space);
        else
            stream.WriteDelta(space);
    }

    public void ReadFrom(VeskReadStream stream)
    {
        if (isSentWhole)
            space.Clear();

        space.ReadFrom(stream);
    }

    protected abstract TNestedSpace CreateSpace();

    protected override void Reset()
    {
        _space?.Clear();
        _space = null;
    }

    private static NestedSpaceComponent<TEntity, TNestedSpace, TNestedEntity> Twin(ITickSyncable comp) =>
        (NestedSpaceComponent<TEntity, TNestedSpace, TNestedEntity>)comp;
}
