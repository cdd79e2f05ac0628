/*
 * Offers gallery entries that each open a game on the given stage and then show one screen in it:
 * the creation scene, the edit popup or a rename popup. The popups' tasks are forgotten, so no
 * entry waits for the player's answer.
 */
using Game.Gallery;
using Tarvex.Core;
using TarvexLib;
using Vessel.Gallery;

namespace Game;

internal static class CreationSheet
{
    [GalleryEntry("scene_creation")]
    private static void ShowCreation(GalleryStage stage) => GalleryGame.Open(
        stage, game => game.ShowScene(Const.FetchablesAssets.Scenes.CreationScene, new CreationScenePresenter(game.core, game.flow)));

    [GalleryEntry("popup_edit")]
    private static void ShowEdit(GalleryStage stage) => GalleryGame.Open(stage, game =>
    {
        // Must come before the popup is asked for, so that the player already has a name and a
        // look when it opens.
        game.me.SetName("Mira").EnsureLookComp().Set(Gender.Female, 0, 0, 3, 3);
        game.flow.popupFactory.ShowEditPlayer().Forget();
    });

    [GalleryEntry("popup_rename")]
    private static void ShowRename(GalleryStage stage) =>
        GalleryGame.Open(stage, game => game.flow.popupFactory.ShowRename("Mira").Forget());

    [GalleryEntry("popup_rename_price")]
    private static void ShowRenameWithPrice(GalleryStage stage) =>
        GalleryGame.Open(stage, game => game.flow.popupFactory.ShowRenameWithPrice("Mira").Forget());
}
