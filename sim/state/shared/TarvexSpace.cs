namespace Tarvex.Core;

/// <summary>An entity as rules and screens read it.</summary>
public interface ITarvexEntity : IReadOnlyEntity, ITickChanging, Script.IEntity, IPackable;

public interface ITarvexSpace
{
    ITarvexRefsWorld refs { get; }
}

/// <summary>A space of replicated state as rules and screens read it.</summary>
public interface ITarvexSpace<out T> : ITarvexSpace, IEnumerable<T> where T : class
{
    T? this[uint id] { get; }
    uint count { get; }
}

/// <summary>
/// Base of all spaces of replicated state. It enumerates both entities and their views, so LINQ wants its <c>entities</c>.
/// </summary>
public abstract class TarvexSpace<TSpace, TEntity, TInterface>(ITicking ticking, IRealm realm, uint size, uint capacity)
    : TickingSpace<TSpace, TEntity>(ticking, size, capacity), ITarvexSpace<TInterface>, IRealmSpace
    where TSpace : TickingSpace<TSpace, TEntity>
    where TEntity : TickingSpace<TSpace, TEntity>.Entity, TInterface
    where TInterface : class
{
    public IRealm realm { get; } = realm;
    public TarvexRefsWorld refs => realm.refs;

    ITarvexRefsWorld ITarvexSpace.refs => refs;
    TInterface? ITarvexSpace<TInterface>.this[uint id] => GetEntity(id);
    IEnumerator<TInterface> IEnumerable<TInterface>.GetEnumerator() => entities.GetEnumerator();
}
