using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.Http;
using Microsoft.Extensions.Logging;

namespace Tarvex.Server;

/// <summary>
/// What clients reach over HTTP: accounts, leaderboard history, trades. Each service has its port, but all ports answer the same paths.
/// The answers are made on the main loop.
/// </summary>
public sealed class HttpServices(MainLoop loop, AccountService accounts, Leaderboards leaderboards, TradeService trades) : IAsyncDisposable
{
    private const int MaxRequestSize = 64 * 1024;
    private const string Binary = "application/octet-stream";
    private const string Json = "application/json";

    private WebApplication? _app;

    public async Task Start(ServerOptions options)
    {
        var builder = WebApplication.CreateSlimBuilder();
        builder.Logging.ClearProviders();
        builder.WebHost.ConfigureKestrel(kestrel =>
        {
            kestrel.Limits.MaxRequestBodySize = MaxRequestSize;
            foreach (var port in new HashSet<ushort> { options.accountPort, options.leaderboardPort, options.tradePort })
                kestrel.ListenLocalhost(port);
        });

        _app = builder.Build();
        _app.MapGet("/ping", () => Results.Ok());
        _app.MapPost("/", request => Answer(request, Binary, accounts.Login));
        _app.MapPost("/bind", request => Answer(request, Binary, accounts.Bind));
        _app.MapPost("/tear", request => Answer(request, Binary, accounts.Tear));
        _app.MapPost("/info", request => Answer(request, Binary, accounts.Info));
        _app.MapGet(
            "/leaderboards/history/{user?}", request => Answer(request, Json, _ => leaderboards.GetHistory(GetId(request, "user"))));
        _app.MapPost("/find/trades", request => Answer(request, Json, trades.Find));
        _app.MapPost("/trades/generate", request => Answer(request, Json, _ => trades.Generate()));
        _app.MapPost("/trades/{id}/expire", request => Answer(request, Json, _ => trades.Expire(GetId(request, "id"))));
        await _app.StartAsync();
    }

    public async ValueTask DisposeAsync()
    {
        if (_app is not null)
            await _app.DisposeAsync();
    }

    private static Guid GetId(HttpContext context, string name) => VeskIds.Parse(context.Request.RouteValues[name] as string ?? "");

    private async Task Answer(HttpContext context, string contentType, Func<VeskSpan, VeskSpan?> answer)
    {
        using var body = new MemoryStream();
        await context.Request.Body.CopyToAsync(body);
        if (await loop.Run(() => answer(body.ToArray())) is not { } reply)
        {
            context.Response.StatusCode = StatusCodes.Status400BadRequest;
            return;
        }

        context.Response.ContentType = contentType;
        await context.Response.Body.WriteAsync(reply.bytes.AsMemory(reply.offset, reply.length));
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
