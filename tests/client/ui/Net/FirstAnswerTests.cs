/*
 * Checks that FirstAnswer.Connect reaches the one address that listens, although others in the
 * list refuse or never answer. The test opens loopback listeners on one common port, fills the
 * queue of one so that it stays silent, and compares the end point that was reached.
 */
using System.Net;
using System.Net.Sockets;
using TarvexLib;

namespace Game.Tests.ui.Net;

[Platform("Linux", Reason = "elsewhere a full queue refuses, and this machine has one address")]
public sealed class FirstAnswerTests
{
    private const string Silent = "127.0.0.2";
    private const string Open = "127.0.0.3";

    [TestCase(Silent, Open)]
    [TestCase("127.0.0.4", Open, Description = "refuses")]
    [TestCase(Open, Silent)]
    [TestCase(Silent, "127.0.0.4", Silent, Open)]
    public async Task SilentAddressesHoldUpNobody(params string[] addresses)
    {
        // Port 0 lets the system choose a free port. The silent listener must then take the same
        // number, since Connect gets one port for all addresses.
        using var open = Listen(Open, port: 0, waiting: 5);
        var port = ((IPEndPoint)open.LocalEndPoint!).Port;

        // Nobody takes the first one out of the queue, so the system answers no other.
        using var silent = Listen(Silent, port, waiting: 0);
        using var first = await FirstAnswer.Connect(new[] { IPAddress.Parse(Silent) }, port, CancellationToken.None);

        // Ends a connect that hangs, so that the test fails instead of waiting for good.
        using var ending = new CancellationTokenSource(TimeSpan.FromSeconds(30));
        using var found = await FirstAnswer.Connect(addresses.Select(IPAddress.Parse).ToArray(), port, ending.Token);
        Assert.That(found.RemoteEndPoint, Is.EqualTo(open.LocalEndPoint));
    }

    private static Socket Listen(string address, int port, int waiting)
    {
        var socket = new Socket(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp);
        socket.Bind(new IPEndPoint(IPAddress.Parse(address), port));
        socket.Listen(waiting);
        return socket;
    }
}
