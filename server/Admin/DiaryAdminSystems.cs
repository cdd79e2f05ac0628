/*
 * Gives a player diary experience, unlocks the premium part or shifts the start of the season. The
 * last two do nothing unless the player has an active diary.
 */
namespace Tarvex.Server;

public sealed class AdminAddDiaryExpSystem(ServerUser user) : ServerCommandSystem<InputAdminAddDiaryExpComponent>(user)
{
    protected override void Execute(InputAdminAddDiaryExpComponent command) => _user.entity.AddDiaryExp(command.val, _user.eventSpace);
}

public sealed class AdminUnlockDiaryPremiumSystem(ServerUser user) : ServerCommandSystem<InputAdminUnlockDiaryPremiumComponent>(user)
{
    protected override void Execute(InputAdminUnlockDiaryPremiumComponent command)
    {
        if (_user.entity.diaryComp is { isActive: true } diary)
            diary.UnlockPremium();
    }
}

/// <summary>Moves the beginning of the season so that this much of it is left.</summary>
public sealed class AdminSetDiaryLeftTimeSystem(ServerUser user) : ServerCommandSystem<InputAdminSetDiaryLeftTimeComponent>(user)
{
    protected override void Execute(InputAdminSetDiaryLeftTimeComponent command)
    {
        if (_user.entity.diaryComp is not { isActive: true } diary)
            return;

        var duration = _realm.refs.globalEntity.diaryDurationComp!.durationMs / 1000;
        // Both numbers are in seconds here. The cap keeps the difference from falling below zero:
        // in a season of 3000 seconds, 600 left puts the start 2400 seconds back, and 5000 left
        // puts it at the current tick, with the whole season ahead.
        diary.startTick = diary.currentTick - TimeExtensions.InTicks(duration - Math.Min(command.leftSeconds, duration));
        diary.MarkChanged();
    }
}
