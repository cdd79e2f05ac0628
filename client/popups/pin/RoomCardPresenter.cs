using Ostrel;
using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>A place where some of the clan are or were.</summary>
/// <param name="room">None for a new one.</param>
public sealed class RoomCardPresenter(RoomPanelPresenter owner, ITarvexCore core, TarvexAppFlow flow, ILocationInfo? room)
    : TarvexSingleReactivePresenter(flow.rps)
{
    public Guid guid => room?.guid ?? Guid.Empty;
    public Tick? expireTick => room?.expireTick;
    public bool isNewRoom => room is null;

    /// <summary>Who belongs to it, and whether they are there now.</summary>
    public IReadOnlyList<(string name, bool isOnline)> nicks { get; } = room is null ? [] :
    [
        .. room.clanMembers.Select(id => core.world.clan.memberSpace[id]).Where(member => member?.userComp?.name is { Length: > 0 })
            .Select(member => (member!.userComp!.name, member.onlineComp is { } online && online.pinId == owner.coopInfo?.id)),
    ];

    public bool isPlayerOwner { get; } =
        room?.clanMembers.Any(id => core.world.clan.memberSpace[id]?.userComp is { } user && user.id == core.world.me.auth?.id) == true;

    public bool isFull => room?.clanMembers.Count >= UserExtensions.MaxRoomMates;
    public bool isEnabled => owner.ownCard is { } own ? own == this : !isFull;

    /// <summary>Why the player cannot join; empty if they can, or belong elsewhere.</summary>
    public string fullLabel => isFull && !isEnabled ? Lang.Tr(Terms.UiClanFull) : "";

    /// <summary>Somebody is there now, and there is room for the player.</summary>
    public bool isMeeting => isEnabled && nicks.Any(nick => nick.isOnline);

    public bool isSelected => owner.selectedGuid == guid;

    public void OnSelectRoomButtonClicked()
    {
        if (isEnabled)
            owner.OnSelectRoomButtonClicked(this);
        else
            ShowNotify(flow.notificationManager, GetRefusal());
    }

    private string GetRefusal()
    {
        if (isFull)
            return Lang.Tr(Terms.NotifyLocOvercrowded);

        var ticks = owner.ownCard?.expireTick is { } end ? end - core.time.serverTick : 0;
        return ticks > 0 ? Lang.Tr(Terms.NotifyLocCooldown, TimeHelper.FormatTimeSpan(ticks)) : Lang.Tr(Terms.NotifyLocUnavailable);
    }
}
