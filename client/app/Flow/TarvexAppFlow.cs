/*
 * Constructs the services and presenters of a session and sorts their systems into groups by what
 * drives them. The two flow groups are run by Update and LateUpdate once StartFrames has been
 * called, while the groups set on the core's containers run with the core. Proxy systems hold
 * fixed places in this order, and other objects plug their own systems into them through the
 * container properties. Many objects receive the flow while it is still being built, so the order
 * of assignments decides what they can read.
 */
using Ostrel;
using Tarvex.Core;
using TarvexLib;
using Vessel.Audio;
using ITimer = Ostrel.ITimer;

namespace Game;

/// <summary>
/// Makes everything that lives as long as the game, and hands it to the screens. Systems run in the order in which they stand here.
/// </summary>
public sealed partial class TarvexAppFlow
{
    private readonly ITarvexCore _core;
    private readonly CompoundSystem _updateFlowSystem = new();
    private readonly CompoundSystem _lateUpdateFlowSystem = new();
    /// <summary>
    /// Made in the constructor and placed in a group there, though what they run is set later
    /// through SetSystem. This keeps a plugged-in system at a known point of the frame or tick.
    /// </summary>
    private readonly SafeProxySystem _playerPopupClientProxySystem;
    private readonly SafeProxySystem _popupAnimationProxySystem;
    private readonly SafeProxySystem _arenaLateUpdateProxySystem;
    private readonly SafeProxySystem _sharedUpdateProxySystem;
    private readonly ReactiveNodeSystem _rps;
    private readonly TarvexRunnerSystem _runner;
    private readonly ScheduleSystem _scheduleSystem = new();
    /// <summary>
    /// Handed in and not made here, because the start screen and the location screen already wait
    /// on the same one. It only gets its turn in the flow's update group.
    /// </summary>
    private readonly AsyncDelaySystem _delaySystem;

