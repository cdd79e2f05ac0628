/*
 * Plays the first tasks of the game on client and server, with a player who does what the hints on
 * the screen ask. The tests bring the world to a starting point with helpers such as Complete,
 * Enter and Flatten, and then call Follow, which obeys the current hint until a condition holds.
 * When _trouble is set, Follow also calls Interrupt once for each hinted element, to check that
 * the hints lead on after a closed window or a lost session.
 */
using Game.Tests.arena;
using Tarvex.Core;
using Tarvex.Server;
using Vessel.Input;

namespace Game.Tests.tutorial;

/// <summary>A new player in the airing cupboard who does nothing but what the hints say.</summary>
public sealed class FirstHourTests : PlayerTests
{
    /// <summary>What comes in between, once at each thing that the player is told to do.</summary>
    public enum Trouble
    {
        None,
        ClosedWindow,
        LostConnection,
        RestartedServer,
    }

    /// <summary>
    /// Holds the elements whose hint has been interrupted already. Add returns false for these, so
    /// the same hint is simply followed the next time.
    /// </summary>
    private readonly HashSet<string> _troubled = [];
    /// <summary>
    /// Where a test first travels, it sets this afterwards: Enter calls Follow too, and that would
    /// spend the trouble on the way.
    /// </summary>
    private Trouble _trouble;

    private int checkpoint => _game.core.world.tasks.GetCheckpoint(1, 1);
    private PlayerPopupPresenter? bag => _game.flow.popup.GetOpened<PlayerPopupPresenter>();
    /// <summary>
    /// The cast to a nullable makes FirstOrDefault give null when there is no hint; a bare
    /// TutorHint would give a default value that looks like a hint.
    /// </summary>
    private TutorHint? hint => _game.flow.tutor.hints.Select(hint => (TutorHint?)hint).FirstOrDefault();

    [Test]
    public void HintsLeadThroughTheFirstPlace([Values] Trouble trouble)
    {
        _trouble = trouble;
        Assert.That(hint?.element, Is.EqualTo(TutorElementName.ArenaDpadButton));
        Controls.input.held.Add(Key.W);
        _game.Run(ms: 300);
        Controls.input.held.Clear();

        PutNear(field.FindByIdent("chest_1")!, distance: 1);
        Follow(until: 15);
        Follow(until: () => bag is null);
        Flatten("enemy_1", "enemy_2");
        Follow(until: 25);
        Follow(until: () => me.IsInStealth());
        Assert.That(me.equipmentComp!.slots[0].GetItemInfo()!.ident!.name, Is.EqualTo("bat_0"));

        // Nobody can hide from one who is awake already.
        PutNear(field.FindByIdent("enemy_5")!, distance: 1);
        Controls.input.held.Add(Key.Space);
        _game.RunUntil(() => !me.IsInStealth());
        // Ends on a wrong hint as well as on progress, so that the assertion below fails at once
        // and names the hint. While the checkpoint is 25, only the attack button or no hint at all
        // is right.
        _game.RunUntil(() => checkpoint != 25 || hint?.element is not (null or TutorElementName.ArenaAttackButton));
        Assert.That(checkpoint, Is.GreaterThan(25), () => $"{hint}");
        Controls.input.held.Clear();

        PutNear(field.FindByIdent("chest_2")!, distance: 1);
        Follow(until: 45);
        Follow(until: () => bag is null);
        _game.Run(ms: 300);
        Assert.That((hint?.element, _game.flow.lockManager.hasLock), Is.EqualTo((TutorElementName.ArenaGrenadeButton, false)));
    }

    [Test]
    public void WayLeadsFromTheStairsHome()
    {
        var realm = _game.user.realm;
        Change(() => _game.user.GoOn(_game.user.taskSpace[1]!, realm.refs.taskInfoSpace.GetEntity(1)!));
        Enter("task01_stage2");
        Flatten("enemy_1", "enemy_2", "enemy_3", "enemy_4", "enemy_5", "enemy_6", "enemy_7");
        _game.RunUntil(() => _game.core.world.tasks.IsStepActive(1, 3) && me.taskTargetComp is not null);

        // The task's target is here the id of a spawn place, not of a thing in the field, so it is
        // looked up among the spawn infos.
        var wayOut = field.info.spawnInfoSubspaceComp!.space.GetEntity(me.taskTargetComp!.id)!.placementComp!;
        Put(wayOut.x, wayOut.y);
        _game.RunUntil(() => _game.flow.sceneManager is { isLoading: false, currentScene: MapScenePresenter });
        Follow(() => _game.core.world.me.IsAtHome() && _game.isInArena);
    }

