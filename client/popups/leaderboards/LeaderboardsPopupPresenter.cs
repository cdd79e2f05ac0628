/*
 * Holds the state of the weekly leaderboards popup: the loaded boards, the chosen week and arena,
 * and where the player's row is pinned. Attaching starts the load, which picks the newest week and
 * the player's own tab. Tabs, week buttons, the reward guard and changes to the player's
 * leaderboard only mark the popup dirty; Validate then derives everything shown from the chosen
 * board. Two things go past that path because they change often: the timer, on each tick, and the
 * pinned row, which the view asks for as it updates.
 */
using Ostrel;
using Tarvex.Core;
using TarvexLib;
using TarvexLib.Kit;

namespace Game;

public enum LeaderboardPopupStatus
{
    /// <summary>
    /// Zero, so a new presenter counts as loading even before the request starts.
    /// </summary>
    Loading = 0,
    ServerInternal = 1,
    Showed = 2,
}

public enum ParticipantScrollPosition
{
    Hidden = 0,
    Top = 1,
    InScreen = 2,
    Bottom = 3,
}

public interface ILeaderboardsPopupView : ITarvexView
{
    void OnTimer();
}

/// <summary>The best of each arena, week by week, where the player stands among them, and what the player's own points earn.</summary>
public sealed partial class LeaderboardsPopupPresenter : TarvexPopupPresenter, ITabOwner
{
    /// <summary>
    /// Stands in for an arena without a board in the chosen week: no rows and no player, with the
    /// ids filled in by Validate.
    /// </summary>
    private static readonly LeaderboardInfo Empty = new(0, 0, [], null);

    private readonly ITarvexCore _core;
    private readonly TarvexAppFlow _flow;
    private readonly ILeaderboardApi _lbApi;
    /// <summary>
    /// Shared with the reward slots; its changes refresh the whole popup.
    /// </summary>
    private readonly QzAsyncGuard _guard = new();
    private readonly QzSignalEmitter _tabChangedSignal = new(emitOnBind: false);
    /// <summary>
    /// One card per possible row, made once and refilled for each board.
    /// </summary>
    private readonly LeaderboardsCardPresenter[] _allCards;
    /// <summary>
    /// Keyed by week group, then by leaderboard id. Starts out empty rather than null, so the timer
    /// and the week buttons can query it before the load ends.
    /// </summary>
    private IReadOnlyDictionary<uint, Dictionary<uint, LeaderboardInfo>> _leaderboards = new Dictionary<uint, Dictionary<uint, LeaderboardInfo>>();
    private LeaderboardPopupStatus _status;
    private ParticipantScrollPosition _meScrollPos;
    /// <summary>
    /// Once boards are shown this must be a key of _leaderboards, since Validate indexes with it
    /// directly. LoadLB and Step keep to that by taking it from the keys.
    /// </summary>
    private uint _currentGroup;
    private bool _isMeParticipant;
    /// <summary>
    /// The player's row among the listed cards; null when the player is not in the list, which also
    /// stops the scroll tracking.
    /// </summary>
    private LeaderboardsCardPresenter? _myCard;

    public LeaderboardsPopupPresenter(ITarvexCore core, TarvexAppFlow flow, ILeaderboardApi lbApi) : base(flow.soundManager, flow.rps)
    {
        (_core, _flow, _lbApi) = (core, flow, lbApi);
        _allCards = [.. Enumerable.Range(0, UserExtensions.LeaderboardTopCount).Select(_ => new LeaderboardsCardPresenter(core.refs, flow))];
        (topCard, bottomCard) = (new LeaderboardsCardPresenter(core.refs, flow), new LeaderboardsCardPresenter(core.refs, flow));
        // Tab indices count from 0, leaderboard ids from 1: tab 0 shows board 1. Validate and
        // FindOwnTab add the same 1.
        tabs = [.. Enumerable.Range(0, UserExtensions.LeaderboardCount).Select(
            i => new BaseIconTabButtonPresenter(flow.rps, this, i, Sign.Trophy, LangExtensions.GetArenaName((uint)i + 1)))];
        hpPanel = new UserHealthPanelPresenter(core.world.me, flow);
        rewardSlots = [.. Enumerable.Range(0, LeaderboardRewardSlotsCount).Select(i => new LeaderboardSlotPresenter(core, flow, _guard, i))];
    }

