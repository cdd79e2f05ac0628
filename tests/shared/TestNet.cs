/*
 * Passes bytes between sockets of one process without using the system's network. Create picks a
 * datagram or a stream socket by policy, and the sockets find each other by port alone, through
 * the dictionaries of their TestNet. A send puts the bytes into the receiver's inbox with an
 * arrival time, and Poll and Receive hold them back until the timer reaches it. One seeded Random
 * decides loss, doubling and delay, so an additional draw or a changed order of sends alters what
 * happens to later traffic.
 */
using System.Net;
using System.Net.Sockets;
using Ostrel.Net;

namespace Ostrel.Testing;

/// <summary>
/// A network in memory, for the real client and server of the transport. Datagrams are delayed, lost, doubled and reordered as the seed
/// decides; streams are only delayed. With a manual clock a run repeats exactly.
/// </summary>
public sealed class TestNet(ITimer timer, int seed = 1) : IVeskNetSocketFactory
{
    private readonly Random _random = new(seed);
    private readonly Dictionary<int, DatagramSocket> _datagramSockets = [];
    private readonly Dictionary<int, StreamSocket> _listeners = [];
    private int _lastPort = 50000;
    private long _sentCount;

    public int minDelayMs;
    public int maxDelayMs;

    /// <summary>With 1 the way is cut: connecting a stream then never ends.</summary>
    public double lossChance;

    /// <summary>
    /// Drawn only for datagrams that were not lost.
    /// </summary>
    public double doubleChance;

    /// <summary>Sees each datagram with its sender, also those that get lost.</summary>
    public event Action<IPEndPoint, byte[]>? datagramSent;

    public bool isIPv6Supported => false;

    public IVeskNetSocket Create(int port, VeskNetFamily family, VeskNetPolicy policy, bool isBlocking)
    {
        return Create(new IPEndPoint(IPAddress.Loopback, port), policy, isBlocking);
    }

    public IVeskNetSocket Create(IPEndPoint local, VeskNetPolicy policy, bool isBlocking)
    {
        // The clock moves only from outside, so a blocking read on the same thread would never see
        // its data arrive.
        if (isBlocking)
            throw new NotSupportedException("Nothing waits in this network: let the client read by itself");

        // Port 0 asks for a free one, as with real sockets: the first such socket gets 50001.
        var bound = new IPEndPoint(local.Address, local.Port != 0 ? local.Port : ++_lastPort);
        return policy == VeskNetPolicy.Udp ? new DatagramSocket(this, bound) : new StreamSocket(this, bound);
    }

    private long nowMs => timer.realtimeMs;

    /// <summary>
    /// The upper bound of Next is exclusive, hence the + 1. A maximum below the minimum counts as
    /// the minimum: 30 and 0 give Next(30, 31), which is 30.
    /// </summary>
    private long GetArrivalMs() => nowMs + _random.Next(minDelayMs, Math.Max(minDelayMs, maxDelayMs) + 1);

    private void SendDatagram(IPEndPoint sender, int receiverPort, byte[] datagram)
    {
        datagramSent?.Invoke(sender, datagram);
        if (_random.NextDouble() < lossChance)
            return;

        var copies = _random.NextDouble() < doubleChance ? 2 : 1;
        // Each copy draws its own delay, so the second may arrive first. The running count breaks
        // ties, which keeps the order of sending among equal arrival times. Without a socket on
        // the port the datagram vanishes, and no delay is drawn.
        for (var i = 0; i < copies; i++)
            _datagramSockets.GetValueOrDefault(receiverPort)?.inbox.Enqueue((sender, datagram), (GetArrivalMs(), ++_sentCount));
    }

    private abstract class TestSocket(TestNet net, IPEndPoint local) : IVeskNetSocket
    {
        protected readonly TestNet _net = net;

        public IPEndPoint localEndPoint => local;
        public virtual IPEndPoint remoteEndPoint => throw new NotSupportedException();

        public abstract bool Poll();
        public abstract int Send(ReadOnlySpan<byte> bytes);
        public abstract int Receive(Span<byte> buffer);
        public abstract void Close();

        public virtual void Connect(EndPoint peer) => throw new NotSupportedException();
        public virtual Task<bool> ConnectAsync(EndPoint peer) => throw new NotSupportedException();
        public virtual void SendTo(ReadOnlySpan<byte> datagram, SocketAddress receiver) => throw new NotSupportedException();
        public virtual int ReceiveFrom(Span<byte> buffer, SocketAddress sender) => throw new NotSupportedException();
        public virtual void Listen() => throw new NotSupportedException();
        public virtual IVeskNetSocket Accept() => throw new NotSupportedException();
    }

    private sealed class DatagramSocket : TestSocket
    {
        public readonly PriorityQueue<(IPEndPoint sender, byte[] datagram), (long arrivalMs, long order)> inbox = new();
        private int _peerPort;

        public DatagramSocket(TestNet net, IPEndPoint local) : base(net, local)
        {
            if (!net._datagramSockets.TryAdd(local.Port, this))
                throw new SocketException((int)SocketError.AddressAlreadyInUse);
        }

