using System.Numerics;
using Ostrel;
using TarvexLib;
using Vessel.Render;

namespace Game;

/// <summary>Draws the way to the task's target on the ground, with its corners cut.</summary>
public sealed class ArenaView_DrawTaskRouteSystem(ArenaWorld arenaWorld) : IStartupSystem, IExecuteSystem
{
    public const float Height = 0.3f;

    // Where a corner is cut: shares of the way from it to its neighbours.
    private const float OffsetSidePointsFromCorner = 0.3f;
    private const float OffsetMiddlePointsFromCorner = 0.2f;

    private readonly Space<ArenaSpace, ArenaEntity>.Group _ttGroup = arenaWorld.arenaSpace.GetGroup<ArenaTaskTargetPointerComponent>();
    private LineRenderer _taskTargetPointer = null!;

    public void Startup()
    {
        var route = arenaWorld.assetProvider.Get(Const.FetchablesAssets.Templates.TaskRoute)!.Copy(arenaWorld.parent);
        route.SetActive(false);
        _taskTargetPointer = route.Get<LineRenderer>()!;
    }

    public void Execute()
    {
        foreach (var entity in _ttGroup)
        {
            var points = entity.taskTargetPointerComp!.points;
            _taskTargetPointer.SetSafeActive(points.Count > 1);
            if (points.Count < 2)
                continue;

            var start = arenaWorld.meArena?.instanceComp?.sceneObject?.transform.position ?? points[0];
            Draw(points, start with { Y = Height });
        }
    }

    /// <param name="start">Where the player is seen, a little behind the predicted position.</param>
    private void Draw(List<Vector3> points, Vector3 start)
    {
        var line = _taskTargetPointer.points;
        line.Clear();
        line.Add(start);
        var last = start;
        for (var i = 1; i < points.Count - 1; i++)
        {
            var (corner, next) = (points[i], points[i + 1]);
            line.Add(Vector3.Lerp(corner, last, OffsetSidePointsFromCorner));
            line.Add(Vector3.Lerp(corner, (last + next) / 2, OffsetMiddlePointsFromCorner));
            last = Vector3.Lerp(corner, next, OffsetSidePointsFromCorner);
            line.Add(last);
        }

        line.Add(points[^1]);
        line.Reverse();
    }
}
