using System.Numerics;

namespace TarvexLib;

/// <summary>The way of something thrown. What cannot be hit at its speed is reached in a straight line.</summary>
public readonly record struct Parabola
{
    private const float NoLength = 0.00001f;

    private readonly Vector3 _startPos;
    private readonly Vector3 _startVel;
    private readonly Vector3 _acceleration;

    // Seconds in the air.
    private readonly float _length;

    /// <param name="shortestSolution">The flat one of the two ways; otherwise the lob.</param>
    public Parabola(Vector3 start, Vector3 end, float speed, float gravity, bool shortestSolution)
    {
        var way = end - start;
        var planar = way with { Y = 0 };
        var (distance, square) = (planar.Length(), speed * speed);
        var fall = distance * gravity;
        var u = square * (square - 2 * gravity * way.Y) / (fall * fall) - 1;

        _startPos = start;
        if (distance <= NoLength || fall <= NoLength || u < 0)
        {
            (_startVel, _length) = (way, 1);
            return;
        }

        var tangent = square / fall + MathF.Sqrt(u) * (shortestSolution ? -1 : 1);
        var (sin, cos) = MathF.SinCos(MathF.Atan(tangent));
        _startVel = speed * (cos * planar / distance + sin * Vector3.UnitY);
        _acceleration = new Vector3(0, -gravity, 0);
        _length = distance / (speed * cos);
    }

    /// <param name="progress">The share of the flight, from 0 to 1.</param>
    public Vector3 GetPosition(float progress)
    {
        var time = Math.Clamp(progress, 0, 1) * _length;
        return _startPos + _startVel * time + _acceleration * time * time / 2;
    }

    /// <param name="time">In seconds of the flight, unlike a position's progress.</param>
    public Vector3 GetDirection(float time)
    {
        var velocity = _startVel + _acceleration * time;
        return velocity.Length() > NoLength ? Vector3.Normalize(velocity) : Vector3.Zero;
    }
}
