/*
 * Plays the map and the popups that open over it, in a whole game with its own server. Most tests
 * begin with LeaveFirstPlace, which walks out of the first arena and waits for the map;
 * ComeToAPresent adds the day's present, and Reload enters the map again. Conditions such as
 * money, tasks or death are set through the game's Change, after which frames must run until the
 * client shows them. Tests of a pin's popup mostly open it through the factory, and only one taps
 * on the map itself.
 */
using System.Numerics;
using Game.Tests.app;
using Tarvex.Core;
using Tarvex.Server;
using Tarvex.Testing;
using TarvexLib;
using Vessel.Input;
using Vessel.Scene;
using Vessel.Ui;

namespace Game.Tests.scenes;

[FixtureLifeCycle(LifeCycle.InstancePerTestCase)]
public sealed class MapTests : IDisposable
{
    private readonly TestGame _game = new();

    /// <summary>
    /// Follows the current scene, so it gives a new presenter after a reload and throws outside the
    /// map.
    /// </summary>
    private MapScenePresenter map => (MapScenePresenter)_game.flow.sceneManager.currentScene!;

    public void Dispose() => _game.Dispose();

    [Test]
    public void WhoLeavesAPlaceTapsOnTheNext()
    {
        LeaveFirstPlace();
        var shown = map.pinPresenters.Where(pin => pin.isVisible).Select(pin => pin.info.id);
        // Expected are the pins the player can see, without the coop farms. The comparison also
        // checks their order.
        var known = _game.core.world.userPins.Where(pin => pin.visible is not null && !_game.core.refs.pinInfo[pin.id]!.kind!.val.IsFarmCoop());
        Assert.That(shown, Is.EqualTo(known.Select(pin => pin.id)));

        Tap(SmallWorld.HomePin);
        _game.RunUntil(() => _game.flow.popup.IsOpened<PinPopupPresenter>());
        var popup = _game.flow.popup.GetOpened<PinPopupPresenter>()!;
        _game.Press(popup.enterButton);
        // The label is gathered at every step of the wait, so a refusal that shows only for a
        // moment is caught too.
        var refusals = "";
        _game.RunUntil(() =>
        {
            refusals += popup.notifyLabel;
            return _game.isInArena;
        });
        Assert.That((_game.core.world.me.pin!.id, refusals), Is.EqualTo((SmallWorld.HomePin, "")));
        Assert.That(_game.log.errors, Is.Empty);
    }

    [Test]
    public void TheMapOpensWhereTheFollowedTaskLeads()
    {
        _game.Start();
        _game.RunUntil(() => _game.isInArena);
        _game.Change(_ => _game.user.SkipStory());
        LeaveFirstPlace(isStarted: true);
        // Puts task 4 back to its first step and takes off the completed mark, since the story was
        // skipped before. The reload then has to centre the map on this task's pin.
        _game.Change(_ => _game.user.Track(_game.user.taskSpace.EnsureEntity(4).SetActive().SetStep(1).RemoveCompletedComp(), isByUser: true));
        Reload();
        Assert.That(map.mapWorld.camPos, Is.EqualTo(_game.core.refs.pinInfo.FindByIdent("task04_caravan")!.GetMapPosition()));
    }

    [Test]
    public void WhatTheMapTakesAlongIsNoAnswerAndComesAgain()
    {
        // Deployment.current is static. The finally block puts the old one back even when an
        // assertion fails, or later tests would run with this store.
        var deployment = Deployment.current;
        Deployment.current = new Deployment { storeUrl = "https://store.test" };
        try
        {
            LeaveFirstPlace();
            _game.Change(me => me.SetRatePopup(RatePopupStatus.ReadyToShowFirst, RatePopupReason.Task4));
            // The reload takes the popup away without an answer. The status must stay as it was,
            // so the second visit shows the popup again.
            for (var visit = 0; visit < 2; visit++)
            {
                Reload();
                Assert.That(_game.flow.popup.IsOpenedAndActive<RateFirstPopupPresenter>(), $"visit {visit}");
                Assert.That(_game.flow.popup.IsOpened<DailyPopupPresenter>(), Is.False, "one after the other");
                Assert.That(_game.core.world.me.ratePopup!.status, Is.EqualTo(RatePopupStatus.ReadyToShowFirst));
            }
        }
        finally
        {
            Deployment.current = deployment;
        }
    }

