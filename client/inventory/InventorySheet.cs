/*
 * Sets up gallery scenes of the item window, one for each kind of thing it can open beside, and
 * one of the tooltips. Most scenes start a game, enter the farm, place an entity, fill its
 * containers and then open the popup through PlayerPopupManager. ShowShop and ShowBuilding hold
 * the steps that their scenes share. The order matters: the contents are in place before the popup
 * opens, and a selection can be made only afterwards, when there is a presenter.
 */
using Game.Gallery;
using Tarvex.Core;
using Vessel.Gallery;

namespace Game;

/// <summary>The item window beside what the player can go to.</summary>
internal static class InventorySheet
{
    /// <summary>
    /// The values after each name are passed to the method as pockets and bag, so one method serves
    /// three scenes.
    /// </summary>
    [GalleryEntry("popup_equip", 2, "bag_2"), GalleryEntry("popup_equip_trunk", 0, "bag_3"), GalleryEntry("popup_equip_vault", 5, "bag_3_vault")]
    private static void ShowEquip(GalleryStage stage, int pockets, string bag) => GalleryGame.Open(stage, game =>
    {
        HudSheet.EnterFarm(game);
        game.me.SetPocket((uint)pockets).SetMoney(12500, 85);
        game.me.equipmentComp!.slots[EquipmentSlot.Bag].Set(new InventoryStack(game.core.refs.itemInfo.FindByIdent(bag)!.id, 1));
        // The number of slots is asked for after pockets and bag are set, so that both can count.
        game.me.inventoryComp!.container.SetSize(game.me.GetActiveInventorySlotsCount());
        game.flow.playerPopup.ShowEquip();
        // ShowEquip has just set this presenter, so it cannot be fetched any earlier.
        var popup = game.flow.playerPopup.playerPopupPresenter!;
        popup.slotsManager.SelectSlot(popup.equipPanel.slotPresenters[0]);
    });

    [GalleryEntry("popup_loot")]
    private static void ShowLoot(GalleryStage stage) => GalleryGame.Open(stage, game =>
    {
        var chest = HudSheet.EnterFarm(game).CreateEntity().SetChest(1).SetPlacement(22, 42, 0).SetInventorySize(20);
        HudSheet.Fill(game, chest.inventoryComp!.container, [("rifle_2", 1), ("medkit", 2), ("bollars", 185), ("antique_sock", 1), ("iron_plate", 4)]);
        game.flow.playerPopup.ShowLoot(chest);
    });

    /// <summary>
    /// The work is set with the third recipe of this bench, so the ident has to name a workbench
    /// with at least three.
    /// </summary>
    [GalleryEntry("popup_workbench")]
    private static void ShowWorkbench(GalleryStage stage) => ShowBuilding(stage, "home_grenade_2", (game, bench) =>
        bench.SetWorkbench(bench.GetBuildingInfo()!.workbench!.craftRecipeIds[2], game.me.currentTick + 120, 3));

    [GalleryEntry("popup_vault")]
    private static void ShowVault(GalleryStage stage) => ShowBuilding(stage, "home_vault_3", (_, _) => { });

    [GalleryEntry("popup_recycler")]
    private static void ShowRecycler(GalleryStage stage) => ShowBuilding(stage, "home_recycler_1", (game, bench) =>
        HudSheet.Fill(game, bench.equipmentComp!.container, [("pistol_2", 1)]));

    [GalleryEntry("popup_craft_bench")]
    private static void ShowCraftBench(GalleryStage stage) => ShowBuilding(stage, "home_weapon_2", (_, _) => { });

    /// <summary>
    /// The pistol goes into the player's own equipment, not into the bench. The two scenes differ
    /// in the slot that is selected, 0 or 4.
    /// </summary>
    [GalleryEntry("popup_modify", 0), GalleryEntry("popup_modify_empty", 4)]
    private static void ShowModify(GalleryStage stage, int chosenSlot) => ShowBuilding(
        stage, "home_upgrade_weapon_1", (game, _) => HudSheet.Fill(game, game.me.equipmentComp!.container, [("pistol_1", 1)]),
        popup => popup.slotsManager.SelectSlot(popup.equipPanel.slotPresenters[chosenSlot]));

    [GalleryEntry("popup_charm")]
    private static void ShowCharm(GalleryStage stage) => ShowBuilding(stage, "home_charm_1", (game, bench) =>
    {
        HudSheet.Fill(game, bench.equipmentComp!.container, [("charm_speed_increase_1", 1), ("charm_speed_increase_1", 1)]);
        // Copies the item from the bench's first slot, so it has to follow the Fill above. The
        // player's inventory needs at least ten slots.
        game.me.inventoryComp!.slots[9].Set(new InventoryStack(bench.equipmentComp.slots[0].itemId, 1));
    });

    [GalleryEntry("popup_charm_empty")]
    private static void ShowCharmEmpty(GalleryStage stage) => ShowBuilding(stage, "home_charm_1", (_, _) => { });

    /// <summary>
    /// The finished charm lies in the bench's inventory, whereas ShowCharm puts the charms to be
    /// used into its equipment.
    /// </summary>
    [GalleryEntry("popup_charm_result")]
    private static void ShowCharmResult(GalleryStage stage) => ShowBuilding(stage, "home_charm_1", (game, bench) =>
        HudSheet.Fill(game, bench.inventoryComp!.container, [("charm_speed_increase_2", 1)]));

