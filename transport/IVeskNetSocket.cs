using System.Net;

namespace Ostrel.Net;

public enum VeskNetPolicy
{
    Udp,
    Tcp,
}

public enum VeskNetFamily
{
    IPv4,
    IPv6,
    Dual,
}

public interface IVeskNetSocketFactory
{
    bool isIPv6Supported { get; }

    IVeskNetSocket Create(IPEndPoint local, VeskNetPolicy policy, bool isBlocking);
    IVeskNetSocket Create(int port, VeskNetFamily family, VeskNetPolicy policy, bool isBlocking);
}

/// <summary>What the transport needs of a socket. Failures are <see cref="System.Net.Sockets.SocketException"/>s.</summary>
public interface IVeskNetSocket
{
    IPEndPoint localEndPoint { get; }

    /// <summary>The peer of an accepted stream socket.</summary>
    IPEndPoint remoteEndPoint { get; }

    /// <summary>Whether a datagram, bytes, the end of the stream or a new connection waits.</summary>
    bool Poll();

    /// <summary>Fixes the peer of a datagram socket.</summary>
    void Connect(EndPoint peer);

    /// <summary>Connects a stream socket without holding up the caller; false when that failed or the socket was closed meanwhile.</summary>
    Task<bool> ConnectAsync(EndPoint peer);

    /// <summary>Returns how many bytes a stream took: less than given when the peer reads slowly.</summary>
    int Send(ReadOnlySpan<byte> bytes);

    void SendTo(ReadOnlySpan<byte> datagram, SocketAddress receiver);

    /// <summary>Returns the number of bytes read, or -1 if nothing came. A blocking socket waits for a moment first. A stream ends with 0.</summary>
    int Receive(Span<byte> buffer);

    int ReceiveFrom(Span<byte> buffer, SocketAddress sender);

    void Listen();
    IVeskNetSocket Accept();

    void Close();
}
