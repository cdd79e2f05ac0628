namespace Ostrel;

/// <summary>A view of a set of ids, in ascending order.</summary>
public readonly struct ReadOnlyHashSet(QzBitSet data)
{
    public int Count => data.Count;
    public bool Contains(uint value) => data.Contains(value);
    public QzBitSet.Enumerator GetEnumerator() => data.GetEnumerator();
}
