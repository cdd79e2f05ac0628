/*
 * Runs the server over real loopback sockets, against the real client or a bare TcpClient, and
 * tries the lagging sockets on their own. StartServer binds a free port and notes it in _endPoint.
 * RunUntil drives server and client by hand until a condition holds, and it is also where an
 * accepted connection gets into _peer. Any wait for the server therefore has to go through it.
 */
using System.Buffers.Binary;
using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using Ostrel.Testing;

namespace Ostrel.Net.Tests;

public sealed class RealSocketTests
{
    private readonly Guid _user = Guid.NewGuid();
    private readonly byte[] _secret = Guid.NewGuid().ToByteArray();
    private readonly TestLogger _logger = new();
    private readonly byte[] _buffer = new byte[VeskProtocol.MaxMessageLength];
    /// <summary>
    /// Stays null in the lag test, which needs no server.
    /// </summary>
    private VeskNetServer? _server;
    private IPEndPoint _endPoint = null!;
    private IVeskNetPeer? _peer;

    /// <summary>
    /// Two addresses, two policies and two modes make eight cases, or four where the system lacks
    /// IPv6.
    /// </summary>
    private static IEnumerable<object[]> Ways() =>
        from address in new[] { IPAddress.Loopback, IPAddress.IPv6Loopback }
        from policy in new[] { VeskNetPolicy.Udp, VeskNetPolicy.Tcp }
        from isBlocking in new[] { false, true }
        where address.AddressFamily == AddressFamily.InterNetwork || Socket.OSSupportsIPv6
        select new object[] { address, policy, isBlocking };

    [TearDown]
    public void StopServer() => _server?.Stop();

    [TestCaseSource(nameof(Ways))]
    public void MessagesCrossLoopback(IPAddress address, VeskNetPolicy policy, bool isBlocking)
    {
        StartServer(address);
        var client = new VeskNetClient(new QzUtcTimer(), _logger, new VeskNetSocketFactory(), isBlocking);

        // A second login right after the first is what a lost connection looks like.
        for (var login = 0; login < 2; login++)
        {
            // Cleared so that the wait below ends with the peer of this login, not with the last
            // one.
            _peer = null;
            client.Start(port: 0);
            var channel = client.Connect(_user, _secret, _endPoint, policy);
            RunUntil(client, () => _peer != null);

            for (var i = 0; i < 100; i++)
            {
                // Lengths run from 1 to 99 * 300 + 1 = 29701 bytes, from tiny messages to ones far
                // larger than a usual network packet.
                var message = new byte[i * 300 + 1];
                Random.Shared.NextBytes(message);
                Assert.That(channel.TrySend(message), Is.True);

                var written = 0;
                RunUntil(client, () => _peer!.TryRecv(_buffer, out written));
                // The buffer is reused and may hold older bytes past written.
                Assert.That(_buffer.AsSpan(0, written).SequenceEqual(message), Is.True);

                Assert.That(_peer!.TrySend(message), Is.True);
                RunUntil(client, () => channel.TryRecv(_buffer, out written));
                Assert.That(_buffer.AsSpan(0, written).SequenceEqual(message), Is.True);
            }
        }
    }

    [Test]
    public void ReaderWhoStopsHoldsUpNobody()
    {
        StartServer(IPAddress.Loopback);
        using var reader = new TcpClient();
        reader.Connect(_endPoint);
        reader.GetStream().Write(MakeLoginFrame());
        RunUntil(client: null, () => _peer != null);

        var sent = 0;
        var message = new byte[50000];
        // Nobody reads and RunUntil is not called in this loop, so messages pile up until TrySend
        // refuses.
        for (; sent < 1000; sent++)
        {
            // The message carries its number, by which the reader checks the order at the end.
            BinaryPrimitives.WriteInt32LittleEndian(message, sent);
            if (!_peer!.TrySend(message))
                break;
        }

        // Below 1000 means that a refusal did end the loop.
        Assert.That(sent, Is.InRange(3, 999));
        // A full queue refuses the message but must not cost the peer its connection.
        Assert.That(_peer!.IsClosed(), Is.False);

        for (var i = 0; i < sent; i++)
            Assert.That(BinaryPrimitives.ReadInt32LittleEndian(ReadFrame(reader.GetStream())), Is.EqualTo(i));
    }

