namespace Vessel.Animation;

/// <summary>Everything that one kind of body can do. All animators of that kind share it.</summary>
/// <param name="layers">The first moves the whole body; each later one lies over those before it.</param>
public sealed class AnimatorTable(Skeleton skeleton, params AnimatorLayer[] layers)
{
    public Skeleton skeleton { get; } = skeleton;
    public AnimatorLayer[] layers { get; } = layers;

    /// <summary>The values that clips write and the game reads.</summary>
    internal int[] curves { get; } = layers
        .SelectMany(layer => layer.states).SelectMany(state => state.clips).SelectMany(blend => blend.clip.curves)
        .Select(curve => curve.id).Distinct().ToArray();
}

/// <param name="states">All that it can show; the first one at the beginning.</param>
/// <param name="choose">Runs each frame and tells the layer what to show, by the animator's values.</param>
public sealed class AnimatorLayer(string name, AnimatorState[] states, Action<LayerPlayer, AnimatorValues>? choose = null)
{
    public string name { get; } = name;
    public AnimatorState[] states { get; } = states;
    public Action<LayerPlayer, AnimatorValues>? choose { get; } = choose;

    /// <summary>The bones that it moves; without a list, all.</summary>
    public Bone[]? bones { get; init; }

    /// <summary>At the beginning, 0 to 1.</summary>
    public float weight { get; init; } = 1;

    /// <summary>It only holds something, and so steps back while the first layer needs the arms.</summary>
    public bool isHolding { get; init; }
}
