/*
 * Gives the time in whole milliseconds from the system clock, which can jump when adjusted.
 */
namespace Ostrel;

public interface ITimer
{
    long realtimeMs { get; }
}

/// <summary>Milliseconds of Unix time.</summary>
public sealed class QzUtcTimer : ITimer
{
    public long realtimeMs => (DateTime.UtcNow.Ticks - DateTime.UnixEpoch.Ticks) / TimeSpan.TicksPerMillisecond;
}
