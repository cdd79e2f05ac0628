using Tarvex.Core;
using TarvexLib;

namespace Game;

public interface IRoomPanelView : ITarvexView
{
    void RebindCards();
}

/// <summary>Lets the player choose whom of the clan to join in a place, or to begin anew. Players who belong to a group already go back there.</summary>
public sealed class RoomPanelPresenter(PinPopupPresenter owner, ITarvexCore core, TarvexAppFlow flow, ITarvexPinInfoEntity? coopInfo)
    : TarvexSingleReactivePresenter<IRoomPanelView>(flow.rps)
{
    public ITarvexPinInfoEntity? coopInfo { get; } = coopInfo;

    /// <summary>A new room, and then those that there are.</summary>
    public List<RoomCardPresenter> roomCards { get; } = [];

    /// <summary>Where the player belongs.</summary>
    public RoomCardPresenter? ownCard { get; private set; }

    /// <summary>Empty for a new room.</summary>
    public Guid selectedGuid { get; private set; }

    public bool isVisible => owner.isCoop && roomCards.Count > 0;

    /// <summary>
    /// Others may have set out since the window opened. Chooses a group that they are in now, unless the player saw them there and still wants a new one.
    /// </summary>
    public bool TryChooseNew(IReadOnlyList<ILocationInfo> rooms)
    {
        var seen = roomCards.Where(card => card.isMeeting).Select(card => card.guid).ToList();
        SetRooms(rooms);
        if (seen.Contains(selectedGuid))
            selectedGuid = roomCards.Find(card => card.isMeeting && !seen.Contains(card.guid))?.guid ?? Guid.Empty;
        return selectedGuid != Guid.Empty;
    }

    /// <summary>Selects the player's own group, to which they belong for half an hour, or else one in which somebody is now.</summary>
    public void SetRooms(IEnumerable<ILocationInfo> rooms)
    {
        roomCards.Clear();
        roomCards.AddRange(rooms.Prepend(null).Select(room => new RoomCardPresenter(this, core, flow, room)));
        ownCard = roomCards.Find(card => card.isPlayerOwner);
        selectedGuid = (ownCard ?? roomCards.Find(card => card.isMeeting))?.guid ?? Guid.Empty;
        _view?.RebindCards();
        SetDirty();
    }

    public void OnSelectRoomButtonClicked(RoomCardPresenter card)
    {
        if (card.guid == selectedGuid)
            return;

        selectedGuid = card.guid;
        flow.soundManager.Play(SoundName.UiClick);
        SetDirty();
    }

    protected override void Validate()
    {
        base.Validate();
        foreach (var card in roomCards)
            card.SetDirty();
    }
}
