/*
 * Checks that Smoothing.Damp and MoveTowards come to their target and do not go past it.
 */
using System.Numerics;
using Vessel.Maths;

namespace Vessel.Tests.Maths;

public sealed class SmoothingTests
{
    [TestCase(0f, 1f)]
    [TestCase(5f, -2f)]
    public void DampedValueArrivesWithoutPassingTheTarget(float from, float to)
    {
        var (value, velocity) = (from, 0f);
        for (var i = 0; i < 60; i++)
        {
            value = Smoothing.Damp(value, to, ref velocity, smoothTime: 0.15f, deltaTime: 1 / 60f);
            // The sign makes the distance left positive in both directions, so below zero means
            // past the target, bar rounding.
            Assert.That((to - value) * MathF.Sign(to - from), Is.GreaterThanOrEqualTo(-1e-6f));
        }

        Assert.That(value, Is.EqualTo(to).Within(0.001));
    }

    [Test]
    public void SpeedThatWouldOvershootEndsExactlyAtTheTarget()
    {
        var velocity = new Vector3(100, 0, 0);
        var place = Smoothing.Damp(default, Vector3.UnitX, ref velocity, 0.1f, 0.1f);
        // Velocity has to be cleared too, or the next call would carry the value on.
        Assert.That((place, velocity), Is.EqualTo((Vector3.UnitX, Vector3.Zero)));
    }

    /// <summary>
    /// The step is a plain size and the direction comes from the target, so 4 towards 1 gives 3.
    /// </summary>
    [TestCase(0f, 10f, 3f, 3f)]
    [TestCase(9f, 10f, 3f, 10f)]
    [TestCase(4f, 1f, 1f, 3f)]
    public void MoveTowardsStopsAtTheTarget(float from, float to, float step, float result) =>
        Assert.That(Smoothing.MoveTowards(from, to, step), Is.EqualTo(result));
}
