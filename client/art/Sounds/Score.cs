using Vessel.Audio;

namespace Game.Art.Sounds;

/// <summary>Sheet music that runs in a circle: what rings on after the last bar is heard in the first.</summary>
internal sealed class Score(float beatsPerMinute, int bars, float swing)
{
    private const int BeatsPerBar = 4;

    private readonly float[] _samples = new float[(int)(bars * BeatsPerBar * 60 / beatsPerMinute * SoundClip.SampleRate)];
    private readonly Dictionary<(string, int, int), float[]> _notes = [];
    private readonly Random _random = new(5);

    public float beat { get; } = 60 / beatsPerMinute;

    /// <param name="at">In beats. Half beats come a little late if the piece swings.</param>
    /// <param name="length">In beats.</param>
    public void Play(Func<int, float, float[]> instrument, int note, float at, float length, float volume)
    {
        var key = (instrument.Method.Name, note, (int)(length * 16));
        if (!_notes.TryGetValue(key, out var samples))
            _notes.Add(key, samples = instrument(note, length * beat));
        Play(samples, at, volume);
    }

    public void Play(float[] samples, float at, float volume)
    {
        if (MathF.Abs(at - MathF.Floor(at) - 0.5f) < 0.01f)
            at += swing;
        // Nobody plays like a clock.
        var start = (int)((at * beat + _random.NextSingle() * 0.008f) * SoundClip.SampleRate);
        volume *= 0.9f + 0.2f * _random.NextSingle();
        for (var i = 0; i < samples.Length; i++)
            _samples[(start + i) % _samples.Length] += samples[i] * volume;
    }

    public SoundClip Finish(float roomSize)
    {
        AddRoom(roomSize);
        var sum = 0.0;
        foreach (var sample in _samples)
            sum += sample * sample;
        // All pieces are equally loud, and leave room for steps, locks and reloading; the few highest peaks are rounded off.
        var gain = 0.07f / (float)Math.Sqrt(sum / _samples.Length);
        for (var i = 0; i < _samples.Length; i++)
            _samples[i] = _samples[i] * gain / MathF.Sqrt(1 + _samples[i] * _samples[i] * gain * gain);

        return new SoundClip(_samples);
    }

    // Four echoes that never meet. The first round only fills the room, so the second begins with the tail of the end.
    private void AddRoom(float size)
    {
        var wet = new float[_samples.Length];
        foreach (var milliseconds in (ReadOnlySpan<float>)[29.7f, 37.1f, 41.1f, 43.7f])
        {
            var line = new float[(int)(milliseconds * size * SoundClip.SampleRate / 1000)];
            var dull = 0f;
            for (var i = 0; i < 2 * wet.Length; i++)
            {
                var (at, now) = (i % line.Length, i % wet.Length);
                var echo = line[at];
                dull += (echo - dull) * 0.45f;
                line[at] = _samples[now] + dull * 0.72f;
                if (i >= wet.Length)
                    wet[now] += echo;
            }
        }

        for (var i = 0; i < wet.Length; i++)
            _samples[i] += wet[i] * 0.07f;
    }
}
