/*
 * Plays a customer at workbenches, shops, vaults and other buildings, and checks what becomes of
 * the items, the money and the panels. Most tests lay out items or funds, open a building or shop,
 * take the panel view out of `window`, click or drag, and then advance the game before asserting.
 * `window` is the view side of the popup and `popup` its presenter side, so tests act on the first
 * and ask the second what is selected. `RunUntil` waits for a change that must come; a fixed `Run`
 * lets the screen settle, or gives an unwanted change time to show itself.
 */
using Game.Tests.arena;
using Ostrel;
using Tarvex.Core;
using Vessel.Scene;

namespace Game.Tests.inventory;

/// <summary>What buildings do for a player who stands before them.</summary>
public sealed class StationTests : PlayerTests
{
    /// <summary>
    /// Looked up anew at each access, so it can be read only once a building or shop has been
    /// opened. Tests keep the panel they find below it in a local after that.
    /// </summary>
    private PlayerPopupView window => QzInject.Resolve<TarvexAppView>()!.sharedSceneView.sceneObject.GetBelow<PlayerPopupView>()!;
    private PlayerPopupPresenter popup => _game.flow.playerPopup.playerPopupPresenter!;

    [Test]
    public void AWorkbenchMakesWhatItHasTheMaterialsFor()
    {
        var bench = OpenBuilding("home_wooden_1");
        var panel = window.sceneObject.GetBelow<WorkbenchPanelView>()!;
        Click(panel.createButton);
        // The outcome wanted here is that nothing happens, so there is no condition to wait for
        // and a fixed time has to do.
        _game.Run(ms: 500);
        Assert.That(bench.workbenchComp, Is.Null, "nothing comes of nothing");

        var recipe = ((WorkbenchPanelPresenter)popup.selectedPanel!).selectedCard!.craftInfo;
        // The recipe's stack i goes into bag slot i with twice its count, so a stack of 3 becomes
        // 6. That is enough for two pieces, the number the max button must then start.
        foreach (var (i, stack) in recipe.recipe!.stacks.Index())
            Change(() => me.inventoryComp!.slots[i].Set(new InventoryStack(stack.itemId, 2 * stack.count)));
        Click(panel.createMaxButton);
        _game.RunUntil(() => bench.workbenchComp is { itemInProgressCount: 2 });
        // Moves the finish to the next tick instead of sitting out the crafting time. The count
        // stays 2, so that one piece comes out while the other is still in the making and can be
        // cancelled.
        Change(() => bench.SetWorkbench(recipe.id, bench.currentTick + 1, 2));
        _game.RunUntil(() => !bench.inventoryComp!.IsEmpty());
        _game.Run(ms: 500);
        Assert.That(panel.cancelButton.sceneObject.isActive, "the second one is still being made");

        // The same shortcut for the last piece: with a count of 1 nothing remains to be made, and
        // the bench loses its `workbenchComp`.
        Change(() => bench.SetWorkbench(recipe.id, bench.currentTick + 1, 1));
        _game.RunUntil(() => bench.workbenchComp is null);
        _game.Run(ms: 500);
        Click(panel.takeAllButton);
        _game.RunUntil(() => me.inventoryComp!.GetItemCount(recipe.resultItem!.id) > 0);
    }

    [Test]
    public void ARecyclerTakesThingsApart()
    {
        Give(0, "pistol_2");
        var recycler = OpenBuilding("home_recycler_1");
        var panel = window.sceneObject.GetBelow<RecyclerPanelView>()!;
        Drag(window.inventoryPanel.slots[0], panel.recycleSlot);
        Assert.That(recycler.equipmentComp!.slots[0].isEmpty, Is.False);

        Click(panel.recycleButton);
        // What is to be taken apart lies in `equipmentComp`, what comes of it in `inventoryComp`,
        // so the latter filling up is the sign that the work is done.
        _game.RunUntil(() => !recycler.inventoryComp!.IsEmpty());
        _game.Run(ms: 500);
        Click(panel.takeAllButton);
        _game.RunUntil(() => recycler.inventoryComp!.IsEmpty() && !me.inventoryComp!.IsEmpty());

        Fill(recycler.equipmentComp.slots[0], "rifle_2");
        _game.Run(ms: 300);
        // Expected and finished things share one place on the panel. The expected ones show by
        // their alpha, the finished ones by being active, hence two different checks.
        Assert.That(panel.expectSlots.Any(slot => slot.canvasGroup!.alpha > 0));
        Assert.That(panel.resultSlots.views.Any(slot => slot.sceneObject.isActive), Is.False, "they would lie over it");
    }

