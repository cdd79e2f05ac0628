using System.Buffers.Binary;

namespace Ostrel.Net;

/// <summary>By what strangers are counted, where each may have only so much.</summary>
public static class VeskStrangers
{
    private static ReadOnlySpan<byte> IPv4Prefix => [0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0xFF, 0xFF];

    /// <summary>An IPv4 address itself, in whichever form it comes. Whoever has one IPv6 address has all that begin alike.</summary>
    /// <param name="address">Four or sixteen bytes.</param>
    public static ulong GetNetwork(ReadOnlySpan<byte> address)
    {
        if (address.StartsWith(IPv4Prefix))
            address = address[IPv4Prefix.Length..];
        return address.Length == sizeof(uint) ? BinaryPrimitives.ReadUInt32BigEndian(address) : BinaryPrimitives.ReadUInt64BigEndian(address);
    }
}
