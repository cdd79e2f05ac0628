/*
 * Plays clan life between two players: one acts through the popups, the other calls server
 * operations directly through its core. SetUp adds the other player and gives both the same level
 * and money, and Unite puts them into one clan where founding it is not itself under test. After
 * every act the game is run, so that what one side does has reached the other before it is
 * checked. Window finds a view in the active popup containers, Shown reads the rows in use of a
 * list, and Type feeds the keyboard input that both chat and forms read.
 */
using Game.Tests.arena;
using Ostrel;
using Tarvex.Core;
using Tarvex.Testing;
using TarvexLib;
using Vessel.Input;
using Vessel.Scene;
using Vessel.Ui;

namespace Game.Tests.popups;

/// <summary>The player at the window and somebody else, who has no window.</summary>
public sealed class ClanPopupTests : PlayerTests
{
    /// <summary>
    /// Created anew in SetUp, and the other property reads through it, so neither can be used
    /// before SetUp has run.
    /// </summary>
    private SteppedClient _other = null!;

    private ITarvexOps other => _other.core.ops;

    [SetUp]
    public void SetUp()
    {
        _other = _game.server.AddPlayer("Felt");
        Change(() =>
        {
            _game.user.SkipStory();
            // Both end up at level 10 with 500 bollars and no chachings, which the check in the
            // founding test relies on.
            foreach (var user in new[] { me, _other.serverUser!.entity })
                user.SetGrowth(10000, 10).SetMoney(500, 0);
        });
    }

    [Test]
    public void PlayerFoundsAClanAsksSomebodyAndShowsHimOut()
    {
        OpenClan();
        Click(Window<ClanEmptyPopupView>().createButton);
        _game.Run(ms: 600);
        var form = Window<ClanFormPopupView>();
        Click(form.createButton);
        _game.Run(ms: 300);
        // The form is sent without a name first; an untouched 500 shows that nothing was founded
        // or charged.
        Assert.That(me.moneyComp!.bollars, Is.EqualTo(500), "it needs a name");

        Assert.That(form.cantChangeNameLabel.text, Does.Contain("up to 15"));
        Type(form.nameInput, "Dry Socks!");
        Click(form.clanIconSelectorView.cards[2].button);
        Click(form.clanAccessLeftButton);
        Click(form.createButton);
        _game.RunUntil(() => me.clanComp is not null);
        _game.Run(ms: 800);
        var clan = _game.user.clan!;
        // The space and the exclamation mark are dropped from the typed name, which leaves
        // DrySocks. Card 2 gives ClanImage.Second, and one click on the left access button gives
        // Public.
        Assert.That((clan.name, clan.info.image, clan.info.access), Is.EqualTo(("DrySocks", ClanImage.Second, ClanAccess.Public)));

        var window = Window<ClanPopupView>();
        Click(window.searchButton);
        _game.Run(ms: 600);
        var search = Window<SearchPopupView>();
        Type(search.inputField, "Nobody");
        _game.Run(ms: 300);
        Assert.That(Shown(search.found), Is.Empty);
        // A part from the middle of a name is enough to find a player: elt matches Felt.
        Type(search.inputField, "elt");
        _game.Run(ms: 300);
        Click(Shown(search.found).Single().firstButton);
        _game.Run(ms: 500);
        // The rows are read again after the click, so the check sees the list as it stands now.
        Assert.That(Shown(search.found).Single().statusLabel.text, Does.Contain("Invited"));
        Click(search.closeButton!);

        // A new request shows within seconds.
        var silk = _game.server.AddPlayer("Silk");
        _game.Run(ms: 800);
        Click(window.tabs.views[(int)ClanTab.Requests]);
        _game.Run(ms: 300);
        // The tab is checked while still empty, so the row found later must have come in while it
        // was open.
        Assert.That((window.requestsTab.isActive, Shown(window.requests).Count), Is.EqualTo((true, 0)));
        silk.core.ops.SendClanRequest(clan.id);
        _game.Run(ms: 6500);
        Assert.That(Shown(window.requests).Single().titleLabel.text, Is.EqualTo("Silk"));
        Click(window.tabs.views[(int)ClanTab.Members]);

        other.AcceptClanInvite(clan.id);
        _game.Run(ms: 500);
        // The order counts: the founder's row comes first, and the clicks below use index 1 for
        // the other and 0 for the player himself.
        Assert.That(Shown(window.members).Select(row => row.titleLabel.text), Is.EqualTo(new[] { me.nameComp!.nick, "Felt" }));

        Click(Shown(window.members)[1].secondButton);
        _game.Press(_game.flow.popup.GetOpened<ConfirmPopupPresenter>()!.okButton);
        // Waits for the clan's own member count, then gives the window time to drop the row.
        _game.RunUntil(() => clan.memberSpace.count == 1);
        _game.Run(ms: 800);
        Assert.That(Shown(window.members), Has.Count.EqualTo(1));

        // On the player's own row the same button makes him leave, after which the clan window has
        // to close as well.
        Click(Shown(window.members)[0].secondButton);
        _game.Press(_game.flow.popup.GetOpened<ConfirmPopupPresenter>()!.okButton);
        _game.RunUntil(() => me.clanComp is null && !_game.flow.popup.isAnyOpened);
    }

