using System.Numerics;
using Ostrel;
using Tarvex.Core;
using TarvexLib;

namespace Game.Tests.arena;

public sealed class SpeechTests : ui.ToolkitTests, INotificationManager
{
    private readonly List<string> _said = [];

    [TestCase(6, false, 49, 1)]
    [TestCase(6, false, 29, 0)]
    [TestCase(6, true, 49, 0)]
    [TestCase(8, false, 100, 0)]
    public void CitizensSpeakToWhomeverStaysNear(int distance, bool isBusy, int ticks, int times)
    {
        QzInject.StaticContainer.Bind<ISoundManager>(new ui.TestSounds());
        var arena = new TestArena();
        var citizen = arena.AddMob(10 + distance, 10);
        new ArenaCreateSystem(arena.world).Execute();
        foreach (var entity in new[] { arena.me, citizen })
            arena.world.GetArenaEntity(entity)!.instanceComp!.sceneObject!.transform.position = entity.GetPosition().ToV3(0);
        arena.world.GetArenaEntity(citizen)!.SetNpcSpeech(Tick.Zero, ["speech.thought.1"], 200, 500);
        if (isBusy)
            arena.realm.myUser.SetDialog(1);

        var system = new ArenaNpcSpeechSystem(arena.world, arena.realm, this);
        for (; ticks >= 0; ticks--, arena.NextTick())
            system.Execute();

        Assert.That(_said, Has.Count.EqualTo(times));
    }

    Packed<BaseNotificationView> INotificationManager.Show(INotificationOwner? owner, NotificationType typeId, NotifyInfo info)
    {
        _said.Add(info.text);
        return default;
    }

    Packed<BaseNotificationView> INotificationManager.Show(NotificationType typeId, NotifyInfo info) => throw new NotSupportedException();
}
