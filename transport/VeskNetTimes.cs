namespace Ostrel.Net;

/// <summary>How long both ends of a channel wait for each other.</summary>
internal static class VeskNetTimes
{
    public const long ConnectTimeoutMs = 4800;
    public const long RetryTimeoutMs = 500;
    public const long BeatIntervalMs = 500;
    public const long AckIntervalMs = 30;
    public const long AliveIntervalMs = 40000;
}
