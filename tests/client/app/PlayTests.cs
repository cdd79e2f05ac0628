using Tarvex.Core;

namespace Game.Tests.app;

[FixtureLifeCycle(LifeCycle.InstancePerTestCase)]
public sealed class PlayTests : IDisposable
{
    private readonly TestGame _game = new();

    private bool isInArena => _game.flow.sceneManager is { isLoading: false, currentSceneType: SceneType.Arena };

    public void Dispose() => _game.Dispose();

    [Test]
    public void NewPlayerWakesUpDiesAndComesHome()
    {
        _game.Start();
        _game.RunUntil(() => isInArena);
        Assert.That(_game.core.world.me.pin, Is.Not.Null);

        _game.user.entity.SetHealth(0, 100);
        _game.RunUntil(() => _game.flow.popup.IsOpened<DeathPopupPresenter>());
        _game.Press(_game.flow.popup.GetOpened<DeathPopupPresenter>()!.rebornButton);
        _game.RunUntil(() => !_game.flow.popup.isAnyOpened && isInArena);

        Assert.That((_game.core.world.me.dead, _game.core.world.me.IsAtHome()), Is.EqualTo((default(ITarvexUserDead), true)));
        Assert.That(_game.log.errors, Is.Empty);
    }
}