    public override bool isFullScreen => true;
    public UserHealthPanelPresenter hpPanel { get; }
    public string titleLabel => Lang.Tr(Terms.UiLeaderboards);
    public IQzSignal tabChangedSignal => _tabChangedSignal;
    public int selectedTabIdx { get; private set; }
    public IReadOnlyList<BaseIconTabButtonPresenter> tabs { get; }
    public SkrolMvpWrapperPresenter<LeaderboardsCardPresenter> cards { get; } = new([]);

    /// <summary>The player's row at the edge of the list behind which it has gone.</summary>
    public LeaderboardsCardPresenter topCard { get; }
    public LeaderboardsCardPresenter bottomCard { get; }

    public string arenaTitleLabel { get; private set; } = "";
    public string weekLabel { get; private set; } = "";
    public string timerValueLabel { get; private set; } = "";
    public bool isTimerVisible { get; private set; }
    /// <summary>
    /// The limit is LeaderboardTopCount, whatever the name says.
    /// </summary>
    public bool isMeInTop50 { get; private set; }
    public bool isPrevWeekVisible => _status == LeaderboardPopupStatus.Showed && _leaderboards.Keys.Any(group => group < _currentGroup);
    public bool isNextWeekVisible => _status == LeaderboardPopupStatus.Showed && _leaderboards.Keys.Any(group => group > _currentGroup);
    public bool isLoadingRootVisible => _status == LeaderboardPopupStatus.Loading;
    public bool isInternalRootVisible => _status == LeaderboardPopupStatus.ServerInternal;
    public bool isShowedRootVisible => _status == LeaderboardPopupStatus.Showed;

    public void OnTabClicked(int index)
    {
        PlayClickSound();
        SelectTab(index);
    }

    /// <summary>
    /// Takes the nearest earlier group that was loaded, so gaps do no harm: with 97, 99 and 100,
    /// going back from 99 gives 97. With no earlier group the current one comes out, and Step
    /// ignores it.
    /// </summary>
    public void OnPrevWeekClicked() => Step(_leaderboards.Keys.Where(group => group < _currentGroup).DefaultIfEmpty(_currentGroup).Max());

    public void OnNextWeekClicked() => Step(_leaderboards.Keys.Where(group => group > _currentGroup).DefaultIfEmpty(_currentGroup).Min());

    /// <summary>Keeps the player's row in sight while the list moves.</summary>
    public void UpdateMyCardPos()
    {
        var position = ParticipantScrollPosition.Hidden;
        if (isMeInTop50 && _myCard is not null)
        {
            // With rows 4 to 10 visible out of 50, index 4 gives Top, 10 gives Bottom and 7 gives
            // InScreen. Index 0 never gives Top and index 49 never gives Bottom, as nothing lies
            // beyond them to scroll to.
            var (index, (first, last)) = (cards.ItemIndex(_myCard), cards.GetVisibleRange());

            // A row at the edge is cut, unless the list ends there.
            position = index <= first && index > 0 ? ParticipantScrollPosition.Top
                : index >= last && index < cards.count - 1 ? ParticipantScrollPosition.Bottom
                : ParticipantScrollPosition.InScreen;
        }

        // The view calls this on its updates, so the cards are touched only when the position has
        // changed.
        if (position == _meScrollPos)
            return;

        _meScrollPos = position;
        ShowPinnedCards();
    }

    protected override void OnAttached()
    {
        base.OnAttached();
        Bind(_flow.rareTick.tickSignal, UpdateTimer);
        Bind(_guard.changedSignal, SetDirty);
        With(_flow.clientObserver).Bind(_core.world.me.leaderboard, SetDirty);
        LoadLB().Forget();
        _flow.popupFactory.TryShowLeaderboardsReward(_core).Forget();
    }

    protected override void Validate()
    {
        base.Validate();
        (_isMeParticipant, isMeInTop50, _myCard) = (false, false, null);
        // Without boards there is nothing to index. The fields reset above make ShowPinnedCards
        // hide both pinned rows.
        if (_status != LeaderboardPopupStatus.Showed)
        {
            ShowPinnedCards();
            return;
        }

        var board = _leaderboards[_currentGroup].GetValueOrDefault((uint)selectedTabIdx + 1)
            ?? Empty with { groupId = _currentGroup, leaderboardId = (uint)selectedTabIdx + 1 };
        UpdateLeaderboards(board);
        UpdatePersonalReward(board);
        // Sets the timer for the week just chosen instead of leaving the old one until the next
        // tick.
        UpdateTimer();
    }

