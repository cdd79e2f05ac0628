using Ostrel;
using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>Writes times of the game, which count in ticks.</summary>
public static class TimeHelper
{
    /// <param name="format">A term with places for days, hours, minutes and seconds; by default the shortest one that fits.</param>
    /// <param name="toMinutesText">How minutes are written, for example with two digits.</param>
    public static string FormatTimeSpan(
        long ticks, string? format = null, Func<int, string>? toSecondsText = null, Func<int, string>? toMinutesText = null)
    {
        var span = TimeSpan.FromSeconds(ticks / TimeExtensions.TicksPerSecond);
        return Lang.Tr(
            format ?? GuessTimeFormat(span),
            [span.Days, span.Hours, Write(span.Minutes, toMinutesText), Write(span.Seconds, toSecondsText)]);
    }

    public static string GuessTimeFormat(TimeSpan span) => span switch
    {
        { Days: > 0, Hours: 0 } => Terms.UiTimespanD,
        { Days: > 0 } => Terms.UiTimespanDh,
        { Hours: > 0, Minutes: 0 } => Terms.UiTimespanH,
        { Hours: > 0 } => Terms.UiTimespanHm,
        { Minutes: > 0, Seconds: 0 } => Terms.UiTimespanM,
        { Minutes: > 0 } => Terms.UiTimespanMs,
        _ => Terms.UiTimespanS,
    };

    /// <summary>Minutes and seconds; hours are left out.</summary>
    public static string ToTimeSpan(long ticks)
    {
        var span = TimeSpan.FromSeconds(ticks / TimeExtensions.TicksPerSecond);
        return $"{span.Minutes:D2}:{span.Seconds:D2}";
    }

    /// <param name="hour">From 0 to 24.</param>
    public static string FormatDayTime(float hour) => $"{(int)hour:D2}:{(int)(hour % 1 * 60):D2}";

    /// <summary>Only full and half hours.</summary>
    public static string FormatMapDayTime(float hour) => $"{(int)hour:D2}:{(hour % 1 < 0.5f ? "00" : "30")}";

    private static string Write(int value, Func<int, string>? toText) => toText?.Invoke(value) ?? value.ToPooledString();
}
