/*
 * Fetches bytes over HTTP, or from disk for addresses with the file prefix. Get and both Post
 * methods start the request and hand its task to Watch, which logs a failure and rethrows it.
 * Posts to a server go through Send, where the caller supplies the mapping from status code to
 * exception. Connect and Trust are wired into the default handler only, so a handler passed to the
 * constructor brings its own connecting and certificate checks.
 */
using System.Net;
using System.Net.Http.Headers;
using System.Net.Security;
using System.Net.Sockets;
using System.Security.Authentication;
using System.Security.Cryptography.X509Certificates;
using System.Text;
using Ostrel;

namespace TarvexLib;

/// <inheritdoc cref="ITarvexNetwork"/>
public sealed class TarvexNetwork(IQzLogger logger, HttpMessageHandler? handler = null) : ITarvexNetwork
{
    private const string FilePrefix = "file://";

    // By itself, a client waits 100 seconds for a machine that says nothing, and sends for minutes over a line that may have died meanwhile.
    private readonly HttpClient _client = new(handler ?? new SocketsHttpHandler
    {
        ConnectTimeout = TimeSpan.FromSeconds(10), PooledConnectionIdleTimeout = TimeSpan.FromSeconds(5), ConnectCallback = Connect,
        SslOptions = { RemoteCertificateValidationCallback = Trust },
    });

    public Task<byte[]> Get(string uri) => Watch(uri, IsFile(uri) ? ReadFile(uri) : _client.GetByteArrayAsync(uri));

    public Task<byte[]> Post(string uri, byte[] body) => Watch(uri, Send(uri, new ByteArrayContent(body), static code => code switch
    {
        HttpStatusCode.Forbidden => new BannedException(),
        HttpStatusCode.Gone => new UnknownAccountException(),
        HttpStatusCode.UpgradeRequired => new UpgradeException(),
        HttpStatusCode.ServiceUnavailable => new MaintenanceException(),
        _ => null,
    }));

    /// <summary>
    /// For a file address the JSON is ignored and the file's content is the answer.
    /// </summary>
    public Task<byte[]> Post(string uri, string json) =>
        Watch(uri, IsFile(uri) ? ReadFile(uri) : Send(uri, new StringContent(json, Encoding.UTF8, "application/json"), static _ => null));

    private static async ValueTask<Stream> Connect(SocketsHttpConnectionContext context, CancellationToken ending)
    {
        var addresses = await Dns.GetHostAddressesAsync(context.DnsEndPoint.Host, ending);
        // The stream owns the socket, so disposing the stream closes it.
        return new NetworkStream(await FirstAnswer.Connect(addresses, context.DnsEndPoint.Port, ending), ownsSocket: true);
    }

    private static bool Trust(object sender, X509Certificate? certificate, X509Chain? chain, SslPolicyErrors errors)
    {
        if (errors == SslPolicyErrors.None)
            return true;

        // Throwing instead of returning false lets the failure carry its cause. NotBefore is in
        // local time, hence the comparison with DateTime.Now.
        throw certificate is X509Certificate2 known && known.NotBefore > DateTime.Now
            ? new EarlyClockException()
            : new AuthenticationException($"{errors} {string.Join(' ', chain?.ChainStatus.Select(problem => problem.Status) ?? [])}");
    }

    private static bool IsFile(string uri) => uri.StartsWith(FilePrefix, StringComparison.Ordinal);

    private static async Task<byte[]> ReadFile(string uri)
    {
        try
        {
            return await File.ReadAllBytesAsync(uri[FilePrefix.Length..]);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            throw new TarvexException($"Failed to GET {uri}");
        }
    }

    private async Task<byte[]> Send(string uri, HttpContent body, Func<HttpStatusCode, TarvexException?> refuse)
    {
        using var request = new HttpRequestMessage(HttpMethod.Post, uri) { Content = body };
        if (body is StringContent)
            request.Headers.Accept.Add(new MediaTypeWithQualityHeaderValue("application/json"));

        using var response = await _client.SendAsync(request);
        // A 409 returns its body just as a 200 does. The status is dropped, so a caller can tell
        // them apart only by the bytes.
        if (response.IsSuccessStatusCode || response.StatusCode == HttpStatusCode.Conflict)
            return await response.Content.ReadAsByteArrayAsync();

        // Null from refuse means the code has no exception of its own: a 500 ends as
        // ConnectionException, a 403 from the binary Post as BannedException.
        throw refuse(response.StatusCode) ?? new ConnectionException($"Post '{uri}' failed with code '{response.StatusCode}'");
    }

    /// <summary>Logs failures, since some callers go on without an answer and say nothing.</summary>
    private async Task<byte[]> Watch(string uri, Task<byte[]> request)
    {
        try
        {
            return await request;
        }
        catch (Exception exception)
        {
            logger.LogError($"No answer from {uri}: {exception.Message}");
            throw;
        }
    }
}
