/*
 * Plays the arena as a player does, by keys, stick and buttons, and checks what becomes of the
 * character in the game. A test usually sets the scene with Put, PutNear, AddDummy and Wear, then
 * gives input through Controls, Act or Click, and lets time pass with Run or RunUntil. Input has
 * no effect on the world until the game is run. Fixed waits suit checks that something does not
 * happen; RunUntil suits those that it does.
 */
using System.Numerics;
using Ostrel;
using Tarvex.Core;
using Vessel.Input;
using Vessel.Scene;

namespace Game.Tests.arena;

public sealed class ActingTests : PlayerTests
{
    /// <summary>
    /// The screen lies diagonally to the field: W raises both x and y, while S and D together
    /// cancel out in x and leave only y falling. Opposite keys cancel entirely.
    /// </summary>
    [TestCase(new[] { Key.W }, 1, 1)]
    [TestCase(new[] { Key.S, Key.D }, 0, -1)]
    [TestCase(new[] { Key.W, Key.S }, 0, 0)]
    public void KeysWalkAcrossTheScreen(Key[] keys, int x, int y)
    {
        Put(20, 10);
        var before = agent.GetPosition();
        Controls.input.held.UnionWith(keys);
        _game.Run(ms: 600);

        var way = agent.GetPosition() - before;
        Assert.That((Sign(way.x), Sign(way.y)), Is.EqualTo((x, y)));
    }

    [Test]
    public void TheStickWalksWhileItIsHeld()
    {
        Put(20, 10);
        var stick = PlaceOf(view.dpad.dpadOuter);
        Act(stick, true);
        // Without a second argument the pointer only moves, so this drags the held stick 40 to the
        // right.
        Act(stick + new Vector2(40, 0));
        _game.Run(ms: 500);
        var position = agent.GetPosition();
        Assert.That(position.x > 20 && position.y < 10, "to the right of the screen");

        Act(stick, false);
        // He gets this time to come to a halt; only the next 300 ms must leave him in place.
        _game.Run(ms: 300);
        position = agent.GetPosition();
        _game.Run(ms: 300);
        Assert.That(agent.GetPosition(), Is.EqualTo(position));
    }

