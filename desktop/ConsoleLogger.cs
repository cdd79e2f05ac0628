using Ostrel;

namespace Tarvex.Desktop;

/// <summary>News to the standard output, errors to the error output.</summary>
internal sealed class ConsoleLogger : IQzLogger
{
    public void Log(string message) => Console.WriteLine(message);

    public void LogError(string message) => Console.Error.WriteLine(message);
}
