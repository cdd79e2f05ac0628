/*
 * Compares the delay of messages in two transports, over loopback and with or without lost
 * datagrams. A Talk drives one IPair in passes on the calling thread: each side reads, sends at
 * most one message with the time in it, and flushes. The receiving side takes the delay from that
 * time, so both ends must share one clock. VeskPair and LiteNetPair hide the two libraries behind
 * the same three calls, and with a loss chance each puts a LossyRelay between its ends.
 */
using System.Buffers.Binary;
using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using LiteNetLib;
using Ostrel;
using Ostrel.Net;

namespace Bench;

/// <summary>
/// How long messages take over loopback while both sides send in every pass, beside LiteNetLib. Wanted: 99th percentile no higher,
/// nothing allocated per message.
/// </summary>
internal static class TransportDelay
{
    /// <summary>
    /// Counted for each side, so at most 64 messages are on their way in a pair.
    /// </summary>
    private const int MaxUnderWay = 32;
    private const int WarmUps = 4;
    /// <summary>
    /// An odd number, so that one round lies in the middle: index 10 of 21.
    /// </summary>
    private const int Rounds = 21;
    private const int RoundMs = 150;

    public static void Run()
    {
        foreach (var lossChance in new[] { 0, 0.05 })
        {
            foreach (var length in new[] { 100, 1000 })
            {
                Console.WriteLine($"{length} bytes, {lossChance:0%} lost");
                using var theirs = new LiteNetPair(lossChance);
                using var ours = new VeskPair(lossChance);
                var theirTalk = new Talk(theirs, length);
                var ourTalk = new Talk(ours, length);

                // Turn about, so that a busy machine is no one's disadvantage.
                for (var round = -WarmUps; round < Rounds; round++)
                {
                    theirTalk.Run(isWarmUp: round < 0);
                    ourTalk.Run(isWarmUp: round < 0);
                }

                Console.WriteLine($"  LiteNetLib {theirTalk}");
                Console.WriteLine($"  ours       {ourTalk}");
            }
        }
    }

    /// <summary>Two connected ends on this thread.</summary>
    private interface IPair : IDisposable
    {
        /// <summary>
        /// The bytes are valid only during the call: the buffer behind them is used again.
        /// </summary>
        void Read(int side, Action<int, ReadOnlySpan<byte>> onMessage);
        /// <summary>
        /// Talk writes the next time into the same array, so the bytes must be taken over before
        /// this returns. Only true counts as a message under way.
        /// </summary>
        bool TrySend(int side, byte[] message);
        void Flush(int side);
    }

    private sealed class Talk
    {
        private readonly IPair _pair;
        private readonly byte[] _message;
        /// <summary>
        /// For each side, the messages it has sent that the other has not yet received.
        /// </summary>
        private readonly int[] _underWay = new int[2];
        private readonly Action<int, ReadOnlySpan<byte>> _onMessage;
        /// <summary>
        /// Room for a million from the start, so that a growing list does not show up as memory
        /// allocated per message.
        /// </summary>
        private readonly List<double> _delays = new(1_000_000);
        private readonly List<double> _medians = new(Rounds);
        private readonly List<double> _lates = new(Rounds);
        private long _count;
        private long _allocated;
        private double _seconds;

        public Talk(IPair pair, int length)
        {
            _pair = pair;
            _message = new byte[length];
            _onMessage = Take;
        }

        /// <summary>
        /// Sends for 150 ms and then only reads until nothing is under way. So no message reaches
        /// into the next round, and those that had to be sent again count with their full delay.
        /// </summary>
        public void Run(bool isWarmUp)
        {
            _delays.Clear();
            var start = Stopwatch.GetTimestamp();
            var allocated = GC.GetTotalAllocatedBytes(precise: true);
            while (Stopwatch.GetElapsedTime(start).TotalMilliseconds < RoundMs)
                Pass(isSending: true);
            while (_underWay[0] + _underWay[1] > 0)
                Pass(isSending: false);

            if (isWarmUp)
                return;

            // Read before the lists below are touched. The counter covers the whole process, so
            // threads of a library count too.
            _allocated += GC.GetTotalAllocatedBytes(precise: true) - allocated;
            _seconds += Stopwatch.GetElapsedTime(start).TotalSeconds;
            _count += _delays.Count;
            _delays.Sort();
            _medians.Add(_delays[_delays.Count / 2]);
            // With 1,000 delays the median is at index 500 and this one at 990. At least one
            // message must have arrived.
            _lates.Add(_delays[_delays.Count * 99 / 100]);
        }

