using Vessel.Audio;

namespace Game.Art.Sounds;

/// <summary>
/// Babble: a saw wave through two vowel filters, syllable by syllable. Small folk speak at 300 Hz, middle ones at 200, and a big one is
/// three voices at 100.
/// </summary>
internal static class Voices
{
    private static readonly (float first, float second)[] Vowels = [(760, 1180), (480, 1850), (330, 2250), (470, 860), (350, 700)];

    /// <param name="pitch">In hertz.</param>
    /// <param name="from">Where the melody begins, as a share of the pitch, and <paramref name="to"/> where it ends.</param>
    public static SoundClip Say(float pitch, int syllables, float from, float to, int seed, float pace = 0.15f, int speakers = 1,
        float breath = 0.05f)
    {
        var random = new Random(seed);
        var pad = new SoundPad(syllables * pace * 1.25f + 0.25f, seed);
        for (var speaker = 0; speaker < speakers; speaker++)
        {
            var at = speaker * 0.035f;
            var own = pitch * (1 + (speaker - (speakers - 1) / 2f) * 0.11f);
            for (var i = 0; i < syllables; i++)
            {
                var share = syllables == 1 ? 0 : i / (syllables - 1f);
                var length = pace * (0.75f + 0.5f * random.NextSingle()) * (i == syllables - 1 ? 1.5f : 1);
                var tone = own * float.Lerp(from, to, share) * (0.94f + 0.12f * random.NextSingle());
                var end = syllables == 1 ? own * to : tone * (0.9f + 0.12f * random.NextSingle());
                Syllable(pad, at, length, tone, end, Vowels[random.Next(Vowels.Length)], Vowels[random.Next(Vowels.Length)], breath);
                at += length * 0.92f;
            }
        }

        return pad.Finish(0.7f);
    }

    private static void Syllable(
        SoundPad pad, float at, float length, float from, float to, (float first, float second) vowel, (float first, float second) next,
        float breath)
    {
        const float rate = SoundClip.SampleRate;
        float phase = 0, low1 = 0, band1 = 0, low2 = 0, band2 = 0;
        pad.Write(at, length, t =>
        {
            var share = t / length;
            phase += (from + (to - from) * share) * (1 + 0.012f * MathF.Sin(t * 34)) / rate;
            phase -= MathF.Floor(phase);
            // A rounded saw: the corners would buzz.
            var source = (2 * phase - 1) * MathF.Min(1, 12 * (1 - phase)) + pad.Pick(-breath, breath);
            var glide = MathF.Min(1, share * 1.6f);
            Resonate(source, vowel.first + (next.first - vowel.first) * glide, 0.16f, ref low1, ref band1);
            Resonate(source, vowel.second + (next.second - vowel.second) * glide, 0.12f, ref low2, ref band2);
            var loud = MathF.Min(1, t * 45) * MathF.Min(1, (length - t) * 22);
            return (band1 + band2 * 0.55f + low1 * 0.12f) * loud;
        });
        // Most syllables begin with a soft stop.
        pad.Noise(at, 0.03f, 1800, 900, 0.5f, new Shape(0.002f, 90));
    }

    private static void Resonate(float input, float frequency, float width, ref float low, ref float band)
    {
        var speed = 2 * MathF.Sin(MathF.PI * frequency / SoundClip.SampleRate);
        low += speed * band;
        band += speed * (input - low - width * band);
    }
}
