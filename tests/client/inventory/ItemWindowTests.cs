/*
 * Plays the item window with clicks and drags, and compares what it shows with the slots of the
 * player and the chest. A test fills slots through Change, Give, Wear or Fill, opens the bag or a
 * chest by its button, acts with the mouse and lets the game run before it looks. OpenBag and
 * OpenChest end in Await, since nothing can be clicked before the window is attached. Clicks go to
 * the views, while the presenters tell what is shown. DragInOneFrame and AwaitTick set up the
 * cases that depend on frames and ticks.
 */
using Game.Tests.arena;
using Ostrel;
using Tarvex.Core;
using Tarvex.Testing;
using Vessel.Input;
using Vessel.Scene;

namespace Game.Tests.inventory;

/// <summary>What a player does with the mouse in the item window, and what the server makes of it.</summary>
public sealed class ItemWindowTests : PlayerTests
{
    // A new player may do only one thing at a time.
    public ItemWindowTests() => Change(_game.user.SkipStory);

    /// <summary>
    /// Null as long as no such window is open, so a test has to wait for it, as Await does, before
    /// it asks for more.
    /// </summary>
    private PlayerPopupPresenter? popup => _game.flow.popup.GetOpened<PlayerPopupPresenter>();
    /// <summary>
    /// Looked up anew at each use, so a window that was closed and opened again is found too. The
    /// four views below depend on it and fail while there is none.
    /// </summary>
    private PlayerPopupView window => QzInject.Resolve<TarvexAppView>()!.sharedSceneView.sceneObject.GetBelow<PlayerPopupView>()!;
    private LootPanelView loot => window.sceneObject.GetBelow<LootPanelView>()!;
    private SlotView[] bag => window.inventoryPanel.slots;
    private SlotView[] worn => window.equipPanel.slots;

    [Test]
    public void AChestIsOpenedAndEmptied()
    {
        var chest = OpenChest();
        Assert.That(chest.lockedComp, Is.Null, "he has walked there and unlocked it");

        // The array is needed: a query that runs only in the last assertion would find the chest
        // empty, and the test would prove nothing.
        var found = chest.inventoryComp!.slots.Where(slot => !slot.isEmpty).Select(slot => slot.itemId).ToArray();
        Assert.That(found, Is.Not.Empty);
        Click(loot.takeAllButton);
        // The window closes by itself once everything is taken. The bag may hold other things as
        // well, hence a superset.
        _game.RunUntil(() => !_game.flow.popup.isAnyOpened);
        Assert.That(me.GetSlots().Select(slot => slot.itemId), Is.SupersetOf(found));
    }

    /// <summary>Several windows are opened within a late frame, or before the first has closed.</summary>
    [Test]
    public void WhatIsOpenedLastShows()
    {
        // ShowLoot gets the entity from the world of _game.core that has the same id as the one in
        // the field.
        var chest = _game.core.world.GetCurrentFieldSpace()![OpenChest().id]!;
        // No frame runs between the two calls, so the second comes while the first window is still
        // on its way.
        _game.flow.playerPopup.ShowEquip();
        _game.flow.playerPopup.ShowLoot(chest);
        _game.Run(ms: 600);
        Assert.That((popup!.isAttached, popup.selectedPanel), Is.EqualTo((true, _game.flow.playerPopup.playerPopupPresenter!.selectedPanel)));
    }

    [Test]
    public void WhoeverReachesAgainOrStrikesWhileAChestOpensSeesItOnce([Values] bool isStriking)
    {
        PutNear(field.GetGroup<FieldLockedComponent>().First(thing => thing.chestComp is not null), distance: 1);
        Click(view.interactButton);
        // The second click must fall into the unlocking, so the test waits for that activity and
        // not for a fixed time.
        _game.RunUntil(() => agent.GetActivity().IsUnlock());
        Click(isStriking ? view.attackButton : view.interactButton);
        _game.RunUntil(() => popup is not null);
        // The same presenter a second later means that the window was not closed and opened again.
        var first = popup;
        _game.Run(ms: 1000);
        Assert.That((popup, agent.GetActivity()), Is.EqualTo((first, ActivityType.Manage)));
    }

