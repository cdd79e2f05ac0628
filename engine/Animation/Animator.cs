using System.Numerics;
using Vessel.Scene;

namespace Vessel.Animation;

/// <summary>Moves a rig by a table of clips. The game sets values, the table's layers choose what they show.</summary>
public sealed class Animator : Component
{
    public const int NoLayer = -1;

    private readonly List<AnimationEvent> _events = [];
    private readonly Stance _stance = new();
    private AnimatorTable? _table;
    private LayerPlayer[] _layers = [];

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

    protected override void OnAnimate() => Step(Time.deltaTime);

    /// <summary>Advances and poses the rig.</summary>
    public void Step(float seconds)
    {
        if (_table is null || rig is null)
            return;

        foreach (var curve in _table.curves)
            values[curve] = 0;
        _events.Clear();
        for (var i = 0; i < _layers.Length; i++)
        {
            var layer = _layers[i];
            // The first layer always runs; an unseen one only costs time.
            if (i > 0 && layer.weight <= 0)
                continue;

            layer.Step(seconds * speed, values, _events);
            if (i == 0)
                _stance.CopyFrom(layer.stance);
            else
                Overlay(layer);
        }

        rig.Show(_stance);
        Tell();
    }

    private void Overlay(LayerPlayer layer)
    {
        if (layer.state.isOpen)
            return;

        var weight = layer.weight * (layer.layer.isHolding ? _layers[0].freeArms : 1);
        if (layer.layer.bones is { } bones)
            _stance.pose.BlendTo(layer.stance.pose, weight, bones);
        else
            _stance.BlendTo(layer.stance, weight);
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
