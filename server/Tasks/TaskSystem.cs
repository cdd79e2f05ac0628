/*
 * Starts tasks whose conditions hold, moves the open ones on, and then settles which task is
 * tracked and which spot the player is pointed at. A step goes forward in one of two ways: by a
 * count of events, or through the marks in Story, whose conditions and effects work on the shared
 * _scene. Execute has to update _scene before anything else, because following tasks and looking
 * for a local event both read it. _target is found anew in each run, while the other mutable
 * fields carry waiting times and the last provided mark over to later runs.
 */
namespace Tarvex.Server;

/// <summary>Gives the player tasks, follows how far they are, and pays for them. Runs when the tick's events are known.</summary>
public sealed class TaskSystem(ServerUser user, LocationKeeper locations) : IExecuteSystem
{
    // The client's guides look once in each of its ticks, and must not miss a mark.
    private const uint MinMarkTicks = 5;

    // Long enough that nobody can live from what a step gives again.
    private static readonly uint ProvideTicks = TimeExtensions.InTicks(minutes: 5);

    private readonly StoryScene _scene = new(user, locations);
    private (uint id, TaskTargetSource source)? _target;
    /// <summary>
    /// Belongs together with _nextProvideTick: the wait holds for this mark alone, so another mark
    /// can provide at once.
    /// </summary>
    private StoryMark? _providedMark;
    private Tick _nextProvideTick;
    private Tick _nextMarkTick;

    public void Execute()
    {
        if (user.entity.createdComp is null)
            return;

        _scene.Update();
        _target = null;
        // Each info takes just one of these branches, so a task started here is first followed in
        // a later run.
        foreach (var info in user.realm.refs.taskInfoSpace)
        {
            if (user.taskSpace[info.id] is not { } task)
                TryStart(info);
            else if (task.activeComp is null)
            {
                // Finished tasks are no news, and nobody would open their list just to clear its badge.
                task.RemoveUnackedComp();
            }
            else if (task.IsOver())
            {
                task.Destroy();
                user.ShowWay();
            }
            else
                Follow(task, info);
        }

        var followed = FollowSomething();
        // Has to come after the loop, in which Follow sets _target. Without a mark to point at,
        // the way out for the followed task is tried, then the match desk.
        _scene.PointAt(_target ?? (followed is null ? null : _scene.LocateWayOut(followed)) ?? _scene.LocateMatchDesk());
    }

    /// <summary>
    /// The player always has a task to follow: first the story, in its order, then the event in the present place, then whatever is open. One that
    /// the player has chosen stays.
    /// </summary>
    private TaskEntity? FollowSomething()
    {
        var followed = FindTracked();
        if (followed?.trackedComp!.byUser == true)
            return followed;

        // The task already followed comes before FindFirst, so a lower id alone draws nobody away:
        // with 9 tracked and 4 open, 9 stays unless a guided task or a local event turns up.
        var next = FindGuided() ?? FindEventHere() ?? followed ?? FindFirst();
        if (next is not null && next != followed)
            user.Track(next, isByUser: false);
        return next;
    }

    private TaskEntity? FindTracked()
    {
        foreach (var task in user.taskSpace)
        {
            if (task.trackedComp is not null)
                return task;
        }

        return null;
    }

    private TaskEntity? FindGuided()
    {
        foreach (var id in Story.guidedTasks)
        {
            if (user.taskSpace[id] is { activeComp: not null } task)
                return task;
        }

        return null;
    }

    private TaskEntity? FindEventHere()
    {
        foreach (var task in user.taskSpace)
        {
            // GetGoalPin must give a value before the comparison. Otherwise a task without a pin
            // would match when there is no place, as null equals null.
            if (task is { soloComp: not null, activeComp: not null } && user.GetGoalPin(task) is { } pin && pin == _scene.place?.location.pinComp?.id)
                return task;
        }

        return null;
    }

    /// <summary>
    /// Takes the smallest id among the active tasks, so the choice does not hang on the order of
    /// taskSpace.
    /// </summary>
    private TaskEntity? FindFirst()
    {
        TaskEntity? first = null;
        foreach (var task in user.taskSpace)
        {
            if (task.activeComp is not null && (first is null || task.id < first.id))
                first = task;
        }

        return first;
    }

    private void TryStart(TaskInfoEntity info)
    {
        // A comparison with null is false, so a task without levelComp has no level bar. One that
        // asks for level 5 is held back at level 4 and starts at 5.
        if (info.dailyEasyComp is not null || info.dailyHardComp is not null || info.durationComp is not null
            || info.levelComp?.val > user.entity.growthComp?.level || !HasDonePrevious(info))
            return;

        user.StartTask(info);
    }