    [Test]
    public void TheDailyPresentThatALostConnectionTookAwayComesAgainByItself()
    {
        ComeToAPresent();
        // With every message lost, the wait goes on until the session has dropped and the popup is
        // gone. Only then does the network work again, and the present must return without a
        // reload.
        _game.server.net.lossChance = 1;
        _game.RunUntil(() => _game.core.sessionStatus != SessionStatus.Online && !_game.flow.popup.IsOpened<DailyPopupPresenter>());
        _game.server.net.lossChance = 0;
        _game.RunUntil(() => _game.flow.popup.GetOpened<DailyPopupPresenter>() is { isAttached: true });

        // Closing the popup by hand counts as having seen it, unlike losing it with the
        // connection.
        _game.flow.popup.GetOpened<DailyPopupPresenter>()!.OnCloseClicked();
        _game.Run(ms: 1000);
        Reload();
        Assert.That(_game.flow.popup.IsOpened<DailyPopupPresenter>(), Is.False, "once it was seen");
    }

    [Test]
    public void WhoComesBackFlatSeesOnlyThat()
    {
        ComeToAPresent();
        // The present is already open when the player dies, so the two compete; after the reload
        // the death popup must be the active one.
        _game.Change(me => me.SetDead(me.currentTick, 2));
        _game.RunUntil(() => _game.flow.popup.IsOpened<DeathPopupPresenter>());
        Reload();
        Assert.That(_game.flow.popup.IsOpenedAndActive<DeathPopupPresenter>());
    }

    [TestCase(false, Terms.NotifyLocUnavailable)]
    [TestCase(true, Terms.UiMapLockLevel)]
    public void PopupSaysWhyOneCannotGoThere(bool isKnown, string reason)
    {
        const uint orchard = 5;

        LeaveFirstPlace();
        // A pin the player does not know is refused as unavailable. Once it is visible that reason
        // falls away and the level is named instead.
        if (isKnown)
            _game.Change(_ => _game.user.pinSpace.EnsureEntity(orchard).SetVisible());
        var popup = _game.flow.popupFactory.Pin(_game.core.refs.pinInfo[orchard]!);
        _game.flow.popup.ShowPopup(popup);
        _game.RunUntil(() => popup.notifyLabel != "");

        Assert.That(popup.notifyLabel, Is.EqualTo(Lang.Tr(reason, 2)));
        Assert.That(popup.enterButton.isVisible, Is.False);
    }

    [TestCase("farm_1", Terms.UiMapTimerRefresh)]
    [TestCase("arena_tier_1", Terms.UiMapTimerEvent)]
    public void PopupSaysToWhatItCountsDown(string place, string meaning)
    {
        LeaveFirstPlace();
        var server = _game.server.server;
        // The place is started on the server and held for 6000 more ticks, so there is still time
        // to count down when the popup opens.
        _game.Change(_ => server.locations.Start(server.realm.refs.pinInfoSpace.FindByIdent(place)!, _game.user)!.AddHoldTicks(6000));
        var popup = _game.flow.popupFactory.Pin(_game.core.refs.pinInfo.FindByIdent(place)!);
        _game.flow.popup.ShowPopup(popup);
        _game.RunUntil(() => popup.isTimerVisible);

        Assert.That(popup.timerDescLabel, Is.EqualTo(Lang.Tr(meaning)));
    }

