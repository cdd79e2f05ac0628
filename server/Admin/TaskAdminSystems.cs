namespace Tarvex.Server;

/// <summary>Leads the player to a step of the story, as if all before it was done.</summary>
public sealed class AdminFastTrackSystem(ServerUser user, LocationKeeper locations) : ServerCommandSystem<InputAdminFastTrackComponent>(user)
{
    protected override void Execute(InputAdminFastTrackComponent command)
    {
        if (_user.entity.createdComp is null || _realm.refs.taskInfoSpace.GetEntity(command.taskId) is not { } wanted)
            return;

        foreach (var info in _realm.refs.taskInfoSpace)
        {
            if (info.id < wanted.id && !_user.taskSpace.IsCompleted(info.id))
                _user.FinishTask(info);
        }

        if (command.step > wanted.GetStepCount())
            _user.FinishTask(wanted);
        else
            _user.StartTask(wanted, (byte)Math.Max(command.step, 1)).SetFastTrack(command.step);

        // The places of the story lead from step to step, so a step begins on the map.
        if (_realm.GetCurrentFieldSpace(_user.entity).space?.location.GetKind().IsTask() == true && _user.entity.deadComp is null)
            locations.Leave(_user);
    }
}

public sealed class AdminStartTaskSystem(ServerUser user) : ServerCommandSystem<InputAdminStartTaskComponent>(user)
{
    protected override void Execute(InputAdminStartTaskComponent command)
    {
        if (_realm.refs.taskInfoSpace.GetEntity(command.taskId) is { } info)
            _user.StartTask(info);
    }
}

public sealed class AdminFinishTaskSystem(ServerUser user) : ServerCommandSystem<InputAdminFinishTaskComponent>(user)
{
    protected override void Execute(InputAdminFinishTaskComponent command)
    {
        if (_user.taskSpace.IsActive(command.taskId) && _realm.refs.taskInfoSpace.GetEntity(command.taskId) is { } info)
            _user.FinishTask(info);
    }
}

/// <summary>Leaves ten seconds for a task that has its time.</summary>
public sealed class AdminExpireTaskSystem(ServerUser user) : ServerCommandSystem<InputAdminExpireTaskComponent>(user)
{
    private static readonly uint TimeLeft = TimeExtensions.InTicks(seconds: 10);

    protected override void Execute(InputAdminExpireTaskComponent command)
    {
        var end = _user.entity.currentTick + TimeLeft;
        if (_user.taskSpace[command.taskId] is { soloComp: not null } solo)
            solo.SetSolo(end);
        if (_user.taskSpace[command.taskId] is { dailyComp: not null } daily)
            daily.SetDaily(end);
    }
}

/// <summary>As if the player had waited for an event for long enough.</summary>
public sealed class AdminIncreaseSoloTaskChanceSystem(ServerUser user) : ServerCommandSystem<InputAdminIncreaseSoloTaskChanceComponent>(user)
{
    protected override void Execute(InputAdminIncreaseSoloTaskChanceComponent command) =>
        _user.entity.EnsureSoloTaskStatsComp().waitTime = SoloTaskSystem.MaxWait;
}

/// <summary>Lets the events of today happen once more.</summary>
public sealed class AdminResetSoloTaskCounterSystem(ServerUser user) : ServerCommandSystem<InputAdminResetSoloTaskCounterComponent>(user)
{
    protected override void Execute(InputAdminResetSoloTaskCounterComponent command) => _user.entity.soloTaskStatsComp?.tasks.Clear();
}
