using Ostrel;

namespace Tarvex.Desktop;

/// <summary>News to the standard output, errors to the error output.</summary>
internal sealed class ConsoleLogger : IQzLogger
{
    private const int MostLogs = 9;

    /// <summary>Off where somebody only wants the gallery's pictures or figures: then only errors are written.</summary>
    public bool tellsNews { get; set; } = true;

    /// <summary>For programs without a console: all that would be written there, also by a crash, goes into the file "log.txt".</summary>
    public static void WriteTo(string folder)
    {
        if (Open(folder) is not { } stream)
            return;

        var writer = TextWriter.Synchronized(new StreamWriter(stream) { AutoFlush = true });
        Console.SetOut(writer);
        Console.SetError(writer);
        AppDomain.CurrentDomain.UnhandledException += (_, crash) => writer.WriteLine(crash.ExceptionObject);
    }

    public void Log(string message)
    {
        if (tellsNews)
            ConsoleQueue.Write(Console.Out, message);
    }

    public void LogError(string message) => ConsoleQueue.Write(Console.Error, message);

    /// <summary>If two games run at a time, the log of the second is "log 2.txt". Null where nothing can be written.</summary>
    private static FileStream? Open(string folder)
    {
        for (var i = 1; i <= MostLogs; i++)
        {
            try
            {
                Directory.CreateDirectory(folder);
                var name = i == 1 ? "log" : $"log {i}";
                var file = Path.Combine(folder, $"{name}.txt");
                // The log of the start before is kept, since it may tell of a crash. That of a game which still runs cannot be moved.
                if (File.Exists(file))
                    File.Move(file, Path.Combine(folder, $"{name} before.txt"), overwrite: true);
                return new FileStream(file, FileMode.CreateNew, FileAccess.Write, FileShare.Read);
            }
            catch (Exception problem) when (problem is IOException or UnauthorizedAccessException)
            {
                // The next one.
            }
        }

        return null;
    }
}