    private byte[] ReadFrame(NetworkStream stream)
    {
        while (true)
        {
            // A frame is a length of two bytes, low byte first, and then the body. Frames of
            // length zero carry no message and are skipped.
            var length = BinaryPrimitives.ReadUInt16LittleEndian(Read(stream, count: 2));
            if (length > 0)
                return Read(stream, length);
        }
    }

    private byte[] Read(NetworkStream stream, int count)
    {
        var bytes = new byte[count];
        // The read must not block this thread, because the same thread has to run the server that
        // sends the bytes.
        var reading = stream.ReadExactlyAsync(bytes).AsTask();
        RunUntil(client: null, () => reading.IsCompleted);
        return bytes;
    }

    [TestCase(0.0, true)]
    [TestCase(1.0, false)]
    public void LagHoldsDatagramsBack(double lossChance, bool doesArrive)
    {
        var sockets = new VeskNetSocketFactory(new VeskNetSocketFactory.Lag(minMs: 40, maxMs: 40, lossChance));
        // Port 0 lets the system choose a free one, which localEndPoint then reports.
        var receiver = sockets.Create(new IPEndPoint(IPAddress.Loopback, 0), VeskNetPolicy.Udp, isBlocking: false);
        var sender = sockets.Create(port: 0, VeskNetFamily.IPv4, VeskNetPolicy.Udp, isBlocking: false);
        sender.Connect(receiver.localEndPoint);

        var watch = Stopwatch.StartNew();
        sender.Send([1]);
        // Up to five seconds for a datagram that should come; for a lost one, 100 ms is well past
        // the lag of 40.
        while (!receiver.Poll() && watch.ElapsedMilliseconds < (doesArrive ? 5000 : 100))
            Thread.Sleep(1);

        Assert.That(receiver.Poll(), Is.EqualTo(doesArrive));
        // Asks for 30 rather than 40, which leaves a margin for coarse timers.
        Assert.That(watch.ElapsedMilliseconds, Is.GreaterThan(30));
        sender.Close();
        receiver.Close();
    }

    private void StartServer(IPAddress address)
    {
        _peer = null;
        // An id other than _user gets null instead of a secret.
        _server = new VeskNetServer(new QzUtcTimer(), _logger, new VeskNetSocketFactory(), id => id == _user ? _secret : default(VeskSpan?));
        _endPoint = _server.Start(new IPEndPoint(address, 0));
    }

    private byte[] MakeLoginFrame()
    {
        var login = new VeskWriteStream(100);
        login.WriteU32(0);
        login.WriteGuid(_user);
        login.WriteChecksum(_secret);
        // The header is the body's length, low byte first, as ReadFrame expects it; 24 has to
        // match what is written above.
        return [24, 0, .. login.span.ToArray()];
    }

    /// <summary>
    /// The condition is tested before each round, so nothing runs if it already holds. Without a
    /// client, just the server is driven.
    /// </summary>
    private void RunUntil(VeskNetClient? client, Func<bool> isDone)
    {
        for (var watch = Stopwatch.StartNew(); !isDone();)
        {
            // After ten seconds the test fails and shows the logged errors, which would otherwise
            // stay hidden.
            Assert.That(watch.ElapsedMilliseconds, Is.LessThan(10000), string.Join('\n', _logger.errors));

            _server!.ExecuteRead();
            // Keeps the latest peer in rounds where nobody new is accepted.
            _peer = _server!.TryAccept(out var accepted) ? accepted : _peer;
            _server!.ExecuteSend();
            (client?.recvSystem as IExecuteSystem)?.Execute();
            (client?.sendSystem as IExecuteSystem)?.Execute();
        }
    }
}
