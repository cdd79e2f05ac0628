using System.Diagnostics;
using System.Net;
using System.Net.NetworkInformation;
using System.Net.Sockets;
using System.Runtime.InteropServices;

namespace Tarvex.Server;

/// <summary>The whole server in one process: game, accounts and the other services, until it is asked to end.</summary>
public static class ServerProgram
{
    // Commands wait for their tick anyway; this is how late a new connection is noticed.
    private const int PassMs = 10;

    private static readonly TimeSpan NetworkPatience = TimeSpan.FromMinutes(1);
    private static readonly TimeSpan NetworkPause = TimeSpan.FromSeconds(2);
    private static readonly TimeSpan RenewalPause = TimeSpan.FromHours(1);

    /// <exception cref="StartException">It cannot start as things are.</exception>
    public static async Task Run(ServerOptions options)
    {
        var log = new ServerLog();
        var timer = new QzUtcTimer();
        var loop = new MainLoop(log);
        if (timer.realtimeMs < Tick.Zero.TickToTime())
            throw new StartException(
                $"This machine's clock says {DateTime.UtcNow:d MMMM yyyy}: the server starts once it is set", ServerExit.WrongClock);

        var host = StartException.Try($"Nobody finds the host {options.host}", () => FindHost(options.host, log));
        var certificate = options.certificate is null
            ? null
            : StartException.Try($"{Environment.UserName} cannot use the certificate", () => new HostCertificate(options, log));
        var refs = StartException.Try($"There is no content in {options.content}", () => Content.Load(options.content, log));
        using var database = StartException.Try($"Nothing can be kept in {options.data}", () => new Database(options.data, log));
        var saves = new Saves(database);
        var accounts = new AccountStore(database, timer);
        accounts.RemoveUnused();

        var game = new GameServer(refs, options.enviroment, timer, log, new VeskNetSocketFactory(), accounts, saves);
        var local = options.isLocal ? host.FirstOrDefault(it => it.AddressFamily == AddressFamily.InterNetwork) ?? host[0] : IPAddress.IPv6Any;
        var endPoint = StartException.Try(
            $"The game's port {options.gamePort} is not free", () => game.Start(new IPEndPoint(local, options.gamePort)));

        using var ending = new CancellationTokenSource();
        using var onTerminate = PosixSignalRegistration.Create(PosixSignal.SIGTERM, End);
        using var onInterrupt = PosixSignalRegistration.Create(PosixSignal.SIGINT, End);
        using var onQuit = PosixSignalRegistration.Create(PosixSignal.SIGQUIT, End);
        // The terminal was closed.
        using var onHangUp = PosixSignalRegistration.Create(PosixSignal.SIGHUP, End);

        var accountService = new AccountService(
            accounts, options.enviroment, options.isLocal ? $"{local}" : options.host, (ushort)endPoint.Port, timer);
        var tradeService = new TradeService(game.realm, accounts, game.market);
        await using var http = new HttpServices(loop, accountService, game.leaderboards, tradeService, ending.Token);
        var accountPort = StartException.Try("Accounts, boards and trades cannot be served", () => http.Start(options, certificate));
        log.Log($"The server is ready: game on {endPoint}, accounts on port {accountPort}");
        if (!options.isLocal)
        {
            log.Log(certificate is not null
                ? $"Others log in at https://{(options.host.Contains(':') ? $"[{options.host}]" : options.host)}:{options.accountPort}"
                : "Nobody else can log in: secrets travel to other machines by https only, which needs --certificate and --key");
        }

        using var renewal = new Timer(_ => certificate?.Renew(), state: null, RenewalPause, RenewalPause);
        _ = Task.Run(() => HttpServices.AskFirst(accountPort));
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

    /// <summary>A server that starts together with its machine may be there before the network is.</summary>
    private static IPAddress[] FindHost(string host, IQzLogger log)
    {
        for (var started = Stopwatch.GetTimestamp(); ; Thread.Sleep(NetworkPause))
        {
            try
            {
                return Dns.GetHostAddresses(host);
            }
            catch (SocketException problem) when (Stopwatch.GetElapsedTime(started) < NetworkPatience
                && (problem.SocketErrorCode == SocketError.TryAgain || !NetworkInterface.GetIsNetworkAvailable()))
            {
                log.Log($"Nobody finds the host {host} yet: {problem.Message}");
            }
        }
    }
}
