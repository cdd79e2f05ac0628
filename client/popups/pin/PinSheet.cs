using Game.Gallery;
using Tarvex.Core;
using Vessel.Gallery;
using Vessel.Scene;

namespace Game;

internal static class PinSheet
{
    [GalleryEntry("popup_pin", "farm_1"), GalleryEntry("popup_pin_home", "home")]
    private static void ShowPin(GalleryStage stage, string pin) => GalleryGame.Open(stage, game =>
    {
        game.me.SetPower(120);
        var info = game.core.refs.pinInfo.First(row => row.identInfo?.name == pin);
        ((PinSpace)game.core.world.userPins).EnsureEntity(info.id).SetVisible();
        game.flow.popupFactory.ShowPin(info).Forget();
    });
}
