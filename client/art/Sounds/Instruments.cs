/*
 * Computes the notes that Music plays as arrays of samples, with no state kept between calls.
 * Pluck, Marimba and Bass write their own wave, while Organ, Whistle and Reed hand a list of
 * partials to Add; these six end in Finish, which sets the peak and fades the end. They take a
 * note and a length in seconds, the form that Score.Play calls. Brush, Drum and Block are drawn on
 * a SoundPad and go to the score as ready samples.
 */
using Vessel.Audio;

namespace Game.Art.Sounds;

/// <summary>Single notes, as samples between -1 and 1. A note is a number of half tones; 69 is A at 440 Hz.</summary>
internal static class Instruments
{
    private const float Rate = SoundClip.SampleRate;

    /// <summary>
    /// Twelve half tones double the frequency: note 81 gives 880 Hz, 57 gives 220.
    /// </summary>
    public static float Pitch(int note) => 440 * MathF.Pow(2, (note - 69) / 12f);

    /// <summary>A string: a kink that runs round and loses its edges.</summary>
    public static float[] Pluck(int note, float seconds)
    {
        var random = new Random(note);
        // The average of two neighbours delays by half a sample; an all-pass filter makes up for the rest.
        var period = Rate / Pitch(note) - 0.5f;
        var line = new float[(int)period];
        // The line holds whole samples only; the fraction left over, from 0 to just under 1, would
        // put the string out of tune. The all-pass delays by it: a rest of 0.5 gives a coefficient
        // of 1/3.
        var rest = period - line.Length;
        var tune = (1 - rest) / (1 + rest);
        for (var i = 0; i < line.Length; i++)
        {
            // Pulled aside at a fifth of its length, by a finger that is not quite smooth.
            var share = (float)i / line.Length;
            line[i] = (share < 0.2f ? share / 0.2f : (1 - share) / 0.8f) - 0.5f + (random.NextSingle() - 0.5f) * 0.25f;
        }

        var samples = new float[(int)(seconds * Rate)];
        float last = 0, before = 0, output = 0;
        // What one trip round the line leaves of the sound, before the averaging takes its share.
        // For note 69 and one second it is about 0.987, and 506 trips bring it down to 0.0015; a
        // shorter note loses more on each trip. The length must be above zero.
        var loss = MathF.Pow(0.0015f, 1 / (seconds * 1.15f * Pitch(note)));
        for (int i = 0, at = 0; i < samples.Length; i++, at = at + 1 == line.Length ? 0 : at + 1)
        {
            var value = line[at];
            var mean = loss * 0.5f * (value + last);
            last = value;
            output = tune * (mean - output) + before;
            before = mean;
            line[at] = output;
            samples[i] = value;
        }

        return Finish(samples, 0.9f);
    }

    /// <summary>Pipes in the next room.</summary>
    public static float[] Organ(int note, float seconds) => Add(seconds, 0.22f, 0.35f, 0, (Pitch(note), 1), (Pitch(note) * 2.003f, 0.4f),
        (Pitch(note) * 3, 0.16f), (Pitch(note) * 4.01f, 0.07f));

    public static float[] Whistle(int note, float seconds) => Add(seconds, 0.05f, 0.09f, 0.006f, (Pitch(note), 1),
        (Pitch(note) * 2, 0.07f));

    public static float[] Reed(int note, float seconds) =>
        Add(seconds, 0.03f, 0.08f, 0.004f, (Pitch(note), 1), (Pitch(note) * 2, 0.28f), (Pitch(note) * 3, 0.34f), (Pitch(note) * 5, 0.12f));

    /// <summary>Wooden bars.</summary>
    public static float[] Marimba(int note, float seconds)
    {
        var (pitch, samples) = (Pitch(note), new float[(int)(seconds * Rate)]);
        for (var i = 0; i < samples.Length; i++)
        {
            var t = i / Rate;
            // The overtone at four times the pitch dies four times as fast, which leaves a knock
            // at the start and a plain sine after it.
            samples[i] = MathF.Sin(t * pitch * MathF.Tau) * MathF.Exp(-t * 6.5f) + 0.35f * MathF.Sin(t * pitch * 4 * MathF.Tau)
                * MathF.Exp(-t * 26);
        }

        return Finish(samples, 0.9f);
    }

    public static float[] Bass(int note, float seconds)
    {
        var (pitch, samples) = (Pitch(note), new float[(int)(seconds * Rate)]);
        for (var i = 0; i < samples.Length; i++)
        {
            var t = i / Rate;
            samples[i] = (MathF.Sin(t * pitch * MathF.Tau) + 0.32f * MathF.Sin(t * pitch * 2 * MathF.Tau)) * MathF.Exp(-t * 2.6f)
                * MathF.Min(1, t * 250);
        }

        return Finish(samples, 0.9f);
    }

    public static float[] Brush(float seconds, float pitch) =>
        new SoundPad(seconds, (int)pitch).Noise(0, seconds, pitch, pitch * 0.8f, 1, new Shape(seconds * 0.12f, 4.5f / seconds), 1.3f)
            .Scale(0.8f);

    public static float[] Drum(float from, float to, float seconds) =>
        new SoundPad(seconds, 3).Tone(0, seconds, from, to, 1, new Shape(0.002f, 4 / seconds), 0.1f)
            .Noise(0, 0.03f, 900, 500, 0.15f, new Shape(0.001f, 90)).Scale(0.9f);

    public static float[] Block(float pitch) => new SoundPad(0.2f, (int)pitch).Strike(0, pitch, 0.8f, 42, 1, 1.62f, 2.7f)
        .Scale(0.8f);

    private static float[] Add(float seconds, float attack, float release, float vibrato,
        params ReadOnlySpan<(float pitch, float volume)> partials)
    {
        var samples = new float[(int)(seconds * Rate)];
        foreach (var (pitch, volume) in partials)
        {
            var phase = 0f;
            for (var i = 0; i < samples.Length; i++)
            {
                var t = i / Rate;
                // The phase is summed sample by sample because the vibrato changes the pitch on
                // the way. It is kept between 0 and 1 so that a float stays exact enough on long
                // notes.
                phase += pitch * (1 + vibrato * MathF.Min(1, t * 3) * MathF.Sin(t * 5.2f * MathF.Tau)) / Rate;
                phase -= MathF.Floor(phase);
                samples[i] += volume * MathF.Sin(phase * MathF.Tau);
            }
        }

        for (var i = 0; i < samples.Length; i++)
            samples[i] *= MathF.Min(1, i / Rate / attack) * MathF.Min(1, (samples.Length - i) / Rate / release);
        return Finish(samples, 0.9f);
    }

    /// <summary>
    /// Scales the array in place and returns the same one. It needs at least one sample that is not
    /// zero: Max throws on an empty array, and the peak is a divisor.
    /// </summary>
    private static float[] Finish(float[] samples, float peak)
    {
        var loudest = samples.Max(MathF.Abs);
        var fade = (int)(0.01f * Rate);
        for (var i = 0; i < samples.Length; i++)
            samples[i] *= peak / loudest * MathF.Min(1, (float)(samples.Length - i) / fade);
        return samples;
    }
}
