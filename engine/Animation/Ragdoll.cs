/*
 * Simulates a fall with points at the joints and turns the result back into bone rotations. Begin
 * reads the rig's pose and has to run before Step. Step advances the points by fixed steps, in
 * which sticks keep their distances and the ground stops them, then Show poses the rig between the
 * last two steps. All places are relative to the rig's parent, whose height 0 is the ground.
 */
using System.Numerics;
using Vessel.Scene;

namespace Vessel.Animation;

/// <summary>A weight at the joint where a bone begins.</summary>
/// <param name="radius">How near to the ground it comes.</param>
public readonly record struct RagdollPart(Bone bone, float mass, float radius)
{
    /// <summary>
    /// Between two joints only the ratio of the masses counts, since Hold shares each correction
    /// out by it.
    /// </summary>
    public static readonly RagdollPart[] Humanoid =
    [
        new(Bone.Hips, 4, 0.24f), new(Bone.Chest, 4, 0.22f), new(Bone.Head, 2, 0.2f),
        new(Bone.LeftArm, 1, 0.12f), new(Bone.LeftForearm, 0.5f, 0.08f), new(Bone.LeftHand, 0.4f, 0.08f),
        new(Bone.RightArm, 1, 0.12f), new(Bone.RightForearm, 0.5f, 0.08f), new(Bone.RightHand, 0.4f, 0.08f),
        new(Bone.LeftThigh, 1.5f, 0.16f), new(Bone.LeftShin, 0.8f, 0.1f), new(Bone.LeftFoot, 0.5f, 0.08f),
        new(Bone.RightThigh, 1.5f, 0.16f), new(Bone.RightShin, 0.8f, 0.1f), new(Bone.RightFoot, 0.5f, 0.08f),
    ];
}

/// <summary>
/// Lets a humanoid fall on even ground: weights at its joints that the bones hold together. Its animator has to rest meanwhile.
/// </summary>
public sealed class Ragdoll(Rig rig)
{
    private const float Gravity = 9.8f;
    private const float StepSeconds = 1 / 60f;
    /// <summary>
    /// After a long frame the fall lags behind instead of costing ever more steps.
    /// </summary>
    private const int MaxSteps = 4;
    /// <summary>
    /// Mending one stick pulls at its neighbours, so a single pass wouldn't hold them all.
    /// </summary>
    private const int Passes = 8;
    private const float Drag = 0.99f;
    /// <summary>
    /// Lost each time a point is pushed out of the ground, which can happen in every pass: after 8
    /// of them about a tenth of the slide is left.
    /// </summary>
    private const float Friction = 0.25f;
    // Joints don't tell how hands and feet are bent. As a limb goes limp, they straighten within this time.
    private const float LimpSeconds = 0.3f;
    /// <summary>
    /// An extra point above the head, without a bone. It shows which way the head leans, as no
    /// joint follows there.
    /// </summary>
    private const int Crown = Skeleton.BoneCount;
    private const float CrownHeight = 0.4f;

    /// <summary>
    /// Lengths come from the skeleton's rest pose, not from the rig. Sticks across the trunk keep
    /// it from folding, and the one from chest to crown is as long as its two parts together, which
    /// keeps the neck straight.
    /// </summary>
    private static readonly (int a, int b, float length)[] Sticks =
    [
        .. new (Bone, Bone)[]
        {
            (Bone.Hips, Bone.Chest), (Bone.Chest, Bone.Head), (Bone.Hips, Bone.Head),
            (Bone.LeftArm, Bone.RightArm), (Bone.Chest, Bone.LeftArm), (Bone.Chest, Bone.RightArm), (Bone.Head, Bone.LeftArm),
            (Bone.Head, Bone.RightArm), (Bone.LeftThigh, Bone.RightThigh), (Bone.Hips, Bone.LeftThigh), (Bone.Hips, Bone.RightThigh),
            (Bone.Chest, Bone.LeftThigh), (Bone.Chest, Bone.RightThigh),
            (Bone.LeftArm, Bone.LeftForearm), (Bone.LeftForearm, Bone.LeftHand), (Bone.RightArm, Bone.RightForearm),
            (Bone.RightForearm, Bone.RightHand), (Bone.LeftThigh, Bone.LeftShin), (Bone.LeftShin, Bone.LeftFoot),
            (Bone.RightThigh, Bone.RightShin), (Bone.RightShin, Bone.RightFoot),
        }.Select(stick => ((int)stick.Item1, (int)stick.Item2, Vector3.Distance(Skeleton.JointOf(stick.Item1), Skeleton.JointOf(stick.Item2)))),
        ((int)Bone.Head, Crown, CrownHeight),
        ((int)Bone.Chest, Crown, CrownHeight + Vector3.Distance(Skeleton.JointOf(Bone.Chest), Skeleton.JointOf(Bone.Head))),
    ];

