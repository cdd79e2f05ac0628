/*
 * Plays through purchases in the bank's popups, mostly by clicking the views a player would see,
 * and checks the purse, the inbox and the popups that follow. Find walks the scene tree and View
 * picks one match from it, while the bank, item and result properties look up the presenters of
 * open popups. A test first sets money or bank state through Change, then opens a popup, runs the
 * game so that it settles, and clicks. The popups' ShowBank and Buy tasks are not awaited, so
 * every outcome is reached by running the game.
 */
using Game.Tests.arena;
using Ostrel;
using Tarvex.Core;
using Tarvex.Testing;
using TarvexLib;
using Vessel.Scene;

namespace Game.Tests.popups;

public sealed class BankPopupTests : PlayerTests
{
    private SceneObject screen => QzInject.Resolve<TarvexAppView>()!.sharedSceneView.sceneObject;
    private BankPopupPresenter bank => _game.flow.popup.GetOpened<BankPopupPresenter>()!;
    private BankItemPopupPresenter? item => _game.flow.popup.GetOpened<BankItemPopupPresenter>();
    /// <summary>
    /// Tests use this popup as the sign that a purchase or payout went through: null means nothing
    /// was handed over or the popup has been closed.
    /// </summary>
    private MessageImagePopupPresenter? result => _game.flow.popup.GetOpened<MessageImagePopupPresenter>();
    private ITarvexBankInfoSpace refs => _game.core.refs.bankInfo;

    [Test]
    public void ABoxIsBoughtOpenedAndItsContentTaken()
    {
        Change(() => me.SetMoney(0, 1000));
        _game.flow.popupFactory.ShowBank().Forget();
        _game.Run(ms: 600);
        Click(View<BankPopupView>().tabs.views[1]);
        _game.Run(ms: 600);
        Click(View<BankCategoryView>(1).cards.views[0]);
        _game.Run(ms: 600);
        Assert.That(item!.info.ident!.name, Is.EqualTo("gacha_weapons"));

        Click(View<BankItemPopupView>().buyButtons[1]);
        _game.RunUntil(() => _game.flow.popup.IsOpened<GatchaPopupPresenter>());
        _game.Run(ms: 600);
        Assert.That(me.moneyComp!.chaching, Is.EqualTo(1000 - 32));
        // The ids are kept in inbox order, as the draws below must reveal the things in that same
        // order.
        var bought = _game.user.inboxSpace.entities.Select(entry => entry.itemComp!.id).ToArray();
        var (draw, view) = (_game.flow.popup.GetOpened<GatchaPopupPresenter>()!, View<GatchaPopupView>());
        for (var i = 0; i < bought.Length; i++)
        {
            Click(view.buttons[0]);
            // The first opening gets 5000 ms and later ones 600 ms. From the second draw on,
            // another button is clicked as well before the slot is checked.
            _game.Run(ms: i == 0 ? 5000 : 600);
            if (i > 0)
                Click(view.buttons[1]);
            _game.Run(ms: 600);
            Assert.That(draw.slots[4].item!.id, Is.EqualTo(bought[i]));
            // The counter moves with the loop, from 1/5 at i = 0 to 5/5 at i = 4, so the box is
            // expected to hold five entries.
            Assert.That(draw.openedCounterLabel, Is.EqualTo($"{i + 1}/5"));
        }

        Click(view.buttons[2]);
        _game.RunUntil(() => result is not null);
        _game.Run(ms: 500);
        Click(View<MessageImagePopupView>().okButton);
        _game.RunUntil(() => item is null && bank.isInboxPanelVisible);
        _game.Run(ms: 500);
        Click(View<InboxCardView>().takeButton);
        // Taking one card removes one inbox entry and leaves the others, so 5 becomes 4.
        _game.RunUntil(() => _game.user.inboxSpace.count == bought.Length - 1);
        _game.Run(ms: 300);
        Assert.That(View<InboxCardView>().takeButton.label.text, Is.EqualTo(Lang.Tr(Terms.UiBankInboxTaken)));
    }

