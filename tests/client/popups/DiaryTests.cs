/*
 * Checks the season diary: taking presents singly or together, refusals, paying for the second
 * side, buying points, and the pages past the last regular one. The setup gives the player the
 * same progress before each test, and the expected levels and counts rest on it. Tests go through
 * Open, which shows a presenter and returns it with its view, so clicks go to the view and the
 * outcome is read from the presenter or the player's state.
 */
using Game.Tests.arena;
using Ostrel;
using Tarvex.Core;
using TarvexLib;
using Vessel.Scene;

namespace Game.Tests.popups;

public sealed class DiaryTests : PlayerTests
{
    private UserDiaryComponent diary => me.diaryComp!;

    [SetUp]
    public void BeginSeason()
    {
        Change(() => _game.user.taskSpace.EnsureEntity(4).SetCompleted());
        // These 24,000 points are behind the numbers below: six levels awarded and the seventh
        // page filled to 0.39. Another amount would change the counts in the labels as well.
        Change(() => me.AddDiaryExp(24_000, _game.user.eventSpace));
        _game.Run(ms: 300);
    }

    [Test]
    public void PresentsAreTakenOneByOneOrAllAtOnce()
    {
        var (popup, window) = Open<DiaryPopupPresenter, DiaryPopupView>(_game.flow.popupFactory.Diary());
        Assert.That((diary.awardedLevel, popup.diaryLevel.levelLabel, popup.takeAll.text), Is.EqualTo((6u, "06", "Take all (6)")));
        Assert.That(popup.diaryLevelRewards, Has.Count.EqualTo(30));
        Assert.That(popup.diaryLevelRewards.Take(8).Select(page => MathF.Round(page.levelProgressbarValue, 2)),
            Is.EqualTo(new[] { 1, 1, 1, 1, 1, 1, 0.39f, 0 }));

        // Two ways of taking are tried at once: the button on level 6 and the present itself on
        // level 5.
        Click(window.diaryLevelRewards.views[5].freeRewards.views[0].takeButton);
        Click(window.diaryLevelRewards.views[4].freeRewards.views[0]);
        _game.RunUntil(() => popup.diaryLevelRewards[5].freeRewards[0].rewardTaken && popup.diaryLevelRewards[4].freeRewards[0].rewardTaken);
        // The paid side of level 5 is still locked. The two free presents have left one inbox
        // entry between them, so a count that stays at 1 shows that this click delivered nothing.
        Click(window.diaryLevelRewards.views[4].paidRewards.views[0]);
        _game.Run(ms: 500);
        Assert.That(_game.user.inboxSpace.entities.Count(), Is.EqualTo(1), "that side is not paid");

        Click(window.takeAll);
        _game.RunUntil(() => _game.flow.popup.GetOpened<DiaryMultiAwardResultPopupPresenter>() is not null);
        _game.Run(ms: 500);
        // Six free presents less the two taken leave four, yet only three slots are listed,
        // because money isn't shown as a delivered item.
        Assert.That(_game.flow.popup.GetOpened<DiaryMultiAwardResultPopupPresenter>()!.slots, Has.Count.EqualTo(3), "money is on the account");
        Assert.That(popup.takeAll.isEnabled, Is.False);
    }

    [TestCase(3, Terms.NotifyDailyClaimed, Description = "money")]
    [TestCase(4, Terms.NotifyItemsDelivered)]
    public void WhereTheOnlyPresentIsGoneIsTold(int left, string term)
    {
        Change(() =>
        {
            // Leaves a single level of the six untaken, so that taking all yields one present and
            // one kind of note.
            foreach (var level in Enumerable.Range(1, 6).Where(level => level != left))
                _game.user.diaryRewardSpace.EnsureEntity((uint)level).SetFreeRewardTaken();
        });
        var (popup, window) = Open<DiaryPopupPresenter, DiaryPopupView>(_game.flow.popupFactory.Diary());
        Click(window.takeAll);
        _game.RunUntil(() => !popup.takeAll.isEnabled);
        _game.Run(ms: 300);
        Assert.That(notes.Distinct(), Is.EqualTo(new[] { Lang.Tr(term) }));
    }