    [Test]
    public void ABuildingGrowsWithWhatOneBringsIt()
    {
        GoHome();
        var building = OpenBuilding("home_workbench_0", bench =>
        {
            // One more of each than the recipe asks for: where it wants 5, the bag gets 6. The one
            // left over later proves that the drag took only what was needed.
            foreach (var (i, stack) in bench.GetCollectionRecipe()!.stacks.Index())
                me.inventoryComp!.slots[i].Set(new InventoryStack(stack.itemId, stack.count + 1));
        });
        // The upgrade changes `infoId` on this same entity, so the old value has to be kept now to
        // compare with at the end.
        var (before, panel) = (building.buildingComp!.infoId, window.sceneObject.GetBelow<CollectionPanelView>()!);
        var recipe = building.GetCollectionRecipe()!;
        // The very stack the recipe wants is put among the worn things as well. If the drag is
        // refused, it can only be for where it comes from, not for what it is.
        Change(() => me.equipmentComp!.slots[1].Set(me.inventoryComp!.slots[0].stack));
        Drag(window.equipPanel.slots[1], panel.collectionSlots.views[0]);
        Assert.That(building.collectionComp!.IsEmpty(), "only from the bag");

        for (var i = 0; i < recipe.stacks.Count; i++)
            Drag(window.inventoryPanel.slots[i], panel.collectionSlots.views[i]);
        _game.RunUntil(() => building.CanUpgrade());
        Assert.That(me.inventoryComp!.slots[0].count, Is.EqualTo(1), "it takes no more than it needs");

        _game.Run(ms: 300);
        Click(panel.upgradeButton);
        // Waits for both effects, the new tier of the building and the closing of the window, as
        // they need not come in the same frame.
        _game.RunUntil(() => building.buildingComp.infoId != before && !_game.flow.popup.isAnyOpened);
    }

    [Test]
    public void WhatADistantServerTakesIsOutOfReachMeanwhile()
    {
        GoHome();
        var building = OpenBuilding("home_workbench_0", bench => me.inventoryComp!.slots[0].Set(bench.GetCollectionRecipe()!.stacks[0].Copy()));
        // Set only after the window is open, so that the delay bears on the drag alone. Equal
        // bounds make it a steady 200 ms.
        _game.server.net.minDelayMs = _game.server.net.maxDelayMs = 200;
        var (cell, place) = (window.inventoryPanel.slots[0], window.sceneObject.GetBelow<CollectionPanelView>()!.collectionSlots.views[0]);
        Drag(cell, place);
        // Catches the moment in between: the building already holds the stack, yet the cell still
        // refuses touches because the player's side has not caught up.
        Assert.That((cell.canvasGroup.catchesTouches, building.collectionComp!.IsEmpty()), Is.EqualTo((false, false)));
        _game.RunUntil(() => cell.canvasGroup.catchesTouches);
        // Reads the player's own copy of the world, not `me`. The cell may take touches again only
        // when that copy shows it empty, or the same stack could be dragged twice.
        Assert.That(_game.core.world.me.inventory!.slots[0].isEmpty);
    }

    /// <summary>
    /// `count` is how many recipes the bench shows and `slot` the index of the one to click: the
    /// first of 10, then the last of 16.
    /// </summary>
    [TestCase("home_weapon_2", 10, 0, "golf_1")]
    [TestCase("home_weapon_4", 16, 15, "grenade_launcher")]
    public void ACraftBenchLeadsToItsRecipes(string bench, int count, int slot, string recipe)
    {
        OpenBuilding(bench);
        var panel = window.sceneObject.GetBelow<CraftBenchPanelView>()!;
        Assert.That(panel.slots.views, Has.Count.EqualTo(count), "with those of the tiers before");
        // A press that begins on the recipe and is let go over the label. It must not count as a
        // click, while the full click further down must open the popup.
        Act(PlaceOf(panel.slots.views[slot].transform), true);
        Act(PlaceOf(panel.createLabel.transform), false);
        _game.Run(ms: 600);
        Assert.That(_game.flow.popup.GetOpened<CraftPopupPresenter>(), Is.Null, "the player thinks better of it");

        Click(panel.slots.views[slot]);
        _game.Run(ms: 600);
        Assert.That(_game.flow.popup.GetOpened<CraftPopupPresenter>()!.selected!.craftInfo.ident!.name, Is.EqualTo(recipe));
    }

