/*
 * Wraps one value object as a component and reports its changes to the owning entity. Replacing
 * the value, making it on demand and reading it from a stream end in MarkChanged, which passes on
 * one report per tick. A change made inside the value object goes unseen here, so its author must
 * call MarkChanged.
 */
namespace Ostrel;

/// <summary>A component around one value object, which does the reading and writing.</summary>
public abstract class SerializableContainerComponent<TEntity, TValue> : EntityComponent<TEntity>, ITickSyncable, IPoolReleasable
    where TEntity : class, ITickChangeableEntity
    where TValue : class, IVeskSerializable, new()
{
    private TValue? _value;

    public TValue? value
    {
        get => _value;
        set
        {
            if (_value == value)
                return;

            _value = value;
            MarkChanged();
        }
    }

    public Tick currentTick => entity?.currentTick ?? Tick.MaxValue;
    public Tick changedTick { get; private set; }

    /// <summary>
    /// The assignment runs through the setter, so making the missing value counts as a change.
    /// </summary>
    public TValue EnsureValue() => value ??= new TValue();

    public void MarkChanged()
    {
        if (entity is not { } owner || changedTick == owner.currentTick)
            return;

        changedTick = owner.currentTick;
        owner.MarkChanged(compId);
    }

    /// <summary>Whether both hold the very same object.</summary>
    public bool Validate(ITickSyncable comp) => value == ((SerializableContainerComponent<TEntity, TValue>)comp).value;

    public void CopyFrom(ITickSyncable comp)
    {
        value = ((SerializableContainerComponent<TEntity, TValue>)comp).value switch
        {
            null => null,
            ICloneable source => (TValue)source.Clone(),
            _ => throw new NotSupportedException($"{typeof(TValue).Name} cannot be cloned"),
        };
    }

    public void WriteTo(IVeskStructuredWriteStream stream) => EnsureValue().WriteTo(stream);
    public void WriteTo(VeskWriteStream stream) => EnsureValue().WriteTo(stream);

    public void ReadFrom(VeskReadStream stream)
    {
        EnsureValue().ReadFrom(stream);
        // Reading fills the object in place, which the setter does not notice.
        MarkChanged();
    }

    public virtual void OnRelease()
    {
        // The field is set directly, so a release records no change. With changedTick left as it
        // was, a reuse within the same tick would have its first change swallowed by MarkChanged.
        _value = null;
        changedTick = Tick.Zero;
    }
}
