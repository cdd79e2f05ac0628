/*
 * Gallery pictures of the daily popup with seven presents, one ready to take and one still
 * waiting; the attribute's number becomes the tick of the next present.
 */
using Game.Gallery;
using Ostrel;
using Tarvex.Core;
using TarvexLib;
using Vessel.Gallery;

namespace Game;

internal static class DailySheet
{
    [GalleryEntry("popup_daily", 0u), GalleryEntry("popup_daily_wait", 50000u)]
    private static void ShowDaily(GalleryStage stage, uint wait) => GalleryGame.Open(stage, game =>
    {
        uint[] presents = [5, 5, 10, 10, 15, 15, 30];
        game.SkipStory();
        var slots = game.me.EnsureDailyBonusComp().container;
        // The slots must exist before the loop fills them by index.
        slots.SetSize((uint)presents.Length);
        for (var i = 0; i < presents.Length; i++)
            slots.slots[i].Set(new InventoryStack(InventoryExtensions.ChachingItemId, presents[i]));
        game.me.SetDailyBonusUpdate((Tick)wait, 3);
        game.flow.popupFactory.ShowDaily().Forget();
    });
}