    [Test]
    public void TheArrowsLeadToAllOfTheNextBench()
    {
        GoHome();
        // The metal bench is opened first and the wooden one last, so the wooden one's window is
        // showing when the arrow is clicked, and the better bench already stands in the home.
        var next = OpenBuilding("home_metal_1");
        var first = OpenBuilding("home_wooden_1");
        Click(window.sceneObject.GetBelow<WorkbenchPanelView>()!.head.nextBenchButton);
        _game.Run(ms: 300);
        Assert.That(popup.selectedPanel, Is.TypeOf<WorkbenchPanelPresenter>());
        var upgrade = popup.panelPresenters.OfType<UpgradePanelPresenter>().Single();
        // The upgrade panel must belong to the metal bench that exists. Had the arrow kept the
        // wooden bench's id, the player would be offered a second metal one for payment.
        Assert.That(upgrade.building.id, Is.EqualTo(next.id).And.Not.EqualTo(first.id), "nobody pays for another one");
    }

    [Test]
    public void APanelFollowsWhatOthersMakeOfTheBuilding()
    {
        var bed = OpenBuilding("clan_bed_1");
        // The collection panel must be the one showing, since the change that follows takes the
        // collection away from under it.
        popup.SelectPanel(popup.panelPresenters.OfType<CollectionPanelPresenter>().Single());
        // Does on the entity what another player's upgrade would: drops the old collection, moves
        // to the next tier and adds the components that tier needs. The panel, never reopened,
        // must then name the tier after it, `clan_bed_3`.
        Change(() => bed.RemoveCollectionComp().SetBuilding(bed.GetBuildingInfo()!.nextTier!.buildingId).EnsureBuildingComponents());
        _game.Run(ms: 1200);
        var panel = (CollectionPanelPresenter)popup.selectedPanel!;
        Assert.That(panel.nextBenchInfo.ident!.name, Is.EqualTo("clan_bed_3"));
    }

    [Test]
    public void AViceMakesAWeaponBetter()
    {
        Give(0, "pistol_1");
        Give(1, "tuft", 5);
        OpenBuilding("home_upgrade_weapon_1");
        var (panel, cells) = (window.sceneObject.GetBelow<ModifyPanelView>()!, window.inventoryPanel.slots);
        Click(cells[1]);
        _game.Run(ms: 200);
        Assert.That(popup.slotsManager.selectedSlot, Is.Null, "a tuft is as good as it gets");

        // The pistol now exists twice, worn and in the bag. The worn one shows that a double click
        // leaves it in place, the one in the bag serves for the rest of the test.
        Change(() => me.equipmentComp!.slots[0].Set(me.inventoryComp!.slots[0].stack));
        DoubleClick(window.equipPanel.slots[0]);
        Assert.That(me.equipmentComp!.slots[0].isEmpty, Is.False, "the vice takes it where it is");

        Click(cells[0]);
        _game.Run(ms: 200);
        // Picks the second modification while the bag holds no parts for it, so the click on the
        // modify button has to leave the pistol as it was.
        Click(panel.cards.views[1]);
        _game.Run(ms: 200);
        Click(panel.modifyButton);
        _game.Run(ms: 500);
        Assert.That(ItemIn(0), Is.EqualTo("pistol_1"), "nothing comes of nothing");

        Give(2, "iron_plate", 7);
        Give(3, "spring", 5);
        Click(panel.modifyButton);
        // The weapon turns into another item in the same slot, and the 5 springs are used up
        // exactly. Both are awaited, as the panel is judged on the finished exchange.
        _game.RunUntil(() => ItemIn(0) == "pistol_1_charge" && me.inventoryComp!.slots[3].isEmpty);
        _game.Run(ms: 300);
        Assert.That(panel.unselectedRoot.isActive, "once is enough");
    }

    /// <summary>The weapon is worn and its parts are in a chest, so nothing in the bag or on the bench changes.</summary>
    [Test]
    public void AViceNoticesWhatItHasMadeOfAWornWeapon()
    {
        GoHome();
        Wear(0, "pistol_1");
        var chest = OpenBuilding("home_chest_1");
        // Twice the 7 plates and 5 springs that suffice for the same card in the test before.
        // Parts for another go remain, so a lack of them cannot be why the panel lets go of the
        // weapon.
        Fill(chest.inventoryComp!.slots[0], "iron_plate", 14);
        Fill(chest.inventoryComp.slots[1], "spring", 10);
        OpenBuilding("home_upgrade_weapon_1");
        var panel = window.sceneObject.GetBelow<ModifyPanelView>()!;
        Click(window.equipPanel.slots[0]);
        _game.Run(ms: 200);
        Click(panel.cards.views[1]);
        _game.Run(ms: 200);
        Click(panel.modifyButton);
        _game.RunUntil(() => me.equipmentComp!.slots[0].GetItemInfo()?.modified is not null);
        _game.Run(ms: 300);
        Assert.That(panel.unselectedRoot.isActive, "there is nothing more to make");
    }

