/*
 * Carries out the player's task requests by changing the marks that TaskFlow and SoloTaskSystem
 * set on task entities; a request naming a task the player lacks changes nothing.
 */
namespace Tarvex.Server;

public sealed class TakeRewardSystem(ServerUser user) : UserTaskSystem<InputTakeRewardComponent>(user)
{
    protected override bool Execute(InputTakeRewardComponent command)
    {
        // Both lookups come before any change, so a reward whose task info is not found stays
        // waiting.
        if (_user.taskSpace[command.taskId] is not { rewardComp: not null } task
            || _realm.refs.taskInfoSpace.GetEntity(task.id) is not { } info)
            return false;

        // Without this mark, the same request sent again returns false above and pays nothing.
        task.RemoveRewardComp();
        _user.Reward(info);
        return true;
    }
}

public sealed class TaskAckSystem(ServerUser user) : ServerCommandSystem<InputTaskAckComponent>(user)
{
    protected override void Execute(InputTaskAckComponent command) => _user.taskSpace[command.taskId]?.RemoveUnackedComp();
}

public sealed class PresentTaskSystem(ServerUser user) : ServerCommandSystem<InputPresentTaskComponent>(user)
{
    protected override void Execute(InputPresentTaskComponent command) => _user.taskSpace[command.taskId]?.RemoveNeedPresentComp();
}

public sealed class ShowTrackedTaskPinSystem(ServerUser user) : ServerCommandSystem<InputShowTrackedTaskPinComponent>(user)
{
    /// <summary>
    /// GoOn removes this mark at each new step, so it holds for the present goal only.
    /// </summary>
    protected override void Execute(InputShowTrackedTaskPinComponent command) =>
        _user.taskSpace.entities.FirstOrDefault(task => task.trackedComp is not null)?.SetPinShown();
}

public sealed class TaskTrackSystem(ServerUser user) : ServerCommandSystem<InputTaskTrackComponent>(user)
{
    protected override void Execute(InputTaskTrackComponent command)
    {
        // FinishTask removes activeComp, so a finished task cannot take the tracking from a
        // running one.
        if (_user.taskSpace[command.taskId] is { activeComp: not null } task)
            _user.Track(task, isByUser: true);
    }
}
