namespace Tarvex.Server;

/// <summary>
/// Asks what the player thinks of the game: at the end of the story, and once more with each better bench unless the answer was a good one.
/// </summary>
public sealed class RateSystem(ServerUser user) : IExecuteSystem
{
    private const uint StoryTaskId = 4;

    public void Execute()
    {
        // Once a second is soon enough.
        if ((uint)user.entity.currentTick % TimeExtensions.TicksPerSecond != 0)
            return;

        var rate = user.entity.ratePopupComp;
        if (rate is null && user.taskSpace.IsCompleted(StoryTaskId))
            Ask(RatePopupReason.Task4);
        else if (rate is { status: RatePopupStatus.Shown, reason: < RatePopupReason.WeaponBench3 } && HasBench(rate.reason + 1))
            Ask(rate.reason + 1);
    }

    private void Ask(RatePopupReason reason) => user.entity.SetRatePopup(RatePopupStatus.ReadyToShowFirst, reason);

    private bool HasBench(RatePopupReason reason)
    {
        var ident = reason == RatePopupReason.WeaponBench2 ? "home_weapon_2" : "home_weapon_3";
        return user.realm.refs.buildingInfoSpace.FindByIdent(ident) is { } bench && user.buildingSpace[bench.id]?.builtCountComp is { val: > 0 };
    }
}

public sealed class RateAppSystem(ServerUser user) : ServerCommandSystem<InputRateAppComponent>(user)
{
    protected override void Execute(InputRateAppComponent command)
    {
        if (_user.entity.ratePopupComp is not { } rate)
            return;

        switch (command.popup, rate.status)
        {
            case (RatePopup.First, RatePopupStatus.ReadyToShowFirst):
                _user.entity.SetRatePopup(
                    command.answer == RateAnswer.Good ? RatePopupStatus.ReadyToShowSecond : RatePopupStatus.Shown, rate.reason);
                break;
            case (RatePopup.Second, RatePopupStatus.ReadyToShowSecond):
                // With the last reason, there are no more questions.
                _user.entity.SetRatePopup(RatePopupStatus.Shown, RatePopupReason.WeaponBench3);
                break;
        }
    }
}
