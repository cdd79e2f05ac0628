/*
 * Holds a named list of records and writes it as a keyed list or in binary. The binary form is the
 * name, the count, then the records back to back; ReadFrom takes them in that order, so both
 * methods must change together.
 */
namespace Ostrel;

/// <summary>A named list of records.</summary>
public sealed class SerializableArray<T> : IVeskSerializable where T : IVeskSerializable, new()
{
    public static readonly SerializableArray<T> Empty = new();

    private readonly List<T> _items;

    public SerializableArray() => _items = [];
    /// <summary>
    /// The items are copied, so later changes to the source sequence do not reach this list.
    /// </summary>
    public SerializableArray(IEnumerable<T> items) => _items = [.. items];

    public IReadOnlyList<T> items => _items;
    public string name { get; private set; } = "items";

    public void WriteTo(IVeskStructuredWriteStream stream)
    {
        // A dictionary of its own: the array stands where a value is expected, after the component's key.
        stream.BeginDict();
        stream.WriteKey(name);
        stream.BeginList();
        foreach (var item in _items)
            item.WriteTo(stream);
        stream.End();
        stream.End();
    }

    public void WriteTo(VeskWriteStream stream)
    {
        stream.WriteString(name);
        stream.WriteLEB((uint)_items.Count);
        foreach (var item in _items)
            item.WriteTo(stream);
    }

    public void ReadFrom(VeskReadStream stream)
    {
        name = stream.ReadString();
        // Reading replaces the old content instead of adding to it, also when the count is 0.
        _items.Clear();
        for (var left = stream.ReadCount(); left > 0; left--)
        {
            var item = new T();
            item.ReadFrom(stream);
            _items.Add(item);
        }
    }
}