        /// <summary>Of the rounds, the one in the middle speaks for all.</summary>
        public override string ToString()
        {
            _medians.Sort();
            _lates.Sort();
            return $"half within {_medians[Rounds / 2]:0.0} us, 99% within {_lates[Rounds / 2]:0.0} us, "
                + $"{(double)_allocated / _count:0.00} bytes allocated per message, {_count / _seconds:0} messages per second";
        }

        private void Pass(bool isSending)
        {
            // Side 0 flushes before side 1 reads, so its message can arrive in the same pass; the
            // way back takes until the next one.
            for (var side = 0; side < 2; side++)
            {
                _pair.Read(side, _onMessage);
                if (isSending && _underWay[side] < MaxUnderWay)
                {
                    // The time fills the first 8 bytes, so a message must have at least that many.
                    // Taken just before sending, it makes the wait for the flush part of the
                    // delay.
                    BinaryPrimitives.WriteInt64LittleEndian(_message, Stopwatch.GetTimestamp());
                    if (_pair.TrySend(side, _message))
                        _underWay[side]++;
                }

                _pair.Flush(side);
            }
        }

        private void Take(int side, ReadOnlySpan<byte> message)
        {
            _delays.Add(Stopwatch.GetElapsedTime(BinaryPrimitives.ReadInt64LittleEndian(message)).TotalMicroseconds);
            // side is the receiver, so the count of the other one goes down: a message that
            // arrives at 1 was sent by 0.
            _underWay[1 - side]--;
        }
    }

    private sealed class VeskPair : IPair
    {
        private readonly VeskNetServer _server;
        private readonly VeskNetClient _client;
        private readonly LossyRelay? _relay;
        private readonly IVeskNetChannel[] _channels;
        private readonly byte[] _buffer = new byte[VeskProtocol.MaxMessageLength];

        public VeskPair(double lossChance)
        {
            var (user, secret) = (Guid.NewGuid(), new byte[16]);
            var (timer, logger, sockets) = (new QzUtcTimer(), new ConsoleLogger(), new VeskNetSocketFactory());

            _server = new VeskNetServer(timer, logger, sockets, _ => secret);
            var endPoint = _server.Start(new IPEndPoint(IPAddress.Loopback, 0));
            // Without loss there is no relay at all, and the client talks to the server directly.
            _relay = lossChance > 0 ? new LossyRelay(endPoint, lossChance) : null;

            _client = new VeskNetClient(timer, logger, sockets, isBlocking: true);
            _client.Start(port: 0);
            var channel = _client.Connect(user, secret, _relay?.endPoint ?? endPoint, VeskNetPolicy.Udp);

            IVeskNetPeer? peer;
            // Nothing moves by itself here, so both ends are driven by hand until the server has
            // its peer. Read cannot do it, because _channels is set only after the loop.
            while (!_server.TryAccept(out peer))
            {
                Execute(_client.recvSystem);
                _server.ExecuteRead();
                Flush(side: 0);
                Flush(side: 1);
            }

            _channels = [channel, peer];
        }

        public void Read(int side, Action<int, ReadOnlySpan<byte>> onMessage)
        {
            if (side == 0)
                Execute(_client.recvSystem);
            else
                _server.ExecuteRead();

            // Empties the channel, so that no message waits for a later pass and looks slower than
            // it was.
            while (_channels[side].TryRecv(_buffer, out var written))
                onMessage(side, _buffer.AsSpan(0, written));
        }

        public bool TrySend(int side, byte[] message) => _channels[side].TrySend(message);

        public void Flush(int side)
        {
            if (side == 0)
                Execute(_client.sendSystem);
            else
                _server.ExecuteSend();

            // Comes after the sending, so that what this side has just sent goes on in the same
            // pass.
            _relay?.Execute();
        }

        public void Dispose()
        {
            _server.Stop();
            _relay?.Dispose();
        }

        private static void Execute(ISystem system) => ((IExecuteSystem)system).Execute();
    }

    private sealed class LiteNetPair : IPair
    {
        private readonly NetManager[] _managers = new NetManager[2];
        private readonly NetPeer[] _peers = new NetPeer[2];
        private readonly long[] _lastUpdates = new long[2];
        private readonly LossyRelay? _relay;
        /// <summary>
        /// The listeners are set up once and call whatever stands here at the moment. Until the
        /// first Talk it does nothing.
        /// </summary>
        private Action<int, ReadOnlySpan<byte>> _onMessage = (_, _) => { };

