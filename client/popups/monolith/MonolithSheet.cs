/*
 * Shows the monolith popup in the gallery, after setting the player's ads to ticks counted from
 * the current one.
 */
using Game.Gallery;
using TarvexLib;
using Vessel.Gallery;

namespace Game;

internal static class MonolithSheet
{
    [GalleryEntry("popup_monolith")]
    private static void ShowMonolith(GalleryStage stage) => GalleryGame.Open(stage, game =>
    {
        game.me.SetAds(game.me.currentTick + 90_000, game.me.currentTick);
        game.flow.popupFactory.ShowMonolith().Forget();
    });
}