    [Test]
    public void WhatAFlatPlayerHasLeftBearsHisName()
    {
        FieldEntity left = null!;
        Change(() => left = field.CreateEntity().SetPlacement(agent.placementComp!.x, agent.placementComp.y, 0).SetInventorySize(5)
            .SetMobCorpse(TarvexRefsWorld.PlayerMobId).SetPlayerCorpse(Guid.NewGuid(), Guid.Empty, "Felix"));
        _game.flow.playerPopup.ShowLoot(_game.core.world.GetCurrentFieldSpace()![left.id]!);
        _game.Run(ms: 600);
        Assert.That(loot.nameLabel.text, Is.EqualTo("Felix"));
    }

    [Test]
    public void ATuftIsLeftUntilThereIsRoomForIt()
    {
        FieldEntity? tuft = null;
        Change(() =>
        {
            // With something in each slot, the bag has no room for what is gathered.
            foreach (var slot in me.inventoryComp!.slots)
                slot.Set(new InventoryStack(TarvexRefsWorld.FistsItemId, 1));
            tuft = field.CreateEntity().SetPlacement(agent.placementComp!.x + 1, agent.placementComp.y, 0)
                .SetResource().SetInteractable(Interaction.Gather).Pack().instance;
        });
        _game.Run(ms: 300);
        Click(view.interactButton);
        // Long enough for the gathering to have ended if it had been allowed. The tuft must still
        // be the same entity.
        _game.Run(ms: 5000);
        Assert.That(field[tuft!.id], Is.SameAs(tuft));

        // One free slot is enough. Then the thing has to be in the bag and the tuft gone from the
        // field.
        Change(() => me.inventoryComp!.slots[3].Clear());
        Click(view.interactButton);
        _game.RunUntil(() => !me.inventoryComp!.slots[3].isEmpty && field[tuft.id] is null);
    }

    [Test]
    public void ThingsAreDraggedToWhereTheyFit()
    {
        var (shotgun, jacket) = (Give(0, "shotgun_1"), Give(1, "jacket_01"));
        OpenBag();
        Drag(bag[0], worn[0]);
        // The weapon slot already holds the shotgun, so the jacket must neither replace it nor
        // leave its own slot.
        Drag(bag[1], worn[0]);

        Assert.That(me.equipmentComp!.slots[0].itemId, Is.EqualTo(shotgun));
        Assert.That(popup!.equipPanel.doll.weaponInfo?.id, Is.EqualTo(shotgun), "the figure holds it too");
        Assert.That(me.inventoryComp!.slots[1].itemId, Is.EqualTo(jacket), "nobody shoots with a jacket");
    }

