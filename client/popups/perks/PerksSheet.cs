/*
 * Fills a gallery game with sample perks, health and money, and opens the perks popup with its
 * first card selected, so that the details are shown instead of the hint.
 */
using Game.Gallery;
using Tarvex.Core;
using Vessel.Gallery;

namespace Game;

internal static class PerksSheet
{
    [GalleryEntry("popup_perks")]
    private static void ShowPerks(GalleryStage stage) => GalleryGame.Open(stage, game =>
    {
        var perks = (PerkSpace)game.core.world.perks;
        foreach (var (id, level, points) in new (uint, uint, uint)[] { (1, 3, 130), (2, 1, 30), (7, 2, 26), (8, 5, 500), (15, 1, 5) })
            perks.EnsureEntity(id).SetLevel(level).SetPoints(points);
        game.me.SetHealth(84, 120).SetMoney(640, 12);
        var used = game.me.EnsurePerksComp().container;
        used.SetSize(4);
        // Ids and levels repeat entries from the list above, so slots and cards agree.
        used.slots[0].Set(1, 3);
        used.slots[1].Set(8, 5);

        var popup = game.flow.popupFactory.Perks();
        popup.OnPerkCardClicked(popup.categories[0].cards[0]);
        game.flow.popup.ShowPopup(popup);
    });
}
