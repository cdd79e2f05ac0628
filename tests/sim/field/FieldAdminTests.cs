/*
 * Checks the commands that developers send through a player's input: each has to work in Dev and
 * change nothing in Production. Commands pairs a command with a reader of the state it should
 * alter, and the first test compares that state before and after, once per environment.
 * EmptyCommands holds commands that can have no effect, and the second test compares dumps of the
 * whole field around them. Both build a new Scene for each run, so no state passes from one to the
 * next.
 */
using static Tarvex.Core.Tests.TestHome;

namespace Tarvex.Core.Tests;

/// <summary>What developers do to a field, and that nobody does it in production.</summary>
public sealed class FieldAdminTests
{
    /// <summary>
    /// Serves both as an entity id and as a mob id, so neither the scene's field nor its refs may
    /// hold a 99.
    /// </summary>
    private const uint NoRow = 99;

    // The player stands at (10, 10) and looks along y. Read: what the command is about.
    private static IEnumerable<TestCaseData> Commands()
    {
        yield return Row(
            "become immortal", (_, input) => input.SetAdminMakeImmortal(true), it => it.player.agent.immortalComp is not null, true);
        // Prepare makes the player immortal first, because a mortal one would read true from the
        // start. Production then has to stay at false while Dev turns to true.
        yield return Row(
            "become mortal", (_, input) => input.SetAdminMakeImmortal(false), it => it.player.agent.immortalComp is null, true,
            it => it.player.agent.SetImmortal());
        yield return Row("be hurt", (it, input) => input.SetAdminDamage(it.mob.id, 30, 1), it => it.player.entity.healthComp!.val, 70);
        yield return Row(
            "charge the charm", (_, input) => input.SetAdminChargeCharm(), it => it.player.agent.charmCounterComp?.madness, 5u,
            it => it.player.entity.equipmentComp!.slots[9].Set(new InventoryStack(TestItems.IdOf("charm"), 1)));
        yield return Row("kill who is 5 away", (_, input) => input.SetAdminKillAround(), it => it.mob.deadComp is not null, true);
        yield return Row(
            "fill a collection", (it, input) => input.SetAdminFillCollection(it.stove.id), it => it.stove.CanUpgrade(), true);
        // Two are expected because the scene's own mob already stands at (10, 15), the spot 5
        // ahead of the player where the new one lands.
        yield return Row(
            "spawn a mob", (_, input) => input.SetAdminSpawnMob(TestGame.MobId),
            it => it.game.field.entities.Count(mob => mob.GetPosition() == new FixedPoint(10, 15)), 2);
    }

    [TestCaseSource(nameof(Commands))]
    public void ItHappensOutsideProductionOnly(
        Action<Scene, InputEntity> command, Func<Scene, object?> read, object result, Action<Scene>? prepare)
    {
        foreach (var env in new[] { TarvexEnviroment.Production, TarvexEnviroment.Dev })
        {
            var scene = new Scene(env);
            prepare?.Invoke(scene);
            var before = read(scene);
            scene.player.Do(input => command(scene, input));
            Assert.That(read(scene), Is.EqualTo(env == TarvexEnviroment.Production ? before : result), $"{env}");
            Assert.That(scene.game.logger.errors, Is.Empty);
        }
    }

    private static IEnumerable<TestCaseData> EmptyCommands()
    {
        yield return Row("charge no charm", input => input.SetAdminChargeCharm());
        yield return Row("kill who is farther than 5", input => input.SetAdminKillAround());
        yield return Row("fill what collects nothing", input => input.SetAdminFillCollection(1));
        yield return Row("fill what is not there", input => input.SetAdminFillCollection(NoRow));
        yield return Row("spawn what is not there", input => input.SetAdminSpawnMob(NoRow));
        yield return Row("become mortal anyway", input => input.SetAdminMakeImmortal(false));
    }

    [TestCaseSource(nameof(EmptyCommands))]
    public void NothingComesOfWhatCannotBe(Action<InputEntity> command)
    {
        var scene = new Scene(TarvexEnviroment.Dev);
        // Raw 1501 is 15.01, so the mob is 5.01 from the player at y 10, just out of reach. In
        // Commands it stands at exactly 5 and dies.
        scene.mob.SetPlacement(10, Fixed.FromRaw(1501), 0);
        var before = scene.game.field.Dump();
        scene.player.Do(command);
        Assert.That(scene.game.field.Dump(), Is.EqualTo(before));
    }

    private static TestCaseData Row(string name, Action<InputEntity> command) => new TestCaseData(command).SetArgDisplayNames(name);

    /// <summary>
    /// Prepare is passed on even when null, since the test takes four arguments and a case must
    /// fill them all. The name is shown in place of the delegates, which would tell the cases apart
    /// badly.
    /// </summary>
    private static TestCaseData Row(
        string name, Action<Scene, InputEntity> command, Func<Scene, object?> read, object result, Action<Scene>? prepare = null) =>
        new TestCaseData(command, read, result, prepare).SetArgDisplayNames(name);

    public sealed class Scene
    {
        public Scene(TarvexEnviroment env)
        {
            game = Create(env);
            game.refs.mobInfoSpace.GetEntity(TestGame.MobId)!.SetWeapon(TestItems.IdOf("fists"));
            player = game.AddPlayer();
            mob = game.AddMob(10, 15);
            stove = game.AddBuilding(Stove, 30, 30);
            game.RunTick();
        }

        public TestGame game { get; }
        public TestPlayer player { get; }
        public FieldEntity mob { get; }
        public FieldEntity stove { get; }
    }
}
