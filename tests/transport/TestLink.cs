/*
 * Drives a client and a server by one ManualTimer, so a test can let minutes pass without waiting
 * for them. Connect begins a login, Run executes both sides frame by frame and gathers the
 * accepted peers, and AssertTalks sends through the newest pair. Client and server do their work
 * inside Run, so a test has to call it before it can see an effect. ConnectStranger goes past the
 * client and opens a raw socket on the same network, for tests that write their own bytes.
 */
using System.Net;
using Ostrel.Testing;

namespace Ostrel.Net.Tests;

/// <summary>The real client and the real server on a network in memory, in frames of 16 ms.</summary>
internal sealed class TestLink
{
    private const int FrameMs = 16;

    private readonly VeskNetClient _client;
    private readonly byte[] _buffer = new byte[VeskProtocol.MaxMessageLength];

    public readonly ManualTimer timer = new();
    public readonly TestLogger logger = new();
    public readonly TestNet net;
    public readonly VeskNetServer server;
    public readonly IPEndPoint endPoint;
    public readonly Guid user = Guid.NewGuid();
    public readonly byte[] secret = [1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13, 14, 15, 16];

    /// <summary>The client's end of the current channel.</summary>
    public IVeskNetChannel client = null!;

    /// <summary>The server's ends, in the order of their logins.</summary>
    public readonly List<IVeskNetPeer> peers = [];

    public TestLink()
    {
        net = new TestNet(timer);
        // The server gets the secret by the user's id. An unknown id yields null, which needs the
        // nullable type to be written out.
        server = new VeskNetServer(timer, logger, net, id => id == user ? secret : default(VeskSpan?));
        endPoint = server.Start(new IPEndPoint(IPAddress.Loopback, 0));
        _client = new VeskNetClient(timer, logger, net, isBlocking: true);
    }

    public void Connect(VeskNetPolicy policy = VeskNetPolicy.Udp, byte[]? withSecret = null)
    {
        _client.Start(port: 0);
        client = _client.Connect(user, withSecret ?? secret, endPoint, policy);
    }

    public void ConnectAndWait(VeskNetPolicy policy = VeskNetPolicy.Udp)
    {
        Connect(policy);
        Run(ms: 100);
        Assert.That(peers, Has.Count.EqualTo(1));
    }

    public void Run(int ms, bool isClientAlive = true, bool isServerAlive = true)
    {
        // Whole frames are run, so the clock can pass the end: 100 ms take 7 frames and move it by
        // 112.
        for (var end = timer.realtimeMs + ms; timer.realtimeMs < end; timer.realtimeMs += FrameMs)
        {
            if (isClientAlive)
            {
                ((IExecuteSystem)_client.recvSystem).Execute();
                ((IExecuteSystem)_client.sendSystem).Execute();
            }

            // A side that is not alive stands still while the clock goes on, which is how tests
            // make silence.
            if (isServerAlive)
            {
                server.ExecuteRead();
                while (server.TryAccept(out var peer))
                    peers.Add(peer);
                server.ExecuteSend();
            }
        }
    }

    /// <summary>Sends a message each way and expects both to arrive.</summary>
    public void AssertTalks(int length = 5, int withinMs = 200)
    {
        var (question, answer) = (new byte[length], new byte[length]);
        Random.Shared.NextBytes(question);
        Random.Shared.NextBytes(answer);
        Assert.That(client.TrySend(question) && peers[^1].TrySend(answer), Is.True);

        Run(withinMs);
        Assert.That(Hear(peers[^1]), Is.EqualTo(question));
        Assert.That(Hear(client), Is.EqualTo(answer));
    }

    /// <summary>A bare socket that can send the server anything.</summary>
    public IVeskNetSocket ConnectStranger(VeskNetPolicy policy = VeskNetPolicy.Udp, string address = "127.0.0.1")
    {
        var socket = net.Create(new IPEndPoint(IPAddress.Parse(address), 0), policy, isBlocking: false);
        if (policy == VeskNetPolicy.Udp)
            socket.Connect(endPoint);
        else
            Assert.That(socket.ConnectAsync(endPoint).Result, Is.True);
        return socket;
    }

    /// <summary>
    /// The range copies the bytes out of the shared buffer, so the next call does not change an
    /// earlier result. Null means that no message came, and fails the comparison.
    /// </summary>
    private byte[]? Hear(IVeskNetChannel channel) => channel.TryRecv(_buffer, out var written) ? _buffer[..written] : null;
}
