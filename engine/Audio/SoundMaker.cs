namespace Vessel.Audio;

/// <summary>Sounds by formula, good enough until there are recordings.</summary>
public static class SoundMaker
{
    public static SoundClip Click() => Make(0.09f, (t, noise) => (Tone(t, 950) * 0.5f + noise * 0.25f) * Fade(t, 60));

    public static SoundClip PickUp() =>
        Make(0.5f, (t, _) => (Tone(t, 1320) * Fade(t, 9) + (t > 0.07f ? Tone(t, 1760) * Fade(t - 0.07f, 8) : 0)) * 0.25f);

    public static SoundClip Step(int seed) =>
        Make(0.14f, (t, noise) => (noise * 0.5f + Tone(t, 95 - t * 300) * 0.6f) * Fade(t, 38), roughness: 0.2f, seed);

    /// <summary>Wind in the trees. Its swells are whole fractions of its length, so the loop has no seam one could hear.</summary>
    public static SoundClip Wind()
    {
        const float seconds = 6;
        return Make(seconds, (t, noise) => noise * (0.35f + 0.2f * Tone(t, 1 / seconds) + 0.12f * Tone(t, 3 / seconds)), roughness: 0.03f);
    }

    /// <param name="roughness">1 is a hiss; the smaller, the duller the noise.</param>
    private static SoundClip Make(float seconds, Func<float, float, float> wave, float roughness = 1, int seed = 1)
    {
        var random = new Random(seed);
        var samples = new float[(int)(seconds * SoundClip.SampleRate)];
        var noise = 0f;
        for (var i = 0; i < samples.Length; i++)
        {
            noise += (random.NextSingle() * 2 - 1 - noise) * roughness;
            samples[i] = Math.Clamp(wave((float)i / SoundClip.SampleRate, noise / MathF.Sqrt(roughness)), -1, 1);
        }

        return new SoundClip(samples);
    }

    private static float Tone(float t, float frequency) => MathF.Sin(t * frequency * MathF.Tau);

    private static float Fade(float t, float speed) => MathF.Exp(-t * speed);
}
