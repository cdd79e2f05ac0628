/*
 * Lets two protocol ends talk in memory over a link that can lose, double and delay datagrams. A
 * test queues messages with Say and then calls Run or RunUntilSilent. In each pass an end reads
 * its inbox, collects messages into heard, sends what has room and writes datagrams into the
 * peer's inbox. Time and chance come from a manual timer and seeded generators, so a run can be
 * repeated.
 */
using Ostrel.Testing;

namespace Ostrel.Net.Tests;

/// <summary>Two ends of the message protocol with nothing but datagrams between them. A pass is one frame of both.</summary>
internal sealed class ProtocolPair
{
    private readonly ManualTimer _timer = new();
    private readonly Random _random;
    private int _pass;

    public readonly End left;
    public readonly End right;
    public double lossChance;
    public double doubleChance;

    /// <summary>In passes; datagrams with different delays overtake one another.</summary>
    public int maxDelay;

    public ProtocolPair(int seed)
    {
        _random = new Random(seed);
        left = new End(this, seed);
        right = new End(this, seed + 1);
    }

    public void RunUntilSilent()
    {
        // Gives up after 10000 passes without an error, so the caller has to compare said and
        // heard.
        for (var i = 0; i < 10000 && (left.isBusy || right.isBusy); i++)
            Run(passes: 1);
    }

    public void Run(int passes)
    {
        for (var end = _pass + passes; _pass < end; _pass++)
        {
            // The protocol's time moves here alone, 16 ms a pass.
            _timer.realtimeMs += 16;
            // Left goes first: with no delay, right reads its datagrams in the same pass, while
            // left reads the replies in the next one.
            left.Execute(peer: right);
            right.Execute(peer: left);
        }
    }

    internal sealed class End(ProtocolPair pair, int seed) : VeskProtocol<int>.ISender
    {
        private readonly VeskProtocol<int> _protocol = new(pair._timer, logger: null);
        private readonly Random _random = new(seed);
        private readonly Queue<byte[]> _unsent = [];
        private readonly List<(int pass, byte[] datagram)> _inbox = [];
        private End _peer = null!;
        private int _datagramOfPass;

        public readonly List<byte[]> said = [];
        public readonly List<byte[]> heard = [];
        public int sentCount;

        /// <summary>Chooses datagrams of a pass that get lost, by number.</summary>
        public Func<int, bool>? drops;

        /// <summary>
        /// Before the first pass there is no peer, which counts as busy so that at least one pass
        /// runs.
        /// </summary>
        public bool isBusy => _unsent.Count > 0 || _peer == null || _peer.heard.Count < said.Count;

        public void Say(int length)
        {
            var message = new byte[length];
            _random.NextBytes(message);
            said.Add(message);
            _unsent.Enqueue(message);
        }

        public void Execute(End peer)
        {
            _peer = peer;
            // Doubled and late datagrams also have to be accepted as readable.
            foreach (var (_, datagram) in _inbox.FindAll(d => d.pass <= pair._pass))
                Assert.That(_protocol.TryRead(datagram), Is.True);
            _inbox.RemoveAll(d => d.pass <= pair._pass);

            var buffer = new byte[VeskProtocol.MaxMessageLength];
            while (_protocol.TryReceive(buffer, out var written))
                heard.Add(buffer[..written]);

            // What has no room stays queued for a later pass; once HasRoom agrees, TrySend may not
            // refuse.
            while (_unsent.TryPeek(out var message) && _protocol.HasRoom(message.Length))
                Assert.That(_protocol.TrySend(_unsent.Dequeue()), Is.True);

            // Write calls back into SendDgram, which counts. Zero afterwards means there was
            // nothing to send, and a beat goes out instead.
            _datagramOfPass = 0;
            _protocol.Write(this, 0);
            if (_datagramOfPass == 0)
                _protocol.WriteBeat(this, 0);
        }

        void VeskProtocol<int>.ISender.OpenDgram(VeskWriteStream stream, int context)
        {
        }

        void VeskProtocol<int>.ISender.SendDgram(VeskWriteStream stream, int context)
        {
            sentCount++;
            var number = _datagramOfPass++;
            // If drops is set it decides alone, and lossChance is not consulted. A lost datagram
            // has already been counted in sentCount.
            if (drops?.Invoke(number) ?? pair._random.NextDouble() < pair.lossChance)
                return;

            // Each copy draws its own delay from 0 to maxDelay passes, so even two copies can
            // arrive apart. ToArray detaches the bytes from the stream.
            for (var copies = pair._random.NextDouble() < pair.doubleChance ? 2 : 1; copies > 0; copies--)
                _peer._inbox.Add((pair._pass + pair._random.Next(pair.maxDelay + 1), stream.span.ToArray()));
        }
    }
}
