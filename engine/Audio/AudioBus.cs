namespace Vessel.Audio;

/// <summary>What sounds of one kind run through, so that a player can turn music down and keep the steps.</summary>
public sealed class AudioBus
{
    private const float Silence = -80;

    private float _level;

    // Read by the sound thread.
    internal volatile float gain = 1;

    /// <summary>In decibels: 0 leaves the sounds as they are, -80 is silence.</summary>
    public float level
    {
        get => _level;
        set
        {
            _level = value;
            gain = value <= Silence ? 0 : MathF.Pow(10, value / 20);
        }
    }
}
