/*
 * Registers two gallery entries for the settings popup, one plain and one with the language list
 * open, over a game filled with fixed player data.
 */
using Game.Gallery;
using TarvexLib;
using Vessel.Gallery;

namespace Game;

internal static class SettingsSheet
{
    [GalleryEntry("popup_settings", false), GalleryEntry("popup_settings_languages", true)]
    private static void ShowSettings(GalleryStage stage, bool isChoosing) => GalleryGame.Open(stage, game =>
    {
        game.me.SetAuth(Guid.Parse("7f3a0192-54c1-4d0e-9a55-0fe1c4b2a8d7"), default);
        game.SkipStory();
        game.me.SetHealth(84, 145);
        game.me.SetMoney(12500, 320);
        ((SoundManager)game.flow.soundManager).SetVolumes();
        // Not awaited, so the popup must already count as opened when GetOpened asks for it.
        game.flow.popupFactory.ShowSettings().Forget();
        if (isChoosing)
            game.flow.popup.GetOpened<SettingsPopupPresenter>()!.langDropdown.OnOpenClicked();
    });
}
