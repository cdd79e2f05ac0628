/*
 * Follows the daily present from a new player, who can't claim, to the claim itself and on to the
 * next slot. Each test case gets its own instance and with it its own game, started in the
 * constructor and disposed of at the end. The popup is opened through Open, which returns once it
 * is attached.
 */
using Game.Tests.app;
using Tarvex.Core;
using Tarvex.Testing;

namespace Game.Tests.popups;

[FixtureLifeCycle(LifeCycle.InstancePerTestCase)]
public sealed class DailyTests : IDisposable
{
    private readonly TestGame _game = new();

    public DailyTests()
    {
        _game.Start();
        _game.RunUntil(() => _game.flow.sceneManager is { isLoading: false, currentSceneType: SceneType.Arena });
    }

    public void Dispose() => _game.Dispose();

    [Test]
    public void TodaysPresentIsTakenAndTheNextOneHasToWait()
    {
        var popup = Open();
        Assert.That((popup.claimButton.isEnabled, popup.isTimerPanelVisible), Is.EqualTo((false, false)), "new players are busy");

        // The server tells only what changes within its ticks.
        _game.user.SkipStory();
        // Written straight into the client's own task space, hence the cast to the concrete type.
        foreach (var task in _game.core.refs.taskInfo)
            ((TaskSpace)_game.core.world.tasks).EnsureEntity(task.id).SetCompleted();
        popup.OnCloseClicked();
        // Open takes whichever daily popup is opened, so the old one must be gone first.
        _game.RunUntil(() => !popup.isAttached);

        popup = Open();
        var today = popup.slotPresenters[0];
        Assert.That((popup.claimButton.isEnabled, today.isCurrent, popup.slotPresenters[^1].isLast), Is.EqualTo((true, true, true)));

        popup.claimButton.OnPointerClick();
        _game.RunUntil(() => today.isClaimed);
        _game.Run(ms: 100);
        Assert.That((popup.claimButton.isEnabled, popup.isTimerPanelVisible, today.isCurrent), Is.EqualTo((false, true, false)));
        Assert.That(popup.timerValueLabel, Is.Not.Empty);

        ((UserEntity)_game.core.world.me).dailyBonusUpdateComp!.nextTick = _game.core.world.me.currentTick + 5;
        // With the next bonus set five ticks ahead, the second slot becomes current while the
        // popup stays open.
        _game.RunUntil(() => popup.slotPresenters[1].isCurrent);
        Assert.That(popup.claimButton.isEnabled, Is.True);
    }

    private DailyPopupPresenter Open()
    {
        _ = _game.flow.popupFactory.ShowDaily();
        var popup = _game.flow.popup.GetOpened<DailyPopupPresenter>()!;
        _game.RunUntil(() => popup.isAttached);
        _game.Run(ms: 100);
        return popup;
    }
}
