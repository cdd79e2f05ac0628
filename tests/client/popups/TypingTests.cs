/*
 * Checks where keys go while a player writes: into the field, to the character or to the window
 * that lies on top. Tests open a place by its name, through the chat button or one of the two
 * tables, then feed letters and keys to the shared input state with Type and run the game. What
 * they compare is the text of the selected field, the position of the agent and whether something
 * is still open. The constructor creates a clan first, because several of the windows deal with
 * one.
 */
using Game.Tests.arena;
using Ostrel;
using Tarvex.Core;
using Tarvex.Testing;
using Vessel.Input;
using Vessel.Scene;
using Vessel.Ui;

namespace Game.Tests.popups;

/// <summary>A player with a clan writes into windows and into the chat of a place.</summary>
public sealed class TypingTests : PlayerTests
{
    private const string Chat = "the chat";

    /// <summary>
    /// The keys are the test cases, and the order matters: the property opened leaves out the last
    /// entry.
    /// </summary>
    private static readonly Dictionary<string, Func<PopupFactory, Task>> Windows = new()
    {
        ["a name"] = popups => popups.ShowRename("Wool"),
        ["another name"] = popups => popups.ShowRenameWithPrice("Wool"),
        ["a new clan"] = popups => popups.ShowClanCreate(),
        ["about the clan"] = popups => popups.ShowClanEdit(),
    };

    // They keep nothing that a click beside them could take away.
    private static readonly Dictionary<string, Func<PopupFactory, Task>> Others = new()
    {
        ["the clan"] = popups => popups.ShowClanMembers(),
        ["a clan's name"] = popups => popups.ShowClanSearch(),
        ["a player's name"] = popups => popups.ShowClanUserSearch(),
    };

    public TypingTests()
    {
        Change(() =>
        {
            _game.user.SkipStory();
            // Set before the clan is created, so the request finds a grown player with money.
            me.SetGrowth(10000, 10).SetMoney(500, 0);
        });
        _game.core.ops.CreateClan("Socks", "", ClanImage.First, ClanAccess.Private);
        _game.Run(ms: 300);
    }

    private ArenaScenePresenter scene => (ArenaScenePresenter)_game.flow.sceneManager.currentScene!;
    /// <summary>
    /// The field that has the focus, or null if nothing is selected or the selection is no input
    /// field.
    /// </summary>
    private static InputField? input => Controls.selected?.Get<InputField>();

    [Test]
    public void WhoeverOpensItWritesAndStillComesHome([ValueSource(nameof(opened))] string place)
    {
        GoHome();
        // The player is walking when the window opens, with the key still down.
        Controls.input.held.Add(Key.W);
        Open(place);
        // A held key goes on sending its letter. The exact "Silk" below proves that none of these
        // five reached the text.
        for (var ms = 0; ms < 500; ms += 100)
            Type("w");
        var before = agent.GetPosition();
        Controls.input.held.Clear();
        // Letter and key come together, as from a keyboard; the key codes are those of the capital
        // letters. S is among them, a key that makes the agent walk when no one writes.
        foreach (var letter in "Silk")
            Type($"{letter}", (Key)char.ToUpper(letter));
        Assert.That((input?.text, agent.GetPosition()), Is.EqualTo(("Silk", before)));

        Change(() => me.SetHealth(0, 100));
        _game.RunUntil(() => _game.flow.popup.GetOpened<DeathPopupPresenter>() is { isAttached: true });
        // With the death window on top, R must mean the way home again and not a letter for the
        // field below.
        Type("r", Key.R);
        _game.RunUntil(() => _game.core.world.me.IsAtHome() && !_game.flow.popup.IsOpened<DeathPopupPresenter>());
    }

    [Test]
    public void AWordThatTheDeathPopupInterruptsCarriesNobodyHome()
    {
        GoHome();
        Open(Chat);
        Change(() => me.SetHealth(0, 100));
        // Writes on until the death window cuts in; the limit of 50 keeps the loop from running
        // forever.
        for (var letters = 0; letters < 50 && _game.flow.popup.GetOpened<DeathPopupPresenter>() is null; letters++)
            Type("r", Key.R);
        // This R still belongs to the interrupted word, so the player must stay dead. After a
        // second's pause the same key counts.
        Type("r", Key.R);
        Assert.That(me.deadComp, Is.Not.Null);

        _game.Run(ms: 1000);
        Type("r", Key.R);
        Assert.That(me.deadComp, Is.Null, "now it is meant");
    }

    [Test]
    public void EscapeClosesWhatHoldsNothingNew([ValueSource(nameof(opened))] string place)
    {
        GoHome();
        Open(place);
        // Nothing was typed, so one Escape is enough. With text in the field it takes two: the
        // first gives up the focus, the second closes.
        Type("", Key.Escape);
        Assert.That(isOpen, Is.False);

        Open(place);
        Type("Silk");
        Type("", Key.Escape);
        Assert.That((isOpen, input), Is.EqualTo((true, default(InputField))), "first the typing");
        Type("", Key.Escape);
        Assert.That(isOpen, Is.False);
    }

    [Test]
    public void WhoeverIsInterruptedWritesOn([ValueSource(nameof(opened))] string place)
    {
        GoHome();
        Open(place);
        Type("Si");
        var popups = _game.flow.popupFactory;
        // The interrupting window has to be another one than the place under test, hence the
        // choice.
        _ = place == "a player's name" ? popups.ShowClanSearch() : popups.ShowClanUserSearch();
        _game.Run(ms: 600);
        var before = agent.GetPosition();
        // S is held during the return, so the test would notice if the agent walked before the
        // field had its focus back.
        Controls.input.held.Add(Key.S);
        _game.flow.popup.OnBackClicked();
        _game.Run(ms: 600);
        Controls.input.held.Clear();
        Assert.That((input?.text, agent.GetPosition()), Is.EqualTo(("Si", before)));

        Type("", Key.Escape);
        Assert.That((isOpen, input), Is.EqualTo((true, default(InputField))), "first the typing");
    }

