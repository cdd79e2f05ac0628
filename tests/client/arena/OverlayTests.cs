using Ostrel;
using Tarvex.Core;
using TarvexLib;

namespace Game.Tests.arena;

public sealed class OverlayTests : PlayerTests
{
    [TestCase(40, true)]
    [TestCase(80, false)]
    public void TheRimReddensWhenAHitLeavesLittle(int health, bool isSeen)
    {
        var vignette = QzInject.Resolve<TarvexAppView>()!.sharedSceneView.vignetteView.vignette;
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
        var shade = arena.parent!.sceneObject.Get<ArenaSceneView>()!.blockoutView.shade.sceneObject;
        Change(() => agent.UncheckedStartActivity(ActivityType.Teleport));
        Assert.That(shade.isActive, Is.False, "not before the jump");

        _game.RunUntil(() => shade.isActive);
        _game.Run(ms: 1500);
        Assert.That((shade.isActive, agent.activityComp!.type), Is.EqualTo((false, ActivityType.Move)));
    }
}