    [Test]
    public void WhoHasLeftMeanwhileIsNotShownOut()
    {
        _game.core.ops.CreateClan("Socks", "", ClanImage.First, ClanAccess.Public);
        _game.Run(ms: 300);
        other.JoinClan(_game.user.clan!.id);
        _game.Run(ms: 300);
        OpenClan();
        // The question is on screen before the other leaves, so the answer below concerns somebody
        // who is no longer a member.
        Click(Shown(Window<ClanPopupView>().members)[1].secondButton);
        other.LeaveClan();
        _game.Run(ms: 800);
        _game.Press(_game.flow.popup.GetOpened<ConfirmPopupPresenter>()!.okButton);
        _game.Run(ms: 800);
        Assert.That(_game.message?.msg, Is.EqualTo(Lang.Tr(Terms.UiClanRemoveClanAlreadyKicked)));
        Assert.That(notes, Is.Empty);
    }

    [Test]
    public void PlayerIsAskedJoinsAndTalks()
    {
        other.CreateClan("Socks", "Dry", ClanImage.First, ClanAccess.Private);
        _game.Run(ms: 300);
        // The clan is private, so the player joins it by accepting this invite.
        other.SendClanInvite(_game.user.id);
        _game.Run(ms: 300);

        OpenClan();
        var invites = Window<ClanEmptyPopupView>();
        Assert.That(invites.invitesCounter.counterLabel.text, Is.EqualTo("1"));
        Click(Shown(invites.invites).Single().firstButton);
        _game.RunUntil(() => _game.flow.popup.IsOpenedAndActive<ClanPopupPresenter>());
        _game.Run(ms: 600);

        var window = Window<ClanPopupView>();
        Type(window.chatInput, "Hello");
        _game.Run(ms: 300);
        // Read from the other player's world, which shows that the message went through the server
        // and was not just drawn locally.
        var said = _other.core.world.clan.entity.chatComp!.space.entities.Last().messageComp;
        Assert.That((said?.user, said?.text), Is.EqualTo((me.nameComp!.nick, "Hello")));

        // What is said while the window is open needs no badge.
        other.SendMessage(ChatType.Clan, "Hi");
        _game.Run(ms: 300);
        Assert.That(_game.flow.chat.clanContent.newMsgCount, Is.Zero);
        // The player's own line must appear once: neither missing nor doubled when it comes back
        // from the server.
        Assert.That(_game.flow.chat.clanContent.openedBuffer.Select(line => line.sender), Has.Exactly(1).EqualTo(MessageSender.Me));
        Click(window.closeButton!);
        _game.Run(ms: 1000);
        other.SendMessage(ChatType.Clan, "Gone?");
        _game.Run(ms: 300);
        // Once the window is closed, a message counts as new, and the selected chat has gone back
        // to Location.
        Assert.That((_game.flow.chat.clanContent.newMsgCount, _game.flow.chat.selectedChatType), Is.EqualTo((1, ChatType.Location)));
    }

