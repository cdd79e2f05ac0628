/*
 * Reads how far tasks have come and what they pay. A task's state lies in its components:
 * completed, active, step, reward and so on, and a missing one is itself an answer. The versions
 * that take a task id look the task up and pass it on, with false for a task the player does not
 * have. The part on the player works out rewards by tier and the daily bonus, which waits for the
 * required tutorial.
 */
namespace Tarvex.Core;

/// <summary>How far a player is with the tasks. The server moves them on.</summary>
public static class TaskExtensions
{
    public static ITarvexTaskInfoEntity? GetInfo(this ITarvexTaskEntity task) => task.space.refs.taskInfo[task.id];

    /// <summary>How far the player is in a step: <see cref="int.MaxValue"/> when it is behind, 0 when it is still ahead.</summary>
    public static int GetCheckpoint(this ITarvexTaskSpace tasks, uint taskId, uint step)
    {
        if (tasks[taskId] is not { } task)
            return 0;
        if (task.completed is not null)
            return int.MaxValue;
        // Without a current step the fast track decides: with fastTrack.step 4, step 4 is behind
        // and step 5 ahead. With no fast track either, the comparison with null is false and the
        // step counts as behind.
        if (task.step is not { } current)
            return task.fastTrack?.step < step ? 0 : int.MaxValue;

        // With current step 3 and checkpoint 2, step 2 gives int.MaxValue, step 3 gives 2 and step
        // 4 gives 0.
        return step < current.val ? int.MaxValue : step == current.val ? task.checkPoint?.val ?? 0 : 0;
    }

    public static bool IsCompleted(this ITarvexTaskSpace tasks, uint taskId) => tasks[taskId]?.IsCompleted() == true;
    public static bool IsCompleted(this ITarvexTaskEntity task) => task.completed is not null;
    public static bool IsActive(this ITarvexTaskSpace tasks, uint taskId) => tasks[taskId]?.IsActive() == true;
    public static bool IsActive(this ITarvexTaskEntity task) => task.active is not null;
    public static bool IsStepActive(this ITarvexTaskSpace tasks, uint taskId, uint step) => tasks[taskId]?.IsStepActive(step) == true;
    public static bool IsStepActive(this ITarvexTaskEntity task, uint step) => task.IsActive() && task.step?.val == step;
    public static bool IsStepCompleted(this ITarvexTaskSpace tasks, uint taskId, uint step) => tasks[taskId]?.IsStepCompleted(step) == true;
    /// <summary>
    /// A task without a current step has no completed steps until it is completed as a whole.
    /// </summary>
    public static bool IsStepCompleted(this ITarvexTaskEntity task, uint step) => task.IsCompleted() || step < task.step?.val;
    /// <summary>
    /// The reward component stays on the task until the reward is paid out, so its absence counts
    /// only together with completion.
    /// </summary>
    public static bool IsCompletedAndRewarded(this ITarvexTaskEntity task) => task.IsCompleted() && task.reward is null;
    public static bool IsTemporary(this ITarvexTaskEntity task) => task.daily is not null || task.solo is not null;
    public static ITarvexTaskEntity? GetTrackedTask(this ITarvexTaskSpace tasks) => tasks.FirstOrDefault(task => task.tracked is not null);

    /// <summary>
    /// Where the constants are missing or name task 0, no tutorial is required and the answer is
    /// true.
    /// </summary>
    public static bool IsRequiredTutorialCompleted(this ITarvexTaskSpace tasks) =>
        tasks.refs.global.constants is not { lastRequiredTutorialTask: > 0 } constants
        || tasks.IsStepCompleted(constants.lastRequiredTutorialTask, constants.lastRequiredTutorialStep);
}

public static partial class UserExtensions
{
    // In percent, by tier: a minute brings more in later districts, and daily tasks should stay worth theirs.
    private static readonly uint[] DailyExperience = [100, 250, 600];
    private static readonly uint[] DailyBollars = [100, 200, 400];

    /// <summary>What the task pays this player.</summary>
    public static uint GetExperience(this ITarvexUserEntity user, ITarvexTaskInfoEntity task) =>
        user.GetReward(task, task.experience?.val, DailyExperience);

    /// <inheritdoc cref="GetExperience"/>
    public static uint GetBollars(this ITarvexUserEntity user, ITarvexTaskInfoEntity task) => user.GetReward(task, task.bollars?.val, DailyBollars);

    private static uint GetReward(this ITarvexUserEntity user, ITarvexTaskInfoEntity task, uint? reward, uint[] percents)
    {
        // Daily tasks are told by their easy or hard component, for which the info must be a
        // TaskInfoEntity.
        var isDaily = (TaskInfoEntity)task is { dailyEasyComp: not null } or { dailyHardComp: not null };
        // The tier must be 1 to 3, the length of the tables. It multiplies before it divides: 5
        // experience for a daily task in tier 2 is 5 * 250 / 100 = 12, the fraction dropped. Other
        // tasks pay 100 percent.
        return (reward ?? 0) * (isDaily ? percents[user.GetTier() - 1] : 100) / 100;
    }

    /// <summary>
    /// The source is checked as well, because the same id may stand for something else outside the
    /// field.
    /// </summary>
    public static bool HasTaskTarget(this ITarvexUserEntity user, ITarvexFieldEntity entity) =>
        user.taskTarget is { source: TaskTargetSource.FieldSpace } target && target.id == entity.id;

    public static CanTakeDailyBonusResult CanTakeDailyBonus(this ITarvexUserEntity user, ITarvexTaskSpace tasks)
    {
        if (!tasks.IsRequiredTutorialCompleted())
            return CanTakeDailyBonusResult.UserIsNotReady;

        // nextIndex counts from 0, so with 7 slots index 6 is the last to give Ok, and 7 gives
        // NotNow however long one waits.
        return user is { dailyBonusUpdate: { } update, dailyBonus: { } bonus } && update.nextTick <= user.currentTick && update.nextIndex < bonus.slots.Count
            ? CanTakeDailyBonusResult.Ok
            : CanTakeDailyBonusResult.NotNow;
    }
}