    /// <summary>
    /// What has been shown is remembered for the user's id: once the same player at the same place
    /// gets a new id, the hint for walking has to come back.
    /// </summary>
    [Test]
    public void AnotherCharacterIsShownHowToWalkToo()
    {
        Controls.input.held.Add(Key.W);
        _game.Run(ms: 500);
        Controls.input.held.Clear();
        _game.Run(ms: 300);
        Assert.That(hint?.element, Is.Not.EqualTo(TutorElementName.ArenaDpadButton));

        ((UserEntity)_game.core.world.me).SetAuth(Guid.NewGuid(), me.currentTick);
        _game.Run(ms: 300);
        Assert.That(hint?.element, Is.EqualTo(TutorElementName.ArenaDpadButton));
    }

    [Test]
    public void NobodyIsLockedInWhileSomebodyIsAfterHim()
    {
        var chest = field.FindByIdent("chest_1")!;
        PutNear(chest, distance: 1);
        Assert.That(_game.flow.lockManager.hasLock, Is.True);

        var enemy = field.FindByIdent("enemy_1")!;
        Change(() => enemy.SetPlacement(chest.placementComp!.x + 2, chest.placementComp.y + 1, 0).SetAgro(agent.id, agent.currentTick));
        // Looks every 200 ms for up to 50 x 200 ms = 10 s, or until the enemy is dead, since one
        // look could miss a lock that returns between two blows.
        for (var i = 0; i < 50 && enemy.deadComp is null; i++, _game.Run(ms: 200))
            Assert.That((hint?.element, _game.flow.lockManager.hasLock), Is.EqualTo((TutorElementName.ArenaAttackButton, false)), "also between two blows");
        Flatten("enemy_1");
        _game.RunUntil(() => _game.flow.lockManager.hasLock);
    }

    [Test]
    public void WhereOneThingIsToBeDoneNothingElseCan()
    {
        PutNear(field.FindByIdent("chest_1")!, distance: 1);
        _game.Run(ms: 500);
        Assert.That(_game.flow.tutor.hints, Has.Member(new TutorHint(TutorElementName.ArenaInteractionButton, "Open the hamper", isOnly: true)));

        var before = agent.GetPosition();
        Controls.input.held.Add(Key.W);
        Click(view.inventoryButton);
        _game.Run(ms: 500);
        Assert.That((bag, agent.GetPosition()), Is.EqualTo((default(PlayerPopupPresenter), before)));

        // The result is not awaited, since the dialog must still be open when the hint and the
        // lock are checked.
        _ = _game.flow.popupFactory.ShowQuitAppDialog();
        _game.Run(ms: 500);
        Assert.That((hint, _game.flow.lockManager.hasLock), Is.EqualTo((default(TutorHint?), false)), "but one may always quit");
    }

    [Test]
    public void HintsLeadThroughTheFirstThingsMadeAtHome([Values] Trouble trouble)
    {
        Complete(1);
        GoHome();
        _trouble = trouble;
        Follow(() => HasReached(step: 2));
        Assert.That(me.homeComp!.tier, Is.EqualTo(2));
        Follow(() => HasReached(step: 3));
        Assert.That(me.equipmentComp!.slots[8].GetItemInfo()!.ident!.name, Is.EqualTo("bag_1"));

        PutNear(field.FindByIdent("weapon_bench")!, distance: -2);
        Follow(() => HasReached(step: 3, at: 10) && bag is null);
        Follow(() => HasReached(step: 3, at: 15) && !_game.flow.popup.isAnyOpened && arena.arenaGameMode == ArenaGameMode.Battle);

        var id = _game.server.server.realm.refs.buildingInfoSpace.FindByIdent("home_metal_1")!.id;
        PutNear(field.First<FieldEntity>(thing => thing.buildingComp?.infoId == id), distance: -2);
        Follow(() => HasReached(step: 3, at: 20) && bag is null);

        // The player comes back for the plate.
        var bench = field.First<FieldEntity>(thing => thing.buildingComp?.infoId == id);
        _game.RunUntil(() => bench.workbenchComp is null);
        Follow(() => _game.core.world.tasks.IsStepActive(3, 1) && bag is null);
        Assert.That(me.inventoryComp!.FindSlotWith("iron_plate"), Is.Not.Null);

        // True only while the step is the active one, so a step that begins and ends between two
        // looks of Follow would not count. With at = 0, being on the step is enough.
        bool HasReached(byte step, int at = 0) =>
            _game.core.world.tasks.IsStepActive(2, step) && _game.core.world.tasks.GetCheckpoint(2, step) >= at;
    }