    [Test]
    public void ThreeCharmsBecomeABetterOne()
    {
        // One charm more than a merge takes, so that the fourth can be turned away from a full
        // recipe.
        for (var i = 0; i < 4; i++)
            Give(i, "charm_reflect_1");
        Give(4, "tuft");
        var bench = OpenBuilding("home_charm_1");
        var (panel, cells) = (window.sceneObject.GetBelow<CharmPanelView>()!, window.inventoryPanel.slots);
        Drag(cells[4], panel.slots.views[0]);
        Assert.That(bench.equipmentComp!.IsEmpty());

        for (var i = 0; i < 3; i++)
        {
            // An empty bench shows a single slot; the first charm settles the recipe and brings
            // out all three. So the count is 1 before the first double click and 3 before the
            // other two.
            Assert.That(panel.slots.views.Count(slot => slot.sceneObject.isActive), Is.EqualTo(i == 0 ? 1 : 3));
            DoubleClick(cells[i]);
        }

        DoubleClick(cells[3]);
        Assert.That(me.inventoryComp!.slots[3].isEmpty, Is.False, "the recipe is full");

        Click(panel.mergeButton);
        _game.RunUntil(() => !bench.inventoryComp!.IsEmpty());
        _game.Run(ms: 300);
        // The three charms have left bag slots 0 to 2, so the better one lands in the first of
        // them, where the next line looks for it.
        DoubleClick(panel.resultSlot);
        Assert.That(ItemIn(0), Is.EqualTo("charm_reflect_2"));
    }

    [Test]
    public void ASellerGivesWhatIsPaid()
    {
        var refs = _game.server.server.realm.refs;
        var (grenade, price) = (refs.itemInfoSpace.FindByIdent("impact_grenade")!, 0u);
        var shop = OpenShop(ShopType.Weapon, shop =>
        {
            shop.SetSize(3);
            shop.slots[1].Set(new InventoryStack(grenade.id, 9));
            price = grenade.priceComp!.bollars;
            // Money for three and one coin over. At a price of p, buying all takes 3p of it and
            // leaves 1, and the shelf goes from 9 to 6. The later single purchase must change
            // neither number.
            me.SetMoney(3 * price + 1, 0);
        });

        var panel = window.sceneObject.GetBelow<ShopPanelView>()!;
        DoubleClick(panel.slots.views[1]);
        Click(panel.buyAllBtn);
        _game.RunUntil(() => me.inventoryComp!.GetItemCount(grenade.id) == 3);
        _game.Run(ms: 300);
        Click(panel.buyX1Btn);
        _game.Run(ms: 500);
        Assert.That((me.moneyComp!.bollars, shop.slots[1].count), Is.EqualTo((1, 6)), "the fourth one cannot be paid");
        Assert.That(panel.slots.views[1].picture.countLabel.text, Is.EqualTo("6"));
    }

    [Test]
    public void ATeacherSellsPlacesForPerks()
    {
        OpenShop(ShopType.Perk, _ => me.SetMoney(600, 0));
        popup.SelectPanel(popup.panelPresenters[1]);
        _game.Run(ms: 300);
        var (panel, before) = (window.sceneObject.GetBelow<PerkShopPanelView>()!, me.perksComp!.slots.Count);
        // The panel has 10 places: those already owned, one that can be bought, and the rest
        // blocked. With 2 owned that gives 1 and 7, and after the purchase 1 and 6.
        Assert.That(States(), Is.EqualTo(new[] { 1, 10 - before - 1 }));

        Click(panel.upgradeBtn);
        _game.RunUntil(() => me.perksComp.slots.Count == before + 1);
        _game.Run(ms: 300);
        Assert.That(States(), Is.EqualTo(new[] { 1, 10 - before - 2 }));
        // The place cost 500 of the 600, so a second one would be out of reach.
        Assert.That(me.moneyComp!.bollars, Is.EqualTo(100));

        // Counts afresh at each call, so the same function serves before and after the purchase.
        int[] States() => [panel.slots.Count(slot => slot.upgradableState.isActive), panel.slots.Count(slot => slot.blockedState.isActive)];
    }

