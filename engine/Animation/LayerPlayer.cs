namespace Vessel.Animation;

/// <summary>What a clip reports at a marked moment.</summary>
/// <param name="weight">How much of the body's pose comes from this clip: 1 alone, less while it fades.</param>
public readonly record struct AnimationEvent(string name, Clip clip, float weight);

/// <summary>One layer of one body at work.</summary>
public sealed class LayerPlayer
{
    private const float CyclesKept = 64;

    private readonly Stance _from = new();
    private readonly Stance _part = new();
    private float _fade = 1;
    // Clips with a stride follow the way walked and stay in step with each other.
    private float _steps;

    internal LayerPlayer(AnimatorLayer layer)
    {
        this.layer = layer;
        weight = layer.weight;
        state = layer.states[0];
    }

    public AnimatorLayer layer { get; }
    public AnimatorState state { get; private set; }
    public float weight { get; set; }

    /// <summary>Played cycles of the state.</summary>
    public float time { get; private set; }
    public bool isOver => time >= 1 && !state.clips[0].clip.isLooped;

    internal Stance stance { get; } = new();

    /// <summary>How much the shown clips leave the arms to others.</summary>
    internal float freeArms { get; private set; }

    /// <summary>Changes over to the state unless it already shows.</summary>
    public void Show(AnimatorState next)
    {
        if (next != state)
            Start(next);
    }

    /// <summary>Plays the state from the beginning, even if it shows already.</summary>
    public void Start(AnimatorState next, float at = 0)
    {
        _from.CopyFrom(stance);
        _fade = next.fadeSeconds > 0 ? 0 : 1;
        (state, time) = (next, at);
    }

    internal void Step(float seconds, AnimatorValues values, List<AnimationEvent> events)
    {
        layer.choose?.Invoke(this, values);
        _fade = MathF.Min(1, _fade + seconds / MathF.Max(state.fadeSeconds, 1e-4f));

        var speed = state.speedValue is { } speedValue ? values[speedValue] : 1;
        var blend = state.blendValue is { } blendValue ? values[blendValue] : 0;
        var (index, share) = Find(blend);
        var (first, second) = (state.clips[index].clip, state.clips[Math.Min(index + 1, state.clips.Length - 1)].clip);

        var (timeBefore, stepsBefore) = (time, _steps);
        time += seconds * speed / first.seconds;
        var stride = first.stride > 0 && second.stride > 0
            ? float.Lerp(first.stride, second.stride, share)
            : MathF.Max(first.stride, second.stride);
        if (stride > 0)
            _steps += seconds * blend / stride;

        stance.Reset();
        Play(first, stance, 1 - share);
        freeArms = first.isCarrying ? 1 - share : 0;
        if (share > 0)
        {
            _part.Reset();
            Play(second, _part, share);
            stance.BlendTo(_part, share);
            freeArms += second.isCarrying ? share : 0;
        }

        state.adjust?.Invoke(values, stance);
        if (_fade < 1)
        {
            _part.CopyFrom(stance);
            stance.CopyFrom(_from);
            stance.BlendTo(_part, _fade * _fade * (3 - 2 * _fade));
        }

        Forget();

        void Play(Clip clip, Stance into, float part)
        {
            var (before, now) = clip.stride > 0 ? (stepsBefore, _steps) : (timeBefore, time);
            var moment = clip.isLooped ? now - MathF.Floor(now) : Math.Clamp(now, 0, 1);
            clip.apply(into, moment);
            foreach (var curve in clip.curves)
                values[curve.id] += curve.at(moment) * part * _fade;
            foreach (var cue in clip.cues)
            {
                if (clip.IsBetween(cue.time, before, now))
                    events.Add(new AnimationEvent(cue.what, clip, part * _fade));
            }
        }
    }

    private (int index, float share) Find(float value)
    {
        var index = 0;
        while (index + 1 < state.clips.Length && state.clips[index + 1].at <= value)
            index++;
        if (index + 1 == state.clips.Length)
            return (index, 0);

        var (from, to) = (state.clips[index].at, state.clips[index + 1].at);
        return (index, Math.Clamp((value - from) / (to - from), 0, 1));
    }

    // Keeps the counts small: after hours, the small steps of a frame would get lost in a large number.
    private void Forget()
    {
        if (time > CyclesKept && state.clips[0].clip.isLooped)
            time -= CyclesKept;
        if (_steps > CyclesKept)
            _steps -= CyclesKept;
    }
}
