using System.Diagnostics;
using System.Net;
using System.Text;
using Game.Art.Locations;
using Game.Art.Pictures;
using Game.Art.Places;
using Ostrel;
using Ostrel.Net;
using Ostrel.Testing;
using Tarvex.Core;
using Tarvex.Server;
using Tarvex.Testing;
using TarvexLib;
using Vessel.Assets;
using Vessel.Audio;
using Vessel.Render;
using Vessel.Scene;
using Vessel.Storage;
using Vessel.Text;
using Vessel.Ui;

namespace Game.Tests.app;

/// <summary>The whole game without a window, on one thread with the server that it logs in to.</summary>
internal sealed class TestGame : ITarvexNetwork, IDisposable
{
    private const int FrameMs = 20;
    private const int PatienceMs = 120_000;
    private const int LateFrameMs = 300;
    private const int LateFrameEveryMs = 4000;

    private static readonly TimeSpan RealPatience = TimeSpan.FromSeconds(10);
    private static readonly string Assets = Path.Combine(AppContext.BaseDirectory, "assets");
    private static readonly Lazy<FontSet> Fonts = new(() => new FontSet(FontPackage.Load("Inter-Medium"), FontPackage.Load("Inter-Bold")));
    private static readonly Lazy<SpriteSheet> Sprites = new(GameAssets.Paint);

    // These take longer to build than most tests to run.
    private static readonly Dictionary<string, Lazy<Location>> Locations =
        LocationPlans.Names.ToDictionary(name => name, name => new Lazy<Location>(() => LocationModels.Build(LocationPlans.Get(name))));
    private static readonly Lazy<Place> Map = new(Country.Build);
    private static readonly Lazy<Place> Creation = new(AiringCupboard.Build);

    private readonly string _folder = Directory.CreateTempSubdirectory("tarvex").FullName;

    /// <param name="enviroment">In production the server obeys no developers.</param>
    /// <param name="regions">Of distant servers. Without any, the server is on the player's machine.</param>
    public TestGame(TarvexEnviroment enviroment = TarvexEnviroment.Production, params string[] regions)
    {
        MainThread.Enter();
        UiWorld.Open(Sprites.Value, Fonts.Value, GameAssets.TryAddSprite);
        AddAssets();
        Preferences.Open(null);
        Deployment.current = new Deployment
        {
            dataFolder = _folder, isForDevelopers = enviroment != TarvexEnviroment.Production,
            serverMode = regions.Length > 0 ? ServerMode.Production : ServerMode.Local,
            accountServers = new() { [ServerMode.Production] = regions.ToDictionary(region => region, region => $"https://{region}") },
        };

        server = new SteppedGame(() => Content.Load(Assets, log), enviroment);
        var listener = new AudioListener();
        var sound = new SoundManager { defaultAudioListener = listener };
        _ = new SceneObject("Sound") { parts = { sound, listener } };
        var parts = new GameParts(
            log, server.timer, this, new VeskNetClient(server.timer, log, server.net, isBlocking: true),
            new LangManager(this, LangExtensions.langInfos, "en"), new FakePlatformController(log), sound, new SceneObject("Camera").Add<Camera>());
        (core, flow) = (parts.core, parts.flow);
        _ = new SceneObject("Game") { parts = { new Frames(flow) } };
        Finish(parts.Load());
    }

    public SteppedGame server { get; }
    public TestLogger log { get; } = new();
    public ITarvexCore core { get; }
    public TarvexAppFlow flow { get; }
    public TarvexRunnerSystem runner => (TarvexRunnerSystem)flow.runner;
    public ServerUser user => server.server.realm.FindUser(core.world.me.auth!.id)!;
    public MessagePopupPresenter? message => flow.popup.GetOpened<MessagePopupPresenter>();

    /// <summary>What accounts and the trading post say instead of their answer.</summary>
    public Func<Exception>? refusal { get; set; }

    public Func<byte[], byte[]>? spoil { get; set; }

    /// <summary>The test itself chooses the character; otherwise a new player takes the one that is proposed.</summary>
    public bool isCreationWatched { get; set; }

    /// <summary>Every four seconds, a frame of the client takes long.</summary>
    public bool hasLateFrames { get; set; }

    public int logins { get; private set; }

    public void Start(bool isFirst = false)
    {
        if (!isFirst)
            Preferences.Set(PreferenceKey.License, 1);
        LocalSettings.LastBuildNumberForPatchnotes.Set(isFirst ? 0 : (int)flow.platform.build);
        LocalSettings.IsCoopPinEnabled.Set(false);
        flow.Start().Forget();
    }

    public bool isInArena => flow.sceneManager is { isLoading: false, currentSceneType: SceneType.Arena };

    public void Run(int ms)
    {
        for (var endMs = server.timer.realtimeMs + ms; server.timer.realtimeMs < endMs;)
        {
            var frameMs = hasLateFrames && server.timer.realtimeMs % LateFrameEveryMs < FrameMs ? LateFrameMs : FrameMs;
            WaitForWorkers();
            server.Run(frameMs);
            Loop.Step(frameMs / 1000f);
            if (!isCreationWatched && core.world.me.created is null)
                AcceptCharacter();
        }
    }

