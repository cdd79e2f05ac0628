using Ostrel;
using Ostrel.Net;
using Tarvex.Core;
using TarvexLib;
using Vessel.Assets;
using Vessel.Audio;
using Vessel.Gallery;
using Vessel.Scene;
using Vessel.Storage;

namespace Game.Gallery;

/// <summary>All services of the game without server and player, for entries that show popups on made-up state.</summary>
public sealed class GalleryGame : Component
{
    private readonly GalleryStage _stage;
    private CompoundSystem[] _scene = [];

    private GalleryGame(GameParts parts, GalleryStage stage) => (flow, core, _stage) = (parts.flow, parts.core, stage);

    /// <summary>The code of the language that entries begin in.</summary>
    public static string lang { get; set; } = "en";

    public TarvexAppFlow flow { get; }
    public ITarvexCore core { get; }

    /// <summary>The player, to be filled.</summary>
    public UserEntity me => (UserEntity)core.world.me;

    /// <param name="show">Runs when texts and reference data are there.</param>
    public static void Open(GalleryStage stage, Action<GalleryGame> show)
    {
        var logger = QzInject.StaticContainer.ResolveOrDefault<IQzLogger>() ?? new Logger();
        var timer = new QzUtcTimer();
        var net = new FileNetwork();
        var langs = new LangManager(net, LangExtensions.langInfos, lang);
        // An earlier entry may have switched it.
        Preferences.Set(PreferenceKey.CurrLang, langs.GetSystemLangByLangCode(lang));
        GameAssets.Add();

        var listener = new AudioListener();
        var sound = new SoundManager { defaultAudioListener = listener };
        stage.Add("Sound").Add(listener).sceneObject.Add(sound);
        var transport = new VeskNetClient(timer, logger, new VeskNetSocketFactory(), isBlocking: false);
        var parts = new GameParts(logger, timer, net, transport, langs, new FakePlatformController(logger), sound, stage.camera);
        stage.Add("Game").Add(new GalleryGame(parts, stage)).Load(parts, show).Forget();
    }

    /// <summary>Completes all tasks, since the first ones hide much from new players.</summary>
    public void SkipStory()
    {
        foreach (var task in core.refs.taskInfo)
            ((TaskSpace)core.world.tasks).EnsureEntity(task.id).SetCompleted();
    }

    /// <summary>Shows a scene without <see cref="SceneChangeSystem"/>, which only works online.</summary>
    public void ShowScene(string template, IScenePresenter scene)
    {
        _stage.camera.isEnabled = false;
        var loading = AssetCatalogue.Load<SceneObject>(template);
        Finish(loading);
        var view = loading.Result.asset.Copy(_stage.root.transform).Get<ISceneView>()!;
        view.Init(_stage.camera);
        Finish(view.Attach(scene));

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

    // Waits, or the gallery would take its picture before scenery and music are loaded. No server answers requests, so they are dropped.
    private void Finish(Task loading)
    {
        for (; !loading.IsCompleted; Thread.Sleep(1))
        {
            ((TarvexOps)core.ops).Clear();
            Loop.Step(0);
        }
    }

    private async Task Load(GameParts parts, Action<GalleryGame> show)
    {
        await parts.Load();
        parts.sharedSceneView.transform.SetParent(_stage.root.transform, keepsWorldPlace: false);
        if (!isAlive)
        {
            parts.sharedSceneView.sceneObject.DestroyNow();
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
