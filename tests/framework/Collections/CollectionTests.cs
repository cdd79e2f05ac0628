namespace Ostrel.Tests.Collections;

public sealed class CollectionTests
{
    [Test]
    public void RingKeepsTheNewest()
    {
        var ring = new QzRingBuffer<int>(3);
        for (var i = 1; i <= 4; i++)
            ring.Push(i);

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

        Assert.That((ring.trueCount, ring.falseCount), Is.EqualTo((2, 1)));
        Assert.Throws<ArgumentException>(() => _ = new BoolRingBuffer(32));
    }

    [Test]
    public void HeapGivesTheLeastAndOfEqualsTheLater()
    {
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
        var handle = thing.Pack();
        Assert.That(handle.instance, Is.SameAs(thing));
        thing.gen = 2;
        Assert.That(handle.instance, Is.Null);
        Assert.That(default(Packed<Reused>).instance, Is.Null);
    }

    private sealed class Reused : IPackable
    {
        public uint gen { get; set; }
    }
}
