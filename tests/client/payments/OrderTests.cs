/*
 * Checks that one intention of the player is carried out once, however often the button is hit and
 * however badly the network behaves. `Find` prepares the world for an `Order` and returns how to
 * open the window, which button to click, what to read afterwards and what that must be after a
 * single order. The first two tests run these parts with a second click in the same window, or in
 * a reopened one while messages are lost. The others cover boxes that are drawn together, a shelf
 * that changes under the buyer, and a switch, where every click does count.
 */
using Game.Tests.arena;
using Ostrel;
using Tarvex.Core;
using Tarvex.Testing;
using TarvexLib;
using Vessel.Scene;

namespace Game.Tests.payments;

/// <summary>Players who click twice by habit, or once more because nothing happens.</summary>
public sealed class OrderTests : PlayerTests
{
    /// <summary>
    /// Each value stands for a situation that `Find` sets up. `Look` has no case of its own there
    /// but is served by the default branch, so a new value without a case would quietly run as
    /// `Look`.
    /// </summary>
    public enum Order
    {
        PerkPlace,
        PerkInUse,
        BenchEmptied,
        ApplicantRefused,
        BoxOpened,
        Box,
        Vault,
        Look,
        Craft,
        Grenade,
    }

    private PlayerPopupPresenter popup => _game.flow.playerPopup.playerPopupPresenter!;
    private PopupFactory factory => _game.flow.popupFactory;
    private ITarvexFieldSpace place => _game.core.world.GetCurrentFieldSpace()!;

    /// <summary>Each of these brings something else to the button's place, or makes the same button ask for more.</summary>
    [Test]
    public void ADoubleClickIsOneOrder(
        [Values(Order.PerkPlace, Order.PerkInUse, Order.BenchEmptied, Order.ApplicantRefused, Order.BoxOpened)] Order order, [Values] bool isSlow)
    {
        // `open`, `button` and `read` are functions because the views exist only after opening,
        // and the values only after the clicks.
        var (open, button, read, expected) = Find(order);
        open();
        _game.Run(ms: 800);
        // Changed only once the window is open, so that opening it is not slowed. The second wait
        // lets everything settle under the new delay before the first click.
        _game.server.net.minDelayMs = _game.server.net.maxDelayMs = isSlow ? 300 : 0;
        _game.Run(ms: 1000);
        Click(button());
        // At a delay of 300 ms the second click comes after 900, when an answer may already have
        // put something else under the finger. Otherwise 300 ms stand for a habitual double click.
        _game.Run(ms: isSlow && order != Order.BoxOpened ? 900 : 300);
        // The button is looked up again, so the click goes to whatever holds that place by now.
        Click(button());
        _game.Run(ms: 1500);
        Assert.That(read(), Is.EqualTo(expected));
    }

    [Test]
    public void WhoOrdersAgainInANewWindowPaysOnce([Values(Order.PerkPlace, Order.Box, Order.Vault, Order.Look, Order.Craft, Order.Grenade)] Order order)
    {
        var (open, button, read, expected) = Find(order);
        open();
        _game.Run(ms: 800);
        // From here on everything sent is lost, so the first order stays unanswered when its
        // window is closed.
        _game.server.net.lossChance = 1;
        Click(button());
        _game.Run(ms: 400);
        _game.flow.popup.HideAll();
        _game.Run(ms: 600);
        open();
        _game.Run(ms: 800);
        Click(button());
        _game.Run(ms: 200);
        // The loss ends only after the second click, so both orders are still pending at that
        // moment. The 4 seconds give them time to arrive, and only one may take effect.
        _game.server.net.lossChance = 0;
        _game.Run(ms: 4000);
        Assert.That(read(), Is.EqualTo(expected));
    }

    [Test]
    public void BoxesThatComeTogetherAreDrawnOneAfterTheOther()
    {
        Change(() => me.SetMoney(0, 1000));
        // Two different offers that have both a draw and a price, so that their names can show the
        // order of the draws.
        var boxes = _game.core.refs.bankInfo.Where(info => info is { gacha: not null, price: not null }).Take(2).ToArray();
        _game.server.net.lossChance = 1;
        foreach (var box in boxes)
        {
            factory.ShowBankItem(box).Forget();
            _game.Run(ms: 500);
            Click(View<BankItemPopupView>().buyButtons[0]);
            _game.flow.popup.HideAll();
            _game.Run(ms: 500);
        }

        _game.server.net.lossChance = 0;
        var drawn = new List<string>();
        _game.Run(ms: 4000);
        // Closes one popup per round until none is open. The limit of 20 rounds, 10 seconds of
        // game time, keeps the test from hanging if popups never cease.
        for (var i = 0; i < 20 && _game.flow.popup.isAnyOpened; i++, _game.Run(ms: 500))
        {
            // A draw covered by another popup is still found as opened, but not as active. The
            // added words then make its title differ from the box's name, so the comparison at the
            // end fails.
            if (_game.flow.popup.GetOpened<GatchaPopupPresenter>() is { } draw)
                drawn.Add(draw.titleLabel + (_game.flow.popup.IsOpenedAndActive<GatchaPopupPresenter>() ? "" : " under a message"));
            _game.flow.popup.OnBackClicked();
        }

        Assert.That(drawn, Is.EqualTo(boxes.Select(box => box.GetName())));
    }

