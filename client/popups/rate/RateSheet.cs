/*
 * Opens either rating popup from its own gallery entry, through the game's popup factory, and does
 * not wait for the player's answer.
 */
using Game.Gallery;
using TarvexLib;
using Vessel.Gallery;

namespace Game;

internal static class RateSheet
{
    [GalleryEntry("popup_rate_1")]
    private static void ShowFirstQuestion(GalleryStage stage) => GalleryGame.Open(stage, game => game.flow.popupFactory.ShowRateFirst().Forget());

    [GalleryEntry("popup_rate_2")]
    private static void ShowSecondQuestion(GalleryStage stage) => GalleryGame.Open(stage, game => game.flow.popupFactory.ShowRateSecond().Forget());
}
