/*
 * Sends a component that holds a list through a stream, from one entity to another in a separate
 * space. The bytes are the length and text of a name, then the number of items and the items
 * themselves. Copying, validating and damaged input are checked on the same pair.
 */
namespace Ostrel.Tests;

public class SerializableContainerComponentTests
{
    [Test]
    public void AListTravelsInAComponent()
    {
        var clock = new TestClock();
        var (source, copy) = (new TestSpace(clock).CreateEntity(), new TestSpace(clock).CreateEntity());
        var items = source.EnsureComponent<ItemsComponent>();
        clock.NextTick();

        var stream = new VeskWriteStream(16);
        // No value has been set yet, so writing has to create an empty one, which counts as a
        // change.
        items.WriteTo(stream);
        Assert.That(stream.span.ToString(), Is.EqualTo("05" + "6974656D73" + "00"), "an empty list named items");
        Assert.That(items.IsChanged(), Is.True, "writing has made the value");

        stream.Reset();
        items.value = new SerializableArray<Item>([new Item { id = 7 }, new Item { id = 9 }]);
        items.WriteTo(stream);

        var read = copy.EnsureComponent<ItemsComponent>();
        read.ReadFrom(new VeskReadStream(stream.span));
        Assert.That(read.value!.items.Select(item => item.id), Is.EqualTo(new[] { 7, 9 }));
        Assert.That(copy.space.Dump(), Is.EqualTo("""{"1":{"items":{"items":[7,9]}}}"""));

        // Both sides hold 7 and 9, and yet Validate says no; equal contents are not recognised for
        // this component.
        Assert.That(items.Validate(read), Is.False);
        Assert.That(() => items.CopyFrom(read), Throws.TypeOf<NotSupportedException>());
        // The count claims 4294967295 items and one byte follows. Reading must run into the end of
        // the data.
        Assert.That(() => read.ReadFrom(new VeskReadStream(Convert.FromHexString("0162" + "FFFFFFFF0F" + "07"))), Throws.TypeOf<IndexOutOfRangeException>());
    }
}
