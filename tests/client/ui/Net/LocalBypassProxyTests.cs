/*
 * Checks that LocalBypassProxy sends loopback addresses past the proxy it wraps and leaves the
 * other answers to that proxy.
 */
using System.Net;
using TarvexLib;

namespace Game.Tests.ui.Net;

public sealed class LocalBypassProxyTests
{
    [TestCase("http://127.0.0.1:10000/ping", true)]
    [TestCase("http://localhost:10000/ping", true)]
    [TestCase("http://[::1]/", true)]
    [TestCase("https://play.example.org/", false)]
    [TestCase("https://open.example.org/", true)]
    public void OnlyThisMachineIsReachedPastTheProxy(string address, bool isDirect)
    {
        var proxy = new LocalBypassProxy(new SetUpProxy());
        Assert.That(proxy.IsBypassed(new Uri(address)), Is.EqualTo(isDirect));
        Assert.That(proxy.GetProxy(new Uri("https://play.example.org/")), Is.EqualTo(new Uri("http://proxy:9")));
    }

    /// <summary>A proxy whose settings do not exclude this machine.</summary>
    private sealed class SetUpProxy : IWebProxy
    {
        public ICredentials? Credentials { get; set; }
        public Uri GetProxy(Uri destination) => new("http://proxy:9");
        public bool IsBypassed(Uri host) => host.Host == "open.example.org";
    }
}
