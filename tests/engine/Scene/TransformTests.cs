/*
 * Checks the arithmetic of Transform: world and local places under a parent, angles read back from
 * a rotation, and the order of siblings. Results that pass through rotations are compared within
 * Tolerance, since floats do not come back exactly.
 */
using System.Numerics;
using Vessel.Maths;
using Vessel.Scene;

namespace Vessel.Tests.Scene;

public sealed class TransformTests : SceneTests
{
    private const double Tolerance = 0.0001;

    private readonly Transform _parent = new SceneObject("Parent").transform;
    private readonly Transform _child = new SceneObject("Child").transform;

    [Test]
    public void ChildKeepsItsPlaceInTheWorldOrBelowTheParent()
    {
        (_parent.localPosition, _parent.localRotation, _parent.localScale) = (new Vector3(1, 2, 3), Projection.Euler(20, 70, 10), new Vector3(2));
        (_child.position, _child.rotation) = (new Vector3(-4, 5, 6), Projection.Euler(0, 30));

        // The world place is kept by default, so the local values change: under a parent of scale
        // 2 the child's scale becomes 1 / 2 = 0.5.
        _child.SetParent(_parent);
        AssertNear(_child.position, new Vector3(-4, 5, 6));
        AssertNear(_child.forward, Vector3.Transform(Vector3.UnitZ, Projection.Euler(0, 30)));
        AssertNear(_child.localScale, new Vector3(0.5f));

        _parent.localPosition += Vector3.UnitX;
        AssertNear(_child.position, new Vector3(-3, 5, 6));

        _child.SetParent(null, keepsWorldPlace: false);
        Assert.That(_child.position, Is.EqualTo(_child.localPosition));
    }

    /// <summary>
    /// Compares rotations and not angles, because different angles can describe the same rotation,
    /// above all at pitch 90. The absolute value is needed because a quaternion and its negative
    /// are one rotation.
    /// </summary>
    [TestCase(20, 70, 10)]
    [TestCase(-45, -170, 5)]
    [TestCase(90, 30, 0)]
    public void AnglesAreReadBack(float pitch, float yaw, float roll)
    {
        _child.localEuler = new Vector3(pitch, yaw, roll);
        var back = Projection.Euler(_child.localEuler.X, _child.localEuler.Y, _child.localEuler.Z);
        Assert.That(MathF.Abs(Quaternion.Dot(back, _child.localRotation)), Is.EqualTo(1).Within(Tolerance));
    }

    [Test]
    public void SiblingsKeepTheirOrder()
    {
        var parent = new SceneObject { children = { new SceneObject("a"), new SceneObject("b"), new SceneObject("c") } };
        // From a b c this makes b c a; moving c, now at index 1, to the front makes c b a.
        parent.children[0].transform.SetLast();
        parent.children[1].transform.siblingIndex = 0;
        Assert.That(parent.children.Select(child => child.name), Is.EqualTo(new[] { "c", "b", "a" }));
        Assert.That(() => parent.transform.SetParent(parent.children[0].transform), Throws.InvalidOperationException);
    }

    private static void AssertNear(Vector3 actual, Vector3 expected) =>
        Assert.That(Vector3.Distance(actual, expected), Is.LessThan(Tolerance), $"{actual} instead of {expected}");
}
