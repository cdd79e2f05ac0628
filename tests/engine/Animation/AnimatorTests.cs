/*
 * Drives an Animator through a table of two layers and checks the events, bone rotations and curve
 * values that come out. A test writes to the animator's values or a layer's weight, then Run steps
 * the loop frame by frame, and the Body layer's function turns those values into Moving or
 * Hitting. Clips, states and table are static and shared, while SetUp builds a fresh body, rig and
 * animator. A Witness beside the animator gathers events and can give the left hand a goal.
 */
using System.Numerics;
using Vessel.Animation;
using Vessel.Maths;
using Vessel.Scene;

namespace Vessel.Tests.Animation;

public sealed class AnimatorTests
{
    private const float Frame = 1 / 60f;

    private static readonly int Speed = AnimatorValues.IdOf("TestSpeed");
    private static readonly int Deed = AnimatorValues.IdOf("TestDeed");
    private static readonly int Enter = AnimatorValues.IdOf("TestEnter");
    private static readonly int Hold = AnimatorValues.IdOf("TestHold");

    private static readonly Clip Stand = new("Stand", 1, true, true, (_, _) => { });
    /// <summary>
    /// Walk turns the head by a fixed 40 degrees, so the head's yaw shows how much of Walk is in
    /// the pose. One round of the clip covers a stride of 2 units.
    /// </summary>
    private static readonly Clip Walk = new(
        "Walk", 1, true, true, (stance, _) => stance.pose.Turn(Bone.Head, 0, 40), new ClipCue(0.5f, "step")) { stride = 2 };
    /// <summary>
    /// Time reaches a clip as a share of its length: the arm ends at 90 degrees although the clip
    /// lasts only half a second.
    /// </summary>
    private static readonly Clip Hit = new(
        "Hit", 0.5f, false, false, (stance, time) => stance.pose.Turn(Bone.RightArm, time * 90), new ClipCue(0.4f, "fire"))
    {
        curves = [new ClipCurve("TestHold", _ => 1)],
    };

    private static readonly Clip Lift = new("Up", 1, true, false, (stance, _) => stance.pose.Turn(Bone.RightArm, -120));

    private static readonly AnimatorState Moving = new("Moving", new BlendClip(Stand, 0), new BlendClip(Walk, 2))
    {
        blendBy = "TestSpeed", fadeSeconds = 0.1f,
    };
    private static readonly AnimatorState Hitting = new("Hitting", Hit) { fadeSeconds = 0.1f, tag = "busy" };

    private static readonly AnimatorTable Table = new(
        Skeleton.Humanoid,
        new AnimatorLayer("Body", [Moving, Hitting], (layer, values) =>
        {
            var state = values[Deed] == 0 ? Moving : Hitting;
            // Take uses the trigger up, so Start runs once for each request and begins even the
            // current state anew, while Show leaves a state that is already playing alone.
            if (values.Take(Enter))
                layer.Start(state);
            else
                layer.Show(state);
        }),
        new AnimatorLayer("Grab", [new AnimatorState("Up", Lift)])
        {
            bones = [Bone.RightArm], weight = 0, isHolding = true,
        });

    private Witness _witness = null!;
    private Animator _animator = null!;

    [SetUp]
    public void SetUp()
    {
        var body = new SceneObject("Body");
        var rig = new SceneObject("Rig");
        rig.transform.SetParent(body.transform, keepsWorldPlace: false);
        _witness = body.Add<Witness>();
        _animator = body.Add<Animator>();
        (_animator.rig, _animator.table) = (rig.Add<Rig>().Build(Skeleton.Humanoid), Table);
    }

    [TearDown]
    public void TearDown() => _animator.sceneObject.DestroyNow();

    [Test]
    public void TriggerPlaysTheSameClipOnceMore()
    {
        (_animator.values[Deed], _animator.values[Enter]) = (1, 1);
        Run(1);
        Assert.That(_witness.events.Select(marked => marked.name), Is.EqualTo(new[] { "fire" }));

        Run(1);
        Assert.That(_witness.events, Has.Count.EqualTo(1), "nobody asked again");

        _animator.values[Enter] = 1;
        Run(1);
        Assert.That(_witness.events, Has.Count.EqualTo(2));
        Assert.That(_animator.layers[0].state.tag, Is.EqualTo("busy"));
    }

