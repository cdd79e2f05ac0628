/*
 * Keeps an ordered list of points, each a component on its own scene object below the maker.
 * AddPoint and RemovePoint change list and scene together and keep the names in step with the
 * order. A PathPoint knows its owner and passes its own requests on to it, and PathWalker reads
 * the list by index.
 */
using System.Numerics;
using Vessel.Scene;

namespace TarvexLib;

/// <summary>A way through a scene. Its points are the objects below it.</summary>
public sealed class PathMaker : Component
{
    private readonly List<PathPoint> _points = [];

    public IReadOnlyList<PathPoint> points => _points;
    /// <summary>
    /// Needs at least one point; AddPoint checks the count before asking.
    /// </summary>
    public PathPoint lastPoint => _points[^1];

    /// <summary>Adds a point, at the place of the last one unless said otherwise.</summary>
    public PathPoint AddPoint(Vector3? position = null)
    {
        var place = position ?? (_points.Count > 0 ? lastPoint.transform.position : transform.position);
        var point = new SceneObject().Add(new PathPoint());
        point.transform.SetParent(transform);
        point.transform.position = place;
        _points.Add(point);
        // Called after the point is in the list, so that the count is its number: the first is
        // Point1, though its index is 0.
        point.Init(this, NameOf(_points.Count));
        return point;
    }

    public void RemovePoint(PathPoint point)
    {
        _points.Remove(point);
        point.sceneObject.DestroyNow();
        // Closes the gap in the names: without Point2, the former Point3 becomes Point2.
        for (var i = 0; i < _points.Count; i++)
            _points[i].Rename(NameOf(i + 1));
    }

    public void RemovePath()
    {
        transform.position = Vector3.Zero;
        foreach (var point in _points)
            point.sceneObject.DestroyNow();
        _points.Clear();
    }

    private static string NameOf(int number) => $"Point{number}";
}

public sealed class PathPoint : Component
{
    /// <summary>
    /// Null until Init has run, which AddPoint and RemoveThisPoint rely on.
    /// </summary>
    public PathMaker owner { get; private set; } = null!;

    public void Init(PathMaker maker, string name)
    {
        owner = maker;
        Rename(name);
    }

    public void Rename(string name) => sceneObject.name = name;
    public void AddPoint() => owner.AddPoint();
    public void RemoveThisPoint() => owner.RemovePoint(this);
}
