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
    private const int MaxUnderWay = 32;
    private const int Messages = 40_000;
    private const int Rounds = 5;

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
                for (var round = 0; round <= Rounds; round++)
                {
                    theirTalk.Run(isWarmUp: round == 0);
                    ourTalk.Run(isWarmUp: round == 0);
                }

                Console.WriteLine($"  LiteNetLib {theirTalk}");
                Console.WriteLine($"  ours       {ourTalk}");
            }
        }
    }

    /// <summary>Two connected ends on this thread.</summary>
    private interface IPair : IDisposable
    {
        void Read(int side, Action<int, ReadOnlySpan<byte>> onMessage);
        void Send(int side, byte[] message);
        void Flush(int side);
    }

    private sealed class Talk
    {
        private readonly IPair _pair;
        private readonly byte[] _message;
        private readonly int[] _underWay = new int[2];
        private readonly List<double> _delays = new(Messages * (Rounds + 1));
        private readonly Action<int, ReadOnlySpan<byte>> _onMessage;
        private long _allocated;
        private double _seconds;

        public Talk(IPair pair, int length)
        {
            _pair = pair;
            _message = new byte[length];
            _onMessage = Take;
        }

        public void Run(bool isWarmUp)
        {
            var start = Stopwatch.GetTimestamp();
            var allocated = GC.GetTotalAllocatedBytes(precise: true);
            for (var end = _delays.Count + Messages; _delays.Count < end;)
            {
                for (var side = 0; side < 2; side++)
                {
                    _pair.Read(side, _onMessage);
                    if (_underWay[side] < MaxUnderWay)
                    {
                        _underWay[side]++;
                        BinaryPrimitives.WriteInt64LittleEndian(_message, Stopwatch.GetTimestamp());
                        _pair.Send(side, _message);
                    }

                    _pair.Flush(side);
                }
            }

            if (isWarmUp)
            {
                _delays.Clear();
                return;
            }

            _allocated += GC.GetTotalAllocatedBytes(precise: true) - allocated;
            _seconds += Stopwatch.GetElapsedTime(start).TotalSeconds;
        }

        public override string ToString()
        {
            _delays.Sort();
            var (median, late) = (_delays[_delays.Count / 2], _delays[_delays.Count * 99 / 100]);
            return $"half within {median:0} us, 99% within {late:0} us, {_allocated / _delays.Count} bytes allocated per message, "
                + $"{_delays.Count / _seconds:0} messages per second";
        }

        private void Take(int side, ReadOnlySpan<byte> message)
        {
            _delays.Add(Stopwatch.GetElapsedTime(BinaryPrimitives.ReadInt64LittleEndian(message)).TotalMicroseconds);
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
            _relay = lossChance > 0 ? new LossyRelay(endPoint, lossChance) : null;

            _client = new VeskNetClient(timer, logger, sockets, isBlocking: true);
            _client.Start(port: 0);
            var channel = _client.Connect(user, secret, _relay?.endPoint ?? endPoint, VeskNetPolicy.Udp);

            IVeskNetPeer? peer;
            while (!_server.TryAccept(out peer))
            {
                Execute(_client.recvSystem);
                Execute(_client.sendSystem);
                _server.ExecuteRead();
            }

            _channels = [channel, peer];
        }

        public void Read(int side, Action<int, ReadOnlySpan<byte>> onMessage)
        {
            if (side == 0)
                Execute(_client.recvSystem);
            else
                _server.ExecuteRead();

            while (_channels[side].TryRecv(_buffer, out var written))
                onMessage(side, _buffer.AsSpan(0, written));
        }

        public void Send(int side, byte[] message) => _channels[side].TrySend(message);

        public void Flush(int side)
        {
            if (side == 0)
                Execute(_client.sendSystem);
            else
                _server.ExecuteSend();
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
        private Action<int, ReadOnlySpan<byte>> _onMessage = (_, _) => { };

        public LiteNetPair(double lossChance)
        {
            for (var i = 0; i < 2; i++)
            {
                var side = i;
                var listener = new EventBasedNetListener();
                listener.ConnectionRequestEvent += request => request.Accept();
                listener.PeerConnectedEvent += peer => _peers[side] = peer;
                listener.NetworkReceiveEvent += (_, reader, _, _) => _onMessage(side, reader.GetRemainingBytesSpan());
                _managers[side] = new NetManager(listener) { AutoRecycle = true };
                _managers[side].StartInManualMode(IPAddress.Loopback, IPAddress.IPv6Loopback, 0);
                _lastUpdates[side] = Stopwatch.GetTimestamp();
            }

            var endPoint = new IPEndPoint(IPAddress.Loopback, _managers[1].LocalPort);
            _relay = lossChance > 0 ? new LossyRelay(endPoint, lossChance) : null;
            _managers[0].Connect(_relay?.endPoint ?? endPoint, "");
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
            _onMessage = onMessage;
            _managers[side].PollEvents();
        }

        public void Send(int side, byte[] message) => _peers[side].Send(message, DeliveryMethod.ReliableOrdered);

        public void Flush(int side)
        {
            var now = Stopwatch.GetTimestamp();
            _managers[side].ManualUpdate((float)Stopwatch.GetElapsedTime(_lastUpdates[side], now).TotalMilliseconds);
            _lastUpdates[side] = now;
        }

        public void Dispose()
        {
            foreach (var manager in _managers)
                manager.Stop();
            _relay?.Dispose();
        }
    }

    /// <summary>Stands between one client and its server and drops datagrams by chance.</summary>
    private sealed class LossyRelay : IDisposable
    {
        private readonly Socket _front = new(AddressFamily.InterNetwork, SocketType.Dgram, ProtocolType.Udp);
        private readonly Socket _back = new(AddressFamily.InterNetwork, SocketType.Dgram, ProtocolType.Udp);
        private readonly double _lossChance;

        public LossyRelay(IPEndPoint server, double lossChance)
        {
            _lossChance = lossChance;
            _front.Bind(new IPEndPoint(IPAddress.Loopback, 0));
            _back.Connect(server);
            new Thread(ServeClient) { IsBackground = true }.Start();
        }

        public IPEndPoint endPoint => (IPEndPoint)_front.LocalEndPoint!;

        public void Dispose()
        {
            _front.Dispose();
            _back.Dispose();
        }

        private void ServeClient()
        {
            EndPoint client = new IPEndPoint(IPAddress.Any, 0);
            var first = new byte[2048];
            var length = _front.ReceiveFrom(first, ref client);
            _front.Connect(client);
            _back.Send(first.AsSpan(0, length));

            new Thread(() => Pass(_back, _front, seed: 1)) { IsBackground = true }.Start();
            Pass(_front, _back, seed: 2);
        }

        private void Pass(Socket from, Socket to, int seed)
        {
            var random = new Random(seed);
            var datagram = new byte[2048];
            try
            {
                while (true)
                {
                    var length = from.Receive(datagram);
                    if (random.NextDouble() >= _lossChance)
                        to.Send(datagram.AsSpan(0, length));
                }
            }
            catch (Exception e) when (e is SocketException or ObjectDisposedException)
            {
                // The measurement is over.
            }
        }
    }

    private sealed class ConsoleLogger : IQzLogger
    {
        public void Log(string message) => Console.WriteLine(message);
        public void LogError(string message) => Console.WriteLine(message);
    }
}
