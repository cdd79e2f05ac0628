namespace Tarvex.Server;

/// <summary>Each day has small tasks of its own. Rewards of yesterday wait until they are taken.</summary>
public sealed class DailyTaskSystem(ServerUser user) : IExecuteSystem
{
    private const int EasyCount = 2;
    private const int HardCount = 1;

    public void Execute()
    {
        // Once a second is soon enough.
        if ((uint)user.entity.currentTick % TimeExtensions.TicksPerSecond != 0 || !user.taskSpace.IsRequiredTutorialCompleted()
            || user.taskSpace.entities.Any(task => task.dailyComp is not null && !task.IsOver()))
            return;

        foreach (var task in user.taskSpace.entities.Where(task => task is { dailyComp: not null, rewardComp: null }).ToList())
            task.Destroy();
        Start(info => info.dailyEasyComp is not null, EasyCount);
        Start(info => info.dailyHardComp is not null, HardCount);
    }

    private void Start(Func<TaskInfoEntity, bool> isWanted, int count)
    {
        var level = user.entity.growthComp?.level ?? 1;
        var open = user.realm.refs.taskInfoSpace.entities
            .Where(info => isWanted(info) && user.taskSpace[info.id] is null or { rewardComp: not null } && (info.levelComp?.val ?? 0) <= level)
            .ToList();
        QzRandom.global.Shuffle(open);
        // Those whose reward still waits come last: it is paid when they begin anew.
        foreach (var info in open.OrderBy(info => user.taskSpace[info.id] is not null).Take(count))
            user.StartTask(info);
    }
}
