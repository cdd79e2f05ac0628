namespace Ostrel.Net;

internal enum DatagramKind : byte
{
    Connect = 1,
    Parcel = 2,
}

/// <summary>
/// How a client shows who it is. Over UDP the kind byte precedes it, over TCP it is the whole first frame; the keyed checksum closes both.
/// </summary>
internal readonly record struct VeskNetLogin(uint stamp, Guid user)
{
    public const int Size = 24;

    public void WriteTo(VeskWriteStream stream, VeskSpan secret)
    {
        stream.WriteU32(stamp);
        stream.WriteGuid(user);
        stream.WriteChecksum(secret);
    }

    /// <summary>Reads what remains of the content. True only if the account exists and its secret made the checksum.</summary>
    /// <param name="address">Where it comes from.</param>
    public static bool TryRead(
        VeskReadStream stream, Func<Guid, VeskSpan?> findSecret, VeskLoginGuard guard, ReadOnlySpan<byte> address, out VeskNetLogin login,
        out VeskSpan secret)
    {
        login = default;
        secret = default;
        if (stream.bytesLeft != Size)
            return false;

        login = new VeskNetLogin(stamp: stream.ReadU32(), user: stream.ReadGuid());
        if (findSecret(login.user) is not { } found)
            return false;

        secret = found;
        return guard.Verify(stream, secret, login.user, address);
    }
}
