namespace Tarvex.Server.Tests;

public sealed class BankTests
{
    [Test]
    public void WhatIsBoughtIsPaidForOnceAndArrives()
    {
        using var game = new SteppedGame(RealWorld.Create);
        var player = game.AddPlayer("Wool");
        var user = player.serverUser!;
        game.Change(() => user.entity.SetMoney(0, 1000));

        Assert.That(Buy("comp_1"), Is.Zero, "the other bag comes first");
        Assert.That(Buy("oxv.comp_1"), Is.EqualTo(1));
        Assert.That(Buy("oxv.comp_1"), Is.Zero, "there was only one");
        Assert.That(Buy("comp_1"), Is.EqualTo(2));
        Assert.That(user.inboxSpace.entities.Select(entry => (entry.orderComp!.orderId, entry.itemComp!.count)), Is.EqualTo(new[] { (1u, 1u), (2u, 1u) }));
        AssertMoney(0, 1000 - 9 - 9);

        Assert.That(Buy("oxv.bollars_2"), Is.Not.Zero);
        AssertMoney(8500, 982 - 85);

        Assert.That(Buy("oxv.pocket_1"), Is.Not.Zero);
        Assert.That(Buy("oxv.pocket_1"), Is.Zero, "the next one is dearer");
        Assert.That(Buy("oxv.pocket_2"), Is.Not.Zero);
        Assert.That(user.entity.pocketComp!.count, Is.EqualTo(2));
        AssertMoney(8500, 897 - 50 - 100);

        Assert.That(Buy("oxv.diary_premium"), Is.Zero, "there is no season");
        Assert.That(Buy("oxv.diary_points.pos_small"), Is.Zero);
        game.Change(() => user.entity.SetDiary(game.server.realm.ticker.currentTick, 0, 0, isPaid: false, isWelcomePopupShown: true, isActive: true));
        Assert.That(Buy("oxv.diary_points.pos_small"), Is.Not.Zero);
        Assert.That(Buy("oxv.diary_premium"), Is.Not.Zero);
        Assert.That(Buy("oxv.diary_premium"), Is.Zero, "one has it already");
        Assert.That((user.entity.diaryComp!.exp, user.entity.diaryComp.isPaid), Is.EqualTo((2500u, true)));
        AssertMoney(8500, 747 - 30 - 300);

        Assert.That(Buy("oxv.bollars_6"), Is.Zero, "too dear");
        Assert.That(Buy("oxv.chachings_1"), Is.Zero, "nobody sells it");
        AssertMoney(8500, 417);
        Assert.That(game.errors, Is.Empty);

        uint Buy(string ident) => game.Wait(player.core.ops.Buy(game.server.realm.refs.bankInfo.FindByIdent(ident)!.id));
        void AssertMoney(uint bollars, uint chachings) =>
            Assert.That((user.entity.moneyComp!.bollars, user.entity.moneyComp.chaching), Is.EqualTo((bollars, chachings)));
    }
}
