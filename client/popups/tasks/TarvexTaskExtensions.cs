using Tarvex.Core;

namespace Game;

/// <summary>What screens write about tasks.</summary>
public static class TarvexTaskExtensions
{
    /// <summary>For example 3/10; empty for goals that are reached at once.</summary>
    public static string GetGoalProgressLabel(this ITarvexTaskEntity task, uint goalId)
    {
        if (task.GetInfo()?.goalInfoSubspace?.space[goalId]?.total is not { } total)
            return "";

        var done = task.IsStepCompleted(goalId) ? total.count : task.progress?.counts.ElementAtOrDefault((int)goalId - 1) ?? 0;
        return $"{done}/{total.count}";
    }

    /// <summary>How long the player still has for it. Most tasks can wait: then it is null.</summary>
    public static string? GetTimeLeftLabel(this ITarvexTaskEntity task)
    {
        var now = task.currentTick;
        if (task.solo is { } solo && now < solo.finishTick)
            return TimeHelper.FormatTimeSpan(solo.finishTick - now);

        return task.daily is { } daily && now < daily.nextUpdateTick ? TimeHelper.FormatTimeSpan(daily.nextUpdateTick - now) : null;
    }
}