    /// <summary>
    /// The item is taken from the recipe's first stack, so the scene still fits if the recipe asks
    /// for something else.
    /// </summary>
    [GalleryEntry("popup_collection")]
    private static void ShowCollection(GalleryStage stage) => ShowBuilding(stage, "home_workbench_0", (_, bench) =>
        bench.collectionComp!.container.slots[0].Set(new InventoryStack(bench.GetCollectionRecipe()!.stacks[0].itemId, 2)));

    /// <summary>
    /// The same building as in ShowCollection. Without its collection, CreatePanels leaves that
    /// panel out, and the upgrade for money is the one to see.
    /// </summary>
    [GalleryEntry("popup_upgrade")]
    private static void ShowUpgrade(GalleryStage stage) => ShowBuilding(stage, "home_workbench_0", (_, bench) => bench.RemoveCollectionComp());

    [GalleryEntry("popup_clan_bonus")]
    private static void ShowClanBonus(GalleryStage stage) => ShowBuilding(stage, "clan_bed_3", (game, _) =>
        game.core.world.clan.entity.SetInfo("", ClanImage.First, ClanAccess.Public, capacity: 15));

    /// <summary>
    /// For a weapon shop PlayerPopupManager adds a ShopPanelPresenter and nothing else, which the
    /// cast below relies on. The fifth slot is selected.
    /// </summary>
    [GalleryEntry("popup_shop")]
    private static void ShowShop(GalleryStage stage) => ShowShop(
        stage, ShopType.Weapon, 8, [("pistol_1", 1), ("golf_1", 1), ("", 0), ("medkit", 5), ("impact_grenade", 12)], popup =>
            popup.slotsManager.SelectSlot(((ShopPanelPresenter)popup.selectedPanel!).slotPresenters[4]));

    /// <summary>
    /// A perk shop gets two panels, the goods first and the perks second, so index 1 opens the
    /// perks.
    /// </summary>
    [GalleryEntry("popup_perk_shop")]
    private static void ShowPerkShop(GalleryStage stage) =>
        ShowShop(stage, ShopType.Perk, 6, [("medkit", 1)], popup => popup.SelectPanel(popup.panelPresenters[1]));

    [GalleryEntry("popup_atm")]
    private static void ShowAtm(GalleryStage stage) => ShowShop(stage, ShopType.Atm, 1, [("bollars", 185)]);

    [GalleryEntry("popup_antique")]
    private static void ShowAntique(GalleryStage stage) => ShowShop(stage, ShopType.Antique, 1, [("antique_sock", 3)]);

    [GalleryEntry("popup_antique_empty")]
    private static void ShowAntiqueEmpty(GalleryStage stage) => ShowShop(stage, ShopType.Antique, 1, []);

    [GalleryEntry("tooltip")]
    private static void ShowTooltip(GalleryStage stage) => GalleryGame.Open(stage, game =>
    {
        // Index pairs each ident with its position, and i - 1 spreads the three around the middle:
        // x is -500, 0 and 500.
        foreach (var (i, item) in new[] { "rifle_2", "medkit", "stun_grenade" }.Index())
            game.flow.tip.ShowForStack(((TarvexRefsWorld)game.core.refs).itemInfoSpace.FindByIdent(item)!.id, new((i - 1) * 500, 0, 0), 80);
    });

    private static void ShowShop(
        GalleryStage stage, ShopType type, uint size, (string, uint)[] goods, Action<PlayerPopupPresenter>? choose = null) => GalleryGame.Open(stage, game =>
    {
        var shop = game.core.refs.shopInfo.First(row => row.type?.type == type).id;
        var seller = HudSheet.EnterFarm(game).CreateEntity().SetShop(shop).SetPlacement(22, 42, 0);
        // The goods belong to the shop's entry in the world, found by the shop's id, and not to
        // the seller, who merely carries that id. Filling the seller's own inventory would leave
        // the shop empty.
        var stock = ((ShopSpace)game.core.world.shops).EnsureEntity(shop).EnsureInventoryComp().container;
        stock.SetSize(size);
        HudSheet.Fill(game, stock, goods);
        game.me.EnsureMoneyComp().bollars = 12500;
        // The perks and the money above are set for every shop, although not all of the scenes
        // show them.
        var perks = game.me.EnsurePerksComp().container;
        perks.SetSize(3);
        perks.slots[0].Set(1, 1);
        game.flow.playerPopup.ShowShop(seller);
        choose?.Invoke(game.flow.playerPopup.playerPopupPresenter!);
    });

    /// <summary>
    /// Fill runs once the building has its components, since many callers use them without a check
    /// for null, and before the popup opens. Choose runs last and needs a building with at least
    /// one panel, because otherwise no presenter is set.
    /// </summary>
    private static void ShowBuilding(GalleryStage stage, string ident, Action<GalleryGame, FieldEntity> fill, Action<PlayerPopupPresenter>? choose = null) =>
        GalleryGame.Open(stage, game =>
    {
        var info = ((TarvexRefsWorld)game.core.refs).buildingInfoSpace.FindByIdent(ident)!.id;
        var building = HudSheet.EnterFarm(game).CreateEntity().SetBuilding(info).SetPlacement(22, 42, 0).EnsureBuildingComponents();
        fill(game, building);
        game.flow.playerPopup.ShowBuilding(building);
        choose?.Invoke(game.flow.playerPopup.playerPopupPresenter!);
    });
}
