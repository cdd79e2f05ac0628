/*
 * Checks the ring buffers, heap, bit set and pools at their edges: when full, empty, changed while
 * enumerated or given back. The tests are independent of each other, except that QzPooledList
 * keeps a pool for the whole type. The longest one runs these collections together with streams,
 * signals and the scheduler, and demands that a second round allocates nothing.
 */
namespace Ostrel.Tests.Collections;

public sealed class CollectionTests
{
    [Test]
    public void RingKeepsTheNewest()
    {
        var ring = new QzRingBuffer<int>(3);
        for (var i = 1; i <= 4; i++)
            ring.Push(i);

        // The fourth value pushes out the 1. Enumeration runs from the oldest to the newest, while
        // Get counts back from the newest, so Get(0) is 4 and Get(2) is 2.
        Assert.That(ring, Is.EqualTo(new[] { 2, 3, 4 }));
        Assert.That((ring.Get(0), ring.Get(2)), Is.EqualTo((4, 2)));
        Assert.Throws<IndexOutOfRangeException>(() => ring.Get(3));
    }

    [Test]
    public void AnswersLeaveTheWindow()
    {
        var ring = new BoolRingBuffer(3);
        foreach (var value in (bool[])[true, false, true, true])
            ring.Push(value);

        // The first true has left the window of three; the counts must drop it and cover false,
        // true, true.
        Assert.That((ring.trueCount, ring.falseCount), Is.EqualTo((2, 1)));
        Assert.Throws<ArgumentException>(() => _ = new BoolRingBuffer(32));
    }

    [Test]
    public void HeapGivesTheLeastAndOfEqualsTheLater()
    {
        // Starts with room for one and has to grow. Of the two items with priority 1, "e" came
        // later and leaves first; then follow 3, 4 and 5.
        var heap = new QzHeap<int, string>(1);
        foreach (var (item, priority) in (ValueTuple<string, int>[])[("a", 5), ("b", 3), ("c", 4), ("d", 1), ("e", 1)])
            heap.Add(item, priority);

        var items = "";
        for (; heap.count > 0; heap.RemoveTop())
            items += heap.top.item;

        Assert.That(items, Is.EqualTo("edbca"));
        Assert.Throws<InvalidOperationException>(heap.RemoveTop);
    }

    [Test]
    public void BitSetIsEnumeratedInOrderAndNoticesChanges()
    {
        var set = new QzBitSet { 255, 7, 1000, 0, 8 };
        Assert.That(set, Is.EqualTo(new uint[] { 0, 7, 8, 255, 1000 }));
        Assert.That(set.ToArray(), Is.EqualTo(new uint[] { 0, 7, 8, 255, 1000 }), "the set copies itself");
        // Asking for an id beyond the greatest, or removing one that is absent, gives false and
        // leaves the count as it was.
        Assert.That((set.Contains(1000), set.Contains(5000), set.Remove(9), set.Count), Is.EqualTo((true, false, false, 5)));

        Assert.Throws<InvalidOperationException>(() =>
        {
            foreach (var id in set)
                set.Add(id + 1);
        });
    }

    [Test]
    public void PooledObjectsComeBackCleanAndOldHandlesReadNothing()
    {
        var list = QzPooledList<int>.Instantiate();
        list.entries.Add(1);
        list.Dispose();
        Assert.That(QzPooledList<int>.Instantiate(), Is.SameAs(list));
        Assert.That(list.entries, Is.Empty);

        var thing = new Reused { gen = 1 };
        // The handle remembers the object's gen. Once gen moves on, the handle gives null instead
        // of an object that now serves someone else.
        var handle = thing.Pack();
        Assert.That(handle.instance, Is.SameAs(thing));
        thing.gen = 2;
        Assert.That(handle.instance, Is.Null);
        Assert.That(default(Packed<Reused>).instance, Is.Null);
    }

    [Test]
    public void SharedItemsComeBackWhenNobodyHoldsThem()
    {
        // Declared before it is assigned because the factory needs the pool itself; the lambda
        // reads the variable when it runs.
        RefPool<Shared> pool = null!;
        pool = new RefPool<Shared>(() => new Shared(pool));
        var item = pool.Take();
        item.IncRef();
        // Take counts as the first holder, so after IncRef and DecRef one is left and the pool
        // must make another item. The next DecRef gives this one back.
        item.DecRef();
        Assert.That(pool.Take(), Is.Not.SameAs(item));
        item.DecRef();
        Assert.That(pool.Take(), Is.SameAs(item));
    }

    /// <summary>These run for each packet, tick or frame.</summary>
    [Test]
    public void NothingIsAllocatedOnceWarm()
    {
        var (writer, reader, ids) = (new VeskWriteStream(8), new VeskReadStream(VeskSpan.empty), new List<uint>());
        var (heap, set, ring) = (new QzHeap<int, int>(1), new QzBitSet(), new QzRingBuffer<int>(4));
        // One delegate is made here and reused, as a new one in each round would count as an
        // allocation.
        var (scheduler, signal, callback) = (new ScheduleSystem(), new QzSignalEmitter<int>(), (Action)(() => { }));
        scheduler.tickSignal.Bind(callback);
        signal.Bind(ring.Push);

        // The first round fills pools and grows buffers.
        var allocated = 0L;
        for (var round = 0; round < 2; round++)
        {
            // Holds the reading at the start first and the difference at the end. Each round
            // overwrites it, so the assertion sees the second, warm one. Whatever a round fills it
            // also empties, so both need the same room.
            allocated = GC.GetAllocatedBytesForCurrentThread();
            using var list = QzPooledList<uint>.Instantiate();
            writer.Reset();
            for (var i = 0; i < 100; i++)
            {
                // Falling priorities bring each new item to the top, the longest way through the
                // heap.
                heap.Add(i, -i);
                set.Add((uint)i * 7);
                signal.Emit(i);
                scheduler.ScheduleNextTick(callback);
                writer.WriteString("Nell");
                writer.WriteFixed(Fixed.Sqrt(i));
            }

            foreach (var id in set)
                list.entries.Add(id);
            writer.WriteLEBList(list.entries);
            writer.WriteChecksum(VeskSpan.empty);
            scheduler.Execute();
            set.Clear();
            while (heap.count > 0)
                heap.RemoveTop();

            // Reads in the order of writing. The strings are read as bytes, since building a
            // string would allocate.
            reader.Assign(writer.span);
            for (var i = 0; i < 100; i++)
            {
                reader.ReadVarBytes();
                reader.ReadFixed();
            }

            reader.ReadLEBList(ids);
            allocated = GC.GetAllocatedBytesForCurrentThread() - allocated;
        }

        Assert.That(allocated, Is.Zero);
    }

    private sealed class Shared(RefPool<Shared> pool) : RefPool<Shared>.Item(pool);

    private sealed class Reused : IPackable
    {
        public uint gen { get; set; }
    }
}