    [Test]
    public void NobodyBuysWhatComesToTheShelfInThatMoment()
    {
        var (open, button, _, _) = Find(Order.Grenade);
        open();
        // `open` has already selected the grenade in this first slot. Exchanging the goods beneath
        // that selection must clear it and hide the buy button, or the next click would buy a
        // medkit.
        var shelf = _game.user.shopSpace.entities.First(shop => shop.inventoryComp is { container.slots.Count: > 0 }).inventoryComp!.container.slots[0];
        Fill(shelf, "medkit", 5);
        Assert.That(popup.slotsManager.selectedSlot, Is.Null);
        Assert.That(button().sceneObject.isActive, Is.False);
    }

    /// <summary>A switch consists of two buttons that take turns.</summary>
    [Test]
    public void ASwitchTurnsAsFastAsOneLikes()
    {
        var settings = factory.Settings();
        _game.flow.popup.ShowPopup(settings);
        _game.Run(ms: 800);
        var (toggle, before) = (View<SettingsPopupView>().fpsToogle, settings.fpsToogle.isOn);
        for (var i = 0; i < 2; i++)
        {
            Click(toggle);
            _game.Run(ms: 100);
            // Expects the opposite of `before` after the first click and `before` itself after the
            // second. If it was on: on == false gives off, then on == true gives on.
            Assert.That(settings.fpsToogle.isOn, Is.EqualTo(before == (i == 1)));
        }
    }

    /// <summary>
    /// Looks only into active popup containers and demands exactly one match, so a view that is
    /// missing or open twice fails here and not in some later click.
    /// </summary>
    private static T View<T>() where T : Component => QzInject.Resolve<TarvexAppView>()!.sharedSceneView.popupContainers
        .Where(container => container.sceneObject.isActive).Select(container => container.sceneObject.GetBelow<T>()).OfType<T>().Single();