    /// <summary>
    /// Notes are worth their face, 37 for 37, while an old sock brings 25, so 3 of them make 75.
    /// </summary>
    [TestCase(ShopType.Atm, "bollars", 37u, 37u)]
    [TestCase(ShopType.Antique, "antique_sock", 3u, 75u)]
    public void NotesAndOldThingsBecomeMoney(ShopType type, string thing, uint count, uint money)
    {
        Give(0, thing, count);
        Give(1, "tuft");
        OpenShop(type, _ => me.SetMoney(0, 0));
        var (panel, cells) = (window.sceneObject.GetBelow<ExchangePanelView>()!, window.inventoryPanel.slots);
        Drag(cells[1], panel.slot);
        Click(panel.exchangeButton);
        _game.Run(ms: 300);
        Assert.That(me.inventoryComp!.slots[1].isEmpty, Is.False, "nobody wants it");

        DoubleClick(cells[0]);
        // The first double click lays the thing into the panel, the second, on the panel's own
        // slot, returns it to the bag.
        DoubleClick(panel.slot);
        Assert.That(ItemIn(0), Is.EqualTo(thing), "and back");

        Click(cells[0]);
        _game.Run(ms: 200);
        // The other way into the panel: select the cell, then use the button of the bag. The
        // exchange that follows pays only if this has worked.
        Click(window.inventoryPanel.consumeButton);
        _game.Run(ms: 500);
        Click(panel.exchangeButton);
        _game.RunUntil(() => me.moneyComp!.bollars == money);
        Assert.That(me.inventoryComp.slots[0].isEmpty);
    }

    [Test]
    public void MoneyBuildsToo()
    {
        GoHome();
        var building = OpenBuilding("home_chest_1", chest =>
        {
            _game.user.buildingSpace.EnsureEntity(chest.buildingComp!.infoId).AddBuilt(1);
            // Exactly the price of the upgrade, which is why the balance has to end at zero.
            me.SetMoney(0, 6);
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
        OpenBuilding(building);
        // Counted by the base type, so that any kind of loot panel is included, whatever other
        // tabs the building has.
        Assert.That(popup.panelPresenters.Count(panel => panel is BaseLootPanelPresenter), Is.EqualTo(tabs));
        Assert.That(popup.titleLabel, Is.EqualTo(_game.core.refs.buildingInfo.FindByIdent(building)!.GetName()));
    }

    /// <summary>
    /// The types are listed in the order of the tabs, and a type is repeated for each shelf, as the
    /// comparison heeds both order and number.
    /// </summary>
    [TestCase("home_upgrade_weapon_1", typeof(ModifyPanelPresenter), typeof(CollectionPanelPresenter), typeof(UpgradePanelPresenter))]
    [TestCase("home_vault_3", typeof(VaultPanelPresenter), typeof(VaultPanelPresenter),
        typeof(VaultPanelPresenter), typeof(CollectionPanelPresenter), typeof(UpgradePanelPresenter))]
    [TestCase("home_charm_3", typeof(CharmPanelPresenter))]
    [TestCase("home_kitchen_1", typeof(ShopPanelPresenter))]
    [TestCase("clan_cupboard_1", typeof(ClanBonusBenchPanelPresenter))]
    public void BuildingsShowAllThatTheyAreFor(string building, params Type[] panels)
    {
        OpenBuilding(building);
        Assert.That(popup.panelPresenters.Select(panel => panel.GetType()), Is.EqualTo(panels));
        // With one panel there is no other tab to go to, so the click below is left out.
        if (panels.Length == 1)
            return;

        // Tabs and presenters run in parallel: for five panels, button 4 must select the last
        // presenter.
        Click(window.tabButtons[panels.Length - 1]);
        Assert.That(popup.selectedPanel, Is.EqualTo(popup.panelPresenters[^1]));
    }

    /// <summary>
    /// Null rather than an exception when the slot has no item info, so that it can be polled while
    /// an item is being exchanged.
    /// </summary>
    private string? ItemIn(int slot) => me.inventoryComp!.slots[slot].GetItemInfo()?.ident?.name;

    /// <summary>
    /// Both clicks come without a pause of its own between them, and the wait afterwards lets the
    /// move finish. Callers can therefore assert at once, whereas after a plain `Click` they run
    /// the game themselves.
    /// </summary>
    private void DoubleClick(Component slot)
    {
        Click(slot);
        Click(slot);
        _game.Run(ms: 500);
    }
}
