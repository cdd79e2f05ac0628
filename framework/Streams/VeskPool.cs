using System.Numerics;

namespace Ostrel;

/// <summary>Arrays for short use, in sizes of 256 and its doubles. Any thread may rent and return; nothing is cleared.</summary>
public sealed class VeskPool<T>
{
    public static readonly VeskPool<T> Shared = new();

    private const int SmallestSize = 256;

    private readonly Lock _lock = new();
    private readonly List<Stack<T[]>> _buckets = [];

    public Holder Rent(int capacity)
    {
        var bucket = BucketOf(capacity);
        lock (_lock)
        {
            if (BucketAt(bucket).TryPop(out var spare))
                return new Holder(this, spare);
        }

        return new Holder(this, new T[SmallestSize << bucket]);
    }

    public void Return(T[] array)
    {
        if (array.Length < SmallestSize)
            return;

        // An array of any other size counts as one of the next smaller size.
        var bucket = BitOperations.Log2((uint)array.Length / SmallestSize);
        lock (_lock)
            BucketAt(bucket).Push(array);
    }

    private static int BucketOf(int capacity) => capacity <= SmallestSize ? 0 : BitOperations.Log2((uint)(capacity - 1) / SmallestSize) + 1;

    private Stack<T[]> BucketAt(int bucket)
    {
        while (_buckets.Count <= bucket)
            _buckets.Add([]);

        return _buckets[bucket];
    }

    /// <summary>Dispose it to return the array.</summary>
    public readonly struct Holder(VeskPool<T> pool, T[] array) : IDisposable
    {
        public readonly T[] array = array;
        public void Dispose() => pool.Return(array);
    }
}