    /// <summary>Leads to the button, also a second time, and says what one click brings.</summary>
    private (Action open, Func<Component> button, Func<object> read, object expected) Find(Order order)
    {
        // Funds for all cases: 100,000 bollars and 1000 chaching. The amounts expected below are
        // these less one price.
        Change(() =>
        {
            _game.user.SkipStory();
            me.SetGrowth(10_000, 10).SetMoney(100_000, 1000);
        });
        switch (order)
        {
            case Order.PerkPlace:
                OpenShop(ShopType.Perk, _ => { });
                // One place costs 500. From two places one order leads to 3 and 99,500; a second
                // would make it 4 and 99,000.
                return (() => OpenAt(1), () => View<PerkShopPanelView>().upgradeBtn, () => (me.perksComp!.slots.Count, me.moneyComp!.bollars), (3, 99_500));
            case Order.Grenade:
                var grenade = _game.core.refs.itemInfo.FindByIdent("impact_grenade")!.id;
                OpenShop(ShopType.Weapon, shop => shop.slots[0].Set(new InventoryStack(grenade, 9)));
                return (() =>
                {
                    OpenAt(0);
                    // The buy button works on the selected goods, so selecting them is part of
                    // every opening.
                    Click(View<ShopPanelView>().slots.views[0]);
                }, () => View<ShopPanelView>().buyX1Btn, () => me.inventoryComp!.GetItemCount(grenade), 1);
            case Order.PerkInUse:
                GoHome();
                // The perk must be owned before it can be put in use. After both clicks it must
                // still be equipped, so the second may not take it off again.
                Change(() => _game.user.perkSpace.EnsureEntity(1).SetLevel(1));
                return (() =>
                {
                    _game.flow.popup.ShowPopup(factory.Perks());
                    _game.Run(ms: 600);
                    Click(View<PerksPopupView>().categories[0].cards.views[0]);
                }, () => View<PerksPopupView>().equipButton, () => me.perksComp!.FindEquippedIndex(1) >= 0, true);
            case Order.BenchEmptied:
                var bench = OpenBuilding("home_wooden_1");
                var recipe = ((WorkbenchPanelPresenter)popup.selectedPanel!).selectedCard!.craftInfo;
                Change(() =>
                {
                    // Two finished pieces to take and material for eight more. If the second click
                    // started new work once the bench is emptied, `workbenchComp` would no longer
                    // be null.
                    bench.inventoryComp!.slots[0].Set(new InventoryStack(recipe.resultItem!.id, 2));
                    foreach (var (i, stack) in recipe.recipe!.stacks.Index())
                        me.inventoryComp!.slots[i].Set(new InventoryStack(stack.itemId, 8 * stack.count));
                });
                return (() => popup.slotsManager.SelectSlot(((WorkbenchPanelPresenter)popup.selectedPanel).resultSlot),
                    () => View<WorkbenchPanelView>().takeAllButton, () => (bench.inventoryComp!.slots[0].count, bench.workbenchComp is null), (0, true));
            case Order.ApplicantRefused:
                _game.core.ops.CreateClan("Socks", "", ClanImage.First, ClanAccess.Private);
                _game.Run(ms: 500);
                // Two applicants, since refusing the first moves the second into row 0, under the
                // same button. One must be left; a second refusal would leave none.
                foreach (var name in new[] { "Felt", "Silk" })
                    _game.server.AddPlayer(name).core.ops.SendClanRequest(_game.user.clan!.id);
                _game.Run(ms: 500);
                return (() => factory.ShowClanRequests().Forget(), () => View<ClanPopupView>().requests.rows.views[0].secondButton,
                    () => _game.flow.clans.requests.Count, 1);
            case Order.BoxOpened:
                // Built once, outside `open`, so that `read` can ask the same presenter whether
                // its skip button is still visible after the second click.
                var draw = factory.Gatcha("", [new InventoryStack(1, 1)], [new InventoryStack(1, 1)]);
                return (() => _game.flow.popup.ShowPopup(draw), () => View<GatchaPopupView>().buttons.First(button => button.sceneObject.isActive),
                    () => draw.skipButton.isVisible, true);
            case Order.Box:
                var box = _game.core.refs.bankInfo.First(info => info is { gacha: not null, price: not null });
                return (() => factory.ShowBankItem(box).Forget(), () => View<BankItemPopupView>().buyButtons[0], () => me.moneyComp!.chaching,
                    1000 - box.price!.chaching);
            case Order.Vault:
                GoHome();
                var vault = OpenBuilding("home_vault_1", built => _game.user.buildingSpace.EnsureEntity(built.buildingComp!.infoId).AddBuilt(1));
                return (() =>
                {
                    // The window wants the entity from the player's own world, found by id, while
                    // `read` asks the vault that was opened above. One upgrade leads to
                    // `home_vault_2`, and a second would go beyond it.
                    _game.flow.playerPopup.ShowBuilding(place[vault.id]!);
                    popup.SelectPanel(popup.panelPresenters.OfType<UpgradePanelPresenter>().Single());
                }, () => View<UpgradePanelView>().upgradeButton, () => vault.GetBuildingInfo()!.ident!.name, "home_vault_2");
            case Order.Craft:
                GoHome();
                var card = factory.Craft().categoryPresenters.SelectMany(category => category.cards).First(card =>
                {
                    // Brings the card up to date before its properties are tested. The search
                    // takes the first one that has a recipe, no bank offer, and may be crafted by
                    // this player.
                    card.UpdateCard();
                    return card is { bankInfo: null, craftInfo.recipe: not null }
                        && card.craftInfo.CanCraft(_game.core.world.me, _game.core.world.buildings) == CanCraftResult.Ok;
                });
                var part = card.craftInfo.recipe!.stacks[0];
                // Material for three pieces. If a piece needs 4 of the first part, the bag holds
                // 12, one order leaves the expected 8, and two would leave 4.
                foreach (var (i, stack) in card.craftInfo.recipe.stacks.Index())
                    Change(() => me.inventoryComp!.slots[i].Set(new InventoryStack(stack.itemId, 3 * stack.count)));
                return (() => factory.ShowCraftAt(card.craftInfo).Forget(), () => View<CraftPopupView>().createButton,
                    () => me.inventoryComp!.GetItemCount(part.itemId), 2 * part.count);
            default:
                return (() =>
                {
                    // A new editor at each opening, with the same wool colour chosen again, so
                    // both windows order the same change. It costs 1000, and paying twice would
                    // leave 98,000.
                    var edit = factory.EditPlayer();
                    _game.flow.popup.ShowPopup(edit);
                    _game.Run(ms: 600);
                    edit.controlsPresenter.woolColorsPresenter.buttons[4].OnButtonClicked();
                }, () => View<EditPlayerPopupView>().changeButton, () => me.moneyComp!.bollars, 99_000);
        }
    }

    private void OpenAt(int panel)
    {
        // Relies on `OpenShop` having placed a shop, and shows the first one found. The wait comes
        // before the index is used because the panels belong to the popup being opened.
        _game.flow.playerPopup.ShowShop(place.First(entity => entity.shop is not null));
        _game.Run(ms: 600);
        popup.SelectPanel(popup.panelPresenters[panel]);
        _game.Run(ms: 200);
    }
}
