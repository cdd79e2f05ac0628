/*
 * Checks what is left when arena entities and components go away: scene objects, the link between
 * a grenade's shell and its zone, and the contents of reused components. The tests create entities
 * by hand and look at the remains after Clear, Destroy or Remove.
 */
using Ostrel;
using TarvexLib;
using Vessel.Scene;

namespace Game.Tests.arena;

public sealed class ArenaSpaceTests : ui.ToolkitTests
{
    private readonly Template _shell = new("Shell", () => new SceneObject { parts = { new ArenaGrenadeView() } });

    [Test]
    public void WhoeverLeavesGivesBackHisObject()
    {
        var arena = new TestArena();
        arena.world.arenaPool.Add("Shell", new TarvexPoolEntry(_shell.sample, parent: null, capacity: 0));
        var (pooled, own) = (arena.world.arenaPool.Take<ArenaGrenadeView>("Shell"), new SceneObject());
        // One object comes with its poolable, the other with null. That decides whether it is
        // switched off and kept for the next Take or destroyed.
        foreach (var (thing, poolable) in new (SceneObject, TarvexPoolable?)[] { (pooled.sceneObject, pooled), (own, null) })
            arena.world.CreateArenaEntityFor(arena.AddChest(5, 5)).SetInstance(thing, null, null, poolable);

        arena.world.arenaSpace.Clear();
        Loop.Step(0);

        Assert.That((own.isAlive, pooled.isAlive, pooled.sceneObject.isActive), Is.EqualTo((false, true, false)));
        Assert.That(arena.field.entities.Select(entity => arena.world.GetArenaEntity(entity)), Is.All.Null, "nobody stands for them any more");
        Assert.That(arena.world.arenaPool.Take<ArenaGrenadeView>("Shell"), Is.SameAs(pooled));
    }

    [TestCase(true)]
    [TestCase(false)]
    public void AGrenadeGoesWithItsZone(bool isGoneBefore)
    {
        var arena = new TestArena();
        var (shell, zone) = (arena.world.CreateArenaEntity(), arena.world.CreateArenaEntity());
        // Packed while the shell still lives. The instance turns null once the shell is destroyed.
        var packed = shell.SetGrenadeShell(_shell.Create().Get<ArenaGrenadeView>(), sourceId: 1).Pack();
        zone.SetGrenadeShellLink(packed);
        if (isGoneBefore)
            shell.Destroy();

        // If the shell went first, the link is already stale here, and that must not log an error.
        zone.Destroy();

        Assert.That(packed.instance, Is.Null);
        Assert.That(logger.errors, Is.Empty);
    }

    [Test]
    public void AComponentComesBackEmpty()
    {
        var arena = new TestArena();
        var terms = new List<string> { "speech.thought.1" };
        var first = arena.world.CreateArenaEntity().SetNpcSpeech((Tick)5, terms, 200, 500);
        // Kept to show that the second entity gets this very list, emptied. The caller's list must
        // be another one, or the emptying would reach it too.
        var pool = first.npcSpeechComp!.pool;
        first.RemoveNpcSpeechComp();

        var second = arena.world.CreateArenaEntity().EnsureNpcSpeechComp();

        Assert.That((second.nextSpeechTick, second.minDelay, second.maxDelay), Is.EqualTo((Tick.Zero, 0, 0)));
        Assert.That(second.pool, Is.SameAs(pool).And.Empty);
        Assert.That(terms, Has.Count.EqualTo(1), "whose list it was keeps it");
    }

    [Test]
    public void AWishCanBeMadeTwiceAndIsOneWish()
    {
        // The second SetMove replaces the direction of the first.
        var intent = new IntentSpace().CreateEntity().SetStealth().SetStealth().SetMove(new(1, 0)).SetMove(new(0, 1));

        Assert.That(intent.moveComp!.dir, Is.EqualTo(new System.Numerics.Vector2(0, 1)));
        Assert.That(intent.RemoveStealthComp().stealthComp, Is.Null);
        Assert.That(intent.RemoveMoveComp().EnsureMoveComp().dir, Is.EqualTo(System.Numerics.Vector2.Zero));
    }
}
