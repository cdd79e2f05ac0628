/*
 * Tests the trading post from both sides: the player clicks through the windows of the client,
 * while the other player's lots are put into the server's market directly. The constructor brings
 * both players into town, and OpenAt walks to the post if needed and chooses a tab. Results are
 * read from three places that must agree: the cards in the window, the market on the server and
 * the player's money and inventory. Windows and cards are looked up anew at each use, so a test
 * may go on after a list was rebuilt.
 */
using Game.Tests.arena;
using Ostrel;
using Tarvex.Core;
using Tarvex.Server;
using Tarvex.Testing;
using TarvexLib;
using Vessel.Input;
using Vessel.Scene;
using Vessel.Ui;

namespace Game.Tests.popups;

/// <summary>A player and somebody else trade in town.</summary>
public sealed class TradePopupTests : PlayerTests
{
    private readonly SteppedClient _other;

    public TradePopupTests()
    {
        _other = _game.server.AddPlayer("Felt");
        Change(_game.user.SkipStory);
        Change(() => EnterTown(_game.user));
        // The first player must have arrived before the second one enters, and both waits are
        // needed because the clients learn of the move some frames after the server.
        _game.RunUntil(() => _game.isInArena && _game.core.world.me.IsInDowntown());
        Change(() => EnterTown(_other.serverUser!));
        _game.RunUntil(() => _other.agent is not null && _other.core.world.me.IsInDowntown());
    }

    /// <summary>
    /// Null while the window is closed, in spite of the exclamation mark; OpenAt and GoToThePost
    /// test for that.
    /// </summary>
    private TradesPopupPresenter popup => _game.flow.popup.GetOpened<TradesPopupPresenter>()!;
    private TradesPopupView window => Find<TradesPopupView>();
    private TradeResultPopupView dialog => Find<TradeResultPopupView>();
    /// <summary>
    /// Read from the server's market, so it shows what was really stored and not what the client
    /// displays.
    /// </summary>
    private IEnumerable<Trade> lots => _game.server.server.market.FindOf(_game.user.id);

    [Test]
    public void AThingIsOfferedSoldAndPaid()
    {
        var tuft = Give(0, "tuft", 10);
        OpenAt(TradesPanelType.SelfTrades);
        Click(window.tradesPanel.newDealButton);
        _game.Run(ms: 600);

        var panel = Find<TradePanelView>();
        Drag(Find<PlayerPopupView>().inventoryPanel.slots[0], panel.tradeSlot);
        _game.Run(ms: 300);
        Assert.That(panel.priceInput.text, Is.EqualTo("12"), "a quarter more than the least");
        // The letter is dropped and the digits replace the suggested 12.
        TypePrice("x20");
        Assert.That(panel.priceInput.text, Is.EqualTo("20"));
        // The 0 is added behind the 20, which makes 200, and that is cut down to the limit of 90.
        TypePrice("0");
        Assert.That(panel.priceInput.text, Is.EqualTo("90"), "who comes back goes on where he was, and 200 is more than anybody may ask");
        Click(panel.dealButton);
        _game.Run(ms: 800);
        Click(dialog.okButton);
        _game.RunUntil(() => popup.tradesPanel.cards.count == 1);
        var lot = lots.Single();
        Assert.That((lot.itemId, lot.itemCount, lot.bollars), Is.EqualTo((tuft, 10, 90)));

        // The buyer needs at least 90. The purchase goes through the other client's operations,
        // without any window.
        _game.server.Change(() => _other.serverUser!.entity.AddMoney(100, 0));
        var isBought = _other.core.ops.TradeBuy(lot.tradeId);
        _game.RunUntil(() => isBought.IsCompleted);
        Assert.That(isBought.Result, Is.True);

        // The window is still open, so this chooses the tab again and the card then shows the
        // sale.
        OpenAt(TradesPanelType.SelfTrades);
        // The seller gets 68 of the 90 paid; 22 are kept back. Claiming moves the 68 to the player
        // and removes the lot.
        Assert.That(card.priceLabel.text, Is.EqualTo("68"), "what is left of 90");
        Click(card.claimButton);
        _game.RunUntil(() => !lots.Any());
        Assert.That(me.moneyComp!.bollars, Is.EqualTo(68));
        _game.RunUntil(() => popup.tradesPanel.emptyLabel != "");
    }

    [TestCase(TradesPanelType.LimitTrades)]
    [TestCase(TradesPanelType.LocationTrades)]
    public void WhatOthersOfferIsBought(TradesPanelType tab)
    {
        var tuft = _game.core.refs.itemInfo.FindByIdent("tuft")!.id;
        _game.server.server.market.Add(_other.serverUser!.id, "Felt", 3, new InventoryStack(tuft, 10), 50);
        Change(() => me.SetMoney(80, 0));
        OpenAt(tab);
        Assert.That((card.nameLabel.text, card.priceRoot.isActive), Is.EqualTo(("Felt", false)));

        // The first round is cancelled and must leave the inventory as it was. The second is
        // confirmed and takes 50 of the 80 bollars, which leaves 30.
        Click(card.buyButton);
        _game.Run(ms: 500);
        Click(dialog.cancelButton);
        _game.Run(ms: 500);
        Assert.That(me.inventoryComp!.GetItemCount(tuft), Is.Zero);

        Click(card.buyButton);
        _game.Run(ms: 500);
        Click(dialog.okButton);
        _game.RunUntil(() => me.inventoryComp!.GetItemCount(tuft) == 10);
        Assert.That(me.moneyComp!.bollars, Is.EqualTo(30));
        _game.RunUntil(() => popup.tradesPanel.emptyLabel != "");
    }

