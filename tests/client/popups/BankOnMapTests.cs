/*
 * Drives a TestGame from its start to the map and checks when bank offers and warnings show up
 * there and what the player's answers lead to. GoToMap comes first in the map tests, because it
 * starts the game, sets the level and leaves the arena; the caravan test starts the game itself.
 * State is set through _game.Change, after which the game runs for a time or until a condition
 * holds, since popups need steps to open and close. CloseOffer and Enter wrap the waits a popup
 * needs before it can be pressed.
 */
using Game.Tests.app;
using Tarvex.Core;
using Tarvex.Testing;
using TarvexLib;

namespace Game.Tests.popups;

/// <summary>What players hear of the bank on their way.</summary>
[FixtureLifeCycle(LifeCycle.InstancePerTestCase)]
public sealed class BankOnMapTests : IDisposable
{
    private readonly TestGame _game = new();

    /// <summary>
    /// Looked up anew on each read, so it turns null once the popup is gone and tests can wait on
    /// it.
    /// </summary>
    private BankItemPopupPresenter? offer => _game.flow.popup.GetOpened<BankItemPopupPresenter>();

    public void Dispose()
    {
        // Disposing comes before the check so that errors logged during the shutdown count too,
        // and a failed check still leaves the game disposed.
        _game.Dispose();
        Assert.That(_game.log.errors, Is.Empty);
    }

    /// <summary>
    /// The answer is the button to press on the warning; null, as for rifle_3, means no answer is
    /// given and the first press must already lead into the arena.
    /// </summary>
    [TestCase("bag_1", FarmWarningResult.Enter)]
    [TestCase("bag_1", FarmWarningResult.Cancel)]
    [TestCase("bag_1", FarmWarningResult.ShowOffer)]
    [TestCase("bag_3", FarmWarningResult.Enter)]
    [TestCase("rifle_3", null)]
    public void WhoIsWeakForAPlaceIsWarnedOnceADay(string worn, FarmWarningResult? answer)
    {
        GoToMap(level: 10);
        CloseOffer();
        var farm = _game.core.refs.pinInfo.FindByIdent("farm_2")!;
        _game.Change(me =>
        {
            _game.user.pinSpace.EnsureEntity(farm.id).SetVisible();
            var item = _game.core.refs.itemInfo.FindByIdent(worn)!;
            // A bag goes into slot 8 and anything else into slot 0, so bag_1 and rifle_3 are worn
            // in different places.
            me.equipmentComp!.slots[item.bag is null ? 0 : 8].Set(new InventoryStack(item.id, 1).WithDefaults(_game.user.realm.refs));
        });
        var popup = _game.flow.popupFactory.Pin(farm);
        Enter(popup);
        if (answer is { } wish)
        {
            var warning = _game.flow.popup.GetOpened<FarmWarningPopupPresenter>()!;
            _game.Press(wish switch
            {
                FarmWarningResult.Enter => warning.enterButton,
                FarmWarningResult.Cancel => warning.cancelButton,
                _ => warning.bankButton,
            });
            _game.Run(ms: 1000);
            Assert.That(offer?.info.ident!.name, Is.EqualTo(wish == FarmWarningResult.ShowOffer ? "comp_2" : null));
            if (wish == FarmWarningResult.ShowOffer)
                CloseOffer();
            // Enter already leads into the arena. After the other two answers the same popup is
            // pressed again, and as nothing answers a second warning, the wait below succeeds if
            // none blocks the way.
            if (wish != FarmWarningResult.Enter)
                _game.Press(popup.enterButton);
        }

        _game.RunUntil(() => _game.isInArena && _game.core.world.me.pin!.id == farm.id);
    }

    [Test]
    public void OffersShowThemselvesOnceAndStayOnTheMap()
    {
        GoToMap(level: 30);
        var info = CloseOffer();
        Assert.That(info.ident!.name, Is.EqualTo("oxv.special_7"));
        // CloseOffer has seen the offer, so its entity must no longer ask to be presented, while
        // its button stays on the map.
        Assert.That(_game.core.world.bank[info.id]!.needPresent, Is.Null);

        var buttons = ((MapScenePresenter)_game.flow.sceneManager.currentScene!).offerPresenters;
        Assert.That(buttons.Select(button => button.isVisible), Is.EqualTo(new[] { true, true }), "today's offer and this one");
        buttons[1].OnClicked();
        _game.Run(ms: 500);
        Assert.That(offer!.info.id, Is.EqualTo(info.id));
    }

