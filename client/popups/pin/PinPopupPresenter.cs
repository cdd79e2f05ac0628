/*
 * Decides what the popup of a map pin shows and whether the player may go there. The constructor
 * starts loading the locations, whose expiry tick feeds the timer, and Validate turns the entry
 * rules into a refusal text or a visible enter button. Timers run apart from that: the rare tick
 * recomputes them and calls the view directly through IPinPopupView. A click on enter passes the
 * refusal check, the choice of a group and up to two warnings before the server is asked. The
 * toggle switches the target between the pin and its clan counterpart, which changes both the
 * rules and the timer.
 */
using Ostrel;
using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>
/// These calls let the view refresh its timers on a tick without a full Validate and OnChanged.
/// </summary>
public interface IPinPopupView : ITarvexView
{
    void OnTimerUpdate();
    void OnMatchTimersUpdate();
}

/// <summary>Tells what waits at a place, and leads there unless a rule says no.</summary>
public sealed class PinPopupPresenter : TarvexPopupPresenter
{
    /// <summary>
    /// Has to match the length of matchTimerLabels, which is filled by index up to this count.
    /// </summary>
    public const int MatchCount = 3;
    private const byte Stage = 1;
    /// <summary>
    /// Also serves as a marker: a match label with this text makes UpdateMatchTimers load the
    /// matches again.
    /// </summary>
    private const string Unknown = "...";

    private readonly ITarvexCore _core;
    private readonly TarvexAppFlow _flow;
    private readonly ITarvexPinInfoEntity _pin;

    /// <summary>The same place for clans.</summary>
    private readonly ITarvexPinInfoEntity? _coopPin;

    private readonly QzAsyncGuard _matchesLoading = new();
    private IReadOnlyList<IMatchInfo> _matches = [];

    /// <summary>Until then the place stays as it is.</summary>
    private Tick? _expireTick;

    public PinPopupPresenter(ITarvexCore core, TarvexAppFlow flow, ITarvexPinInfoEntity pin) : base(flow.soundManager, flow.rps)
    {
        (_core, _flow, _pin) = (core, flow, pin);
        // A pin without a clan counterpart looks up id 0. When the result is null, the toggle
        // stays hidden and isCoop stays false.
        _coopPin = core.refs.pinInfo[pin.coopPinRef?.id ?? 0];
        enterButton = new TarvexTextButtonPresenter(flow.rps);
        pinToogle = new PinTooglePresenter(flow.soundManager, flow.rps);
        roomPanel = new RoomPanelPresenter(this, core, flow, _coopPin);
        // Comes last because its first part runs at once, up to the first await, and uses the
        // fields set above. Nobody waits for it; the timer picks up the tick once it is there.
        LoadLocations().Forget();
    }

    public ITarvexPinInfoEntity info => _pin;
    public TarvexTextButtonPresenter enterButton { get; }
    public PinTooglePresenter pinToogle { get; }
    public RoomPanelPresenter roomPanel { get; }
    public bool isToogleVisible => _coopPin is not null;
    /// <summary>
    /// True only if the clan pin exists, which is why target can use that pin without a check of
    /// its own.
    /// </summary>
    public bool isCoop => isToogleVisible && pinToogle.enterType == LocationEnterType.Coop;

    public string signName => _pin.icon?.name ?? Const.Sprites.MapHome;
    public string locNameLabel { get; private set; } = "";
    public string locDescLabel { get; private set; } = "";
    public string locImageName => _pin.locIcon?.name ?? Const.Sprites.ImageEventPopup;
    public bool isPvp => _pin.kind?.val.IsPVP() == true;
    public bool isPve => _pin.kind?.val.IsPVE() == true;
    public bool isSafeZone => !isPowerPanelVisible;
    public bool isPowerPanelVisible => _pin.power is not null;

    /// <summary>What the player has, and what is asked for.</summary>
    public string powerValueLabel { get; private set; } = "";

    public bool isLootAmountVisible => _pin is { stacks: not null, lootAmount: not null };
    public uint lootAmount => _pin.lootAmount?.val ?? 0;
    public bool hasLoot => _pin.stacks?.items.Count > 0;

    public string lootLabel => Lang.Tr(_pin.kind?.val == PinKind.Match ? Terms.UiMatchRewardRewards : Terms.UiMapItemAmount);

    /// <summary>What can be found or won there.</summary>
    public IReadOnlyList<ReadOnlySlotPresenter> slots { get; private set; } = [];

    /// <summary>Why one cannot go there; empty if one can.</summary>
    public string notifyLabel { get; private set; } = "";

    public bool isTimerVisible { get; private set; }
    public string timerLabel { get; private set; } = "";
    public string timerDescLabel => Lang.Tr(
        _pin.kind?.val is PinKind.SoloTask or PinKind.Match ? Terms.UiMapTimerEvent : Terms.UiMapTimerRefresh);

