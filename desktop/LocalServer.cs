using System.Diagnostics;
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
    private const int PauseMs = 50;

    private static readonly string Folder = Path.Combine(AppContext.BaseDirectory, "server");

    private readonly Lock _lock = new();
    private readonly HttpClient _client = new() { Timeout = TimeSpan.FromSeconds(1) };
    private Process? _process;
    private string _lastError = "";
    private Task? _starting;

    private enum Answer
    {
        None,

        /// <summary>Somebody is there, and busy: a server that has just been started, or a slow machine.</summary>
        Late,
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
        if (_process is { HasExited: true })
            _process = null;

        for (var began = Stopwatch.GetTimestamp(); Stopwatch.GetElapsedTime(began).TotalSeconds < StartSeconds; await Task.Delay(PauseMs))
        {
            switch (await Ask())
            {
                case Answer.Ready:
                    return;
                case Answer.None when _process is null:
                    _process = StartProcess();
                    break;
                case Answer.None when _process.HasExited:
                    // Also waits for its last words.
                    await _process.WaitForExitAsync();
                    _process = null;
                    throw new LocalServerException(_lastError);
            }
        }

        throw new LocalServerException("The server on this computer does not answer.");
    }

    private Process StartProcess()
    {
        var settings = Deployment.current;
        var start = new ProcessStartInfo(Path.Combine(Folder, OperatingSystem.IsWindows() ? "Tarvex.Server.exe" : "Tarvex.Server"))
        {
            RedirectStandardOutput = true, RedirectStandardError = true, CreateNoWindow = true,
            StandardOutputEncoding = Encoding.UTF8, StandardErrorEncoding = Encoding.UTF8,
            ArgumentList =
            {
                "--parent", $"{Environment.ProcessId}", "--account-port", $"{settings.localAccountPort}",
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

        _lastError = "The server has ended without a word.";
        var process = Process.Start(start) ?? throw new InvalidOperationException("The local server does not start.");
        process.OutputDataReceived += (_, line) => Log(line.Data, logger.Log);
        process.ErrorDataReceived += (_, line) =>
        {
            _lastError = line.Data ?? _lastError;
            Log(line.Data, logger.LogError);
        };
        process.BeginOutputReadLine();
        process.BeginErrorReadLine();
        return process;

        static void Log(string? line, Action<string> write)
        {
            if (line is not null)
                write($"[server] {line}");
        }
    }

    private async Task<Answer> Ask()
    {
        try
        {
            using var answer = await _client.GetAsync(Regions.Servers[ServerMode.Local][Regions.Europe] + "/ping");
            if (!answer.IsSuccessStatusCode)
                return Answer.None;

            return await answer.Content.ReadAsStringAsync() == TarvexVersion.current.Full()
                ? Answer.Ready
                : throw new OtherBuildException();
        }
        catch (OperationCanceledException)
        {
            return Answer.Late;
        }
        catch (HttpRequestException)
        {
            return Answer.None;
        }
    }
}
