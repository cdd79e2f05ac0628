using Ostrel;

namespace Tarvex.Desktop;

/// <summary>News to the standard output, errors to the error output.</summary>
internal sealed class ConsoleLogger : IQzLogger
{
    /// <summary>For programs without a console: all that would be written there, also by a crash, goes into the file.</summary>
    public static void WriteTo(string file)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        // Two games can run at a time.
        var stream = new FileStream(file, FileMode.Create, FileAccess.Write, FileShare.ReadWrite);
        var writer = TextWriter.Synchronized(new StreamWriter(stream) { AutoFlush = true });
        Console.SetOut(writer);
        Console.SetError(writer);
        AppDomain.CurrentDomain.UnhandledException += (_, crash) => writer.WriteLine(crash.ExceptionObject);
    }

    public void Log(string message) => Console.WriteLine(message);

    public void LogError(string message) => Console.Error.WriteLine(message);
}
