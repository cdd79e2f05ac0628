/*
 * Builds a small house of two rooms that share one roof area and checks who is shown as a mob and
 * the player go in and out. Positions are set straight on the shown objects, and the loop is then
 * stepped so that the triggers can respond. The steps build on each other, so their order matters.
 */
using System.Numerics;
using Game.Tests.ui;
using Ostrel;
using Tarvex.Core;
using TarvexLib;
using Vessel.Physics;
using Vessel.Scene;

namespace Game.Tests.arena;

public sealed class RoofTests : ToolkitTests
{
    [Test]
    public void ARoofHidesWhoIsInsideUntilThePlayerWalksIn()
    {
        QzInject.StaticContainer.Bind<ISoundManager>(new TestSounds());
        var (roof, light) = (new SceneObject("Roof"), new SceneObject("Light"));
        var area = new RoofTriggerArea { roofParts = [roof], lightmaps = [light] };
        // Each room is 2 wide and the house stands at x 20, so the rooms reach from 18 to 20 and
        // from 20 to 22.
        var rooms = new[] { -1, 1 }.Select(x => new SceneObject("Room")
        {
            parts = { new BoxShape { isTrigger = true, size = new Vector3(2, 2, 4) }, new RoofTriggerElement { area = area } },
            transform = { localPosition = new Vector3(x, 0, 0) },
        }).ToArray();
        _ = new SceneObject("House")
        {
            parts = { area }, children = { roof, light, rooms[0], rooms[1] }, transform = { localPosition = new Vector3(20, 0, 20) },
        };

        var arena = new TestArena();
        var (mob, late) = (arena.AddMob(1, 1), arena.AddMob(2, 2));
        new ArenaCreateSystem(arena.world).Execute();

        Put(mob, 19);
        Assert.That((IsSeen(mob), roof.isActive, light.isActive), Is.EqualTo((false, true, false)));
        // Going from 19 to 21 leaves one trigger and enters the other. Leaving the first must not
        // show the mob, as it is still under the same roof.
        Put(mob, 21);
        Assert.That(IsSeen(mob), Is.False, "only in the next room");
        Put(mob, 30);
        Assert.That(IsSeen(mob), Is.True);

        // At 20 both stand on the seam of the two rooms.
        Put(mob, 20);
        Put(arena.me, 20);
        Assert.That((IsSeen(mob), roof.isActive, light.isActive), Is.EqualTo((true, false, true)));
        Put(arena.me, 30);
        // The second mob enters after the player has gone out again, and is still seen because the
        // roof has not closed.
        Put(late, 20);
        Assert.That((IsSeen(late), roof.isActive), Is.EqualTo((true, false)), "it stays open");

        bool IsSeen(FieldEntity who) => arena.world.GetArenaEntity(who)!.IsMeshVisible();

        void Put(FieldEntity who, float x)
        {
            arena.world.GetArenaEntity(who)!.instanceComp!.sceneObject!.transform.position = new Vector3(x, 0, 20);
            Loop.Step(0.02f);
            Loop.Step(0.02f);
        }
    }
}
