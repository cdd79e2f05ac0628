namespace Tarvex.Core;

/// <summary>Ticks, durations and Unix time. Tick 0 is 1600000000000 ms.</summary>
public static class TimeExtensions
{
    public const int TicksPerSecond = 10;
    public const long MsPerTick = 1000 / TicksPerSecond;

    private const long EpochMs = 1600000000000;
    private const ulong TicksPerGameDay = 3600 * TicksPerSecond;

    public static uint InTicks(uint seconds = 0, uint minutes = 0, uint hours = 0, uint days = 0) =>
        unchecked((seconds + minutes * 60 + hours * 3600 + days * 86400) * TicksPerSecond);

    public static long TickToTime(this Tick tick) => (uint)tick * MsPerTick + EpochMs;
    public static Tick TimeToTick(long time) => (Tick)unchecked((uint)(time / MsPerTick - EpochMs / MsPerTick));

    /// <summary>The hour of the game's day, which lasts one real hour.</summary>
    public static float GetDayTime(this ITarvexWorld world) =>
        (world.locations.currentTick is var tick ? ((uint)tick + (ulong)(EpochMs / MsPerTick)) % TicksPerGameDay : 0) / (float)TicksPerGameDay * 24;

    /// <summary>When the next period begins. Periods are counted from the epoch of Unix time.</summary>
    public static Tick GetNextRollTick(this Tick currentTick, uint rollPeriodMs)
    {
        var periods = (ulong)currentTick.TickToTime() / rollPeriodMs;
        return TimeToTick((long)((periods + 1) * rollPeriodMs));
    }
}
