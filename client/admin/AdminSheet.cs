/*
 * Gallery entries that open the developers' popup on a given tab, after giving the player growth,
 * money, health and a container of 20, and with item 1 clicked in the item panel.
 */
using Game.Gallery;
using Vessel.Gallery;

namespace Game;

internal static class AdminSheet
{
    [GalleryEntry("popup_admin", 0), GalleryEntry("popup_admin_match", 5), GalleryEntry("popup_admin_things", 10)]
    private static void ShowAdmin(GalleryStage stage, int tab) => GalleryGame.Open(stage, game =>
    {
        game.me.SetGrowth(4000, 5).SetMoney(640, 12).SetHealth(80, 100);
        game.me.EnsureInventoryComp().container.SetSize(20);
        var popup = game.flow.popupFactory.Admin();
        popup.OnTabClicked(tab);
        popup.itemPanel.OnAdminItemSlotClicked(1);
        game.flow.popup.ShowPopup(popup);
    });
}
