/*
 * Checks when people in the arena speak and when their words vanish. Each test builds a fresh
 * TestArena, lets ArenaCreateSystem make the client's entities for what was put on the field, then
 * runs one speech or agro system by hand. Speech is judged by the texts that TestNotifications
 * collects, or by whether a bubble is still there.
 */
using Ostrel;
using Tarvex.Core;
using TarvexLib;
using Vessel.Scene;
using Vessel.Ui;

namespace Game.Tests.arena;

public sealed class SpeechTests : ui.ToolkitTests
{
    private readonly TestNotifications _notify = new();

    /// <summary>
    /// A citizen 6 away speaks within 51 runs but not within 30, and one 8 away stays silent even
    /// after 101. The last two cases put another speaker 7 or 12 from the player: the one at 7
    /// silences the citizen, the one at 12 does not.
    /// </summary>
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
        // Without another speaker this mob stands on the player's own spot, but it is given no
        // speech, so it does not hold the citizen back.
        var other = arena.AddMob(10 + (otherSpeaker ?? 0), 10);
        new ArenaCreateSystem(arena.world).Execute();
        if (otherSpeaker is not null)
            arena.world.GetArenaEntity(other)!.SetSpeech(new NotifyView().Pack<BaseNotificationView>());
        // No system here moves the scene objects, so they are put by hand where their field
        // entities stand.
        foreach (var entity in new[] { arena.me, citizen, other })
            arena.world.GetArenaEntity(entity)!.instanceComp!.sceneObject!.transform.position = entity.GetPosition().ToV3(0);
        arena.world.GetArenaEntity(citizen)!.SetNpcSpeech(Tick.Zero, ["speech.thought.1"], 200, 500);
        if (isBusy)
            arena.realm.myUser.SetDialog(1);

        var system = new ArenaNpcSpeechSystem(arena.world, arena.realm, _notify);
        // The count includes zero, so 50 ticks mean 51 runs, with the clock moved on after each.
        for (; ticks >= 0; ticks--, arena.NextTick())
            system.Execute();

        Assert.That(_notify.shown, Has.Count.EqualTo(times));
    }

    /// <summary>By chance, a few out of ten cry out when they notice an enemy. Who falls at the first blow has noticed it, too.</summary>
    [Test]
    public void OnlyStandingFeltedCryOut([Values] bool isFallen)
    {
        QzInject.StaticContainer.Bind<ISoundManager>(new ui.TestSounds());
        _ = new ui.TestLangs("My socks!");
        var arena = new TestArena();
        arena.realm.refs.mobInfoSpace.EnsureEntity(2).SetKind(MobKind.D1Small);
        // Crying out is a matter of chance, so one mob would prove nothing. With 40 of them,
        // silence from the whole crowd is very unlikely.
        var mobs = Enumerable.Range(0, 40).Select(_ => arena.AddMob(15, 15)).ToList();
        new ArenaCreateSystem(arena.world).Execute();
        foreach (var mob in mobs)
        {
            mob.SetAgro(arena.me);
            if (isFallen)
                mob.SetDead(default);
        }

        new ArenaAgroSystem(arena.world, _notify).Execute();
        Assert.That(_notify.shown.Any(), Is.Not.EqualTo(isFallen));
    }

    [TestCase(ActivityType.Attack, true)]
    [TestCase(ActivityType.Death, false)]
    [TestCase(ActivityType.FakeDeath, false)]
    public void WordsGoWhenTheirSpeakerFalls(ActivityType activity, bool isRead)
    {
        var (arena, group) = (new TestArena(), new CanvasGroup());
        // The group is both a part of the bubble and the one its view refers to, as the view does
        // not look it up here.
        var bubble = new SceneObject { parts = { group, new NotifyView { canvasGroup = group } } };
        new ArenaCreateSystem(arena.world).Execute();
        arena.world.meArena!.SetSpeech(bubble.Get<NotifyView>()!.Pack<BaseNotificationView>());
        arena.me.SetActivity(activity, arena.me.currentTick, 0);

        new ArenaRemoveSpeechSystem(arena.world.arenaSpace).Execute();
        Assert.That((bubble.isActive, arena.world.meArena.speechComp is not null), Is.EqualTo((isRead, isRead)));
    }
}
