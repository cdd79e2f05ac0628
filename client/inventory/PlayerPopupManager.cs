using Tarvex.Core;

namespace Game;

/// <summary>Opens the item window beside whatever the player has gone to. One that is open already closes first.</summary>
public sealed class PlayerPopupManager(ITarvexCore core, TarvexAppFlow flow)
{
    /// <summary>The last one that was opened.</summary>
    public PlayerPopupPresenter? playerPopupPresenter { get; private set; }

    public void ShowEquip() => Show(_ => []);

    public void ShowLoot(ITarvexFieldEntity target) => Show(popup => [new LootPanelPresenter(popup, target)]);

    /// <summary>Exchange desks and dealers in antiques are not served yet.</summary>
    public void ShowShop(ITarvexFieldEntity target)
    {
        if (core.refs.shopInfo[core.world.me.DeduceShopId(target)]?.type?.type is null or <= ShopType.LastShop)
            Show(popup => [new ShopPanelPresenter(popup, target)]);
    }

    /// <summary>Nothing happens at buildings that are of no use.</summary>
    public void ShowBuilding(ITarvexFieldEntity building) => Show(popup => CreatePanels(popup, building), needsPanel: true);

    private static IEnumerable<PanelPresenterBase> CreatePanels(PlayerPopupPresenter popup, ITarvexFieldEntity building)
    {
        var info = building.GetBuildingInfo();
        if (info is not null && WorkbenchPanelPresenter.IsWorkbench(info))
            yield return new WorkbenchPanelPresenter(popup, building);
        if (info is not null && RecyclerPanelPresenter.IsRecycler(info))
            yield return new RecyclerPanelPresenter(popup, building);
        if (info is { storage: not null, vault: null })
            yield return new LootPanelPresenter(popup, building);

        if (info is not null && ClanBonusBenchPanelPresenter.IsForClan(info))
            yield return new ClanBonusBenchPanelPresenter(popup, building, info);

        var slots = building.inventory?.slots.Count ?? 0;
        for (var page = 0; info?.vault is not null && page * VaultPanelPresenter.Size < slots; page++)
            yield return new VaultPanelPresenter(popup, building, page);

        var next = building.building?.GetCurrentAndNextInfos().next;
        // Who can bring the parts need not pay, so that comes first.
        if (building.collection is not null && next is not null)
            yield return new CollectionPanelPresenter(popup, building, next);
        if (next?.price is not null)
            yield return new UpgradePanelPresenter(popup, building, next);
        if (info?.shop is not null)
            yield return new ShopPanelPresenter(popup, building);
    }

    private void Show(Func<PlayerPopupPresenter, IEnumerable<PanelPresenterBase>> createPanels, bool needsPanel = false)
    {
        playerPopupPresenter?.Hide();
        var popup = new PlayerPopupPresenter(core, flow);
        foreach (var panel in createPanels(popup))
            popup.AddTab(panel);
        if (needsPanel && popup.panelPresenters.Count == 0)
            return;

        playerPopupPresenter = popup;
        flow.popup.ShowPopup(popup);
    }
}
