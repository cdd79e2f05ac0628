/*
 * Checks what TarvexNetwork sends, how it turns a refusal into an exception, how it reads file
 * addresses and when it gives a host up. Most tests pass it a TestService as message handler,
 * which records the last request and answers with the chosen status, so nothing leaves the
 * process. The tests for a silent machine and for certificates build a network without that
 * handler and talk to real sockets on the loopback address.
 */
using System.Net;
using System.Net.Security;
using System.Net.Sockets;
using System.Security.Authentication;
using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;
using Ostrel.Testing;
using TarvexLib;

namespace Game.Tests.ui.Net;

public sealed class NetworkTests
{
    private TestLogger _logger = null!;
    private TestService _service = null!;
    private TarvexNetwork _network = null!;

    [SetUp]
    public void Connect()
    {
        (_logger, _service) = (new TestLogger(), new TestService());
        _network = new TarvexNetwork(_logger, _service);
    }

    /// <summary>
    /// The same status is reported differently by kind of body: a post of bytes gets an exception
    /// type of its own for Forbidden, UpgradeRequired and ServiceUnavailable, a post of JSON only
    /// ConnectionException. Null means that the post succeeds, and Conflict counts as success, with
    /// its body returned.
    /// </summary>
    [TestCase(HttpStatusCode.OK, null, null)]
    [TestCase(HttpStatusCode.Conflict, null, null)]
    [TestCase(HttpStatusCode.Forbidden, typeof(BannedException), typeof(ConnectionException))]
    [TestCase(HttpStatusCode.UpgradeRequired, typeof(UpgradeException), typeof(ConnectionException))]
    [TestCase(HttpStatusCode.ServiceUnavailable, typeof(MaintenanceException), typeof(ConnectionException))]
    [TestCase(HttpStatusCode.NotFound, typeof(ConnectionException), typeof(ConnectionException))]
    public void StatusTellsWhyAPostWasRefused(HttpStatusCode status, Type? withBytes, Type? withJson)
    {
        _service.status = status;

        Check(() => _network.Post("http://host/login", [1]), withBytes);
        Check(() => _network.Post("http://host/login", "{}"), withJson);

        static void Check(Func<Task<byte[]>> post, Type? expected)
        {
            // TypeOf asks for the exact type, so a derived exception would not pass where
            // ConnectionException is expected.
            if (expected is null)
                Assert.That(post().Result, Is.EqualTo(TestService.Answer));
            else
                Assert.That(() => post(), Throws.TypeOf(expected));
        }
    }

    [Test]
    public void FailureNamesAddressAndStatusAndIsLogged()
    {
        _service.status = HttpStatusCode.NotFound;

        const string message = "Post 'http://host/x' failed with code 'NotFound'";
        Assert.That(() => _network.Post("http://host/x", [1]), Throws.Exception.Message.EqualTo(message));
        // Single also fails when one refused post is logged twice.
        Assert.That(_logger.errors.Single(), Does.Contain("http://host/x"));
    }

    [Test]
    public async Task OnlyJsonNamesItsKind()
    {
        await _network.Post("http://host/", [1, 2]);
        // With bytes both headers are empty, so only the space that SendAsync puts between them is
        // left.
        Assert.That(_service.last, Is.EqualTo((" ", "\u0001\u0002")));

        await _network.Post("http://host/", "{}");
        Assert.That(_service.last, Is.EqualTo(("application/json application/json; charset=utf-8", "{}")));
    }

    [Test]
    public async Task FilesAreReadWithoutTheNetwork()
    {
        var path = "file://" + Path.Combine(TestContext.CurrentContext.TestDirectory, "content/catalogue/palette.json");
        var bytes = await _network.Get(path);

        Assert.That(bytes, Is.Not.Empty);
        // A post to a file address gives the same bytes as a get; the body plays no part.
        Assert.That(await _network.Post(path, "{}"), Is.EqualTo(bytes));
        Assert.That(() => _network.Get("file:///no"), Throws.TypeOf<TarvexException>().With.Message.EqualTo("Failed to GET file:///no"));
        // SendAsync would have left strings here, so a pair of nulls proves that the handler was
        // never called.
        Assert.That(_service.last, Is.EqualTo(default((string, string))));
    }

    [Test, Platform("Linux", Reason = "elsewhere a full queue refuses")]
    public async Task SilentMachineIsGivenUpLongBeforeASlowAnswer()
    {
        // Nobody takes the first one out of the queue, so the system answers no other.
        using var silent = new Socket(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp);
        silent.Bind(new IPEndPoint(IPAddress.Loopback, 0));
        silent.Listen(0);
        // This connection must stay open until the end, because it holds the only place in the
        // queue.
        using var first = new Socket(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp);
        await first.ConnectAsync(silent.LocalEndPoint!);

        var asking = new TarvexNetwork(_logger).Post($"http://{silent.LocalEndPoint}/", [1]);
        // WhenAny returns without throwing, whether the post has ended or 50 seconds have passed.
        // IsCanceled is then true only if the network gave up by itself, and false if it is still
        // waiting or has failed in another way.
        await Task.WhenAny(asking, Task.Delay(TimeSpan.FromSeconds(50)));

        Assert.That(asking.IsCanceled);
    }

    /// <summary>
    /// The number is the day, counted from now, on which the certificate becomes valid. With -1 it
    /// is valid already and refused as self-signed; with 1 it starts tomorrow, which is reported as
    /// a clock that runs behind.
    /// </summary>
    [TestCase(-1, typeof(AuthenticationException))]
    [TestCase(1, typeof(EarlyClockException), Description = "here, the clock must be behind")]
    public async Task CertificateIsRefusedForAReason(int firstDay, Type reason)
    {
        using var key = ECDsa.Create();
        var now = DateTimeOffset.UtcNow;
        using var made = new CertificateRequest("CN=test", key, HashAlgorithmName.SHA256).CreateSelfSigned(now.AddDays(firstDay), now.AddDays(2));
        using var certificate = X509CertificateLoader.LoadPkcs12(made.Export(X509ContentType.Pkcs12), password: null);
        using var listener = new TcpListener(IPAddress.Loopback, port: 0);
        listener.Start();

        // The post is started but not awaited yet: its handshake needs the server below, so
        // waiting here would never end.
        var asking = new TarvexNetwork(_logger).Post($"https://{listener.LocalEndpoint}/", [1]);
        using var server = new SslStream(new NetworkStream(await listener.AcceptSocketAsync(), ownsSocket: true));
        var answering = server.AuthenticateAsServerAsync(certificate);

        await Assert.ThatAsync(() => asking, Throws.TypeOf<HttpRequestException>().With.InnerException.TypeOf(reason));
        // Waits for the server's half before the sockets are disposed. WhenAny does not rethrow
        // the error that a refused handshake can leave there.
        await Task.WhenAny(answering);
    }

    private sealed class TestService : HttpMessageHandler
    {
        public static readonly byte[] Answer = [7];

        public HttpStatusCode status = HttpStatusCode.OK;
        public (string kinds, string body) last;

        protected override async Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellation)
        {
            // Only requests with a body may come here; one without content would fail on the next
            // line.
            var content = request.Content!;
            last = ($"{request.Headers.Accept} {content.Headers.ContentType}", await content.ReadAsStringAsync(cancellation));
            return new HttpResponseMessage(status) { Content = new ByteArrayContent(Answer) };
        }
    }
}