    /// <summary>The rules move it only in the next tick, and the server hears of it much later.</summary>
    /// <param name="before">Three cells of the bag, two of the chest, and the weapon.</param>
    [TestCase("soap:3 - - - - -", "0>1", "- soap:3 - - - -", TestName = "WhatIsDroppedLiesThereAtOnce: into a free cell")]
    [TestCase("soap:3 medkit:2 - - - -", "0>1", "medkit:2 soap:3 - - - -", TestName = "WhatIsDroppedLiesThereAtOnce: in exchange")]
    [TestCase("medkit:4 medkit:3 - - - -", "0>1", "medkit:2 medkit:5 - - - -", TestName = "WhatIsDroppedLiesThereAtOnce: as much as fits")]
    [TestCase("medkit:4 medkit:5 - - - -", "0>1", "medkit:4 medkit:5 - - - -", TestName = "WhatIsDroppedLiesThereAtOnce: nothing on a full stack")]
    [TestCase("soap:3 - - cookies:2 - -", "0>3", "cookies:2 - - soap:3 - -", TestName = "WhatIsDroppedLiesThereAtOnce: into a chest")]
    [TestCase("- - - cookies:2 soap:3 -", "4>2", "- - soap:3 cookies:2 - -", TestName = "WhatIsDroppedLiesThereAtOnce: out of a chest")]
    [TestCase("bat_0:1 - - - - shotgun_1:1", "0>5", "shotgun_1:1 - - - - bat_0:1", TestName = "WhatIsDroppedLiesThereAtOnce: into the hand")]
    [TestCase("soap:3 - - - - -", "0>5", "soap:3 - - - - -", TestName = "WhatIsDroppedLiesThereAtOnce: nothing where it does not fit")]
    [TestCase("soap:3 medkit:2 - - - -", "0>1 1>3", "medkit:2 - - soap:3 - -", TestName = "WhatIsDroppedLiesThereAtOnce: and is moved on")]
    [TestCase("soap:3 medkit:2 cookies:4 - - -", "0>1 2>1 0>2", "soap:3 cookies:4 medkit:2 - - -", TestName = "WhatIsDroppedLiesThereAtOnce: and makes way")]
    public void WhatIsDroppedLiesThereAtOnce(string before, string ways, string after)
    {
        var chest = OpenChest();
        // The six cells are numbered from 0: three of the bag, two of the chest, then the weapon.
        // "0>3" thus drags from the first cell of the bag to the first of the chest. Cells, views
        // and slots have to keep this same order, since the digits and the texts refer to all
        // three.
        SlotPresenter[] cells =
        [
            .. popup!.inventoryPanel.slotPresenters.Take(3), .. ((LootPanelPresenter)popup.selectedPanel!).slotPresenters.Take(2),
            popup.equipPanel.slotPresenters[0],
        ];
        SlotView[] views = [.. bag.Take(3), .. loot.slots.views.Take(2), worn[0]];
        InventorySlot[] slots = [.. me.inventoryComp!.slots.Take(3), .. chest.inventoryComp!.slots.Take(2), me.equipmentComp!.slots[0]];
        foreach (var (slot, thing) in slots.Zip(before.Split(' ')))
        {
            if (thing == "-")
                Change(slot.Clear);
            else
                Fill(slot, thing.Split(':')[0], uint.Parse(thing.Split(':')[1]));
        }

        // Both limits are the same, so the delay is a steady 200 ms. The three seconds after it
        // let the filled slots reach the window before anything is dragged.
        _game.server.net.minDelayMs = _game.server.net.maxDelayMs = 200;
        _game.Run(ms: 3000);
        AwaitTick();
        // With several ways, a later one starts from what the earlier ones left. For "0>1 2>1
        // 0>2", soap, medkit, cookies become medkit, soap, cookies, then medkit, cookies, soap,
        // and at last soap, cookies, medkit.
        DragInOneFrame([.. ways.Split(' ').Select(way => (views[way[0] - '0'], views[way[2] - '0']))]);
        // The first look comes before any more time passes. The others, 20 ms apart, cover the
        // tick and the answer of the server, so a cell that jumps back even briefly is caught.
        for (var ms = 0; ms < 1000; ms += 20)
        {
            // A single thing may have no number on its cell, so an empty label counts as 1.
            var shown = cells.Select(cell => cell.item is { } item ? $"{item.ident!.name}:{(cell.countLabel == "" ? "1" : cell.countLabel)}" : "-");
            Assert.That(string.Join(' ', shown), Is.EqualTo(after), $"{ms} ms after it");
            _game.Run(ms: 20);
        }

        // What was shown must also have become true: by now the slots themselves hold the same.
        var there = slots.Select(slot => slot.isEmpty ? "-" : $"{slot.GetItemInfo()!.ident!.name}:{slot.count}");
        Assert.That(string.Join(' ', there), Is.EqualTo(after));
    }

    /// <summary>Within one tick, things are used before they are moved.</summary>
    [Test]
    public void NobodyUsesWhatLayThereBefore()
    {
        var books = new[] { Give(0, "book_melee_5", 2), Give(1, "book_pistol_5", 2) };
        OpenBag();
        AwaitTick();
        // The two books change places, and the second cell is chosen and used before the next
        // tick. Both counts must stay at 2, so neither the book that is shown there nor the one
        // that lay there before is used up.
        DragInOneFrame((bag[0], bag[1]));
        Act(PlaceOf(bag[1].transform), true, false);
        Act(PlaceOf(window.inventoryPanel.consumeButton.transform), true, false);
        _game.Run(ms: 400);
        Assert.That(books.Select(book => me.inventoryComp!.GetItemCount(book)), Is.All.EqualTo(2));
    }

    [TestCase("jacket_01", 4, TestName = "ADoubleClickPutsOn: clothes on their part of the body")]
    [TestCase("impact_grenade", 3, TestName = "ADoubleClickPutsOn: grenades where they are thrown from")]
    [TestCase("medkit", 1, TestName = "ADoubleClickPutsOn: what heals into a quick slot")]
    public void ADoubleClickPutsOn(string item, int place)
    {
        // The place is cleared first, so what is found there later has come from the double click.
        Change(() => me.equipmentComp!.slots[place].Clear());
        var id = Give(0, item);
        OpenBag();
        DoubleClick(bag[0]);
        Assert.That(me.equipmentComp!.slots[place].itemId, Is.EqualTo(id));
    }

