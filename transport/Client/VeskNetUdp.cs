using System.Net;
using System.Net.Sockets;

namespace Ostrel.Net;

/// <summary>The client's UDP sockets, one for each address family.</summary>
internal sealed class VeskNetUdp
{
    /// <summary>Gets each datagram on the thread that read it. The bytes are only lent.</summary>
    public interface IAsyncReceiver
    {
        void Receive(VeskSpan datagram);
    }

    private readonly SocketRunner _socket4;
    private readonly SocketRunner? _socket6;

    public VeskNetUdp(IAsyncReceiver receiver, IVeskNetSocketFactory socketFactory, bool isBlocking)
    {
        _socket4 = new SocketRunner(receiver, socketFactory, VeskNetFamily.IPv4, isBlocking);
        if (socketFactory.isIPv6Supported)
            _socket6 = new SocketRunner(receiver, socketFactory, VeskNetFamily.IPv6, isBlocking);
    }

    public void Start(int port)
    {
        _socket4.Start(port);
        _socket6?.Start(port);
    }

    public void Connect(EndPoint endPoint) => GetRunner(endPoint).Connect(endPoint);

    public bool Send(VeskSpan datagram, EndPoint endPoint) => GetRunner(endPoint).Send(datagram);

    /// <summary>Reads what waits, unless threads do it.</summary>
    public void Execute()
    {
        _socket4.Execute();
        _socket6?.Execute();
    }

    private SocketRunner GetRunner(EndPoint endPoint)
    {
        if (endPoint.AddressFamily != AddressFamily.InterNetworkV6)
            return _socket4;
        return _socket6 ?? throw new NotSupportedException("IPv6 is not supported");
    }

    private sealed class SocketRunner(IAsyncReceiver receiver, IVeskNetSocketFactory socketFactory, VeskNetFamily family, bool isBlocking)
    {
        private readonly byte[] _buf = new byte[2048];
        private IVeskNetSocket? _socket;
        private Thread? _thread;
        private volatile bool _isRunning;

        public void Start(int port)
        {
            Stop();

            // A thread waits inside the read, the main loop never does.
            var socket = socketFactory.Create(port, family, VeskNetPolicy.Udp, isBlocking: !isBlocking);
            _socket = socket;
            _isRunning = true;
            if (isBlocking)
                return;

            _thread = new Thread(() => ReadUntilStopped(socket)) { Name = $"SocketThread {socket.localEndPoint}", IsBackground = true };
            _thread.Start();
        }

        public void Connect(EndPoint endPoint) => _socket?.Connect(endPoint);

        public bool Send(VeskSpan datagram)
        {
            if (_socket == null)
                return false;

            try
            {
                _socket.Send(datagram.AsSpan());
                return true;
            }
            catch (SocketException)
            {
                return false;
            }
        }

        public void Execute()
        {
            if (!isBlocking)
                return;

            while (_isRunning && _socket!.Poll())
                ReadDatagram(_socket);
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
                ReadDatagram(socket);
        }

        private void ReadDatagram(IVeskNetSocket socket)
        {
            try
            {
                var length = socket.Receive(_buf);
                receiver.Receive(new VeskSpan(_buf, 0, length));
            }
            catch (Exception e) when (e is SocketException or ObjectDisposedException or IndexOutOfRangeException)
            {
                // Nobody listens at the other end, or the datagram is shorter than its fields: the next one may be better.
            }
        }
    }
}
