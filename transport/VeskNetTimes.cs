namespace Ostrel.Net;

/// <summary>How long both ends wait, in milliseconds.</summary>
internal static class VeskNetTimes
{
    public const long Connect = 4800;
    public const long Retry = 500;
    public const long Beat = 500;
    public const long Ack = 30;
    public const long Alive = 40000;
}
