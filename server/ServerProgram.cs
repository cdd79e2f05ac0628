using System.Diagnostics;
using System.Net;
using System.Runtime.InteropServices;

namespace Tarvex.Server;

/// <summary>The whole server in one process: game, accounts and the other services, until it is asked to end.</summary>
public static class ServerProgram
{
    // Commands wait for their tick anyway; this is how late a new connection is noticed.
    private const int PassMs = 10;

    public static async Task Run(ServerOptions options)
    {
        var log = new ServerLog();
        var timer = new QzUtcTimer();
        var loop = new MainLoop(log);

        using var database = new Database(options.data, log);
        var saves = new Saves(database);
        var accounts = new AccountStore(database, timer);
        accounts.RemoveUnused();

        var game = new GameServer(
            Content.Load(options.content, log), options.enviroment, timer, log, new VeskNetSocketFactory(), accounts, saves);
        var address = IPAddress.Parse(options.host);
        var endPoint = game.Start(new IPEndPoint(IPAddress.IsLoopback(address) ? address : IPAddress.Any, options.gamePort));

        var accountService = new AccountService(accounts, options.host, (ushort)endPoint.Port);
        var tradeService = new TradeService(game.realm, accounts, game.market);
        await using var http = new HttpServices(loop, accountService, game.leaderboards, tradeService);
        await http.Start(options);
        log.Log($"The server is ready: game on {endPoint}, accounts on port {options.accountPort}");

        using var ending = new CancellationTokenSource();
        using var onTerminate = PosixSignalRegistration.Create(PosixSignal.SIGTERM, End);
        using var onInterrupt = PosixSignalRegistration.Create(PosixSignal.SIGINT, End);
        _ = EndWithParent();

        while (!ending.IsCancellationRequested)
        {
            tradeService.Execute();
            game.Update();
            loop.Execute(forMs: PassMs);
        }

        log.Log(game.Stop() ? "The server has saved everything and ends" : "The server ends without its last save");

        void End(PosixSignalContext context)
        {
            // Otherwise the process would end before it has saved.
            context.Cancel = true;
            ending.Cancel();
        }

        async Task EndWithParent()
        {
            if (options.parent is not { } parent)
                return;

            try
            {
                await Process.GetProcessById(parent).WaitForExitAsync();
            }
            catch (ArgumentException)
            {
                // It has ended already.
            }

            ending.Cancel();
        }
    }
}