    /// <summary>
    /// Fails when it takes more than two minutes of the game's own time, and ten real seconds: a few things it does on another thread, which gets
    /// its turn late on a busy machine.
    /// </summary>
    public void RunUntil(Func<bool> condition)
    {
        var began = Stopwatch.GetTimestamp();
        for (var endMs = server.timer.realtimeMs + PatienceMs; !condition(); Run(FrameMs))
        {
            if (server.timer.realtimeMs > endMs && Stopwatch.GetElapsedTime(began) > RealPatience)
                throw new TimeoutException(string.Join('\n', log.messages.Concat(log.errors).TakeLast(20)));
        }
    }

    /// <summary>The session breaks, and the player comes back.</summary>
    public void BreakLine()
    {
        server.net.lossChance = 1;
        RunUntil(() => core.sessionStatus != SessionStatus.Online);
        server.net.lossChance = 0;
        RunUntil(() => core.sessionStatus == SessionStatus.Online && flow.sceneManager.currentScene is not null);
    }

    /// <summary>To the nearer edge of the place, and out of it.</summary>
    public void WalkOut()
    {
        user.SkipStory();
        RunUntil(() =>
        {
            core.ops.Move(0, -1, 0);
            return core.world.me.location is null;
        });
    }

    /// <inheritdoc cref="SteppedGame.Change"/>
    public void Change(Action<UserEntity> change)
    {
        server.Change(() => change(user.entity));
        Run(ms: 500);
    }

    /// <summary>Also waits until the popup can be used.</summary>
    public void Press(TarvexTextButtonPresenter button)
    {
        RunUntil(() => button.isAttached);
        button.OnPointerClick();
    }

    public Task<byte[]> Get(string uri) => Task.FromResult(
        uri.Contains("/leaderboards/") ? server.server.leaderboards.GetHistory(user.id)!.Value.ToArray() : File.ReadAllBytes(new Uri(uri).LocalPath));

    public Task<byte[]> Post(string uri, byte[] body)
    {
        logins++;
        if (refusal?.Invoke() is { } problem)
            return Task.FromException<byte[]>(problem);

        // Made anew for each request, since a restarted server has other accounts.
        var accounts = new AccountService(server.accounts, TarvexEnviroment.Production, "127.0.0.1", (ushort)server.endPoint.Port, server.timer);
        var reply = accounts.Login(body, IPAddress.Loopback);
        if (reply.status == HttpStatusCode.Gone)
            throw new UnknownAccountException();

        var answer = reply.status == HttpStatusCode.OK ? reply.content.ToArray() : throw new ConnectionException("refused");
        return Task.FromResult(spoil?.Invoke(answer) ?? answer);
    }

    /// <summary>Requests to the trading post are the only ones in JSON.</summary>
    public Task<byte[]> Post(string uri, string json)
    {
        if (refusal?.Invoke() is { } problem)
            return Task.FromException<byte[]>(problem);

        var trades = new TradeService(server.server.realm, server.accounts, server.server.market);
        var answer = new Uri(uri).AbsolutePath.Split('/') switch
        {
            [_, "trades", "generate"] => trades.Generate(),
            [_, "trades", var id, "expire"] => trades.Expire(VeskCrypto.GuidFromZ32(id)),
            _ => trades.Find(Encoding.UTF8.GetBytes(json)),
        };
        return Task.FromResult(answer?.ToArray() ?? throw new ConnectionException("refused"));
    }

    public void Dispose()
    {
        Loop.Quit();
        server.Dispose();
        Directory.Delete(_folder, recursive: true);
        Deployment.current = new Deployment();
    }

    private void AcceptCharacter()
    {
        if (flow.sceneManager.currentScene is CreationScenePresenter { createButton.isAttached: true } scene)
            scene.createButton.OnPointerClick();
    }

    private static void AddAssets()
    {
        GameAssets.Add();
        AssetCatalogue.Add(Const.FetchablesAssets.Scenes.MapScene, () => Map.Value, MapSceneView.Build);
        AssetCatalogue.Add(Const.FetchablesAssets.Scenes.CreationScene, () => Creation.Value, CreationSceneView.Build);
        foreach (var (name, location) in Locations)
            AssetCatalogue.Add(name, () => location.Value, LocationTemplates.Build);
    }

    // However long they take, the game's own time stands still.
    private static void WaitForWorkers() => SpinWait.SpinUntil(() => !AssetCatalogue.isAtWork);

    private static void Finish(Task loading)
    {
        for (; !loading.IsCompleted; WaitForWorkers())
            Loop.Step(FrameMs / 1000f);
        loading.GetAwaiter().GetResult();
    }

    /// <summary>Runs the game within the engine's frames, as the real one does: so keys reach both in the same order.</summary>
    private sealed class Frames(TarvexAppFlow flow) : Component
    {
        protected override void OnUpdate() => flow.Update();
        protected override void OnLateUpdate() => flow.LateUpdate();
    }
}