    [TestCase(0.5f, 0.25f)]
    [TestCase(2f, 1f)]
    public void StepsFollowTheWayWalkedAndTellTheirShareOfTheBlend(float speed, float weight)
    {
        _animator.values[Speed] = speed;
        // Two strides of 2 units take 4 / speed seconds, 8 at speed 0.5, and each stride passes
        // the cue once. Walk sits at 2 on the blend, so speed 0.5 gives it 0.5 / 2 = 0.25.
        Run(2 * 2 / speed);
        Assert.That(_witness.events, Has.Count.EqualTo(2));
        Assert.That(_witness.events[1].weight, Is.EqualTo(weight).Within(0.01));
    }

    [Test]
    public void PoseGlidesIntoTheNextState()
    {
        _animator.values[Speed] = 2;
        Run(0.5f);
        _animator.values[Deed] = 1;
        // Three frames are half of the 0.1 second fade, so about 20 of the 40 degrees should be
        // left.
        Run(0.05f);
        Assert.That(YawOf(Bone.Head), Is.InRange(10, 30));
        Run(0.1f);
        Assert.That(YawOf(Bone.Head), Is.EqualTo(0).Within(0.1));
    }

    [Test]
    public void HeldWeaponStepsBackWhileTheArmsAreNeeded()
    {
        _animator.layers[_animator.FindLayer("Grab")].weight = 1;
        Run(0.2f);
        var held = _animator.rig![Bone.RightArm].localRotation;
        Assert.That(Quaternion.Dot(held, Projection.Euler(-120, 0)), Is.EqualTo(1).Within(0.001));

        _animator.values[Deed] = 1;
        Run(1);
        // Grab still has weight 1 here, yet the arm must stand where Hit leaves it.
        Assert.That(Quaternion.Dot(_animator.rig[Bone.RightArm].localRotation, Projection.Euler(90, 0)), Is.EqualTo(1).Within(0.001));
        Assert.That(_animator.values[Hold], Is.EqualTo(1).Within(0.001), "the clip's own curve");
    }

    [Test]
    public void HandReachesItsGoalWhereverTheBodyStands()
    {
        _animator.transform.localPosition = new Vector3(10, 0, -4);
        _animator.transform.localRotation = Projection.Euler(0, 130);
        // The goal is fixed to the body and converted only after the move, so it stays within
        // reach wherever the body stands.
        _witness.goal = _animator.transform.ToWorld(new Vector3(-0.1f, 1.1f, 0.3f));
        Run(Frame);
        Assert.That(Vector3.Distance(_animator.rig![Bone.LeftHand].position, _witness.goal.Value), Is.LessThan(0.001));
    }

    [Test]
    public void SwitchedOffAnimatorLeavesTheBodyAsItIs()
    {
        _animator.values[Deed] = 1;
        Run(0.3f);
        _animator.isEnabled = false;
        var before = _animator.rig![Bone.RightArm].localRotation;
        Run(0.2f);
        Assert.That(_animator.rig[Bone.RightArm].localRotation, Is.EqualTo(before));

        (_animator.values[Deed], _animator.isEnabled) = (0, true);
        // One frame is far less than the 0.1 second fade, so zero means that Hitting is dropped at
        // once instead of fading out.
        Run(Frame);
        Assert.That(_animator.values[Hold], Is.Zero, "the hands have let go long since");
    }

    private float YawOf(Bone bone)
    {
        var forward = _animator.rig![bone].forward;
        return float.RadiansToDegrees(MathF.Atan2(forward.X, forward.Z));
    }

    /// <summary>
    /// Rounds to whole frames, since 0.05 / Frame may come out just above 3 and would then add a
    /// fourth.
    /// </summary>
    private static void Run(float seconds)
    {
        for (var frame = 0; frame < MathF.Round(seconds / Frame); frame++)
            Loop.Step(Frame);
    }

    private sealed class Witness : Component, IAnimatorListener
    {
        public List<AnimationEvent> events { get; } = [];
        public Vector3? goal;

        public void OnAnimatorEvent(in AnimationEvent marked) => events.Add(marked);

        public void OnAnimatorHands()
        {
            if (goal is { } place)
                (sceneObject.Get<Animator>()!.leftHand.position, sceneObject.Get<Animator>()!.leftHand.positionWeight) = (place, 1);
        }
    }
}
