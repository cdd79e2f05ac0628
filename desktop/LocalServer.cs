using System.Diagnostics;
using System.Text;
using Game;
using Ostrel;
using Tarvex.Core;
using TarvexLib;

namespace Tarvex.Desktop;

/// <summary>
/// A server that was started alone, for example for friends, is joined; if there is none, the game starts its own. Each says in the player's
/// <see cref="ServerFolder"/> where it answers.
/// </summary>
internal sealed class LocalServer(IQzLogger logger) : ILocalServer, IDisposable
{
    private const int PatienceSeconds = 20;

    // A busy machine needs long to start a server. One that cannot start ends by itself, and says why.
    private const int StartSeconds = 60;

    private const int PauseMs = 50;

    private static readonly string Program = Path.Combine(
        AppContext.BaseDirectory, "server", OperatingSystem.IsWindows() ? "Tarvex.Server.exe" : "Tarvex.Server");

    // The folder of a server that the player starts alone, too, so that it knows the same account.
    private readonly string _folder = Deployment.current.dataFolder == new Deployment().dataFolder
        ? ServerFolder.usual
        : Path.Combine(Deployment.current.dataFolder, "server");

    private readonly Lock _lock = new();
    private readonly HttpClient _client = new() { Timeout = TimeSpan.FromSeconds(1) };
    private Process? _process;
    private bool _isGuest;
    private Task? _starting;

    /// <summary>Be it the game's own, or one that was started alone just before.</summary>
    private bool isStarting => _process is not null || ServerFolder.ReadPort(_folder) is null && ServerFolder.IsTaken(_folder);

    /// <summary>Whoever asks while the server is starting waits for the same start.</summary>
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
        Process? started = null;
        var patienceSeconds = PatienceSeconds;
        for (var began = Stopwatch.GetTimestamp(); Stopwatch.GetElapsedTime(began).TotalSeconds < patienceSeconds; await Task.Delay(PauseMs))
        {
            if (isStarting)
                patienceSeconds = StartSeconds;

            if (_process is { HasExited: true } ended)
            {
                // Also waits for the last lines of its output.
                await ended.WaitForExitAsync();
                _process = null;

                // Given up only if it failed right at its start. One that has served before is replaced, and so is one that found another in its folder.
                if (ended == started && (ServerExit)ended.ExitCode is var exit and not ServerExit.FolderInUse)
                    throw new LocalServerException(Explain(exit));
            }

            if (_process is null && !ServerFolder.IsTaken(_folder))
            {
                // Where the game has joined a server that was started alone, it waits for its owner to start it again: others may play there, too.
                if (!_isGuest)
                    _process = started = StartProcess();
            }
            else if (ServerFolder.ReadPort(_folder) is var (port, process) && process == (_process?.Id ?? 0)
                && await Answers($"http://127.0.0.1:{port}"))
            {
                Regions.localServer = $"http://127.0.0.1:{port}";
                _isGuest = _process is null;
                return;
            }
        }

        if (_isGuest)
        {
            _isGuest = false;
            throw new ConnectionException("The server that was started alone is gone");
        }

        // Only a server of an older build writes no port.
        throw new LocalServerException(
            _process is not null ? Terms.ServerNoStart : ServerFolder.ReadPort(_folder) is null ? Terms.ServerOtherBuild : Terms.ServerInUse);
    }

    private static string Explain(ServerExit exit) => exit switch
    {
        ServerExit.NoRoom => Terms.ServerNoRoom,
        ServerExit.NoFolder => Terms.ServerNoFolder,
        ServerExit.WrongClock => Terms.ServerWrongClock,
        _ => Terms.ServerNoStart,
    };

    private Process StartProcess()
    {
        var start = new ProcessStartInfo(Program)
        {
            RedirectStandardOutput = true, RedirectStandardError = true, CreateNoWindow = true,
            StandardOutputEncoding = Encoding.UTF8, StandardErrorEncoding = Encoding.UTF8,
            ArgumentList =
            {
                "--parent", $"{Environment.ProcessId}", "--data", _folder, "--account-port", "0", "--leaderboard-port", "0", "--trade-port", "0",
            },
        };

        if (Deployment.current.isForDevelopers)
        {
            start.ArgumentList.Add("--enviroment");
            start.ArgumentList.Add("local");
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

    private async Task<bool> Answers(string server)
    {
        try
        {
            return await _client.GetStringAsync($"{server}/ping") == TarvexVersion.current.Full()
                ? true
                : throw new LocalServerException(Terms.ServerOtherBuild);
        }
        catch (Exception problem) when (problem is HttpRequestException or OperationCanceledException)
        {
            // It is starting or ending, or busy.
            return false;
        }
    }
}
