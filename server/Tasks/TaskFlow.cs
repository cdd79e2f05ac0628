namespace Tarvex.Server;

/// <summary>How a player's tasks begin, go on and end.</summary>
public static class TaskFlow
{
    /// <summary>How many goals the task has, one after the other.</summary>
    public static int GetStepCount(this TaskInfoEntity info) => (int)(info.goalInfoSubspaceComp?.space.count ?? 1);

    /// <summary>Whether the time of a task that is there for a while has passed.</summary>
    public static bool IsOver(this TaskEntity task) =>
        task.soloComp?.finishTick <= task.currentTick || task.dailyComp?.nextUpdateTick <= task.currentTick;

    /// <summary>Begins the task, also when it was done before.</summary>
    public static TaskEntity StartTask(this ServerUser user, TaskInfoEntity info, byte step = 1)
    {
        // Whoever has not taken the reward of the last time gets it now.
        if (user.taskSpace[info.id]?.rewardComp is not null)
            user.Reward(info);

        // The step is set together with the flag, since an active task without a step counts as passed.
        var task = user.taskSpace.EnsureEntity(info.id).SetActive().SetStep(step).SetUnacked()
            .RemoveCompletedComp().RemoveRewardComp().RemoveCheckPointComp().RemoveProgressComp();
        if (info.durationComp is { } duration)
            task.SetSolo(task.currentTick + duration.val);
        if (info.dailyEasyComp is not null || info.dailyHardComp is not null)
            task.SetDaily(task.currentTick.GetNextRollTick(user.realm.refs.globalEntity.dailyTaskComp!.rollPeriodMs));
        if (info.storyComp is not null)
            user.Track(task, isByUser: false);

        user.eventSpace.CreateEntity().SetTaskStarted(info.id);
        user.ShowWay();
        return task;
    }

    public static void FinishTask(this ServerUser user, TaskInfoEntity info)
    {
        var task = user.taskSpace.EnsureEntity(info.id).SetCompleted()
            .RemoveActiveComp().RemoveStepComp().RemoveCheckPointComp().RemoveTrackedComp();
        user.eventSpace.CreateEntity().SetTaskFinished(info.id);

        // Tasks of the story pay at once: a newcomer does not know where to ask for a reward.
        if (info.storyComp is not null)
            user.Reward(info);
        else
            task.SetReward();
        user.ShowWay();
    }

    /// <summary>Leads to the next goal, or ends the task.</summary>
    public static void GoOn(this ServerUser user, TaskEntity task, TaskInfoEntity info)
    {
        var next = (byte)(task.stepComp!.val + 1);
        if (next > info.GetStepCount())
        {
            user.FinishTask(info);
            return;
        }

        task.SetStep(next).RemoveCheckPointComp().RemovePinShownComp();
        user.eventSpace.CreateEntity().SetGoalFinished();
        user.ShowWay();
    }

    public static void Track(this ServerUser user, TaskEntity task, bool isByUser)
    {
        foreach (var other in user.taskSpace)
            other.RemoveTrackedComp();
        task.SetTracked(isByUser);
    }

    /// <summary>Places of tasks are open only while a task leads there. The first one cannot be left until its first steps are done.</summary>
    public static void ShowWay(this ServerUser user)
    {
        if (user.taskSpace[Story.FirstTask] is { activeComp: not null, stepComp.val: < Story.FreeStep })
            user.entity.SetLeaveBlock();
        else
            user.entity.RemoveLeaveBlockComp();

        var wanted = user.taskSpace.entities.Where(task => task.activeComp is not null).Select(user.GetGoalPin).ToHashSet();
        foreach (var pin in user.realm.refs.pinInfoSpace)
        {
            if (pin.kindComp?.val.IsTask() != true)
                continue;

            var entity = user.pinSpace.EnsureEntity(pin.id);
            if (wanted.Contains(pin.id))
                entity.SetVisible();
            else
                entity.RemoveVisibleComp();
        }
    }

    /// <summary>Whether a task that still runs leads the player there.</summary>
    public static bool IsExpectedAt(this ServerUser user, PinInfoEntity pin) =>
        user.taskSpace.entities.Any(task => task.activeComp is not null && !task.IsOver() && user.GetGoalPin(task) == pin.id);

    /// <summary>Where the present goal leads, if anywhere.</summary>
    public static uint? GetGoalPin(this ServerUser user, TaskEntity task) => user.GetGoal(task)?.trackedPinComp?.pinId;

    /// <summary>Whether a task leads the player to such a farm, but all that it wants is gone from this one.</summary>
    public static bool IsTooLateFor(this ServerUser user, LocationEntity farm) => user.taskSpace.entities.Any(task =>
        task.activeComp is not null && user.GetGoal(task) is { trackedPinComp: { } pin } goal
        && farm.pinComp!.id is var here && (pin.pinId == here || user.realm.refs.pinInfo[pin.pinId]?.coopPinRef?.id == here)
        && !goal.IsPossibleIn(farm.EnsureFieldComp().space));

    private static GoalInfoEntity? GetGoal(this ServerUser user, TaskEntity task) =>
        user.realm.refs.taskInfoSpace.GetEntity(task.id)?.goalInfoSubspaceComp?.space.GetEntity(task.stepComp!.val);
}
