using System.Net;
using System.Net.Sockets;

namespace Ostrel.Net;

/// <summary>
/// The client's UDP socket. Each login gets a new one, and with it a new local port by which the server tells logins apart.
/// Blocking means that the main loop reads it; otherwise a thread does.
/// </summary>
internal sealed class VeskNetUdp(VeskNetUdp.IAsyncReceiver receiver, IVeskNetSocketFactory socketFactory, bool isBlocking)
{
    /// <summary>Gets each datagram on the thread that read it. The bytes are only lent.</summary>
    public interface IAsyncReceiver
    {
        void Receive(VeskSpan datagram);
    }

    private readonly byte[] _buf = new byte[2048];
    private int _port;
    private IVeskNetSocket? _socket;
    private Thread? _thread;
    private volatile bool _isRunning;

    public void Start(int port)
    {
        Stop();
        _port = port;
    }

    public void Connect(EndPoint endPoint)
    {
        Stop();

        var isIPv6 = endPoint.AddressFamily == AddressFamily.InterNetworkV6;
        if (isIPv6 && !socketFactory.isIPv6Supported)
            throw new NotSupportedException("IPv6 is not supported");

        // A thread waits inside the read, the main loop never does.
        var socket = socketFactory.Create(_port, isIPv6 ? VeskNetFamily.IPv6 : VeskNetFamily.IPv4, VeskNetPolicy.Udp, isBlocking: !isBlocking);
        _socket = socket;
        socket.Connect(endPoint);
        _isRunning = true;
        if (isBlocking)
            return;

        _thread = new Thread(() => ReadUntilStopped(socket)) { Name = $"SocketThread {socket.localEndPoint}", IsBackground = true };
        _thread.Start();
    }

    /// <summary>What cannot be sent counts as lost on the way.</summary>
    public void Send(VeskSpan datagram)
    {
        try
        {
            _socket?.Send(datagram.AsSpan());
        }
        catch (SocketException)
        {
            // Nobody listens at the other end, or the way is cut.
        }
    }

    /// <summary>Reads what waits, unless a thread does it.</summary>
    public void Execute()
    {
        if (!isBlocking)
            return;

        while (_socket != null && TryReadDatagram(_socket))
        {
        }
    }

    private void Stop()
    {
        _isRunning = false;

        // This also ends the read that the thread waits in.
        _socket?.Close();
        _socket = null;
        _thread?.Join();
        _thread = null;
    }

    private void ReadUntilStopped(IVeskNetSocket socket)
    {
        while (_isRunning)
            TryReadDatagram(socket);
    }

    private bool TryReadDatagram(IVeskNetSocket socket)
    {
        try
        {
            var length = socket.Receive(_buf);
            if (length < 0)
                return false;

            receiver.Receive(new VeskSpan(_buf, 0, length));
        }
        catch (Exception e) when (e is SocketException or ObjectDisposedException or IndexOutOfRangeException)
        {
            // An earlier datagram found nobody, the socket was closed, or the datagram is shorter than its fields.
        }

        return true;
    }
}
