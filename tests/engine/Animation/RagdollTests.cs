/*
 * Puts a humanoid rig through a Ragdoll: the start from a pose, the flight, and the return to an
 * Animator. Begin takes the parts and a function that gives each its first velocity, then every
 * Step moves the bones of the rig. The tests call Step themselves, so no scene loop runs and the
 * frame times are theirs to choose.
 */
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
        // Places are copied out as values first, because Begin and Step work on these same bones.
        var before = Array.ConvertAll(_rig.bones, bone => (bone.position, bone.rotation));

        _ragdoll.Begin(RagdollPart.Humanoid, _ => Vector3.Zero);
        foreach (var (bone, (position, rotation)) in _rig.bones.Zip(before))
        {
            Assert.That(Vector3.Distance(bone.position, position), Is.LessThan(0.01f), bone.sceneObject.name);
            // A quaternion and its negative are the same rotation, hence the absolute value.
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
            // Each frame's travel is divided by its own length, so a single uneven frame shows.
            // Moving in fixed steps alone would make some frames stand still and others jump. Only
            // X is measured, as gravity changes Y.
            Assert.That((_rig[Bone.Hips].position.X - before) / seconds, Is.EqualTo(speed).Within(0.2f * speed), $"frame {i}");
        }
    }

    [Test]
    public void ABodyIsTakenOverAsItLies()
    {
        var animator = _rig.transform.parent!.sceneObject.Add<Animator>();
        var standing = new AnimatorState("Stand", new Clip("Stand", 1, true, false, (_, _) => { })) { fadeSeconds = 1 };
        (animator.rig, animator.table) = (_rig, new AnimatorTable(Skeleton.Humanoid, new AnimatorLayer("Body", [standing])));
        foreach (var push in new[] { new Vector3(2, 0, 0), new Vector3(0, 0, 3), new Vector3(-1, 0, -3) })
        {
            // Two seconds outlast the fade of 1 second, so each push starts from a standing body
            // and not from the last fall.
            animator.Step(2);
            _ragdoll.Begin(RagdollPart.Humanoid, part => part.bone <= Bone.Head ? push : Vector3.Zero);
            for (var i = 0; i < 240; i++)
                _ragdoll.Step(1 / 60f);
            _rig.transform.localScale = new Vector3(1.1f, 0.3f, 1.1f);
            var lying = Array.ConvertAll(_rig.bones, bone => bone.position);
            Assert.That(lying.Max(place => place.Y), Is.LessThan(0.3f));

            animator.TakeOverLying();
            animator.Play("Stand");
            // After a thousandth of the fade the pose must still be nearly the one that lay there,
            // even on the flattened rig.
            animator.Step(0.001f);
            Assert.That(_rig.bones.Zip(lying, (bone, place) => Vector3.Distance(bone.position, place)).Max(), Is.LessThan(0.12f));
        }
    }
}
