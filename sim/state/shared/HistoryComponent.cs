namespace Tarvex.Core;

/// <summary>Remembers a value of its entity over the last ticks.</summary>
public abstract class HistoryComponent<TEntity, T> : TickingComponent<TEntity>
    where TEntity : class, ITickChangeableEntity
    where T : struct
{
    private const int Length = 50;

    private readonly Entry[] _buffer = new Entry[Length];

    /// <summary>Records the present value. Runs once per tick.</summary>
    public void OnTick()
    {
        var tick = currentTick;
        _buffer[(uint)tick % Length] = new Entry(tick, GetCurrent());
    }

    public bool TryGet(Tick tick, out T value)
    {
        // A slot knows its tick: on one that was skipped it still holds a value that is 50 ticks old.
        var entry = _buffer[(uint)tick % Length];
        value = entry.tick == tick ? entry.value.GetValueOrDefault() : default;
        return entry.tick == tick && entry.value.HasValue;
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
        entity?.GetComponent(TarvexMeta.FieldSpaceComponentIds.Placement) is ITarvexPlacement placement ? new FixedPoint(placement.x, placement.y) : null;
}

public abstract class VelocityHistory<TEntity> : HistoryComponent<TEntity, Fixed> where TEntity : class, ITickChangeableEntity
{
    protected override Fixed? GetCurrent() =>
        (entity?.GetComponent(TarvexMeta.FieldSpaceComponentIds.Velocity) as FieldVelocityComponent)?.velocity;
}
