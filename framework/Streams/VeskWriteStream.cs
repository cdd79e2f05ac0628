using System.Buffers.Binary;
using System.Text;

namespace Ostrel;

/// <summary>Appends values to a growing buffer, in the compact form of the wire and of all stored files.</summary>
public sealed class VeskWriteStream(int capacity)
{
    // A lone surrogate is our mistake, not something to send.
    private static readonly UTF8Encoding Utf8 = new(encoderShouldEmitUTF8Identifier: false, throwOnInvalidBytes: true);

    private VeskBuffer _buffer = new(capacity);

    /// <summary>Whether each component's length goes before its body. Saves need it, for builds whose components have more fields or fewer.</summary>
    public bool hasLengths { get; init; }

    public VeskBuffer buffer => _buffer;

    /// <summary>What is written so far: valid until the next write or <see cref="Reset"/>.</summary>
    public VeskSpan span => (VeskSpan)_buffer;

    public void Reset() => _buffer.length = 0;

    public void WriteBool(bool value) => WriteU8(value ? (byte)1 : (byte)0);
    public void WriteU8(byte value) => Reserve(1)[0] = value;
    public void WriteU16(ushort value) => BinaryPrimitives.WriteUInt16LittleEndian(Reserve(sizeof(ushort)), value);
    public void WriteU32(uint value) => BinaryPrimitives.WriteUInt32LittleEndian(Reserve(sizeof(uint)), value);
    public void WriteLEB(uint value) => WriteLEB((ulong)value);

    public void WriteLEB(ulong value)
    {
        for (; value > 0x7F; value >>= 7)
            WriteU8((byte)(value | 0x80));
        WriteU8((byte)value);
    }

    /// <summary>Signed: bit 6 of the last byte is the sign.</summary>
    public void WriteILEB(int value)
    {
        while (value is < -64 or > 63)
        {
            WriteU8((byte)(value | 0x80));
            value >>= 7;
        }

        WriteU8((byte)(value & 0x7F));
    }

    public void WriteString(string value)
    {
        var count = Utf8.GetByteCount(value);
        WriteLEB((uint)count);
        Utf8.GetBytes(value, Reserve(count));
    }

    public void WriteGuid(Guid value) => value.TryWriteBytes(Reserve(16));
    public void WriteBytes(byte[] bytes, int position, int length) => WriteBytes(new VeskSpan(bytes, position, length));
    public void WriteBytes(VeskSpan bytes) => bytes.AsSpan().CopyTo(Reserve(bytes.length));

    public void WriteVarBytes(VeskSpan bytes)
    {
        WriteLEB((uint)bytes.length);
        WriteBytes(bytes);
    }

    /// <summary>Writes the value with its length before it.</summary>
    public void WritePart(IVeskSerializable value)
    {
        // Most values are short enough for a length of one byte. The others are moved.
        var start = _buffer.length + 1;
        WriteU8(0);
        value.WriteTo(this);
        var length = _buffer.length - start;
        if (length > 0x7F)
        {
            var body = span.AsSpan()[start..].ToArray();
            _buffer.length = start - 1;
            WriteVarBytes(body);
            return;
        }

        _buffer.bytes[start - 1] = (byte)length;
    }

    private Span<byte> Reserve(int size)
    {
        var start = _buffer.length;
        if (_buffer.bytes.Length < start + size)
            Grow(start + size);

        _buffer.length = start + size;
        return _buffer.bytes.AsSpan(start, size);
    }

    private void Grow(int size)
    {
        var larger = new VeskBuffer(Math.Max(2 * _buffer.bytes.Length, size)) { length = _buffer.length };
        span.AsSpan().CopyTo(larger.bytes);
        _buffer = larger;
    }
}
