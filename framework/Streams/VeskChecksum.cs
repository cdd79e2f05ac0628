using System.Buffers.Binary;
using System.Numerics;

namespace Ostrel;

/// <summary>
/// Closes datagrams. With a key only its holders can make or check one, but it is a checksum and no signature: whoever sees a datagram
/// can make others. Client, game server and account service must share the constants.
/// </summary>
public static class VeskChecksum
{
    private const uint Initial = 0x5EEDF00D;
    private const uint Final = 0x0BADC0DE;
    public const int Size = sizeof(uint);

    public static uint Compute(VeskSpan span) => Run(Initial, span.AsSpan()) ^ Final;
    public static uint Compute(VeskSpan span, VeskSpan key) => Compute(span.AsSpan(), key.AsSpan());

    /// <summary>Whether the content ends with the checksum of all before it.</summary>
    public static bool Verify(VeskSpan content, VeskSpan key) => Verify(content.AsSpan(), key.AsSpan());

    public static bool Verify(ReadOnlySpan<byte> content, ReadOnlySpan<byte> key) => content.Length >= Size
        && BinaryPrimitives.ReadUInt32LittleEndian(content[^Size..]) == Compute(content[..^Size], key);

    /// <summary>Checks the whole of what the stream reads, wherever it stands.</summary>
    public static bool VerifyChecksum(this VeskReadStream stream, VeskSpan key) => Verify(stream.content, key);

    public static VeskSpan GetRestContentWithoutChecksum(this VeskReadStream stream) => stream.bytesLeft >= Size
        ? new VeskSpan(stream.content.bytes, (int)stream.offset, stream.bytesLeft - Size)
        : throw VeskReadStream.OutOfRange();

    private static uint Compute(ReadOnlySpan<byte> content, ReadOnlySpan<byte> key) => Run(Run(Initial, content), key) ^ Final;

    // The polynomial is the one that processors have an instruction for.
    private static uint Run(uint register, ReadOnlySpan<byte> bytes)
    {
        for (; bytes.Length >= sizeof(ulong); bytes = bytes[sizeof(ulong)..])
            register = BitOperations.Crc32C(register, BinaryPrimitives.ReadUInt64LittleEndian(bytes));
        foreach (var b in bytes)
            register = BitOperations.Crc32C(register, b);

        return register;
    }
}
