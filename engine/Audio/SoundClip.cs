namespace Vessel.Audio;

/// <summary>One channel of samples between -1 and 1. They are kept in 16 bits: as floats, the music would fill half of the memory.</summary>
public sealed class SoundClip(ReadOnlySpan<float> samples)
{
    public const int SampleRate = 44100;

    /// <summary>What the smallest step of a packed sample stands for.</summary>
    internal const float Step = -1f / short.MinValue;

    private volatile short[] _samples = Pack(samples);

    /// <summary>Something that is still being made has no samples yet.</summary>
    public bool isReady => _samples.Length > 0;

    public int length => _samples.Length;
    public float seconds => (float)_samples.Length / SampleRate;

    internal short[] packed => _samples;

    public float this[int index] => _samples[index] * Step;

    /// <summary>Can be played at once, and begins to sound as soon as it is made.</summary>
    public static SoundClip MakeLater(Func<SoundClip> make)
    {
        var clip = new SoundClip([]);
        Task.Run(() => clip._samples = make()._samples);
        return clip;
    }

    private static short[] Pack(ReadOnlySpan<float> samples)
    {
        var packed = new short[samples.Length];
        for (var i = 0; i < packed.Length; i++)
            packed[i] = (short)Math.Clamp(MathF.Round(samples[i] / Step), short.MinValue, short.MaxValue);
        return packed;
    }
}