    [Test]
    public void EachBoxIsDrawnThoughEqualThingsLieTogether()
    {
        Change(() => me.SetMoney(0, 1000));
        _game.flow.bankController.Buy(refs.FindByIdent("gacha_resources_1_x10")!, shown: refs.FindByIdent("gacha_resources_1")!).Forget();
        _game.RunUntil(() => _game.flow.popup.IsOpened<GatchaPopupPresenter>());
        // Equal things share an inbox entry, so there are fewer than ten entries, yet the counter
        // must start at 0/10. The number of draws therefore can't be read from the inbox count.
        Assert.That(_game.user.inboxSpace.count, Is.LessThan(10));
        Assert.That(_game.flow.popup.GetOpened<GatchaPopupPresenter>()!.openedCounterLabel, Is.EqualTo("0/10"));
    }

    [Test]
    public void SavingsAreTakenFromTheirCard()
    {
        var book = refs.FindByIdent("bank_account_bollars")!;
        _game.flow.popupFactory.ShowBankItem(book).Forget();
        _game.Run(ms: 600);
        Click(View<BankItemPopupView>().buyButtons[0]);
        _game.Run(ms: 500);
        // With an empty account the click must not lead to a payout.
        Assert.That(result, Is.Null, "there is nothing yet");

        Change(() => _game.user.bankSpace[book.id]!.SetAccount(me.currentTick, 150));
        _game.Run(ms: 1000);
        // The bar is the share of the account that is filled: 150 / 300 = 0.5.
        Assert.That((item!.bankAccount.currentAmount, item.bankAccount.barValue), Is.EqualTo(("150 / 300", 0.5f)));
        Click(View<BankItemPopupView>().buyButtons[0]);
        _game.RunUntil(() => result is not null);
        Assert.That(me.moneyComp!.bollars, Is.EqualTo(150));
    }

    [Test]
    public void ASubscriptionPaysOnceADay()
    {
        var terms = refs.FindByIdent("oxv.chachings_subscription_30days")!;
        Change(() => me.SetMoney(0, 100));
        _game.flow.popupFactory.ShowBankCategory(BankCategory.Chachings).Forget();
        _game.flow.bankController.Buy(terms).Forget();
        _game.RunUntil(() => result is not null);
        _game.Run(ms: 500);
        Click(View<MessageImagePopupView>().okButton);
        _game.Run(ms: 1500);

        // Single throws unless exactly one category matches, and Last picks the final subscription
        // card in it. The card is kept and read again below, so it has to update itself in place.
        var card = bank.categories.Single(category => category.category == BankCategory.Chachings).products.OfType<BankSubscriptionCardPresenter>().Last();
        Assert.That((card.canTake, card.periodLabel, card.takenLabel), Is.EqualTo((true, Lang.Tr(Terms.UiBankBankSubscriptionEndFrom, 30), "")));
        card.takeButton.OnPointerClick();
        _game.RunUntil(() => result is not null);
        Assert.That(me.moneyComp!.chaching, Is.EqualTo(10 + 6));
        _game.Run(ms: 1500);
        Assert.That(card.canTake, Is.False);
        Assert.That(card.takenLabel, Does.StartWith("Next in "));

        // Moving the second tick two days back stands for a payout taken long enough ago, and the
        // open card must offer the next one without being rebuilt.
        Change(() => _game.user.bankSpace[terms.id]!.SetSubscription(me.currentTick, me.currentTick - TimeExtensions.InTicks(days: 2)));
        _game.Run(ms: 1500);
        Assert.That(card.canTake);
        Assert.That(Find<BankCardView>(screen).Where(view => view.timer.isActive).Select(view => view.timerLabel.text), Is.All.Not.Empty);
    }

    [Test]
    public void WhoIsShortOfChachingsReadsItAtTheButton()
    {
        _game.flow.popupFactory.ShowBankItem(refs.FindByIdent("comp_4")!).Forget();
        _game.Run(ms: 600);
        Click(View<BankItemPopupView>().buyButtons[0]);
        _game.Run(ms: 500);
        // The refused purchase leaves the item popup open and brings up no result popup.
        Assert.That(item, Is.Not.Null);
        Assert.That(result, Is.Null);
    }

