using System.Numerics;
using Vessel.Maths;
using Vessel.Scene;

namespace Vessel.Animation;

/// <summary>Moves a rig by a table of clips. The game sets values, the table's layers choose what they show.</summary>
public sealed class Animator : Component
{
    public const int NoLayer = -1;

    // A curve takes so long from 0 to 1 and back: hands neither take hold nor let go within a frame.
    private const float CurveSeconds = 0.12f;

    private readonly List<AnimationEvent> _events = [];
    private AnimatorTable? _table;
    private LayerPlayer[] _layers = [];
    private float[] _curvesBefore = [];

    public Rig? rig { get; set; }
    public AnimatorValues values { get; } = new();
    public HandGoal leftHand { get; } = new();
    public HandGoal rightHand { get; } = new();

    /// <summary>The speed of everything that it plays.</summary>
    public float speed { get; set; } = 1;

    public AnimatorTable? table
    {
        get => _table;
        set
        {
            _table = value;
            _layers = value is null ? [] : Array.ConvertAll(value.layers, layer => new LayerPlayer(layer));
            _curvesBefore = new float[value?.curves.Length ?? 0];
        }
    }

    public IReadOnlyList<LayerPlayer> layers => _layers;

    /// <summary>The layer's number, or <see cref="NoLayer"/>.</summary>
    public int FindLayer(string name) => Array.FindIndex(_layers, player => player.layer.name == name);

    /// <summary>Shows a state by its name, from a given share of it on. The table may choose another one in the next frame.</summary>
    public void Play(string state, int layer = 0, float at = 0)
    {
        var player = _layers[layer];
        player.Start(Array.Find(player.layer.states, known => known.name == state)
            ?? throw new ArgumentException($"The animator has no state {state}."), at);
    }

    /// <summary>Lets the next state begin from how the body lies after a fall.</summary>
    public void TakeOverLying()
    {
        rig!.ReadLying(_layers[0].stance);
        _layers[0].isShown = true;
    }

    /// <summary>Lets the body glide into its next pose, although its state stays: something else is in its hands.</summary>
    public void Soften() => _layers[0].BeginFade();

    // Nobody has seen how the body stood before, nor what its hands did: it doesn't glide from there.
    protected override void OnEnabled()
    {
        foreach (var layer in _layers)
            layer.isShown = false;
        foreach (var curve in _table?.curves ?? [])
            values[curve] = 0;
    }

    protected override void OnAnimate() => Step(Time.deltaTime);

    /// <summary>Advances and poses the rig.</summary>
    public void Step(float seconds)
    {
        if (_table is null || rig is null)
            return;

        var curves = _table.curves;
        for (var i = 0; i < curves.Length; i++)
            (_curvesBefore[i], values[curves[i]]) = (values[curves[i]], 0);
        _events.Clear();

        var body = _layers[0];
        foreach (var layer in _layers)
        {
            // The first layer always runs; an unseen one only costs time.
            if (layer != body && layer.weight <= 0)
                continue;

            layer.Step(seconds * speed, values, _events);
            if (layer.layer.isHolding)
                Overlay(layer, layer.weight * body.freeArms);
        }

        // Held things fade as part of the body, or else the arms would hang down for a moment before each deed.
        body.Fade();
        foreach (var layer in _layers)
        {
            if (layer == body || layer.layer.isHolding || layer.weight <= 0)
                continue;

            layer.Fade();
            Overlay(layer, layer.weight);
        }

        var change = seconds / CurveSeconds;
        for (var i = 0; i < curves.Length; i++)
            values[curves[i]] = Smoothing.MoveTowards(_curvesBefore[i], values[curves[i]], change);

        rig.Show(body.stance);
        Tell();
    }

    private void Overlay(LayerPlayer layer, float weight)
    {
        if (layer.state.isOpen)
            return;

        var stance = _layers[0].stance;
        if (layer.layer.bones is { } bones)
            stance.pose.BlendTo(layer.stance.pose, weight, bones);
        else
            stance.BlendTo(layer.stance, weight);
    }

    private void Tell()
    {
        foreach (var listener in sceneObject.GetAll<IAnimatorListener>())
        {
            foreach (var marked in _events)
                listener.OnAnimatorEvent(marked);
            listener.OnAnimatorHands();
        }

        Reach(leftHand, Bone.LeftArm);
        Reach(rightHand, Bone.RightArm);
    }

    private void Reach(HandGoal goal, Bone arm)
    {
        if (goal.positionWeight <= 0 && goal.rotationWeight <= 0)
            return;

        var (upper, lower, hand) = (rig![arm], rig[arm + 1], rig[arm + 2]);
        if (goal.positionWeight > 0)
        {
            var place = Vector3.Lerp(hand.position, goal.position, Math.Clamp(goal.positionWeight, 0, 1));
            var (upperTurn, lowerTurn) = ArmReach.Solve(upper.position, lower.position, hand.position, place);
            var lowerRotation = Quaternion.Concatenate(Quaternion.Concatenate(lower.rotation, upperTurn), lowerTurn);
            upper.rotation = Quaternion.Concatenate(upper.rotation, upperTurn);
            lower.rotation = lowerRotation;
        }

        hand.rotation = Quaternion.Lerp(hand.rotation, goal.rotation, Math.Clamp(goal.rotationWeight, 0, 1));
    }
}
