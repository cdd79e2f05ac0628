namespace Tarvex.Server;

/// <summary>Writes to the console, where whoever starts the server reads it.</summary>
public sealed class ServerLog : IQzLogger
{
    public void Log(string message) => ConsoleQueue.Write(Console.Out, $"{DateTime.Now:yyyy-MM-dd HH:mm:ss} {message}");
    public void LogError(string message) => ConsoleQueue.Write(Console.Error, $"{DateTime.Now:yyyy-MM-dd HH:mm:ss} {message}");
}
