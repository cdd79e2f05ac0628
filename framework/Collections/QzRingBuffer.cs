/*
 * Keeps recent values in fixed space, where each push beyond the capacity replaces the oldest.
 * QzRingBuffer moves a head around an array, while BoolRingBuffer shifts answers through the bits
 * of an integer and keeps their count up to date.
 */
using System.Collections;

namespace Ostrel;

/// <summary>The last values of a kind. Index 0 is the newest; enumeration runs from the oldest on.</summary>
public sealed class QzRingBuffer<T>(int capacity) : IEnumerable<T>
{
    public readonly int capacity = capacity;

    private readonly T[] _data = new T[capacity];
    private int _head;

    public int size { get; private set; }
    public int Count => size;

    public void Push(T value)
    {
        if (size < capacity)
            size++;
        _head = (_head + 1) % capacity;
        _data[_head] = value;
    }

    public ref T Get(int index)
    {
        // As an unsigned number a negative index becomes huge, so one comparison covers both ends.
        if ((uint)index >= (uint)size)
            throw new IndexOutOfRangeException();

        // Adding the capacity keeps the sum from going negative: with capacity 4 and head 1, index
        // 3 is at (4 + 1 - 3) % 4 = 2.
        return ref _data[(capacity + _head - index) % capacity];
    }

    public void Clear() => (size, _head) = (0, 0);

    public Enumerator GetEnumerator() => new(this);
    IEnumerator<T> IEnumerable<T>.GetEnumerator() => GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    public struct Enumerator(QzRingBuffer<T> owner) : IEnumerator<T>
    {
        private int _i = owner.size;

        public readonly T Current => owner.Get(_i);
        readonly object? IEnumerator.Current => Current;

        /// <summary>
        /// Steps before reading: with three values _i goes from 3 to 2, the oldest, and ends after
        /// 0.
        /// </summary>
        public bool MoveNext() => _i-- > 0;
        public void Reset() => _i = owner.size;
        public readonly void Dispose() { }
    }
}

/// <summary>The last answers to a yes-or-no question, and how many were yes.</summary>
public sealed class BoolRingBuffer
{
    private readonly int _capacity;
    private readonly int _highBitMask;
    private int _value;

    public BoolRingBuffer(int capacity)
    {
        if (capacity > 31)
            throw new ArgumentException("Capacity cannot exceed 31");

        (_capacity, _highBitMask) = (capacity, 1 << capacity - 1);
    }

    public int trueCount { get; private set; }
    public int capacity => _capacity;
    /// <summary>
    /// Places not yet filled count as no.
    /// </summary>
    public int falseCount => _capacity - trueCount;

    public void Push(bool value)
    {
        if (value)
            trueCount++;
        // Must look before the shift, which moves the oldest answer out of the window. With
        // capacity 3 the mask is binary 100.
        if ((_value & _highBitMask) != 0)
            trueCount--;
        _value = _value << 1 | (value ? 1 : 0);
    }

    public void Clear() => (_value, trueCount) = (0, 0);
}
