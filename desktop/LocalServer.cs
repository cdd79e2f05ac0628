using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using System.Text;
using Game;
using Ostrel;
using Tarvex.Core;
using TarvexLib;

namespace Tarvex.Desktop;

/// <inheritdoc cref="ILocalServer"/>
internal sealed class LocalServer(IQzLogger logger) : ILocalServer, IDisposable
{
    private const int StartSeconds = 20;

    // Our own server may be busy for a moment. Who keeps silent for longer is another program.
    private const int SilentSeconds = 3;
    private const int PauseMs = 50;

    private static readonly string Folder = Path.Combine(AppContext.BaseDirectory, "server");

    // Their ports are also those of a server that the player starts alone.
    private readonly Deployment _settings = Deployment.current;
    private readonly Lock _lock = new();
    private readonly HttpClient _client = new() { Timeout = TimeSpan.FromSeconds(1) };
    private Process? _process;
    private Deployment _ports = Deployment.current;
    private Task? _starting;

    private enum Answer
    {
        None,

        /// <summary>Somebody is there, and busy: a server that has just been started, or a slow machine.</summary>
        Late,

        /// <summary>Another program, or the server of another player on this computer.</summary>
        Foreign,
        Ready,
    }

    /// <summary>Who asks while it is starting waits for the same one.</summary>
    public Task EnsureRunning()
    {
        lock (_lock)
            return _starting is { IsCompleted: false } running ? running : _starting = Task.Run(Start);
    }

    public void Dispose()
    {
        _client.Dispose();
        // It saves and ends by itself when this process has ended.
        _process?.Dispose();
    }

    private async Task Start()
    {
        if (_process is null or { HasExited: true })
            (_process, _ports) = (null, _settings);

        for (var began = Stopwatch.GetTimestamp(); Stopwatch.GetElapsedTime(began).TotalSeconds < StartSeconds; await Task.Delay(PauseMs))
        {
            var answer = await Ask(_ports.localAccountPort);
            if (answer == Answer.Ready)
            {
                Deployment.current = _ports;
                return;
            }

            if (_process is null && (answer != Answer.Late || Stopwatch.GetElapsedTime(began).TotalSeconds > SilentSeconds))
            {
                if (answer != Answer.None || !HasFreePorts())
                    _ports = MoveToFreePort(_ports);
                _process = StartProcess(_ports);
            }
            else if (_process is { HasExited: true })
            {
                // Also waits for its last words.
                await _process.WaitForExitAsync();
                var exit = (ServerExit)_process.ExitCode;
                _process = null;

                // Unless another program was quicker.
                if (HasFreePorts())
                    throw new LocalServerException(Explain(exit));
            }
        }

        throw new LocalServerException(Terms.ServerNoStart);
    }

    private static string Explain(ServerExit exit) => exit switch
    {
        ServerExit.NoRoom => Terms.ServerNoRoom,
        ServerExit.NoFolder => Terms.ServerNoFolder,
        ServerExit.FolderInUse => Terms.ServerInUse,
        ServerExit.WrongClock => Terms.ServerWrongClock,
        _ => Terms.ServerNoStart,
    };

    private bool HasFreePorts() =>
        new[] { _ports.localAccountPort, _ports.localLeaderboardPort, _ports.localTradePort }
            .All(port => IsFree(IPAddress.Loopback, port) && IsFree(IPAddress.IPv6Loopback, port));

    /// <summary>One is enough, since each answers everything.</summary>
    private static Deployment MoveToFreePort(Deployment settings)
    {
        using var listener = new TcpListener(IPAddress.Loopback, port: 0);
        listener.Start();
        var port = (ushort)((IPEndPoint)listener.LocalEndpoint).Port;
        return settings with { localAccountPort = port, localLeaderboardPort = port, localTradePort = port };
    }

    private static bool IsFree(IPAddress address, ushort port)
    {
        try
        {
            using var listener = new TcpListener(address, port) { ExclusiveAddressUse = true };
            listener.Start();
            return true;
        }
        catch (SocketException problem)
        {
            // A machine may have only one of the two addresses.
            return problem.SocketErrorCode is not (SocketError.AddressAlreadyInUse or SocketError.AccessDenied);
        }
    }

    private Process StartProcess(Deployment settings)
    {
        var start = new ProcessStartInfo(Path.Combine(Folder, OperatingSystem.IsWindows() ? "Tarvex.Server.exe" : "Tarvex.Server"))
        {
            RedirectStandardOutput = true, RedirectStandardError = true, CreateNoWindow = true,
            StandardOutputEncoding = Encoding.UTF8, StandardErrorEncoding = Encoding.UTF8,
            ArgumentList =
            {
                "--parent", $"{Environment.ProcessId}", "--player", settings.dataFolder, "--account-port", $"{settings.localAccountPort}",
                "--leaderboard-port", $"{settings.localLeaderboardPort}", "--trade-port", $"{settings.localTradePort}",
            },
        };

        if (settings.isForDevelopers)
        {
            start.ArgumentList.Add("--enviroment");
            start.ArgumentList.Add("local");
        }

        // Otherwise it is the same as that of a server that the player starts alone, which must know the account too.
        if (settings.dataFolder != new Deployment().dataFolder)
        {
            start.ArgumentList.Add("--data");
            start.ArgumentList.Add(Path.Combine(settings.dataFolder, "server"));
        }

        var process = Process.Start(start) ?? throw new InvalidOperationException("The local server does not start.");
        process.OutputDataReceived += (_, line) => Log(line.Data, logger.Log);
        process.ErrorDataReceived += (_, line) => Log(line.Data, logger.LogError);
        process.BeginOutputReadLine();
        process.BeginErrorReadLine();
        return process;

        static void Log(string? line, Action<string> write)
        {
            if (line is not null)
                write($"[server] {line}");
        }
    }

    private async Task<Answer> Ask(ushort port)
    {
        try
        {
            // As bytes: other programs may name letters that nobody knows.
            var answer = await _client.GetByteArrayAsync($"http://127.0.0.1:{port}/ping");
            return Encoding.UTF8.GetString(answer).Split(' ', 2) switch
            {
                // Only an older server says no login.
                [var version] when Version.TryParse(version, out _) => throw new LocalServerException(Terms.ServerOtherBuild),
                [var version, var owner] when owner == LocalLogin.current || owner == LocalLogin.Describe(_settings.dataFolder) =>
                    version == TarvexVersion.current.Full() ? Answer.Ready : throw new LocalServerException(Terms.ServerOtherBuild),
                _ => Answer.Foreign,
            };
        }
        catch (OperationCanceledException)
        {
            return Answer.Late;
        }
        catch (HttpRequestException problem)
        {
            return problem.HttpRequestError == HttpRequestError.ConnectionError ? Answer.None : Answer.Foreign;
        }
    }
}
