namespace Ostrel.Testing;

/// <summary>Time passes only when the test says so.</summary>
public sealed class ManualTimer : ITimer
{
    public long realtimeMs { get; set; } = 1_700_000_000_000;
}
