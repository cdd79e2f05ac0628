/*
 * Checks the line that leads from the target of a task to the player: hidden, of two points, or of
 * more. Enter builds a new arena, both systems and a wall before each case. A case then adds a
 * mob, makes it the target and runs the route system before the drawing one, and the LineRenderer
 * below the parent of the world shows the result.
 */
using Game.Tests.ui;
using Ostrel;
using Tarvex.Core;
using Vessel.Render;
using Vessel.Scene;

namespace Game.Tests.arena.guide;

public sealed class TaskRouteTests : ToolkitTests
{
    private TestArena _arena = null!;
    private ArenaTaskRouteSystem _route = null!;
    private ArenaView_DrawTaskRouteSystem _draw = null!;

    private LineRenderer line => _arena.world.parent!.sceneObject.GetBelow<LineRenderer>()!;

    [SetUp]
    public void Enter()
    {
        _arena = new TestArena();
        _arena.world.assetProvider.Add("TaskRoute", new Template("TaskRoute", () => new SceneObject { parts = { new LineRenderer() } }).sample);
        _route = new ArenaTaskRouteSystem(_arena.world, _arena.realm);
        _draw = new ArenaView_DrawTaskRouteSystem(_arena.world);
        _route.Startup();
        _draw.Startup();

        // Between the player and whoever stands further to the right; its lower end is free.
        _arena.field.grid.FillObstacle(
            new NavGridObstacle(new FixedPoint(12, 22), r: 0, size: new FixedPoint(Fixed.FromRaw(20), 14), FixedArea.Shape.Square, NavGridMask.Wall));
    }

    // The player stands at (10, 10).
    [TestCase(10.9f, 10f, "none")]
    [TestCase(5f, 10f, "straight")]
    [TestCase(14f, 10f, "bent")]
    public void TheLineLeadsToTheTarget(float x, float y, string way)
    {
        // At 10.9 the mob is only 0.9 away and no line is shown. At 5 nothing stands between. At
        // 14 the wall at x = 12 does, so the line needs more than two points.
        Follow(_arena.AddMob((Fixed)x, (Fixed)y));
        Run();
        Assert.That(!line.sceneObject.isActive ? "none" : line.points.Count == 2 ? "straight" : "bent", Is.EqualTo(way));
        if (way != "none")
            Assert.That((line.points[0].X, line.points[^1].X), Is.EqualTo((x, 10f)), "from the target to the player");
    }

    private void Follow(FieldEntity target) => _arena.realm.myUser.SetTaskTarget(target.id, TaskTargetSource.FieldSpace);

    private void Run()
    {
        _route.Execute();
        _draw.Execute();
    }
}
