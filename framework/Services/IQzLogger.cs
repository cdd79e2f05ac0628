/*
 * Defines where messages go and adds shorthands: exceptions become error messages, and an object
 * that holds a logger can be logged to directly. The decorator passes messages on to the logger it
 * wraps.
 */
namespace Ostrel;

public interface IQzLogger
{
    void Log(string message);
    void LogError(string message);
}

public interface IQzLoggerContainer
{
    IQzLogger logger { get; }
}

public static class QzLoggerExtensions
{
    public static void LogException(this IQzLogger logger, Exception exception) => logger.LogError(exception.ToString());
    public static void LogException(this IQzLogger logger, Exception exception, string message) => logger.LogError($"{message} with {exception}");
}

public static class QzLoggerContainerExtensions
{
    public static void Log(this IQzLoggerContainer container, string message) => container.logger.Log(message);
    public static void LogError(this IQzLoggerContainer container, string message) => container.logger.LogError(message);
}

/// <summary>Puts a fixed text before each message.</summary>
public sealed class QzLoggerDecorator(IQzLogger logger) : IQzLogger
{
    private string _prefix = "";

    /// <summary>
    /// Changes this instance and replaces the former prefix. When decorators wrap each other, the
    /// inner one's prefix comes first in the text.
    /// </summary>
    public QzLoggerDecorator WithPrefix(string prefix)
    {
        _prefix = prefix;
        return this;
    }

    public void Log(string message) => logger.Log(_prefix + message);
    public void LogError(string message) => logger.LogError(_prefix + message);
}
