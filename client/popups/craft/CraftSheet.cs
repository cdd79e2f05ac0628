/*
 * Gallery pictures of the two craft popups, opened over a prepared player. The second argument of
 * an attribute arrives as the recipe ident, so one method serves several pictures. Both methods
 * fill the game state before the popup opens. ShowCraft hands the recipe to the factory, while
 * ShowClanCraft makes the popup, selects the card itself and shows it last.
 */
using Game.Gallery;
using Tarvex.Core;
using TarvexLib;
using Vessel.Gallery;

namespace Game;

internal static class CraftSheet
{
    [GalleryEntry("popup_craft", "bag_1"), GalleryEntry("popup_craft_offer", "bag_offer"), GalleryEntry("popup_craft_building", "home_metal_1")]
    private static void ShowCraft(GalleryStage stage, string recipe) => GalleryGame.Open(stage, game =>
    {
        game.SkipStory();
        game.me.SetMoney(640, 12).SetHome(2).SetGrowth(4000, 5).SetHealth(84, 120);
        // The container gets its 20 slots before the stacks go in, and inventoryComp! below relies
        // on the component ensured here.
        game.me.EnsureInventoryComp().container.SetSize(20);
        game.me.inventoryComp!.AddStack(game.core.refs.itemInfo.FindByIdent("tuft")!.id, 5);
        game.me.inventoryComp!.AddStack(game.core.refs.itemInfo.FindByIdent("rags")!.id, 12);
        game.flow.popupFactory.ShowCraftAt(game.core.refs.craftInfo.FindByIdent(recipe)!).Forget();
    });

    [GalleryEntry("popup_craft_clan", "clan_bedroom"), GalleryEntry("popup_craft_clan_bench", "clan_radio")]
    private static void ShowClanCraft(GalleryStage stage, string recipe) => GalleryGame.Open(stage, game =>
    {
        game.SkipStory();
        game.me.SetMoney(640, 12).SetGrowth(4000, 5).SetHealth(84, 120);
        game.core.world.clan.buildingSpace.EnsureEntity(game.core.refs.buildingInfo.FindByIdent("clan_radio")!.id).AddBuilt(1);
        var popup = game.flow.popupFactory.ClanCraft();
        popup.SelectCard(game.core.refs.craftInfo.FindByIdent(recipe)!);
        game.flow.popupFactory.popup.ShowPopupAsync(popup).Forget();
    });
}