    [Test]
    public void RefusalsAreToldAsSuch()
    {
        var (popup, window) = Open<DiaryPopupPresenter, DiaryPopupView>(_game.flow.popupFactory.Diary());
        // Both ways of asking have to report a refusal alike, the single button and the one for
        // all.
        foreach (var button in (Component[])[window.diaryLevelRewards.views[5].freeRewards.views[0].takeButton, window.takeAll])
        {
            Click(button);
            ((TarvexOps)_game.core.ops).Clear();
            // Clear was called right after the click, before any time ran, so it meets the request
            // just made. The player has to read of an unknown server error.
            _game.Run(ms: 300);
            Assert.That(notes.Distinct(), Is.EqualTo(new[] { Lang.Tr(Terms.UiServerUnknownError) }));
            _game.Run(ms: 4000);
        }

        // Refused presents remain on offer: the count is still the full six.
        Assert.That(popup.takeAll.text, Is.EqualTo("Take all (6)"));
    }

    [Test]
    public void WhoPaysGetsTheOtherSide()
    {
        Change(() => me.SetMoney(0, 330));
        var (popup, window) = Open<DiaryPopupPresenter, DiaryPopupView>(_game.flow.popupFactory.Diary());
        Assert.That(popup.majorReward.paidReward.rewardLocked, Is.True);
        Click(window.buyPremium);
        _game.Run(ms: 600);
        var offer = QzInject.Resolve<TarvexAppView>()!.sharedSceneView.sceneObject.GetBelow<DiaryBankItemPopupView>()!;
        Click(offer.elements.views[0].buyButton);
        _game.RunUntil(() => diary.isPaid);
        _game.Run(ms: 600);
        // The offer costs 300 of the 330. Six levels with two sides each make twelve presents, and
        // none has been taken yet.
        Assert.That((me.moneyComp!.chaching, popup.buyPremium.isVisible, popup.takeAll.text), Is.EqualTo((30u, false, "Take all (12)")));
        Assert.That(popup.majorReward.paidReward.rewardLocked, Is.False);
    }

    [Test]
    public void PointsAreBoughtOneAfterTheOther()
    {
        Change(() => me.SetMoney(0, 200));
        var (_, window) = Open<DiaryBankItemPopupPresenter, DiaryBankItemPopupView>(
            _game.flow.popupFactory.DiaryBankItem("oxv.diary_points.pos_small", "oxv.diary_points.pos_big"));
        // Both offers are clicked with no time in between, and both have to go through: together
        // they cost 8 of the 200.
        Click(window.elements.views[0].buyButton);
        Click(window.elements.views[1].buyButton);
        _game.Run(ms: 600);
        Assert.That(me.moneyComp!.chaching, Is.EqualTo(192), "each is confirmed by itself");
    }

    [TestCase(20u, 35u, 31u, 0)]
    [TestCase(34u, 35u, 33u, 2)]
    [TestCase(34u, 30u, 30u, 2)]
    public void PastTheLastPageTheFirstThatHoldsSomethingShows(uint awarded, uint wanted, uint shown, int waiting)
    {
        // Levels 31 and 32 are marked as taken, higher ones stay open. With 34 awarded, 33 and 34
        // wait, so scrolling towards 35 shows 33 with a count of 2. With 20 awarded the loop
        // doesn't run, and 31 shows with 0. Wanting 30 shows 30 itself, though 2 still wait
        // further on.
        Change(() =>
        {
            (diary.awardedLevel, diary.exp) = (awarded, 0);
            diary.MarkChanged();
            for (var level = 31u; level <= awarded; level++)
            {
                var reward = _game.user.diaryRewardSpace.EnsureEntity(level);
                if (level < 33)
                    reward.SetFreeRewardTaken();
            }
        });
        var (popup, _) = Open<DiaryPopupPresenter, DiaryPopupView>(_game.flow.popupFactory.Diary());
        // The scroll index lies five below the level wanted: 30 for level 35, 25 for level 30.
        popup.OnScrolled((int)wanted - 5);
        Assert.That((popup.majorReward.level, popup.majorReward.diaryOverCapRewardsCounter.counter), Is.EqualTo((shown, waiting)));
    }

    /// <summary>
    /// The view is searched for only after 600 ms, when the popup is up. TView can't be inferred
    /// from the argument, so callers name both types.
    /// </summary>
    private (TPresenter presenter, TView view) Open<TPresenter, TView>(TPresenter popup) where TPresenter : TarvexPopupPresenter where TView : Component
    {
        _game.flow.popup.ShowPopup(popup);
        _game.Run(ms: 600);
        return (popup, QzInject.Resolve<TarvexAppView>()!.sharedSceneView.sceneObject.GetBelow<TView>()!);
    }
}
