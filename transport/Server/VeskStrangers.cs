using System.Buffers.Binary;

namespace Ostrel.Net;

/// <summary>Groups unknown senders by address, where each may have only so much.</summary>
public static class VeskStrangers
{
    private static ReadOnlySpan<byte> IPv4Prefix => [0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0xFF, 0xFF];

    /// <summary>
    /// What to count an address by: all of an IPv4 address, in whichever form it comes, but only the first half of an IPv6 one, since whoever has one
    /// has all that begin alike.
    /// </summary>
    /// <param name="address">Four or sixteen bytes.</param>
    public static ulong GetNetwork(ReadOnlySpan<byte> address)
    {
        if (address.StartsWith(IPv4Prefix))
            address = address[IPv4Prefix.Length..];
        return address.Length == sizeof(uint) ? BinaryPrimitives.ReadUInt32BigEndian(address) : BinaryPrimitives.ReadUInt64BigEndian(address);
    }
}
