/*
 * Loads a location, shows it and binds the views of the arena to their presenters.
 * ISceneView.Attach awaits Load, and only then does the inherited Attach lead to OnAttached, which
 * already relies on _locationView. InitViewSystems also needs what Load has set, so it must run
 * after it. Load fills lists of the ArenaWorld, and Unload empties the space and releases the
 * assets, both after a failed load and when the view is detached.
 */
using System.Numerics;
using Ostrel;
using Tarvex.Core;
using TarvexLib;
using Vessel.Audio;
using Vessel.Render;
using Vessel.Scene;
using Vessel.Ui;

namespace Game;

/// <summary>The scene around a location: camera, light and canvases. It loads the location and all that stands there before it attaches itself.</summary>
public sealed partial class ArenaSceneView : TarvexView<ArenaScenePresenter>, ISceneView, IArenaSceneView, INotifyAreaView
{
    /// <summary>
    /// Label of the asset group that is loaded for each visit; the clan group is added only where
    /// isClanLoc holds.
    /// </summary>
    private const string ArenaLabel = "arena";
    private const string ClanLabel = "clan";
    /// <summary>
    /// Handed over for each type in Messages separately, so it is a figure per type, not for all of
    /// them together.
    /// </summary>
    private const uint MessagesAtOnce = 10;

    /// <summary>The messages that float over a location.</summary>
    private static readonly NotificationType[] Messages =
    [
        NotificationType.MeDamagePoints, NotificationType.EnemyDamagePoints, NotificationType.HealPoints, NotificationType.DiaryExperiencePoints,
        NotificationType.CritPoints, NotificationType.ExperiencePoints, NotificationType.MatchPtsPoints, NotificationType.Miss,
        NotificationType.ArenaNotify, NotificationType.Speech,
    ];

    private QzInject.Lazy<TarvexAppView> _lazyView;
    /// <summary>
    /// Kept apart from world.fetchableAssets because it loads through the music registry, not the
    /// world's asset provider. Unload must therefore release it by itself; it is null where there
    /// is no music.
    /// </summary>
    private TarvexFetchableAsset<SoundClip>? _musicAsset;
    /// <summary>
    /// Null before Load, and afterwards too if the location's template has no LocationView. That is
    /// why its readers fall back to defaults.
    /// </summary>
    private LocationView? _locationView;
    /// <summary>
    /// Made only when there is a LocationView to give its size, so the minimap camera system may
    /// receive null.
    /// </summary>
    private SceneObject? _minimapGround;

    public required ArenaView_CameraSystem.Config cameraConfig { get; init; }
    public required ArenaView_MinimapCameraSystem.Config minimapCameraConfig { get; init; }
    public required WeatherControl weather { get; init; }
    public required AudioListener audioListener { get; init; }

    public required HudView hudView { get; init; }
    public required ArenaBlockoutView blockoutView { get; init; }
    public required MadnessView madnessView { get; init; }
    public required SystemInfoView systemInfoView { get; init; }
    public required TrackedGoalPanelView trackedGoalPanelView { get; init; }
    public required DialogView dialogView { get; init; }

    /// <summary>For places that say nothing about it.</summary>
    public CameraParams cameraParams { get; init; } = new(size: 17);

    public required Canvas underHudCanvas { get; init; }
    public required Canvas hudCanvas { get; init; }

    public required HudMenuView buttonsMenu { get; init; }
    public required ChatView chatView { get; init; }
    public required Canvas matchCanvas { get; init; }
    public required MatchInfoView matchInfoView { get; init; }
    public required ArenaTopLeadeboardsView topLeaderboardsView { get; init; }

    /// <summary>In a match its board lies there.</summary>
    public required SceneObject minimapPanel { get; init; }
    public required Canvas nickCanvas { get; init; }
    public required Canvas dialogCanvas { get; init; }
    public required Canvas blockoutCanvas { get; init; }
    public required Canvas notificationCanvas { get; init; }
    public required Canvas buildingBuilderCanvas { get; init; }
    public required Canvas roomBuilderCanvas { get; init; }
    public required Canvas screenInputCanvas { get; init; }
    public required BuildingBuilderView buildingBuilderView { get; init; }
    public required RoomBuilderView roomBuilderView { get; init; }

    /// <summary>Where messages of the arena appear.</summary>
    public required RectTransform notifyPoint { get; init; }

    // Nothing to do: the canvases do not need the camera.
    public void Init(Camera uiCamera)
    {
    }

    /// <summary>
    /// Only diary experience has a place of its own, the middle of the diary button; other types
    /// and null give zero. With localMin (-50, -20) and size (100, 40) the middle is (0, 0) in the
    /// button's space, which its matrix then turns into a world position.
    /// </summary>
    public Vector3 GetNotifyPos(Enum? notifyType)
    {
        if (notifyType is not NotificationType.DiaryExperiencePoints)
            return Vector3.Zero;

        var button = hudView.diaryButton.sceneObject;
        return Vector3.Transform((button.rect.localMin + button.rect.size / 2).ToV3(), button.transform.localToWorld);
    }

