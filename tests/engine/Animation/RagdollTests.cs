using System.Numerics;
using Vessel.Animation;
using Vessel.Scene;

namespace Vessel.Tests.Animation;

public sealed class RagdollTests
{
    private Rig _rig = null!;
    private Ragdoll _ragdoll = null!;

    [SetUp]
    public void SetUp()
    {
        var rig = new SceneObject("Rig");
        rig.transform.SetParent(new SceneObject("Body").transform, keepsWorldPlace: false);
        _rig = rig.Add<Rig>().Build(Skeleton.Humanoid);
        _ragdoll = new Ragdoll(_rig);
    }

    [TearDown]
    public void TearDown() => _rig.transform.parent!.sceneObject.DestroyNow();

    [Test]
    public void AFallBeginsInThePoseOfTheMoment()
    {
        var stance = new Stance();
        stance.pose.Turn(Bone.Chest, 10, 28);
        stance.pose.Turn(Bone.Head, -8, -28);
        stance.pose.Turn(Bone.RightArm, -70, 20);
        stance.pose.Turn(Bone.RightHand, -60, 0, 40);
        _rig.Show(stance);
        var before = Array.ConvertAll(_rig.bones, bone => (bone.position, bone.rotation));

        _ragdoll.Begin(RagdollPart.Humanoid, _ => Vector3.Zero);
        foreach (var (bone, (position, rotation)) in _rig.bones.Zip(before))
        {
            Assert.That(Vector3.Distance(bone.position, position), Is.LessThan(0.01f), bone.sceneObject.name);
            Assert.That(MathF.Abs(Quaternion.Dot(bone.rotation, rotation)), Is.GreaterThan(0.999f), bone.sceneObject.name);
        }
    }

    [TestCase(30)]
    [TestCase(50)]
    [TestCase(60)]
    [TestCase(144)]
    public void ABodyFliesEvenlyAtAnyFrameRate(int frames)
    {
        const float speed = 4;

        _ragdoll.Begin(RagdollPart.Humanoid, _ => new Vector3(speed, 3, 0));
        for (var i = 0; i < frames / 4; i++)
        {
            // Frames are never quite as long as they should be.
            var seconds = (i % 2 == 0 ? 0.95f : 1.05f) / frames;
            var before = _rig[Bone.Hips].position.X;
            _ragdoll.Step(seconds);
            Assert.That((_rig[Bone.Hips].position.X - before) / seconds, Is.EqualTo(speed).Within(0.2f * speed), $"frame {i}");
        }
    }
}
