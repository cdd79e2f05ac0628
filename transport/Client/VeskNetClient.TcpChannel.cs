/*
 * Opens the client's TCP connection without holding up the caller. Connect starts an asynchronous
 * connection and keeps its task, and each ExecuteRead lets Login look whether that task has
 * finished. Once it has succeeded, Login sends the login as the first frame, and from then on
 * ExecuteRead and ExecuteSend move frames through the base class.
 */
using System.Net.Sockets;

namespace Ostrel.Net;

public sealed partial class VeskNetClient
{
    /// <summary>For networks that let no UDP through. The server trusts the first frame and does not answer it.</summary>
    private sealed class TcpChannel(VeskNetClient client) : VeskTcpChannel, IInternalChannel
    {
        private Task<bool> _connecting = Task.FromResult(false);
        private long _connectMs;

        protected override long nowMs => client.nowMs;

        public void Connect()
        {
            _netTcpBuffer.Reset();

            var family = client._endPoint.AddressFamily == AddressFamily.InterNetworkV6 ? VeskNetFamily.IPv6 : VeskNetFamily.IPv4;
            try
            {
                _socket = client._socketFactory.Create(port: 0, family, VeskNetPolicy.Tcp, isBlocking: false);
            }
            catch (SocketException)
            {
                return;
            }

            _connecting = _socket.ConnectAsync(client._endPoint);
            _connectMs = nowMs;
            lastRecvMs = nowMs;
            status = VeskNetChannelStatus.Connecting;
        }

        public void ExecuteRead()
        {
            if (status == VeskNetChannelStatus.Connecting)
                Login();
            // Not an else: Login may just have set the channel online, and its frames are then
            // read in the same pass.
            if (status == VeskNetChannelStatus.Online)
                ReadFrames();
        }

        public void ExecuteSend()
        {
            if (status == VeskNetChannelStatus.Online)
                SendFrames();
        }

        private void Login()
        {
            if (!_connecting.IsCompleted)
            {
                if (VeskNetTimes.IsOver(VeskNetTimes.ConnectTimeoutMs, _connectMs, nowMs))
                    Close();
                return;
            }

            // The task has completed, so Result does not block here. False means that no
            // connection came about.
            if (!_connecting.Result)
            {
                Close();
                return;
            }

            var stream = new VeskWriteStream(32);
            client._login.WriteTo(stream, client._auth);
            // Online must come before TrySend, which refuses messages while the channel is not
            // online.
            status = VeskNetChannelStatus.Online;
            lastRecvMs = nowMs;
            TrySend(stream.span);
        }
    }
}
