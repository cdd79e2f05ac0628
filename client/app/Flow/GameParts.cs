/*
 * Wires up the client in one constructor: services are bound in the static container, the core is
 * resolved from it, and the loading screens, the flow and the view are put together after it. Load
 * then brings in the flow's data, and after that the view's assets. No frames run here: the owner
 * calls the flow's Update and LateUpdate, which do nothing until StartFrames.
 */
using Ostrel;
using Ostrel.Net;
using Tarvex.Core;
using TarvexLib;
using Vessel.Audio;
using Vessel.Render;
using ITimer = Ostrel.ITimer;

namespace Game;

/// <summary>The client, put together. The game, the gallery and the tests differ in what they bring along, and in who runs the frames.</summary>
public sealed class GameParts
{
    private readonly TarvexAppView _view = new();

    public GameParts(
        IQzLogger logger, ITimer timer, ITarvexNetwork net, IVeskNetClient transport, ILangManager lang, PlatformController platform,
        SoundManager sound, Camera uiCamera)
    {
        var container = QzInject.StaticContainer;
        container.Bind(logger);
        container.Bind(timer);
        container.Bind(transport);
        container.Bind(lang);
        container.Bind(platform);
        // Bound before Init has run, so code that resolves the view during this constructor can
        // find its properties still null.
        container.Bind(_view);
        container.Bind<ISoundManager>(sound);
        container.Bind<IQzRandomProvider, QzRandomProvider>();
        TarvexCoreProvider.Bind(container, TarvexEnviroment.Production);
        core = container.Resolve<ITarvexCore>()!;

        var delaySystem = new AsyncDelaySystem(timer);
        var music = new AssetProvider<SoundClip>();
        startScreen = new StartScreenPresenter(delaySystem, platform);
        locationScreen = new LocationScreenPresenter(core, lang, delaySystem);
        flow = new TarvexAppFlow(
            core, net, sound, music, new SceneLoader(_view, sound, logger), lang, platform, startScreen, locationScreen, logger, timer, delaySystem);
        // Comes last, since Init reads services from the finished flow. The view's music registry
        // is the provider that the flow gave to the sound manager.
        _view.Init(flow, music, uiCamera, logger);
    }

    public ITarvexCore core { get; }
    public StartScreenPresenter startScreen { get; }
    public LocationScreenPresenter locationScreen { get; }
    public TarvexAppFlow flow { get; }
    /// <summary>
    /// Null until Load has instantiated the shared scene.
    /// </summary>
    public SharedSceneView sharedSceneView => _view.sharedSceneView;

    /// <summary>Everything that must be there before the flow can start.</summary>
    public async Task Load()
    {
        using (new TarvexStopwatch("flow loading"))
            await flow.Load();
        using (new TarvexStopwatch("view loading"))
            await _view.Load(flow);
    }
}
