/*
 * Covers matches from registration to reward, and the leaderboards fed by their points. The tests
 * in the world start with Enter, which takes the player to the lobby, and use Find to reach a view
 * by its type; clicks go to views, while results are read from presenters, the client's world or
 * the player entity. Waiting comes in two kinds: RunUntil for a state that must come about, Run
 * for a fixed time to settle or to show that nothing happens. Ranking, progress and the reason for
 * no reward are checked without any world.
 */
using Game.Tests.arena;
using Ostrel;
using Tarvex.Core;
using TarvexLib;
using Vessel.Scene;

namespace Game.Tests.popups;

public sealed class MatchPopupTests : PlayerTests
{
    private const uint Lobby = 30;
    private const uint Delicates = 1;

    [Test]
    public void PlayerPutsTheNameDownFightsAndIsPaid()
    {
        Enter();
        var office = field.entities.First(thing => thing.interactableComp?.interaction == Interaction.Match);
        // Resolves the client's current task target to its place on the field, which has to be
        // exactly where the match office stands.
        var guide = field.info.spawnInfoSubspaceComp!.space.GetEntity(_game.core.world.me.taskTarget!.id)!.placementComp!;
        Assert.That(new FixedPoint(guide.x, guide.y), Is.EqualTo(office.GetPosition()), "one is led there");
        PutNear(office, -2);
        Click(view.interactButton);
        // A missing view or an empty card list simply doesn't match the pattern, so the wait goes
        // on until the first card is really shown.
        _game.RunUntil(() => Find<MatchRegisterPopupView>() is { cards: [{ activeRoot.isActive: true }, ..] });
        _game.Run(ms: 600);
        var cards = Find<MatchRegisterPopupView>()!.cards;
        Assert.That(cards.Select(card => card.lvlHintRoot.isActive), Is.EqualTo(new[] { false, true, true }), "level 5 opens one arena");

        // Something has to be worn here, since the next steps check that it is taken off on
        // registering.
        Wear(0, "rifle_2");
        Click(cards[0].registerButton);
        _game.Run(ms: 600);
        Click(Find<MessagePopupView>()!.okButton);
        _game.RunUntil(() => me.equipmentComp!.slots[0].isEmpty);
        _game.RunUntil(() => _game.flow.popup.GetOpened<ConfirmPopupPresenter>() is not null);
        _game.Run(ms: 600);
        // Declining this second question doesn't undo the registration: the match is expected to
        // be set right after it.
        Click(Find<ConfirmPopupView>()!.cancelButton!);
        _game.RunUntil(() => _game.core.world.me.match?.infoId == Delicates);
        _game.Run(ms: 1500);
        Assert.That((cards[0].unregisterButton.sceneObject.isActive, cards[0].participatedRoot.isActive), Is.EqualTo((true, true)));
        Assert.That(_game.core.world.me.taskTarget, Is.Null);

        // Nobody wants to wait for ten minutes.
        Change(() => me.SetMatch(Delicates, me.currentTick + 2));
        _game.RunUntil(() => _game.flow.sceneManager is { isLoading: false, currentScene: ArenaScenePresenter { matchInfo: not null } });
        _game.Run(ms: 500);
        var board = arena.parent!.sceneObject.Get<ArenaSceneView>()!.matchInfoView;
        Assert.That((board.startTimerView.sceneObject.isActive, board.timerRoot.isActive), Is.EqualTo((true, false)));
        // The change to Move marks the start of the fight. Before it the start timer shows, after
        // it the banner does, and 3 seconds later the banner is gone.
        _game.RunUntil(() => agent.GetActivity() == ActivityType.Move);
        _game.Run(ms: 500);
        Assert.That((board.startTimerView.sceneObject.isActive, board.fightBanner.sceneObject.isActive), Is.EqualTo((false, true)));
        _game.Run(ms: 2500);
        Assert.That(board.fightBanner.sceneObject.isActive, Is.False, "it goes by itself");

        Change(() => agent.AddMatchPoints(50000));
        Assert.That(board.participantViews[0], Has.Property("isMe").True);
        var match = field.location.matchComp!;
        // Filling the match again with its own id, the current tick and the same nicks brings on
        // the reward. ToList hands over a separate list instead of the match's own.
        Change(() => match.Fill(match.infoId, match.currentTick, match.nicks.ToList()));
        _game.RunUntil(() => _game.flow.popup.GetOpened<MatchRewardPopupPresenter>() is { isAttached: true });
        _game.Run(ms: 600);
        var result = _game.flow.popup.GetOpened<MatchRewardPopupPresenter>()!;
        // Being pinned to the lobby again shows that the match has let the player go, in addition
        // to first place and three rewards.
        Assert.That((result.place, result.slots.Count, me.pinComp!.id), Is.EqualTo((1, 3, Lobby)));
        Assert.That(Find<PlaceRewardPopupView>()!.inboxLabel.sceneObject.isActive, "that is where they are");
        Click(Find<PlaceRewardPopupView>()!.okButton);
        _game.RunUntil(() => _game.flow.popup.GetOpened<MatchRewardPopupPresenter>() is null);
    }