    /// <summary>
    /// Where this is passed on, the receiver may keep it, but must not read in its own constructor
    /// what is assigned further down. PopupFactory, for example, gets the flow while bankController
    /// and sceneManager are still null. The properties with initializers, intent and lockManager,
    /// are there from the beginning, since initializers run before this body.
    /// </summary>
    public TarvexAppFlow(
        ITarvexCore core, ITarvexNetwork net, SoundManager soundManager, AssetProvider<SoundClip> musicProvider, ISceneLoader sceneLoader,
        ILangManager lang, PlatformController platform, StartScreenPresenter startScreen, LocationScreenPresenter locationScreen,
        IQzLogger logger,
        ITimer timer, AsyncDelaySystem delaySystem)
    {
        (_core, this.net, this.logger, this.timer, _delaySystem) = (core, net, logger, timer, delaySystem);
        (this.lang, this.soundManager, this.platform) = (lang, soundManager, platform);
        soundManager.Init(new AudioProvider(), musicProvider, logger);

        // One object stands behind both properties, so what is registered through one interface is
        // seen through the other.
        var notifications = new NotificationManager(logger);
        (notificationManager, notificationRegistry) = (notifications, notifications);
        _rps = new ReactiveNodeSystem(logger);
        popup = new TarvexPopupManager(logger);
        popupFactory = new PopupFactory(this, core);
        bankController = new BankController(core, this);
        bankInviteManager = new BankInviteManager(core, popupFactory);
        tip = new TooltipPresenter(core);
        playerPopup = new PlayerPopupManager(core, this);
        // The concrete type stays in a local because the manager is also a system and goes into
        // the server group below, while screens see only IChatManager. The clan manager is treated
        // alike and runs in the client group.
        var chatManager = new ChatManager(core);
        chat = chatManager;
        var clanManager = new ClanManager(core);
        clans = clanManager;

        var applicationTracker = new ApplicationTracker(core, logger);
        (tracker, tallyTracker) = (applicationTracker, applicationTracker.tally);
        // Needs tracker and popupFactory, which are set above, and must itself come before the two
        // APIs below, which take its creds.
        _runner = new TarvexRunnerSystem(this, core, popupFactory, platform, net, logger, tracker, delaySystem);
        lbApi = new LeaderboardsApi(core, net, _runner.creds, logger);
        tradesController = new TradesController(core, new TradesApi(core, net, _runner.creds, logger));
        platform.SetFlow(this);
        startScreen.SetRunner(_runner);

        var rareTickSystem = new RareTickSystem();
        var multitouchSystem = new MultitouchSystem(popup);
        var clientObserverSystem = new ReactiveSystem();
        (rareTick, mtouch, clientObserver) = (rareTickSystem, multitouchSystem, clientObserverSystem);
        sharedScenePresenter = new SharedScenePresenter(this);
        vibrator = new Vibrator(platform);
        pushNotifications = new PushNotificationManager(core, platform);
        // Has two turns: in each frame through the update group, and first in each server tick.
        // There it stands before its own server proxy, so a change of scene is dealt with before
        // the systems of the scene run.
        var sceneChangeSystem = new SceneChangeSystem(
            core, sceneLoader, new SceneFactory(core, this), popup, delaySystem, startScreen, locationScreen, clanManager,
            applicationTracker, lockManager, logger);
        sceneManager = sceneChangeSystem;

        // The proxies must exist when the constructor ends, because the view's Init plugs the
        // popup animation in right after it.
        _playerPopupClientProxySystem = new SafeProxySystem(logger);
        _popupAnimationProxySystem = new SafeProxySystem(logger);
        _arenaLateUpdateProxySystem = new SafeProxySystem(logger);
        _sharedUpdateProxySystem = new SafeProxySystem(logger);

        // Made after the other services and the proxies, so its constructor finds them assigned.
        // The groups are still empty at this point.
        tutor = new Tutor(core, this);

        // Each frame, from the start on.
        Fill(_updateFlowSystem,
            new PlatformInputSystem(this), _runner, _delaySystem, _scheduleSystem, sceneChangeSystem, soundManager.soundSystems,
            _sharedUpdateProxySystem, new TechLogsSystem(core, this));
        // The reactive nodes come last, so that they take in what the popup animation and the
        // arena changed in the same frame.
        Fill(_lateUpdateFlowSystem, _popupAnimationProxySystem, _arenaLateUpdateProxySystem, _rps);

        // While the core runs: in each frame, in each tick of the server, in each tick of the client.
        var frameSystems = Fill(new CompoundSystem(), rareTickSystem, multitouchSystem, sceneChangeSystem.sceneUpdateProxySystem);
        core.updateSystemContainer.SetSystem(frameSystems);
        // clientObserverSystem closes this group and the client group as well. Observers thus hear
        // of changes after the other systems of either tick have run; a system added behind it
        // would have its changes noticed only at the next turn.
        core.serverSystemContainer.SetSystem(Fill(new CompoundSystem(),
            sceneChangeSystem, sceneChangeSystem.sceneServerProxySystem, new TrackLoadSystem(core, this, tallyTracker), chatManager,
            new EventObserveSystem<ITarvexUserEventEntity>(core.world.events)
                .AddListener(new LevelUpEventListener(core, this))
                .AddListener(new DiaryLevelUpEventListener(core, this))
                .AddListener(new TaskFinishedEventListener(core, this))
                .AddListener(new TaskStartedEventListener(core, this))
                .AddListener(new SavingEventListener(this))
                .AddListener(new MatchAtRiskEventListener(core, this))
                .AddListener(new ClanLostEventListener(this))
                .AddListener(new TookOverEventListener(_runner))
                .AddListener(new MatchFinishedEventListener(core.world, intent))
                .AddListener(new GoalFinishedEventListener(soundManager)),
            clientObserverSystem));
        // Two of these systems act on the intent entity that the screens write to. The tutor and
        // the clan manager stand before the observer, so their changes are reported in the same
        // tick.
        core.clientSystemContainer.SetSystem(Fill(new CompoundSystem(),
            sceneChangeSystem.sceneClientProxySystem, _playerPopupClientProxySystem,
            new DeathPopupSystem(core.world, popup, popupFactory, vibrator),
            new CloseDeathPopupIntentSystem(core.world, intent, delaySystem),
            new OpenMatchRewardPopupIntentSystem(core.world, intent, sceneManager, popupFactory),
            tutor, clanManager,
            clientObserverSystem));
        core.beforeSystemContainer.SetSystem(sceneChangeSystem.sceneBeforeProxySystem);
        core.earlyUpdateSystemContainer.SetSystem(sceneChangeSystem.sceneEarlyUpdateProxySystem);
        core.AddTracker(applicationTracker);
        // Ends the constructor for players. Setup that everyone needs must stand above this line.
        if (!Deployment.current.isForDevelopers)
            return;

        frameSystems.Add(new EditorKeysSystem(core, this));
        core.AddTracker(new ConsoleTracker(core, logger));
    }

