using System.Diagnostics;
using Game;
using Ostrel;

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
    private Task? _starting;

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
        if (await Answers())
            return;

        if (_process is null or { HasExited: true })
            _process = StartProcess();
        for (var began = Stopwatch.GetTimestamp(); Stopwatch.GetElapsedTime(began).TotalSeconds < StartSeconds && !_process.HasExited;)
        {
            await Task.Delay(PauseMs);
            if (await Answers())
                return;
        }

        logger.LogError("The local server does not answer");
    }

    private Process StartProcess()
    {
        var settings = Deployment.current;
        var start = new ProcessStartInfo(Path.Combine(Folder, OperatingSystem.IsWindows() ? "Tarvex.Server.exe" : "Tarvex.Server"))
        {
            RedirectStandardOutput = true, RedirectStandardError = true, CreateNoWindow = true,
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

    private async Task<bool> Answers()
    {
        try
        {
            using var answer = await _client.GetAsync(Regions.Servers[ServerMode.Local][Regions.Europe] + "/ping");
            return answer.IsSuccessStatusCode;
        }
        catch (Exception problem) when (problem is HttpRequestException or OperationCanceledException)
        {
            return false;
        }
    }
}