    /// <summary>
    /// The two cases differ only in points and sit on either side of the limit: 49 still gives the
    /// reason, 50 gives an empty label.
    /// </summary>
    [TestCase(49u, "Points needed: 50")]
    [TestCase(50u, "")]
    public void WhoeverWinsNothingReadsWhy(uint points, string reason) =>
        Assert.That(new MatchRewardPopupPresenter(_game.core, _game.flow, new MatchResult(default, Delicates, points, 5, 0, 0, 0, 0, [])).inboxLabel,
            Is.EqualTo(reason));

    [Test]
    public void NeitherASecondClickNorABrokenLineAnswersAQuestion()
    {
        Enter();
        _game.flow.popupFactory.ShowMatchRegister().Forget();
        _game.RunUntil(() => Find<MatchRegisterPopupView>() is { cards: [{ activeRoot.isActive: true }, ..] });
        // The button is pressed a second time before the question is waited for. Neither that
        // press nor the broken line below may count as a yes, so no match may be set two seconds
        // later.
        for (var clicks = 0; clicks < 2; clicks++)
            _game.Press(_game.flow.popup.GetOpened<MatchRegisterPopupPresenter>()!.cards[0].registerButton);
        _game.RunUntil(() => _game.flow.popup.GetOpened<ConfirmPopupPresenter>() is { isAttached: true });
        _game.BreakLine();
        _game.Run(ms: 2000);

        Assert.That(me.matchComp, Is.Null);
    }

    [Test]
    public void ResultIsShownAgainAfterABrokenLineButToNobodyElse()
    {
        // Carries the player's own account id, which decides whether the result is shown.
        var result = new MatchResult(_game.core.world.me.auth!.id, Delicates, 1, 1, 0, 0, 0, 0, []);
        _game.flow.intent.SetOpenMatchRewardPopup(result);
        _game.RunUntil(() => _game.flow.popup.GetOpened<MatchRewardPopupPresenter>() is { isAttached: true });
        _game.BreakLine();
        // The intent isn't set again after the break; the popup has to come back without it.
        _game.RunUntil(() => _game.flow.popup.GetOpened<MatchRewardPopupPresenter>() is { isAttached: true });
        _game.flow.popup.GetOpened<MatchRewardPopupPresenter>()!.Hide();
        _game.Run(ms: 1000);
        // A copy that differs only in the account. As it belongs to somebody else, no popup may
        // open.
        _game.flow.intent.SetOpenMatchRewardPopup(result with { account = Guid.NewGuid() });
        _game.Run(ms: 1000);

        Assert.That(_game.flow.popup.GetOpened<MatchRewardPopupPresenter>(), Is.Null);
    }

    /// <summary>The bag is far from full, but holds more than fits without it.</summary>
    [Test]
    public void WhoseBagMustComeOffButCannotReadsWhy()
    {
        Enter();
        Wear((int)EquipmentSlot.Bag, "bag_3");
        Change(() =>
        {
            // One piece in each of eleven slots: it is the number of used slots that matters here,
            // not the amount in them.
            foreach (var slot in me.inventoryComp!.slots.Take(11))
                slot.Set(new InventoryStack(1, 1));
        });
        _game.flow.popupFactory.ShowMatchRegister().Forget();
        _game.RunUntil(() => Find<MatchRegisterPopupView>() is { cards: [{ activeRoot.isActive: true }, ..] });
        _game.Run(ms: 600);
        Click(Find<MatchRegisterPopupView>()!.cards[0].registerButton);
        _game.Run(ms: 600);
        Click(Find<MessagePopupView>()!.okButton);
        _game.Run(ms: 1000);
        // Reads the messages from the notification canvas itself, active children only. The
        // comparison wants exactly one, so a repeated message would fail too.
        var messages = QzInject.Resolve<TarvexAppView>()!.sharedSceneView.uiNotifyCanvas.sceneObject.children
            .Where(child => child.isActive).Select(child => child.Get<BaseNotificationView>()!.label!.text);
        Assert.That(messages, Is.EqualTo([Lang.Tr(Terms.NotifyInventoryItemInBag)]));
    }

