/*
 * Keeps a binary heap in an array: the children of place i are at 2i + 1 and 2i + 2, and no child
 * has a lower priority than its parent. Add lifts a new pair from the end towards the top, and
 * RemoveTop sinks the last pair from the top down.
 */
namespace Ostrel;

/// <summary>Gives the item of the lowest priority first. Of equal ones, the later tends to come first: the path search counts on it.</summary>
public sealed class QzHeap<TPriority, TItem>(uint capacity) where TPriority : IComparable<TPriority>
{
    private Pair[] _items = new Pair[capacity];

    public uint count { get; private set; }

    /// <summary>
    /// Refers to the array's first place, so read what is needed before changing the heap.
    /// </summary>
    public ref readonly Pair top
    {
        get
        {
            if (count == 0)
                throw new InvalidOperationException("The heap is empty");

            return ref _items[0];
        }
    }

    public void Add(TItem item, TPriority priority)
    {
        if (count == _items.Length)
            Array.Resize(ref _items, _items.Length * 2);

        var position = count++;
        var pair = new Pair(item, priority);
        while (position > 0)
        {
            var parent = (position - 1) / 2;
            // Only a strictly lower parent stops the climb; a new pair passes those of equal
            // priority.
            if (_items[parent].priority.CompareTo(priority) < 0)
                break;

            _items[position] = _items[parent];
            position = parent;
        }

        _items[position] = pair;
    }

    public void RemoveTop()
    {
        if (count == 0)
            throw new InvalidOperationException("The heap is empty");

        count--;
        // The last pair fills the gap at the top; smaller children move up until its place is
        // found.
        var last = _items[count];
        uint position = 0;
        for (uint child; (child = 2 * position + 1) < count; position = child)
        {
            if (child + 1 < count && _items[child + 1].priority.CompareTo(_items[child].priority) < 0)
                child++;
            if (_items[child].priority.CompareTo(last.priority) >= 0)
                break;

            _items[position] = _items[child];
        }

        _items[position] = last;
    }

    public void Clear() => count = 0;

    public readonly struct Pair(TItem item, TPriority priority)
    {
        public readonly TPriority priority = priority;
        public readonly TItem item = item;
    }
}
