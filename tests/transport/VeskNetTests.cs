/*
 * Checks logins, refusals, timeouts and replaced channels from end to end, for most cases over
 * both UDP and TCP. Each test builds its own TestLink, sets the faults of its network, lets
 * simulated time pass with Run and then looks at the channels, the peers and the log. Tests of
 * hostile or broken input send raw bytes through strangers and end by checking that the real
 * client still gets through. The flood test alone works on VeskLoginGuard directly, because it
 * measures the memory that the guard takes.
 */
using Ostrel.Testing;

namespace Ostrel.Net.Tests;

public sealed class VeskNetTests
{
    private const VeskNetPolicy Udp = VeskNetPolicy.Udp;
    private const VeskNetPolicy Tcp = VeskNetPolicy.Tcp;

    /// <summary>
    /// The longest message differs by policy: UDP carries 63 chunks of 1152 bytes, which is 72576,
    /// while 65535 is the most that the 16-bit length before a TCP frame can hold. One byte more
    /// must be refused without harm to the channel.
    /// </summary>
    [TestCase(Udp, 72576)]
    [TestCase(Tcp, 65535)]
    public void ClientLogsInAndTalks(VeskNetPolicy policy, int longest)
    {
        var link = new TestLink();
        link.ConnectAndWait(policy);

        Assert.That(link.peers[0].user, Is.EqualTo(link.user));
        link.AssertTalks();
        link.AssertTalks(longest);

        Assert.That(link.client.TrySend(new byte[longest + 1]) || link.peers[0].TrySend(new byte[longest + 1]), Is.False);
        link.AssertTalks();
    }

    [Test]
    public void BadWayIsSlowButSound()
    {
        // The nested initializer sets properties of the network that the constructor has made; it
        // does not replace it.
        var link = new TestLink { net = { minDelayMs = 50, maxDelayMs = 150, lossChance = 0.2, doubleChance = 0.2 } };
        link.Connect();
        link.Run(ms: 3000);

        for (var i = 0; i < 20; i++)
            link.AssertTalks(length: 3000, withinMs: 3000);
        // Each way takes at least 50 ms, so a round trip can't be measured at less than 100.
        Assert.That(link.client.roundTripTimeMs, Is.GreaterThan(100));
    }

    [TestCase(Udp)]
    [TestCase(Tcp)]
    public void WrongSecretIsRefused(VeskNetPolicy policy)
    {
        var link = new TestLink();
        var answers = 0;
        // Counts what leaves the server's port, so the client's own requests don't matter. It is
        // attached before Connect to miss nothing.
        link.net.datagramSent += (sender, _) => answers += sender.Port == link.endPoint.Port ? 1 : 0;

        link.Connect(policy, withSecret: new byte[16]);
        link.Run(ms: 5000);

        Assert.That(link.client.IsClosed(), Is.True);
        Assert.That((link.peers.Count, answers), Is.EqualTo((0, 0)));
        Assert.That(link.logger.messages, Has.Count.EqualTo(1));
    }

    /// <summary>The checksum is short enough to be found by trying all.</summary>
    [TestCase(Udp, Tcp)]
    [TestCase(Tcp, Udp)]
    public void WhoGuessesIsNotReadForAMinute(VeskNetPolicy policy, VeskNetPolicy other)
    {
        var link = new TestLink();
        // Guesses from another address must not lock the user out, so the login that follows still
        // succeeds. The second round comes from the client's own address: its open channel goes
        // on, but a new login there is refused.
        Guess(from: "127.0.0.2");
        link.ConnectAndWait(policy);
        Guess(from: "127.0.0.1");
        link.AssertTalks();

        // The count of peers tells the outcome: it stays at 1 for the policy that was guessed on,
        // rises to 2 for the other one, and to 3 once 61 seconds have passed.
        Connect(policy, peers: 1);
        Connect(other, peers: 2);
        link.AssertTalks();
        link.Run(ms: 61000);
        Connect(policy, peers: 3);
        link.AssertTalks();

        void Connect(VeskNetPolicy way, int peers)
        {
            link.Connect(way);
            link.Run(ms: 100);
            Assert.That(link.peers, Has.Count.EqualTo(peers));
        }

        void Guess(string from)
        {
            for (uint guess = 0; guess < 100; guess++)
            {
                var login = new VeskWriteStream(32);
                // A login over UDP opens with a byte of 1, one over TCP with the length of what
                // follows: 4 bytes of zero, 16 of the id and 4 of the checksum make 24.
                if (policy == Udp)
                    login.WriteU8(1);
                else
                    login.WriteU16(24);
                login.WriteU32(0);
                login.WriteGuid(link.user);
                login.WriteU32(guess);
                // Each guess has a new socket, so the guesses share an address but not a
                // connection. One frame after each lets the server read it.
                link.ConnectStranger(policy, from).Send(login.span.AsSpan());
                link.Run(ms: 16);
            }
        }
    }

