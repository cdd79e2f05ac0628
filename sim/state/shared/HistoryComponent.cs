namespace Tarvex.Core;

/// <summary>Remembers a value of its entity over the last ticks.</summary>
public abstract class HistoryComponent<TEntity, T> : TickingComponent<TEntity>
    where TEntity : class, ITickChangeableEntity
    where T : struct
{
    private const int Length = 50;

    private readonly Entry[] _buffer = new Entry[Length];
    private Tick _head;

    /// <summary>Records the present value. Runs once per tick.</summary>
    public void OnTick()
    {
        _head = currentTick;
        _buffer[(uint)_head % Length] = new Entry(_head, GetCurrent());
    }

    public bool TryGet(Tick tick, out T value)
    {
        // The slot of a tick that was skipped still holds a value that is 50 ticks old.
        var entry = _buffer[(uint)tick % Length];
        var isKnown = entry.tick == tick && _head - tick < Length;
        value = isKnown ? entry.value.GetValueOrDefault() : default;
        return isKnown && entry.value.HasValue;
    }

    public T Get(Tick tick, T defaultValue) => TryGet(tick, out var value) ? value : defaultValue;

    /// <summary>The value to remember, null when the entity has none.</summary>
    protected abstract T? GetCurrent();

    protected override void Reset() => Array.Clear(_buffer);

    private readonly record struct Entry(Tick tick, T? value);
}

public abstract class PlacementHistory<TEntity> : HistoryComponent<TEntity, FixedPoint> where TEntity : class, ITickChangeableEntity
{
    protected override FixedPoint? GetCurrent() =>
        entity?.GetComponent(TarvexMeta.FieldSpaceComponentIds.Placement) is ITarvexPlacement placement
            ? new FixedPoint(placement.x, placement.y)
            : null;
}

public abstract class VelocityHistory<TEntity> : HistoryComponent<TEntity, Fixed> where TEntity : class, ITickChangeableEntity
{
    protected override Fixed? GetCurrent() =>
        (entity?.GetComponent(TarvexMeta.FieldSpaceComponentIds.Velocity) as FieldVelocityComponent)?.velocity;
}
