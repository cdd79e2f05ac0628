using Vessel.Maths;

namespace Vessel.Animation;

/// <summary>What a clip reports at a marked moment.</summary>
/// <param name="weight">How much of the body's pose comes from this clip: 1 alone, less while it fades.</param>
public readonly record struct AnimationEvent(string name, Clip clip, float weight);

/// <summary>One layer of one body at work.</summary>
public sealed class LayerPlayer
{
    private const float CyclesKept = 64;

    // The blend follows its value within about twice this time: an agent runs or stands from one tick to the next.
    private const float BlendSeconds = 0.06f;

    private readonly Stance _from = new();
    private readonly Stance _part = new();
    private float _fade = 1;
    // Between the state's clips: 1.5 is halfway from the second to the third.
    private float? _blend;
    private float _blendSpeed;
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

    /// <summary>Whether the stance is what one sees, so that the next one has to follow softly.</summary>
    internal bool isShown { get; set; }

    /// <summary>How much the chosen clips leave the arms to others.</summary>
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
        (state, time, _blend, _blendSpeed) = (next, at, null, 0);
        BeginFade();
    }

    internal void BeginFade()
    {
        _from.CopyFrom(stance);
        _fade = state.fadeSeconds > 0 ? 0 : 1;
    }

    /// <summary>Finds the state's pose. <see cref="Fade"/> has to follow.</summary>
    internal void Step(float seconds, AnimatorValues values, List<AnimationEvent> events)
    {
        layer.choose?.Invoke(this, values);
        _fade = MathF.Min(1, _fade + seconds / MathF.Max(state.fadeSeconds, 1e-4f));
        if (!isShown)
            (_fade, _blend, _blendSpeed, isShown) = (1, null, 0, true);

        var speed = state.speedValue is { } speedValue ? values[speedValue] : 1;
        var blend = state.blendValue is { } blendValue ? values[blendValue] : 0;
        var wanted = Find(blend);
        var shown = Smoothing.Damp(_blend ?? wanted, wanted, ref _blendSpeed, BlendSeconds, seconds);
        _blend = shown;
        var (index, share) = ((int)shown, shown - (int)shown);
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
        Forget();

        void Play(Clip clip, Stance into, float part)
        {
            var (before, now) = clip.stride > 0 ? (stepsBefore, _steps) : (timeBefore, time);
            var moment = clip.isLooped ? now - MathF.Floor(now) : Math.Clamp(now, 0, 1);
            clip.apply(into, moment);
            foreach (var curve in clip.curves)
                values[curve.id] += curve.at(moment) * part;
            foreach (var cue in clip.cues)
            {
                if (clip.IsBetween(cue.time, before, now))
                    events.Add(new AnimationEvent(cue.what, clip, part * _fade));
            }
        }
    }

    /// <summary>While the state is new, leads over to its pose from what was shown before.</summary>
    internal void Fade()
    {
        if (_fade >= 1)
            return;

        _part.CopyFrom(stance);
        stance.CopyFrom(_from);
        stance.BlendTo(_part, _fade * _fade * (3 - 2 * _fade));
    }

    private float Find(float value)
    {
        var index = 0;
        while (index + 1 < state.clips.Length && state.clips[index + 1].at <= value)
            index++;
        if (index + 1 == state.clips.Length)
            return index;

        var (from, to) = (state.clips[index].at, state.clips[index + 1].at);
        return index + Math.Clamp((value - from) / (to - from), 0, 1);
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
