namespace Tarvex.Server;

/// <summary>Writes the same message only once a minute: whoever sends nonsense ten times a second shall not fill the log.</summary>
public sealed class OnceLog(IQzLogger logger, ITimer timer) : IQzLogger
{
    private const long MemoryMs = 60000;

    private readonly HashSet<string> _written = [];
    private long _forgetMs;

    public void Log(string message)
    {
        if (IsNew(message))
            logger.Log(message);
    }

    public void LogError(string message)
    {
        if (IsNew(message))
            logger.LogError(message);
    }

    private bool IsNew(string message)
    {
        if (timer.realtimeMs >= _forgetMs)
        {
            _written.Clear();
            _forgetMs = timer.realtimeMs + MemoryMs;
        }

        return _written.Add(message);
    }
}