    /// <summary>Who walks on at once would find the letter there later.</summary>
    [TestCase(40, Description = "while it still opens"), TestCase(600)]
    public void AWindowThatClosesTakesNoLetters(int ms)
    {
        Open("the clan");
        _game.Run(ms);
        // Kept in a local, because the focus may be gone once the window closes and the text must
        // still be read.
        var chat = input!;
        _game.flow.popup.HideAll();
        // A short run, so the letter arrives while the window is still closing.
        _game.Run(ms: 20);
        Type("w", Key.W);
        Assert.That(chat.text, Is.Empty);
    }

    [TestCase(true), TestCase(false)]
    public void WhoeverLiesFlatInAMatchGoesOnAsBefore(bool isWriting)
    {
        GoHome();
        Open(Chat);
        Type("Si");
        // Escape gives up the focus but leaves the chat open, so the two cases differ in the focus
        // alone.
        if (!isWriting)
            Type("", Key.Escape);
        Change(() => agent.UncheckedStartActivity(ActivityType.FakeDeath));
        Change(() => agent.UncheckedStartActivity(ActivityType.Move));
        var before = agent.GetPosition();
        // A writer gets the letter, "Sis", and stays in place; without the focus the same key
        // moves the agent and no field is selected.
        Controls.input.held.Add(Key.S);
        Type("s", Key.S);
        Assert.That((input?.text, agent.GetPosition() == before), Is.EqualTo((isWriting ? "Sis" : null, isWriting)));
    }

    [TestCase("another name"), TestCase("a new clan")]
    public void EnterSpendsNothing(string window)
    {
        Change(() => me.SetMoney(5000, 0));
        Open(window);
        Type("Silk");
        // Both windows lead to a purchase, so Enter must neither confirm nor close: all 5000
        // bollars remain.
        Type("", Key.Enter);
        _game.Run(ms: 1000);
        Assert.That((isOpen, me.moneyComp!.bollars), Is.EqualTo((true, 5000)));
    }

    [Test]
    public void AClickBesideTheWindowTakesNothingAway([ValueSource(nameof(names))] string window)
    {
        // The task ends when the window closes, which is how the test tells whether the click
        // beside it had an effect.
        var closed = Windows[window](_game.flow.popupFactory);
        _game.Run(ms: 600);
        ClickBeside();
        Assert.That(closed.IsCompleted, Is.True, "nothing is lost");

        _game.flow.popup.HideAll();
        _game.Run(ms: 600);
        closed = Windows[window](_game.flow.popupFactory);
        _game.Run(ms: 600);
        // A window may hold several fields; the last one that can be edited is used.
        var field = FindFields(QzInject.Resolve<TarvexAppView>()!.sharedSceneView.sceneObject).Last(field => field.isInteractable);
        Click(field);
        Controls.input.typed.AddRange("Silk");
        _game.Run(ms: 20);
        Controls.input.typed.Clear();
        // Now there is text to lose, so the click is ignored. The step back below closes the
        // window in spite of the text.
        ClickBeside();
        Assert.That((closed.IsCompleted, field.text), Is.EqualTo((false, "Silk")));

        _game.flow.popup.OnBackClicked();
        _game.Run(ms: 600);
        Assert.That(closed.IsCompleted, Is.True);
    }

    private static IEnumerable<string> names => Windows.Keys;
    /// <summary>
    /// Seven places: the chat, three windows without "about the clan", and the three others.
    /// </summary>
    private static IEnumerable<string> opened => [Chat, .. Windows.Keys.SkipLast(1), .. Others.Keys];

    /// <summary>
    /// The chat is part of the scene and not a popup, so it is asked separately.
    /// </summary>
    private bool isOpen => scene.chat.isOpen || _game.flow.popup.isAnyOpened;

    /// <summary>
    /// Goes down the tree, a field before those below it, and skips inactive branches with all they
    /// contain.
    /// </summary>
    private static IEnumerable<InputField> FindFields(SceneObject root) => !root.isActive ? [] :
    [
        .. root.Get<InputField>() is { } field ? (InputField[])[field] : [],
        .. root.transform.children.SelectMany<SceneObject, InputField>(FindFields),
    ];

    /// <summary>
    /// Runs for just 40 ms, so the caller can type while the window is still opening. A name in
    /// neither table throws.
    /// </summary>
    private void Open(string place)
    {
        if (place == Chat)
            Click(arena.parent!.sceneObject.Get<ArenaSceneView>()!.chatView.openButton);
        else
            _ = (Windows.GetValueOrDefault(place) ?? Others[place])(_game.flow.popupFactory);
        _game.Run(ms: 40);
    }

    /// <summary>
    /// The letters and keys last for one short run and are then cleared, while held keys stay down.
    /// The pause afterwards lets the game react.
    /// </summary>
    private void Type(string letters, params Key[] keys)
    {
        Controls.input.typed.AddRange(letters);
        Controls.input.pressed.UnionWith(keys);
        _game.Run(ms: 20);
        Controls.input.typed.Clear();
        Controls.input.pressed.Clear();
        _game.Run(ms: 200);
    }

    /// <summary>
    /// Presses and releases at one point near the edge, away from the windows, and waits long
    /// enough for one to close.
    /// </summary>
    private void ClickBeside()
    {
        Act(new(8, 400), true);
        Act(new(8, 400), false);
        _game.Run(ms: 600);
    }
}
