using System.Threading.Channels;

namespace Ostrel;

/// <summary>
/// Writes to the console on a thread of its own. A click into a console of Windows, or Ctrl+S in a terminal, blocks whatever writes there, and no
/// player may wait for that. Code that writes there directly is blocked as well.
/// </summary>
public static class ConsoleQueue
{
    // Lines beyond these are dropped while the console is blocked.
    private const int MostLines = 10000;
    private const int LongestEndMs = 1000;

    private static readonly Channel<(TextWriter console, string line)> Lines = Channel.CreateBounded<(TextWriter, string)>(MostLines);
    private static readonly Thread Writing = new(WriteAll) { IsBackground = true, Name = "Console" };

    static ConsoleQueue()
    {
        Writing.Start();
        AppDomain.CurrentDomain.ProcessExit += (_, _) => End();
        AppDomain.CurrentDomain.UnhandledException += (_, _) => End();
    }

    /// <param name="console">The standard output, or that for errors.</param>
    public static void Write(TextWriter console, string line) => Lines.Writer.TryWrite((console, line));

    /// <summary>Writes the rest.</summary>
    private static void End()
    {
        Lines.Writer.TryComplete();
        Writing.Join(LongestEndMs);
    }

    private static void WriteAll()
    {
        while (Lines.Reader.WaitToReadAsync().AsTask().Result)
        {
            while (Lines.Reader.TryRead(out var next))
                next.console.WriteLine(next.line);
        }
    }
}
