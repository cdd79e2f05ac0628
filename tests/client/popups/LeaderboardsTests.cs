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
}
