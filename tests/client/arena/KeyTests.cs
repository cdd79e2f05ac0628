/*
 * Feeds keys into a running game and checks who reacts to them: the player's figure, an open
 * window, or nobody. Keys go into the shared input state, either held over a stretch of game time
 * or pressed for one short step, and the game then runs on so that the effect can show. The tests
 * cover walking and attacking behind a cover, the order in which Escape closes things, and
 * standing up after death.
 */
using Tarvex.Core;
using Tarvex.Testing;
using Vessel.Input;
using Vessel.Scene;

namespace Game.Tests.arena;

/// <summary>What a keyboard does, and when it does nothing.</summary>
public sealed class KeyTests : PlayerTests
{
    /// <summary>
    /// Looked up at each use, because the current scene can be replaced while the game runs.
    /// </summary>
    private ArenaScenePresenter scene => (ArenaScenePresenter)_game.flow.sceneManager.currentScene!;

    [TestCase("bag"), TestCase("menu"), TestCase("furnishing"), TestCase("planning")]
    public void WhateverCoversThePlaceTakesTheKeys(string cover)
    {
        GoHome();
        if (cover == "bag")
            _game.flow.playerPopup.ShowEquip();
        else if (cover == "menu")
            scene.buttonsMenu.OnOpenClicked();
        else
            arena.SetGameMode(cover == "planning" ? ArenaGameMode.RoomBuild : ArenaGameMode.BuildingBuild);
        _game.Run(ms: 500);

        // S would walk and Space would attack. Both are held for half a second, and neither the
        // position nor the button may show it.
        var before = agent.GetPosition();
        Controls.input.held.UnionWith([Key.S, Key.Space]);
        _game.Run(ms: 500);
        Assert.That((agent.GetPosition(), scene.hud.attackButton.GetStatus()), Is.EqualTo((before, ButtonStatus.None)));

        Controls.input.held.Clear();
        Press(Key.Escape);

        // Closing the plan of a room opens its recipe again.
        if (cover == "planning")
            Press(Key.Escape);
        // The same key as before must now move the player. This proves that the earlier standstill
        // came from the cover and not from a key without effect.
        Controls.input.held.Add(Key.S);
        _game.Run(ms: 500);
        Assert.That((_game.flow.popup.isAnyOpened, agent.GetPosition() == before), Is.EqualTo((false, false)), "closed, and free again");
    }

    [Test]
    public void EscapeTakesBackOneThingAtATime()
    {
        _game.Change(_ => _game.user.SkipStory());
        GoHome();
        scene.hud.emotePanel.OnToogleClicked();
        scene.chat.OnOpenClicked();
        _game.Run(ms: 300);
        var input = arena.parent!.sceneObject.Get<ArenaSceneView>()!.chatView.input;
        // With the chat's input selected, the first Escape has to end the typing and leave the
        // chat open. Without this, the sequence below would be one step shorter.
        Controls.Select(input.sceneObject);
        _game.Run(ms: 100);
        Press(Key.Escape);
        Assert.That((Controls.selected, scene.chat.isOpen), Is.EqualTo((default(SceneObject), true)), "first the typing");
        Press(Key.Escape);
        Assert.That((scene.chat.isOpen, scene.hud.emotePanel.isOpened), Is.EqualTo((false, true)), "then the chat");
        Press(Key.Escape);
        Assert.That((scene.hud.emotePanel.isOpened, _game.flow.popup.isAnyOpened), Is.EqualTo((false, false)), "then the emotes");

        // Runs twice. The first Escape finds nothing left to close and brings up the question. The
        // second has to close it again, although the tutorial lock was added in between.
        for (var isAsking = true; ; isAsking = false)
        {
            Press(Key.Escape);
            Assert.That(_game.flow.popup.IsOpened<ConfirmPopupPresenter>(), Is.EqualTo(isAsking), "then the game, or not");
            if (!isAsking)
                return;

            // The tutorial may still hold everything else.
            _game.flow.lockManager.AddLock(TarvexLib.InputLockType.Tutorial);
        }
    }

    [Test]
    public void WhoStandsUpByTheKeyboardSeesThePlaceAgain()
    {
        Change(() => me.SetHealth(0, 100));
        // Being open is not enough: the wait lasts until the popup is attached, so that R meets a
        // window that is ready for it.
        _game.RunUntil(() => _game.flow.popup.GetOpened<DeathPopupPresenter>() is { isAttached: true });
        Press(Key.R);
        // Stands in for an assertion: the test gets past this line once the player is at home and
        // the popup has gone.
        _game.RunUntil(() => _game.core.world.me.IsAtHome() && !_game.flow.popup.IsOpened<DeathPopupPresenter>());
    }

    /// <summary>Presses the key for less than a frame.</summary>
    private void Press(Key key)
    {
        // The key is there for 20 ms of game time and is then cleared. The 500 ms after that give
        // windows time to open or close before the caller looks.
        Controls.input.pressed.Add(key);
        _game.Run(ms: 20);
        Controls.input.Clear();
        _game.Run(ms: 500);
    }
}
