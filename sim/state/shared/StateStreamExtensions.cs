/*
 * Adds WriteField overloads that put a key and then its value into a structured stream, so that
 * callers can't separate the two. Lists go between BeginList and End, while WriteSlots writes a
 * dictionary whose items write themselves. ReplaceBy refills a list in place when fields are
 * copied.
 */
namespace Tarvex.Core;

/// <summary>What the generated components write and copy their fields with.</summary>
internal static class StateStreamExtensions
{
    public static void WriteField(this IVeskStructuredWriteStream stream, string key, long value)
    {
        stream.WriteKey(key);
        stream.WriteValue(value);
    }

    // Without this overload, an int could just as well become a Fixed.
    public static void WriteField(this IVeskStructuredWriteStream stream, string key, int value) => stream.WriteField(key, (long)value);

    public static void WriteField(this IVeskStructuredWriteStream stream, string key, bool value)
    {
        stream.WriteKey(key);
        stream.WriteValue(value);
    }

    public static void WriteField(this IVeskStructuredWriteStream stream, string key, string value)
    {
        stream.WriteKey(key);
        stream.WriteValue(value);
    }

    public static void WriteField(this IVeskStructuredWriteStream stream, string key, Guid value)
    {
        stream.WriteKey(key);
        stream.WriteValue(value);
    }

    public static void WriteField(this IVeskStructuredWriteStream stream, string key, Fixed value)
    {
        stream.WriteKey(key);
        // Written as the number it stands for, so 1.5 appears as 1.5 and not as its raw value.
        stream.WriteValue((double)value);
    }

    /// <summary>
    /// The cast leads to the long overload, so a tick appears as a plain number.
    /// </summary>
    public static void WriteField(this IVeskStructuredWriteStream stream, string key, Tick value) => stream.WriteField(key, (uint)value);

    public static void WriteField(this IVeskStructuredWriteStream stream, string key, IReadOnlyList<uint> values)
    {
        stream.WriteKey(key);
        // An empty list is still written, as a key with nothing between BeginList and End.
        stream.BeginList();
        for (var i = 0; i < values.Count; i++)
            stream.WriteValue(values[i]);
        stream.End();
    }

    /// <summary>
    /// Needs its own overload: a list of bytes doesn't convert to a list of uints, although a
    /// single byte would.
    /// </summary>
    public static void WriteField(this IVeskStructuredWriteStream stream, string key, IReadOnlyList<byte> values)
    {
        stream.WriteKey(key);
        stream.BeginList();
        for (var i = 0; i < values.Count; i++)
            stream.WriteValue(values[i]);
        stream.End();
    }

    public static void WriteField(this IVeskStructuredWriteStream stream, string key, IReadOnlyList<string> values)
    {
        stream.WriteKey(key);
        stream.BeginList();
        for (var i = 0; i < values.Count; i++)
            stream.WriteValue(values[i]);
        stream.End();
    }

    /// <summary>A list of stacks or slots: its size, then each under its number.</summary>
    public static void WriteSlots<T>(this IVeskStructuredWriteStream stream, List<T> slots) where T : IVeskSerializable
    {
        // Two slots give the keys size, 0 and 1, with 2 as the size.
        stream.BeginDict();
        stream.WriteField("size", slots.Count);
        for (var i = 0; i < slots.Count; i++)
        {
            stream.WriteKey(i);
            slots[i].WriteTo(stream);
        }

        stream.End();
    }

    /// <summary>Takes over the other's items; the list itself stays.</summary>
    public static void ReplaceBy<T>(this List<T> list, IEnumerable<T> other)
    {
        // The other must not be this list or a lazy query on it, as that would be emptied before
        // it is read.
        list.Clear();
        list.AddRange(other);
    }
}
