using Ostrel;
using Tarvex.Core;
using TarvexLib;
using Vessel.Scene;

namespace Game;

/// <summary>Decides which scene must be up, and switches to it behind a loading screen.</summary>
public sealed class SceneChangeSystem(
    ITarvexCore core, ISceneLoader sceneLoader, ISceneFactory sceneFactory, TarvexPopupManager popupManager, IAsyncDelayer delayer,
    LoadingScreenPresenter startScreen, LocationScreenPresenter locScreen, IClanManager clans, ApplicationTracker tracker,
    LockManager lockManager, IQzLogger logger)
    : IExecuteSystem, ISceneManager
{
    private const int ViewReadySeconds = 5;
    private const int PauseAfterFailureMs = 1000;

    // A scene that fails in each frame would only show its loading screen.
    private const double LeastSecondsBetweenRepairs = 10;

    private uint _locHash;
    private bool _needReload;
    private bool _hasFailed;
    private double _repairedAt = double.NegativeInfinity;

    public ProxySystem sceneClientProxySystem { get; } = new();
    public ProxySystem sceneServerProxySystem { get; } = new();
    public ProxySystem sceneUpdateProxySystem { get; } = new();
    public ProxySystem sceneEarlyUpdateProxySystem { get; } = new();
    public ProxySystem sceneBeforeProxySystem { get; } = new();

    public IScenePresenter? currentScene { get; private set; }
    public SceneType currentSceneType { get; private set; }
    public bool isLoading { get; private set; }

    private bool isOnline => core.sessionStatus == SessionStatus.Online;

    public void ReloadScene() => _needReload = true;

    /// <summary>Called in each frame and in each tick of the server.</summary>
    public void Execute()
    {
        if (isLoading)
        {
            _needReload |= !isOnline && currentSceneType != SceneType.None;
            return;
        }

        if (!isOnline)
        {
            if (currentSceneType == SceneType.None)
                return;

            logger.Log("Client is not online, swithing to empty scene");
            SwitchScene(SceneType.None);
            return;
        }

        var me = core.world.me;
        var wanted = ChooseScene(me);
        var locHash = core.GetCurrentLocationHash();
        if (wanted != currentSceneType || wanted == SceneType.Arena && locHash != _locHash)
        {
            _locHash = locHash;
            if (wanted == SceneType.Arena)
                logger.Log("Client is online, swithing to arena scene");
            SwitchScene(wanted);
        }
        else if (me.created is not null && (_needReload || NeedsRepair()))
        {
            _needReload = false;
            SwitchScene(currentSceneType);
        }
    }

    /// <summary>The scene is built anew, but not again and again.</summary>
    internal void OnSceneFailed(Exception problem)
    {
        // Logged once until then, since it may fail in each frame.
        if (!_hasFailed)
            logger.LogException(problem, $"{currentSceneType} scene failed");
        _hasFailed = true;
    }

    private bool NeedsRepair()
    {
        if (!_hasFailed || Time.realtime - _repairedAt < LeastSecondsBetweenRepairs)
            return false;

        _repairedAt = Time.realtime;
        return true;
    }

    private SceneType ChooseScene(ITarvexUserEntity me)
    {
        if (me.created is null)
            return SceneType.Creation;
        if (core.world.locations[me.location?.locId ?? 0] is not null)
            return SceneType.Arena;

        // With a new character, the player waits in the creation scene for the first location.
        return currentSceneType == SceneType.Creation ? SceneType.Creation : SceneType.Map;
    }

    /// <summary>False if the player has gone elsewhere since the scene was chosen: a place that was left can't be shown any more.</summary>
    private bool IsWanted(SceneType target) =>
        isOnline && ChooseScene(core.world.me) == target && (target != SceneType.Arena || core.GetCurrentLocationHash() == _locHash);

    private async void SwitchScene(SceneType target)
    {
        logger.Log($"SwitchScene started from {currentSceneType} to {target}");
        TrackLoading(target, TrackAction.Start);
        currentScene = null;
        isLoading = true;
        currentSceneType = target;
        try
        {
            if (await Load(target))
                logger.Log($"SwitchScene finished to {target}");
            else
                currentSceneType = SceneType.None;
        }
        catch (Exception problem)
        {
            var isProblem = IsWanted(target);
            SetGroups(null);
            currentSceneType = SceneType.None;
            if (isProblem)
            {
                logger.LogException(problem, "Failed to create scene");
                await delayer.DelayMs(PauseAfterFailureMs);
            }
        }
        finally
        {
            isLoading = false;
        }
    }

    /// <returns>False if there is no scene to show now.</returns>
    private async Task<bool> Load(SceneType target)
    {
        SetGroups(null);
        _hasFailed = false;
        popupManager.HideAll();
        // The start screen covers everything: no other loading screen would be seen behind it.
        if (!startScreen.isVisible)
            await (target == SceneType.Creation ? startScreen : locScreen).Show();
        await sceneLoader.UnloadScene();
        lockManager.Reset();
        if (target == SceneType.None)
            return false;

        if (core.world.me.reconnect is not null)
        {
            core.Reload();
            return false;
        }

        // A late frame reads many states, and an early one may have chosen the scene: the newest one decides.
        await Time.NextFrame();
        if (!IsWanted(target))
            return false;

        var presenter = sceneFactory.GetScenePresenter(target);
        using (new TarvexStopwatch($"{target} scene loading"))
            await sceneLoader.LoadScene(target, presenter);
        SetGroups(presenter);

        if (presenter is IWaitingScene waiting)
            await waiting.viewReady.WithTimeout(ViewReadySeconds);
        await Task.WhenAll(startScreen.Hide(), locScreen.Hide());
        clans.Actualize();
        currentScene = presenter;
        TrackLoading(target, TrackAction.Finish);
        return true;
    }

    private void SetGroups(IScenePresenter? scene)
    {
        Set(sceneBeforeProxySystem, scene?.beforeSystem);
        Set(sceneUpdateProxySystem, scene?.updateSystem);
        Set(sceneClientProxySystem, scene?.clientSystem);
        Set(sceneServerProxySystem, scene?.serverSystem);
        Set(sceneEarlyUpdateProxySystem, scene?.earlyUpdateSystem);

        void Set(ProxySystem slot, ISystem? group) => slot.SetSystem(group is null ? null : new SceneProxySystem(group, this));
    }

    private void TrackLoading(SceneType target, TrackAction action)
    {
        if (target == SceneType.Arena)
            tracker.tally.TrackLocationLoading(action, (int)(core.world.me.pin?.id ?? 0), (int)core.rtt);
    }
}