    /// <summary>
    /// Gives the world its places in the scene first, then loads, then attaches. If loading throws,
    /// the caller gets the same exception after the clean-up.
    /// </summary>
    async Task ISceneView.Attach(IScenePresenter scenePresenter)
    {
        var presenter = (ArenaScenePresenter)scenePresenter;
        var world = presenter.arenaWorld;
        (world.parent, world.notifyPoint, world.healthCanvasRoot) = (transform, notifyPoint.transform, nickCanvas.transform);
        try
        {
            await Load(presenter);
        }
        catch
        {
            // A view that was never attached is not detached either, so this must be done here.
            Unload(world);
            throw;
        }

        Attach(presenter);
    }

    /// <summary>What moves and draws in each frame, in its order.</summary>
    public void InitViewSystems(ITarvexCore core, CompoundSystem updateSystem, CompoundSystem lateUpdateSystem, ArenaWorld world, TarvexAppFlow flow)
    {
        // A location without its own weather keeps the config that the control already has.
        weather.config = _locationView?.weatherConfig ?? weather.config;
        // Movement is added before aim, target and camera, so that these work with the positions
        // of the same frame.
        updateSystem.Add(new ArenaView_MovementSystem(world.arenaSpace, core.time));
        updateSystem.Add(new ArenaView_DrawAimSystem(world, _presenter.hud.grenadeButton));
        updateSystem.Add(new ArenaView_DrawTargetSystem(world));
        // The location's camera parameters win; the view's own are used only if it has none.
        updateSystem.Add(new ArenaView_CameraSystem(
            world, world.camFollowEntity, _locationView, _locationView?.cameraParams ?? cameraParams, cameraConfig));
        updateSystem.Add(new ArenaView_MinimapCameraSystem(world, minimapCameraConfig, _minimapGround));
        updateSystem.Add(new ArenaView_DrawMinimapSystem(world));
        updateSystem.Add(new ArenaView_DrawTaskRouteSystem(world));
        updateSystem.Add(new ArenaView_DayTimeSystem(core.world, weather));

        updateSystem.Add(new ArenaView_ProgressSystem(world, cameraConfig.camera, underHudCanvas));
        updateSystem.Add(new ArenaView_ConversationsSystem(world));

        foreach (var type in Messages)
        {
            // What people say belongs to the place: it must not cover what the player needs.
            var canvas = type == NotificationType.Speech ? underHudCanvas : notificationCanvas;
            // One factory per type, because the config carries the canvas, and speech uses a
            // different one from the rest.
            var factory = new NotificationSystemsFactory(
                world.assetProvider, flow.notificationRegistry, new NotificationConfig(canvas, canvas.transform, cameraConfig.camera));
            updateSystem.Add(factory.CreateViewSystem(type, MessagesAtOnce));
        }

        ArenaView_FpsAdjustSystem.Add(updateSystem, core, _presenter, flow.notificationManager);

        // The badges and timers take the camera as an argument, so they belong in the late update,
        // once the camera system of the normal update has moved it.
        lateUpdateSystem.Add(new ArenaView_DrawNickBadgeSystem(world, nickCanvas, cameraConfig.camera));
        lateUpdateSystem.Add(new ArenaView_DrawWorkbenchBadgeSystem(world, nickCanvas, cameraConfig.camera));
        lateUpdateSystem.Add(new ArenaView_DrawExplodeTimerSystem(world, nickCanvas, cameraConfig.camera));
        lateUpdateSystem.Add(new ArenaHideAgentByRoofSystem(world.arenaSpace));
        lateUpdateSystem.Add(new ArenaView_CameraSwitchSystem(flow.popup, cameraConfig.camera, minimapCameraConfig.camera));
    }

    protected override void OnAttached()
    {
        base.OnAttached();
        Bind(buttonsMenu, _presenter.buttonsMenu);
        Bind(hudView, _presenter.hud);
        Bind(sceneObject.Get<ArenaCanvasesControllerView>()!, _presenter.canvasesController);
        Bind(chatView, _presenter.chat);
        Bind(trackedGoalPanelView, _presenter.trackedGoalPanel);
        Bind(dialogView, _presenter.dialog);
        Bind(blockoutView, _presenter.blockout);
        Bind(madnessView, _presenter.madness);
        Bind(systemInfoView, _presenter.systemInfo);
        // Minimap and match board take the same place, so exactly one of them is active, depending
        // on matchInfo.
        minimapPanel.SetActive(_presenter.matchInfo is null);
        matchInfoView.sceneObject.SetActive(_presenter.matchInfo is not null);
        if (_presenter.matchInfo is { } match)
            Bind(matchInfoView, match);
        // Hidden by default. It is initialised and bound only if the location names a place for
        // the winners' board, and Init must come before Bind.
        topLeaderboardsView.SetVisible(false);
        if (_locationView?.winnersPlace is { } board)
        {
            topLeaderboardsView.Init(board, nickCanvas, cameraConfig.camera);
            Bind(topLeaderboardsView, _presenter.topLeaderboards);
        }

        AttachBuilders(_presenter.arenaWorld);
        // Each of these assets gets a fresh arena entity, which is not linked to any entity of the
        // field.
        foreach (var asset in _locationView?.arenaOnlyAssets ?? [])
            asset.Init(_presenter.arenaWorld.CreateArenaEntity());
    }

