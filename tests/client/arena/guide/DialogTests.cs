/*
 * Plays dialogs in a whole running game and checks the window that shows them. The constructor
 * starts the game and waits until the arena has loaded, so each test begins there with a game of
 * its own. Begin sets a dialog on the user through the game, and the tests then click through the
 * presenter. Dispose also asserts that no errors were logged, which makes it a check of each test.
 */
using System.Numerics;
using Game.Tests.app;
using Tarvex.Core;
using TarvexLib;
using Vessel.Scene;
using Vessel.Ui;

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
        // The screen size is shared by the tests, so a resized one must be put back for those that
        // follow.
        Screen.Resize(1920, 1080);
        Assert.That(_game.log.errors, Is.Empty);
    }

    [Test]
    public void PeopleSpeakInTurnUntilAllIsSaid()
    {
        Begin("home");
        var first = dialog.textLabel;
        Assert.That((dialog.authorLabel, first), Is.EqualTo(("You", "Home. It leans more than I remember. So do I.")));

        // The first click must leave the window open with new words; the second, after the last
        // speech, closes it.
        dialog.OnNextClicked();
        _game.Run(ms: 200);
        Assert.That((dialog.isVisible, dialog.textLabel == first), Is.EqualTo((true, false)));

        dialog.OnNextClicked();
        _game.RunUntil(() => !dialog.isVisible);
        _game.Run(ms: 500);
        // The end must reach both sides: the user has no dialog left, and the arena is back in
        // battle mode.
        Assert.That((_game.user.entity.dialogComp, scene.arenaWorld.arenaGameMode), Is.EqualTo((default(UserDialogComponent), ArenaGameMode.Battle)));
    }

    [Test]
    public void WhoInterruptsBeginsWithHisFirstSpeech()
    {
        Begin("home");
        // The first dialog is already at its second speech when the other begins, so a position
        // carried over would show in the text.
        dialog.OnNextClicked();
        Begin("city");
        Assert.That((dialog.authorLabel, dialog.textLabel), Is.EqualTo(("The Officer", "Welcome to Pegtown. You are free to go. Sign here, here and here.")));

        dialog.OnSkipClicked();
        _game.RunUntil(() => !dialog.isVisible);
    }

    /// <summary>The HUD comes back where the buttons were.</summary>
    [TestCase(1280, 720), TestCase(1024, 768)]
    public void OneClickTooManySpendsNothing(int width, int height)
    {
        Screen.Resize(width, height);
        Begin("home");
        var view = scene.arenaWorld.parent!.sceneObject.Get<ArenaSceneView>()!;
        var hud = view.hudView;
        // These buttons would use something up if a further click landed on them.
        Component[] spenders = [hud.quickSlotButton, hud.quickSlot2Button, hud.attackButton, hud.grenadeButton, hud.charmButton];
        // Three points on each of the two dialog buttons are tried, at the left edge, the middle
        // and the right edge, halfway up. That makes six clicks in world coordinates, tested
        // against the HUD's rectangles.
        var clicks = from button in (TarvexButton[])[view.dialogView.nextButton, view.dialogView.skipButton]
            from share in (float[])[0, 0.5f, 1]
            let rect = button.sceneObject.rect
            select rect.transform.ToWorld(new Vector3(rect.localMin + rect.size * new Vector2(share, 0.5f), 0));
        Assert.That(clicks.Where(click => spenders.Any(spender => spender.sceneObject.rect.IsUnder(new Vector2(click.X, click.Y)))), Is.Empty);
    }

    private void Begin(string name) =>
        _game.Change(me => me.SetDialog(_game.server.server.realm.refs.dialogInfoSpace.FindByIdent(name)!.id));
}