    [Test]
    public void WhoIsShownOutIsToldAndLosesTheWayToTheHouse()
    {
        Unite();
        var server = _game.server.server;
        var house = server.realm.refs.pinInfoSpace.entities.Single(pin => pin.kindComp?.val == PinKind.Clan);
        // The player is put inside the clan house, so being shown out also has to move him to the
        // map.
        Change(() => server.locations.Enter(_game.user, house));
        _game.RunUntil(() => _game.isInArena && _game.core.world.me.pin?.id == house.id);
        _game.Run(ms: 1000);

        other.KickFromClan(_game.user.id);
        var banners = _game.flow.sharedScenePresenter.banners;
        // The map must have finished loading before popups are cleared and the banner is awaited.
        _game.RunUntil(() => _game.flow.sceneManager is { isLoading: false, currentScene: MapScenePresenter });
        _game.RunUntil(() =>
        {
            // Closes what else waits on the map.
            _game.flow.popup.HideAll();
            return banners is { isPlaying: true, current.desc: var text } && text == Lang.Tr(Terms.UiBannerClanLost);
        });

        var map = (MapScenePresenter)_game.flow.sceneManager.currentScene!;
        var farm = server.realm.refs.pinInfoSpace.FindByIdent("farm_1")!;
        // The pin is set directly, without entering it. The way back must stay hidden for the clan
        // house and for the farm's coop pin, and show for the farm itself.
        foreach (var (pin, isOpen) in new[] { (house.id, false), (farm.coopPinRefComp!.id, false), (farm.id, true) })
        {
            Change(() => me.SetPin(pin, default));
            Assert.That(map.isBackButtonVisible, Is.EqualTo(isOpen), $"pin {pin}");
        }
    }

    /// <summary>
    /// Steps are split at a comma and a space, and each must match a case label below exactly.
    /// Where enter comes twice, the first press is expected not to get the player in; the second
    /// does.
    /// </summary>
    [TestCase("other enters, open, enter", true, Description = "he went ahead")]
    [TestCase("open, other enters, enter, enter", true, Description = "the second time, since the group is new")]
    [TestCase("other enters, other leaves, open, other enters, enter, enter", true, Description = "he was at home in between")]
    [TestCase("other enters, other loses the line, open, enter", true, Description = "he will be back in a moment")]
    [TestCase("other enters, open, choose a new group, enter", false)]
    public void FriendsMeetUnlessOneOfThemWantsANewGroup(string steps, bool meet)
    {
        Unite();
        _game.WalkOut();
        _other.SkipStory();
        _other.WalkOut(_game.server);
        _game.RunUntil(() => _game.flow.sceneManager is { isLoading: false, currentSceneType: SceneType.Map });
        LocalSettings.IsCoopPinEnabled.Set(true);

        // Takes a farm that has a coop pin and no level restriction, so that level 10 is no
        // obstacle.
        var farm = _game.core.refs.pinInfo.First(pin => pin.coopPinRef is not null && pin.levelRestriction is null);
        PinPopupPresenter? popup = null;
        foreach (var step in steps.Split(", "))
        {
            // The player must still be outside before each step, so the last one has to be what
            // takes him in.
            Assert.That(me.locationComp, Is.Null, $"too early for '{step}'");
            switch (step)
            {
                case "open":
                    _ = _game.flow.popupFactory.ShowPin(farm);
                    _game.Run(ms: 1000);
                    // Kept for the later steps: enter and choose a new group use this popup, so
                    // open has to come before them.
                    popup = _game.flow.popup.GetOpened<PinPopupPresenter>();
                    break;
                case "other enters":
                    other.Enter(farm.coopPinRef!.id, 1, Guid.Empty);
                    _game.Run(ms: 8000);
                    break;
                case "other leaves":
                    // Both sides are told: the client goes home, and the server takes the user out
                    // of the location.
                    _other.GoHome(_game.server);
                    _game.server.Change(() => _game.server.server.locations.Leave(_other.serverUser!));
                    _game.Run(ms: 500);
                    break;
                case "other loses the line":
                    _game.server.Remove(_other);
                    _game.Run(ms: 15_000);
                    // The server has noticed the lost line by now, yet the user keeps his
                    // location, which the comparison at the end reads.
                    Assert.That(_other.serverUser!.lastSeenTick, Is.Not.Null);
                    break;
                case "choose a new group":
                    popup!.roomPanel.roomCards[0].OnSelectRoomButtonClicked();
                    break;
                case "enter":
                    _game.Press(popup!.enterButton);
                    _game.Run(ms: 500);
                    break;
            }
        }

        Assert.That(me.locationComp?.locId == _other.serverUser!.entity.locationComp!.locId, Is.EqualTo(meet));
        // If the player had entered nowhere, the comparison above would yield false and satisfy a
        // case that expects no meeting, so his presence is checked separately.
        Assert.That(me.locationComp, Is.Not.Null);
        LocalSettings.IsCoopPinEnabled.Set(false);
    }