    [Test]
    public void FloodOfForgedSendersCostsNoMemoryAndNobodyElse()
    {
        var guard = new VeskLoginGuard(new ManualTimer());
        var (user, secret, address) = (Guid.NewGuid(), new byte[16], new byte[4]);
        var (right, wrong) = (new VeskWriteStream(4), new VeskReadStream(new byte[4]));
        right.WriteChecksum(secret);
        // This first call takes whatever is set up once, so that it does not count as memory used
        // by the flood.
        guard.Verify(wrong, secret, user, address);

        var allocated = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < 2_000_000; i++)
        {
            // The address is overwritten in place to keep the test itself from allocating.
            // Dividing by 100 gives each of 20,000 addresses 100 wrong tries in a row.
            BitConverter.TryWriteBytes(address, i / 100);
            guard.Verify(wrong, secret, user, address);
        }

        // On a busy machine, the runtime itself takes a little now and then.
        Assert.That(GC.GetAllocatedBytesForCurrentThread() - allocated, Is.LessThan(10_000));
        // The address is still the last one of the flood, so even the right checksum is refused.
        // The addresses below end in 10 and were not in the flood, so they must pass.
        Assert.That(guard.Verify(new VeskReadStream(right.span), secret, user, address), Is.False);
        for (byte i = 0; i < 100; i++)
            Assert.That(guard.Verify(new VeskReadStream(right.span), secret, user, [i, 0, 0, 10]), Is.True);
    }

    [TestCase(Udp)]
    [TestCase(Tcp)]
    public void ConnectingGivesUpAfter4800Ms(VeskNetPolicy policy)
    {
        var link = new TestLink { net = { lossChance = 1 } };
        var requests = 0;
        link.net.datagramSent += (_, _) => requests++;

        link.Connect(policy);
        // The last of these 300 frames runs at 4784 ms, just before the limit. The next run begins
        // with a frame at 4800.
        link.Run(ms: 4800);
        Assert.That(link.client.status, Is.EqualTo(VeskNetChannelStatus.Connecting));
        Assert.That(requests, Is.EqualTo(policy == Udp ? 3 : 0));

        link.Run(ms: 50);
        Assert.That(link.client.IsClosed(), Is.True);
    }

    [TestCase(Udp)]
    [TestCase(Tcp)]
    public void ClockThatIsSetBackMeanwhileDoesNotProlongConnecting(VeskNetPolicy policy)
    {
        var link = new TestLink { net = { lossChance = 1 } };
        link.Connect(policy);
        link.Run(ms: 100);
        // Run takes its end from the clock as it stands now, so the client still lives through
        // 5000 ms more, though the time it reads is an hour earlier.
        link.timer.realtimeMs -= 3_600_000;
        link.Run(ms: 5000);

        Assert.That(link.client.IsClosed(), Is.True);
    }

    [TestCase(Udp)]
    [TestCase(Tcp)]
    public void SilenceEndsTheChannel(VeskNetPolicy policy)
    {
        var link = new TestLink();
        link.ConnectAndWait(policy);
        link.Run(ms: 30000);
        Assert.That((link.client.status, link.peers[0].status), Is.EqualTo((VeskNetChannelStatus.Online, VeskNetChannelStatus.Online)), "beats");

        // The two runs enclose the client's limit: it must hold out for 39 seconds of a silent
        // server, but not for 41.
        link.Run(ms: 39000, isServerAlive: false);
        Assert.That(link.client.IsClosed(), Is.False);
        link.Run(ms: 2000, isServerAlive: false);
        Assert.That(link.client.IsClosed(), Is.True);

        // Now the client stands still and sends nothing new, so the server has to end its side
        // too.
        link.Run(ms: 11000, isClientAlive: false);
        Assert.That(link.peers[0].IsClosed(), Is.True);
    }

    [TestCase(Udp, Tcp)]
    [TestCase(Tcp, Udp)]
    [TestCase(Udp, Udp)]
    public void NewLoginReplacesTheOldChannel(VeskNetPolicy first, VeskNetPolicy second)
    {
        var link = new TestLink();
        link.ConnectAndWait(first);
        link.Connect(second);
        link.Run(ms: 100);

        // The list keeps replaced peers: the first entry is the old channel, and AssertTalks uses
        // the last.
        Assert.That(link.peers, Has.Count.EqualTo(2));
        Assert.That(link.peers[0].IsClosed(), Is.True);
        link.AssertTalks();
    }

    [Test]
    public void RecordedDatagramsDisturbNobody()
    {
        var link = new TestLink();
        var recorded = new List<byte[]>();
        link.net.datagramSent += (_, datagram) => recorded.Add(datagram);
        link.ConnectAndWait();
        link.AssertTalks();

        var stranger = link.ConnectStranger();
        var answer = new byte[2000];
        // Sending raises datagramSent again, which adds to the list, and a list that changes can't
        // be enumerated. Hence the copy.
        foreach (var datagram in recorded.ToArray())
        {
            stranger.Send(datagram);
            link.Run(ms: 600);

            var answerLength = 0;
            while (stranger.Poll())
                answerLength += stranger.Receive(answer);
            // An answer is allowed, but it may not be longer than the datagram that caused it, or
            // the server would multiply traffic.
            Assert.That(answerLength, Is.LessThanOrEqualTo(datagram.Length));
        }

        Assert.That(link.peers, Has.Count.EqualTo(1));
        link.AssertTalks();
    }

    [Test]
    public void RubbishGetsNoAnswer()
    {
        var link = new TestLink();
        link.ConnectAndWait();

        var stranger = link.ConnectStranger();
        var random = new Random(5);
        // No frame runs in this loop, so the datagrams pile up until AssertTalks. Their first byte
        // is 0 to 3, which includes the 1 that opens a login.
        for (var i = 0; i < 5000; i++)
        {
            var datagram = new byte[random.Next(0, 40)];
            random.NextBytes(datagram);
            if (datagram.Length > 0)
                datagram[0] = (byte)random.Next(4);
            stranger.Send(datagram);
        }

        link.AssertTalks();
        Assert.That(stranger.Poll(), Is.False);
        Assert.That(link.logger.messages, Has.Count.EqualTo(1));
    }

    [Test]
    public void TcpConnectionsWithoutLoginAreDropped()
    {
        var link = new TestLink();
        // Select is lazy; ToList opens the 100 connections before the client comes.
        var strangers = Enumerable.Range(0, 100).Select(_ => link.ConnectStranger(Tcp)).ToList();
        link.ConnectAndWait(Tcp);
        link.Run(ms: 5000);

        // A socket that polls as ready and then receives 0 bytes has been closed from the other
        // end.
        Assert.That(strangers.All(s => s.Poll() && s.Receive(new byte[1]) == 0), Is.True);
        link.AssertTalks();
    }

    [Test]
    public void FloodOfConnectionsHoldsUpNeitherTheTickNorWhoComesInIt()
    {
        var link = new TestLink();
        // The client's connection lies between two groups of 300, so it has to wait behind the
        // first and must not be lost among the second.
        var strangers = Enumerable.Range(0, 300).Select(_ => link.ConnectStranger(Tcp)).ToList();
        link.Connect(Tcp);
        strangers.AddRange(Enumerable.Range(0, 300).Select(_ => link.ConnectStranger(Tcp)));

        link.Run(ms: 16);
        // One frame has passed. A dropped connection polls as ready, so a low count shows that a
        // frame deals with a limited number of them.
        Assert.That(strangers.Count(s => s.Poll()), Is.LessThan(100));
        link.Run(ms: 500);
        Assert.That(link.peers, Has.Count.EqualTo(1));
        link.AssertTalks();
    }

    [Test]
    public void TcpFramesMayBeCutAnywhere()
    {
        var link = new TestLink();
        var stranger = link.ConnectStranger(Tcp);
        var login = new VeskWriteStream(100);
        login.WriteU32(0);
        login.WriteGuid(link.user);
        login.WriteChecksum(link.secret);

        var stream = new VeskWriteStream(100);
        stream.WriteU16(24);
        stream.WriteBytes(login.span);
        // Lengths have their low byte first: an empty frame, 3 bytes, another empty frame, 1 byte.
        // Empty frames must yield no message, so exactly two are received.
        stream.WriteBytes(new byte[] { 0, 0, 3, 0, 7, 8, 9, 0, 0, 1, 0, 5 });
        // One byte in each frame puts a cut at every place, within lengths and within the login
        // too.
        foreach (var b in stream.span)
        {
            stranger.Send([b]);
            link.Run(ms: 16);
        }

        var buffer = new byte[10];
        Assert.That(link.peers[0].TryRecv(buffer, out var written) ? buffer[..written] : null, Is.EqualTo(new byte[] { 7, 8, 9 }));
        Assert.That(link.peers[0].TryRecv(buffer, out written) ? buffer[..written] : null, Is.EqualTo(new byte[] { 5 }));
        Assert.That(link.peers[0].TryRecv(buffer, out _), Is.False);
    }
}
