using Ostrel;
using Ostrel.Net;
using Ostrel.Testing;
using Tarvex.Core;
using Tarvex.Server;
using Tarvex.Testing;
using TarvexLib;
using Vessel.Audio;
using Vessel.Scene;
using Vessel.Storage;
using ITimer = Ostrel.ITimer;

namespace Game.Tests.app;

/// <summary>The whole game without a window, on one thread with the server that it logs in to. Popups wait for the test to answer.</summary>
internal sealed class TestGame : ITarvexNetwork, ISceneLoader, IDisposable
{
    private const int FrameMs = 20;

    private readonly string _folder = Directory.CreateTempSubdirectory("tarvex").FullName;

    public TestGame(FakePlatformController? platform = null)
    {
        MainThread.Enter();
        var container = QzInject.StaticContainer;
        container.Bind<IQzLogger>(log);
        container.Bind<ITimer>(server.timer);
        container.Bind<TarvexAppView>();
        new ui.TestLangs("text");
        Deployment.current = new Deployment { dataFolder = _folder };

        core = new TarvexCore(
            SmallWorld.Create(), server.timer, log, new VeskNetClient(server.timer, log, server.net, isBlocking: true), TarvexEnviroment.Production);

        var listener = new AudioListener();
        var sound = new SoundManager { defaultAudioListener = listener };
        _ = new SceneObject("Sound") { parts = { sound, listener } };
        var delaySystem = new AsyncDelaySystem(server.timer);
        platform ??= new FakePlatformController(log);
        var lang = QzInject.Resolve<ILangManager>()!;
        flow = new TarvexAppFlow(
            core, this, sound, new AssetProvider<SoundClip>(), this, lang, platform, new StartScreenPresenter(delaySystem, platform),
            new LocationScreenPresenter(core, lang, delaySystem), log, server.timer, delaySystem);
    }

    public SteppedGame server { get; } = new();
    public TestLogger log { get; } = new();
    public TarvexCore core { get; }
    public TarvexAppFlow flow { get; }
    public TarvexRunnerSystem runner => (TarvexRunnerSystem)flow.runner;
    public MessagePopupPresenter? message => flow.popup.GetOpened<MessagePopupPresenter>();

    /// <summary>Every scene that was loaded, in order.</summary>
    public List<SceneType> scenes { get; } = [];

    /// <summary>What the account service says instead of its answer.</summary>
    public Func<Exception>? refusal { get; set; }

    public Func<byte[], byte[]>? spoil { get; set; }
    public int logins { get; private set; }

    public void Start()
    {
        Preferences.Set(PreferenceKey.License, 1);
        flow.Start().Forget();
    }

    public void Run(int ms)
    {
        for (; ms > 0; ms -= FrameMs)
        {
            server.Run(FrameMs);
            Loop.Step(FrameMs / 1000f);
            flow.Update();
            flow.LateUpdate();
        }
    }

    /// <summary>Names are looked up on other threads, so the clock on the wall counts.</summary>
    public void RunUntil(Func<bool> condition)
    {
        for (var end = DateTime.UtcNow.AddSeconds(20); !condition(); Run(FrameMs))
        {
            if (DateTime.UtcNow > end)
                throw new TimeoutException(string.Join('\n', log.messages.Concat(log.errors).TakeLast(20)));
        }
    }

    public Task<byte[]> Get(string uri) => Task.FromResult(Array.Empty<byte>());

    public Task<byte[]> Post(string uri, byte[] body)
    {
        logins++;
        if (refusal?.Invoke() is { } problem)
            return Task.FromException<byte[]>(problem);

        // A restarted server has read them anew.
        var accounts = new AccountService(server.accounts, "127.0.0.1", (ushort)server.endPoint.Port);
        var answer = accounts.Login(body)?.ToArray() ?? throw new ConnectionException("refused");
        return Task.FromResult(spoil?.Invoke(answer) ?? answer);
    }

    public Task<byte[]> Post(string uri, string json) => throw new NotSupportedException();

    public Task LoadScene(SceneType sceneType, IScenePresenter presenter)
    {
        scenes.Add(sceneType);
        return Task.CompletedTask;
    }

    public Task UnloadScene() => Task.CompletedTask;

    public void Dispose()
    {
        Loop.Quit();
        server.Dispose();
        Directory.Delete(_folder, recursive: true);
        Deployment.current = new Deployment();
    }
}