    [TestCase(0.3f, 0, true, TestName = "SlowFramesPartNoDoubleClick: one in each")]
    [TestCase(0.3f, 2, false, TestName = "SlowFramesPartNoDoubleClick: two frames between them")]
    public void SlowFramesPartNoDoubleClick(float frameSeconds, int framesBetween, bool isDouble)
    {
        Change(() => me.equipmentComp!.slots[4].Clear());
        var jacket = Give(0, "jacket_01");
        OpenBag();
        var place = Controls.input.pointer = PlaceOf(bag[0].transform);
        // The first and the last frame carry a click. With no frames between, the clicks are one
        // frame of 0.3 s apart and count as double; with two between, they are 0.9 s apart and do
        // not.
        for (var i = 0; i < framesBetween + 2; i++)
        {
            if (i == 0 || i == framesBetween + 1)
                Controls.input.pointerEvents.AddRange([new PointerEvent(0, true, place), new PointerEvent(0, false, place)]);
            Loop.Step(frameSeconds);
            // The loop is stepped by hand here, so the events are removed by hand too. Otherwise
            // the frames between would get the click again.
            Controls.input.pointerEvents.Clear();
        }

        _game.Run(ms: 400);
        Assert.That(me.equipmentComp!.slots[4].itemId == jacket, Is.EqualTo(isDouble));
    }

    [Test]
    public void ADoubleClickBringsThingsToTheChestAndBack()
    {
        var soap = Give(0, "soap", count: 7);
        var chest = OpenChest();
        DoubleClick(bag[0]);
        var place = chest.inventoryComp!.slots.First(slot => slot.itemId == soap);
        Assert.That((place.count, me.inventoryComp!.GetItemCount(soap)), Is.EqualTo((7, 0)));

        // The chest chooses the slot itself, so its index leads to the view that has to be
        // clicked.
        DoubleClick(loot.slots.views[(int)place.index]);
        Assert.That((place.isEmpty, me.inventoryComp!.GetItemCount(soap)), Is.EqualTo((true, 7)));
    }

    [TestCase("jacket_01", "pants_01_armor")]
    [TestCase("soap", "cookies")]
    public void AllThatIsTakenInOneLateFrameComes(params string[] things)
    {
        var chest = OpenChest();
        var ids = things.Select((thing, i) => Fill(chest.inventoryComp!.slots[i], thing)).ToArray();
        // Two double clicks in a single frame. Both things have to arrive, and each just once.
        ClickInOneFrame(loot.slots.views[0], loot.slots.views[0], loot.slots.views[1], loot.slots.views[1]);
        Assert.That(ids.Select(id => me.inventoryComp!.GetItemCount(id)), Is.All.EqualTo(1));
    }

    [Test]
    public void BothQuickSlotsAreFilledInOneLateFrame()
    {
        // Both quick slots are freed. The second thing must notice that the first has just taken
        // slot 1, and go to slot 2 instead of replacing it.
        Change(() => me.equipmentComp!.slots[1].Clear());
        Change(() => me.equipmentComp!.slots[2].Clear());
        var things = new[] { Give(0, "medkit"), Give(1, "cookies") };
        OpenBag();
        ClickInOneFrame(bag[0], bag[0], bag[1], bag[1]);
        Assert.That(me.equipmentComp!.slots.Skip(1).Take(2).Select(slot => slot.itemId), Is.EqualTo(things));
    }

    [Test]
    public void WhoeverDoubleClicksEquipKeepsTheNewWeaponInHand()
    {
        Wear(0, "bat_0");
        var shotgun = Give(0, "shotgun_1");
        OpenBag();
        Click(bag[0]);
        _game.Run(ms: 300);
        // The first click puts the shotgun in the hand and the bat in the bag. If the second click
        // acted on that cell too, it would bring the bat back.
        ClickInOneFrame(window.inventoryPanel.consumeButton, window.inventoryPanel.consumeButton);
        Assert.That(me.equipmentComp!.slots[0].itemId, Is.EqualTo(shotgun));
    }

