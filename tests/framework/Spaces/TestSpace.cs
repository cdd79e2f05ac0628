/*
 * Supplies the space, entity, clock and components that the framework tests run on. TestSpace
 * registers its components under fixed ids and names, and TestEntity adds them on demand through
 * chained setters. A component reports a change with MarkChanged, and a space that stands inside a
 * component passes its own mark on to that holder. The components differ in what they can do: some
 * go to both JSON and binary streams, one can only be dumped, one does neither.
 */
namespace Ostrel.Tests;

internal sealed class TestClock : ITicking
{
    // From 1: fresh stamps carry tick 0, so a change made in tick 0 would not be recorded.
    public Tick currentTick { get; set; } = (Tick)1;

    public void NextTick() => currentTick += 1;
}

/// <summary>A space with one component of each sort. It can stand inside a component of another.</summary>
internal sealed class TestSpace : TickingSpace<TestSpace, TestEntity>
{
    /// <summary>
    /// Null for a space that stands alone. Otherwise it is the component around this space, which
    /// has to count as changed when anything inside changes.
    /// </summary>
    private readonly IChangeable? _holder;

    public TestSpace(ITicking clock, IChangeable? holder = null) : base(clock, size: 8, capacity: 4)
    {
        _holder = holder;
        // The ids appear as numbers in the tests' expected logs, and the names become the keys of
        // the dump, as in {"place":{"x":1,"y":0}}. Changing either breaks those expectations.
        RegisterComponent<PlaceComponent>(1, "place");
        RegisterComponent<TitleComponent>(2, "title");
        RegisterComponent<InnerComponent>(3, "inner");
        RegisterComponent<EventsComponent>(4, "events");
        RegisterComponent<LocalComponent>(5, "local");
        RegisterComponent<StatsComponent>(6, "stats");
        RegisterComponent<ItemsComponent>(7, "items");
    }

    public string Dump()
    {
        // 1024 is no limit: the stream grows, as JsonTests shows by starting with 1.
        var stream = new VeskJsonWriteStream(1024);
        stream.WriteSpace(this);
        return stream.ToString();
    }

    protected override TestEntity NewEntity() => new(this);
    protected override void OnSpaceMarkChanged() => _holder?.MarkChanged();
}

internal sealed class TestEntity(TestSpace space) : TickingSpace<TestSpace, TestEntity>.Entity(space)
{
    public PlaceComponent? placeComp => GetComponent<PlaceComponent>();

    public TestEntity SetPlace(int x, int y)
    {
        // A fresh component stands at (0, 0), so SetPlace(0, 0) adds it but Set returns early and
        // marks no change.
        EnsureComponent<PlaceComponent>().Set(x, y);
        return this;
    }

    public TestEntity SetTitle(string text)
    {
        EnsureComponent<TitleComponent>().container.text = text;
        return this;
    }
}

internal interface IPlaced
{
    int x { get; }
}

internal sealed class PlaceComponent : TickingComponent<TestEntity>, ITickSyncable, IPlaced
{
    public int x { get; private set; }
    public int y { get; private set; }

    public void Set(int newX, int newY)
    {
        // Equal values leave the change mark alone, so observers are not called for nothing.
        if (newX == x && newY == y)
            return;

        (x, y) = (newX, newY);
        MarkChanged();
    }

    public bool Validate(ITickSyncable comp) => comp is PlaceComponent other && other.x == x && other.y == y;

    public void CopyFrom(ITickSyncable comp)
    {
        // Another type throws here, whereas Validate answers false for it. The mark is set even if
        // the values are equal.
        var other = (PlaceComponent)comp;
        (x, y) = (other.x, other.y);
        MarkChanged();
    }

    public void WriteTo(IVeskStructuredWriteStream stream)
    {
        stream.BeginDict();
        stream.WriteKey("x");
        stream.WriteValue(x);
        stream.WriteKey("y");
        stream.WriteValue(y);
        stream.End();
    }

    public void WriteTo(VeskWriteStream stream)
    {
        // No keys or lengths are written, so the order is the format: (150, -1) becomes 96 01 7F.
        // ReadFrom takes x first because C# evaluates a tuple from left to right.
        stream.WriteILEB(x);
        stream.WriteILEB(y);
    }

    public void ReadFrom(VeskReadStream stream)
    {
        (x, y) = (stream.ReadILEB(), stream.ReadILEB());
        MarkChanged();
    }

    /// <summary>
    /// Puts back the values of a fresh component without marking a change.
    /// </summary>
    protected override void Reset() => (x, y) = (0, 0);
}

internal sealed class TitleContainer : SharedComponentContainer, ITickSyncable
{
    private string _text = "";

    public string text
    {
        get => _text;
        set
        {
            // Unlike PlaceComponent.Set, this marks a change even when the text stays the same.
            // CopyFrom and ReadFrom go through this setter and so mark one too.
            _text = value;
            MarkChanged();
        }
    }

    /// <summary>
    /// Takes only another TitleContainer; the cast throws for any other type.
    /// </summary>
    public bool Validate(ITickSyncable comp) => ((TitleContainer)comp).text == text;
    public void CopyFrom(ITickSyncable comp) => text = ((TitleContainer)comp).text;
    public void WriteTo(IVeskStructuredWriteStream stream) => stream.WriteValue(text);
    public void WriteTo(VeskWriteStream stream) => stream.WriteString(text);
    public void ReadFrom(VeskReadStream stream) => text = stream.ReadString();
}

internal sealed class TitleComponent : SharedComponent<TestEntity, TitleContainer>;

/// <summary>A nested space whose changes travel as a delta.</summary>
internal sealed class InnerComponent : NestedSpaceComponent<TestEntity, TestSpace, TestEntity>
{
    /// <summary>
    /// The entity serves as the clock, so the inner space shares the outer tick, and this component
    /// is the holder that hears of inner changes. The entity must be set before the space is
    /// created.
    /// </summary>
    protected override TestSpace CreateSpace() => new(entity!, holder: this);
}

/// <summary>A nested space that travels whole.</summary>
internal sealed class EventsComponent : NestedSpaceComponent<TestEntity, TestSpace, TestEntity>
{
    protected override bool isSentWhole => true;
    protected override TestSpace CreateSpace() => new(entity!, holder: this);
}

/// <summary>Exists in memory only.</summary>
internal sealed class LocalComponent : TickingComponent<TestEntity>
{
    protected override void Reset() { }
}

/// <summary>Can be dumped, but not sent.</summary>
internal sealed class StatsComponent : TickingComponent<TestEntity>, IVeskStructuredSerializable
{
    /// <summary>
    /// There is no state to show, so a constant true stands under the "stats" key.
    /// </summary>
    public void WriteTo(IVeskStructuredWriteStream stream) => stream.WriteValue(true);
    protected override void Reset() { }
}

internal sealed class Item : IVeskSerializable
{
    public uint id { get; set; }

    public void WriteTo(IVeskStructuredWriteStream stream) => stream.WriteValue(id);
    /// <summary>
    /// Unsigned, unlike the coordinates of a place, so it must be read with ReadLEB and not
    /// ReadILEB.
    /// </summary>
    public void WriteTo(VeskWriteStream stream) => stream.WriteLEB(id);
    public void ReadFrom(VeskReadStream stream) => id = stream.ReadLEB();
}

internal sealed class ItemsComponent : SerializableContainerComponent<TestEntity, SerializableArray<Item>>;