    /// <summary>
    /// Unload needs _presenter, so it comes before the base class detaches.
    /// </summary>
    protected override void OnDetached()
    {
        Unload(_presenter.arenaWorld);
        base.OnDetached();
    }

    /// <summary>
    /// Both views are created and initialised in every location, but bound only if their presenter
    /// exists. Outside the player's home the touch area is switched off as well, since only the
    /// building builder uses it.
    /// </summary>
    private void AttachBuilders(ArenaWorld world)
    {
        screenInputCanvas.sceneObject.SetActive(_presenter.buildingBuilder is not null);
        buildingBuilderView.EnsureCreated();
        roomBuilderView.EnsureCreated();
        buildingBuilderView.Init(world, cameraConfig.camera);
        roomBuilderView.Init(world, cameraConfig.camera);
        if (_presenter.buildingBuilder is { } buildingBuilder)
            Bind(buildingBuilderView, buildingBuilder);
        if (_presenter.roomBuilder is { } roomBuilder)
            Bind(roomBuilderView, roomBuilder);
    }

    /// <summary>
    /// The order is fixed: the list of assets is filled first, then loaded, then the pool and the
    /// copy of the location take their templates from the provider.
    /// </summary>
    private async Task Load(ArenaScenePresenter presenter)
    {
        var world = presenter.arenaWorld;
        world.fetchableAssets.Add(new TarvexFetchableGroup<SceneObject>(ArenaLabel, world.assetProvider));
        if (presenter.isClanLoc)
            world.fetchableAssets.Add(new TarvexFetchableGroup<SceneObject>(ClanLabel, world.assetProvider));
        // Collects the template names of all entities now in the field plus the location's own,
        // without nulls or repeats. Two crates, one entity without a prefab and the location
        // "yard" give "crate" and "yard". Templates needed later are loaded by
        // ArenaWorld.GetAssetAsync, which adds them to the same list.
        foreach (var name in world.field.Select(entity => entity.DeducePrefab()?.identInfo?.name).Append(presenter.locationPrefab).OfType<string>().Distinct())
            world.fetchableAssets.Add(new TarvexFetchableAsset<SceneObject>(name, world.assetProvider));

        // The loads run side by side. WhenAll waits for all of them even if one fails, and then
        // throws, which leads to Unload in Attach.
        using (new TarvexStopwatch("arena assets loading"))
            await Task.WhenAll(world.fetchableAssets.Select(asset => asset.Load()));
        world.arenaPool.AddAllPoolablesFrom(world.assetProvider, transform);

        if (!SoundName.IsSoundNull(presenter.musicName))
        {
            // The registry comes from the app's view, so that must exist by now if the place has
            // music.
            _musicAsset = new TarvexFetchableAsset<SoundClip>(presenter.musicName, _lazyView.instance!.musicRegistry);
            await _musicAsset.Load();
        }

        // Cannot be missing here, because the location's own prefab was among the names loaded
        // above. The copy hangs under this view and so belongs to the scene.
        var location = world.assetProvider.Get(presenter.locationPrefab)!.Copy(transform);
        _locationView = location.Get<LocationView>();
        _locationView?.EnsureCreated();
        if (_locationView is { size: var size })
        {
            _minimapGround = Minimap.BuildGround(location, size);
            // Keeps the ground's local placement, now relative to this view, instead of its place
            // in the world.
            _minimapGround.transform.SetParent(transform, keepsWorldPlace: false);
        }

        // Add throws on a repeated key, so two local assets of one location must not share an
        // object name; otherwise the whole load fails.
        foreach (var asset in location.Get<ILocalAssetProvider>()?.localAssets ?? [])
            world.localAssets.Add(asset.sceneObject.name, asset);
        world.floorStep = _locationView?.step;
        world.conversations.AddRange(_locationView?.conversationViews ?? []);
    }

    /// <summary>
    /// May run after a load that stopped at any step, so it must not assume that the music or any
    /// other asset is there. The entities are cleared before the assets they were made from are
    /// released.
    /// </summary>
    private void Unload(ArenaWorld world)
    {
        world.parent = null;
        world.arenaSpace.Clear();
        // Also covers what GetAssetAsync loaded during the visit.
        foreach (var asset in world.fetchableAssets)
            asset.Unload();
        _musicAsset?.Unload();
    }
}
