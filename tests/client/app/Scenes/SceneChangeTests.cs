/*
 * Drives SceneChangeSystem through a stepped game with one client, while the fixture itself plays
 * the scene factory and the loader. Requests to load end up in _loaded, and the start and cleanup
 * of each scene's systems in _groups, so the tests can compare the order of events. Time passes
 * only in Run, which steps the game, the delays, the scenes and the engine loop in turn.
 */
using Ostrel;
using Tarvex.Core;
using Tarvex.Testing;
using TarvexLib;
using Vessel.Scene;

namespace Game.Tests.app.Scenes;

/// <summary>
/// With an instance for each case, the constructor and Dispose surround every test, and the two
/// lists and _isBroken start afresh.
/// </summary>
[FixtureLifeCycle(LifeCycle.InstancePerTestCase)]
public sealed class SceneChangeTests : ISceneFactory, ISceneLoader, IDisposable
{
    private readonly SteppedGame _game = new();
    private readonly SteppedClient _client;
    private readonly AsyncDelaySystem _delaySystem;
    private readonly SceneChangeSystem _scenes;
    private readonly List<SceneType> _loaded = [];
    private readonly List<string> _groups = [];
    private bool _isBroken;

    public SceneChangeTests()
    {
        MainThread.Enter();
        _client = _game.AddClient();
        QzInject.StaticContainer.Bind<IQzLogger>(_client.log);
        var lang = new ui.TestLangs("text");
        _delaySystem = new AsyncDelaySystem(_game.timer);
        _scenes = new SceneChangeSystem(
            _client.core, this, this, new TarvexPopupManager(_client.log), _delaySystem, new LoadingScreenPresenter(_delaySystem),
            new LocationScreenPresenter(_client.core, lang, _delaySystem), new ClanManager(_client.core),
            new ApplicationTracker(_client.core, _client.log), new LockManager(), _client.log);
        // The scene system is built around the client's core, so its server part can be handed to
        // that core only afterwards.
        _client.core.serverSystemContainer.SetSystem(_scenes.sceneServerProxySystem);
    }

    public void Dispose()
    {
        Loop.Quit();
        _game.Dispose();
    }

    [Test]
    public void SceneFollowsThePlayer()
    {
        EnterArena();
        // The old scene's systems must be cleaned up before those of the next one start.
        Assert.That(_groups, Is.EqualTo(new[] { "Creation begins", "Creation ends", "Arena begins" }));

        _scenes.ReloadScene();
        Run(ms: 3000);
        Assert.That(_loaded, Is.EqualTo(new[] { SceneType.Creation, SceneType.Arena, SceneType.Arena }), "once for each request");

        _client.core.Stop();
        _game.Remove(_client);
        // The scene system is still stepped after its client has gone, which gives it the time to
        // notice and drop the scene.
        Run(ms: 2000);
        Assert.That((_scenes.currentSceneType, _scenes.isLoading, _scenes.currentScene),
            Is.EqualTo((SceneType.None, false, default(IScenePresenter))));
    }

    [Test]
    public void SceneThatCannotBeLoadedIsTriedAgain()
    {
        _isBroken = true;
        Run(ms: 4000);
        // Four seconds are 200 steps, so a retry in each frame would leave far more than four
        // entries.
        Assert.That(_loaded, Has.Count.InRange(2, 4), "but not in each frame");

        _isBroken = false;
        RunUntil(SceneType.Creation);
    }

    [Test]
    public void FailingSceneDoesNotEndTheFrame()
    {
        EnterArena();
        // Errors from entering the arena must not count towards the single one expected below.
        _client.log.errors.Clear();

        ((CompoundSystem)_scenes.currentScene!.serverSystem).Add(new BrokenSystem());
        Run(ms: 3000);

        // One load from entering and one from the rebuild. The new presenter comes from the
        // factory without the broken system, so the error does not repeat.
        Assert.That(_loaded.Count(type => type == SceneType.Arena), Is.EqualTo(2), "it is built anew");
        Assert.That(_client.log.errors, Has.Count.EqualTo(1));
    }

    IScenePresenter ISceneFactory.GetScenePresenter(SceneType sceneType) => new TestScene($"{sceneType}", _groups);

    Task ISceneLoader.LoadScene(SceneType sceneType, IScenePresenter presenter)
    {
        // Noted before the outcome is known, so failed attempts count as well.
        _loaded.Add(sceneType);
        return _isBroken ? Task.FromException(new IOException("broken")) : Task.CompletedTask;
    }

    Task ISceneLoader.UnloadScene() => Task.CompletedTask;

    private void EnterArena()
    {
        RunUntil(SceneType.Creation);
        _client.core.ops.CreatePlayer("Wool", Gender.Male, 0, 0, 0, 0, perk: 11);
        RunUntil(SceneType.Arena);
    }

    private void RunUntil(SceneType type)
    {
        // Gives up after 500 steps of 20 ms, ten seconds of game time; the assertion below then
        // reports the state it was stuck in.
        for (var i = 0; i < 500 && (_scenes.isLoading || _scenes.currentSceneType != type); i++)
            Run(ms: 20);
        Assert.That((_scenes.currentSceneType, _scenes.isLoading), Is.EqualTo((type, false)));
    }

    private void Run(int ms)
    {
        // Rounds up to whole steps: 30 ms would run two of them.
        for (; ms > 0; ms -= 20)
        {
            _game.Run(ms: 20);
            _delaySystem.Execute();
            _scenes.Execute();
            Loop.Step(0.02f);
        }
    }

    private sealed class TestScene : ScenePresenter<ITarvexView>
    {
        public TestScene(string name, List<string> groups) => serverSystem.Add(new NotingSystem(name, groups));
    }

    private sealed class NotingSystem(string name, List<string> groups) : IStartupSystem, ICleanupSystem
    {
        public void Startup() => groups.Add($"{name} begins");
        public void Cleanup() => groups.Add($"{name} ends");
    }

    private sealed class BrokenSystem : IExecuteSystem
    {
        public void Execute() => throw new InvalidOperationException("broken");
    }
}
