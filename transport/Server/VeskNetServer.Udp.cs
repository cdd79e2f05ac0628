using System.Net;
using System.Net.Sockets;
using System.Security.Cryptography;

namespace Ostrel.Net;

public sealed partial class VeskNetServer
{
    private sealed class UdpListener(VeskNetServer server, IVeskNetSocket socket)
    {
        /// <summary>A channel id that a client was given. Its peer exists once the client has used the id from the same address.</summary>
        private sealed record Offer(VeskNetLogin login, SocketAddress address, VeskSpan secret, uint chan, long sinceMs)
        {
            public UdpPeer? peer;

            public bool IsOver(long nowMs) => peer?.IsClosed() ?? VeskNetTimes.IsOver(VeskNetTimes.ConnectTimeoutMs, sinceMs, nowMs);
        }

        // A flood must not hold up the tick: the rest waits in the socket.
        private const int MaxDatagramsPerPass = 10000;

        private readonly Dictionary<uint, Offer> _offers = [];
        private readonly Dictionary<Guid, Offer> _lastOffers = [];
        private readonly byte[] _buf = new byte[2048];
        private readonly SocketAddress _sender = new(socket.localEndPoint.AddressFamily);
        private readonly VeskLoginGuard _guard = new(server._timer);
        private readonly VeskReadStream _reader = new(VeskSpan.empty);
        private readonly VeskWriteStream _writer = new(32);

        public void Execute()
        {
            Read();
            foreach (var offer in _offers.Values)
            {
                if (offer.IsOver(server._nowMs))
                    Remove(offer);
            }
        }

        public void Read()
        {
            for (var i = 0; i < MaxDatagramsPerPass && socket.Poll(); i++)
            {
                if (!TryReceive())
                    server._refusedCount++;
            }

            // The pause before the next read begins only now. Otherwise a tick would do nothing but read in a flood.
            server._lastReadMs = server._timer.realtimeMs;
        }

        public void Close() => socket.Close();

        private bool TryReceive()
        {
            try
            {
                var datagram = new VeskSpan(_buf, 0, socket.ReceiveFrom(_buf, _sender));
                _reader.Assign(datagram);
                return (DatagramKind)_reader.ReadU8() switch
                {
                    DatagramKind.Connect => TryReadRequest(),
                    DatagramKind.Parcel => TryReadParcel(datagram, chan: _reader.ReadU32()),
                    _ => false,
                };
            }
            catch (Exception e) when (e is SocketException or IndexOutOfRangeException)
            {
                // An earlier answer found nobody, or the datagram is shorter than its fields.
                return false;
            }
        }

        private bool TryReadRequest()
        {
            if (!VeskNetLogin.TryRead(_reader, server._findSecret, _guard, GetSenderAddress(), out var login, out var secret))
                return false;

            // A repeated request gets the same answer and resets nothing. Two logins within 100 ms bear the same stamp: the address tells.
            if (!_lastOffers.TryGetValue(login.user, out var offer) || offer.login != login || !offer.address.Equals(_sender))
                offer = Add(login, secret);

            _writer.Reset();
            _writer.WriteU8((byte)DatagramKind.Connect);
            _writer.WriteU32(login.stamp);
            _writer.WriteU32(offer.chan);
            _writer.WriteChecksum(secret);
            socket.SendTo(_writer.span.AsSpan(), _sender);
            return true;
        }

        private bool TryReadParcel(VeskSpan datagram, uint chan)
        {
            if (!_offers.TryGetValue(chan, out var offer) || !offer.address.Equals(_sender))
                return false;

            if (offer.peer == null)
            {
                if (!VeskChecksum.Verify(datagram, offer.secret))
                    return false;

                offer.peer = new UdpPeer(server, socket, offer.login.user, offer.address, offer.secret, chan);
                server.Welcome(offer.peer);
            }

            return offer.peer.TryReceive(datagram, chan);
        }

        /// <summary>The place of the IP address in the system's form of a socket address.</summary>
        private ReadOnlySpan<byte> GetSenderAddress() =>
            _sender.Family == AddressFamily.InterNetworkV6 ? _sender.Buffer.Span.Slice(8, 16) : _sender.Buffer.Span.Slice(4, 4);

        private Offer Add(VeskNetLogin login, VeskSpan secret)
        {
            // Recorded logins can be sent again by anyone. So a login replaces only an offer that nobody took up, never a channel in use.
            if (_lastOffers.TryGetValue(login.user, out var earlier) && earlier.peer == null)
                Remove(earlier);

            uint chan;
            do
                chan = (uint)RandomNumberGenerator.GetInt32(1, int.MaxValue);
            while (_offers.ContainsKey(chan));

            var address = new SocketAddress(_sender.Family, _sender.Size);
            _sender.Buffer.Span[.._sender.Size].CopyTo(address.Buffer.Span);
            return _offers[chan] = _lastOffers[login.user] = new Offer(login, address, secret, chan, server._nowMs);
        }

        private void Remove(Offer offer)
        {
            _offers.Remove(offer.chan);
            if (_lastOffers.GetValueOrDefault(offer.login.user) == offer)
                _lastOffers.Remove(offer.login.user);
        }
    }

    private sealed class UdpPeer : VeskUdpChannel, IInternalPeer
    {
        private readonly VeskNetServer _server;
        private readonly IVeskNetSocket _socket;
        private readonly SocketAddress _address;
        private long _lastRecvMs;

        public UdpPeer(VeskNetServer server, IVeskNetSocket socket, Guid user, SocketAddress address, VeskSpan secret, uint chan)
            : base(server._timer, server._logger)
        {
            _server = server;
            _socket = socket;
            _address = address;
            _secret = secret;
            _chan = chan;
            _status = VeskNetChannelStatus.Online;
            this.user = user;
        }

        public Guid user { get; }
        public override long lastRecvMs => _lastRecvMs;

        public override bool TrySend(VeskSpan message)
        {
            // What can never be sent is an error to be logged, a full window is not.
            var mustWait = message.length <= VeskProtocol.MaxMessageLength && !_proto.HasRoom(message.length);
            return !mustWait && base.TrySend(message);
        }

        public bool TryReceive(VeskSpan datagram, uint chan)
        {
            if (!TryReadParcel(datagram, chan))
                return false;

            _lastRecvMs = _server._nowMs;
            return true;
        }

        public void ExecuteRead()
        {
            // The listener reads for all peers.
        }

        public void ExecuteSend() => SendParcels(_server._nowMs);

        protected override void SendDatagram(VeskSpan datagram)
        {
            try
            {
                _socket.SendTo(datagram.AsSpan(), _address);
            }
            catch (SocketException)
            {
                // The system's queue is full or the way is cut. It counts as lost and is repeated.
            }
        }
    }
}