    [Test]
    public void HintsLeadThroughTheOrchard()
    {
        Complete(1, 2);
        GoHome();
        GoToMap();
        // The chain of ?. gives null while there is no current field, and null is not the name, so
        // Follow goes on.
        Follow(() => _game.isInArena && _game.core.world.GetCurrentFieldSpace()?.location.GetPinInfo()?.identInfo?.name == "task03_farm1");
        _game.Run(ms: 1000);

        PutNear(field.FindByIdent("corpse_chest")!, distance: 1);
        Follow(() => GetCheckpoint(3, 1) >= 11 && bag is null);
        Change(() => me.SetHealth(50, me.healthComp!.max));
        Assert.That(hint?.element, Is.EqualTo(TutorElementName.ArenaQuick2Button));

        Flatten("guard");
        PutNear(field.FindByIdent("guard_chest")!, distance: -1);
        Follow(() => _game.core.world.tasks.IsStepActive(3, 2));
    }

    [Test]
    public void HintsLeadThroughTheRepairOfTheBench()
    {
        Complete(1, 2);
        Change(() => _game.user.taskSpace.EnsureEntity(3).SetActive().SetStep(4));
        GoHome();
        var bench = field.FindByIdent("weapon_bench")!;
        PutNear(bench, distance: -2);
        Click(view.interactButton);
        Follow(() => _game.core.world.tasks.IsCompleted(3));

        // The next thing to make is a chest, for which nobody is locked in.
        Follow(() => GetCheckpoint(53, 1) >= 6 && arena.arenaGameMode == ArenaGameMode.Battle);
        PutNear(field[me.taskTargetComp!.id]!, distance: -2);
        Give(slot: 0, "rags");
        Follow(() => _game.core.world.tasks.IsCompleted(53) && bag is null);
    }

    [Test]
    public void HintsLeadToTheCashMachineAndHome()
    {
        Complete(1, 2);
        Change(() => _game.user.taskSpace.EnsureEntity(3).SetActive().SetStep(2));
        Enter("city");
        PutNear(field.FindByIdent("Atm")!, distance: 1);
        _trouble = Trouble.ClosedWindow;
        Follow(() => _game.core.world.tasks.IsStepActive(3, 3) && bag is null);
        Assert.That((me.moneyComp!.bollars, me.inventoryComp!.FindSlotWith("bollars")), Is.EqualTo((10, default(ITarvexInventorySlot))));

        GoHome();
        _game.RunUntil(() => _game.flow.popup.IsOpened<DailyPopupPresenter>());
    }

    [Test]
    public void WhoHasReadAboutAThingIsNotToldAgain()
    {
        Complete(1, 2, 3);
        Enter("task04_caravan");
        var chest = field.First<FieldEntity>(thing => thing.chestComp is not null && thing.inventoryComp?.IsEmpty() == false);
        Change(() => chest.RemoveLockedComp());
        _game.flow.playerPopup.ShowLoot(_game.core.world.GetCurrentFieldSpace()![chest.id]!);
        _game.Run(ms: 600);
        Assert.That(hint?.label, Is.EqualTo("Hold a thing to read about it"));

        // Taken before the press, since the hint is gone while the thing is held and could no
        // longer name its element.
        var place = PlaceOf(TutorElement.Find(hint!.Value.element)!.transform);
        Act(place, true);
        _game.Run(ms: 500);
        Assert.That((_game.flow.tip.isVisible, hint), Is.EqualTo((true, default(TutorHint?))));
        Act(place, false);
        // The release comes first, and then the player's state has to remember the hint. The last
        // check shows that it stays away although nothing is held any more.
        _game.RunUntil(() => me.IsHintShown((int)HintIndex.Tooltip));
        _game.Run(ms: 300);
        Assert.That(hint, Is.Null);
    }

    [Test]
    public void WhoCannotCarryEverythingIsOfferedABagTwice()
    {
        Complete(1, 2, 3);
        Enter("task04_caravan");
        for (var i = 0; i < 10; i++)
            Give(i, "pistol_1");
        var chest = field.First<FieldEntity>(thing => thing.chestComp is not null && thing.inventoryComp?.IsEmpty() == false);
        Change(() => chest.RemoveLockedComp());
        _game.flow.playerPopup.ShowLoot(_game.core.world.GetCurrentFieldSpace()![chest.id]!);
        _game.Run(ms: 600);

        // The tuple is evaluated from left to right. The first call closes the loot and finds the
        // offer opened in its place; the second closes the offer, and nothing follows.
        Assert.That((CloseAll(), CloseAll()), Is.EqualTo((true, false)), "for what had to stay behind");
        Change(() => _game.user.taskSpace[4]!.SetCheckPoint(1));
        // isAnyOpened is read before CloseAll runs: the new checkpoint has opened the second
        // offer, and closing it brings no third.
        Assert.That((_game.flow.popup.isAnyOpened, CloseAll()), Is.EqualTo((true, false)), "and before the way home");

        bool CloseAll()
        {
            _game.flow.popup.HideAll();
            _game.Run(ms: 1000);
            return _game.flow.popup.isAnyOpened;
        }
    }

