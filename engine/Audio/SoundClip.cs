namespace Vessel.Audio;

/// <summary>One channel of samples between -1 and 1.</summary>
public sealed class SoundClip(float[] samples)
{
    public const int SampleRate = 44100;

    public float[] samples { get; } = samples;
    public float seconds => (float)samples.Length / SampleRate;
}