        public LiteNetPair(double lossChance)
        {
            for (var i = 0; i < 2; i++)
            {
                // A copy for the handlers: they run after the loop, when i itself is 2.
                var side = i;
                var listener = new EventBasedNetListener();
                listener.ConnectionRequestEvent += request => request.Accept();
                listener.PeerConnectedEvent += peer => _peers[side] = peer;
                listener.NetworkReceiveEvent += (_, reader, _, _) => _onMessage(side, reader.GetRemainingBytesSpan());
                _managers[side] = new NetManager(listener) { AutoRecycle = true };
                // In manual mode the library starts no threads of its own; PollEvents and
                // ManualUpdate do the work, as Execute does in the other pair.
                _managers[side].StartInManualMode(IPAddress.Loopback, IPAddress.IPv6Loopback, 0);
                _lastUpdates[side] = Stopwatch.GetTimestamp();
            }

            var endPoint = new IPEndPoint(IPAddress.Loopback, _managers[1].LocalPort);
            _relay = lossChance > 0 ? new LossyRelay(endPoint, lossChance) : null;
            _managers[0].Connect(_relay?.endPoint ?? endPoint, "");
            // Connecting takes several exchanges, and each handler sets only its own side, so both
            // are awaited.
            while (_peers[0] == null || _peers[1] == null)
            {
                for (var side = 0; side < 2; side++)
                {
                    Read(side, _onMessage);
                    Flush(side);
                }
            }
        }

        public void Read(int side, Action<int, ReadOnlySpan<byte>> onMessage)
        {
            // Must be set before PollEvents, which raises the events that use it.
            _onMessage = onMessage;
            _managers[side].PollEvents();
        }

        public bool TrySend(int side, byte[] message)
        {
            _peers[side].Send(message, DeliveryMethod.ReliableOrdered);
            // There is no refusal here; what limits the sending is the count in Talk.
            return true;
        }

        public void Flush(int side)
        {
            var now = Stopwatch.GetTimestamp();
            // The library gets the milliseconds since the last flush of this same side, by which
            // its timers advance.
            _managers[side].ManualUpdate((float)Stopwatch.GetElapsedTime(_lastUpdates[side], now).TotalMilliseconds);
            _lastUpdates[side] = now;
            _relay?.Execute();
        }

        public void Dispose()
        {
            foreach (var manager in _managers)
                manager.Stop();
            _relay?.Dispose();
        }
    }

    /// <summary>Stands between one client and its server and drops datagrams by chance. It works on the thread of the pass.</summary>
    private sealed class LossyRelay : IDisposable
    {
        /// <summary>
        /// _front faces the client and _back the server, which sees the relay as its client.
        /// </summary>
        private readonly Socket _front = new(AddressFamily.InterNetwork, SocketType.Dgram, ProtocolType.Udp);
        private readonly Socket _back = new(AddressFamily.InterNetwork, SocketType.Dgram, ProtocolType.Udp);
        /// <summary>
        /// A fixed seed gives each relay the same row of draws; which datagram a draw meets still
        /// depends on timing.
        /// </summary>
        private readonly Random _random = new(1);
        /// <summary>
        /// Must be larger than the largest datagram, as each is received whole into it.
        /// </summary>
        private readonly byte[] _datagram = new byte[2048];
        private readonly double _lossChance;

        public LossyRelay(IPEndPoint server, double lossChance)
        {
            _lossChance = lossChance;
            _front.Bind(new IPEndPoint(IPAddress.Loopback, 0));
            _back.Connect(server);
        }

        public IPEndPoint endPoint => (IPEndPoint)_front.LocalEndPoint!;

        public void Execute()
        {
            // The client's address is known only from its first datagram. Peek leaves that one in
            // the socket, so Pass still forwards it, and Connect then lets _front send without
            // naming an address.
            if (!_front.Connected && _front.Poll(0, SelectMode.SelectRead))
            {
                EndPoint client = new IPEndPoint(IPAddress.Any, 0);
                _front.ReceiveFrom(_datagram, SocketFlags.Peek, ref client);
                _front.Connect(client);
            }

            Pass(_front, _back);
            // Before the client is known there is nowhere to send answers.
            if (_front.Connected)
                Pass(_back, _front);
        }

        public void Dispose()
        {
            _front.Dispose();
            _back.Dispose();
        }

        private void Pass(Socket from, Socket to)
        {
            // Poll with 0 does not wait, so this takes what is there and returns.
            while (from.Poll(0, SelectMode.SelectRead))
            {
                var length = from.Receive(_datagram);
                // NextDouble lies in [0, 1), so with 0.05 about one datagram in 20 is dropped.
                // Each direction draws for itself: a datagram and its answer both arrive in about
                // 0.95 x 0.95 = 90% of cases.
                if (_random.NextDouble() >= _lossChance)
                    to.Send(_datagram.AsSpan(0, length));
            }
        }
    }

    private sealed class ConsoleLogger : IQzLogger
    {
        public void Log(string message) => Console.WriteLine(message);
        public void LogError(string message) => Console.WriteLine(message);
    }
}
