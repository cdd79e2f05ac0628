/*
 * Checks how the arena camera moves between following, building, talking and a fixed dialog shot.
 * Enter builds a pivot with an eye below it, starts the camera system and lets it settle for a
 * second. The tests then change the game mode, the dialog or the follow target and call Pass,
 * which steps time and executes the camera frame by frame. The pivot carries the place and the
 * tilt, while the distance is the eye's negative local Z.
 */
using System.Numerics;
using Tarvex.Core;
using Vessel.Render;
using Vessel.Scene;

namespace Game.Tests.arena;

public sealed class CameraTests : ui.ToolkitTests
{
    /// <summary>
    /// Joins the dialog to its shot: dialog 1 gets this ident and the shot object gets the same
    /// name. If they differed, the camera would have no place to fly to.
    /// </summary>
    private const string Shot = "guru";

    private TestArena _arena = null!;
    private Transform _pivot = null!;
    private Transform _eye = null!;
    private ArenaView_CameraSystem _camera = null!;

    [SetUp]
    public void Enter()
    {
        _arena = new TestArena();
        ((TarvexRefsWorld)_arena.world.refs).dialogInfoSpace.EnsureEntity(1).SetIdent(Shot);
        new ArenaCreateSystem(_arena.world).Execute();
        // The expected pivot positions in the tests are taken from this spot.
        _arena.world.meArena!.instanceComp!.sceneObject!.transform.position = new Vector3(10, 0, 10);

        var eye = new SceneObject("Eye") { parts = { new Camera() } };
        var pivot = new SceneObject("Pivot") { children = { eye } };
        (_pivot, _eye) = (pivot.transform, eye.transform);
        // The flight in takes 2 seconds and the flight out 4, which the dialog test probes shortly
        // before and at or after each end.
        var shot = new SceneObject(Shot) { parts = { new CameraShotView { inTime = 2, outTime = 4 } } };
        shot.transform.position = new Vector3(3, 2, 1);
        var location = new LocationView { shotViews = new SceneObject { children = { shot } } };
        _ = new SceneObject { parts = { location } };
        location.EnsureCreated();

        _camera = new ArenaView_CameraSystem(
            _arena.world, _arena.world.camFollowEntity, location, new CameraParams(12, 50), new(eye.Get<Camera>()!, _eye, _pivot));
        _camera.Startup();
        Pass(1);
    }

    /// <summary>
    /// The climb from 12 to 20 takes 0.45 seconds: nothing at 0, halfway at 16 after 0.225, and the
    /// angle stays at 50 throughout.
    /// </summary>
    [TestCase(0, 12, 50)]
    [TestCase(0.225f, 16, 50)]
    [TestCase(0.45f, 20, 50)]
    public void ItRisesForWhoeverBuilds(float seconds, float height, float angle)
    {
        _arena.world.SetGameMode(ArenaGameMode.BuildingBuild);
        Pass(seconds);

        Assert.That((-_eye.localPosition.Z, _pivot.localEuler.X), Is.EqualTo((height, angle)).Using<float>(Near));
    }

    [Test]
    public void ItGlidesBackToThePlayerWhoHasBuilt()
    {
        _arena.world.SetGameMode(ArenaGameMode.BuildingBuild);
        // The target is 8 to the side of the player, so halfway back the pivot is at 14, between
        // 18 and 10.
        _arena.world.camFollowEntity.SetStaticPlacement(new ArenaPlacement(new Vector2(18, 10), 0));
        Pass(1);
        _arena.world.SetGameMode(ArenaGameMode.Battle);
        Pass(0.225f);
        Assert.That(_pivot.position, Is.EqualTo(new Vector3(14, 0, 10)).Using<Vector3>((a, b) => Vector3.Distance(a, b) < 0.1f), "halfway");
        Pass(0.225f);
        Assert.That(_pivot.position, Is.EqualTo(new Vector3(10, 0, 10)));
    }

    [Test]
    public void ItFollowsThePlayerAndComesNearerForATalk()
    {
        Assert.That((_pivot.position, -_eye.localPosition.Z), Is.EqualTo((new Vector3(10, 0, 10), 12f)));
        _arena.world.SetGameMode(ArenaGameMode.Dialog);
        Pass(0.45f);
        // For a talk the distance falls by a tenth, from 12 to 10.8, and the angle from 50 to
        // 42.5.
        Assert.That((-_eye.localPosition.Z, _pivot.localEuler.X), Is.EqualTo((10.8f, 42.5f)).Using<float>(Near));
    }

    [Test]
    public void ItFliesToThePlaceFromWhichADialogIsWatchedAndBack()
    {
        _arena.world.SetDialog(1);
        _arena.world.SetGameMode(ArenaGameMode.Dialog);
        Pass(1.9f);
        Assert.That(Vector3.Distance(_eye.position, new Vector3(3, 2, 1)), Is.GreaterThan(0.05f));
        Pass(0.1f);
        Assert.That(Vector3.Distance(_eye.position, new Vector3(3, 2, 1)), Is.LessThan(0.01f));

        _arena.world.SetDialog(0);
        _arena.world.SetGameMode(ArenaGameMode.Battle);
        // One tenth short of the 4 seconds it must still be on its way; the next 0.2 go past the
        // end, where place and rotation must be exactly those of rest.
        Pass(3.9f);
        Assert.That(_eye.localPosition, Is.Not.EqualTo(new Vector3(0, 0, -12)));
        Pass(0.2f);
        Assert.That((_eye.localPosition, _eye.localRotation), Is.EqualTo((new Vector3(0, 0, -12), Quaternion.Identity)));
    }

    private static bool Near(float a, float b) => MathF.Abs(a - b) < 0.01f;

    private void Pass(float seconds)
    {
        const float frame = 0.025f;

        // Rounded, because the division may land just beside a whole number; 0.45 seconds make 18
        // frames and 0 makes none. Time is stepped before the camera executes, so that it sees the
        // new frame.
        for (var i = 0; i < MathF.Round(seconds / frame); i++)
        {
            Loop.Step(frame);
            _camera.Execute();
        }
    }
}
