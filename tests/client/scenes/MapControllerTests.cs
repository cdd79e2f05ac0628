/*
 * Drives the map controller of a TestMap with pointer calls, without a scene or a server. Drag
 * plays a whole gesture with no frame in between, and Run calls Execute once for each frame so
 * that a glide can go on. The tests read the camera's position, which moves against the finger.
 */
using System.Numerics;
using Game.Tests.ui;
using TarvexLib;
using Vessel.Scene;

namespace Game.Tests.scenes;

public sealed class MapControllerTests : CanvasTests
{
    private TestMap _map = null!;

    [SetUp]
    public void OpenMap() => _map = new TestMap();

    // The map stays under the finger, so the camera goes the other way.
    [TestCase(4.9f, 0, Description = "let go slowly")]
    [TestCase(10, -8 / 0.08f, Description = "thrown")]
    public void ThrownMapGlidesToAStop(float lastStep, float glide)
    {
        // In the thrown case the camera is at -110 on release and glides by -8 / 0.08 = -100, to
        // about -210. A last step of 4.9 leaves it at -104.9.
        Drag(new Vector2(100, 0), new Vector2(100 + lastStep, 0));
        var released = _map.world.camPos;
        Assert.That(released.X, Is.EqualTo(-100 - lastStep).Within(0.01));

        Run(frames: 200);
        Assert.That(_map.world.camPos.X - released.X, Is.EqualTo(glide).Within(0.5));
    }

    /// <summary>A finger seldom leaves the map in the very frame of its last move.</summary>
    [Test]
    public void OnlyAMapThatMovesIsThrown([Values(30, 60, 144)] int framesPerSecond, [Values(0, 0.07f, 0.14f, 1)] float pause)
    {
        _map.controller.OnScreenPointerDown(Vector2.Zero);
        _map.controller.OnScreenBeginDrag(Vector2.Zero);
        _map.controller.OnScreenDrag(new Vector2(20, 0));
        // Time decides, not frames: a pause of 0.07 s is 10 frames at 144 per second and still
        // throws, while 0.14 s is only 4 frames at 30 and does not.
        for (var i = 0; i < (int)(pause * framesPerSecond); i++)
        {
            Loop.Step(1f / framesPerSecond);
            Run(frames: 1);
        }

        _map.controller.OnScreenDragEnd();
        Run(frames: 1);
        // The drag itself ends at -20, so anything below that is glide.
        Assert.That(_map.world.camPos.X < -20, Is.EqualTo(pause < 0.1f));
    }

    [Test]
    public void TouchStopsTheGlideAlsoWhileTheTutorialHoldsTheMap()
    {
        Drag(new Vector2(50, 0));
        _map.locks.AddLock(InputLockType.Tutorial);
        // The first drag would glide on from -50. The touch stops it, and the lock keeps these 400
        // from moving the camera.
        Drag(new Vector2(400, 0));
        Run(frames: 10);

        Assert.That(_map.world.camPos, Is.EqualTo(new Vector2(-50, 0)));
    }

    [Test]
    public void CameraNeverLooksBeyondTheMap()
    {
        // What the view itself covers is taken off, and upwards that is only 9/16 as much, so the
        // camera gets further up than sideways.
        const float edge = 2048 - 2048 / MapWorld.MaxMapScale;

        Drag(new Vector2(9000, -9000));
        Assert.That(_map.world.camPos.X, Is.EqualTo(-edge).Within(0.01));
        Assert.That(_map.world.camPos.Y, Is.EqualTo(2048 - 2048 * 9 / 16f / MapWorld.MaxMapScale).Within(0.01));
    }

    private void Drag(params ReadOnlySpan<Vector2> places)
    {
        _map.controller.OnScreenPointerDown(Vector2.Zero);
        _map.controller.OnScreenBeginDrag(Vector2.Zero);
        foreach (var place in places)
            _map.controller.OnScreenDrag(place);
        _map.controller.OnScreenDragEnd();
    }

    private void Run(int frames)
    {
        for (; frames > 0; frames--)
            _map.controller.Execute();
    }
}
