using Ostrel;
using Tarvex.Core;
using TarvexLib;

namespace Game.Tests.arena;

public sealed class SpeechTests : ui.ToolkitTests
{
    private readonly TestNotifications _notify = new();

    [TestCase(6, false, 50, 1)]
    [TestCase(6, false, 29, 0)]
    [TestCase(6, true, 49, 0)]
    [TestCase(8, false, 100, 0)]
    [TestCase(6, false, 50, 0, 7)]
    [TestCase(6, false, 50, 1, 12)]
    public void CitizensSpeakToWhomeverStaysNear(int distance, bool isBusy, int ticks, int times, int? otherSpeaker = null)
    {
        QzInject.StaticContainer.Bind<ISoundManager>(new ui.TestSounds());
        _ = new ui.TestLangs("Nice day");
        var arena = new TestArena();
        var citizen = arena.AddMob(10 + distance, 10);
        var other = arena.AddMob(10 + (otherSpeaker ?? 0), 10);
        new ArenaCreateSystem(arena.world).Execute();
        if (otherSpeaker is not null)
            arena.world.GetArenaEntity(other)!.SetSpeech(new NotifyView().Pack<BaseNotificationView>());
        foreach (var entity in new[] { arena.me, citizen, other })
            arena.world.GetArenaEntity(entity)!.instanceComp!.sceneObject!.transform.position = entity.GetPosition().ToV3(0);
        arena.world.GetArenaEntity(citizen)!.SetNpcSpeech(Tick.Zero, ["speech.thought.1"], 200, 500);
        if (isBusy)
            arena.realm.myUser.SetDialog(1);

        var system = new ArenaNpcSpeechSystem(arena.world, arena.realm, _notify);
        for (; ticks >= 0; ticks--, arena.NextTick())
            system.Execute();

        Assert.That(_notify.shown, Has.Count.EqualTo(times));
    }
}
