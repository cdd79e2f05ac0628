/*
 * Offers two gallery entries for the style popup: group A with its second card clicked before the
 * popup is shown, and group B left untouched.
 */
using Game.Gallery;
using Vessel.Gallery;

namespace Game;

internal static class GameStyleSheet
{
    [GalleryEntry("popup_game_style", GameStyleGroup.A, true), GalleryEntry("popup_game_style_b", GameStyleGroup.B, false)]
    private static void ShowGameStyle(GalleryStage stage, GameStyleGroup group, bool isChosen) => GalleryGame.Open(stage, game =>
    {
        var popup = game.flow.popupFactory.GameStyle(group);
        if (isChosen)
            popup.cards[1].OnClicked();
        game.flow.popup.ShowPopup(popup);
    });
}
