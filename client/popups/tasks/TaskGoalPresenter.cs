/*
 * Works out how one step of the chosen task is shown: hidden, completed, tracked or plain. SetGoal
 * stores the task and marks the presenter dirty; Validate then derives everything from it, so one
 * presenter can serve one task after another.
 */
using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>One step of the chosen task. Those ahead stay a surprise.</summary>
/// <param name="goalIdx">From 1.</param>
public sealed class TaskGoalPresenter(uint goalIdx, IReactiveNodeSystem queue) : TarvexSingleReactivePresenter(queue)
{
    private ITarvexTaskEntity? _taskEntity;
    private TaskCategory _category;

    public string titleLabel { get; private set; } = "";
    public bool isVisible { get; private set; }
    public bool isTracked { get; private set; }
    public bool isCompleted { get; private set; }

    /// <summary>One of <see cref="TarvexLib.Colors"/>.</summary>
    public string clrIdx => isCompleted ? Colors.Default.GreyLightA50
        : isTracked ? Colors.Rare.Fifth
        : Const.GetColorByTaskCategory(_category, isSemiTransparent: true);

    public void SetGoal(ITarvexTaskEntity task, TaskCategory category)
    {
        (_taskEntity, _category) = (task, category);
        SetDirty();
    }

    protected override void Validate()
    {
        base.Validate();
        // A goal without task info stays hidden, and the other values then keep their earlier
        // state, so isVisible must be read first.
        isVisible = false;
        if (_taskEntity?.GetInfo() is not { } info)
            return;

        // The finish step comes after the last goal: a finish of 5 gives last 4.
        var last = info.finishStep is { } finish ? finish.val - 1u : 1;
        var current = _taskEntity.step?.val ?? (_taskEntity.IsCompleted() ? last : 1);
        // With last 4 and a running task at step 3, goals 1 to 3 are visible, 1 and 2 are
        // completed, and only 3 can be tracked.
        isVisible = goalIdx <= Math.Min(last, current);
        if (!isVisible)
            return;

        isCompleted = _taskEntity.IsCompleted() || goalIdx < current;
        isTracked = !isCompleted && _taskEntity.tracked is not null;
        var progress = _taskEntity.GetGoalProgressLabel(goalIdx);
        titleLabel = info.GetGoalName(goalIdx) + (progress.Length > 0 ? $": ({progress})" : "");
    }
}
