using System.Net;
using Ostrel.Testing;

namespace Ostrel.Net.Tests;

public sealed class VeskNetTests
{
    [TestCase(VeskNetPolicy.Udp)]
    [TestCase(VeskNetPolicy.Tcp)]
    public void ClientLogsInAndTalks(VeskNetPolicy policy)
    {
        var link = new TestLink();
        link.Connect(policy);
        link.Run(ms: 100);

        Assert.That(link.client.status, Is.EqualTo(VeskNetChannelStatus.Online));
        Assert.That(link.peer!.user, Is.EqualTo(link.user));
    }
}