    [Test]
    public void ClanMatesMeetInTheGroupThatOneChooses()
    {
        LeaveFirstPlace();
        _game.Change(me => me.SetGrowth(20000, 12).SetMoney(500, 0));
        var mate = _game.server.AddPlayer("Felt");
        mate.SkipStory();
        // The mate has to leave the first place as well, before entering the farm.
        mate.WalkOut(_game.server);
        // Each step needs the one before: the clan must exist before its id can be used to join,
        // and the mate must be in it before opening a group on the farm.
        Wait(_game.core.ops.CreateClan("Socks", "", ClanImage.First, ClanAccess.Public));
        Wait(mate.core.ops.JoinClan(_game.user.clan!.id));
        Wait(mate.core.ops.Enter(_game.core.refs.pinInfo.FindByIdent("farm_1_coop")!.id, 1, Guid.Empty));

        var popup = _game.flow.popupFactory.Pin(_game.core.refs.pinInfo[SmallWorld.FarmPin]!);
        _game.flow.popup.ShowPopup(popup);
        // The cards are loaded while the panel is still hidden, so waiting for them does not mean
        // that it shows.
        _game.RunUntil(() => popup.roomPanel.roomCards.Count > 0);
        Assert.That(popup.roomPanel.isVisible, Is.False, "alone at first");
        popup.pinToogle.OnTabClicked((int)LocationEnterType.Coop);
        // The first card has nobody on it, so SingleOrDefault gives a default entry whose name is
        // null. The second holds the mate, and its button is pressed next.
        Assert.That(popup.roomPanel.roomCards.Select(card => card.nicks.SingleOrDefault().name), Is.EqualTo(new[] { null, "Felt" }));

        popup.roomPanel.roomCards[1].OnSelectRoomButtonClicked();
        _game.Press(popup.enterButton);
        _game.RunUntil(() => _game.isInArena);
        Assert.That(_game.core.world.GetCurrentFieldSpace()!.Any(it => it.name?.nick == "Felt"));
        Assert.That(_game.log.errors, Is.Empty);
    }

    [Test]
    public void ThePresentIsOfferedInTheLanguageOfTheDay()
    {
        LeaveFirstPlace();
        _game.flow.lang.SwitchLang("de").Forget();
        _game.Run(ms: 200);
        var button = Loop.roots.Select(root => root.GetBelow<DailyButtonView>()).First(found => found is not null)!;
        // Comparing with Lang.Tr alone would also pass if the language had never changed, so the
        // English word is ruled out too.
        Assert.That(button.buttonLabel.text, Is.EqualTo(Lang.Tr(Terms.UiDailyClaimBtn)).And.Not.EqualTo("Take"));
    }

    /// <summary>Leads to the day's present, which comes before the map.</summary>
    private void ComeToAPresent()
    {
        // Static, so other tests may have set it.
        DailyPopupPresenter.isShowedInSession = false;
        // The story is skipped before the player walks out, so that the present is already due
        // when the map opens.
        _game.Start();
        _game.RunUntil(() => _game.isInArena);
        _game.Change(_ => _game.user.SkipStory());
        LeaveFirstPlace(isStarted: true);
        _game.RunUntil(() => _game.flow.popup.IsOpened<DailyPopupPresenter>());
    }

    private void Reload()
    {
        var before = map;
        _game.flow.sceneManager.ReloadScene();
        // The old scene may still look loaded right after the call, so another presenter than
        // before is required. The type is tested first because reading map would throw in a
        // different scene.
        _game.RunUntil(() => _game.flow.sceneManager is { isLoading: false, currentScene: MapScenePresenter } && map != before);
        _game.Run(ms: 1000);
    }

    /// <summary>
    /// The operation needs the game's frames to get on, so they run until it ends. A failed task
    /// also counts as completed.
    /// </summary>
    private void Wait(Task operation) => _game.RunUntil(() => operation.IsCompleted);

    /// <summary>
    /// Pass true when the test has already started the game, for instance to change the player
    /// before leaving.
    /// </summary>
    private void LeaveFirstPlace(bool isStarted = false)
    {
        if (!isStarted)
            _game.Start();
        _game.RunUntil(() => _game.isInArena);
        _game.WalkOut();
        _game.RunUntil(() => _game.flow.sceneManager.currentScene is MapScenePresenter);
        _game.Run(ms: 500);
    }

    private void Tap(uint pin)
    {
        var place = Screen.FromUi(map.pinFollowPresenters.Find(arrow =>
            arrow.info.id == pin)!.realPinTransform.position) - new Vector2(0, 50);
        // Press and release fall into separate frames, and the input is cleared after each so that
        // no event is read twice.
        foreach (var isDown in (ReadOnlySpan<bool>)[true, false])
        {
            Controls.input.pointer = place;
            Controls.input.pointerEvents.Add(new PointerEvent(0, isDown, place));
            _game.Run(ms: 20);
            Controls.input.Clear();
        }
    }
}