    public bool isMatchPanelVisible => _pin.kind?.val == PinKind.MatchLobby;

    /// <summary>When each of the arenas opens.</summary>
    public string[] matchTimerLabels { get; } = ["", "", ""];

    private ITarvexUserEntity me => _core.world.me;
    /// <summary>
    /// The pin that entry rules, refusal texts and the enter request refer to. Name, loot and asked
    /// power still come from the pin itself.
    /// </summary>
    private ITarvexPinInfoEntity target => isCoop ? _coopPin! : _pin;
    private bool isSoloTask => _pin.kind?.val == PinKind.SoloTask;

    protected override void OnAttached()
    {
        base.OnAttached();
        (locNameLabel, locDescLabel) = _pin.GetNameAndDesc();
        // A missing power counts as 0 on either side. Equal is enough: 50/50 is green, 49/50 is
        // red.
        var (mine, asked) = (me.power?.val ?? 0, _pin.power?.val ?? 0);
        powerValueLabel = $"{mine}/{asked}".Paint(mine < asked ? Colors.Text.Red : Colors.Default.GreenLight);
        slots = [.. _pin.stacks?.items.Select(CreateSlot) ?? []];
        enterButton.SetText(Lang.Tr(Terms.UiMapEnter));
        Bind(enterButton, OnEnterClicked);
        Bind(pinToogle.changedSignal, OnToogleClicked);
        Bind(_flow.rareTick.tickSignal, OnRareTick);

        // Without the clan, the way to its house and its farms is closed.
        With(_flow.clientObserver).Bind(me, SetDirty);
    }

    protected override void Validate()
    {
        base.Validate();

        // Being elsewhere is no refusal: it is also the result while the window fades after the player has set out.
        var result = CanEnter();
        notifyLabel = result is PinExtenions.CanEnterResult.Ok or PinExtenions.CanEnterResult.UserIsElsewhere ? "" : result.GetLang(target);
        // An elsewhere result leaves the button visible, but GetRefusal accepts only Ok, so a
        // click then still answers with the reason.
        enterButton.SetVisible(notifyLabel == "");
        roomPanel.SetDirty();
    }

    private ReadOnlySlotPresenter CreateSlot(uint item)
    {
        var slot = new TooltipOnlySlotPresenter(_core.refs, _flow);
        slot.SetStack(new InventoryStack(item, 1));
        return slot;
    }

    private PinExtenions.CanEnterResult CanEnter() => me.CanEnter(_core.world.userPins[target.id]);

    private void OnToogleClicked()
    {
        // The two modes count down to different ticks, so the timer is redone at once; otherwise
        // it would show the old one until the next rare tick.
        UpdateTimer();
        SetDirty();
    }

    private async Task LoadLocations()
    {
        // A solo task has its end in the world state already, so no locations are requested and no
        // rooms loaded.
        if (isSoloTask)
        {
            _expireTick = _core.world.tasks.FindOf(_pin)?.solo?.finishTick;
            return;
        }

        var locations = await _core.ops.GetLocations(_pin.id, Stage);
        // With an empty list the tick stays null, and the timer stays hidden.
        if (locations.Count > 0)
            _expireTick = locations[0].expireTick;
        if (_coopPin is not null && me.clan is not null)
            await LoadRooms(_coopPin);
    }

    private async Task LoadRooms(ITarvexPinInfoEntity coopPin)
    {
        roomPanel.SetRooms(await _core.ops.GetLocations(coopPin.id, Stage));
        SetDirty();
    }

    private void OnRareTick()
    {
        UpdateTimer();
        if (isMatchPanelVisible)
            UpdateMatchTimers();
    }

    private void UpdateTimer()
    {
        // Other places do not change.
        if (!(isPvp || isPve || isSoloTask))
            return;

        // The clan mode takes the expiry of the player's own room, the other mode that of the
        // loaded location. A missing one gives 0, which hides the timer. With an expiry at 500 and
        // the server at 380, 120 ticks are shown; from 500 on, nothing.
        var ticks = (isCoop ? roomPanel.ownCard?.expireTick : _expireTick) is { } expireTick ? expireTick - _core.time.serverTick : 0;
        (timerLabel, isTimerVisible) = (TimeHelper.FormatTimeSpan(ticks), ticks > 0);
        // Closes the popup when the solo task has run out, unless the player is at that very
        // place. The null check matters, because a tick that is not known also yields 0 and would
        // close the popup.
        if (isSoloTask && _expireTick is not null && ticks < 1 && me.pin?.id != _pin.id)
            Hide();
        else
            (_view as IPinPopupView)?.OnTimerUpdate();
    }

