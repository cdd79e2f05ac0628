using Game.Tests.app;
using Tarvex.Core;

namespace Game.Tests.arena.guide;

[FixtureLifeCycle(LifeCycle.InstancePerTestCase)]
public sealed class DialogTests : IDisposable
{
    private readonly TestGame _game = new();

    public DialogTests()
    {
        _game.Start();
        _game.RunUntil(() => _game.flow.sceneManager is { isLoading: false, currentSceneType: SceneType.Arena });
    }

    private ArenaScenePresenter scene => (ArenaScenePresenter)_game.flow.sceneManager.currentScene!;
    private DialogPresenter dialog => scene.dialog;

    public void Dispose()
    {
        _game.Dispose();
        Assert.That(_game.log.errors, Is.Empty);
    }

    [Test]
    public void PeopleSpeakInTurnUntilAllIsSaid()
    {
        Begin("home");
        var first = dialog.textLabel;
        Assert.That((dialog.authorLabel, first), Is.EqualTo(("You", "Home. It leans more than I remember. So do I.")));

        dialog.OnNextClicked();
        _game.Run(ms: 200);
        Assert.That((dialog.isVisible, dialog.textLabel == first), Is.EqualTo((true, false)));

        dialog.OnNextClicked();
        _game.RunUntil(() => !dialog.isVisible);
        _game.Run(ms: 500);
        Assert.That((_game.user.entity.dialogComp, scene.arenaWorld.arenaGameMode), Is.EqualTo((default(UserDialogComponent), ArenaGameMode.Battle)));
    }

    [Test]
    public void WhoInterruptsBeginsWithHisFirstSpeech()
    {
        Begin("home");
        dialog.OnNextClicked();
        Begin("city");
        Assert.That((dialog.authorLabel, dialog.textLabel), Is.EqualTo(("The Officer", "Welcome to Pegtown. You are free to go. Sign here, here and here.")));

        dialog.OnSkipClicked();
        _game.RunUntil(() => !dialog.isVisible);
    }

    private void Begin(string name) =>
        _game.Change(me => me.SetDialog(_game.server.server.realm.refs.dialogInfoSpace.FindByIdent(name)!.id));
}
