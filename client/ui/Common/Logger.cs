/*
 * Sends ordinary messages to standard output and errors to the error stream.
 */
using Ostrel;

namespace TarvexLib;

/// <summary>Writes to the console.</summary>
public sealed class Logger : IQzLogger
{
    public void Log(string message) => Console.WriteLine(message);
    public void LogError(string message) => Console.Error.WriteLine(message);
}
