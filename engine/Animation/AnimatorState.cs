namespace Vessel.Animation;

/// <param name="at">The value of the state's <see cref="AnimatorState.blendBy"/> at which this clip shows alone.</param>
public readonly record struct BlendClip(Clip clip, float at);

/// <summary>Something that a layer can show: a clip, or several between which a value blends.</summary>
/// <param name="clips">In the order of their values.</param>
public sealed class AnimatorState(string name, params BlendClip[] clips)
{
    public AnimatorState(string name, Clip clip) : this(name, new BlendClip(clip, 0))
    {
    }

    public string name { get; } = name;
    public BlendClip[] clips { get; } = clips;

    /// <summary>Several states can share it, so that the game can ask for any of them.</summary>
    public string tag { get; init; } = "";

    /// <summary>Names the value that blends the clips. Those with a stride take it for the speed of walking.</summary>
    public string blendBy { init => blendValue = AnimatorValues.IdOf(value); }

    /// <summary>Names the value that speeds the clips up or slows them down.</summary>
    public string speedBy { init => speedValue = AnimatorValues.IdOf(value); }

    /// <summary>How long the state before it fades out.</summary>
    public float fadeSeconds { get; init; } = 0.12f;

    /// <summary>Shows what the layers below do instead of its own clips.</summary>
    public bool isOpen { get; init; }

    /// <summary>Bends the finished pose by the animator's values.</summary>
    public Action<AnimatorValues, Stance>? adjust { get; init; }

    internal int? blendValue { get; private init; }
    internal int? speedValue { get; private init; }
}