    [Test]
    public void PointsOfTheWeekAreShownAndPaid()
    {
        GoHome();
        // Only board 2 gets points, which is why the popup has to open on tab 1 and tab 0 has to
        // be empty.
        Change(() => _game.server.server.leaderboards.AddPoints(_game.user, board: 2, points: 400));
        _game.flow.popupFactory.ShowLeaderboards().Forget();
        _game.RunUntil(() => _game.flow.popup.GetOpened<LeaderboardsPopupPresenter>() is { isShowedRootVisible: true });
        _game.Run(ms: 600);
        var (window, popup) = (Find<LeaderboardsPopupView>()!, _game.flow.popup.GetOpened<LeaderboardsPopupPresenter>()!);
        Assert.That((popup.selectedTabIdx, popup.cards.count), Is.EqualTo((1, 1)), "the board with the player's points");
        Click(window.tabViews.views[0]);
        _game.Run(ms: 300);
        Assert.That((popup.cards.count, window.bottomCard.hintRoot.isActive), Is.EqualTo((0, true)), "no points in Delicates");

        Click(window.tabViews.views[1]);
        _game.Run(ms: 300);
        Assert.That((popup.cards.count, popup.cards[0].isMe, popup.allPointsValueLabel), Is.EqualTo((1, true, "400")));

        // Remembered before the click, because the step is checked by its gain of 10 and not by a
        // total.
        var before = me.moneyComp!.chaching;
        Click(window.rewardSlots[1]);
        _game.RunUntil(() => me.moneyComp.chaching == before + 10);
        _game.Run(ms: 600);
        Click(Find<MessageImagePopupView>()!.okButton);
        _game.RunUntil(() => _game.flow.popup.GetOpened<MessageImagePopupPresenter>() is null);
        _game.Run(ms: 600);
        // A box can be looked at before there are enough points for it.
        Click(window.rewardSlots[2]);
        _game.Run(ms: 800);
        Assert.That(Find<LeaderboardsItemPopupView>()!.cantTakeRoot.isActive, Is.True);
        Click(Find<LeaderboardsItemPopupView>()!.closeButton!);
        _game.RunUntil(() => _game.flow.popup.GetOpened<LeaderboardsItemPopupPresenter>() is null);
        // These points go to the other board, and the box that was closed at 400 can now be
        // opened. The steps therefore count both boards together, 400 and 400.
        Change(() => _game.server.server.leaderboards.AddPoints(_game.user, board: 1, points: 400));
        Click(window.rewardSlots[2]);
        _game.Run(ms: 800);
        Click(Find<LeaderboardsItemPopupView>()!.openButton);
        // Waits for both the opening popup and the inbox entry, since either could come first.
        _game.RunUntil(() => _game.flow.popup.GetOpened<GatchaPopupPresenter>() is not null && _game.user.inboxSpace.count == 1);
        _game.flow.popup.GetOpened<GatchaPopupPresenter>()!.Hide();
        _game.RunUntil(() => _game.flow.popup.GetOpened<LeaderboardsItemPopupPresenter>() is null);

        // The first step was never clicked and is still open, so steps needn't be taken in order.
        Assert.That(popup.rewardSlots.Select(step => (step.canTakeReward, step.isTaken)).Take(3),
            Is.EqualTo(new[] { (true, false), (false, true), (false, true) }));
    }

    [Test]
    public void OwnRowStaysInSight()
    {
        var week = _game.core.world.me.leaderboard!.groupId;
        // Sixty participants, of whom the popup lists fifty. The player is top[19], that is P20 in
        // the row with index 19.
        var top = Enumerable.Range(1, 60).Select(i => new LeaderboardParticipant($"P{i}", (uint)i, (uint)(1000 - i))).ToArray();
        var popup = new LeaderboardsPopupPresenter(_game.core, _game.flow, new Boards(new LeaderboardInfo(week, 1, top, top[19])));
        _game.flow.popup.ShowPopup(popup);
        _game.Run(ms: 800);
        Assert.That((popup.cards.count, popup.isNextWeekVisible, popup.isPrevWeekVisible), Is.EqualTo((50, false, false)));

        var list = Find<LeaderboardsPopupView>()!.cards.skrolMvpView;
        // With row 0 first, the player's row lies further down and the bottom card stands in for
        // it. From 16 it is in sight and neither card shows; from 30 and 49 it has passed, so the
        // top card does.
        foreach (var (index, isAbove, isBelow) in new[] { (0, false, true), (16, false, false), (30, true, false), (49, true, false) })
        {
            list.ScrollTo(index);
            _game.Run(ms: 100);
            Assert.That((popup.topCard.isVisible, popup.bottomCard.isVisible), Is.EqualTo((isAbove, isBelow)), $"row {index} is the first");
        }
    }

