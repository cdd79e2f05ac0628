using System.Net;
using Ostrel.Testing;

namespace Ostrel.Net.Tests;

/// <summary>The real client and the real server on a network in memory, in frames of 16 ms.</summary>
internal sealed class TestLink
{
    private const int FrameMs = 16;

    private readonly IPEndPoint _endPoint;
    private readonly VeskNetClient _client;

    public readonly ManualTimer timer = new();
    public readonly TestLogger logger = new();
    public readonly TestNet net;
    public readonly VeskNetServer server;
    public readonly Dictionary<Guid, VeskSpan> secrets = [];
    public readonly Guid user = Guid.NewGuid();

    /// <summary>The client's end of the current channel, and the server's once it has accepted it.</summary>
    public IVeskNetChannel client = null!;
    public IVeskNetPeer? peer;

    public TestLink()
    {
        net = new TestNet(timer);
        secrets[user] = new byte[] { 1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13, 14, 15, 16 };
        server = new VeskNetServer(timer, logger, net, user => secrets.TryGetValue(user, out var secret) ? secret : default(VeskSpan?));
        _endPoint = server.Start(new IPEndPoint(IPAddress.Loopback, 0));
        _client = new VeskNetClient(timer, logger, net, isBlocking: true);
    }

    public void Connect(VeskNetPolicy policy = VeskNetPolicy.Udp)
    {
        _client.Start(port: 0);
        client = _client.Connect(user, secrets[user], _endPoint, policy);
    }

    public void Run(int ms)
    {
        for (var end = timer.realtimeMs + ms; timer.realtimeMs < end; timer.realtimeMs += FrameMs)
        {
            ((IExecuteSystem)_client.recvSystem).Execute();
            ((IExecuteSystem)_client.sendSystem).Execute();
            server.ExecuteRead();
            peer = server.TryAccept(out var accepted) ? accepted : peer;
            server.ExecuteSend();
        }
    }
}
