using System.Numerics;
using Ostrel;
using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>Finds the way to what the followed task wants here.</summary>
public sealed class ArenaTaskRouteSystem(ArenaWorld arenaWorld, ITarvexWorld world) : IStartupSystem, IExecuteSystem
{
    private const string AnchorSuffix = "_anchor";
    private const uint SearchSteps = 5000;
    private const int TicksToNextTry = 10;

    /// <summary>No route is shown to a place nearer than this.</summary>
    private static readonly Fixed NearDistance = 1;

    /// <summary>How near to the target a path must end: the target itself may block the rest.</summary>
    private static readonly Fixed ReachDistance = 2;

    private readonly List<FixedPoint> _path = [];
    private readonly Dictionary<string, string> _identToAnchor = [];
    private ArenaEntity _taskTargetPointer = null!;
    private int _ticksToWait;

    public void Startup() => _taskTargetPointer = arenaWorld.CreateArenaEntity();

    public void Execute()
    {
        var points = _taskTargetPointer.EnsureTaskTargetPointerComp().points;
        points.Clear();
        if (FindTarget() is not var (target, anchor))
            return;

        var me = arenaWorld.myAgent.GetPosition();
        if (me.DistanceTo(anchor) < NearDistance || !TryFindPath(me, anchor))
            return;

        // The last step leads to the thing itself.
        _path[^1] = target;
        foreach (var point in _path)
            points.Add(point.ToV3(ArenaView_DrawTaskRouteSystem.Height));
    }

    private bool TryFindPath(FixedPoint from, FixedPoint to)
    {
        var grid = arenaWorld.field.navGrid;
        _path.Clear();
        if (grid.Raycast(from, to, NavGridLayer.WalkIgnoreDialog).isOk)
        {
            _path.Add(from);
            _path.Add(to);
            return true;
        }

        // A search that fails takes longest, so it is not repeated in each tick.
        if (_ticksToWait-- > 0)
            return false;

        grid.Navigate(from, to, NavGridLayer.WalkIgnoreDialog, _path, SearchSteps);
        var isFound = _path.Count > 1 && _path[^1].DistanceTo(to) < ReachDistance;
        _ticksToWait = isFound ? 0 : TicksToNextTry;
        return isFound;
    }

    /// <summary>The thing, and the place in front of it.</summary>
    private (FixedPoint target, FixedPoint anchor)? FindTarget()
    {
        var spawns = arenaWorld.field.info.spawnInfoSubspace?.space;
        if (world.me.taskTarget is not { } taskTarget)
            return null;

        if (taskTarget.source == TaskTargetSource.SpawnSpace)
            return spawns?[taskTarget.id]?.placement is { } place ? (PositionOf(place), PositionOf(place)) : null;
        if (arenaWorld.field[taskTarget.id] is not { } entity)
            return null;

        var target = entity.GetPosition();
        return spawns?.FindByIdent(GetAnchorKey(entity))?.placement is { } front ? (target, PositionOf(front)) : (target, FindFront(entity) ?? target);
    }

    private string GetAnchorKey(ITarvexFieldEntity entity)
    {
        var ident = entity.ident?.name ?? "";
        if (!_identToAnchor.TryGetValue(ident, out var key))
            _identToAnchor.Add(ident, key = ident + AnchorSuffix);
        return key;
    }

    private FixedPoint? FindFront(ITarvexFieldEntity entity)
    {
        const float step = 0.3f;

        if (arenaWorld.GetArenaEntity(entity)?.instanceComp is not { sceneObject: { } thing, rotationRoot: { } root })
            return null;

        var front = (thing.transform.position + step * Vector3.Transform(Vector3.UnitZ, root.rotation)).XZ();
        return new FixedPoint((Fixed)front.X, (Fixed)front.Y);
    }

    private static FixedPoint PositionOf(ITarvexSpawnInfoPlacement place) => new(place.x, place.y);
}