    [Test]
    public void WhenTheDayEndsTheNextOfferTakesThePlaceOfTheLast()
    {
        GoToMap(level: 30);
        CloseOffer();
        _game.flow.popupFactory.ShowBank().Forget();
        _game.Run(ms: 500);
        // The button is fetched before the day ends, so the later checks prove that this same
        // presenter switches to the next offer.
        var (before, button) = (FindDaily().id, ((MapScenePresenter)_game.flow.sceneManager.currentScene!).offerPresenters[0]);
        // Setting the expiry to the current tick ends the daily offer at once, without running the
        // game through a day.
        _game.Change(me => _game.user.bankSpace[before]!.SetExpirable(me.currentTick).SetCounter(1));
        _game.Run(ms: 1500);
        var next = FindDaily();
        Assert.That(next.id, Is.Not.EqualTo(before));
        Assert.That((button.isVisible, button.spriteName), Is.EqualTo((true, next.GetInfo()!.icon!.name)));
        var card = _game.flow.popup.GetOpened<BankPopupPresenter>()!.specialPosPanelPresenter.cards[0];
        Assert.That((card.canBuy, card.titleLabel), Is.EqualTo((true, next.GetInfo()!.GetName())));

        ITarvexBankEntity FindDaily() => _game.core.world.bank.First(state => state.daily is not null);
    }

    [Test]
    public void WhatIsStillToShowWaitsUntilThePlayerComesBackFromWhereAnOfferHasLed()
    {
        DailyPopupPresenter.isShowedInSession = true;
        GoToMap(level: 30);
        _game.RunUntil(() => offer?.isAttached == true);
        // Done while the offer is still open, so the diary's popup has to queue behind it and
        // behind the bank inbox opened next.
        _game.Change(me => me.SetDiary(me.currentTick, exp: 0, awardedLevel: 0, isPaid: false, isWelcomePopupShown: false, isActive: true));
        _game.flow.popupFactory.ShowBankInbox();
        CloseOffer();
        _game.Run(ms: 1500);
        // The bank must still be on top after 1500 ms; the waiting popup is due once back has been
        // pressed.
        Assert.That(_game.flow.popup.IsOpenedAndActive<BankPopupPresenter>());

        _game.flow.popup.OnBackClicked();
        _game.RunUntil(() => _game.flow.popup.IsOpenedAndActive<ConfirmImagePopupPresenter>());
    }

    [Test]
    public void AtTheCaravanABagIsOfferedUntilThePlayerHasOne()
    {
        _game.Start();
        _game.RunUntil(() => _game.isInArena);
        _game.Change(me =>
        {
            _game.user.SkipStory();
            _game.user.taskSpace.EnsureEntity(4).RemoveCompletedComp().SetActive().SetStep(2).SetCheckPoint(1);
            _game.server.server.locations.Enter(_game.user, _game.user.realm.refs.pinInfoSpace.FindByIdent("task04_caravan")!);
            me.SetMoney(0, 9);
        });
        _game.RunUntil(() => _game.flow.popup.IsOpened<ConfirmImagePopupPresenter>());
        _game.Press(_game.flow.popup.GetOpened<ConfirmImagePopupPresenter>()!.okButton);
        _game.RunUntil(() => offer?.isAttached == true);
        Assert.That(_game.flow.popup.IsOpened<BankPopupPresenter>(), Is.True, "below it");

        var invites = _game.flow.bankInviteManager;
        Assert.That(invites.CanShowBagInvite(), Is.True);
        offer!.buttons[BankPosNotifyType.X1].button.OnPointerClick();
        // The bought bag lands in the inbox, not in a slot, and that is already enough to end the
        // invite.
        _game.RunUntil(() => _game.user.inboxSpace.count == 1);
        _game.Run(ms: 300);
        Assert.That(invites.CanShowBagInvite(), Is.False);
    }

    private ITarvexBankInfoEntity CloseOffer()
    {
        _game.RunUntil(() => offer?.isAttached == true);
        // The info is taken before the click, because offer is null by the time the method returns
        // it.
        var info = offer!.info;
        offer.OnShadeClicked();
        _game.RunUntil(() => offer is null);
        return info;
    }

    private void Enter(PinPopupPresenter popup)
    {
        _game.flow.popup.ShowPopup(popup);
        // A press needs a button that is attached and visible, which takes some steps after
        // ShowPopup.
        _game.RunUntil(() => popup.enterButton is { isAttached: true, isVisible: true });
        _game.Press(popup.enterButton);
        _game.Run(ms: 500);
    }

    private void GoToMap(uint level)
    {
        _game.Start();
        _game.RunUntil(() => _game.isInArena);
        // The level is set before walking out, so it is in place when the map scene opens and
        // picks what to offer.
        _game.Change(me => me.SetGrowth(_game.core.refs.levelInfo[level]!.level!.xp, level));
        _game.WalkOut();
        _game.RunUntil(() => _game.flow.sceneManager.currentScene is MapScenePresenter);
        _game.Run(ms: 500);
    }
}
