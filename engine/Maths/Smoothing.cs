/*
 * Moves a value towards its target by one step per call. Damp follows a spring, whose velocity the
 * caller must hand back unchanged at the next call, while MoveTowards keeps no state and is
 * limited by a largest step. The float and Vector3 springs take their constants from SpringOf and
 * end exactly on the target when a step would pass it.
 */
using System.Numerics;

namespace Vessel.Maths;

/// <summary>Ways to reach a value over several frames.</summary>
public static class Smoothing
{
    /// <summary>
    /// One step of a critically damped spring: it arrives after about twice <paramref name="smoothTime"/> and never passes the target.
    /// </summary>
    /// <param name="velocity">Kept by the caller between the steps.</param>
    public static float Damp(float current, float target, ref float velocity, float smoothTime, float deltaTime)
    {
        var (speed, decay) = SpringOf(smoothTime, deltaTime);
        var change = current - target;
        // Uses the old velocity, so it must come before the next line overwrites it.
        var step = (velocity + speed * change) * deltaTime;
        velocity = (velocity - speed * step) * decay;
        var next = target + (change + step) * decay;
        // A positive product means that the step went past: from 0 to 10 with next at 10.5 gives
        // 10 * 0.5 = 5, so the value stops at 10 with no velocity left.
        if ((target - current) * (next - target) <= 0)
            return next;

        velocity = 0;
        return target;
    }

    public static Vector2 Damp(Vector2 current, Vector2 target, ref Vector2 velocity, float smoothTime, float deltaTime)
    {
        // Z is 0 in all three vectors and stays so. Passing the target is judged for both axes
        // together, not for each alone.
        var wide = new Vector3(velocity, 0);
        var next = Damp(new Vector3(current, 0), new Vector3(target, 0), ref wide, smoothTime, deltaTime);
        velocity = new Vector2(wide.X, wide.Y);
        return new Vector2(next.X, next.Y);
    }

    public static Vector3 Damp(Vector3 current, Vector3 target, ref Vector3 velocity, float smoothTime, float deltaTime)
    {
        var (speed, decay) = SpringOf(smoothTime, deltaTime);
        var change = current - target;
        var step = (velocity + speed * change) * deltaTime;
        velocity = (velocity - speed * step) * decay;
        var next = target + (change + step) * decay;
        if (Vector3.Dot(target - current, next - target) <= 0)
            return next;

        velocity = Vector3.Zero;
        return target;
    }

    public static float MoveTowards(float current, float target, float step) =>
        MathF.Abs(target - current) <= step ? target : current + MathF.Sign(target - current) * step;

    public static Vector3 MoveTowards(Vector3 current, Vector3 target, float step)
    {
        var way = target - current;
        var distance = way.Length();
        // The test for 0 matters when step is negative: the first test then fails, and 0 / 0 would
        // give NaN.
        return distance <= step || distance == 0 ? target : current + way / distance * step;
    }

    // The decay is a close and cheap stand-in for exp(-x).
    private static (float speed, float decay) SpringOf(float smoothTime, float deltaTime)
    {
        // The lower limit keeps the speed finite, at most 20000, when smoothTime is 0.
        var speed = 2 / MathF.Max(0.0001f, smoothTime);
        var x = speed * deltaTime;
        return (speed, 1 / (1 + x + 0.48f * x * x + 0.235f * x * x * x));
    }
}
