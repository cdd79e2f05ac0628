/*
 * Checks what the bank controller answers when a price exceeds the player's bollars, by starting
 * CanPayAsync unawaited, running the game until the popup is up, answering it and then waiting for
 * the task.
 */
using Game.Tests.arena;
using Ostrel;
using static Tarvex.Core.UserExtensions;

namespace Game.Tests.payments;

public sealed class PaymentTests : PlayerTests
{
    /// <summary>
    /// A price of 8500 is met by the 8500 pack, while 8501 moves on to the 23000 pack.
    /// </summary>
    [TestCase(8500u, 8500u)]
    [TestCase(8501u, 23000u)]
    [TestCase(2000000u, 850000u)]
    public void WhoIsShortOfMoneyIsOfferedThePackThatCoversIt(uint price, uint pack)
    {
        Change(() => me.SetMoney(0, 5300));
        var paying = _game.flow.bankController.CanPayAsync(price, MoneyKind.Bollars);
        _game.Run(ms: 500);
        Click(QzInject.Resolve<TarvexAppView>()!.sharedSceneView.sceneObject.GetBelow<BuyMoneyPopupView>()!.buyButton);
        _game.RunUntil(() => paying.IsCompleted);
        // The purse began at 0 bollars, so holding the full pack shows that CanPayAsync has not
        // spent the price.
        Assert.That((paying.Result, me.moneyComp!.bollars), Is.EqualTo((true, pack)));
    }

    [Test]
    public void NothingIsBoughtWhenThePlayerDeclines()
    {
        Change(() => me.SetMoney(10, 10));
        var bank = _game.flow.bankController;
        // Result is read without running the game, so both answers must come without waiting for a
        // popup.
        Assert.That(bank.CanPayAsync(10, MoneyKind.Bollars).Result, Is.True);
        Assert.That(bank.CanPayAsync(11, MoneyKind.Chaching).Result, Is.False, "nobody sells chachings");

        var paying = bank.CanPayAsync(11, MoneyKind.Bollars);
        _game.Run(ms: 500);
        _game.flow.popup.GetOpened<BuyMoneyPopupPresenter>()!.OnShadeClicked();
        _game.RunUntil(() => paying.IsCompleted);
        Assert.That((paying.Result, me.moneyComp!.bollars), Is.EqualTo((false, 10)));
    }
}
