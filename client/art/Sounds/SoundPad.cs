using Vessel.Audio;

namespace Game.Art.Sounds;

/// <summary>Loudness over time: up within <see cref="attack"/> seconds, then down by <see cref="decay"/> a second.</summary>
internal readonly record struct Shape(float attack, float decay)
{
    public float At(float t, float seconds)
    {
        // The last hundredth fades whatever is left, or it would crack.
        var end = Math.Clamp((seconds - t) * 100, 0, 1);
        return (t < attack ? t / attack : MathF.Exp(-(t - attack) * decay)) * end;
    }
}

/// <summary>Sums up tones and noises into one sound. Frequencies glide evenly for the ear from first to last.</summary>
internal sealed class SoundPad(float seconds, int seed = 1)
{
    private const float Rate = SoundClip.SampleRate;

    private readonly float[] _samples = new float[(int)(seconds * Rate)];
    private readonly Random _random = new(seed);

    public float Pick(float from, float to) => from + (to - from) * _random.NextSingle();

    /// <param name="overtone">Share of the octave above; a little makes a sine warmer.</param>
    public SoundPad Tone(float at, float length, float from, float to, float volume, Shape shape, float overtone = 0.15f, float wobble = 0,
        float wobbleSpeed = 6)
    {
        var phase = 0f;
        return Write(at, length, t =>
        {
            var pitch = Glide(from, to, t / length) * (1 + wobble * MathF.Sin(t * wobbleSpeed * MathF.Tau));
            phase += pitch / Rate;
            phase -= MathF.Floor(phase);
            var (sin, cos) = MathF.SinCos(phase * MathF.Tau);
            return (sin + 2 * sin * cos * overtone) * volume * shape.At(t, length);
        });
    }

    /// <summary>Noise of one colour. Width 0.1 nearly whistles, 2 is broad.</summary>
    /// <param name="grain">0 is even, 1 breaks it up into crumbs, as cloth and gravel do.</param>
    public SoundPad Noise(float at, float length, float from, float to, float volume, Shape shape, float width = 1, float grain = 0,
        float grainSpeed = 60)
    {
        float low = 0, band = 0, crumb = 0, wanted = 0;
        return Write(at, length, t =>
        {
            if (_random.NextSingle() < grainSpeed / Rate)
                wanted = _random.NextSingle() * 2.2f;
            crumb += (wanted - crumb) * 0.01f;
            var speed = 2 * MathF.Sin(MathF.PI * MathF.Min(0.24f, Glide(from, to, t / length) / Rate));
            low += speed * band;
            band += speed * (_random.NextSingle() * 2 - 1 - low - width * band);
            return band * volume * shape.At(t, length) * (1 - grain + grain * crumb * crumb);
        });
    }

    /// <summary>Struck metal, glass or wood: a few overtones that do not fit together.</summary>
    public SoundPad Strike(float at, float pitch, float volume, float decay, params ReadOnlySpan<float> overtones)
    {
        var length = MathF.Min(5 / decay, seconds - at);
        for (var i = 0; i < overtones.Length; i++)
            Tone(at, length, pitch * overtones[i], pitch * overtones[i], volume / (1 + i * 0.7f), new Shape(0.001f, decay * (1 + i * 0.5f)),
                overtone: 0);
        return this;
    }

    /// <summary>Any other wave, as a function of the seconds since its start.</summary>
    public SoundPad Write(float at, float length, Func<float, float> wave)
    {
        var start = (int)(at * Rate);
        var end = Math.Min(_samples.Length, start + (int)(length * Rate));
        for (var i = Math.Max(0, start); i < end; i++)
            _samples[i] += wave((i - start) / Rate);
        return this;
    }

    public SoundClip Finish(float peak = 0.8f) => new(Scale(peak));

    /// <summary>What is in it now, for a part of something larger.</summary>
    public float[] Scale(float peak)
    {
        var loudest = 1e-6f;
        foreach (var sample in _samples)
            loudest = MathF.Max(loudest, MathF.Abs(sample));
        for (var i = 0; i < _samples.Length; i++)
            _samples[i] *= peak / loudest;
        return _samples;
    }

    private static float Glide(float from, float to, float share) => from == to ? from : from * MathF.Pow(to / from, share);
}
