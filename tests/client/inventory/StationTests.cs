using Game.Tests.arena;
using Ostrel;
using Tarvex.Core;
using TarvexLib;
using Vessel.Scene;

namespace Game.Tests.inventory;

/// <summary>What buildings do for a player who stands before them.</summary>
public sealed class StationTests : PlayerTests
{
    private PlayerPopupView window => QzInject.Resolve<TarvexAppView>()!.sharedSceneView.sceneObject.GetBelow<PlayerPopupView>()!;
    private PlayerPopupPresenter popup => _game.flow.playerPopup.playerPopupPresenter!;

    [Test]
    public void AWorkbenchMakesWhatItHasTheMaterialsFor()
    {
        var bench = Open("home_wooden_1");
        var panel = window.sceneObject.GetBelow<WorkbenchPanelView>()!;
        Click(panel.createButton);
        _game.Run(ms: 500);
        Assert.That(bench.workbenchComp, Is.Null, "nothing comes of nothing");

        var recipe = ((WorkbenchPanelPresenter)popup.selectedPanel!).selectedCard!.craftInfo;
        foreach (var (i, stack) in recipe.recipe!.stacks.Index())
            Change(() => me.inventoryComp!.slots[i].Set(new InventoryStack(stack.itemId, 2 * stack.count)));
        Click(panel.createMaxButton);
        _game.RunUntil(() => bench.workbenchComp is { itemInProgressCount: 2 });
        Change(() => bench.SetWorkbench(recipe.id, bench.currentTick + 1, 1));
        _game.RunUntil(() => !bench.inventoryComp!.IsEmpty());
        _game.Run(ms: 500);

        Click(panel.resultSlot);
        _game.Run(ms: 200);
        Click(panel.takeAllButton);
        _game.RunUntil(() => me.inventoryComp!.GetItemCount(recipe.resultItem!.id) > 0);
    }

    [Test]
    public void ARecyclerTakesThingsApart()
    {
        Give(0, "pistol_2");
        var recycler = Open("home_recycler_1");
        var panel = window.sceneObject.GetBelow<RecyclerPanelView>()!;
        Drag(window.inventoryPanel.slots[0], panel.recycleSlot);
        Assert.That(recycler.equipmentComp!.slots[0].isEmpty, Is.False);

        Click(panel.recycleButton);
        _game.RunUntil(() => !recycler.inventoryComp!.IsEmpty());
        _game.Run(ms: 500);
        Click(panel.takeAllButton);
        _game.RunUntil(() => recycler.inventoryComp!.IsEmpty() && !me.inventoryComp!.IsEmpty());
    }

    [Test]
    public void ABuildingGrowsWithWhatOneBringsIt()
    {
        GoHome();
        var building = Open("home_workbench_0", bench =>
        {
            foreach (var (i, stack) in bench.GetCollectionRecipe()!.stacks.Index())
                me.inventoryComp!.slots[i].Set(new InventoryStack(stack.itemId, stack.count + 1));
        });
        var (before, panel) = (building.buildingComp!.infoId, window.sceneObject.GetBelow<CollectionPanelView>()!);
        var recipe = building.GetCollectionRecipe()!;
        for (var i = 0; i < recipe.stacks.Count; i++)
            Drag(window.inventoryPanel.slots[i], panel.collectionSlots.views[i]);
        _game.RunUntil(() => building.CanUpgrade());
        Assert.That(me.inventoryComp!.slots[0].count, Is.EqualTo(1), "it takes no more than it needs");

        _game.Run(ms: 300);
        Click(panel.upgradeButton);
        _game.RunUntil(() => building.buildingComp.infoId != before && !_game.flow.popup.isAnyOpened);
    }

    [Test]
    public void ASellerGivesWhatIsPaid()
    {
        var shop = _game.user.shopSpace.EnsureEntity((uint)ShopType.Weapon).EnsureInventoryComp().container;
        FieldEntity seller = null!;
        var refs = _game.server.server.realm.refs;
        var (grenade, price) = (refs.itemInfoSpace.FindByIdent("impact_grenade")!, 0u);
        Change(() =>
        {
            seller = field.CreateEntity().SetShop((uint)ShopType.Weapon).SetPlacement(agent.GetPosition().x, agent.GetPosition().y + 1, 0);
            shop.SetSize(3);
            shop.slots[1].Set(new InventoryStack(grenade.id, 9));
            price = grenade.priceComp!.bollars;
            me.SetMoney(3 * price + 1, 0);
        });
        _game.flow.playerPopup.ShowShop(_game.core.world.GetCurrentFieldSpace()![seller.id]!);
        _game.Run(ms: 600);

        var panel = window.sceneObject.GetBelow<ShopPanelView>()!;
        Click(panel.slots.views[1]);
        _game.Run(ms: 200);
        Click(panel.buyAllBtn);
        _game.RunUntil(() => me.inventoryComp!.GetItemCount(grenade.id) == 3);
        _game.Run(ms: 300);
        Click(panel.buyX1Btn);
        _game.Run(ms: 500);
        Assert.That((me.moneyComp!.bollars, shop.slots[1].count), Is.EqualTo((1, 6)), "the fourth one cannot be paid");
    }

    [Test]
    public void MoneyBuildsToo()
    {
        GoHome();
        var building = Open("home_chest_1", chest =>
        {
            _game.user.buildingSpace.EnsureEntity(chest.buildingComp!.infoId).AddBuilt(1);
            me.SetMoney(0, 20);
        });
        var before = building.buildingComp!.infoId;
        popup.SelectPanel(popup.panelPresenters.OfType<UpgradePanelPresenter>().Single());
        _game.Run(ms: 200);
        Click(window.sceneObject.GetBelow<UpgradePanelView>()!.upgradeButton);
        _game.RunUntil(() => building.buildingComp.infoId != before && !_game.flow.popup.isAnyOpened);
        Assert.That(me.moneyComp!.chaching, Is.Zero);
    }

    [TestCase("home_chest_1", 1)]
    [TestCase("home_vault_1", 1)]
    [TestCase("home_vault_4", 4)]
    public void VaultsHaveATabForEachShelf(string building, int tabs)
    {
        Open(building);
        Assert.That(popup.panelPresenters.Count(panel => panel is BaseLootPanelPresenter), Is.EqualTo(tabs));
    }

    private FieldEntity Open(string ident, Action<FieldEntity>? prepare = null)
    {
        FieldEntity building = null!;
        var info = _game.server.server.realm.refs.buildingInfoSpace.FindByIdent(ident)!.id;
        Change(() =>
        {
            building = field.CreateEntity().SetBuilding(info).SetPlacement(agent.GetPosition().x, agent.GetPosition().y + 1, 0).EnsureBuildingComponents();
            prepare?.Invoke(building);
        });
        _game.flow.playerPopup.ShowBuilding(_game.core.world.GetCurrentFieldSpace()![building.id]!);
        _game.Run(ms: 600);
        return building;
    }
}
