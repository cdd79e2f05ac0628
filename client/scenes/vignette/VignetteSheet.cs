/*
 * Adds a gallery entry that opens a game and sets off the damage vignette.
 */
using Game.Gallery;
using Vessel.Gallery;

namespace Game;

internal static class VignetteSheet
{
    [GalleryEntry("vignette")]
    private static void ShowVignette(GalleryStage stage) =>
        GalleryGame.Open(stage, game => game.flow.sharedScenePresenter.damageVignettePresenter.TryShow());
}
