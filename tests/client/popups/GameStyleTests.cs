/*
 * Shows the game style question during character creation and checks that neither the shade, the
 * back action nor the button without a chosen card closes it. The task returned by ShowPopup
 * completes only after a card is picked and the button pressed.
 */
using Game.Tests.app;

namespace Game.Tests.popups;

public sealed class GameStyleTests
{
    [Test]
    public void OnlyAnAnswerClosesTheQuestion()
    {
        using var game = new TestGame { isCreationWatched = true };
        game.Start();
        game.RunUntil(() => game.flow.sceneManager is { isLoading: false, currentScene: CreationScenePresenter });
        var popup = game.flow.popupFactory.GameStyle(GameStyleGroup.B);
        var answer = game.flow.popup.ShowPopup(popup);
        game.Press(popup.button);
        popup.OnShadeClicked();
        popup.OnBackClicked();
        game.Run(ms: 1000);
        Assert.That((popup.isAttached, popup.button.isEnabled), Is.EqualTo((true, false)));

        // Two cards are clicked in a row; the later one counts, so the answer is Second.
        popup.cards[0].OnClicked();
        popup.cards[1].OnClicked();
        game.Run(ms: 100);
        game.Press(popup.button);
        game.RunUntil(() => answer.IsCompleted);
        Assert.That(answer.Result, Is.EqualTo(new GameStyleAnswer(GameStyleGroup.B, GameStyleCardType.Second)));
        Assert.That(game.log.errors, Is.Empty);
    }
}
