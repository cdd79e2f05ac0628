namespace Tarvex.Server;

/// <summary>
/// Writes the same message only once a minute, and few that differ just in names and numbers: whoever sends nonsense ten times a second shall
/// not fill the log.
/// </summary>
public sealed class OnceLog(IQzLogger logger, ITimer timer) : IQzLogger
{
    private const long MemoryMs = 60000;

    private const int MostOfAKind = 10;

    private readonly HashSet<string> _written = [];
    private readonly Dictionary<string, int> _kinds = [];
    private long _sinceMs;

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
        // Also after a clock that was ahead is set back.
        if (Math.Abs(timer.realtimeMs - _sinceMs) >= MemoryMs)
        {
            _written.Clear();
            _kinds.Clear();
            _sinceMs = timer.realtimeMs;
        }

        if (!_written.Add(message))
            return false;

        var kind = string.Join(' ', message.Split(' ').Where(word => !word.Any(char.IsAsciiDigit)));
        return (_kinds[kind] = _kinds.GetValueOrDefault(kind) + 1) <= MostOfAKind;
    }
}
