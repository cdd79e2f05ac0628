/*
 * Checks the leaderboards popup from the player's side: step rewards, the prize on the player's
 * own card, and prizes left from last week. Points are added directly on the server's leaderboards
 * inside Change before the popup opens, so it starts with them.
 */
using Game.Tests.arena;
using Tarvex.Core;
using TarvexLib;

namespace Game.Tests.popups;

public sealed class LeaderboardsTests : PlayerTests
{
    [Test]
    public void StepsArePaidOneAtATimeAndARefusalIsToldAsOne()
    {
        Change(() => _game.server.server.leaderboards.AddPoints(_game.user, 1, 350));
        var popup = _game.flow.popupFactory.Leaderboards();
        _game.flow.popup.ShowPopup(popup);
        _game.Run(ms: 800);

        // All steps are clicked without waiting in between, but only the first is paid. The second
        // stays open for taking, which the refusal below makes use of.
        foreach (var step in popup.rewardSlots)
            step.OnClicked().Forget();
        _game.RunUntil(() => _game.flow.popup.GetOpened<MessageImagePopupPresenter>() is not null);
        _game.Press(_game.flow.popup.GetOpened<MessageImagePopupPresenter>()!.okButton);
        _game.Run(ms: 500);
        Assert.That(popup.rewardSlots.Select(step => (step.isTaken, step.canTakeReward)).Take(3),
            Is.EqualTo(new[] { (true, false), (false, true), (false, false) }));

        popup.rewardSlots[1].OnClicked().Forget();
        ((TarvexOps)_game.core.ops).Clear();
        _game.Run(ms: 300);
        Assert.That((string.Join("", notes), popup.rewardSlots[1].canTakeReward), Is.EqualTo((Lang.Tr(Terms.UiServerUnknownError), true)));
    }

    [TestCase(2, false)]
    [TestCase(3, true)]
    public void PrizesShowWhereTheyAreReallyPaid(int players, bool isPaid)
    {
        var boards = _game.server.server.leaderboards;
        // Counting from 1 leaves one place for the player: 2 players mean one other, 3 mean two.
        // The others get 200 points against 350, so the player is first in both cases, and only
        // the number of players decides whether a prize is paid.
        for (var i = 1; i < players; i++)
        {
            var user = _game.server.AddPlayer($"Felt{i}").serverUser!;
            Change(() => boards.AddPoints(user, 1, 200));
        }

        Change(() => boards.AddPoints(_game.user, 1, 350));
        var popup = _game.flow.popupFactory.Leaderboards();
        _game.flow.popup.ShowPopup(popup);
        _game.Run(ms: 800);
        Assert.That((popup.topCard.place, popup.topCard.rewardCount > 0), Is.EqualTo((1, isPaid)));
        Assert.That(boards.GetPrizePlace(_game.user.id, me.leaderboardComp!.groupId, 1) > 0, Is.EqualTo(isPaid));
    }

    [Test]
    public void PrizesOfLastWeekComeOneAfterTheOtherOverTheBoards()
    {
        Change(() =>
        {
            _game.server.server.leaderboards.AddPoints(_game.user, 1, 350);
            var reward = me.EnsureLeaderboardRewardComp();
            reward.groupId = me.leaderboardComp!.groupId;
            // Two first places make two prizes, hence the two rounds below.
            reward.places.AddRange([1, 1]);
            reward.MarkChanged();
        });
        _game.flow.popup.ShowPopup(_game.flow.popupFactory.Leaderboards());
        for (var prize = 0; prize < 2; prize++)
        {
            _game.Run(ms: 1000);
            // Looked up anew in each round; a prize that isn't up by then fails here. The
            // component is gone only after both were confirmed.
            _game.Press(_game.flow.popup.GetOpened<LeaderboardsRewardPopupPresenter>()!.okButton);
        }

        _game.Run(ms: 1000);
        Assert.That(me.leaderboardRewardComp, Is.Null, "both have arrived");
    }
}