    private bool HasDonePrevious(TaskInfoEntity info)
    {
        // tasks and steps are read in parallel: entry i of one belongs to entry i of the other.
        // Without prevComp the condition is false at once, and nothing stands in the way.
        for (var i = 0; i < info.prevComp?.tasks.Count; i++)
        {
            if (!user.taskSpace.IsStepCompleted(info.prevComp.tasks[i], info.prevComp.steps[i]))
                return false;
        }

        return true;
    }

    private void Follow(TaskEntity task, TaskInfoEntity info)
    {
        var step = task.stepComp!.val;
        var goal = info.goalInfoSubspaceComp?.space.GetEntity(step);
        // Goals from Kill upwards are counted and never reach the marks below. Without totalComp
        // one event is enough; with a count of 3, the step ends once done is 3 or more.
        if (goal?.kindComp is { val: >= GoalKind.Kill } kind)
        {
            var done = task.AddProgress(step, GoalEvents.Count(user, kind.val, goal));
            if (done >= (goal.totalComp?.count ?? 1))
                user.GoOn(task, info);
            return;
        }

        // Nobody can die in the first task.
        if (info.id == Story.FirstTask && _scene.agent is { immortalLowHpComp: null } beginner)
            beginner.SetImmortalLowHp();
        // Must run before the check point is read below, since it may remove it. The marks then
        // begin again in this same run.
        if (info.id == Story.GuardTask)
            FollowGuardTask(task, step);

        var reached = task.checkPointComp?.val ?? 0;
        var mark = FindMark(info.id, step, reached);
        _scene.goalPin = goal?.trackedPinComp?.pinId ?? 0;
        // FindMark passes over marks already reached, so their effects do not run again. A new
        // scene is therefore told here what those marks list as gone.
        if (_scene.isNew)
            ForgetReached(info.id, step, reached);
        if (mark is null)
            return;

        // Several tasks may have a mark in one run; the first in the order of taskInfoSpace keeps
        // the target.
        _target ??= _scene.Locate(mark.target);
        Provide(mark);
        // The wait is shared by all tasks: a mark reached at tick 100 holds back the next until
        // 105. Provide stands above this check, so it is not held back.
        if (user.entity.currentTick < _nextMarkTick || !mark.isReached(_scene))
            return;

        _nextMarkTick = user.entity.currentTick + MinMarkTicks;
        if (mark.to == Story.Next)
            user.GoOn(task, info);
        else
            task.SetCheckPoint(mark.to);
        mark.then?.Invoke(_scene);
        _scene.BeginMark();
    }

    /// <summary>
    /// The first match in list order wins, not the smallest to, so a step's marks must be listed in
    /// their order. With reached at 2, a mark leading to 2 is skipped and one leading to 3 is
    /// taken.
    /// </summary>
    private static StoryMark? FindMark(uint task, byte step, byte reached)
    {
        for (var i = 0; i < Story.marks.Count; i++)
        {
            if (Story.marks[i] is var mark && mark.task == task && mark.step == step && mark.to > reached)
                return mark;
        }

        return null;
    }

    private void ForgetReached(uint task, byte step, byte reached) =>
        _scene.Forget(Story.marks.Where(it => it.task == task && it.step == step && it.to <= reached).SelectMany(it => it.gone ?? []));

    private void Provide(StoryMark mark)
    {
        // The && binds before the ||, so the time is checked only for the mark that provided last.
        if (mark.provide is null || !_scene.IsAtGoal() || mark == _providedMark && user.entity.currentTick < _nextProvideTick)
            return;

        (_providedMark, _nextProvideTick) = (mark, user.entity.currentTick + ProvideTicks);
        mark.provide(_scene);
    }

    /// <summary>While the guard stands, the chest stays closed. A player who leaves or dies begins again.</summary>
    private void FollowGuardTask(TaskEntity task, byte step)
    {
        if (_scene.Find("guard_chest") is { } chest)
        {
            if (_scene.AreFlat("guard"))
                chest.RemoveDeniedComp();
            else if (chest.deniedComp is null)
                chest.SetDenied(DenyReason.Task03_KillMob);
        }

        // Goes on only up to step 2, with a check point to lose, and when the player is away or
        // dead.
        if (step > 2 || task.checkPointComp is null || !_scene.isAway && user.entity.deadComp is null)
            return;

        // Forgetting the mark lifts its wait, so a new attempt gets its things without waiting out
        // the five minutes.
        _providedMark = null;
        task.RemoveCheckPointComp();
        user.eventSpace.CreateEntity().SetTaskRestarted(task.id, step);
    }
}
