using System.Collections.Concurrent;

namespace Tarvex.Server;

/// <summary>
/// Writes to the console, where whoever starts the server reads it. A thread of its own does: a click into a console of Windows, or Ctrl+S in
/// a terminal, holds up whoever writes there, and no player may wait for that. Nobody else writes there while the server runs, for they would
/// wait for each other.
/// </summary>
public sealed class ServerLog : IQzLogger, IDisposable
{
    // What a console that stays held cannot take is lost in the end.
    private const int MostLines = 10000;
    private const int LongestEndMs = 1000;

    private readonly BlockingCollection<(TextWriter console, string line)> _lines = new(MostLines);
    private readonly Thread _thread;

    public ServerLog()
    {
        _thread = new Thread(Write) { IsBackground = true, Name = "Log" };
        _thread.Start();
    }

    public void Log(string message) => Add(Console.Out, message);
    public void LogError(string message) => Add(Console.Error, message);

    /// <summary>Writes the rest.</summary>
    public void Dispose()
    {
        _lines.CompleteAdding();
        _thread.Join(LongestEndMs);
    }

    private void Add(TextWriter console, string message) => _lines.TryAdd((console, $"{DateTime.Now:HH:mm:ss} {message}"));

    private void Write()
    {
        foreach (var (console, line) in _lines.GetConsumingEnumerable())
            console.WriteLine(line);
    }
}
