/*
 * Ties one visit to a location together: the constructor makes the world and the presenters for
 * HUD, menu, chat, dialog and home building, and OnAttached sets them going. The order in the
 * constructor matters, because several presenters take arenaWorld and _rps as arguments.
 * OnAttached adds the systems, starts the music and joins; OnDetached empties the system
 * containers and fades the music out. The presenters for a home or a match stay null elsewhere, so
 * whoever uses them must check.
 */
using Ostrel;
using Tarvex.Core;
using TarvexLib;

namespace Game;

public interface IArenaSceneView : ITarvexView;

/// <summary>One visit to a location. It makes everything that shows the location or lets the player act in it, and says in which order it runs.</summary>
public sealed partial class ArenaScenePresenter : ScenePresenter<IArenaSceneView>, IWaitingScene
{
    private readonly ITarvexCore _core;
    private readonly TarvexAppFlow _flow;
    private readonly RareTickSystem _rareTickSystem = new();
    /// <summary>
    /// One observer for the visit: arenaWorld, the goal panel and the dialog are all handed this
    /// same instance.
    /// </summary>
    private readonly ReactiveSystem _observer = new();
    private readonly ReactiveNodeSystem _rps;
    private readonly TaskCompletionSource<bool> _viewReadyTcs = new();
    /// <summary>
    /// Set only when the place has music, so it is read through instance with a null check.
    /// </summary>
    private Packed<ISoundChannel> _musicChannel;

    public ArenaScenePresenter(ITarvexCore core, TarvexAppFlow flow)
    {
        (_core, _flow) = (core, flow);
        _rps = new ReactiveNodeSystem(_logger);

        var me = core.world.me;
        // Without a field, or without the player's agent in it, there is nothing to show: both
        // lookups throw before any presenter is made.
        var field = core.world.GetCurrentFieldSpace() ?? throw new InvalidOperationException("The player is in no location.");
        var agent = field[me.location!.agentId] ?? throw new InvalidOperationException("The player has no agent in the location.");
        arenaWorld = new ArenaWorld(field, agent, _observer);
        // The menu, and further down hud and madness, receive this presenter while its constructor
        // is still running. Properties assigned later are still null then, so they may keep the
        // reference but must not count on those properties in their own constructors.
        buttonsMenu = new HudMenuPresenter(this, core, flow);
        canvasesController = new ArenaCanvasesControllerPresenter(core, arenaWorld, _rps);
        hud = new HudPresenter(core, flow, arenaWorld, this, _rps);
        chat = new ChatPresenter(core.world, flow.chat, flow.notificationManager, flow.soundManager, flow.lang, flow.rps);
        trackedGoalPanel = new TrackedGoalPanelPresenter(
            core, core.world.tasks, flow.rareTick, flow.lang, _observer, flow.popupFactory, flow.soundManager, flow.vibrator, _rps);
        systemInfo = new SystemInfoPresenter(core, flow);
        madness = new MadnessPresenter(this, flow.sharedScenePresenter.banners, flow.soundManager, _rps);
        dialog = new DialogPresenter(flow.soundManager, _rps, flow.lang, arenaWorld, _observer, core);
        // Both builders are made or neither: the pin must be of kind Home and the world must also
        // know a current home.
        if (isHomeLoc && arenaWorld.GetCurrentHome() is { } home)
        {
            buildingBuilder = new BuildingBuilderPresenter(core, flow, arenaWorld, _rps);
            roomBuilder = new RoomBuilderPresenter(core, flow, arenaWorld, home, _rps);
        }

        topLeaderboards = new ArenaTopLeadeboardsPresenter(flow.lbApi);
        // A match without match points leaves matchInfo null, and the view then shows the minimap
        // instead of the match board.
        if (core.world.locationMatch is { entity.matchPoints: { } matchPoints } match)
            matchInfo = new MatchInfoPresenter(core, arenaWorld, match, matchPoints, flow.soundManager, rareTick, _rps);

        musicName = FindPin()?.music?.name ?? "";
    }

    public ArenaWorld arenaWorld { get; }
    public HudMenuPresenter buttonsMenu { get; }
    public ArenaCanvasesControllerPresenter canvasesController { get; }
    public HudPresenter hud { get; }
    public ChatPresenter chat { get; }
    public TrackedGoalPanelPresenter trackedGoalPanel { get; }
    public DialogPresenter dialog { get; }

    /// <summary>Only in the player's own home.</summary>
    public BuildingBuilderPresenter? buildingBuilder { get; }
    public RoomBuilderPresenter? roomBuilder { get; }

    /// <summary>For the places that have a board for them.</summary>
    public ArenaTopLeadeboardsPresenter topLeaderboards { get; }

