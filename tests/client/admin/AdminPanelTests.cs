/*
 * Drives the admin panel of a running test game through clicks and keys, and checks what comes of
 * it in the client's state, on the server and in the views. OpenPanel runs before each test and
 * leaves the opened popup in _panel, where the helpers look for tabs, rows and items. State and
 * views need game time to follow a click, so the tests call _game.Run or RunUntil before they look
 * at them.
 */
using Game.Tests.arena;
using Ostrel;
using Tarvex.Core;
using TarvexLib;
using Vessel.Input;

namespace Game.Tests.admin;

public sealed class AdminPanelTests() : PlayerTests(TarvexEnviroment.Dev)
{
    private AdminPopupView _panel = null!;

    /// <summary>
    /// Looked up each time, because OpenPanel replaces _panel when a test opens the popup again.
    /// </summary>
    private AdminItemPanelView things => _panel.itemPanel;

    [SetUp]
    public void OpenPanel()
    {
        // The task isn't awaited; the popup gets its time to open from the Run that follows.
        _game.flow.popupFactory.ShowAdmin().Forget();
        _game.Run(ms: 600);
        _panel = QzInject.Resolve<TarvexAppView>()!.sharedSceneView.sceneObject.GetBelow<AdminPopupView>()!;
    }

    [Test]
    public void TheServerObeys()
    {
        var level = Find("Level");
        Assert.That(level.value.text, Is.EqualTo("1 (0 xp)"));
        Click(Find("+1k xp").buttons[0]);
        _game.RunUntil(() => me.growthComp!.xp == 1000);
        // The wait above ends as soon as the state has the xp, so the label gets another second to
        // show it.
        _game.Run(ms: 1000);
        Assert.That(level.value.text, Is.EqualTo("3 (1000 xp)"));

        Click(Find("Бессмертие").buttons[0]);
        _game.RunUntil(() => agent.immortalComp is not null);

        OpenTab("Тесты");
        var mobs = Find("Mobs");
        Click(mobs.buttons[0]);
        _game.Run(ms: 200);
        Click(mobs.options[2]);
        // Option 0 chooses nothing, so option 2 is index 1 of the choices.
        Assert.That(((AdminComboBoxItem)mobs.item).choice.selectedIdx, Is.EqualTo(1));
        // There may be mobs already, so only a rise in their number counts.
        var count = field.entities.Count(entity => entity.mobComp is not null);
        Click(Find("Spawn mob").buttons[0]);
        _game.RunUntil(() => field.entities.Count(entity => entity.mobComp is not null) > count);
    }

    [Test]
    public void KeysAndTheLogSaveTheWayToIt()
    {
        Click(_panel.closeButton!);
        // Health has to be below the maximum first, or the wait below would end at once.
        Change(() => me.SetHealth(20, 100));
        Controls.input.held.Add(Key.KeypadPlus);
        _game.RunUntil(() => me.healthComp!.val == me.healthComp.max);
        Controls.input.held.Clear();

        Controls.input.pressed.Add(Key.F5);
        _game.Run(ms: 20);
        Controls.input.pressed.Clear();
        _game.Run(ms: 100);
        // After F5 a term is its own translation, which shows that no language is in use.
        Assert.That(Lang.Tr(Terms.UiClan), Is.EqualTo(Terms.UiClan));
        _game.flow.popupFactory.ShowSettings().Forget();
        _game.Run(ms: 600);
        Assert.That(_game.flow.popup.IsOpened<SettingsPopupPresenter>(), "there one goes back to a language");

        Change(() => _game.user.Track(TrackGroup.Level, TrackAction.Level, value: 7));
        Assert.That(_game.log.messages, Has.Some.Contains("Action: Level.Level").And.Some.Contains("  value: 7"));
    }