    [Test]
    public void WhoDoesNothingCostsNoMemory()
    {
        var scene = (ArenaScenePresenter)_game.flow.sceneManager.currentScene!;
        var groups = new[] { scene.earlyUpdateSystem, scene.beforeSystem, scene.clientSystem };
        // The first rounds may allocate for things that are set up once, so they are run and
        // ignored before the one that counts.
        for (var i = 0; i < 50; i++)
            CountBytes();
        Assert.That(CountBytes(), Is.Zero);

        // Measures one pass over the three groups on this thread only; allocations on others do
        // not show.
        long CountBytes()
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            foreach (var group in groups)
                group.Execute();
            return GC.GetAllocatedBytesForCurrentThread() - before;
        }
    }

    [TestCase("golf_1", false, TestName = "AttacksHit: he runs up to the target first")]
    [TestCase("pistol_1", false, TestName = "AttacksHit: from afar, and an empty weapon is loaded")]
    [TestCase("pistol_1", true, TestName = "AttacksHit: the same by the keyboard")]
    public void AttacksHit(string weapon, bool isKey)
    {
        var dummy = AddDummy(20, 10);
        PutNear(dummy, distance: 4);
        Wear(0, weapon);
        Change(() => me.equipmentComp!.slots[0].Set(me.equipmentComp.slots[0].stack.WithCharge(1)));

        if (isKey)
            Controls.input.held.Add(Key.Space);
        else
            Act(PlaceOf(view.attackButton.transform), true);
        // The input is never released, so he goes on attacking until the dummy has lost more than
        // 100 of its 1000 health.
        _game.RunUntil(() => dummy.healthComp!.val < 900);
    }

    [TestCase(false, true, TestName = "WhoLetsGo: he still goes to the one whom he has pressed for")]
    [TestCase(true, false, TestName = "WhoLetsGo: he leaves the next one alone")]
    public void WhoLetsGo(bool isNext, bool goes)
    {
        var far = AddDummy(20, 10);
        PutNear(far, distance: 5);
        Wear(0, "golf_1");
        FieldEntity? near = null;
        // One point of health, so that a single hit finishes this one and leaves the far one as
        // the next target.
        if (isNext)
            Change(() => near = CreateDummy(20, 16, health: 1));
        Controls.input.held.Add(Key.Space);
        // Without a second dummy, near stays null and only the movement is awaited. With one, it
        // must be dead and he must be moving again, so the key is let go on the way to the next.
        _game.RunUntil(() => near?.deadComp is not null == isNext && agent.IsPositionChanged());

        Controls.input.held.Clear();
        _game.Run(ms: 3000);
        // The far dummy starts at 1000, so anything less means that he went there and struck.
        Assert.That(far.healthComp!.val < 1000, Is.EqualTo(goes));
    }

    [Test]
    public void KeyAttacksOnWhenTheButtonWasGoneMeanwhile()
    {
        var dummy = AddDummy(20, 10);
        PutNear(dummy, distance: 1);
        Controls.input.held.Add(Key.Space);
        _game.RunUntil(() => dummy.healthComp!.val < 1000);
        // The key stays held while the view is off, so the attack has to resume without a new
        // press.
        view.sceneObject.SetActive(false);
        _game.Run(ms: 300);
        view.sceneObject.SetActive(true);
        _game.Run(ms: 1000);

        // Read only after the view is back, so blows from before do not count.
        var health = dummy.healthComp!.val;
        _game.RunUntil(() => dummy.healthComp!.val < health);
    }

    [Test]
    public void WhoLooksIntoHisBagRunsNoFurther()
    {
        PutNear(AddDummy(20, 10), distance: 5);
        Wear(0, "golf_1");
        Controls.input.held.Add(Key.Space);
        _game.RunUntil(() => agent.IsPositionChanged());

        _game.flow.playerPopup.ShowEquip();
        // Leaves time for the window to open and for him to stop, before two positions are
        // compared.
        _game.Run(ms: 500);
        var place = agent.GetPosition();
        _game.Run(ms: 500);
        Assert.That(agent.GetPosition(), Is.EqualTo(place));
    }

    /// <summary>
    /// Of four grenades, one is gone only if the button was pulled aside and let go there. Ending
    /// over the cross, losing the focus or not pulling at all keeps all four.
    /// </summary>
    [TestCase(60, "let go", 3u)]
    [TestCase(60, "over the cross", 4u)]
    [TestCase(60, "in another window", 4u)]
    [TestCase(0, "let go", 4u)]
    public void GrenadesFly(int pulled, string end, uint left)
    {
        AddDummy(20, 10);
        Put(20, 14);
        Wear(3, "impact_grenade", count: 4);
        var button = PlaceOf(view.grenadeButton.transform);
        Act(button, true);
        _game.Run(ms: 500);
        Act(button + new Vector2(-pulled, 0));
        _game.Run(ms: 500);
        if (end == "over the cross")
            Act(PlaceOf(view.grenadeButton.closeButton.transform));
        else if (end == "in another window")
            Loop.Focus(false);
        // Lets go wherever the pointer is by now, which over the cross means on the cross.
        Act(Controls.input.pointer, false);
        _game.Run(ms: 1500);
        // Back to Move in each case: an aim that was called off must not leave him stuck in it.
        Assert.That((me.equipmentComp!.slots[3].count, agent.activityComp!.type), Is.EqualTo((left, ActivityType.Move)));
    }

    [Test]
    public void QuickSlotsHealAndDrawWeapons()
    {
        var (pistol, bat) = (Wear(0, "pistol_1"), Wear(1, "bat_0"));
        Wear(2, "medkit", count: 2);
        Change(() => me.SetHealth(20, 100));

        Click(view.quickSlotButton);
        Click(view.quickSlot2Button);
        _game.RunUntil(() => me.healthComp!.val > 40);
        // The first button swaps the two weapons, so the bat comes to the front.
        Assert.That(me.equipmentComp!.slots.Take(3).Select(slot => slot.itemId), Is.EqualTo(new[] { bat, pistol, me.equipmentComp.slots[2].itemId }));
        Assert.That(me.equipmentComp.slots[2].count, Is.EqualTo(1));
    }

    [Test]
    public void WhoPressesAgainInALateFrameKeepsTheOtherWeapon()
    {
        Wear(0, "pistol_1");
        var bat = Wear(1, "bat_0");
        // Both clicks fall into one frame and must count as one swap; a second swap would bring
        // the pistol back.
        ClickInOneFrame(view.quickSlotButton, view.quickSlotButton);
        Assert.That(me.equipmentComp!.slots[0].itemId, Is.EqualTo(bat));
    }

    [Test]
    public void WhatOneWantsDuringABlowComesRightAfterIt()
    {
        var chest = field.FindByIdent("chest_1")!;
        // The dummy stands beside the chest, so that from one spot he can both attack and open it.
        AddDummy(chest.placementComp!.x + 1, chest.placementComp.y + 2);
        PutNear(chest, distance: 1);
        Wear(0, "shotgun_1");
        Wear(2, "bandages", count: 2);
        var (weapon, medicine) = (me.equipmentComp!.slots[0], me.equipmentComp.slots[2]);

        ClickWhileAttacking(view.quickSlot2Button, () => medicine.count == 1);
        ClickWhileAttacking(view.reloadButton, () => weapon.stack.charge == weapon.GetItemInfo()!.charge!.capacity);
        ClickWhileAttacking(view.interactButton, () => chest.lockedComp is null);

        // Holds the key just until a blow begins, then clicks during it. The assertion shows that
        // the blow goes on and the wish is not yet met, so reloading needs a weapon that is not
        // full at that moment. Only then is the wish awaited.
        void ClickWhileAttacking(Component button, Func<bool> isDone)
        {
            Controls.input.held.Add(Key.Space);
            _game.RunUntil(() => agent.activityComp!.type == ActivityType.Attack);
            Controls.input.held.Clear();
            Click(button);
            Assert.That((agent.activityComp!.type, isDone()), Is.EqualTo((ActivityType.Attack, false)));
            _game.RunUntil(isDone);
        }
    }

    [Test]
    public void AHamperThatIsOpenNowWaitsForWhatOneReadsMeanwhile()
    {
        var chest = field.FindByIdent("chest_1")!;
        AddDummy(20, 10);
        PutNear(chest, distance: 1);
        Click(view.interactButton);
        // The windows open only once he is at the lock, so that the chest comes open behind them.
        _game.RunUntil(() => agent.GetActivity().IsUnlock());
        _game.flow.playerPopup.ShowEquip();
        var pocket = _game.flow.popupFactory.Pocket(_game.core.FindNextPocket()!);
        _game.flow.popup.ShowPopup(pocket);
        _game.RunUntil(() => chest.lockedComp is null);
        // A second for the loot to push itself forward, which it must not do while the pocket is
        // being read.
        _game.Run(ms: 1000);
        Assert.That(_game.flow.popup.IsOpenedAndActive<PocketPopupPresenter>());

        pocket.Hide();
        // Closing the pocket is enough: the loot panel then comes up without another click on the
        // chest.
        _game.RunUntil(() => _game.flow.playerPopup.playerPopupPresenter is { isAttached: true, selectedPanel: LootPanelPresenter });
    }

    [Test]
    public void FeelingsShowAndFoldTheirPanel()
    {
        AddDummy(20, 10);
        Click(view.emotePanel.emoteButtons[1]);
        _game.Run(ms: 300);
        // A click on a feeling in the folded panel must do nothing.
        Assert.That(agent.activityComp!.type, Is.EqualTo(ActivityType.Move), "the panel is still folded");

        Click(view.emotePanel.toggleButton);
        _game.Run(ms: 300);
        Click(view.emotePanel.emoteButtons[1]);
        _game.RunUntil(() => agent.activityComp!.type == ActivityType.EmoteHi);
        _game.Run(ms: 300);
        // Showing the feeling folds the panel again by itself, as the alpha of zero tells.
        Assert.That(view.emotePanel.buttonsCanvasGroup.alpha, Is.Zero);
    }

    [Test]
    public void OneHidesOnlyWhereNobodyIsAfterOne()
    {
        var mob = field.FindByIdent("enemy_1")!;
        Put(8, 6);
        // The mob is set on him at the current tick, right before the click, so that he counts as
        // pursued when he tries to hide.
        Change(() => mob.SetAgro(agent.id, agent.currentTick));
        Click(view.stealthButton);
        _game.Run(ms: 300);
        Assert.That(agent.IsInStealth(), Is.False);

        AddDummy(20, 10);
        Click(view.stealthButton);
        _game.RunUntil(() => agent.IsInStealth());
        // The same button ends the hiding.
        Click(view.stealthButton);
        _game.RunUntil(() => !agent.IsInStealth());
    }

    /// <summary>
    /// Differences of up to 20 raw units either way count as standing still, so a tiny drift does
    /// not pass for a direction.
    /// </summary>
    private static int Sign(Fixed value) => value > Fixed.FromRaw(20) ? 1 : value < Fixed.FromRaw(-20) ? -1 : 0;
}