    [Test]
    public void TheClanHasAHouseWithBeds()
    {
        _game.core.ops.CreateClan("Socks", "", ClanImage.First, ClanAccess.Public);
        _game.Run(ms: 300);
        var (server, bunks) = (_game.server.server, default(FieldEntity));
        Change(() => server.locations.Enter(_game.user, server.realm.refs.pinInfoSpace.entities.Single(pin => pin.kindComp?.val == PinKind.Clan)));
        // The wait also does the search: the condition stores the first building with a clan bed
        // in bunks and holds once there is one, so bunks is set after it.
        _game.RunUntil(() => _game.isInArena && (bunks = field.entities.FirstOrDefault(entity => entity.GetBuildingInfo()?.clanBed is not null)) is not null);
        _game.Run(ms: 500);

        _game.flow.playerPopup.ShowBuilding(_game.core.world.GetCurrentFieldSpace()![bunks!.id]!);
        _game.Run(ms: 500);
        Assert.That(Window<PlayerPopupView>().sceneObject.GetBelow<ClanBonusBenchPanelView>()!.bonusValueLabel.text, Does.Contain("5"));
    }

    /// <summary>The other has founded a clan, and the player belongs to it.</summary>
    private void Unite()
    {
        // A public clan lets the player join by id without an invite. The run in between lets the
        // founding arrive before the clan's id is read from the server's user.
        other.CreateClan("Socks", "", ClanImage.First, ClanAccess.Public);
        _game.Run(ms: 300);
        _game.core.ops.JoinClan(_other.serverUser!.clan!.id);
        _game.Run(ms: 500);
    }

    private void OpenClan()
    {
        var menu = arena.parent!.sceneObject.Get<ArenaSceneView>()!.buttonsMenu;
        Click(menu.menuButton.contentRoot!.rect);
        _game.Run(ms: 500);
        // The row is found by its shown text, and Single throws if the menu has no such row or
        // several.
        Click(menu.rows.views.Single(row => row.button.label.text == "Clan"));
        _game.Run(ms: 800);
    }

    /// <summary>The open one: two kinds of popup can share a view.</summary>
    private static T Window<T>() where T : Component =>
        QzInject.Resolve<TarvexAppView>()!.sharedSceneView.popupContainers.Where(place => place.sceneObject.isActive)
            .Select(place => place.sceneObject.GetBelow<T>()).OfType<T>().Single();

    /// <summary>
    /// Rows that are switched off stay in the views, so they are filtered out. The result is a copy
    /// and has to be fetched again after the list changes.
    /// </summary>
    private static List<ClanRowView> Shown(ClanListView list) => [.. list.rows.views.Where(row => row.sceneObject.isActive)];

    private void Type(InputField field, string text)
    {
        // The old text is cleared before the click that focuses the field, so typing replaces it.
        field.SetSilently("");
        Click(field);
        Controls.input.typed.AddRange(text);
        _game.Run(ms: 20);
        // Characters and Enter go in separate steps, and both lists are emptied after use;
        // otherwise the next step would read the same input again.
        Controls.input.typed.Clear();
        Controls.input.pressed.Add(Key.Enter);
        _game.Run(ms: 20);
        Controls.input.pressed.Clear();
    }
}
