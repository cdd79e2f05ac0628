/*
 * Decides which panels the item window gets for a target and keeps at most one such window open.
 * Every public method that opens something passes Show a function that fills a fresh popup; Show
 * closes the old one, runs that function and puts the result on the screen. CreatePanels has the
 * rules for buildings and is static, so it can be used without a manager.
 */
using Tarvex.Core;

namespace Game;

/// <summary>Opens the item window beside whatever the player has gone to. One that is open already closes first.</summary>
public sealed class PlayerPopupManager(ITarvexCore core, TarvexAppFlow flow)
{
    /// <summary>The last one that was opened.</summary>
    public PlayerPopupPresenter? playerPopupPresenter { get; private set; }

    /// <summary>
    /// Adds no panels, so the window has just what the popup brings by itself.
    /// </summary>
    public void ShowEquip() => Show(_ => { });

    public void ShowLoot(ITarvexFieldEntity target) => Show(popup => popup.ShowPanels([new LootPanelPresenter(popup, target)]));

    /// <summary>Also at cash machines, and at dealers who buy.</summary>
    public void ShowShop(ITarvexFieldEntity target) => Show(popup => popup.ShowPanels(core.refs.shopInfo[core.world.me.DeduceShopId(target)]?.type?.type switch
    {
        ShopType.Atm => [new AtmPanelPresenter(popup, target)],
        ShopType.Antique => [new AntiquePanelPresenter(popup, target)],
        ShopType.Perk => [new ShopPanelPresenter(popup, target), new PerkShopPanelPresenter(popup, target)],
        _ => [new ShopPanelPresenter(popup, target)],
    }));

    public void ShowTrade() => Show(popup => popup.ShowPanels([new TradePanelPresenter(popup)]));

    /// <summary>Nothing happens at buildings that are of no use.</summary>
    public void ShowBuilding(ITarvexFieldEntity building) => Show(popup => popup.ShowBuilding(building), needsPanel: true);

    /// <summary>All that can be done at a building.</summary>
    public static IEnumerable<PanelPresenterBase> CreatePanels(PlayerPopupPresenter popup, ITarvexFieldEntity building)
    {
        // Without building info the sequence is empty, and ShowBuilding then opens nothing.
        if (building.GetBuildingInfo() is not { } info)
            yield break;

        // The tests are independent, so a building can get several panels, and their order here is
        // the order in which they are handed over.
        if (WorkbenchPanelPresenter.IsWorkbench(info))
            yield return new WorkbenchPanelPresenter(popup, building);
        if (RecyclerPanelPresenter.IsRecycler(info))
            yield return new RecyclerPanelPresenter(popup, building);
        if (CharmPanelPresenter.IsCharmBench(info))
            yield return new CharmPanelPresenter(popup, building);
        if (CraftBenchPanelPresenter.IsCraftBench(info))
            yield return new CraftBenchPanelPresenter(popup, building);
        if (info.modifier is not null)
            yield return new ModifyPanelPresenter(popup, building);
        if (ClanBonusBenchPanelPresenter.HasBonus(info))
            yield return new ClanBonusBenchPanelPresenter(popup, building);
        // A vault is left out here because its slots are divided into pages below.
        if (info is { storage: not null, vault: null })
            yield return new LootPanelPresenter(popup, building);

        var slots = building.inventory?.slots.Count ?? 0;
        // One panel for every Size slots or part of them: 2 * Size slots give pages 0 and 1, a
        // single slot more gives page 2. No slots, no pages.
        for (var page = 0; info.vault is not null && page * VaultPanelPresenter.Size < slots; page++)
            yield return new VaultPanelPresenter(popup, building, page);

        // Remains null if the building has no building component or no next level; the two ways to
        // upgrade are then skipped.
        var next = building.building?.GetCurrentAndNextInfos().next;
        // Parts that the player brings cost no money, so that way comes first.
        if (building.collection is not null && next is not null)
            yield return new CollectionPanelPresenter(popup, building, next);
        // Independent of the collection, so a building with both offers both.
        if (next?.price is not null)
            yield return new UpgradePanelPresenter(popup, building, next);
        if (info.shop is not null)
            yield return new ShopPanelPresenter(popup, building);
    }

    private void Show(Action<PlayerPopupPresenter> fill, bool needsPanel = false)
    {
        if (playerPopupPresenter is not null)
            flow.popup.Hide(playerPopupPresenter);
        // Always a new popup, filled before it is shown, so that its panels can be counted first.
        var popup = new PlayerPopupPresenter(core, flow);
        fill(popup);
        // The old popup is closed by now even though nothing replaces it, and playerPopupPresenter
        // still refers to it. Equipment, loot, shops and trade do not set needsPanel and open in
        // any case.
        if (needsPanel && popup.panelPresenters.Count == 0)
            return;

        playerPopupPresenter = popup;
        flow.popup.ShowPopup(popup);
    }
}