    [Test]
    public void TwoClicksInOneFrameBuyOnce()
    {
        Change(() => me.SetMoney(0, 1000));
        _game.flow.popupFactory.ShowBankItem(refs.FindByIdent("gacha_weapons")!).Forget();
        _game.Run(ms: 600);
        // Both clicks go to the same button with no game step between them, so the second arrives
        // before the first purchase can have been answered. The 2000 ms that follow give a second
        // purchase time to reach the inbox, where one entry is expected.
        var button = item!.buttons[BankPosNotifyType.X1].button;
        button.OnPointerClick();
        button.OnPointerClick();
        _game.Run(ms: 2000);
        Assert.That(_game.user.inboxSpace.count, Is.EqualTo(1));
    }

    [Test]
    public void AVaultIsPutUpAtOnce()
    {
        GoHome();
        Change(() => me.SetMoney(0, 100));
        _game.flow.popupFactory.ShowBankAndPosition(refs.FindByIdent("oxv.vault")!).Forget();
        _game.Run(ms: 600);
        // Asking for a position opens the bank on the category that holds it, with the item popup
        // above, where the next click lands.
        Assert.That(bank.categories[bank.selectedTabIdx].category, Is.EqualTo(BankCategory.Resources));

        Click(View<BankItemPopupView>().buyButtons[0]);
        _game.RunUntil(() => result is not null);
        _game.Run(ms: 500);
        Click(View<MessageImagePopupView>().okButton);
        // Confirming must close every popup and put the arena into building mode, so the vault can
        // be placed straight away.
        _game.RunUntil(() => !_game.flow.popup.isAnyOpened && arena.arenaGameMode == ArenaGameMode.BuildingBuild);
    }

    [Test]
    public void TheNextPocketIsBoughtInTheBag()
    {
        Change(() =>
        {
            _game.user.SkipStory();
            me.SetMoney(0, 60);
        });
        _game.flow.playerPopup.ShowEquip();
        _game.Run(ms: 600);
        Click(View<PlayerPopupView>().inventoryPanel.pocketButton);
        _game.RunUntil(() => _game.flow.popup.IsOpened<PocketPopupPresenter>());
        _game.Run(ms: 500);
        Click(View<PocketPopupView>().buyButton);
        _game.RunUntil(() => me.pocketComp?.count == 1);
        // With one pocket owned, the search for the next must move on to the second.
        Assert.That(_game.core.FindNextPocket()!.ident!.name, Is.EqualTo("oxv.pocket_2"));
    }

    [Test]
    public void OffersPassByThemselvesUntilTheyAreHeld()
    {
        Change(() =>
        {
            // Both offers are set before the bank is shown, and with the daily one they make three
            // cards.
            foreach (var offer in new[] { "oxv.special_1", "special_2" })
                _game.user.bankSpace.EnsureEntity(refs.FindByIdent(offer)!.id).SetSpecial().SetCounter(0).SetExpirable(me.currentTick + 100000);
        });
        _game.flow.popupFactory.ShowBank().Forget();
        _game.Run(ms: 300);
        var offers = bank.specialPosPanelPresenter;
        Assert.That((offers.cards.Count, offers.selectedIdx), Is.EqualTo((3, 0)), "today's and the two special ones");
        _game.Run(ms: 7000);
        // Within 7000 ms the cards must have advanced exactly one place, from 0 to 1.
        Assert.That(offers.selectedIdx, Is.EqualTo(1));

        // A drag of 60 is too short and leaves card 1; 70 to the left moves to card 2. The same
        // drag again stays at 2, so the last card does not wrap round to the first, and 70 to the
        // right goes back to 1.
        foreach (var (way, index) in new[] { (-60f, 1), (-70f, 2), (-70f, 2), (70f, 1) })
        {
            offers.OnBeginDrag(500);
            offers.OnDrag(500 + way);
            offers.OnEndDrag();
            Assert.That(offers.selectedIdx, Is.EqualTo(index));
        }
    }

    /// <summary>
    /// Matches are numbered over the whole shared scene, not within one popup, so the index depends
    /// on what else is open; ElementAt throws if there are too few.
    /// </summary>
    private T View<T>(int index = 0) where T : class => Find<T>(screen).ElementAt(index);

    /// <summary>
    /// Depth first, in child order. The search does not go below a match, so a view nested inside
    /// another of the same type is not found.
    /// </summary>
    private static IEnumerable<T> Find<T>(SceneObject thing) where T : class =>
        thing.Get<T>() is { } found ? [found] : thing.children.SelectMany(Find<T>);
}
