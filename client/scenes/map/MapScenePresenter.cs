/*
 * Runs the map scene: it creates the presenters of the HUD and two for each usable pin, all around
 * one shared MapWorld. On attaching it binds the clock and the language, registers the systems
 * that run with the scene, starts the music and launches the popups without waiting for them. When
 * the popups are done, it lights up the pins in question and sends the camera to one of them.
 * Entering a place goes through a guard whose changes redraw the view.
 */
using Ostrel;
using Tarvex.Core;
using TarvexLib;

namespace Game;

public interface IMapView : ITarvexView
{
    void UpdateTime();
}

/// <summary>Lets the player choose where to go.</summary>
public sealed class MapScenePresenter : ScenePresenter<IMapView>
{
    /// <summary>The day's, and one that fits the player.</summary>
    private const int MostOffers = 2;

    private readonly ITarvexCore _core;
    private readonly TarvexAppFlow _flow;
    private readonly MapPopupsController _mapPopupsController;
    private readonly QzAsyncGuard _entering = new();
    private Packed<ISoundChannel> _musicChannel;

    public MapScenePresenter(ITarvexCore core, TarvexAppFlow flow)
    {
        (_core, _flow) = (core, flow);
        _mapPopupsController = new MapPopupsController(core, flow);
        // Created before the loop over the pins, as are mapWorld and mapControllerPresenter,
        // because the presenters of the pins receive them.
        buttonsMenuPresenter = new HudMenuPresenter(this, core, flow);
        chatPresenter = new ChatPresenter(core.world, flow.chat, flow.notificationManager, flow.soundManager, flow.lang, flow.rps);
        dailyButtonPresenter = new DailyButtonPresenter(core.world, core.time, flow.rareTick, flow.popupFactory, flow.clientObserver, flow.rps);
        offerPresenters = [.. Enumerable.Range(0, MostOffers).Select(i => new OfferButtonPresenter(i, core.world, flow))];
        bankCounterPresenter = new BankCounterPresenter(core.world.inbox, core.world.bank, flow.rareTick, flow.rps);
        tasksCounterPresenter = new TasksCounterPresenter(core.world.tasks, flow.clientObserver, flow.rps);
        trackedGoalPanelPresenter = new TrackedGoalPanelPresenter(
            core, core.world.tasks, flow.rareTick, flow.lang, flow.clientObserver, flow.popupFactory, flow.soundManager, flow.vibrator, flow.rps);
        mapWorld = new MapWorld(core, core.refs);
        mapControllerPresenter = new MapControllerPresenter(mapWorld, flow.lockManager, flow.rps);

        // Clans enter their farms through the pins of the others.
        foreach (var pin in core.refs.pinInfo.Where(pin => pin.kind?.val.IsFarmCoop() != true))
        {
            // A pin without a kind gets here as well, since null is not equal to true. Visibility
            // is worked out once, so that the button and its arrow start in the same state.
            var isVisible = mapWorld.IsVisible(pin);
            pinPresenters.Add(new PinButtonPresenter(
                core, mapWorld, pin, flow.clientObserver, flow.lang, flow.soundManager, flow.popupFactory, flow.rareTick, flow.rps,
                buttonsMenuPresenter, isVisible));
            pinFollowPresenters.Add(new PinFollowButtonPresenter(
                mapWorld, mapControllerPresenter, pin, flow.clientObserver, flow.soundManager, flow.rps, isVisible));
        }
    }

    public MapWorld mapWorld { get; }
    public MapControllerPresenter mapControllerPresenter { get; }
    public HudMenuPresenter buttonsMenuPresenter { get; }
    public ChatPresenter chatPresenter { get; }
    public DailyButtonPresenter dailyButtonPresenter { get; }
    public BankCounterPresenter bankCounterPresenter { get; }
    public TasksCounterPresenter tasksCounterPresenter { get; }
    public TrackedGoalPanelPresenter trackedGoalPanelPresenter { get; }

    public IReadOnlyList<OfferButtonPresenter> offerPresenters { get; }

    /// <summary>In the order of the reference data, as are their arrows.</summary>
    public List<PinButtonPresenter> pinPresenters { get; } = [];

    public List<PinFollowButtonPresenter> pinFollowPresenters { get; } = [];

    public string musicName => SoundName.MusicJungle;
    public string currentLocationLabel => Lang.Tr(Terms.UiMapCurrent);

    /// <summary>The place that the player has left, or never entered.</summary>
    public string currentLocationValueLabel { get; private set; } = "";

    /// <summary>The time of day.</summary>
    public string timerLabel { get; private set; } = "";

    /// <summary>New players need only their bag.</summary>
    public bool isAdvancedUIVisible { get; private set; }

    /// <summary>Whether the player may go back to the last place. Without the clan, for example, its house and farms are closed.</summary>
    public bool isBackButtonVisible =>
        _core.world.me.CanEnter(_core.world.userPins[_core.world.me.pin?.id ?? 0]) == PinExtenions.CanEnterResult.Ok;

    public bool isEnterProcessing => _entering.isProcessing;

    /// <summary>
    /// A player without a pin leads to a lookup of id 0. The result may be null, which
    /// OnLangChanged turns into an empty label.
    /// </summary>
    private ITarvexPinInfoEntity? currentPin => _core.refs.pinInfo[_core.world.me.pin?.id ?? 0];

