namespace Vessel.Animation;

/// <param name="time">Share of the clip, 0 to 1.</param>
/// <param name="what">The name under which the animator reports it.</param>
public readonly record struct ClipCue(float time, string what);

/// <summary>A number that a clip carries along for the game, such as how firmly a hand holds on.</summary>
public readonly record struct ClipCurve(string name, Func<float, float> at)
{
    internal int id { get; } = AnimatorValues.IdOf(name);
}

/// <summary>A movement as a formula of time, which runs from 0 to 1.</summary>
/// <param name="seconds">Length at normal speed.</param>
/// <param name="isCarrying">Arms are free: a layer that holds something in them shows.</param>
public sealed record Clip(string name, float seconds, bool isLooped, bool isCarrying, Action<Stance, float> apply, params ClipCue[] cues)
{
    public ClipCurve[] curves { get; init; } = [];

    /// <summary>Metres that one cycle covers. Such a clip follows the way walked instead of the clock, or feet would slide.</summary>
    public float stride { get; init; }

    /// <param name="from">In played cycles, like the end; exclusive.</param>
    public bool IsBetween(float cue, float from, float to) =>
        isLooped ? MathF.Floor(to - cue) > MathF.Floor(from - cue) : from < cue && cue <= to;
}
