using System.Net;
using System.Net.NetworkInformation;
using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;
using System.Text;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Server.Kestrel.Https;
using Microsoft.Extensions.Logging;

namespace Tarvex.Server;

/// <summary>
/// What clients reach over HTTP: accounts, leaderboard history, trades. Each service has its port, but all ports answer the same paths.
/// The answers are made on the main loop.
/// </summary>
/// <param name="ending">From then on nothing is answered, as the main loop has ended.</param>
public sealed class HttpServices(
    MainLoop loop, AccountService accounts, Leaderboards leaderboards, TradeService trades, CancellationToken ending) : IAsyncDisposable
{
    private const int MaxRequestSize = 64 * 1024;
    private const string Binary = "application/octet-stream";
    private const string Json = "application/json";
    private const string Text = "text/plain";

    private WebApplication? _app;

    /// <summary>One of those on which it answers this machine.</summary>
    public int port => new Uri(_app!.Urls.First()).Port;

    public static HttpsConnectionAdapterOptions? ReadCertificate(ServerOptions options)
    {
        if (options is not { certificate: { } file, key: { } key })
            return null;

        // Some systems serve only keys that came in this form.
        using var certificate = X509Certificate2.CreateFromPemFile(file, key);
        if (!certificate.MatchesHostname(options.host))
            throw new CryptographicException($"it is for another host than {options.host}, so nobody would trust it");

        var chain = new X509Certificate2Collection();
        chain.ImportFromPemFile(file);
        return new HttpsConnectionAdapterOptions
        {
            ServerCertificate = X509CertificateLoader.LoadPkcs12(certificate.Export(X509ContentType.Pkcs12), password: null),
            ServerCertificateChain = chain,
        };
    }

    /// <summary>Opens all ports to this machine, whose games it tells where, and with a certificate to others.</summary>
    /// <returns>Where others find the services.</returns>
    public IReadOnlyList<IPAddress> Start(ServerOptions options, IPAddress[] host, HttpsConnectionAdapterOptions? certificate)
    {
        // It would watch all that lies below the working folder for changed settings, of which there are none. That takes half a minute at "/",
        // and fails where the login watches too much already.
        var builder = WebApplication.CreateSlimBuilder(["--hostBuilder:reloadConfigOnChange=false"]);
        builder.Logging.ClearProviders();
        builder.WebHost.UseKestrelHttpsConfiguration();

        var addresses = certificate is null || options.isLocal ? [] : FindOwnAddresses(host);
        var limit = new ConnectionLimit();
        builder.WebHost.ConfigureKestrel(kestrel =>
        {
            kestrel.Limits.MaxRequestBodySize = MaxRequestSize;
            foreach (var port in new HashSet<ushort> { options.accountPort, options.leaderboardPort, options.tradePort })
            {
                // Its two addresses cannot share a port that is only found now.
                if (port == 0)
                    kestrel.Listen(IPAddress.Loopback, port);
                else
                    kestrel.ListenLocalhost(port);
                foreach (var address in addresses)
                {
                    kestrel.Listen(address, port, listen =>
                    {
                        listen.Use(limit.Guard);
                        listen.UseHttps(certificate!);
                    });
                }
            }
        });

        _app = builder.Build();
        _app.MapGet("/ping", request => Answer(request, Text, _ => (VeskSpan)Encoding.ASCII.GetBytes(TarvexVersion.current.Full())));
        _app.MapPost("/", request => Answer(request, accounts.Login));
        _app.MapPost("/bind", request => Answer(request, accounts.Bind));
        _app.MapPost("/tear", request => Answer(request, accounts.Tear));
        _app.MapPost("/info", request => Answer(request, accounts.Info));
        _app.MapGet(
            "/leaderboards/history/{user?}", request => Answer(request, Json, _ => leaderboards.GetHistory(GetId(request, "user"))));
        _app.MapPost("/find/trades", request => Answer(request, Json, body => trades.Find(body)));
        _app.MapPost("/trades/generate", request => Answer(request, Json, _ => trades.Generate()));
        _app.MapPost("/trades/{id}/expire", request => Answer(request, Json, _ => trades.Expire(GetId(request, "id"))));
        _app.StartAsync().GetAwaiter().GetResult();
        ServerFolder.WritePort(options.data, port, options.parent is null ? 0 : Environment.ProcessId);
        return addresses;
    }

    public async ValueTask DisposeAsync()
    {
        if (_app is not null)
            await _app.DisposeAsync();
    }

    /// <summary>Where the host's name leads to on this machine; everywhere if a router stands in between.</summary>
    private static IPAddress[] FindOwnAddresses(IPAddress[] host)
    {
        var own = NetworkInterface.GetAllNetworkInterfaces().SelectMany(network => network.GetIPProperties().UnicastAddresses)
            .Select(it => it.Address).Where(it => !IPAddress.IsLoopback(it) && !it.IsIPv6LinkLocal).ToArray();
        var named = own.Intersect(host).ToArray();
        return named.Length > 0 ? named : own;
    }

    private static Guid GetId(HttpContext context, string name) => VeskIds.Parse(context.Request.RouteValues[name] as string ?? "");

    private Task Answer(HttpContext context, Func<VeskSpan, IPAddress, Reply> answer) =>
        Answer(context, Binary, body => answer(body, context.Connection.RemoteIpAddress!));

    private async Task Answer(HttpContext context, string contentType, Func<VeskSpan, Reply> answer)
    {
        using var body = new MemoryStream();
        await context.Request.Body.CopyToAsync(body);
        var reply = await Ask(() => answer(body.ToArray()));
        context.Response.StatusCode = (int)reply.status;
        if (reply.status != HttpStatusCode.OK)
            return;

        context.Response.ContentType = contentType;
        await context.Response.Body.WriteAsync(reply.content.bytes.AsMemory(reply.content.offset, reply.content.length));
    }

    private async Task<Reply> Ask(Func<Reply> answer)
    {
        try
        {
            return await loop.Run(answer).WaitAsync(ending);
        }
        catch (OperationCanceledException)
        {
            return HttpStatusCode.ServiceUnavailable;
        }
    }
}

internal static class VeskIds
{
    /// <summary>The empty id when the text is none.</summary>
    public static Guid Parse(string text)
    {
        try
        {
            return VeskCrypto.GuidFromZ32(text);
        }
        catch (ArgumentException)
        {
            return Guid.Empty;
        }
    }
}