    // Relative to what the rig hangs below. The crown comes after the joints.
    private readonly Vector3[] _places = new Vector3[Skeleton.BoneCount + 1];
    /// <summary>
    /// Where each point was a step ago. There is no stored velocity: the difference to the present
    /// place is the way per step.
    /// </summary>
    private readonly Vector3[] _before = new Vector3[Skeleton.BoneCount + 1];
    /// <summary>
    /// Kept apart from the places before, because Land changes those to brake a point.
    /// </summary>
    private readonly Vector3[] _last = new Vector3[Skeleton.BoneCount + 1];
    private readonly Vector3[] _shown = new Vector3[Skeleton.BoneCount + 1];
    private readonly float[] _lightness = new float[Skeleton.BoneCount + 1];
    private readonly float[] _radii = new float[Skeleton.BoneCount + 1];
    private readonly Quaternion[] _turns = new Quaternion[Skeleton.BoneCount];
    /// <summary>
    /// What the joints can't tell about a bone's rotation, such as its twist; applied before its
    /// turn.
    /// </summary>
    private readonly Quaternion[] _bends = new Quaternion[Skeleton.BoneCount];
    private float _stiffness;
    // By how much the last step is ahead of the shown moment: frames seldom last as long as steps.
    private float _ahead;

    /// <summary>
    /// The rig must hang below something.
    /// </summary>
    private Transform ground => rig.transform.parent!;

    /// <summary>Takes the body over in its present pose.</summary>
    /// <param name="velocityOf">In the world.</param>
    public void Begin(IReadOnlyList<RagdollPart> parts, Func<RagdollPart, Vector3> velocityOf)
    {
        var toGround = Quaternion.Inverse(ground.rotation);
        foreach (var part in parts)
        {
            var i = (int)part.bone;
            _places[i] = ground.ToLocal(rig.bones[i].position);
            // At 3 m/s a point starts 0.05 m ahead of its earlier place.
            _before[i] = _places[i] - Vector3.Transform(velocityOf(part), toGround) * StepSeconds;
            (_lightness[i], _radii[i]) = (1 / part.mass, part.radius);
        }

        const int head = (int)Bone.Head;
        _places[Crown] = ground.ToLocal(rig.bones[head].ToWorld(new Vector3(0, CrownHeight, 0)));
        _before[Crown] = _places[Crown] - (_places[head] - _before[head]);
        (_lightness[Crown], _radii[Crown], _ahead) = (_lightness[head], _radii[head], 0);
        // For now these hold whole rotations. They must be read before Show overwrites the rig.
        for (var i = 0; i < _bends.Length; i++)
            _bends[i] = Quaternion.Concatenate(rig.bones[i].rotation, toGround);
        (rig.transform.localRotation, rig.transform.localScale, _stiffness) = (Quaternion.Identity, Vector3.One, 0);
        // Without stiffness this only serves to find the turns, which are then taken out of the
        // rotations, so that bend and turn together give the pose that the body had.
        Show();
        for (var i = 0; i < _bends.Length; i++)
            _bends[i] = Quaternion.Concatenate(_bends[i], Quaternion.Inverse(_turns[i]));
        _stiffness = 1;
        Show();
    }

    public void Step(float seconds)
    {
        // From 0, a frame of 0.025 s leads to two steps and leaves 0.0083 s ahead, so the pose
        // shown is halfway between them.
        _ahead -= MathF.Min(seconds, MaxSteps * StepSeconds);
        for (; _ahead < 0; _ahead += StepSeconds)
            Advance();
        _stiffness = MathF.Max(0, _stiffness - seconds / LimpSeconds);
        Show();
    }

    private void Advance()
    {
        _places.CopyTo(_last, 0);
        var fall = new Vector3(0, -Gravity * StepSeconds * StepSeconds, 0);
        for (var i = 0; i < _places.Length; i++)
        {
            // About 55% of the speed is left after 60 steps.
            var way = (_places[i] - _before[i]) * Drag;
            _before[i] = _places[i];
            _places[i] += way + fall;
        }

        for (var pass = 0; pass < Passes; pass++)
        {
            foreach (var (a, b, length) in Sticks)
                Hold(a, b, length);
            // The ground comes last in a pass, so no point ends a step below it, even if a stick
            // is then a little off.
            for (var i = 0; i < _places.Length; i++)
                Land(i);
        }
    }

