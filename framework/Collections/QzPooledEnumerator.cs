/*
 * Passes calls on to a struct enumerator held in a pooled object. Take one with Instantiate, call
 * Set before enumerating, and dispose it once; after that it may already serve another caller.
 */
using System.Collections;

namespace Ostrel;

/// <summary>Wraps a struct enumerator, where a caller wants an object.</summary>
public sealed class QzPooledEnumerator<TEnumerator, T> : QzThreadSafePoolable<QzPooledEnumerator<TEnumerator, T>>, IEnumerator<T>
    where TEnumerator : struct, IEnumerator<T>
{
    private TEnumerator _enumerator;

    public T Current => _enumerator.Current;
    object? IEnumerator.Current => Current;

    public QzPooledEnumerator<TEnumerator, T> Set(TEnumerator enumerator)
    {
        _enumerator = enumerator;
        return this;
    }

    public bool MoveNext() => _enumerator.MoveNext();
    public void Reset() => _enumerator.Reset();
}