    private async Task LoadLB()
    {
        _status = LeaderboardPopupStatus.Loading;
        _leaderboards = await _lbApi.LoadLeaderboards();
        // An empty answer is treated as a server failure. The group then falls back to 0, and
        // Validate stops before using it.
        _status = _leaderboards.Count == 0 ? LeaderboardPopupStatus.ServerInternal : LeaderboardPopupStatus.Showed;
        _currentGroup = _leaderboards.Keys.DefaultIfEmpty().Max();
        SelectTab(FindOwnTab());
    }

    private void UpdateLeaderboards(LeaderboardInfo board)
    {
        arenaTitleLabel = LangExtensions.GetArenaName(board.leaderboardId);
        var schedule = _core.refs.leaderboardGroupInfo[board.groupId]?.schedule;
        weekLabel = $"{Date(schedule?.begin ?? default):dd.MM} - {Date(schedule?.end ?? default):dd.MM}";

        var shown = new List<LeaderboardsCardPresenter>();
        foreach (var (card, participant) in _allCards.Zip(board.top))
        {
            // Rank and nick must both match. When the player has no entry, the comparison with
            // null is false for each row.
            var isMe = participant.rank == board.me?.rank && participant.nick == board.me?.nick;
            card.SetParticipate(participant, isMe, board);
            shown.Add(card);
            if (isMe)
                _myCard = card;
        }

        cards.ResetItems(shown);
        (_isMeParticipant, isMeInTop50) = (board.me is not null, board.me?.rank <= UserExtensions.LeaderboardTopCount);
        foreach (var card in (ReadOnlySpan<LeaderboardsCardPresenter>)[topCard, bottomCard])
        {
            if (board.me is { } me)
                card.SetParticipate(me, isMe: true, board);
            card.SetNotParticipateHintVisible(board.me is null);
        }

        // Forgets the old position after the rows have changed. A listed player never yields
        // Hidden, so the next UpdateMyCardPos sees a difference and pins the row anew.
        _meScrollPos = ParticipantScrollPosition.Hidden;
        ShowPinnedCards();
    }

    /// <summary>
    /// Pins the player's row to the edge behind which it has gone. Players who are not on the list stand below it, as does the advice for those without points.
    /// </summary>
    private void ShowPinnedCards()
    {
        topCard.SetIsVisible(_isMeParticipant && isMeInTop50 && _meScrollPos == ParticipantScrollPosition.Top);
        // A player at rank 70, or one without an entry, stays at the bottom wherever the list is
        // scrolled; a player at rank 3 appears here only when the row has left at the lower edge.
        bottomCard.SetIsVisible(isShowedRootVisible && (!_isMeParticipant || !isMeInTop50 || _meScrollPos == ParticipantScrollPosition.Bottom));
    }

    private void UpdateTimer()
    {
        // Only the newest week counts down. For an older one, or one without a schedule, -1 stands
        // for no timer, while 0 still shows.
        var left = _currentGroup == _leaderboards.Keys.DefaultIfEmpty().Max()
            && _core.refs.leaderboardGroupInfo[_currentGroup]?.schedule is { } schedule ? schedule.end - _core.time.serverTick : -1;
        isTimerVisible = left >= 0;
        timerValueLabel = TimeHelper.FormatTimeSpan(Math.Max(0, left));
        (_view as ILeaderboardsPopupView)?.OnTimer();
    }

    // To the nearest hour: weeks begin at midnight, and no two clocks agree on that.
    private DateTime Date(Tick tick)
    {
        // Adding half an hour and cutting to the hour rounds to the nearest one: 23:40 becomes
        // 00:10 and gives midnight of the next day, 00:20 becomes 00:50 and gives midnight of the
        // same day.
        var near = DateTime.UtcNow.AddSeconds((tick - _core.time.serverTick) / (double)TimeExtensions.TicksPerSecond).AddMinutes(30);
        return near.Date.AddHours(near.Hour);
    }

    private void Step(uint group)
    {
        if (group == _currentGroup)
            return;

        PlayClickSound();
        _currentGroup = group;
        // The player may have points on another arena in that week, so the tab is chosen again.
        SelectTab(FindOwnTab());
    }

    /// <summary>The first board on which the player has points, or the first of all.</summary>
    private int FindOwnTab() => Math.Max(0, Enumerable.Range(0, tabs.Count).ToList().FindIndex(
        index => _leaderboards.GetValueOrDefault(_currentGroup)?.GetValueOrDefault((uint)index + 1)?.me is not null));

    private void SelectTab(int index)
    {
        // Set before the signal, so that listeners read the new index.
        selectedTabIdx = index;
        _tabChangedSignal.Emit();
        SetDirty();
    }
}