    [Test]
    public void LobbyNamesTheWinnersOfTheLastWeek()
    {
        Change(() =>
        {
            var (boards, standing) = (_game.server.server.leaderboards, me.leaderboardComp!);
            // The player's own group id is the loop variable. If the current week is 10, points go
            // to board 2 in weeks 8 and 9, and the loop ends at 10, where board 1 gets its points.
            // Last week thus has one winner on one board, and the sign names the player once.
            for (standing.groupId -= 2; standing.groupId < _game.core.world.me.leaderboard!.groupId; standing.groupId++)
                boards.AddPoints(_game.user, board: 2, points: 5);
            boards.AddPoints(_game.user, board: 1, points: 5);
        });
        Enter();
        var sign = arena.parent!.sceneObject.Get<ArenaSceneView>()!.topLeaderboardsView;
        Assert.That((sign.sceneObject.isActive, sign.labels.text), Is.EqualTo((true, $"Winners of last week\n{me.nameComp!.nick}")));
    }

    /// <summary>
    /// By points the order is A 50, B 40, C 40, D 2, E 1, with the tie of B and C kept in the order
    /// given. Three rows show: the leader, the player and the one just ahead; a player in first
    /// place sees the next two instead. For place 4 that makes A, C and D.
    /// </summary>
    [TestCase(1u, "1 A*, 2 B, 3 C")]
    [TestCase(2u, "1 A, 2 B*, 3 C")]
    [TestCase(4u, "1 A, 3 C, 4 D*")]
    [TestCase(5u, "1 A, 4 D, 5 E*")]
    public void BoardShowsTheLeaderAndWhoeverIsJustAhead(uint place, string expected)
    {
        string[] nicks = ["E", "A", "B", "C", "D"];
        // The place picks the player's nick from the letters, so 4 gives D. The list starts with
        // E, the last by points, so Rank can't just keep the order it gets.
        var rows = MatchInfoPresenter.Rank(nicks, [1, 50, 40, 40, 2], "ABCDE"[(int)place - 1].ToString())!;
        Assert.That(string.Join(", ", rows.Select(row => $"{row.place} {row.nick}{(row.isMe ? "*" : "")}")), Is.EqualTo(expected));
        Assert.That(MatchInfoPresenter.Rank(nicks, [], "F"), Is.Null);
    }

    /// <summary>
    /// Each of the five steps is a fifth of the bar: 250 points are two and a half steps, 2.5 / 5 =
    /// 0.5, and 300 are three, 0.6. Past the last step, as with 900, the bar stays at 1.
    /// </summary>
    [TestCase(0u, 0f)]
    [TestCase(250u, 0.5f)]
    [TestCase(300u, 0.6f)]
    [TestCase(900u, 1f)]
    public void StepsAreEquallyLong(uint points, float progress) =>
        Assert.That(LeaderboardsPopupPresenter.GetProgress([100, 200, 300, 400, 500], points), Is.EqualTo(progress).Within(0.001f));

    /// <summary>
    /// Serves fixed boards in place of the server, keyed by week and then by board id. Two entries
    /// with the same week and board would throw in ToDictionary. The task is already completed, so
    /// the popup needn't wait for an answer.
    /// </summary>
    private sealed class Boards(params LeaderboardInfo[] boards) : ILeaderboardApi
    {
        public Task<IReadOnlyDictionary<uint, Dictionary<uint, LeaderboardInfo>>> LoadLeaderboards() =>
            Task.FromResult<IReadOnlyDictionary<uint, Dictionary<uint, LeaderboardInfo>>>(
                boards.GroupBy(board => board.groupId).ToDictionary(week => week.Key, week => week.ToDictionary(board => board.leaderboardId)));
    }

    /// <summary>
    /// Returns null while no such view is in the scene, which the waiting patterns rely on; other
    /// callers assert that it is there.
    /// </summary>
    private static T? Find<T>() where T : Component => QzInject.Resolve<TarvexAppView>()!.sharedSceneView.sceneObject.GetBelow<T>();

    /// <summary>
    /// The order matters: growth is set first, as level 5 opens the first arena, and the lobby is
    /// entered only after the map has loaded. The last second lets the scene settle before anything
    /// is clicked.
    /// </summary>
    private void Enter()
    {
        Change(() => me.SetGrowth(1000, 5));
        _game.WalkOut();
        _game.RunUntil(() => _game.flow.sceneManager is { isLoading: false, currentSceneType: SceneType.Map });
        _game.core.ops.Enter(Lobby, 1, Guid.Empty).Forget();
        _game.RunUntil(() => _game.isInArena);
        _game.Run(ms: 1000);
    }
}