    /// <summary>The shop is closed in this session.</summary>
    public bool isBankDisabled { get; set; }

    public IQzLogger logger { get; }
    public ITimer timer { get; }
    /// <summary>
    /// Runs in the flow's update group, so jobs wait for StartFrames. ProtoApp schedules SetVolumes
    /// before loading, and it is carried out only when frames run.
    /// </summary>
    public IScheduler scheduler => _scheduleSystem;
    public IAsyncDelayer delayer => _delaySystem;
    public IRareTick rareTick { get; }
    public IMultitouch mtouch { get; }

    /// <summary>Tells of changes in the simulation.</summary>
    public ITickChangingObserver clientObserver { get; }

    /// <summary>Redraws the screens.</summary>
    public IReactiveNodeSystem rps => _rps;

    public ITarvexNetwork net { get; }
    public ITarvexRunner runner => _runner;
    public IAuthApi authApi => _runner.authApi;
    public ILeaderboardApi lbApi { get; }
    public ITradesController tradesController { get; }
    public PlatformController platform { get; }
    public ITrackerClient tracker { get; }
    public TallyTracker tallyTracker { get; }

    /// <summary>What the player wants: screens write it down here, systems see to it.</summary>
    public IntentEntity intent { get; } = new IntentSpace().CreateEntity();

    public ISceneManager sceneManager { get; }
    public LockManager lockManager { get; } = new();
    public Tutor tutor { get; }
    public TarvexPopupManager popup { get; }
    public PopupFactory popupFactory { get; }
    public BankController bankController { get; }
    public BankInviteManager bankInviteManager { get; }
    public PlayerPopupManager playerPopup { get; }
    public TooltipPresenter tip { get; }
    public IChatManager chat { get; }
    public IClanManager clans { get; }
    public INotificationManager notificationManager { get; }
    public INotificationRegistry notificationRegistry { get; }
    public ISoundManager soundManager { get; }
    public IVibrator vibrator { get; }
    public IPushNotificationManager pushNotifications { get; }
    public ILangManager lang { get; }
    public SharedScenePresenter sharedScenePresenter { get; }

    /// <summary>The player popup plugs its systems in here while it is open.</summary>
    public ISystemContainer playerPopupClientProxySystem => _playerPopupClientProxySystem;

    /// <summary>
    /// The view's Init puts the PopupAnimationSystem here. It runs first in each late update, and
    /// once more whenever ForceUpdatePopups is called.
    /// </summary>
    public ISystemContainer popupAnimationSystemContainer => _popupAnimationProxySystem;

    /// <summary>What the arena does after all updates.</summary>
    public ISystemContainer arenaLateUpdateSystemContainer => _arenaLateUpdateProxySystem;

    /// <summary>
    /// Runs in the flow's own update group, after scene changes and sound, and so does not depend
    /// on the core running.
    /// </summary>
    public ISystemContainer sharedUpdateSystemContainer => _sharedUpdateProxySystem;

    /// <summary>
    /// Adds the systems in the order given, which is the order of their turns, and returns the same
    /// group, so that a new one can be filled within a call.
    /// </summary>
    private static CompoundSystem Fill(CompoundSystem group, params ReadOnlySpan<ISystem> systems)
    {
        foreach (var system in systems)
            group.Add(system);
        return group;
    }
}
