/*
 * Checks that a door leaf swings with the lock of its chest and can turn round halfway. The view
 * is attached to the chest through the arena's observer; Tell passes a change of the lock on to
 * it, and Pass runs the frames in which the leaf moves.
 */
using Game.Tests.ui;
using Ostrel;
using TarvexLib;
using Vessel.Scene;

namespace Game.Tests.arena;

public sealed class DoorTests : ToolkitTests
{
    [Test]
    public void ADoorFollowsItsLockAndTurnsBackOnTheWay()
    {
        var sounds = new TestSounds();
        QzInject.StaticContainer.Bind<ISoundManager>(sounds);
        var arena = new TestArena();
        var (chest, leaf) = (arena.AddChest(12, 10), new SceneObject("Leaf"));
        var door = new SceneObject("Chest") { parts = { new ArenaDoorView { doorL = leaf.transform, angle = 100 } }, children = { leaf } }
            .Get<ArenaDoorView>()!;
        door.Attach(chest, arena.observer);
        // The last frame of another test may have been a long one.
        Pass(0.01f);
        Assert.That((GetAngle(), sounds.played.Count), Is.EqualTo((100f, 0)), "open from the start");

        // The first step takes as long as the last frame, which may have been another test's.
        Pass(0.01f);
        chest.SetLocked(30);
        Tell();
        Pass(0.1f);
        Assert.That(GetAngle(), Is.InRange(40, 80));
        chest.RemoveLockedComp();
        Tell();
        Pass(0.05f);
        Assert.That(GetAngle(), Is.InRange(65, 99), "it turns back");
        Pass(0.3f);
        // The opening is the only sound: the closing was broken off and left none.
        Assert.That((GetAngle(), string.Join(' ', sounds.played)), Is.EqualTo((100f, SoundName.DoorOpen)));

        // W is the cosine of half the angle, about 0.643 for 100 degrees. Abs treats both signs of
        // a quaternion as one rotation, and Min keeps Acos from NaN when rounding lifts W above 1.
        // The direction of the swing is lost.
        float GetAngle() => MathF.Round(float.RadiansToDegrees(2 * MathF.Acos(MathF.Min(1, MathF.Abs(leaf.transform.localRotation.W)))));

        void Tell()
        {
            arena.observer.Execute();
            arena.NextTick();
        }
    }

    private static void Pass(float seconds)
    {
        // Stops at 0.001 rather than 0, so that a rounding remainder adds no extra frame; 0.1
        // seconds are ten steps.
        for (; seconds > 0.001f; seconds -= 0.01f)
            Loop.Step(0.01f);
    }
}
