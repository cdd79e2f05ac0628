using System.Numerics;
using Game.Tests.app;
using Ostrel;
using Tarvex.Core;
using Tarvex.Testing;
using TarvexLib;
using Vessel.Input;
using Vessel.Scene;
using Vessel.Ui;

namespace Game.Tests.arena;

/// <summary>A player at a keyboard and a mouse, in the first place of the story, with a server that answers.</summary>
[FixtureLifeCycle(LifeCycle.InstancePerTestCase)]
public sealed class ActingTests : IDisposable
{
    private const int FrameMs = 20;

    private readonly TestGame _game = new();

    public ActingTests()
    {
        _game.Start();
        _game.RunUntil(() => _game.flow.sceneManager is { isLoading: false, currentSceneType: SceneType.Arena });
        _game.Run(ms: 500);
    }

    private ArenaWorld arena => ((ArenaScenePresenter)_game.flow.sceneManager.currentScene!).arenaWorld;
    private HudView view => arena.parent!.sceneObject.Get<ArenaSceneView>()!.hudView;
    private UserEntity me => _game.user.entity;
    private FieldEntity agent => _game.server.server.realm.GetCurrentFieldSpace(me).agent!;
    private FieldSpace field => agent.space;

    public void Dispose()
    {
        Controls.input.Clear();
        _game.Dispose();
        Assert.That(_game.log.errors, Is.Empty);
    }

    [TestCase(new[] { Key.W }, 1, 1)]
    [TestCase(new[] { Key.S, Key.D }, 0, -1)]
    [TestCase(new[] { Key.W, Key.S }, 0, 0)]
    public void KeysWalkAcrossTheScreen(Key[] keys, int x, int y)
    {
        Put(20, 10);
        var before = agent.GetPosition();
        Controls.input.held.UnionWith(keys);
        _game.Run(ms: 600);

        var way = agent.GetPosition() - before;
        Assert.That((Sign(way.x), Sign(way.y)), Is.EqualTo((x, y)));
    }

    [Test]
    public void TheStickWalksWhileItIsHeld()
    {
        Put(20, 10);
        var stick = PlaceOf(view.dpad.dpadOuter);
        Act(stick, true);
        Act(stick + new Vector2(40, 0));
        _game.Run(ms: 500);
        var position = agent.GetPosition();
        Assert.That(position.x > 20 && position.y < 10, "to the right of the screen");

        Act(stick, false);
        _game.Run(ms: 300);
        position = agent.GetPosition();
        _game.Run(ms: 300);
        Assert.That(agent.GetPosition(), Is.EqualTo(position));
    }

    private static int Sign(Fixed value) => value > Fixed.FromRaw(20) ? 1 : value < Fixed.FromRaw(-20) ? -1 : 0;

    private static Vector2 PlaceOf(Transform thing) => Screen.FromUi(thing.position);

    private void Put(Fixed x, Fixed y)
    {
        agent.SetPlacement(x, y, 0);
        _game.Run(ms: 500);
    }

    private void Click(Component button)
    {
        Act(PlaceOf(button.transform), true);
        Act(PlaceOf(button.transform), false);
    }

    private void Act(Vector2 place, params bool[] buttons)
    {
        var input = Controls.input;
        input.pointer = place;
        input.pointerEvents.AddRange(buttons.Select(isDown => new PointerEvent(0, isDown, place)));
        _game.Run(FrameMs);
        input.pointerEvents.Clear();
    }
}