    private int GetCheckpoint(uint task, byte step) => _game.core.world.tasks.GetCheckpoint(task, step);

    private void GoToMap()
    {
        Change(() => _game.server.server.locations.Leave(_game.user));
        _game.RunUntil(() => _game.flow.sceneManager is { isLoading: false, currentScene: MapScenePresenter });
        _game.Run(ms: 1000);
    }

    /// <summary>
    /// Puts the tasks straight into their finished state on the server's user. The active and step
    /// components go too, so that a finished task does not also look like one in progress.
    /// </summary>
    private void Complete(params uint[] done) => Change(() =>
    {
        foreach (var task in done)
            _game.user.taskSpace.EnsureEntity(task).SetCompleted().RemoveActiveComp().RemoveStepComp();
        me.SetGrowth(1200, 4).RemoveLeaveBlockComp();
        agent.RemoveImmortalLowHpComp();
    });

    private void Enter(string pin)
    {
        var info = _game.user.realm.refs.pinInfoSpace.FindByIdent(pin)!;
        Change(() => _game.server.server.locations.Enter(_game.user, info));
        // All three must hold: the arena is open, the client's player is at the new pin, and the
        // arena shows the field of that pin and not the one from before.
        _game.RunUntil(() => _game.isInArena && _game.core.world.me.pin?.id == info.id && arena.field == _game.core.world.GetCurrentFieldSpace());
        _game.Run(ms: 1000);
        Follow(() => arena.arenaGameMode == ArenaGameMode.Battle);
    }

    private void Interrupt()
    {
        switch (_trouble)
        {
            case Trouble.ClosedWindow:
                _game.flow.popup.HideAll();
                arena.SetGameMode(ArenaGameMode.Battle);
                // The session is untouched here, so the waits below for its loss and its return
                // are skipped.
                return;

            case Trouble.LostConnection:
                _ = _game.core.RestartConnection();
                break;

            case Trouble.RestartedServer:
                _game.server.RestartServer();
                break;
        }

        // The loss has to be seen first, or the next wait could be met at once by the old session,
        // which is still online.
        _game.RunUntil(() => _game.core.sessionStatus != SessionStatus.Online);
        _game.RunUntil(() =>
        {
            // So many losses in a minute look like another device.
            if (_game.message is { okButton.isAttached: true } question)
                question.okButton.OnPointerClick();
            return _game.core.sessionStatus == SessionStatus.Online && _game.isInArena;
        });
        _game.Run(ms: 1000);
    }

    private void Flatten(params string[] names) => Change(() =>
    {
        foreach (var name in names)
            field.FindByIdent(name)!.SetHealth(0, 1);
    });

    private void Follow(int until) => Follow(() => checkpoint >= until);

    /// <summary>
    /// The condition is checked before each step, so a goal already reached costs nothing. One step
    /// does one thing: it interrupts, finishes a dialog, drags or clicks, or just waits when there
    /// is no hint or its element is not found. Up to 30 steps of 500 ms are tried, 15 s of game
    /// time besides the interruptions, and then the test fails with the last hint.
    /// </summary>
    private void Follow(Func<bool> until)
    {
        for (var steps = 0; !until(); steps++)
        {
            Assert.That(steps, Is.LessThan(30), () => $"no way on from {hint}");
            // Add comes last, so an element is marked only when there is a trouble and a hint, and
            // Interrupt then follows. The hint itself is not obeyed in this step, because the
            // trouble may have changed what is asked.
            if (_trouble != Trouble.None && hint is { } asked && _troubled.Add(asked.element))
                Interrupt();
            else if (_game.isInArena && arena.arenaGameMode == ArenaGameMode.Dialog)
                _game.core.ops.FinishDialog();
            else if (hint is { } next && TutorElement.Find(next.element) is { } element)
            {
                if (next.from is { } source)
                    Drag(TutorElement.Find(source)!, element);
                else
                    Click(element);
            }

            _game.Run(ms: 500);
        }
    }
}