    /// <summary>Only in a match.</summary>
    public MatchInfoPresenter? matchInfo { get; }

    public ArenaBlockoutPresenter blockout { get; } = new();
    public SystemInfoPresenter systemInfo { get; }
    public MadnessPresenter madness { get; }

    /// <summary>Empty where there is no music.</summary>
    public string musicName { get; }

    public IRareTick rareTick => _rareTickSystem;
    public Task viewReady => _viewReadyTcs.Task;

    /// <summary>A window, the menu, a dialog or a plan for the home lies over it.</summary>
    public bool isCovered => _flow.popup.isAnyOpened || buttonsMenu.isOpened || !arenaWorld.arenaGameMode.IsBattle();

    /// <summary>
    /// Asks for the pin anew on each read, whereas musicName keeps what the constructor found.
    /// </summary>
    public bool isHomeLoc => FindPin()?.kind?.val == PinKind.Home;
    public bool isClanLoc => FindPin()?.kind?.val == PinKind.Clan;

    /// <summary>The template of the place itself.</summary>
    public string locationPrefab => arenaWorld.field.info.prefab?.name ?? throw new InvalidOperationException("The location has no prefab.");

    /// <param name="volume">From 0 to 1.</param>
    public void FadeMusicTo(float volume) => _musicChannel.instance?.FadeTo(volume).Forget();

    /// <summary>
    /// Closes at most one thing per call, the first that is open in this order. With both chat and
    /// emote panel open, the first call closes the chat, the second the panel, and a third returns
    /// false because nothing was left to close.
    /// </summary>
    public override bool TryGoBack()
    {
        Action? close = buttonsMenu.isOpened ? buttonsMenu.OnCloseClicked
            : buildingBuilder is { isVisible: true } ? buildingBuilder.OnCloseClicked
            : roomBuilder is { isVisible: true } ? roomBuilder.OnCloseClicked
            : chat.isOpen ? chat.OnCloseClicked
            : hud.emotePanel.isOpened ? hud.emotePanel.OnToogleClicked
            : null;
        close?.Invoke();
        return close is not null;
    }

    protected override void OnAttached()
    {
        base.OnAttached();
        AddSystems();
        Bind(canvasesController.changedSignal, buttonsMenu.Close);
        Bind(hud.dpad.touched, OnDpadTouched);
        if (!SoundName.IsSoundNull(musicName))
            _musicChannel = _flow.soundManager.Play(musicName, isLoop: true, volume: 0, mixerType: MixerType.Music);
        // Raises the track from the volume 0 it was started with; where no music plays, this does
        // nothing.
        FadeMusicTo(1);

        // Comes after the systems and bindings, so that they are in place before the visit joins.
        _core.ops.Join();
        if (isHomeLoc && _core.world.me.firstDeathMercy?.wasUsed == true)
            ShowMercy().Forget();
    }

    /// <summary>
    /// Both containers belong to the core and the app flow, which were handed in, so this visit
    /// must take its systems out of them.
    /// </summary>
    protected override void OnDetached()
    {
        base.OnDetached();
        _core.extrapSystemContainer.SetSystem(null);
        _flow.arenaLateUpdateSystemContainer.SetSystem(null);
        _musicChannel.instance?.StopWithFade();
    }

    /// <summary>Tracks that a new player has found out how to walk.</summary>
    private void OnDpadTouched()
    {
        // Inclusive: checkpoint 9 is still tracked, 10 is not.
        const int lastCheckpoint = 9;

        if (_core.world.tasks.GetCheckpoint(taskId: 1, step: 1) <= lastCheckpoint)
            _flow.tallyTracker.TrackClientFunnel(TrackTutorialAction.T_1_1_DpadTouch);
    }

    /// <summary>
    /// A player without a pin is looked up under id 0. The result may be null, which the callers
    /// turn into false or no music.
    /// </summary>
    private ITarvexPinInfoEntity? FindPin() => _core.refs.pinInfo[_core.world.me.pin?.id ?? 0];

    /// <summary>Tells new players that going flat for the first time costs them no money.</summary>
    private async Task ShowMercy()
    {
        // Taken before the wait, so that the check below concerns the visit in which the message
        // was opened, not a later one.
        var visit = _flow.popup.visit;
        await _flow.popupFactory.ShowMessage(Lang.Tr(Terms.UiDeathMercy), Lang.Tr(Terms.UiDeathMercyDesc), Lang.Tr(Terms.UiDeathMercyButton));

        // Not acknowledged if the connection was lost before the player had read it: then it is shown again.
        visit.ThrowIfCancellationRequested();
        _core.ops.AckMercy();
    }
}