        /// <summary>
        /// The queue is sorted by arrival, so if its head is not due, nothing behind it is.
        /// </summary>
        public override bool Poll() => inbox.TryPeek(out _, out var priority) && priority.arrivalMs <= _net.nowMs;

        public override void Connect(EndPoint peer) => _peerPort = ((IPEndPoint)peer).Port;

        public override int Send(ReadOnlySpan<byte> bytes)
        {
            _net.SendDatagram(localEndPoint, _peerPort, bytes.ToArray());
            return bytes.Length;
        }

        public override void SendTo(ReadOnlySpan<byte> datagram, SocketAddress receiver)
        {
            // The local end point only serves as a factory here: Create reads the address and port
            // out of the receiver.
            var endPoint = (IPEndPoint)localEndPoint.Create(receiver);
            _net.SendDatagram(localEndPoint, endPoint.Port, datagram.ToArray());
        }

        public override int Receive(Span<byte> buffer)
        {
            // -1 means nothing has arrived yet; on a stream, 0 means the end.
            if (!Poll())
                return -1;

            var (_, datagram) = inbox.Dequeue();
            datagram.CopyTo(buffer);
            return datagram.Length;
        }

        public override int ReceiveFrom(Span<byte> buffer, SocketAddress sender)
        {
            // The sender has to be read before Receive takes the datagram out. Peek throws on an
            // empty inbox, so call this only after Poll has returned true.
            var address = inbox.Peek().sender.Serialize();
            address.Buffer.CopyTo(sender.Buffer);
            sender.Size = address.Size;
            return Receive(buffer);
        }

        public override void Close() => _net._datagramSockets.Remove(localEndPoint.Port);
    }

    /// <summary>
    /// Plays one of three parts: a listener, which only fills its backlog; the end that connects;
    /// or the end made for it, which Accept hands out. The last two point at each other through
    /// _peer.
    /// </summary>
    private sealed class StreamSocket(TestNet net, IPEndPoint local, IPEndPoint? remote = null) : TestSocket(net, local)
    {
        private readonly Queue<(byte[] bytes, long arrivalMs)> _inbox = [];
        private readonly Queue<StreamSocket> _backlog = [];
        private StreamSocket? _peer;
        private int _readCount;
        private long _lastArrivalMs;

        public override IPEndPoint remoteEndPoint => remote!;

        public override bool Poll() => _backlog.Count > 0 || (_inbox.TryPeek(out var first) && first.arrivalMs <= _net.nowMs);

        public override void Listen()
        {
            if (!_net._listeners.TryAdd(localEndPoint.Port, this))
                throw new SocketException((int)SocketError.AddressAlreadyInUse);
        }

        public override IVeskNetSocket Accept() => _backlog.Dequeue();

        public override Task<bool> ConnectAsync(EndPoint peer)
        {
            // A cut network gives no answer at all, while a port without a listener refuses at
            // once.
            if (_net.lossChance >= 1)
                return new TaskCompletionSource<bool>().Task;
            if (!_net._listeners.TryGetValue(((IPEndPoint)peer).Port, out var listener))
                return Task.FromResult(false);

            // The far end is linked both ways before anyone accepts it, so the client can send
            // right away and the bytes wait in that end's inbox. It takes the listener's address
            // as its own.
            _peer = new StreamSocket(_net, listener.localEndPoint, localEndPoint) { _peer = this };
            listener._backlog.Enqueue(_peer);
            return Task.FromResult(true);
        }

        public override int Send(ReadOnlySpan<byte> bytes)
        {
            if (_peer == null)
                throw new SocketException((int)SocketError.ConnectionReset);

            _peer.Put(bytes.ToArray());
            return bytes.Length;
        }

        public override int Receive(Span<byte> buffer)
        {
            if (!Poll())
                return -1;

            // A read takes from one chunk only and remembers how far it got: 10 bytes with a
            // buffer of 4 come out as 4, 4 and 2.
            var bytes = _inbox.Peek().bytes.AsSpan(_readCount);
            var count = Math.Min(bytes.Length, buffer.Length);
            bytes[..count].CopyTo(buffer);

            _readCount += count;
            // The empty chunk of a closed peer is never removed, so every later read returns 0
            // again.
            if (count == bytes.Length && count > 0)
            {
                _inbox.Dequeue();
                _readCount = 0;
            }

            return count;
        }

        public override void Close()
        {
            // Accepted ends share the listener's port. Without the comparison, closing one
            // connection would also end the listening.
            if (_net._listeners.GetValueOrDefault(localEndPoint.Port) == this)
                _net._listeners.Remove(localEndPoint.Port);

            // An empty read tells the peer that nothing more comes.
            _peer?.Put([]);
            // From here on the peer's Send throws ConnectionReset, but it can still read what was
            // put into its inbox before.
            if (_peer != null)
                _peer._peer = null;
            _peer = null;
        }

        private void Put(byte[] bytes)
        {
            // A chunk never arrives before the one ahead of it: if the first is due at 100 and the
            // second draws 60, it is due at 100 too.
            _lastArrivalMs = Math.Max(_lastArrivalMs, _net.GetArrivalMs());
            _inbox.Enqueue((bytes, _lastArrivalMs));
        }
    }
}
