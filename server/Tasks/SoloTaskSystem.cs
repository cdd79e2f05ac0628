namespace Tarvex.Server;

/// <summary>
/// Now and then something happens somewhere, and the player has a task there for a while. The longer the player has waited, the likelier it is, and
/// nothing happens twice on one day.
/// </summary>
public sealed class SoloTaskSystem(ServerUser user) : IExecuteSystem
{
    /// <summary>After this time, the next event is certain.</summary>
    public static readonly uint MaxWait = TimeExtensions.InTicks(hours: 4);

    public static readonly uint Day = TimeExtensions.InTicks(days: 1);

    public void Execute()
    {
        var (now, period) = (user.entity.currentTick, user.realm.refs.globalEntity.soloTaskComp!.rollPeriodMs / 100);
        if ((uint)now % period != 0 || !user.taskSpace.IsRequiredTutorialCompleted()
            || user.taskSpace.entities.Any(task => task is { soloComp: not null, activeComp: not null }))
            return;

        var stats = user.entity.EnsureSoloTaskStatsComp();
        if (stats.resetTick <= now)
        {
            stats.resetTick = now + Day;
            stats.tasks.Clear();
        }

        stats.waitTime = Math.Min(stats.waitTime + period, MaxWait);
        stats.MarkChanged();
        // A task that begins while the player is in danger could run out before they are back.
        if (user.realm.GetCurrentFieldSpace(user.entity).space is { } field && !field.IsPeaceful())
            return;

        if (QzRandom.global.Range(1, (int)MaxWait) > stats.waitTime || FindTask(stats) is not { } info)
            return;

        user.StartTask(info).SetNeedPresent();
        stats.tasks.Add(info.id);
        stats.waitTime = 0;
    }

    private TaskInfoEntity? FindTask(UserSoloTaskStatsComponent stats)
    {
        var level = user.entity.growthComp?.level ?? 1;
        var open = user.realm.refs.taskInfoSpace.entities
            .Where(info => info.durationComp is not null && !stats.tasks.Contains(info.id) && (info.levelComp?.val ?? 0) <= level)
            .ToList();
        return open.Count == 0 ? null : open[QzRandom.global.Range(0, open.Count - 1)];
    }
}