    /// <summary>
    /// Null for the pins that the constructor left out, so callers have to allow for it.
    /// </summary>
    public PinButtonPresenter? GetPinButton(ITarvexPinInfoEntity pin) => pinPresenters.Find(button => button.info.id == pin.id);

    public void OnInventoryClicked() => Open(_flow.playerPopup.ShowEquip);
    public void OnCraftClicked() => Open(() => _flow.popupFactory.ShowCraft().Forget());
    public void OnTaskClicked() => Open(() => _flow.popupFactory.ShowTask().Forget());
    public void OnBankClicked() => Open(() => _flow.popupFactory.ShowBank().Forget());

    /// <summary>Back to where the player was.</summary>
    public async Task OnBackClicked()
    {
        // Without a last place nothing happens, not even the click sound.
        if (_core.world.me.pin is not { } pin)
            return;

        Click();
        await _entering.Run(() => _core.ops.Enter(pin.id, 1, Guid.Empty));
    }

    public override bool TryGoBack()
    {
        // Closes one thing per call, the menu before the chat. With both open, the first call
        // closes the menu and the second the chat; a third returns false, as nothing was left to
        // close.
        Action? close = buttonsMenuPresenter.isOpened ? buttonsMenuPresenter.OnCloseClicked : chatPresenter.isOpen ? chatPresenter.OnCloseClicked : null;
        close?.Invoke();
        return close is not null;
    }

    protected override void OnAttached()
    {
        base.OnAttached();
        _flow.tallyTracker.TrackEnterOnMapWhenDiaryActive(_core.world.me);
        Bind(_flow.scheduler.tickSignal, UpdateTime);
        Bind(_flow.lang.langChangedSignal, OnLangChanged);
        // Lets the view follow isEnterProcessing while the guard is at work.
        Bind(_entering.changedSignal, EmitChanged);
        // The controller moves camPos in mapWorld, and the two systems of the pins are given that
        // same world.
        updateSystem.Add(mapControllerPresenter);
        updateSystem.Add(new PinVisibilitySystem(pinPresenters, mapWorld));
        updateSystem.Add(new PinFollowButtonsSystem(pinFollowPresenters, mapWorld));
        // Read only here, so a player who grows out of the beginner's view sees the full one when
        // the map is next attached.
        isAdvancedUIVisible = _core.world.IsAdvancedUIVisible();

        // Starts silent and is then faded in. The channel is kept so that OnDetached can fade it
        // out again.
        _musicChannel = _flow.soundManager.Play(musicName, isLoop: true, volume: 0, mixerType: MixerType.Music);
        _musicChannel.instance?.FadeTo(1).Forget();
        PresentPopupsAndPins().Forget();
    }

    protected override void OnDetached()
    {
        base.OnDetached();
        _musicChannel.instance?.StopWithFade();
    }

    private async Task PresentPopupsAndPins()
    {
        // Before the popups: the map already opens at the place that the followed task leads to.
        if (FindTrackedPin() is { } tracked)
            mapControllerPresenter.MoveCameraTo(tracked);
        try
        {
            // PresentPins has to wait for this, because pinForShowing is filled while the popups
            // run.
            await _mapPopupsController.ShowPopups();
            PresentPins();
        }
        catch (OperationCanceledException)
        {
            // The player has left. What is still due comes with the next map.
        }
    }

    /// <summary>Shows the place that the player asked to see, or else the one that the followed task leads to. The latter lights up only once.</summary>
    private void PresentPins()
    {
        var asked = _mapPopupsController.pinForShowing;
        if (asked is not null)
            GetPinButton(asked)?.EnableTrackBacklight();

        var tracked = FindTrackedPin();
        // A pinShown of null means that this task's pin has not been lit yet. The operation below
        // reports it, so that the light does not come back with each visit.
        if (tracked is not null && _core.world.tasks.GetTrackedTask()!.pinShown is null)
        {
            GetPinButton(tracked)?.EnableTrackBacklight();
            _core.ops.ShowTrackedTaskPin(tracked.id);
        }

        // The player's own choice goes first. If the player asked for A and the followed task
        // leads to B, both may light up, but the camera goes to A.
        if ((asked ?? tracked) is { } target)
            mapControllerPresenter.MoveCameraTo(target);
    }

    private ITarvexPinInfoEntity? FindTrackedPin()
    {
        // Follows the tracked task to its present goal and on to that goal's pin. A task without a
        // step takes the goal at index 0, and a gap anywhere in the chain ends in a lookup of id
        // 0.
        var task = _core.world.tasks.GetTrackedTask();
        var goal = task?.GetInfo()?.goalInfoSubspace?.space[task.step?.val ?? 0];
        return _core.refs.pinInfo[goal?.trackedPin?.pinId ?? 0];
    }

    private void Open(Action show)
    {
        Click();
        show();
    }

    private void Click()
    {
        _flow.vibrator.TryVibrate(Vibrator.Type.HudButton);
        _flow.soundManager.Play(SoundName.UiClick);
    }

    private void UpdateTime()
    {
        // The clock has its own path to the view, so that a tick does not redraw everything as
        // EmitChanged would.
        timerLabel = TimeHelper.FormatMapDayTime(_core.world.GetDayTime());
        _view?.UpdateTime();
    }

    private void OnLangChanged()
    {
        // This name is stored as finished text and must be fetched again in the new language.
        // Labels that translate when they are read need only the EmitChanged below.
        currentLocationValueLabel = currentPin?.GetName() ?? "";
        EmitChanged();
    }
}
