using System.Net.Sockets;

namespace Ostrel.Net;

public sealed partial class VeskNetServer
{
    private sealed class TcpListener(VeskNetServer server, IVeskNetSocket socket)
    {
        // Each connection that has not logged in yet holds a buffer, so there are few, and the oldest is closed for a new one. No more than these are
        // accepted in a pass: a flood must not hold up the tick, and the rest waits in the system.
        private const int MaxStrangers = 32;

        private readonly VeskLoginGuard _guard = new(server._timer);
        private readonly List<TcpPeer> _strangers = [];

        public void Execute()
        {
            for (var i = 0; i < MaxStrangers && socket.Poll(); i++)
                Accept();

            for (var i = _strangers.Count - 1; i >= 0; i--)
            {
                var stranger = _strangers[i];
                stranger.ReadLogin(_guard);
                if (stranger.status == VeskNetChannelStatus.Connecting)
                    continue;

                _strangers.RemoveAt(i);
                if (stranger.IsClosed())
                    server._refusedCount++;
                else
                    server.Welcome(stranger);
            }

            for (; _strangers.Count > MaxStrangers; _strangers.RemoveAt(0))
                _strangers[0].Close();
        }

        public void Close()
        {
            socket.Close();
            foreach (var stranger in _strangers)
                stranger.Close();
        }

        private void Accept()
        {
            try
            {
                _strangers.Add(new TcpPeer(server, socket.Accept()));
            }
            catch (SocketException)
            {
                // It went away again before its turn.
            }
        }
    }

    private sealed class TcpPeer : VeskTcpChannel, IInternalPeer
    {
        private readonly VeskNetServer _server;
        private readonly byte[] _address;
        private readonly long _sinceMs;

        public TcpPeer(VeskNetServer server, IVeskNetSocket socket)
        {
            _server = server;
            _socket = socket;
            _address = socket.remoteEndPoint.Address.GetAddressBytes();
            _sinceMs = server._nowMs;
            status = VeskNetChannelStatus.Connecting;
        }

        public Guid user { get; private set; }

        protected override long nowMs => _server._nowMs;

        /// <summary>The first frame must show who the client is.</summary>
        public void ReadLogin(VeskLoginGuard guard)
        {
            ReadFrames();
            if (this.IsClosed())
                return;

            var frame = new VeskSpan(new byte[VeskNetLogin.Size]);
            if (_netTcpBuffer.Write(frame) == 0)
            {
                if (VeskNetTimes.IsOver(VeskNetTimes.ConnectTimeoutMs, _sinceMs, nowMs))
                    Close();
                return;
            }

            if (!VeskNetLogin.TryRead(new VeskReadStream(frame), _server._findSecret, guard, _address, out var login, out _))
            {
                Close();
                return;
            }

            user = login.user;
            status = VeskNetChannelStatus.Online;
        }

        public override bool TrySend(VeskSpan message)
        {
            // A slow reader is no reason to close the channel.
            return _netTcpBuffer.HasRoom(message.length) && base.TrySend(message);
        }

        public override bool TryRecv(VeskSpan buffer, out int written)
        {
            written = 0;
            return !this.IsClosed() && base.TryRecv(buffer, out written);
        }

        public override void Close()
        {
            base.Close();
            _netTcpBuffer.Dispose();
        }

        public void ExecuteRead() => ReadFrames();
        public void ExecuteSend() => SendFrames();
    }
}
