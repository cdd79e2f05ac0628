/*
 * Checks how a Viewpoint leads from world to screen and back, on a screen of 1280 by 720. Orbit
 * places the camera around a point before anything is asked of it.
 */
using System.Numerics;
using Vessel.Maths;

namespace Vessel.Tests.Maths;

public sealed class ViewpointTests
{
    private static readonly Vector2 Screen = new(1280, 720);

    [TestCase(0f)]
    [TestCase(8f, Description = "without perspective")]
    public void ScreenPointAndWorldPointLeadToEachOther(float flatSize)
    {
        var view = new Viewpoint { flatSize = flatSize };
        view.Orbit(new Vector3(3, 0, -2), pitch: 50, yaw: 45, distance: 17);
        // Lies at height 0, since the way back meets the ground at that height.
        var place = new Vector3(5, 0, 1);

        Assert.That(view.TryWorldToScreen(place, Screen, out var point), Is.True);
        Assert.That(view.ScreenRay(point, Screen).TryHitGround(0, out var hit), Is.True);
        Assert.That(Vector3.Distance(hit, place), Is.LessThan(0.01f));
    }

    [Test]
    public void RightIsRightAndFartherIsHigherInALeftHandedWorld()
    {
        var view = new Viewpoint();
        view.Orbit(default, pitch: 50, yaw: 0, distance: 17);

        view.TryWorldToScreen(Vector3.UnitX, Screen, out var right);
        view.TryWorldToScreen(Vector3.UnitZ, Screen, out var away);
        Assert.That(right.X, Is.GreaterThan(Screen.X / 2));
        // Screen Y grows downwards, so higher up means a smaller value.
        Assert.That(away.Y, Is.LessThan(Screen.Y / 2));
        // With yaw 0 the camera looks towards positive Z, so this point is behind it.
        Assert.That(view.TryWorldToScreen(view.position - Vector3.UnitZ * 30, Screen, out _), Is.False, "behind the camera");
    }
}
