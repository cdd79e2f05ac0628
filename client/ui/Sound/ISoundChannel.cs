using Ostrel;

namespace TarvexLib;

/// <summary>One sound while it plays.</summary>
public interface ISoundChannel : IPackable
{
    bool isPlaying { get; }
    float volume { get; }

    /// <summary>Seconds since it was asked for.</summary>
    float playedTime { get; }

    /// <summary>Seconds after which it is cut off; zero or less for never.</summary>
    float duration { get; }

    void Stop();
    void StopWithFade();
    void SetVolume(float volume);

    /// <returns>False if another fade or the end of the sound came first.</returns>
    Task<bool> FadeTo(float volume);
}
