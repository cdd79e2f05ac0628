namespace Tarvex.Server;

/// <summary>
/// In a place of the player's own, nobody attacks anybody while the player is being talked to or has only just arrived: the player should see what
/// happens there, and take part in it.
/// </summary>
public sealed class TruceSystem(ServerUser user) : IExecuteSystem
{
    // Time to look around, and for somebody to begin to talk.
    private static readonly long ArrivalTicks = TimeExtensions.InTicks(seconds: 1);

    private FieldSpace? _calmPlace;

    public void Execute()
    {
        var (place, agent) = user.realm.GetCurrentFieldSpace(user.entity);
        var isArriving = agent?.presenceComp is not { status: PlayerStatus.Active } presence || agent.currentTick - presence.changedTick < ArrivalTicks;
        var isCalm = agent is not null && (isArriving || user.entity.dialogComp is not null)
            && place!.location.GetPinInfo()?.DeduceOwner() == PinOwner.Local;
        if (isCalm == (_calmPlace == place && place is not null))
            return;

        _calmPlace = isCalm ? place : null;
        if (place is null)
            return;

        foreach (var fighter in place.enemies)
        {
            if (isCalm)
                fighter.SetDisableAgro();
            else
                fighter.RemoveDisableAgroComp();
        }
    }
}
