using Ostrel;
using Ostrel.Net;
using Tarvex.Core;
using TarvexLib;
using Vessel.Assets;
using Vessel.Audio;
using Vessel.Gallery;
using Vessel.Scene;
using Vessel.Storage;
using ITimer = Ostrel.ITimer;

namespace Game.Gallery;

/// <summary>All services of the game without server and player, for entries that show popups on made-up state.</summary>
public sealed class GalleryGame : Component
{
    private readonly GalleryStage _stage;
    private CompoundSystem[] _scene = [];

    private GalleryGame(TarvexAppFlow flow, TarvexCore core, GalleryStage stage) => (this.flow, this.core, _stage) = (flow, core, stage);

    /// <summary>The code of the language that entries begin in.</summary>
    public static string lang { get; set; } = "en";

    public TarvexAppFlow flow { get; }
    public TarvexCore core { get; }

    /// <summary>The player, to be filled.</summary>
    public UserEntity me => (UserEntity)core.world.me;

    /// <param name="show">Runs when texts and reference data are there.</param>
    public static void Open(GalleryStage stage, Action<GalleryGame> show)
    {
        var container = QzInject.StaticContainer;
        var logger = container.ResolveOrDefault<IQzLogger>() ?? new Logger();
        var timer = new QzUtcTimer();
        var view = new TarvexAppView();
        var net = new FileNetwork();
        var langs = new LangManager(net, LangExtensions.langInfos, lang);
        // An earlier entry may have switched it.
        Preferences.Set(PreferenceKey.CurrLang, langs.GetSystemLangByLangCode(lang));
        container.Bind(logger);
        container.Bind<ITimer>(timer);
        container.Bind(view);
        container.Bind<ILangManager>(langs);
        GameAssets.Add();

        var listener = new AudioListener();
        var sound = new SoundManager { defaultAudioListener = listener };
        stage.Add("Sound").Add(listener).sceneObject.Add(sound);
        container.Bind<ISoundManager>(sound);
        var core = new TarvexCore(
            new TarvexRefsWorld(), timer, logger, new VeskNetClient(timer, logger, new VeskNetSocketFactory(), isBlocking: false),
            TarvexEnviroment.Production);
        var delaySystem = new AsyncDelaySystem(timer);
        var platform = new FakePlatformController(logger);
        container.Bind<PlatformController>(platform);
        var music = new AssetProvider<SoundClip>();
        var flow = new TarvexAppFlow(
            core, net, sound, music, new SceneLoader(view, sound, logger), langs, platform, new StartScreenPresenter(delaySystem, platform),
            new LocationScreenPresenter(core, langs, delaySystem), logger, timer, delaySystem);
        view.Init(flow, music, stage.camera, logger);
        var game = stage.Add("Game").Add(new GalleryGame(flow, core, stage));
        game.Load(view, stage.root.transform, show).Forget();
    }

    /// <summary>The first tasks hide much from new players.</summary>
    public void SkipStory()
    {
        foreach (var task in core.refs.taskInfo)
            ((TaskSpace)core.world.tasks).EnsureEntity(task.id).SetCompleted();
    }

    /// <summary>Shows a scene without the switch, which only works online.</summary>
    public void ShowScene(string template, IScenePresenter scene)
    {
        _stage.camera.isEnabled = false;
        var view = AssetCatalogue.Load<SceneObject>(template).Result.asset.Copy(_stage.root.transform).Get<ISceneView>()!;
        view.Init(_stage.camera);

        // Its music takes longer than the gallery has before it takes a picture, and nobody answers what it asks.
        for (var attaching = view.Attach(scene); !attaching.IsCompleted; Thread.Sleep(1))
        {
            ((TarvexOps)core.ops).Clear();
            Loop.Step(0);
        }

        _scene = [scene.earlyUpdateSystem, scene.beforeSystem, scene.clientSystem, scene.serverSystem, scene.updateSystem];
        foreach (var group in _scene)
            group.Startup();
    }

    protected override void OnUpdate()
    {
        flow.Update();
        // Nothing else happens in this world, so each frame may be a tick.
        foreach (var group in _scene)
            group.Execute();
    }

    protected override void OnLateUpdate() => flow.LateUpdate();

    private async Task Load(TarvexAppView view, Transform root, Action<GalleryGame> show)
    {
        await flow.Load();
        await view.Load(flow);
        view.sharedSceneView.transform.SetParent(root, keepsWorldPlace: false);
        if (!isAlive)
        {
            view.sharedSceneView.sceneObject.DestroyNow();
            return;
        }

        flow.StartFrames();
        show(this);
    }

    /// <summary>Reads at once, so that a picture need not wait. There are no services.</summary>
    private sealed class FileNetwork : ITarvexNetwork
    {
        public Task<byte[]> Get(string uri) =>
            Task.FromResult(new Uri(uri) is { IsFile: true } file ? File.ReadAllBytes(file.LocalPath) : VeskEncoding.UTF8.GetBytes("{}"));

        public Task<byte[]> Post(string uri, byte[] body) => throw new NotSupportedException();
        public Task<byte[]> Post(string uri, string json) => throw new NotSupportedException();
    }
}