    private void Hold(int a, int b, float length)
    {
        var way = _places[b] - _places[a];
        var distance = MathF.Max(way.Length(), 0.0001f);
        // The lighter end moves further. With masses 4 and 1 and a stick of 1 m stretched to 1.2
        // m, the ends move 0.04 and 0.16 m.
        var change = way * ((distance - length) / distance / (_lightness[a] + _lightness[b]));
        _places[a] += change * _lightness[a];
        _places[b] -= change * _lightness[b];
    }

    private void Land(int i)
    {
        if (_places[i].Y >= _radii[i])
            return;

        _places[i].Y = _radii[i];
        // Neither does it spring up again nor slide far.
        _before[i] = Vector3.Lerp(_before[i], _places[i], Friction) with { Y = _radii[i] };
    }

    private void Show()
    {
        // With nothing ahead this is the newest place; the further ahead, the nearer to the one
        // before.
        for (var i = 0; i < _shown.Length; i++)
            _shown[i] = Vector3.Lerp(_places[i], _last[i], _ahead / StepSeconds);

        // The rig stays where the body is, since its place decides whether one can see it.
        var hips = _shown[0];
        (rig.transform.localPosition, rig.bones[0].localPosition) = (hips with { Y = 0 }, new Vector3(0, hips.Y, 0));
        _turns[(int)Bone.Hips] = Basis(Bone.LeftThigh, Bone.RightThigh, _shown[(int)Bone.Chest] - hips);
        _turns[(int)Bone.Chest] = Basis(Bone.LeftArm, Bone.RightArm, _shown[(int)Bone.Head] - _shown[(int)Bone.Chest]);
        // The crown gives only the direction upwards, so the shoulders decide where the head
        // faces.
        _turns[(int)Bone.Head] = Basis(Bone.LeftArm, Bone.RightArm, _shown[Crown] - _shown[(int)Bone.Head]);
        foreach (var limb in (ReadOnlySpan<Bone>)[Bone.LeftArm, Bone.RightArm, Bone.LeftThigh, Bone.RightThigh])
        {
            // Each call needs the turn of the bone's parent, so the trunk comes first and limbs go
            // from the inside out. This relies on a limb's three bones having consecutive numbers.
            Point(limb);
            Point(limb + 1);
            _turns[(int)limb + 2] = _turns[(int)limb + 1];
        }

        // Turns are relative to the ground, local rotations to the parent, whose turn is therefore
        // taken out again.
        for (var i = 0; i < _turns.Length; i++)
            rig.bones[i].localRotation = Quaternion.Concatenate(TurnOf(i), Quaternion.Inverse(TurnOf(rig.skeleton.bones[i].parent)));
    }

    private Quaternion Basis(Bone left, Bone right, Vector3 up)
    {
        var y = Vector3.Normalize(up);
        // Up is kept exactly and the line from left to right is squared to it, so the two must not
        // be parallel.
        var z = Vector3.Normalize(Vector3.Cross(_shown[(int)right] - _shown[(int)left], y));
        var x = Vector3.Cross(y, z);
        return Quaternion.CreateFromRotationMatrix(new Matrix4x4(x.X, x.Y, x.Z, 0, y.X, y.Y, y.Z, 0, z.X, z.Y, z.Z, 0, 0, 0, 0, 1));
    }

    /// <summary>Turns a bone towards the next one.</summary>
    private void Point(Bone bone)
    {
        var above = _turns[rig.skeleton.bones[(int)bone].parent];
        // Where the next joint would lie if this bone only followed its parent. The shortest turn
        // from there adds no twist.
        var before = Vector3.Transform(rig.skeleton.OffsetOf((int)bone + 1), above);
        _turns[(int)bone] = Quaternion.Concatenate(above, ArmReach.Between(before, _shown[(int)bone + 1] - _shown[(int)bone]));
    }

    /// <summary>
    /// At full stiffness the bend from the beginning counts wholly, at 0 only what the joints tell.
    /// </summary>
    private Quaternion TurnOf(int bone) => bone == Skeleton.None
        ? Quaternion.Identity
        : Quaternion.Concatenate(Quaternion.Slerp(Quaternion.Identity, _bends[bone], _stiffness), _turns[bone]);
}
