namespace Ostrel.Net;

/// <summary>How long both ends of a channel wait for each other.</summary>
internal static class VeskNetTimes
{
    public const long ConnectTimeoutMs = 4800;
    public const long RetryTimeoutMs = 500;
    public const long BeatIntervalMs = 500;
    public const long AckIntervalMs = 30;
    public const long AliveIntervalMs = 40000;

    /// <summary>Whether more than this time has passed. A clock that was set back by more than that ends the wait as well.</summary>
    public static bool IsOver(long lengthMs, long sinceMs, long nowMs) => Math.Abs(nowMs - sinceMs) > lengthMs;
}
