/*
 * Plays short scenes as a player and checks what the arena's overlays then show: vignette,
 * blackout, HUD, charm label and connection corner. The base class has already started a game and
 * reached the arena. A test alters the server's state through Change, lets the game run until the
 * client has caught up, and reads the views through scene or the shared scene view.
 */
using Ostrel;
using Tarvex.Core;
using TarvexLib;
using Vessel.Maths;

namespace Game.Tests.arena;

public sealed class OverlayTests : PlayerTests
{
    private ArenaSceneView scene => arena.parent!.sceneObject.Get<ArenaSceneView>()!;

    /// <summary>
    /// At 40 of 100 the next hit reddens the rim, at 80 it does not.
    /// </summary>
    [TestCase(40, true)]
    [TestCase(80, false)]
    public void TheRimReddensWhenAHitLeavesLittle(int health, bool isSeen)
    {
        var vignette = QzInject.Resolve<TarvexAppView>()!.sharedSceneView.vignetteView.vignette;
        // Low health alone must leave the rim clear, so the alpha is checked before an enemy comes
        // near. The wait for health below the set value then proves that a hit landed.
        Change(() => me.SetHealth(health, 100));
        _game.Run(ms: 500);
        Assert.That(vignette.alpha, Is.Zero, "nobody has hit yet");

        var enemy = field.mobs.FirstOrDefault()!;
        PutNear(enemy, 1);
        _game.RunUntil(() => me.healthComp!.val < health);
        _game.Run(ms: 200);
        Assert.That(vignette.alpha > 0, Is.EqualTo(isSeen));
    }

    [Test]
    public void TheScreenIsDarkWhileAToiletCarriesThePlayer()
    {
        var shade = scene.blockoutView.shade.sceneObject;
        Change(() => agent.UncheckedStartActivity(ActivityType.Teleport));
        // Change has already run 500 ms here, so the shade must stay off during the first part of
        // the teleport.
        Assert.That(shade.isActive, Is.False, "not before the jump");

        _game.RunUntil(() => shade.isActive);
        _game.Run(ms: 1500);
        Assert.That((shade.isActive, agent.activityComp!.type), Is.EqualTo((false, ActivityType.Move)));
    }

    [TestCase(ActivityType.FakeDeath, false)]
    [TestCase(ActivityType.Consume, true)]
    public void TheHudGoesWhileThePlayerCannotAct(ActivityType activity, bool isSeen)
    {
        var menu = ((ArenaScenePresenter)_game.flow.sceneManager.currentScene!).buttonsMenu;
        // The menu is opened first, otherwise its being closed after FakeDeath would prove
        // nothing.
        menu.OnOpenClicked();
        Change(() => agent.UncheckedStartActivity(activity));

        Assert.That((scene.hudCanvas.sceneObject.isActive, menu.isOpened), Is.EqualTo((isSeen, isSeen)));
    }

    [Test]
    public void ACharmSaysWhatItDoesWhileBannersWait()
    {
        var charm = _game.core.refs.itemInfo.First(item => item.charm is not null);
        var (overlay, banners) = (scene.madnessView, _game.flow.sharedScenePresenter.banners);
        // Banners still playing from the start would mix with the one queued below.
        _game.RunUntil(() => banners is { isPlaying: false, hasBannersToShow: false });
        Change(() => agent.SetCharmEffect(charm.id, agent.currentTick + 50));
        _game.Run(ms: 1000);
        banners.Enqueue("later", "", SoundName.QuestGive, [], [], BannerViewType.Common);
        Assert.That(overlay.buffLabel.text, Is.EqualTo(charm.charm!.GetEffect()));
        // The tolerance serves the alpha, a float inside the tuple, which may still be a little
        // short of 1 after fading.
        Assert.That((overlay.canvasGroup.alpha, banners.hasBannersToShow), Is.EqualTo((1f, false)).Using<float>((a, b) => MathF.Abs(a - b) < 0.05f));

        _game.RunUntil(() => banners.isPlaying);
        _game.Run(ms: 1000);
        // The cast gives null a type, so that both tuples have the same one.
        Assert.That((agent.charmEffectComp, overlay.canvasGroup.alpha < 0.05f), Is.EqualTo(((FieldCharmEffectComponent?)null, true)));
    }

    [TestCase(0, 0xFFFFFFu)]
    [TestCase(150, 0xFF5757u)]
    public void ALongWayToTheServerShowsRed(int delayMs, uint color)
    {
        (_game.server.net.minDelayMs, _game.server.net.maxDelayMs) = (delayMs, delayMs);
        // The way is only measured when the player does something.
        for (var ms = 0; ms < 2000; ms += 100)
        {
            _game.core.ops.Move(0, 1, 0);
            _game.Run(ms: 100);
        }

        var corner = scene.systemInfoView;
        // The expected 50fps corresponds to frames of 20 ms, as 1000 / 20 = 50.
        Assert.That((corner.rttLabel.color, corner.fpsLabel.text), Is.EqualTo((Rgba.Hex(color), "50fps")), corner.rttLabel.text);
    }
}