    private void UpdateMatchTimers()
    {
        for (var i = 0; i < MatchCount; i++)
        {
            // With fewer than three matches none is used, and all labels become unknown.
            var ticks = _matches.Count < MatchCount ? 0 : _matches[i].startTick - _core.time.serverTick;
            matchTimerLabels[i] = ticks > 0 ? TimeHelper.FormatTimeSpan(ticks) : Unknown;
        }

        // A match whose start has passed becomes unknown too, so this also fetches the next round.
        // The guard keeps later ticks from starting a second request; the result is shown on a
        // tick after it arrives.
        if (matchTimerLabels.Contains(Unknown) && !_matchesLoading.isProcessing)
            UpdateMatches().Forget();
        (_view as IPinPopupView)?.OnMatchTimersUpdate();
    }

    private Task UpdateMatches() => _matchesLoading.Run(async () =>
    {
        var matches = await _core.ops.GetMatches();
        // Sorted by tier so that each label keeps to its arena, whatever order the server sends. A
        // match without a tier counts as 0 and comes first.
        _matches = [.. matches.OrderBy(match => _core.refs.matchInfo[match.id]?.limits?.tier ?? 0)];
    });

    private async Task OnEnterClicked()
    {
        PlayClickSound();
        // The local rules come first, so a refused player sees neither warnings nor a request to
        // the server.
        if (GetRefusal() is { } refusal)
        {
            ShowNotify(_flow.notificationManager, refusal);
            return;
        }

        // With no group selected, the list is fetched afresh. If the panel picks one from it, this
        // click ends with a notice, and the player confirms the group with another click. If it
        // finds none, the entry goes on without a group.
        if (isCoop && roomPanel.selectedGuid == Guid.Empty
            && roomPanel.TryChooseNew(await _core.ops.GetLocations(target.id, Stage)))
        {
            ShowNotify(_flow.notificationManager, Lang.Tr(Terms.UiRoomFound), NotificationType.NotifyWarning);
            return;
        }

        // The second question is asked only if the first has let the player pass.
        if (!await CanEnterByFarmWarning() || !await ShowSoloTaskLeaveWarning())
            return;

        var result = await _core.ops.Enter(target.id, Stage, isCoop ? roomPanel.selectedGuid : Guid.Empty);
        if (result == EnterResult.Ok)
            return;

        ShowNotify(_flow.notificationManager, result.GetLang());

        // The group may be full by now, or gone, so the list is loaded anew. The player need not wait for it.
        if (isCoop)
            LoadRooms(target).Forget();
    }

    /// <summary>
    /// Returns the text to show, or null if the player may go. In clan mode a member's clan state
    /// is checked before the pin's own rules, and a state that is missing counts as an internal
    /// error.
    /// </summary>
    private string? GetRefusal()
    {
        if (isCoop && me.clan is not null && me.clanState?.val is not ClanState.Ok and var state)
            return (state ?? ClanState.InternalError).GetLang();

        return CanEnter() is not PinExtenions.CanEnterResult.Ok and var result ? result.GetLang(target) : null;
    }

    /// <summary>Once a day, warns players who are too weak for a place, and shows what the bank has against that.</summary>
    private async Task<bool> CanEnterByFarmWarning()
    {
        // Written as a negated less-than for the sake of null: any comparison with a missing asked
        // power is false, so such a place passes without a warning. With >= it would not pass.
        if (!((me.power?.val ?? 0) < _pin.power?.val) || !me.CanPresentFarmWarning()
            || _core.refs.bankInfo[_pin.bankPosForPowerWarning?.bankId ?? 0] is not { } offer)
            return true;

        // Recorded before the dialog opens, so the warning counts as given whatever the answer.
        _core.ops.PresentFarmWarning();
        var answer = await _flow.popupFactory.ShowFarmWarning(offer);
        if (answer == FarmWarningResult.ShowOffer)
            await _flow.popupFactory.ShowBankItem(offer);
        return answer == FarmWarningResult.Enter;
    }

    /// <summary>An event that the player leaves goes on without them.</summary>
    private async Task<bool> ShowSoloTaskLeaveWarning()
    {
        // Running means that the player's current pin is another one, with a solo task that is
        // neither completed nor past its finish tick; at exactly that tick it still counts. In all
        // other cases no question is asked.
        var isRunning = _core.refs.pinInfo[me.pin?.id ?? 0] is { } current && current.id != _pin.id
            && _core.world.tasks.FindOf(current) is { solo: { } solo } task && solo.finishTick - _core.time.serverTick >= 0
            && !task.IsCompleted();
        return !isRunning || await _flow.popupFactory.ShowConfirm(
            Lang.Tr(Terms.UiEventLeave), Lang.Tr(Terms.UiEventLeaveDesc), Lang.Tr(Terms.UiEventLeaveLeaveBtn), Terms.UiEventLeaveStayBtn);
    }
}
