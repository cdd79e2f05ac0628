using System.Net;
using System.Security.Cryptography;
using System.Text;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Connections;
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Server.Kestrel.Core;
using Microsoft.AspNetCore.Server.Kestrel.Https;
using Microsoft.Extensions.DependencyInjection;
using Microsoft.Extensions.Hosting;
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

    /// <summary>
    /// Opens all ports to this machine and, with a certificate, to others. Notes one of them in the server's folder, for games on this machine.
    /// </summary>
    /// <returns>The port that was noted.</returns>
    public int Start(ServerOptions options, HostCertificate? certificate)
    {
        // By default, the builder watches all that lies below the working folder for changed settings, of which there are none. That takes half a
        // minute at "/", and fails where the login watches too much already.
        var builder = WebApplication.CreateSlimBuilder(["--hostBuilder:reloadConfigOnChange=false"]);
        builder.Logging.ClearProviders();
        builder.WebHost.UseKestrelHttpsConfiguration();
        builder.Services.AddSingleton<IHostLifetime, OwnersLifetime>();

        var limit = new ConnectionLimit();
        builder.WebHost.ConfigureKestrel(kestrel =>
        {
            kestrel.Limits.MaxRequestBodySize = MaxRequestSize;
            foreach (var port in new HashSet<ushort> { options.accountPort, options.leaderboardPort, options.tradePort })
            {
                // At every address: the machine may get its own only after this start, and others later on.
                if (certificate is not null && !options.isLocal)
                    kestrel.ListenAnyIP(port, listen => LetOthersIn(listen, limit, certificate));
                // "localhost" stands for two addresses, which cannot share a port that the system chooses.
                else if (port == 0)
                    kestrel.Listen(IPAddress.Loopback, port);
                else
                    kestrel.ListenLocalhost(port);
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

        var local = new Uri(_app.Urls.First()).Port;
        ServerFolder.WritePort(options.data, local, options.parent is null ? 0 : Environment.ProcessId);
        return local;
    }

    /// <summary>
    /// .NET reads some of its files only for the first request and the first secret. Until somebody logs in, an update of the system may have taken
    /// them away, and nobody would get in any more.
    /// </summary>
    public static async Task AskFirst(int port)
    {
        RandomNumberGenerator.GetBytes(1);
        using var client = new HttpClient(new SocketsHttpHandler { UseProxy = false });
        await client.PostAsync($"http://127.0.0.1:{port}", new ByteArrayContent([0]));
    }

    public async ValueTask DisposeAsync()
    {
        if (_app is not null)
            await _app.DisposeAsync();
    }

    /// <summary>Others come by https only, and not too many at a time. Neither is asked of games on this machine.</summary>
    private static void LetOthersIn(ListenOptions listen, ConnectionLimit limit, HostCertificate certificate)
    {
        ConnectionDelegate answer = null!;
        listen.Use(next =>
        {
            var guarded = limit.Guard(next);
            return connection =>
                IPAddress.IsLoopback(GetAddress(((IPEndPoint)connection.RemoteEndPoint!).Address)) ? answer(connection) : guarded(connection);
        });
        listen.UseHttps(new TlsHandshakeCallbackOptions { OnConnection = _ => ValueTask.FromResult(certificate.CreateOptions()) });
        listen.Use(next => answer = next);
    }

    /// <summary>A port for both kinds of addresses gives IPv4 addresses in IPv6 form.</summary>
    private static IPAddress GetAddress(IPAddress client) => client.IsIPv4MappedToIPv6 ? client.MapToIPv4() : client;

    private static Guid GetId(HttpContext context, string name) => VeskIds.Parse(context.Request.RouteValues[name] as string ?? "");

    private Task Answer(HttpContext context, Func<VeskSpan, IPAddress, Reply> answer) =>
        Answer(context, Binary, body => answer(body, GetAddress(context.Connection.RemoteIpAddress!)));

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

    /// <summary>
    /// Replaces the web services' own handling of signals: one that came during the start was lost, or ended everything with an error.
    /// </summary>
    private sealed class OwnersLifetime : IHostLifetime
    {
        public Task WaitForStartAsync(CancellationToken cancellation) => Task.CompletedTask;
        public Task StopAsync(CancellationToken cancellation) => Task.CompletedTask;
    }
}

internal static class VeskIds
{
    /// <summary>Returns the empty id for a text that is no id.</summary>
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