    [TestCase(TradesPanelType.LocationTrades, "Felt")]
    [TestCase(TradesPanelType.SelfTrades, "Vav")]
    public void WhatIsNewShowsByItself(TradesPanelType tab, string seller)
    {
        OpenAt(tab);
        Assert.That(popup.tradesPanel.cards.count, Is.Zero);
        // The own tab lists the player's lots and the location tab those of others, so the lot
        // gets an owner that fits the tab.
        var id = tab == TradesPanelType.SelfTrades ? _game.user.id : _other.serverUser!.id;
        _game.server.server.market.Add(id, seller, 3, new InventoryStack(_game.core.refs.itemInfo.FindByIdent("tuft")!.id, 10), 50);
        // Nothing is clicked after the lot was added; the open list has to fetch it on its own.
        _game.RunUntil(() => popup.tradesPanel.cards.count == 1);
    }

    [Test]
    public void WhereTheServerDidNotAnswerItIsAskedAgain([Values] TradesPanelType tab)
    {
        // The walk comes before the refusal, so the post is already open when requests begin to
        // fail and only the tab is affected.
        GoToThePost();
        _game.refusal = () => new HttpRequestException("busy");
        OpenAt(tab);
        Assert.That(popup.tradesPanel.emptyLabel, Is.EqualTo(Lang.Tr(Terms.ServerErrorText)));

        _game.refusal = null;
        // The refused requests were expected, so what they logged is taken out before the game
        // goes on.
        _game.log.errors.Clear();
        // Long enough for the panel to ask again without a click.
        _game.Run(ms: 7000);
        Assert.That(popup.tradesPanel.emptyLabel, Is.Not.EqualTo(Lang.Tr(Terms.ServerErrorText)));
    }

    [Test]
    public void EachHourBringsOtherThings()
    {
        const long soon = 30_000;

        var timer = _game.server.timer;
        // Moves the clock to 30 seconds before the next round. If 10,000 ms of the round have
        // passed, the jump is RoundMs - 40,000, which leaves 30,000.
        timer.realtimeMs += Trade.RoundMs - _game.core.time.serverTick.TickToTime() % Trade.RoundMs - soon;
        _game.Run(ms: 1000);
        // The jump can disturb the session, so the test waits until it is online and in the arena
        // again, and drops the errors logged on the way.
        _game.RunUntil(() => _game.core.sessionStatus == SessionStatus.Online && _game.isInArena);
        _game.log.errors.Clear();
        OpenAt(TradesPanelType.LimitTrades);
        // The lot is in the market at once, but this tab, unlike the other two, does not show it
        // within the second. It comes without a click later on, when the new round has begun.
        _game.server.server.market.Add(_other.serverUser!.id, "Felt", 3, new InventoryStack(_game.core.refs.itemInfo.FindByIdent("tuft")!.id, 10), 50);
        _game.Run(ms: 1000);
        Assert.That(popup.tradesPanel.cards.count, Is.Zero);
        _game.RunUntil(() => popup.tradesPanel.cards.count == 1);
    }

    [Test]
    public void WhatNobodyWantsComesBack()
    {
        var tuft = _game.core.refs.itemInfo.FindByIdent("tuft")!.id;
        _game.server.server.market.Add(_game.user.id, "Vav", 0, new InventoryStack(tuft, 10), 50);
        // The lot's end is pulled close by hand, 50 ticks from now, so that the note can be seen
        // first with text and then empty.
        lots.Single().expired = _game.core.time.serverTick + 50;
        OpenAt(TradesPanelType.SelfTrades);
        Assert.That(card.noteLabel.text, Is.Not.Empty, "when it ends");
        _game.RunUntil(() => card.noteLabel.text == "");

        Click(card.cancelButton);
        _game.Run(ms: 500);
        Click(dialog.okButton);
        // Both sides must hold: the ten pieces are back in the inventory and the market has no lot
        // left.
        _game.RunUntil(() => me.inventoryComp!.GetItemCount(tuft) == 10 && !lots.Any());
    }