    [Test]
    public void ButtonsActOnTheChosenSlot()
    {
        Change(() => me.SetHealth(20, 100));
        var cookies = Give(0, "cookies", count: 5);
        OpenBag();
        var panel = window.inventoryPanel;
        Click(bag[0]);
        Click(panel.splitButton);
        _game.Run(ms: 400);
        // Five are split into 3 and 2; which slot gets which does not matter.
        Assert.That(me.inventoryComp!.slots.Where(slot => slot.itemId == cookies).Select(slot => slot.count), Is.EquivalentTo(new[] { 3, 2 }));

        Click(panel.consumeButton);
        _game.RunUntil(() => me.inventoryComp!.GetItemCount(cookies) == 4);
        // The button is off directly after eating. A second later it works again, and the count
        // goes from 4 to 3.
        Assert.That(popup!.inventoryPanel.consumeButton.isEnabled, Is.False, "nobody can eat that fast");

        _game.Run(ms: 1000);
        Click(panel.consumeButton);
        _game.RunUntil(() => me.inventoryComp!.GetItemCount(cookies) == 3);
    }

    [Test]
    public void NothingIsThrownAwayUnasked()
    {
        Change(_game.user.SkipStory);
        Give(0, "soap", count: 5);
        OpenBag();
        Click(bag[0]);
        Click(window.inventoryPanel.deleteButton);
        _game.Press(_game.flow.popup.GetOpened<ConfirmPopupPresenter>()!.cancelButton);
        _game.Run(ms: 400);
        Assert.That(me.inventoryComp!.slots[0].count, Is.EqualTo(5));

        // The slot is not clicked again, so the choice must have outlasted the refusal.
        Click(window.inventoryPanel.deleteButton);
        _game.Press(_game.flow.popup.GetOpened<ConfirmPopupPresenter>()!.okButton);
        _game.RunUntil(() => me.inventoryComp.slots[0].isEmpty);
        _game.Run(ms: 200);
        // Once its slot is empty, nothing may stay chosen, or the buttons would act on an empty
        // cell.
        Assert.That(popup!.slotsManager.selectedSlot, Is.Null);
    }

    /// <summary>The bag can change while the player reads the question.</summary>
    [Test]
    public void OnlyWhatWasChosenIsThrownAway()
    {
        Give(0, "soap");
        OpenBag();
        Click(bag[0]);
        Click(window.inventoryPanel.deleteButton);
        // The medkit replaces the soap while the question is open. The answer was meant for the
        // soap, so the medkit has to stay.
        var medkit = Give(0, "medkit");
        _game.Press(_game.flow.popup.GetOpened<ConfirmPopupPresenter>()!.okButton);
        _game.Run(ms: 400);
        Assert.That(me.inventoryComp!.slots[0].itemId, Is.EqualTo(medkit));
    }

    /// <summary>Whoever is about to use or to drag a thing must not get another one.</summary>
    [Test]
    public void WhatAFriendPutsInThePlaceOfAChosenThingIsNotChosen()
    {
        var slot = OpenChest().inventoryComp!.slots[0];
        Click(loot.slots.views[0]);
        // One more of the same thing keeps the choice; only another thing in the slot, as below,
        // ends it.
        Change(() => slot.Set(slot.stack.IncCount(1)));
        Assert.That(popup!.slotsManager.selectedSlot, Is.Not.Null, "it is still there");

        Change(() => slot.Set(new InventoryStack(_game.core.refs.itemInfo.FindByIdent("soap")!.id, 1)));
        Assert.That(popup.slotsManager.selectedSlot, Is.Null);
    }

    [Test]
    public void ABagTooSmallForAllSaysSo()
    {
        var worn = Wear(8, "bag_2");
        _game.RunUntil(() => me.inventoryComp!.slots.Count == 20);
        Change(() =>
        {
            // With bag_2 there are 20 slots and with bag_1 only 15. The smaller bag takes slot 0,
            // so 17 slots are in use, and exchanging the bags leaves that number as it is: two too
            // many.
            foreach (var slot in me.inventoryComp!.slots.Take(17))
                slot.Set(new InventoryStack(TarvexRefsWorld.FistsItemId, 1));
        });
        Give(0, "bag_1");
        OpenBag();
        Click(bag[0]);
        _game.Run(ms: 200);
        Click(window.inventoryPanel.consumeButton);
        _game.Run(ms: 300);
        Assert.That(ReadNotify(), Is.EqualTo("Your things don’t fit without this bag"));
        Assert.That(me.equipmentComp!.slots[8].itemId, Is.EqualTo(worn));

        // A double click has to be refused like the button, with the same words.
        DoubleClick(bag[0]);
        Assert.That((ReadNotify(), me.equipmentComp.slots[8].itemId), Is.EqualTo(("Your things don’t fit without this bag", worn)));

        static string? ReadNotify() => QzInject.Resolve<TarvexAppView>()!.sharedSceneView.sceneObject.GetBelow<NotifyView>()?.label?.text;
    }

