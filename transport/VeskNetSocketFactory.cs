/*
 * Opens TCP and UDP sockets and puts them behind IVeskNetSocket. Both public Create methods end in
 * the private one, which sets the options, binds and wraps the socket in a SocketAdapter; if a lag
 * was given, a UDP socket gets a LaggySocketAdapter around that. The lag delays or drops only what
 * is sent, while reads pass straight through. A returned socket is bound but neither listening nor
 * connected, and the caller ends it with Close.
 */
using System.Net;
using System.Net.Sockets;

namespace Ostrel.Net;

/// <summary>Makes sockets of the operating system, on request with simulated lag and loss for datagrams.</summary>
public sealed class VeskNetSocketFactory(VeskNetSocketFactory.Lag? lag = null) : IVeskNetSocketFactory
{
    public readonly record struct Lag(int minMs, int maxMs, double lossChance);

    // On macOS, closing a datagram socket does not end a read that waits on it, so each read ends by itself after this time.
    private const int LongestReadMs = 100;

    // A server's tick brings a datagram or two of each player. The system may allow less.
    private const int DatagramBufferSize = 4 << 20;

    public bool isIPv6Supported => Socket.OSSupportsIPv6;

    public IVeskNetSocket Create(IPEndPoint local, VeskNetPolicy policy, bool isBlocking)
    {
        return Create(local, policy, isBlocking, isDual: false);
    }

    public IVeskNetSocket Create(int port, VeskNetFamily family, VeskNetPolicy policy, bool isBlocking)
    {
        // Dual falls back to plain IPv4 where the system lacks IPv6; a request for IPv6 alone has
        // no such fallback.
        var isDual = family == VeskNetFamily.Dual && isIPv6Supported;
        var any = isDual || family == VeskNetFamily.IPv6 ? IPAddress.IPv6Any : IPAddress.Any;
        return Create(new IPEndPoint(any, port), policy, isBlocking, isDual);
    }

    private IVeskNetSocket Create(IPEndPoint local, VeskNetPolicy policy, bool isBlocking, bool isDual)
    {
        var isUdp = policy == VeskNetPolicy.Udp;
        var socket = isUdp
            ? new Socket(local.AddressFamily, SocketType.Dgram, ProtocolType.Udp)
            : new Socket(local.AddressFamily, SocketType.Stream, ProtocolType.Tcp) { NoDelay = true };
        try
        {
            socket.Blocking = isBlocking;
            // Zero means no limit. When the limit passes, Receive returns -1, while ReceiveFrom
            // throws a SocketException, so a blocking UDP reader must expect both.
            socket.ReceiveTimeout = isUdp && isBlocking ? LongestReadMs : 0;
            if (isUdp)
                socket.ReceiveBufferSize = DatagramBufferSize;
            // Has to come before Bind. IPv4 peers then show up as mapped IPv6 addresses,
            // ::ffff:a.b.c.d, whose prefix VeskStrangers.GetNetwork strips.
            if (isDual)
                socket.DualMode = true;
            socket.Bind(local);
        }
        catch
        {
            // Nobody else holds the socket yet, so after a failure such as a port in use nothing
            // else would close it.
            socket.Dispose();
            throw;
        }

        var adapter = new SocketAdapter(socket);

        // A stream that loses or reorders bytes would not be slow but broken.
        return lag is { } simulated && isUdp ? new LaggySocketAdapter(adapter, simulated) : adapter;
    }

    private sealed class SocketAdapter(Socket socket) : IVeskNetSocket
    {
        public IPEndPoint localEndPoint => (IPEndPoint)socket.LocalEndPoint!;
        public IPEndPoint remoteEndPoint => (IPEndPoint)socket.RemoteEndPoint!;

        public bool Poll() => socket.Poll(0, SelectMode.SelectRead);

        public void Connect(EndPoint peer) => socket.Connect(peer);

        public async Task<bool> ConnectAsync(EndPoint peer)
        {
            try
            {
                await socket.ConnectAsync(peer);
                return true;
            }
            catch (Exception e) when (e is SocketException or ObjectDisposedException)
            {
                return false;
            }
        }