    [Test]
    public void OffersComeAndGo()
    {
        OpenTab("Обмены");
        var market = _game.server.server.market;
        // A copy from before the click, so that Except leaves just the new trades.
        var before = market.FindOf(Guid.Empty).ToList();
        Click(Find("+30 random trades").buttons[0]);
        var made = market.FindOf(Guid.Empty).Except(before).ToList();
        Assert.That(made, Has.Count.EqualTo(30));

        AdminPopupPresenter.ExpireTrade(_game, made[0].tradeId).GetAwaiter().GetResult();
        Assert.That(made[0].expired, Is.LessThan(_game.server.server.realm.ticker.currentTick));
    }

    [TestCase("Задания", "Tutorial", 3)]
    [TestCase("Задания", "Goal", 4)]
    [TestCase("Арена", "Matches", 2)]
    public void WhatWasChosenIsStillChosenNextTime(string tab, string list, int option)
    {
        OpenTab(tab);
        Click(Find(list).buttons[0]);
        _game.Run(ms: 200);
        Click(Find(list).options[option]);
        _game.Run(ms: 200);
        var chosen = Find(list).value.text;
        Click(_panel.closeButton!);
        _game.Run(ms: 600);

        // Sets _panel anew, so the text and index below come from the new popup and not from the
        // closed one.
        OpenPanel();
        OpenTab(tab);
        Assert.That(Find(list).value.text, Is.EqualTo(chosen).And.Not.Empty);
        Assert.That(((AdminComboBoxItem)Find(list).item).choice.selectedIdx, Is.EqualTo(option - 1), "the first option chooses nothing");
    }

    [Test]
    public void AnythingCanBeHad()
    {
        OpenTab("Вещи");
        Choose(" BUTTON pistol");
        Assert.That(things.items.views.Count(slot => slot.sceneObject.isActive), Is.GreaterThan(0).And.LessThan(10));
        Press(things.itemPlusFiveBtn, things.itemPlusOneBtn, things.itemPlusOneBtn);
        Assert.That(ReadCart(), Is.EqualTo(new[] { "1" }), "one of what doesn't lie in stacks");

        Choose("bandages");
        Press(things.itemPlusFiveBtn, things.itemPlusFiveBtn);
        Click(things.cart.views[1]);
        // The two presses of +5 made 10, and 10 - 1 - 1 + 1 gives the 9 expected below.
        Press(things.cartMinusOneBtn, things.cartMinusOneBtn, things.cartPlusOneBtn);
        Assert.That(ReadCart(), Is.EqualTo(new[] { "1", "9" }));

        Choose("medkit");
        Press(things.itemPlusOneBtn);
        Click(things.cart.views[2]);
        // The delete hits the medkit, selected just before, so only the other two entries reach
        // the inventory.
        Press(things.cartDeleteItemBtn, things.cartAddToInvBtn);
        _game.RunUntil(() => (Count("pistol_2"), Count("bandages")) == (1, 9));
        _game.Run(ms: 500);
        Assert.That((Count("medkit"), ReadCart()), Is.EqualTo((0, Array.Empty<string>())));

        int Count(string ident) => (int)me.inventoryComp!.GetItemCount(_game.core.refs.itemInfo.FindByIdent(ident)!.id);
        // Inactive views don't count as entries of the cart.
        IEnumerable<string> ReadCart() => things.cart.views.Where(slot => slot.sceneObject.isActive).Select(slot => slot.picture.countLabel.text);
    }

    private void OpenTab(string name)
    {
        Click(_panel.tabs.views.First(tab => tab.label.text == name));
        _game.Run(ms: 300);
    }

    /// <summary>
    /// Takes the first item that passes the filter, so the text must bring the wanted one to the
    /// front.
    /// </summary>
    private void Choose(string filter)
    {
        things.filter.text = filter;
        _game.Run(ms: 300);
        Click(things.items.views[0]);
        _game.Run(ms: 200);
    }

    private void Press(params TarvexTextButton[] buttons)
    {
        foreach (var button in buttons)
        {
            _game.Run(ms: 200);
            Click(button);
        }

        _game.Run(ms: 200);
    }

    /// <summary>
    /// Throws unless exactly one row has the label, so the right tab must be open.
    /// </summary>
    private AdminControlView Find(string label) => _panel.controls.Single(row => row.item.label == label);
}
