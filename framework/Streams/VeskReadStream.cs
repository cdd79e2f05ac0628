using System.Buffers.Binary;

namespace Ostrel;

/// <summary>
/// Reads values one after another. Never reads beyond its span, and believes no length or count that the bytes left could not hold.
/// </summary>
public sealed class VeskReadStream
{
    // Read in place of fields that a part lacks at its end. As long as the longest value of fixed size.
    private static readonly byte[] Missing = new byte[16];

    private VeskSpan _span;
    private int _offset;
    private int _end;
    private bool _isInPart;

    public VeskReadStream(VeskSpan span) => Assign(span);

    /// <summary>Whether each component's length stands before its body, as <see cref="VeskWriteStream.hasLengths"/> writes it.</summary>
    public bool hasLengths { get; init; }

    public VeskSpan content => _span;

    /// <summary>The position of the next byte in the span's array.</summary>
    public uint offset => (uint)_offset;
    public int bytesLeft => _end - _offset;

    public void Assign(VeskSpan span)
    {
        _span = span;
        (_offset, _end) = (span.offset, span.offset + span.length);
    }

    public void Reset() => _offset = _span.offset;

    public bool ReadBool() => ReadU8() == 1;
    public byte ReadU8() => _offset < _end ? _span.bytes[_offset++] : _isInPart ? (byte)0 : throw OutOfRange();
    public ushort ReadU16() => BinaryPrimitives.ReadUInt16LittleEndian(Take(sizeof(ushort)));
    public uint ReadU32() => BinaryPrimitives.ReadUInt32LittleEndian(Take(sizeof(uint)));
    public Guid ReadGuid() => new(Take(16));

    public uint ReadLEB()
    {
        uint result = 0;
        for (var shift = 0; ; shift += 7)
        {
            var b = ReadU8();
            result |= (uint)(b & 0x7F) << shift;
            if (b < 0x80)
                return result;
        }
    }

    public ulong ReadLEB64()
    {
        ulong result = 0;
        for (var shift = 0; ; shift += 7)
        {
            var b = ReadU8();
            result |= (ulong)(b & 0x7F) << shift;
            if (b < 0x80)
                return result;
        }
    }

    public int ReadILEB()
    {
        var result = 0;
        for (var shift = 0; ;)
        {
            var b = ReadU8();
            result |= (b & 0x7F) << shift;
            shift += 7;
            if (b < 0x80)
                return shift < 32 && (b & 0x40) != 0 ? result | -1 << shift : result;
        }
    }

    /// <summary>How many items follow. Each takes at least one byte, so a larger count is damage or malice.</summary>
    public int ReadCount()
    {
        var count = ReadLEB();
        return count <= (uint)bytesLeft ? (int)count : throw OutOfRange();
    }

    public string ReadString() => ReadCount() is var count and not 0 ? VeskEncoding.UTF8.GetString(Take(count)) : "";

    /// <summary>A view of the next bytes, not a copy.</summary>
    public VeskSpan ReadBytes(uint length)
    {
        if (length > (uint)bytesLeft)
            throw OutOfRange();

        _offset += (int)length;
        return new VeskSpan(_span.bytes, _offset - (int)length, (int)length);
    }

    public VeskSpan ReadVarBytes() => ReadBytes(ReadLEB());

    /// <summary>
    /// Reads a value that has its length before it. Whoever wrote it may have known fewer fields, which are zero then, or more, which are skipped.
    /// </summary>
    public void ReadPart(IVeskSerializable value)
    {
        var length = ReadCount();
        var (end, outerEnd, wasInPart) = (_offset + length, _end, _isInPart);
        (_end, _isInPart) = (end, true);
        value.ReadFrom(this);
        (_offset, _end, _isInPart) = (end, outerEnd, wasInPart);
    }

    private ReadOnlySpan<byte> Take(int length)
    {
        if (_isInPart && _offset == _end)
            return Missing.AsSpan(0, length);
        if (length > bytesLeft)
            throw OutOfRange();

        _offset += length;
        return _span.bytes.AsSpan(_offset - length, length);
    }

    internal static IndexOutOfRangeException OutOfRange() => new("The data ends too early");
}
