/*
 * Carries its object along the points of a PathMaker at a steady speed. OnEnabled sets it on the
 * first point; OnUpdate then moves it until the last point is reached, and from there counts down
 * the rest and starts again at point 0. Progress is the index of the last point passed, and
 * positions are read from the points afresh, so points that move are followed.
 */
using System.Numerics;
using Ostrel;
using Vessel.Maths;
using Vessel.Scene;

namespace TarvexLib;

/// <summary>Walks a path from end to end, rests there and begins anew.</summary>
public sealed class PathWalker : Component
{
    private const float NoDistance = 0.00001f;

    /// <summary>
    /// 0 or less means that no rest has been drawn yet.
    /// </summary>
    private float _timeUntilRestart;
    private int _currentPassedPoint;

    public required PathMaker pathMaker { get; init; }

    /// <summary>Where the first lap begins. The others begin at point 0.</summary>
    public int firstPointOnStart { get; set; }

    /// <summary>Units a second.</summary>
    public float speed { get; set; }

    public bool shouldRotateToNextPoint { get; set; }

    /// <summary>Rests for a random time up to <see cref="maxDelay"/>.</summary>
    public bool isDelayRandomize { get; set; }

    public float minDelay { get; set; }
    public float maxDelay { get; set; }

    private int last => pathMaker.points.Count - 1;

    protected override void OnEnabled() => StartAt(firstPointOnStart);

    protected override void OnUpdate()
    {
        if (last < 1)
            QzInject.Resolve<IQzLogger>()!.LogError($"Bad path with name {pathMaker.sceneObject.name}. Add more points");
        else if (_currentPassedPoint < last)
            Move(speed * Time.deltaTime);
        else
            WaitForRestart();
    }

    private void StartAt(int point)
    {
        _timeUntilRestart = 0;
        // Must be an index of the path, since PlaceOf does not check it.
        _currentPassedPoint = point;
        if (last < 1)
            return;

        transform.position = PlaceOf(point);
        Turn();
    }

    private void Move(float left)
    {
        // One frame may cover several stretches: with 5 units to go and the next point 2 away, it
        // reaches that point and spends the other 3 beyond it.
        while (left > 0 && _currentPassedPoint < last)
        {
            var next = PlaceOf(_currentPassedPoint + 1);
            var distance = Vector3.Distance(transform.position, next);
            transform.position = Smoothing.MoveTowards(transform.position, next, left);
            // An exact hit returns too. The next update then finds a distance of 0, counts the
            // point as passed and goes on.
            if (left <= distance)
                return;

            left -= distance;
            _currentPassedPoint++;
            Turn();
        }
    }

    /// <summary>At the end it keeps looking along the last stretch.</summary>
    private void Turn()
    {
        // The last point has no successor, so the stretch before it is used. This needs at least
        // two points, which the callers make sure of.
        var from = Math.Min(_currentPassedPoint, last - 1);
        var way = PlaceOf(from + 1) - PlaceOf(from);
        if (shouldRotateToNextPoint && way.Length() > NoDistance)
            transform.rotation = Projection.LookAlong(way);
    }

    private void WaitForRestart()
    {
        // Draws the rest once, on the first update at the end. Without any delay, the same update
        // already starts the next lap.
        if (_timeUntilRestart <= 0)
            _timeUntilRestart = isDelayRandomize ? float.Lerp(minDelay, maxDelay, Random.Shared.NextSingle()) : minDelay;

        _timeUntilRestart -= Time.deltaTime;
        if (_timeUntilRestart <= 0)
            StartAt(0);
    }

    private Vector3 PlaceOf(int point) => pathMaker.points[point].transform.position;
}
