/*
 * Holds the small systems that carry out a player's commands and end what has run out. A command
 * arrives as a component on the user's input; the base class looks for its type and hands it to
 * the subclass, or does nothing when there is none. The two systems for expiry take no command and
 * compare a tick with the player's currentTick instead.
 */
namespace Tarvex.Core.Systems.User;

/// <summary>Applies one kind of command to the player who gave it.</summary>
public abstract class UserCommandSystem<T>(IUser user) : IExecuteSystem where T : class
{
    protected readonly IUser _user = user;

    public void Execute()
    {
        if (_user.input.GetComponent<T>() is { } command)
            Execute(command);
    }

    protected abstract void Execute(T command);
}

public sealed class UserFinishDialogCommandSystem(IUser user) : UserCommandSystem<InputFinishDialogComponent>(user)
{
    protected override void Execute(InputFinishDialogComponent command) => _user.entity.RemoveDialogComp();
}

public sealed class UserPresentFarmWarningCommandSystem(IUser user) : UserCommandSystem<InputPresentFarmWarningComponent>(user)
{
    protected override void Execute(InputPresentFarmWarningComponent command)
    {
        // The global entity must carry dailyFarmWarningComp, or this throws. The tick worked out
        // from its period is what CanPresentFarmWarning later waits for.
        var period = _user.realm.refs.globalEntity.dailyFarmWarningComp!.rollPeriodMs;
        _user.entity.SetFarmWarningPresented(_user.entity.currentTick.GetNextRollTick(period));
    }
}

public sealed class UserRemoveConsumeBlockSystem(IUser user) : IExecuteSystem
{
    public void Execute()
    {
        // The block ends in the tick removeTick names, not the one after.
        if (user.entity.consumeBlockComp is { } block && block.removeTick <= user.entity.currentTick)
            user.entity.RemoveConsumeBlockComp();
    }
}

public sealed class UserExpireFoodBonusSystem(IUser user) : IExecuteSystem
{
    public void Execute()
    {
        if (user.entity.foodBonusComp is { } bonus && bonus.expireTick <= user.entity.currentTick)
            user.entity.RemoveFoodBonusComp();
    }
}

public sealed class AdminMinimizeInboxLifeTimeCommandSystem(IUser user) : UserCommandSystem<InputAdminMinimizeInboxLifeTimeComponent>(user)
{
    protected override void Execute(InputAdminMinimizeInboxLifeTimeComponent command)
    {
        // The lifetime lies on the global entity, not on this player, and GetTicksToSpoil
        // subtracts the age from it. Presents already older than a minute therefore count as
        // spoiled at once.
        _user.realm.refs.globalEntity.SetInboxEntityLifetime(TimeExtensions.InTicks(minutes: 1));
        (_user as IQzLoggerContainer)?.Log("Inbox Entities lifetime changed in 1 minute");
    }
}