    [Test]
    public void ABagStaysOnWhileMoreIsCarriedThanFitsWithoutIt()
    {
        Wear(8, "bag_1");
        _game.RunUntil(() => me.inventoryComp!.slots.Count == 15);
        // Eleven jackets are one more than the 10 slots that remain without the bag.
        for (var i = 0; i < 11; i++)
            Give(i, "jacket_01");
        OpenBag();
        Assert.That(bag.Count(slot => slot.isAttached), Is.EqualTo(15));

        Click(worn[8]);
        Click(window.inventoryPanel.deleteButton);
        _game.Press(_game.flow.popup.GetOpened<ConfirmPopupPresenter>()!.okButton);
        _game.Run(ms: 400);
        var refusal = QzInject.Resolve<TarvexAppView>()!.sharedSceneView.sceneObject.GetBelow<NotifyView>();
        Assert.That(refusal?.label?.text, Is.EqualTo("Your things don’t fit without this bag"));

        // Cell 12 is free but would go away with the bag, so the bag stays on.
        Drag(worn[8], bag[12]);
        Assert.That(me.equipmentComp!.slots[8].isEmpty, Is.False);
        // Two slots have to be freed, not one: the bag itself needs a place once it is taken off.
        // Nine jackets and the bag make 10.
        Change(() => me.inventoryComp!.slots[0].Clear());
        Change(() => me.inventoryComp!.slots[1].Clear());
        Drag(worn[8], bag[0]);
        _game.RunUntil(() => bag.Count(slot => slot.isAttached) == 10);
    }

    [Test]
    public void WhatIsHeldIsExplained()
    {
        Give(0, "medkit");
        OpenBag();
        var place = PlaceOf(bag[0].transform);
        // The button is pressed and not released. The tip must not come at once, only after a
        // while, and must go when the button is let go.
        Act(place, true);
        Assert.That(_game.flow.tip.isVisible, Is.False);
        _game.Run(ms: 300);
        Assert.That((_game.flow.tip.isVisible, _game.flow.tip.data.title), Is.EqualTo((true, "Sewing Kit")));
        Act(place, false);
        Assert.That(_game.flow.tip.isVisible, Is.False);
    }

    /// <summary>Afterwards, the next tick is as far away as it can be.</summary>
    private void AwaitTick()
    {
        // Returns as soon as the number of the tick has changed, so what a test does next has
        // nearly a whole tick before the rules move anything.
        var tick = _game.core.world.me.currentTick;
        _game.RunUntil(() => _game.core.world.me.currentTick != tick);
    }

    /// <summary>Everything that the player did before a late frame reaches the game at once.</summary>
    private void DragInOneFrame(params (Component from, Component to)[] ways)
    {
        var input = Controls.input;
        // A press at the start and a release at the end are queued for each way, in order and
        // without a frame between them.
        foreach (var (from, to) in ways)
            input.pointerEvents.AddRange([new PointerEvent(0, true, PlaceOf(from.transform)), new PointerEvent(0, false, PlaceOf(to.transform))]);
        // The pointer ends where the last way ends. At least one way is needed, since an empty
        // array has no last element.
        Act(PlaceOf(ways[^1].to.transform));
    }

    private void OpenBag()
    {
        Click(view.inventoryButton);
        Await();
    }

    private FieldEntity OpenChest()
    {
        var chest = field.FindByIdent("chest_1")!;
        // Near enough to reach the chest by the button, but with some steps still to go, so
        // walking and unlocking are part of the opening.
        PutNear(chest, distance: 2);
        Click(view.interactButton);
        Await();
        return chest;
    }

    private void Await()
    {
        // The window exists before it is attached, so both are waited for. The half second after
        // that gives it time to settle before the first click.
        _game.RunUntil(() => popup is { isAttached: true });
        _game.Run(ms: 500);
    }

    private void DoubleClick(Component slot)
    {
        Click(slot);
        Click(slot);
        // Gives the move time to reach the slots, which the tests read straight afterwards.
        _game.Run(ms: 400);
    }
}
