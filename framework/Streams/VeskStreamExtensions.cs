/*
 * Adds paired writers and readers for Fixed values and lists, and checksum writers, on top of the
 * two streams. A list goes out as its count and then its items, so a reader must start where its
 * writer did. Readers refill the list they are given instead of making a new one.
 */
namespace Ostrel;

public static class VeskStreamExtensions
{
    /// <summary>
    /// The signed form keeps raw values near zero short: -3 takes the single byte 0x7D.
    /// </summary>
    public static void WriteFixed(this VeskWriteStream stream, Fixed value) => stream.WriteILEB(value.ToRaw());
    public static Fixed ReadFixed(this VeskReadStream stream) => Fixed.FromRaw(stream.ReadILEB());

    public static void WriteLEBList(this VeskWriteStream stream, IReadOnlyList<uint> list)
    {
        stream.WriteLEB((uint)list.Count);
        for (var i = 0; i < list.Count; i++)
            stream.WriteLEB(list[i]);
    }

    public static void ReadLEBList(this VeskReadStream stream, IList<uint> list)
    {
        list.Clear();
        // A count above the number of bytes left throws here, before an item is added but after
        // the old ones are gone.
        for (var count = stream.ReadCount(); count > 0; count--)
            list.Add(stream.ReadLEB());
    }

    public static void WriteStringList(this VeskWriteStream stream, IReadOnlyList<string> list)
    {
        stream.WriteLEB((uint)list.Count);
        for (var i = 0; i < list.Count; i++)
            stream.WriteString(list[i]);
    }

    public static void ReadStringList(this VeskReadStream stream, IList<string> list)
    {
        list.Clear();
        for (var count = stream.ReadCount(); count > 0; count--)
            list.Add(stream.ReadString());
    }

    public static void WriteU8List(this VeskWriteStream stream, IReadOnlyList<byte> list)
    {
        stream.WriteLEB((uint)list.Count);
        for (var i = 0; i < list.Count; i++)
            stream.WriteU8(list[i]);
    }

    public static void ReadU8List(this VeskReadStream stream, IList<byte> list)
    {
        list.Clear();
        for (var count = stream.ReadCount(); count > 0; count--)
            list.Add(stream.ReadU8());
    }

    /// <summary>Closes the stream with a checksum of all that is written, which only holders of the key can make.</summary>
    public static void WriteChecksum(this VeskWriteStream stream, VeskSpan key) => stream.WriteU32(VeskChecksum.Compute(stream.span, key));
    /// <summary>
    /// The span is taken before the write, so the checksum covers the earlier bytes but not its own
    /// four.
    /// </summary>
    public static void WriteChecksum(this VeskWriteStream stream) => stream.WriteU32(VeskChecksum.Compute(stream.span));
}
