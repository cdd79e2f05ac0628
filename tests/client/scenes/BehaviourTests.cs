/*
 * Runs two scene components, DisableMask and Changer, on scene objects put together in code,
 * without a whole game. The mask test moves a body into a trigger box and reads a shader global,
 * so it needs Loop.Step to let the scene act. The changer test calls the button and SetActive
 * directly and steps no frames.
 */
using System.Numerics;
using Game.Tests.arena;
using Ostrel;
using TarvexLib;
using Vessel.Physics;
using Vessel.Render;
using Vessel.Scene;

namespace Game.Tests.scenes;

public sealed class BehaviourTests : ui.ToolkitTests
{
    private static readonly Guid Clan = Guid.NewGuid();

    [TestCase("me", true)]
    [TestCase("clan mate", true)]
    [TestCase("other player", false)]
    [TestCase("mob", false)]
    public void TheMaskIsLiftedForThePlayerAndTheirClan(string who, bool isLifted)
    {
        const string mask = "_CompStencilMask";

        QzInject.StaticContainer.Bind<ISoundManager>(new ui.TestSounds());
        var arena = new TestArena();
        arena.me.SetClan(Clan, "");
        var entity = who switch
        {
            "me" => arena.me,
            "clan mate" => arena.AddMob(20, 20).SetClan(Clan, ""),
            "other player" => arena.AddMob(20, 20).SetClan(Guid.NewGuid(), ""),
            _ => arena.AddMob(20, 20),
        };
        new ArenaCreateSystem(arena.world).Execute();
        // The global outlives a test case, so it starts from 0 here; otherwise a 4 left by an
        // earlier case could pass for a lifted mask.
        RenderWorld.globals.Set(ShaderProperty.IdOf(mask), 0);
        var place = new SceneObject { parts = { new BoxShape { size = new Vector3(2), isTrigger = true }, new DisableMask() } };
        place.transform.position = new Vector3(30, 0, 30);
        Loop.Step(0.1f);

        // The body is moved only after a first step, so the second one sees it enter the box.
        arena.world.GetArenaEntity(entity)!.instanceComp!.sceneObject!.transform.position = place.transform.position;
        Loop.Step(0.1f);

        Assert.That(RenderWorld.globals.GetFloat(ShaderProperty.IdOf(mask)), Is.EqualTo(isLifted ? 4 : 0));
    }

    [Test]
    public void AChangerBeginsAnewWheneverItIsShown()
    {
        var (first, second, button) = (new SceneObject(), new SceneObject(), new TarvexButton());
        // The button has an object of its own, so hiding the changer's root does not hide it.
        _ = new SceneObject { parts = { button } };
        var changer = new Changer { first = first, second = second, btn = button };
        var root = new SceneObject { parts = { changer } };
        button.onClick.Invoke();
        Assert.That((first.isActive, second.isActive), Is.EqualTo((false, true)));

        // The click above left the second object showing; after hiding and showing, the first must
        // be back.
        root.SetActive(false);
        root.SetActive(true);
        Assert.That((first.isActive, second.isActive), Is.EqualTo((true, false)));
        button.onClick.Invoke();
        Assert.That((first.isActive, second.isActive), Is.EqualTo((false, true)));
    }
}