    [Test]
    public void ALevelIsReachedByWorkOrAtOnce()
    {
        GoToThePost();
        Click(window.tabs.views[(int)TradesPopupPanels.Upgrade]);
        _game.Run(ms: 200);
        var page = popup.tradesUpgradePanel;
        // The page begins with the level after the player's own, so a player of level 1 sees level
        // 2.
        Assert.That((page.selectedLevel.level, page.status), Is.EqualTo((2u, LevelStatus.InProgress)));

        Click(window.tradesUpgradePanel.upgradeButton);
        _game.Run(ms: 500);
        Assert.That((me.tradeComp!.level, _game.flow.popup.IsOpened<BuyMoneyPopupPresenter>()),
            Is.EqualTo((1, false)), "nothing sold yet, and money would not help");

        Change(() =>
        {
            // Money and two sales together meet the conditions for level 2. The counter is a plain
            // field, so MarkChanged has to announce the change.
            me.SetMoney(300, 20);
            me.tradeComp.thisLevelTradesSold = 2;
            me.tradeComp.MarkChanged();
        });
        Click(window.tradesUpgradePanel.upgradeButton);
        _game.RunUntil(() => page.status == LevelStatus.Completed);

        // The views count from 0, so index 2 is level 3. From here on page.status speaks of that
        // level.
        Click(window.tradesUpgradePanel.levels.views[2]);
        _game.Run(ms: 100);
        Click(window.tradesUpgradePanel.fastUpgradeButton);
        _game.Run(ms: 500);
        Click(Find<ConfirmBuyPopupView>().buyButton);
        _game.RunUntil(() => page.status == LevelStatus.Completed);
        // Both upgrades together use up all 300 bollars, and the fast one leaves 10 of the 20
        // chaching.
        Assert.That((me.tradeComp.level, me.moneyComp!.bollars, me.moneyComp.chaching), Is.EqualTo((3, 0, 10)));
    }

    [Test]
    public void NamesOfThingsHaveRoomInAllLanguages()
    {
        OpenAt(TradesPanelType.SelfTrades);
        // A single card view is reused for every item and language. This local hides the property
        // of the same name, which would find a card of the list.
        var (card, cut) = (TradesCardView.template.Create(window.transform).Get<TradesCardView>()!, new List<string>());
        foreach (var lang in LangExtensions.langInfos)
        {
            _game.flow.lang.SwitchLang(lang.langCode).Wait();
            // Items without a trade price cannot appear on a card and are passed over.
            foreach (var item in _game.core.refs.itemInfo.Where(item => item.tradePrice is not null))
            {
                var lot = new Trade { itemId = item.id, itemCount = 1, ownerName = "Felt" };
                card.Attach(new TradesCardPresenter(popup.tradesPanel, lot, isOwn: false, _game.core, _game.flow));
                card.OnChanged();
                // No frame runs in this loop, so the layout has to be rebuilt by hand before
                // anything is measured.
                LayoutPass.Rebuild(card.sceneObject.rect);
                // The lower edge of the note in its parent's space: a position of -40 and a
                // localMin of -10 give -50, which is too low if the parent ends at -45.
                var lowest = card.noteLabel.transform.localPosition.Y + card.noteLabel.rect.localMin.Y;
                if (card.itemTitleLabel.IsCut(0) || lowest < card.noteLabel.transform.parent!.rect!.localMin.Y)
                    cut.Add(item.GetName(_game.core.refs));
                card.Detach();
            }
        }

        // Misfits are gathered over all languages, so one failure names every item that is too
        // long.
        Assert.That(cut, Is.Empty);
    }

    /// <summary>
    /// Changes the server's state, so the callers run it inside Change.
    /// </summary>
    private void EnterTown(ServerUser user) => _game.server.server.locations.Enter(user, user.realm.refs.pinInfoSpace.FindByIdent("city")!);

    private static T Find<T>() where T : Component => QzInject.Resolve<TarvexAppView>()!.sharedSceneView.sceneObject.GetBelow<T>()!;

    /// <summary>
    /// Must be called while the window is closed and the player is in town, since it relies on the
    /// button that appears near the post.
    /// </summary>
    private void GoToThePost()
    {
        PutNear(field.FindByIdent("trade_point")!, distance: -2);
        Click(view.interactButton);
        _game.RunUntil(() => popup is { isAttached: true });
        _game.Run(ms: 500);
    }

    /// <summary>
    /// The click gives the field the focus. Letters and Enter arrive in one short run and are
    /// cleared before the next, or they would be entered again.
    /// </summary>
    private void TypePrice(string letters)
    {
        Click(Find<TradePanelView>().priceInput);
        Controls.input.typed.AddRange(letters);
        Controls.input.pressed.Add(Key.Enter);
        _game.Run(ms: 20);
        Controls.input.Clear();
        _game.Run(ms: 100);
    }

    private void OpenAt(TradesPanelType tab)
    {
        if (popup is null)
            GoToThePost();
        // The enum value serves as the index of the tab, so both must keep the same order.
        Click(window.tradesPanel.tabs.views[(int)tab]);
        _game.Run(ms: 300);
    }

    /// <summary>
    /// The first card in the list, or null when there is none, so a caller has to be sure that the
    /// list is filled.
    /// </summary>
    private TradesCardView card => window.tradesPanel.cardsScroll.sceneObject.GetBelow<TradesCardView>()!;
}
