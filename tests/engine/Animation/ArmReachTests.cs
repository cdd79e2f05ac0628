/*
 * Checks ArmReach.Solve by applying its two rotations to the joints, the lower one on top of the
 * upper, and measuring how far the hand ends from its goal.
 */
using System.Numerics;
using Vessel.Animation;

namespace Vessel.Tests.Animation;

public sealed class ArmReachTests
{
    private static readonly Vector3 Shoulder = new(0, 1.2f, 0);
    private static readonly Vector3 Elbow = new(0.02f, 0.95f, -0.02f);
    private static readonly Vector3 Hand = new(0, 0.7f, 0);

    /// <summary>
    /// Each half of the arm is about 0.252 long, so it reaches 0.503 and misses a goal 2 away by
    /// about 1.497.
    /// </summary>
    [TestCase(0.2f, 1.1f, 0.3f, 0f)]
    [TestCase(-0.1f, 1.3f, 0.1f, 0f)]
    [TestCase(0f, 1.2f, 2f, 1.498f, Description = "too far: a stretched arm")]
    public void HandArrivesAsFarAsTheArmReaches(float x, float y, float z, float missing)
    {
        var goal = new Vector3(x, y, z);
        var (upper, lower) = ArmReach.Solve(Shoulder, Elbow, Hand, goal);
        var elbow = Shoulder + Vector3.Transform(Elbow - Shoulder, upper);
        var hand = elbow + Vector3.Transform(Vector3.Transform(Hand - Elbow, upper), lower);
        Assert.That(Vector3.Distance(hand, goal), Is.EqualTo(missing).Within(0.005));
    }
}
