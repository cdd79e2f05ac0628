/*
 * Carries the client's UDP login and the parcels that follow it. Connect opens a new socket and
 * sends a request, ExecuteSend repeats it until a reply or the timeout comes, and ReadConnectReply
 * takes the channel id from the reply and sets the channel online. Receive may run on the socket's
 * thread, so it handles datagrams under the same lock that Connect takes to reset the login state.
 */
namespace Ostrel.Net;

public sealed partial class VeskNetClient
{
    /// <summary>Logs in with a connect request, then speaks in parcels.</summary>
    private sealed class UdpChannel : VeskUdpChannel, IInternalChannel, VeskNetUdp.IAsyncReceiver
    {
        /// <summary>
        /// Counts the request that Connect sends, so at most two repeats follow. After the third
        /// only the connect timeout is left.
        /// </summary>
        private const int MaxConnAttempts = 3;

        private readonly VeskNetClient _client;
        private readonly VeskNetUdp _net;
        private readonly VeskReadStream _reader = new(VeskSpan.empty);

        private long _lastRecvMs;
        private long _lastConnMs;
        private long _connectMs;
        private int _connAttempts;

        public UdpChannel(VeskNetClient client, ITimer timer, IQzLogger logger, bool isBlocking) : base(timer, logger)
        {
            _client = client;
            _net = new VeskNetUdp(this, client._socketFactory, isBlocking);
        }

        /// <summary>
        /// The socket thread may write this 64-bit value while the main loop reads it. Interlocked
        /// keeps the read whole on 32-bit systems too.
        /// </summary>
        public override long lastRecvMs => Interlocked.Read(ref _lastRecvMs);

        public void Start(int port) => _net.Start(port);

        public void Connect()
        {
            Close();
            // Joins the earlier socket thread, so call it outside _mutex: that thread may be
            // waiting for the lock in Receive, and the join would then never end.
            _net.Connect(_client._endPoint);

            var nowMs = _client.nowMs;
            Interlocked.Exchange(ref _lastRecvMs, nowMs);
            lock (_mutex)
            {
                _secret = _client._auth;
                _lastSendMs = 0;
                _connAttempts = 0;
                _connectMs = nowMs;
                _status = VeskNetChannelStatus.Connecting;
            }

            // Sent only after the state is set: the reply can arrive on the other thread at once,
            // and it is dropped unless the status is Connecting.
            SendConnectRequest();
        }

        public void ExecuteRead() => _net.Execute();

        public void ExecuteSend()
        {
            var nowMs = _client.nowMs;
            switch (_status)
            {
                case VeskNetChannelStatus.Online:
                    SendParcels(nowMs);
                    break;

                case VeskNetChannelStatus.Connecting when VeskNetTimes.IsOver(VeskNetTimes.ConnectTimeoutMs, _connectMs, nowMs):
                    Close();
                    break;

                case VeskNetChannelStatus.Connecting
                    when _connAttempts < MaxConnAttempts && VeskNetTimes.IsOver(VeskNetTimes.RetryTimeoutMs, _lastConnMs, nowMs):
                    SendConnectRequest();
                    break;
            }
        }

        /// <summary>
        /// A datagram that is too short makes a read throw. That leaves the lock, and VeskNetUdp
        /// catches it, so the datagram is dropped.
        /// </summary>
        public void Receive(VeskSpan datagram)
        {
            Interlocked.Exchange(ref _lastRecvMs, _client.nowMs);

            lock (_mutex)
            {
                _reader.Assign(datagram);
                switch ((DatagramKind)_reader.ReadU8())
                {
                    case DatagramKind.Connect:
                        ReadConnectReply();
                        break;

                    case DatagramKind.Parcel:
                        TryReadParcel(datagram, chan: _reader.ReadU32());
                        break;
                }
            }
        }

        protected override void SendDatagram(VeskSpan datagram) => _net.Send(datagram);

        private void SendConnectRequest()
        {
            var stream = new VeskWriteStream(32);
            stream.WriteU8((byte)DatagramKind.Connect);
            _client._login.WriteTo(stream, _secret);
            SendDatagram(stream.span);

            // A send that failed in the socket counts as an attempt too, since VeskNetUdp swallows
            // the exception.
            _lastConnMs = _client.nowMs;
            _connAttempts++;
        }

        private void ReadConnectReply()
        {
            // Several requests may bring several replies. The first good one sets the channel
            // online, and later ones end here.
            if (_status != VeskNetChannelStatus.Connecting || !VeskChecksum.VerifyChecksum(_reader, _secret))
                return;

            // An earlier attempt may be answered late.
            if (_reader.ReadU32() != _client._login.stamp)
                return;

            _chan = _reader.ReadU32();
            _status = VeskNetChannelStatus.Online;
        }
    }
}
