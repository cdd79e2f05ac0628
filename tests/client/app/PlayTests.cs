/*
 * Plays stretches of the game on a TestGame: waking up, dying, coming home, the first start and
 * leaving a place. A test brings about a state, presses the buttons of the popups that follow, and
 * waits with RunUntil before the next step, because popups and scenes need time to appear. The
 * player's health, level and mercy are set directly, so no fight has to be played.
 */
using Tarvex.Core;
using TarvexLib;
using Vessel.Storage;

namespace Game.Tests.app;

[FixtureLifeCycle(LifeCycle.InstancePerTestCase)]
public sealed class PlayTests : IDisposable
{
    private const uint LastLevel = 40;

    private readonly TestGame _game = new();

    private MessagePopupPresenter? message => _game.flow.popup.GetOpened<MessagePopupPresenter>();

    public void Dispose() => _game.Dispose();

    [Test]
    public void NewPlayerWakesUpDiesAndComesHome([Values] bool isLineBroken)
    {
        _game.Start();
        _game.RunUntil(() => _game.isInArena);
        Assert.That(_game.core.world.me.pin, Is.Not.Null);

        _game.user.entity.SetHealth(0, 100);
        _game.RunUntil(() => _game.flow.popup.GetOpened<DeathPopupPresenter>() is { isAttached: true });
        Assert.That(_game.flow.popup.GetOpened<DeathPopupPresenter>()!.isDescVisible, "some experience is lost in any place");
        // Broken just before the press, so the wish to be reborn has to get through although the
        // connection is lost.
        if (isLineBroken)
            _game.BreakLine();
        _game.Press(_game.flow.popup.GetOpened<DeathPopupPresenter>()!.rebornButton);
        _game.RunUntil(() => !_game.flow.popup.isAnyOpened && _game.isInArena);

        Assert.That((_game.core.world.me.dead, _game.core.world.me.IsAtHome()), Is.EqualTo((default(ITarvexUserDead), true)));
        Assert.That(_game.log.errors, Is.Empty);
    }

    [Test]
    public void WhatWaitedForItsTurnWhenOneWentFlatIsReadAtHome()
    {
        _game.Start();
        _game.RunUntil(() => _game.isInArena);
        // These messages show one at a time: the first opens within the 500 ms below while the
        // second waits. The death ends the first, and the second has to be shown at home.
        foreach (var title in (ReadOnlySpan<string>)["first", "second"])
            _game.flow.popupFactory.ShowMessageImage(title, "", "", scale: 1).Forget();
        _game.Run(ms: 500);

        _game.user.entity.SetHealth(0, 100);
        _game.RunUntil(() => _game.flow.popup.GetOpened<DeathPopupPresenter>() is { isAttached: true });
        _game.Press(_game.flow.popup.GetOpened<DeathPopupPresenter>()!.rebornButton);
        _game.RunUntil(() => _game.core.world.me.IsAtHome() && _game.isInArena);
        _game.Run(ms: 500);
        Assert.That(_game.flow.popup.GetOpened<MessageImagePopupPresenter>() is { isAttached: true, title: "second" });
    }

    [Test]
    public void WhatAFirstDefeatCostsIsToldUntilItIsRead()
    {
        _game.Start();
        _game.RunUntil(() => _game.isInArena);
        // On level 40 nothing can be lost, so the death popup shows no description. The mercy
        // marked as used is what the message at home is about.
        _game.Change(me => me.SetFirstDeathMercy(wasUsed: true).SetGrowth(uint.MaxValue, LastLevel).SetHealth(0, 100));
        _game.RunUntil(() => _game.flow.popup.GetOpened<DeathPopupPresenter>() is { isAttached: true });
        Assert.That(_game.flow.popup.GetOpened<DeathPopupPresenter>()!.isDescVisible, Is.False, "nothing to lose on the last level");
        _game.Press(_game.flow.popup.GetOpened<DeathPopupPresenter>()!.rebornButton);
        _game.RunUntil(() => _game.isInArena && message is { isAttached: true });

        // The reload closes the message before it is read, so it must come back. Waiting for null
        // keeps the old popup from passing for the new one; the press on Ok then clears
        // firstDeathMercy.
        _game.flow.sceneManager.ReloadScene();
        _game.RunUntil(() => message is null);
        _game.RunUntil(() => _game.isInArena && message is { isAttached: true });
        _game.Press(message!.okButton);
        _game.RunUntil(() => _game.core.world.me.firstDeathMercy is null);
    }

    [Test]
    public void FirstStartAsksForTheTermsAndTellsTheNews()
    {
        _game.Start(isFirst: true);
        _game.Run(ms: 1000);
        var terms = _game.flow.popup.GetOpened<LicensePopupPresenter>()!;
        // The first press of Back lays a question over the terms, which stay open but are no
        // longer active; the second takes it away again. Nobody is logged in before the terms are
        // accepted.
        foreach (var isAsked in new[] { true, false })
        {
            _game.flow.OnBackPressed().Forget();
            _game.Run(ms: 1000);
            Assert.That((terms.isAttached, _game.logins), Is.EqualTo((true, 0)));
            Assert.That(_game.flow.popup.IsOpenedAndActive<LicensePopupPresenter>(), Is.Not.EqualTo(isAsked), "whether to leave the game");
        }

        _game.Press(terms.okButton);
        _game.RunUntil(() => _game.flow.popup.IsOpened<PatchnotesPopupPresenter>());
        _game.Press(_game.flow.popup.GetOpened<PatchnotesPopupPresenter>()!.okBtn);
        _game.RunUntil(() => _game.isInArena);
        Assert.That(Preferences.HasKey(PreferenceKey.License), Is.True);
    }

    [Test]
    public void PlaceThatIsLeftLeavesNothingBehind()
    {
        const int mostBytes = 1 << 20;

        _game.Start();
        _game.RunUntil(() => _game.isInArena);
        // Two reloads come first, so that what is loaded once and kept does not count as left
        // behind. The ten after them may together add less than 1 MiB, about 100 KB each.
        Reload(times: 2);
        var before = GC.GetTotalMemory(forceFullCollection: true);
        Reload(times: 10);

        Assert.That(GC.GetTotalMemory(forceFullCollection: true) - before, Is.LessThan(mostBytes));
    }

    private void Reload(int times)
    {
        for (; times > 0; times--)
        {
            var scene = _game.flow.sceneManager.currentScene;
            _game.flow.sceneManager.ReloadScene();
            // The old scene may still count as the arena right after the call, so a different
            // scene instance is awaited as well.
            _game.RunUntil(() => _game.isInArena && _game.flow.sceneManager.currentScene != scene);
        }
    }
}
