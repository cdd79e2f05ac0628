using Game.Gallery;
using Vessel.Gallery;
using Vessel.Scene;

namespace Game;

internal static class SettingsSheet
{
    [GalleryEntry("popup_settings", "en", false), GalleryEntry("popup_settings_de", "de", true), GalleryEntry("popup_settings_ru", "ru", false)]
    private static void ShowSettings(GalleryStage stage, string lang, bool isChoosing) => GalleryGame.Open(stage, game =>
    {
        game.me.SetAuth(Guid.Parse("7f3a0192-54c1-4d0e-9a55-0fe1c4b2a8d7"), default);
        ((SoundManager)game.flow.soundManager).SetVolumes();
        game.flow.lang.SwitchLang(lang).Forget();
        game.flow.popupFactory.ShowSettings().Forget();
        if (isChoosing)
            game.flow.popup.GetOpened<SettingsPopupPresenter>()!.langDropdown.OnOpenClicked();
    });
}
