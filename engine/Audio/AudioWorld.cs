namespace Vessel.Audio;

/// <summary>The one mixer that all sources play on, and who listens.</summary>
public static class AudioWorld
{
    internal static readonly List<AudioListener> listeners = [];

    public static Mixer mixer { get; } = new();

    public static AudioListener? listener => listeners.Count > 0 ? listeners[^1] : null;
}