        public int Send(ReadOnlySpan<byte> bytes)
        {
            // A full send buffer on a non-blocking socket is no error: the count returned tells
            // VeskNetTcpBuffer how many bytes to drop, and the rest stays for its next flush.
            var sent = socket.Send(bytes, SocketFlags.None, out var error);
            return error is SocketError.Success or SocketError.WouldBlock ? sent : throw new SocketException((int)error);
        }

        public void SendTo(ReadOnlySpan<byte> datagram, SocketAddress receiver) => socket.SendTo(datagram, SocketFlags.None, receiver);

        public int Receive(Span<byte> buffer)
        {
            var received = socket.Receive(buffer, SocketFlags.None, out var error);
            // On a stream, 0 means that the peer has ended its side, and -1 that nothing is there
            // yet. VeskNetTcpBuffer.TryRead depends on the difference: it reports the end at 0 but
            // keeps the connection at -1.
            return error switch
            {
                SocketError.Success => received,
                SocketError.WouldBlock or SocketError.TimedOut => -1,
                _ => throw new SocketException((int)error),
            };
        }

        public int ReceiveFrom(Span<byte> buffer, SocketAddress sender) => socket.ReceiveFrom(buffer, SocketFlags.None, sender);

        public void Listen() => socket.Listen();

        public IVeskNetSocket Accept()
        {
            var accepted = socket.Accept();
            try
            {
                // Set whatever the listener's own mode is: VeskNetTcpBuffer reads until the socket
                // is empty, and a blocking one would hold the thread there.
                accepted.Blocking = false;
                accepted.NoDelay = true;
                return new SocketAdapter(accepted);
            }
            catch
            {
                // Some systems set nothing on a connection that has ended already.
                accepted.Dispose();
                throw;
            }
        }

        public void Close() => socket.Dispose();
    }

    private sealed class LaggySocketAdapter(SocketAdapter adapter, Lag lag) : IVeskNetSocket
    {
        public IPEndPoint localEndPoint => adapter.localEndPoint;
        public IPEndPoint remoteEndPoint => adapter.remoteEndPoint;

        public bool Poll() => adapter.Poll();
        public void Connect(EndPoint peer) => adapter.Connect(peer);
        public Task<bool> ConnectAsync(EndPoint peer) => adapter.ConnectAsync(peer);

        public int Send(ReadOnlySpan<byte> bytes)
        {
            // The span is only valid during this call, but the bytes go out later.
            var copy = bytes.ToArray();
            _ = SendLater(() => adapter.Send(copy));
            return bytes.Length;
        }

        public void SendTo(ReadOnlySpan<byte> datagram, SocketAddress receiver)
        {
            var copy = datagram.ToArray();
            _ = SendLater(() => adapter.SendTo(copy, receiver));
        }

        public int Receive(Span<byte> buffer) => adapter.Receive(buffer);
        public int ReceiveFrom(Span<byte> buffer, SocketAddress sender) => adapter.ReceiveFrom(buffer, sender);
        public void Listen() => adapter.Listen();
        public IVeskNetSocket Accept() => adapter.Accept();
        public void Close() => adapter.Close();

        private async Task SendLater(Action send)
        {
            // NextDouble lies in [0, 1), so a chance of 0 drops nothing and 1 drops everything.
            if (Random.Shared.NextDouble() < lag.lossChance)
                return;

            // Next excludes its upper bound, hence the + 1: limits of 20 and 20 give 20. Each
            // datagram draws its own delay, so they can overtake: sent at 0 with 80 ms it leaves
            // at 80, after one sent at 10 with 20 ms.
            await Task.Delay(Random.Shared.Next(lag.minMs, lag.maxMs + 1));
            try
            {
                send();
            }
            catch (Exception e) when (e is SocketException or ObjectDisposedException)
            {
                // The socket was closed meanwhile: the datagram counts as lost.
            }
        }
    }
}
