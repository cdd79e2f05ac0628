using Ostrel;
using Ostrel.Net;
using TarvexLib;
using Vessel.Audio;
using Vessel.Render;
using Vessel.Scene;
using Vessel.Storage;

namespace Game;

/// <summary>
/// Where the engine meets the game: builds everything from the first frame to the start of the connection, and passes on frames, pauses and
/// the end.
/// </summary>
public sealed class ProtoApp : Component
{
    private const int NormalFrameRate = 30;
    private const int HighFrameRate = 60;

    // Long enough that dragging a slider does not save at every step.
    private const float SecondsBetweenSaves = 3;

    private double _savedAt;

    public required Camera uiCamera { get; init; }
    public required SoundManager soundManager { get; init; }
    public required Transform loadingScreenRoot { get; init; }
    public required PlatformController platform { get; init; }
    public required IQzLogger logger { get; init; }

    /// <summary>False when the game already runs with the same files: two of them would throw each other out.</summary>
    public required bool isOnlyOne { get; init; }

    internal TarvexAppFlow? flow { get; private set; }

    /// <summary>Builds the game's root object, which is there before any scene.</summary>
    public static SceneObject Build(PlatformController platform, IQzLogger logger, bool isOnlyOne) => new Template("Game", () =>
    {
        var listener = new AudioListener();
        var sound = new SoundManager { defaultAudioListener = listener };
        var uiCamera = new Camera { isEnabled = false, flatSize = 1 };
        var loadingScreens = new SceneObject("Loading screens");
        var app = new ProtoApp
        {
            uiCamera = uiCamera, soundManager = sound, loadingScreenRoot = loadingScreens.transform, platform = platform, logger = logger,
            isOnlyOne = isOnlyOne,
        };
        return new SceneObject
        {
            parts = { app, uiCamera },
            children = { new SceneObject("Sound") { parts = { sound, listener } }, loadingScreens },
        };
    }).Create();

    protected override void OnAwake() => StartGame().Forget();

    protected override void OnUpdate()
    {
        flow?.Update();
        if (Time.time - _savedAt < SecondsBetweenSaves)
            return;

        _savedAt = Time.time;
        Preferences.Save();
        flow?.KeepAccount();
    }

    protected override void OnLateUpdate() => flow?.LateUpdate();

    protected override void OnPause(bool isPaused)
    {
        if (isPaused)
        {
            ScheduleReminders();
            return;
        }

        TallyTracker.pauseCounter++;
        flow?.pushNotifications.SetNotificationLaunchId();
        ClearReminders();
    }

    protected override void OnFocus(bool hasFocus)
    {
        // The pointer may be elsewhere by now, so its tooltip is out of date.
        if (hasFocus)
            flow?.tip.Hide();
    }

    protected override void OnQuit() => ScheduleReminders();

    private async Task StartGame()
    {
        LocalSettings.IsFps60Lock.changedSignal.Bind(OnFpsChanged);
        LocalSettings.IsLowGraphics.changedSignal.Bind(OnGraphicChanged);
        LocalSettings.HasRoughEdges.changedSignal.Bind(OnGraphicChanged);

        var timer = new QzUtcTimer();
        var transport = new VeskNetClient(timer, logger, new VeskNetSocketFactory(), isBlocking: false);
        transport.Start(0);
        var net = new TarvexNetwork(logger);
        var lang = new LangManager(net, LangExtensions.langInfos, DeviceLang.Find());
        var game = new GameParts(logger, timer, net, transport, lang, platform, soundManager, uiCamera);
        try
        {
            (await CreateScreen<StartScreenView>(StartScreenView.TemplateName)).Attach(game.startScreen);
            game.startScreen.ShowImmediate();
            (await CreateScreen<LocationScreenView>(LocationScreenView.TemplateName)).Attach(game.locationScreen);

            flow = game.flow;
            flow.PrepareScene();
            flow.scheduler.ScheduleNextTick(soundManager.SetVolumes);
            await game.Load();
            ClearReminders();
            logger.Log("Notifications rescheduled");
            await (isOnlyOne ? flow.Start() : flow.EndSecondStart());
        }
        catch (Exception problem)
        {
            logger.LogException(problem, "The game does not start");
            game.startScreen.ShowProblem($"The game cannot start: {problem.Message}");
        }
    }

    private async Task<T> CreateScreen<T>(string template) where T : class =>
        (await FetchablesHelpers.SafeInstantiateAsync(template, loadingScreenRoot)).go!.Get<T>()!;

    // Reminders get their texts now, and not when they show, so the texts must be loaded.
    private void ScheduleReminders()
    {
        if (flow is { lang.isLoaded: true })
            flow.pushNotifications.ScheduleLocalNotifications();
    }

    private void ClearReminders()
    {
        flow?.pushNotifications.CancelAllLocalNotifications();
        flow?.pushNotifications.ClearAllNotifications();
    }

    private void OnGraphicChanged()
    {
        RenderWorld.globals.Switch(ShaderGlobals.Low, LocalSettings.IsLowGraphics);
        RenderWorld.globals.Switch(ShaderGlobals.Rough, LocalSettings.HasRoughEdges);
    }

    private void OnFpsChanged() => Loop.frameCap = LocalSettings.IsFps60Lock ? HighFrameRate : NormalFrameRate;
}
