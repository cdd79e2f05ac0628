/*
 * Keeps messages and errors in separate lists, in call order, for tests to read.
 */
namespace Ostrel.Testing;

public sealed class TestLogger : IQzLogger
{
    public readonly List<string> messages = [];
    public readonly List<string> errors = [];

    public void Log(string message) => messages.Add(message);
    public void LogError(string message) => errors.Add(message);
}
