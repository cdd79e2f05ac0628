namespace Ostrel;

public interface IPoolTakeable
{
    void OnTake();
}

public interface IPoolReleasable
{
    void OnRelease();
}

/// <summary>Keeps spare objects; the last one released is the first taken. Never release an object twice.</summary>
public sealed class Pool<T>(Func<T> factory) where T : class
{
    private readonly Stack<T> _pool = [];

    public T Take()
    {
        var item = _pool.TryPop(out var spare) ? spare : factory();
        (item as IPoolTakeable)?.OnTake();
        return item;
    }

    /// <summary>Takes an item for a scope, whose end releases it.</summary>
    public PooledObject<T> Take(out T result) => new(this, result = Take());

    public void Release(T item)
    {
        (item as IPoolReleasable)?.OnRelease();
        _pool.Push(item);
    }
}

public readonly struct PooledObject<T>(Pool<T> pool, T entry) : IDisposable where T : class
{
    public void Dispose() => pool.Release(entry);
}

/// <summary>A pool whose items come back when nobody holds them any more.</summary>
public sealed class RefPool<T>(Func<T> factory) where T : RefPool<T>.Item
{
    private readonly Stack<T> _stack = [];

    public T Take()
    {
        var item = _stack.TryPop(out var spare) ? spare : factory();
        item.IncRef();
        (item as IPoolTakeable)?.OnTake();
        return item;
    }

    public abstract class Item(RefPool<T> pool)
    {
        private int _refCount;

        public virtual void IncRef() => _refCount++;

        public virtual void DecRef()
        {
            if (_refCount-- != 1)
                return;

            (this as IPoolReleasable)?.OnRelease();
            pool._stack.Push((T)this);
        }
    }
}

public sealed class QzSimplePool<T> where T : class, new()
{
    private readonly Stack<T> _stack = [];

    public T Take() => _stack.TryPop(out var spare) ? spare : new T();
    public void Release(T item) => _stack.Push(item);
}

/// <summary>An object that goes back to the pool of its type when disposed. The deriving class names itself as T.</summary>
public abstract class QzSimplePoolable<T> : IDisposable where T : QzSimplePoolable<T>, new()
{
    private static readonly QzSimplePool<T> Pool = new();

    public static T Instantiate() => Pool.Take();

    public void Dispose()
    {
        OnDisposed();
        Pool.Release((T)this);
    }

    protected virtual void OnDisposed() { }
}

/// <summary>The same, for objects that several threads take and dispose.</summary>
public abstract class QzThreadSafePoolable<T> : IDisposable where T : QzThreadSafePoolable<T>, new()
{
    private static readonly QzSimplePool<T> Pool = new();

    public static T Instantiate()
    {
        lock (Pool)
            return Pool.Take();
    }

    public void Dispose()
    {
        OnDisposed();
        lock (Pool)
            Pool.Release((T)this);
    }

    protected virtual void OnDisposed() { }
}

public static class CollectionPool<T>
{
    public static readonly Pool<PoolableList> ListPool = new(static () => new PoolableList());

    public sealed class PoolableList : List<T>, IPoolReleasable
    {
        public void OnRelease() => Clear();
    }
}

public sealed class QzPooledList<T> : QzSimplePoolable<QzPooledList<T>>
{
    public readonly List<T> entries = [];

    protected override void OnDisposed() => entries.Clear();
}
