namespace Tarvex.Server;

/// <summary>
/// While somebody talks to a player, or he has only just come, nobody in a place of his own turns on anybody. What happens there is for him to
/// see and to take part in.
/// </summary>
public sealed class TruceSystem(ServerUser user) : IExecuteSystem
{
    // To look around, and for whoever has something to say.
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
